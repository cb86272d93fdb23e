/*
 * Records the progress and the results of a purchase's server requests, together with the choices
 * made on its screens, as one NgRx state object. A request slice goes through the same cycle:
 * `asked` marks it as loading, then either a success handler stores the answer or `refused` stores
 * the error. Plain slices take over what their action carries. `initialState` is the start of the
 * store, the base on which `filled` rebuilds a slice, and the target of resets. Handlers return
 * new objects instead of changing the old ones, so selectors can detect a change by reference.
 */
import { createReducer, on } from '@ngrx/store';
import { HttpFailure } from '../../core/http/failures';
import { UserProfile } from '../../core/profile/user-profile';
import { EnhancedProfile } from '../../session/purchase/enhanced-profile';
import { ServicePackage } from '../../session/purchase/service-package';
import { RegistrationStatus } from '../../session/registration/registration-status';
import { CardDetails } from '../cards';
import { CheckoutDetails, CountryStateLookup, PaymentTransaction, PriceOrderResponse } from './order-records';
import * as actions from './pricing-model-actions';

/** The answer to a request, or the reason of its refusal. */
type Asked<Value> = Value & { error: HttpFailure | null; loading: boolean };

/** The state that the screens of a purchase share. */
export interface PricingModelState {
  /**
   * Has no `loading` or `error`, so `asked` and `refused` don't accept this slice. It gets its
   * value through `updateState`, which names the slice in `whichState`.
   */
  tierConfigListState: { tierResponse: actions.GivenSlices['tierConfigListState'] | null };
  lookupState: Asked<{ lookupDetails: CountryStateLookup | null }>;
  selectedTierPlanState: actions.SelectedTierPlan | null;
  cardDetailsState: Asked<{ cardDetails: CardDetails | null }>;
  /**
   * Set directly by the `checkout` action. The progress of the request is kept apart from it, in
   * `priceValidateOrderState`.
   */
  checkoutState: { checkoutDetails: CheckoutDetails | null };
  /**
   * Independent of the `loading` members in the slices: the `loader` action sets it, and a
   * finished request doesn't clear it here.
   */
  isLoading: boolean;
  saveVendorRepState: Asked<{ saveVendorRepResponse: { status?: string } | null }>;
  /**
   * The answer is the capitalized 'Success' here, but 'success' in the slices for validation and
   * subscription, so comparisons must match the case.
   */
  updateCouponRedeemedState: Asked<{ response: 'Success' | null }>;
  userProfileState: Asked<{ userProfile: EnhancedProfile | null }>;
  saveUserState: Asked<{ saveUserResponse: object | null }>;
  /** Where the purchase began. */
  routerState: string | null;
  /** The user that the purchase is for, if that isn't the signed-in user. */
  selectedUserProfileState: Partial<UserProfile> | null;
  /** The health systems to register with. */
  idnCartState: readonly string[] | null;
  refundState: Asked<{ saveRefundResponse: object | null }>;
  transactionState: Asked<{ transactionResponse: PaymentTransaction | null }>;
  registrationStatusState: Asked<{ registrationStatusResponse: RegistrationStatus | null }>;
  serviceCatalogsState: Asked<{ catalogsResponse: readonly ServicePackage[] | null }>;
  /**
   * Shared by placing and changing an order, so starting either one clears the price of the other.
   */
  priceOrderState: Asked<{ priceDetails: PriceOrderResponse | null }>;
  /** Also holds the reason if a checkout was refused. */
  priceValidateOrderState: Asked<{ successFlag: 'success' | null }>;
  /**
   * Idle is the empty string here, not null as in the other request slices.
   */
  updateUsrSubscriptionState: Asked<{ success: 'success' | '' }>;
  selectedServicePackageState: ServicePackage | null;
}

/**
 * Spread into each request slice below. It stands for a request that hasn't been sent, and also
 * supplies the `loading: false` with which `filled` ends a finished one.
 */
const idle = { error: null, loading: false };

/**
 * Besides starting the store, these values are what a slice falls back to on each new request,
 * success or refusal, because `filled` builds on them. A non-null answer put here would therefore
 * reappear whenever a request begins or fails.
 */
