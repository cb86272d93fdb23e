import { isUpgradable, packageOffers } from '../../pricing/packages/package-cards';
import { ServicePackage } from '../../session/purchase/service-package';

/** The package that a representative has now, and whether there is a better one. */
export function servicePlan(packages: readonly ServicePackage[], isPrepaidSupplier: boolean) {
  // The server may leave them out.
  const whole = packages.map((one) => ({ ...one, features: one.features ?? [] }));
  const offers = packageOffers(whole, { isPrepaidSupplier, isCheckInDiamond: false });
  const held = offers.cards.find(({ currentPlan }) => currentPlan);
  return {
    // With all its features: a card says only what the package has beyond the lower ones.
    current: held && { ...held, features: whole.find(({ oid }) => oid === held.oid)!.features },
    isUpgradable: isUpgradable(offers),
  };
}

const usualTimes: Record<string, string> = { PTM: 'Up to 1 business day', DMD: 'Up to 3 hours on business days' };

/** How long it takes until a document of the package's users has been checked. */
export function getCredentialingProcessTime({ code, features = [] }: ServicePackage): string {
  const queue = features.find(
    ({ featureCategoryName }) => featureCategoryName?.toLowerCase() === 'document credentialing queues',
  );
  if (!queue) return usualTimes[code] ?? 'Up to 2 business days';
  return (queue.description || queue.name)
    .replace('for credential processing', '')
    .replace('credential processing', '');
}

/** The number that a package's users may call, where it has one of its own. */
export function preferredSupportLine({ features = [] }: ServicePackage): string | undefined {
  return features.find(({ name, description }) => name.toLowerCase().includes('preferred support line') && description)
    ?.description;
}
