import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { TodayBadgeEntry } from '../../badging/today-card';
import { usDate } from '../../core/time/date-formats';
import {
  AccountFilterType,
  isActive,
  isBlocked,
  isComplete,
  isFailing,
  isPassing,
  isPending,
  RepAccount,
  SignInDetails,
} from '../../session/registration/rep-account';

type Color = 'talmor-blue' | 'talmor-teal' | 'talmor-red' | 'talmor-green' | 'talmor-grey';

/** An account, with the line below its name. */
export interface AccountRow {
  account: RepAccount;
  /** The key of the remark's text. */
  remark?: string;
  color?: Color;
  /** Shown after the remark, like "03/05/2024". */
  date?: string;
  /** Also the data of the notifications that the buttons behind the row schedule. */
  signIn?: SignInDetails & Pick<RepAccount, 'customerOid'>;
}

/** A part of the list with its own heading. */
export interface AccountSection {
  /** The key of the heading's text. */
  title: string;
  color: Color;
  visits: readonly TodayBadgeEntry[];
  rows: readonly AccountRow[];
}

/** Sorts today's visits and the accounts into sections. Until the accounts are loaded, shows all visits. */
export function accountSections(
  accounts: readonly RepAccount[] | undefined,
  visits: readonly TodayBadgeEntry[],
  filter: AccountFilterType,
): AccountSection[] {
  const all = accounts ?? [];
  if (filter === 'inactiveAccounts') return filled([section('attention', 'talmor-red', all.map(inactiveRow))]);

  const showsGood = filter === 'all' || filter === 'goodStanding';
  // Accounts for offsite work are listed in this section too, but only if it has another one.
  const hasGood = showsGood && all.some((account) => isComplete(account) && isPassing(account));
  return filled([
    section('today', 'talmor-blue', [], showsGood ? inOrder(visits, accounts) : []),
    section('pending', 'talmor-teal', all.filter(isPending).map(pendingRow)),
    section('attention', 'talmor-red', all.filter(needsAttention).map(attentionRow)),
    section('goodStanding', 'talmor-green', hasGood ? all.filter(isGood).map(goodRow) : []),
  ]);
}

const section = (title: string, color: Color, rows: AccountRow[], visits: readonly TodayBadgeEntry[] = []) => ({
  title: `accounts.label.${title}`,
  color,
  visits,
  rows,
});

const filled = (sections: AccountSection[]) => sections.filter(({ visits, rows }) => visits.length || rows.length);

/** Returns the visits to the listed accounts, in the order of the accounts. */
function inOrder(visits: readonly TodayBadgeEntry[], accounts?: readonly RepAccount[]): readonly TodayBadgeEntry[] {
  if (!accounts) return visits;
  const order = accounts.map(({ customerOid }) => customerOid);
  return visits
    .filter(({ customerOid }) => order.includes(customerOid))
    .sort((a, b) => order.indexOf(a.customerOid) - order.indexOf(b.customerOid));
}

const needsAttention = (account: RepAccount) =>
  !isPending(account) && (isBlocked(account) || !isComplete(account) || isFailing(account));
const isGood = (account: RepAccount) =>
  isPassing(account) && (isComplete(account) || (account.expressRegistered === true && isActive(account)));

const inactiveRow = (account: RepAccount): AccountRow => ({
  account,
  remark: 'accounts.label.inactiveAccount',
  color: 'talmor-red',
});

const pendingRow = (account: RepAccount): AccountRow => ({
  account,
  remark: 'accounts.label.pendingDocuments',
  color: 'talmor-grey',
});

function attentionRow(account: RepAccount): AccountRow {
  let reason = 'requirementsFailed';
  if (isBlocked(account)) reason = 'blocked';
  else if (account.expressRegistered) reason = 'offsiteOnly';
  else if (!isComplete(account)) reason = 'incompleteRegistration';
  return { account, remark: `accounts.label.${reason}`, color: 'talmor-red' };
}

function goodRow(account: RepAccount): AccountRow {
  const { expressRegistered, renewalDate, digitalBadgeDetails, customerOid } = account;
  const signIn = digitalBadgeDetails && { ...digitalBadgeDetails, customerOid };
  if (expressRegistered) return { account, signIn, remark: 'accounts.label.offsiteOnly' };
  if (!renewalDate || !isThirtyDateInterval(renewalDate)) return { account, signIn };
  return { account, signIn, remark: 'accounts.label.renewalDate', date: usDate(renewalDate) };
}

/** Whether a day is today or within the next 30 days. */
function isThirtyDateInterval(isoDay: string): boolean {
  const days = differenceInCalendarDays(`${isoDay}T00:00`, new Date());
  return days >= 0 && days <= 30;
}
