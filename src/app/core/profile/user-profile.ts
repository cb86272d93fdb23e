/**
 * The signed-in user as the server describes them, with a few members that the app adds.
 * The server sends more than is listed here, and the whole record is kept.
 */
export interface UserProfile {
  oid: string;
  /** The login e-mail. */
  userId: string;
  firstName: string;
  lastName: string;
  title: string;
  workPhone: string;
  /** "VREP" is a supplier's representative, "BUYR" hospital staff. */
  actorType: 'VREP' | 'BUYR';
  userAuthorities: { role: string }[];
  /** Opens the supplier's web dashboard; never for logs or analytics. */
  userCredential: string;
  userStatusCode: string;
  userTypeCode: string;
  statusCode: string;

  // representatives: their company and what it has bought
  vendorOid: string;
  vendorDetailOid: string;
  /** The company's federal employer identification number. */
  fein: string;
  legalName: string;
  supplierName: string;
  paidUser: boolean;
  prepaidSupplier: boolean;
  nonTraditionalUser: boolean;
  /** The company may answer the questions for the non-traditional coupon. */
  nonTraditionalConfig: boolean;
  srpEnabled: boolean;
  tierName: string;
  enableMcsAddon: boolean;
  bgoCbcInDiamondPackage: boolean;
  cbcPaymentFlowChanges: boolean;
  v2PaymentFlow: boolean;
  displayMyCredentialsBanner: boolean;
  enableProgramChange: boolean;
  migratedUser: boolean;

  // hospital staff: their health system and default location, whose texts are empty when none is set
  customerOid: string;
  customerName: string;
  companyName: string;
  buyerOid: string;
  defaultLocationOid: string;
  locationId: string;
  locationName: string;
  /** Added by the app. */
  buyerCheckpointEnabled: boolean;
  custEnableApptRequest: boolean;

  // gates and switches
  isSupplierBlocked: boolean;
  blockedMessage: string;
  isHideSysMessage: boolean;
  enforceSupervisorInfo: boolean;
  globalPolicyAcknowledged: boolean;
  /** The administrators' message is on, and its text. */
  appMessageOn: boolean;
  appMessage: string;
  enableOnsiteRepRTC: boolean;
  /** The message center is offered. */
  userPreference: boolean;
  mobileTestModeEnabled: boolean;
  /** Full screen brightness while a code or PIN is shown. */
  mobileBrightnessEnabled: boolean;
  /** QR codes are drawn at a fixed size, not scaled to the screen. */
  mobileQrStandardEnabled: boolean;
}

/** Whether the user decides about their company's plan, and keeps its card. */
export function isSuperAdmin({ userAuthorities }: Partial<UserProfile>): boolean {
  return !!userAuthorities?.some(({ role }) => role === 'ROLE_ADMIN_PROGRAM_CHANGE');
}
