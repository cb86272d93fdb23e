/*
 * Checks the pure functions that turn an order into a bill, a coupon to redeem, subscriptions and
 * checkout requests. The cases share one small sale and spread their own changes over it, so each
 * names just what matters to it. The fixtures are never modified, which keeps the cases
 * independent of each other.
 */
import { UserBuyoutsReference } from '../../session/purchase/pricing.service';
import { OrderItem } from '../store/order-records';
import { billOf, checkoutRequest, couponToRedeem, Sale, secondVersionRequest, subscriptionItems } from './sale';

const tier = { type: 'tierplan', itemId: 'T1', price: 50, totalPrice: 40, discountPrice: 10 } as OrderItem;
const platinum = { type: 'package', itemId: 'P1', price: 99, totalPrice: 99 } as OrderItem;
const coupon = { id: 'CPN1', code: 'SAVE', discountType: 'Price', discountValue: 10 } as const;
/**
 * The cast allows most members to be missing. Flags such as `isCouponApplied` then count as false,
 * and without an origin the sale isn't a kept package. The total of 139 is the tier's 40 plus the
 * package's 99.
 */
const sale = {
  order: { oid: 'O1', tierCode: 'CCS', totalPrice: 139, couponDetails: coupon },
  buyer: { userOid: 'REP1', vendorOid: 'VEN1' },
  customerOids: [],
  coupon,
  reference: null,
} as unknown as Sale;
const reference = (about: Partial<UserBuyoutsReference>) => about as UserBuyoutsReference;

describe('a bill', () => {
  it('keeps the lines and the coupon that a new price leaves out', () => {
    const former = billOf({ oid: 'O1', orderItems: [tier, platinum], couponDetails: coupon });
    const cheaper = { ...tier, totalPrice: 30 };
    const order = { oid: 'O1', orderItems: [cheaper] };
    // The tier is replaced by the cheaper one, while the package and the coupon survive from
    // `former` because the new order has neither.
    expect(billOf(order, former)).toEqual({ ...former, order, tier: cheaper });
  });

  it('shows the discounted package price to a prepaid company', () => {
    const reduced = { ...platinum, discountPrice: 19 };
    const { package: item } = billOf({ oid: 'O1', orderItems: [reduced] }, {}, true);
    // The price is 99 - 19 = 80, and the discount becomes 0 because it is already deducted.
    expect(item).toMatchObject({ price: 80, discountPrice: 0 });
    // Without a price there is nothing to deduct from, so the line must stay as it was.
    const unpriced = { ...reduced, price: null };
    expect(billOf({ oid: 'O1', orderItems: [unpriced] }, {}, true).package).toEqual(unpriced);
  });
});

// A paid user counts as having used the coupon only together with customer ids. The last case
// shows that a used coupon without an id still gives undefined.
it.each<[Partial<Sale>, string | undefined]>([
  [{}, undefined],
  [{ isCouponApplied: true }, 'CPN1'],
  [{ isNonTraditional: true }, 'CPN1'],
  [{ isPaidUser: true }, undefined],
  [{ isPaidUser: true, customerOids: ['CUS1'] }, 'CPN1'],
  [{ isCouponApplied: true, coupon: { ...coupon, id: undefined } }, undefined],
])('a coupon is redeemed only if it was used: %j', (about, id) => {
  expect(couponToRedeem({ ...sale, ...about })).toBe(id);
});

describe('the subscriptions after a purchase', () => {
  it('name each line of the order, and who pays for it', () => {
    const about = { tier, package: platinum, reference: reference({ tosSignedBy: false, contractOid: 'CON1' }) };
    const common = { userOid: 'REP1', parentOid: 'REP1' };
    // The contract replaces the representative as the package's parent, but not as the tier's.
    // Terms recorded as unsigned (`false`) are sent as the text 'true'.
    expect(subscriptionItems({ ...sale, ...about }, sale.order)).toEqual([
      {
        ...common,
        subscriptionPlan: 'tierplan',
        vendorOid: 'VEN1',
        planOid: 'T1',
        paidAmount: 40,
        paidTierPlanCode: 'CCS',
        couponCode: 'SAVE',
        discountAmount: 10,
      },
      {
        ...common,
        subscriptionPlan: 'package',
        subscriptionMode: 'individual',
        planOid: 'P1',
        paidAmount: 99,
        tosSignedBy: 'true',
        parentOid: 'CON1',
      },
    ]);
  });
});

describe('the second version of the checkout', () => {
  // A price of 0 makes a package a kept one only if the origin is `package_buyout` too; the total
  // price of 99 plays no part.
  const free = { ...platinum, price: 0 };
  it.each<[string, Partial<Sale>, object]>([
    ['the buyer', {}, { subscriptionMode: 'individual', parentOid: 'REP1', tierPlanCode: 'CCS' }],
    [
      'the states of a background check',
      { check: { type: 'CBC', sorRefId: '12', sopRefId: '7' } },
      { stateOfResidenceRefId: 12, stateOfPositionRefId: 7 },
    ],
    [
      'the contract and the terms of a package',
      { package: platinum, reference: reference({ tosSignedBy: false, contractOid: 'CON1' }) },
      { parentOid: 'CON1', tosSignedBy: 'true', subscriptionMode: 'individual' },
    ],
    [
      'the contract that pays for a kept package',
      {
        origin: 'package_buyout',
        package: free,
        reference: reference({ tosSignedBy: false, contractOid: 'CON1', contractPlanOid: 'P1', donotShow: true }),
      },
      { subscriptionMode: 'contract', subscriptionAcknowledged: true, confirmedPreorder: true },
    ],
  ])('sends %s', (_, about, members) => {
    // The request is built in two stages, as in a real checkout. In the last case
    // `confirmedPreorder` comes from the first stage and `subscriptionAcknowledged` from the
    // second, both from `donotShow`. The mode is `contract` because the contract's plan P1 is the
    // package itself. `toMatchObject` ignores members that a case doesn't list.
    const changed = { ...sale, ...about };
    expect(secondVersionRequest(changed, checkoutRequest(changed, 'mobile_iOS'))).toMatchObject(members);
  });
});
