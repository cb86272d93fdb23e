/*
 * The two public methods differ in their query alone and share one request, which adds the user's
 * oid, reports to analytics and reduces an answer to the screenings. Ends other than an answer are
 * handed back unchanged, so the caller decides what to tell the user.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { CommonService } from '../../core/http/common.service';
import { failureCode } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { BackgroundCheckDetail, nsorScreenings } from './background-check-detail';

/**
 * The events for success and failure add an ending to this name, as in
 * 'Background_Check_Details_Success'.
 */
const event = 'Background_Check_Details';

/** Loads the user's sex-offender screenings with their status. */
@Service()
export class BackgroundCheckDetails {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  all(): Promise<CallResult<BackgroundCheckDetail[]>> {
    return this.ask({});
  }

  /** Loads one screening with the texts on why and how to get it, which depend on its status. */
  about({ typeCode, nsorPurchased, nsorStatus }: BackgroundCheckDetail): Promise<CallResult<BackgroundCheckDetail[]>> {
    // Spreading a false or undefined value adds nothing, so `bcStatus` is left out for a screening
    // without registration. For a registered one that has expired, the query ends in
    // typeCode=NSOR&bcStatus=EXPIRED.
    const isRegistered = typeCode === 'NSOR' && nsorPurchased;
    return this.ask({ typeCode, ...(isRegistered && { bcStatus: nsorStatus }) });
  }

  private async ask(about: object): Promise<CallResult<BackgroundCheckDetail[]>> {
    const query = { userOid: this.profiles.getLoginUserProfile().oid, ...about };
    this.analytics.trackRequestEvent(event, query);
    const entry = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_BACKGROUND_CHECK_DETAILS;
    const answer = await this.http.call(entry, this.common.updateObjectToURl(query));
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent(`${event}_Failure`, { errorCode: failureCode(answer.failure) });
    }
    // A refusal leaves here too, after it has been tracked above.
    if (answer.end !== 'answered') return answer;
    this.analytics.trackSuccessEvent(`${event}_Success`, { status: 'Success' });
    return { end: 'answered', value: nsorScreenings(listOf<BackgroundCheckDetail>(answer.value)) };
  }
}
