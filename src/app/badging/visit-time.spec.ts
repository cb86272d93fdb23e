/*
 * Pins down how a visit's wall-clock date and time relate to real moments, whatever time zone the
 * phone is in. Fake timers fix the present and a stubbed TZ variable plays the phone's zone, so a
 * result that leaned on the phone's own clock would differ between runs of the same table. The
 * tables give moments in UTC and visits as the facility's clocks show them. The later tests cover
 * the way back from a visit to a moment, the stamps, and the expiry of a PIN.
 */
import { lightFormat } from 'date-fns/lightFormat';
import { PlannedVisitRecord } from './stored/tables';
import {
  findDateDifference,
  getFormattedDateAndTimeForStatusCheck,
  getLocalDateTime,
  isPinOver,
  momentOf,
  readStamp,
} from './visit-time';

const newYork = 'America/New_York';

describe('The time of a visit', () => {
  beforeEach(() => void vi.useFakeTimers());

  // Phones in these places skip an hour on 10 March, on 6 October, or never.
  describe.each([newYork, 'America/Los_Angeles', 'Australia/Lord_Howe', 'UTC'])('on a phone in %s', (phone) => {
    beforeEach(() => void vi.stubEnv('TZ', phone));

    // Each row holds a name, the present in UTC, the facility's zone, the visit there and the
    // expected minutes. The result is a difference between clock faces, not elapsed time: at
    // 06:30Z on 10 March New York shows 01:30, so a visit at 03:30 is 120 minutes off although
    // only 60 really pass.
    it.each([
      ['the seconds of the current minute do not count', '2024-07-01T12:30:59Z', newYork, '2024-07-01 09:00', 30],
      ['the time has come', '2024-07-01T13:00:30Z', newYork, '2024-07-01 09:00', 0],
      ['a minute late', '2024-07-01T13:01:00Z', newYork, '2024-07-01 09:00', -1],
      ['after midnight', '2024-07-02T03:55:00Z', newYork, '2024-07-02 00:10', 15],
      ['before midnight, from the first hour', '2024-07-02T04:10:00Z', newYork, '2024-07-01 23:50', -20],
      ['over the end of a February', '2024-02-29T23:30:00Z', 'Europe/London', '2024-03-01 00:00', 30],
      ['over the end of a year', '2025-01-01T04:59:00Z', newYork, '2025-01-01 00:00', 1],
      ['half an hour off the others', '2024-07-01T03:30:00Z', 'Asia/Kolkata', '2024-07-01 09:20', 20],
      ['the facility skips an hour', '2024-03-10T06:30:00Z', newYork, '2024-03-10 03:30', 120],
      ['the facility repeats an hour', '2024-11-03T06:30:00Z', newYork, '2024-11-03 02:00', 30],
      ['only a phone may skip that hour', '2024-03-10T09:10:00Z', 'America/Phoenix', '2024-03-10 02:30', 20],
      ['only a phone may skip the present hour', '2024-03-10T09:30:00Z', 'America/Phoenix', '2024-03-10 03:00', 30],
      ['a location without a time zone', '2024-07-01T12:30:00Z', '', '2024-07-01 09:00', 30],
      ['no time', '2024-07-01T12:30:00Z', newYork, '2024-07-01 ', NaN],
    ])('%s', (_, now, timezone, visit, minutes) => {
      vi.setSystemTime(now);
      // The row "no time" ends in a space, so timeOfVisit becomes an empty text, the date can't be
      // parsed and the result is NaN, which toBe accepts as equal to NaN.
      const [dateOfVisit = '', timeOfVisit = ''] = visit.split(' ');
      expect(findDateDifference({ dateOfVisit, timeOfVisit, timezone })).toBe(minutes);
    });

    // One second after 01:59:59 New York shows 03:00:00, while Phoenix does have a 02:30 on that
    // day, even if the phone's own zone skips it.
    it.each([
      ['2024-07-02T04:10:09Z', newYork, '2024/07/02 00:10:09'],
      ['2024-07-02T03:10:09Z', newYork, '2024/07/01 23:10:09'],
      ['2024-03-10T06:59:59Z', newYork, '2024/03/10 01:59:59'],
      ['2024-03-10T07:00:00Z', newYork, '2024/03/10 03:00:00'],
      ['2024-03-10T09:30:00Z', 'America/Phoenix', '2024/03/10 02:30:00'],
    ])('%s is in %s %s', (moment, timezone, shown) => {
      expect(lightFormat(getLocalDateTime(timezone, new Date(moment)), 'yyyy/MM/dd HH:mm:ss')).toBe(shown);
    });
  });

  it("uses the phone's time zone if the phone doesn't know the facility's", () => {
    vi.stubEnv('TZ', 'America/Chicago');
    vi.setSystemTime('2024-07-01T13:30:00Z');
    // The phone shows 08:30, hence 30 minutes. Falling back to the default New York zone would
    // give 09:30 there and a result of -30.
    const visit = { dateOfVisit: '2024-07-01', timeOfVisit: '09:00', timezone: 'America/Nowhere' };
    expect(findDateDifference(visit)).toBe(30);
  });

  it.each([
    [newYork, '2024-07-01 09:00', '2024-07-01T13:00:00Z'],
    ['America/Chicago', '2024-01-31 23:30', '2024-02-01T05:30:00Z'],
    ['', '2024-01-01 09:00', '2024-01-01T14:00:00Z'],
    // The clocks there skip this hour, so any moment near it will do.
    [newYork, '2024-03-10 02:30', '2024-03-10T07:30:00Z'],
    ['America/Nowhere', '2024-07-01 09:00', '2024-07-01T16:00:00Z'],
  ])('finds the moment in "%s" at %s', (timezone, visit, moment) => {
    // Los Angeles matters only to the last row, where the unknown zone makes 09:00 count as the
    // phone's time, which is 16:00Z in July. The empty zone takes the New York default instead.
    vi.stubEnv('TZ', 'America/Los_Angeles');
    const [dateOfVisit = '', timeOfVisit = ''] = visit.split(' ');
    expect(momentOf({ dateOfVisit, timeOfVisit, timezone })).toEqual(new Date(moment));
  });

  it("is sent and stored as a stamp, which is read in the phone's time zone", () => {
    vi.stubEnv('TZ', 'America/Chicago');
    vi.setSystemTime('2024-07-01T13:30:45Z');
    const stamp = getFormattedDateAndTimeForStatusCheck({ dateOfVisit: '2024-07-01', timeOfVisit: '09:00' });
    expect(stamp).toBe('2024/07/01 09:00:00');
    expect(readStamp(stamp)).toBe(Date.parse('2024-07-01T14:00:00Z'));
  });

  // The stamp is in the time zone where the phone was at that time.
  it.each([
    ['59 minutes', '2024-07-01T13:01:00Z', '2024/07/01 05:00:00', false],
    ['an hour', '2024-07-01T13:00:00Z', '2024/07/01 08:59:00', true],
  ])('expires a PIN after an hour in any time zone: %s', (_, issued, badgeGeneratedOn, isOver) => {
    // The issue times lie 59 and 60 minutes back, and exactly an hour already counts as over.
    // badgeIssuedAt takes precedence, so the stamp in badgeGeneratedOn isn't read.
    vi.setSystemTime('2024-07-01T14:00:00Z');
    const pin = { generatedPin: '0482', badgeDir: '', badgeStatus: 2, badgeGeneratedOn } as PlannedVisitRecord;
    expect(isPinOver({ ...pin, badgeIssuedAt: Date.parse(issued) })).toBe(isOver);
  });
});
