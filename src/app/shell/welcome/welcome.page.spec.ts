/*
 * Renders WelcomePage with fakes for the requests, the registration, the browser and analytics,
 * and checks what the page shows, asks for and reports. Each test begins with `show`, which has to
 * set up the answer and the profile before it creates the page, because the page uses both from
 * its constructor on. The fakes write to variables that `beforeEach` renews. `begun` holds the
 * functions that end the started registrations, so the test decides how long each one takes.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { RegistrationStart } from './registration-start';
import { WelcomePage } from './welcome.page';

/**
 * The phone number, the note and the email address, in the order in which the page reads them.
 */
const supports = ['800-555-0130', 'On weekdays', 'help@x.example'];

describe('the first page of a representative who has not paid', () => {
  let fixture: ComponentFixture<WelcomePage>;
  let asked: string[];
  let used: string[];
  let begun: (() => void)[];
  let events: Record<string, object>;

  beforeEach(() => {
    asked = [];
    used = [];
    begun = [];
    events = {};
    const track = (name: string, parameters: object) => void (events[name] = parameters);
    // The prefix keeps these events apart from those of the other service. Both report the landing
    // under the same name, and one would overwrite the other in `events`.
    const trackEvent = (event: { eventAction: string }, flags: object) => track(`web ${event.eventAction}`, flags);
    // Stays pending until the test calls the stored function, which leaves time for a second tap.
    const begin = () => new Promise<void>((resolve) => begun.push(resolve));
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: RegistrationStart, useValue: { begin } },
        { provide: ExternalBrowserService, useValue: { launchBrowser: (url: string) => used.push(url) } },
        {
          provide: AnalyticsService,
          useValue: { trackPageView: track, trackRequestEvent: track, trackSuccessEvent: track },
        },
        { provide: GoogleAnalyticsService, useValue: { trackEvent } },
      ],
    });
  });

  const page = () => fixture.nativeElement as HTMLElement;
  // Compares trimmed text, because a template may put white space around the name. If there is no
  // such button, the click throws and the test fails.
  const tap = (name: string) =>
    [...page().querySelectorAll<HTMLElement>('ion-button')]
      .find(({ textContent }) => textContent.trim() === name)!
      .click();

  // By default the request ends without a value, for the tests that aren't about the subscription.
  async function show(answer: CallResult<unknown> = { end: 'reported' }): Promise<void> {
    const call = ({ url, quiet }: HttpServiceConfig) => {
      asked.push(`${quiet ? 'quiet' : 'loud'} ${url}`);
      return Promise.resolve(answer);
    };
    // Has to come before the first `inject`, since TestBed accepts no overrides once its injector
    // exists.
    TestBed.overrideProvider(HttpService, { useValue: { call } });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'casey', oid: 'REP2' });
    fixture = TestBed.createComponent(WelcomePage);
    await fixture.whenStable();
  }

  it('stays open when the user comes back to the app, and is reported to analytics', async () => {
    await show();
    expect(await TestBed.inject(StorageService).getItem('isUnpaidFlow')).toBe(true);
    const landing = { category: 'Unpaid_User_Flow', userId: 'casey', unpaidWelcomeLanding: 1 };
    // `toMatchObject` ignores further events, such as the page view, which the same `track`
    // records too.
    expect(events).toMatchObject({
      Pricing_Welcome_Page_Landing: landing,
      'web Pricing_Welcome_Page_Landing': { unpaidWelcomeLanding: true },
    });
  });

  // Only `paid: true` counts. With `supports: null` the benefits are still mentioned, just without
  // contacts. An answer such as { Status: 'Ok' } has no `paid` and is read as not paid.
  it.each<[CallResult<unknown>, boolean]>([
    [{ end: 'answered', value: { paid: true, supports } }, true],
    [{ end: 'answered', value: { paid: true, supports: null } }, true],
    [{ end: 'answered', value: { paid: false, supports } }, false],
    [{ end: 'answered', value: { Status: 'Ok' } }, false],
    [{ end: 'refused', failure: 'No' }, false],
  ])('after %o mentions benefits: %s', async (answer, isTold) => {
    await show(answer);
    expect(asked).toEqual(['quiet /subscriptions/addon?userOid=REP2&name=Vu Dirodevarezir Ududodi']);
    expect(page().textContent.includes('Your benefits are still active:')).toBe(isTold);
  });

  it('starts the registration once for two taps, and again after it has ended', async () => {
    await show();
    tap('Continue');
    tap('Continue');
    expect(begun).toHaveLength(1);
    // Ends the first registration. The page releases its lock a little later, in a microtask, so
    // the next tap may still come too early.
    begun[0]!();
    // Every try taps again. Once a tap has got through, the second registration stays pending and
    // blocks the others, so the count can't go beyond 2.
    await vi.waitFor(() => {
      tap('Continue');
      expect(begun).toHaveLength(2);
    });
  });

  it('opens "Learn More" outside the app, and lets the return refresh the profile', async () => {
    await show();
    // Adds an entry only if the page publishes this event. The exact comparison of `used` below
    // therefore also proves that it doesn't.
    TestBed.inject(EventsService).subscribe('supplier:openHyperlink', () => used.push('no refresh'));
    const link = [...page().querySelectorAll('a')].find(({ textContent }) => textContent === 'Learn More')!;
    // `dispatchEvent` returns false if a listener has called `preventDefault`. `staysInApp` is
    // therefore true if the link's own navigation was stopped.
    const staysInApp = !link.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
    expect([used, staysInApp]).toEqual([[environment.learnMoreUrl], true]);
  });
});
