/** Where the representative is signed in, or can sign in. */
export interface SignInDetails {
  isSignedIn: boolean;
  /** The facility's name. */
  location: string;
}

/** The representative's relationship with a health system, as the server lists it. */
export interface RepAccount {
  oid: string;
  userOid: string;
  /** The health system. */
  customerOid: string;
  customerCompanyName: string;
  /** The company's relationship with the health system. */
  vcOid: string;
  vcStatus?: string;
  /** "ACT" and "ACTCR" are active. */
  vcStatusCode?: string;
  /** The representative's record at the health system. */
  vendorRepOid: string;
  /** "Completed" or "InComplete" once the app has read the account. */
  repRegistration?: string;
  registrationCompleted?: boolean;
  /** Registered without visiting in person. */
  expressRegistered?: boolean;
  /** "PASS", "NA", "ALERT", "FAIL" or "Blocked". */
  overAllStatusForReport?: string;
  docVerificationPending?: boolean;
  /** The status of the requirements there, as a number or a name. */
  vendorRepReqStatus?: string | number;
  nsorEnabled?: boolean;
  /** 2024-03-05 */
  renewalDate?: string;
  rrpqsAnswered?: boolean;
  /** Only some accounts have this. */
  digitalBadgeDetails?: SignInDetails;
}

export type AccountFilterType =
  'all' | 'inactiveAccounts' | 'incompleteRegistrations' | 'pending' | 'failedHealthAlert' | 'goodStanding';

export interface AccountFilter {
  type: AccountFilterType;
  headerName: string;
  /** The query that is sent to the server. */
  query: string;
  loadingMessage: string;
}

const active = { query: 'type=active', loadingMessage: 'Loading Active Accounts' };
const failing = 'type=active&complianceStatus=fail';

/** In the order in which the user sees them. */
export const accountFilters: readonly [AccountFilter, ...AccountFilter[]] = [
  { type: 'all', headerName: 'Active Accounts', ...active },
  {
    type: 'inactiveAccounts',
    headerName: 'Inactive Accounts',
    query: 'type=inactive',
    loadingMessage: 'Loading Inactive Accounts',
  },
  {
    type: 'incompleteRegistrations',
    headerName: 'Incomplete Registrations',
    query: 'type=active&registrationCompleted=incomplete',
    loadingMessage: 'Loading Incomplete Registration',
  },
  { type: 'pending', headerName: 'Pending', query: failing, loadingMessage: 'Loading Pending Health Systems' },
  {
    type: 'failedHealthAlert',
    headerName: 'Failed Health Systems',
    query: failing,
    loadingMessage: 'Loading Failed Health Systems',
  },
  { type: 'goodStanding', headerName: 'Good Standing', ...active },
];

const is = (text: string | undefined, ...values: string[]): boolean => values.includes(text?.toLowerCase() ?? '');

export const isActive = ({ vcStatusCode = '' }: RepAccount): boolean => ['ACT', 'ACTCR'].includes(vcStatusCode);
/** Whether the representative has finished registering there. */
export const isComplete = ({ registrationCompleted, repRegistration }: RepAccount): boolean =>
  registrationCompleted === true || is(repRegistration, 'completed');
export const isPassing = ({ overAllStatusForReport = '' }: RepAccount): boolean =>
  ['PASS', 'NA', 'ALERT'].includes(overAllStatusForReport);
export const isBlocked = (account: RepAccount): boolean => account.overAllStatusForReport === 'Blocked';
/** Registered, but a requirement is not met. */
export const isFailing = (account: RepAccount): boolean =>
  isComplete(account) && account.overAllStatusForReport === 'FAIL';
/** Failing only because the health system has yet to review documents. */
export const isPending = (account: RepAccount): boolean =>
  account.docVerificationPending === true && isFailing(account);

/** Whether the registration is completed, or was made for a representative who never visits. */
export function isAccountRegistrationCompleted(account: RepAccount): boolean {
  const isOpen = is(account.repRegistration, 'incomplete', 'na') || account.vcStatusCode === 'RFPMT';
  return account.expressRegistered === true || isComplete(account) || !isOpen;
}

/** Filters the accounts. Unfinished registrations come first, except among inactive accounts. */
export function filteredAccounts(received: readonly RepAccount[], type: AccountFilterType): RepAccount[] {
  const kept = received
    .map((account) => ({ ...account, repRegistration: registration(account) }))
    .filter((account) => isKept(account, type));
  const rank = ({ repRegistration }: RepAccount) => Number(is(repRegistration, 'completed'));
  return type === 'inactiveAccounts' ? kept : kept.sort((a, b) => rank(a) - rank(b));
}

function isKept(account: RepAccount, type: AccountFilterType): boolean {
  if (type === 'goodStanding') return isComplete(account) && isPassing(account);
  if (type === 'pending') return isPending(account);
  if (type === 'failedHealthAlert') return account.docVerificationPending !== true || isBlocked(account);
  return true;
}

/** "Completed" or "InComplete". Without a clear `repRegistration`, or with a payment due, the other members decide. */
function registration(account: RepAccount): string {
  const { repRegistration, vcStatusCode, registrationCompleted, expressRegistered } = account;
  if (repRegistration && !is(repRegistration, 'na') && vcStatusCode !== 'RFPMT') return repRegistration;
  const isRegistered = repRegistration && expressRegistered ? isPassing(account) : registrationCompleted === true;
  return isActive(account) && isRegistered ? 'Completed' : 'InComplete';
}
