import { Biometrics } from './biometrics';

describe('Biometrics', () => {
  it.each([
    ['verified', () => true],
    ['failed', () => false],
    [
      'lockedOut',
      () => {
        throw Object.assign(new Error(), { code: 'biometryLockout' });
      },
    ],
  ])('resolves with %s', async (outcome, answer) => {
    vi.stubGlobal('confirm', answer);
    expect(await new Biometrics().verify('Scan')).toBe(outcome);
  });
});
