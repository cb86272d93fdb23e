import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { EventsService } from '../core/events/events.service';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { AccountsProvider, RecentSignInLocation } from './accounts-provider';
import { SqlService } from './sql.service';

describe('AccountsProvider', () => {
  let accounts: AccountsProvider;
  let sql: SqlService;
  const told = vi.fn();

  beforeEach(() => {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    accounts = TestBed.inject(AccountsProvider);
    sql = TestBed.inject(SqlService);
    told.mockClear();
    TestBed.inject(EventsService).subscribe('user:geoLocationUpdate', told);
  });

  const place = (locationOid: string, more: Partial<RecentSignInLocation> = {}): RecentSignInLocation => ({
    ...{ locationOid, customerOid: 'C1', customerName: 'Mercy' },
    ...more,
  });
  const kept = async () => (await sql.getTableData('geo_caching')).map(({ locationOid }) => locationOid);

  it('keeps the places of the recent sign-ins as fences, in place of the former ones', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 14, 7) });
    await accounts.setRecentSignInLocationsToDB([place('former')]);
    const full = { locationId: "Women's Center", geoCode: '40.7128, -74.0060', radius: 0.5, radiusUnit: 'miles' };
    const recentSignInLocations = [place('L1', { ...full, enableDigitalBadging: true }), place('L2', { radius: 100 })];
    await accounts.setRecentSignInLocationsToDB({ CorvinResponse: { recentSignInLocations } });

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

  it('keeps every place once when two answers come together', async () => {
    const answer = [place('L1'), place('L2')];
    await Promise.all([accounts.setRecentSignInLocationsToDB(answer), accounts.setRecentSignInLocationsToDB(answer)]);
    expect(await kept()).toEqual(['L1', 'L2']);
  });

  it('leaves the places of the next user alone', async () => {
    const profiles = TestBed.inject(LoginProfileService);
    const late = accounts.setRecentSignInLocationsToDB([place('of the first user')]);
    profiles.endSession();
    profiles.setLoginUserProfile({ userId: 'riley', oid: 'REP1002' });
    await Promise.all([late, accounts.setRecentSignInLocationsToDB([place('L1')])]);
    expect(await kept()).toEqual(['L1']);
    expect(told).toHaveBeenCalledOnce();
  });

  it('adds nothing to places that it could not clear', async () => {
    await accounts.setRecentSignInLocationsToDB([place('L1')]);
    const log = vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(sql, 'truncateTableData').mockRejectedValue(new Error('Locked'));
    await accounts.setRecentSignInLocationsToDB([place('L1')]);
    expect(await kept()).toEqual(['L1']);
    expect(log).toHaveBeenCalledOnce();
  });

  const owned = (showBuyout?: boolean): CallResult<unknown> => ({
    end: 'answered',
    value: [
      { currentPlan: false, showBuyout: !showBuyout },
      { currentPlan: true, showBuyout },
    ],
  });

  it.each<[string, CallResult<unknown>, boolean, { opened?: unknown[]; told?: string }]>([
    [
      'a package to buy out',
      owned(true),
      false,
      { opened: ['/package-buyout', undefined, 'forward'], told: 'GetEligiblePackages_Success' },
    ],
    [
      'one in the pricing flow',
      owned(true),
      true,
      { opened: ['/package-buyout', undefined, 'root'], told: 'GetEligiblePackages_Success' },
    ],
    ['nothing to buy out', owned(false), false, { told: 'GetEligiblePackages_Success' }],
    ['a package that says nothing of it', owned(), false, { told: 'unexpected_response' }],
    ['an empty answer', { end: 'answered', value: { Status: 'Ok' } }, false, { told: 'unexpected_response' }],
    ['a refusal', { end: 'refused', failure: 'Not now' }, false, { told: 'GetEligiblePackages_Error' }],
    ['a sign-out', { end: 'signedOut' }, false, {}],
  ])('leads after %s where it should', async (_, answer, isPricingModelFlow, { opened, told }) => {
    const call = vi.spyOn(TestBed.inject(HttpService), 'call').mockResolvedValue(answer);
    const open = vi.spyOn(TestBed.inject(Arrivals), 'open').mockResolvedValue(true);
    const analytics = TestBed.inject(AnalyticsService);
    vi.spyOn(analytics, 'trackRequestEvent').mockReturnValue();
    const track = vi.spyOn(analytics, 'trackSuccessEvent').mockReturnValue();

    await accounts.getEligiblePackages(isPricingModelFlow);
    expect(call.mock.lastCall?.[0]).toMatchObject({ url: '/users/REP1001/packages/eligible', isloading: false });
    expect(open.mock.lastCall).toEqual(opened);
    expect(track.mock.lastCall?.[0]).toBe(told);
  });

  it('asks for no packages once the user has signed out', async () => {
    const call = vi.spyOn(TestBed.inject(HttpService), 'call');
    TestBed.inject(LoginProfileService).endSession();
    await accounts.getEligiblePackages();
    expect(call).not.toHaveBeenCalled();
  });
});
