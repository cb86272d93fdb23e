/*
 * Checks how an appointment gets its zone name and server code: from the phone's clock, from a
 * facility's record or from a stored code. Stubbing TZ changes the offsets that Date reports,
 * which stands for moving the phone. Several cases end in the fallback, Eastern Standard Time with
 * TZ004.
 */
import type { LocationSummary } from '../../badging/places/facilities';
import { deviceZone, storedZone, zoneOf } from './time-zones';

describe('the time zone of an appointment', () => {
  it.each([
    ['America/Chicago', 'Central Standard Time', 'TZ003'],
    ['America/Phoenix', 'Mountain Standard Time', 'TZ002'],
    ['Europe/Paris', 'Eastern Standard Time', 'TZ004'],
  ])('defaults to the zone of a phone in %s', (phone, area, tzone) => {
    vi.stubEnv('TZ', phone);
    // Matches loosely because the result is the list entry itself, which also has an offset. Paris
    // is at +1 and +2 hours, the smaller of which fits no entry, so Eastern is used.
    expect(deviceZone()).toMatchObject({ area, tzone });
  });

  it.each([
    ['Pacific Standard Time', undefined, 'TZ001'],
    ['Pacific Time', 'America/Los_Angeles', 'TZ001'],
    ['Local Time', 'Mars/Olympus', 'TZ004'],
  ])('takes the code that fits "%s" at a facility in %s', (area, timeZoneGMTDescription, tzone) => {
    const location = { timeZoneGMTSubDescription: area, timeZoneGMTDescription } as LocationSummary;
    // "Pacific Time" is not a listed name, so the code comes from the offset of Los Angeles, -8
    // hours, while the facility's own name is kept.
    expect(zoneOf(location)).toEqual({ area, tzone });
  });

  it.each([
    ["the location's offset", 'America/New_York', 'Eastern Standard Time'],
    ["the phone's zone", undefined, 'Pacific Standard Time'],
  ])('is found by %s if the location does not name its zone', (_, timeZoneGMTDescription, area) => {
    vi.stubEnv('TZ', 'America/Los_Angeles');
    expect(zoneOf({ timeZoneGMTDescription } as LocationSummary).area).toBe(area);
  });

  it('keeps the code with which the appointment was stored', () => {
    expect(storedZone('TZ013')).toEqual({ area: 'Hawaii Standard Time', tzone: 'TZ013' });
    expect(storedZone('TZ020')).toEqual({ area: 'Eastern Standard Time', tzone: 'TZ020' });
  });
});