export const initialState: PricingModelState = {
  tierConfigListState: { tierResponse: null },
  lookupState: { lookupDetails: null, ...idle },
  selectedTierPlanState: null,
  cardDetailsState: { cardDetails: null, ...idle },
  checkoutState: { checkoutDetails: null },
  isLoading: false,
  saveVendorRepState: { saveVendorRepResponse: null, ...idle },
  updateCouponRedeemedState: { response: null, ...idle },
  userProfileState: { userProfile: null, ...idle },
  saveUserState: { saveUserResponse: null, ...idle },
  routerState: null,
  selectedUserProfileState: null,
  idnCartState: null,
  refundState: { saveRefundResponse: null, ...idle },
  transactionState: { transactionResponse: null, ...idle },
  registrationStatusState: { registrationStatusResponse: null, ...idle },
  serviceCatalogsState: { catalogsResponse: null, ...idle },
  priceOrderState: { priceDetails: null, ...idle },
  priceValidateOrderState: { successFlag: null, ...idle },
  updateUsrSubscriptionState: { success: '', ...idle },
  selectedServicePackageState: null,
};

type Slice = keyof PricingModelState;
/** The slices that a request fills. */
export type AskedSlice = {
  /**
   * A slice with a `loading` member maps to its own name and the others to never, which vanishes
   * from the union when the mapped type is indexed. So 'lookupState' remains, while
   * 'checkoutState' and 'isLoading' drop out, and passing them to `filled` doesn't compile.
   */
  [S in Slice]: PricingModelState[S] extends { loading: boolean } ? S : never;
}[Slice];

/** Resets a slice before setting the new members, so that a new request or a refusal clears the old answer. */
function filled<S extends AskedSlice>(state: PricingModelState, slice: S, news: Partial<PricingModelState[S]>) {
  // The order of the spreads matters: `news` has to override the initial members. For lookupState,
  // `{ loading: true }` gives lookupDetails null, error null and loading true. A later `{
  // lookupDetails }` gives loading false again, though the success handler doesn't mention it.
  return { ...state, [slice]: { ...initialState[slice], ...news } };
}
/**
 * Takes the slice when the reducer is built and returns the handler that runs for each action. The
 * handler ignores the action's payload, so one can serve two different actions, as for
 * `priceOrder` and `priceUpdateOrder`.
 */
const asked = (slice: AskedSlice) => (state: PricingModelState) => filled(state, slice, { loading: true });
/**
 * Works like `asked`, but needs an action that carries `error`. Loading ends because `filled`
 * takes it from the initial slice, and an answer from an earlier request is dropped too.
 */
const refused =
  (slice: AskedSlice) =>
  (state: PricingModelState, { error }: { error: HttpFailure }) =>
    filled(state, slice, { error });

/**
 * The names must be keys of the state. The compiler infers a plain list of strings and doesn't
 * check that, and `reset` relies on it when it casts the name to a slice. A name added here can be
 * reset alone; without being listed, it makes `reset` clear the whole purchase.
 */
const resettable = [
  'priceOrderState',
  'priceValidateOrderState',
  'cardDetailsState',
  'serviceCatalogsState',
  'updateUsrSubscriptionState',
  'tierConfigListState',
];

/** Resets the named slice, or everything if the slice can't be reset by itself. */
function reset(state: PricingModelState, { whichState = '' }: { whichState?: string }): PricingModelState {
  // Without a name, `whichState` becomes '', which isn't in the list, so everything is reset. The
  // same happens for a real slice that isn't listed: 'refundState' would also clear the chosen
  // tier plan and `routerState`.
  if (!resettable.includes(whichState)) return initialState;
  // Puts back the very object from `initialState`, so resetting a slice twice in a row leaves its
  // reference unchanged.
  return { ...state, [whichState]: initialState[whichState as Slice] };
}

/**
 * Sets a slice from outside a request. `whichState` decides the shape of `updateState`, so the
 * payload is read only after the switch has narrowed it.
 */
function update(state: PricingModelState, { whichState, updateState }: actions.StateUpdate): PricingModelState {
  switch (whichState) {
    case 'tierConfigListState': {
      // Picks three members, so anything else in the payload stays out of the store. A member
      // missing from the payload becomes undefined rather than keeping its earlier value.
      const { tiersList, fein, message } = updateState;
      return { ...state, tierConfigListState: { tierResponse: { tiersList, fein, message } } };
    }
    case 'idnCartState':
      // Replaces the list as a whole. Callers that want to add a health system have to send the
      // earlier ones too.
      return { ...state, idnCartState: updateState };
    default:
      // Returning the same object tells the store that nothing changed.
      return state;
  }
}

/**
 * Request slices have three entries here: start, success and failure. A new request slice needs
 * all of them, or its `loading` stays true after the answer. Validation and checkout start the
 * same slice, so either one clears the 'success' of the other. The handlers after the refund store
 * their payload without touching other slices. `resetState` can undo anything recorded here, so
 * values needed afterwards must be read before it is dispatched.
 */
