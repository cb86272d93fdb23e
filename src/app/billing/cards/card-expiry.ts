import { CardProfile } from '../../pricing/cards';

const DAY = 86_400_000;

/** Whether a card has expired, or will in the next 30 days. */
export function cardExpiry(
  { expirationMonthCode, expirationYear }: Pick<CardProfile, 'expirationMonthCode' | 'expirationYear'>,
  now: Date,
): 'expired' | 'soon' | undefined {
  const lastDay = new Date(Number(expirationYear), Number(expirationMonthCode), 0);
  const days = Math.trunc((lastDay.getTime() - now.getTime()) / DAY);
  if (days < 0) return 'expired';
  return days <= 30 ? 'soon' : undefined;
}
