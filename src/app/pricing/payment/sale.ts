import { CbcAddonAttributes, UserBuyoutsReference } from '../../session/purchase/pricing.service';
import { itemOf } from '../orders';
import {
  BillingInfo,
  CheckoutOrderRequest,
  CouponDetails,
  OrderItem,
  PriceOrderRequest,
  PriceOrderResponse,
  SubscriptionItem,
} from '../store/order-records';
import { SelectedTierPlan } from '../store/pricing-model-actions';

/** An order with its lines by type. */
export interface Bill {
  order: PriceOrderResponse;
  tier?: OrderItem;
  package?: OrderItem;
  addon?: OrderItem;
  coupon?: CouponDetails;
}

/**
 * A snapshot of an order with everything that its payment and the steps after it need, because the buyer may leave and
 * begin another purchase meanwhile.
 */
export interface Sale extends Bill {
  /** Where the purchase began, such as "account-list". */
  origin: string | null;
  buyer: { userId?: string; fein?: string; vendorOid?: string; userOid?: string; supplierName?: string };
  /** The health systems to register with. */
  customerOids: readonly string[];
  isNonTraditional: boolean;
  isPaidUser: boolean;
  /** Whether the price includes the coupon. */
  isCouponApplied: boolean;
  /** The contract and the terms that belong to the chosen package. */
  reference: UserBuyoutsReference | null;
  /** Whether the company's contract has exceeded its limit. */
  isOverage: boolean;
  /** The background check, if the order contains one. */
  check?: CbcAddonAttributes;
  selectedTier: SelectedTierPlan | null;
  /** Whether to use the second version of the checkout, in which the server updates the subscriptions itself. */
  isSecondVersion: boolean;
  billingInfo: Partial<BillingInfo>;
  /** The card's name for analytics. */
  paymentMode: string;
  isCardEdited: boolean;
}

/** Keeps the former lines that a new price leaves out. A prepaid company sees discounted package prices. */
export function billOf(order: PriceOrderResponse, former: Partial<Bill> = {}, isPrepaid = false): Bill {
  const item = itemOf(order, 'package');
  const net =
    isPrepaid && item?.price && item.discountPrice
      ? { ...item, price: item.price - item.discountPrice, discountPrice: 0 }
      : item;
  return {
    order,
    tier: itemOf(order, 'tierplan') ?? former.tier,
    package: net ?? former.package,
    addon: itemOf(order, 'addon') ?? former.addon,
    coupon: order.couponDetails ?? former.coupon,
  };
}

/** Whether the buyer keeps a package that costs nothing, which needs no payment. */
export function isKeptPackage({ origin, package: item }: Pick<Sale, 'origin' | 'package'>): boolean {
  return origin === 'package_buyout' && item?.price === 0;
}

export function isBackgroundCheck({ origin, addon }: Pick<Sale, 'origin' | 'addon'>): boolean {
  return origin === 'cbcAddonService' && !!addon;
}

const plainOrigins = [
  ...['manage-package', 'package_buyout', 'cbcAddonService'],
  ...['courses-list', 'myCredentialingService', 'account'],
];

/** Whether a purchase belongs to a registration, and isn't only for a package or an add-on. */
export function isRegistration({ origin }: Pick<Sale, 'origin'>): boolean {
  return !plainOrigins.includes(origin ?? '');
}

/**
 * The request that checks an order once more before its payment. Only a registration needs it, because its plans may
 * have changed since they were priced.
 */
export function validationRequest(sale: Sale): PriceOrderRequest | undefined {
  const { order, buyer, tier, package: item, customerOids } = sale;
  if (!isRegistration(sale)) return undefined;
  const { userOid, vendorOid } = buyer;
  return {
    id: order.oid,
    userOid,
    vendorOid,
    ...(tier && { tierPlanId: tier.itemId }),
    packageOids: item ? [item.itemId] : [],
    couponId: order.couponDetails?.id ?? '',
    ...(customerOids.length && { selectedIdns: [customerOids.join()] }),
  };
}

/** The id of the coupon to redeem, or undefined if it wasn't used. */
export function couponToRedeem(sale: Sale): string | undefined {
  const isUsed = sale.isCouponApplied || sale.isNonTraditional || (sale.isPaidUser && sale.customerOids.length > 0);
  return isUsed ? sale.coupon?.id : undefined;
}

