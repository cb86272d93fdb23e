import { AuditDetails } from '../core/ui/registration-audit';

/** The health system that a representative registers with, as the registration knows it, or the list of accounts. */
export interface RegisteringAccount {
  customerOid: string;
  customerCompanyName: string;
  /** The records of the representative and of their company there. */
  vendorRepOid: string;
  vcOid?: string;
  /** False while the health system has yet to learn how they relate to it. */
  rrpqsAnswered?: boolean;
  /** "Completed", in whatever letters. */
  repRegistration?: string;
  isFromFlow?: string;
}

/** Nobody follows the steps of a registration that was complete before. */
export const isFollowed = ({ repRegistration }: RegisteringAccount) => repRegistration?.toLowerCase() !== 'completed';

/** What the server is told of a step: the relationship, or the agreements. */
export function auditDetails(
  step: 'REPUR' | 'REPAG',
  { vcOid = '', vendorRepOid, customerOid, isFromFlow = '' }: RegisteringAccount,
  phaseCompleted: boolean,
): AuditDetails {
  return [step, vcOid, vendorRepOid, customerOid, phaseCompleted, 'MOBILE_NORMAL', isFromFlow];
}
