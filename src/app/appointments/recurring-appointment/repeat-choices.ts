import { addDays } from 'date-fns/addDays';
import { eachDayOfInterval } from 'date-fns/eachDayOfInterval';
import { getDay } from 'date-fns/getDay';
import { parseISO } from 'date-fns/parseISO';
import { startOfMonth } from 'date-fns/startOfMonth';
import { isoDay } from '../../core/time/date-formats';
import {
  Frequency,
  isByWeekday,
  isOccurrence,
  RecurringAppointmentVO,
  weekdayOf,
  weekdays,
  WeekOfMonth,
  weeksOfMonth,
  workdays,
} from '../recurrence';

/** The values of all fields, including those for other frequencies. Days are empty until the user picks them. */
export interface RepeatChoices {
  frequency: Frequency;
  /** Empty until the user has chosen it. */
  interval: string;
  /** The ticked weekdays. */
  days: readonly string[];
  monthlyBy: 'weekday' | 'day';
  week: WeekOfMonth;
  weekday: string;
  dayOfMonth: string;
  firstDay: string;
  lastDay: string;
}

/**
 * The defaults for a frequency: the weekday and date of `firstDay`, and the first and last day between `firstDay` and
 * `lastDay` on which the series can occur.
 */
export function freshChoices(frequency: Frequency, firstDay: string, lastDay = firstDay): RepeatChoices {
  const date = parseISO(firstDay);
  // Weeks run from Sunday to Saturday, and a month may touch six of them.
  const week = Math.ceil((date.getDate() + getDay(startOfMonth(date))) / 7);
  const choices: RepeatChoices = {
    frequency,
    interval: '',
    days: frequency === 'WEEKDAYSONLY' ? workdays : [weekdayOf(firstDay)],
    monthlyBy: 'day',
    week: weeksOfMonth[week - 1] ?? 'LAST',
    weekday: weekdayOf(firstDay),
    dayOfMonth: String(date.getDate()),
    firstDay: '',
    lastDay: '',
  };
  const rule = ruleOf(choices);
  const days = eachDayOfInterval({ start: date, end: parseISO(lastDay) }).map(isoDay);
  const allowed = days.filter((day) => isOccurrence(rule, day));
  return { ...choices, firstDay: allowed[0] ?? '', lastDay: allowed.at(-1) ?? '' };
}

export function choicesOf(rule: RecurringAppointmentVO, firstDay: string, today: string): RepeatChoices {
  const { freqStr, intervalStr, untilStr, byDay, byDayNumberStr, byMonthDayStr } = rule;
  const fresh = freshChoices(freqStr, today);
  return {
    ...fresh,
    interval: intervalStr,
    days: byDay ? byDay.split(',') : fresh.days,
    monthlyBy: isByWeekday(rule) ? 'weekday' : 'day',
    week: byDayNumberStr || fresh.week,
    weekday: byDay || fresh.weekday,
    dayOfMonth: byMonthDayStr || fresh.dayOfMonth,
    firstDay,
    lastDay: untilStr,
  };
}

export function ruleOf(choices: RepeatChoices): RecurringAppointmentVO {
  const { frequency, interval, days, monthlyBy, week, weekday, dayOfMonth, lastDay } = choices;
  const isWeekly = frequency === 'WEEKLY' || frequency === 'WEEKDAYSONLY';
  const isOnWeekday = frequency === 'MONTHLY' && monthlyBy === 'weekday';
  return {
    freqStr: frequency,
    intervalStr: interval,
    untilStr: lastDay,
    byMonthDayStr: frequency === 'MONTHLY' && !isOnWeekday ? dayOfMonth : '',
    // In the order of the week, not in the order in which the user ticked them.
    byDay: isWeekly ? weekdays.filter((day) => days.includes(day)).join(',') : isOnWeekday ? weekday : '',
    byDayNumberStr: isOnWeekday ? week : '',
  };
}

/** If the last day would be before the first, it becomes the first day. */
export function withDay(choices: RepeatChoices, edge: 'firstDay' | 'lastDay', day: string): RepeatChoices {
  const picked: RepeatChoices = { ...choices, [edge]: day };
  return picked.lastDay < picked.firstDay ? { ...picked, lastDay: picked.firstDay } : picked;
}

export function daysFor(edge: 'firstDay' | 'lastDay', choices: RepeatChoices, today: string) {
  const { frequency, firstDay } = choices;
  const rule = ruleOf(choices);
  return {
    min: edge === 'lastDay' && frequency !== 'MONTHLY' ? firstDay || today : today,
    max: isoDay(addDays(parseISO(today), frequency === 'YEARLY' ? 730 : 365)),
    isOffered: (day: string) => isOccurrence(rule, day),
  };
}
