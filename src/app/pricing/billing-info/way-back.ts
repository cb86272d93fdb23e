/*
 * Decides where "Back" on the billing page leads, from how the buyer got there. Origins with a
 * fixed way are looked up first; then buyers who landed directly on the bill leave through a menu
 * or the welcome page, and the others return to the packages or the tier plans. The order matters,
 * because the first rule that fits wins.
 */
import { MessageCode } from '../../core/messages/messages';
import { RegistrationLandingPage } from '../../session/registration/registration-status';

/** How the buyer came to the billing page. */
export interface WayThere {
  origin: string | null;
  landingPage?: RegistrationLandingPage;
  category: string | null;
  isPaid: boolean;
  isNonTraditional: boolean;
  hasPackage: boolean;
  /**
   * Passed on only for paid buyers; the way to the unpaid menu sends true in any case.
   */
  isFromFab: boolean;
}

/** Where "Back" leads: to a page, or to where the success message with this code would lead. */
export type WayBack = { code: MessageCode } | { url: string; records?: object; how: 'forward' | 'root' | 'back' };

const back = (url: string, records?: object): WayBack => ({ url, records, how: 'back' });

const packages = back('/pricing-model/service-packages');

const ownWays: Readonly<Record<string, WayBack>> = {
  'manage-package': packages,
  'courses-list': { code: 'COURSE_PAYMENT_SUCCESS' },
  account: { code: 'DOCUMENT_COURSE_PAYMENT_SUCCESS' },
  myCredentialingService: { code: 'MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS' },
  cbcAddonService: back('/cbc-addon-service'),
  package_buyout: back('/package-buyout'),
};

export function wayBack(way: WayThere): WayBack {
  // An origin without an entry falls through to the rules below. One with an entry ignores them:
  // "cbcAddonService" leads to its own page even after landing on "CALCULATE PRICE".
  const own = ownWays[way.origin ?? ''];
  if (own) return own;
  if (way.landingPage === 'CALCULATE PRICE' || way.isNonTraditional) return wayOut(way);
  return way.hasPackage ? packages : back('/pricing-model/tier-plans', { isFrom: 'billingInfoPage' });
}

/** For buyers who saw no other page of the purchase before the bill. */
function wayOut({ origin, category, isPaid, isNonTraditional, isFromFab }: WayThere): WayBack {
  if (isPaid) {
    return origin === 'registration-user-relationship'
      ? back('/registration-user-relationship', { isFromBillingInfoPage: true })
      : { url: '/supplier-menu/add-account', records: { isFromFab }, how: 'forward' };
  }
  // The welcome page needs both this origin and this category, and a non-traditional buyer as
  // well.
  const isFromWelcome = origin === 'unPaidWelcomePage' && category === 'Unpaid_User_Flow';
  return isNonTraditional && isFromWelcome
    ? { url: '/unpaid-supplier-welcome-page', how: 'root' }
    : { url: '/unpaid-supplier-menu/add-account', records: { isFromFab: true }, how: 'forward' };
}
