/*
 * Directs a purchase from the moment the user arrives until a page opens, the purchase is
 * completed without payment, or the user is sent back. Arriving resets the store and runs `land`,
 * which picks a path from the origin and the registration status; paths with something to sell ask
 * the store for a price first. A result of false on any path means that nothing could be opened,
 * and the caller then leaves. Refusals arrive separately through `refusals$`, and an order refused
 * without a reason can run `land` a second time, with `isRenewed` keeping the two paths from
 * acting against each other.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { filter, firstValueFrom } from 'rxjs';
import { EventsService } from '../../core/events/events.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { whenEntered } from '../../core/ui/when-entered';
import { companyChanges } from '../../session/purchase/enhanced-profile';
import { PricingService } from '../../session/purchase/pricing.service';
import { isRefund, itemOf } from '../orders';
import { Purchase } from '../purchase';
import { PriceOrderRequest, PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { WithoutPayment } from '../without-payment';
import { landingOf, tiersInOrder } from './landing';

/**
 * Holds the pages of a purchase. It has no content itself: it finds out which page comes first, and shows the refusals
 * of requests from any of them. If no page can be opened, it goes back to where the purchase began.
 */
@Component({
  selector: 'app-pricing-model',
  imports: [IonRouterOutlet],
  providers: [Purchase, WithoutPayment],
  template: '<ion-router-outlet />',
})
export class PricingModelComponent {
  /**
   * This and `WithoutPayment` are provided by the component, so they end with it. Whatever must
   * outlast a visit can't be kept in their fields.
   */
  private readonly purchase = inject(Purchase);
  private readonly withoutPayment = inject(WithoutPayment);
  private readonly pricing = inject(PricingService);
  private readonly store = inject(PricingModelOperations);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /** Whether the user came with the browser's back button, which phones don't have. */
  private isStepBack = false;
  /** Whether the company's plans were loaded again because they had changed before an order. */
  private isRenewed = false;

  constructor() {
    const events = inject(EventsService);
    events.publish('supplier:isPricingModelFlow', true);
    inject(DestroyRef).onDestroy(() => {
      events.publish('supplier:isPricingModelFlow', false);
      this.pricing.endNonTraditional();
    });
    // The navigation that creates this component has already started by now and isn't seen here,
    // so the first arrival begins a purchase. Later ones set the flag before the page is entered.
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(({ navigationTrigger }) => {
        this.isStepBack = navigationTrigger === 'popstate';
        if (this.isStepBack) this.store.resetState();
      });
    this.store.refusals$.pipe(takeUntilDestroyed()).subscribe(({ isOrder, words }) => {
      if (isOrder) void this.tellRefusedOrder(words);
      else this.tellRefusal(words);
    });
    // Stepping back from the first page ends on this empty one. Beginning again would send the
    // user straight forward to the page they just left.
    whenEntered(() => void (this.isStepBack ? this.leave() : this.begin()));
  }

  private async begin(): Promise<void> {
    const { purchase, store } = this;
    // Must come before the two updates below, which it would otherwise wipe out.
    store.resetState();
    store.updateState('idnCartState', this.pricing.selectIDNs$.value);
    store.updateRouterUrl(purchase.origin);
    purchase.order = undefined;
    this.isRenewed = false;
    this.pricing.track('PF_Initial_Call', { userOid: purchase.buyer.userOid });
    // Neither this nor the recent payment is awaited, so the first page doesn't wait for them.
    void this.keepCompany();
    void purchase.recentPayment();
    if (!(await this.land())) await this.leave();
  }

  /** Opens the first page, or completes the purchase if it needs none. Resolves with false if neither works. */
  private async land(): Promise<boolean> {
    const { purchase, pricing } = this;
    const { userOid, vendorOid } = purchase.buyer;
    const status = pricing.registrationStatus$.value;
    // Reads the status anew on each call, so a second run after `renew` follows the new landing
    // page.
    switch (landingOf(purchase.origin, status?.landingPage, purchase.isNonTraditional)) {
      case 'packages':
        await purchase.open('service-packages', 'root');
        return true;
      case 'registration':
        return this.withoutPayment.finish();
      case 'addOn': {
        const featureOid = pricing.addOnSelectedId$.value;
        const isCheck = purchase.origin === 'cbcAddonService';
        const attributeOid = isCheck ? pricing.selectedCbcAddonAttributes?.sorAttributeOid : undefined;
        return this.sell({ userOid, vendorOid, featureOid, type: 'addon', attributeOid });
      }
      case 'package':
        return this.sell({ userOid, vendorOid, packageOids: [pricing.selectedPackageOid$.value] });
      case 'membership':
        this.prepareTiers();
        return this.register({
          userOid,
          vendorOid,
          tierPlanId: status?.planTierId,
          selectedIdns: pricing.selectIDNs$.value,
          ...(purchase.origin === 'registration-user-relationship'
            ? { traditionalConversion: true }
            : { couponId: pricing.nonTraditionalCouponId$.value ?? '' }),
        });
      case 'tierPlans':
        this.prepareTiers();
    }
    // Reached by `tierPlans` and also by `nothing`, which has no case of its own and opens the
    // page without preparing the tiers.
    await purchase.open('tier-plans', 'root');
    return true;
  }

