/*
 * Builds the body of a registration report from a user profile and seven positional details.
 * Details that are empty or false lose their key altogether, whereas the profile's fields keep
 * theirs even when undefined.
 */
import { UserProfile } from '../profile/user-profile';

/**
 * Six of the seven are strings, so the compiler can't notice two that are swapped.
 */
export type AuditDetails = [
  pageCode: string,
  vcOid: string,
  repOid: string,
  customerOid: string,
  phaseCompleted: boolean,
  registrationType: string,
  source: string,
];

/** The report to the back end about a finished step of a registration. */
export function registrationAudit(profile: Partial<UserProfile>, ...details: AuditDetails) {
  // `source` isn't sent itself: 'new' only copies the registration type into `registrationSource`.
  const [pageCode, vcOid, repOid, customerOid, phaseCompleted, registrationType, source] = details;
  const { userId, fein, oid: userOid, vendorOid, enableProgramChange } = profile;
  return {
    UserRegistrationStatus: {
      ...(pageCode && { pageCode }),
      ...(vcOid && { vcOid }),
      ...(repOid && { repOid }),
      ...(customerOid && { customerOid }),
      ...(phaseCompleted && { phaseCompleted }),
      ...(registrationType && { registrationType }),
      ...(source === 'new' && { registrationSource: registrationType }),
      userId,
      fein,
      userOid,
      vendorOid,
      enableProgramChange,
    },
  };
}
