/*
 * Checks that a stored passcode hides its digits and still matches them.
 */
import { isPasscode, storedPasscode } from './passcode-hash';

describe('a stored passcode', () => {
  it('matches only its own digits, and does not contain them', async () => {
    const stored = await storedPasscode('0420');
    expect(stored).not.toContain('0420');
    // Each call draws a new salt.
    expect(await storedPasscode('0420')).not.toBe(stored);
    expect(await isPasscode('0420', stored)).toBe(true);
    expect(await isPasscode('0421', stored)).toBe(false);
  });

  // 'damaged' has no dot, so it serves whole as the salt, and the result never equals it.
  it.each([
    ['0420', true],
    ['0421', false],
    ['damaged', false],
  ])('may come from an earlier version or be damaged: %s', async (stored, isRight) => {
    expect(await isPasscode('0420', stored)).toBe(isRight);
  });
});
