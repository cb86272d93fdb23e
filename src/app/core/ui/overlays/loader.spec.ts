import { TestBed } from '@angular/core/testing';
import { LoadingController } from '@ionic/angular/loading-controller';
import { Platform } from '@ionic/angular/platform';
import { LoginProfileService } from '../../profile/login-profile.service';
import { wait } from '../../time/wait';
import { Loader } from './loader';

/** Like Ionic's, they take their time: 20 ms to be made, 100 ms to come on screen and 100 ms to leave it. */
class SlowLoader {
  static onScreen: SlowLoader[] = [];

  static async create({ message }: { message: string }): Promise<SlowLoader> {
    await wait(20);
    if (message === 'broken') throw new Error('No loader');
    return new SlowLoader(message);
  }

  constructor(readonly message: string) {}

  async present(): Promise<void> {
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
  let held: number;

  /** Work that takes so long, begun now. */
  const work = (message: string, duration: number) => () => void wait(duration).then(loader.join(message));
  const signOut = () => TestBed.inject(LoginProfileService).setLoginUserProfile({});

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    held = 0;
    SlowLoader.onScreen = [];
    const subscribeWithPriority = () => (held++, { unsubscribe: () => held-- });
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
    ['closes with it', { 0: work('a', 300) }, 500, ''],
    ['closes after work that was over before it came', { 0: work('a', 5) }, 500, ''],
    ['stays for the work that has joined it', { 0: work('a', 300), 200: work('b', 800) }, 900, 'a'],
    ['closes after the last of them', { 0: work('a', 800), 200: work('b', 100) }, 1100, ''],
    ['goes on for what follows at once', { 0: work('a', 300), 300: work('b', 500) }, 700, 'a'],
    ['comes again while the last one leaves', { 0: work('a', 300), 350: work('b', 500) }, 700, 'b'],
    ['comes after one that failed', { 0: work('broken', 100), 300: work('b', 500) }, 700, 'b'],
    ['goes with the session', { 0: work('a', 9000), 300: signOut }, 500, ''],
    [
      'serves the next user as long as they need it',
      { 0: work('a', 600), 300: signOut, 301: work('b', 800) },
      900,
      'a',
    ],
  ])('%s', async (_, steps, at, onScreen) => {
    for (const start in steps) setTimeout(steps[start]!, Number(start));
    await vi.advanceTimersByTimeAsync(at);
    expect(SlowLoader.onScreen.map(({ message }) => message).join()).toBe(onScreen);
    expect(held).toBe(onScreen ? 1 : 0);
  });
});
