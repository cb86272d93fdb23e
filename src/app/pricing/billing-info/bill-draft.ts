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

/** What is to be paid, with its coupon or without. */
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
  /** Before this purchase, and be it on the web since the buyer signed in. */
  readonly isPaidUser = computed(() => this.purchase.isPaid || !!this.company()?.paidUser);
  /** What the box shows: until there is an answer, what the buyer wants. */
  readonly isCouponChecked = signal(false);
  /** What the price is that of. */
  readonly isCouponApplied = signal(false);
  /** A change without an answer may have reached the server all the same. */
  private isPriceKnown = true;

  private readonly inTurn = turns();

  /** For an order that is new on the page. */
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

  /** Resolves with the new price, if there is one. */
  applyCoupon(isWanted: boolean): Promise<PriceOrderResponse | undefined> {
    this.isCouponChecked.set(isWanted);
    return this.inTurn(() => this.price(isWanted));
  }

  /** Sees to it that the server has the price which the buyer sees. */
  async isPriced(): Promise<boolean> {
    return this.inTurn(async () => this.isPriceKnown || !!(await this.price(this.isCouponApplied())));
  }

  /** Tells what the server says of an order, if that is news. Resolves with whether the buyer has read it now. */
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

  /** All that the payment needs, as it is now. */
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
    // Refused, it has changed nothing.
    if ((await command) !== 'refused') this.isPriceKnown = !!order;
    return order;
  }

  private couponRequest({ order, tier, package: item, coupon }: Bill, isWithCoupon: boolean): PriceOrderRequest {
    const { buyer } = this.purchase;
    const { vendorOid, userOid } = buyer;
    const selectedIdns = this.pricing.selectIDNs$.value;
    this.pricing.track(`PF_Billing_page_Coupon_Checked_${isWithCoupon}`, {
      ...buyer,
      ...{ navigateTo: 'Pricing_Flow_Tier_Selection_Page', int_action: 'updateOrder', orderId: order.oid },
      ...{ couponId: coupon?.id, selectedIdns, planTierId: tier?.itemId, packageOids: item?.itemId },
    });
    return {
      ...{ id: order.oid, vendorOid, userOid },
      ...(tier && { tierPlanId: tier.itemId }),
      ...(selectedIdns.length && { selectedIdns }),
      ...(isWithCoupon ? { couponId: coupon?.id, applyCoupon: true } : { applyCoupon: false }),
    };
  }
}
