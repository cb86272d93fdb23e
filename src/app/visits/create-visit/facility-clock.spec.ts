/*
 * Checks the facility clock with fixed stamps: five minutes carry over into the next day, month or
 * year, and the name of a time zone follows the date, with the location's own description as the
 * fallback.
 */
import { LocationSummary } from '../../badging/places/facilities';
import { inFiveMinutes, timeZoneAreaOf } from './facility-clock';

const time = (stamp: string) => ({ dateOfVisit: stamp.slice(0, 10), timeOfVisit: stamp.slice(11) });

it.each([
  ['2024-03-05 10:00', '2024-03-05 10:05'],
  ['2024-02-29 23:57', '2024-03-01 00:02'],
  ['2024-12-31 23:55', '2025-01-01 00:00'],
])('adds five minutes to %s, which gives %s', (now, soon) => {
  expect(inFiveMinutes(time(now))).toEqual(time(soon));
});

// New York's clocks skip from 02:00 to 03:00 on 2024-03-10, so 01:30 and 03:30 lie on either side
// of the gap. The last two rows reach the fallback differently: London's abbreviation isn't in the
// table, while America/Nowhere fails inside the try block.
it.each([
  ['America/New_York', '2024-07-01 09:00', 'Eastern Daylight Time'],
  ['America/New_York', '2024-12-01 09:00', 'Eastern Standard Time'],
  // The day on which the clocks change.
  ['America/New_York', '2024-03-10 01:30', 'Eastern Standard Time'],
  ['America/New_York', '2024-03-10 03:30', 'Eastern Daylight Time'],
  [undefined, '2024-07-01 09:00', 'Eastern Daylight Time'],
  ['America/Phoenix', '2024-07-01 09:00', 'Mountain Standard Time'],
  ['Pacific/Honolulu', '2024-07-01 09:00', 'Hawaii Standard Time'],
  ['Europe/London', '2024-07-01 09:00', 'As they say there'],
  ['America/Nowhere', '2024-07-01 09:00', 'As they say there'],
])('names the time zone of %s at %s "%s"', (timeZoneGMTDescription, stamp, name) => {
  const location = { timeZoneGMTDescription, timeZoneGMTSubDescription: 'As they say there' } as LocationSummary;
  expect(timeZoneAreaOf(time(stamp), location)).toBe(name);
});
