import { addDays } from 'date-fns/addDays';
import { lightFormat } from 'date-fns/lightFormat';
import { parseISO } from 'date-fns/parseISO';
import { isoDay } from '../../core/time/date-formats';

/** When an appointment is, on the clock of its facility, and which ends there are to choose from. */
export interface Schedule {
  /** "2025-01-15" */
  startDay: string;
  /** "14:30" */
  startTime: string;
  /** As it was picked: `endDayOf` tells on which day the appointment ends. */
  endDay: string;
  endTime: string;
  endTimes: readonly string[];
}

const twoDigits = (number: number) => String(number).padStart(2, '0');
const quarters = Array.from({ length: 96 }, (_, i) => `${twoDigits(Math.floor(i / 4))}:${twoDigits((i % 4) * 15)}`);
const lastQuarter = '23:45';

export const dayAfter = (day: string): string => isoDay(addDays(parseISO(day), 1));

/** No appointment ends before it starts: an end that is not later than the start is on the day after. */
export function endDayOf({ startDay, startTime, endDay, endTime }: Schedule): string {
  if (endDay > startDay) return endDay;
  return endTime > startTime ? startDay : dayAfter(startDay);
}

/** The starts to choose from: what is left of today, or all of another day. A series has them all on every day. */
export function startTimesOn(day: string, now: Date, isSeries: boolean): readonly string[] {
  if (isSeries || day > isoDay(now)) return quarters;
  const time = lightFormat(now, 'HH:mm');
  return quarters.filter((quarter) => quarter >= time);
}

export const hasPassed = ({ startDay, startTime }: Pick<Schedule, 'startDay' | 'startTime'>, now: Date): boolean =>
  `${startDay} ${startTime}` < lightFormat(now, 'yyyy-MM-dd HH:mm');

/**
 * Begins a day anew, with its first start; today in place of a day that is over. Late in the evening nothing is left of
 * today, and it is tomorrow.
 */
export function startOn(day: string, now: Date, isSeries: boolean): Schedule {
  const today = isoDay(now);
  const startDay = day > today ? day : today;
  const [startTime] = startTimesOn(startDay, now, isSeries);
  return startTime
    ? startAt({ startDay, endDay: startDay, startTime, endTimes: [], endTime: '' }, startTime)
    : startOn(dayAfter(today), now, isSeries);
}

export function startAt(schedule: Schedule, startTime: string): Schedule {
  return withEndTimes({ ...schedule, startTime }, true);
}

export function endOn(schedule: Schedule, endDay: string): Schedule {
  return withEndTimes({ ...schedule, endDay }, false);
}

/** That of a stored appointment, from stamps like "2025-01-15 14:30:00". Its times may lie between the quarters. */
export function storedSchedule(start: string, end: string): Schedule {
  const [startDay, endDay] = [start.slice(0, 10), end.slice(0, 10)];
  const [startTime, endTime] = [start.slice(11, 16), end.slice(11, 16)];
  return { ...endOn({ startDay, startTime, endDay, endTime, endTimes: [] }, endDay), endTime };
}

/** Where an appointment ends that is moved to another start, like "2025-01-15 14:30". */
export function movedEnd(schedule: Schedule, start: string): string {
  const { startDay, startTime, endTime } = schedule;
  const length = inUtc(`${endDayOf(schedule)} ${endTime}`) - inUtc(`${startDay} ${startTime}`);
  return new Date(inUtc(start) + length).toISOString().slice(0, 16).replace('T', ' ');
}

/** UTC skips and repeats no hour: two nights a year, the length would change. */
const inUtc = (stamp: string) => Date.parse(`${stamp.replace(' ', 'T')}Z`);

/** The choices for a time, with the one that is chosen even if they lack it. */
export const withTime = (times: readonly string[], time: string): readonly string[] =>
  times.includes(time) ? times : [...times, time].sort();

/** On another day than the start, the end begins at the same hour while only the start has been chosen. */
function withEndTimes(schedule: Schedule, isAfterStart: boolean): Schedule {
  const { startDay, startTime, endDay } = schedule;
  const isSameDay = endDay <= startDay;
  const endTimes = quarters.filter(
    (time) => startTime >= lastQuarter || (isSameDay ? time > startTime : !isAfterStart || time >= startTime),
  );
  return { ...schedule, endTimes, endTime: endTimes[0]! };
}
