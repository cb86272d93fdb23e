import { EnhancedProfile } from '../session/purchase/enhanced-profile';
import { OrderItem, PaymentTransaction, PriceOrderResponse, RefundRequest } from './store/order-records';

/** An order that the server could not price may have null for the price. */
export function isPriced(
  order: PriceOrderResponse | null | undefined,
): order is PriceOrderResponse & { totalPrice: number } {
  return typeof order?.totalPrice === 'number';
}

/** Makes the company's plan cheaper: the price is what goes back, and must never be charged. */
export function isRefund({ action, totalPrice }: PriceOrderResponse): boolean {
  return action === 'Refund' && !!totalPrice;
}

export function itemOf(order: PriceOrderResponse | undefined, type: OrderItem['type']): OrderItem | undefined {
  return order?.orderItems?.find((item) => item.type === type);
}

export function tierDiscount(order: PriceOrderResponse | undefined): number {
  return order?.orderItems?.filter(({ type }) => type === 'tierplan').at(-1)?.discountPrice ?? 0;
}

/** What analytics hears of an order. Of its text for the user that is the first sentence. */
export function orderEvent(order: PriceOrderResponse | undefined) {
  const { attention, action = '', status = '', couponDetails } = order ?? {};
  return {
    couponCode: couponDetails?.code ?? '',
    attention: attention ? attention.split('.')[0] || 'NA' : '',
    priceResponseAction: action,
    status,
  };
}

/** Gives back what an order makes the company's plan cheaper by. */
export function refundRequest(
  order: PriceOrderResponse,
  payment: PaymentTransaction,
  { userOid, vendorOid, fein }: EnhancedProfile,
): RefundRequest {
  const { totalPrice = 0, couponDetails } = order;
  return {
    id: payment.oid,
    amount: totalPrice,
    discountAmount: tierDiscount(order),
    transType: 'R',
    orderID: 'Setrova',
    notes: 'Auto Refund',
    userOid,
    vendorOid,
    fein,
    couponCode: couponDetails?.code ?? '',
    couponId: couponDetails?.id ?? '',
    requestSource: 'Auto-Refund',
  };
}
