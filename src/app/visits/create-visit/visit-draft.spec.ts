/*
 * Takes a VisitDraft through the ways into the form and compares plan() with what each should
 * leave there. Facilities is a stub with two locations, one department and optional appointments,
 * whereas stored visits are inserted through the injected SqlService, so that the draft finds them
 * with its own queries. Visits and appointments must be in place before choose or open runs, since
 * both look them up at that moment. Two tests hold back an answer, to show that it doesn't
 * overwrite a newer choice.
 */
import { TestBed } from '@angular/core/testing';
import { Facilities, LocationSummary, ProviderDepartment, VendorSignInSummary } from '../../badging/places/facilities';
import { SqlService } from '../../badging/stored/sql.service';
import { PlannedVisitRecord } from '../../badging/stored/tables';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { CreateVisitArrival, VisitDraft } from './visit-draft';

const place = (oid: string, id: string, timeZoneGMTDescription: string) =>
  ({ oid, id, name: `The ${id}`, timeZoneGMTDescription }) as LocationSummary;
const north = place('LOC1', "Women's Center", 'America/New_York');
const lake = place('LOC2', 'Lake', 'America/Chicago');
const departments: ProviderDepartment[] = [{ oid: 'DEP1', departmentId: 'Cardiology', id: 'Heart' }];

