import { isRefund } from '../orders';
import { PriceOrderResponse } from '../store/order-records';

/** What happens after the choice of a tier plan. */
export type AfterChoice = 'goOn' | 'giveBack' | 'nothingToPay' | 'stay';

const ordinary = ['Payment', 'Package'];

/** Whether the buyer has to read the server's message. One that they know is repeated only with an unusual action. */
export function isNews({ attention, action = '' }: PriceOrderResponse, read: string | null): boolean {
  return !!attention && (attention !== read || ![...ordinary, 'Refund'].includes(action));
}

export function afterChoice(order: PriceOrderResponse): AfterChoice {
  const { attention, action = '', totalPrice, totalAmount } = order;
  const total = totalAmount ?? totalPrice;
  if (isRefund(order) || (attention && action === 'Refund')) return 'giveBack';
  if (attention ? ordinary.includes(action) : total) return 'goOn';
  return total ? 'stay' : 'nothingToPay';
}