export function checkoutRequest(sale: Sale, source: string, cardProfileOid?: string): CheckoutOrderRequest {
  const { order, buyer, reference } = sale;
  const { vendorOid, userOid } = buyer;
  const request = { id: order.oid, userOid, vendorOid, source };
  if (isKeptPackage(sale)) return { ...request, confirmedPreorder: reference?.donotShow };
  return { ...request, tierPlanCode: order.tierCode, ...(cardProfileOid && { cardProfileOid }) };
}

/** Adds what the server needs to update the subscriptions itself. */
export function secondVersionRequest(sale: Sale, request: CheckoutOrderRequest): CheckoutOrderRequest {
  const { order, buyer, check, reference } = sale;
  const { availingSlot, parentPlanOid, tierCode } = order;
  const isUnsigned = reference?.tosSignedBy === false;
  const isKept = isKeptPackage(sale) && isUnsigned;
  return {
    ...request,
    subscriptionMode: 'individual',
    parentOid: buyer.userOid,
    ...(check?.sorRefId &&
      check.sopRefId && {
        stateOfResidenceRefId: Number(check.sorRefId),
        stateOfPositionRefId: Number(check.sopRefId),
      }),
    ...(availingSlot && { availingSlot }),
    ...(parentPlanOid && { parentPlanOid }),
    ...(tierCode && { tierPlanCode: tierCode }),
    ...(sale.package && reference?.contractOid && { parentOid: reference.contractOid }),
    ...(sale.package && isUnsigned && { tosSignedBy: 'true' }),
    ...(isKept && { subscriptionAcknowledged: reference.donotShow }),
    ...(isKept && reference.contractOid && { subscriptionMode: modeOf(sale.package!.itemId, sale) }),
  };
}

/** The purchased items, for the representative's subscriptions. */
export function subscriptionItems(sale: Sale, bought: PriceOrderResponse): SubscriptionItem[] {
  const { order, tier, package: item, addon, buyer, reference } = sale;
  const { userOid, vendorOid } = buyer;
  if (isKeptPackage(sale)) {
    const kept = bought.orderItems?.at(-1);
    if (!kept || reference?.tosSignedBy !== false) return [];
    return [{ ...keptPackage(kept, userOid, sale), subscriptionAcknowledged: reference.donotShow }];
  }
  const line = ({ itemId: planOid, totalPrice: paidAmount }: OrderItem) => ({
    parentOid: userOid,
    planOid,
    paidAmount,
    userOid,
  });
  const items: SubscriptionItem[] = [];
  if (tier) {
    items.push({
      ...line(tier),
      subscriptionPlan: 'tierplan',
      vendorOid,
      paidTierPlanCode: order.tierCode,
      couponCode: order.couponDetails?.code ?? '',
      discountAmount: tier.discountPrice ?? 0,
    });
  }
  if (item) {
    items.push({
      ...line(item),
      subscriptionPlan: 'package',
      subscriptionMode: 'individual',
      ...(item.action && { action: item.action }),
      ...(item.discountPrice && { discountAmount: item.discountPrice }),
      ...(reference?.tosSignedBy === false && { tosSignedBy: 'true' }),
      ...(reference?.contractOid && { parentOid: reference.contractOid }),
    });
  }
  if (addon) items.push({ ...line(addon), subscriptionPlan: 'addon', subscriptionMode: 'individual' });
  return items;
}

/** The subscription to a package that is kept without a payment. */
export function keptPackage(
  { itemId, totalPrice, discountPrice = 0 }: OrderItem,
  userOid: string | undefined,
  contract: Pick<Sale, 'reference' | 'isOverage'>,
): SubscriptionItem {
  const contractOid = contract.reference?.contractOid;
  return {
    subscriptionPlan: 'package',
    subscriptionMode: contractOid ? modeOf(itemId, contract) : 'individual',
    parentOid: contractOid || userOid,
    planOid: itemId,
    paidAmount: totalPrice,
    tosSignedBy: 'true',
    userOid,
    discountAmount: discountPrice,
  };
}

/** Whether the company's contract or the representative pays for a package. */
function modeOf(itemId: string, { reference, isOverage }: Pick<Sale, 'reference' | 'isOverage'>) {
  return reference?.contractPlanOid === itemId || isOverage ? 'contract' : 'individual';
}