  /** The store freezes what it is given, so it gets a new object instead of the registration status. */
  private prepareTiers(): void {
    this.pricing.attentionMessage$.next(null);
    const { tiersList, planTierId, fein, message } = this.pricing.registrationStatus$.value ?? {};
    const isConversion = this.purchase.isNonTraditional && this.purchase.origin === 'registration-user-relationship';
    if (!tiersList || isConversion) return;
    // Without a plan that matches `planTierId`, null clears the earlier selection.
    this.store.updateSelectedTierPlan(tiersList.find(({ id }) => id === planTierId) ?? null);
    this.store.updateState('tierConfigListState', { tiersList: tiersInOrder(tiersList), fein, message });
  }

  /** Prices a package or an add-on, and opens the billing page. */
  private async sell(request: PriceOrderRequest): Promise<boolean> {
    const order = await this.price(request);
    return order ? this.purchase.openBill(order, 'root') : this.isLedOn();
  }

  private async register(request: PriceOrderRequest): Promise<boolean> {
    const { purchase, store, withoutPayment } = this;
    const order = await this.price(request);
    if (!order) return this.isLedOn();
    // A price of 0 is checked before the refund, so such an order goes to `finish` whatever its
    // action says.
    if (!order.totalPrice) return withoutPayment.finish(order);
    // If `tellAttention` resolves with false, no refund is sent and the user is led back.
    if (isRefund(order)) return (await withoutPayment.tellAttention(order)) && withoutPayment.giveBack(order);
    const tier = itemOf(order, 'tierplan');
    const isOwnTier = order.userType === 'Non-Traditional' || purchase.origin === 'registration-user-relationship';
    if (tier && isOwnTier) {
      // Replaces the selection made by `prepareTiers` with the plan that was really priced. Other
      // buyers keep theirs.
      store.updateSelectedTierPlan({ id: tier.itemId, tierCode: order.tierCode, tierName: tier.itemName });
    }
    await purchase.open('billing-info', 'root');
    return true;
  }

  private price(request: PriceOrderRequest): Promise<PriceOrderResponse | undefined> {
    void this.purchase.cards();
    return this.purchase.priced(this.store.placeOrder(request));
  }

  /** Whether the message about changed plans will start over. It does so only once, to avoid an endless loop. */
  private async isLedOn(): Promise<boolean> {
    // True keeps `begin` from leaving while the message is still open, because `renew` will call
    // `land` itself. During that second run `isRenewed` is already set, so another refusal gives
    // false and `renew` leaves.
    return !this.isRenewed && (await firstValueFrom(this.store.getOrderPriceFailed$)) === '';
  }

  private async leave(): Promise<void> {
    const { purchase, arrivals, pricing } = this;
    // Once a page such as `billing-info` is open, the address is longer, and the user stays there.
    if (!purchase.isAt() || arrivals.url() !== '/pricing-model') return;
    if (!(await arrivals.back())) pricing.pricingBackBtnCase(purchase.origin);
  }

  private async keepCompany(): Promise<void> {
    const company = await this.purchase.company();
    if (company) await this.profiles.update(companyChanges(company));
  }

  private tellRefusal(error: string): void {
    if (!this.purchase.isAt()) return;
    this.pricing.track('PF_Error_Message', { error });
    this.pricing.handleErrorResponseAlert(error);
  }

  /** An order is refused without a reason if the company's plans have changed. They are then loaded again, once. */
  private async tellRefusedOrder(detail: string): Promise<void> {
    if (!this.purchase.isAt()) return;
    const message = detail || this.texts.getValue('pricing.selectedPlanNoLongerAvailableInfo');
    this.pricing.track('PF_Checkout_Order_API_Error', { errorMessage: message });
    // Waits for the user before reading `isRenewed`, and shows the message even if nothing is
    // loaded again.
    if ((await this.questions.tell(message)) && !detail && !this.isRenewed) await this.renew();
  }

  private async renew(): Promise<void> {
    const { purchase, pricing, store } = this;
    // Asked again because the user may have left the purchase while the message was open.
    if (!purchase.isAt()) return;
    // Set before `land` runs again, or a second refusal without a reason would start another
    // round.
    this.isRenewed = true;
    pricing.restrictServicePackagesRoute$.next(true);
    if (purchase.isNonTraditional) pricing.endNonTraditional();
    const { userOid, vendorOid } = purchase.buyer;
    const request = { userOid, selectedIdns: pricing.selectIDNs$.value.join(), vendorOid };
    pricing.track('PF_Get_Registration_Status', request);
    const end = await store.getRegistrationStatus(request);
    if (end === 'answered') {
      // `land` and `prepareTiers` read the status from here, so it has to be replaced first.
      pricing.registrationStatus$.next(await firstValueFrom(store.getRegistrationStatusResponse$));
      if (await this.land()) return;
    }
    await this.leave();
  }
}
