/*
 * Opens the partner's portal once the text counts as read and the agreement is saved. The text
 * component decides when the button is enabled, and the portal gets the attributes kept in
 * PricingService, which have to be set before, as the landing page does. The toolbar, the phone's
 * back key and the step after the portal all lead to '/cbc-addon-service', whatever page came
 * before.
 */
import { Component, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { openOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { getBgoCbcDisclaimerAckMessage } from '../../core/profile/consents';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { BackgroundCheckRegistrations } from '../../documents/background-checks/background-check-registrations';
import { CbcProvider } from '../../documents/background-checks/cbc-provider';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { onBackKey } from '../../kit/on-back-key';
import { TextToReadComponent } from '../../kit/text-to-read/text-to-read.component';
import { withoutSwipes } from '../../kit/without-swipes';
import { PricingService } from '../../session/purchase/pricing.service';

/** What the user has to read and agree to before the partner's site opens for a criminal background check. */
@Component({
  selector: 'app-cbc-acknowledgement',
  imports: [BackToolbarComponent, IonButton, IonFooter, IonIcon, L10nPipe, TextToReadComponent],
  template: `
    <app-back-toolbar [title]="'background.label.acknowledgement' | l10n" (back)="goToBack()" />
    <app-text-to-read #text [name]="'background.label.acknowledgement' | l10n" [html]="bgoCbcDisclaimerAckMessage" />
    <ion-footer>
      <p>{{ 'cbc.acknowledgement.review.text' | l10n }}</p>
      <ion-button expand="block" [disabled]="!text.isRead()" (click)="updateAndRedirectToBGOPortal()">
        <ion-icon aria-hidden="true" slot="start" name="open-outline" />
        {{ 'background.label.gotoBackgroundsOnline' | l10n }}
      </ion-button>
    </ion-footer>
  `,
  styles: `
    app-text-to-read {
      line-height: 1.45;
    }
    p {
      margin: 0 0 8px;
      text-align: center;
      color: var(--ion-color-talmor-lightblue);
    }
  `,
})
export class CbcAcknowledgementPage {
  private readonly registrations = inject(BackgroundCheckRegistrations);
  private readonly provider = inject(CbcProvider);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);

  private readonly text = viewChild.required(TextToReadComponent);

  protected readonly bgoCbcDisclaimerAckMessage = getBgoCbcDisclaimerAckMessage();
  private readonly once = singly();

  constructor() {
    addIcons({ openOutline });
    inject(AnalyticsService).trackPageView('Supplier/Cbc Add-on/Acknowledgement');
    const { userId } = inject(LoginProfileService).getLoginUserProfile();
    this.pricing.track('CBC_Ack_Landing', { userId });
    // After a payment, a swipe or the phone's back key would lead back to the bill.
    withoutSwipes();
    onBackKey(() => this.goToBack());
  }

  /**
   * Ionic calls this each time the transition to the page has ended. The constructor would be too
   * early, because a required viewChild throws until the view has been created.
   */
  ionViewDidEnter(): void {
    this.text().check();
  }

  /**
   * Asks for isHere before the save starts, so that it can tell afterwards whether the user has
   * left in the meantime. If they have, the agreement may be saved, but no portal opens over the
   * page they are on now. If the save fails, the user stays here and can tap again.
   */
  protected async updateAndRedirectToBGOPortal(): Promise<void> {
    const registrar = { serviceComponent: 'cbc-acknowledgement', operation: 'updateCbcAcknowledgementStatus' };
    const isHere = this.arrivals.stay();
    const isDone = await this.once(() => this.registrations.acknowledge(registrar));
    if (isDone && isHere()) this.goToBackgroundOnline();
  }

  /**
   * Opens a fixed address instead of going one step back in the history. The second argument is
   * undefined because no data goes along.
   */
  protected goToBack(): void {
    void this.arrivals.open('/cbc-addon-service', undefined, 'back');
  }

  /**
   * Reads the attributes once, so that the tracked parameters and the opened portal agree. Leaving
   * the page right after means that a user who returns from the partner finds the landing page,
   * which loads the record anew.
   */
  private goToBackgroundOnline(): void {
    const attributes = this.pricing.selectedCbcAddonAttributes;
    const about = { action: 'goto_bgo_clicked', label: 'CBC_Ack_Page' };
    this.pricing.track('cbc_ack_bgo_params', { ...about, ...this.provider.portalParameters(attributes) });
    this.provider.goToBgoPortal(attributes);
    this.goToBack();
  }
}
