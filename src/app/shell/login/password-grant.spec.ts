import { TestBed } from '@angular/core/testing';
import { HttpController } from '../../core/http/http-controller';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { PasswordGrant } from './password-grant';

describe('a password', () => {
  let answer: CallResult<object>;

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [{ provide: HttpService, useValue: { call: () => Promise.resolve(answer) } }],
    });
    const storage = TestBed.inject(StorageService);
    await TestBed.inject(LoginProfileService).setUserProfileStorage({ userId: 'jordan' });
    await storage.setItem('badge_details', { url: 'of Jordan' });
    await storage.setItem('user_access_token', 'of Jordan');
  });
  const signIn = () =>
    TestBed.inject(PasswordGrant).request({ userId: 'sam@x.example', username: 'sam%40x.example', password: '' }, true);
  const stored = () =>
    Promise.all(
      ['user_access_token', 'refresh_token', 'user_id', 'user_details', 'badge_details'].map((key) =>
        TestBed.inject(StorageService).getItem(key),
      ),
    );

  it('signs its user in, and removes the data of the previous user', async () => {
    answer = { end: 'answered', value: { access_token: 'a', refresh_token: 'r' } };
    await signIn();
    expect(await stored()).toEqual(['a', 'r', 'sam@x.example', null, null]);
    expect(TestBed.inject(LoginProfileService).getLoginUserProfile()).toEqual({});
    expect(TestBed.inject(HttpController).headerTokenDetails).toEqual({
      access_token: 'a',
      refresh_token: 'r',
      subject: 'sam@x.example',
    });
  });

  it('changes nothing if it is wrong', async () => {
    answer = { end: 'refused', failure: 'SSOP_001' };
    expect(await signIn()).toBe(answer);
    expect(await stored()).toEqual(['of Jordan', null, null, { userId: 'jordan' }, { url: 'of Jordan' }]);
  });
});
