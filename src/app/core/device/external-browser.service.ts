/*
 * Opens an address from a tap while a loading indicator covers the screen. `launchBrowser` admits
 * one launch at a time and starts `open`, which shows the indicator, waits half a second and
 * passes the address on through `handOver`. That method turns a failure into false, so `open` can
 * close the indicator first and then show the error alert.
 */
import { inject, Service } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';
import { InAppBrowser } from '../../platform/in-app-browser';
import { SystemBrowser } from '../../platform/system-browser';
import { LocalizationService } from '../localization/localization.service';
import { wait, within } from '../time/wait';
import { UiHelperService } from '../ui/ui-helper.service';

@Service()
export class ExternalBrowserService {
  private readonly view = inject(SystemBrowser);
  private readonly browser = inject(InAppBrowser);
  private readonly texts = inject(LocalizationService);
  private readonly loading = inject(LoadingController);
  private readonly ui = inject(UiHelperService);
  private opening = false;

  /** Opens the address in the system browser view, or outside the app if the view can't show it. */
  launchBrowser(url: string): void {
    // A second tap may come before the indicator covers the link.
    if (this.opening) return;
    this.opening = true;
    // Runs whether `open` resolves or rejects, so a failed launch doesn't block later taps.
    void this.open(url).finally(() => (this.opening = false));
  }

  private async open(url: string): Promise<void> {
    // Not awaited yet, so the half second runs alongside the animation instead of after it.
    const indicator = this.showIndicator();
    await wait(500);
    // If the phone never answers, the indicator closes after ten seconds.
    const opened = await within(10_000, this.handOver(url), true);
    // Waits until the indicator has been presented, because one dismissed earlier would still open
    // and stay.
    await (await indicator).dismiss();
    if (opened) return;
    await wait(100);
    this.showError();
  }

  private async handOver(url: string): Promise<boolean> {
    try {
      // The `await` keeps a rejection inside this `try`, so it becomes false instead of leaving
      // the method.
      if (this.view.canShow(url)) await this.view.open(url);
      else this.browser.open(url, '_system', 'location=yes');
      return true;
    } catch (error) {
      console.warn('The browser view did not open', error);
      return false;
    }
  }

  private async showIndicator(): Promise<HTMLIonLoadingElement> {
    const indicator = await this.loading.create({ message: this.texts.getValue('common.loading') });
    await indicator.present();
    return indicator;
  }

  private showError(): void {
    this.ui.showConfirmAlert({
      header: 'Error!',
      message: this.texts.getValue('geoVisit.label.showErrorAlert'),
      buttons: [this.texts.getValue('common.OK')],
    });
  }
}
