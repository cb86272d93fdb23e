/*
 * Runs the editor's draft against faked server answers, with the clock starting at 10:07 on 6
 * January 2025 in Chicago. A case sets the answer with `reply`, opens the draft with the record
 * that another page would hand over, and makes the user's choices. It then reads `payload()`,
 * which is what would be sent on saving, or the signals that the editor shows. The requests are
 * read back from the fake's steps.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes } from '../../../testing/fakes';
import { LocationSummary } from '../../badging/places/facilities';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StoredAppointment } from '../appointment-records';
import { invitee } from '../invitee';
import { RecurringAppointmentVO } from '../recurrence';
import { AppointmentArrival, AppointmentDraft } from './appointment-draft';

const sam = { userId: 'sam', buyerOid: 'BUY1', customerOid: 'CUS1', firstName: 'Sam', companyName: 'Northfield' };
const robin = { firstName: 'Robin', lastName: 'Vale', userId: 'robin', actorTypeCode: 'BUYR' };
const priya = { firstName: 'Priya', lastName: 'Nair', userId: 'priya', actorTypeCode: 'VREP' };
/**
 * The flags mix booleans and texts on purpose, as both forms have to be understood. The owner and
 * only invited buyer is BUY2, not the user BUY1, so a payload shows whether the user was added.
 */
const stored: StoredAppointment = {
  AppointmentDetails: {
    recurring: 'false',
    customerOid: 'CUS1',
    buyerOid: 'BUY2',
    timeZone: 'TZ020',
    locationOid: 'LOC1',
    locationName: 'North',
    departmentOid: 'DEP1',
    departmentName: 'Cardiology',
    startTime: '2025-01-08 14:10:00',
    endTime: '2025-01-08 15:00:00',
    subject: 'Trial',
    description: 'Two boxes',
    syncCalendar: true,
    sendEmail: 'false',
    invitedBuyerList: [{ ...robin, buyerOid: 'BUY2', companyName: 'Northfield' }],
    invitedRepList: [{ ...priya, vendorRepOid: 'VR1', legalName: 'Cobalt', bcDocAlertStatus: 'PASS' }],
  },
};
/**
 * An occurrence runs past midnight, from 14:10 to 00:30, and so lasts 10 hours and 20 minutes.
 */
const series: StoredAppointment = {
  AppointmentDetails: { ...stored.AppointmentDetails, recurring: true, endTime: '2025-01-09 00:30:00' },
  RecurrenceDetails: { oid: 'RUL1', freq: 'DAILY', interval: 2, until: '2025-03-01 00:00:00', byMonthDay: 0 },
};
const rule: RecurringAppointmentVO = {
  freqStr: 'DAILY',
  intervalStr: '2',
  untilStr: '2025-03-01',
  byMonthDayStr: '',
  byDay: '',
  byDayNumberStr: '',
};
const details = 'get services/rest/secure/buyer/getAppointmentDetails';
/**
 * A later occurrence than the stored first one of 8 January, so the tests can tell whose times
 * were taken.
 */
const occurrence: AppointmentArrival = {
  appointmentOid: 'APT1-5',
  parentOid: 'APT1',
  isRecurring: 'true',
  startDate: '2025-01-20 14:10:00',
  endDate: '2025-01-21 00:30:00',
};

