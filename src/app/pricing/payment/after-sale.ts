/*
 * Turns a completed checkout into the list of requests that must follow it, plus the action that
 * ends the purchase. Nothing is sent while the list is built: each step is a function that
 * resolves with whether it succeeded, and the caller runs them. follow adds the steps that need
 * the checkout's answer and passes them to register, which adds the registration and the coupon.
 * The endings show a message or open a page, and clear what the pricing service remembers about
 * the purchase.
 */
import { inject, Service } from '@angular/core';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { MessageCode, Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { PricingService } from '../../session/purchase/pricing.service';
import { CouponRedemption, PriceOrderResponse, SubscriptionItem } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { AfterPurchase } from './payment';
import { subscriptionEvent, successEvent, successWebEvent, trackerOf } from './payment-events';
import { PurchaseSteps } from './purchase-steps';
import { couponToRedeem, isBackgroundCheck, isKeptPackage, Sale, subscriptionItems } from './sale';

/**
 * Keyed by the origin of the sale. An origin that isn't listed gets the general success message in
 * tellSuccess.
 */
const successCodes: Record<string, MessageCode> = {
  'registration-user-relationship': 'RRP_INCREMENTAL_PAYMENT_SUCCESS',
  'manage-package': 'MANAGE_PACKAGE_PAYMENT_SUCCESS',
  'courses-list': 'COURSE_PAYMENT_SUCCESS',
  myCredentialingService: 'MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS',
  account: 'DOCUMENT_COURSE_PAYMENT_SUCCESS',
};

const checkPaid: LazyPage = () =>
  import('../cbc-payment-success/cbc-payment-success.component').then((m) => m.CbcPaymentSuccessComponent);

/** Knows which steps follow an order that was bought on the billing page. */
@Service()
export class AfterSale {
  private readonly steps = inject(PurchaseSteps);
  private readonly store = inject(PricingModelOperations);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly messages = inject(Messages);
  private readonly modals = inject(Modals);
  private readonly arrivals = inject(Arrivals);
  private readonly texts = inject(LocalizationService);
  private readonly webAnalytics = inject(GoogleAnalyticsService);

  /** `bought` is the order as the checkout returned it. */
  follow(sale: Sale, bought: PriceOrderResponse): AfterPurchase {
    const { buyer, check } = sale;
    // The second version of the checkout needs neither a subscription nor the registration of a
    // check afterwards, so both are left out for it.
    const items = sale.isSecondVersion ? [] : subscriptionItems(sale, bought);
    const isCheck = isBackgroundCheck(sale) && !sale.isSecondVersion;
    // The order of the array is the order of the steps. An overage opens a ticket, and then a
    // background check is not registered.
    const steps: AfterPurchase['steps'] = [
      ...(items.length ? [() => this.subscribe(items)] : []),
      ...(sale.isOverage ? [() => this.steps.openTicket(buyer)] : []),
      ...(isCheck && check && !sale.isOverage ? [() => this.steps.registerCheck(check, buyer)] : []),
    ];
    // A kept package skips register, so neither customers nor a coupon are handled for it.
    if (isKeptPackage(sale)) return this.after(sale, steps, () => this.closeBuyout());
    return this.register(sale, steps);
  }

  /** Also for a free order, which needs no checkout. */
  register(sale: Sale, before: AfterPurchase['steps'] = []): AfterPurchase {
    const { customerOids, buyer } = sale;
    const { userOid, vendorOid } = buyer;
    const couponId = couponToRedeem(sale);
    const isSearch = this.pricing.fbaCategory === 'Multi_Search_Health_System_Flow';
    // The flag is dropped for the multi-search flow and for users who have already paid, even if
    // the sale itself is marked.
    const nonTraditonal = sale.isNonTraditional && !isSearch && !this.profiles.getLoginUserProfile().paidUser;
    const registration = { vendorOid, userOid, customerOids, nonTraditonal };
    // Without a coupon to redeem this is falsy, and the step below is left out.
    const redemption = couponId && { vendorOid, fein: buyer.fein, couponId, userOid: userOid ?? '' };
    const steps = [
      ...before,
      ...(customerOids.length ? [() => this.steps.saveVendorRep(registration)] : []),
      ...(redemption ? [() => this.redeem(redemption, sale)] : []),
    ];
    // A total of 9 leads to the success message, while a total of 0 goes to decide. The message
    // isn't awaited, so the purchase can count as finished while it is still open.
    return this.after(sale, steps, () => (sale.order.totalPrice ? void this.tellSuccess(sale) : this.decide(sale)));
  }

  private after({ order }: Sale, steps: AfterPurchase['steps'], end: () => void): AfterPurchase {
    return { bought: order.oid, page: '/pricing-model/billing-info', steps, isPaid: !!order.totalPrice, end };
  }

  private subscribe(items: readonly SubscriptionItem[]): Promise<boolean> {
    // Tracked before the request, so a retry is reported again.
    this.pricing.track('updateUserSubscription', subscriptionEvent(items));
    return this.steps.subscribe(items);
  }

  private async redeem(redemption: CouponRedemption, { buyer, order }: Sale): Promise<boolean> {
    const isDone = await this.steps.redeem(redemption);
    // Reported only when the coupon was redeemed and has brought the total down to 0.
    if (isDone && !order.totalPrice) {
      const { userId, fein, vendorOid, userOid } = buyer;
      const event = { userId, fein, vendorOid, userOid, couponDetails: order };
      this.pricing.track('PF_Billing_Info_Full_Coupon_Availed', event);
    }
    return isDone;
  }

  private closeBuyout(): void {
    // The reference is cleared even if the buyer has moved on, but the page changes only if they
    // are still in the pricing pages.
    this.pricing.userBuyoutsReference$.next(null);
    if (this.isHere()) void this.arrivals.open('/supplier-menu/accounts', undefined, 'root');
  }

  /** Ends a purchase that cost nothing. */
  private decide(sale: Sale): void {
    const { userId: emailId, fein, vendorOid, userOid } = sale.buyer;
    const routerFrom = sale.origin?.toUpperCase() ?? '';
    this.pricing.track('Billing_Info_Decide_Togo', { emailId, fein, vendorOid, userOid, routerFrom });
    // The event is sent in any case. A buyer who has left keeps their page, and the store isn't
    // reset under them.
    if (!this.isHere()) return;
    this.store.resetState();
    this.pricing.goToDecidedPage();
  }

  /** Shows the success message, which leads to the next page. */
  private async tellSuccess(sale: Sale): Promise<void> {
    const { pricing, webAnalytics } = this;
    // Read once, before fbaCategory$ is cleared below, so that the event and its tracker use the
    // same category.
    const category = pricing.fbaCategory;
    pricing.track('PF_Payment_Success', successEvent(sale, !!this.profiles.getLoginUserProfile().paidUser));
    const event = successWebEvent(sale, category, (item) => webAnalytics.prepareGALabel(item));
    webAnalytics.trackEvent(event, { paymentPaid: true }, trackerOf(category));
    pricing.fbaCategory$.next(null);
    pricing.userBuyoutsReference$.next(null);

    if (isBackgroundCheck(sale)) {
      const { signOuts } = this.profiles;
      await this.modals.open(checkPaid, {});
      // The modal can stay open for long. If the count of sign-outs has changed meanwhile, the
      // acknowledgement page must not open in another session.
      if (signOuts === this.profiles.signOuts) void this.arrivals.open('/cbc-acknowledgement');
      return;
    }
    const isService = sale.origin === 'myCredentialingService';
    // A sale without an origin looks up an empty key, finds nothing and gets the general code.
    await this.messages.openMessage(successCodes[sale.origin ?? ''] ?? 'NEW_PRICING_PAYMENT_SUCCESS', {
      title: this.texts.getValue('pricingModel.paymentMethodTitle'),
      message: this.texts.getValue(`pricingModel.${isService ? 'myCredentialingService.' : ''}paymentSuccessInfo`),
    });
  }

  private isHere(): boolean {
    return this.arrivals.url().startsWith('/pricing-model');
  }
}
