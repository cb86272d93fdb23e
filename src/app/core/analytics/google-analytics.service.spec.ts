/*
 * Checks the two ways in which GoogleAnalyticsService sends an event: three HTTP posts, and a
 * chain of calls to the phone's tracker whose progress is told to AnalyticsService. The tracker
 * and AnalyticsService are replaced by recorders that write to one shared list, so the order
 * between them is checked as well. The HTTP backend is a testing one, and the profile comes from
 * the real LoginProfileService. Because trackEvent returns nothing to wait for, the tests go
 * through the helper `track`, which waits and returns the recorded steps.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { WebTracker } from '../../platform/web-tracker';
import { LoginProfileService } from '../profile/login-profile.service';
import { AnalyticsService } from './analytics.service';
import { GoogleAnalyticsService, TrackerKey, WebEventFlags } from './google-analytics.service';

/**
 * These must be the literal keys of TrackerKey, as the service looks up the tracker id in the
 * environment by them.
 */
const dashboard = 'vendordashboardGoogleAnalyticsTrackerId';
const registration = 'reguiGoogleAnalyticsTrackerId';

describe('GoogleAnalyticsService', () => {
  /** The tracker's calls and the mobile events, in their order. */
  let steps: unknown[][];
  // Names of the tracker's steps that are to reject. It is read at each call, so a test can change
  // it after the setup.
  let failing: string[];
  let service: GoogleAnalyticsService;

  beforeEach(() => {
    steps = [];
    failing = [];
    const step =
      (name: string) =>
      (...values: unknown[]) => {
        // Recorded before the promise settles, so a failing step is in the list, too.
        steps.push([name, ...values]);
        return failing.includes(name) ? Promise.reject(new Error('no')) : Promise.resolve();
      };
    const tracker: Partial<WebTracker> = {
      start: step('start'),
      trackView: step('view'),
      setDimension: step('dimension'),
      setMetric: step('metric'),
      trackEvent: step('event'),
    };
    const analytics: Partial<AnalyticsService> = {
      trackRequestEvent: (name, parameters) => steps.push([name, parameters]),
    };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: WebTracker, useValue: tracker },
        { provide: AnalyticsService, useValue: analytics },
      ],
    });
    service = TestBed.inject(GoogleAnalyticsService);
    // The service starts with an empty existing user, so the first event of each test sets the
    // dimensions.
    signIn('a@b.example');
  });

  function signIn(userId: string): void {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId, oid: 'REP1', vendorOid: 'VEN1', fein: '12-3' });
  }

  /** The steps of one event. */
  async function track(eventCategory: string, flags?: WebEventFlags, key?: TrackerKey): Promise<unknown[][]> {
    // A new list for each event, so that the result has no steps of an earlier one.
    steps = [];
    service.trackEvent({ eventCategory, eventAction: 'Landing', eventLabel: 'device:x', eventValue: 1 }, flags, key);
    // A timer runs after the pending promise callbacks, so the whole chain of resolved or rejected
    // steps is over by then.
    await new Promise((resolve) => setTimeout(resolve));
    return steps;
  }

  it('posts three hits, and ignores their failures', async () => {
    await track('Any');
    const sent = TestBed.inject(HttpTestingController).match(({ method }) => method === 'POST');
    const start = 'https://analytics.sentrova.example/g/collect?v=2&tid=G-EXAMPLE001&cid=';
    // Compared only up to "cid=", because the number after it is random.
    expect(sent.map(({ request }) => request.urlWithParams.slice(0, start.length))).toEqual([start, start, start]);
    // The first two hits have no body and so no content type. The third has HttpParams as its
    // body, which Angular sends as a form.
    expect(sent.map(({ request }) => request.detectContentTypeHeader()?.split(';')[0])).toEqual([
      undefined,
      undefined,
      'application/x-www-form-urlencoded',
    ]);
    // Without an error callback in the service, RxJS would throw these errors later, outside the
    // subscription.
    for (const hit of sent) hit.error(new ProgressEvent('offline'));
  });

  it("reports each of the tracker's steps to the mobile analytics", async () => {
    const property = { gaTrackingId: 'UA-00000000-1', trackingPortal: dashboard };
    const event = { category: 'VIRUD_EZORUZ_Any', action: 'Landing', userId: 'a@b.example' };
    // A metric that is off is still set, to undefined, which clears what an earlier event left.
    // Members such as paidUser are undefined in this profile, and toEqual ignores those, so
    // `event` needn't list them.
    expect(await track('Any', { unpaidWelcomeLanding: true })).toEqual([
      ['start', 'UA-00000000-1'],
      ['GA_StartTrackerWithId', property],
      ['view', '/mobile/GA/VIRUD_EZORUZ_Any'],
      ['GA_TrackView_Success', { ...property, view: 'Landing' }],
      ['dimension', 1, 'REP1'],
      ['dimension', 2, 'a@b.example'],
      ['dimension', 3, 'VEN1'],
      ['dimension', 4, '12-3'],
      ['metric', 1, undefined],
      ['metric', 2, 1],
      ['GA_TrackEvent_Init', event],
      ['event', 'VIRUD_EZORUZ_Any', 'Landing', expect.stringContaining('#device:x#paidUser:'), 1],
      ['GA_TrackEvent_Success', { ...event, metric1: false, metric2: true }],
    ]);
  });

  // On the dashboard each flag sets its own metric: paymentPaid the first, unpaidWelcomeLanding
  // the second. For the registration property either flag sets both.
  it.each<[WebEventFlags, TrackerKey, boolean, boolean]>([
    [{}, registration, false, false],
    [{ paymentPaid: true }, dashboard, true, false],
    [{ paymentPaid: true }, registration, true, true],
    [{ unpaidWelcomeLanding: true }, registration, true, true],
  ])('with %o, sets the metrics of %s', async (flags, key, metric1, metric2) => {
    const last = (await track('Any', flags, key)).at(-1);
    expect(last).toEqual(['GA_TrackEvent_Success', expect.objectContaining({ metric1, metric2 })]);
  });

  it('sets the dimensions once for each user', async () => {
    const described = async (...event: Parameters<typeof track>) =>
      (await track(...event)).filter(([name]) => name === 'dimension').map(([, , value]) => value);
    // A new registrant has two dimensions instead of four, with the company's number first.
    expect(await described('New_Registration_Flow', {}, registration)).toEqual(['12-3', 'a@b.example']);
    // Nothing is set for the same user, even though this event would have four dimensions. Only
    // the changed user id below brings them back.
    expect(await described('Any')).toEqual([]);
    signIn('c@d.example');
    expect(await described('Any')).toEqual(['REP1', 'c@d.example', 'VEN1', '12-3']);
  });

  it("reports each step that fails, but nothing if the tracker doesn't start", async () => {
    failing = ['view', 'metric', 'event'];
    const errors = (await track('Any')).filter(([name]) => String(name).endsWith('_Error'));
    // The failed metrics aren't reported and don't stop the event, so only the view and the event
    // itself show up here.
    expect(errors).toEqual([
      ['GA_TrackView_Error', expect.objectContaining({ message: 'not send to GA', error: 'no' })],
      ['GA_TrackEvent_Error', expect.objectContaining({ message: 'event not send to GA', error: 'no' })],
    ]);
    failing = ['start'];
    // After a failed start not even GA_StartTrackerWithId is reported.
    expect(await track('Any')).toEqual([['start', 'UA-00000000-1']]);
  });

  it('converts a record to a label without secrets', () => {
    // "key" is dropped by its name alone, as no tokens are passed for labels. The zero stays.
    expect(service.prepareGALabel({ itemName: 'Gold', key: 'k', price: { usd: 0 } })).toBe(
      'itemName:Gold#price:usd:0#',
    );
  });
});
