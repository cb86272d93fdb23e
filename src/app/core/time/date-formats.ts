import { lightFormat } from 'date-fns/lightFormat';

/**
 * 03/05/2024 2:07 PM for "2024-03-05 14:07:00", or an empty text if the stamp can't be read.
 * No `Date` is involved: the stamp is in the facility's time zone, and the phone's zone may skip that hour.
 */
export function dateAndTime(stamp: string): string {
  const [, date, time] = /^(\d{4}-\d\d-\d\d) (\d\d:\d\d)/.exec(stamp) ?? [];
  return date && time ? `${usDate(date)} ${usTime(time)}` : '';
}

/** 03/05/2024 @ 2:07 PM for "2024-03-05 14:07:00". */
export function badgingDateAndTime(stamp: string): string {
  return dateAndTime(stamp).replace(' ', ' @ ');
}

/** 03/05/2024 for "2024-03-05". */
export function usDate(isoDay: string): string {
  return isoDay.replace(/^(\d+)-(\d+)-(\d+)/, '$2/$3/$1');
}

/** 2:07 PM for "14:07", or an empty text without a time. */
export function usTime(time: string): string {
  const [hour, minute] = time.split(':');
  return minute ? `${Number(hour) % 12 || 12}:${minute} ${Number(hour) < 12 ? 'AM' : 'PM'}` : '';
}

/** 2024-03-05 */
export function isoDay(date: Date): string {
  return lightFormat(date, 'yyyy-MM-dd');
}

/** The current time on the phone's clock, in the form that analytics uses: 2024-03-05 14:07:00. */
export function eventStamp(): string {
  return lightFormat(new Date(), 'yyyy-MM-dd HH:mm:ss');
}

/** 2024/03/05 14:07:00 on the phone's clock. */
export function deviceStamp(date: Date): string {
  return lightFormat(date, 'yyyy/MM/dd HH:mm:ss');
}

/**
 * 2024-03-05 for a server's date such as "2024-03-05T00:00:00Z", or an empty text if it can't be read. The day stays as
 * written, even if the moment is on another day in the phone's time zone.
 */
export function writtenDay(date: string | number | null | undefined): string {
  const text = typeof date === 'number' ? new Date(date).toISOString() : (date ?? '');
  if (/^\d{4}-\d\d-\d\d/.test(text)) return text.slice(0, 10);
  const day = new Date(text);
  return isNaN(day.getTime()) ? '' : isoDay(day);
}
