/*
 * Offers the pricing store to the screens as observables to read and methods to call. A request
 * method creates an action and dispatches it through `endOf`, the effects send it and store the
 * answer through further actions, and the matching ending on `effects.ends` resolves the promise.
 * The other methods only dispatch. The fields depend on each other in order: the injector creates
 * the store and the effects, and the observables are built from the store and the selectors, so
 * those have to come first.
 */
import { createEnvironmentInjector, EnvironmentInjector, inject, Service } from '@angular/core';
import { Actions, EffectSources, EffectsRunner, provideEffects } from '@ngrx/effects';
import { Action, provideStore, Store } from '@ngrx/store';
import { filter, firstValueFrom, map, mergeMap, Observable } from 'rxjs';
import { UserProfile } from '../../core/profile/user-profile';
import { within } from '../../core/time/wait';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { ServicePackage } from '../../session/purchase/service-package';
import {
  CheckoutDetails,
  CheckoutOrderRequest,
  CouponRedemption,
  PriceOrderRequest,
  RefundRequest,
  SaveUserDetailsRequest,
  SaveVendorRepRequest,
  StatusRequest,
  SubscriptionItem,
} from './order-records';
import * as actions from './pricing-model-actions';
import { CommandEnd, PricingModelEffects } from './pricing-model-effects';
import { PricingModelSelectors } from './pricing-model-selectors';
import { pricingModelReducer, PricingModelState } from './pricing-model-state';

/**
 * The action types whose refusals `refusals$` marks as orders. An order request that is missing
 * here would be reported in the general wording. The element type is plain `string` so that
 * `includes` accepts the type of whatever action has ended.
 */
const orders: readonly string[] = [
  ...[actions.priceOrder, actions.priceUpdateOrder, actions.priceValidateOrder, actions.priceCheckoutOrder],
].map(({ type }) => type);

/**
 * The state that the screens of a purchase share, and the requests that fill it. A method that sends a request shows
 * the loader, and resolves with how the request ended. Its answer is then in one of the observables.
 *
 * Keep the members that no page uses: they belong to the interface of this service.
 */
@Service()
export class PricingModelOperations {
  private readonly selectors = inject(PricingModelSelectors);
  private readonly ui = inject(UiHelperService);

  /** The store has an injector of its own, so that the app can start without loading it. */
  private readonly injector = createEnvironmentInjector(
    [
      provideStore({ 'pricing-model': pricingModelReducer }),
      provideEffects(PricingModelEffects),
      // Provided in the root injector, these would not find the store.
      [Actions, EffectSources, EffectsRunner],
    ],
    inject(EnvironmentInjector),
  );
  /**
   * The key 'pricing-model' has to be the same here, in `provideStore` above and in `select`
   * below. `get` cannot check the state type given to it.
   */
  private readonly store = this.injector.get<Store<{ 'pricing-model': PricingModelState }>>(Store);
  /**
   * The same instance that `provideEffects` has started. Another instance would have an `ends` of
   * its own, on which the endings of these requests never appear.
   */
  private readonly effects = this.injector.get(PricingModelEffects);

