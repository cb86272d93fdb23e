/*
 * Submits visit forms to the real VisitPlanning and checks which end it returns, what the user was
 * shown and which rows are stored. The stubs stand for the device, the server and the screen, and
 * they read variables that a test sets before it submits. What they are asked or told is appended
 * to one list, so a single comparison covers both the content and the order of questions, badge
 * requests, alerts and shown PINs. Storage, sign-in state and the choice of the time window run
 * unstubbed, and rows are read back through SqlService. Row ids in the expectations start at 1, so
 * a test relies on starting with empty tables.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { BadgeRequest } from '../../badging/issuing/badge-form';
import { BadgeIssuer } from '../../badging/issuing/badge-issuer';
import { BadgeRequests, BadgeResult } from '../../badging/issuing/badge-requests';
import { BadgeViewer } from '../../badging/issuing/badge-viewer';
import { NotificationScheduler, VisitNotification } from '../../badging/notifications/notification-scheduler';
import { Facilities, LocationSummary } from '../../badging/places/facilities';
import { GeofenceProvider } from '../../badging/places/geofence-provider';
import { RtcPrevalidationRequest } from '../../badging/registration-check/registration';
import { RegistrationCheck } from '../../badging/registration-check/registration-check';
import { SqlService } from '../../badging/stored/sql.service';
import { PlannedVisitRecord } from '../../badging/stored/tables';
import { TodayBadgeEntry } from '../../badging/today-card';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BackgroundPosition } from '../../platform/background-position';
import { VisitPlan } from './visit-plan';
import { VisitPlanning } from './visit-planning';

/**
 * The apostrophe and the angle brackets show how names are stored: the quote is doubled, the
 * brackets stay. The value "outdated" must never reach a stored visit, because planning replaces
 * it with the facility's fresh answer.
 */
const location = {
  oid: 'LOC1',
  id: "Women's <Center>",
  name: 'North',
  customerOid: 'CUS1',
  timeZoneGMTDescription: 'UTC',
  geoCode: '40.7, -74',
  preferredRadius: 0.1,
  preferredRadiusUnit: 'miles',
  enableDigitalBadging: 'outdated',
} as LocationSummary;
const entries = { visitingContact: "Dr. O'Neil", purpose: 'Training', department: 'DEP1', dateOfVisit: '2024-03-05' };
/**
 * With rtcTriggered false, the facility's answer that was requested beside the check still counts
 * as current.
 */
const checked = { rtcTriggered: false, rtcCorrelationId: 'COR1' };
const pin = { badgeGeneratedOn: '2024/03/05 12:00:00', generatedPin: '482913', badgingType: 'pin' } as const;

