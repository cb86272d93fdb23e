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

/** An order with its lines by their kind. */
export interface Bill {
  order: PriceOrderResponse;
  tier?: OrderItem;
  package?: OrderItem;
  addon?: OrderItem;
  coupon?: CouponDetails;
}

/**
 * An order as its buyer has confirmed it, with all that its payment and what follows need: they may leave meanwhile, and
 * begin another purchase.
 */
export interface Sale extends Bill {
  /** Where it began. */
  origin: string | null;
  buyer: { userId?: string; fein?: string; vendorOid?: string; userOid?: string; supplierName?: string };
  /** The health systems to register with. */
  customerOids: readonly string[];
  isNonTraditional: boolean;
  isPaidUser: boolean;
  /** The price is that with the coupon. */
  isCouponApplied: boolean;
  /** The package that was chosen. */
  reference: UserBuyoutsReference | null;
  /** The company's contract has run over its limit. */
  isOverage: boolean;
  /** With a background check. */
  check?: CbcAddonAttributes;
  selectedTier: SelectedTierPlan | null;
  /** The back end sees to the subscriptions itself. */
  isSecondVersion: boolean;
  billingInfo: Partial<BillingInfo>;
  /** What analytics calls the card that pays. */
  paymentMode: string;
  isCardEdited: boolean;
}

/** A new price replaces what it names. A company that has prepaid sees what is left of a package's price. */
export function billOf(order: PriceOrderResponse, former: Partial<Bill> = {}, isPrepaid = false): Bill {
  const item = itemOf(order, 'package');
  const isReduced = isPrepaid && !!item?.discountPrice;
  const net = isReduced ? { ...item, price: item.price - (item.discountPrice ?? 0), discountPrice: 0 } : item;
  return {
    order,
    tier: itemOf(order, 'tierplan') ?? former.tier,
    package: net ?? former.package,
    addon: itemOf(order, 'addon') ?? former.addon,
    coupon: order.couponDetails ?? former.coupon,
  };
}

/** A package that costs nothing is kept without a payment. */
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

/** Not just another package, or an add-on. */
export function isRegistration({ origin }: Pick<Sale, 'origin'>): boolean {
  return !plainOrigins.includes(origin ?? '');
}

/**
 * What the back end is to look at once more before a payment; nothing where there is no need. The plans of a registration
 * may have changed since they were priced.
 */
export function validationRequest(sale: Sale): PriceOrderRequest | undefined {
  const { order, buyer, tier, package: item, customerOids } = sale;
  if (!isRegistration(sale)) return undefined;
  const { userOid, vendorOid } = buyer;
  return {
    ...{ id: order.oid, userOid, vendorOid },
    ...(tier && { tierPlanId: tier.itemId }),
    packageOids: item ? [item.itemId] : [],
    couponId: order.couponDetails?.id ?? '',
    ...(customerOids.length && { selectedIdns: [customerOids.join()] }),
  };
}

/** What is left of the coupon once it has been used, if it was. */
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

/** The same with what the back end needs to see to the subscriptions. */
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

/** What was bought, for the representative's subscriptions. */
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

/** Whether the company's contract pays for a package. */
function modeOf(itemId: string, { reference, isOverage }: Pick<Sale, 'reference' | 'isOverage'>) {
  return reference?.contractPlanOid === itemId || isOverage ? 'contract' : 'individual';
}