  /**
   * True while any request slice is loading, including the recent payment, for which
   * `getRecentTransactionResponse` shows no loader.
   */
  readonly loading$ = this.select(this.selectors.getLoadingStatus);
  readonly getErrorDetails$ = this.select(this.selectors.getErrorDetails);
  /**
   * Receives the answers of `placeOrder`, `placeUpdateOrder` and `checkoutOrder`, since their
   * effects share one success action. `validateOrder` has its own observable below.
   */
  readonly getOrderPriceSuccess$ = this.select(this.selectors.getPriceOrderDetails);
  /**
   * Null if no order was refused, and an empty string if one was refused without a reason. Test
   * for null, not for a falsy value.
   */
  readonly getOrderPriceFailed$ = this.select(this.selectors.getPriceOrderErrorMessage);
  readonly getValidateOrderResponse$ = this.select(this.selectors.getValidateOrderResponse);
  readonly getUpdateSubscriptionSuccess$ = this.select(this.selectors.getUpdateUserSubscriptionSuccess);
  readonly getRunningServiceCatalog$ = this.select(this.selectors.getServiceCatalogs);
  readonly getRunningServiceCatalogFailed$ = this.select(this.selectors.getServiceCatalogsError);
  readonly getTierDetails$ = this.select(this.selectors.getTierDetails);
  readonly isEligibleTierPlanExists$ = this.select(this.selectors.isEligibleTierPlanExists);
  readonly getIncrementalAlertMessage$ = this.select(this.selectors.getIncrementalAlertMessage);
  readonly getSelectedTierPlan$ = this.select(this.selectors.getSelectedTierPlan);
  /**
   * Emits with every change of the state, because its selector builds a new list each time. The
   * two state lists below are remembered and emit only if the lookup itself changes.
   */
  readonly getCountryLookupDetails$ = this.select(this.selectors.getCountryLookupDetails);
  /**
   * The selector is created once for each country and kept here, which is what makes its memory
   * work.
   */
  readonly getUSStateLookupDetails$ = this.select(this.selectors.getStateLookupDetails('US'));
  readonly getCAStateLookupDetails$ = this.select(this.selectors.getStateLookupDetails('CA'));
  readonly getCardDetails$ = this.select(this.selectors.getCardDetails);
  readonly getUserProfile$ = this.select(this.selectors.getUserProfile);
  readonly getCheckoutDetails$ = this.select(this.selectors.getCheckoutDetails);
  readonly getSaveVendorRepResponse$ = this.select(this.selectors.getSaveVendorRepResponse);
  readonly getUpdateCouponRedeemedResponse$ = this.select(this.selectors.getUpdateCouponRedeemedResponse);
  readonly getSaveUserDetailsResponse$ = this.select(this.selectors.getSaveUserDetailsResponse);
  readonly getSaveRefundResponse$ = this.select(this.selectors.getSaveRefundResponse);
  readonly getRecentTransactionResponse$ = this.select(this.selectors.getRecentTransactionResponse);
  readonly getRegistrationStatusResponse$ = this.select(this.selectors.getRegistrationStatusResponse);
  readonly getSelectedIdns$ = this.select(this.selectors.getSelectedIdns);
  readonly getSelectedServicePackage$ = this.select(this.selectors.getSelectedServicePackage);
  readonly getSelectedUserProfileState$ = this.select(this.selectors.getSelectedUserProfileState);
  readonly getRouterState$ = this.select(this.selectors.getRouterState);

  /**
   * Emits the reason of each refusal when it happens, whereas the observables above keep earlier refusals. `words` may
   * be empty for an order. A missing recent payment is left out, because the user may never have paid.
   */
  readonly refusals$ = this.effects.ends.pipe(
    filter(({ action }) => action.type !== actions.getRecentTransaction.type),
    mergeMap(({ action, refusal }) => {
      // An empty array makes `mergeMap` emit nothing, which drops the requests that were answered,
      // replaced or over.
      if (!refusal) return [];
      const isOrder = orders.includes(action.type);
      // An order refused with the detail 'Gone' gives `{ isOrder: true, words: 'Gone' }`, and
      // without a detail `words` is ''. For other requests `wordsOf` finds a text and also reports
      // to analytics. This runs once for each subscriber, so two subscribers mean two reports.
      return [{ isOrder, words: isOrder ? (refusal.problem.detail ?? '') : this.selectors.wordsOf(refusal) }];
    }),
  );

  /**
   * As with the other request methods, a second call before the first has ended makes the first
   * resolve with 'replaced'. Only 'answered' means that there is a new answer to read.
   */
  getLookupDetails(): Promise<CommandEnd> {
    return this.send(actions.loadLookup());
  }
  getCardDetails(cardDetailsRequest: { userOid?: string; vendorOid?: string }): Promise<CommandEnd> {
    return this.send(actions.cardDetails({ cardDetailsRequest }));
  }
  getUserProfile(userId: string): Promise<CommandEnd> {
    return this.send(actions.getUserProfile({ userId }));
  }
  getRegistrationStatus(registrationStatusRequest: StatusRequest): Promise<CommandEnd> {
    return this.send(actions.getRegistrationStatus({ registrationStatusRequest }));
  }
  /** Only refunds wait for this, so it shows no loader. */
  getRecentTransactionResponse(userOid: string): Promise<CommandEnd> {
    return this.endOf(actions.getRecentTransaction({ userOid }));
  }
  fetchRunningServiceCatalog(userOid: string): Promise<CommandEnd> {
    return this.send(actions.loadServiceCatalogs({ userOid }));
  }
  placeOrder(priceOrderRequest: PriceOrderRequest): Promise<CommandEnd> {
    return this.send(actions.priceOrder({ priceOrderRequest }));
  }
  placeUpdateOrder(priceOrderRequest: PriceOrderRequest): Promise<CommandEnd> {
    return this.send(actions.priceUpdateOrder({ priceOrderRequest }));
  }
  /**
   * Its success does not touch the price, but its refusal appears in `getOrderPriceFailed$` like
   * that of the other order requests.
   */
  validateOrder(priceOrderRequest: PriceOrderRequest): Promise<CommandEnd> {
    return this.send(actions.priceValidateOrder({ priceOrderRequest }));
  }
  checkoutOrder(priceOrderRequest: CheckoutOrderRequest): Promise<CommandEnd> {
    return this.send(actions.priceCheckoutOrder({ priceOrderRequest }));
  }
  updateUserSubscription(updateParams: readonly SubscriptionItem[]): Promise<CommandEnd> {
    return this.send(actions.updateSubscription({ updateParams }));
  }
  saveVendorRep(saveVendorRepParams: SaveVendorRepRequest): Promise<CommandEnd> {
    return this.send(actions.saveVendorRep({ saveVendorRepParams }));
  }
  saveUserDetails(saveUserParams: SaveUserDetailsRequest): Promise<CommandEnd> {
    return this.send(actions.saveUser({ saveUserParams }));
  }
  updateCouponRedeemed(requestParams: CouponRedemption): Promise<CommandEnd> {
    return this.send(actions.updateCouponRedeemed({ requestParams }));
  }
  saveRefund(refundRequest: RefundRequest): Promise<CommandEnd> {
    return this.send(actions.refund({ refundRequest }));
  }

