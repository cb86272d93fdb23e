import { lightFormat } from 'date-fns/lightFormat';

/**
 * 03/05/2024 2:07 PM from "2024-03-05 14:07:00"; empty without a readable stamp.
 * It stays a text all the way: the stamp is on its facility's clock, and the phone's own may skip that hour.
 */
export function dateAndTime(stamp: string): string {
  const [, date, time] = /^(\d{4}-\d\d-\d\d) (\d\d:\d\d)/.exec(stamp) ?? [];
  return date && time ? `${usDate(date)} ${usTime(time)}` : '';
}

/** 03/05/2024 @ 2:07 PM from such a stamp. */
export function badgingDateAndTime(stamp: string): string {
  return dateAndTime(stamp).replace(' ', ' @ ');
}

/** 03/05/2024 from "2024-03-05". */
export function usDate(isoDay: string): string {
  return isoDay.replace(/^(\d+)-(\d+)-(\d+)/, '$2/$3/$1');
}

/** 2:07 PM from "14:07"; empty without a time. */
export function usTime(time: string): string {
  const [hour, minute] = time.split(':');
  return minute ? `${Number(hour) % 12 || 12}:${minute} ${Number(hour) < 12 ? 'AM' : 'PM'}` : '';
}

/** 2024-03-05 */
export function isoDay(date: Date): string {
  return lightFormat(date, 'yyyy-MM-dd');
}

/** 2024-03-05 14:07:00: now, on the phone's clock, as analytics has it. */
export function eventStamp(): string {
  return lightFormat(new Date(), 'yyyy-MM-dd HH:mm:ss');
}

/** 2024/03/05 14:07:00 on the phone's clock. */
export function deviceStamp(date: Date): string {
  return lightFormat(date, 'yyyy/MM/dd HH:mm:ss');
}

/**
 * 2024-03-05 from a day as a server writes it, such as "2024-03-05T00:00:00Z"; empty without a readable one. It is the
 * day that stands there, whatever day the phone's zone makes of that moment.
 */
export function writtenDay(date: string | number | null | undefined): string {
  const text = typeof date === 'number' ? new Date(date).toISOString() : (date ?? '');
  if (/^\d{4}-\d\d-\d\d/.test(text)) return text.slice(0, 10);
  const day = new Date(text);
  return isNaN(day.getTime()) ? '' : isoDay(day);
}
