import { PackageFeature, ServicePackage } from '../../session/purchase/service-package';

/** One line of a package's card. */
export interface CardFeature extends PackageFeature {
  /** The lower package whose features are included. */
  includes?: Pick<ServicePackage, 'code' | 'name'>;
  /** The courses that this line sums up. */
  trainingCourses?: readonly PackageFeature[];
}

/** A package as its card shows it. */
export type PackageCard = ServicePackage & { features: readonly CardFeature[] };

/** The packages that a representative may choose from, and how their company's contract affects them. */
export interface PackageOffers {
  /** From the lowest to the highest, as the server sends them. */
  cards: readonly PackageCard[];
  /** Whether the representative pays for a package themselves. */
  isSubscribedPlanExists: boolean;
  /** Whether the representative has accepted the terms. */
  isTosSignedByPlanExists: boolean;
  /** The highest package that the contract covers. */
  ppContractPlan?: PackageCard;
  /** Whether the contract has exceeded its limit. */
  overageSlot: boolean;
}

export function packageOffers(
  packages: readonly ServicePackage[],
  { isPrepaidSupplier, isCheckInDiamond }: { isPrepaidSupplier: boolean; isCheckInDiamond: boolean },
): PackageOffers {
  const received = packages.map((one, i) => ({
    ...one,
    features: cardFeatures(one, packages[i - 1], isCheckInDiamond),
  }));
  const overageSlot = isPrepaidSupplier && !!currentOf(received)?.overageSlot;
  const owned = overageSlot ? withOwnPackage(received) : received;
  return {
    // The renewal date is left out if the company has paid, because the representative can't renew the package.
    cards: isPrepaidSupplier ? withoutRenewal(owned, currentOf(owned)) : owned,
    isSubscribedPlanExists: packages.some(({ subscribedPlan }) => subscribedPlan),
    isTosSignedByPlanExists: packages.some(({ tosSignedBy }) => tosSignedBy),
    ppContractPlan: isPrepaidSupplier ? received.filter(({ contractPlanOid }) => contractPlanOid).at(-1) : undefined,
    overageSlot,
  };
}

export function currentOf<P extends Pick<ServicePackage, 'currentPlan'>>(packages: readonly P[]): P | undefined {
  return packages.filter(({ currentPlan }) => currentPlan).at(-1);
}

/** Whether a package can be kept or bought. */
export function isOffered({ currentPlan, eligibleToUpgrade }: ServicePackage): boolean {
  return !!(currentPlan || eligibleToUpgrade);
}

/** Whether the representative can change to another package. */
export function isUpgradable({ cards, overageSlot, isSubscribedPlanExists }: PackageOffers): boolean {
  // If the contract is over its limit, a representative who pays for a lower package can always buy the highest.
  const highest = overageSlot && isSubscribedPlanExists ? cards.at(-1) : undefined;
  return cards.some((card) => (card === highest ? !card.subscribedPlan : card.eligibleToUpgrade));
}

/** What the checkout needs to know about the offers, whichever package is chosen. */
export function offersReference({ isSubscribedPlanExists, isTosSignedByPlanExists, ppContractPlan }: PackageOffers) {
  return {
    userSubscribed: isSubscribedPlanExists,
    tosSignedBy: isTosSignedByPlanExists,
    contractOid: ppContractPlan?.contractOid ?? null,
    contractPlanOid: ppContractPlan?.contractPlanOid ?? null,
  };
}

/** Whether a package is paid for a period, and so has a renewal date. */
export function isRenewed(one: ServicePackage): boolean {
  return isOffered(one) && one.code !== 'GLD' && one.price !== 0;
}

/** The details of a package for analytics. */
export function packageEvent(card: Omit<ServicePackage, 'features'>) {
  const { oid, code, name, price, currentPlan, eligibleToUpgrade, eligibleToDowngrade, subscribedPlan } = card;
  const standing = { currentPlan, eligibleToUpgrade, eligibleToDowngrade, subscribedPlan };
  return { oid, code, name, price, ...standing, packageType: card.packageType };
}

/** The card's note on the company's contract: it includes the package, or has exceeded its limit. */
export function contractNote(card: PackageCard, { ppContractPlan, overageSlot }: PackageOffers) {
  if (!ppContractPlan || !card.contractPlanOid) return undefined;
  return overageSlot && !card.currentPlan && card.eligibleToUpgrade ? 'exceeded' : 'included';
}

/**
 * A higher package says "Includes Gold", for example, instead of repeating the features of the lower one. Its courses
 * are summed up in one line.
 */
function cardFeatures(
  { features }: ServicePackage,
  lower: ServicePackage | undefined,
  isCheckInDiamond: boolean,
): CardFeature[] {
  const own = (features ?? []).filter(({ basic }) => !lower || !basic);
  const isCourse = ({ documentTemplateOid, featureCategoryName }: PackageFeature) =>
    !!documentTemplateOid && (!isCheckInDiamond || featureCategoryName === 'Training Courses');
  const trainingCourses = own.filter(isCourse);
  const [course] = trainingCourses;
  return [
    ...(lower ? [{ name: `Includes ${lower.name}`, includes: lower }] : []),
    ...own.filter((feature) => !isCourse(feature)),
    ...(course ? [{ name: `${trainingCourses.length} Online ${course.featureCategoryName}`, trainingCourses }] : []),
  ];
}

/**
 * If the contract no longer covers its package, the representative can buy it. Until then, their current package is the
 * one that they pay for themselves, or the free one.
 */
function withOwnPackage(cards: readonly PackageCard[]): PackageCard[] {
  const isSubscribed = cards.some(({ subscribedPlan }) => subscribedPlan);
  return cards.map((card) => ({
    ...card,
    currentPlan: isSubscribed ? !!card.subscribedPlan : card.price === 0,
    eligibleToUpgrade: card.currentPlan || card.eligibleToUpgrade,
  }));
}

const withoutRenewal = (cards: readonly PackageCard[], current: PackageCard | undefined) =>
  cards.map((card) => (card === current ? { ...card, renewalDate: '' } : card));
