import { UserProfile } from '../../core/profile/user-profile';

/** What a representative wants to register with. */
export interface RegistrationRequest {
  /** The selected health systems; empty if only the company's tier has to be chosen. */
  selectedIdns: readonly string[];
  /** The health system of the registration, if it doesn't have to be selected any more. */
  customerOid?: string;
  /** The representative's record at the health system, once there is one. */
  repOid?: string | null;
  /** The health system's name, if there is only one. */
  companyName?: string;
  /** Where the user comes from, and where the pricing pages lead back to. */
  origin?: string | null;
  /** The representative, if it is not the signed-in user. */
  profile?: Partial<UserProfile>;
}

/** A health system to register with, from the list of accounts or from search results. */
export interface RegistrationAccount {
  customerOid?: string;
  repOid?: string | null;
  vendorRepOid?: string | null;
  companyName?: string;
  customerCompanyName?: string;
  expressRegistered?: boolean;
}

/** Passed as `selectedAccount` to the pages with the relationship questions and with the agreements. */
export interface RegistrationAccountState {
  vendorRepOid: string;
  vcOid: string;
  customerOid: string;
  customerCompanyName: string;
  isFromFlow: 'existing';
  rrpqsAnswered: boolean;
}

/** The next step of a registration. */
export type RegistrationLandingPage =
  | 'TIER PLAN'
  | 'USER RELATIONSHIP'
  | 'REP AGREEMENT'
  | 'CALCULATE PRICE'
  | 'SAVE IDN'
  | 'COURSE PURCHASE'
  | 'MYCEREDENTIALINGSERVICE PURCHASE';

/** How many health systems the company may register with, and what that costs. */
export interface TierPlan {
  id: string;
  /** Ends with the level. "CC…" is paid by card, "PP…" is prepaid. */
  tierCode: string;
  tierName: string;
  tierType: string;
  /** 1 to 4. */
  tierSeq: number;
  pricePerUser: number;
  allowedMaxIdn: number;
  maxUserCount: number;
  recommended: boolean;
  /** Whether the company can choose the tier now. */
  eligible: boolean;
  currentTier: boolean;
}

/** The status of the representative's registration with the selected health systems. */
export interface RegistrationStatus {
  landingPage?: RegistrationLandingPage;
  /** The representative's record at the health system. */
  repOid: string;
  /** The company's record at the health system. */
  vcOid: string;
  rrpqsAnswered: boolean;
  tiersList?: TierPlan[];
  current_tier_code?: string;
  totalIDNCount?: number;
  /** Registered without visiting in person. */
  expressRegistered?: boolean;
  /** Whether the app may take such a registration on to visits in person. */
  brevaultCustomer?: boolean;
  planTierId?: string;
  paidUser?: boolean;
  fein?: string;
  message?: string;
}
