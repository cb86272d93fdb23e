/*
 * Sends the agreements to the server, then an audit of the registration where one is needed, and
 * opens the accounts if both went well enough. `save()` looks after the loader and the navigation,
 * while `send()` makes the requests in order and reports whether the user may move on. Nothing is
 * kept between calls, so a failed save can be repeated with the same arguments.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { HttpService } from '../../core/http/http.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { auditDetails, isFollowed, RegisteringAccount } from '../registering-account';
import { Agreement, conflictSummary } from './agreement-steps';

const {
  SUPPLIER_DASH_REGISTRATION_AGREEMENTS_SERVICES_CONFIG: { SAVE_VENDOR_REP_AGREEMENT },
  SUPPLIER_DASH_REP_RISK_PROFILE_SERVICES_CONFIG: { SAVE_USER_REGISTRATION_AUDIT },
} = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** Saves the agreements, which completes a registration, and opens the accounts. */
@Service()
export class AgreementsSaving {
  private readonly http = inject(HttpService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Never rejects. After a failure, the user has been told, and can save again. */
  async save(account: RegisteringAccount, agreements: readonly Agreement[]): Promise<void> {
    // Asked for before the requests, so that a user who has left meanwhile is not pulled to the
    // accounts.
    const isHere = this.arrivals.stay();
    const isSaved = await this.ui.whileLoading(() => this.send(account, agreements));
    if (isSaved && isHere()) {
      await this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
    }
  }

  /**
   * The audit must come second, because it records a step that counts only once the agreements are
   * saved.
   */
  private async send(account: RegisteringAccount, agreements: readonly Agreement[]): Promise<boolean> {
    const { vendorRepOid } = account;
    const request = { conflictSummary: conflictSummary(agreements, vendorRepOid), vendorRepOid };
    this.analytics.trackRequestEvent(eventOf(SAVE_VENDOR_REP_AGREEMENT), request);
    if (!(await this.http.answerTo(SAVE_VENDOR_REP_AGREEMENT, request))) return false;
    // Without an audit to send, as for an account whose registration is "Completed", the work is
    // done here.
    if (!isFollowed(account)) return true;
    const audit = this.ui.getDefaultAuditData(...auditDetails('REPAG', account, true));
    this.analytics.trackRequestEvent(eventOf(SAVE_USER_REGISTRATION_AUDIT), audit);
    // Unlike above, the way the call ended matters here: a refusal is good enough, but a lost
    // answer is not. The user then stays, and another save sends both requests again.
    const { end } = await this.http.call(SAVE_USER_REGISTRATION_AUDIT, audit);
    // The agreements are saved, even if the server refuses the audit.
    return end === 'answered' || end === 'refused';
  }
}
