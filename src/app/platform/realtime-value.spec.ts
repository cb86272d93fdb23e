/*
 * Drives the real watch() through a fake event source and fake time. Subscribing opens a
 * FakeSource, which leaves itself in the static `latest`; a test then sends changes or errors
 * through it, and the emitted values gather in `told`. Since watch() opens a new source after a
 * return or a failed answer, a test has to read `latest` again to reach the current connection.
 */
import { TestBed } from '@angular/core/testing';
import { setHidden } from '../../testing/views';
import { RealtimeValue } from './realtime-value';

describe('RealtimeValue', () => {
  class FakeSource extends EventTarget {
    /**
     * watch() compares readyState with EventSource.CLOSED, which is this member once the class is
     * stubbed in. Without it no reconnection would be scheduled.
     */
    static readonly CLOSED = 2;
    static latest: FakeSource;
    readyState = 1;
    onerror?: () => void;

    constructor(readonly url: string) {
      super();
      FakeSource.latest = this;
    }
    /**
     * Tests also call this themselves, to imitate a browser that has given up on the connection.
     */
    close() {
      this.readyState = 2;
    }
    tell(type: string, path: string, data: unknown) {
      this.dispatchEvent(new MessageEvent(type, { data: JSON.stringify({ path, data }) }));
    }
  }
  let told: unknown[];
  let stop: () => void;

  beforeEach(() => {
    // Must come before subscribing, which starts the five-second timer at once.
    vi.useFakeTimers();
    vi.stubGlobal('EventSource', FakeSource);
    told = [];
    const values = TestBed.inject(RealtimeValue).watch('https://x.example');
    const subscription = values.subscribe((value) => told.push(value));
    stop = () => subscription.unsubscribe();
  });
  afterEach(() => stop());

  it('applies changes of members to the value', () => {
    const { latest: source } = FakeSource;
    expect(source.url).toBe('https://x.example/.json');
    source.tell('put', '/', { isOn: true, page: { url: 'a' } });
    source.tell('patch', '/', { isOn: false });
    // The path splits into "page" and "url", so just that member is replaced. Each change copies
    // the objects along its path, so the values already in `told` stay as they were.
    source.tell('put', '/page/url', 'b');
    source.tell('put', '/', null);
    expect(told).toEqual([
      { isOn: true, page: { url: 'a' } },
      { isOn: false, page: { url: 'a' } },
      { isOn: false, page: { url: 'b' } },
      null,
    ]);
  });

  it('emits null if there is no first answer, but keeps the last value if the connection is lost', () => {
    const { latest: source } = FakeSource;
    source.onerror!();
    source.tell('put', '/', { isOn: true });
    source.onerror!();
    expect(told).toEqual([null, { isOn: true }]);
  });

  it.each([false, true])('emits null after five seconds without an answer, even in the background: %s', (isHidden) => {
    // Hiding closes the source but leaves the timer running, because nothing has been emitted yet.
    if (isHidden) setHidden(true);
    vi.advanceTimersByTime(4999);
    expect(told).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(told).toEqual([null]);
  });

  it('connects again after a failed answer, until it is unsubscribed', () => {
    const { latest: first } = FakeSource;
    first.close();
    first.onerror!();
    // Exactly the delay before the next attempt. The null from the error already counts as a
    // value, so the second source's timer adds no other null.
    vi.advanceTimersByTime(60_000);
    const { latest: second } = FakeSource;
    expect(second).not.toBe(first);
    second.tell('put', '/', 1);
    expect(told).toEqual([null, 1]);
    stop();
    expect(second.readyState).toBe(FakeSource.CLOSED);
  });

  it('has no connection while the app is in the background', () => {
    const { latest: first } = FakeSource;
    first.tell('put', '/', 1);
    // The closed source and the error schedule an attempt in a minute, which hiding must cancel;
    // otherwise `latest` would change within the hour.
    first.close();
    first.onerror!();
    setHidden(true);
    vi.advanceTimersByTime(3_600_000);
    expect(FakeSource.latest).toBe(first);

    setHidden(false);
    const { latest: second } = FakeSource;
    second.tell('put', '/', 2);
    expect(told).toEqual([1, 2]);
    setHidden(true);
    expect(second.readyState).toBe(FakeSource.CLOSED);
  });

  it('forgets the value after five seconds without an answer when the user returns, but not on an error', () => {
    FakeSource.latest.tell('put', '/', { isOn: true });
    vi.advanceTimersByTime(5000);
    setHidden(true);
    setHidden(false);
    // A value was emitted before, so the error itself emits nothing. The null comes from the timer
    // that the return started.
    FakeSource.latest.onerror!();
    vi.advanceTimersByTime(4999);
    expect(told).toEqual([{ isOn: true }]);
    vi.advanceTimersByTime(1);
    expect(told).toEqual([{ isOn: true }, null]);
  });

  it('forgets nothing while the app is in the background', () => {
    FakeSource.latest.tell('put', '/', { isOn: true });
    // The return in the middle starts the five-second timer, and hiding again has to clear it.
    for (const isHidden of [true, false, true]) setHidden(isHidden);
    vi.advanceTimersByTime(5000);
    expect(told).toEqual([{ isOn: true }]);
  });
});
