import { formatDate } from '@angular/common';
import { addDays } from 'date-fns/addDays';
import { parseISO } from 'date-fns/parseISO';

export type Frequency = 'DAILY' | 'WEEKDAYSONLY' | 'WEEKLY' | 'MONTHLY' | 'YEARLY';

/** How an appointment repeats, in the server's format. All members are texts; unused ones are empty. */
export interface RecurringAppointmentVO {
  /** Only for a stored rule that is sent back unchanged. */
  oid?: string;
  freqStr: Frequency;
  /** The number of days, weeks, months or years between two occurrences. */
  intervalStr: string;
  /** The last day of the series, like "2025-03-31". */
  untilStr: string;
  /** The day of the month, like "15", for a monthly rule by date. */
  byMonthDayStr: string;
  /** Weekdays, like "Monday,Wednesday". A monthly rule has only one. */
  byDay: string;
  /** Which of these weekdays in the month, for a monthly rule by weekday. */
  byDayNumberStr: '' | WeekOfMonth;
}

export const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
export const workdays = weekdays.slice(1, 6);

export const weeksOfMonth = ['FIRST', 'SECOND', 'THIRD', 'FOURTH', 'LAST'] as const;
export type WeekOfMonth = (typeof weeksOfMonth)[number];

export const weekdayOf = (day: string): string => weekdays[parseISO(day).getDay()]!;

/** "15th". Days after the 28th, which not every month has, stay plain numbers. */
export function ordinal(dayOfMonth: string): string {
  const day = Number(dayOfMonth);
  if (day > 28) return dayOfMonth;
  const ending = day > 3 && day < 21 ? 'th' : (['th', 'st', 'nd', 'rd'][day % 10] ?? 'th');
  return dayOfMonth + ending;
}

/** Whether a monthly rule names a weekday, such as the first Monday, instead of a date. */
export const isByWeekday = ({ byDay, byDayNumberStr }: RecurringAppointmentVO): boolean => !!byDay && !!byDayNumberStr;

/** "Every 2 weeks on Monday,Thursday, Starts on May 6, 2024, Until Jun 27, 2024". Missing days are left out. */
export function summaryOf(rule: RecurringAppointmentVO, firstDay: string): string {
  const { freqStr, untilStr } = rule;
  const frequency = freqStr === 'YEARLY' ? `Annually on ${written(firstDay, 'MMMM d')}, ` : frequencyOf(rule);
  if (!firstDay || !untilStr) return frequency;
  return `${frequency}Starts on ${written(firstDay, 'MMM d, y')}, Until ${written(untilStr, 'MMM d, y')}`;
}

/** Uses today if there is no day yet. */
const written = (day: string, pattern: string) => formatDate(day || new Date(), pattern, 'en-US');

function frequencyOf(rule: RecurringAppointmentVO): string {
  const { freqStr, intervalStr, byDay, byDayNumberStr, byMonthDayStr } = rule;
  const every = Number(intervalStr) > 1 ? intervalStr : '';
  if (freqStr === 'DAILY') return every ? `Every ${every} days, ` : 'Daily, ';
  if (freqStr === 'MONTHLY') {
    const which = isByWeekday(rule) ? `${byDayNumberStr.toLowerCase()} ${byDay}` : ordinal(byMonthDayStr);
    return `${every ? `Every ${every} months` : 'Monthly'} on the ${which}, `;
  }
  const count = byDay.split(',').length;
  const isAll = count === (freqStr === 'WEEKLY' ? weekdays : workdays).length;
  const which = isAll ? (freqStr === 'WEEKLY' ? 'all days' : 'weekdays') : byDay;
  return `${every ? `Every ${every} weeks` : 'Weekly'} on ${which}, `;
}

/** Whether a series with this rule may have an appointment on a day. */
export function isOccurrence(rule: RecurringAppointmentVO, day: string): boolean {
  const { freqStr, byDay, byDayNumberStr, byMonthDayStr } = rule;
  if (freqStr === 'DAILY' || freqStr === 'YEARLY') return true;
  if (freqStr !== 'MONTHLY') return byDay.split(',').includes(weekdayOf(day));
  const date = parseISO(day);
  if (!isByWeekday(rule)) return date.getDate() === Number(byMonthDayStr);
  const isThatWeek =
    byDayNumberStr === 'LAST'
      ? addDays(date, 7).getMonth() !== date.getMonth()
      : weeksOfMonth[Math.ceil(date.getDate() / 7) - 1] === byDayNumberStr;
  return isThatWeek && byDay === weekdayOf(day);
}
