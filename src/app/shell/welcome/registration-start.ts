/*
 * Takes the user through up to two requests, the supervisor step and the coupon lookup, and then
 * to the questionnaire or the registration page. Flags in the profile decide which requests run,
 * and either one can end the flow without a page. After each, the code checks that the user is
 * still on the same page, so that a late answer doesn't pull them away from another one. The
 * outcome of the lookup is kept in the profile and the pricing state before a page opens.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CallFailure, failureDetail, failureMessage, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { PricingService } from '../../session/purchase/pricing.service';
import { couponConfigParams, questionnaireRecords, UserCouponDetails } from '../../session/registration/coupon-config';
import { SupervisorService } from '../../session/supervisor/supervisor.service';

const { GET_USER_COUPON_CONFIG_DETAILS } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** Opens the first page of the registration for a representative who has not paid yet. */
@Service()
export class RegistrationStart {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly supervisors = inject(SupervisorService);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  /** Resolves even if no page opens. Then the user has been told why, and can try again. */
  async begin(): Promise<void> {
    // The reset comes before the first await, so an attempt that ends early doesn't leave the
    // coupon or the count of an earlier one behind.
    this.pricing.endNonTraditional();
    this.pricing.accountCount$.next(0);

    const { oid = '', enforceSupervisorInfo, nonTraditionalConfig } = this.profiles.getLoginUserProfile();
    // Must be called before the request, since the returned function is asked afterwards whether
    // the user has stayed since this moment.
    const isHere = this.arrivals.stay();
    if (enforceSupervisorInfo) {
      const answer = await this.supervisors.ensureSupervisorInfo(oid, 'unPaidFlow', true);
      // 'offline' and 'stop' both end the flow here.
      if (answer !== 'next' || !isHere()) return;
    }
    if (nonTraditionalConfig) await this.checkCoupon(oid);
    else await this.openRegistration();
  }

  private async checkCoupon(userOid: string): Promise<void> {
    this.analytics.trackRequestEvent('NT_GET_COUPON_CONFIG_DETAILS', { userOid });
    const entry = forUser(GET_USER_COUPON_CONFIG_DETAILS, userOid);
    const isHere = this.arrivals.stay();
    const answer = await this.http.call<UserCouponDetails>(entry, '');
    // Only a refusal gets an alert from this class. Any other end without an answer just returns
    // at the next line.
    if (answer.end === 'refused') this.showRefusal(answer.failure);
    if (answer.end !== 'answered' || !isHere()) return;

    const details = answer.value;
    // Any other type, or none, counts as traditional.
    const nonTraditionalUser = details.userType === 'Non-Traditional';
    // A coupon is flattened for analytics, with one parameter for each question. A traditional
    // answer is reported as it came.
    const told = nonTraditionalUser ? couponConfigParams(details.couponConfigDetails) : details;
    this.analytics.trackSuccessEvent('Get_UserCouponDetails_Success', told);
    // A missing count becomes 0, as for a traditional company.
    this.pricing.accountCount$.next(details.accountCount || 0);
    // Stops if the profile wasn't updated, for example because the session ended while it was
    // being stored. The page opens only once the flag is in place.
    if (!(await this.profiles.update({ nonTraditionalUser }))) return;
    if (nonTraditionalUser) {
      const url = '/unpaid-supplier-menu/non-traditional-Questionnaires';
      await this.arrivals.open(url, questionnaireRecords(details));
    } else {
      await this.openRegistration();
    }
  }

  private showRefusal(failure: CallFailure): void {
    this.analytics.trackSuccessEvent('Get_UserCouponDetails_Error', failureParams(failure));
    // The server's own explanation comes first: a body with the detail 'Call us' shows just that.
    // Without one, the user sees the general message for the failure.
    this.pricing.handleErrorResponseAlert(failureDetail(failure) || failureMessage(failure));
  }

  private async openRegistration(): Promise<void> {
    await this.arrivals.open('/unpaid-supplier-menu/registration', undefined, 'root');
  }
}
