/*
 * Runs `Loader` on fake time with a slow fake of Ionic's controller and a fake back button. Each
 * row of the table starts work at given milliseconds, advances the clock to one moment and
 * compares the messages on screen and the holds on the back key. `join` is called as soon as a
 * piece of work starts, and the function it returns runs when the work is over. The last test
 * presses the back key while the loader is open and again after it has closed.
 */
import { TestBed } from '@angular/core/testing';
import { LoadingController } from '@ionic/angular/loading-controller';
import { Platform } from '@ionic/angular/platform';
import { BackKey } from '../../../platform/back-key';
import { LoginProfileService } from '../../profile/login-profile.service';
import { wait } from '../../time/wait';
import { Loader } from './loader';

/** Like Ionic's, these loaders take 20 ms to create, 100 ms to open and 100 ms to close. */
class SlowLoader {
  static onScreen: SlowLoader[] = [];

  static async create({ message }: { message: string }): Promise<SlowLoader> {
    await wait(20);
    // Rejects after 20 ms, when `show` already holds the back key and has to release it.
    if (message === 'broken') throw new Error('No loader');
    return new SlowLoader(message);
  }

  constructor(readonly message: string) {}

  async present(): Promise<void> {
    // Counts as on screen from the start of its opening, so work that starts at 0 shows its loader
    // from 20 ms on.
    SlowLoader.onScreen.push(this);
    await wait(100);
  }
  async dismiss(): Promise<void> {
    await wait(100);
    SlowLoader.onScreen = SlowLoader.onScreen.filter((other) => other !== this);
  }
}

describe('Loader', () => {
  let loader: Loader;
  let holds: { priority: number; onPress: () => void }[];

  /** Like Ionic, runs the handler with the highest priority, and of several the latest. */
  const pressBackKey = () =>
    [...holds]
      .sort((one, other) => one.priority - other.priority)
      .at(-1)
      ?.onPress();

  /** Starts work that takes so many milliseconds. */
  const work = (message: string, duration: number) => () => void wait(duration).then(loader.join(message));
  const signOut = () => TestBed.inject(LoginProfileService).setLoginUserProfile({});

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    holds = [];
    SlowLoader.onScreen = [];
    const subscribeWithPriority = (priority: number, onPress: () => void) => {
      const hold = { priority, onPress };
      holds.push(hold);
      return { unsubscribe: () => (holds = holds.filter((other) => other !== hold)) };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: LoadingController, useValue: SlowLoader },
        { provide: Platform, useValue: { backButton: { subscribeWithPriority } } },
      ],
    });
    loader = TestBed.inject(Loader);
  });

  it.each<[name: string, steps: Record<number, () => void>, at: number, onScreen: string]>([
    ['stays as long as the work takes', { 0: work('a', 60_000) }, 59_000, 'a'],
    ['closes when the work is over', { 0: work('a', 300) }, 500, ''],
    ['closes after work that was over before it opened', { 0: work('a', 5) }, 500, ''],
    ['stays for work that joins it', { 0: work('a', 300), 200: work('b', 800) }, 900, 'a'],
    ['closes after the last piece of work', { 0: work('a', 800), 200: work('b', 100) }, 1100, ''],
    ['stays for work that follows at once', { 0: work('a', 300), 300: work('b', 500) }, 700, 'a'],
    ['opens again while the last one closes', { 0: work('a', 300), 350: work('b', 500) }, 700, 'b'],
    ['opens after one that failed', { 0: work('broken', 100), 300: work('b', 500) }, 700, 'b'],
    ['closes when the session ends', { 0: work('a', 9000), 300: signOut }, 500, ''],
    ['stays for work of the next user', { 0: work('a', 600), 300: signOut, 301: work('b', 800) }, 900, 'a'],
  ])('%s', async (_, steps, at, onScreen) => {
    // In the last row, `a` ends at 600, but the sign-out at 300 has already removed it, so its end
    // hides nothing, and `b` keeps the loader until 1101.
    for (const start in steps) setTimeout(steps[start]!, Number(start));
    // The async variant also lets promises settle between the timers, which the chain of awaits in
    // `Loader` needs to move on.
    await vi.advanceTimersByTimeAsync(at);
    expect(SlowLoader.onScreen.map(({ message }) => message).join()).toBe(onScreen);
    expect(holds).toHaveLength(onScreen ? 1 : 0);
  });

  it('keeps the back key from a page that opens below it', async () => {
    work('a', 600)();
    await vi.advanceTimersByTimeAsync(300);
    const goBack = vi.fn();
    TestBed.inject(BackKey).hold(99, goBack);
    // The loader holds the key at 99.5 and the page at 99, so the loader takes this press although
    // the page's hold is newer.
    pressBackKey();
    expect(goBack).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(600);
    pressBackKey();
    expect(goBack).toHaveBeenCalledOnce();
  });
});
