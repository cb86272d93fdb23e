/*
 * Turns a `Sale` into analytics payloads at the stages of a payment: proceeding, checking out, an
 * order without payment, and success. Some builders return plain objects. The web event builders
 * instead collect name and value pieces, which `webEvent` packs into one label, and both kinds
 * share small helpers for the buyer, the billing address, the coupon and the customer ids. Nothing
 * here sends an event or keeps state, so callers may build them in any order.
 */
import { TrackerKey, WebEvent } from '../../core/analytics/google-analytics.service';
import { plainAmount } from '../amounts';
import { SubscriptionItem } from '../store/order-records';
import { Sale } from './sale';

// The analytics events of a payment. They never identify the card.

const isNewRegistration = (category: string | null): boolean => category === 'New_Registration_Flow';

/** New registrations are reported to a tracker of their own. */
export const trackerOf = (category: string | null): TrackerKey =>
  isNewRegistration(category) ? 'reguiGoogleAnalyticsTrackerId' : 'vendordashboardGoogleAnalyticsTrackerId';

/**
 * Joins the ids with commas and then quotes the whole text, so A and B become "A,B" including the
 * quotation marks. An empty list gives just the two quotation marks.
 */
const idns = ({ customerOids }: Sale) => JSON.stringify(customerOids.join());

function billing({ billingInfo }: Sale) {
  return {
    billingAddress1: billingInfo.address1,
    billingAddress2: billingInfo.address2,
    billingCity: billingInfo.city,
    billingState: billingInfo.state,
    billingCountry: billingInfo.country,
    billingPostalCode: billingInfo.postalCode,
    billingEmail: billingInfo.email,
  };
}

/**
 * Without a coupon all five names are still present, each with the value undefined.
 */
function couponOf({ coupon }: Sale) {
  return {
    couponId: coupon?.id,
    couponCode: coupon?.code,
    couponProviderOid: coupon?.providerOid,
    couponDiscountType: coupon?.discountType,
    couponDiscountValue: coupon?.discountValue,
  };
}

export function proceedEvent(sale: Sale): object {
  const { userId: emailId, fein, vendorOid, userOid } = sale.buyer;
  // The origin is null for some sales, and is then reported as an empty text.
  const routerFrom = sale.origin?.toUpperCase() ?? '';
  const amount = sale.order.totalPrice ?? 0;
  return { emailId, fein, vendorOid, userOid, amount, ...billing(sale), ...couponOf(sale), routerFrom };
}

export function checkoutEvent(sale: Sale): object {
  const { userId, fein, vendorOid, userOid } = sale.buyer;
  return {
    userId,
    fein,
    vendorOid,
    userOid,
    amount: sale.order.totalPrice,
    ...billing(sale),
    ...couponOf(sale),
    selectedIdns: idns(sale),
    CouponCodeChecked: sale.isCouponApplied,
    paymentMode: sale.paymentMode,
  };
}

/** The event for an order that costs nothing. */
export function noPaymentEvent(sale: Sale): object {
  // The tier and package names come from the order's lines here, while the success events take the
  // tier from `selectedTier`.
  const { userId, fein, vendorOid, userOid } = sale.buyer;
  return {
    userId,
    fein,
    vendorOid,
    userOid,
    amount: sale.order.totalPrice,
    ...couponOf(sale),
    selectedIdns: idns(sale),
    isCouponAvailed: sale.isCouponApplied,
    tierInfo: sale.tier?.itemName,
    selectedPackage: sale.package?.itemName,
    ...(sale.isCouponApplied && { paidByCoupon: 1 }),
  };
}

export function noPaymentWebEvent(sale: Sale, category: string | null): WebEvent {
  // The action tells why nothing was due: `No_Payment` if a coupon was applied, otherwise
  // `Zero_Payment`.
  const { isCouponApplied: isCouponAvailed, coupon, tier, package: item } = sale;
  return webEvent(category, isCouponAvailed ? 'No_Payment' : 'Zero_Payment', [
    ...when(isCouponAvailed, ['PaidByCoupon', 1]),
    ...buyerPieces(sale),
    ['isCouponAvailed', isCouponAvailed],
    ['selectedIdns', idns(sale)],
    ...when(tier, ['TierInfo', tier?.itemName]),
    ...when(item, ['SelectedPackage', item?.itemName]),
    ...when(isCouponAvailed, ['couponCode', coupon?.code], ['couponId', coupon?.id]),
  ]);
}