export const pricingModelReducer = createReducer<PricingModelState>(
  initialState,

  on(actions.loadLookup, asked('lookupState')),
  on(actions.lookupSucceeded, (state, { lookup }) => filled(state, 'lookupState', { lookupDetails: lookup })),
  on(actions.lookupFailed, refused('lookupState')),

  on(actions.cardDetails, asked('cardDetailsState')),
  on(actions.cardDetailsSucceeded, (state, { cardDetails }) => filled(state, 'cardDetailsState', { cardDetails })),
  on(actions.cardDetailsFailed, refused('cardDetailsState')),

  on(actions.getUserProfile, asked('userProfileState')),
  on(actions.getUserProfileSucceeded, (state, { userProfile }) => filled(state, 'userProfileState', { userProfile })),
  on(actions.getUserProfileFailed, refused('userProfileState')),

  on(actions.getRegistrationStatus, asked('registrationStatusState')),
  on(actions.getRegistrationStatusSucceeded, (state, { registrationStatusResponse }) =>
    filled(state, 'registrationStatusState', { registrationStatusResponse }),
  ),
  on(actions.getRegistrationStatusFailed, refused('registrationStatusState')),

  on(actions.getRecentTransaction, asked('transactionState')),
  on(actions.getRecentTransactionSucceeded, (state, { transactionResponse }) =>
    filled(state, 'transactionState', { transactionResponse }),
  ),
  on(actions.getRecentTransactionFailed, refused('transactionState')),

  on(actions.loadServiceCatalogs, asked('serviceCatalogsState')),
  on(actions.loadServiceCatalogsSucceeded, (state, { catalogResponse }) =>
    filled(state, 'serviceCatalogsState', { catalogsResponse: catalogResponse }),
  ),
  on(actions.loadServiceCatalogsFailed, refused('serviceCatalogsState')),

  on(actions.priceOrder, actions.priceUpdateOrder, asked('priceOrderState')),
  on(actions.priceOrderSucceeded, (state, { priceResponse }) =>
    filled(state, 'priceOrderState', { priceDetails: priceResponse }),
  ),
  on(actions.priceOrderFailed, refused('priceOrderState')),

  on(actions.priceValidateOrder, actions.priceCheckoutOrder, asked('priceValidateOrderState')),
  on(actions.priceValidateOrderSucceeded, (state) =>
    filled(state, 'priceValidateOrderState', { successFlag: 'success' }),
  ),
  on(actions.priceCheckoutOrderFailed, refused('priceValidateOrderState')),

  on(actions.updateSubscription, asked('updateUsrSubscriptionState')),
  on(actions.updateSubscriptionSucceeded, (state) =>
    filled(state, 'updateUsrSubscriptionState', { success: 'success' }),
  ),
  on(actions.updateSubscriptionFailed, refused('updateUsrSubscriptionState')),

  on(actions.saveVendorRep, asked('saveVendorRepState')),
  on(actions.saveVendorRepSucceeded, (state, { saveVendorRepResponse }) =>
    filled(state, 'saveVendorRepState', { saveVendorRepResponse }),
  ),
  on(actions.saveVendorRepFailed, refused('saveVendorRepState')),

  on(actions.saveUser, asked('saveUserState')),
  on(actions.saveUserSucceeded, (state, { saveUserResponse }) => filled(state, 'saveUserState', { saveUserResponse })),
  on(actions.saveUserFailed, refused('saveUserState')),

  on(actions.updateCouponRedeemed, asked('updateCouponRedeemedState')),
  on(actions.updateCouponRedeemedSucceeded, (state) =>
    filled(state, 'updateCouponRedeemedState', { response: 'Success' }),
  ),
  on(actions.updateCouponRedeemedFailed, refused('updateCouponRedeemedState')),

  on(actions.refund, asked('refundState')),
  on(actions.refundSucceeded, (state, { refundResponse }) =>
    filled(state, 'refundState', { saveRefundResponse: refundResponse }),
  ),
  on(actions.refundFailed, refused('refundState')),

  on(actions.checkout, (state, { checkoutDetails }) => ({ ...state, checkoutState: { checkoutDetails } })),
  on(actions.loader, (state, { isLoading }) => ({ ...state, isLoading })),
  on(actions.routerState, (state, { routerUrl }) => ({ ...state, routerState: routerUrl })),
  on(actions.selectedUserProfile, (state, { selectedUserProfile }) => ({
    ...state,
    selectedUserProfileState: selectedUserProfile,
  })),
  on(actions.selectedTierPlan, (state, { selectedTierPlan }) => ({
    ...state,
    selectedTierPlanState: selectedTierPlan,
  })),
  on(actions.selectedServicePackage, (state, { selectedServicePackage }) => ({
    ...state,
    selectedServicePackageState: selectedServicePackage,
  })),
  on(actions.resetState, reset),
  on(actions.updateState, update),
);
