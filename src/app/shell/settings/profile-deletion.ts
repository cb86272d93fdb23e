/*
 * Asks the user, sends the request to delete the profile and tells them how it ended, with an
 * event for analytics at each stage. A "no" ends it before anything is sent. A refusal shows its
 * reason, while other failures pass without a message from here. It doesn't sign the user out;
 * callers learn from the returned boolean whether the profile is gone.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';

/**
 * Encoded because it goes into the query of the address, where it reads
 * Mobile-%20User%20initiated%20Action.
 */
const NOTES = encodeURIComponent('Mobile- User initiated Action');

/** Deletes a representative's profile after they have confirmed it. */
@Service()
export class ProfileDeletion {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Resolves with whether the profile was deleted, after the user has read the message. */
  async deleteProfile(): Promise<boolean> {
    // Read before the question, so that the request is for the user who was asked, even if the
    // profile changes meanwhile.
    const { oid = '', userId } = this.profiles.getLoginUserProfile();
    const question = {
      header: this.text('settings.deleteProfile.label'),
      message: this.text('settings.deleteProfile.alertMessage'),
    };
    // The keys name the texts of the buttons, the values are what `ask` resolves with.
    if (!(await this.questions.ask(question, { 'common.no': false, 'common.yes': true }))) return false;

    this.analytics.trackRequestEvent('DeleteProfile_RepUser', { oid, userId });
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.DELETE_REP_DETAILS, oid);
    // The spread makes a copy, so the notes are not added to the entry itself.
    const answer = await this.http.call<object>({ ...entry, url: `${entry.url}?notes=${NOTES}` }, '');
    if (answer.end === 'answered') {
      this.analytics.trackRequestEvent('DeleteProfile_Success', answer.value);
      const header = this.text('settings.deleteProfile.successAlertTitle');
      const message = this.text('settings.deleteProfile.successAlertMessage');
      // Awaited, so that the caller goes on only once this has resolved.
      await this.questions.tell(message, { header });
    } else if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('DeleteProfile_Failed', failureParams(answer.failure));
      // Not awaited, unlike the message of success: the method returns while this alert may still
      // be open.
      this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
    }
    // False also for an end that is neither 'answered' nor 'refused', such as 'reported'.
    return answer.end === 'answered';
  }

  private text(key: string): string {
    return this.texts.getValue(key);
  }
}
