/*
 * Turns the steps of a purchase into HTTP calls, each to one of four server APIs: profiles,
 * orders, payments and operations. It keeps no state of its own: callers pass in the ids and get
 * an observable of the answer. An order is first placed, and the calls that change, validate or
 * check it out then name it by `request.id` in the path.
 */
import { inject, Service } from '@angular/core';
import { map, Observable } from 'rxjs';
import { environment } from '../../../environments/environment';
import { HttpService } from '../../core/http/http.service';
import { EnhancedProfile } from '../../session/purchase/enhanced-profile';
import { ServicePackage } from '../../session/purchase/service-package';
import { RegistrationStatus } from '../../session/registration/registration-status';
import { CardDetails, withCardList } from '../cards';
import {
  CheckoutOrderRequest,
  CountryStateLookup,
  CouponRedemption,
  PaymentTransaction,
  PriceOrderRequest,
  PriceOrderResponse,
  RefundRequest,
  SaveUserDetailsRequest,
  SaveVendorRepRequest,
  StatusRequest,
  SubscriptionItem,
  SupportTicketRequest,
} from './order-records';

/**
 * Shorter names for the base addresses, read once when the module loads.
 */
const {
  profileApiBaseUri: profile,
  orderApiBaseUri: order,
  paymentApiBaseUri: payment,
  operationApiBaseUri: operation,
} = environment;

/** The requests of a purchase. Subscribing sends a request, and unsubscribing cancels it. */
@Service()
export class PricingModelService {
  private readonly http = inject(HttpService);

  countryStateLookup(): Observable<CountryStateLookup> {
    return this.http.getCall(`${operation}/lookups/category?categories=STATE,COUNTRY`);
  }
  getCardDetails({ userOid, vendorOid }: { userOid?: string; vendorOid?: string }): Observable<CardDetails> {
    const answer = this.http.getCall<CardDetails>(`${profile}/users/${userOid}/cards?vendorOid=${vendorOid}`);
    // Callers get the answer after `withCardList` has processed it, not as the server sent it.
    return answer.pipe(map(withCardList));
  }
  getUserProfile(userId: string): Observable<EnhancedProfile> {
    // The id is encoded because characters such as + or & have a meaning of their own in a query:
    // 'a+b@c' is sent as 'a%2Bb%40c'.
    return this.http.getCall(`${profile}/users/enhanceprofile?userId=${encodeURIComponent(userId)}`);
  }
  getRegistrationStatus({ userOid, selectedIdns, vendorOid }: StatusRequest): Observable<RegistrationStatus> {
    const query = `selectedIdns=${selectedIdns}&vendorOid=${vendorOid}`;
    return this.http.getCall(`${profile}/users/${userOid}/registrationstatus?${query}`);
  }
  fetchRunningServiceCatalog(userOid: string): Observable<ServicePackage[]> {
    return this.http.getCall(`${profile}/users/${userOid}/packages/eligible`);
  }
  /** Quiet, because this fails for users who have never paid. */
  getRecentTransaction(userOid: string): Observable<PaymentTransaction> {
    return this.http.getCall(`${payment}/payment/transactions/recent/${userOid}`, { quiet: true });
  }

  placeOrder(request: PriceOrderRequest): Observable<PriceOrderResponse> {
    return this.http.postCall(`${order}/v1/orders`, request);
  }
  /**
   * Changes the order that `request.id` names, so the id must be set, whereas `placeOrder` creates
   * an order without needing one. The id is sent in the body as well.
   */
  placeUpdateOrder(request: PriceOrderRequest): Observable<PriceOrderResponse> {
    return this.http.patchCall(`${order}/v1/orders/${request.id}`, request);
  }
  /**
   * Sends the whole order request again, not just its id.
   */
  validateOrder(request: PriceOrderRequest): Observable<unknown> {
    return this.http.postCall(`${order}/v1/orders/${request.id}/validate`, request);
  }
  /** Quiet, because the caller finds out what happened if there is no answer. */
  checkoutOrder(request: CheckoutOrderRequest): Observable<PriceOrderResponse> {
    return this.http.postCall(`${order}/v1/orders/${request.id}/checkout`, request, { quiet: true });
  }

  updateUserSubscription(items: readonly SubscriptionItem[]): Observable<unknown> {
    return this.http.putCall(`${profile}/subscriptions`, items);
  }
  saveVendorRep(request: SaveVendorRepRequest): Observable<{ status?: string }> {
    return this.http.postCall(`${profile}/idns`, request);
  }
  /**
   * `userOid` selects the user in the path and also stays in the body.
   */
  saveUserDetails(request: SaveUserDetailsRequest): Observable<object> {
    return this.http.postCall(`${profile}/users/${request.userOid}/details`, request);
  }
  /**
   * Everything that the server needs is in the address, so the call has no body.
   */
  updateCouponRedeemed({ vendorOid, couponId, fein, userOid }: CouponRedemption): Observable<unknown> {
    return this.http.patchCall(`${profile}/vendors/${vendorOid}/coupons/${couponId}?fein=${fein}&userOid=${userOid}`);
  }
  /** Quiet, because the caller tells the user that the refund may have arrived if there is no answer. */
  saveRefund({ id, ...request }: RefundRequest): Observable<object> {
    // The id of the transaction goes into the path and is left out of the body, unlike the id in
    // `checkoutOrder`, which is sent in both.
    return this.http.postCall(`${payment}/payment/transactions/${id}/refund`, request, { quiet: true });
  }
  createSupportContractTicket(request: SupportTicketRequest): Observable<unknown> {
    return this.http.postCall(`${operation}/tickets`, request);
  }
}
