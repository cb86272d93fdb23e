/*
 * Runs the page on which a tier plan is chosen. Entering clears old answers, reports the visit and
 * shows the server's message if it hasn't been shown for this registration status. Choosing a tier
 * places an order, or changes the refused one, and `goOn` then shows any new message and leads to
 * the packages, the billing page, a refund or completion. `attentionMessage$` remembers the
 * message already read, so both paths avoid repeating it.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { PricingService } from '../../session/purchase/pricing.service';
import { TierPlan } from '../../session/registration/registration-status';
import { Attention } from '../attention';
import { itemOf, orderEvent } from '../orders';
import { Purchase } from '../purchase';
import { PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { TierCardComponent } from '../tiers/tier-card/tier-card.component';
import { WithoutPayment } from '../without-payment';
import { afterChoice, isNews } from './after-choice';

/** Lets a representative choose how many health systems their company may register with. */
@Component({
  selector: 'app-tier-plans',
  imports: [BackToolbarComponent, IonButton, IonContent, L10nPipe, TierCardComponent],
  templateUrl: './tier-plans.component.html',
  styles: `
    .intro,
    .none {
      margin: 12px 16px 0;
      font-size: 0.875rem;
      text-align: center;
      color: var(--ion-color-talmor-text-grey);
    }
    .none {
      color: var(--ion-color-talmor-red);
    }
  `,
})
export class TierPlansComponent {
  private readonly purchase = inject(Purchase);
  private readonly withoutPayment = inject(WithoutPayment);
  private readonly pricing = inject(PricingService);
  private readonly store = inject(PricingModelOperations);
  private readonly attention = inject(Attention);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly texts = inject(LocalizationService);

  /**
   * Undefined until the store has emitted, which is different from an empty list.
   */
  protected readonly tiers = toSignal(this.store.getTierDetails$);

  private readonly once = singly();
  /**
   * The registration status for which `enter` last ran. It is compared by reference, so a newly
   * loaded status object allows the message again.
   */
  private toldStatus: object | null = null;

  /**
   * The event goes out here once for each instance of the page. `reportLanding` sends it with more
   * details on entering, when the company is known.
   */
  constructor() {
    inject(AnalyticsService).trackPageView('Pricing_Flow/Tier_Selection');
    this.pricing.track('PF_Tier_Selection_Page_Landing', this.purchase.buyer);
    whenEntered(() => void this.enter());
  }

  /**
   * Ends the mode in which a choice changes the refused order. Otherwise a choice on a later visit
   * would still change that order instead of placing a new one.
   */
  ionViewWillLeave(): void {
    this.pricing.restrictServicePackagesRoute$.next(false);
  }

  protected async onSelectTierPlan(tier: TierPlan): Promise<void> {
    await this.once(() => this.select(tier));
  }

  /**
   * The origin is read first because `resetState` without a name clears the whole state, including
   * `routerState`. If there is no origin, the state is still cleared, but the page stays.
   */
  protected async goToBack(): Promise<void> {
    const origin = await firstValueFrom(this.store.getRouterState$);
    this.store.resetState();
    if (!origin) return;
    this.pricing.pricingBackBtnCase(origin);
    this.pricing.track('PF_Back_From_Tier_Selection', this.purchase.buyer);
  }

  private async enter(): Promise<void> {
    // An earlier answer must not be mistaken for a new one.
    ['cardDetailsState', 'priceOrderState', 'priceValidateOrderState'].forEach((slice) => this.store.resetState(slice));
    const { isFrom } = this.arrivals.take<{ isFrom: string }>() ?? {};
    // Not awaited, so that loading the company doesn't delay the message below.
    void this.reportLanding();
    // The comparison with false skips the case in which the tiers haven't arrived and the result
    // is undefined. An empty list gives false, so it counts as nothing eligible.
    if (this.tiers()?.some(({ eligible }) => eligible) === false) this.tellNothingEligible();

    const status = this.pricing.registrationStatus$.value;
    const isTold = this.toldStatus === status || isFrom === 'billingInfoPage';
    // Set before the first await, so that entering again during the wait doesn't show the message
    // twice. A status without a message is marked too.
    this.toldStatus = status;
    const message = await firstValueFrom(this.store.getIncrementalAlertMessage$);
    if (!message || isTold) return;
    this.pricing.track('PF_Tier_Page_Incremental_Popup', { message: 'popup on tier list page landing' });
    // The message counts as read only after `show` resolves with a truthy value. From then on
    // `isNews` doesn't repeat it for an ordinary action.
    if (await this.attention.show(message, 'common.OK')) this.pricing.attentionMessage$.next(message);
  }