/**
 * `isPaid` chooses between the types `Incremental` and `Initial`. It has no effect on
 * `paymentPaid`, which is 1 either way.
 */
export function successEvent(sale: Sale, isPaid: boolean): object {
  const { userId: emailId, fein, vendorOid, userOid } = sale.buyer;
  const { selectedTier, package: item, addon } = sale;
  return {
    emailId,
    fein,
    vendorOid,
    userOid,
    amount: plainAmount(sale.order.totalPrice ?? 0),
    paymentMode: sale.paymentMode,
    paymentPaid: 1,
    paymentType: isPaid ? 'Incremental' : 'Initial',
    tierInfo: selectedTier?.tierName,
    tierCode: selectedTier?.tierCode,
    tierId: selectedTier?.id,
    ...(item && {
      selectedPackage: item.itemName,
      package_oid: item.oid,
      package_price: item.price,
      package_discountPrice: item.discountPrice,
      package_status: item.status,
    }),
    ...(addon && {
      selectedAddon: addon.itemName,
      addOn_oid: addon.oid,
      addOn_price: addon.price,
      addOn_discountPrice: addon.discountPrice,
      addOn_status: addon.status,
    }),
    ...(sale.isCardEdited && { paymentMadeByEditCard: true }),
  };
}

/** `labelOf` formats an item as the analytics service expects it. */
export function successWebEvent(sale: Sale, category: string | null, labelOf: (item: object) => string): WebEvent {
  // The arguments of `when` are evaluated even if its condition fails. That is why each member is
  // read with `?.`, and why `labelOf` must cope with an empty object: it gets one if there is no
  // package or add-on.
  const { selectedTier: tier, package: item, addon, paymentMode, isCardEdited } = sale;
  return webEvent(category, 'Payment_Success', [
    ...when(isNewRegistration(category), ['PaidRep', 1]),
    ...buyerPieces(sale),
    ['paymentMode', paymentMode],
    ...when(tier, ['TierInfo', tier?.tierName], ['tierCode', tier?.tierCode], ['tierId', tier?.id]),
    ...when(item, ['SelectedPackage', item?.itemName], ['packageDetails', labelOf({ ...item })]),
    ...when(addon, [''], ['SelectedAddon', addon?.itemName], ['addOnDetails', labelOf({ ...addon })]),
    ...when(isCardEdited, ['paymentMadeByEditCard', true]),
  ]);
}

/** Joins the members of each item into one text. */
export function subscriptionEvent(items: readonly SubscriptionItem[]): object {
  // Absent members become empty texts, so each value keeps its position between the # signs. A
  // tier plan T1 paid with 40, with a discount of 10 and the coupon SAVE, gives
  // tierplan#T1#40##10#SAVE## under the key `plan_0`.
  const texts = items.map((item, i) => {
    const { subscriptionPlan, planOid, paidAmount, subscriptionMode, discountAmount, couponCode, action } = item;
    const members = [subscriptionPlan, planOid, paidAmount, subscriptionMode, discountAmount, couponCode, action];
    return [`plan_${i}`, [...members, item.tosSignedBy].join('#')] as const;
  });
  return { page: 'billing-info', ...Object.fromEntries(texts) };
}

type Piece = readonly [name: string, value?: string | number | boolean];

/**
 * Returns a list in both cases, so that callers can spread it into the pieces without a check.
 */
const when = (isSo: unknown, ...pieces: Piece[]): Piece[] => (isSo ? pieces : []);

/**
 * Pieces appear in the label in the order given, as name:value joined by #. A piece without a
 * value ends in its colon, and the piece [''] leaves two # signs in a row. A new registration that
 * succeeds has the action `Pricing_User_Payment_Success`; other categories, and null, have `Flow`
 * in place of `User`.
 */
function webEvent(eventCategory: string | null, action: string, pieces: readonly Piece[]): WebEvent {
  const who = isNewRegistration(eventCategory) ? 'User' : 'Flow';
  return {
    eventCategory: eventCategory ?? '',
    eventAction: `Pricing_${who}_${action}`,
    eventLabel: pieces.map((piece) => piece.join(':')).join('#'),
    eventValue: 1,
  };
}

/**
 * `Object.entries` keeps the order in which the members are written here, which therefore sets
 * their order in the label.
 */
function buyerPieces({ buyer, order }: Sale): Piece[] {
  const { userId, fein, vendorOid, userOid } = buyer;
  const amount = plainAmount(order.totalPrice ?? 0);
  return Object.entries({ userId, fein, vendorOid, userOid, amount });
}
