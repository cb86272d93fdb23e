/*
 * Loads one page of a representative's active accounts for a paged list and reports the request
 * and its outcome to analytics. The signed-in profile supplies the id in the address; without it
 * nothing is sent. Callers get undefined for a page that couldn't be loaded, but an empty page if
 * the server has no accounts, and must keep the two apart.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureCode } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Page, PageStart } from '../../kit/paged-list/paged-list';
import { RepAccount } from '../../session/registration/rep-account';

/**
 * The server may leave out either field or send null for the list, so `load` has defaults for
 * both.
 */
interface AccountsReply {
  accountsList?: RepAccount[] | null;
  /** The number of accounts on all pages. */
  totalNoOfRecords?: number;
}

/** The representative's active accounts, page by page. */
@Service()
export class ActiveAccounts {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Returns undefined if the page can't be loaded. A reload brings all pages, so the user keeps their place. */
  async load({ startIndex, page, size, quiet }: PageStart): Promise<Page<RepAccount> | undefined> {
    const { oid: userOid } = this.profiles.getLoginUserProfile();
    // Ends before anything is tracked or requested. The caller sees the same result as after a
    // failed call.
    if (!userOid) return undefined;
    // The order and the object built from it go to analytics; the call below states its page, size
    // and type separately.
    const order = { accountType: 'Active', sort: 'customerCompanyName', dir: 'asc' };
    const request = { userOid, pagination: true, startIndex, results: size, ...order };
    this.analytics.trackRequestEvent('RepAccountSpecificReq', request);
    const { GET_REGISTERED_ACCOUNTS } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;
    const loadingMessage = this.texts.getValue('documents.label.accountSpecificDocuments');
    const answer = await this.http.call<AccountsReply | null>(
      { ...GET_REGISTERED_ACCOUNTS, loadingMessage, quiet },
      `${userOid}/accounts?page=${page}&size=${size}&type=active`,
    );
    // Only a refusal is tracked as a failure. Other ends without an answer return undefined
    // without an event.
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('AccountSpecificFailure', { status: failureCode(answer.failure) });
    }
    if (answer.end !== 'answered') return undefined;
    // An empty body counts as a page with no rows and a total of 0, not as a failure.
    const { accountsList, totalNoOfRecords = 0 } = answer.value ?? {};
    // Sends one event per account, so a page of 20 accounts sends 20 and an empty page none. This
    // `userOid` is the account's own and hides the representative's inside the loop.
    for (const { userOid, customerOid, vendorRepOid, vcStatusCode } of accountsList ?? []) {
      const parameters = { userOid, customerOid, vendorRepOid, vcStatusCode };
      this.analytics.trackSuccessEvent('AccountSpecificSuccess', parameters);
    }
    return { rows: accountsList ?? [], total: totalNoOfRecords };
  }
}
