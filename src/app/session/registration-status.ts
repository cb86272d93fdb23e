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
