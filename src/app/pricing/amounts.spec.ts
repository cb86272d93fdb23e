/*
 * Each row gives an amount and its two texts: 99.999 rounds up to 100.00 in both, while 12 gets
 * decimals only in dollars.
 */
import { usDollars } from './amounts';
import { DecimalPointPipe } from './decimal-point.pipe';

it.each([
  [12, '12', '$12.00'],
  [0, '0', '$0.00'],
  [12.5, '12.50', '$12.50'],
  [99.999, '100.00', '$100.00'],
  [-2.5, '-2.50', '-$2.50'],
  [1234.5, '1234.50', '$1,234.50'],
])('an amount of %d reads %s in an order and %s elsewhere', (amount, inOrder, elsewhere) => {
  expect([new DecimalPointPipe().transform(amount), usDollars(amount)]).toEqual([inOrder, elsewhere]);
});
