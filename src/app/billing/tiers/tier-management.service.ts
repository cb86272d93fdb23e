/*
 * Sends a request for a smaller plan, with the ids of the health systems to give up, and turns the
 * outcome into a message. A sent request and one that already exists both lead back to the
 * company's plan, whereas another refusal leaves the user on the page. The request goes out
 * through `TierRequests`, which also reports it and any refusal to analytics, so only the success
 * is reported here.
 */
import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail } from '../../core/http/failures';
import { LocalizationService } from '../../core/localization/localization.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { TierManagementDetail } from './downgrade';
import { TierPlanNameMap } from './tier-plan-name-map';
import { TierRequests } from './tier-requests';

/** Requests a smaller plan from the service's staff. */
@Service()
export class TierManagementService {
  private readonly requests = inject(TierRequests);
  private readonly names = inject(TierPlanNameMap);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Sends the request with the health systems that the company gives up, and tells the user how it ended. If a request
   * exists now, be it this or an earlier one, it then goes back to the company's plan. `successAlert` adds options to
   * the alert after a success.
   */
  async submitTierChangeRequest(
    detail: TierManagementDetail,
    eliminatedIdns: readonly string[],
    successAlert: AlertOptions = {},
  ): Promise<void> {
    // Taken before the call, so that leaving the page during the call or the alert prevents the
    // navigation at the end.
    const isHere = this.arrivals.stay();
    const answer = await this.send(detail, eliminatedIdns);
    // Any other end is no answer from the server, and this method says nothing about it.
    if (answer.end !== 'answered' && answer.end !== 'refused') return;
    // An answer alone is not enough: its `Status` must be exactly 'Ok'.
    const isSent = answer.end === 'answered' && answer.value.Status === 'Ok';
    const reason = answer.end === 'refused' ? failureDetail(answer.failure) : '';
    // The server's wording is what identifies an existing request. If that text changes, such a
    // refusal becomes an ordinary alert and the user stays on the page.
    if (!isSent && !reason.includes('Tier change request already exist')) return this.ui.showAlert(reason, 'common.OK');

    const message = this.texts.getValue('tierManagement.tierPlans.downgradeSuccessMsg');
    // `successAlert` is spread last, so it can also replace the header. It has no effect on the
    // message about an existing request.
    const isRead = await (isSent
      ? this.questions.tell(message, { header: 'Success', ...successAlert })
      : this.questions.tell(existingRequest));
    // A notification may have opened another page meanwhile.
    if (isRead && isHere()) void this.arrivals.open('/tier-management', undefined, 'back');
  }

  private async send(
    { tierCode, requestedTierCode, supplierOid }: TierManagementDetail,
    eliminatedIdns: readonly string[],
  ) {
    const { TIER_CHANGE_REQUEST: entry } = ServiceCatalogue.SUPPLIER_APP_TIER_MANAGEMENT_CONFIG;
    // Until the names are loaded, these are makeshift names, such as 'Credit Card - ' for 'CCR'.
    const currentTierPlan = this.names.getTierPlanNameByTierCode(tierCode);
    const requestedTierPlan = this.names.getTierPlanNameByTierCode(requestedTierCode);
    // Used twice: the server gets the names of the plans and analytics gets the codes, as in
    // 'DOWNGRADE from CCR to CCS request created'. The defaults keep the word 'undefined' out of
    // the text.
    const notes = (from = '', to = '') => `${type} from ${from} to ${to} request created`;
    const codes = { type, currentTierCode: tierCode, requestedTierCode };
    const supplier = { oid: supplierOid };
    // The second argument is the request itself and the third holds the parameters for analytics,
    // where the supplier and the ids are passed as JSON text.
    const answer = await this.requests.ask<{ Status?: string }>(
      entry,
      { ...codes, supplier, notes: notes(currentTierPlan, requestedTierPlan), eliminatedIdns },
      {
        ...codes,
        supplier: JSON.stringify(supplier),
        notes: notes(tierCode, requestedTierCode),
        currentTierPlan,
        requestedTierPlan,
        eliminatedIdns: JSON.stringify(eliminatedIdns),
      },
      'TierChangeRequest_Error',
    );
    if (answer.end === 'answered') this.analytics.trackSuccessEvent('TierChangeRequest_Success', answer.value);
    return answer;
  }
}

/**
 * Sent as the type of the request and repeated at the start of the notes.
 */
const type = 'DOWNGRADE';
const existingRequest = 'This action could not be completed as the request has already been created for this supplier.';
