import { parseISO } from 'date-fns/parseISO';

/**
 * Returns the moment that a server writes, or undefined if it can't be read, because date-fns would throw on that. A
 * day without a time stays that day on the phone's clock.
 */
export function writtenMoment(date: string | number | null | undefined): Date | undefined {
  const moments = typeof date === 'string' ? [parseISO(date), new Date(date)] : [new Date(date ?? NaN)];
  return moments.find((moment) => !isNaN(moment.getTime()));
}
