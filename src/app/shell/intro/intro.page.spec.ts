/*
 * Tests the intro page with its real storage and profile services, and with stubs for the loader,
 * navigation, analytics and push registration. The loader and navigation stubs write to one shared
 * list of steps, so a test can check their order as well as their content. The test DOM does no
 * layout, so helpers give the carousel a width and turn scroll requests into scroll positions and
 * events. Tests of leaving the page use fake timers to step through its one-second wait.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PushRegistrationService } from '../../session/push-registration.service';
import { IntroPage } from './intro.page';

/**
 * A paid representative, the base for most cases. Cases that need an unpaid one spread this object
 * and override the flag.
 */
const jordan: Partial<UserProfile> = { userId: 'jordan', actorType: 'VREP', paidUser: true };

describe('the intro', () => {
  let fixture: ComponentFixture<IntroPage>;
  let storage: StorageService;
  let steps: string[];

  beforeEach(async () => {
    steps = [];
    // Runs the work for real and records when the loader appears and goes. If the work threw, 'no
    // loader' would be missing from the steps.
    const ui: Partial<UiHelperService> = {
      whileLoading: async (work, message = 'Loading...') => {
        steps.push(message);
        const result = await work();
        steps.push('no loader');
        return result;
      },
    };
    // The push returns the new length of the list, which is at least 1, so the promise resolves to
    // true. The recorded step looks like 'root /login'.
    const open = (url: string, _: unknown, how: string) => Promise.resolve(steps.push(`${how} ${url}`) > 0);
    const nothing = () => undefined;
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        provideRouter([]),
        { provide: UiHelperService, useValue: ui },
        { provide: Arrivals, useValue: { open, url: () => '/' } },
        { provide: AnalyticsService, useValue: { trackPageView: nothing, trackSuccessEvent: nothing } },
        { provide: PushRegistrationService, useValue: { deleteDevieToken: () => Promise.resolve() } },
      ],
    });
    storage = TestBed.inject(StorageService);
    // The storage must be ready before a test uses fake timers.
    await storage.readyStorage();
  });

  const page = () => fixture.nativeElement as HTMLElement;
  // Matches the start of the aria-label, or of the trimmed text if there is no label. It gives
  // undefined when nothing matches, which lets the next helper filter by it.
  const button = (name: string) =>
    [...page().querySelectorAll<HTMLElement>('ion-button, button')].find((button) =>
      (button.getAttribute('aria-label') ?? button.textContent.trim()).startsWith(name),
    );
  const buttons = () => ['Previous', 'Next', 'Skip Intro', 'Get Started'].filter(button);
  // Slides out of view are expected to be inert. Joining the titles of the rest makes a test fail
  // if two slides are active at once.
  const shown = () =>
    [...page().querySelectorAll('section')]
      .filter(({ inert }) => !inert)
      .map((slide) => slide.querySelector('h1')!.textContent)
      .join();

  /** Opens the page, and does the scrolling that the browser would do. */
  function show(profile: Partial<UserProfile>): void {
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
    fixture = TestBed.createComponent(IntroPage);
    fixture.detectChanges();
    const carousel = page().querySelector('.carousel')!;
    // Without a layout the width would be 0, and the page would divide by it to find its position.
    // At 390, slide 3 starts at 1170.
    Object.defineProperty(carousel, 'clientWidth', { value: 390 });
    // Stands in for the browser's scrolling and jumps straight to the target, so positions between
    // slides need a direct call to the scroll helper.
    carousel.scrollTo = (to) => scroll((to as ScrollToOptions).left!);
  }
  function scroll(left: number): void {
    const carousel = page().querySelector('.carousel')!;
    carousel.scrollLeft = left;
    carousel.dispatchEvent(new Event('scroll'));
    fixture.detectChanges();
  }

  // The last profile has no actor type and still gets the two staff slides.
  it.each([
    [jordan, 4, 'Sentrova Credentialing'],
    [{ userId: 'sam', actorType: 'BUYR' } as const, 2, 'Rep Search'],
    [{ userId: 'x' }, 2, 'Rep Search'],
  ])('shows the right slides to %o', (profile, count, first) => {
    show(profile);
    expect(page().querySelectorAll('section')).toHaveLength(count);
    expect(shown()).toBe(first);
  });

  it('offers the right buttons on each slide', () => {
    show(jordan);
    expect(buttons()).toEqual(['Next', 'Skip Intro']);
    button('Next')!.click();
    expect(shown()).toMatch(/^PINs/);
    expect(buttons()).toEqual(['Previous', 'Next', 'Skip Intro']);
    // Index 3 is the fourth and last slide, where Get Started replaces both Next and Skip Intro.
    scroll(3 * 390);
    expect(shown()).toBe('Notifications');
    expect(buttons()).toEqual(['Previous', 'Get Started']);
    expect(page().querySelector('[role=status]')?.textContent).toContain('Page 4 of 4');
    button('Previous')!.click();
    expect(shown()).toBe('Location Services');
  });

  it('skips no slide after a second tap', () => {
    show(jordan);
    // 250 / 390 is about 0.64, so the carousel is still on its way from slide 0 to slide 1. Next
    // must finish that move and not go on to slide 2.
    scroll(250);
    button('Next')!.click();
    expect(shown()).toMatch(/^PINs/);
    // 520 / 390 is about 1.33, on the way back from slide 2 to slide 1, so Previous must also lead
    // to slide 1.
    scroll(520);
    button('Previous')!.click();
    expect(shown()).toMatch(/^PINs/);
  });

  // The second value is the stored sign-up flag, where null means that nothing is stored. The last
  // case has no actor type and checks the page's fallback route.
  it.each<[Partial<UserProfile>, boolean | null, string]>([
    [jordan, null, '/supplier-menu/accounts'],
    [jordan, true, '/supplier-menu/add-account'],
    [{ ...jordan, paidUser: false }, false, '/unpaid-supplier-welcome-page'],
    [{ ...jordan, paidUser: false }, true, '/unpaid-supplier-menu/registration'],
    [{ userId: 'x' }, null, '/provider-menu/badging-history'],
  ])('takes %o, from the sign-up: %s, to %s, only once', async (profile, fromSignUp, url) => {
    if (fromSignUp !== null) await storage.setItem('isFromRegUI_IAB', fromSignUp);
    vi.useFakeTimers();
    show(profile);
    button('Skip Intro')!.click();
    // The second tap comes while the first is still waiting, and must add neither a loader nor a
    // navigation to the steps.
    button('Skip Intro')!.click();
    // 900 ms is short of the page's wait of 1000 ms, so the loader must still be there. The next
    // 200 ms take the clock past it.
    await vi.advanceTimersByTimeAsync(900);
    expect(steps).toEqual(['Loading...']);
    await vi.advanceTimersByTimeAsync(200);
    expect(steps).toEqual(['Loading...', 'no loader', `root ${url}`]);
    // The expected value is null if no flag was stored, and false for both true and false: a used
    // flag is switched off, but a missing one is not created.
    expect(await storage.getItem('isFromRegUI_IAB')).toBe(fromSignUp && false);
  });

  it('opens no page if the session has ended meanwhile', async () => {
    vi.useFakeTimers();
    show(jordan);
    button('Skip Intro')!.click();
    // Ends the session during the wait. The loader must still go away, but no route may follow it.
    TestBed.inject(LoginProfileService).endSession();
    await vi.advanceTimersByTimeAsync(1100);
    expect(steps).toEqual(['Loading...', 'no loader']);
  });

  it('counts as seen as soon as it opens, unless the user signs out on it', async () => {
    vi.useFakeTimers();
    show(jordan);
    // Nothing has been tapped yet, so this mark comes from opening the page alone.
    expect(await storage.getItem('user_loginIntro')).toEqual({ skipIntro: true });
    button('Sign Out')!.click();
    await vi.advanceTimersByTimeAsync(1000);
    expect(await storage.getItem('user_loginIntro')).toBeNull();
    expect(await storage.getItem('user_loginIntroStatus')).toEqual({ introDone: false });
    // Only the last step is checked, as the sign-out may record others before it.
    expect(steps.at(-1)).toBe('root /login');
  });
});
