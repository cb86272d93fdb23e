import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../analytics/analytics.service';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { LocalizationService } from '../localization/localization.service';
import { Messages } from '../messages/messages';
import { LoginProfileService } from '../profile/login-profile.service';
import { Arrivals } from '../ui/arrivals';
import { UiHelperService } from '../ui/ui-helper.service';
import { unhandledFailure } from './failure-events';
import { failureMessage, HttpFailure } from './failures';
import { familyOf } from './families';
import { fromJson } from './from-json';
import { HeaderTokenDetails } from './request-headers';
import { ServiceCall } from './service-call';

/** Holds the user's tokens, and decides whether a failure is shown to the user or left to the caller. */
@Service()
export class HttpController {
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly messages = inject(Messages);

  private held: { tokens: HeaderTokenDetails; signOuts: number } | undefined;

  /** The signed-in user's tokens. They end with the session, or a later request would sign the user in again. */
  get headerTokenDetails(): HeaderTokenDetails | undefined {
    return this.held?.signOuts === this.profiles.signOuts ? this.held.tokens : undefined;
  }
  set headerTokenDetails(tokens: HeaderTokenDetails) {
    this.held = { tokens, signOuts: this.profiles.signOuts };
    this.analytics.keepOut([tokens.access_token, tokens.refresh_token]);
  }

  /** Whether the user has signed out since the call began, or the caller has unsubscribed. */
  isOver({ signOuts, isAbandoned }: ServiceCall): boolean {
    return !!isAbandoned || signOuts !== this.profiles.signOuts;
  }

  /**
   * Shows a failure to the user, or passes it to the call's error callback. Returns a refusal that is meant for the
   * caller if the call has no callback.
   */
  async parseError(failure: Error, call: ServiceCall): Promise<HttpFailure | undefined> {
    this.analytics.trackRequestEvent('http_ctrl_parse_err', unhandledFailure(failure));
    if (!(failure instanceof HttpFailure)) {
      this.lost(failure, call);
      return undefined;
    }
    const { status, url } = failure;
    if (status === 400) return this.refused(failure, call);
    // A 404 here means that the user has never paid, which is up to the caller.
    if (status === 404 && url.includes('/payment/transactions/recent/')) return failure;
    if (url.includes('/terms-policy')) {
      call.invokeErrorCallback?.(failure);
    } else if (status !== 404 || !url.includes('/messagecenter/push-notification/userDevice')) {
      this.lost(failure, call);
    }
    return undefined;
  }

  /** Tells the user that a request has failed, unless the app sent it by itself and the user isn't waiting for it. */
  tell(failure: Error, { quiet }: HttpServiceConfig, message = failureMessage(failure)): void {
    if (!quiet) this.ui.showAlert(message);
  }

  private lost(failure: Error, call: ServiceCall): void {
    const { entry } = call;
    call.isLost = !!entry.lostMessage;
    this.tell(failure, entry, entry.lostMessage);
  }

  /** Leaves a refusal to the caller, except for those of a legacy server or of a badge, which are shown here. */
  private async refused(failure: HttpFailure, call: ServiceCall): Promise<HttpFailure | undefined> {
    const { entry, invokeErrorCallback } = call;
    const { name, isJson } = familyOf(entry);
    if (!isJson) {
      if (name === 'sso') invokeErrorCallback?.(identityCode(failure));
      else this.tell(failure, entry);
      return undefined;
    }
    if (name !== 'compliance') {
      invokeErrorCallback?.(failure);
      return invokeErrorCallback ? undefined : failure;
    }
    const detail = failure.problem.detail || failureMessage(failure);
    const isBadge = entry.url === 'badging/digital-print' && entry.gaEvent?.category !== 'Verify_Checkpoint_Status';
    if (isBadge) await this.badgeRefused(detail, call);
    else invokeErrorCallback?.(detail);
    return undefined;
  }

  private async badgeRefused(detail: string, call: ServiceCall): Promise<void> {
    const error = this.analytics.truncateParamValue(detail);
    this.analytics.trackRequestEvent('Digital_Print_Service_Failure', { error });
    if (detail.startsWith("You must proceed to the provider's designated checkpoint")) {
      this.ui.showConfirmAlert({
        header: this.texts.getValue('geoVisit.label.digitalBadge'),
        message: detail,
        backdropDismiss: false,
        buttons: [this.texts.getValue('common.ok')],
      });
    } else {
      await this.badgeDenied(detail, call);
    }
  }

  private async badgeDenied(detail: string, call: ServiceCall): Promise<void> {
    const text = await this.messages.openBadgeDenied(detail);
    if (this.isOver(call)) return;
    call.invokeErrorCallback?.(text);
    void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true });
  }
}

/** Returns a code such as "SSOP_001". The page that sent the request knows the text for it. */
function identityCode({ problem }: HttpFailure): string {
  const description = fromJson(problem.error_description ?? '');
  return typeof description === 'string' ? description : ((description as { code?: string } | null)?.code ?? '');
}
