/*
 * Defines the NgRx actions of the purchase. Most requests to the server come as a group: the
 * request itself, a success that carries the answer if there is one, and a failure that carries an
 * `HttpFailure`. Pricing, changing and checking out an order share one success action, so its
 * listeners can't tell from it which request was answered. A second set of actions passes choices
 * and display state from one screen to another. The types at the end tie the name of a slice to
 * the value that it may be given.
 */
import { createAction, props } from '@ngrx/store';
import { HttpFailure } from '../../core/http/failures';
import { UserProfile } from '../../core/profile/user-profile';
import { EnhancedProfile } from '../../session/purchase/enhanced-profile';
import { ServicePackage } from '../../session/purchase/service-package';
import { RegistrationStatus, TierPlan } from '../../session/registration/registration-status';
import { CardDetails } from '../cards';
import {
  CheckoutDetails,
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
} from './order-records';

/**
 * Builds the text that identifies an action. The generic parameter and `as const` keep the exact
 * text as its type, such as "[Pricing Model Page] CardDetails", which lets TypeScript tell the
 * actions apart in reducers. The finished texts have to be unique across the store, because NgRx
 * matches actions by them.
 */
const page = <T extends string>(name: T) => `[Pricing Model Page] ${name}` as const;
const modal = <T extends string>(name: T) => `[Pricing Modal] ${name}` as const;
/**
 * The prefix is merely part of the text. A request and its failure can have different ones, as
 * `priceCheckoutOrder` does, so select actions by their creators and not by prefix.
 */
const search = <T extends string>(name: T) => `[Search Account Page] ${name}` as const;
/**
 * `props` only describes a type and holds no data, so the failure actions can share this one. They
 * still differ by their own texts.
 */
const failure = props<{ error: HttpFailure }>();

// Requests to the server, and how they end
export const loadLookup = createAction(modal('Load Lookup'));
/**
 * Countries and states arrive together. A state refers to its country by `parentOid`.
 */
export const lookupSucceeded = createAction(modal('LookupSucceeded'), props<{ lookup: CountryStateLookup }>());
export const lookupFailed = createAction(modal('LookupFailed'), failure);

export const cardDetails = createAction(
  page('CardDetails'),
  props<{ cardDetailsRequest: { userOid?: string; vendorOid?: string } }>(),
);
export const cardDetailsSucceeded = createAction(page('CardDetailsSucceeded'), props<{ cardDetails: CardDetails }>());
export const cardDetailsFailed = createAction(page('CardDetailsFailed'), failure);

/**
 * Takes the `userId`, whereas the requests for cards, payments and packages take the `userOid`.
 * Both are strings, so the compiler doesn't notice if they are swapped.
 */
export const getUserProfile = createAction(page('GetUserProfile'), props<{ userId: string }>());
export const getUserProfileSucceeded = createAction(
  page('GetUserProfileSucceeded'),
  props<{ userProfile: EnhancedProfile }>(),
);
export const getUserProfileFailed = createAction(page('GetUserProfileFailed'), failure);

export const getRegistrationStatus = createAction(
  page('GetRegistrationStatus'),
  props<{ registrationStatusRequest: StatusRequest }>(),
);
export const getRegistrationStatusSucceeded = createAction(
  page('GetRegistrationStatusSucceeded'),
  props<{ registrationStatusResponse: RegistrationStatus }>(),
);
export const getRegistrationStatusFailed = createAction(page('GetRegistrationStatusFailed'), failure);

/**
 * The payment it finds supplies the id that a `RefundRequest` needs, so this has to be answered
 * before a refund can be requested.
 */
export const getRecentTransaction = createAction(page('GetRecentTransaction'), props<{ userOid: string }>());
export const getRecentTransactionSucceeded = createAction(
  page('GetRecentTransactionSucceeded'),
  props<{ transactionResponse: PaymentTransaction }>(),
);
export const getRecentTransactionFailed = createAction(page('GetRecentTransactionFailed'), failure);

export const loadServiceCatalogs = createAction(search('LoadServiceCalalogList'), props<{ userOid: string }>());
/**
 * The list is wrapped in a property because NgRx doesn't accept an array as the props of an
 * action.
 */
export const loadServiceCatalogsSucceeded = createAction(
  search('LoadServiceCalalogListSucceed'),
  props<{ catalogResponse: readonly ServicePackage[] }>(),
);
export const loadServiceCatalogsFailed = createAction(search('LoadServiceCalalogListFailed'), failure);

/**
 * The request is nested and not spread into the action: it has a `type` field of its own, which
 * would collide with the `type` by which NgRx identifies the action.
 */
export const priceOrder = createAction(page('PriceOrder'), props<{ priceOrderRequest: PriceOrderRequest }>());
/**
 * Has the same payload as `priceOrder`, but a text of its own, so that changing an order can be
 * handled differently from creating one. Here the request names the existing order by its `id`.
 */
export const priceUpdateOrder = createAction(
  page('PriceUpdateOrder'),
  props<{ priceOrderRequest: PriceOrderRequest }>(),
);
/**
 * `Purchase.priced` reads the priced order from the store after the command has ended, so it works
 * the same for new and changed orders.
 */
