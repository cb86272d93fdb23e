/*
 * Runs `GeofenceProvider` against scripted positions; just the phone's positioning and the
 * scheduler of notifications are replaced. A test writes fences to the tables, starts tracking so
 * that they are loaded, and then sends positions through `fixes`. The results are the calls of
 * `scheduleNotification` and the `isGeofenceDone` marks in the tables. Rows added later count only
 * after another start or a `user:geoLocationUpdate` event.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { BackgroundPosition, Position } from '../../platform/background-position';
import { NotificationScheduler } from '../notifications/notification-scheduler';
import { BadgingDao } from '../stored/badging-dao';
import { SqlService } from '../stored/sql.service';
import { PlannedVisitRecord, VisitGeofenceRecord } from '../stored/tables';
import { GeofenceProvider } from './geofence-provider';

describe('GeofenceProvider', () => {
  let fixes: Subject<Position>;
  let refusals: Subject<void>;
  const start = vi.fn<BackgroundPosition['start']>();
  const stop = vi.fn<BackgroundPosition['stop']>();
  const status = vi.fn<BackgroundPosition['status']>();
  const wakeAt = vi.fn<BackgroundPosition['wakeAt']>();
  const find = vi.fn<BackgroundPosition['find']>();
  const scheduleNotification = vi.fn<NotificationScheduler['scheduleNotification']>();

  let sql: SqlService;
  let events: EventsService;
  let profiles: LoginProfileService;
  let geofences: GeofenceProvider;

  beforeEach(() => {
    // Fakes nothing but the date, so timers still run and `vi.waitFor` can poll. The day must
    // match `dateOfVisit` in `visit`, or its rows wouldn't be today's visits.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T10:00') });
    fixes = new Subject();
    refusals = new Subject();
    // `status` and `find` aren't in this list, so a test that counts calls of `find` has to clear
    // it first.
    for (const fake of [start, stop, wakeAt, scheduleNotification]) fake.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: BackgroundPosition, useValue: { fixes, refusals, start, stop, find, status, wakeAt } },
        { provide: NotificationScheduler, useValue: { scheduleNotification } },
      ],
    });
    profiles = TestBed.inject(LoginProfileService);
    // The oid is the owner of the rows that `hospital` and `visit` create. Rows of another oid
    // must have no effect while this user is signed in.
    profiles.setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    sql = TestBed.inject(SqlService);
    events = TestBed.inject(EventsService);
    // The provider has to exist before a test sends anything, since a `Subject` doesn't repeat
    // earlier values to late subscribers.
    geofences = TestBed.inject(GeofenceProvider);
  });

  // Each hospital in these tests is at a whole degree of latitude.
  const at = (latitude: number): Position => ({ latitude, longitude: -74 });
  // Some 4,400 km from the hospitals at latitude 40 and above, so it is outside their fences at
  // any accuracy used here.
  const away = at(0);
  // With `isGeofenceDone` at 0, the phone was last seen outside, so the first position inside is
  // an arrival.
  const hospital = (lat: number) => ({
    userOid: 'REP1001',
    customerOid: 'C1',
    locationOid: `L${lat}`,
    locationName: `Hospital ${lat}`,
    lat,
    long: -74,
    radius: 100,
    isGeofenceDone: 0,
  });

  // Adds a recent sign-in and resolves with the id of its row, which a notification about it
  // carries.
  const signedInAt = (lat: number, more: object = {}) => sql.insert('geo_caching', { ...hospital(lat), ...more });

  // Adds a visit as two rows, tied by `userPlanVisitOid`: the visit itself and its fence. The
  // overrides come last in each row, so `fence` can move the fence to another day without changing
  // the visit. A `geoLocationStatus` of 1 stands for a visit that has its PIN or badge.
  async function visit(
    lat: number,
    fence: Partial<VisitGeofenceRecord> = {},
    record: Partial<PlannedVisitRecord> = {},
  ): Promise<number> {
    const day = { userOid: 'REP1001', dateOfVisit: '2024-03-05' };
    const userPlanVisitOid = await sql.insert('user_plan_visit', { ...day, ...record });
    await sql.insert('geo_location', { ...hospital(lat), ...day, userPlanVisitOid, geoLocationStatus: 0, ...fence });
    return userPlanVisitOid!;
  }

  /** Moves the phone from place to place, and waits until all positions are handled. */
  async function walk(...positions: Position[]): Promise<void> {
    // Sends the positions without a pause, so the provider has to handle them one after the other.
    // The call below waits for them and also reloads the fences, which is why some tests call
    // `walk()` without a position.
    for (const position of positions) fixes.next(position);
    await geofences.startLocationTracking();
  }
  // Shortens each notification to its type and the first number in its text, such as "SIGNIN 40".
  const offers = () => scheduleNotification.mock.calls.map(([{ type, text }]) => `${type} ${text.match(/\d+/)?.[0]}`);

  it('waits for the first position, but no longer than three seconds', async () => {
    // Now the timers must be faked too, or the test would really wait for three seconds.
    vi.useFakeTimers();
    status.mockResolvedValue({ isRunning: true, locationServicesEnabled: true });
    const located = vi.fn();
    void geofences.whenLocated().then(located);
    await vi.advanceTimersByTimeAsync(2999);
    expect(find).toHaveBeenCalledOnce();
    expect(located).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(located).toHaveBeenCalledOnce();

    const second = geofences.whenLocated();
    // Lets pending promises run, so that the second wait has begun before the position arrives.
    await vi.advanceTimersByTimeAsync(0);
    fixes.next(at(40));
    await second;
    expect(geofences.isAt(hospital(40))).toBe(true);
  });

  it('does not wait for a position if location services are off', async () => {
    status.mockResolvedValue({ isRunning: false, locationServicesEnabled: false });
    // Forgets the calls from the previous test, which `beforeEach` leaves in place.
    find.mockClear();
    await geofences.whenLocated();
    expect(find).not.toHaveBeenCalled();
  });

  // The limit is 1000 m, itself still precise enough. An unknown accuracy gives no hint.
  it.each([
    [1001, /Precise Location/],
    [1000, /^$/],
    [undefined, /^$/],
  ])('hints at the setting for precise positions if they are off by %s metres', (accuracy, hint) => {
    fixes.next({ ...away, accuracy });
    expect(geofences.preciseLocationHint).toMatch(hint);
  });

  it('does not offer to sign out if the position is too inaccurate', async () => {
    const userPlanVisitOid = await visit(40, { geoLocationStatus: 1 });
    await geofences.startLocationTracking();
    // 444 metres from the middle of the fence.
    const near = at(40.004);
    // The phone is 444.8 - 100 = 344.8 m beyond the edge. With an error of up to 400 m it may
    // still be inside; with 300 m it has certainly left.
    await walk(at(40), { ...near, accuracy: 400 });
    expect(offers()).toEqual([]);
    // The mark has to stay at 1 while the departure is in doubt. If it were cleared here, the
    // next, more accurate position would no longer be a change, and the offer would be lost.
    expect((await sql.getTableData('geo_location')).at(-1)).toMatchObject({ userPlanVisitOid, isGeofenceDone: 1 });
    await walk({ ...near, accuracy: 300 });
    expect(offers()).toEqual(['SIGNOUT 40']);
  });

  it('assumes that location services are on if their status is unknown', async () => {
    // The two prepared answers are used up in order, the first by the first call of `isLocationOn`
    // and the rejection by the second.
    status.mockResolvedValueOnce({ isRunning: true, locationServicesEnabled: false });
    status.mockRejectedValueOnce(new Error('No status'));
    expect([await geofences.isLocationOn(), await geofences.isLocationOn()]).toEqual([false, true]);
  });

  it('offers to sign in on every arrival, and only then', async () => {
    const _id = await signedInAt(40);
    await geofences.startLocationTracking();
    // The last position is 11 m from the centre and still inside, so it is no new arrival. Neither
    // is the next walk to the same place.
    await walk(away, at(40), at(40.0001));
    await walk(at(40));
    // The data holds the position that raised the notification, not the later one, and its mark is
    // already 1.
    expect(scheduleNotification.mock.calls).toEqual([
      [
        {
          type: 'SIGNIN',
          id: _id,
          text: 'You are approaching Hospital 40. Would you like to sign in?',
          data: expect.objectContaining({
            locationOid: 'L40',
            isGeofenceDone: 1,
            userCurrentLatitude: 40,
            userCurrentLongitude: -74,
          }) as object,
        },
      ],
    ]);
    await walk(away, at(40));
    expect(offers()).toEqual(['SIGNIN 40', 'SIGNIN 40']);
    expect(geofences.userCurrentLocation).toEqual(at(40));
  });

  it("offers to sign in for today's visit, but not if the user was already notified of it", async () => {
    await signedInAt(40);
    // This visit takes precedence over the recent sign-in at the same place. As it has been
    // notified already, hospital 40 gets no offer at all, not even for the sign-in.
    await visit(40, { isTriggered: 1 });
    const second = await visit(41);
    await geofences.startLocationTracking();
    await walk(at(40), at(41));
    expect(scheduleNotification.mock.calls).toEqual([[expect.objectContaining({ type: 'SIGNIN', id: second })]]);
  });

  it('does not offer to sign in if the user has just got a PIN', async () => {
    await visit(40);
    await geofences.startLocationTracking();
    // Changes the table after the fences were loaded. The loaded fence still has no PIN, so the
    // offer must depend on the row as it is on arrival.
    await sql.update('geo_location', { geoLocationStatus: 1 });
    await walk(at(40));
    expect(offers()).toEqual([]);
  });

  it('offers to sign out on leaving a place with a PIN or badge', async () => {
    await signedInAt(40);
    await visit(40, { geoLocationStatus: 1 }, { badgingType: 'badge', badgeNumber: 'B7' });
    // Marked as inside from the start, so the first position, at hospital 40, is already a
    // departure from 41. The second `away` changes nothing and offers nothing.
    await visit(41, { geoLocationStatus: 1, isGeofenceDone: 1 });
    await geofences.startLocationTracking();
    await walk(at(40), away, away);
    expect(offers()).toEqual(['SIGNOUT 41', 'SIGNOUT 40']);
    const [, [last]] = scheduleNotification.mock.calls as unknown as [unknown, [object]];
    expect(last).toMatchObject({ data: { signOutArray: 'signOut', badgingType: 'badge', badgeNumber: 'B7' } });
    // Unlike an offer to sign in, an offer to sign out has no id.
    expect(last).not.toHaveProperty('id');
  });

  it('recognises an arrival only after it has seen the user outside', async () => {
    // Null means that the phone was seen neither inside nor outside yet. The first position inside
    // only sets the mark, since the user may have been there all along.
    await signedInAt(40, { isGeofenceDone: null });
    await geofences.startLocationTracking();
    await walk(at(40));
    expect(offers()).toEqual([]);
    await walk(away, at(40));
    expect(offers()).toEqual(['SIGNIN 40']);
  });

  it("marks all of the user's fences at a place, and writes only changes", async () => {
    await signedInAt(40);
    await signedInAt(40, { userOid: 'REP1002' });
    await visit(40, { dateOfVisit: '2024-03-09' });
    await geofences.startLocationTracking();
    await walk(at(40));
    const marks = async () => [
      ...(await sql.getTableData('geo_caching')).map(({ isGeofenceDone }) => isGeofenceDone),
      ...(await sql.getTableData('geo_location')).map(({ isGeofenceDone }) => isGeofenceDone),
    ];
    // In order: the user's recent sign-in, the same place for another user, and the user's visit
    // on a later day. The other user's row must stay at 0.
    expect(await marks()).toEqual([1, 0, 1]);

    const update = vi.spyOn(sql, 'update');
    await walk(away, at(1), at(2));
    expect(await marks()).toEqual([0, 0, 0]);
    // Only the first of the three positions changes a mark, with one update for each of the two
    // tables.
    expect(update).toHaveBeenCalledTimes(2);

    // The new row says inside while the other rows of the place say outside. After the reload by
    // the empty walk, one position outside has to correct it.
    await visit(40, { dateOfVisit: '2024-03-10', isGeofenceDone: 1 });
    await walk();
    await walk(away);
    expect(await marks()).toEqual([0, 0, 0, 0]);
  });

  it('continues with the other fences if one fails, and with the previous ones if none can be read', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    const dao = TestBed.inject(BadgingDao);
    for (const lat of [40, 41]) await visit(lat);
    await signedInAt(42, { lat: '' });
    await signedInAt(43);
    await geofences.startLocationTracking();

    // Fails for the rest of the test, so each later reload fails as well, and the fences from the
    // first start must stay in use. The two failures below strike once each and cost no more than
    // the offer at hospital 40.
    vi.spyOn(dao, 'getUserPreferenceData').mockRejectedValue(new Error('Locked'));
    vi.spyOn(dao, 'getGeoLocationByPVId').mockRejectedValueOnce(new Error('Locked'));
    vi.spyOn(sql, 'update').mockRejectedValueOnce(new Error('Locked'));
    await geofences.startLocationTracking();
    await walk(at(40), at(41), at(43));
    expect(offers()).toEqual(['SIGNIN 41', 'SIGNIN 43']);
    expect(log).toHaveBeenCalled();
  });

  it('reloads the fences when they change, but only after tracking has started', async () => {
    events.publish('user:geoLocationUpdate');
    expect(start).not.toHaveBeenCalled();
    await geofences.startLocationTracking();
    await signedInAt(40);
    events.publish('user:geoLocationUpdate');
    // The position follows the event at once, so the reload has to finish before the position is
    // compared with the fences.
    await walk(at(40));
    expect(offers()).toEqual(['SIGNIN 40']);
  });

  it('asks for permissions only on a page that the user has opened', async () => {
    await geofences.startLocationTracking({ mayAsk: true });
    events.publish('user:geoLocationUpdate');
    // The reload after the event passes false, so a change in the background can't bring up a
    // question about permissions.
    await vi.waitFor(() => expect(start.mock.calls).toEqual([[true], [false]]));
  });

  it('never uses the fences of the previous user', async () => {
    await signedInAt(40);
    await geofences.startLocationTracking();
    start.mockClear();
    // Not awaited: the session ends while this reload and the position after it are still pending.
    // Neither may take effect, so `start` isn't called again, and the places that could wake the
    // app are cleared.
    const late = geofences.startLocationTracking();
    fixes.next(at(40));
    // A refused lock ends the session without an event.
    profiles.removeAuthHeader();
    expect(stop).toHaveBeenCalledOnce();
    expect(geofences.userCurrentLocation).toBeUndefined();
    fixes.next(at(40));
    await late;
    expect(start).not.toHaveBeenCalled();
    expect(wakeAt).toHaveBeenLastCalledWith([]);

    profiles.setLoginUserProfile({ userId: 'riley', oid: 'REP1002' });
    await signedInAt(41, { userOid: 'REP1002' });
    // Loads the fences of the new user before the phone moves. Hospital 40 belongs to the previous
    // user and must not be offered.
    await walk();
    await walk(at(40), at(41));
    expect(offers()).toEqual(['SIGNIN 41']);
  });

  it('offers nothing if the user signs out meanwhile', async () => {
    await signedInAt(40);
    await geofences.startLocationTracking();
    // Ends the session while the mark is being written, that is, between recognising the arrival
    // and offering to sign in.
    vi.spyOn(sql, 'update').mockImplementationOnce(() => Promise.resolve(profiles.endSession()));
    await walk(at(40));

    profiles.setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    const rows = await TestBed.inject(BadgingDao).getUserPreferenceData();
    // Ends the session while the fences are being read. The rows arrive afterwards and are those
    // of a user who is no longer signed in, so they must be dropped.
    vi.spyOn(TestBed.inject(BadgingDao), 'getUserPreferenceData').mockImplementationOnce(() => {
      profiles.endSession();
      return Promise.resolve(rows);
    });
    await geofences.startLocationTracking();
    await walk(away, at(40));
    expect(offers()).toEqual([]);
  });

  it('reloads the fences on a new day', async () => {
    await visit(40);
    const dateOfVisit = '2024-03-06';
    const appointmentTimeStamp = new Date(`${dateOfVisit}T10:00`).getTime();
    const tomorrow = await visit(41, { dateOfVisit }, { dateOfVisit, appointmentTimeStamp });
    await geofences.startLocationTracking();
    // The date changes without a restart, ten minutes before the appointment. Hospital 40 is now
    // yesterday's visit and gets no offer, while 41 has become today's and is offered under its
    // own id.
    vi.setSystemTime(new Date(`${dateOfVisit}T09:50`));
    await walk(away, at(40), at(41));
    expect(scheduleNotification.mock.calls).toEqual([[expect.objectContaining({ type: 'SIGNIN', id: tomorrow })]]);
  });

  it("lets the phone wake the app, preferably at today's places", async () => {
    await signedInAt(40);
    await signedInAt(41, { lat: '' });
    await visit(42);
    await visit(43, { geoLocationStatus: 1 });
    await geofences.startLocationTracking();
    // The visit with a PIN comes first, then the one without, then the recent sign-in. Hospital 41
    // is left out because it has no latitude.
    expect(wakeAt.mock.lastCall).toEqual([[43, 42, 40].map((lat) => ({ ...at(lat), radius: 100 }))]);
  });

  it('hands over these places again with the first position, and only then', async () => {
    await signedInAt(40);
    await geofences.startLocationTracking();
    // Drops the call made by the start itself, so that just the one caused by the first position
    // is left to count.
    wakeAt.mockClear();
    for (const position of [away, at(1)]) fixes.next(position);
    await vi.waitFor(() => expect(wakeAt.mock.calls).toEqual([[[{ ...at(40), radius: 100 }]]]));
  });

  it('publishes an event if the user refuses access to the position', () => {
    const told = vi.fn();
    events.subscribe('ON_PAUSE_EVENT_TRIGGER', told);
    // Tracking hasn't been started here: the provider listens for refusals from its creation on.
    refusals.next();
    expect(told).toHaveBeenCalledWith('');
  });
});
