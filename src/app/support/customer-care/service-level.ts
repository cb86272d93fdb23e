import { isUpgradable, packageOffers } from '../../pricing/packages/package-cards';
import { ServicePackage } from '../../session/purchase/service-package';

/** The package that a representative has now, and whether there is a better one. */
export function servicePlan(packages: readonly ServicePackage[], isPrepaidSupplier: boolean) {
  // The server may leave out the features.
  const whole = packages.map((one) => ({ ...one, features: one.features ?? [] }));
  const offers = packageOffers(whole, { isPrepaidSupplier, isCheckInDiamond: false });
  const held = offers.cards.find(({ currentPlan }) => currentPlan);
  return {
    // With all its features, because a card lists only those that the lower packages lack.
    current: held && { ...held, features: whole.find(({ oid }) => oid === held.oid)!.features },
    isUpgradable: isUpgradable(offers),
  };
}

const usualTimes: Record<string, string> = { PTM: 'Up to 1 business day', DMD: 'Up to 3 hours on business days' };

/** How long it takes to check a document, which depends on the user's package. */
export function getCredentialingProcessTime({ code, features = [] }: ServicePackage): string {
  const queue = features.find(
    ({ featureCategoryName }) => featureCategoryName?.toLowerCase() === 'document credentialing queues',
  );
  if (!queue) return usualTimes[code] ?? 'Up to 2 business days';
  return (queue.description || queue.name)
    .replace('for credential processing', '')
    .replace('credential processing', '');
}

/** The package's own support number, if it has one. */
export function preferredSupportLine({ features = [] }: ServicePackage): string | undefined {
  return features.find(({ name, description }) => name.toLowerCase().includes('preferred support line') && description)
    ?.description;
}
