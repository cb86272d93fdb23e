import { inject, injectAsync, Service } from '@angular/core';
import type { AlertOptions, ToastOptions } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { BackKey } from '../../../platform/back-key';
import { EventsService } from '../../events/events.service';
import { cleanHtml } from '../../localization/clean-html';
import { outsideLink } from '../outside-link';

/** Alerts and toasts. */
@Service()
export class Alerts {
  private readonly alerts = inject(AlertController);
  private readonly toasts = inject(ToastController);
  private readonly backKey = inject(BackKey);
  private readonly events = inject(EventsService);
  private readonly browser = injectAsync(() =>
    import('../../device/external-browser.service').then((m) => m.ExternalBrowserService),
  );

  /** The messages of the notices that are on screen. */
  private readonly notices = new Set<string>();

  async alert(options: AlertOptions): Promise<HTMLIonAlertElement> {
    const alert = await this.create(options);
    await alert.present();
    return alert;
  }

  /** If the backdrop doesn't close an alert, the back key neither closes it nor leaves the page below. */
  async create(options: AlertOptions): Promise<HTMLIonAlertElement> {
    const alert = await this.alerts.create(withCleanMessage(options));
    if (options.backdropDismiss === false) {
      alert.addEventListener('willPresent', () => void alert.onDidDismiss().then(this.backKey.hold()));
    }
    alert.addEventListener('click', (tap) => void this.followLink(tap));
    // A user who closes the alert has come back from its links.
    alert.addEventListener('willDismiss', () => this.events.publish('supplier:openHyperlink', false));
    return alert;
  }

  /** Shows an alert, unless its message is on screen already: several requests may fail for the same reason. */
  async notice(message: string, options: AlertOptions): Promise<void> {
    if (this.notices.has(message)) return;
    this.notices.add(message);
    try {
      const alert = await this.alert({ ...options, message });
      await alert.onDidDismiss();
    } finally {
      this.notices.delete(message);
    }
  }

  async toast(options: ToastOptions, onClosed?: () => void): Promise<void> {
    const toast = await this.toasts.create(withCleanMessage(options));
    void toast.onDidDismiss().then(onClosed);
    await toast.present();
  }

  private async followLink(tap: Event): Promise<void> {
    const address = outsideLink(tap, this.events);
    if (address) (await this.browser()).launchBrowser(address);
  }
}

/** Ionic shows the message as HTML, and nested tags can get past its own sanitiser. */
const withCleanMessage = <O extends AlertOptions | ToastOptions>(options: O): O =>
  typeof options.message === 'string' ? { ...options, message: cleanHtml(options.message) } : options;
