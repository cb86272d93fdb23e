/*
 * Checks how a phone is registered for push messages on the server and removed again at sign-out.
 * The real service and the real login profile run against fakes for the phone, the HTTP layer and
 * analytics. Calls on those fakes leave their trace in shared variables, which are set afresh
 * before each test: `steps` keeps the order, `registration` the last body sent and `events` the
 * analytics. A test changes the fakes or the signed-in user, calls the service, moves the faked
 * clock on where there is something to wait for, and then compares the trace.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, NEVER, Observable, of, Subject, throwError } from 'rxjs';
import { environment } from '../../environments/environment';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { HttpFailure } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Device } from '../platform/device';
import { PushMessages } from '../platform/push-messages';
import { PushRegistrationService } from './push-registration.service';

/**
 * Stands for a phone that doesn't answer: the promise neither resolves nor rejects, so only a time
 * limit in the caller can get past it.
 */
const never = () => new Promise<never>(() => undefined);

describe('PushRegistrationService', () => {
  // Ends with the token that the fake `token()` returns. Registration and removal use the same
  // address and differ only in the HTTP method.
  const address = `${environment.messageCenterBaseUri}/messagecenter/push-notification/userDevice/token-1`;
  /** Questions to the user, calls to the phone and requests to the server, in order. */
  let steps: string[];
  // Keyed by event name, so a second event of the same name would replace the first.
  let events: Record<string, object>;
  let registration: object;
  let answer: Observable<unknown>;
  let device: Pick<Device, 'os' | 'osName' | 'model'>;
  let isPermitted: boolean;
  let push: Pick<PushMessages, 'isPermitted' | 'requestPermission' | 'token' | 'unregister'>;
  let service: PushRegistrationService;

  // Changes the real profile, so a test can switch users while the service is still waiting for
  // something.
  const signIn = (userId: string, actorType: 'VREP' | 'BUYR' = 'VREP') =>
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId, actorType });
  const signOut = () => TestBed.inject(LoginProfileService).setLoginUserProfile({});

  beforeEach(() => {
    // Must come before the service starts any timer. Otherwise the tests would have to sit through
    // its real waits.
    vi.useFakeTimers();
    steps = [];
    events = {};
    // Completes without a value, like a request that succeeds with an empty body.
    answer = EMPTY;
    device = { os: 'ios', osName: 'iOS', model: 'iPhone17,1' };
    isPermitted = true;
    push = {
      // Reads the variable at the time of the call, so a test can still change it after this
      // setup. The same goes for `answer` in the HTTP fake.
      isPermitted: () => Promise.resolve(isPermitted),
      requestPermission: () => (steps.push('asked'), Promise.resolve(isPermitted)),
      token: () => Promise.resolve('token-1'),
      unregister: () => (steps.push('unregistered'), Promise.resolve()),
    };
    const http = {
      // The step is noted when the method is called, not when its result is subscribed to.
      putCall: (to: string, body: object) => (steps.push(`PUT ${to}`), (registration = body), answer),
      deleteCall: (to: string) => (steps.push(`DELETE ${to}`), answer),
    };
    const trackSuccessEvent = (name: string, parameters: object) => (events[name] = parameters);
    TestBed.configureTestingModule({
      providers: [
        { provide: PushMessages, useValue: push },
        { provide: HttpService, useValue: http },
        { provide: Device, useValue: device },
        { provide: AnalyticsService, useValue: { trackSuccessEvent } },
      ],
    });
    service = TestBed.inject(PushRegistrationService);
    signIn('ann@a.example');
  });

  it.each([
    ['VREP', 'VendorDashboard'],
    ['BUYR', 'BuyerDashboard'],
  ] as const)('registers the phone of a user of type %s', async (actorType, moduleName) => {
    signIn('ann@a.example', actorType);
    await service.registerDeviceToken();
    expect(steps).toEqual([`PUT ${address}`]);
    expect(registration).toEqual({
      moduleName,
      deviceModel: 'iPhone17,1',
      operatingSystem: 'iOS',
      userId: 'ann@a.example',
      applicationName: `SentrovaCredentialing-${environment.environmentCode}`,
      platform: 'GCM',
    });
  });

  // The second column is the user's answer to the question, not the permission held before it.
  // Android goes on to register even though `isPermitted` is false.
  it.each([
    ['ios', true, ['asked', `PUT ${address}`]],
    ['ios', false, ['asked']],
    ['android', false, [`PUT ${address}`]],
  ] as const)('asks for permission on an iPhone only: on %s, with %s as the answer', async (os, saysYes, expected) => {
    Object.assign(device, { os });
    isPermitted = false;
    // The default fake would answer with `isPermitted`, which is false here, so a user who agrees
    // needs an answer of its own.
    vi.spyOn(push, 'requestPermission').mockImplementation(() => (steps.push('asked'), Promise.resolve(saysYes)));
    await service.registerDeviceToken();
    expect(steps).toEqual(expected);
  });

  describe('while an iPhone has no push address yet', () => {
    const early = 'The operation couldn’t be completed. No APNS token specified before fetching FCM Token';

    // Two calls run at once and both fail. For the first two reasons they share a single retry,
    // which gives 2 + 1 = 3 requests for the token. Being offline leaves it at 2 + 0 = 2. As the
    // retry fails too, the full minute also shows that it isn't followed by another.
    it.each([
      [early, 1],
      ['Error Domain=com.google.fcm Code=0 "(null)"', 1],
      ['The Internet connection appears to be offline.', 0],
    ])('after "%s" tries %i times more', async (reason, more) => {
      const token = vi.spyOn(push, 'token').mockRejectedValue(new Error(reason));
      await Promise.all([service.registerDeviceToken(), service.registerDeviceToken()]);
      await vi.advanceTimersByTimeAsync(60_000);
      expect(token).toHaveBeenCalledTimes(2 + more);
    });

    it.each([
      ['nobody', signOut, undefined],
      ['the next user', () => (signOut(), signIn('bob@b.example')), 'bob@b.example'],
    ])('registers %s after a sign-out', async (_, change, userId) => {
      // Only the first request fails. The retry gets "token-1" from the original fake.
      vi.spyOn(push, 'token').mockRejectedValueOnce(new Error(early));
      await service.registerDeviceToken();
      change();
      registration = {};
      // Long enough for the retry, which has to use whoever is signed in by then and not the user
      // who started the registration.
      await vi.advanceTimersByTimeAsync(15_000);
      expect(registration).toEqual(userId ? expect.objectContaining({ userId }) : {});
    });
  });

  it('does not register a user who signs out before the token arrives', async () => {
    const registered = service.registerDeviceToken();
    // Runs before the promise of the token can resolve, so the service has to look at the user
    // again after waiting for it.
    signOut();
    await registered;
    expect(steps).toEqual([]);
  });

  describe('at sign-out', () => {
    it('removes the phone, and registers it for no user until that is done', async () => {
      // Deliberately not awaited: the registration on the next line has to find the removal still
      // under way, and adds no PUT to the steps.
      const withdrawn = service.deleteDevieToken();
      await service.registerDeviceToken();
      await withdrawn;
      expect(steps).toEqual(['unregistered', `DELETE ${address}`]);

      // The user is still signed in, so the same call works again once the removal is finished.
      await service.registerDeviceToken();
      expect(steps.at(-1)).toBe(`PUT ${address}`);
    });

    it('waits for the request, which may have to renew the access token first', async () => {
      // Stays open until `complete()` is called, so the test decides when the server has answered.
      const request = new Subject<unknown>();
      answer = request;
      const withdrawn = vi.fn();
      void service.deleteDevieToken().then(withdrawn);
      await vi.advanceTimersByTimeAsync(1000);
      expect(withdrawn).not.toHaveBeenCalled();
      request.complete();
      // Moves no time on, but lets the pending promise callbacks run.
      await vi.advanceTimersByTimeAsync(0);
      expect(withdrawn).toHaveBeenCalled();
    });

    // Without a token there is no address to delete, and the phone isn't unregistered either, so
    // no steps are expected. With a token, the DELETE is sent even if unregistering hangs or
    // fails. The replaced `unregister` notes no step, which is why "unregistered" is missing from
    // the last two rows.
    it.each<[string, Partial<PushMessages>, Observable<unknown>, string[]]>([
      ['a token that does not come', { token: never }, EMPTY, []],
      ['no token', { token: () => Promise.reject(new Error('None')) }, EMPTY, []],
      ['a phone without a signal', { unregister: never }, NEVER, [`DELETE ${address}`]],
      ['failures', { unregister: () => Promise.reject(new Error('No')) }, throwError(() => '?'), [`DELETE ${address}`]],
    ])('is not held up by %s', async (_, broken, said, expected) => {
      // Changes the object that was already provided, so the existing service sees the new
      // behaviour.
      Object.assign(push, broken);
      answer = said;
      const withdrawn = vi.fn();
      void service.deleteDevieToken().then(withdrawn);
      // Upper limit for the whole removal, even when both the phone and the server stay silent.
      await vi.advanceTimersByTimeAsync(6000);
      expect(withdrawn).toHaveBeenCalledOnce();
      expect(steps).toEqual(expected);
    });
  });

  it('keeps the token out of analytics', async () => {
    // The token can come back inside a nested answer, as here, or in the middle of an error text,
    // as below: "No device token-1" has to become "No device NA".
    answer = of({ device: { token: 'token-1' } });
    await service.registerDeviceToken();
    answer = throwError(() => new HttpFailure(400, '', '', '', { detail: 'No device token-1' }));
    await service.deleteDevieToken();
    // Compares the whole record, so an additional event would fail the test too. The failure also
    // arrives through `trackSuccessEvent`, the only method that the analytics fake has.
    expect(events).toEqual({
      Save_FCM_Token_Success: { device: { token: 'NA' } },
      DELETE_FCM_Token_Error: { error_detail: 'No device NA', name: 'HttpErrorResponse', status: 400, statusText: '' },
    });
  });
});
