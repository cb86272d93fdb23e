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

/** The purchase that the pricing pages are open for, and its buyer. Each has its own: it goes when they close. */
@Service({ autoProvided: false })
export class Purchase {
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly store = inject(PricingModelOperations);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);

  /** As it was priced last, for whatever page changes it next. */
  order: PriceOrderResponse | undefined;

  private readonly signOuts = this.profiles.signOuts;

  /** What the server says of the buyer's company; nothing when it doesn't answer. */
  readonly company = this.known(this.store.getUserProfile$, () => this.store.getUserProfile(this.buyer.userId ?? ''));
  /** The cards that may pay for it. */
  readonly cards = this.known(this.store.getCardDetails$, () => {
    const { userOid, vendorOid } = this.buyer;
    return this.store.getCardDetails({ userOid, vendorOid });
  });
  /** The one that can be given back. Who has never paid has none. */
  readonly recentPayment = this.known(this.store.getRecentTransactionResponse$, () =>
    this.store.getRecentTransactionResponse(this.buyer.userOid ?? ''),
  );

  get buyer() {
    const { userId, fein, vendorOid, oid: userOid } = this.profiles.getLoginUserProfile();
    return { userId, fein, vendorOid, userOid };
  }
  /** Where it began. */
  get origin(): string | null {
    return this.pricing.whereRouterFrom$.value;
  }
  get isPaid(): boolean {
    return !!(this.pricing.registrationStatus$.value?.paidUser || this.profiles.getLoginUserProfile().paidUser);
  }
  /** Has a discounted membership. */
  get isNonTraditional(): boolean {
    return this.pricing.isNonTraditionalUser$.value && !!this.profiles.getLoginUserProfile().nonTraditionalConfig;
  }

  /** Whether the buyer still has that page of it in view, or any. */
  isAt(page = ''): boolean {
    return this.signOuts === this.profiles.signOuts && this.arrivals.url().startsWith(`/pricing-model${page}`);
  }

  /** Opens another page of it, unless the buyer has gone elsewhere. */
  async open(page: 'tier-plans' | 'service-packages' | 'billing-info', how?: 'root' | 'back'): Promise<void> {
    if (this.isAt()) await this.arrivals.open(`/pricing-model/${page}`, undefined, how);
  }

  /** For a package or an add-on; false when it can't be bought, and the buyer was told. */
  async openBill(order: PriceOrderResponse, how?: 'root'): Promise<boolean> {
    // Money goes back for a registration alone.
    if (isRefund(order)) this.ui.showAlert('');
    else await this.open('billing-info', how);
    return !isRefund(order);
  }

  /** The order that a command has priced; nothing when it has failed, and the buyer was told. */
  async priced(command: Promise<CommandEnd>): Promise<PriceOrderResponse | undefined> {
    if ((await command) !== 'answered') return undefined;
    const order = await firstValueFrom(this.store.getOrderPriceSuccess$);
    if (isPriced(order)) return (this.order = order);
    this.ui.showAlert('');
    return undefined;
  }

  /** A value of the store, asked for as long as it isn't there. All who need it meanwhile wait for the same request. */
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
