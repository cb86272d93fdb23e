import { inject, Service } from '@angular/core';
import { BiometricResult, TouchIdService } from '../core/device/touch-id.service';
import { LoginStateLoadingService } from '../core/ui/login-state-loading.service';
import { PasscodeLock } from './passcode/passcode-lock';

/** 'passed' means by face or fingerprint, or without a lock. */
export type UnlockResult = 'passed' | 'passedByPasscode' | 'noBiometrics' | 'biometricsFailed' | 'passcodeFailed';

/** The locks that the user has turned on. */
export interface Locks {
  biometric: boolean;
  passcode: boolean;
}

/** Makes sure that the person who holds the phone is the user. */
@Service()
export class UnlockService {
  private readonly touchId = inject(TouchIdService);
  private readonly lock = inject(PasscodeLock);
  private readonly covers = inject(LoginStateLoadingService);

  /** Checks the locks that are on. Asks for the passcode only if biometrics are off or have failed. */
  async unlock({ biometric, passcode }: Locks): Promise<UnlockResult> {
    if (biometric) {
      const answer = await new Promise<BiometricResult>((resolve) => this.touchId.show(resolve));
      if (answer === true) return 'passed';
      if (answer === 'touchIdToggleDisabled') return 'noBiometrics';
    }
    if (passcode) return (await this.askPasscode()) ? 'passedByPasscode' : 'passcodeFailed';
    return biometric ? 'biometricsFailed' : 'passed';
  }

  private async askPasscode(): Promise<boolean> {
    this.covers.showTouchIdLoading();
    const result = await this.lock.open();
    this.covers.hideTouchIdLoading();
    if (result === 'Success') return true;
    // The modal has already done this, unless it could not be opened.
    await this.lock.remove();
    return false;
  }
}
