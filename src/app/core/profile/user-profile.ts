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
  /** Whether the company may answer the questions for the non-traditional coupon. */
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
  /** Whether the administrators' message is on; `appMessage` is its text. */
  appMessageOn: boolean;
  appMessage: string;
  enableOnsiteRepRTC: boolean;
  /** Whether the message center is offered. */
  userPreference: boolean;
  mobileTestModeEnabled: boolean;
  /** Whether the screen is at full brightness while it shows a code or PIN. */
  mobileBrightnessEnabled: boolean;
  /** Whether QR codes are drawn at a fixed size instead of scaled to the screen. */
  mobileQrStandardEnabled: boolean;
}

/** Whether the user manages the company's plan and payment card. */
export function isSuperAdmin({ userAuthorities }: Partial<UserProfile>): boolean {
  return !!userAuthorities?.some(({ role }) => role === 'ROLE_ADMIN_PROGRAM_CHANGE');
}
