import { PackageFeature, ServicePackage } from '../../session/purchase/service-package';

/** A line of a card. */
export interface CardFeature extends PackageFeature {
  /** The package whose features this one has as well. */
  includes?: Pick<ServicePackage, 'code' | 'name'>;
  /** The courses that the line stands for. */
  trainingCourses?: readonly PackageFeature[];
}

/** A package as its card shows it. */
export type PackageCard = ServicePackage & { features: readonly CardFeature[] };

/** What a representative may choose from, and what their company's contract has to do with it. */
export interface PackageOffers {
  /** From the lowest to the highest, as they come. */
  cards: readonly PackageCard[];
  /** The representative pays for one. */
  isSubscribedPlanExists: boolean;
  /** They have accepted the terms. */
  isTosSignedByPlanExists: boolean;
  /** The highest package that the contract covers. */
  ppContractPlan?: PackageCard;
  /** The contract has run over its limit. */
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
    // What the company has paid for has no end that the representative could do anything about.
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

/** Whether there is anything to go over to from the package that the representative has. */
export function isUpgradable({ cards, overageSlot, isSubscribedPlanExists }: PackageOffers): boolean {
  // While the contract is over its limit, the highest package is there for all who don't have it themselves.
  const highest = overageSlot && isSubscribedPlanExists ? cards.at(-1) : undefined;
  return cards.some((card) => (card === highest ? !card.subscribedPlan : card.eligibleToUpgrade));
}

/** What the checkout has to know of the offers, whichever package is chosen. */
export function offersReference({ isSubscribedPlanExists, isTosSignedByPlanExists, ppContractPlan }: PackageOffers) {
  return {
    userSubscribed: isSubscribedPlanExists,
    tosSignedBy: isTosSignedByPlanExists,
    contractOid: ppContractPlan?.contractOid ?? null,
    contractPlanOid: ppContractPlan?.contractPlanOid ?? null,
  };
}

/** Whether a package has a paid period that comes to an end. */
export function isRenewed(one: ServicePackage): boolean {
  return isOffered(one) && one.code !== 'GLD' && one.price !== 0;
}

/** What analytics hears of a package. */
export function packageEvent(card: Omit<ServicePackage, 'features'>) {
  const { oid, code, name, price, currentPlan, eligibleToUpgrade, eligibleToDowngrade, subscribedPlan } = card;
  const standing = { currentPlan, eligibleToUpgrade, eligibleToDowngrade, subscribedPlan };
  return { oid, code, name, price, ...standing, packageType: card.packageType };
}

/** What a card says of the company's contract: it covers the package, or it no longer does. */
export function contractNote(card: PackageCard, { ppContractPlan, overageSlot }: PackageOffers) {
  if (!ppContractPlan || !card.contractPlanOid) return undefined;
  return overageSlot && !card.currentPlan && card.eligibleToUpgrade ? 'exceeded' : 'included';
}

/** A higher package names the one before it in place of what it has in common with it; its courses share a line. */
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
 * The package that the contract no longer covers can be bought. Until then the representative keeps the one that they
 * pay for themselves, or the free one.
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
