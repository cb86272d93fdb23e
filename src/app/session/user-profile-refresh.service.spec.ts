/*
 * Runs the refresh against a fake HTTP service that replies with whatever `answer` holds, while
 * the profile store is the real one. Requests, alerts, logouts and events are logged in `steps` in
 * the order in which they happen. The request is the first entry, so tests that care about what
 * follows compare `steps.slice(1)`.
 */
import { TestBed } from '@angular/core/testing';
import { environment } from '../../environments/environment';
import { EventsService } from '../core/events/events.service';
import { CallFailure } from '../core/http/failures';
import { CallEnd, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UserProfile } from '../core/profile/user-profile';
import { LoginStateLoadingService } from '../core/ui/login-state-loading.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { UserProfileRefreshService } from './user-profile-refresh.service';

describe('UserProfileRefreshService', () => {
  // Its shape decides the outcome: with an `errorCode` it is a refusal, otherwise a profile.
  let answer: Partial<UserProfile> | { errorCode: string; longMessage: string };
  let steps: unknown[];
  let service: UserProfileRefreshService;
  /** What happens before the answer arrives. */
  let meanwhile: (() => void) | undefined;

  beforeEach(() => {
    steps = [];
    meanwhile = undefined;
    // Calls back before its promise resolves, as the service relies on: it reads the fetched
    // profile right after awaiting the request.
    const invokeService: HttpService['invokeService'] = (entry, request, onSuccess, onError) => {
      // Logs the loader's message, or a falsy value if no loader was asked for.
      steps.push([entry.isloading && entry.loadingMessage, request]);
      // Runs after the service has noted the profile held before the request, and before it stores
      // the answer.
      meanwhile?.();
      const isRefused = 'errorCode' in answer;
      if (isRefused) onError?.(answer as CallFailure);
      else onSuccess?.(answer as never);
      return Promise.resolve<CallEnd>(isRefused ? 'refused' : 'answered');
    };
    const ui: Partial<UiHelperService> = {
      showAlert: (message) => steps.push(message),
      showBasicAlert: (...texts) => steps.push(texts.join(': ')),
      autoLogout: ({ errorCode }) => steps.push(`logout for ${errorCode}`),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { invokeService } },
        { provide: UiHelperService, useValue: ui },
        { provide: LoginStateLoadingService, useValue: { hideLoginStateLoading: () => steps.push('no cover') } },
      ],
    });
    // Logged before the alert or the logout, since the service publishes the event first.
    TestBed.inject(EventsService).subscribe('userProfile:ErrorCb', () => steps.push('told'));
    service = TestBed.inject(UserProfileRefreshService);
  });

  it('stores the profile before it calls back', async () => {
    answer = { userId: 'ann@a.example', oid: '7' };
    const profiles = TestBed.inject(LoginProfileService);
    // Logs '7' only if the profile passed on is the very object that is now stored; otherwise it
    // logs false.
    await service.authSvUserProfileCC('ann@a.example', (profile) =>
      steps.push(profile === profiles.getLoginUserProfile() && profile.oid),
    );
    expect(steps).toEqual([
      ['Loading...', { userId: 'ann@a.example', mobileVersionId: environment.appDisplayVersion }],
      '7',
    ]);
  });

  it('keeps what the company has bought, unless the answer changes it', async () => {
    const profiles = TestBed.inject(LoginProfileService);
    // `paidUser` isn't expected back. The answer lacks it, and it is kept only if the phone has
    // changed it during the request.
    const held = { srpEnabled: true, tierName: 'Gold', enableMcsAddon: true, paidUser: true };
    await profiles.setUserProfileStorage({ userId: 'ann@a.example', ...held });
    answer = { userId: 'ann@a.example', tierName: 'Silver' };
    await service.refreshProfile('ann@a.example');
    // The answer's 'Silver' wins over the 'Gold' held, and the flags it doesn't mention survive.
    // The state of the checkpoint is false because none was held.
    expect(profiles.getLoginUserProfile()).toEqual({
      userId: 'ann@a.example',
      tierName: 'Silver',
      srpEnabled: true,
      enableMcsAddon: true,
      buyerCheckpointEnabled: false,
    });
  });

  it('keeps a default location that was saved during the request, but not that of another user', async () => {
    const profiles = TestBed.inject(LoginProfileService);
    const [old, fresh] = [{ defaultLocationOid: 'LOC1' }, { defaultLocationOid: 'LOC2' }];
    // The request starts with sam at LOC1, and the answer says LOC1 too. Meanwhile the given user
    // saves LOC2.
    const refresh = async (userId: string) => {
      profiles.setLoginUserProfile({ userId: 'sam', ...old });
      answer = { userId, ...old };
      meanwhile = () => profiles.setLoginUserProfile({ userId, ...fresh });
      await service.refreshProfile(userId);
      return profiles.getLoginUserProfile();
    };
    expect(await refresh('sam')).toMatchObject(fresh);
    // The user was sam before the request and is robin after it, so LOC2 doesn't count as a change
    // by the same user, and the answer's LOC1 is stored.
    expect(await refresh('robin')).toMatchObject(old);
  });

  // An empty profile can't be stored, so the company may not visit, and no reason is shown. The
  // cover is removed so that the user isn't stuck behind it.
  it.each<[Partial<UserProfile>, boolean, string[]]>([
    [{ userId: 'ann@a.example' }, true, []],
    [{ userId: 'ann@a.example', isSupplierBlocked: true, blockedMessage: 'Call us' }, false, ['Blocked: Call us: Ok']],
    [{}, false, ['no cover']],
  ])('tells from %j whether the company may visit: %s', async (profile, mayVisit, seen) => {
    answer = profile;
    expect(await service.mayVisit()).toBe(mayVisit);
    expect(steps.slice(1)).toEqual(seen);
  });

  // The cover goes first in each case. For a profile that can't be stored, `authSvUserProfileCC`
  // removes it; for a refusal, the error handler does so before it publishes the event. The second
  // row has an empty `longMessage`, so its text must come from the app's own messages.
  it.each<[string, typeof answer, unknown[]]>([
    ['a profile without a userId', { oid: '7' }, []],
    [
      'an error that has a text here',
      { errorCode: '8280', longMessage: '' },
      ['told', expect.stringContaining('expired')],
    ],
    ['any other error', { errorCode: '1', longMessage: 'Sorry' }, ['told', 'Sorry']],
    ['the end of the session', { errorCode: 'CM_5188', longMessage: '' }, ['told', 'logout for CM_5188']],
  ])('does not call back after %s', async (_, answered, seen) => {
    answer = answered;
    await service.authSvUserProfileCC('ann@a.example', () => steps.push('went on'));
    // 'went on' would appear here if the callback had run.
    expect(steps.slice(1)).toEqual(['no cover', ...seen]);
  });
});
