/*
 * Turns the request actions of the pricing store into calls of `PricingModelService`, and their
 * outcomes into success or failure actions. The effect fields differ only in what they pass to
 * `answer`, which holds the whole flow: pick the actions of one type, send the request, map its
 * answer or its `HttpFailure` to an action, and report the ending. Each field has its own
 * `switchMap`, so a request cancels an unfinished one of the same field and leaves the other
 * fields alone. Beside the resulting actions, `ends` carries the original action object, by which
 * a caller can recognize its own request.
 */
import { inject, Service } from '@angular/core';
import { Actions, createEffect } from '@ngrx/effects';
import { Action } from '@ngrx/store';
import { catchError, filter, finalize, map, Observable, of, Subject, switchMap, tap } from 'rxjs';
import { HttpFailure } from '../../core/http/failures';
import * as actions from './pricing-model-actions';
import { PricingModelService } from './pricing-model.service';

/** How a request ended: 'replaced' by a newer one of its kind, or 'over' if `HttpService` has handled its failure. */
export type CommandEnd = 'answered' | 'refused' | 'replaced' | 'over';

/** Sends the request that an action asks for. Only the latest request of each kind gets an answer. */
@Service({ autoProvided: false })
export class PricingModelEffects {
  /**
   * Must stay above the effect fields: `createEffect` runs its function at once, while the fields
   * are being initialized, and that function reads `this.actions`. Without `this`, `actions` means
   * the imported action creators.
   */
  private readonly actions = inject<Actions<Action>>(Actions);
  private readonly service = inject(PricingModelService);

  /**
   * A plain subject replays nothing, so whoever waits for an ending must subscribe before the
   * action is dispatched. A request adds at most one entry, and `refusal` is filled in only if it
   * failed.
   */
  private readonly endings = new Subject<{ action: Action; end: CommandEnd; refusal?: HttpFailure }>();
  /** Emits how each request ended, after the state was updated. */
  readonly ends = this.endings.asObservable();

  readonly loadLookup = this.answer(
    actions.loadLookup,
    () => this.service.countryStateLookup(),
    (lookup) => actions.lookupSucceeded({ lookup }),
    actions.lookupFailed,
  );
  readonly cardDetails = this.answer(
    actions.cardDetails,
    ({ cardDetailsRequest }) => this.service.getCardDetails(cardDetailsRequest),
    (cardDetails) => actions.cardDetailsSucceeded({ cardDetails }),
    actions.cardDetailsFailed,
  );
  readonly getUserProfile = this.answer(
    actions.getUserProfile,
    ({ userId }) => this.service.getUserProfile(userId),
    (userProfile) => actions.getUserProfileSucceeded({ userProfile }),
    actions.getUserProfileFailed,
  );
  readonly getRegistrationStatus = this.answer(
    actions.getRegistrationStatus,
    ({ registrationStatusRequest }) => this.service.getRegistrationStatus(registrationStatusRequest),
    (registrationStatusResponse) => actions.getRegistrationStatusSucceeded({ registrationStatusResponse }),
    actions.getRegistrationStatusFailed,
  );
  readonly getRecentTransaction = this.answer(
    actions.getRecentTransaction,
    ({ userOid }) => this.service.getRecentTransaction(userOid),
    (transactionResponse) => actions.getRecentTransactionSucceeded({ transactionResponse }),
    actions.getRecentTransactionFailed,
  );
  readonly loadServiceCatalogs = this.answer(
    actions.loadServiceCatalogs,
    ({ userOid }) => this.service.fetchRunningServiceCatalog(userOid),
    (catalogResponse) => actions.loadServiceCatalogsSucceeded({ catalogResponse }),
    actions.loadServiceCatalogsFailed,
  );