  private async reportLanding(): Promise<void> {
    // Without a company there is no event.
    if (!(await this.purchase.company())) return;
    const { userId: emailId, ...buyer } = this.purchase.buyer;
    const routerFrom = this.purchase.origin?.toUpperCase() ?? '';
    this.pricing.track('PF_Tier_Selection_Page_Landing', { emailId, ...buyer, routerFrom });
  }

  private tellNothingEligible(): void {
    const message = this.texts.getValue('pricing.supportTicketInfo');
    const selectedIdns = this.pricing.selectIDNs$.value;
    const event = { ...this.purchase.buyer, selectedIdns, message };
    this.pricing.track('PF_Tier_Selection_Support_Ticket_Creation', event);
    this.pricing.handleSupportTicketCase(message);
  }

  /**
   * Works out whether to place or change an order, waits for its price and hands the result to
   * `goOn`.
   */
  private async select(tier: TierPlan): Promise<void> {
    const { userId: emailId, fein, vendorOid, userOid } = this.purchase.buyer;
    const selectedIdns = this.pricing.selectIDNs$.value;
    this.store.updateSelectedTierPlan(tier);
    // Runs alongside the order, and its result isn't needed here.
    void this.purchase.cards();
    this.pricing.track('PF_Tier_Selection_Select_Tier', {
      emailId,
      fein,
      vendorOid,
      userOid,
      planTierId: tier.id,
      selectedIdns: JSON.stringify(selectedIdns.join()),
    });

    // With no health systems selected, the length 0 is spread, which adds nothing, so the request
    // has no `selectedIdns` at all instead of an empty list.
    const request = { tierPlanId: tier.id, vendorOid, userOid, ...(selectedIdns.length && { selectedIdns }) };
    // An order is changed only if the flag is set and the purchase still holds one. In all other
    // cases a new one is placed.
    const refused = this.pricing.restrictServicePackagesRoute$.value ? this.purchase.order : undefined;
    // A package chosen earlier is sent along with the new tier.
    const packageItem = itemOf(refused, 'package');
    const command = refused
      ? this.store.placeUpdateOrder({
          ...request,
          id: refused.oid,
          ...(packageItem && { packageOids: [packageItem.itemId] }),
        })
      : this.store.placeOrder(request);
    const order = await this.purchase.priced(command);
    // The buyer may have left while the price was loading, and must not be moved from another
    // page.
    if (order && this.purchase.isAt('/tier-plans')) await this.goOn(order, !!refused);
  }

  private async goOn(order: PriceOrderResponse, isUpdate: boolean): Promise<void> {
    const { attention = '', totalPrice, totalAmount = totalPrice } = order;
    // Has to be worked out before `attentionMessage$` takes the message over. Afterwards the
    // message would equal the one already read, and an ordinary action would hide it.
    const isTold = isNews(order, this.pricing.attentionMessage$.value);
    if (isTold) {
      this.pricing.attentionMessage$.next(attention);
      this.pricing.track('PF_Tier_Selection_Incremental_Attention', { totalAmount, ...orderEvent(order) });
      // Checks the page again, because the buyer can leave while the message is open.
      if (!(await this.attention.show(attention, 'common.OK')) || !this.purchase.isAt('/tier-plans')) return;
    }
    const { paidUser } = this.profiles.getLoginUserProfile();
    // 'stay' has no case, so the buyer remains here and can choose another tier.
    switch (afterChoice(order)) {
      case 'goOn':
        // A changed order already has a package, unless the server has just asked for one.
        return this.purchase.open(paidUser || (isUpdate && !isTold) ? 'billing-info' : 'service-packages');
      case 'giveBack':
        await this.withoutPayment.giveBack(order, { isTierChosen: true });
        return;
      case 'nothingToPay':
        // A paid user is done when nothing is due. Others still have to choose a package, even at
        // a price of 0.
        if (paidUser) await this.withoutPayment.finish(order);
        else await this.purchase.open('service-packages');
    }
  }
}
