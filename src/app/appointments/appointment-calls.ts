import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { eventOf } from '../core/catalogue/event-of';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { listOf } from '../core/http/answers';
import { failureCode } from '../core/http/failures';
import { CallEnd, HttpService } from '../core/http/http.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { PageAnswer } from '../kit/paged-list/paged-list';
import { complete, StoredAppointment } from './appointment-records';
import { PAGE_SIZE } from './searched-list';

/** The part of the query that selects a page, the same for every list about appointments. */
export const pageQuery = (startIndex: number) => ({ startIndex, results: PAGE_SIZE, pagination: true });

/** Sends the requests about appointments, and reports them to analytics. */
@Service()
export class AppointmentCalls {
  private readonly http = inject(HttpService);
  private readonly analytics = inject(AnalyticsService);
  private readonly ui = inject(UiHelperService);

  /** Resolves with undefined if the request fails; the user has been told by then. */
  answerTo<T extends object>(entry: HttpServiceConfig, request: object): Promise<T | undefined> {
    this.analytics.trackRequestEvent(eventOf(entry), request);
    return this.http.answerTo<T>(entry, request);
  }

  /** Sends a change whose answer holds nothing. Resolves with how it ended; the user has been told of a failure. */
  change(entry: HttpServiceConfig, request: object): Promise<CallEnd> {
    this.analytics.trackRequestEvent(eventOf(entry), request);
    return this.http.invokeService(entry, request);
  }

  /** Returns the appointment in an answer. If a part is missing, tells the user and returns undefined. */
  whole(answer: Partial<StoredAppointment> | undefined): StoredAppointment | undefined {
    const stored = complete(answer);
    if (answer && !stored) this.ui.showAlert();
    return stored;
  }

  /** Reads the rows from the answer's `member`. Only the first page shows that it is loading. */
  async page<T>(entry: HttpServiceConfig, query: ReturnType<typeof pageQuery>, member: string): Promise<PageAnswer<T>> {
    const event = eventOf(entry);
    this.analytics.trackRequestEvent(event, query);
    const answer = await this.http.call<Record<string, unknown>>({ ...entry, quiet: query.startIndex > 0 }, query);
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent(`${event}_Failure`, { status: failureCode(answer.failure) });
      return 'refused';
    }
    if (answer.end !== 'answered') return undefined;
    const rows = listOf<T & { oid?: string; customerOid?: string }>(answer.value[member]);
    const events = rows.flatMap(({ oid, customerOid }) => (oid ? { oid, customerOid } : []));
    this.analytics.insertArrayOfObjectForAnalytics(`${event}_Success`, events);
    return { rows, total: Number(answer.value['totalRecords'] ?? 0) };
  }
}
