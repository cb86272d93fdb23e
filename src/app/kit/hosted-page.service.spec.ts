/*
 * Runs the service against a fake window and fake timers, once for each platform's way of
 * reporting an exit. The window, the loader, the alert and the opener's callbacks all write to
 * `steps`, so that a test can compare the order across them. Each test starts with page "a" opened
 * but still hidden behind the loader, and `seen` empties the log between its phases.
 */
import { TestBed } from '@angular/core/testing';
import { filter, Subject } from 'rxjs';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { InAppBrowser } from '../platform/in-app-browser';
import { HostedPageOpener, HostedPageService } from './hosted-page.service';

/** Everything that happened, in order. */
let steps: string[];

/** Like a phone's window. An iPhone reports no exit for a window that was never shown. */
class FakeWindow {
  private readonly events = new Subject<{ type: string; url: string }>();

  constructor(
    private readonly name: string,
    private canExit: boolean,
  ) {
    steps.push(`window ${name}`);
  }
  on(type: string) {
    return this.events.pipe(filter((event) => event.type === type));
  }
  /**
   * `details` can replace the address, as for a redirect: `tell('loadstop', { url: 'b' })` comes
   * from window "a" but reports "b".
   */
  tell(type: string, details: object = {}) {
    this.events.next({ type, url: this.name, ...details });
  }
  show() {
    this.canExit = true;
    steps.push(`show ${this.name}`);
  }
  close() {
    steps.push(`close ${this.name}`);
    // The exit comes later than the call, but within the 1000 ms that the service waits before it
    // opens the next window.
    if (this.canExit) setTimeout(() => this.tell('exit'), 300);
  }
}

describe.each(['ios', 'android'])('HostedPageService on %s', (os) => {
  let pages: HostedPageService;
  let browser: FakeWindow;

  const opener: HostedPageOpener = {
    endings: ['paid', 'failed'],
    onEnding: (ending, url) => steps.push(`${ending} at ${url}`),
    loadOnStartCallBack: ({ url }) => steps.push(`start ${url}`),
    loadOnErrorCallBack: ({ code }) => steps.push(`error ${code}`),
    onMessage: ({ message }) => steps.push(`message ${String(message)}`),
    loadOnExitCallBack: (isReplaced) => steps.push(isReplaced ? 'replaced' : 'exit'),
  };
  const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  /** The steps since the last call. */
  const seen = () => steps.splice(0);

  beforeEach(async () => {
    vi.useFakeTimers();
    steps = [];
    const ui = {
      // "no loader" is logged only after the awaited promise has settled, so it follows steps that
      // the service takes synchronously after uncovering the app, such as "show a".
      whileLoading: async (work: () => Promise<unknown>) => {
        steps.push('loader');
        const result = await work();
        steps.push('no loader');
        return result;
      },
      showBasicAlertWithReturnFn: ({ header }: { header: string }) => steps.push(`alert ${header}`),
    };
    TestBed.configureTestingModule({
      providers: [
        {
          provide: InAppBrowser,
          useValue: { open: (url: string) => (browser = new FakeWindow(url, os === 'android')) },
        },
        { provide: UiHelperService, useValue: ui },
      ],
    });
    pages = TestBed.inject(HostedPageService);
    expect(await pages.open('a', opener)).toBe(true);
    expect(seen()).toEqual(['loader', 'window a']);
  });

  it('shows the window once the page has loaded, and not again for the next page', async () => {
    browser.tell('loadstart');
    browser.tell('loadstop');
    browser.tell('loadstop', { url: 'b' });
    await wait(0);
    expect(seen()).toEqual(['start a', 'show a', 'no loader']);
  });

  it('shows a page that loads too long, so that the user can close it', async () => {
    await wait(30_000);
    expect(seen()).toEqual(['show a', 'no loader']);
  });

  it('closes at the first ending, and then reports only the exit', async () => {
    browser.tell('loadstop');
    await wait(0);
    seen();
    // This address contains both endings. "paid" wins because it comes first in `endings`,
    // although "failed" comes first in the address.
    browser.tell('loadstart', { url: 'failed=0&paid' });
    browser.tell('loadstart', { url: 'paid' });
    browser.tell('loadstop');
    browser.tell('loaderror');
    browser.tell('message', { data: { postMessage: { message: 'late' } } });
    await wait(1000);
    expect(seen()).toEqual(['close a', 'paid at failed=0&paid', 'exit']);
  });

  it("never shows a page that can't be loaded", async () => {
    browser.tell('loaderror', { code: -2 });
    browser.tell('loadstop');
    // Goes past the 30 seconds after which a hidden page would be shown. On Android it also covers
    // the window's own exit after 300 ms, which must not be reported a second time.
    await wait(60_000);
    expect(seen()).toEqual(['close a', 'alert Blocked', 'error -2', 'no loader', 'exit']);
  });

  it("shows the opener's own message if a page can't be loaded", async () => {
    void pages.open('b', { failure: { header: 'common.alert', message: '' } });
    // Page "b" gets its window only after the wait of 1000 ms. Until then, `browser` is still the
    // window of "a".
    await wait(1000);
    browser.tell('loaderror');
    expect(seen()).toContain('alert Alert');
  });

  it('passes on messages from the page', () => {
    // Only the last value has an object in `postMessage`. The others must be ignored without an
    // error.
    for (const data of [null, 'text', {}, { postMessage: null }, { postMessage: { message: 'hello' } }]) {
      browser.tell('message', { data });
    }
    expect(seen()).toEqual(['message hello']);
  });

  it('opens the next page once the last window has closed', async () => {
    browser.tell('loadstop');
    await wait(0);
    seen();
    // "c" replaces "b" while "b" still waits for "a" to close. So "b" never gets a window and
    // resolves with false. Its exit is reported at once, and that of "a" after 300 ms.
    const opened = Promise.all([pages.open('b', opener), pages.open('c', opener)]);
    await wait(900);
    expect(seen()).toEqual(['loader', 'close a', 'loader', 'no loader', 'replaced', 'replaced']);
    await wait(100);
    expect(await opened).toEqual([false, true]);
    expect(seen()).toEqual(['window c']);
  });

  it('opens no window for a page that is closed while it waits', async () => {
    void pages.open('b', opener);
    seen();
    // Ends "b", which has no window yet. "a" was replaced by "b", but nothing has replaced "b",
    // hence "replaced" and then "exit".
    pages.close();
    await wait(60_000);
    expect(seen()).toEqual(['no loader', 'no loader', 'replaced', 'exit']);
  });
});