describe('The appointment in the editor', () => {
  let fake: Fakes;
  let draft: AppointmentDraft;
  const reply = (stored: object) => (fake.answers = [answered(stored)]);
  /** The requests, without those for the lists of locations and departments. */
  const asked = () => fake.steps.filter((step) => /Details|manage/.test(String(step)));

  // The zone and the clock must be set before the draft is injected, because its first choices are
  // made from the current time. Only Date is faked, so real timers still run while a test awaits.
  beforeEach(() => {
    vi.stubEnv('TZ', 'America/Chicago');
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 0, 6, 10, 7) });
    fake = fakes();
    reply(stored);
    TestBed.configureTestingModule({ providers: [AppointmentDraft, ...fake.providers] });
    TestBed.inject(LoginProfileService).setLoginUserProfile(sam);
    draft = TestBed.inject(AppointmentDraft);
  });

  it('starts at the next quarter of an hour, and includes the user who makes it', async () => {
    await draft.open(undefined);
    draft.entries.update((entries) => ({ ...entries, subject: 'Trial', description: 'Two boxes' }));
    draft.invitedReps.set([invitee(priya, 'VR1'), invitee({}, 'VR2')]);
    // The user takes part even if they have removed themselves from the invited staff.
    draft.invitedStaffs.set([invitee(robin, 'BUY2')]);
    // A new appointment has nothing stored, so opening it asks for no details.
    expect(asked()).toEqual([]);
    expect(draft.payload()).toEqual({
      AppointmentVO: {
        customerOid: 'CUS1',
        buyerOid: 'BUY1',
        subject: 'Trial',
        description: 'Two boxes',
        startTimeStr: '2025-01-06 10:15:00',
        endTimeStr: '2025-01-06 10:30:00',
        timeZone: 'TZ003',
        sendEmail: 'true',
        syncCalendar: 'true',
        recurring: 'false',
        requestOid: '',
      },
      RecurrencePropertiesVO: [],
      aptRepOids: 'VR1,VR2',
      aptBuyerOids: 'BUY1,BUY2',
    });
    // The next one doesn't include the guests of this one.
    await draft.open({ isBack: true });
    // Without a `formType` the draft opens for a new appointment again, and the staff list is back
    // to the user alone.
    expect(draft.payload()).toMatchObject({ aptRepOids: '', aptBuyerOids: 'BUY1' });
  });

  // At 10:07 in Chicago it is 11:07 in New York, so the proposed 10:15 has passed and becomes
  // 11:15. In Los Angeles it is 08:07: 10:15 is still ahead and stays, while the list of times
  // begins at 08:15. A location without a zone description falls back to the phone's clock.
  it.each([
    ['New York', '10:07', '2025-01-06 11:15', '11:15'],
    ['Los Angeles', '10:07', '2025-01-06 10:15', '08:15'],
    // It is already the next day there.
    ['New York', '23:20', '2025-01-07 00:30', '00:30'],
    ['Nowhere', '10:07', '2025-01-06 10:15', '10:15'],
  ])('is proposed by the clock of %s when the phone shows %s', async (name, time, start, firstTime) => {
    // A time without an offset is read in the stubbed zone. It is set before `open`, which
    // proposes a start from it.
    vi.setSystemTime(`2025-01-06T${time}`);
    const timeZoneGMTDescription = name === 'Nowhere' ? '' : `America/${name.replace(' ', '_')}`;
    const location = { oid: 'LOC2', id: name, timeZoneGMTDescription } as LocationSummary;
    // The location has to be in the loaded list too, since `now()` looks up its zone there by oid.
    reply([location]);
    await draft.open(undefined);
    draft.chooseLocation(location);
    const { startDay, startTime } = draft.choices().schedule;
    expect([`${startDay} ${startTime}`, draft.startTimes()[0]]).toEqual([start, firstTime]);
  });

  it('can become a series, and then a single appointment again', async () => {
    await draft.open({ returnUrl: '/appointments', isBack: true });
    // A single appointment that becomes a series gets the day's first start time, so the hour is
    // chosen afterwards. From 23:45 the end falls on midnight, which belongs to the next day.
    draft.repeat(rule, '2025-01-08');
    draft.chooseStartTime('23:45');
    expect([draft.hasDays(), draft.summary()]).toEqual([
      false,
      'Every 2 days, Starts on Jan 8, 2025, Until Mar 1, 2025',
    ]);
    // An arrival record without a request leaves `requestOid` undefined, whereas opening with no
    // record at all gives an empty text.
    expect(draft.payload()).toMatchObject({
      AppointmentVO: {
        startTimeStr: '2025-01-08 23:45:00',
        endTimeStr: '2025-01-09 00:00:00',
        recurring: 'true',
        requestOid: undefined,
      },
      RecurrencePropertiesVO: { ...rule, untilStr: '2025-03-01 00:00:00' },
    });
    // It is a series already, so a new first day leaves 23:45 alone. Ending the repetition chooses
    // the day anew, which brings back the first start time, 10:15.
    draft.repeat(rule, '2025-01-06');
    expect(draft.choices().schedule).toMatchObject({ startDay: '2025-01-06', startTime: '23:45' });
    draft.repeatNoMore();
    expect(draft.choices().schedule).toMatchObject({ startDay: '2025-01-06', startTime: '10:15', endTime: '10:30' });
    expect(draft.payload().RecurrencePropertiesVO).toEqual([]);
  });

  it('is saved as it was stored, except for what the user changes', async () => {
    // With the scope "oneTime" the stored times are used, and 14:10 stays although it is not on a
    // quarter of an hour. The user isn't added to the invited staff.
    await draft.open({ formType: 'edit', appointmentOid: 'APT1', isRecurring: false, actionEditType: 'oneTime' });
    expect(asked()).toEqual([[details, { appointmentOid: 'APT1', isRecurring: false }]]);
    const { recurring, startTime, endTime, ...kept } = stored.AppointmentDetails;
    const { subject, description, locationOid, departmentOid, timeZone } = kept;
    expect(draft.payload()).toMatchObject({
      AppointmentVO: {
        subject,
        description,
        locationOid,
        departmentOid,
        timeZone,
        recurring,
        startTimeStr: startTime,
        endTimeStr: endTime,
        sendEmail: 'false',
        syncCalendar: 'true',
        actionType: 'oneTime',
        oid: 'APT1',
      },
      aptRepOids: 'VR1',
      aptBuyerOids: 'BUY2',
      instanceDate: startTime,
    });
    // The zone comes from the new location and replaces the stored TZ020. The start isn't checked
    // against the clock there, as this is done only for a new appointment.
    const lake = { oid: 'LOC2', id: 'Lake', timeZoneGMTSubDescription: 'Pacific Standard Time' } as LocationSummary;
    draft.chooseLocation(lake);
    expect(draft.payload().AppointmentVO).toMatchObject({ locationOid: 'LOC2', timeZone: 'TZ001' });
  });

  // For "future" the rule sets the days, so the draft keeps only the hour of the end. As 00:30
  // lies before 14:10, the payload still has to put it on 21 January.
  it.each([
    ['thisInstance', true, '2025-01-21 00:30:00'],
    ['future', false, '2025-01-21 00:30:00'],
  ] as const)('starts a change to "%s" at the chosen occurrence', async (scope, hasDays, endTimeStr) => {
    reply(series);
    const expected = {
      AppointmentVO: { startTimeStr: '2025-01-20 14:10:00', endTimeStr, actionType: scope, oid: 'APT1' },
      instanceDate: '2025-01-20 14:10:00',
    };
    await draft.open({ ...occurrence, formType: 'edit', actionEditType: scope });
    // The details are requested for the occurrence along with its series, but the change is saved
    // under the oid of the series.
    expect(asked()).toEqual([[details, { appointmentOid: 'APT1-5', isRecurring: 'true', parentOid: 'APT1' }]]);
    expect(draft.hasDays()).toBe(hasDays);
    expect(draft.payload()).toMatchObject(expected);

    // The result is the same if the user views the appointment first.
    await draft.open({ ...occurrence, formType: 'view' });
    // A view has no scope, so it shows the stored first occurrence. `edit` then takes the times
    // from the arrival record.
    expect(draft.choices().schedule.startDay).toBe('2025-01-08');
    draft.edit(scope);
    expect(draft.payload()).toMatchObject(expected);
  });

  it("can be made from a representative's request", async () => {
    // These times have no seconds, unlike stored ones, and the payload must add them. They also
    // win over the 14:10 in the answer, because the scope isn't "oneTime".
    const times = { startDate: '2025-01-10 08:00', endDate: '2025-01-10 09:00' };
    await draft.open({ formType: 'edit', actionEditType: 'manageAppointment', apptReqOids: 'REQ1', ...times });
    const decision = { apptReqOids: 'REQ1', apptStatus: 'EDIT', managedBy: 'BUY1' };
    // Loading a request also sends the decision to edit it, in the same call.
    expect(asked()).toEqual([['post services/rest/secure/buyer/manageAppointmentRequests', decision]]);
    expect(draft.payload().AppointmentVO).toMatchObject({
      requestOid: 'REQ1',
      actionType: 'manageAppointment',
      oid: undefined,
      startTimeStr: '2025-01-10 08:00:00',
      endTimeStr: '2025-01-10 09:00:00',
    });
  });

  // The columns are the old start and end, the day or hour chosen, and the expected start and end.
  // An appointment from 10:00 to 11:30 that is moved to today would have begun already at 10:07,
  // so it starts at 10:15 and ends 90 minutes later, at 11:45. The last row shows that length is
  // counted by the clock: 22:00 to 04:00 stays so, though the first night is an hour shorter.
  it.each([
    ['to another day', '01-08 14:10', '01-08 15:40', '01-20', '01-20 14:10', '01-20 15:40'],
    ['to an hour of today that is left', '01-08 10:10', '01-08 11:40', '01-06', '01-06 10:10', '01-06 11:40'],
    ['to today, after its hour', '01-08 10:00', '01-08 11:30', '01-06', '01-06 10:15', '01-06 11:45'],
    ['to another hour', '01-08 13:00', '01-08 14:30', '15:30', '01-08 15:30', '01-08 17:00'],
    ['away from midnight', '01-08 22:30', '01-09 00:30', '22:00', '01-08 22:00', '01-09 00:00'],
    // The clocks skip an hour in the first of these nights, but not in the second.
    ['to a longer night', '03-08 22:00', '03-09 04:00', '03-10', '03-10 22:00', '03-11 04:00'],
  ])('keeps its length when it is moved %s', async (_, start, end, moved, newStart, newEnd) => {
    // The scope "manageAppointment" makes the draft use the times of the arrival record, so the
    // rows can share one stored answer.
    const times = { startDate: `2025-${start}:00`, endDate: `2025-${end}:00` };
    await draft.open({ formType: 'edit', apptReqOids: 'REQ1', actionEditType: 'manageAppointment', ...times });
    // A colon marks an hour; without one, the text is a day.
    if (moved.includes(':')) draft.chooseStartTime(moved);
    else draft.chooseStartDay(`2025-${moved}`);
    const { startTimeStr, endTimeStr } = draft.payload().AppointmentVO;
    expect([startTimeStr, endTimeStr]).toEqual([`2025-${newStart}:00`, `2025-${newEnd}:00`]);
  });

  it('is saved without a last day if the series has none', async () => {
    // A missing last day must become an empty text, without the midnight that is otherwise
    // appended to the day.
    reply({ ...series, RecurrenceDetails: { ...series.RecurrenceDetails, until: null } });
    await draft.open({ ...occurrence, formType: 'edit', actionEditType: 'future' });
    expect(draft.payload().RecurrencePropertiesVO).toMatchObject({ untilStr: '' });
  });

  it.each(['thisInstance', 'future'] as const)('keeps its length when %s begins earlier', async (scope) => {
    reply(series);
    await draft.open({ ...occurrence, formType: 'edit', actionEditType: scope });
    // The end moves along by 10 hours and 20 minutes, from 00:30 on the next day to 19:20 on the
    // same day.
    draft.chooseStartTime('09:00');
    const { startTimeStr, endTimeStr } = draft.payload().AppointmentVO;
    expect([startTimeStr, endTimeStr]).toEqual(['2025-01-20 09:00:00', '2025-01-20 19:20:00']);
  });

  // An incomplete answer counts as a failed load and doesn't reach the entries. The arrival's own
  // dates can't stand in for a missing start or end.
  it.each([
    ['anything', {}],
    ['its rule', { AppointmentDetails: series.AppointmentDetails }],
    ['a start', { AppointmentDetails: { ...stored.AppointmentDetails, startTime: null } }],
    ['an end', { AppointmentDetails: { ...stored.AppointmentDetails, endTime: null } }],
  ])('fails to load if the answer comes without %s, and can be loaded again', async (_, incomplete) => {
    reply(incomplete);
    await draft.open({ ...occurrence, formType: 'view' });
    expect(draft.status()).toBe('failed');
    reply(series);
    // `load` uses the arrival record that `open` has kept, so a retry needs no arguments.
    await draft.load();
    expect([draft.status(), draft.entries().subject]).toEqual(['ready', 'Trial']);
  });
});
