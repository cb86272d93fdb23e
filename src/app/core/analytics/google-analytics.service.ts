import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { WebTracker } from '../../platform/web-tracker';
import { LoginProfileService } from '../profile/login-profile.service';
import { AnalyticsService } from './analytics.service';
import { label } from './event-shape';
import { hits, labelWithUser, userDimensions, WebReport } from './web-hits';

/** A step that a supplier took on the way to a paid account. */
export interface WebEvent {
  /** The flow, such as "Unpaid_User_Flow". */
  eventCategory: string;
  eventAction: string;
  /** Pieces "name:value", joined by "#". Pieces about the user are added. */
  eventLabel: string;
  eventValue: number;
}

export interface WebEventFlags {
  unpaidWelcomeLanding?: boolean;
  paymentPaid?: boolean;
}

/** The setting with the id of the web-analytics property that an event goes to. */
export type TrackerKey = 'vendordashboardGoogleAnalyticsTrackerId' | 'reguiGoogleAnalyticsTrackerId';

/** Reports the steps of registration and payment to web analytics: by plain requests, and by the phone's tracker. */
@Service()
export class GoogleAnalyticsService {
  private readonly analytics = inject(AnalyticsService);
  private readonly http = inject(HttpClient);
  private readonly profiles = inject(LoginProfileService);
  private readonly tracker = inject(WebTracker);

  /** The user whom the tracker's dimensions describe. They are set once for each user. */
  private existingUserId: string | undefined = '';

  /** Returns at once, and never fails. */
  trackEvent(
    event: WebEvent,
    { unpaidWelcomeLanding = false, paymentPaid = false }: WebEventFlags = {},
    trackerKey: TrackerKey = 'vendordashboardGoogleAnalyticsTrackerId',
  ): void {
    if (environment.isMock) return;
    const profile = this.profiles.getLoginUserProfile();
    const report: WebReport = {
      category: `VIRUD_EZORUZ_${event.eventCategory}`,
      action: event.eventAction,
      label: labelWithUser(event.eventLabel, profile),
      value: event.eventValue,
      unpaidWelcomeLanding,
      paymentPaid,
      registration: trackerKey === 'reguiGoogleAnalyticsTrackerId',
      profile,
    };
    for (const { query, body } of hits(report)) {
      const url = environment.ga4MeasurementProtocolURI + query.toString();
      this.http.post(url, body, { responseType: 'text' }).subscribe({ error: () => undefined });
    }
    void this.tracker.start(environment[trackerKey]).then(
      () => this.track(report, trackerKey),
      () => undefined,
    );
  }

  /** Converts a record to pieces of a label. */
  prepareGALabel(record: object): string {
    return label(record, []);
  }

  /** Sends the event through the tracker, and reports each step to the mobile analytics, too. */
  private async track(report: WebReport, trackingPortal: TrackerKey): Promise<void> {
    const { category, action, registration, unpaidWelcomeLanding, paymentPaid, profile } = report;
    const property = { gaTrackingId: environment[trackingPortal], trackingPortal };
    this.analytics.trackRequestEvent('GA_StartTrackerWithId', property);
    const view = this.tracker.trackView(`/mobile/GA/${category}`);
    await this.tell('GA_TrackView', view, { ...property, view: action }, 'not send to GA');

    const metric1 = paymentPaid || (registration && unpaidWelcomeLanding);
    const metric2 = unpaidWelcomeLanding || (registration && paymentPaid);
    const dimensions = profile.userId === this.existingUserId ? [] : userDimensions(report);
    this.existingUserId = profile.userId;
    // The event is sent even if one of these fails.
    await Promise.allSettled([
      ...dimensions.map(([, text], i) => this.tracker.setDimension(i + 1, text)),
      ...[metric1, metric2].map((on, i) => this.tracker.setMetric(i + 1, on ? 1 : undefined)),
    ]);

    const { userId, migratedUser, prepaidSupplier, paidUser, enableProgramChange } = profile;
    const told = { category, action, userId, migratedUser, prepaidSupplier, paidUser, enableProgramChange };
    this.analytics.trackRequestEvent('GA_TrackEvent_Init', told);
    const event = this.tracker.trackEvent(category, action, report.label, report.value);
    await this.tell('GA_TrackEvent', event, { ...told, metric1, metric2 }, 'event not send to GA');
  }

  private tell(name: string, sent: Promise<void>, parameters: object, message: string): Promise<void> {
    return sent.then(
      () => this.analytics.trackRequestEvent(`${name}_Success`, parameters),
      (error: Error) =>
        this.analytics.trackRequestEvent(`${name}_Error`, { ...parameters, message, error: error.message }),
    );
  }
}
