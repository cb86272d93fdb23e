/*
 * Sends the profile, two follow-up updates and, for some accounts, an audit, strictly one after
 * the other, and derives the next page from the first answer. A request that brings no answer ends
 * the chain, and no page opens. Another save starts again from the first request, even if some had
 * succeeded. Each request is also reported to analytics before it is sent.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { HttpService } from '../../core/http/http.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { auditDetails, isFollowed, RegisteringAccount } from '../registering-account';
import { Relationship, repRiskProfile } from './relationship';

const { SAVE_REP_RISK_PROFILE, UPDATE_VRP_RRP_PROCESS, UPDATE_REP_RISK_PROFILE, SAVE_USER_REGISTRATION_AUDIT } =
  ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.SUPPLIER_DASH_REP_RISK_PROFILE_SERVICES_CONFIG;

/**
 * Saves the representative's relationship to a health system, and opens the next page. If the user leaves meanwhile,
 * the remaining requests are still sent, but no page opens.
 */
@Service()
export class RelationshipSaving {
  private readonly http = inject(HttpService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Never rejects. After a failure, the user has been told, and can save again. */
  async save(account: RegisteringAccount, relationship: Relationship): Promise<void> {
    // Taken before the first request, so that isHere() can tell afterwards whether the user has
    // left in the meantime.
    const isHere = this.arrivals.stay();
    const next = await this.ui.whileLoading(() => this.send(account, relationship));
    // Checked only after all requests are done, which is why leaving stops the navigation but not
    // the saving.
    if (!next || !isHere()) return;
    if (next === 'agreement') await this.arrivals.open('/registration-agreements', { selectedAccount: account });
    else await this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
  }

  /** Resolves with the next page, or with undefined if a request fails. */
  private async send(
    account: RegisteringAccount,
    relationship: Relationship,
  ): Promise<'agreement' | 'accounts' | undefined> {
    const { vcOid = '', vendorRepOid, customerOid, isFromFlow = '', rrpqsAnswered } = account;
    const profile = repRiskProfile(relationship, vendorRepOid);
    const saved = await this.post<{ eulaSigned?: string }>(SAVE_REP_RISK_PROFILE, profile);
    // The second request is sent only if the first brought an answer, as && and || stop at the
    // first failure.
    if (!saved || !(await this.post(UPDATE_VRP_RRP_PROCESS, { customerOid, vcOid, vendorRepOid }))) return undefined;
    if (!(await this.post(UPDATE_REP_RISK_PROFILE, { vendorRepOid }))) return undefined;

    // The server sends the flag as text. Anything but 'false', including a missing flag, leads to
    // the accounts.
    const next = saved.eulaSigned === 'false' ? 'agreement' : 'accounts';
    if (isFollowed(account)) {
      // An undefined rrpqsAnswered counts as completed; only false, meaning the questions were
      // still open, does not.
      const audit = this.ui.getDefaultAuditData(...auditDetails('REPUR', account, rrpqsAnswered !== false));
      if (!(await this.post(SAVE_USER_REGISTRATION_AUDIT, audit))) return undefined;
    }
    // The phase counts as completed only if no agreement is left to sign. This differs from the
    // audit above, which goes by rrpqsAnswered.
    const phase = { code: 'REPUR', phaseCompleted: next === 'accounts' };
    const data = { vcOid, repOid: vendorRepOid, customerOid, isFrom: isFromFlow, ...phase };
    this.analytics.trackRequestEvent('User_Registration_Track', { isFrom: `${isFromFlow} - RRP Completed`, data });
    return next;
  }

  /**
   * Resolves with undefined on failure, so callers need only test the result.
   */
  private post<T>(entry: HttpServiceConfig, request: object): Promise<T | undefined> {
    this.analytics.trackRequestEvent(eventOf(entry), request);
    return this.http.answerTo<T>(entry, request);
  }
}
