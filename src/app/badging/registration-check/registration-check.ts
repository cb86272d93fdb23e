/*
 * Validates a representative against one place and, if something is missing, leads the user
 * through the repair: a question, a change request, and polling of the server's job behind a
 * blocking progress window. A planned visit then needs one more compliance request before it
 * counts as cleared. The steps run strictly in this order, and each one that doesn't succeed ends
 * the flow with undefined. Only the attempt counter outlives a call; the progress object belongs
 * to a single update and is shared between the polling and the window.
 */
import { inject, Service } from '@angular/core';
import { addMinutes } from 'date-fns/addMinutes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { fillPath } from '../../core/catalogue/fill-path';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { EventsService } from '../../core/events/events.service';
import { CallFailure, failureDetail, failureMessage, failureParams } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { deviceStamp } from '../../core/time/date-formats';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CommonProvider } from '../../session/common-provider';
import {
  changeEvent,
  CheckedRegistration,
  mismatch,
  needsUpdate,
  RtcJobStatus,
  RtcPrevalidationRequest,
  RtcPrevalidationResponse,
} from './registration';
import { RtcProgress } from './rtc-progress';

const { CHECK_RTC_PREVALIDATIONS, RTC_CHANGE_EVENT, RTC_CALLBACK_API } =
  ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG;
/** These requests have no loader, because the progress is visible. */
const unseen = { isloading: false };

/**
 * The import runs when the function is called, so the component is requested only once a progress
 * window is needed.
 */
const progressPage: LazyPage = () =>
  import('./rtc-progress-bar-modal.component').then((m) => m.RtcProgressBarModalComponent);

/** How long to keep asking without an answer, in milliseconds. */
const PATIENCE = 60_000;

/** Makes sure that a representative is registered for the location and department of a visit. */
@Service()
export class RegistrationCheck {
  private readonly http = inject(HttpService);
  /**
   * Supplies the profile, the notification that closes the window when the session ends, and the
   * sign-out count that stops the polling.
   */
  private readonly profiles = inject(LoginProfileService);
  private readonly common = inject(CommonProvider);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /** How often the user has tried to register for one location and department since opening the page. */
  private rtcRetryAttempt: { retryAttempt: number; locationOid: string; departmentOid: string } | undefined;

  /**
   * A successful update calls this too, so the next check for the same place starts again at 0.
   */
  resetRtcRetryAttempt(): void {
    this.rtcRetryAttempt = undefined;
  }

  /**
   * Checks whether the representative is registered, and offers to update the registration if not. Resolves with
   * undefined if the user declines, or if it fails; the user has been told by then.
   */
  async checkRtcPrevalidations(
    request: RtcPrevalidationRequest,
    customerOid: string,
  ): Promise<CheckedRegistration | undefined> {
    // Taken before the first request, so durations based on it include the time the user spends on
    // the question.
    const startedAt = Date.now();
    // Has to be called before the first await, because `isHere()` later tells whether the user is
    // still where the check began.
    const isHere = this.arrivals.stay();
    const retryAttempt = this.countAttempt(request);
    this.analytics.trackRequestEvent('rtcPrevalidationReq', request);
    const result = await this.http.call<RtcPrevalidationResponse>(
      fillPath(CHECK_RTC_PREVALIDATIONS, { providerOid: customerOid }),
      request,
    );
    // Handled before the page is checked, so a refusal is shown even if the user has moved on
    // meanwhile.
    if (result.end === 'refused') {
      this.trackFailure('rtcPrevalidationErrorCb', result.failure);
      this.tell(result.failure);
    }
    if (result.end !== 'answered' || !isHere()) return undefined;

    const registration = result.value;
    const rtcCorrelationId = registration['correlation-id'] ?? '';
    // Overwrites `messages` with undefined to keep the server's texts out of the analytics
    // parameters.
    this.analytics.trackSuccessEvent('rtcPrevalidationSuccessCb', { ...registration, messages: undefined });
    if (!needsUpdate(registration, this.profile)) return { rtcTriggered: false, rtcCorrelationId };
    if (!(await this.isUpdateWanted(registration))) return undefined;
    if (!(await this.update(request, customerOid, registration, retryAttempt))) return undefined;

    this.resetRtcRetryAttempt();
    // For any other origin the left side is already true, so no compliance request is sent.
    const isCleared =
      request.origin !== 'MOBILE_PLAN_A_VISIT' ||
      (await this.checkCompliance(request, customerOid, rtcCorrelationId, startedAt));
    return isCleared ? { rtcTriggered: true, rtcCorrelationId, startedAt } : undefined;
  }

