import { addDays } from 'date-fns/addDays';
import { lightFormat } from 'date-fns/lightFormat';
import { parseISO } from 'date-fns/parseISO';
import { isoDay } from '../../core/time/date-formats';

/** The times of an appointment, in its facility's time zone, and the end times to choose from. */
export interface Schedule {
  /** "2025-01-15" */
  startDay: string;
  /** "14:30" */
  startTime: string;
  /** The day that the user picked. The appointment may end on another one: see `endDayOf`. */
  endDay: string;
  endTime: string;
  endTimes: readonly string[];
}

const twoDigits = (number: number) => String(number).padStart(2, '0');
const quarters = Array.from({ length: 96 }, (_, i) => `${twoDigits(Math.floor(i / 4))}:${twoDigits((i % 4) * 15)}`);
const lastQuarter = '23:45';

export const dayAfter = (day: string): string => isoDay(addDays(parseISO(day), 1));

/** An end time that is not later than the start is on the next day. */
export function endDayOf({ startDay, startTime, endDay, endTime }: Schedule): string {
  if (endDay > startDay) return endDay;
  return endTime > startTime ? startDay : dayAfter(startDay);
}

/** The start times to choose from: the rest of today, or all of a later day. A series always has the whole day. */
export function startTimesOn(day: string, now: Date, isSeries: boolean): readonly string[] {
  if (isSeries || day > isoDay(now)) return quarters;
  const time = lightFormat(now, 'HH:mm');
  return quarters.filter((quarter) => quarter >= time);
}

export const hasPassed = ({ startDay, startTime }: Pick<Schedule, 'startDay' | 'startTime'>, now: Date): boolean =>
  `${startDay} ${startTime}` < lightFormat(now, 'yyyy-MM-dd HH:mm');

/**
 * Returns a schedule with the first start time of the day. A past day becomes today, and today becomes tomorrow if it
 * is too late for another appointment.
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

/** Reads stamps like "2025-01-15 14:30:00". Stored times may lie between two quarters of an hour. */
export function storedSchedule(start: string, end: string): Schedule {
  const [startDay, endDay] = [start.slice(0, 10), end.slice(0, 10)];
  const [startTime, endTime] = [start.slice(11, 16), end.slice(11, 16)];
  return { ...endOn({ startDay, startTime, endDay, endTime, endTimes: [] }, endDay), endTime };
}

/** The end of an appointment that keeps its length when moved to `start`, like "2025-01-15 14:30". */
export function movedEnd(schedule: Schedule, start: string): string {
  const { startDay, startTime, endTime } = schedule;
  const length = inUtc(`${endDayOf(schedule)} ${endTime}`) - inUtc(`${startDay} ${startTime}`);
  return new Date(inUtc(start) + length).toISOString().slice(0, 16).replace('T', ' ');
}

/** UTC has no daylight saving time, which would change the length of an appointment two nights a year. */
const inUtc = (stamp: string) => Date.parse(`${stamp.replace(' ', 'T')}Z`);

/** Adds the chosen time to the choices if it is missing. */
export const withTime = (times: readonly string[], time: string): readonly string[] =>
  times.includes(time) ? times : [...times, time].sort();

/** After a new start, an end on another day is offered from the same hour on; otherwise that day is offered whole. */
function withEndTimes(schedule: Schedule, isAfterStart: boolean): Schedule {
  const { startDay, startTime, endDay } = schedule;
  const isSameDay = endDay <= startDay;
  const endTimes = quarters.filter(
    (time) => startTime >= lastQuarter || (isSameDay ? time > startTime : !isAfterStart || time >= startTime),
  );
  return { ...schedule, endTimes, endTime: endTimes[0]! };
}
