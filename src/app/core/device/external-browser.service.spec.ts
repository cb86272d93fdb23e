/*
 * Tests how opening an address coordinates a loading indicator, the system browser view and the
 * error alert over time. Fake timers drive the half-second wait, the indicator's animation and the
 * time limit, so each test can stop right before or after a step. The fakes record into `seen` and
 * `indicators`, which `beforeEach` resets together with the clock. A test changes `view` or
 * `timeOfAnimation` before it launches, then advances the clock and compares the records.
 */
import { TestBed } from '@angular/core/testing';
import { LoadingController } from '@ionic/angular/loading-controller';
import { InAppBrowser } from '../../platform/in-app-browser';
import { SystemBrowser } from '../../platform/system-browser';
import { UiHelperService } from '../ui/ui-helper.service';
import { ExternalBrowserService } from './external-browser.service';

describe('ExternalBrowserService', () => {
  const page = 'https://x.example';
  let view: { canShow: () => boolean; open: (url: string) => Promise<void> };
  let seen: string[];
  let timeOfAnimation: number;
  let indicators: number;

  /** Like Ionic's: an indicator that is dismissed before it has opened still opens. */
  const indicator = {
    present: async () => {
      await new Promise((resolve) => setTimeout(resolve, timeOfAnimation));
      indicators = 1;
    },
    // Takes effect at once, so a `present` that is still waiting sets the value back to 1
    // afterwards. That is how a dismissal that comes too early shows up in a test.
    dismiss: () => Promise.resolve((indicators = 0)),
  };

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'warn').mockReturnValue();
    seen = [];
    indicators = 0;
    timeOfAnimation = 200;
    // The service gets this very object, so a test can replace `canShow` or `open` on it after the
    // setup.
    view = { canShow: () => true, open: (url) => Promise.resolve(void seen.push(`view ${url}`)) };
    const loading = { create: () => Promise.resolve(indicator) };
    const ui = { showConfirmAlert: ({ header }: { header: string }) => seen.push(`alert ${header}`) };
    TestBed.configureTestingModule({
      providers: [
        { provide: SystemBrowser, useValue: view },
        { provide: InAppBrowser, useValue: { open: (url: string, target: string) => seen.push(`${target} ${url}`) } },
        { provide: LoadingController, useValue: loading },
        { provide: UiHelperService, useValue: ui },
      ],
    });
  });

  const launch = () => TestBed.inject(ExternalBrowserService).launchBrowser(page);

  it('shows the indicator for half a second, then opens the view', async () => {
    launch();
    // At 499 ms the indicator is up, since its animation took 200, and nothing has been handed
    // over. The next millisecond completes the wait of 500.
    await vi.advanceTimersByTimeAsync(499);
    expect([indicators, seen]).toEqual([1, []]);
    await vi.advanceTimersByTimeAsync(1);
    expect([indicators, seen]).toEqual([0, [`view ${page}`]]);
  });

  it('opens one view for a double tap, and another one later', async () => {
    launch();
    launch();
    await vi.advanceTimersByTimeAsync(500);
    expect(seen).toHaveLength(1);
    // The first launch has finished by now, so the service accepts a tap again. The double tap
    // above fell within one launch and counted once.
    launch();
    await vi.advanceTimersByTimeAsync(500);
    expect(seen).toHaveLength(2);
  });

  it("opens an address that the view can't show outside the app", async () => {
    view.canShow = () => false;
    launch();
    await vi.advanceTimersByTimeAsync(500);
    expect([indicators, seen]).toEqual([0, [`_system ${page}`]]);
  });

  it('closes the indicator, then reports that the view failed', async () => {
    view.open = () => Promise.reject(new Error());
    launch();
    // The view fails at 500 ms and the indicator closes right away, but the alert comes 100 ms
    // later. So at 599 the indicator is gone with no alert yet, and at 600 the alert is there.
    await vi.advanceTimersByTimeAsync(599);
    expect([indicators, seen]).toEqual([0, []]);
    await vi.advanceTimersByTimeAsync(1);
    expect(seen).toEqual(['alert Error!']);
  });

  it('closes an indicator that opens late', async () => {
    // The view opens at 500 ms, while the indicator still needs until 800. Dismissing it at 500
    // would leave it on the screen for good, so the dismissal has to wait for `present`.
    timeOfAnimation = 800;
    launch();
    await vi.advanceTimersByTimeAsync(801);
    expect(indicators).toBe(0);
  });

  it('closes the indicator if the phone never answers', async () => {
    view.open = () => new Promise(() => undefined);
    launch();
    // Beyond the 500 ms wait plus the limit of 10,000 ms, so the limit has surely passed.
    await vi.advanceTimersByTimeAsync(15_000);
    expect(indicators).toBe(0);
  });
});
