/*
 * Leads from a tap on a course to the partner's page in the external browser: first the question,
 * then a request for the address, then the browser. The request carries the user's name, so it is
 * sent only after a yes. `asking` holds the running attempt until the question is answered, and
 * each way out is reported to the caller as a `LaunchEnd`.
 */
import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { CommonService } from '../../core/http/common.service';
import { CallFailure, failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { getCourseAdditionalInformationMessage } from '../../core/profile/consents';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from './pricing.service';
import { TrainingCourse } from './training-course';

/**
 * `failed` also covers a user who has left the page; `signedOut` can come from the question or
 * from the request.
 */
type LaunchEnd = 'opened' | 'declined' | 'failed' | 'signedOut';

/** Opens a course that the user has bought, on the training partner's site. */
@Service()
export class CourseLaunchService {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonService);
  private readonly browser = inject(ExternalBrowserService);
  private readonly events = inject(EventsService);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);

  private asking: Promise<LaunchEnd> | undefined;

  /**
   * Asks for consent first, since the partner gets the user's name, and the days to finish the course begin to run. A
   * second tap shares the first one's question.
   */
  launch(course: TrainingCourse): Promise<LaunchEnd> {
    this.asking ??= this.askAndOpen(course);
    return this.asking;
  }

  private async askAndOpen(course: TrainingCourse): Promise<LaunchEnd> {
    const isAgreed = await this.askConsent(course);
    // This runs after an await, hence after `launch` has stored the promise. Without that await
    // the assignment in `launch` would come last, and later taps would get the old result for
    // good. From here on, a new tap asks again.
    this.asking = undefined;
    // Tested apart from `false`, which is a plain cancel.
    if (isAgreed === undefined) return 'signedOut';
    return isAgreed ? this.open(course) : 'declined';
  }

  private askConsent(course: TrainingCourse): Promise<boolean | undefined> {
    const question = {
      header: course.name,
      message: getCourseAdditionalInformationMessage(course),
      cssClass: 'extras-launch-course-confirmation-popup',
    };
    // A return to the app must do nothing while the question is open. Closing the question undoes this.
    this.events.publish('supplier:openHyperlink', true);
    return this.questions.ask(question, { 'common.cancel': false, 'common.confirm': true });
  }

  private async open({ featureOid, previousCertDownloadable }: TrainingCourse): Promise<LaunchEnd> {
    const { oid: userOid, userId, firstName, lastName } = this.profiles.getLoginUserProfile();
    this.pricing.track('Extras_GetCourseUrl', { featureOid, userId, userOid, previousCertDownloadable });
    const query = { userOid, userName: `${firstName},${lastName}`, featureOid, launchSource: 'MYCREDENTIAL' };
    // Taken before the request, so that it can tell afterwards whether the user is still on the
    // page.
    const isHere = this.arrivals.stay();
    const answer = await this.http.call<{ launchUrl?: string } | null>(
      ServiceCatalogue.SUPPLIER_EXTRAS_CONFIG.GET_COURSESURL,
      this.common.updateObjectToURl(query),
    );
    if (answer.end === 'signedOut') return answer.end;
    // The partner's site would cover another page. The course can be opened later.
    if (!isHere()) return 'failed';
    // Becomes `false` unless the server answered; `?.` covers an answer that is null.
    const address = answer.end === 'answered' && answer.value?.launchUrl;
    if (address) {
      this.pricing.track('LAUNCH_COURSE', { status: 'success' });
      // Only spaces are replaced: `encodeURI` would also turn an existing `%20` into `%2520`.
      this.browser.launchBrowser(address.replaceAll(' ', '%20'));
      return 'opened';
    }
    // An answer without an address counts as a refusal without a reason. An offline end matches
    // neither line and so fails without an alert.
    if (answer.end === 'answered') this.refused('');
    if (answer.end === 'refused') this.refused(answer.failure);
    return 'failed';
  }

  private refused(failure: CallFailure): void {
    this.pricing.track('GetCourseUrl_Error', failureParams(failure));
    this.ui.showAlert(failureDetail(failure));
  }
}
