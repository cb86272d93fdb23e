/*
 * Checks the pure functions behind the badging report: the dates in a query, the day shown for a
 * stamp, and which representatives have details to open.
 */
import { lastDays } from '../core/time/day-range';
import { badgingDate, BadgingHistoryRecord, badgingHistoryQuery, hasDetails } from './badging-events';

describe('badging events', () => {
  it("are requested by whole days in the phone's time zone, even across the end of a month", () => {
    // Months count from 0, so this is 1 March. 2024 is a leap year, so one day earlier is 29
    // February, and 30 days earlier is 31 January.
    const lateInTheEvening = new Date(2024, 2, 1, 23, 50);
    const days = lastDays(1, lateInTheEvening);
    const query = badgingHistoryQuery({ customerOid: 'CUS1', days, dir: 'asc' });
    expect([query.signedInOnLocalFrom, query.signedInOnLocalTo]).toEqual(['02/29/2024', '03/01/2024']);
    expect(lastDays(30, lateInTheEvening).startTime).toBe('2024-01-31');
  });

  it.each([
    ['2024-03-05 23:50:00', '03/05/2024'],
    ['03-05-2024 23:50', '03/05/2024'],
    ['', ''],
    [undefined, ''],
  ])('show the day of "%s" as "%s"', (stamp, day) => {
    expect(badgingDate(stamp)).toBe(day);
  });

  it.each<[Partial<BadgingHistoryRecord>, boolean]>([
    [{}, true],
    [{ currentVcStatus: 'ACTCR' }, true],
    [{ currentVcStatus: 'BLK' }, false],
    [{ currentActorStatus: 'INA' }, false],
    [{ userStatusCode: 'INA' }, false],
    [{ paidUser: 'false' }, false],
  ])('lead to details of a representative with %j: %s', (change, isShown) => {
    // Meets every condition. Each row changes at most one member, so a false result can only come
    // from that member.
    const active = { currentVcStatus: 'ACT', currentActorStatus: 'ACT', userStatusCode: 'ACT', paidUser: 'true' };
    expect(hasDetails({ ...active, ...change } as BadgingHistoryRecord)).toBe(isShown);
  });
});
