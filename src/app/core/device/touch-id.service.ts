import { inject, Service } from '@angular/core';
import { Biometrics } from '../../platform/biometrics';

/** 'touchIdToggleDisabled': biometrics can't be used, and the caller should turn its option for them off. */
export type BiometricResult = boolean | 'touchIdToggleDisabled';

/** Verification by face or finger. The app's start waits for the callbacks, so they are always called. */
@Service()
export class TouchIdService {
  private readonly biometrics = inject(Biometrics);

  check(onResult: (available: boolean) => void): void {
    this.biometrics.isAvailable().then(onResult, () => onResult(false));
  }

  show(onResult: (result: BiometricResult) => void): void {
    this.verify().then(onResult, () => onResult(false));
  }

  private async verify(): Promise<BiometricResult> {
    if (!(await this.biometrics.isAvailable())) return 'touchIdToggleDisabled';
    const outcome = await this.biometrics.verify('Scan your fingerprint please');
    return outcome === 'lockedOut' ? 'touchIdToggleDisabled' : outcome === 'verified';
  }
}
