/*
 * Drives the real editor page against fake services and a fake clock, and checks which requests
 * and moves result. `open` builds the page with a complete draft and hands back its element, the
 * draft and a `save` function; a test then sets the next answer or the time, saves, and compares
 * the recorded steps. The cases cover where "Back" leads after a failed save, and until when an
 * appointment can still be saved. `fake` and `backKey` are shared variables that `open` replaces,
 * so it has to run first in each test.
 */
import { TestBed } from '@angular/core/testing';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakeBackKey, Fakes, fakes } from '../../../testing/fakes';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { BackKey } from '../../platform/back-key';
import { invitee } from '../invitee';
import { AppointmentArrival, AppointmentDraft } from './appointment-draft';
import { CreateAppointmentPage } from './create-appointment.page';

describe('The editor for appointments', () => {
  let fake: Fakes;
  let backKey: ReturnType<typeof fakeBackKey>;

  /** Opens the editor on January 8, and fills in what an appointment needs. */
  async function open(arrival?: AppointmentArrival) {
    // Just `Date` is faked. Timers stay real, so `whenStable` can still settle. Months count from
    // 0, so this is January 8 at 10:00.
    vi.useFakeTimers({ now: new Date(2025, 0, 8, 10), toFake: ['Date'] });
    backKey = fakeBackKey();
    fake = fakes('/create-appointment', arrival);
    // `startTime` and `endTime` are declared further down. That works because `open` runs inside
    // the tests, after the whole `describe` body has been executed.
    fake.answers = [answered({ AppointmentDetails: { startTime, endTime, recurring: false } })];
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: IonRouterOutlet, useValue: {} },
        { provide: BackKey, useValue: backKey },
        ...fake.providers,
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', buyerOid: 'BUY1', customerOid: 'CUS1' });
    const fixture = TestBed.createComponent(CreateAppointmentPage);
    await fixture.whenStable();
    // The page provides its own `AppointmentDraft`, so the instance in use has to be taken from
    // the page's injector and not from `TestBed`.
    const draft = fixture.debugElement.injector.get(AppointmentDraft);
    draft.entries.update((entries) => ({ ...entries, subject: 'Trial', description: 'Two boxes' }));
    draft.invitedStaffs.set([invitee({}, 'BUY1', 'Northfield')]);
    draft.invitedReps.set([invitee({}, 'VR1', 'Cobalt')]);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const save = async () => {
      // Drops what opening the page or an earlier save recorded, so that the result holds the
      // steps of this save alone.
      fake.steps.length = 0;
      page.querySelector('form')!.requestSubmit();
      await fixture.whenStable();
      // A step may be an array with its details behind the name. Keeping the first element lets
      // the tests compare names without the payload.
      return fake.steps.map((step) => (Array.isArray(step) ? (step[0] as string) : step));
    };
    return { page, draft, save };
  }
  const request = 'post services/rest/secure/buyer/saveAppointment';
  const list = '/provider-menu/appointments/1';
  const thatDay = { startDate: '01/08/2025', endDate: '01/08/2025', isAllAppointment: 'false', searchString: '' };

  it.each<[string, AppointmentArrival | undefined]>([
    ['the menu', undefined],
    ['the requests', { isBack: true, returnUrl: '/provider-menu/manage-appointments/1' }],
  ])('leads back to the appointments of the day if the answer was lost, opened from %s', async (_, arrival) => {
    const { page, save } = await open(arrival);
    // Before saving, the toolbar and the key handler exist just for the arrival with `isBack`.
    // Once the answer is lost, both must work for the menu case too.
    expect([!!page.querySelector('app-back-toolbar'), !!backKey.onPress]).toEqual([!!arrival, !!arrival]);
    fake.answers = [{ end: 'lost' }];
    expect(await save()).toEqual([request]);
    page.querySelector<HTMLElement>('app-back-toolbar ion-button')!.click();
    backKey.onPress!();
    // The lost answer overrides the `returnUrl` of the second case: both ways back lead to the
    // list, searched for January 8. Two equal moves are expected, one from the toolbar and one
    // from the key.
    const move = [`back ${list}`, { searchAppointment: thatDay }];
    expect(fake.steps.slice(1)).toEqual([move, move]);
  });

  it.each(['reported', 'offline'] as const)('leads back to the same rows if nothing was saved: %s', async (end) => {
    const { page, save } = await open({ isBack: true, returnUrl: list });
    fake.answers = [{ end }];
    // Neither of these ends leaves any doubt about the save, so the page goes back to its
    // `returnUrl` with a plain refresh instead of a search.
    await save();
    page.querySelector<HTMLElement>('app-back-toolbar ion-button')!.click();
    backKey.onPress!();
    const move = [`back ${list}`, { isRefresh: true }];
    expect(fake.steps.slice(1)).toEqual([move, move]);
  });

  const [startTime, endTime] = ['2025-01-08 14:00:00', '2025-01-08 15:00:00'];
  const occurrence = { formType: 'edit', startDate: startTime, endDate: endTime } as const;
  it.each<[string, AppointmentArrival | undefined, boolean]>([
    ['a new appointment', undefined, false],
    ['a request', { ...occurrence, actionEditType: 'manageAppointment', apptReqOids: 'REQ1' }, false],
    ['a stored appointment', { ...occurrence, actionEditType: 'oneTime', appointmentOid: 'APT1' }, true],
  ])('after midnight, saves %s for the day before only if it is stored already', async (_, arrival, isSaved) => {
    const { draft, save } = await open(arrival);
    // It is now 9:00 on January 9, and the appointment ended at 15:00 the day before.
    vi.setSystemTime(new Date(2025, 0, 9, 9));
    expect(await save()).toContainEqual(isSaved ? request : expect.stringContaining('Please edit the start date'));
    // With the new start day the appointment is no longer over, so all three cases reach the
    // request.
    draft.chooseStartDay('2025-01-09');
    expect((await save())[0]).toBe(request);
  });

  // The keys are also the first column of the table below, where they complete the test names.
  const choose: Record<string, (draft: AppointmentDraft) => void> = {
    'for this morning': () => undefined,
    'until two at night': (draft) => {
      // The end time is picked last, because `startAt` and `endOn` both choose a new end time for
      // the schedule they return.
      draft.chooseStartTime('22:00');
      draft.chooseEndDay('2025-01-09');
      draft.chooseEndTime('02:00');
    },
    'for every day from today on': (draft) => {
      const daily = { freqStr: 'DAILY', intervalStr: '1', byMonthDayStr: '', byDay: '', byDayNumberStr: '' } as const;
      draft.repeat({ ...daily, untilStr: '2025-03-31' }, '2025-01-08');
    },
  };
  // The limit is the end of the appointment, with that minute included: at 10:00 the first choice
  // is 10:00 to 10:15, so 10:15 passes and 10:16 does not. A series passes for the whole of its
  // first day, whatever its hours.
  it.each([
    ['for this morning', '2025-01-08T10:15', true],
    ['for this morning', '2025-01-08T10:16', false],
    ['until two at night', '2025-01-09T02:00', true],
    ['until two at night', '2025-01-09T02:01', false],
    ['for every day from today on', '2025-01-08T23:59', true],
    ['for every day from today on', '2025-01-09T00:00', false],
  ])('saves a new appointment %s at %s: %s', async (when, now, isSaved) => {
    const { draft, save } = await open();
    choose[when]!(draft);
    vi.setSystemTime(new Date(now));
    expect((await save())[0] === request).toBe(isSaved);
  });
});
