import { AuditDetails } from '../core/ui/registration-audit';

/** The health system that a representative registers with. It comes from the registration or the list of accounts. */
export interface RegisteringAccount {
  customerOid: string;
  customerCompanyName: string;
  /** The id of the representative's record at the health system. `vcOid` is the one of their company. */
  vendorRepOid: string;
  vcOid?: string;
  /** False until the representative has answered the questions about their relationship. */
  rrpqsAnswered?: boolean;
  /** "Completed", in upper or lower case, once the registration is complete. */
  repRegistration?: string;
  isFromFlow?: string;
}

/** Whether the server wants an audit of each step, which it does until the registration is complete. */
export const isFollowed = ({ repRegistration }: RegisteringAccount) => repRegistration?.toLowerCase() !== 'completed';

/** The audit of a step: "REPUR" is the relationship, "REPAG" the agreements. */
export function auditDetails(
  step: 'REPUR' | 'REPAG',
  { vcOid = '', vendorRepOid, customerOid, isFromFlow = '' }: RegisteringAccount,
  phaseCompleted: boolean,
): AuditDetails {
  return [step, vcOid, vendorRepOid, customerOid, phaseCompleted, 'MOBILE_NORMAL', isFromFlow];
}