describe('VisitPlanning', () => {
  // Questions, badge requests, shown PINs and alerts, in the order in which they happened.
  let steps: string[];
  // Maps a question, as named by the ask stub below, to the key of the choice to take. A question
  // without an entry gets the last choice offered.
  let answers: Record<string, string>;
  let isDigital: boolean;
  let isHere: boolean;
  let isLocationOn: boolean;
  let isRegistered: boolean;
  let hasStayed: boolean;
  let result: BadgeResult;
  let issued: Partial<PlannedVisitRecord> | undefined;
  let prevalidation: RtcPrevalidationRequest;
  let badgeRequest: BadgeRequest;
  let scheduled: VisitNotification[];
  // The step at which the session ends, written as it appears in the list of steps.
  let signsOutAt: string | undefined;

  beforeEach(() => {
    // The device runs five hours behind the facility's UTC on this date, so a mix-up of the two
    // zones shifts a time visibly.
    vi.stubEnv('TZ', 'America/New_York');
    // Freezes the clock at noon UTC, from which the limits of half an hour and 36 hours are
    // counted. Timeouts stay real.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2024-03-05T12:00:00Z') });
    steps = [];
    answers = {};
    [isDigital, isHere, isLocationOn, isRegistered] = [false, false, true, true];
    hasStayed = true;
    result = { answer: {} };
    issued = pin;
    scheduled = [];
    signsOutAt = undefined;
    // Names a question by its header or, without one, by the first 20 characters of its message.
    // For the replacement warning the last choice is "common.yes", so by default the user agrees.
    const ask = ({ header, message }: AlertOptions, choices: Record<string, unknown>) => {
      const question = header || (message as string).slice(0, 20);
      steps.push(question);
      // At the chosen step the session ends and the question resolves with undefined, like one
      // that closes without an answer.
      if (question !== signsOutAt) return Promise.resolve(choices[answers[question] ?? Object.keys(choices).at(-1)!]);
      TestBed.inject(LoginProfileService).endSession();
      return Promise.resolve(undefined);
    };
    TestBed.configureTestingModule({
      providers: [
        {
          provide: RegistrationCheck,
          useValue: {
            checkRtcPrevalidations: (request: RtcPrevalidationRequest) => {
              prevalidation = request;
              return Promise.resolve(isRegistered ? checked : undefined);
            },
          },
        },
        {
          provide: Facilities,
          useValue: { getCustomerLocationsByOid: () => Promise.resolve({ enableDigitalBadging: isDigital }) },
        },
        {
          provide: BadgeRequests,
          useValue: {
            getDigitalPrintBadgeService: (request: BadgeRequest) => {
              badgeRequest = request;
              const step = `${request.isFrom} ${request.isInsideFence ? 'inside' : 'outside'}`;
              steps.push(step);
              // Ends the session while the request is still under way, so planning finds a changed
              // signOuts count when the answer arrives.
              if (step === signsOutAt) TestBed.inject(LoginProfileService).endSession();
              return Promise.resolve(result);
            },
          },
        },
        { provide: BadgeIssuer, useValue: { handleIssuedAnswer: () => Promise.resolve(issued) } },
        {
          provide: BadgeViewer,
          useValue: { showIssued: ({ pin }: TodayBadgeEntry) => Promise.resolve(void steps.push(pin)) },
        },
        {
          provide: GeofenceProvider,
          useValue: {
            userCurrentLocation: {},
            // The position is known at once, so the tests never wait for it.
            whenLocated: () => Promise.resolve(),
            isLocationOn: () => Promise.resolve(isLocationOn),
            isAt: () => isHere,
          },
        },
        {
          provide: BackgroundPosition,
          useValue: { status: () => Promise.resolve({ locationServicesEnabled: isLocationOn }) },
        },
        { provide: Arrivals, useValue: { stay: () => () => hasStayed } },
        {
          provide: Questions,
          useValue: { ask, tell: (message: string, about: AlertOptions) => ask({ ...about, message }, { OK: true }) },
        },
        {
          provide: UiHelperService,
          useValue: {
            whileLoading: (work: () => unknown) => work(),
            // Planning calls this without a text when storing fails, so the default is what then
            // appears among the steps.
            showAlert: (text = 'Something went wrong') => steps.push(text),
            showBasicAlert: (header: string) => steps.push(header),
          },
        },
        {
          provide: NotificationScheduler,
          useValue: {
            scheduleNotification: (notification: VisitNotification) => Promise.resolve(scheduled.push(notification)),
            clearNotificationId: () => Promise.resolve(),
          },
        },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
  });

  const account = { customerOid: 'CUS1', customerCompanyName: 'St. Brennan', vcOid: 'VC1', vendorRepOid: 'VR1' };
  // The changes replace whole fields of the plan. A test that passes its own entries must
  // therefore include the time, and the first argument then has no effect.
  const submit = (timeOfVisit: string, changes: Partial<VisitPlan> = {}) =>
    TestBed.inject(VisitPlanning).submitVisitForm({
      account,
      location,
      entries: { ...entries, timeOfVisit },
      timeZoneArea: 'Universal Time',
      ...changes,
    });
  const visits = () => TestBed.inject(SqlService).getTableData('user_plan_visit');
  // Writes a row directly, past the planning code, with quotes doubled as planning stores them.
  // The returned record carries its _id, so it can serve as the visit that was looked up or
  // opened.
  const store = async (changes: Partial<PlannedVisitRecord> = {}) => {
    const row = {
      userOid: 'REP1001',
      customerOid: 'CUS1',
      locationOid: 'LOC1',
      dateOfVisit: '2024-03-05',
      departmentOid: 'DEP1',
      timezone: 'UTC',
      createdOn: '2024/03/01 10:00:00',
      timeOfVisit: '14:00',
      locationName: "Women''s <Center>",
      visitingContact: "Dr. O''Neil",
      purpose: 'Training',
      ...changes,
    };
    const _id = (await TestBed.inject(SqlService).insert('user_plan_visit', row))!;
    return { ...row, _id } as PlannedVisitRecord;
  };

  const digital = 'Digital Badge';
  // The columns are the name, the time, the circumstances, the expected steps, the number of
  // stored visits and the end. At noon, 12:30 is still soon and 12:31 is already later. A PIN that
  // is due soon is issued even away from the facility, whereas a badge needs the user on the spot.
  // A later visit is issued early only if the user is there and location services are on.
  it.each<[string, string, { here?: boolean; badges?: boolean; off?: boolean; no?: string }, string[], number, string]>(
    [
      ['whose time has come', '12:00', { here: true }, ['Visit Time Invalid'], 0, 'stay'],
      ['soon, with a PIN', '12:30', {}, ['pin outside', '482913'], 1, 'refresh'],
      ['soon, with a PIN, on the spot', '12:01', { here: true }, ['pin inside', '482913'], 1, 'refresh'],
      ['soon, with a badge', '12:30', { badges: true }, [digital], 1, 'refresh'],
      [
        'soon, with a badge, on the spot',
        '12:30',
        { badges: true, here: true },
        [digital, 'badge inside', '482913'],
        1,
        'refresh',
      ],
      [
        'soon, with a badge that the user declines',
        '12:30',
        { badges: true, here: true, no: digital },
        [digital],
        0,
        'refresh',
      ],
      ['later, with a PIN', '12:31', {}, ['Printed Badge'], 1, 'refresh'],
      ['later, with a PIN, on the spot', '12:31', { here: true }, ['pin inside', '482913'], 1, 'refresh'],
      [
        'later, with a badge, on the spot',
        '12:31',
        { badges: true, here: true },
        [digital, 'badge inside', '482913'],
        1,
        'refresh',
      ],
      ['later, on the spot, with location services off', '12:31', { here: true, off: true }, ['Alert'], 1, 'refresh'],
    ],
  )('handles a visit %s', async (_, time, { here, badges, off, no }, expected, count, end) => {
    // Circumstances that a row leaves out become false, except that location services count as on.
    [isHere, isDigital, isLocationOn] = [!!here, !!badges, !off];
    // Declining the badge ends the submission before anything is stored, which is why that row
    // expects no visit but still a refresh.
    if (no) answers[no] = 'common.no';
    expect(await submit(time)).toBe(end);
    expect(steps).toEqual(expected);
    expect(await visits()).toHaveLength(count);
  });

  it('stores the visit and its fence, and schedules a reminder', async () => {
    await submit('12:31');
    // The time stamp of the appointment reads 12:31 in the device's zone, New York, which is 17:31
    // UTC. The stamp of the date is midnight UTC.
    expect((await visits())[0]).toMatchObject({
      userOid: 'REP1001',
      customerOid: 'CUS1',
      customerName: 'St. Brennan',
      vcOid: 'VC1',
      appointmentOid: '',
      locationOid: 'LOC1',
      locationName: "Women''s <Center>",
      visitingContact: "Dr. O''Neil",
      pinExpired: '',
      enableDigitalBadge: 'false',
      timezone: 'UTC',
      timeZoneArea: 'Universal Time',
      badgeStatus: 2,
      dateOfVisitTimeStamp: Date.parse('2024-03-05T00:00:00Z'),
      appointmentTimeStamp: Date.parse('2024-03-05T17:31:00Z'),
    });
    const [fence] = await TestBed.inject(SqlService).getTableData('geo_location');
    // The radius of 0.1 miles is kept in metres, 0.1 × 1609.344 = 160.9344, and the geoCode is
    // split at its comma into lat and long.
    expect(fence).toMatchObject({ userPlanVisitOid: 1, lat: 40.7, long: -74, radius: 160.9344, geoLocationStatus: 0 });
    // Planning does not await the reminder, so it may be scheduled only after the submission has
    // resolved.
    await vi.waitFor(() => expect(scheduled).toEqual([expect.objectContaining({ type: 'SCHEDULED', id: 1 })]));
  });

  it('sends the visit with the registration check and with the badge request', async () => {
    const appointment = { locationOid: 'LOC2', departmentOid: 'DEP1', purpose: 'Trial', departmentName: 'Heart' };
    await submit('12:10', { appointment });
    // Compares the request in its serialized form. The location of the appointment, LOC2, travels
    // beside the chosen LOC1 and does not replace it.
    expect(JSON.parse(JSON.stringify(prevalidation))).toEqual({
      origin: 'MOBILE_PLAN_A_VISIT',
      userOid: 'REP1001',
      emailId: 'jordan',
      locationOid: 'LOC1',
      departmentOid: 'DEP1',
      proposedTime: '2024/03/05 12:10:00',
      timeZone: 'UTC',
      appointmentLocationOid: 'LOC2',
      appointmentDepartmentOid: 'DEP1',
      appointmentDepartmentName: 'Heart',
    });
    // The outcome of the registration check, including its correlation id, is merged into the form
    // values for the badge request.
    expect(badgeRequest).toMatchObject({
      customerOid: 'CUS1',
      formValue: { ...entries, timeOfVisit: '12:10', timezone: 'UTC', location: 'LOC1', ...checked },
    });
    // With an appointment the column holds the text "true", and without one it is empty. The
    // issued PIN is spread over the planned row before it is stored.
    expect((await visits())[0]).toMatchObject({ appointmentOid: 'true', ...pin });
  });

  it.each([
    ['common.yes', ['SCHEDULED', 'REMINDER']],
    ['common.no', []],
  ])('schedules reminders for a visit far ahead only if the user wants them: %s', async (answer, expected) => {
    // This question has no header, so it is known by the first 20 characters of its message.
    const question = 'Your planned visit h';
    answers[question] = answer;
    const dateOfVisit = '2024-03-07';
    // One minute past midnight on March 7 is 36 hours and 1 minute after the frozen noon, just
    // beyond the limit. The visit is stored before the question, so it remains whatever the answer
    // is.
    expect(await submit('00:01', { entries: { ...entries, dateOfVisit, timeOfVisit: '00:01' } })).toBe('refresh');
    expect(steps).toEqual([question, 'For ease of access d']);
    // The two reminders are started without being awaited, so their order is not fixed and both
    // lists are sorted.
    await vi.waitFor(() => expect(scheduled.map(({ type }) => type).sort()).toEqual(expected.sort()));
    expect(await visits()).toHaveLength(1);
  });

  it.each([
    ['Warning', ['Warning']],
    [digital, ['Warning', digital]],
    ['badge inside', ['Warning', digital, 'badge inside']],
  ])('changes nothing after a sign-out at "%s"', async (step, expected) => {
    // A digital badge on the spot leads through all three steps: the warning, the offer of the
    // badge and the request. After a sign-out at any of them, the stored visit must keep 14:00 and
    // not take on 12:10.
    [isHere, isDigital, signsOutAt] = [true, true, step];
    const lookedUp = await store();
    await submit('12:10', { lookedUp });
    expect([steps, (await visits()).map(({ timeOfVisit }) => timeOfVisit)]).toEqual([expected, ['14:00']]);
  });

  // Never settles, so only the time limit can end the wait for it.
  const endless = new Promise<undefined>(() => undefined);
  // The columns are the name, whether the check updated the registration, the answer to the first,
  // quiet request, and the requests expected after the check. After an update the first answer is
  // not even awaited, because it may be outdated.
  it.each<[string, boolean, Promise<LocationSummary | undefined>, string[]]>([
    ['only once, beside the registration', false, Promise.resolve(location), []],
    ['once more if that has failed', false, Promise.resolve(undefined), ['loudly']],
    ['once more if the answer takes ten seconds longer', false, endless, ['loudly']],
    ['once more after an update of the registration', true, endless, ['loudly']],
  ])('asks for the facility %s', async (_, rtcTriggered, answer, again) => {
    // Fakes setTimeout as well, so the ten seconds pass without a real delay.
    vi.useFakeTimers({ toFake: ['Date', 'setTimeout'], now: Date.now() });
    const asked: string[] = [];
    // The third argument is false for the early request and left out for the repeated one, so its
    // default tells the two apart.
    const getCustomerLocationsByOid: Facilities['getCustomerLocationsByOid'] = (_, __, isAskedFor = true) => {
      asked.push(isAskedFor ? 'loudly' : 'quietly');
      return isAskedFor ? Promise.resolve(location) : answer;
    };
    Object.assign(TestBed.inject(Facilities), { getCustomerLocationsByOid });
    vi.spyOn(TestBed.inject(RegistrationCheck), 'checkRtcPrevalidations').mockImplementation(() => {
      asked.push('registration');
      return Promise.resolve({ ...checked, rtcTriggered });
    });
    // Not awaited yet: with an endless answer the submission can't finish until the clock is moved
    // on.
    const end = submit('12:10');
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await end).toBe('refresh');
    expect(asked).toEqual(['quietly', 'registration', ...again]);
  });

  it('stays on the form if the representative is not registered', async () => {
    isRegistered = false;
    // No steps appear because planning returns right after the failed check, before it comes to
    // any question.
    expect([await submit('12:10'), steps]).toEqual(['stay', []]);
  });

  it('plans nothing once the user has left the form, or opened another visit in it', async () => {
    // Makes the check of whether the user is still on the form fail after the registration was
    // checked, so planning stops before the first question.
    hasStayed = false;
    expect([await submit('12:10'), steps, await visits()]).toEqual(['stay', [], []]);
  });

  describe('a stored visit on the same day', () => {
    const warning = 'Warning';

    it('is replaced if the user agrees', async () => {
      const lookedUp = await store();
      expect(await submit('14:30', { lookedUp })).toBe('refresh');
      expect(steps).toEqual([warning, 'Printed Badge']);
      // The row keeps its id and its creation date while the time changes, so the visit is
      // overwritten in place.
      expect(await visits()).toEqual([
        expect.objectContaining({ _id: 1, timeOfVisit: '14:30', createdOn: '2024/03/01 10:00:00' }),
      ]);
    });

    it('is kept if the user declines', async () => {
      const lookedUp = await store();
      answers[warning] = 'common.no';
      // Declining still ends in a refresh and not on the form, although the stored row is
      // untouched.
      expect(await submit('14:30', { lookedUp })).toBe('refresh');
      expect([steps, (await visits())[0]!.timeOfVisit]).toEqual([[warning], '14:00']);
    });

    it('is left alone if the form has no changes', async () => {
      const lookedUp = await store();
      expect(await submit('14:00', { lookedUp, prePopulatePlanAVisitId: lookedUp._id })).toBe('refresh');
      expect([steps, await visits()]).toEqual([[], [expect.objectContaining({ createdOn: lookedUp.createdOn })]]);
    });

    // Leaving out lookedUp makes it undefined, which skips the warning. The row of the same day is
    // found and overwritten all the same.
    it('is replaced without a question if it was never looked up', async () => {
      await store();
      await submit('14:30');
      expect([steps, (await visits()).map(({ timeOfVisit }) => timeOfVisit)]).toEqual([['Printed Badge'], ['14:30']]);
    });

    it('is marked as denied if the server denies the badge', async () => {
      await store();
      result = { refusal: 'Badging access is denied' };
      expect(await submit('12:10')).toBe('stay');
      // Only the status of the former visit changes. Its time stays 14:00, because a refusal ends
      // the submission before the new visit is stored.
      expect((await visits())[0]).toMatchObject({ badgeStatus: 0, timeOfVisit: '14:00' });
    });
  });

  it('moves a stored visit to another day', async () => {
    const { _id } = await store();
    const moved = { ...entries, dateOfVisit: '2024-03-06', timeOfVisit: '10:00' };
    // No visit is stored for March 6, so there is nothing to ask about. The opened visit is passed
    // on as the one to replace: row 1 goes and row 2 is added.
    await submit('', { entries: moved, prePopulatePlanAVisitId: _id, lookedUp: null });
    expect(await visits()).toEqual([expect.objectContaining({ _id: 2, dateOfVisit: '2024-03-06' })]);
  });

  describe('a stored visit at another location', () => {
    // On agreement the visit at LOC9 is removed before the new one is stored, which leaves row 2.
    // Otherwise planning stops and row 1 stays.
    it.each([
      ['common.yes', [2], ['Warning', 'Printed Badge']],
      ['common.no', [1], ['Warning']],
    ])('is removed only if the user agrees: %s', async (answer, left, expected) => {
      const opened = await store({ locationOid: 'LOC9' });
      answers['Warning'] = answer;
      expect(await submit('14:30', { opened, lookedUp: opened })).toBe('refresh');
      expect([steps, (await visits()).map(({ _id }) => _id)]).toEqual([expected, left]);
    });

    it('is asked about only once', async () => {
      const opened = await store({ locationOid: 'LOC9' });
      // Without a result from the badge request the user stays on the form, but the old visit is
      // already removed. The second attempt no longer finds it by its id, so it skips the warning.
      result = undefined;
      expect(await submit('12:10', { opened })).toBe('stay');
      expect(await submit('12:10', { opened })).toBe('stay');
      expect(steps).toEqual(['Warning', 'pin outside', 'pin outside']);
    });
  });

  describe('if the visit cannot be stored', () => {
    beforeEach(() => {
      vi.spyOn(console, 'error').mockReturnValue();
      // An insert that yields no id makes storing fail, in the plain path as well as after a PIN
      // was issued.
      vi.spyOn(TestBed.inject(SqlService), 'insert').mockResolvedValue(undefined);
    });

    it('tells the user and stays on the form', async () => {
      expect(await submit('14:30')).toBe('stay');
      expect(steps).toEqual([expect.stringContaining('went wrong')]);
    });

    // At 12:10 the PIN is issued before the visit is stored. When storing fails, planning falls
    // back to an unsaved row with _id 0 and shows that, since the user may need the PIN at the
    // entrance.
    it('still shows the PIN', async () => {
      expect(await submit('12:10')).toBe('refresh');
      expect(steps).toEqual(['pin outside', '482913']);
    });
  });

  // Without an issued record planning returns before it stores the visit, so no row is left
  // behind.
  it('goes back if the issued PIN or badge cannot be kept', async () => {
    issued = undefined;
    expect([await submit('12:10'), await visits()]).toEqual(['back', []]);
  });
});
