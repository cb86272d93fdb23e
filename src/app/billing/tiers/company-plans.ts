/*
 * Asks the service about the plan of the signed-in user's company, and records the outcome for
 * analytics. Most methods take the company's or user's id from the login profile, fill it into a
 * catalogue entry, and pass that to `TierRequests.ask`. They hand the `CallResult` back unchanged,
 * so a caller has to check `end` before it reads `value`. The lookup of names differs: it goes
 * straight to `HttpService`, puts its result into the shared `TierPlanNameMap`, and returns just a
 * boolean.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { listParameters } from '../../core/analytics/list-parameters';
import { fillPath } from '../../core/catalogue/fill-path';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { RegistrationStatus } from '../../session/registration/registration-status';
import { CompanyTierDetail, TierChangeRequest } from './company-plan';
import { PlanValidation } from './downgrade';
import { TierPlanNameEntry, TierPlanNameMap } from './tier-plan-name-map';
import { TierRequests } from './tier-requests';

interface TierLookupItem {
  code: string;
  category: string;
  description: string;
}

const { LOOKUP, SUPPLIER_APP_TIER_MANAGEMENT_CONFIG: entries } = ServiceCatalogue;

/** Loads the plan of the signed-in user's company, the smaller plans, and a request for one of them. */
@Service()
export class CompanyPlans {
  private readonly http = inject(HttpService);
  private readonly requests = inject(TierRequests);
  private readonly names = inject(TierPlanNameMap);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads the names of the plans. A refusal also resolves with true, because the plans can be shown without names. */
  async getTierLookUp(): Promise<boolean> {
    const answer = await this.http.call<Record<'Creditcard' | 'Prepaid', TierLookupItem[]>>(LOOKUP.GET_TIER_LOOKUP, '');
    if (answer.end === 'answered') {
      const { Creditcard, Prepaid } = answer.value;
      const items = [...listOf<TierLookupItem>(Creditcard), ...listOf<TierLookupItem>(Prepaid)];
      this.names.setTierPlanDetails(items.map(nameEntry));
    }
    // Any other end, such as "offline", gives false. Names are stored after an answer alone, so a
    // refusal gives true but leaves the map as it was.
    return answer.end === 'answered' || answer.end === 'refused';
  }

  async getUserTierDetail(): Promise<CallResult<Partial<CompanyTierDetail>>> {
    const { fein = '' } = this.profiles.getLoginUserProfile();
    const entry = fillPath(entries.GET_USER_TIER_DETAIL, { id: fein });
    const answer = await this.requests.ask<Partial<CompanyTierDetail>>(entry, '', { fein }, 'GetTierDetail_Error');
    // An answer without a tier code is still returned as answered, but isn't counted as a success.
    // The type is partial for this reason, so callers must check `tierCode` themselves.
    if (answer.end === 'answered' && answer.value.tierCode) {
      this.analytics.trackSuccessEvent('GetTierDetail_Success', answer.value);
    }
    return answer;
  }

  async getTierChangeRequestByID(): Promise<CallResult<Partial<TierChangeRequest>>> {
    // The profile's `vendorOid` goes out under the name `supplierOid`, both in the path and in the
    // parameters. If the profile has none, an empty string is sent.
    const { vendorOid: supplierOid = '' } = this.profiles.getLoginUserProfile();
    const entry = fillPath(entries.GET_TIER_CHANGE_REQUEST_BY_ID, { supplierOid });
    const parameters = { supplierOid };
    const answer = await this.requests.ask<Partial<TierChangeRequest>>(entry, '', parameters, 'GetTierChangeReq_Error');
    if (answer.end === 'answered') {
      // Flattens the nested supplier into one string for the event. Absent parts stay as empty
      // places, so a supplier with just the oid "VEN1" gives "##VEN1", and no supplier at all
      // gives "##". The answer that is returned keeps its `supplier`, because the rest pattern
      // makes a new object.
      const { supplier, ...request } = answer.value;
      const supplierData = [supplier?.fein, supplier?.legalName, supplier?.oid].join('#');
      this.analytics.trackSuccessEvent('GetTierChangeReq_Success', { ...request, supplierData });
    }
    return answer;
  }

  async deleteTierRequest(id: string): Promise<CallResult<object>> {
    // The id becomes part of the path, where special characters are encoded: "R/1" is sent as
    // "R%2F1".
    const entry = fillPath(entries.DELETE_REQUEST, { id });
    const answer = await this.requests.ask<object>(entry, '', { id }, 'DeleteTierRequest_Error');
    if (answer.end === 'answered') this.analytics.trackSuccessEvent('DeleteTierRequest_Success', answer.value);
    return answer;
  }

  /** The answer includes all available plans. */
  async getRegistrationStatus(): Promise<CallResult<Partial<RegistrationStatus>>> {
    // Two ids are needed here: the user's own goes into the entry through `forUser`, and the
    // company's into the query.
    const { oid: userOid = '', vendorOid = '' } = this.profiles.getLoginUserProfile();
    const answer = await this.requests.ask<Partial<RegistrationStatus>>(
      forUser(entries.GET_REGISTRATION_STATUS, userOid),
      `vendorOid=${vendorOid}`,
      { userOid, vendorOid },
      'GetTierPlans_Error',
    );
    if (answer.end === 'answered') this.analytics.trackSuccessEvent('GetTierPlans_Success', plansEvent(answer.value));
    return answer;
  }

  /** Asks whether the company must give up health systems for a smaller plan. */
  async validateSupplierPlan(tierCode: string): Promise<CallResult<PlanValidation>> {
    const { vendorOid = '' } = this.profiles.getLoginUserProfile();
    const entry = fillPath(entries.VALIDATE_SUPPLIER_PLAN, { vendorOid });
    // Unlike the other calls through `ask`, this one passes no name of an error event.
    const answer = await this.requests.ask<PlanValidation>(entry, `tierCode=${tierCode}`, { oid: vendorOid, tierCode });
    if (answer.end === 'answered') this.analytics.trackSuccessEvent('ValidateSupplierPlan_Success', answer.value);
    return answer;
  }
}

function nameEntry({ code, category, description }: TierLookupItem): TierPlanNameEntry {
  // For example, "Creditcard" with the description "Small" becomes "Credit Card - Small", while
  // "Prepaid" becomes "Prepaid - Small".
  return { tierCode: code, tierName: `${category === 'Creditcard' ? 'Credit Card' : category} - ${description}` };
}

/**
 * Takes the list out of the status, so that the event gets a count and flat parameters instead of
 * an array. An absent or null list adds nothing, not even a count. An empty list adds the text "No
 * Tiers" and the count 0.
 */
function plansEvent({ tiersList, ...status }: Partial<RegistrationStatus>): object {
  if (!tiersList) return status;
  const none = tiersList.length ? {} : { tiersList: 'No Tiers' };
  const items = listParameters('tierItem', tiersList, [
    ...(['id', 'tierCode', 'tierName', 'tierType', 'tierSeq', 'pricePerUser'] as const),
    ...(['allowedMaxIdn', 'maxUserCount', 'recommended'] as const),
  ]);
  return { ...status, ...none, tiersListCount: tiersList.length, ...items };
}
