/*
 * Derives what the screens show from the pricing state: plain reads of a slice, lists in display
 * order, and the words for refused requests. Where there is nothing to show, most selectors give
 * null, so that a screen can tell this from an empty text or list. `wordsOf` also reports to
 * analytics, which makes `getErrorDetails` a selector with a side effect. It is memoized for that
 * reason: several readers of the same state cause one report, not one each.
 */
import { inject, Service } from '@angular/core';
import { createSelector } from '@ngrx/store';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { requestFailure } from '../../core/http/failure-events';
import { HttpFailure } from '../../core/http/failures';
import { LocalizationService } from '../../core/localization/localization.service';
import { LookupEntry } from './order-records';
import { AskedSlice, PricingModelState as State } from './pricing-model-state';

/** The slices whose refusals are shown in the same way. If there are several, the first in this list is shown. */
const toldSlices: AskedSlice[] = [
  ...(['lookupState', 'cardDetailsState', 'saveVendorRepState', 'updateCouponRedeemedState'] as const),
  ...(['userProfileState', 'saveUserState', 'refundState', 'registrationStatusState'] as const),
  ...(['serviceCatalogsState', 'updateUsrSubscriptionState'] as const),
];
/**
 * The slices that count as loading. The three added here are left out of `toldSlices`: a refused
 * recent payment is not shown, and refused orders have `getPriceOrderErrorMessage`.
 */
const askedSlices: AskedSlice[] = [...toldSlices, 'transactionState', 'priceOrderState', 'priceValidateOrderState'];

/** The selectors for the screens of a purchase. */
@Service()
export class PricingModelSelectors {
  private readonly analytics = inject(AnalyticsService);
  private readonly texts = inject(LocalizationService);

  /**
   * The flag `isLoading` is independent of the requests, and either source is enough. A request
   * that ended as 'over' leaves its slice loading, so this can remain true with nothing under way.
   */
  readonly getLoadingStatus = (state: State) => state.isLoading || askedSlices.some((slice) => state[slice].loading);

  /** Why a request was refused, in words for the user. Every change of the state reports this to analytics again. */
  readonly getErrorDetails = createSelector(
    (state: State) => state,
    (state) => this.firstRefusal(state),
  );
  /** The same for orders. It is empty if the server gave no reason. */
  readonly getPriceOrderErrorMessage = ({ priceOrderState, priceValidateOrderState }: State) => {
    // The error of an order wins over that of a validation if both are stored. Without an error
    // the next line returns null, and an error without a detail becomes ''.
    const error = priceOrderState.error ?? priceValidateOrderState.error;
    return error && (error.problem.detail ?? '');
  };

  readonly getPriceOrderDetails = (state: State) => state.priceOrderState.priceDetails;
  readonly getValidateOrderResponse = (state: State) => state.priceValidateOrderState.successFlag;
  readonly getUpdateUserSubscriptionSuccess = (state: State) => state.updateUsrSubscriptionState.success;
  /**
   * An empty list becomes null, so a reader cannot tell a user without catalogs from an answer
   * that has not arrived.
   */
  readonly getServiceCatalogs = ({ serviceCatalogsState: { catalogsResponse } }: State) =>
    catalogsResponse?.length ? catalogsResponse : null;
  /**
   * A refusal without a detail gives null here, whereas `getPriceOrderErrorMessage` gives an empty
   * string.
   */
  readonly getServiceCatalogsError = (state: State) => state.serviceCatalogsState.error?.problem.detail ?? null;

  readonly getTierDetails = (state: State) => state.tierConfigListState.tierResponse?.tiersList ?? null;
  /**
   * Null if there are no tiers to judge yet, and false if there is a list without an eligible
   * tier, which includes an empty one.
   */
  readonly isEligibleTierPlanExists = (state: State) =>
    this.getTierDetails(state)?.some(({ eligible }) => eligible) ?? null;
  readonly getIncrementalAlertMessage = (state: State) => state.tierConfigListState.tierResponse?.message ?? null;
  readonly getSelectedTierPlan = (state: State) => state.selectedTierPlanState;

