import { inject, Service } from '@angular/core';
import { catchError, EMPTY, firstValueFrom, lastValueFrom, map, of, timeout } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { fillPath } from '../../core/catalogue/fill-path';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { Device } from '../../platform/device';
import { isPriced } from '../orders';
import { PaymentTransaction, PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { PricingModelService } from '../store/pricing-model.service';
import { checkoutRequest, isKeptPackage, Sale, secondVersionRequest } from './sale';

/**
 * How a checkout ended. Nothing was charged if it was refused, or if the order is still open. If the end is unknown,
 * the card may have been charged.
 */
export type CheckoutEnd =
  | { end: 'purchased'; order: PriceOrderResponse }
  /** `words` is missing if the user has already seen the reason. */
  | { end: 'refused'; words?: string }
  | { end: 'open'; order: PriceOrderResponse }
  /** There was no signal. */
  | { end: 'unsent' }
  | { end: 'unknown' };

/** How long to look for a new payment among the user's payments, and how often, in milliseconds. */
const PATIENCE = 30_000;
const PAUSE = 3000;

/** Checks orders out. It never repeats a lost request: it looks for the payment instead. */
@Service()
export class Checkout {
  private readonly store = inject(PricingModelOperations);
  private readonly service = inject(PricingModelService);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly device = inject(Device);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Resolves with the buyer's last payment, so that a new one can be told from it. Its id is empty if the buyer has
   * never paid. Resolves with undefined if there is no answer, or if the order costs nothing.
   */
  async lastPayment({ order, buyer }: Sale): Promise<PaymentTransaction | undefined> {
    if (!order.totalPrice) return undefined;
    const asked = this.service.getRecentTransaction(buyer.userOid ?? '').pipe(
      map(({ oid, amount }) => ({ oid: oid ?? '', amount })),
      timeout({ first: 10_000, with: () => EMPTY }),
      catchError(() => of({ oid: '' })),
    );
    return lastValueFrom(asked, { defaultValue: undefined });
  }

  /** `before` is the id of the buyer's last payment so far, or undefined if it isn't known. */
  async checkOut(sale: Sale, before: string | undefined, cardProfileOid?: string): Promise<CheckoutEnd> {
    const { signOuts } = this.profiles;
    const request = checkoutRequest(sale, this.device.source, cardProfileOid);
    this.analytics.trackRequestEvent(isKeptPackage(sale) ? 'Checkout_Order_Req' : 'initiateCheckoutOrder', request);
    const end = await (sale.isSecondVersion ? this.sendSecondVersion(sale, request) : this.send(sale, request));
    // After a sign-out, the look would only keep the next user from paying.
    if (end.end !== 'unknown' || signOuts !== this.profiles.signOuts) return end;
    // Without knowing the last payment, an old one could be mistaken for the new one.
    if (before === undefined) return end;
    return (await this.isPaidSince(before, sale)) ? { end: 'purchased', order: sale.order } : end;
  }

  private async send({ order }: Sale, request: ReturnType<typeof checkoutRequest>): Promise<CheckoutEnd> {
    const end = await this.store.checkoutOrder(request);
    if (end === 'refused') return { end };
    return endOf(order, end === 'answered' ? await firstValueFrom(this.store.getOrderPriceSuccess$) : null);
  }

  private async sendSecondVersion(sale: Sale, first: ReturnType<typeof checkoutRequest>): Promise<CheckoutEnd> {
    const entry = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.PRICING_CHECKOUT_ORDER_V2;
    const request = secondVersionRequest(sale, first);
    this.analytics.trackRequestEvent('CheckoutV2_Request', request);
    const filled = fillPath(entry, { orderRequestId: first.id });
    const answer = await this.http.call<PriceOrderResponse>({ ...filled, quiet: true }, request);
    const serviceComponent = 'billing-info';
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('CheckoutV2_Failure', { ...failureParams(answer.failure), serviceComponent });
      return { end: 'refused', words: failureDetail(answer.failure) };
    }
    if (answer.end !== 'answered') return { end: answer.end === 'offline' ? 'unsent' : 'unknown' };
    const orderStatus = answer.value.status;
    const event = isKeptPackage(sale) ? 'userSubsDefPkgSuccess' : 'CheckoutV2_Success';
    this.analytics.trackSuccessEvent(event, { status: 'Success', serviceComponent, orderStatus });
    return endOf(sale.order, answer.value);
  }

  /** Waits for a payment that is newer than `before`. Resolves with false if none arrives in time. */
  private async isPaidSince(before: string, sale: Sale): Promise<boolean> {
    const { signOuts } = this.profiles;
    const patience = Date.now() + PATIENCE;
    for (;;) {
      // Looks once more after the time is up, because the app may have been asleep until then.
      const isLastLook = Date.now() >= patience;
      const last = await this.lastPayment(sale);
      if (last?.oid && last.oid !== before) return true;
      if (isLastLook || signOuts !== this.profiles.signOuts) return false;
      await wait(PAUSE);
    }
  }
}

/**
 * An order is still open if nothing has happened to it, or if it has only got a new price. After any other answer, its
 * payment may still arrive.
 */
function endOf(before: PriceOrderResponse, order: PriceOrderResponse | null): CheckoutEnd {
  if (!order?.oid) return { end: 'unknown' };
  if (statusOf(order) === 'purchased') return { end: 'purchased', order };
  const isRepriced = !!order.totalPrice && order.totalPrice !== before.totalPrice;
  const isOpen = isPriced(order) && (isRepriced || statusOf(order) === statusOf(before));
  return isOpen ? { end: 'open', order } : { end: 'unknown' };
}

const statusOf = ({ status }: PriceOrderResponse): string => status?.toLowerCase() ?? '';