  /**
   * No effect listens for this action, so nothing is sent. The request that checks out is
   * `checkoutOrder`.
   */
  proceedCheckout(checkoutDetails: CheckoutDetails): void {
    this.store.dispatch(actions.checkout({ checkoutDetails }));
  }
  enableLoader(isLoading: boolean): void {
    this.store.dispatch(actions.loader({ isLoading }));
  }
  updateSelectedTierPlan(selectedTierPlan: actions.SelectedTierPlan | null): void {
    this.store.dispatch(actions.selectedTierPlan({ selectedTierPlan }));
  }
  updateSelectedServiceCatalog(selectedServicePackage: ServicePackage | null): void {
    this.store.dispatch(actions.selectedServicePackage({ selectedServicePackage }));
  }
  setSelectedUserProfile(selectedUserProfile: Partial<UserProfile> | null): void {
    this.store.dispatch(actions.selectedUserProfile({ selectedUserProfile }));
  }
  updateRouterUrl(routerUrl: string | null): void {
    this.store.dispatch(actions.routerState({ routerUrl }));
  }
  /**
   * `S` ties the two arguments together: the value must have the type that belongs to the named
   * slice.
   */
  updateState<S extends keyof actions.GivenSlices>(whichState: S, updateState: actions.GivenSlices[S]): void {
    // The cast is needed because TypeScript does not see that a generic name and its value form
    // one of the pairs in the `StateUpdate` union. The signature above has already checked them.
    this.store.dispatch(actions.updateState({ whichState, updateState } as actions.StateUpdate));
  }
  /** Resets the named slice if it can be reset by itself, and otherwise the whole state. */
  resetState(whichState?: string): void {
    // The name is a plain string, unlike in `updateState`, so the compiler does not notice a
    // misspelt one.
    this.store.dispatch(actions.resetState({ whichState }));
  }

  /**
   * Applies a selector to the state of this feature. `Store.select` emits the current value on
   * subscription, and after that only values that are not identical to the one before. A selector
   * that returns a new object each time therefore emits with each change of the state.
   */
  private select<T>(selector: (state: PricingModelState) => T): Observable<T> {
    return this.store.select((root) => selector(root['pricing-model']));
  }

  /** Shows the loader only if the answer takes longer than 100 ms. */
  private async send(action: Action): Promise<CommandEnd> {
    // Runs before the first `await`, so the action is dispatched by the time the caller gets its
    // promise.
    const ended = this.endOf(action);
    // Undefined means that 100 ms have passed without an ending. It cannot be mistaken for one, as
    // every `CommandEnd` is a string.
    const quickEnd = await within(100, ended, undefined);
    // The loader waits for the request that is already under way; nothing is sent twice. A request
    // of 40 ms returns its `quickEnd` and shows nothing, while one of 300 ms shows the loader for
    // about the last 200.
    return quickEnd ?? this.ui.whileLoading(() => ended);
  }

  /**
   * Dispatches an action and resolves with how its request ended. The action needs an effect in
   * `PricingModelEffects`, as otherwise no ending comes and the promise stays pending.
   */
  private endOf(action: Action): Promise<CommandEnd> {
    // Compares the object itself and not its type or contents. Two calls with equal arguments
    // create two actions, so each caller gets the ending of its own request.
    const own = this.effects.ends.pipe(filter((ending) => ending.action === action));
    // `firstValueFrom` subscribes at once, and that has to happen before the dispatch below.
    // `ends` does not replay, so the ending of a request that fails immediately would otherwise be
    // lost.
    const ended = firstValueFrom(own.pipe(map(({ end }) => end)));
    this.store.dispatch(action);
    return ended;
  }
}
