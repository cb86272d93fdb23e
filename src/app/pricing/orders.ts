import { EnhancedProfile } from '../session/purchase/enhanced-profile';
import { OrderItem, PaymentTransaction, PriceOrderResponse, RefundRequest } from './store/order-records';

/** If the server couldn't price an order, its price may be null. */
export function isPriced(
  order: PriceOrderResponse | null | undefined,
): order is PriceOrderResponse & { totalPrice: number } {
  return typeof order?.totalPrice === 'number';
}

/** Whether an order makes the company's plan cheaper. Its price is then refunded, and must never be charged. */
export function isRefund({ action, totalPrice }: PriceOrderResponse): boolean {
  return action === 'Refund' && !!totalPrice;
}

export function itemOf(order: PriceOrderResponse | undefined, type: OrderItem['type']): OrderItem | undefined {
  return order?.orderItems?.find((item) => item.type === type);
}

export function tierDiscount(order: PriceOrderResponse | undefined): number {
  return order?.orderItems?.filter(({ type }) => type === 'tierplan').at(-1)?.discountPrice ?? 0;
}

/** The details of an order for analytics, with only the first sentence of its message to the user. */
export function orderEvent(order: PriceOrderResponse | undefined) {
  const { attention, action = '', status = '', couponDetails } = order ?? {};
  return {
    couponCode: couponDetails?.code ?? '',
    attention: attention ? attention.split('.')[0] || 'NA' : '',
    priceResponseAction: action,
    status,
  };
}

/** The request that refunds the difference when an order makes the company's plan cheaper. */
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
