/*
 * Checks the limits to the minute: 31 full days before 30 June gives nothing, a minute less
 * "soon", and 1 July "expired".
 */
import { cardExpiry } from './card-expiry';

const card = { expirationMonthCode: '06', expirationYear: '2027' };

it.each([
  [new Date(2027, 4, 30, 0, 0), undefined],
  [new Date(2027, 4, 30, 0, 1), 'soon'],
  [new Date(2027, 5, 30, 23, 59), 'soon'],
  [new Date(2027, 6, 1, 0, 0), 'expired'],
])('on %s, a card valid until June 2027 counts as "%s"', (now, expiry) => {
  expect(cardExpiry(card, now)).toBe(expiry);
});
