import { parseISO } from 'date-fns/parseISO';

/**
 * The moment that a server writes, for date-fns, which throws on what it can't read: then there is none. A day without a
 * time stays that day on the phone's clock.
 */
export function writtenMoment(date: string | number | null | undefined): Date | undefined {
  const moments = typeof date === 'string' ? [parseISO(date), new Date(date)] : [new Date(date ?? NaN)];
  return moments.find((moment) => !isNaN(moment.getTime()));
}
