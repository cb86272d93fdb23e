import { inject, Service } from '@angular/core';
import { BadgingDao } from '../badging/stored/badging-dao';
import { accountOf, shown } from '../badging/stored/tables';
import { getFormattedDateAndTimeForStatusCheck } from '../badging/visit-time';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { ResponseErrorItem } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RegistrationStatusHelper } from '../session/registration/registration-status-helper';

/** Asks, the day before a visit, whether the representative would be let in. */
@Service()
export class VisitRecheck {
  private readonly dao = inject(BadgingDao);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly registration = inject(RegistrationStatusHelper);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Does nothing once the visit is gone. */
  async checkComplianceStatus(visitId: number): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(visitId);
    if (!visit) return;
    const { userOid, customerOid, locationOid, departmentOid } = visit;
    const time = getFormattedDateAndTimeForStatusCheck(visit);
    const request = {
      userOid,
      userId: this.profiles.getLoginUserProfile().userId,
      customerOid,
      locationOid,
      departmentOid,
      proposedTime: time,
      localTime: time,
      visitingContact: shown(visit.visitingContact),
      contactTitle: visit.visitingContactTitle,
      purpose: shown(visit.purpose),
      origin: 'MOBILE_PLAN_A_VISIT',
      rtcTriggered: false,
    };
    const event = 'Get_Badging_Status';
    this.analytics.trackRequestEvent(event, request);
    const { CHECK_COMPLIANCE_STATUS } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
    const loadingMessage = this.texts.getValue('common.loading');
    const answer = await this.http.call({ ...CHECK_COMPLIANCE_STATUS, loadingMessage }, request);
    if (answer.end === 'answered') {
      this.analytics.trackSuccessEvent(`${event}_Success`);
      this.ui.showConfirmAlert({
        message: this.texts.getValue('accounts.label.checkAccountAccessMessage'),
        backdropDismiss: false,
        buttons: [this.texts.getValue('common.ok')],
      });
    }
    if (answer.end === 'refused') {
      const error = answer.failure as ResponseErrorItem;
      this.analytics.trackSuccessEvent(`${event}_Failure`, { errorCode: error.errorCode });
      await this.registration.showComplianceErrorMessage(error, accountOf(visit));
    }
  }
}
