/*
 * Runs the queries for visits and fences against rows that each test stores through SqlService. A
 * helper writes a visit together with its fence, and most tests also set the date, because the
 * queries derive today, past and planned from the current time. Expected ids follow the order of
 * insertion from 1, so every test needs an empty database.
 */
import { TestBed } from '@angular/core/testing';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { BadgingDao } from './badging-dao';
import { SqlService } from './sql.service';
import { PlannedVisitRecord, VisitGeofenceRecord } from './tables';

describe('BadgingDao', () => {
  let sql: SqlService;
  let dao: BadgingDao;

  beforeEach(() => {
    // The DAO reads this oid for each query by user, so it has to match the userOid that the
    // helper stores.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    sql = TestBed.inject(SqlService);
    dao = TestBed.inject(BadgingDao);
  });

  // Only Date is faked: timers that asynchronous work may depend on keep running.
  const itIs = (time: string) => vi.useFakeTimers({ toFake: ['Date'], now: new Date(time) });

  /** Stores a visit, named by its purpose, and its fence. */
  async function plan(
    purpose: string,
    day: string,
    visit: Partial<PlannedVisitRecord> = {},
    fence: Partial<VisitGeofenceRecord> | null = {},
  ): Promise<void> {
    // The purpose doubles as the location, so visits count as different places unless a test
    // overrides locationOid. Overrides for the visit don't reach its fence, and the other way
    // round.
    const both = { userOid: 'REP1001', locationOid: purpose, dateOfVisit: day };
    const userPlanVisitOid = await sql.insert('user_plan_visit', {
      ...both,
      purpose,
      pinExpired: '',
      appointmentTimeStamp: new Date(`${day}T12:00`).getTime(),
      ...visit,
    });
    if (fence)
      await sql.insert('geo_location', { ...both, userPlanVisitOid, geoLocationStatus: 0, lat: 40.7, ...fence });
  }

  it("lists the user's visits of today with their fences, by time, except those with an expired PIN", async () => {
    itIs('2024-03-05T10:00');
    // Stored first but with the greater time, so the order of insertion can't pass for sorting.
    // The small numbers do no harm, since this query picks the day by dateOfVisit.
    await plan('later', '2024-03-05', { appointmentTimeStamp: 2 });
    await plan('today', '2024-03-05', { appointmentTimeStamp: 1 });
    await plan('expired', '2024-03-05', { pinExpired: 'true' });
    await plan('other day', '2024-03-06');
    await plan('other user', '2024-03-05', { userOid: 'REP1002' });
    // The inner join drops a visit that has no fence.
    await plan('no fence', '2024-03-05', {}, null);
    expect(await dao.getTodayAppointments()).toEqual([
      expect.objectContaining({ _id: 2, purpose: 'today', lat: 40.7 }),
      expect.objectContaining({ purpose: 'later' }),
    ]);
  });

  // The visiting day is the date six hours ago. At 05:59 on the 5th that is 23:59 on the 4th, so
  // Monday the 4th is still planned; at 06:00 it is midnight on the 5th, and Monday is past. Past
  // visits come by descending id, planned ones by time, which is why Friday is stored first yet
  // listed last.
  it.each([
    ['2024-03-05T03:00', ['sunday'], ['monday', 'tuesday', 'friday']],
    ['2024-03-05T05:59', ['sunday'], ['monday', 'tuesday', 'friday']],
    ['2024-03-05T06:00', ['monday', 'sunday'], ['tuesday', 'friday']],
  ])('at %s the visits %j are past and %j planned', async (time, past, planned) => {
    itIs(time);
    await plan('friday', '2024-03-08');
    await plan('sunday', '2024-03-03');
    await plan('monday', '2024-03-04');
    await plan('tuesday', '2024-03-05');
    expect((await dao.getPastDateAppointments()).map(({ purpose }) => purpose)).toEqual(past);
    expect((await dao.getPlannedVisit()).map(({ purpose }) => purpose)).toEqual(planned);
  });

  it('returns the next visit after today for each location, even across the end of a month', async () => {
    itIs('2024-02-29T23:30');
    await plan('today', '2024-02-29');
    // Shares its location with the next visit, so the two form one group, and only the earlier one
    // may represent it.
    await plan('later', '2024-03-09', { vcOid: 'late' }, { locationOid: 'LOC' });
    await plan('sooner', '2024-03-02', { vcOid: 'soon' }, { locationOid: 'LOC' });
    await plan('first', '2024-03-01', { vcOid: 'first' });
    // Its fence has status 1, so the query for status 0 leaves it out.
    await plan('signed in', '2024-03-01', {}, { geoLocationStatus: 1 });
    const next = await dao.getNextFuturePlannedVisit(0);
    expect(next.map(({ _id, vcOid, dateOfVisit }) => [_id, vcOid, dateOfVisit])).toEqual([
      [4, 'first', '2024-03-01'],
      [3, 'soon', '2024-03-02'],
    ]);
  });

  it("separates today's fences for signing in from those for signing out", async () => {
    itIs('2024-03-05T10:00');
    await plan('in', '2024-03-05');
    // The badge number is stored only with the visit, so finding it on the fence shows that the
    // join supplies it.
    await plan('out', '2024-03-05', { badgeNumber: '77' }, { geoLocationStatus: 1 });
    expect(await dao.getAllTodayGeolocations(1)).toEqual([
      expect.objectContaining({ userPlanVisitOid: 2, locationOid: 'out', badgeNumber: '77' }),
    ]);
  });

  it('lists the newest visit first among those of the same place and day', async () => {
    // Zero-padded times with the year first sort correctly as text.
    await plan('old', '2024-03-05', { customerOid: 'C', locationOid: 'L', createdOn: '2024/03/01 09:00:00' });
    await plan('new', '2024-03-05', { customerOid: 'C', locationOid: 'L', createdOn: '2024/03/01 10:00:00' });
    const [visit] = await dao.getPlanAVisitByCustomerAndLocationAndDate('C', 'L', '2024-03-05');
    expect(visit?.purpose).toBe('new');
  });

  // The first message has a line break between the two parts, which the pattern spans only because
  // of its s flag. The others lack the beginning, lack the word "denied", or are no text at all;
  // their badgeStatus stays null, as it was never set.
  it.each([
    ['Badging access to North Campus\nis denied.', 0],
    ['Access denied', null],
    ['Badging access granted', null],
    [{ status: 500 }, null],
  ])('marks a visit as denied only if the message says so: %j', async (message, badgeStatus) => {
    await plan('visit', '2024-03-05');
    await dao.updatePlanAVisitBadgeStatus(1, message);
    expect((await dao.getPlanAVisitById(1))[0]?.badgeStatus).toBe(badgeStatus);
  });
});
