/*
 * Leads the buyer through two steps on one page: choosing how to pay, then accepting the
 * statements and paying. On entering, it copies order and origin from `Purchase`, starts a
 * `BillDraft` and loads the cards; from then on the draft holds the bill and `CardChoice` the
 * card. `proceedCheckout()` joins both into a sale, and the result of the payment decides whether
 * the page is renewed or left. If the order was bought but a later step failed, paying, going back
 * and closing the page all deal with that unfinished purchase first.
 */
import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { checkmarkCircleOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { userInView } from '../../core/profile/user-in-view';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered, whileInView } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { BackKey } from '../../platform/back-key';
import { AfterPaymentService } from '../../session/message-modal/after-payment.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { usDollars } from '../amounts';
import { DecimalPointPipe } from '../decimal-point.pipe';
import { HostedPaymentHandoff } from '../hosted-payment-handoff';
import { isPriced } from '../orders';
import { AfterSale } from '../payment/after-sale';
import { BillingPayment } from '../payment/billing-payment';
import { Payment } from '../payment/payment';
import { isKeptPackage, isRegistration } from '../payment/sale';
import { Purchase } from '../purchase';
import { PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { AcknowledgementsComponent } from './acknowledgements/acknowledgements.component';
import { BillDraft } from './bill-draft';
import { BillingAddressComponent } from './billing-address/billing-address.component';
import { CardChoice } from './card-choice';
import { OrderLinesComponent } from './order-lines/order-lines.component';
import { PaymentMethodComponent } from './payment-method/payment-method.component';
import { statementsOf } from './statements';
import { wayBack } from './way-back';

/** The last page of every purchase: what it costs, how it is paid, and what the buyer accepts with it. */
@Component({
  selector: 'app-billing-info',
  imports: [
    AcknowledgementsComponent,
    BackToolbarComponent,
    BillingAddressComponent,
    DecimalPointPipe,
    EmptyStateComponent,
    IonButton,
    IonCheckbox,
    IonContent,
    L10nPipe,
    NotLoadedComponent,
    OrderLinesComponent,
    PaymentMethodComponent,
  ],
  providers: [BillDraft, CardChoice],
  templateUrl: './billing-info.component.html',
  styleUrl: './billing-info.component.scss',
})
export class BillingInfoComponent {
  /**
   * The draft and the cards are provided by this component, so a new page instance starts without
   * an order or a chosen card.
   */
  protected readonly draft = inject(BillDraft);
  protected readonly cards = inject(CardChoice);
  protected readonly purchase = inject(Purchase);
  protected readonly payment = inject(Payment);
  private readonly billing = inject(BillingPayment);
  private readonly afterSale = inject(AfterSale);
  private readonly afterPayment = inject(AfterPaymentService);
  private readonly pricing = inject(PricingService);
  private readonly store = inject(PricingModelOperations);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  private readonly content = viewChild.required(IonContent);

  private readonly profile = userInView();
  /**
   * Where the purchase began, copied in `enter()` together with the order, so that both change at
   * the same moment.
   */
  private readonly origin = signal<string | null>(null);
  /** Whether the cards or the company's details failed to load. */
  protected readonly isMissing = signal(false);
  /**
   * False in the first step, true while the statements are shown.
   */
  protected readonly showAcknowledgementsForm = signal(false);
  /**
   * The accepted statements. `proceedCheckout()` compares only the length with that of
   * `statements`, so no number may occur twice.
   */
  protected readonly accepted = signal<readonly number[]>([]);
  /**
   * Set by an attempt to pay and cleared whenever the second step is opened anew.
   */
  protected readonly isAckFormSubmit = signal(false);

  protected readonly statements = computed(() => statementsOf(this.origin(), (key) => this.texts.getValue(key)));
  /**
   * Empty while the total is unknown. The test is for undefined, so a total of 0 is still shown as
   * an amount.
   */
  protected readonly amount = computed(() => {
    const total = this.draft.total();
    return total === undefined ? '' : usDollars(total);
  });
  /** The coupon, if the buyer may choose whether to use it. */
  protected readonly coupon = computed(() => {
    const coupon = this.draft.bill()?.coupon;
    return this.purchase.isNonTraditional || this.draft.isPaidUser() ? undefined : coupon;
  });
  protected readonly couponWorth = computed(() =>
    this.draft.isCouponApplied() ? this.draft.bill()?.tier?.discountPrice : undefined,
  );
  /**
   * The name of the buyer's present tier, given just for the two origins that deal with an
   * existing package; empty otherwise.
   */
  protected readonly ownTier = computed(() => {
    const isPackage = ['manage-package', 'package_buyout'].includes(this.origin() ?? '');
    return isPackage ? (this.profile().tierName ?? '') : '';
  });
  /** Whether this is a free package, which the buyer only has to accept. */
  protected readonly isKept = computed(() => {
    const bill = this.draft.bill();
    return !!bill && isKeptPackage({ ...bill, origin: this.origin() });
  });

  /**
   * Empty before the first order arrives, so the two states below can be asked for without a bill.
   */
  private readonly orderOid = computed(() => this.draft.bill()?.order.oid ?? '');
  /** Whether the order was bought, but a later step has failed. */
  protected readonly isUnfinished = computed(() => this.payment.isUnfinished(this.orderOid()));
  /** Whether the order is complete. */
  protected readonly isDisabled = computed(() => this.billing.isClosed(this.orderOid()) && !this.isUnfinished());

  private readonly once = singly();
  /**
   * Watching starts as soon as the page is created and lasts until `ionViewWillLeave()`.
   */
  private readonly stopWatching = inject(HostedPaymentHandoff).watchSignal();

  constructor() {
    addIcons({ checkmarkCircleOutline });
    inject(AnalyticsService).trackPageView('Pricing_Flow/Billing_Info');
    const backKey = inject(BackKey);
    // Against leaving by accident: the key is off in an unfinished purchase, and leads from step two to step one.
    whileInView(() => {
      if (this.isUnfinished()) return backKey.hold();
      // A free package opens with the statements at once, so it has no first step to go back to.
      const isSecondStep = this.showAcknowledgementsForm() && !this.isKept();
      return isSecondStep ? backKey.hold(99, () => this.showAcknowledgementsForm.set(false)) : undefined;
    });
    // Once this page is gone, the buyer has no button to continue an unfinished purchase.
    inject(DestroyRef).onDestroy(() => this.isUnfinished() && void this.payment.goOn());
    whenEntered(() => void this.enter());
  }

  /**
   * Ionic can keep a page in memory after the buyer has moved on, so this hook ends the watching
   * without waiting for the page to be destroyed.
   */
  ionViewWillLeave(): void {
    this.stopWatching();
  }

  /**
   * Loads both parts at the same time; if either is missing, the page counts as not loaded.
   * Clearing the flag first takes back an earlier failure during a retry.
   */
  protected async load(): Promise<void> {
    this.isMissing.set(false);
    const [company, hasCards] = await Promise.all([this.purchase.company(), this.cards.load()]);
    this.isMissing.set(!company || !hasCards);
  }

  protected async applyCouponCode(isWanted: boolean): Promise<void> {
    // Resolves without an order if there is no new price, and then there is no message to show.
    const order = await this.draft.applyCoupon(isWanted);
    if (order) await this.tellAttention(order);
  }

  protected onChangePaymentMethod(value: string): void {
    this.cards.choose(value);
    // Analytics expects the user id under the name `emailId`; the buyer's other fields go along
    // unchanged.
    const { userId: emailId, ...buyer } = this.purchase.buyer;
    const routerFrom = this.origin()?.toUpperCase() ?? '';
    this.pricing.track('PF_Billing_Info_Change_Payment_Method', { emailId, ...buyer, routerFrom });
  }

  protected async goToAcknowledgementsForm(): Promise<void> {
    await this.once(async () => {
      // May request the price again, for example after the answer to a coupon request was lost.
      // Without a known price the buyer stays on the first step.
      if (!(await this.draft.isPriced())) return;
      this.isAckFormSubmit.set(false);
      this.showAcknowledgementsForm.set(true);
      await this.content().scrollToTop();
    });
  }

  /**
   * Pays for the order, unless it has been bought already or a statement is still open. After a
   * payment, 'stay' renews the page and 'back' leaves it; any other result needs nothing more
   * here.
   */
  protected async proceedCheckout(): Promise<void> {
    // Has to come first: this order is already bought, so the remaining steps are continued and no
    // second payment is made.
    if (this.isUnfinished()) return this.payment.goOn();
    const bill = this.draft.bill();
    // Set before the check, so that it also holds for an attempt that the check turns down.
    this.isAckFormSubmit.set(true);
    // With three statements and two accepted, for example, the page alerts, scrolls up and sends
    // nothing.
    if (this.accepted().length < this.statements().length) {
      // Ionic would focus the button again after the alert, and so scroll down to it.
      (document.activeElement as HTMLElement | null)?.blur();
      this.ui.showAlert(this.texts.getValue('registration.label.commonErrorInfoMessage'), 'common.OK');
      return this.content().scrollToTop();
    }
    if (!bill) return;
    const sale = await this.draft.sale(bill, this.cards);
    const end = await this.billing.pay(sale, this.cards.payingCard());
    if (end === 'stay') await this.renew();
    if (end !== 'back') return;
    // Back to the first step before leaving, since the page may be kept and shown again for the
    // same order, for which `enter()` resets nothing.
    this.showAcknowledgementsForm.set(false);
    this.leave();
  }

  /**
   * An unfinished purchase needs a decision, the second step returns to the first, and anything
   * else leaves the page. A free package skips the middle case.
   */
  protected async goToBack(): Promise<void> {
    if (this.isUnfinished()) {
      await this.once(() => this.leaveUnfinished());
    } else if (this.showAcknowledgementsForm() && !this.isKept()) {
      this.showAcknowledgementsForm.set(false);
    } else {
      this.leave();
    }
  }

  private async enter(): Promise<void> {
    // Orders are compared by identity, so a new object counts as a new order even if its `oid` is
    // the same.
    const { order, origin } = this.purchase;
    // The buyer has come back to the same order.
    if (!order || order === this.draft.bill()?.order) return;
    this.origin.set(origin);
    this.showAcknowledgementsForm.set(false);
    this.accepted.set([]);
    this.cards.reset();
    // From here on the draft's bill holds this order, which the comparisons above and below rely
    // on.
    this.draft.begin(order);
    await this.load();
    // Another order may have begun while this one was loading. Its own run takes care of the page,
    // so this one stops before it tracks or shows anything.
    if (order !== this.draft.bill()?.order) return;
    this.pricing.track('PF_Billing_Info_Page_Landing', this.purchase.buyer);
    // The message comes before the statements, so a free package's buyer reads it first.
    await this.tellAttention(order);
    if (this.isKept()) await this.goToAcknowledgementsForm();
  }

  /** Updates the page after a failed payment: the price may be new, and the hosted page may have saved a card. */
  private async renew(): Promise<void> {
    const order = await firstValueFrom(this.store.getOrderPriceSuccess$);
    if (isPriced(order) && order !== this.draft.bill()?.order) {
      // Purchase and draft must get the same object; otherwise `enter()` would take the buyer's
      // return for a new order and reset the page.
      this.purchase.order = order;
      this.draft.take(order);
      const isExplained = await this.tellAttention(order);
      // Tells the buyer in general terms that something went wrong if the new order brought no
      // message that was read, but not on top of another page.
      if (!isExplained && this.purchase.isAt('/billing-info')) await this.questions.tell();
    }
    // While the store still has card details, the choice and the current step stay as they are.
    if (await firstValueFrom(this.store.getCardDetails$)) return;
    // The buyer may want to choose another card after a refusal.
    this.showAcknowledgementsForm.set(false);
    await this.load();
  }

  /** Shows the server's message, which completes a free registration. Resolves with true if the buyer has read it. */
  private async tellAttention(order: PriceOrderResponse): Promise<boolean> {
    // The place is checked first, so a message that arrives late doesn't open over another page.
    const isRead = this.purchase.isAt('/billing-info') && (await this.draft.tellAttention(order));
    const bill = this.draft.bill();
    // A missing total counts as free here, just like 0. All conditions must hold: a message that
    // wasn't read registers nobody.
    if (isRead && !order.totalPrice && bill && isRegistration(this.purchase)) {
      const sale = await this.draft.sale(bill, this.cards);
      await this.payment.begin(() => this.payment.finish(this.afterSale.register(sale)));
    }
    return isRead;
  }

  private async leaveUnfinished(): Promise<void> {
    // There are three outcomes: true continues the purchase, false gives it up, and anything else
    // leaves the buyer on the page with the purchase still unfinished.
    const isWanted = await this.payment.isWanted();
    if (isWanted) await this.payment.goOn();
    if (isWanted !== false) return;
    this.payment.giveUp();
    this.pricing.goToDecidedPage();
  }

  /**
   * Asks `wayBack` for the destination, which is either a message code or an address, and follows
   * it.
   */
  private leave(): void {
    const { purchase, pricing } = this;
    const bill = this.draft.bill();
    const way = wayBack({
      origin: this.origin(),
      landingPage: pricing.registrationStatus$.value?.landingPage,
      category: pricing.fbaCategory,
      isPaid: !!this.profile().paidUser,
      isNonTraditional: purchase.isNonTraditional,
      hasPackage: !!bill?.package,
      isFromFab: pricing.isFromFabAddAccount$.value,
    });
    // A code has no address to open, so the message flow takes over and the rest is skipped.
    if ('code' in way) return this.afterPayment.goOn(way.code, pricing.selectedCourse, 'back');
    if (way.url === '/pricing-model/tier-plans') {
      pricing.track('PF_Back_From_Billing_Info_Page', { ...purchase.buyer, navigateTo: 'PF_Tier_Selection_Page' });
      // Drops the stored attention message before the tier page opens; on other ways back it is
      // left alone.
      pricing.attentionMessage$.next(null);
    }
    void this.arrivals.open(way.url, way.records, way.how);
  }
}
