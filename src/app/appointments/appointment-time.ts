import { formatDate } from '@angular/common';
import { usTime } from '../core/time/date-formats';

/** Like "2024-03-05 14:07:00", in the facility's time zone, and shown without conversion. The server may omit it. */
type Stamp = string | null | undefined;

/** "Mar 05 2024, 02:07 PM - 03:00 PM", with a second date if the appointment ends on another day. */
export function appointmentTime(start: Stamp, end: Stamp): string {
  if (!start || !end) return '';
  const endDay = start.slice(0, 10) === end.slice(0, 10) ? '' : `${dayOf(end, 'MMM dd yyyy')}, `;
  return `${dayOf(start, 'MMM dd yyyy')}, ${timeOf(start)} - ${endDay}${timeOf(end)}`;
}

/** "Mar 05, 2024 02:07 PM" */
export const dayAndTime = (stamp: Stamp): string => (stamp ? `${dayOf(stamp, 'MMM dd, yyyy')} ${timeOf(stamp)}` : '');

/** "02:07 PM" from "14:07". */
export const clockTime = (time: string): string => usTime(time).padStart(8, '0');

const dayOf = (stamp: string, pattern: string) => formatDate(stamp.slice(0, 10), pattern, 'en-US');
const timeOf = (stamp: string) => clockTime(stamp.slice(11));
