/*
 * Checks how one text, a list or an unrelated answer becomes a mode, with vendor as the fallback.
 */
import { subscriptionMode } from './kiosks';

describe('the mode of a kiosk', () => {
  it.each([
    ['Dual Mode', 'dual'],
    [['Vendor Only Mode'], 'vendor'],
    [['Visitor Only Mode'], 'visitor'],
    [['Visitor Only Mode', 'Dual Mode'], 'dual'],
    [{ Status: 'Ok' }, 'vendor'],
  ])('for the answer %j is %s', (answer, mode) => {
    expect(subscriptionMode(answer)).toBe(mode);
  });
});
