import { tzName } from '@date-fns/tz/tzName';
import { LocationSummary, timezoneOf } from '../../badging/places/facilities';
import { momentOf, TimeThere } from '../../badging/visit-time';

/** The names of time zones by their abbreviations. */
const timezoneAbbrsList: Record<string, string> = {
  EST: 'Eastern Standard Time',
  EDT: 'Eastern Daylight Time',
  CST: 'Central Standard Time',
  CDT: 'Central Daylight Time',
  MST: 'Mountain Standard Time',
  MDT: 'Mountain Daylight Time',
  PST: 'Pacific Standard Time',
  PDT: 'Pacific Daylight Time',
  AKST: 'Alaska Standard Time',
  AKDT: 'Alaska Daylight Time',
  HST: 'Hawaii Standard Time',
  HADT: 'Hawaii-Aleutian Daylight Time',
};

/** The name of a facility's time zone, which depends on the date: standard or daylight time. */
export function timeZoneAreaOf({ dateOfVisit, timeOfVisit }: TimeThere, location: LocationSummary): string {
  const timezone = timezoneOf(location);
  let abbreviation: string | undefined;
  try {
    abbreviation = tzName(timezone, momentOf({ dateOfVisit, timeOfVisit, timezone }), 'short');
  } catch {
    // The time zone is unknown, or no time is entered yet.
  }
  return timezoneAbbrsList[abbreviation ?? ''] ?? location.timeZoneGMTSubDescription ?? '';
}

/** Adds five minutes, so that the representative has time to fill in the form. */
export function inFiveMinutes({ dateOfVisit, timeOfVisit }: TimeThere): TimeThere {
  // Calculated in UTC, which has no daylight saving time.
  const later = new Date(Date.parse(`${dateOfVisit}T${timeOfVisit}Z`) + 300_000).toISOString();
  return { dateOfVisit: later.slice(0, 10), timeOfVisit: later.slice(11, 16) };
}
