/*
 * Checks that a postal code fits its own country's pattern, in which length, capitals, the space
 * and the hyphen all count.
 */
import { isPostalCode } from './address';

it.each([
  ['US', '12345', true],
  ['US', '12345-1234', true],
  ['US', '1234', false],
  ['US', '123456', false],
  ['US', '12345-123', false],
  ['US', '12345 1234', false],
  ['CA', 'K1A 0B1', true],
  ['CA', 'k1a 0b1', false],
  ['CA', 'K1A0B1', false],
  ['CA', 'K1A-0B1', false],
  ['CA', 'W1A 0B1', false],
  ['CA', '12345', false],
])('in %s, "%s" is a valid postal code: %s', (country, code, isOne) => {
  expect(isPostalCode(code, country)).toBe(isOne);
});
