import { TestBed } from '@angular/core/testing';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { CallEnd, CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../session/user-profile-refresh.service';
import { BadgingEventRecord, PrintedBadges } from './printed-badges';

describe('PrintedBadges', () => {
  let profileEnd: CallEnd;
  let answer: CallResult<unknown>;
  let asked: unknown[];
  let told: string[];
  let badges: PrintedBadges;

  beforeEach(() => {
    profileEnd = 'answered';
    answer = { end: 'answered', value: {} };
    asked = [];
    told = [];
    const call = ({ url }: HttpServiceConfig, request: unknown) => {
      asked.push([url.split('/').at(-1), request]);
      return Promise.resolve(answer);
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: UserProfileRefreshService, useValue: { requestProfile: () => Promise.resolve(profileEnd) } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan' });
    vi.spyOn(TestBed.inject(UiHelperService), 'showAlert').mockImplementation((text) => void told.push(text));
    badges = TestBed.inject(PrintedBadges);
  });

  const badge = { badgeNumber: 'B1', emailId: 'jordan@home' } as BadgingEventRecord;

  it.each([
    [[badge], [badge]],
    // The whole envelope comes when there are none.
    [{ Status: 'Ok' }, []],
  ])('lists what the server answers with %j', async (value, list) => {
    answer = { end: 'answered', value };
    expect(await badges.getAllSignInAndOut()).toEqual({ end: 'answered', value: list });
  });

  it('signs a badge in for its user, and out for whom it was printed', async () => {
    expect([await badges.signIn(badge), await badges.signOut(badge)]).toEqual([true, true]);
    expect(asked).toMatchObject([
      ['signIn', { badgeNumber: 'B1', userId: 'jordan' }],
      ['signOut', { badgeNumber: 'B1', emailId: 'jordan@home', requesterEmailId: 'jordan' }],
    ]);
  });

  it('says why the server signs nobody out', async () => {
    answer = { end: 'refused', failure: { errorCode: '1', longMessage: 'Signed out before', shortMessage: '' } };
    expect([await badges.signOut(badge), told]).toEqual([false, ['Signed out before']]);
  });

  it.each([
    ['700412', '%7B%22details%22%3A%22700412%22%2C%22actionType%22%3A%22SIGNOUT%22%7D'],
    [700412, '%7B%22details%22%3A700412%2C%22actionType%22%3A%22SIGNOUT%22%7D'],
  ])('asks for a code with the badge number as it came: %j', async (badgeNumber, details) => {
    answer = { end: 'answered', value: { QR_CODE: '/9j/' } };
    expect(await badges.signOutCode({ ...badge, badgeNumber })).toEqual({ QR_CODE: '/9j/' });
    expect(asked).toEqual([['qr-code', `details=${details}`]]);
  });

  it.each<[CallEnd, CallResult<unknown>, string[]]>([
    ['reported', { end: 'answered', value: {} }, []],
    ['answered', { end: 'refused', failure: 'Not signed in' }, ['Not signed in']],
  ])('shows no code when the profile is %s and the code %j', async (end, result, messages) => {
    [profileEnd, answer] = [end, result];
    expect(await badges.signOutCode(badge)).toBeUndefined();
    expect([asked.length, told]).toEqual([messages.length, messages]);
  });
});
