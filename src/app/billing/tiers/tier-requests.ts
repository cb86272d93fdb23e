import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { failureParams } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';

/** Asks the servers about a company's plan, and tells analytics of it. */
@Service()
export class TierRequests {
  private readonly http = inject(HttpService);
  private readonly analytics = inject(AnalyticsService);

  /** The event for a refusal is named after the request, unless it has a name of its own. */
  async ask<T>(
    entry: HttpServiceConfig,
    request: object | string,
    parameters: object,
    refusalEvent = `${eventOf(entry)}_Failure`,
  ): Promise<CallResult<T>> {
    this.analytics.trackRequestEvent(eventOf(entry), parameters);
    const answer = await this.http.call<T>(entry, request);
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent(refusalEvent, failureParams(answer.failure));
    }
    return answer;
  }
}
