/*
 * Checks how the processing time and the current plan are derived from a representative's
 * packages. The first table passes one package at a time to getCredentialingProcessTime, the
 * second passes all three to servicePlan, which runs the real card logic behind it. The package
 * constants are spread into new objects for each case, so no case changes them for another.
 */
import { PackageFeature, ServicePackage } from '../../session/purchase/service-package';
import { getCredentialingProcessTime, servicePlan } from './service-level';

const gold: ServicePackage = { oid: 'G', code: 'GLD', name: 'Gold', price: 0 };
const platinum: ServicePackage = { oid: 'P', code: 'PTM', name: 'Platinum', price: 149 };
const diamond: ServicePackage = { oid: 'D', code: 'DMD', name: 'Diamond', price: 299 };
/**
 * The capitals in the category name matter: the code lowercases it before it compares.
 */
const queue = (name: string, description = ''): PackageFeature => ({
  name,
  description,
  featureCategoryName: 'Document Credentialing Queues',
});

describe('the service level', () => {
  // A queue's description wins over its name, so "Fast" is ignored, while the last case falls back
  // to the name. Cutting the phrase out leaves the space before it, hence "4 hours ".
  it.each<[ServicePackage, PackageFeature[] | undefined, string]>([
    [gold, undefined, 'Up to 2 business days'],
    [platinum, [{ name: 'Storage' }], 'Up to 1 business day'],
    [diamond, [], 'Up to 3 hours on business days'],
    [diamond, [queue('Fast', '4 hours for credential processing')], '4 hours '],
    [gold, [queue('5 days credential processing')], '5 days '],
  ])('of %o with the features %j is %s', (one, features, time) => {
    expect(getCredentialingProcessTime({ ...one, features })).toBe(time);
  });

  it.each<[string, boolean, Partial<ServicePackage>, Partial<ServicePackage>, string, boolean]>([
    ['the current package', false, { overageSlot: true }, {}, 'P', false],
    ['the current package, below a better one', false, {}, { eligibleToUpgrade: true }, 'P', true],
    ['the free package if the contract is exceeded', true, { overageSlot: true }, {}, 'G', true],
    ['their own package if the contract is exceeded', true, { overageSlot: true }, { subscribedPlan: true }, 'D', true],
  ])('is that of %s', (_, isPrepaid, current, highest, oid, isUpgradable) => {
    // All packages share this feature, so it comes back for a higher package only if the plan
    // restores the full feature list.
    const features = [{ name: 'Line', basic: true }];
    const packages = [gold, { ...platinum, currentPlan: true, ...current }, { ...diamond, ...highest }];
    const plan = servicePlan(
      packages.map((one) => ({ ...one, features })),
      isPrepaid,
    );
    expect(plan).toMatchObject({ current: { oid, features, currentPlan: true }, isUpgradable });
  });
});
