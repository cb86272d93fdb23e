/*
 * Plays the browser for BackgroundPosition: a stubbed geolocation keeps the callbacks that the
 * plugin hands it, and a test calls them with a position or an error. What the service then emits,
 * fixes and refusals alike, lands in `told` in order of arrival. The last test counts geofences
 * instead.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { BackgroundGeolocation } from '@capgo/background-geolocation';
import { BackgroundPosition } from './background-position';
import { Device } from './device';

describe('BackgroundPosition', () => {
  const told: unknown[] = [];
  let position: BackgroundPosition;
  /** The position watches requested from the browser, each with its success and error callbacks. */
  const watches: [PositionCallback, PositionErrorCallback][] = [];

  beforeEach(async () => {
    told.length = watches.length = 0;
    // jsdom has no geolocation.
    const geolocation = { watchPosition: (...watch: (typeof watches)[0]) => watches.push(watch), clearWatch: vi.fn() };
    vi.stubGlobal('navigator', { geolocation, permissions: { query: () => Promise.resolve({ state: 'granted' }) } });
    // The plugin outlives a test, whereas TestBed makes a new BackgroundPosition, so a watch left
    // by the former test has to end here.
    await BackgroundGeolocation.stop();
    position = TestBed.inject(BackgroundPosition);
    position.fixes.subscribe((fix) => told.push(fix));
    position.refusals.subscribe(() => told.push('refused'));
  });

  const at = (latitude: number) => ({ coords: { latitude, longitude: -74 } }) as GeolocationPosition;
  const move = (latitude: number) => watches.at(-1)?.[0](at(latitude));
  const fail = (code: unknown) => watches.at(-1)?.[1]({ code, message: '' } as GeolocationPositionError);

  it('emits every position once, however often it is started', async () => {
    // The first call sets `isRunning` before it waits for anything, so the second one returns at
    // once.
    await Promise.all([position.start(), position.start()]);
    move(40);
    await position.start();
    move(41);
    expect(told).toEqual([
      { latitude: 40, longitude: -74 },
      { latitude: 41, longitude: -74 },
    ]);
    expect(watches).toHaveLength(1);
    expect(await position.status()).toEqual({ isRunning: true, locationServicesEnabled: true });
  });

  it.each([1, 'NOT_AUTHORIZED'])('reports error %j as a refusal, and can start again after it', async (code) => {
    await position.start();
    // An error without a location sets `isRunning` to false; otherwise the next start() would
    // return at its first line.
    fail(code);
    expect(await position.status()).toMatchObject({ isRunning: false });
    await position.start();
    move(40);
    expect(told).toEqual(['refused', { latitude: 40, longitude: -74 }]);
    expect(watches).toHaveLength(2);
  });

  it('reports nothing after it was stopped, and can start again for the next user', async () => {
    // Not awaited, so that stop() raises `stops` from 0 to 1 while start() still loads the plugin.
    // start() then finds its 0 outdated and returns before it requests a watch.
    const interrupted = position.start();
    await position.stop();
    await interrupted;
    expect(watches).toEqual([]);

    await position.start();
    const [former] = watches;
    await position.stop();
    // This watch began with `stops` at 1, which is 2 by now, so its position is dropped.
    former![0](at(40));
    expect(await position.status()).toMatchObject({ isRunning: false });
    await position.start();
    // The outdated callback must not call stop() while a new watch runs, or 42 would be lost.
    former![0](at(41));
    move(42);
    expect(told).toEqual([{ latitude: 42, longitude: -74 }]);
  });

  it('stops a watch that begins late, because the phone had to ask the user first', async () => {
    await position.start();
    await position.stop();
    // As if the phone had only now begun the first watch.
    await BackgroundGeolocation.start({}, () => undefined);
    // Forgets the calls made by earlier stops, so that the count covers just the late watch.
    const clearWatch = vi.spyOn(navigator.geolocation, 'clearWatch').mockClear();
    watches[0]![0](at(40));
    await vi.waitFor(() => expect(clearWatch).toHaveBeenCalledOnce());
  });

  it('logs any other failure', async () => {
    const log = vi.spyOn(console, 'warn').mockReturnValue();
    await position.start();
    // 3 is a browser's code for a timeout. It isn't in REFUSED, so it ends up as a warning.
    fail(3);
    expect(told).toEqual([]);
    expect(log).toHaveBeenCalledOnce();
  });

  it.each([
    ['ios', 20],
    ['android', 0],
  ] as const)('on %s, lets the phone wake the app at %i places', async (os, count) => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: { os } }] });
    // The circle with radius 0 is filtered out, and the other 24 are cut to 20.
    const places = Array.from({ length: 25 }, (_, index) => ({ latitude: index, longitude: -74, radius: index }));
    await TestBed.inject(BackgroundPosition).wakeAt(places);
    expect((await BackgroundGeolocation.getMonitoredGeofences()).regions).toHaveLength(count);
    // On Android wakeAt() returns before it removes former circles, so 20 left over from the
    // iPhone's case would be counted there.
    await BackgroundGeolocation.removeAllGeofences();
  });
});
