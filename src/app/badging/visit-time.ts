import { TZDateMini } from '@date-fns/tz/date/mini';
import { lightFormat } from 'date-fns/lightFormat';
import { isoDay } from '../core/time/date-formats';
import { PlannedVisitRecord } from './stored/tables';

/** The date and time of a visit, as texts in its facility's time zone. */
export type VisitTime = Pick<PlannedVisitRecord, 'dateOfVisit' | 'timeOfVisit' | 'timezone'>;

/** A date and time in a facility's time zone, without the name of the zone. */
export type TimeThere = Pick<VisitTime, 'dateOfVisit' | 'timeOfVisit'>;

/** The default for a location without a time zone. */
export const DEFAULT_TIMEZONE = 'America/New_York';

/** A PIN is valid for an hour. */
export const PIN_SECONDS = 3600;

/**
 * Returns a moment, by default now, in a facility's time zone: date-fns and methods like getHours() read it as the
 * clocks there show it. If the phone doesn't know the time zone, its own one is used, which is right at the facility.
 */
export function getLocalDateTime(timezone: string | null | undefined, moment: Date | number = Date.now()): Date {
  const there = new TZDateMini(+moment, timezone || DEFAULT_TIMEZONE);
  return isNaN(+there) ? new Date(moment) : there;
}

/** Returns the date and time of a moment that `getLocalDateTime` has returned. */
export const timeOf = (there: Date): TimeThere => ({
  dateOfVisit: isoDay(there),
  timeOfVisit: lightFormat(there, 'HH:mm'),
});

/** Returns the columns of a visit's row that depend on its time. */
export function visitTimeFields({ dateOfVisit, timeOfVisit }: TimeThere) {
  return {
    dateOfVisit,
    timeOfVisit,
    dateOfVisitTimeStamp: Date.parse(dateOfVisit),
    appointmentTimeStamp: readStamp(getFormattedDateAndTimeForStatusCheck({ dateOfVisit, timeOfVisit })),
  };
}

/** Returns the moment at which the clocks of the facility show a visit's date and time. */
export function momentOf({ dateOfVisit, timeOfVisit, timezone }: VisitTime): Date {
  const [year = NaN, month = NaN, day, hours, minutes] = `${dateOfVisit}-${timeOfVisit}`.split(/\D/).map(Number);
  const there = new TZDateMini(year, month - 1, day!, hours!, minutes!, timezone || DEFAULT_TIMEZONE);
  return new Date(isNaN(+there) ? new Date(year, month - 1, day, hours, minutes) : +there);
}

/** Returns the time to which a late visit is moved: two minutes from now, in the facility's time zone. */
export const soonAt = (timezone: string): Date => getLocalDateTime(timezone, Date.now() + 120_000);

/** Returns the minutes from the facility's current minute to a visit, negative if the visit has passed. */
export function findDateDifference({ dateOfVisit, timeOfVisit, timezone }: VisitTime): number {
  const now = lightFormat(getLocalDateTime(timezone), "yyyy-MM-dd'T'HH:mm");
  // Both are read as UTC, which has no daylight saving time.
  return (Date.parse(`${dateOfVisit}T${timeOfVisit}Z`) - Date.parse(`${now}Z`)) / 60_000;
}

/** Returns a stamp like "2024/03/05 14:07:00", the format of the badging service and the stored visits. */
export function getFormattedDateAndTimeForStatusCheck(visit: TimeThere): string {
  return `${visit.dateOfVisit.replaceAll('-', '/')} ${visit.timeOfVisit}:00`;
}

/** Reads a stamp like "2024/03/05 14:07:00" in the phone's time zone. Returns epoch milliseconds. */
export function readStamp(stamp: string): number {
  // JavaScript engines differ in how they read the format with slashes.
  return Date.parse(stamp.replaceAll('/', '-').replace(' ', 'T'));
}

/** When a visit's PIN or badge was issued, in epoch milliseconds; NaN without one. */
export function issuedAt(visit: Pick<PlannedVisitRecord, 'badgeGeneratedOn' | 'badgeIssuedAt'>): number {
  return visit.badgeIssuedAt ?? readStamp(visit.badgeGeneratedOn);
}

/** Whether a visit's PIN has expired. */
export function isPinOver(visit: PlannedVisitRecord): boolean {
  const { generatedPin, badgeDir, badgeStatus } = visit;
  return !!generatedPin && !badgeDir && badgeStatus === 2 && Date.now() - issuedAt(visit) >= PIN_SECONDS * 1000;
}
