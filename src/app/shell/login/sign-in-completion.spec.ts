import { TestBed } from '@angular/core/testing';
import type { AlertButton, AlertOptions } from '@ionic/angular';
import { RecentLocations } from '../../badging/places/recent-locations';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallFailure } from '../../core/http/failures';
import { CallEnd, CallResult, HttpService } from '../../core/http/http.service';
import { Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { CommonProvider } from '../../session/common-provider';
import { PushRegistrationService } from '../../session/push-registration.service';
import { UnlockResult, UnlockService } from '../unlock.service';
import { SignIn, SignInCompletion } from './sign-in-completion';

type Answer = CallEnd | object;

describe('the completion of a sign-in', () => {
  /** The answers, by a part of the address. Other requests get an empty answer. */
  let answers: Record<string, Answer>;
  let asked: string[];
  let unlocked: UnlockResult;
  let opened: unknown[];
  let alert: AlertOptions;
  let storage: StorageService;
  let profiles: LoginProfileService;

  const jordan: Partial<UserProfile> = { userId: 'jordan', oid: 'REP1', actorType: 'VREP', paidUser: true };
  const signIn: SignIn = {
    userId: 'jordan',
    fromSignUp: false,
    biometric: false,
    forceIntro: false,
    forceUpdate: false,
  };

  beforeEach(async () => {
    answers = { getUserProfile: jordan, 'terms-policy': { tosAcknowledged: true, gppAcknowledged: true } };
    asked = [];
    opened = [];
    unlocked = 'passed';
    const call = ({ url }: HttpServiceConfig): Promise<CallResult<object>> => {
      const part = Object.keys(answers).find((part) => url.includes(part));
      const answer = part === undefined ? {} : answers[part]!;
      asked.push(url);
      if (typeof answer === 'object') return Promise.resolve({ end: 'answered', value: answer });
      return Promise.resolve(
        answer === 'refused' ? { end: answer, failure: '' } : ({ end: answer } as CallResult<object>),
      );
    };
    const invokeService: HttpService['invokeService'] = async (entry, _, onSuccess, onError) => {
      const result = await call(entry);
      if (result.end === 'answered') onSuccess?.(result.value as never);
      if (result.end === 'refused') onError?.({ errorCode: 'X', longMessage: 'No' } as CallFailure);
      return result.end;
    };
    const ui: Partial<UiHelperService> = {
      showAlert: (message = 'Something went wrong') => (alert = { message }),
      showConfirmAlert: (options) => (alert = options),
    };
    const nothing = () => undefined;
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call, invokeService } },
        { provide: UnlockService, useValue: { unlock: () => Promise.resolve(unlocked) } },
        { provide: UiHelperService, useValue: ui },
        { provide: Arrivals, useValue: { open: (...move: unknown[]) => Promise.resolve(opened.push(move)) } },
        { provide: Messages, useValue: { openMessage: () => Promise.resolve() } },
        { provide: RecentLocations, useValue: { setRecentSignInLocationsToDB: nothing } },
        { provide: PushRegistrationService, useValue: { registerDeviceToken: nothing } },
        {
          provide: LoginStateLoadingService,
          useValue: { showLoginStateLoading: nothing, hideLoginStateLoading: nothing, hideTouchIdLoading: nothing },
        },
      ],
    });
    storage = TestBed.inject(StorageService);
    profiles = TestBed.inject(LoginProfileService);
    storage.setItems([
      { key: 'user_loginIntroStatus', value: { introDone: true } },
      { key: 'user_loginIntro', value: { skipIntro: true } },
      { key: 'user_access_token', value: 'token' },
    ]);
    await storage.readyStorage();
  });
  const complete = (changes: Partial<SignIn> = {}) =>
    TestBed.inject(SignInCompletion).complete({ ...signIn, ...changes });

  it.each<[Partial<UserProfile>, boolean, string]>([
    [{}, false, '/supplier-menu/accounts'],
    [{}, true, '/supplier-menu/add-account'],
    [{ paidUser: false }, false, '/unpaid-supplier-welcome-page'],
    [{ paidUser: false }, true, '/unpaid-supplier-menu/registration'],
    [{ actorType: 'BUYR' }, false, '/provider-menu/badging-history'],
  ])('takes %o, from the sign-up: %s, to %s', async (changes, fromSignUp, url) => {
    answers['getUserProfile'] = { ...jordan, ...changes };
    await storage.setItem('isFromRegUI_IAB', fromSignUp);
    expect(await complete({ fromSignUp })).toBe('next');
    expect(opened).toEqual([[url, undefined, 'root']]);
    expect(await storage.getItem('isFromRegUI_IAB')).toBe(false);
  });

  it('shows the intro on a phone without a record of it, and lets the intro end the sign-up', async () => {
    await storage.checkAndClear('user_loginIntroStatus');
    await storage.setItem('isFromRegUI_IAB', true);
    await complete({ fromSignUp: true });
    expect(opened).toEqual([['/intro', undefined, 'root']]);
    expect(await storage.getItem('isFromRegUI_IAB')).toBe(true);
    expect(await storage.getItem('user_loginIntroStatus')).toEqual({ introDone: true });
  });

  it('passes on a notification that was tapped before the sign-in, but only once', async () => {
    const notification = { id: 7 } as LocalNotificationRecord;
    TestBed.inject(CommonProvider).setNotification(notification);
    await complete();
    await complete();
    expect(opened).toEqual([
      ['/supplier-menu/accounts', { notification }, 'root'],
      ['/supplier-menu/accounts', undefined, 'root'],
    ]);
  });

  it.each<[UnlockResult, boolean, unknown]>([
    ['passed', true, true],
    ['passedByPasscode', true, null],
    ['noBiometrics', false, false],
    ['biometricsFailed', false, null],
    ['passcodeFailed', false, null],
  ])('admits the user only if they pass the lock: %s', async (result, isOpen, choice) => {
    unlocked = result;
    expect(await complete({ biometric: true })).toBe(isOpen ? 'next' : 'stop');
    expect(await storage.getItem('user_touchid')).toBe(choice);
    expect(await storage.getItem('user_access_token')).toBe(isOpen ? 'token' : null);
    expect(asked.length > 0).toBe(isOpen);
    expect(opened).toEqual([[isOpen ? '/supplier-menu/accounts' : '/login', undefined, 'root']]);
  });

  it('covers the form before it asks for the face or finger', async () => {
    const steps: string[] = [];
    TestBed.inject(LoginStateLoadingService).showLoginStateLoading = () => void steps.push('cover');
    TestBed.inject(UnlockService).unlock = () => (steps.push('ask'), Promise.resolve(unlocked));
    await complete({ biometric: true });
    expect(steps).toEqual(['cover', 'ask']);
  });

  it('does not admit the user if the lock throws an error', async () => {
    TestBed.inject(UnlockService).unlock = () => Promise.reject(new Error('Broken'));
    await expect(complete()).rejects.toThrow('Broken');
    expect([asked, opened]).toEqual([[], []]);
  });

  it('waits for two answers in a row after the profile, not for more', async () => {
    vi.useFakeTimers();
    const http = TestBed.inject(HttpService);
    const call = http.call.bind(http);
    vi.spyOn(http, 'call').mockImplementation((...request) => wait(1000).then(() => call(...request)));
    void complete();
    await vi.advanceTimersByTimeAsync(2000);
    expect(opened).toHaveLength(1);
  });

  it('continues if requests after the profile fail', async () => {
    answers = { getUserProfile: { ...jordan, isHideSysMessage: false } };
    const steps = ['enhanceprofile', 'getMobileDetails', 'terms-policy', 'getMessagesByPlatform'];
    steps.push('background-checks', 'getRecentSignInLocations', 'requirements/badge');
    for (const [index, step] of steps.entries()) answers[step] = index % 2 ? 'refused' : 'reported';
    expect(await complete()).toBe('next');
    expect(steps.filter((step) => !asked.some((url) => url.includes(step)))).toEqual([]);
  });

  it.each([
    ['getUserProfile', 'getUserProfile'],
    ['enhanceprofile', 'getMobileDetails'],
    ['getMobileDetails', 'getMobileDetails'],
    ['terms-policy', 'terms-policy'],
    ['background-checks', 'getMessagesByPlatform'],
    ['getRecentSignInLocations', 'getMessagesByPlatform'],
    ['requirements/badge', 'getMessagesByPlatform'],
    ['getMessagesByPlatform', 'getMessagesByPlatform'],
  ])('ends after %s finds no signal, and sends no more requests after %s', async (step, last) => {
    answers['getUserProfile'] = { ...jordan, isHideSysMessage: false };
    answers[step] = 'offline';
    const end = await complete();
    expect(asked.at(-1)).toContain(last);
    // From the terms on, the user is signed in, and reaches the first page without the other answers.
    const isSignedIn = !!profiles.getLoginUserProfile().userId;
    expect([end, opened.length]).toEqual(isSignedIn ? ['next', 1] : [expect.not.stringMatching('next'), 0]);
  });

  it('tells the user if the signal is lost before the profile is stored', async () => {
    answers['getMobileDetails'] = 'offline';
    expect(await complete()).toBe('offline');
    expect(alert.message).toBe('You are offline. Try again later.');
  });

  it('ends a sign-up even if the signal is lost on the way', async () => {
    answers['terms-policy'] = 'offline';
    await storage.setItem('isFromRegUI_IAB', true);
    expect(await complete({ fromSignUp: true })).toBe('next');
    expect(opened).toEqual([['/supplier-menu/add-account', undefined, 'root']]);
    expect(await storage.getItem('isFromRegUI_IAB')).toBe(false);
  });

  it('does not admit a blocked company if the signal is lost on the way', async () => {
    answers['getUserProfile'] = { ...jordan, isSupplierBlocked: true };
    answers['terms-policy'] = 'offline';
    expect(await complete()).toBe('stop');
    expect(opened).toEqual([['/login', undefined, 'root']]);
  });

  it.each<[Answer, string]>([
    ['refused', 'No'],
    [{ oid: 'REP1', actorType: 'BUYR' }, 'Something went wrong'],
  ])('stops at an invalid profile: %o', async (answer, message) => {
    answers['getUserProfile'] = answer;
    expect(await complete()).toBe('stop');
    expect(alert.message).toBe(message);
    expect(opened).toEqual([]);
  });

  it('stops if the user is signed out on the way', async () => {
    const openMessage = () => Promise.resolve(profiles.endSession());
    TestBed.inject(Messages).openMessage = openMessage as Messages['openMessage'];
    answers['getUserProfile'] = { ...jordan, appMessageOn: true };
    expect(await complete()).toBe('stop');
    expect([opened, profiles.getLoginUserProfile()]).toEqual([[], {}]);
  });

  it('denies access to a user who is neither a representative nor hospital staff', async () => {
    answers['getUserProfile'] = { ...jordan, actorType: 'ADMIN' };
    expect(await complete()).toBe('stop');
    expect([alert.message, opened]).toEqual(['Access Denied', []]);
    const [ok] = alert.buttons as AlertButton[];
    void ok!.handler!(undefined);
    expect(opened).toEqual([['/login', undefined, 'root']]);
    expect([profiles.getLoginUserProfile(), await storage.getItem('user_access_token')]).toEqual([{}, null]);
  });
});
