import { inject, Service } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Modals } from '../../core/ui/overlays/modals';

export type PasscodeResult = 'Success' | 'Failed' | 'userDismiss';

/** The phone's lock of four digits. It outlives every sign-out. */
@Service()
export class PasscodeLock {
  private readonly modals = inject(Modals);
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);

  /** Asks for the passcode, or sets one where there is none. Only 'Success' lets anybody pass. */
  async open(): Promise<PasscodeResult> {
    const page = () => import('./passcode.page').then((m) => m.PasscodePage);
    const modal = this.modals.openBlockingModal<PasscodeResult>(page, {}, 'touchId-modal-class');
    return (await modal.closed) ?? 'userDismiss';
  }

  /**
   * Takes the lock off and signs out whoever was behind it. The store keeps this order, so that an app killed in
   * between is never left signed in without a lock.
   */
  async remove(): Promise<void> {
    this.profiles.removeAuthHeader();
    await this.storage.setItem('user_passcode', '', true);
  }
}
