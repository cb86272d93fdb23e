/*
 * Checks when the covers over the app open and close, and what is published and reported
 * meanwhile. Fakes record the open covers, the busy events and the measured durations in three
 * lists, which the tests compare after a sequence of calls.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../analytics/analytics.service';
import { EventsService } from '../events/events.service';
import { LoginStateLoadingService } from './login-state-loading.service';
import { Modals } from './overlays/modals';

describe('LoginStateLoadingService', () => {
  let covers: LoginStateLoadingService;
  let open: string[];
  let isBusy: boolean[];
  let durations: number[];

  beforeEach(() => {
    open = [];
    isBusy = [];
    durations = [];
    const openBlockingModal = (_: unknown, inputs: object) => {
      // Names a cover by its input: the message code, or the address of the maintenance page.
      // `close` takes it off the list synchronously, so the tests needn't wait.
      const cover = Object.values(inputs).join();
      open.push(cover);
      return { close: () => Promise.resolve((open = open.filter((other) => other !== cover))) };
    };
    const trackRequestEvent = (_: string, event: { averageDuration: number }) => durations.push(event.averageDuration);
    TestBed.configureTestingModule({
      providers: [
        { provide: Modals, useValue: { openBlockingModal } },
        { provide: AnalyticsService, useValue: { trackRequestEvent } },
      ],
    });
    TestBed.inject(EventsService).subscribe('user:isFetchingUserProfileData', (busy) => isBusy.push(!!busy));
    covers = TestBed.inject(LoginStateLoadingService);
  });

  it('covers the app once while the profile loads, and reports how long that took', () => {
    vi.useFakeTimers();
    covers.hideLoginStateLoading();
    expect(isBusy).toEqual([]);
    covers.showLoginStateLoading();
    vi.advanceTimersByTime(1000);
    covers.showLoginStateLoading();
    expect(open).toEqual(['USER_PROFILE_LOADING']);
    vi.advanceTimersByTime(1500);
    covers.hideLoginStateLoading();
    covers.hideLoginStateLoading();
    // The second `showLoginStateLoading` doesn't restart the measurement: 1000 + 1500 ms give 2.5.
    // The second `hideLoginStateLoading` publishes false again, but reports no second duration.
    expect([open, isBusy, durations]).toEqual([[], [true, false, false], [2.5]]);
  });

  it('keeps the first maintenance page open, and the app busy under it', () => {
    covers.showLoginStateLoading();
    covers.showMaintenancePopup({ maintenanceUrl: 'https://x.example/1' });
    covers.showMaintenancePopup({ maintenanceUrl: 'https://x.example/2' });
    covers.hideLoginStateLoading();
    expect([open, isBusy.at(-1)]).toEqual([['https://x.example/1'], true]);
    covers.hideMaintenancePopup();
    expect([open, isBusy.at(-1)]).toEqual([[], false]);
  });

  it('covers the login page again after every unlock', () => {
    // The second round shows that hiding forgets the cover; otherwise `showTouchIdLoading` would
    // keep the closed one and open nothing.
    for (let unlocks = 0; unlocks < 2; unlocks++) {
      covers.showTouchIdLoading();
      covers.showTouchIdLoading();
      expect(open).toEqual(['TOUCH_ID_LOADING']);
      covers.hideTouchIdLoading();
      expect(open).toEqual([]);
    }
  });
});