describe('VisitDraft', () => {
  // Appointments by location id. The stub reads this at each call, so a test can add one after the
  // draft has been created; a location without an entry has no appointment.
  let appointments: Record<string, Promise<VendorSignInSummary | undefined>>;
  const getCustomerLocationsIds = vi.fn<Facilities['getCustomerLocationsIds']>();
  const getCustomerDepartmentsIds = vi.fn<Facilities['getCustomerDepartmentsIds']>();
  let draft: VisitDraft;

  beforeEach(() => {
    vi.stubEnv('TZ', 'America/Chicago');
    // It is 10:00 in New York and 09:00 in Chicago, which is also the device's zone, so mixing up
    // the two clocks shows as an hour's difference. Only Date is faked, so real timers keep
    // running.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T15:00:30Z') });
    appointments = {};
    getCustomerLocationsIds.mockReset().mockResolvedValue([north, lake]);
    getCustomerDepartmentsIds.mockReset().mockResolvedValue(departments);
    const findRepByEmail = (_: string, locationOid: string) => appointments[locationOid] ?? Promise.resolve(undefined);
    const facilities = { getCustomerLocationsIds, getCustomerDepartmentsIds, findRepByEmail };
    TestBed.configureTestingModule({ providers: [VisitDraft, { provide: Facilities, useValue: facilities }] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    draft = TestBed.inject(VisitDraft);
  });

  const selectedAccount = { customerOid: 'CUS1', customerCompanyName: 'Northfield', vcOid: 'VC1', vendorRepOid: 'VR1' };
  const arrival: CreateVisitArrival = { selectedAccount, pageFrom: 'pin' };
  // Texts have doubled apostrophes, as in the database; the form must show them single, as in
  // "written" below. The time is two minutes before midnight, so adding five minutes also changes
  // the date.
  const stored = {
    userOid: 'REP1001',
    customerOid: 'CUS1',
    locationOid: 'LOC1',
    departmentOid: 'DEP1',
    timezone: 'Any/Zone',
    locationName: "Women''s Center",
    visitingContact: "Dr. O''Neil",
    purpose: 'Training',
    dateOfVisit: '2024-03-05',
    timeOfVisit: '23:58',
  } as const;
  const keep = (changes: Partial<PlannedVisitRecord> = {}) =>
    TestBed.inject(SqlService).insert('user_plan_visit', { ...stored, ...changes });
  // Inserts a visit and opens the form for it. A notification passes just the id, whereas
  // "viewPlannedVisit" passes the whole record with the account, which plan() then returns as
  // "opened".
  const openStored = async (
    pageFrom: 'viewPlannedVisit' | 'notification',
    changes: Partial<PlannedVisitRecord> = {},
  ) => {
    const id = (await keep(changes))!;
    const dbObject = { ...stored, ...changes, _id: id } as PlannedVisitRecord;
    await draft.open(
      pageFrom === 'notification'
        ? { pageFrom, selectedAccount, notification: { id } }
        : { pageFrom, selectedAccount: { ...selectedAccount, dbObject } },
    );
    return id;
  };
  const written = { visitingContact: "Dr. O'Neil", purpose: 'Training', department: 'DEP1' };
  const blank = { visitingContact: '', purpose: '', department: '' };

  it.each([
    [north, '11:05', 'Eastern Standard Time'],
    [lake, '10:05', 'Central Standard Time'],
  ])("starts with the current time on the facility's clock: %o", async (location, timeOfVisit, timeZoneArea) => {
    // This is 11:00 in New York and 10:00 in Chicago. The seconds are dropped and five minutes
    // added, which gives 11:05 and 10:05.
    vi.setSystemTime('2024-03-05T16:00:30Z');
    await draft.open(arrival);
    expect(draft.plan()).toBeUndefined();
    await draft.choose(location);
    // A null "lookedUp" means that today's visit was looked for and not found; without a look-up
    // it would be undefined.
    expect(draft.plan()).toEqual({
      account: selectedAccount,
      location,
      timeZoneArea,
      lookedUp: null,
      opened: undefined,
      entries: { ...blank, dateOfVisit: '2024-03-05', timeOfVisit },
    });
  });

  it("fills the form from today's visit at the location, in the facility's time", async () => {
    await keep();
    await draft.open(arrival);
    await draft.choose(north);
    // 23:58 plus five minutes is 00:03 on the next day. The looked-up record itself keeps the
    // stored time and the doubled apostrophes.
    expect(draft.plan()).toMatchObject({
      entries: { ...written, dateOfVisit: '2024-03-06', timeOfVisit: '00:03' },
      lookedUp: stored,
    });
    // Only opening a stored visit by its id sets this, so a visit found through the location isn't
    // replaced by the new one.
    expect(draft.plan()!.prePopulatePlanAVisitId).toBeUndefined();
  });

  it('prefers an appointment that hospital staff have entered to a stored visit', async () => {
    await keep();
    const purpose = 'Trial of\r\n  a stent';
    // The appointment names LOC2 although it is found for LOC1, which shows that its location name
    // comes from its own id and not from the selected location.
    const summary = { locationOid: 'LOC2', departmentOid: 'DEP1', purpose, visitingContact: 'Dr. Kim' };
    appointments['LOC1'] = Promise.resolve(summary);
    await draft.open(arrival);
    await draft.choose(north);
    expect(draft.plan()).toMatchObject({
      entries: { visitingContact: 'Dr. Kim', purpose: 'Trial of a stent', department: 'DEP1', timeOfVisit: '10:05' },
      appointment: { ...summary, locationName: 'The Lake', departmentName: 'Heart' },
    });
    // With an appointment, the database isn't asked at all, hence undefined and not null. Choosing
    // another location then drops the appointment.
    expect(draft.plan()!.lookedUp).toBeUndefined();
    await draft.choose(lake);
    expect(draft.plan()!.appointment).toBeUndefined();
  });

  it.each(['viewPlannedVisit', 'notification'] as const)('opens a stored visit from "%s"', async (pageFrom) => {
    const id = await openStored(pageFrom, { dateOfVisit: '2024-03-09', timeOfVisit: '10:00' });
    const isOpened = pageFrom === 'viewPlannedVisit';
    expect(draft.plan()).toMatchObject({
      location: north,
      entries: { ...written, dateOfVisit: '2024-03-09', timeOfVisit: '10:05' },
      prePopulatePlanAVisitId: id,
    });
    // A visit opened from a notification isn't kept for comparison, because the user is there to
    // change its time.
    expect([!!draft.plan()!.lookedUp, !!draft.plan()!.opened]).toEqual([isOpened, isOpened]);
    await draft.choose(lake);
    // Another location cuts the link to the stored visit, but "opened" stays, since plan() reads
    // it from the arrival and not from what filled the form.
    expect(draft.plan()!.prePopulatePlanAVisitId).toBeUndefined();
    expect(!!draft.plan()!.opened).toBe(isOpened);
  });

  it('leaves out the department and the location that the account no longer has', async () => {
    await openStored('viewPlannedVisit', { departmentOid: 'GONE' });
    expect(draft.plan()!.entries.department).toBe('');
    // The draft still holds the visit opened before. Opening clears the selected location first,
    // so an unknown one leaves no plan instead of the previous one.
    await openStored('viewPlannedVisit', { locationOid: 'GONE' });
    expect(draft.plan()).toBeUndefined();
  });

  it('selects the location of a notification', async () => {
    const notificationUserPreference = { data: { locationOid: 'LOC2' } };
    await draft.open({ selectedAccount, pageFrom: 'notificationUserPreference', notificationUserPreference });
    expect(draft.plan()!.location).toBe(lake);
  });

  describe('opened by a notification about a place', () => {
    const about = (locationOid: string): CreateVisitArrival => ({
      selectedAccount,
      pageFrom: 'notificationUserPreference',
      notificationUserPreference: { data: { locationOid } },
    });

    // At the second opening it is 10:20 in New York. 11:30 is still ahead and stays, while 10:10
    // has passed and becomes 10:20 plus five minutes.
    it.each([
      ['11:30', '11:30'],
      ['10:10', '10:25'],
    ])('keeps a new visit for today there, but not a time that has passed: %s', async (timeOfVisit, kept) => {
      await draft.open({ ...arrival, returnUrl: '/supplier-menu/badging' });
      await draft.choose(north);
      draft.enter({ ...written, timeOfVisit });
      vi.setSystemTime('2024-03-05T15:20:30Z');
      await draft.open(about('LOC1'));
      expect(draft.plan()!.entries).toEqual({ ...written, dateOfVisit: '2024-03-05', timeOfVisit: kept });
      // The second arrival has no return address. The first one survives because the draft returns
      // before it replaces the arrival.
      expect(draft.arrival()!.returnUrl).toBe('/supplier-menu/badging');
    });

    // Each row breaks one condition for keeping the entries: the place differs, or the date isn't
    // today's at the facility.
    it.each<[string, object, string]>([
      ['at another place', {}, 'LOC2'],
      ['on another day', { dateOfVisit: '2024-03-06' }, 'LOC1'],
    ])('begins anew if the visit in the form is %s', async (_, changes, locationOid) => {
      await draft.open(arrival);
      await draft.choose(north);
      draft.enter({ ...written, ...changes });
      await draft.open(about(locationOid));
      expect(draft.plan()).toMatchObject({ location: { oid: locationOid }, entries: blank });
    });

    it('begins anew if the form holds a stored visit', async () => {
      // Place and day match the notification, so only the link to the stored visit makes the form
      // begin anew. The stored purpose then comes back through today's visit and replaces "Trial".
      await openStored('viewPlannedVisit', { timeOfVisit: '11:30' });
      draft.enter({ purpose: 'Trial' });
      await draft.open(about('LOC1'));
      expect(draft.plan()!.entries.purpose).toBe('Training');
    });
  });

  it('reloads only the list that failed to load, and reports a refusal the second time', async () => {
    getCustomerDepartmentsIds.mockResolvedValueOnce(undefined);
    await draft.open(arrival);
    expect(draft.accountDepartmentsList()).toBeUndefined();
    // The locations have loaded, so this requests nothing, and the missing departments aren't
    // fetched along with them.
    await draft.loadLocations();
    expect(getCustomerDepartmentsIds).toHaveBeenCalledOnce();
    await draft.loadDepartments();
    expect(draft.accountDepartmentsList()).toBe(departments);
    await draft.loadDepartments();
    expect(getCustomerLocationsIds).toHaveBeenCalledOnce();
    // The last argument is false on opening and true when the user asks for the list. Two calls in
    // all also show that the second loadDepartments() made no request.
    expect(getCustomerDepartmentsIds.mock.calls.map(([, , isAskedFor]) => isAskedFor)).toEqual([false, true]);
  });

  it("keeps the user's choice if the first answer arrives last", async () => {
    const id = (await keep())!;
    let fail: (nothing: undefined) => void = () => undefined;
    // The first request stays pending until "fail" is called. The initial function is there
    // because TypeScript can't tell that the promise assigns the variable at once.
    getCustomerLocationsIds.mockReturnValueOnce(new Promise((resolve) => (fail = resolve)));
    const opened = draft.open({ pageFrom: 'notification', selectedAccount, notification: { id } });
    // open() has already set the arrival before its first wait, so this second request can fill
    // the form from the notification's visit, at the north location.
    await draft.loadLocations();
    await draft.choose(lake);
    // The late empty answer must neither clear the loaded list nor fill the form again: once a
    // location is selected, only a blank department is still filled in.
    fail(undefined);
    await opened;
    expect([draft.accountLocationsList(), draft.plan()]).toMatchObject([[north, lake], { location: lake }]);
  });

  it('keeps the entries when the same location is picked again', async () => {
    const id = await openStored('viewPlannedVisit');
    draft.enter({ purpose: 'Trial' });
    // The list holds this very object, and choose() compares by identity, so it returns before it
    // looks anything up.
    await draft.choose(north);
    expect(draft.plan()).toMatchObject({ prePopulatePlanAVisitId: id, entries: { purpose: 'Trial' } });
  });

  it('keeps the location that was picked last, whichever answer arrives first', async () => {
    let answer: (appointment: VendorSignInSummary) => void = () => undefined;
    appointments['LOC1'] = new Promise((resolve) => (answer = resolve));
    await draft.open(arrival);
    // Not awaited: this call waits for its appointment while the next one selects the lake and
    // finishes.
    const first = draft.choose(north);
    await draft.choose(lake);
    // When the first call resumes, the selected location is no longer its own, so it stops before
    // writing. Otherwise "Trial" and DEP1 would end up in the lake's visit.
    answer({ locationOid: 'LOC1', departmentOid: 'DEP1', purpose: 'Trial' });
    await first;
    expect(draft.plan()).toMatchObject({ location: lake, entries: blank });
    expect(draft.plan()!.appointment).toBeUndefined();
  });
});
