import { TZDateMini } from '@date-fns/tz/date/mini';
import { lightFormat } from 'date-fns/lightFormat';
import { isoDay } from '../core/time/date-formats';
import { PlannedVisitRecord } from './stored/tables';

/** When a visit is: texts on the clock of its facility. */
export type VisitTime = Pick<PlannedVisitRecord, 'dateOfVisit' | 'timeOfVisit' | 'timezone'>;

/** A date and time on a facility's clock, whichever that is. */
export type TimeThere = Pick<VisitTime, 'dateOfVisit' | 'timeOfVisit'>;

/** The time zone of a location that has none. */
export const DEFAULT_TIMEZONE = 'America/New_York';

/**
 * Now, or another moment, on the clock of a facility: date-fns formats it, and getHours() and the like read it, as that
 * clock shows it. In a time zone that the phone doesn't know it is the phone's own clock, which is right on the spot.
 */
export function getLocalDateTime(timezone: string | null | undefined, moment: Date | number = Date.now()): Date {
  const there = new TZDateMini(+moment, timezone || DEFAULT_TIMEZONE);
  return isNaN(+there) ? new Date(moment) : there;
}

/** The date and time of a moment that is on a facility's clock already. */
export const timeOf = (there: Date): TimeThere => ({
  dateOfVisit: isoDay(there),
  timeOfVisit: lightFormat(there, 'HH:mm'),
});

/** What a visit's row says of its time. */
export function visitTimeFields({ dateOfVisit, timeOfVisit }: TimeThere) {
  return {
    dateOfVisit,
    timeOfVisit,
    dateOfVisitTimeStamp: Date.parse(dateOfVisit),
    appointmentTimeStamp: readStamp(getFormattedDateAndTimeForStatusCheck({ dateOfVisit, timeOfVisit })),
  };
}

/** The moment at which the clock of a facility shows a visit's date and time. */
export function momentOf({ dateOfVisit, timeOfVisit, timezone }: VisitTime): Date {
  const [year = NaN, month = NaN, day, hours, minutes] = `${dateOfVisit}-${timeOfVisit}`.split(/\D/).map(Number);
  const there = new TZDateMini(year, month - 1, day!, hours!, minutes!, timezone || DEFAULT_TIMEZONE);
  return new Date(isNaN(+there) ? new Date(year, month - 1, day, hours, minutes) : +there);
}

/** Two minutes from now, on the clock of a facility: a late visit is moved there. */
export const soonAt = (timezone: string): Date => getLocalDateTime(timezone, Date.now() + 120_000);

/** Whole minutes from the facility's current minute to a visit; negative when it is past. */
export function findDateDifference({ dateOfVisit, timeOfVisit, timezone }: VisitTime): number {
  const now = lightFormat(getLocalDateTime(timezone), "yyyy-MM-dd'T'HH:mm");
  // Both are read as UTC, which skips and repeats no hour.
  return (Date.parse(`${dateOfVisit}T${timeOfVisit}Z`) - Date.parse(`${now}Z`)) / 60_000;
}

/** 2024/03/05 14:07:00, as the badging service and the visits' stamps have it. */
export function getFormattedDateAndTimeForStatusCheck(visit: TimeThere): string {
  return `${visit.dateOfVisit.replaceAll('-', '/')} ${visit.timeOfVisit}:00`;
}

/** A stamp like 2024/03/05 14:07:00 on the phone's clock, in epoch milliseconds. */
export function readStamp(stamp: string): number {
  // As it stands, each engine would read it in its own way.
  return Date.parse(stamp.replaceAll('/', '-').replace(' ', 'T'));
}

/** When a visit's PIN or badge was issued, in epoch milliseconds; NaN without one. */
export function issuedAt(visit: Pick<PlannedVisitRecord, 'badgeGeneratedOn' | 'badgeIssuedAt'>): number {
  return visit.badgeIssuedAt ?? readStamp(visit.badgeGeneratedOn);
}

/** Whether a visit's PIN has run out: it opens doors for an hour. */
export function isPinOver(visit: PlannedVisitRecord): boolean {
  const { generatedPin, badgeDir, badgeStatus } = visit;
  return !!generatedPin && !badgeDir && badgeStatus === 2 && Date.now() - issuedAt(visit) >= 3_600_000;
}
