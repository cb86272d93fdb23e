/*
 * Checks both readings of a recurrence rule: the sentence shown to the user and the test of
 * whether a day belongs to the series. Each case changes a few members of one daily rule, so the
 * table shows just what matters for it.
 */
import { isOccurrence, RecurringAppointmentVO, summaryOf } from './recurrence';

const rule: RecurringAppointmentVO = {
  freqStr: 'DAILY',
  intervalStr: '1',
  untilStr: '2025-06-30',
  byMonthDayStr: '',
  byDay: '',
  byDayNumberStr: '',
};
/**
 * The same ending follows each frequency, as the first and last day do not vary between the cases.
 */
const days = 'Starts on Jan 6, 2025, Until Jun 30, 2025';

describe('A recurrence rule', () => {
  it.each<[string, Partial<RecurringAppointmentVO>]>([
    ['Daily, ', {}],
    ['Every 3 days, ', { intervalStr: '3' }],
    ['Weekly on weekdays, ', { freqStr: 'WEEKDAYSONLY', byDay: 'Monday,Tuesday,Wednesday,Thursday,Friday' }],
    ['Weekly on Monday,Friday, ', { freqStr: 'WEEKDAYSONLY', byDay: 'Monday,Friday' }],
    [
      'Every 2 weeks on all days, ',
      { freqStr: 'WEEKLY', intervalStr: '2', byDay: 'Sunday,Monday,Tuesday,Wednesday,Thursday,Friday,Saturday' },
    ],
    ['Monthly on the first Monday, ', { freqStr: 'MONTHLY', byDay: 'Monday', byDayNumberStr: 'FIRST' }],
    ['Every 3 months on the 22nd, ', { freqStr: 'MONTHLY', intervalStr: '3', byMonthDayStr: '22' }],
    ['Monthly on the 30, ', { freqStr: 'MONTHLY', byMonthDayStr: '30' }],
    ['Annually on January 6, ', { freqStr: 'YEARLY' }],
  ])('reads "%s"', (frequency, changes) => {
    // The first day also supplies "January 6" for the yearly rule, which stores no date of its
    // own.
    expect(summaryOf({ ...rule, ...changes }, '2025-01-06')).toBe(frequency + days);
  });

  it('leaves out days that are not picked yet', () => {
    expect(summaryOf({ ...rule, untilStr: '' }, '')).toBe('Daily, ');
  });

  // June 2024 starts on a Saturday and has 30 days. The 18th is the third Tuesday because 18 / 7
  // rounds up to 3. Saturday the 22nd is not the last, since a week later is still June, but the
  // 29th is.
  it.each<[string, Partial<RecurringAppointmentVO>, string[]]>([
    [
      'a weekday',
      { freqStr: 'WEEKLY', byDay: 'Monday,Saturday' },
      ['01', '03', '08', '10', '15', '17', '22', '24', '29'],
    ],
    ['the day of the month', { freqStr: 'MONTHLY', byMonthDayStr: '30' }, ['30']],
    ['the third Tuesday', { freqStr: 'MONTHLY', byDay: 'Tuesday', byDayNumberStr: 'THIRD' }, ['18']],
    ['the last of four Fridays', { freqStr: 'MONTHLY', byDay: 'Friday', byDayNumberStr: 'LAST' }, ['28']],
    ['the last of five Saturdays', { freqStr: 'MONTHLY', byDay: 'Saturday', byDayNumberStr: 'LAST' }, ['29']],
  ])('allows %s', (_, changes, expected) => {
    // The zero in front keeps each day a valid ISO date, such as "2024-06-01".
    const month = Array.from({ length: 30 }, (_, day) => String(day + 1).padStart(2, '0'));
    expect(month.filter((day) => isOccurrence({ ...rule, ...changes }, `2024-06-${day}`))).toEqual(expected);
  });
});
