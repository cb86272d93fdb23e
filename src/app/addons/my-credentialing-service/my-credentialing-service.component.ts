/*
 * Shows one add-on and lets the user buy it, with everything that depends on the purchase drawn
 * from a single loaded answer. Entering the page loads the subscription into
 * `myCredentialingServiceDetails`, and `support` derives the contacts from it, so the two change
 * together. `purchaseService` gets the subscription from its caller, and drops the loaded answer
 * once the purchase has led away. The texts, benefits and terms are imported constants, put on the
 * class so that the template can read them.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { SupportContactsComponent } from '../../kit/support-contacts/support-contacts.component';
import { AddonPurchase } from '../../session/purchase/addon-purchase';
import { AddonSubscription, AddonSubscriptions } from '../../session/purchase/addon-subscriptions';
import { PricingService } from '../../session/purchase/pricing.service';
import { AddonPriceComponent } from '../addon-price/addon-price.component';
import { benefits, credentialingServiceText } from '../credentialing-service';
import { credentialingServiceTerms } from '../terms/addon-terms';
import { TermsLinkComponent } from '../terms/terms-link.component';
import { TermsSwitchComponent } from '../terms/terms-switch.component';

/** Sells the help of credentialing experts, and shows users who have bought it how to reach them. */
@Component({
  selector: 'app-my-credentialing-service',
  imports: [
    AddonPriceComponent,
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonList,
    L10nPipe,
    NotLoadedComponent,
    SupportContactsComponent,
    TermsLinkComponent,
    TermsSwitchComponent,
  ],
  templateUrl: './my-credentialing-service.component.html',
  styleUrl: '../addon-text.scss',
})
export class MyCredentialingServiceComponent {
  private readonly addons = inject(AddonSubscriptions);
  private readonly purchase = inject(AddonPurchase);
  private readonly arrivals = inject(Arrivals);

  protected readonly myCredentialingServiceDetails = new LastAnswer(() => this.addons.credentialingService());
  protected readonly termsOfUseChecked = signal(false);

  /**
   * Reads the contacts by position: phone first, then note, then email. Before an answer, or
   * without `supports`, all three are undefined. A list of two entries sets phone and note and
   * leaves email undefined; a fourth entry would be ignored.
   */
  protected readonly support = computed(() => {
    const [phone, note, email] = this.myCredentialingServiceDetails.value()?.supports ?? [];
    return { phone, note, email };
  });

  protected readonly text = credentialingServiceText;
  protected readonly benefits = benefits;
  protected readonly terms = credentialingServiceTerms;

  constructor() {
    inject(AnalyticsService).trackPageView('MCS');
    const { userId } = inject(LoginProfileService).getLoginUserProfile();
    inject(PricingService).track('MCS_Landing', { userId });
    whenEntered(() => void this.myCredentialingServiceDetails.load());
  }

  protected async purchaseService({ featureOid = '' }: AddonSubscription): Promise<void> {
    const event = 'MYCEREDENTIALINGSERVICE_Purchase_Now_Click';
    const hasLeft = await this.purchase.begin(featureOid, 'myCredentialingService', event);
    // The answer describes the time before the purchase, so it must not outlive a purchase that
    // led away.
    if (hasLeft) this.myCredentialingServiceDetails.drop();
  }

  /**
   * Goes to a fixed page, not to the previous one in the history, so the path must match the
   * `extras-landing` route in the supplier menu.
   */
  protected goToBack(): void {
    void this.arrivals.open('/supplier-menu/extras-landing', { isFromFab: true }, 'back');
  }
}
