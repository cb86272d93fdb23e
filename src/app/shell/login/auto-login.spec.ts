/*
 * Checks that sign-up credentials keep their encoded form for the request, and that unusable input
 * gives undefined and no exception.
 */
import { autoLoginCredentials } from './auto-login';

describe('the credentials from a sign-up', () => {
  it('are sent as they came, and shown decoded', () => {
    const text = JSON.stringify({ message: 'mobileAutoLogin', userName: 'ann%2Bb%40a.example', key: 's%26cret' });
    expect(autoLoginCredentials(text)).toEqual({
      userId: 'ann+b@a.example',
      username: 'ann%2Bb%40a.example',
      password: 's%26cret',
    });
  });

  // The text 'null' is valid JSON without an object, and '100%' cannot be decoded.
  it.each([
    'not JSON',
    'null',
    '{"message":"redirect_to_app","userName":"a","key":"b"}',
    '{"message":"mobileAutoLogin","userName":"a"}',
    '{"message":"mobileAutoLogin","userName":"100%","key":"b"}',
  ])('are ignored if they are %s', (text) => {
    expect(autoLoginCredentials(text)).toBeUndefined();
  });
});
