/*
 * Tests how availability and the outcome of a scan become the results that callers get through
 * callbacks. `answers` fakes the phone, runs `check` and `show` side by side, and resolves with
 * both results in that order.
 */
import { TestBed } from '@angular/core/testing';
import { Biometrics } from '../../platform/biometrics';
import { BiometricResult, TouchIdService } from './touch-id.service';

describe('TouchIdService', () => {
  const answers = (isAvailable: Promise<boolean>, outcome = 'verified') => {
    const biometrics = { isAvailable: () => isAvailable, verify: () => Promise.resolve(outcome) };
    TestBed.configureTestingModule({ providers: [{ provide: Biometrics, useValue: biometrics }] });
    const service = TestBed.inject(TouchIdService);
    // Resolves only once both callbacks have been called, so a forgotten callback makes the test
    // time out.
    return Promise.all([
      new Promise<boolean>((resolve) => service.check(resolve)),
      new Promise<BiometricResult>((resolve) => service.show(resolve)),
    ]);
  };

  it.each([
    ['verified', true],
    ['failed', false],
    ['lockedOut', 'touchIdToggleDisabled'],
  ])('turns "%s" into a result', async (outcome, result) => {
    expect(await answers(Promise.resolve(true), outcome)).toEqual([true, result]);
  });

  it('reports a phone without biometrics', async () => {
    expect(await answers(Promise.resolve(false))).toEqual([false, 'touchIdToggleDisabled']);
  });

  // An error differs from a phone without biometrics: `show` gives false here, not the value that
  // tells the caller to turn its option off.
  it('reports false if the phone fails, and keeps the option on', async () => {
    expect(await answers(Promise.reject(new Error()))).toEqual([false, false]);
  });
});
