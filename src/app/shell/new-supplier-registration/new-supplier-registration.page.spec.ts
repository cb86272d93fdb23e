/*
 * Runs the sign-up page against fakes: a window whose events the tests send by hand, a small
 * store, and navigation that is only recorded. What the page does is added to `steps` in order, so
 * one comparison shows both what happened and what did not; analytics go to `reports`.
 * `beforeEach` resets the plain state, a test may change it, and `enter` or `open` then builds the
 * page from it. Timers are faked and fire only when a test advances the clock.
 */
import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { filter, Subject } from 'rxjs';
import { pageAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Device } from '../../platform/device';
import { InAppBrowser } from '../../platform/in-app-browser';
import { StartUp } from '../start/start-up';
import { NewSupplierRegistrationPage } from './new-supplier-registration.page';

const site = 'https://app.sentrova.example';
const signUp = `${site}/registration/`;
const account = { message: 'mobileAutoLogin', userName: 'ann%40a.example', key: 's%26cret' };

describe('NewSupplierRegistrationPage', () => {
  /** The windows, alerts and pages that open, and the scripts that run. */
  let steps: string[];
  let reports: string[];
  // With `isBroken`, a write resolves as usual but changes nothing, so the page can notice it only
  // by reading the value back.
  let store: { autoLoginDetails?: unknown; isBroken?: boolean };
  // `isSure` is the answer to the question: true, false, or undefined when it closes without an
  // answer.
  let app: { hasPageBelow: boolean; os: string; isSure?: boolean };
  let endStart: () => void;
  let fixture: ComponentFixture<NewSupplierRegistrationPage>;
  // Every `set` counts as a change, even to the same address. Without this, a second arrival at
  // '/supplier-register' would go unnoticed.
  const url = signal('', { equal: () => false });
  let browser: Subject<{ type: string; url?: string; data?: object }>;

  const openWindow = (url: string, target: string) => {
    const events: typeof browser = new Subject();
    // Only a window inside the app becomes `browser`. An address opened with '_system' leaves the
    // tests connected to the sign-up window.
    if (target === '_blank') browser = events;
    steps.push(`${target} ${url}`);
    return {
      on: (type: string) => events.pipe(filter((event) => event.type === type)),
      show: () => undefined,
      // The exit follows in a later timer, so code after `close` runs first, and a test has to
      // wait before it sees what the exit causes.
      close: () => setTimeout(() => events.next({ type: 'exit' })),
      executeScript: ({ code }: { code: string }) => steps.push(code),
    };
  };

  beforeEach(() => {
    vi.useFakeTimers();
    steps = [];
    reports = [];
    store = {};
    app = { hasPageBelow: true, os: 'ios' };
    url.set('/supplier-register');
  });

  const wait = (ms = 10) => vi.advanceTimersByTimeAsync(ms);

  async function enter(inAppBrowserURL?: string): Promise<void> {
    const report = (name: string, parameters: object) => reports.push(`${name} ${JSON.stringify(parameters)}`);
    const analytics = { trackPageView: () => undefined, trackRequestEvent: report, trackSuccessEvent: report };
    const ui = {
      whileLoading: (work: () => unknown) => work(),
      showBasicAlertWithReturnFn: ({ header, message }: Record<string, string>) => steps.push(`${header}: ${message}`),
    };
    const storage = {
      getItem: () => Promise.resolve(store.autoLoginDetails),
      // A truthy `isBroken` skips the assignment. Otherwise the key becomes a property of `store`,
      // which is where `getItem` finds 'autoLoginDetails'.
      setItem: (key: string, value: string) =>
        Promise.resolve(store.isBroken || Object.assign(store, { [key]: value })),
      removeItems: () => undefined,
    };
    // `take` gives the address once and undefined afterwards, so a second entry finds nothing new
    // unless a test replaces it.
    const arrivals = {
      url,
      take: vi.fn().mockReturnValueOnce({ inAppBrowserURL }),
      open: (url: string, _: unknown, how: string) => steps.push(`${how} ${url}`),
      // `push` returns the new length, which is at least 1, so a recorded step yields true. With
      // no page below, nothing is recorded and false sends the page to '/login'.
      back: () => Promise.resolve(app.hasPageBelow && !!steps.push('back')),
    };
    // The length from `push` is truthy, so the result is `app.isSure`, and the question is
    // recorded on the way.
    const ask = ({ message }: { message: string }) => Promise.resolve(steps.push(message) && app.isSure);
    const isOver = new Promise<void>((resolve) => (endStart = resolve));
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: StartUp, useValue: { isOver } },
        { provide: Questions, useValue: { ask } },
        { provide: InAppBrowser, useValue: { open: openWindow } },
        { provide: Device, useValue: { os: app.os } },
        pageAt('/supplier-register'),
        { provide: Arrivals, useValue: arrivals },
        { provide: StorageService, useValue: storage },
        { provide: UiHelperService, useValue: ui },
        { provide: AnalyticsService, useValue: analytics },
      ],
    });
    fixture = TestBed.createComponent(NewSupplierRegistrationPage);
    fixture.detectChanges();
    // The window opens asynchronously, and `browser` is set only then. Sending an event earlier
    // would fail.
    await wait();
  }
  const load = (url: string) => {
    // The start of loading sets the address that the page remembers, and a later account message
    // is judged by that address.
    browser.next({ type: 'loadstart', url });
    browser.next({ type: 'loadstop', url });
  };
  const say = (postMessage: object) => browser.next({ type: 'message', data: { postMessage } });

  /** Opens the page with the sign-up site. */
  async function open(): Promise<void> {
    await enter(signUp);
    load(signUp);
    // Drops the step that opened the window, so tests compare only what follows.
    steps = [];
  }

  it('hands the new account to the sign-in page, and no password to analytics', async () => {
    await open();
    // The app's start may have opened another page below the window.
    url.set('/supplier-menu/accounts');
    say(account);
    await wait();
    // The hand-off is considered before the address below the window, so '/login' opens although
    // another page is now shown there.
    expect(steps).toEqual(['root /login']);
    expect(store.autoLoginDetails).toBe(JSON.stringify(account));
    expect(reports).toContain('New_Registration_Success {"message":"mobileAutoLogin","userName":"ann%40a.example"}');
    // 'cret' ends both the encoded key and its decoded form, so either one would be found.
    expect(reports.join()).not.toContain('cret');
  });

  describe('for a signed-in user', () => {
    const question =
      'You are signed in as <b>jo@a.example</b>. Would you like to sign in as <b>ann@a.example</b> instead?';

    // `stored` is the whole store at the end, and `way` holds the steps that follow the question.
    it.each<[string, isSure: boolean | undefined, stored: object, way: string[]]>([
      ['is not used after a "No"', false, {}, []],
      ['is not used when the session ends during the question', undefined, {}, []],
      ['replaces their own after a "Yes"', true, { autoLoginDetails: JSON.stringify(account) }, ['root /login']],
    ])('another account %s', async (_, isSure, stored, way) => {
      app.isSure = isSure;
      await open();
      const profiles = TestBed.inject(LoginProfileService);
      profiles.setLoginUserProfile({ userId: 'jo@a.example' });
      // Another account is an offer, not a hand-off. The window therefore closes with an ordinary
      // 'back', and nothing is stored yet.
      say(account);
      await wait();
      // The question waits until the app has started.
      expect([steps, store]).toEqual([['back'], {}]);
      endStart();
      await vi.waitFor(() => expect(steps).toContain(question));
      // Gives the answer time to take effect, so that a "No" is seen to lead nowhere.
      await wait();
      expect([steps, store]).toEqual([['back', question, ...way], stored]);
      // Nobody stays signed in behind the sign-in page.
      expect(!profiles.getLoginUserProfile().userId).toBe(!!isSure);
    });

    it('another account needs no question once the lock has signed them out', async () => {
      await open();
      TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jo@a.example' });
      say(account);
      await wait();
      // The user is signed out after the offer was made but before the start ends, so nobody is
      // left to ask when the offer is taken up.
      TestBed.inject(LoginProfileService).setLoginUserProfile({});
      endStart();
      await vi.waitFor(() => expect(steps).toEqual(['back', 'root /login']));
      expect(store).toEqual({ autoLoginDetails: JSON.stringify(account) });
    });

    it('their own account needs no question', async () => {
      await open();
      // The capital letter and the encoded `%40` in the message show that the two addresses are
      // compared decoded and without regard to case.
      TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'Ann@a.example' });
      say(account);
      await wait();
      expect(steps).toEqual(['root /login']);
    });
  });

  it('accepts no account from another site', async () => {
    await open();
    // The window has moved on, so the same message that succeeds at the sign-up site now comes
    // from an address that does not count.
    load('https://elsewhere.example/registration/');
    say(account);
    await wait();
    expect([steps, store]).toEqual([[], {}]);
  });

  it('stays at the site when the account could not be stored', async () => {
    await open();
    // The value read back is undefined and differs from what was written, so the page withdraws
    // the hand-off and leaves the window open.
    store.isBroken = true;
    say(account);
    await wait();
    expect(steps).toEqual([]);
  });

  // An address in a message takes precedence over its text, so 'redirect_to_app' closes nothing
  // there. The sign-in address ends the visit only on Android. In the last row, `Not+%3Cnow%3E` is
  // decoded to `Not <now>` and then escaped for the alert, which appears before the window closes.
  it.each<[what: string, os: string, happens: () => void, steps: string[]]>([
    ['the site is done', 'ios', () => say({ message: 'redirect_to_app' }), ['back']],
    ['the site says something else', 'ios', () => say({ message: 'hello' }), []],
    [
      'the site shows an address outside',
      'ios',
      () => say({ url: 'https://x.example/', message: 'redirect_to_app' }),
      ['_system https://x.example/'],
    ],
    ['the dashboard opens', 'ios', () => load(`${site}/vdb/home`), ['back']],
    ['the sign-in page opens', 'android', () => load(`${site}/login?a=1`), ['back']],
    ['the sign-in page opens', 'ios', () => load(`${site}/login?a=1`), []],
    [
      'the site fails',
      'ios',
      () => load(`${signUp}mobileError?errorMessage=Not+%3Cnow%3E`),
      ['Alert: Not &#60;now&#62;', 'back'],
    ],
  ])('responds when %s on %s', async (_, os, happens, expected) => {
    // Must come before `open`, because the page works out its endings from the system once, when
    // it is created.
    app.os = os;
    await open();
    happens();
    await wait();
    expect(steps).toEqual(expected);
  });

  it.each<[from: string, url: string, hasPageBelow: boolean, steps: string[]]>([
    ['returns to the page before', '/supplier-register', true, ['back']],
    ['opens the sign-in page if there is no page before', '/supplier-register', false, ['root /login']],
    ['leaves another page open that has taken its place', '/supplier-menu/accounts', true, []],
  ])('when the user closes the site, %s', async (_, place, hasPageBelow, expected) => {
    await open();
    // Both values are read only when the window exits, so they can still change after the page has
    // opened.
    app.hasPageBelow = hasPageBelow;
    url.set(place);
    browser.next({ type: 'exit' });
    await wait();
    expect(steps).toEqual(expected);
  });

  it('goes back at once without an address', async () => {
    await enter();
    expect(steps).toEqual(['back']);
  });

  it('tells registration pages every second that they run inside the app', async () => {
    await open();
    const signal = `window.postMessage('{"isFromIAB":true}', '*')`;
    await wait(2000);
    // Ticks at 1000 and 2000 ms give two signals. The start and the end of loading both ask for a
    // timer, but the second request keeps the first one.
    expect(steps).toEqual([signal, signal]);
    browser.next({ type: 'exit' });
    await wait(2000);
    expect(steps).toEqual([signal, signal, 'back']);
  });

  it('opens only one window for a link that arrives while the page is open', async () => {
    await open();
    const link = `${signUp}goToActivateAccount?token=1`;
    // The first `take` has already used up its address, so the new link needs a fresh one. It then
    // reaches the page twice: by this arrival and by the event below.
    TestBed.inject(Arrivals).take = <T>() => ({ inAppBrowserURL: link }) as T;
    url.set('/supplier-register');
    fixture.detectChanges();
    TestBed.inject(EventsService).publish('register:goToAccountSetup', link);
    // Long enough for a leftover timer to tick. No signal appears, because the first window's
    // timer ended with it, and no 'back' either, because a replaced window does not leave the
    // page.
    await wait(1500);
    expect(steps).toEqual([`_blank ${link}`]);
  });

  it('does not report the token in a link', async () => {
    await enter(`${signUp}goToActivateAccount?token=1`);
    browser.next({ type: 'loaderror', url: `${signUp}goToActivateAccount?token=1` });
    // Both reports hold only the path, so `?token=1` is gone from each.
    expect(reports).toEqual([
      'New_Registration_IAB {"url":"/registration/goToActivateAccount"}',
      'New_Registration_Failure {"url":"/registration/goToActivateAccount"}',
    ]);
  });
});