  readonly priceOrder = this.answer(
    actions.priceOrder,
    ({ priceOrderRequest }) => this.service.placeOrder(priceOrderRequest),
    (priceResponse) => actions.priceOrderSucceeded({ priceResponse }),
    actions.priceOrderFailed,
  );
  /**
   * Ends in the same two actions as `priceOrder`, so the state cannot tell from them which of the
   * two requests was answered. It is still a separate kind: an update does not cancel a
   * `priceOrder` that is under way.
   */
  readonly priceUpdateOrder = this.answer(
    actions.priceUpdateOrder,
    ({ priceOrderRequest }) => this.service.placeUpdateOrder(priceOrderRequest),
    (priceResponse) => actions.priceOrderSucceeded({ priceResponse }),
    actions.priceOrderFailed,
  );
  /**
   * The success creator is passed directly, so `map` hands it the bare answer and not an object
   * with a named property. A refusal ends in the same action as a refused `priceCheckoutOrder`.
   */
  readonly priceValidateOrder = this.answer(
    actions.priceValidateOrder,
    ({ priceOrderRequest }) => this.service.validateOrder(priceOrderRequest),
    actions.priceValidateOrderSucceeded,
    actions.priceCheckoutOrderFailed,
  );
  readonly priceCheckoutOrder = this.answer(
    actions.priceCheckoutOrder,
    ({ priceOrderRequest }) => this.service.checkoutOrder(priceOrderRequest),
    (priceResponse) => actions.priceOrderSucceeded({ priceResponse }),
    actions.priceCheckoutOrderFailed,
  );

  readonly updateSubscription = this.answer(
    actions.updateSubscription,
    ({ updateParams }) => this.service.updateUserSubscription(updateParams),
    actions.updateSubscriptionSucceeded,
    actions.updateSubscriptionFailed,
  );
  readonly saveVendorRep = this.answer(
    actions.saveVendorRep,
    ({ saveVendorRepParams }) => this.service.saveVendorRep(saveVendorRepParams),
    (saveVendorRepResponse) => actions.saveVendorRepSucceeded({ saveVendorRepResponse }),
    actions.saveVendorRepFailed,
  );
  readonly saveUser = this.answer(
    actions.saveUser,
    ({ saveUserParams }) => this.service.saveUserDetails(saveUserParams),
    (saveUserResponse) => actions.saveUserSucceeded({ saveUserResponse }),
    actions.saveUserFailed,
  );
  readonly updateCouponRedeemed = this.answer(
    actions.updateCouponRedeemed,
    ({ requestParams }) => this.service.updateCouponRedeemed(requestParams),
    actions.updateCouponRedeemedSucceeded,
    actions.updateCouponRedeemedFailed,
  );
  readonly refund = this.answer(
    actions.refund,
    ({ refundRequest }) => this.service.saveRefund(refundRequest),
    (refundResponse) => actions.refundSucceeded({ refundResponse }),
    actions.refundFailed,
  );

  /**
   * Builds one effect. Only the `type` of `requested` is read; its call signature lets TypeScript
   * infer `A`, and with it the properties that `send` can take from the action. The parameter type
   * `never` admits creators whatever payload they take.
   */
  private answer<A extends Action, T>(
    requested: { type: string } & ((payload: never) => A),
    send: (action: A) => Observable<T>,
    succeeded: (answer: T) => Action,
    failed: (refusal: { error: HttpFailure }) => Action,
  ): Observable<Action> {
    return createEffect(() =>
      this.actions.pipe(
        filter((action): action is A => action.type === requested.type),
        switchMap((action) => {
          // Both variables belong to a single request, because `switchMap` runs this function anew
          // for each action. `end` is still undefined in `finalize` if the request was cancelled
          // before it emitted, failed or completed, and that is what 'replaced' means.
          let end: CommandEnd | undefined;
          let refusal: HttpFailure | undefined;
          // The order of the operators matters. `tap` precedes `catchError`, behind which a
          // failure would look like a normal value. `finalize` is last, so it runs after the
          // resulting action was passed on, and also when `switchMap` unsubscribes. A value
          // followed by completion stays 'answered', because `??=` keeps what is set. Completion
          // without a value gives 'over', and then no action is emitted at all.
          return send(action).pipe(
            tap({ next: () => (end = 'answered'), error: () => (end = 'refused'), complete: () => (end ??= 'over') }),
            map(succeeded),
            catchError((error: HttpFailure) => of(failed({ error: (refusal = error) }))),
            finalize(() => this.endings.next({ action, end: end ?? 'replaced', refusal })),
          );
        }),
      ),
    );
  }
}
