/*
 * Table tests for `checkOffer`. Each row gives a subscription, whether the user's package is in
 * play, and the part of the result that matters for that case. Together the rows cover the price,
 * the contacts, and which of the two buttons carries the terms.
 */
import { AddonSubscription } from '../../session/purchase/addon-subscriptions';
import { checkOffer } from './check-offer';

/**
 * Equals the support contacts of the environment, which `checkOffer` falls back to when a
 * subscription has no `supports`.
 */
const own = { phone: '800-555-0140', email: 'support@background.example' };

describe('the page of the background check', () => {
  it.each<[string, AddonSubscription, boolean, object]>([
    [
      'a first purchase',
      { action: 'Purchase Now', price: 80 },
      false,
      { amount: 80, isPriced: true, support: undefined },
    ],
    [
      'a check in the package',
      { action: 'Access Now', price: 80, displayPrice: 0, bgoCbcSlotAvailability: true },
      true,
      { amount: 0, isIncluded: true },
    ],
    [
      'a package without a check left',
      { action: 'Access Now', price: 80, displayPrice: 0 },
      true,
      { amount: 80, isIncluded: false },
    ],
    ['a check without SSN', { status: 'declined' }, false, { support: undefined, validity: '' }],
    ['no known contacts', { status: 'pass' }, false, { support: own }],
    [
      'contacts',
      { status: 'pass', supports: ['1', '', 'a@b.example'] },
      false,
      { support: { phone: '1', email: 'a@b.example' } },
    ],
    [
      'a renewal beside the report',
      { status: 'expiring', action: 'Access Background Check', subAction: 'Renew Now' },
      false,
      { isSubPurchase: true, isPriced: false },
    ],
    [
      'the report beside a renewal',
      { status: 'expiring', action: 'Renew Now', subAction: 'Access Background Check' },
      false,
      { isSubPurchase: false, isPriced: true },
    ],
  ])('shows %s', (_, check, isInPackage, expected) => {
    // `toMatchObject` compares just the fields named in the row, so a row stays valid when
    // `checkOffer` returns further ones.
    expect(checkOffer(check, isInPackage)).toMatchObject(expected);
  });
});