export const priceOrderSucceeded = createAction(
  page('PriceOrderSucceeded'),
  props<{ priceResponse: PriceOrderResponse }>(),
);
export const priceOrderFailed = createAction(page('PriceOrderFailed'), failure);

export const priceValidateOrder = createAction(
  page('PriceValidateOrder'),
  props<{ priceOrderRequest: PriceOrderRequest }>(),
);
/**
 * Carries nothing: the check either passes or ends with another action, and the order stays as it
 * was priced.
 */
export const priceValidateOrderSucceeded = createAction(page('PriceValidateOrderSucceeded'));
/** A successful checkout ends with `priceOrderSucceeded`, like any priced order. */
export const priceCheckoutOrder = createAction(
  search('PriceCheckoutOrder'),
  props<{ priceOrderRequest: CheckoutOrderRequest }>(),
);
/**
 * Although the success is shared with pricing, a failed checkout has its own action, so it can be
 * told apart from a failed pricing.
 */
export const priceCheckoutOrderFailed = createAction(page('PriceCheckoutOrderFailed'), failure);

/**
 * Takes a list, so one request can cover several purchased items, such as a tier plan and a
 * package.
 */
export const updateSubscription = createAction(
  page('UpdateSubscription'),
  props<{ updateParams: readonly SubscriptionItem[] }>(),
);
export const updateSubscriptionSucceeded = createAction(page('UpdateSubscriptionSucceeded'));
export const updateSubscriptionFailed = createAction(page('UpdateSubscriptionFailed'), failure);

export const saveVendorRep = createAction(
  page('SaveVendorRep'),
  props<{ saveVendorRepParams: SaveVendorRepRequest }>(),
);
/**
 * The status is optional, so readers have to handle an answer without one.
 */
export const saveVendorRepSucceeded = createAction(
  page('SaveVendorRepSucceeded'),
  props<{ saveVendorRepResponse: { status?: string } }>(),
);
export const saveVendorRepFailed = createAction(page('SaveVendorRepFailed'), failure);

export const saveUser = createAction(page('saveUser'), props<{ saveUserParams: SaveUserDetailsRequest }>());
/**
 * The type `object` promises no fields, so a reader has to check the answer before using any part
 * of it.
 */
export const saveUserSucceeded = createAction(page('saveUserSucceeded'), props<{ saveUserResponse: object }>());
export const saveUserFailed = createAction(page('saveUserFailed'), failure);

export const updateCouponRedeemed = createAction(
  page('UpdateCouponRedeemed'),
  props<{ requestParams: CouponRedemption }>(),
);
export const updateCouponRedeemedSucceeded = createAction(page('UpdateCouponRedeemedSucceeded'));
export const updateCouponRedeemedFailed = createAction(page('UpdateCouponRedeemedFailed'), failure);

export const refund = createAction(page('Refund'), props<{ refundRequest: RefundRequest }>());
export const refundSucceeded = createAction(page('RefundSucceeded'), props<{ refundResponse: object }>());
export const refundFailed = createAction(page('RefundFailed'), failure);

// What one screen sets and another one reads
export const checkout = createAction(page('Checkout'), props<{ checkoutDetails: CheckoutDetails }>());
/**
 * Carries on or off, not a count, and doesn't say which piece of work it belongs to.
 */
export const loader = createAction(modal('Loader'), props<{ isLoading: boolean }>());
export const routerState = createAction(page('RouterState'), props<{ routerUrl: string | null }>());
/**
 * Null stands for no selected user. The profile is partial, so any of its fields may be missing.
 */
export const selectedUserProfile = createAction(
  page('SelectedUserProfile'),
  props<{ selectedUserProfile: Partial<UserProfile> | null }>(),
);
export const selectedTierPlan = createAction(
  page('SelectedTierPlan'),
  props<{ selectedTierPlan: SelectedTierPlan | null }>(),
);
/**
 * Null withdraws the choice.
 */
export const selectedServicePackage = createAction(
  search('SelectedServicePackage'),
  props<{ selectedServicePackage: ServicePackage | null }>(),
);
/**
 * The name is a plain string, as in "serviceCatalogsState", so the compiler doesn't notice one
 * that no slice has. `updateState` is stricter.
 */
export const resetState = createAction(page('ResetState'), props<{ whichState?: string }>());
export const updateState = createAction(page('UpdateState'), props<StateUpdate>());

/** The part of the chosen tier plan that the payment needs. */
export type SelectedTierPlan = Pick<TierPlan, 'id' | 'tierName'> & { tierCode?: string };

/** The slices that are filled from outside the store. */
export interface GivenSlices {
  /**
   * Every field is optional, so an update can carry just a message without any tiers.
   */
  tierConfigListState: { tiersList?: readonly TierPlan[]; fein?: string; message?: string };
  idnCartState: readonly string[];
}
/**
 * Builds one variant for each slice and joins them into a union. An update for `idnCartState` must
 * therefore carry a list of strings, and one for `tierConfigListState` an object with tiers. Two
 * independent unions for the name and the value would also allow mixed pairs. A slice added to
 * `GivenSlices` is covered without a change here.
 */
export type StateUpdate = {
  [S in keyof GivenSlices]: { whichState: S; updateState: GivenSlices[S] };
}[keyof GivenSlices];
