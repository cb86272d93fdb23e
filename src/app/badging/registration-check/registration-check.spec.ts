/*
 * Drives the registration check through its public method with fake timers and a scripted server.
 * Each HTTP call takes the next entry from `answers` and logs its address and headers in `sent`,
 * while alerts end up in `told` and the open progress window in `modal`. A test therefore sets
 * `answers` first, starts the check, and then moves the clock to the poll or pause it wants to
 * observe. Where the outcome matters, it is read from a spy, which tells a check that is still
 * pending from one that resolved with undefined.
 */
import { TestBed } from '@angular/core/testing';
import { stayAt } from '../../../testing/fakes';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { EventsService } from '../../core/events/events.service';
import { CallResult, HttpService } from '../../core/http/http.service';
import { patience } from '../../core/http/service-call';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CommonProvider } from '../../session/common-provider';
import { RtcPrevalidationRequest } from './registration';
import { RegistrationCheck } from './registration-check';
import { RtcProgress } from './rtc-progress';

const request: RtcPrevalidationRequest = {
  origin: 'MOBILE_PLAN_A_VISIT',
  userOid: 'REP1001',
  emailId: 'jordan',
  proposedTime: '2024/03/05 14:07:00',
  locationOid: 'LOC1',
  departmentOid: 'DEP1',
};
const startedAt = Date.parse('2024-03-05T12:00:00Z');
/**
 * Wraps a body the way the HTTP service reports a successful call, so the code under test can
 * branch on `end`.
 */
const answered = (value: object): CallResult<object> => ({ end: 'answered', value });
const refused = (longMessage: string): CallResult<object> => ({
  end: 'refused',
  failure: { errorCode: '1', longMessage, shortMessage: '' },
});
/**
 * The department flag is absent, so this answer leads to the question and the update. COR1 must
 * come back later as a request header.
 */
const unregistered = answered({ repOid: 'VR1', registeredLocation: true, 'correlation-id': 'COR1' });
const change = answered({ eventId: 'EVT1' });
/**
 * Builds one poll answer. The id is the one the next poll has to use, and each task gets the same
 * string as its name and its status.
 */
const job = (status: string, id = 'EVT1', ...tasks: string[]) =>
  answered({ id, status, tasks: tasks.map((task) => ({ taskName: task, status: task })) });

