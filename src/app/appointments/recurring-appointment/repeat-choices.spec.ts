/*
 * Checks how the choices for a series are filled in, turned into a rule and back, and kept
 * consistent when days are picked. March 2025 serves for most cases because it begins on a
 * Saturday and touches six calendar weeks, which brings out the edge cases.
 */
import { choicesOf, daysFor, freshChoices, RepeatChoices, ruleOf, withDay } from './repeat-choices';

const tuesday = '2025-03-04';
const saturday = '2025-03-01';
const everyWorkday = 'Monday,Tuesday,Wednesday,Thursday,Friday';

describe('The choices for a series', () => {
  it.each([
    ['DAILY', tuesday, {}],
    ['WEEKDAYSONLY', tuesday, { byDay: everyWorkday }],
    // A series on weekdays cannot start on a weekend.
    ['WEEKDAYSONLY', saturday, { byDay: everyWorkday, untilStr: '' }],
    ['WEEKLY', saturday, { byDay: 'Saturday' }],
    ['MONTHLY', tuesday, { byMonthDayStr: '4' }],
    ['YEARLY', tuesday, {}],
  ] as const)('for %s default to the weekday and date of %s', (frequency, today, expected) => {
    // Without a third argument the range is this single day, so the series either starts and ends
    // on it or has no days at all.
    const choices = freshChoices(frequency, today);
    // `expected` is spread after these, so a member that a case does not name must be empty, or
    // today for `untilStr`.
    const empty = { intervalStr: '', byMonthDayStr: '', byDay: '', byDayNumberStr: '' };
    expect(ruleOf(choices)).toEqual({ freqStr: frequency, untilStr: today, ...empty, ...expected });
    expect(choices.firstDay).toBe(choices.lastDay);
  });

  // From Saturday, March 1, the first weekday is Monday the 3rd and the last before the 16th is
  // Friday the 14th. The monthly series keeps to the 4th, so June 3 is one day too early for
  // another. A lone weekend has no weekday, which leaves both days empty.
  it.each([
    ['WEEKDAYSONLY', saturday, '2025-03-16', '2025-03-03 to 2025-03-14'],
    ['WEEKLY', saturday, '2025-03-16', '2025-03-01 to 2025-03-15'],
    ['MONTHLY', tuesday, '2025-06-03', '2025-03-04 to 2025-05-04'],
    ['WEEKDAYSONLY', saturday, '2025-03-02', ' to '],
  ] as const)('for %s stay within the days from %s to %s', (frequency, from, until, expected) => {
    const { firstDay, lastDay } = freshChoices(frequency, from, until);
    expect(`${firstDay} to ${lastDay}`).toBe(expected);
  });

  it.each([
    ['2025-03-01', 'FIRST'],
    ['2025-03-02', 'SECOND'],
    ['2025-03-29', 'LAST'],
    // This is in the sixth calendar week of March.
    ['2025-03-31', 'LAST'],
  ])('place %s in the %s week of its month', (today, week) => {
    // Six days of the first week belong to February. March 2 thus gives (2 + 6) / 7, rounded up to
    // 2, and March 31 gives 6, which is beyond the list and falls back to the last week.
    expect(freshChoices('MONTHLY', today).week).toBe(week);
  });

  it.each([
    { freqStr: 'MONTHLY', byDay: 'Tuesday', byDayNumberStr: 'SECOND', byMonthDayStr: '' },
    { freqStr: 'MONTHLY', byDay: '', byDayNumberStr: '', byMonthDayStr: '15' },
    { freqStr: 'WEEKLY', byDay: 'Monday,Thursday', byDayNumberStr: '', byMonthDayStr: '' },
  ] as const)('keep a stored rule as it is: %o', (stored) => {
    const rule = { ...stored, intervalStr: '2', untilStr: '2025-06-30' };
    // Fields that the rule leaves empty get defaults from the current day. They must not leak back
    // into the rule, so `ruleOf` empties those that its frequency does not use.
    expect(ruleOf(choicesOf(rule, tuesday, saturday))).toEqual(rule);
  });

  it('never let a series end before it starts', () => {
    const empty: RepeatChoices = { ...freshChoices('DAILY', tuesday), firstDay: '', lastDay: '' };
    // An empty last day sorts before any date, so picking the first day fills in both.
    const one = withDay(empty, 'firstDay', '2025-03-10');
    expect(one.lastDay).toBe('2025-03-10');
    expect(withDay(one, 'lastDay', '2025-03-08').lastDay).toBe('2025-03-10');
    expect(withDay(one, 'firstDay', '2025-03-12').lastDay).toBe('2025-03-12');
  });

  it('offer only days that fit the rule, and last days after the first day', () => {
    const weekly = { ...freshChoices('WEEKLY', tuesday), firstDay: '2025-03-11' };
    const { min, max, isOffered } = daysFor('lastDay', weekly, tuesday);
    // `isOffered` looks only at the weekday: March 4 passes although it is before `min`. The two
    // limits have to be applied separately.
    expect([min, max, isOffered(tuesday), isOffered(saturday)]).toEqual(['2025-03-11', '2026-03-04', true, false]);
    // A yearly series may reach 730 days ahead instead of 365, so that it can occur more than
    // once.
    expect(daysFor('firstDay', freshChoices('YEARLY', tuesday), tuesday).max).toBe('2027-03-04');
    // A monthly rule keeps today as the earliest last day, even if the first day is later.
    // `withDay` then moves a last day that is too early.
    expect(daysFor('lastDay', { ...freshChoices('MONTHLY', tuesday), firstDay: '2025-04-04' }, tuesday).min).toBe(
      tuesday,
    );
  });
});
