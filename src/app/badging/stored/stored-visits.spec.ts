/*
 * Checks how stored visits change together with their notifications, fences and badge files. The
 * tests run the real visit and reminder code through Angular's injector and replace the edges to
 * the phone: files become a list of paths, and cleared and scheduled notifications are collected
 * in arrays. Tests mostly write rows straight into the tables, call one operation, then compare
 * the remaining rows with those arrays. The arrays are refilled before each test, so the expected
 * ids and file counts start from the same state.
 */
import { TestBed } from '@angular/core/testing';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Device } from '../../platform/device';
import { Files } from '../../platform/files';
import { NotificationScheduler, VisitNotification } from '../notifications/notification-scheduler';
import { VisitReminders } from '../notifications/visit-reminders';
import { SqlService } from './sql.service';
import { NewVisit, StoredVisits } from './stored-visits';
import { PlannedVisitRecord } from './tables';

describe('StoredVisits', () => {
  let disk: string[];
  let cleared: number[];
  let scheduled: VisitNotification[];
  let sql: SqlService;
  let visits: StoredVisits;

  beforeEach(() => {
    // Months count from zero, so today is 10 March 2024 at 14:07 local time. Only Date is faked;
    // real timers keep running for code that waits.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 10, 14, 7) });
    // Paths are relative to /Documents/. Two files share the folder of 8 March, which shows
    // whether a whole folder or a single badge was removed. The svTemp file lies outside the day
    // folders and has to survive each test.
    disk = ['2024-03-08/B1.pdf', '2024-03-08/replaced.pdf', '2024-03-09/B2.pdf', 'svTemp/policy.pdf'];
    cleared = [];
    scheduled = [];
    // Replaces the array instead of changing it, so tests must read `disk` after the removal and
    // not keep an earlier reference.
    const remove = (isGone: (path: string) => boolean) => {
      disk = disk.filter((file) => !isGone(`/Documents/${file}`));
      return Promise.resolve();
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Device, useValue: { os: 'ios' } },
        {
          provide: Files,
          useValue: {
            directory: (name: string) => Promise.resolve(`/${name}/`),
            remove: (path: string) => remove((file) => file === path),
            // The added slash limits a removal to the folder's contents: /Documents/2024-03-08
            // matches /Documents/2024-03-08/B1.pdf. The path must therefore come without a slash
            // at its end.
            removeFolder: (path: string) => remove((file) => file.startsWith(`${path}/`)),
          },
        },
        {
          provide: NotificationScheduler,
          useValue: {
            clearNotificationId: (id: number) => Promise.resolve(cleared.push(id)),
            scheduleNotification: (notification: VisitNotification) => Promise.resolve(scheduled.push(notification)),
          },
        },
      ],
    });
    // The oid equals the default owner in `store`, so rows stored without a userOid belong to the
    // signed-in user.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    sql = TestBed.inject(SqlService);
    visits = TestBed.inject(StoredVisits);
  });

  // Writes a visit and its fence directly, bypassing the class under test, and returns the visit's
  // id. The fence starts by offering to sign out (status 1), and `isReminderId` stands for a
  // reminder that was scheduled earlier.
  async function store(visit: Partial<PlannedVisitRecord>, isReminderId?: number): Promise<number> {
    const { userOid = 'REP1001', dateOfVisit } = visit;
    // The order of the spread matters: a test can override the two empty defaults, while the owner
    // comes last so that its default also applies.
    const userPlanVisitOid = await sql.insert('user_plan_visit', { pinExpired: '', badgeDir: '', ...visit, userOid });
    await sql.insert('geo_location', { userOid, dateOfVisit, userPlanVisitOid, isReminderId, geoLocationStatus: 1 });
    return userPlanVisitOid!;
  }
  const left = async () => (await sql.getTableData('user_plan_visit')).map(({ _id }) => _id);
  // Lists the visits' ids rather than the fences' own, so that the result can be compared with
  // that of `left`.
  const fences = async () => (await sql.getTableData('geo_location')).map((fence) => fence.userPlanVisitOid);

  it('removes a visit with its notifications and its fence, and publishes the change', async () => {
    const [gone, other] = [await store({}, 1709900000000), await store({})];
    const told = vi.fn();
    TestBed.inject(EventsService).subscribe('user:geoLocationUpdate', told);
    await visits.removeVisit(gone);
    expect(told).toHaveBeenCalledOnce();
    // The first id is the visit's own; the second is stored nowhere but in the fence row.
    // Notifications therefore have to be cleared before that row is deleted.
    expect(cleared).toEqual([gone, 1709900000000]);
    expect([await left(), await fences()]).toEqual([[other], [other]]);
  });

  it('deletes a visit with its badge, but not the badges of other visits', async () => {
    const deleted = await store({ badgeNumber: 'B1', badgeDir: '2024-03-08' });
    // This visit needs the same folder, so `removeBadges` takes the path that removes the single
    // file B1.pdf instead of the folder.
    const other = await store({ badgeNumber: 'replaced', badgeDir: '2024-03-08' });
    await visits.deleteVisit((await sql.getTableData('user_plan_visit'))[0]!);
    expect([await left(), disk]).toEqual([
      [other],
      ['2024-03-08/replaced.pdf', '2024-03-09/B2.pdf', 'svTemp/policy.pdf'],
    ]);
    expect(cleared).toEqual([deleted]);
  });

  // Badge numbers are stored as text, so a number has to be converted before the lookup. String()
  // writes whole numbers below 1e21 without an exponent, so the last case yields the same twenty
  // digits as the stored text.
  it.each<[string | number, string]>([
    ['B700412', 'B700412'],
    [700412, '700412'],
    // Bound as a number it would be 7.00412e+19.
    [70041200000000000000, '70041200000000000000'],
  ])('removes the visit whose badge %s was signed out, with the badge', async (signedOut, badgeNumber) => {
    disk.push(`2024-03-10/${badgeNumber}.pdf`);
    await store({ badgeNumber, badgeDir: '2024-03-10' });
    const others = [await store({ badgeNumber: '' }), await store({ badgeNumber: 'B2' })];
    await visits.removeSignedOut(signedOut);
    // Must do nothing: the first of the other visits has an empty badge number and would match.
    await visits.removeSignedOut('');
    expect([await left(), disk.length]).toEqual([others, 4]);
  });

  // The first badge lies in the folder named by its badgeDir, 8 March, although the visit was on 9
  // March. The second has an empty badgeDir, so its folder comes from the date of the visit.
  it("removes the user's past visits, with the folders of their badges", async () => {
    await store({ dateOfVisit: '2024-03-09', badgeNumber: 'B1', badgeDir: '2024-03-08' });
    await store({ dateOfVisit: '2024-03-09', badgeNumber: 'B2' });
    const today = await store({ dateOfVisit: '2024-03-10' });
    const others = await store({ dateOfVisit: '2024-03-09', userOid: 'REP1002' });
    await visits.removePastVisits();
    expect([await left(), await fences()]).toEqual([
      [today, others],
      [today, others],
    ]);
    expect(disk).toEqual(['svTemp/policy.pdf']);
  });

  // The needed folders are collected from the whole table, so a visit of another user protects its
  // badge as well. B1.pdf is then removed on its own.
  it.each(['REP1001', 'REP1002'])('keeps a badge that a visit of %s still needs', async (userOid) => {
    await store({ dateOfVisit: '2024-03-08', badgeNumber: 'B1', badgeDir: '2024-03-08' });
    await store({ userOid, dateOfVisit: '2024-03-10', badgeNumber: 'replaced', badgeDir: '2024-03-08' });
    await visits.removePastVisits();
    expect(disk).toEqual(['2024-03-08/replaced.pdf', '2024-03-09/B2.pdf', 'svTemp/policy.pdf']);
  });

  it('removes a visit even if its badge cannot be removed', async () => {
    await store({ dateOfVisit: '2024-03-09', badgeNumber: 'B2' });
    const log = vi.spyOn(console, 'error').mockReturnValue();
    // The rejection is caught for each badge inside `removeBadges`, so it is logged once and the
    // rows are still deleted afterwards.
    vi.spyOn(TestBed.inject(Files), 'removeFolder').mockRejectedValue(new Error('Busy'));
    await visits.removePastVisits();
    expect(await left()).toEqual([]);
    expect(log).toHaveBeenCalledOnce();
  });

  // With neither a badgeDir nor a date, `badgeFolder` returns undefined and the badge is skipped.
  // Otherwise the folder to remove would be the storage directory itself.
  it('does not delete all files if a badge has no folder', async () => {
    await store({ dateOfVisit: '', badgeNumber: 'B1' });
    await visits.removePastVisits();
    expect(disk).toHaveLength(4);
    expect(await left()).toEqual([]);
  });

  describe('a planned visit', () => {
    // Has the form of a stored row, hence the doubled quote in the name. The empty
    // badgeGeneratedOn means that no PIN or badge has been issued, which decides the fence's
    // status.
    const planned = {
      userOid: 'REP1001',
      createdOn: '2024/03/10 14:07:00',
      updatedOn: '2024/03/10 14:07:00',
      locationOid: 'LOC1',
      dateOfVisit: '2024-03-12',
      timeOfVisit: '09:30',
      timezone: 'America/New_York',
      badgeGeneratedOn: '',
      badgingType: '',
      enableDigitalBadge: 'false',
      locationName: "Women''s Center",
    } as NewVisit;
    const issued: NewVisit = { ...planned, badgeGeneratedOn: '2024/03/10 14:07:00', badgingType: 'pin' };
    const place = { lat: '40.7', long: '-74', radius: 200, isInside: false };
    const all = (table: 'user_plan_visit' | 'geo_location') => sql.getTableData(table);

    it('is stored with a fence that offers to sign in', async () => {
      expect(await visits.keepPlanned(planned, place)).toEqual({ ...planned, _id: 1 });
      expect(await all('user_plan_visit')).toEqual([expect.objectContaining(planned)]);
      // The place gives its coordinates as text, but the columns return numbers: '-74' comes back
      // as -74.
      expect(await all('geo_location')).toEqual([
        expect.objectContaining({ userPlanVisitOid: 1, lat: 40.7, long: -74, radius: 200, geoLocationStatus: 0 }),
      ]);
      expect(scheduled).toEqual([]);
    });

    it("offers to sign out, and has a notification for its PIN's expiry, if it already has a PIN", async () => {
      await visits.keepPlanned(issued, { ...place, isInside: true });
      expect((await all('geo_location'))[0]).toMatchObject({ geoLocationStatus: 1, isGeofenceDone: 1 });
      expect(scheduled).toEqual([expect.objectContaining({ type: 'PIN_EXPIRY', id: 1 })]);
    });

    it('can overwrite an earlier visit, whose notifications are cleared', async () => {
      const overwritten = await store({ createdOn: '2024/03/01 10:00:00', appointmentOid: 'true' }, 77);
      // Sets a mark from the earlier time of the visit, which the new plan has to reset to null.
      await sql.update('geo_location', { isTriggered: 1 });
      await visits.keepPlanned({ ...planned, appointmentOid: '' }, place, { overwritten });
      const { createdOn, ...changed } = planned;
      expect(await all('user_plan_visit')).toEqual([
        expect.objectContaining({ ...changed, createdOn: '2024/03/01 10:00:00', appointmentOid: 'true' }),
      ]);
      expect(await all('geo_location')).toEqual([
        expect.objectContaining({ isReminderId: null, isTriggered: null, dateOfVisit: '2024-03-12' }),
      ]);
      // Reminder 77 is known from the fence, so clearing has to come before `keepFence` sets
      // isReminderId to null.
      expect(cleared).toEqual([overwritten, 77]);
    });

    it('is stored as a new one if the visit to overwrite has been signed out meanwhile', async () => {
      const overwritten = await store({});
      await visits.removeVisit(overwritten);
      const { _id } = await visits.keepPlanned(planned, place, { overwritten });
      expect(await all('user_plan_visit')).toEqual([expect.objectContaining({ ...planned, _id })]);
      expect(await fences()).toEqual([_id]);
    });

    it('gets a new fence if the overwritten visit has none', async () => {
      const overwritten = await store({});
      await sql.truncateTableData('geo_location');
      await visits.keepPlanned(planned, place, { overwritten });
      expect(await fences()).toEqual([overwritten]);
    });

    it('can replace another visit', async () => {
      const replaced = await store({}, 77);
      await visits.keepPlanned(planned, place, { replaced });
      // The new visit gets id 2 because it is inserted while the replaced one still has its row.
      expect([await left(), await fences(), cleared]).toEqual([[2], [2], [replaced, 77]]);
    });

    it('is stored without waiting for the phone to clear notifications', async () => {
      const former = { overwritten: await store({}), replaced: await store({}) };
      // This promise never settles, so the call would hang if either the overwriting or the
      // removal waited for the phone.
      vi.spyOn(TestBed.inject(NotificationScheduler), 'clearNotificationId').mockReturnValue(
        new Promise(() => undefined),
      );
      expect(await visits.keepPlanned(issued, place, former)).toMatchObject({ _id: former.overwritten });
      expect(await left()).toEqual([former.overwritten]);
    });

    // The replaced visit is removed as the last step, so a failed insert throws before anything is
    // lost.
    it('does not remove the visit that it replaces if it cannot be stored', async () => {
      const replaced = await store({});
      vi.spyOn(sql, 'insert').mockResolvedValue(undefined);
      await expect(visits.keepPlanned(planned, place, { replaced })).rejects.toThrow();
      expect(await left()).toEqual([replaced]);
    });

    it('can have reminders at its time and on the day before', async () => {
      vi.stubEnv('TZ', 'America/Chicago');
      // Fixes the instant independently of the machine's zone. The visit is at 9:30 in New York,
      // which is 13:30 UTC, although the phone is in Chicago. One day earlier is 11 March at 13:30
      // UTC, 23 hours and 23 minutes from now.
      vi.setSystemTime('2024-03-10T14:07:00Z');
      const reminders = TestBed.inject(VisitReminders);
      const visit = await visits.keepPlanned({ ...planned, vcOid: 'VC1' }, place);
      await reminders.remindOfVisit(visit);
      await reminders.remindDayBefore(visit);
      expect(scheduled).toEqual([
        {
          type: 'SCHEDULED',
          id: 1,
          at: new Date('2024-03-12T13:30:00Z'),
          text: "You have a planned visit at Women's Center scheduled for 03/12/2024 9:30 AM. Would you like to sign in?",
          data: expect.objectContaining({ userPlanVisitOid: 1, vcOid: 'VC1', latitude: 40.7 }) as object,
        },
        expect.objectContaining({
          type: 'REMINDER',
          id: 1710079620,
          isReminderId: 1,
          inMinutes: 23 * 60 + 23,
          text: "You have planned visit in next 24 hours at Women's Center Need to Print appointment",
        }),
      ]);
      expect((await all('geo_location'))[0]).toMatchObject({ isReminderId: 1710079620 });
    });
  });

  describe('a visit with a PIN or badge', () => {
    const issued = { badgeGeneratedOn: '2024/03/10 14:00:00', generatedPin: '482913', qrCode: 'QR' };
    const pin = { ...issued, badgingType: 'pin', badgeStatus: 2, checkpointStatus: 0 } as const;
    const visit = async () => (await sql.getTableData('user_plan_visit'))[0]!;
    const fence = async () => (await sql.getTableData('geo_location'))[0]!;

    it("has a notification for its PIN's expiry, with the visit but without the codes", async () => {
      await store({ customerName: "St. Mary''s", locationName: "Women''s Center", vcOid: 'VC1' }, 77);
      await visits.keepIssued(await visit(), pin, true);
      expect(await visit()).toMatchObject(pin);
      // `keepIssued` doesn't wait for the notification to be scheduled, so the test has to.
      await vi.waitFor(() => expect(scheduled).toHaveLength(1));
      expect(cleared).toEqual([]);
      expect(scheduled).toEqual([
        {
          type: 'PIN_EXPIRY',
          id: 1,
          text: "Your entry pin for Women's Center has expired. Would you like to generate a New PIN?",
          data: expect.objectContaining({ _id: 1, customerCompanyName: "St. Mary's", vcOid: 'VC1' }) as object,
        },
      ]);
      // Searching the whole serialized notification also finds codes in nested data.
      expect(JSON.stringify(scheduled)).not.toMatch(/482913|QR/);
    });

    it.each([
      [true, 1],
      [false, 0],
      [undefined, 1],
    ])('offers to sign out, and marks whether the user is inside: %s', async (isInside, isGeofenceDone) => {
      await store({ dateOfVisit: '2024-03-10' });
      // Starts from the opposite mark, so that true and false each have to change it. For
      // undefined it starts at 1 and has to stay 1.
      await sql.update('geo_location', { isGeofenceDone: isInside ? 0 : 1 });
      await visits.keepIssued(await visit(), { ...pin, dateOfVisit: '2024-03-11' }, isInside);
      expect(await fence()).toMatchObject({ geoLocationStatus: 1, isGeofenceDone, dateOfVisit: '2024-03-11' });
    });

    it('has no notifications after its badge is issued, even at a checkpoint', async () => {
      await store({}, 77);
      await visits.keepIssued(await visit(), { ...pin, badgingType: 'badge', checkpointStatus: 1 }, true);
      await vi.waitFor(() => expect(cleared).toEqual([1, 77]));
      expect(scheduled).toEqual([]);
    });

    // The time of issue identifies a PIN. The row says 14:00, so an expiry for the PIN of 13:00
    // returns early and leaves pinExpired empty and the fence at status 1.
    it.each([
      ['the current PIN', issued.badgeGeneratedOn, 'true', 0],
      ['an earlier PIN', '2024/03/10 13:00:00', '', 1],
    ])('expires only its current PIN: %s', async (_, badgeGeneratedOn, pinExpired, geoLocationStatus) => {
      await store(pin);
      await visits.expirePin({ ...(await visit()), badgeGeneratedOn });
      expect(await visit()).toMatchObject({ pinExpired });
      expect(await fence()).toMatchObject({ geoLocationStatus });
    });
  });
});