  /**
   * Read again at each use, so code after an await sees the profile the service holds at that
   * moment.
   */
  private get profile() {
    return this.profiles.getLoginUserProfile();
  }

  /**
   * Remembers only the latest place. Three checks in a row for LOC1 and DEP1 give 0, 1 and 2; a
   * check for DEP2 gives 0, and going back to DEP1 starts at 0 again.
   */
  private countAttempt({ locationOid, departmentOid }: RtcPrevalidationRequest): number {
    const last = this.rtcRetryAttempt;
    const isSame = last?.locationOid === locationOid && last.departmentOid === departmentOid;
    const retryAttempt = isSame ? last.retryAttempt + 1 : 0;
    this.rtcRetryAttempt = { retryAttempt, locationOid, departmentOid };
    return retryAttempt;
  }

  private async isUpdateWanted(registration: RtcPrevalidationResponse): Promise<boolean> {
    // `mismatch` is empty when location and department are both registered and only the on-site
    // flag differs, and the sentence then needs another noun. The name is in snake case because it
    // is also the key of the placeholder and of the analytics parameter.
    const mismatch_value = mismatch(registration) || 'health system';
    // The server's text wins only if the profile enables it and the text isn't empty; otherwise
    // the localized one is used.
    const message =
      (this.profile.enableOnsiteRepRTC && registration.messages?.preValidation) ||
      this.texts.getValue('rtcPreValidation.popup.message', { mismatch_value });
    this.analytics.trackRequestEvent('rtcMismatchProfile', { mismatch_value });
    const header = this.texts.getValue('rtc.attentionPopup.title');
    const isWanted = await this.questions.ask({ header, message }, { 'common.cancel': false, 'common.continue': true });
    // The question ended without a choice, for example through a sign-out, so neither button is
    // tracked.
    if (isWanted === undefined) return false;
    this.analytics.trackRequestEvent(isWanted ? 'rtcPopupContinueClicked' : 'rtcPopupCancelClicked');
    return isWanted;
  }

