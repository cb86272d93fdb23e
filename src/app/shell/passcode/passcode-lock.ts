import { inject, Service } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Modals } from '../../core/ui/overlays/modals';

export type PasscodeResult = 'Success' | 'Failed' | 'userDismiss';

/** The app's lock with a passcode of four digits. It stays after an ordinary sign-out. */
@Service()
export class PasscodeLock {
  private readonly modals = inject(Modals);
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);

  /** Asks for the passcode, or lets the user set one if there is none. Only 'Success' may admit the user. */
  async open(): Promise<PasscodeResult> {
    const page = () => import('./passcode.page').then((m) => m.PasscodePage);
    const modal = this.modals.openBlockingModal<PasscodeResult>(page, {}, 'touchId-modal-class');
    return (await modal.closed) ?? 'userDismiss';
  }

  /**
   * Signs the user out and removes the lock. The storage keeps this order, so that an app killed in between is never
   * left signed in without a lock.
   */
  async remove(): Promise<void> {
    this.profiles.removeAuthHeader();
    await this.storage.setItem('user_passcode', '');
  }
}
