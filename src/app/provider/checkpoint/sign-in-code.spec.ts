/*
 * Checks that only a SIGNIN code with a usable string or number in its details yields a PIN, and
 * that anything else, even broken JSON, gives undefined and not an error.
 */
import { signInPin } from './sign-in-code';

describe('the code of a representative', () => {
  it.each([
    ['{"actionType":"SIGNIN","details":"482913"}', '482913'],
    ['{"actionType":"SIGNIN","details":482913}', '482913'],
    ['{"actionType":"SIGNOUT","details":"NF-20417"}', undefined],
    ['{"actionType":"SIGNIN"}', undefined],
    ['{"actionType":"SIGNIN","details":""}', undefined],
    ['{"actionType":"SIGNIN","details":".."}', undefined],
    ['{"actionType":"SIGNIN","details":{"pin":"482913"}}', undefined],
    ['{"actionType":"SIGNIN"', undefined],
    ['https://elsewhere.example/{482913}', undefined],
    ['null', undefined],
  ])('%s holds %s', (code, pin) => {
    expect(signInPin(code)).toBe(pin);
  });
});
