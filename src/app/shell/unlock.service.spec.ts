/*
 * Checks how the results of biometrics and the passcode combine into one unlock result, and which
 * side effects come with it. The fakes record the cover, the passcode modal, the sign-out and the
 * storage write in one list, so an empty list proves that none of them happened.
 */
import { TestBed } from '@angular/core/testing';
import { BiometricResult, TouchIdService } from '../core/device/touch-id.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { StorageService } from '../core/storage/storage.service';
import { LoginStateLoadingService } from '../core/ui/login-state-loading.service';
import { Modals } from '../core/ui/overlays/modals';
import { UnlockResult, UnlockService } from './unlock.service';

describe('UnlockService', () => {
  // The arguments also decide which locks are set: an undefined face means no biometric lock, and
  // 'none' means no passcode lock. Any other passcode is the value with which the modal closes.
  async function unlock(face: BiometricResult | undefined, passcode: unknown) {
    const steps: string[] = [];
    const openBlockingModal = () => {
      steps.push('passcode');
      return { closed: Promise.resolve(passcode) };
    };
    const covers = { showTouchIdLoading: () => steps.push('cover'), hideTouchIdLoading: () => steps.push('uncover') };
    const setItem = (key: string, value: string) => Promise.resolve(steps.push(`${key} "${value}"`));
    TestBed.configureTestingModule({
      providers: [
        { provide: TouchIdService, useValue: { show: (answer: (result: unknown) => void) => answer(face) } },
        { provide: Modals, useValue: { openBlockingModal } },
        { provide: LoginStateLoadingService, useValue: covers },
        { provide: LoginProfileService, useValue: { removeAuthHeader: () => steps.push('sign out') } },
        { provide: StorageService, useValue: { setItem } },
      ],
    });
    const locks = { biometric: face !== undefined, passcode: passcode !== 'none' };
    return { result: await TestBed.inject(UnlockService).unlock(locks), steps };
  }

  // With true and 'Failed', a passcode lock exists but isn't consulted, as the biometrics have
  // passed. Disabled biometrics end the attempt even though the passcode would succeed.
  it.each<[BiometricResult | undefined, unknown, UnlockResult]>([
    [undefined, 'none', 'passed'],
    [true, 'Failed', 'passed'],
    ['touchIdToggleDisabled', 'Success', 'noBiometrics'],
    [false, 'none', 'biometricsFailed'],
  ])('with biometrics %s and passcode %s: %s, without asking for the passcode', async (face, passcode, expected) => {
    expect(await unlock(face, passcode)).toEqual({ result: expected, steps: [] });
  });

  // Failed biometrics lead to the passcode if that lock is set, and so does a missing biometric
  // lock.
  it.each([undefined, false])('asks for the passcode over a cover, with biometrics %s', async (face) => {
    const steps = ['cover', 'passcode', 'uncover'];
    expect(await unlock(face, 'Success')).toEqual({ result: 'passedByPasscode', steps });
  });

  // Only the exact value 'Success' passes, so 'success' counts as a failure, as does a modal
  // closed without a value. The cover goes before the sign-out.
  it.each(['Failed', 'userDismiss', undefined, 'success'])('signs out and removes the lock after %s', async (end) => {
    const steps = ['cover', 'passcode', 'uncover', 'sign out', 'user_passcode ""'];
    expect(await unlock(undefined, end)).toEqual({ result: 'passcodeFailed', steps });
  });
});
