/*
 * Checks the schedule functions with fixed days and times, without a page or a fake clock, since
 * the functions take `now` as an argument. `shown` condenses a schedule to its start, its real end
 * and the range of end times on offer, and the tests compare those strings.
 */
import { endDayOf, endOn, Schedule, startAt, startOn, startTimesOn, storedSchedule, withTime } from './schedule';

const monday = '2025-01-06';
const tuesday = '2025-01-07';
/**
 * Without an offset the stamp is read as local time, which `lightFormat` also uses, so the results
 * don't depend on the machine's time zone.
 */
const at = (time: string) => new Date(`${monday}T${time}`);
const shown = (schedule: Schedule) => [
  `${schedule.startDay} ${schedule.startTime}`,
  `${endDayOf(schedule)} ${schedule.endTime}`,
  `${schedule.endTimes[0]} to ${schedule.endTimes.at(-1)}`,
];

describe('The schedule of an appointment', () => {
  // Seconds are dropped: 10:15:40 counts as 10:15, so that quarter is still on offer, whereas
  // 10:16 leads to 10:30. Tuesday is a later day and offers all its quarters.
  it.each([
    ['10:15:40', monday, '10:15', '10:30'],
    ['10:16:00', monday, '10:30', '10:45'],
    ['10:16:00', tuesday, '00:00', '00:15'],
  ])('made at %s starts at the first quarter of an hour left on %s', (now, day, start, end) => {
    expect(shown(startOn(day, at(now), false))).toEqual([`${day} ${start}`, `${day} ${end}`, `${end} to 23:45`]);
    const startTimes = startTimesOn(day, at(now), false);
    expect([startTimes[0], startTimes.at(-1)]).toEqual([start, '23:45']);
  });

  it('moves to tomorrow when nothing is left of today, unless it is a series', () => {
    // 23:46 is past the last quarter, 23:45, so no start is left and `startOn` tries the next day.
    // A series is given the whole day regardless of the hour.
    expect(shown(startOn(monday, at('23:46:00'), false)).slice(0, 2)).toEqual([`${tuesday} 00:00`, `${tuesday} 00:15`]);
    expect(shown(startOn(monday, at('23:46:00'), true)).slice(0, 2)).toEqual([`${monday} 00:00`, `${monday} 00:15`]);
  });

  it('ends on the next day only if it starts in the last quarter of an hour', () => {
    // No quarter follows 23:45, so all are offered and 00:00 falls on Tuesday. The picked end day
    // remains Monday, which is why a start at 11:00 ends on Monday again.
    const late = startAt(startOn(monday, at('10:00:00'), false), '23:45');
    expect(shown(late).slice(1)).toEqual([`${tuesday} 00:00`, '00:00 to 23:45']);
    expect(shown(startAt(late, '11:00'))[1]).toBe(`${monday} 11:15`);
  });

  it('follows the day and the hour that are picked', () => {
    const overnight = endOn(startOn(monday, at('10:00:00'), false), tuesday);
    expect(shown(overnight).slice(1)).toEqual([`${tuesday} 00:00`, '00:00 to 23:45']);
    // A new start at 22:00 offers the other day from the same hour on. Back on Monday, the end
    // must be later than the start, hence 22:15.
    const later = startAt(overnight, '22:00');
    expect(shown(later).slice(1)).toEqual([`${tuesday} 22:00`, '22:00 to 23:45']);
    expect(shown(endOn(later, monday))[1]).toBe(`${monday} 22:15`);
  });

  it.each([
    ['2025-03-05 14:10:00', '2025-03-05 15:00:00', '2025-03-05 15:00', '14:15'],
    ['2025-03-05 22:00:00', '2025-03-06 02:00:00', '2025-03-06 02:00', '00:00'],
    // Some appointments are stored with an end at midnight on the day of their start.
    ['2025-03-05 23:45:00', '2025-03-05 00:00:00', '2025-03-06 00:00', '00:00'],
  ])('shows a stored appointment from %s to %s as it is', (start, end, shownEnd, firstEnd) => {
    const schedule = storedSchedule(start, end);
    expect([shown(schedule)[0], shown(schedule)[1], schedule.endTimes[0]]).toEqual([
      start.slice(0, 16),
      shownEnd,
      firstEnd,
    ]);
  });

  it('also offers a stored time between two quarters of an hour', () => {
    // Times have two-digit hours, so sorting them as text puts 14:10 in its place.
    expect(withTime(['14:00', '14:15'], '14:10')).toEqual(['14:00', '14:10', '14:15']);
  });
});