  /** Updates the registration and shows the progress. Resolves with whether it succeeded, after the progress closes. */
  private async update(
    request: RtcPrevalidationRequest,
    customerOid: string,
    registration: RtcPrevalidationResponse,
    retryAttempt: number,
  ): Promise<boolean> {
    // Separate from the caller's start time: this one measures only how long the window was open.
    const startedAt = Date.now();
    const progress = new RtcProgress();
    const messages = this.profile.enableOnsiteRepRTC ? registration.messages?.rtcEvents : undefined;
    const inputs = { progress, messages: messages ?? {}, mismatch: mismatch(registration), retryAttempt };
    const modal = this.modals.openBlockingModal(progressPage, inputs, 'rtc-popover-class');
    // Closes the window at once, even while a request is pending. It doesn't stop the job;
    // `runJob` notices the sign-out itself before its next poll.
    const sessionEnd = this.profiles.sessionEnds.subscribe(() => void modal.close());
    this.events.publish('rtc:progressbarPopupPresent', true);
    this.analytics.trackRequestEvent('rtcProgressBarStarted');

    // Anything thrown while the job runs becomes a `reported` result, so the code below still
    // reaches the error display, the unsubscribe and the closing event. Without that, the user
    // would be stuck behind a blocking window.
    const job = await this.runJob(
      changeEvent(request, customerOid, registration, this.profile),
      registration,
      progress,
    ).catch((error: unknown): CallResult<RtcJobStatus> => {
      // The user can close the progress only after a failure.
      console.error('The registration could not be updated', error);
      return { end: 'reported' };
    });
    // An answered job may still have failed: ERROR, PARTIAL_SUCCESS and unknown states arrive here
    // as answers too, and lead to the error display.
    const isDone = job.end === 'answered' && job.value.status === 'SUCCESS';
    if (isDone) {
      progress.complete();
      // Let the user see the full progress bar.
      await wait(250);
    }
    if (isDone || job.end === 'refused' || job.end === 'signedOut') {
      await modal.close();
    } else {
      progress.fail();
      // The session subscription is still active here, so a sign-out can also end this wait.
      // Unsubscribe only afterwards.
      await modal.closed;
    }
    sessionEnd.unsubscribe();
    this.events.publish('rtc:progressbarPopupPresent', false);
    this.analytics.trackRequestEvent('rtcProgressBarDismissed', {
      action: `rtcProgressBarDismissedBy${isDone ? 'Logic' : 'User'}`,
      duration: (Date.now() - startedAt) / 1000,
    });
    // Comes after the window has closed, so the alert doesn't compete with it.
    if (job.end === 'refused') this.tell(job.failure);
    return isDone;
  }

  /** Resolves with the final status of the server's job, or with the request that failed. */
  private async runJob(
    change: object,
    { repOid, 'correlation-id': correlationId }: RtcPrevalidationResponse,
    progress: RtcProgress,
  ): Promise<CallResult<RtcJobStatus>> {
    this.analytics.trackRequestEvent('rtcChangeEventReq', change);
    // The later spreads win: the header object replaces one from the catalogue entry as a whole
    // and isn't merged with it. With VR1 and COR1 the request goes to
    // `/users/reps/VR1/change-event` and carries COR1.
    const entry = { ...fillPath(RTC_CHANGE_EVENT, { repOid }), ...correlated(correlationId), ...unseen };
    const started = await this.http.call<{ eventId: string }>(entry, change);
    if (started.end === 'refused') this.trackFailure('rtcChangeEventErrorCb', started.failure);
    if (started.end !== 'answered') return started;
    this.analytics.trackSuccessEvent('rtcChangeEventSuccessCb', started.value);
    progress.begin('updateDocuments');

    // Copies the count, which the loop compares with the live one before each poll. A sign-out
    // during the wait thus ends the loop without another request.
    const { signOuts } = this.profiles;
    let eventId = started.value.eventId;
    // Infinity means that no answer is missing at present. The first lost poll lowers it to the
    // current time, and `Math.min` keeps that first moment through later losses.
    let lostSince = Infinity;
    for (let polls = 0; signOuts === this.profiles.signOuts; polls++) {
      this.analytics.trackRequestEvent('jobStatusReq', { eventId });
      const answer = await this.http.call<RtcJobStatus>(
        { ...fillPath(RTC_CALLBACK_API, { eventId }), quiet: true },
        '',
      );
      if (answer.end === 'refused') this.trackFailure('jobStatusErrorCb', answer.failure);
      if (answer.end === 'answered') {
        const job = answer.value;
        this.analytics.trackSuccessEvent('jobStatusSuccessCb', { ...jobParameters(job), polls });
        // Only these two states continue the loop. An unknown state counts as final, so the
        // polling can't go on forever because of it.
        if (!['CREATED', 'IN_PROGRESS'].includes(job.status)) return answer;
        // The first answer, with `polls` at 0, leaves the bar where `begin` has put it.
        if (polls) progress.follow(job);
        // The server may name a new id with each answer: if EVT1 returns EVT2, the next poll must
        // ask for EVT2.
        eventId = job.id;
        lostSince = Infinity;
      } else {
        // The job takes minutes, and continues on the server while the phone has no signal.
        lostSince = Math.min(lostSince, Date.now());
        // A refusal is final at once, while other failures are tolerated for a minute. If the
        // first loss is at 63 s, the poll at 123 s gives up, since 123 - 63 reaches the limit.
        if (answer.end === 'refused' || Date.now() - lostSince >= PATIENCE) return answer;
      }
      // The pause starts after the answer, so slow answers stretch the interval and polls never
      // overlap.
      await wait(3000);
    }
    return { end: 'signedOut' };
  }

