import { tzName } from '@date-fns/tz/tzName';
import { LocationSummary, timezoneOf } from '../../badging/places/facilities';
import { momentOf, TimeThere } from '../../badging/visit-time';

/** The names of time zones by what they are called for short. */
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

/** What the time zone of a facility is called at a time there. */
export function timeZoneAreaOf({ dateOfVisit, timeOfVisit }: TimeThere, location: LocationSummary): string {
  const timezone = timezoneOf(location);
  let abbreviation: string | undefined;
  try {
    abbreviation = tzName(timezone, momentOf({ dateOfVisit, timeOfVisit, timezone }), 'short');
  } catch {
    // No such zone, or no time yet.
  }
  return timezoneAbbrsList[abbreviation ?? ''] ?? location.timeZoneGMTSubDescription ?? '';
}

/** Five minutes later on the same clock, which gives the representative time to fill in the form. */
export function inFiveMinutes({ dateOfVisit, timeOfVisit }: TimeThere): TimeThere {
  // As UTC, which skips and repeats no hour.
  const later = new Date(Date.parse(`${dateOfVisit}T${timeOfVisit}Z`) + 300_000).toISOString();
  return { dateOfVisit: later.slice(0, 10), timeOfVisit: later.slice(11, 16) };
}
