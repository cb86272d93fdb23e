/*
 * Plays overlapping requests and closings against `Loader`, using an imitation of Ionic's loaders
 * that take fixed times to appear and vanish. Each scenario is a table row that maps milliseconds
 * to actions. A fake clock runs them, and then the loaders left on screen, the closing callbacks
 * and the state of `Loader` are compared. The list of loaders on screen is static, so it is reset
 * before each test.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { LoadingController } from '@ionic/angular/loading-controller';
import { Loader, LoaderOptions } from './loader';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Like Ionic's, they take their time: 20 ms to be made, 100 ms to come on screen and 100 ms to leave it. */
class SlowLoader {
  static onScreen: SlowLoader[] = [];

  static async create({ message, duration }: { message: string; duration: number }): Promise<SlowLoader> {
    await pause(20);
    if (message === 'broken') throw new Error('No loader');
    return new SlowLoader(message, duration);
  }
  static getTop(): Promise<SlowLoader | undefined> {
    return Promise.resolve(SlowLoader.onScreen.at(-1));
  }

  private arrival?: Promise<unknown>;
  /**
   * Declared before `gone`, whose initialiser assigns it; a field declared afterwards could be
   * reset to undefined.
   */
  private tellGone!: () => void;
  private readonly gone = new Promise<void>((resolve) => (this.tellGone = resolve));

  constructor(
    readonly message: string,
    private readonly duration: number,
  ) {}

  async present(): Promise<void> {
    SlowLoader.onScreen.push(this);
    // The promise is stored at once, so that a `dismiss` during the arrival waits for its end: a
    // loader made at 20 ms and hidden at 60 ms has arrived at 120 ms and is gone at 220 ms.
    await (this.arrival = pause(100));
    setTimeout(() => void this.dismiss(), this.duration);
  }
  async dismiss(): Promise<void> {
    await this.arrival;
    await pause(100);
    SlowLoader.onScreen = SlowLoader.onScreen.filter((other) => other !== this);
    // `Loader` may dismiss the same loader twice, but a promise resolves once, so the closing
    // callback runs once.
    this.tellGone();
  }
  onDidDismiss(): Promise<void> {
    return this.gone;
  }
}

describe('Loader', () => {
  let loader: Loader;
  let closed: string[];

  const ask = (message: string, options?: LoaderOptions) => () =>
    void loader.show({ message, ...options }, () => closed.push(message));
  const hide = () => void loader.hide();
  const hideLater = () => loader.hideLater(50);
  const changePage = () => void TestBed.inject(Router).navigateByUrl('/next');
  // Opens a loader that `Loader` doesn't know of. Its duration exceeds the 1000 ms of a scenario,
  // so within one only `hide` can close it.
  const someoneElse = () => void SlowLoader.create({ message: 'x', duration: 9999 }).then((x) => x.present());

  beforeEach(() => {
    vi.useFakeTimers();
    closed = [];
    SlowLoader.onScreen = [];
    const router = provideRouter([{ path: 'next', children: [] }]);
    TestBed.configureTestingModule({ providers: [router, { provide: LoadingController, useValue: SlowLoader }] });
    loader = TestBed.inject(Loader);
  });

  type Steps = Record<number, () => void>;

  // In 'closes when hidden after that', asking for b at 310 ms cancels the closing planned for 350
  // ms and dismisses a at once. So b survives 350 ms; the second `hideLater` dismisses it at 650
  // ms, and it is gone at 750 ms.
  it.each<[name: string, steps: Steps, onScreen: string[], closed: string[]]>([
    ['closes when hidden', { 0: ask('a'), 300: hide }, [], ['a']],
    ['closes when hidden before it is made', { 0: ask('a'), 10: hide }, [], ['a']],
    ['closes when hidden while it comes on screen', { 0: ask('a'), 60: hide }, [], ['a']],
    ['closes when another stands above it', { 0: ask('a'), 200: someoneElse, 400: hide }, ['x'], ['a']],
    ['closes one that somebody else opened', { 0: someoneElse, 300: hide }, [], []],
    ['ignores who asks while it is open', { 0: ask('a'), 300: ask('b') }, ['a'], []],
    ['outlives the last one, still leaving', { 0: ask('a'), 300: hide, 310: ask('b') }, ['b'], ['a']],
    ['outlives the last one, hidden before it was made', { 0: ask('a'), 5: hide, 10: ask('b') }, ['b'], ['a']],
    ['outlives the last one, about to leave', { 0: ask('a'), 300: hideLater, 310: ask('b') }, ['b'], ['a']],
    ['closes when hidden after that', { 0: ask('a'), 300: hideLater, 310: ask('b'), 600: hideLater }, [], ['a', 'b']],
    ['comes after one that failed', { 0: ask('broken'), 300: ask('b') }, ['b'], []],
    ['keeps its own duration', { 0: ask('a', { duration: 400 }) }, [], ['a']],
    ['stays on a page change', { 0: ask('a'), 300: changePage }, ['a'], []],
    ['closes on one if told so', { 0: ask('a', { dismissOnPageChange: true }), 300: changePage }, [], ['a']],
  ])('%s', async (_, steps, onScreen, gone) => {
    for (const at in steps) setTimeout(steps[at]!, Number(at));
    await vi.advanceTimersByTimeAsync(1000);

    expect(SlowLoader.onScreen.map(({ message }) => message)).toEqual(onScreen);
    expect(closed).toEqual(gone);
    const own = onScreen.filter((message) => message !== 'x');
    expect([loader.isLoaderOpen, loader.loading?.message]).toEqual([own.length > 0, own[0]]);
  });

  it('closes by itself after 30 seconds', async () => {
    ask('a')();
    // The duration counts from the end of the arrival: 20 + 100 + 30,000 ms, and 100 more to
    // leave, make 30,220 ms.
    await vi.advanceTimersByTimeAsync(30_000);
    expect(closed).toEqual([]);
    await vi.advanceTimersByTimeAsync(1000);
    expect(closed).toEqual(['a']);
    expect(loader.isLoaderOpen).toBe(false);
  });
});
