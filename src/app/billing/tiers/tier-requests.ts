import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { failureParams } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';

/** Sends requests about a company's plan, and reports them to analytics. */
@Service()
export class TierRequests {
  private readonly http = inject(HttpService);
  private readonly analytics = inject(AnalyticsService);

  /** `refusalEvent` is the name of the analytics event for a refusal. */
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