describe('RegistrationCheck', () => {
  let answers: CallResult<object>[];
  let sent: string[];
  let told: string[];
  let timeouts: number[];
  // The reply to the question: true continues, false declines, and undefined stands for a question
  // that ended without a choice.
  let wantsUpdate: boolean | undefined;
  let url: string;
  let modal: { inputs: { progress: RtcProgress; retryAttempt: number }; isOpen: boolean; ok: () => void } | undefined;

  beforeEach(() => {
    vi.useFakeTimers({ now: startedAt });
    sent = [];
    told = [];
    timeouts = [];
    wantsUpdate = true;
    url = '/create-visit';
    modal = undefined;
    const tell = (text: string) => Promise.resolve(void told.push(text));
    // The `url` taken from the entry is the endpoint and hides the outer `url`, which is the page
    // the user is on. If a test supplies too few answers, `shift()` yields undefined and the code
    // under test fails on reading `end`.
    const call = (entry: HttpServiceConfig) => {
      const { url, appendRequestHeaders } = entry;
      timeouts.push(patience(entry));
      sent.push([url, ...Object.values(appendRequestHeaders ?? {})].join(' '));
      return Promise.resolve(answers.shift());
    };
    // Mimics a window that stays open until `ok()` runs. The promise callback runs synchronously,
    // so `ok` is already the real closing function when the object is returned. Closing twice is
    // harmless, because a promise settles only once; a sign-out during polling does exactly that.
    const openBlockingModal = (_: unknown, inputs: { progress: RtcProgress; retryAttempt: number }) => {
      const opened = { inputs, isOpen: true, ok: () => undefined as void };
      const closed = new Promise<void>((resolve) => {
        opened.ok = () => {
          opened.isOpen = false;
          resolve();
        };
      });
      modal = opened;
      return { closed, close: () => Promise.resolve(opened.ok()) };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: Arrivals, useValue: { stay: stayAt(() => url) } },
        { provide: Modals, useValue: { openBlockingModal } },
        { provide: Questions, useValue: { ask: () => Promise.resolve(wantsUpdate) } },
        { provide: UiHelperService, useValue: { showAlert: tell } },
        { provide: CommonProvider, useValue: { badgeDeniedAlert: tell } },
      ],
    });
    // This profile doesn't set `enableOnsiteRepRTC`, so these tests use the app's own texts and
    // not those from the server.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
  });

  // Starts a check without waiting for it. The spy has no calls while the check is pending, and
  // one call with the result afterwards.
  function check(changes: Partial<RtcPrevalidationRequest> = {}) {
    const result = vi.fn();
    void TestBed.inject(RegistrationCheck)
      .checkRtcPrevalidations({ ...request, ...changes }, 'CUS1')
      .then(result);
    return result;
  }
  // Lets pending promises run without moving the clock, so the check gets as far as its first real
  // wait.
  const settled = () => vi.advanceTimersByTimeAsync(0);

  it('lets a registered representative continue at once', async () => {
    answers = [answered({ registeredLocation: true, registeredDepartment: true, 'correlation-id': 'COR1' })];
    const result = check();
    await settled();
    expect(result).toHaveBeenCalledWith({ rtcTriggered: false, rtcCorrelationId: 'COR1' });
    expect(sent).toEqual(['badging/providers/CUS1/reps/validate']);
  });

  it("updates the registration, and follows the server's job until it is done", async () => {
    const isInModal = vi.fn();
    TestBed.inject(EventsService).subscribe('rtc:progressbarPopupPresent', isInModal);
    // Every answer names a new id, so the requests logged below prove that each poll uses the id
    // from the answer before it.
    const polls = [
      job('CREATED', 'EVT2'),
      job('CREATED', 'EVT3'),
      job('IN_PROGRESS', 'EVT4', 'SUCCESS', 'SUCCESS', 'IN_PROGRESS'),
      job('SUCCESS'),
    ];
    answers = [unregistered, change, ...polls, answered({})];
    const result = check();
    await settled();
    const { progress } = modal!.inputs;
    const seen = () => [progress.step(), progress.percentage()];
    // The first poll has already been answered here, but it doesn't move the bar, which still
    // shows the 25 from the start of the step. The second poll brings it to 27.
    expect(seen()).toEqual(['updateDocuments', 25]);
    await vi.advanceTimersByTimeAsync(3000);
    expect(seen()).toEqual(['updateDocuments', 27]);
    progress.tick();
    expect(seen()).toEqual(['updateDocuments', 27]);
    await vi.advanceTimersByTimeAsync(3000);
    progress.tick();
    expect(seen()).toEqual(['calcAlert', 66]);
    await vi.advanceTimersByTimeAsync(3000);
    expect(seen()).toEqual(['complianceCheckCompleted', 100]);
    expect([modal!.isOpen, isInModal.mock.calls]).toEqual([true, [[true]]]);

    // The window stays open for 250 ms at 100 percent, and the compliance request is sent only
    // after it has closed.
    await vi.advanceTimersByTimeAsync(250);
    expect(modal!.isOpen).toBe(false);
    expect(isInModal).toHaveBeenLastCalledWith('');
    expect(result).toHaveBeenCalledWith({ rtcTriggered: true, rtcCorrelationId: 'COR1', startedAt });
    expect(sent).toEqual([
      'badging/providers/CUS1/reps/validate',
      '/users/reps/VR1/change-event COR1',
      ...['EVT1', 'EVT2', 'EVT3', 'EVT4'].map((id) => `/callback/${id}`),
      'services/rest/secure/kiosk/checkCompliance COR1',
    ]);
  });

  it('follows a job that has no tasks yet', async () => {
    const running = answered({ id: 'EVT1', status: 'IN_PROGRESS', tasks: null });
    answers = [unregistered, change, running, running, job('SUCCESS')];
    const result = check({ origin: 'MOBILE_BADGING' });
    // Polls run at 0, 3000 and 6000 ms, and the pause on the full bar adds the last 250.
    await vi.advanceTimersByTimeAsync(6250);
    expect(result).toHaveBeenCalledWith({ rtcTriggered: true, rtcCorrelationId: 'COR1', startedAt });
  });

  it('skips the last check if the user only asks for their status', async () => {
    answers = [unregistered, change, job('SUCCESS')];
    const result = check({ origin: 'MOBILE_BADGING' });
    await vi.advanceTimersByTimeAsync(250);
    expect(result).toHaveBeenCalledWith({ rtcTriggered: true, rtcCorrelationId: 'COR1', startedAt });
  });

  it.each([
    ['declines', false],
    ['has been signed out meanwhile', undefined],
  ])('updates nothing if the user %s', async (_, reply) => {
    answers = [unregistered];
    wantsUpdate = reply;
    const result = check();
    await settled();
    expect(result).toHaveBeenCalledWith(undefined);
    expect([sent.length, modal]).toEqual([1, undefined]);
  });

  it('asks nothing if the user has left before the answer', async () => {
    answers = [unregistered];
    const result = check();
    // The address changes before the promise with the answer is handled, so the check finds the
    // user gone and never opens the question.
    url = '/supplier-menu/accounts';
    await settled();
    expect([result.mock.calls, modal]).toEqual([[[undefined]], undefined]);
  });

  it('closes the progress at once when the session ends, even while a request is running', async () => {
    // The change request gets a promise that never settles, so only the subscription to the
    // session end can close the window.
    answers = [unregistered, new Promise<never>(() => undefined) as never];
    check();
    await settled();
    expect(modal!.isOpen).toBe(true);
    TestBed.inject(LoginProfileService).endSession();
    expect(modal!.isOpen).toBe(false);
  });

  it.each([
    ['the check', [refused('No such place')]],
    ['the update', [unregistered, refused('No such place')]],
    ['its job', [unregistered, change, refused('No such place')]],
    ['the last check', [unregistered, change, job('SUCCESS'), refused('No such place')]],
  ])('shows a message if %s is refused, and closes the progress', async (_, given) => {
    answers = given;
    const result = check();
    // The last row needs these 250 ms, because its job succeeds and the full bar is shown before
    // the compliance request. In the first row no window ever opens, hence the fallback to false.
    await vi.advanceTimersByTimeAsync(250);
    expect([told, result.mock.calls, modal?.isOpen ?? false]).toEqual([['No such place'], [[undefined]], false]);
  });

  it.each<[string, CallResult<object>[]]>([
    ['an update without an answer', [{ end: 'reported' }]],
    ['a job that has failed', [change, job('ERROR')]],
    ['a job that is done in part', [change, job('PARTIAL_SUCCESS')]],
    ['a job in an unknown state', [change, job('PAUSED')]],
    ["a job that can't be read", [change, answered({ id: 'EVT1', status: 'IN_PROGRESS', tasks: [null] })]],
  ])('shows an error after %s until the user closes it', async (_, given) => {
    answers = [unregistered, ...given];
    const result = check();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(modal!.inputs.progress.step()).toBe('error');
    expect([modal!.isOpen, result.mock.calls]).toEqual([true, []]);
    modal!.ok();
    await settled();
    expect(result).toHaveBeenCalledWith(undefined);
  });

  // Twenty lost polls last from 0 to 57 s, and the answer at 60 s resets the count. The next loss
  // starts at 63 s, so the limit is reached at 123 s: after the 122 s of the first advance, but
  // within the 3 s of the second.
  it('keeps asking without a signal for up to a minute', async () => {
    const lost = Array<CallResult<object>>(20).fill({ end: 'offline' });
    answers = [unregistered, change, ...lost, job('IN_PROGRESS'), ...lost, { end: 'reported' }];
    check();
    await vi.advanceTimersByTimeAsync(21 * 3000 + 59_000);
    expect(modal!.inputs.progress.step()).not.toBe('error');
    await vi.advanceTimersByTimeAsync(3000);
    expect(modal!.inputs.progress.step()).toBe('error');
  });

  it('closes the progress and stops asking after a sign-out', async () => {
    answers = [unregistered, change, job('CREATED')];
    const result = check();
    await settled();
    TestBed.inject(LoginProfileService).endSession();
    await vi.advanceTimersByTimeAsync(3000);
    // The three requests are the validation, the change and one poll. After the wait the loop
    // notices the sign-out and sends no fourth.
    expect([modal!.isOpen, result.mock.calls, sent.length]).toEqual([false, [[undefined]], 3]);
  });

  it('waits no longer than 30 seconds for each answer', async () => {
    answers = [unregistered, change, job('SUCCESS'), answered({})];
    check();
    await vi.advanceTimersByTimeAsync(250);
    expect(timeouts).toEqual([30_000, 30_000, 30_000, 30_000]);
  });

  it('counts the attempts for one place until the user opens the page again', async () => {
    // Each attempt fails without an answer, so the update never succeeds and the counter isn't
    // reset in between. `ok()` closes the error display, so that no window is left open for the
    // next attempt.
    const attempt = async (changes = {}) => {
      answers = [unregistered, { end: 'reported' }];
      check(changes);
      await settled();
      modal!.ok();
      return modal!.inputs.retryAttempt;
    };
    expect([await attempt(), await attempt(), await attempt()]).toEqual([0, 1, 2]);
    expect(await attempt({ departmentOid: 'DEP2' })).toBe(0);
    expect(await attempt({ departmentOid: 'DEP2' })).toBe(1);
    TestBed.inject(RegistrationCheck).resetRtcRetryAttempt();
    expect(await attempt({ departmentOid: 'DEP2' })).toBe(0);
  });
});
