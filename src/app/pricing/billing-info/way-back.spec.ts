/*
 * Checks where "Back" leads for different origins and buyers. Each case names only what differs
 * from a buyer with nothing special, and the expected way may name only some of its properties.
 */
import { wayBack, WayThere } from './way-back';

/**
 * The same landing page with and without a payment, because that alone decides between the two
 * supplier menus.
 */
const paid: Partial<WayThere> = { landingPage: 'CALCULATE PRICE', isPaid: true };
const unpaid: Partial<WayThere> = { landingPage: 'CALCULATE PRICE' };

it.each<[string, Partial<WayThere>, object]>([
  ['account-list', {}, { url: '/pricing-model/tier-plans', records: { isFrom: 'billingInfoPage' } }],
  ['account-list', { hasPackage: true }, { url: '/pricing-model/service-packages' }],
  ['account-list', { ...paid, isFromFab: true }, { url: '/supplier-menu/add-account', records: { isFromFab: true } }],
  ['account-list', unpaid, { url: '/unpaid-supplier-menu/add-account', records: { isFromFab: true } }],
  ['registration-user-relationship', paid, { url: '/registration-user-relationship' }],
  [
    'unPaidWelcomePage',
    { isNonTraditional: true, category: 'Unpaid_User_Flow' },
    { url: '/unpaid-supplier-welcome-page', how: 'root' },
  ],
  ['unPaidWelcomePage', { isNonTraditional: true }, { url: '/unpaid-supplier-menu/add-account' }],
  ['manage-package', { hasPackage: true }, { url: '/pricing-model/service-packages' }],
  ['package_buyout', { hasPackage: true }, { url: '/package-buyout' }],
  ['cbcAddonService', paid, { url: '/cbc-addon-service' }],
  ['account', {}, { code: 'DOCUMENT_COURSE_PAYMENT_SUCCESS' }],
])('the way back from the billing page of "%s" with %j is %j', (origin, about, way) => {
  // The case's own values are spread last, so they replace these defaults.
  const none = { category: null, isPaid: false, isNonTraditional: false, hasPackage: false, isFromFab: false };
  // `toMatchObject` ignores properties that a case doesn't name, so `how` is compared only for the
  // welcome page.
  expect(wayBack({ ...none, origin, ...about })).toMatchObject(way);
});
