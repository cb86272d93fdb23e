import { inject, Service } from '@angular/core';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { Questions } from '../core/ui/overlays/questions';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { PricingService } from '../session/purchase/pricing.service';
import { Attention } from './attention';
import { orderEvent, refundRequest, tierDiscount } from './orders';
import { PurchaseSteps } from './payment/purchase-steps';
import { hasSignal } from './payment/signal';
import { Purchase } from './purchase';
import { CouponDetails, PriceOrderResponse } from './store/order-records';
import { CommandEnd } from './store/pricing-model-effects';
import { PricingModelOperations } from './store/pricing-model-operations';

/** A snapshot of a registration, because the buyer may leave and begin another one meanwhile. */
interface Registration {
  customerOids: readonly string[];
  order?: PriceOrderResponse;
  /** The coupon to redeem with the registration. */
  coupon?: CouponDetails;
  /** Whether the buyer chose the tier on the page of the tier plans. */
  isTierChosen?: boolean;
}

const refundWithoutAnswer =
  'Your money may be on its way back to you: we have got no answer. "Payment Receipts" will show it.<br><br>' +
  'Your registration still has to be completed.';

/**
 * Completes purchases that need no payment. `finish` and `giveBack` resolve with false if that fails, after telling the
 * buyer why.
 */
@Service({ autoProvided: false })
export class WithoutPayment {
  private readonly purchase = inject(Purchase);
  private readonly steps = inject(PurchaseSteps);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly store = inject(PricingModelOperations);
  private readonly attention = inject(Attention);
  private readonly questions = inject(Questions);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);

  /** Completes an order that costs nothing, or a registration that needs no order. */
  async finish(order?: PriceOrderResponse): Promise<boolean> {
    const company = await this.purchase.company();
    if (!company) return false;
    const { attention, action, couponDetails } = order ?? {};
    const coupon = attention && this.purchase.isPaid ? couponDetails : undefined;
    const isNews = attention !== this.pricing.attentionMessage$.value;
    const isTold = !!coupon && isNews && this.purchase.origin !== 'registration-user-relationship';
    if (order && isTold) {
      if (!(await this.tellAttention(order))) return false;
      if (action === 'Refund') return this.giveBack(order, { coupon });
    }

    const { prepaidSupplier } = company;
    if (prepaidSupplier) this.pricing.track('PF_Prepaid_Supplier_Scenario', { prepaidSupplier });
    const isRecorded = prepaidSupplier || (isTold && !action);
    const registration = { customerOids: this.pricing.selectIDNs$.value, order, coupon };
    return this.whileLoading(
      async () => (!isRecorded || (await this.saveUserDetails(order))) && this.register(registration),
    );
  }

  /**
   * Refunds the difference if a change makes the company's plan cheaper, and then registers the buyer. If the
   * registration fails after the refund, this opens the accounts. Completing it from there doesn't refund again.
   */
  async giveBack(order: PriceOrderResponse, about: Partial<Registration> = {}): Promise<boolean> {
    const { signOuts } = this.profiles;
    const { totalPrice: amount = 0 } = order;
    const registration = { customerOids: this.pricing.selectIDNs$.value, order, ...about };
    const refund = () => this.refund(order, !!about.isTierChosen);
    const end = this.steps.isRefunded(amount) ? 'answered' : await this.whileLoading(refund);
    if (!end || end === 'refused') return false;
    if (end !== 'answered' && signOuts === this.profiles.signOuts) await this.questions.tell(refundWithoutAnswer);
    const isRegistered = end === 'answered' && (await this.whileLoading(() => this.register(registration)));
    if (isRegistered) {
      this.steps.endRefund(amount);
    } else if (this.purchase.isAt()) {
      void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
    }
    return true;
  }

  /** Shows the server's message about an order. Resolves with false if the session ends meanwhile. */
  async tellAttention(order: PriceOrderResponse): Promise<boolean> {
    const { attention, totalPrice, totalAmount = totalPrice } = order;
    this.pricing.track('PF_Attention', { totalAmount, ...orderEvent(order) });
    return !attention || this.attention.show(attention);
  }

  /** Resolves with undefined if the refund can't be sent and the buyer was told. */
  private async refund(order: PriceOrderResponse, isTierChosen: boolean): Promise<CommandEnd | undefined> {
    const [company, payment] = await Promise.all([this.purchase.company(), this.purchase.recentPayment()]);
    if (!company) return undefined;
    if (!payment?.oid) {
      this.ui.showAlert();
      return undefined;
    }
    if (!hasSignal(this.ui)) return undefined;
    const request = refundRequest(order, payment, company);
    if (isTierChosen) this.pricing.track('PF_Tier_Selection_Refund', { userId: company.userId, ...request });
    else this.pricing.track('PF_Refund', request);
    return this.steps.giveBack(request);
  }

  /** Resolves with true even if the buyer has left. Then no other page opens. */
  private async register(registration: Registration): Promise<boolean> {
    const { order, coupon, isTierChosen } = registration;
    if (!(await this.saveVendorRep(registration))) return false;
    // A coupon without an id can't be redeemed.
    if (coupon?.id && !(await this.redeem(coupon.id))) return false;
    if (!coupon && !isTierChosen) {
      const discountAmount = order?.couponDetails?.discountValue ?? 0;
      this.track('PF_Payment_Not_Needed', order, { totalAmount: order?.totalPrice ?? 0, discountAmount });
    }
    if (this.purchase.isAt()) {
      this.store.resetState();
      this.pricing.goToDecidedPage();
    }
    return true;
  }

  private async saveVendorRep({ customerOids, isTierChosen }: Registration): Promise<boolean> {
    if (!customerOids.length) return true;
    const { userOid, vendorOid } = this.purchase.buyer;
    const { paidUser } = this.profiles.getLoginUserProfile();
    const isSearch = this.pricing.fbaCategory === 'Multi_Search_Health_System_Flow';
    const nonTraditonal = this.purchase.isNonTraditional && !isSearch && !paidUser;
    const request = { vendorOid, userOid, customerOids };
    return this.steps.saveVendorRep(isTierChosen ? request : { ...request, nonTraditonal });
  }

  private saveUserDetails(order?: PriceOrderResponse): Promise<boolean> {
    const { userOid, vendorOid } = this.purchase.buyer;
    const { totalPrice: paidAmount = 0, couponDetails } = order ?? {};
    const discountAmount = couponDetails ? couponDetails.discountValue || 0 : tierDiscount(order);
    this.track('PF_Save_User_Details', order, { paidAmount, discountAmount });
    return this.steps.saveUserDetails({
      prepaidSupplier: true,
      userOid,
      vendorOid,
      paidAmount,
      couponCode: couponDetails?.code ?? '',
      paidTierPlanCode: this.pricing.registrationStatus$.value?.current_tier_code ?? '',
      discountAmount,
    });
  }

  private redeem(couponId: string): Promise<boolean> {
    const { userOid = '', vendorOid, fein: ownFein } = this.purchase.buyer;
    const { fein = ownFein } = this.pricing.registrationStatus$.value ?? {};
    return this.steps.redeem({ vendorOid, fein, couponId, userOid });
  }

  private track(action: string, order: PriceOrderResponse | undefined, parameters: object): void {
    const paidTierPlanCode = this.pricing.registrationStatus$.value?.current_tier_code;
    this.pricing.track(action, { ...parameters, ...orderEvent(order), paidTierPlanCode });
  }

  private whileLoading<T>(work: () => Promise<T>): Promise<T> {
    return this.ui.whileLoading(work);
  }
}
