import { inject, Service, signal } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { offlineMessage } from '../../core/http/failures';
import { escapeHtml } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Device } from '../../platform/device';
import { PricingService } from '../../session/purchase/pricing.service';
import { usDollars } from '../amounts';
import { customerParameters, HostedPaymentHandoff } from '../hosted-payment-handoff';
import { isRefund } from '../orders';
import { PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { AfterSale } from './after-sale';
import { Checkout } from './checkout';
import { openPurchase, OpenPurchases, wasPaid } from './open-purchases';
import { Payment } from './payment';
import { checkoutEvent, noPaymentEvent, noPaymentWebEvent, proceedEvent, trackerOf } from './payment-events';
import { checkoutRequest, isKeptPackage, Sale, validationRequest } from './sale';
import { hasSignal } from './signal';

/** The card to pay with. */
export interface PayingCard {
  /** Undefined for a new card. */
  oid?: string;
  /** Whether the buyer enters its details on the hosted page. */
  isHosted: boolean;
  /** Whether the buyer has no primary card yet. */
  isFirst: boolean;
}

/** What the billing page does next: nothing more, stay open for another try, or go back. */
export type PaymentEnd = 'over' | 'stay' | 'back';

const brokenOff =
  'Your last purchase broke off, and your card may have been charged for it. If it was, a receipt comes by e-mail.' +
  '<br><br>Do you want to pay now?';
const perhapsCharged =
  'Your card may have been charged: we do not know yet. If it was, a receipt comes by e-mail.<br><br>' +
  'If you get one, but not what you bought, order the same again today. You will be asked before anything is charged.';

/** Takes the payment for an order, and then starts the steps that follow it. */
@Service()
export class BillingPayment {
  private readonly payment = inject(Payment);
  private readonly checkout = inject(Checkout);
  private readonly openPurchases = inject(OpenPurchases);
  private readonly afterSale = inject(AfterSale);
  private readonly handoff = inject(HostedPaymentHandoff);
  private readonly store = inject(PricingModelOperations);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly questions = inject(Questions);
  private readonly arrivals = inject(Arrivals);
  private readonly device = inject(Device);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);
  private readonly webAnalytics = inject(GoogleAnalyticsService);

  /** The ids of purchased orders. */
  private readonly closed = signal<ReadonlySet<string>>(new Set());

  /** Whether an order must not be paid again. */
  isClosed(orderOid: string): boolean {
    return this.closed().has(orderOid);
  }

  /** Resolves with undefined if another purchase is under way. */
  pay(sale: Sale, card: PayingCard): Promise<PaymentEnd | undefined> {
    return this.payment.begin(async () => {
      if (this.isClosed(sale.order.oid)) return 'over';
      // The price of a refund must never be charged.
      if (isRefund(sale.order)) this.ui.showAlert();
      if (isRefund(sale.order) || !hasSignal(this.ui)) return 'stay';
      if (isKeptPackage(sale)) return this.checkOut(sale);
      this.pricing.track('PF_Proceed_Checkout', proceedEvent(sale));
      const { signOuts } = this.profiles;
      const isPaid = await this.isPaid(sale);
      if (signOuts !== this.profiles.signOuts) return 'over';
      // Otherwise, buyers who have paid would read that their card will be charged.
      if (isPaid) return this.complete(sale, sale.order);
      if (!(await this.isValid(sale))) return 'stay';
      const name = `PF_Billing_Info_${sale.isCardEdited ? 'Edit_Card_' : ''}Checkout`;
      this.pricing.track(name, checkoutEvent(sale));
      if (!sale.order.totalPrice) {
        this.reportNoPayment(sale);
        return this.checkOut(sale);
      }
      if (!(await this.isConfirmed(sale, card))) return 'stay';
      const cardOid = card.isHosted ? await this.enterCard(sale, card) : card.oid;
      return cardOid === undefined ? 'stay' : this.checkOut(sale, cardOid);
    });
  }

  /** Whether the buyer's last purchase broke off after they had paid for the same goods. */
  private async isPaid(sale: Sale): Promise<boolean> {
    const earlier = await this.openPurchases.read(sale);
    if (!earlier) return false;
    return wasPaid(earlier, sale, await this.ui.whileLoading(() => this.checkout.lastPayment(sale)));
  }

  private async isValid(sale: Sale): Promise<boolean> {
    const request = validationRequest(sale);
    if (!request) return true;
    const { userId, fein, vendorOid, userOid } = sale.buyer;
    this.pricing.track('PF_Billing_page_Validate_Order', {
      userId,
      fein,
      vendorOid,
      userOid,
      navigateTo: 'Pricing_Flow_Tier_Selection_Page',
      orderId: sale.order.oid,
      couponId: request.couponId,
      selectedIdns: sale.customerOids,
      planTierId: sale.selectedTier?.id,
      packageOids: sale.package?.itemId,
    });
    const isValid = (await this.store.validateOrder(request)) === 'answered';
    if (isValid) this.analytics.trackSuccessEvent('getValidateOrderResponse', { status: 'success' });
    return isValid;
  }

  private async isConfirmed(sale: Sale, { oid, isHosted }: PayingCard): Promise<boolean> {
    const { order, isCardEdited } = sale;
    const amount = usDollars(order.totalPrice ?? 0);
    const isSaved = oid ? '' : ' and saved in your Sentrova Credentialing profile';
    const header = this.texts.getValue('common.confirm');
    const message = `<b>${amount}</b> will be charged to your card. Your receipt will be sent via email${isSaved}.`;
    const answers = { 'common.cancel': false, 'common.continue': true };
    if (!(await this.questions.ask({ header, message }, answers))) return false;
    const event = { isEditCardSelected: isCardEdited, paymentAmount: order.totalPrice };
    this.analytics.trackRequestEvent('confirm_payment', event);
    if (!isHosted) {
      const request = checkoutRequest(sale, this.device.source);
      this.analytics.trackRequestEvent('confirm_pay_checkout_req', { ...event, ...request });
    }
    return true;
  }

  /** Resolves with the id of the card entered on the hosted page, or with undefined if there is none. */
  private async enterCard(sale: Sale, { oid, isFirst }: PayingCard): Promise<string | undefined> {
    const { order, buyer, billingInfo } = sale;
    const { userId, fein, userOid, vendorOid } = buyer;
    const parameters = {
      paymentFromMobile: true,
      amount: order.totalPrice,
      userId,
      fein,
      userOid,
      vendorOid,
      ...customerParameters(billingInfo),
      primaryCard: isFirst,
      isPrimaryCard: isFirst,
      cardCategory: 'INDIVIDUAL',
      ...(oid && { cardProfileOid: oid }),
    };
    const event = { ...parameters, ...(oid && { isEditCardFlow: true }) };
    this.pricing.track(`PF_Mobile_Payment_Request${oid ? '_Edit_Card' : ''}`, event);
    const markers = { saved: 'mobilePaymentCompleted', refused: 'mobilePaymentError' };
    const end = await this.handoff.open(parameters, markers);
    switch (end.how) {
      case 'saved': {
        const about = { id: order.oid, userOid, vendorOid, tierPlanCode: order.tierCode };
        const name = 'urlIndex' in end.event ? 'Payment_Success_IAB_cb' : 'Payment_Success';
        this.analytics.trackSuccessEvent(name, { ...end.event, ...about });
        // The hosted page has saved the card, even if the order fails: the cards have to be loaded again.
        this.store.resetState('cardDetailsState');
        return end.cardKey;
      }
      case 'refused':
        this.analytics.trackSuccessEvent('Payment_Error', { ...end.event, error: end.reason });
        this.ui.showAlert(escapeHtml(end.reason), 'common.OK');
        return undefined;
      case 'notLoaded':
        this.analytics.trackSuccessEvent('Payment_Failure', end.event);
    }
    return undefined;
  }

  private async checkOut(sale: Sale, cardOid?: string): Promise<PaymentEnd> {
    if (!hasSignal(this.ui)) return 'stay';
    const { signOuts } = this.profiles;
    const last = await this.ui.whileLoading(() => this.checkout.lastPayment(sale));
    const earlier = await this.openPurchases.read(sale);
    if (signOuts !== this.profiles.signOuts) return 'over';
    if (earlier && wasPaid(earlier, sale, last)) return this.complete(sale, sale.order);
    const isWanted = !earlier || (await this.isRiskTaken());
    // Without a signal, the request would be lost, and the buyer wouldn't know whether they had paid.
    if (!isWanted || !hasSignal(this.ui)) return 'stay';
    const result = await this.ui.whileLoading(async () => {
      await this.openPurchases.write(sale, openPurchase(sale, last?.oid));
      return this.checkout.checkOut(sale, last?.oid, cardOid);
    });
    // Nothing was charged, so only the earlier purchase matters.
    if (result.end !== 'purchased' && result.end !== 'unknown') await this.openPurchases.write(sale, earlier);
    if (signOuts !== this.profiles.signOuts) return 'over';
    switch (result.end) {
      case 'purchased':
        return this.complete(sale, result.order);
      case 'unknown':
        this.endBuyout(sale);
        if (!(await this.questions.tell(sale.order.totalPrice ? perhapsCharged : ''))) return 'over';
        if (this.arrivals.url().startsWith('/pricing-model')) this.leave();
        return 'over';
      case 'unsent':
        this.ui.showAlert(offlineMessage);
        return 'stay';
      default:
        // The refusals of the first version have been shown already, and the price may have changed.
        if (!sale.isSecondVersion) return 'stay';
        return (await this.questions.tell(result.end === 'refused' ? result.words : '')) ? 'back' : 'over';
    }
  }

  /** Takes the steps that follow a payment. `bought` is the order as the checkout returned it. */
  private async complete(sale: Sale, bought: PriceOrderResponse): Promise<PaymentEnd> {
    this.closed.update((closed) => new Set([...closed, sale.order.oid]));
    this.endBuyout(sale);
    const after = this.afterSale.follow(sale, bought);
    const end = () => {
      void this.openPurchases.write(sale);
      after.end();
    };
    await this.payment.finish({ ...after, end });
    return 'over';
  }

  /** Asks because the buyer may already have paid for what they wanted. */
  private async isRiskTaken(): Promise<boolean> {
    const header = this.texts.getValue('common.confirm');
    const answers = { 'common.cancel': false, 'common.continue': true };
    return !!(await this.questions.ask({ header, message: brokenOff }, answers));
  }

  /** Opens the first page for users who have paid before, or for those who haven't. */
  private leave(): void {
    const { paidUser } = this.profiles.getLoginUserProfile();
    if (paidUser) void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
    else void this.arrivals.open('/unpaid-supplier-welcome-page', undefined, 'root');
  }

  /** Otherwise the service would offer packages again until it knows of the payment. */
  private endBuyout({ origin }: Sale): void {
    if (origin === 'package_buyout') this.pricing.endBuyout();
  }

  private reportNoPayment(sale: Sale): void {
    const category = this.pricing.fbaCategory;
    this.pricing.track(sale.isCouponApplied ? 'PF_No_Payment' : 'PF_Zero_Payment', noPaymentEvent(sale));
    const flags = { paymentPaid: sale.isCouponApplied };
    this.webAnalytics.trackEvent(noPaymentWebEvent(sale, category), flags, trackerOf(category));
  }
}
