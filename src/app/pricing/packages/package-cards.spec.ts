/*
 * Checks how a list of packages becomes cards. Plain package records go through packageOffers, and
 * the functions that read its result (currentOf, isUpgradable, contractNote and offersReference)
 * are then asked about the same offers. Nothing is stubbed, because all of these work only on
 * their arguments.
 */
import { PackageFeature, ServicePackage } from '../../session/purchase/service-package';
import { contractNote, currentOf, isUpgradable, offersReference, packageOffers } from './package-cards';

/**
 * The template oid is what makes cardFeatures count a feature as a course, so any non-empty value
 * will do here.
 */
const course = (name: string, featureCategoryName = 'Training Courses'): PackageFeature => ({
  name,
  featureCategoryName,
  documentTemplateOid: name,
});
/**
 * The price of 0 matters: an over-limit contract falls back to the package that costs nothing if
 * the representative pays for none.
 */
const gold: ServicePackage = { oid: 'G', code: 'GLD', name: 'Gold', price: 0 };
const platinum: ServicePackage = { oid: 'P', code: 'PTM', name: 'Platinum', price: 149 };
const diamond: ServicePackage = { oid: 'D', code: 'DMD', name: 'Diamond', price: 299 };

describe('the cards of the service packages', () => {
  it.each([
    [false, ['Includes Gold', 'Support', '3 Online Checks']],
    [true, ['Includes Gold', 'Background check', 'Support', '2 Online Training Courses']],
  ])('list what a package adds to the one below (background check in Diamond: %s)', (isCheckInDiamond, features) => {
    // A basic feature stays on the lowest card and is dropped from every card that has a lower
    // one.
    const basic = { name: 'Storage', basic: true };
    // Without the Diamond rule, three of these have a template and count as courses, and the line
    // takes the category of the first: "3 Online Checks". With it, the category must be Training
    // Courses, so the check is listed by itself and 2 remain.
    const added = [course('Background check', 'Checks'), course('HIPAA'), { name: 'Support' }, course('Fire')];
    const { cards } = packageOffers(
      [
        { ...gold, features: [basic] },
        { ...platinum, features: [basic, ...added] },
      ],
      { isPrepaidSupplier: false, isCheckInDiamond },
    );
    expect(cards.map((card) => card.features.map(({ name }) => name))).toEqual([['Storage'], features]);
  });

  /** The offers of Gold, Platinum and Diamond if the contract includes Platinum. */
  const offers = (isPrepaidSupplier: boolean, overageSlot: boolean, subscribed?: string) =>
    packageOffers(
      [
        gold,
        {
          ...platinum,
          currentPlan: true,
          contractOid: 'C1',
          contractPlanOid: 'P1',
          overageSlot,
          renewalDate: '2027-03-05',
        },
        { ...diamond, eligibleToUpgrade: true },
      ].map((one) => ({ ...one, subscribedPlan: one.oid === subscribed })),
      { isPrepaidSupplier, isCheckInDiamond: false },
    );

  // For an over-limit contract, Platinum stops being the current package and becomes one to buy.
  // Diamond stays eligible even when it is the current one, hence P and D in all three of those
  // rows.
  it.each<[string, ReturnType<typeof offers>, string, string[], string | undefined]>([
    ['covers the package', offers(true, false), 'P', ['D'], 'included'],
    ['is over its limit', offers(true, true), 'G', ['P', 'D'], 'exceeded'],
    ['is over its limit, and the representative pays for Gold', offers(true, true, 'G'), 'G', ['P', 'D'], 'exceeded'],
    [
      'is over its limit, and the representative pays for Diamond',
      offers(true, true, 'D'),
      'D',
      ['P', 'D'],
      'exceeded',
    ],
    ['is not for this company', offers(false, true), 'P', ['D'], undefined],
  ])('follow the contract when it %s', (_, offered, current, eligible, note) => {
    const { cards } = offered;
    expect(currentOf(cards)?.oid).toBe(current);
    expect(cards.filter(({ eligibleToUpgrade }) => eligibleToUpgrade).map(({ oid }) => oid)).toEqual(eligible);
    // Gold and Diamond have no contractPlanOid, so they get no note whatever the contract says.
    expect(cards.map((card) => contractNote(card, offered))).toEqual([undefined, note, undefined]);
    expect(isUpgradable(offered)).toBe(true);
  });

  it('tell the checkout which contract covers the representative, and which plan of it', () => {
    const reference = (isPrepaid: boolean) => offersReference(offers(isPrepaid, false));
    // Platinum carries C1 and P1 in both cases, but a company that isn't prepaid has no
    // ppContractPlan, which turns both into null.
    expect(reference(true)).toMatchObject({ contractOid: 'C1', contractPlanOid: 'P1' });
    expect(reference(false)).toMatchObject({ contractOid: null, contractPlanOid: null });
  });

  it('show no renewal date of a package that the company has paid for', () => {
    const endOf = (isPrepaid: boolean) => offers(isPrepaid, false).cards[1]!.renewalDate;
    expect([endOf(true), endOf(false)]).toEqual(['', '2027-03-05']);
  });

  it('allow an upgrade only if another package is available', () => {
    const company = { isPrepaidSupplier: false, isCheckInDiamond: false };
    // Neither package is marked as eligible, and being the current one doesn't count as an
    // upgrade.
    const highest = [gold, { ...diamond, currentPlan: true }];
    expect(isUpgradable(packageOffers(highest, company))).toBe(false);
  });
});
