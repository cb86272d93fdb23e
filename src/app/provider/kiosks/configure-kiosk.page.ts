/*
 * Displays a code that the previous page has already loaded and handed over; it makes no request
 * itself. On entry the page takes the handed object from the arrivals service and puts it into a
 * signal, from which the template draws the picture.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { brightenScreen } from '../../kit/code-picture/brighten-screen';
import { CodePictureComponent } from '../../kit/code-picture/code-picture.component';
import { KioskConfigureInfo } from './kiosks';

/** Shows the QR code that configures a new kiosk for its location. */
@Component({
  selector: 'app-reconfigure',
  imports: [BackToolbarComponent, CodePictureComponent, IonContent, L10nPipe],
  template: `
    <app-back-toolbar defaultHref="/provider-menu/settings" [title]="'configureKiosk.label.title' | l10n" />
    <ion-content>
      <section class="group ion-padding ion-text-center">
        <app-code-picture [jpeg]="configureInfo().QR_CODE" [size]="configureInfo().qrCodeSize" />
        <p>{{ 'configureKiosk.label.infoMsg' | l10n }}</p>
        @if (isBright) {
          <p class="brightness">{{ 'configureKiosk.label.brightnessInfo' | l10n }}</p>
        }
      </section>
    </ion-content>
  `,
  styles: `
    .brightness {
      font-size: 0.875rem;
      color: var(--ion-color-talmor-blue);
    }
  `,
})
export class ConfigureKioskPage {
  private readonly arrivals = inject(Arrivals);

  /**
   * Empty until the page is entered, so the template must cope with an undefined picture and size.
   * The size may also stay undefined afterwards, as it is optional.
   */
  protected readonly configureInfo = signal<Partial<KioskConfigureInfo>>({});
  /**
   * The result decides whether the hint about brightness appears under the code.
   */
  protected readonly isBright = brightenScreen();

  constructor() {
    inject(AnalyticsService).trackPageView('Provider/Kiosk-Reconfigure/Reconfigure');
    whenEntered(() => {
      const handed = this.arrivals.take<{ configureInfo: KioskConfigureInfo }>();
      // When nothing was handed over, the signal keeps the value it had instead of being
      // overwritten with undefined.
      if (handed?.configureInfo) this.configureInfo.set(handed.configureInfo);
    });
  }
}
