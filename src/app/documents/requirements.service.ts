/*
 * Loads one page of requirements and reports the outcome to analytics. `entryFor` chooses the
 * catalogue entry for both the request and the event's name, so the two agree. `load` completes
 * that entry with the user's oid, sends the query and turns the reply into rows and a total.
 * Callers get undefined whenever there is no answer to show.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { failureCode } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Page } from '../kit/paged-list/paged-list';
import { DocumentRequirement } from './requirement';
import { requirementEvents, RequirementsReply } from './requirement-events';

/** "common,account" includes the requirements that all accounts have in common. */
export type DocTypes = 'common' | 'common,account' | 'optional';

/**
 * Sent as `size` with each request: 41 requirements make three pages of 20, 20 and 1.
 */
export const PAGE_SIZE = 20;

/** Both entries send the same request, but analytics has a name for each. */
const entryFor = (docTypes: DocTypes) => {
  const { GET_DOCUMENTS, GET_ACCOUNT_SPECIFIC_DOCUMENTS } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
  // "optional" shares the account's entry, and so its event name, with "common,account".
  return docTypes === 'common' ? GET_DOCUMENTS : GET_ACCOUNT_SPECIFIC_DOCUMENTS;
};

/** The request's name in analytics. */
export const requirementsEvent = (docTypes: DocTypes): string => `Rep_${entryFor(docTypes).gaEvent!.action}`;

/** Loads the signed-in representative's requirements. */
@Service()
export class RequirementsService {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads one page. Returns undefined if that fails. */
  async load(docTypes: DocTypes, page: number, customerOid = ''): Promise<Page<DocumentRequirement> | undefined> {
    const { oid } = this.profiles.getLoginUserProfile();
    // Ends here without a request and without an analytics event.
    if (!oid) return undefined;
    const event = requirementsEvent(docTypes);
    // For "common" a `customerOid` is dropped even if the caller passes one.
    const account = docTypes === 'common' ? '' : `&customerOids=${customerOid}`;
    // This server counts pages from 1.
    const query = `includeBackgroundCheck=false&page=${page + 1}&size=${PAGE_SIZE}&docTypes=${docTypes}${account}`;
    // Only the first page, number 0, isn't quiet. The spread makes a new object, so the flag isn't
    // written to the one that `forUser` returns.
    const entry = { ...forUser(entryFor(docTypes), oid), quiet: page > 0 };
    const answer = await this.http.call<RequirementsReply | null>(entry, query);
    // Only a refusal is tracked as a failure. Any other end except "answered" returns undefined
    // below without an event.
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent(`${event}_Failure`, { status: failureCode(answer.failure) });
    }
    if (answer.end !== 'answered') return undefined;
    // An answer of null counts as an empty reply and ends as no rows and a total of 0.
    const reply = answer.value ?? {};
    this.analytics.insertArrayOfObjectForAnalytics(`${event}_Success`, requirementEvents(reply, docTypes === 'common'));
    // The total covers all pages, so it can be larger than the number of rows.
    return { rows: reply.requirements ?? [], total: reply.totalRecords ?? 0 };
  }
}
