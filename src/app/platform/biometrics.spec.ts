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
  ])('tells %s from the rest', async (outcome, answer) => {
    vi.stubGlobal('confirm', answer);
    expect(await new Biometrics().verify('Scan')).toBe(outcome);
  });
});