  /** Returns a new list with every change of the state. */
  readonly getCountryLookupDetails = ({ lookupState: { lookupDetails } }: State) =>
    lookupDetails && countriesInOrder(lookupDetails.COUNTRY);
  /**
   * Each call creates a selector with its own memory, so call it once for a country and keep the
   * result. It depends on the lookup alone: other changes of the state return the same list. The
   * country must equal `parentOid` exactly, including upper and lower case.
   */
  readonly getStateLookupDetails = (country: string) =>
    createSelector(
      (state: State) => state.lookupState.lookupDetails,
      (lookup) => lookup && byDescription(lookup.STATE).filter(({ parentOid }) => parentOid === country),
    );

  readonly getCardDetails = (state: State) => state.cardDetailsState.cardDetails;
  readonly getUserProfile = (state: State) => state.userProfileState.userProfile;
  readonly getCheckoutDetails = (state: State) => state.checkoutState.checkoutDetails;
  readonly getSaveVendorRepResponse = (state: State) => state.saveVendorRepState.saveVendorRepResponse;
  readonly getUpdateCouponRedeemedResponse = (state: State) => state.updateCouponRedeemedState.response;
  readonly getSaveUserDetailsResponse = (state: State) => state.saveUserState.saveUserResponse;
  readonly getSaveRefundResponse = (state: State) => state.refundState.saveRefundResponse;
  readonly getRecentTransactionResponse = (state: State) => state.transactionState.transactionResponse;
  readonly getRegistrationStatusResponse = (state: State) => state.registrationStatusState.registrationStatusResponse;
  readonly getSelectedIdns = (state: State) => state.idnCartState;
  readonly getSelectedServicePackage = (state: State) => state.selectedServicePackageState;
  readonly getSelectedUserProfileState = (state: State) => state.selectedUserProfileState;
  readonly getRouterState = (state: State) => state.routerState;

  /** Returns the words that the user reads about an error, and reports the error to analytics. */
  wordsOf(error: HttpFailure): string {
    const { status, statusText, message, problem } = error;
    // This text is for analytics and can differ from what the user reads. `||` also skips empty
    // strings, so 'NA' is sent if both messages are empty.
    const errorMessage = problem.message || message || 'NA';
    // `errorMessage` comes after the spread, so it replaces a property of that name from
    // `requestFailure`.
    this.analytics.trackRequestEvent('PF_getErrorDetails', { ...requestFailure(error), errorMessage });
    // The server's own text is used only for status 400. With 'No such card' as the detail the
    // user reads that, and with an empty detail the status text. With status 500 `words` is false,
    // and the general message follows.
    const words = status === 400 && (problem.detail || statusText);
    return words || this.texts.getValue('common.somethingWentWrong.message');
  }

  private firstRefusal(state: State): string | null {
    // The position in `toldSlices` decides, not the time: if a refund and then a card request were
    // refused, the card's error is found, and it would be in the opposite order too.
    const error = toldSlices.map((slice) => state[slice].error).find((error) => error !== null);
    return error ? this.wordsOf(error) : null;
  }
}

/** If the server's answer is empty, there are no entries. */
const byDescription = (entries: readonly LookupEntry[] = []): LookupEntry[] =>
  [...entries].sort((a, b) => Number(a.description > b.description) - Number(a.description < b.description));

function countriesInOrder(countries: readonly LookupEntry[]): LookupEntry[] {
  // `byDescription` sorts a copy, as `sort` would otherwise reorder the list inside the store. It
  // compares with `<` and `>`, so capital letters come before small ones.
  const sorted = byDescription(countries);
  // Follows the order of the codes, so the US precedes Canada whatever their names are. A code
  // that is not in the list adds nothing, because `flatMap` flattens the empty array away.
  const first = ['US', 'CA'].flatMap((code) => sorted.find((country) => country.code === code) ?? []);
  // `first` holds the same objects as `sorted`, so `includes` finds them by identity and neither
  // country appears twice.
  return [...first, ...sorted.filter((country) => !first.includes(country))];
}