  /** Resolves with whether the representative would be let in now. If not, they are told why. */
  private async checkCompliance(
    { userOid, emailId, locationOid, departmentOid }: RtcPrevalidationRequest,
    customerOid: string,
    correlationId: string,
    startedAt: number,
  ): Promise<boolean> {
    const now = new Date();
    // The service requires a contact and a purpose, though the visit doesn't have them yet.
    const nothing = 'checkComplianceStatus';
    // Asks about a moment five minutes from now and not about the time of the planned visit. Both
    // stamps derive from the same `now`: a local time of 14:07 gives a proposed time of 14:12.
    const request = {
      userOid,
      userId: emailId,
      customerOid,
      locationOid,
      departmentOid,
      proposedTime: deviceStamp(addMinutes(now, 5)),
      visitingContact: nothing,
      contactTitle: nothing,
      purpose: nothing,
      localTime: deviceStamp(now),
      origin: 'MOBILE_PLAN_A_VISIT',
      rtcTriggered: true,
    };
    this.analytics.trackRequestEvent('checkComplianceStatusReq', request);
    const { CHECK_COMPLIANCE_STATUS } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
    const result = await this.http.call({ ...CHECK_COMPLIANCE_STATUS, ...correlated(correlationId) }, request);
    if (result.end === 'answered') {
      this.analytics.trackSuccessEvent('checkComplianceSuccessCb', { duration: (Date.now() - startedAt) / 1000 });
    }
    // Only a refusal brings up the denial alert, and it is awaited before the result is returned.
    // The other ends without an answer just yield false.
    if (result.end === 'refused') {
      this.trackFailure('checkComplianceErrorCb', result.failure);
      await this.common.badgeDeniedAlert(failureDetail(result.failure));
    }
    return result.end === 'answered';
  }

  /**
   * Prefers the detailed text and falls back to the general message if there is none.
   */
  private tell(failure: CallFailure): void {
    this.ui.showAlert(failureDetail(failure) || failureMessage(failure));
  }

  private trackFailure(event: string, failure: CallFailure): void {
    // `serviceComponent` comes after the spread, so it replaces a parameter of the same name from
    // the failure.
    this.analytics.trackSuccessEvent(event, {
      ...failureParams(failure),
      serviceComponent: 'digital-badging-provider',
    });
  }
}

/**
 * The default applies if the server sent no correlation id, so the header is then present but
 * empty.
 */
const correlated = (correlationId = ''): Partial<HttpServiceConfig> => ({
  appendRequestHeaders: { 'correlation-id': correlationId },
});

/**
 * Numbers the tasks from 1 to give flat parameter names: the second task fills `taskName_2`,
 * `status_2` and `processTime_2`, with NA for a missing time. Without tasks only the job's status
 * remains. A null entry in the list makes this throw.
 */
function jobParameters({ status, tasks }: RtcJobStatus): object {
  const parameters = (tasks ?? []).flatMap(({ taskName, status: state, processTime }, index) => [
    [`taskName_${index + 1}`, taskName],
    [`status_${index + 1}`, state],
    [`processTime_${index + 1}`, processTime ?? 'NA'],
  ]);
  return { status, ...(Object.fromEntries(parameters) as object) };
}
