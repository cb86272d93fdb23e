/** Something that a service package contains. */
export interface PackageFeature {
  name: string;
  /** Stand before and after the name. */
  prefix?: string;
  suffix?: string;
  description?: string;
  subDescription?: readonly string[];
  /** Every package has it. */
  basic?: boolean;
  /** It brings a document: a training course, or a background check. */
  documentTemplateOid?: string;
  featureCategoryName?: string;
}

/** How fast the company's documents are checked, and what comes with that. */
export interface ServicePackage {
  oid: string;
  /** "GLD", "PTM" or "DMD". */
  code: string;
  name: string;
  /** In US dollars. */
  price: number;
  /** The end of the paid period. */
  renewalDate?: string;
  /** The representative holds it now. */
  currentPlan?: boolean;
  /** They have a subscription of their own for it. */
  subscribedPlan?: boolean;
  eligibleToUpgrade?: boolean;
  eligibleToDowngrade?: boolean;
  packageType?: string;
  /** Set once its terms were accepted. */
  tosSignedBy?: unknown;
  /** The company's contract that covers it, and the contract's plan. */
  contractOid?: string | null;
  contractPlanOid?: string | null;
  /** The contract has run over its limit; said of the current package. */
  overageSlot?: boolean;
  specialDeal?: boolean;
  dealMessage?: string;
  features?: readonly PackageFeature[];
  /** The user is to be shown what there is to buy; said of the current package. */
  showBuyout?: boolean;
}
