/*
 * Tests when a sign-in has to stop for the supervisor form and how that step ends. HTTP, modals
 * and analytics are faked and record their calls in `asked`, `opened` and `events`. A test sets
 * `answer` before it calls the service, and a form counts as open until the test calls `close`.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Modals } from '../../core/ui/overlays/modals';
import { SupervisorInfo } from './supervisor-info';
import { SupervisorService } from './supervisor.service';

const details = { firstName: 'Dana', lastName: 'Okafor', workPhone: '800-555-0120', email: 'dana@brightline.example' };
const answered = (value: object): CallResult<unknown> => ({ end: 'answered', value });
/**
 * With a `detail` this is a refusal that carries a message from the server, and the text of that
 * message decides whether the form opens.
 */
const refused = (detail?: string): CallResult<unknown> => ({
  end: 'refused',
  failure: new HttpFailure(400, '', '', '', { status: 400, detail }),
});

describe('SupervisorService', () => {
  let answer: CallResult<unknown>;
  let asked: unknown[];
  let opened: unknown[];
  let events: Record<string, object>;
  let close: () => void;
  let service: SupervisorService;

  beforeEach(() => {
    asked = [];
    opened = [];
    events = {};
    // Reads `answer` when it is called, so one test can go through several answers in turn.
    const call = ({ reqType, url }: HttpServiceConfig, request: object | string) => {
      asked.push([reqType, url, request]);
      return Promise.resolve(answer);
    };
    // Makes a fake that logs how a form was opened, and returns a promise that stays pending until
    // `close` is called. `close` belongs to the form opened last.
    const show = (how: string) => (_: unknown, inputs: object, cssClass?: string) => {
      opened.push([how, inputs, cssClass]);
      return new Promise<void>((resolve) => (close = resolve));
    };
    const modals = {
      // Reports no open modal, even while a form is showing, so the test for two forms can't rely
      // on this answer.
      isAnyOpen: () => false,
      open: show('closable'),
      // The blocking kind returns an object with a `closed` promise, while `open` returns the
      // promise itself.
      openBlockingModal: (...page: [unknown, object, string?]) => ({ closed: show('blocking')(...page) }),
    };
    // Keeps the last parameters for each event name. Both tracking methods share it, so the tests
    // don't tell which of them was used.
    const track = (name: string, parameters: object) => void (events[name] = parameters);
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: Modals, useValue: modals },
        { provide: AnalyticsService, useValue: { trackRequestEvent: track, trackSuccessEvent: track } },
      ],
    });
    service = TestBed.inject(SupervisorService);
  });

  it('reads and saves at the URL of the representative', async () => {
    answer = answered(details);
    await service.getSupervisorInfo('REP1');
    await service.saveSupervisorInfo(details, 'REP2');
    expect(asked).toEqual([
      ['get', '/users/REP1/supervisor', ''],
      ['post', '/users/REP2/supervisor', details],
    ]);
  });

  // A key that names the user is enough to skip the form, even if its value is null or the details
  // are missing. Failures other than a missing record don't open it either, since they don't show
  // that the details are missing.
  it.each<[string, CallResult<unknown>, string]>([
    ['a whole record', answered({ oid: '7', ...details }), 'next'],
    ['a record that names the user', answered({ ...details, userId: null }), 'next'],
    ['a record that names the user and nothing else', answered({ userOid: 'REP1' }), 'next'],
    ['a refusal for another reason', refused('Not now'), 'next'],
    ['a failure that the user has seen', { end: 'reported' }, 'next'],
    ['no signal', { end: 'offline' }, 'offline'],
    ['a sign-out', { end: 'signedOut' }, 'stop'],
  ])('opens no form after %s', async (_, answer_, end) => {
    answer = answer_;
    expect(await service.ensureSupervisorInfo('REP1', 'paidFlow')).toBe(end);
    expect(opened).toEqual([]);
  });

  // `details` has neither an `oid` nor a key that names the user, so it counts as never stored
  // although it is complete. The last entry adds one case for each of the four details, with that
  // one emptied.
  it.each<[string, CallResult<unknown>]>([
    ['no record', refused('Supervisor info not found for the user')],
    ['an empty answer', answered({ Status: 'Ok' })],
    ['a record that was never stored', answered(details)],
    ...Object.keys(details).map((name): [string, CallResult<unknown>] => [
      `a record without ${name}`,
      answered({ oid: '7', ...details, [name]: '' } satisfies SupervisorInfo),
    ]),
  ])('waits until the form is filled in after %s', async (_, answer_) => {
    answer = answer_;
    let end: string | undefined;
    const ended = service.ensureSupervisorInfo('REP1', 'unPaidFlow').then((how) => (end = how));
    // The form opens only after the faked request has answered, hence the wait.
    await vi.waitFor(() => expect(opened).toEqual([['blocking', { isFrom: 'unPaidFlow' }, undefined]]));
    // The sign-in is still held up here, and goes on only after `close`.
    expect(end).toBeUndefined();
    close();
    expect(await ended).toBe('next');
  });

  it('reports the result to analytics', async () => {
    // The empty `userId` still counts as naming the user, so no form opens and the call can end
    // without `close`. The first name alone is not enough for `hasSupervisorInfo`.
    answer = answered({ oid: '7', firstName: 'Dana', userId: '' });
    await service.ensureSupervisorInfo('REP1', 'paidFlow');
    // The body of this failure is empty, so the event falls back to 'NA' and 'ERROR'.
    answer = { end: 'refused', failure: new HttpFailure(400, 'Bad Request', '', '', {}) };
    await service.ensureSupervisorInfo('REP1', 'paidFlow');
    // Checks only the listed parameters; the events may hold more.
    expect(events).toMatchObject({
      Check_Supervisor_Info: { userOid: 'REP1', isFrom: 'paidFlow' },
      Check_Supervisor_Info_Success: {
        hasSupervisorInfo: false,
        hasFirstName: true,
        hasEmail: false,
        hasUserOidOrId: true,
      },
      Check_Supervisor_Info_Error: {
        error_detail: 'NA',
        error_status: 'ERROR',
        status: 400,
        statusText: 'Bad Request',
      },
    });
  });

  it('never opens two forms, and returns "stop" for the second', async () => {
    answer = refused('Supervisor info not found for the user');
    const first = service.showSupervisorInfoPopup('profile');
    // The first form is still open, so the sign-in step ends without a second one, although the
    // record is missing.
    expect(await service.ensureSupervisorInfo('REP1', 'paidFlow')).toBe('stop');
    expect(opened).toEqual([['closable', { isFrom: 'profile' }, 'supervisor-info-modal-class']]);
    close();
    await first;
    // Closing the first form makes room for another. Not awaited, because this one is never
    // closed; the check below needs it to open synchronously.
    void service.showSupervisorInfoPopup('profile');
    expect(opened).toHaveLength(2);
  });

  it('returns "stop" if the user signs out meanwhile', async () => {
    const ended = service.showSupervisorInfoPopup('paidFlow');
    // Empties the profile while the form is open, as a sign-out would. Closing the form then gives
    // 'stop' instead of 'next'.
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    close();
    expect(await ended).toBe('stop');
  });
});
