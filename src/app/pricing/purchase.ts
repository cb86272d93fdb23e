import { inject, Service } from '@angular/core';
import { firstValueFrom, Observable } from 'rxjs';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { EnhancedProfile } from '../session/purchase/enhanced-profile';
import { PricingService } from '../session/purchase/pricing.service';
import { CardDetails } from './cards';
import { isPriced, isRefund } from './orders';
import { PaymentTransaction, PriceOrderResponse } from './store/order-records';
import { CommandEnd } from './store/pricing-model-effects';
import { PricingModelOperations } from './store/pricing-model-operations';

/** The current purchase and its buyer. Each visit to the pricing pages has its own, which ends when they close. */
@Service({ autoProvided: false })
export class Purchase {
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly store = inject(PricingModelOperations);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);

  /** The order as it was last priced. */
  order: PriceOrderResponse | undefined;

  private readonly signOuts = this.profiles.signOuts;

  /** Resolves with the details of the buyer's company, or with undefined if they don't arrive. */
  readonly company = this.known(this.store.getUserProfile$, () => this.store.getUserProfile(this.buyer.userId ?? ''));
  /** Resolves with the cards that the buyer can pay with. */
  readonly cards = this.known(this.store.getCardDetails$, () => {
    const { userOid, vendorOid } = this.buyer;
    return this.store.getCardDetails({ userOid, vendorOid });
  });
  /** Resolves with the payment that can be refunded. A buyer who has never paid has none. */
  readonly recentPayment = this.known(this.store.getRecentTransactionResponse$, () =>
    this.store.getRecentTransactionResponse(this.buyer.userOid ?? ''),
  );

  get buyer() {
    const { userId, fein, vendorOid, oid: userOid } = this.profiles.getLoginUserProfile();
    return { userId, fein, vendorOid, userOid };
  }
  /** Where the purchase began, such as "account-list". */
  get origin(): string | null {
    return this.pricing.whereRouterFrom$.value;
  }
  get isPaid(): boolean {
    return !!(this.pricing.registrationStatus$.value?.paidUser || this.profiles.getLoginUserProfile().paidUser);
  }
  /** Whether the buyer has a discounted membership. */
  get isNonTraditional(): boolean {
    return this.pricing.isNonTraditionalUser$.value && !!this.profiles.getLoginUserProfile().nonTraditionalConfig;
  }

  /** Whether the buyer is still on this page of the purchase, or on any of its pages if none is named. */
  isAt(page = ''): boolean {
    return this.signOuts === this.profiles.signOuts && this.arrivals.url().startsWith(`/pricing-model${page}`);
  }

  /** Opens another page of the purchase, unless the buyer has left it. */
  async open(page: 'tier-plans' | 'service-packages' | 'billing-info', how?: 'root' | 'back'): Promise<void> {
    if (this.isAt()) await this.arrivals.open(`/pricing-model/${page}`, undefined, how);
  }

  /** Opens the billing page. Resolves with false if the order can't be bought, after telling the buyer. */
  async openBill(order: PriceOrderResponse, how?: 'root'): Promise<boolean> {
    // Only registrations can have a refund.
    if (isRefund(order)) this.ui.showAlert();
    else await this.open('billing-info', how);
    return !isRefund(order);
  }

  /** Resolves with the order that a command has priced, or with undefined if it has failed and the buyer was told. */
  async priced(command: Promise<CommandEnd>): Promise<PriceOrderResponse | undefined> {
    if ((await command) !== 'answered') return undefined;
    const order = await firstValueFrom(this.store.getOrderPriceSuccess$);
    if (isPriced(order)) return (this.order = order);
    this.ui.showAlert();
    return undefined;
  }

  /** Returns a value of the store, and requests it if it isn't there yet. Simultaneous calls share one request. */
  private known<T extends CardDetails | EnhancedProfile | PaymentTransaction>(
    value$: Observable<T | null>,
    ask: () => Promise<CommandEnd>,
  ): () => Promise<T | undefined> {
    let asked: Promise<CommandEnd> | undefined;
    return async () => {
      if (!(await firstValueFrom(value$))) await (asked ??= ask().finally(() => (asked = undefined)));
      return (await firstValueFrom(value$)) ?? undefined;
    };
  }
}
