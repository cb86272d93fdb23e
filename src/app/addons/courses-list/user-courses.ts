/*
 * Fetches the user's courses and certificates over HTTP and records the requests for analytics.
 * Both calls identify the user by the `oid` of the login profile and turn every end other than
 * 'answered' into undefined. They differ on a refusal: `list` just tracks it and leaves the
 * display to its caller, while `fetchCertificate` also shows an alert. `openCertificate` hands the
 * pending download to `DocumentProvider`.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { fillPath } from '../../core/catalogue/fill-path';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DocumentProvider } from '../../documents/document-provider';
import { PricingService } from '../../session/purchase/pricing.service';
import { TrainingCourse } from '../../session/purchase/training-course';

const { GET_COURSES, DOWNLOAD_COURSEURL } = ServiceCatalogue.SUPPLIER_EXTRAS_CONFIG;

/** The compliance-training courses that the user has or can buy, and their certificates. */
@Service()
export class UserCourses {
  private readonly http = inject(HttpService);
  private readonly files = inject(DocumentProvider);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Resolves with undefined if the list doesn't arrive. */
  async list(): Promise<TrainingCourse[] | undefined> {
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent('Extras_GetCourses', { userOid });
    // One page of up to 50 courses is requested, in ascending `order`; no further page is fetched
    // here.
    const answer = await this.http.call<{ userCourseList?: TrainingCourse[] | null } | null>(
      fillPath(GET_COURSES, { id: userOid }),
      'page=0&size=50&sort=order,asc',
    );
    // Just a refusal carries a failure to track. Other ends without an answer pass silently to the
    // check below.
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('GetCourse_Error', { status: failureParams(answer.failure) });
    }
    if (answer.end !== 'answered') return undefined;
    // An answer without `userCourseList` also gives undefined, as if it had not arrived, whereas
    // an empty list stays an empty list. Null `packages` become [], so readers of a course can
    // loop over them without a check.
    return answer.value?.userCourseList?.map((course) => ({ ...course, packages: course.packages ?? [] }));
  }

  openCertificate(course: TrainingCourse): Promise<void> {
    // The promise is passed on without being awaited, so `DocumentProvider` is involved from the
    // start of the download and has to cope with undefined if no file comes.
    return this.files.openWhenReceived(this.fetchCertificate(course), course.name);
  }

  private async fetchCertificate(course: TrainingCourse): Promise<Blob | undefined> {
    const { id: courseId, featureOid, previousCertDownloadable } = course;
    const { oid: userOid = '', userId } = this.profiles.getLoginUserProfile();
    const about = { featureOid, userId, userOid, courseId, previousCertDownloadable };
    this.pricing.track('Extras_DownloadsCourseUrl', about);
    const answer = await this.http.call<Blob>(fillPath(DOWNLOAD_COURSEURL, { courseId, userOid }), '');
    if (answer.end === 'refused') {
      this.pricing.track('Download_Course_Error', failureParams(answer.failure));
      // The user is told of a refusal here, since the undefined returned below no longer says why
      // there is no file.
      this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
    }
    if (answer.end !== 'answered') return undefined;
    // Tracked after the check above, so success is recorded only when an answer came.
    this.pricing.track('Download_Course_Success', { status: 'success' });
    return answer.value;
  }
}
