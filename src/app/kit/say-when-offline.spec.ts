/*
 * Runs `sayWhenOffline` in a small page on fake timers, with a `type` signal in place of the
 * phone's network. Both the callback and the fake alert write to `told`, so the list shows how
 * often and in which order they ran. `turn` changes the network and `wait` moves the clock.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { Network } from '../platform/network';
import { sayWhenOffline } from './say-when-offline';

let told: string[];

@Component({ selector: 'app-watching', template: '' })
class WatchingPage {
  readonly stop = sayWhenOffline(() => told.push('lost'));
}

describe('sayWhenOffline', () => {
  const type = signal('wifi');
  let page: { destroy(): void; componentInstance: WatchingPage };

  beforeEach(() => {
    vi.useFakeTimers();
    told = [];
    type.set('wifi');
    const ui = { showBasicAlertWithReturnFn: ({ header }: { header: string }) => told.push(header) };
    TestBed.configureTestingModule({
      providers: [
        { provide: Network, useValue: { type } },
        { provide: UiHelperService, useValue: ui },
      ],
    });
    page = TestBed.createComponent(WatchingPage);
    // Lets `toObservable` emit "wifi" first. Without it, "none" would be the first value, and
    // `pairwise` would have no pair to pass on.
    TestBed.tick();
  });

  const turn = (now: string) => {
    type.set(now);
    // The signal's observable emits during a tick, so two changes without one between them would
    // count as one.
    TestBed.tick();
  };
  const wait = (ms: number) => vi.advanceTimersByTime(ms);
  const message = ['lost', 'No Internet Connection'];

  it('shows the message once, a second after the connection is lost', () => {
    turn('none');
    wait(999);
    expect(told).toEqual([]);
    wait(1);
    expect(told).toEqual(message);
    turn('wifi');
    turn('none');
    wait(1000);
    expect(told).toEqual(message);
  });

  it('ignores a change of networks, and reports the next loss', () => {
    turn('none');
    wait(300);
    // When the delay ends 700 ms later, `type` is "cellular", so the loss is dropped before
    // `take(1)` and a later one can still be told.
    turn('cellular');
    wait(1000);
    expect(told).toEqual([]);
    turn('none');
    wait(1000);
    expect(told).toEqual(message);
  });

  describe.each([
    ['its page', () => page.destroy()],
    ['the returned function', () => page.componentInstance.stop()],
  ])('ended by %s', (_, end) => {
    it('still reports a loss just before', () => {
      turn('none');
      // The loss has already passed `takeUntil` and waits in `delay`, which still delivers it
      // after the end.
      end();
      wait(1000);
      expect(told).toEqual(message);
    });

    it('ignores a loss afterwards', () => {
      end();
      turn('none');
      wait(1000);
      expect(told).toEqual([]);
    });
  });
});
