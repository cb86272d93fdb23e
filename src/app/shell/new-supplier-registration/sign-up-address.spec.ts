/*
 * Checks that an address counts as the sign-up site only by its protocol and its parsed host name.
 */
import { isSignUpAddress } from './sign-up-address';

describe('isSignUpAddress', () => {
  // Before an `@`, the known name is merely a user name; the host is `elsewhere.example`. Capitals
  // pass because parsing lowers them.
  it.each([
    ['https://app.sentrova.example/registration/?a=1', true],
    ['HTTPS://APP.SENTROVA.EXAMPLE/vdb/', true],
    ['http://app.sentrova.example/registration/', false],
    ['https://elsewhere.example/registration/', false],
    ['https://app.sentrova.example.elsewhere.example/registration/', false],
    ['https://app.sentrova.example@elsewhere.example/registration/', false],
    ['https://elsewhere.example/#https://app.sentrova.example/registration/', false],
    ['javascript://app.sentrova.example/%0Aalert()', false],
    ['/registration/', false],
    ['', false],
  ])('%s: %s', (url, expected) => {
    expect(isSignUpAddress(url)).toBe(expected);
  });
});
