/*
 * Sends a badging query and turns the reply into a page of rows with their total, reporting the
 * request and its outcome to analytics. An answer without a value goes back to the caller
 * unchanged, so the caller has to tell a refusal from other ends.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { listOf } from '../core/http/answers';
import { failureCode } from '../core/http/failures';
import { CallResult, HttpService } from '../core/http/http.service';
import { Page } from '../kit/paged-list/paged-list';
import { BadgingHistoryQuery, BadgingHistoryRecord } from './badging-events';

const { BADGING_HISTORY } = ServiceCatalogue.BADGING_HISTORY_SERVICES_CONFIG;

interface BadgingHistoryReply {
  totalRecords?: number;
  SignupViewSummaryList?: BadgingHistoryRecord[];
}

/** Loads the badging report: which representatives signed in and out. */
@Service()
export class BadgingReport {
  private readonly http = inject(HttpService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads one page of events. The server also refuses the request if there are no events. */
  async load(query: BadgingHistoryQuery, loader: object = {}): Promise<CallResult<Page<BadgingHistoryRecord>>> {
    const { customerOid, locationOid, signedInOnLocalFrom, signedInOnLocalTo, action, userInformation } = query;
    // Analytics gets these six fields only, while the request below sends the whole query.
    const selection = { customerOid, locationOid, signedInOnLocalFrom, signedInOnLocalTo, action, userInformation };
    this.analytics.trackRequestEvent('Badging_History_Menu', selection);
    // `loader` is spread last, so its settings, such as `quiet`, win over those of the catalogue
    // entry.
    const answer = await this.http.call<BadgingHistoryReply>({ ...BADGING_HISTORY, ...loader }, query);
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('Badging_History_Menu_Failure', { status: failureCode(answer.failure) });
    }
    // Besides refusals, other ends without an answer also leave here, and those are not tracked.
    if (answer.end !== 'answered') return answer;

    // A reply without a total counts as 0, which also stops the page from asking for further rows
    // in a quiet reload.
    const { totalRecords = 0, SignupViewSummaryList } = answer.value;
    const rows = listOf<BadgingHistoryRecord>(SignupViewSummaryList);
    // Reduces each record to four identifiers for analytics; the caller still gets the full rows.
    const events = rows.map(({ emailId, actorOid, badgeNumber, vcRelationOid }) => ({
      emailId,
      actorOid,
      badgeNumber,
      vcRelationOid,
    }));
    this.analytics.insertArrayOfObjectForAnalytics('Badging_History_Menu_Success', events);
    return { end: 'answered', value: { rows, total: totalRecords } };
  }
}
