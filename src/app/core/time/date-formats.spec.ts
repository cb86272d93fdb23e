/*
 * Checks how stamps and dates become text, with the edges of the day and of the 12-hour clock.
 */
import { badgingDateAndTime, deviceStamp, isoDay, writtenDay } from './date-formats';

describe('date formats', () => {
  it.each([
    ['2024-03-05 14:07:00', '03/05/2024 @ 2:07 PM'],
    ['2024-03-05 00:30:00', '03/05/2024 @ 12:30 AM'],
    ['2024-03-05 12:00:00', '03/05/2024 @ 12:00 PM'],
    ['', ''],
  ])('shows the badging stamp "%s" as "%s"', (stamp, shown) => {
    expect(badgingDateAndTime(stamp)).toBe(shown);
  });

  it("formats a date as the day on the phone's clock", () => {
    // One of these two moments falls on another UTC day wherever the phone's zone is hours away
    // from UTC, so formatting in UTC would fail.
    expect(isoDay(new Date(2024, 2, 5, 23, 30))).toBe('2024-03-05');
    expect(isoDay(new Date(2024, 2, 5, 0, 30))).toBe('2024-03-05');
  });

  it("formats a moment with the time on the phone's clock", () => {
    expect(deviceStamp(new Date(2024, 2, 5, 0, 7, 9))).toBe('2024/03/05 00:07:09');
  });

  it.each([
    ['2024-03-05T00:00:00Z', '2024-03-05'],
    ['2024-03-05T23:59:59.000+0000', '2024-03-05'],
    ['2024-03-05', '2024-03-05'],
    [Date.UTC(2024, 2, 5), '2024-03-05'],
    ['03/05/2024', '2024-03-05'],
    ['Mar 5, 2024 12:00:00 AM', '2024-03-05'],
    ['soon', ''],
    [null, ''],
  ])('reads %s as the day %s, in any time zone', (date, day) => {
    // Midnight UTC is still March 4 in Los Angeles, and 23:59:59 UTC is already March 6 in Tokyo.
    for (const zone of ['America/Los_Angeles', 'Asia/Tokyo']) {
      vi.stubEnv('TZ', zone);
      expect(writtenDay(date)).toBe(day);
    }
  });
});
