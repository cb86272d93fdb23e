/*
 * Runs `PrintedBadges` against a fake `HttpService` and profile refresh whose outcomes are held in
 * variables. A test sets `answer`, `listAnswer` or `profileEnd`, calls a method, then compares its
 * result with the requests in `asked` and the messages in `told`. The fakes read these variables
 * at the time of the call, so a test can change them after `beforeEach`, which resets them all.
 */
import { TestBed } from '@angular/core/testing';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { CallEnd, CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../session/user-profile-refresh.service';
import { BadgingEventRecord, PrintedBadges } from './printed-badges';

/**
 * Like a refusal, this outcome makes `send` look the badge up in the list before it decides
 * whether the step worked.
 */
const lost: CallResult<unknown> = { end: 'reported' };

describe('PrintedBadges', () => {
  // Anything but 'answered' makes `signOutCode` stop before it requests a code.
  let profileEnd: CallEnd;
  let answer: CallResult<unknown>;
  /** The server's answer to a request for the list of badges. */
  let listAnswer: CallResult<unknown>;
  let asked: unknown[];
  let told: string[];
  let badges: PrintedBadges;

  beforeEach(() => {
    profileEnd = 'answered';
    answer = { end: 'answered', value: {} };
    listAnswer = lost;
    asked = [];
    told = [];
    const call = ({ url, quiet }: HttpServiceConfig, request: unknown) => {
      const name = url.split('/').at(-1)!;
      asked.push([name, request]);
      // A sign-in or sign-out that isn't `quiet` adds this extra message, so a test fails if the
      // user would be told twice.
      if (!quiet && name.startsWith('sign')) told.push('by the transport');
      return Promise.resolve(name.startsWith('getAll') ? listAnswer : answer);
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: UserProfileRefreshService, useValue: { requestProfile: () => Promise.resolve(profileEnd) } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan' });
    vi.spyOn(TestBed.inject(UiHelperService), 'showAlert').mockImplementation((text = '') => void told.push(text));
    badges = TestBed.inject(PrintedBadges);
  });

  const badge = { badgeNumber: 'B1', emailId: 'jordan@home' } as BadgingEventRecord;

  it.each([
    [[badge], [badge]],
    // If there are no badges, the server may send the whole envelope, or refuse the request.
    [{ Status: 'Ok' }, []],
  ])('reads the list of badges from the answer %j', async (value, list) => {
    listAnswer = { end: 'answered', value };
    expect(await badges.getAllSignInAndOut()).toEqual({ end: 'answered', value: list });
  });

  it('signs a badge in as the user, and out as its owner', async () => {
    expect([await badges.signIn(badge), await badges.signOut(badge)]).toEqual([true, true]);
    // Compares only the named fields, as `localTime` depends on the clock. The number of requests
    // must still match, so an answered step may not be followed by a look at the list.
    expect(asked).toMatchObject([
      ['signIn', { badgeNumber: 'B1', userId: 'jordan' }],
      ['signOut', { badgeNumber: 'B1', emailId: 'jordan@home', requesterEmailId: 'jordan' }],
    ]);
  });

  const refusal: CallResult<unknown> = {
    end: 'refused',
    failure: { errorCode: '1', longMessage: 'Signed out before', shortMessage: '' },
  };
  const unavailable = 'Service Temporarily Unavailable.\nPlease Try again later.';
  const unclear = 'Something went wrong, but it may have worked. Please look at your badges before you try again.';
  // `as const` keeps `end` as the literal 'answered', which `CallResult` needs.
  const listed = (...value: Partial<BadgingEventRecord>[]) => ({ end: 'answered', value }) as const;
  const other = { badgeNumber: 'B2', type: 'SignOut' } as const;

  // A sign-out has worked if the badge is gone from the list, a sign-in if the badge is listed
  // with type 'SignOut'. For example, after a refused sign-out with 700412 still listed, `isDone`
  // gives false, so the refusal stands and its `longMessage` is shown. If the list doesn't load
  // either, a refusal keeps its own text, while a lost answer gives the unclear message.
  it.each<['signIn' | 'signOut', string, CallResult<unknown>, CallResult<unknown>, boolean | undefined, string[]]>([
    ['signOut', 'is no longer listed', lost, listed(other), true, []],
    ['signOut', 'is no longer listed', refusal, listed(other), true, []],
    ['signOut', 'is still listed', lost, listed({ badgeNumber: 700412, type: 'SignOut' }), false, [unavailable]],
    ['signOut', 'is still listed', refusal, listed({ badgeNumber: 700412 }), false, ['Signed out before']],
    ['signOut', 'cannot be looked up', refusal, refusal, false, ['Signed out before']],
    ['signOut', 'cannot be looked up', lost, lost, false, [unclear]],
    ['signOut', 'cannot be looked up', lost, refusal, false, [unclear]],
    ['signIn', 'can be signed out', lost, listed({ badgeNumber: 700412, type: 'SignOut' }), true, []],
    ['signIn', 'can be signed in', lost, listed({ badgeNumber: 700412, type: 'SignIn' }), false, [unavailable]],
    ['signIn', 'is no longer listed', lost, listed(other), false, [unavailable]],
    ['signOut', 'is not looked up', { end: 'offline' }, listed(), undefined, ['You are offline. Try again later.']],
    ['signOut', 'is not looked up', { end: 'signedOut' }, listed(), undefined, []],
    ['signOut', 'is looked up until the session ends', lost, { end: 'signedOut' }, undefined, []],
  ])('%s finds out whether it worked: the badge %s after %j', async (step, _, attempt, list, isDone, says) => {
    [answer, listAnswer] = [attempt, list];
    // The number is a text here but numeric in the lists, so the badge is found only because
    // `isSame` compares both as texts.
    expect([await badges[step]({ ...badge, badgeNumber: '700412' }), told]).toEqual([isDone, says]);
  });

  // `JSON.stringify` puts quotes, encoded as %22, around the text but not around the number, so
  // converting the badge number on the way would change the request.
  it.each([
    ['700412', '%7B%22details%22%3A%22700412%22%2C%22actionType%22%3A%22SIGNOUT%22%7D'],
    [700412, '%7B%22details%22%3A700412%2C%22actionType%22%3A%22SIGNOUT%22%7D'],
  ])('requests a code with the badge number in the type that the server sent: %j', async (badgeNumber, details) => {
    answer = { end: 'answered', value: { QR_CODE: '/9j/' } };
    expect(await badges.signOutCode({ ...badge, badgeNumber })).toEqual({ QR_CODE: '/9j/' });
    expect(asked).toEqual([['qr-code', `details=${details}`]]);
  });

  // In the first row the code request would succeed, but the profile fails, so it is never sent.
  // In the second it is sent once and refused, and the refusal is shown.
  it.each<[CallEnd, CallResult<unknown>, string[]]>([
    ['reported', { end: 'answered', value: {} }, []],
    ['answered', { end: 'refused', failure: 'Not signed in' }, ['Not signed in']],
  ])('returns no code if the profile is %s and the code request ends with %j', async (end, result, messages) => {
    [profileEnd, answer] = [end, result];
    expect(await badges.signOutCode(badge)).toBeUndefined();
    // Requests and messages happen to be equally many in each row, 0 and 1, so `messages` gives
    // both expectations.
    expect([asked.length, told]).toEqual([messages.length, messages]);
  });
});
