import { UserProfile } from '../../core/profile/user-profile';

/** With whom a representative wants to register. */
export interface RegistrationRequest {
  /** The chosen health systems; none when the company's tier is all there is to choose. */
  selectedIdns: readonly string[];
  /** The health system that the registration is for, when it need not be chosen any more. */
  customerOid?: string;
  /** The representative's record, once there is one. */
  repOid?: string | null;
  /** The health system's name, when it is just one. */
  companyName?: string;
  /** Where the user comes from, and where the pricing pages lead back to. */
  origin?: string | null;
  /** The representative, when it is not the signed-in user. */
  profile?: Partial<UserProfile>;
}

/** A health system to register with, as the lists of accounts and of search results know it. */
export interface RegistrationAccount {
  customerOid?: string;
  repOid?: string | null;
  vendorRepOid?: string | null;
  companyName?: string;
  customerCompanyName?: string;
  expressRegistered?: boolean;
}

/** What the relationship questions and the agreements are handed as their `selectedAccount`. */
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
  /** Ends in the level; "CC…" is paid by card, "PP…" prepaid. */
  tierCode: string;
  tierName: string;
  tierType: string;
  /** 1 to 4. */
  tierSeq: number;
  pricePerUser: number;
  allowedMaxIdn: number;
  maxUserCount: number;
  recommended: boolean;
  /** Can be chosen now. */
  eligible: boolean;
  currentTier: boolean;
}

/** Where the representative stands with the selected health systems. */
export interface RegistrationStatus {
  landingPage?: RegistrationLandingPage;
  /** The representative's record at the health system. */
  repOid: string;
  /** The company's. */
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
