import { usDate } from '../../core/time/date-formats';
import { DayRange, lastDays } from '../../core/time/day-range';

/** A payment that a representative has made by card, or got back. */
export interface PaymentTransaction {
  oid: string;
  /** With the company that processes payments. */
  txRefNum: string;
  /** In US dollars. */
  amount: number;
  cardTypeCode: string;
  /** Masked. */
  cardNumber: string;
  processedBy: string;
  /** "Credit" for money that came back. */
  transactionType: string;
  transactionDate: string;
  createdOn: string | number;
  /** What was paid for, joined by commas. */
  plans: string;
  /** The payer's e-mail address. */
  paidBy: string;
}

/** Which payments to list. "ALL" leaves a choice open. */
export interface ReceiptFilter {
  days: DayRange;
  orderType: string;
  cardType: string;
}

/** The last year. */
export const unfiltered = (): ReceiptFilter => ({ days: lastDays(365), orderType: 'ALL', cardType: 'ALL' });

export function isUnfiltered({ days, orderType, cardType }: ReceiptFilter): boolean {
  const { startTime, endTime } = lastDays(365);
  return days.startTime === startTime && days.endTime === endTime && orderType === 'ALL' && cardType === 'ALL';
}

export const PAGE_SIZE = 10;

/** The parameters of the request for a page, as they stand in its address. */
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
