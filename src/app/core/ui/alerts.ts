import { inject, injectAsync, Service } from '@angular/core';
import type { AlertOptions, ToastOptions } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { BackKey } from '../../platform/back-key';

/** Alerts and toasts. */
@Service()
export class Alerts {
  private readonly alerts = inject(AlertController);
  private readonly toasts = inject(ToastController);
  private readonly backKey = inject(BackKey);
  private readonly browser = injectAsync(() =>
    import('../device/external-browser.service').then((m) => m.ExternalBrowserService),
  );

  /** One that the backdrop does not close, the back key does not close either; nor does the key turn the page below. */
  async alert(options: AlertOptions): Promise<void> {
    const alert = await this.alerts.create(options);
    if (options.backdropDismiss === false) void alert.onDidDismiss().then(this.backKey.hold());
    alert.addEventListener('click', (tap) => void this.followLink(tap));
    await alert.present();
  }

  async toast(options: ToastOptions, onClosed?: () => void): Promise<void> {
    const toast = await this.toasts.create(options);
    void toast.onDidDismiss().then(onClosed);
    await toast.present();
  }

  /** A link in a message would put its page in the app's place. */
  private async followLink(tap: Event): Promise<void> {
    const link = (tap.target as Element).closest<HTMLAnchorElement>('a[href]');
    if (!link || ['tel:', 'mailto:'].includes(link.protocol)) return;
    tap.preventDefault();
    (await this.browser()).launchBrowser(link.href);
  }
}
