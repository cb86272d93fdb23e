/** Something that a service package contains. */
export interface PackageFeature {
  name: string;
  /** Shown before and after the name. */
  prefix?: string;
  suffix?: string;
  description?: string;
  subDescription?: readonly string[];
  /** Every package has this feature. */
  basic?: boolean;
  /** Set if the feature results in a document: a training course, or a background check. */
  documentTemplateOid?: string;
  featureCategoryName?: string;
}

/** A service package, which decides how fast the company's documents are checked and what else is included. */
export interface ServicePackage {
  oid: string;
  /** "GLD", "PTM" or "DMD". */
  code: string;
  name: string;
  /** In US dollars. */
  price: number;
  /** The end of the paid period. */
  renewalDate?: string;
  /** The representative has this package now. */
  currentPlan?: boolean;
  /** The representative has a subscription of their own for the package. */
  subscribedPlan?: boolean;
  eligibleToUpgrade?: boolean;
  eligibleToDowngrade?: boolean;
  packageType?: string;
  /** Set once the terms of the package are accepted. */
  tosSignedBy?: unknown;
  /** The company's contract that covers the package, and the contract's plan. */
  contractOid?: string | null;
  contractPlanOid?: string | null;
  /** The company has exceeded the limit of its contract. Set only for the current package. */
  overageSlot?: boolean;
  specialDeal?: boolean;
  dealMessage?: string;
  features?: readonly PackageFeature[];
  /** The user should see the buyout page. Set only for the current package. */
  showBuyout?: boolean;
}
