/*
 * Presents the sign-out code of one badge, with the holder's company, the badge number, the
 * sign-in time and, if known, the location. The badge and the code are handed in together by
 * whoever opens the modal, so nothing is requested here. While the component is created, it also
 * asks for a brighter screen and records the page view.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alarmOutline, locationOutline } from 'ionicons/icons';
import { BadgingEventRecord, SignOutCode } from '../../badging/printed-badges';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { badgingDateAndTime } from '../../core/time/date-formats';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { brightenScreen } from '../../kit/code-picture/brighten-screen';
import { CodePictureComponent } from '../../kit/code-picture/code-picture.component';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';

/** Shows the code that the facility scans to sign the badge out. */
@Component({
  selector: 'app-sign-out-qr-code',
  imports: [CodePictureComponent, IonContent, IonIcon, L10nPipe, ModalToolbarComponent],
  template: `
    <app-modal-toolbar [title]="'badging.label.signOutQRCode' | l10n" />
    <ion-content>
      @let badge = badgingDetails();
      <article class="group">
        <h2>{{ badge.customerName }}</h2>
        <p>{{ 'repDetails.label.badgeNumber' | l10n }} {{ badge.badgeNumber }}</p>
        <p>
          <ion-icon aria-hidden="true" name="alarm-outline" /> {{ dateAndTimeFormated(badge.signedInOnLocal ?? '') }}
        </p>
        @if (badge.entryLocationName) {
          <p><ion-icon aria-hidden="true" name="location-outline" /> {{ badge.entryLocationName }}</p>
        }
        <app-code-picture [jpeg]="qrCodeInfo().QR_CODE" [size]="qrCodeInfo().qrCodeSize" />
        @if (isBright) {
          <p>
            <small>{{ 'configureKiosk.label.brightnessInfo' | l10n }}</small>
          </p>
        }
      </article>
    </ion-content>
  `,
  styleUrl: '../../kit/code-picture/code-page.scss',
})
export class SignOutQrCodeComponent {
  /**
   * Both inputs are required, and reading one before it is set throws an error. The constructor
   * therefore leaves them alone, and the template reads them later.
   */
  readonly badgingDetails = input.required<BadgingEventRecord>();
  readonly qrCodeInfo = input.required<SignOutCode>();

  /**
   * Runs as the component is created, and its result decides whether the note about brightness is
   * shown below the code.
   */
  protected readonly isBright = brightenScreen();
  /**
   * The template passes an empty string if the badge has no sign-in time, so this function gets a
   * string in either case.
   */
  protected readonly dateAndTimeFormated = badgingDateAndTime;

  constructor() {
    addIcons({ alarmOutline, locationOutline });
    inject(AnalyticsService).trackPageView('Supplier/badging/signoutQrcode');
    closeOnMove();
  }
}
