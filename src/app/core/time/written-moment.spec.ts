/*
 * Checks that `writtenMoment` keeps a bare day in both zones, while a full moment falls on each
 * zone's own day: 03:00 UTC is 19:00 the evening before in Los Angeles.
 */
import { isoDay } from './date-formats';
import { writtenMoment } from './written-moment';

describe('the moment that a server writes', () => {
  it.each([
    ['2024-03-05', '2024-03-05', '2024-03-05'],
    ['2024-03-05T03:00:00.000+0000', '2024-03-04', '2024-03-05'],
    [Date.UTC(2024, 2, 5, 20), '2024-03-05', '2024-03-06'],
    ['Mar 5, 2024 11:30:00 PM', '2024-03-05', '2024-03-05'],
    ['soon', undefined, undefined],
    [null, undefined, undefined],
  ])('%j is on %s in Los Angeles and on %s in Tokyo', (written, west, east) => {
    for (const [zone, day] of [
      ['America/Los_Angeles', west],
      ['Asia/Tokyo', east],
    ] as const) {
      vi.stubEnv('TZ', zone);
      const moment = writtenMoment(written);
      // An unreadable date skips `isoDay`, which needs a real date.
      expect(moment && isoDay(moment)).toBe(day);
    }
  });
});
