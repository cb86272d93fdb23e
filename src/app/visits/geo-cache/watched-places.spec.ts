import type { LocatedVisit } from '../../badging/stored/badging-dao';
import { RecentSignInLocationRecord } from '../../badging/stored/tables';
import { watchedPlaces } from './watched-places';

describe('the watched places', () => {
  const now = new Date(2024, 2, 5, 3, 0);
  beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now }));

  const visit = (_id: number, locationOid: string, more: Partial<LocatedVisit> = {}) =>
    ({ _id, locationOid, appointmentTimeStamp: now.getTime(), pinExpired: '', ...more }) as LocatedVisit;
  const recentAt = (_id: number, locationOid: string) =>
    ({ _id, locationOid, locationName: "Women''s Center" }) as RecentSignInLocationRecord;

  it('link a recent place to the first visit there', () => {
    const { recent, planned } = watchedPlaces(
      [recentAt(7, 'L1'), recentAt(8, 'L2')],
      [visit(1, 'L3'), visit(2, 'L1'), visit(3, 'L1')],
    );
    expect(recent).toEqual([
      expect.objectContaining({ geoCacheId: 7, planAVisitId: 2, locationName: "Women's Center" }),
      expect.objectContaining({ geoCacheId: 8, planAVisitId: undefined }),
    ]);
    expect(planned.map(({ geoCacheId, planAVisitId }) => [geoCacheId, planAVisitId])).toEqual([
      [undefined, 1],
      [7, 2],
      [undefined, 3],
    ]);
  });

  it('leave out visits of yesterday, and those whose PIN has expired', () => {
    const midnight = new Date(2024, 2, 5).getTime();
    const visits = [
      visit(1, 'L1', { appointmentTimeStamp: midnight - 1 }),
      visit(2, 'L1', { appointmentTimeStamp: midnight }),
      visit(3, 'L1', { pinExpired: 'true' }),
    ];
    expect(watchedPlaces([], visits).planned.map(({ planAVisitId }) => planAVisitId)).toEqual([2]);
  });
});
