import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { eventOf } from '../core/catalogue/event-of';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { listOf } from '../core/http/answers';
import { failureCode } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { PageAnswer } from '../kit/paged-list/paged-list';
import { PAGE_SIZE } from './searched-list';

/** What a page of every list about appointments is asked for by. */
export const pageQuery = (startIndex: number) => ({ startIndex, results: PAGE_SIZE, pagination: true });

/** The requests about appointments, of which analytics hears. */
@Service()
export class AppointmentCalls {
  private readonly http = inject(HttpService);
  private readonly analytics = inject(AnalyticsService);

  /** The answer, or nothing: then the user has been told. */
  answerTo<T extends object>(entry: HttpServiceConfig, request: object): Promise<T | undefined> {
    this.analytics.trackRequestEvent(eventOf(entry), request);
    return this.http.answerTo<T>(entry, request);
  }

  /** The rows of the answer are its member of this name. While there are rows to look at, the next ones come unseen. */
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
