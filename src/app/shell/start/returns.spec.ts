/*
 * Plays pauses and returns to the app and checks which steps run, in which order, for
 * representatives and hospital staff. The fakes write step names, opened URLs and other calls to
 * one shared list, while the profile and event services do their real work. A test calls start(),
 * then changes the shared variables to describe the situation, then calls comeBack(), which
 * empties the list and returns what one return has added. The fakes read the variables when they
 * are called, so a change after start() still takes effect.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AccountsProvider } from '../../badging/accounts-provider';
import { NotificationProvider } from '../../badging/notifications/notification-provider';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { AppLife } from '../../platform/app-life';
import { Device } from '../../platform/device';
import { PaidUserRefreshService } from '../../session/paid-user-refresh.service';
import { PushRegistrationService } from '../../session/push-registration.service';
import { StepEnd } from '../../session/step-end';
import { SessionFlow, SessionRun, SessionStep } from '../session-flow';
import { RefreshSteps } from './refresh-steps';
import { Returns } from './returns';

describe('coming back to the app', () => {
  let paused: Subject<void>;
  let resumed: Subject<void>;
  // One object serves all tests, unlike the subjects, which start() replaces. That is why start()
  // has to reset its flag.
  const covers = { isBusy: false };
  let steps: unknown[];
  let isConnected: boolean;
  let isUnpaidFlow: boolean | null;
  let page: string;
  let isModalOpen: boolean;
  let isAsked: boolean;
  let isMoving: boolean;
  let hasStayed: boolean;
  let paidOnTheWeb: boolean;
  let walkEnd: StepEnd;

  // Makes a step that records its name when it runs, not when it is put into the walk.
  const step =
    (name: string): SessionStep =>
    () => {
      steps.push(name);
      return Promise.resolve('next');
    };
  const named = (...names: string[]) => Object.fromEntries(names.map((name) => [name, step(name)]));

  // Resets the situation to its defaults, so changes made before this call are lost. By default,
  // the user is a representative who has paid, is online and has a help page open.
  function start(os: Device['os'], profile: Partial<UserProfile> = { userId: 'j', actorType: 'VREP', paidUser: true }) {
    vi.useFakeTimers();
    paused = new Subject();
    resumed = new Subject();
    steps = [];
    isConnected = true;
    isUnpaidFlow = null;
    page = '/provider-menu/help';
    isModalOpen = false;
    isAsked = false;
    isMoving = false;
    hasStayed = true;
    paidOnTheWeb = false;
    walkEnd = 'stop';
    covers.isBusy = false;
    // Runs the whole list whatever the steps return, and ends with walkEnd. The tests thus see the
    // full order, and the default 'stop' keeps the accounts from being reloaded.
    const walk = async (run: SessionRun, list: SessionStep[]) => {
      for (const step of list) await step(run);
      return walkEnd;
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: AppLife, useValue: { paused, resumed } },
        { provide: Device, useValue: { os } },
        {
          provide: SessionFlow,
          useValue: { walk, ...named('terms', 'supervisor', 'systemMessage', 'backgroundCheck', 'intro', 'land') },
        },
        {
          provide: RefreshSteps,
          useValue: {
            ...named('version', 'company', 'checkpoint'),
            // Puts the payment into the profile while this step runs, as a refresh would. The
            // steps before it still see an unpaid user, and the reminder after it sees a paid one.
            profile: (run: SessionRun) => {
              const profiles = TestBed.inject(LoginProfileService);
              if (paidOnTheWeb) profiles.setLoginUserProfile({ ...profiles.getLoginUserProfile(), paidUser: true });
              return step('profile')(run);
            },
          },
        },
        { provide: PushRegistrationService, useValue: { registerDeviceToken: () => undefined } },
        { provide: NotificationProvider, useValue: { invokeTriggerEventForNotifications: () => steps.push('missed') } },
        {
          provide: PaidUserRefreshService,
          useValue: { getEligiblePackages: (_: unknown, flow: boolean) => steps.push(['buyout', flow]) },
        },
        { provide: AccountsProvider, useValue: { reloadOutdated: () => steps.push('accounts') } },
        { provide: StorageService, useValue: { getItem: () => Promise.resolve(isUnpaidFlow) } },
        {
          provide: Arrivals,
          useValue: {
            url: () => page,
            // The outer function is called when the walk is prepared, and the inner one answers
            // later whether the user is still on the page.
            stay: () => () => hasStayed,
            isMoving: () => isMoving,
            open: (url: string) => Promise.resolve(steps.push(url)),
          },
        },
        {
          provide: Modals,
          useValue: { isAnyOpen: () => isModalOpen, isAnythingAsked: () => isModalOpen || isAsked },
        },
        { provide: LoginStateLoadingService, useValue: covers },
        { provide: UiHelperService, useValue: { isNetworkConnected: () => isConnected } },
      ],
    });
    // The profile comes before listen(), so that a return finds a signed-in user.
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
    TestBed.inject(Returns).listen();
  }
  // Advances the fake clock by 250 ms in the asynchronous way, which also lets the promises
  // between the steps settle before the list is returned.
  async function comeBack(): Promise<unknown[]> {
    steps = [];
    resumed.next();
    await vi.advanceTimersByTimeAsync(250);
    return steps;
  }

  it("refreshes a representative's data, on Android only after a pause", async () => {
    // The reminder to pay also runs after 'profile', but leaves no entry, because this user has
    // paid and is not on a page for unpaid users.
    const all = [
      'missed',
      'profile',
      'version',
      'company',
      'terms',
      'backgroundCheck',
      'supervisor',
      ['buyout', false],
    ];
    start('android');
    // Without a pause, Android's return is dropped before anything else happens, so even 'missed'
    // is absent.
    expect(await comeBack()).toEqual([]);
    paused.next();
    expect(await comeBack()).toEqual(all);
    // The refresh before this has cleared the remembered pause, so a second return without a new
    // pause does nothing.
    expect(await comeBack()).toEqual([]);
    // The providers can't be configured again once services have been injected, and the platform
    // is read when the service is created.
    TestBed.resetTestingModule();
    start('ios');
    expect(await comeBack()).toEqual(all);
  });

  it('reloads outdated accounts after all steps, unless one has ended the walk or the user has moved on', async () => {
    start('ios');
    // Each pair breaks one condition: first the walk has ended early, then the walk is complete
    // but the user has left the page.
    for (const [end, stayed] of [
      ['stop', true],
      ['next', false],
    ] as const) {
      [walkEnd, hasStayed] = [end, stayed];
      await comeBack();
      // The accounts code is loaded by a dynamic import. Without waiting for it, an unwanted
      // reload could come after the check and go unnoticed.
      await vi.dynamicImportSettled();
      expect(steps).not.toContain('accounts');
    }
    // walkEnd is still 'next' from the last round of the loop, so now both conditions hold.
    hasStayed = true;
    await comeBack();
    await vi.waitFor(() => expect(steps.slice(-2)).toEqual([['buyout', false], 'accounts']));
  });

  it('opens the first page of hospital staff before it sends requests', async () => {
    start('ios', { userId: 's', actorType: 'BUYR' });
    // 'land' comes before the first request step, as staff could begin something while an answer
    // is pending.
    const all = ['missed', 'intro', 'land', 'checkpoint', 'profile', 'version', 'systemMessage'];
    expect(await comeBack()).toEqual(all);
  });

  // The pages are matched by their beginning, so the entry '/provider-menu/search-appointment'
  // covers both search pages here. The last two URLs are protected because they lie outside
  // '/provider-menu/'.
  it.each([
    ['on /provider-menu/scan-rep', () => (page = '/provider-menu/scan-rep')],
    ['on /provider-menu/search-appointments', () => (page = '/provider-menu/search-appointments')],
    ['on /provider-menu/search-appointment-requests', () => (page = '/provider-menu/search-appointment-requests')],
    ['on /provider-menu/settings', () => (page = '/provider-menu/settings')],
    ['on /rep-info', () => (page = '/rep-info')],
    ['on /reconfigure-kiosk', () => (page = '/reconfigure-kiosk')],
    ['in a modal', () => (isModalOpen = true)],
    ['at a question', () => (isAsked = true)],
    ['following a link', () => (isMoving = true)],
  ])('does not move hospital staff who may be busy %s', async (_, change) => {
    start('ios', { userId: 's', actorType: 'BUYR' });
    change();
    // Just 'land' is missing: the data is refreshed even if the user must not be moved.
    expect(await comeBack()).toEqual(['missed', 'intro', 'checkpoint', 'profile', 'version', 'systemMessage']);
  });

  // A question alone doesn't hold back the reminder, but an open modal does. For hospital staff,
  // either one prevents the move.
  it.each<[string, () => void, boolean]>([
    ['reminds a representative who has not paid', () => undefined, true],
    ['reminds them under a question, too', () => (isAsked = true), true],
    ['does not remind one who is reading the intro', () => (page = '/intro'), false],
    ['does not remind one who is about to pay', () => (isUnpaidFlow = true), false],
    ['does not remind one who has paid on the web meanwhile', () => (paidOnTheWeb = true), false],
    ['does not remind one who has opened another page meanwhile', () => (hasStayed = false), false],
    ['does not remind one who is looking at a PIN', () => (isModalOpen = true), false],
  ])('%s', async (_, change, isReminded) => {
    start('ios', { userId: 'c', actorType: 'VREP' });
    change();
    // Index 0 is 'missed'. Index 2 is the opened page if there is a reminder, and otherwise
    // 'version', the next step of the walk.
    const { 1: first, 2: second } = await comeBack();
    expect([first, second === '/unpaid-supplier-welcome-page']).toEqual(['profile', isReminded]);
  });

  // The unpaid flow flag matters only before payment, so it doesn't keep a paid user on the
  // registration page. The billing page matches neither beginning of the unpaid pages, so the user
  // stays there.
  it.each<[string, string, () => void, boolean]>([
    ['leads', '/unpaid-supplier-welcome-page', () => undefined, true],
    ['leads', '/unpaid-supplier-menu/registration', () => (isUnpaidFlow = true), true],
    ['does not lead', '/unpaid-supplier-menu/add-account', () => (hasStayed = false), false],
    ['does not lead', '/unpaid-supplier-menu/help', () => (isModalOpen = true), false],
    ['does not lead', '/pricing-model/billing-info', () => undefined, false],
  ])('%s a representative who has paid on the web from %s to the accounts', async (_, url, change, isLed) => {
    start('ios', { userId: 'c', actorType: 'VREP' });
    [page, paidOnTheWeb] = [url, true];
    change();
    expect((await comeBack())[2] === '/supplier-menu/accounts').toBe(isLed);
  });

  // The first return clears the flags for an outside app and a hyperlink, so the second one
  // refreshes. The scanner's flag stays until its own event reports false, so the second return
  // again yields only 'missed' and index 1 is undefined.
  it.each([
    ['a call or a web page, once', 'user:dependantAppOpened', 'profile'],
    ['an outside page, once', 'supplier:openHyperlink', 'profile'],
    ['the scanner, as long as it is open', 'buyer:scanQrCode', undefined],
  ] as const)('refreshes nothing after %s', async (_, topic, afterwards) => {
    start('android');
    paused.next();
    TestBed.inject(EventsService).publish(topic, true);
    expect(await comeBack()).toEqual(['missed']);
    // The pause is still remembered.
    expect((await comeBack())[1]).toBe(afterwards);
  });

  it('reloads the visits each time, as it may be another day', async () => {
    start('ios');
    // Being offline ends the refresh early, which shows that the visits are announced before that
    // check.
    isConnected = false;
    const read = vi.fn();
    TestBed.inject(EventsService).subscribe('user:geoLocationUpdate', read);
    await comeBack();
    expect(read).toHaveBeenCalledOnce();
  });

  // The cover is checked before the refresh begins, the signal and the user id inside it. 'missed'
  // remains in all three cases, because it is triggered ahead of these checks.
  it('refreshes nothing under a cover, without a signal, or without a signed-in user', async () => {
    start('ios');
    covers.isBusy = true;
    expect(await comeBack()).toEqual(['missed']);
    covers.isBusy = false;
    isConnected = false;
    expect(await comeBack()).toEqual(['missed']);
    isConnected = true;
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    expect(await comeBack()).toEqual(['missed']);
  });
});
