import { computed, inject, Service, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { turns } from '../../core/time/turns';
import { PricingService } from '../../session/purchase/pricing.service';
import { Attention } from '../attention';
import { orderEvent } from '../orders';
import { Bill, billOf, isBackgroundCheck, Sale } from '../payment/sale';
import { Purchase } from '../purchase';
import { PriceOrderRequest, PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { CardChoice } from './card-choice';

/** The bill that the buyer sees, with or without its coupon. */
@Service({ autoProvided: false })
export class BillDraft {
  private readonly purchase = inject(Purchase);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly store = inject(PricingModelOperations);
  private readonly attention = inject(Attention);

  readonly bill = signal<Bill | undefined>(undefined);
  readonly total = computed(() => this.bill()?.order.totalPrice);
  private readonly company = toSignal(this.store.getUserProfile$);
  /** Whether the buyer has paid before, even if that was on the web since they signed in here. */
  readonly isPaidUser = computed(() => this.purchase.isPaid || !!this.company()?.paidUser);
  /** Whether the coupon's box is checked. It changes at once, before the server has answered. */
  readonly isCouponChecked = signal(false);
  /** Whether the current price includes the coupon. */
  readonly isCouponApplied = signal(false);
  /** False after a change without an answer, because it may have reached the server. */
  private isPriceKnown = true;

  private readonly inTurn = turns();

  /** Starts over with a new order. */
  begin(order: PriceOrderResponse): void {
    this.bill.set(undefined);
    this.isCouponChecked.set(false);
    this.isCouponApplied.set(false);
    this.isPriceKnown = true;
    this.take(order);
  }

  take(order: PriceOrderResponse): void {
    const { prepaidSupplier } = this.profiles.getLoginUserProfile();
    this.pricing.track('getOrderPriceSuccess', { status: order.status });
    this.bill.update((former) => billOf(order, former, prepaidSupplier));
  }

  /** Resolves with the order at its new price, or with undefined if the change fails. */
  applyCoupon(isWanted: boolean): Promise<PriceOrderResponse | undefined> {
    this.isCouponChecked.set(isWanted);
    return this.inTurn(() => this.price(isWanted));
  }

  /** Makes sure that the server has the price that the buyer sees. Resolves with false if that fails. */
  async isPriced(): Promise<boolean> {
    return this.inTurn(async () => this.isPriceKnown || !!(await this.price(this.isCouponApplied())));
  }

  /** Shows the server's message about an order if it is new. Resolves with true if the buyer has read it now. */
  async tellAttention(order: PriceOrderResponse): Promise<boolean> {
    const { purchase, pricing } = this;
    const { attention, action: responseAction, status, totalPrice: totalAmount } = order;
    if (!attention || attention === pricing.attentionMessage$.value) return false;
    const { userId: emailId, ...buyer } = purchase.buyer;
    const routerFrom = purchase.origin?.toUpperCase() ?? '';
    const event = { emailId, ...buyer, responseAction, status, totalAmount, routerFrom };
    pricing.track('PF_Billing_Info_Attention_Message_Popup', event);
    const isNewcomer = purchase.isNonTraditional && pricing.fbaCategory === 'New_Registration_Flow';
    const { paidUser } = this.profiles.getLoginUserProfile();
    if (purchase.origin === 'registration-user-relationship' || (isNewcomer && !paidUser)) return false;
    pricing.track('PF_Billing_Info_Attention', { totalAmount, ...orderEvent(order) });
    return this.attention.show(attention);
  }

  /** A snapshot of everything that the payment needs. */
  async sale(bill: Bill, cards: CardChoice): Promise<Sale> {
    const { purchase, pricing } = this;
    const { supplierName } = this.profiles.getLoginUserProfile();
    return {
      ...bill,
      origin: purchase.origin,
      buyer: { ...purchase.buyer, supplierName },
      customerOids: pricing.selectIDNs$.value,
      isNonTraditional: purchase.isNonTraditional,
      isPaidUser: this.isPaidUser(),
      isCouponApplied: this.isCouponApplied(),
      reference: pricing.userBuyoutsReference$.value,
      isOverage: pricing.prepaidContractForceST$.value,
      check: pricing.selectedCbcAddonAttributes,
      selectedTier: await firstValueFrom(this.store.getSelectedTierPlan$),
      isSecondVersion: this.isSecondVersion(bill),
      billingInfo: cards.isHosted() ? cards.billingInfo() : {},
      paymentMode: cards.paymentMode(),
      isCardEdited: !!cards.editedCard(),
    };
  }

  private isSecondVersion({ addon }: Bill): boolean {
    const { v2PaymentFlow, cbcPaymentFlowChanges } = this.profiles.getLoginUserProfile();
    return !!v2PaymentFlow || (!!cbcPaymentFlowChanges && isBackgroundCheck({ origin: this.purchase.origin, addon }));
  }

  private async price(isWithCoupon: boolean): Promise<PriceOrderResponse | undefined> {
    const bill = this.bill();
    if (!bill) return undefined;
    const request = this.couponRequest(bill, isWithCoupon);
    const command = this.store.placeUpdateOrder(request);
    const order = await this.purchase.priced(command);
    if (order) {
      this.isCouponApplied.set(isWithCoupon);
      this.take(order);
    } else {
      this.isCouponChecked.set(this.isCouponApplied());
    }
    // A refused request hasn't changed the price on the server.
    if ((await command) !== 'refused') this.isPriceKnown = !!order;
    return order;
  }

  private couponRequest({ order, tier, package: item, coupon }: Bill, isWithCoupon: boolean): PriceOrderRequest {
    const { buyer } = this.purchase;
    const { vendorOid, userOid } = buyer;
    const selectedIdns = this.pricing.selectIDNs$.value;
    this.pricing.track(`PF_Billing_page_Coupon_Checked_${isWithCoupon}`, {
      ...buyer,
      navigateTo: 'Pricing_Flow_Tier_Selection_Page',
      int_action: 'updateOrder',
      orderId: order.oid,
      couponId: coupon?.id,
      selectedIdns,
      planTierId: tier?.itemId,
      packageOids: item?.itemId,
    });
    return {
      id: order.oid,
      vendorOid,
      userOid,
      ...(tier && { tierPlanId: tier.itemId }),
      ...(selectedIdns.length && { selectedIdns }),
      ...(isWithCoupon ? { couponId: coupon?.id, applyCoupon: true } : { applyCoupon: false }),
    };
  }
}
