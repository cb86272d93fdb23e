/*
 * Loads the user's record of the check whenever the page is entered, and derives the offer from it
 * and from the package in the profile. The text of the tapped button decides the way: to an order,
 * to the acknowledgement or to the partner's portal. An ordered record is remembered by identity,
 * so a second tap shows the next step instead of ordering again, until a reload brings a new
 * record. On the way to the acknowledgement, the states are left in PricingService, where that
 * page finds them.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { userInView } from '../../core/profile/user-in-view';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { CbcProvider } from '../../documents/background-checks/cbc-provider';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { SupportContactsComponent } from '../../kit/support-contacts/support-contacts.component';
import { AddonSubscription, AddonSubscriptions } from '../../session/purchase/addon-subscriptions';
import { PricingService } from '../../session/purchase/pricing.service';
import { AddonPriceComponent } from '../addon-price/addon-price.component';
import { backgroundCheckTerms } from '../terms/addon-terms';
import { TermsLinkComponent } from '../terms/terms-link.component';
import { TermsSwitchComponent } from '../terms/terms-switch.component';
import { checkOffer, isPurchase } from './check-offer';
import { CheckOrder } from './check-order';

/** Sells criminal background checks, shows the status of the user's check, and leads to the partner who makes it. */
@Component({
  selector: 'app-cbc-service-landing',
  imports: [
    AddonPriceComponent,
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonList,
    L10nPipe,
    NgTemplateOutlet,
    NotLoadedComponent,
    SupportContactsComponent,
    TermsLinkComponent,
    TermsSwitchComponent,
  ],
  templateUrl: './cbc-service-landing.page.html',
  styleUrls: ['../addon-text.scss', './cbc-service-landing.page.scss'],
})
export class CbcServiceLandingPage {
  protected readonly provider = inject(CbcProvider);
  private readonly addons = inject(AddonSubscriptions);
  private readonly order = inject(CheckOrder);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);

  private readonly profile = userInView();
  protected readonly cbcSubscriptionDetails = new LastAnswer(() => this.addons.backgroundCheck());
  protected readonly termsOfUseChecked = signal(false);
  protected readonly showTermsOfUseErrorMsg = signal(false);

  private readonly isInPackage = computed(() => !!this.profile().bgoCbcInDiamondPackage);
  /**
   * Until a record is loaded, the offer is made from an empty one, so checkOffer has to cope with
   * missing fields.
   */
  protected readonly offer = computed(() => checkOffer(this.cbcSubscriptionDetails.value() ?? {}, this.isInPackage()));
  /** The numbers of the questions and answers on the page. Those about the package come first. */
  protected readonly questions = computed(() => [...(this.isInPackage() ? [1, 2, 3, 4, 5] : []), 6, 7, 8, 9]);

  protected readonly terms = backgroundCheckTerms;
  private readonly once = singly();
  /** The record that was last ordered. It is outdated since then, and must not be ordered again. */
  private ordered: AddonSubscription | undefined;

  constructor() {
    inject(AnalyticsService).trackPageView('CBC');
    this.pricing.track('CBC_Landing', { userId: this.profile().userId });
    // This also does the first load, so the constructor must not start another.
    whenEntered(() => void this.refreshThisOrderPage());
  }

  /**
   * Switching the terms off shows no message yet; that waits for a tap on the purchase button.
   */
  protected termsOfUseCheckedChanged(isChecked: boolean): void {
    this.termsOfUseChecked.set(isChecked);
    if (isChecked) this.showTermsOfUseErrorMsg.set(false);
  }

  /** Acts on a button by its text, which comes from the server. Unknown texts lead to the partner's site. */
  protected async puchaseOrAccessCbcPortal(action: string): Promise<void> {
    // Read once, so that the whole way works with the record the user saw when tapping, even if a
    // reload replaces it.
    const check = this.cbcSubscriptionDetails.value();
    if (!check) return;
    if (isPurchase(action)) {
      await this.once(() => this.purchaseService(check));
    } else if (action === 'Complete Background Check' && !check.acknowledged) {
      this.track('cbc_status_action_Clicked', 'navigateTo_CBC_acknowledgement', check);
      const { sorRefId, sopRefId } = check;
      // Uses || so that 0 and an empty text become 'NA' as well as a missing id, while 12 becomes
      // '12'.
      const states = { sorRefId: String(sorRefId || 'NA'), sopRefId: String(sopRefId || 'NA') };
      // Has to be set before the page opens, because the acknowledgement passes these attributes
      // on to the portal.
      this.pricing.selectedCbcAddonAttributes = { type: 'CBC', ...states };
      await this.arrivals.open('/cbc-acknowledgement');
    } else {
      this.track('cbc_status_action_Clicked', 'navigateTo_BGO_Portal', check);
      // The last argument is false for 'Complete Background Check', which comes here only when
      // already acknowledged, and true for every other text.
      this.goToBackgroundOnline(check, action !== 'Complete Background Check');
    }
  }

  private async purchaseService(check: AddonSubscription): Promise<void> {
    // Compares the object, not its content. This comes before the question about the terms, so the
    // next step opens even if the switch has been turned off since the order.
    if (check === this.ordered) return this.order.showNext();
    if (!this.termsOfUseChecked()) return this.showTermsOfUseErrorMsg.set(true);
    this.track('purchase_cbc_Clicked', 'navigateTo_CBC_Confirmation_popup', check);
    // Taken before the order begins, so that isHere() notices if the user leaves during the
    // questions or the request.
    const isHere = this.arrivals.stay();
    const end = await this.order.begin(check);
    // This and the next step must happen even if the user has left. A record that was ordered, or
    // may have been, would otherwise still be offered for a purchase.
    if (end === 'ordered') this.ordered = check;
    if (end === 'unknown') this.cbcSubscriptionDetails.drop();
    // If the user has left, the page reloads when they come back.
    if (!isHere()) return;
    if (end === 'ordered') await this.order.showNext();
    // After 'changed' the old record stays visible until the new one arrives, and even if the
    // reload fails. After 'unknown' it is already gone. Any other end leaves the page as it is,
    // ready for another try.
    if (end === 'unknown' || end === 'changed') await this.refreshThisOrderPage();
  }

  private async refreshThisOrderPage(): Promise<void> {
    // Each load asks for the agreement anew, so a consent given for an earlier record does not
    // carry over to the next one.
    this.termsOfUseChecked.set(false);
    await this.cbcSubscriptionDetails.load();
  }

  private goToBackgroundOnline(check: AddonSubscription, bare: boolean): void {
    const about = { label: 'CBC_Landing_Page', component: 'cbc-service-landing' };
    // The portal's parameters are spread last, so they would win over a label or component of the
    // same name.
    this.pricing.track('bgo_cbc_redirection', { ...about, ...this.provider.portalParameters(check) });
    this.provider.goToBgoPortal(check, bare);
  }

  private track(event: string, label: string, check: AddonSubscription): void {
    const { status, paid, acknowledged, action: actionBtn, subAction } = check;
    // A missing or empty subAction is tracked as 'NA', while the other values go out as they are,
    // even if undefined.
    this.pricing.track(event, { label, status, paid, acknowledged, actionBtn, subActionBtn: subAction || 'NA' });
  }
}
