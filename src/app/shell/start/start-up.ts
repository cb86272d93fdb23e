import { inject, injectAsync, Service } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { wait } from '../../core/time/wait';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { Device } from '../../platform/device';
import { PhoneFrame } from './phone-frame';

/** Begins the app's start: finds out whether a user is signed in, and leaves the rest to `Launch`. */
@Service()
export class StartUp {
  private readonly device = inject(Device);
  private readonly storage = inject(StorageService);
  private readonly profiles = inject(LoginProfileService);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly phone = inject(PhoneFrame);
  private readonly launch = injectAsync(() => import('./launch').then((m) => m.Launch));

  private end!: () => void;
  /** Resolves when the start is over. Until then, the sign-in page hides its form. */
  readonly isOver = new Promise<void>((resolve) => (this.end = resolve));

  async begin(): Promise<void> {
    const firstPage = new Promise((resolve) =>
      document.addEventListener('ionViewDidEnter', resolve, { once: true, capture: true }),
    );
    const [profile, touchId, passcode] = await Promise.all([
      this.profiles.getUserProfileStorage(),
      this.storage.getItem('user_touchid'),
      this.storage.getItem('user_passcode'),
      this.device.load(),
    ]);
    const locks = { biometric: touchId === true, passcode: !!passcode };
    const isFree = !profile && !locks.biometric && !locks.passcode;
    if (profile) this.covers.showLoginStateLoading();
    if (isFree) {
      this.end();
      await firstPage;
    }
    this.phone.setUp();
    // Let the sign-in form appear first, as it doesn't need the rest of the start.
    if (isFree) await wait(1000);
    try {
      await (await this.launch()).run(!!profile, locks);
    } finally {
      if (profile) this.covers.hideLoginStateLoading();
      this.end();
    }
  }
}
