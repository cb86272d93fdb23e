import { usDate } from '../../core/time/date-formats';
import { DayRange, lastDays } from '../../core/time/day-range';

/** A card payment by a representative, or a refund. */
export interface PaymentTransaction {
  oid: string;
  /** The reference number of the payment processor. */
  txRefNum: string;
  /** In US dollars. */
  amount: number;
  cardTypeCode: string;
  /** Masked. */
  cardNumber: string;
  processedBy: string;
  /** "Credit" for a refund. */
  transactionType: string;
  transactionDate: string;
  createdOn: string | number;
  /** What was paid for, joined by commas. */
  plans: string;
  /** The payer's e-mail address. */
  paidBy: string;
}

/** Which payments to list. "ALL" doesn't filter. */
export interface ReceiptFilter {
  days: DayRange;
  orderType: string;
  cardType: string;
}

/** All payments of the last year. */
export const unfiltered = (): ReceiptFilter => ({ days: lastDays(365), orderType: 'ALL', cardType: 'ALL' });

export function isUnfiltered({ days, orderType, cardType }: ReceiptFilter): boolean {
  const { startTime, endTime } = lastDays(365);
  return days.startTime === startTime && days.endTime === endTime && orderType === 'ALL' && cardType === 'ALL';
}

export const PAGE_SIZE = 10;

/** The URL parameters for a page of payments, already encoded. */
export function transactionsQuery(userId: string, filter: ReceiptFilter, page: number) {
  const { days, orderType, cardType } = filter;
  return {
    page,
    size: PAGE_SIZE,
    ownedReceipt: true,
    paidBy: encodeURIComponent(userId),
    sort: 'transactionDate,desc',
    ...(orderType !== 'ALL' && { plans: encodeURIComponent(orderType) }),
    ...(cardType !== 'ALL' && { cardTypeCode: cardType }),
    startDate: usDate(days.startTime),
    endDate: usDate(days.endTime),
  };
}
