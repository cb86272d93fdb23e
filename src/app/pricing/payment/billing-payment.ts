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
import { PricingService } from '../../session/purchase/pricing.service';
import { usDollars } from '../amounts';
import { customerParameters, HostedPaymentHandoff } from '../hosted-payment-handoff';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { AfterSale } from './after-sale';
import { Checkout } from './checkout';
import { Payment } from './payment';
import { checkoutEvent, noPaymentEvent, noPaymentWebEvent, proceedEvent, trackerOf } from './payment-events';
import { isKeptPackage, Sale, validationRequest } from './sale';

/** The card that pays. */
export interface PayingCard {
  /** None for a new one. */
  oid?: string;
  /** Its details are entered on the hosted page. */
  isHosted: boolean;
  /** The buyer has no card of their own that is charged first. */
  isFirst: boolean;
}

/** How the page of the bill goes on: it is over, stays as it is, or leads back. */
export type PaymentEnd = 'over' | 'stay' | 'back';

/** Takes the payment for an order, and hands it over to what follows. */
@Service()
export class BillingPayment {
  private readonly payment = inject(Payment);
  private readonly checkout = inject(Checkout);
  private readonly afterSale = inject(AfterSale);
  private readonly handoff = inject(HostedPaymentHandoff);
  private readonly store = inject(PricingModelOperations);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly questions = inject(Questions);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);
  private readonly webAnalytics = inject(GoogleAnalyticsService);

  /** Orders that were paid, or may have been. */
  private readonly closed = signal<ReadonlySet<string>>(new Set());

  /** Whether an order must not be paid again. */
  isClosed(orderOid: string): boolean {
    return this.closed().has(orderOid);
  }

  /** Resolves with nothing when another purchase is under way. */
  pay(sale: Sale, card: PayingCard): Promise<PaymentEnd | undefined> {
    return this.payment.begin(async () => {
      if (this.isClosed(sale.order.oid)) return 'over';
      if (!this.hasSignal()) return 'stay';
      if (isKeptPackage(sale)) return this.checkOut(sale);
      this.pricing.track('PF_Proceed_Checkout', proceedEvent(sale));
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

  private hasSignal(): boolean {
    const isConnected = this.ui.isNetworkConnected();
    if (!isConnected) this.ui.showAlert(offlineMessage);
    return isConnected;
  }

  private async isValid(sale: Sale): Promise<boolean> {
    const request = validationRequest(sale);
    if (!request) return true;
    const { userId, fein, vendorOid, userOid } = sale.buyer;
    this.pricing.track('PF_Billing_page_Validate_Order', {
      ...{ userId, fein, vendorOid, userOid, navigateTo: 'Pricing_Flow_Tier_Selection_Page', orderId: sale.order.oid },
      ...{ couponId: request.couponId, selectedIdns: sale.customerOids, planTierId: sale.selectedTier?.id },
      packageOids: sale.package?.itemId,
    });
    return (await this.store.validateOrder(request)) === 'answered';
  }

  private async isConfirmed({ order, isCardEdited }: Sale, { oid }: PayingCard): Promise<boolean> {
    const amount = usDollars(order.totalPrice ?? 0);
    const isSaved = oid ? '' : ' and saved in your Sentrova Credentialing profile';
    const header = this.texts.getValue('common.confirm');
    const message = `<b>${amount}</b> will be charged to your card. Your receipt will be sent via email${isSaved}.`;
    const answers = { 'common.cancel': false, 'common.continue': true };
    if (!(await this.questions.ask({ header, message }, answers))) return false;
    const event = { isEditCardSelected: isCardEdited, paymentAmount: order.totalPrice };
    this.analytics.trackRequestEvent('confirm_payment', event);
    return true;
  }

  /** Resolves with the card that was entered on the hosted page; nothing without one. */
  private async enterCard(sale: Sale, { oid, isFirst }: PayingCard): Promise<string | undefined> {
    const { order, buyer, billingInfo } = sale;
    const { userId, fein, userOid, vendorOid } = buyer;
    const parameters = {
      ...{ paymentFromMobile: true, amount: order.totalPrice, userId, fein, userOid, vendorOid },
      ...customerParameters(billingInfo),
      ...{ primaryCard: isFirst, isPrimaryCard: isFirst, cardCategory: 'INDIVIDUAL' },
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
        // The page keeps it, whatever becomes of the order.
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
    // Sent all the same, the request would be lost, and nobody could say what had become of it.
    if (!this.hasSignal()) return 'stay';
    const { signOuts } = this.profiles;
    const result = await this.ui.whileLoading(() => this.checkout.checkOut(sale, cardOid));
    if (signOuts !== this.profiles.signOuts) return 'over';
    if (result.end === 'purchased' || result.end === 'unknown') this.close(sale);
    switch (result.end) {
      case 'purchased':
        await this.payment.finish(this.afterSale.follow(sale, result.order));
        return 'over';
      case 'unknown':
        await this.questions.tell();
        if (this.arrivals.url().startsWith('/pricing-model')) {
          void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
        }
        return 'over';
      default:
        // The first version's refusals have been told, and it may have changed the price.
        if (!sale.isSecondVersion) return 'stay';
        await this.questions.tell(result.end === 'refused' ? result.words : '');
        return 'back';
    }
  }

  private close({ order, origin }: Sale): void {
    this.closed.update((closed) => new Set([...closed, order.oid]));
    // The service would make its offer again until it knows.
    if (origin === 'package_buyout') this.pricing.endBuyout();
  }

  private reportNoPayment(sale: Sale): void {
    const category = this.pricing.fbaCategory;
    this.pricing.track(sale.isCouponApplied ? 'PF_No_Payment' : 'PF_Zero_Payment', noPaymentEvent(sale));
    const flags = { paymentPaid: sale.isCouponApplied };
    this.webAnalytics.trackEvent(noPaymentWebEvent(sale, category), flags, trackerOf(category));
  }
}
