/*
 * Checks how a server reply listing recent sign-in places becomes rows of `geo_caching`. The tests
 * pass replies to `setRecentSignInLocationsToDB`, read the table back through the injected
 * `SqlService`, and in some cases count the 'user:geoLocationUpdate' events caught by `told`. The
 * profile has to be set before the first call, because its `oid` is written into the rows. `told`
 * is shared by the tests, so its calls are cleared before each one.
 */
import { TestBed } from '@angular/core/testing';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { SqlService } from '../stored/sql.service';
import { RecentLocations, RecentSignInLocation } from './recent-locations';

describe('RecentLocations', () => {
  let places: RecentLocations;
  let sql: SqlService;
  const told = vi.fn();

  beforeEach(() => {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    places = TestBed.inject(RecentLocations);
    sql = TestBed.inject(SqlService);
    told.mockClear();
    TestBed.inject(EventsService).subscribe('user:geoLocationUpdate', told);
  });

  const place = (locationOid: string, more: Partial<RecentSignInLocation> = {}): RecentSignInLocation => ({
    locationOid,
    customerOid: 'C1',
    customerName: 'Mercy',
    ...more,
  });
  const kept = async () => (await sql.getTableData('geo_caching')).map(({ locationOid }) => locationOid);

  it('stores the places of recent sign-ins as fences, and removes the previous ones', async () => {
    // Only `Date` is faked, so real timers keep running while the database works. Months count
    // from 0, so 2 is March and `createdOn` becomes 2024/03/05 14:07:00.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 14, 7) });
    await places.setRecentSignInLocationsToDB([place('former')]);
    // Half a mile is 0.5 × 1609.344 = 804.672 metres, and the apostrophe is stored doubled.
    const full = { locationId: "Women's Center", geoCode: '40.7128, -74.0060', radius: 0.5, radiusUnit: 'miles' };
    // L2 has a radius but no unit, so an empty text is stored instead of 100.
    const recentSignInLocations = [place('L1', { ...full, enableDigitalBadging: true }), place('L2', { radius: 100 })];
    await places.setRecentSignInLocationsToDB({ CorvinResponse: { recentSignInLocations } });

    const both = { userOid: 'REP1001', customerOid: 'C1', createdOn: '2024/03/05 14:07:00', isGeofenceDone: 0 };
    expect(await sql.getTableData('geo_caching')).toEqual([
      expect.objectContaining({
        ...both,
        locationOid: 'L1',
        locationName: "Women''s Center",
        lat: 40.7128,
        long: -74.006,
        radius: 804.672,
        enableDigitalBadge: 'true',
      }),
      expect.objectContaining({
        ...both,
        locationOid: 'L2',
        locationName: '',
        lat: '',
        long: '',
        radius: '',
        enableDigitalBadge: 'false',
      }),
    ]);
    expect(told).toHaveBeenCalledTimes(2);
  });

  it('stores every place only once if two answers arrive together', async () => {
    const answer = [place('L1'), place('L2')];
    // If the two updates overlapped, both could clear the table before either inserted, leaving
    // four rows.
    await Promise.all([places.setRecentSignInLocationsToDB(answer), places.setRecentSignInLocationsToDB(answer)]);
    expect(await kept()).toEqual(['L1', 'L2']);
  });

  it('does not change the places of the next user', async () => {
    const profiles = TestBed.inject(LoginProfileService);
    // Not awaited, so the session ends while this update is pending. It noted `signOuts` when
    // called, and the changed count stops it before it inserts or publishes.
    const late = places.setRecentSignInLocationsToDB([place('of the first user')]);
    profiles.endSession();
    profiles.setLoginUserProfile({ userId: 'riley', oid: 'REP1002' });
    await Promise.all([late, places.setRecentSignInLocationsToDB([place('L1')])]);
    expect(await kept()).toEqual(['L1']);
    expect(told).toHaveBeenCalledOnce();
  });

  it('adds no places if the previous ones cannot be removed', async () => {
    await places.setRecentSignInLocationsToDB([place('L1')]);
    const log = vi.spyOn(console, 'error').mockReturnValue();
    // The second update must stop here: inserting after a failed clearing would list L1 twice.
    vi.spyOn(sql, 'truncateTableData').mockRejectedValue(new Error('Locked'));
    await places.setRecentSignInLocationsToDB([place('L1')]);
    expect(await kept()).toEqual(['L1']);
    expect(log).toHaveBeenCalledOnce();
  });
});
