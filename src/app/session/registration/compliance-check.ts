import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureCode, ResponseErrorItem } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { RefusedAccount, RegistrationStatusHelper } from './registration-status-helper';

/** The visit to check. */
export interface ComplianceRequest {
  userOid: string | undefined;
  customerOid: string;
  locationOid: string;
  departmentOid: string;
  visitingContact: string;
  contactTitle: string | null;
  purpose: string;
  /** Such as "2024/03/05 14:07:00". `localTime` has the same format. */
  proposedTime: string;
  localTime: string;
  origin: 'MOBILE_PLAN_A_VISIT' | 'MOBILE_BADGING';
  /** The registration was refreshed before the check. */
  rtcTriggered: boolean;
}

/** Checks whether the representative would be let in. */
@Service()
export class ComplianceCheck {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly registration = inject(RegistrationStatusHelper);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Returns the server's message if the representative would be let in. Otherwise explains the refusal, and may open
   * the missing registration. Does neither if the user has left the page.
   */
  async checkAccountAccess(
    request: ComplianceRequest,
    account: RefusedAccount,
    changes: Partial<HttpServiceConfig> = {},
  ): Promise<{ Message?: string } | undefined> {
    const isHere = this.arrivals.stay();
    const { userId } = this.profiles.getLoginUserProfile();
    const event = 'Get_Badging_Status';
    this.analytics.trackRequestEvent(event, { ...request, userId, ...changes.appendRequestHeaders });
    const entry = { ...ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.CHECK_COMPLIANCE_STATUS, ...changes };
    const answer = await this.http.call<{ Message?: string }>(entry, { ...request, userId });
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent(`${event}_Failure`, { status: failureCode(answer.failure) });
      if (isHere()) await this.registration.showComplianceErrorMessage(answer.failure as ResponseErrorItem, account);
    }
    if (answer.end !== 'answered') return undefined;
    this.analytics.trackSuccessEvent(`${event}_Success`, { customerName: account.customerCompanyName });
    return isHere() ? answer.value : undefined;
  }
}
