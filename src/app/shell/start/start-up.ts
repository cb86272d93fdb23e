import { inject, injectAsync, Service } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { Device } from '../../platform/device';
import { PhoneFrame } from './phone-frame';

/** The app's first moments: finds out who is signed in, and leaves the rest of the way to `Launch`. */
@Service()
export class StartUp {
  private readonly device = inject(Device);
  private readonly storage = inject(StorageService);
  private readonly profiles = inject(LoginProfileService);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly phone = inject(PhoneFrame);
  private readonly launch = injectAsync(() => import('./launch').then((m) => m.Launch));

  private end!: () => void;
  /** Until then the sign-in page, which lies under it all, keeps its form back. */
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
    // The form comes before all that it does without.
    if (isFree) await new Promise((resolve) => setTimeout(resolve, 1000));
    try {
      await (await this.launch()).run(!!profile, locks);
    } finally {
      if (profile) this.covers.hideLoginStateLoading();
      this.end();
    }
  }
}
