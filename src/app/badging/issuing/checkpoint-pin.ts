import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BadgingDao } from '../stored/badging-dao';
import { PlannedVisitRecord } from '../stored/tables';
import { badgeContent, readBadgeAnswer } from './badge-answer';
import { BadgeIssuer } from './badge-issuer';
import { BadgeRequests } from './badge-requests';

const { GET_COMPLIANCE_DIGITAL_PRINT_BADGE: badging } = ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG;

/** For facilities whose staff check a visitor's PIN at a checkpoint: asks for the result, and fetches the badge. */
@Service()
export class CheckpointPin {
  private readonly http = inject(HttpService);
  private readonly requests = inject(BadgeRequests);
  private readonly issuer = inject(BadgeIssuer);
  private readonly dao = inject(BadgingDao);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Resolves with the reason if the checkpoint has turned the user away, and marks the visit as denied. A failed
   * request is only reported if the user asked for the check.
   */
  async verifyCheckpointStatusByOTP(visit: PlannedVisitRecord, isAskedFor: boolean): Promise<string | undefined> {
    const gaEvent = { category: 'Verify_Checkpoint_Status', action: 'ViewPIN' };
    const how = isAskedFor ? { timeout: 30_000 } : { quiet: true, timeout: 15_000 };
    // There is no loader, so that the PIN stays visible.
    const result = await this.ask(visit, 'viewPIN', {}, { isloading: false, returnType: 'json', gaEvent, ...how });
    if (result.end !== 'refused') return undefined;
    const reason = failureDetail(result.failure);
    return (await this.dao.updatePlanAVisitBadgeStatus(visit._id, reason)) ? reason : undefined;
  }

  /** Fetches and shows the badge. Resolves with whether the PIN is no longer needed. */
  async obtainBadge({ _id, ...visit }: PlannedVisitRecord): Promise<boolean> {
    const badge = { printDigitally: 'Yes', exportType: 'PDF', returnContentType: 'xml' };
    const result = await this.ask(visit, 'obtainBadge', badge, { returnType: 'xml' });
    if (result.end === 'refused') {
      // If the failure is a text, the user has already seen it.
      if (typeof result.failure !== 'string') this.ui.showAlert(failureDetail(result.failure));
      else await this.dao.updatePlanAVisitBadgeStatus(_id, result.failure);
      return typeof result.failure === 'string';
    }
    if (result.end !== 'answered') return false;

    const answer = readBadgeAnswer(result.value, 'badge');
    if (!badgeContent(answer)) {
      this.ui.showAlert();
      return false;
    }
    await this.requests.inAppMessageAlert(answer);
    const [located] = await this.dao.getPlanAVisitById(_id);
    if (!located) return true;
    // The user has passed the checkpoint, so the badge is stored like any other.
    const passed = { ...answer, OTP: '', otp: '', checkpointStatus: false, qrCode: '' };
    return this.issuer.keepAndShow(located, passed, { asker: 'Plan_a_Visit' });
  }

  private ask(
    { customerOid, generatedPin }: Pick<PlannedVisitRecord, 'customerOid' | 'generatedPin'>,
    actionType: 'viewPIN' | 'obtainBadge',
    more: object,
    changes: Partial<HttpServiceConfig>,
  ): Promise<CallResult<unknown>> {
    const origin = `MOBILE_PLAN_A_VISIT_${actionType}`;
    const request = { actionType, digitalOTP: generatedPin, ...more, customerOid, origin, rtcTriggered: false };
    this.analytics.trackRequestEvent('Plan_a_Visit_Digital_Print_Badge', request);
    return this.http.call({ ...badging, ...changes }, request);
  }
}
