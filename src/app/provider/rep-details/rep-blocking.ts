import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Questions } from '../../core/ui/overlays/questions';

/** Returns what is wrong with a reason, as HTML, or ''. The server only accepts ASCII, without brackets and braces. */
export function objectionTo(reason: string): string {
  if (!reason) return 'Reason is Required';
  const isPlain = /^[\s!-~]*$/.test(reason) && !/[{}[\]<>]/.test(reason);
  return isPlain ? '' : 'Special characters like {, }, [, ], &lt;, &gt; are not allowed.';
}

/** Blocks representatives from a hospital, and unblocks them. */
@Service()
export class RepBlocking {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Resolves with undefined if the user cancels. */
  askForReason(isBlocked: boolean): Promise<string | undefined> {
    const accept = isBlocked ? 'Block' : 'Unblock';
    return this.questions.askForReason({
      header: `${accept} Rep`,
      message: this.texts.getValue('repDetails.label.reasonMessage'),
      placeholder: this.texts.getValue('repDetails.label.reason'),
      accept,
      objection: objectionTo,
    });
  }

  /** Resolves with whether the change is saved. If not, the user has been told. */
  async save(repOid: string, blockedStatus: boolean, blockedReason: string): Promise<boolean> {
    const event = 'Rep_Details_Block_Unblock_Rep';
    const { buyerOid } = this.profiles.getLoginUserProfile();
    const request = { blockedReason, blockedStatus, buyerOid, repOid };
    this.analytics.trackRequestEvent(event, request);
    const { SAVE_BLOCK_UNBLOCK_REP } = ServiceCatalogue.BADGING_HISTORY_SERVICES_CONFIG;
    const answer = await this.http.answerTo<object>(SAVE_BLOCK_UNBLOCK_REP, request);
    if (answer) this.analytics.trackSuccessEvent(`${event}_Success`, answer);
    return !!answer;
  }
}
