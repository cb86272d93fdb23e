/*
 * Opens the settings for different users and builds, taps rows by their text and compares what the
 * user sees with a log of what happened. Stubs stand in for the server, the storage, the phone and
 * the dialogs; they write to one shared list, so a test can check the order across services. The
 * stubs read their answers from variables when they are called, so a test can change an answer
 * after the page has opened. Login profile, pricing and profile deletion are the real ones.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { provideIonicAngular } from '@ionic/angular/provide';
import { SqlService } from '../../badging/stored/sql.service';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { BiometricResult, TouchIdService } from '../../core/device/touch-id.service';
import { HttpFailure, ProblemDetails } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { PushRegistrationService } from '../../session/push-registration.service';
import { SignOutService } from '../../session/sign-out.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { PasscodeLock, PasscodeResult } from '../passcode/passcode-lock';
import { SettingsComponent } from './settings.component';

/**
 * The profiles build on each other: `paid` adds the payment to this one, `tester` adds the test
 * mode to `staff`.
 */
const representative: Partial<UserProfile> = { userId: 'jordan', oid: 'REP1', actorType: 'VREP' };
const paid = { ...representative, paidUser: true };
const staff: Partial<UserProfile> = {
  userId: 'sam',
  actorType: 'BUYR',
  customerOid: 'CUS1',
  locationId: 'North Campus',
};
const tester = { ...staff, mobileTestModeEnabled: true };

/**
 * `as const` keeps 'refused' as a literal type, without which the result would not fit
 * `CallResult`. Only the problem details differ between the tests.
 */
const refused = (problem: ProblemDetails) =>
  ({ end: 'refused', failure: new HttpFailure(400, '', '', '', problem) }) as const;
const wentWrong = 'Something went wrong. Please try again later.';

describe('the settings', () => {
  /** Messages, opened pages, reports to analytics, removed items and requests, in order. */
  let steps: string[];
  // Every request gets this answer, whatever its address, so a test that cares must set it just
  // before the tap.
  let answer: CallResult<unknown>;
  // 'none' means a phone without biometrics. The other values are what the check of the user's
  // face or finger results in.
  let biometrics: BiometricResult | 'none';
  let passcode: PasscodeResult;
  let stored: Record<string, unknown>;
  /** Whether the user answers "Yes". */
  let isSure: boolean;
  // Replaceable, so that a test can make the removal of the planned visits fail.
  let truncate: () => Promise<void>;

  // The defaults describe the case where all goes well: the server answers, the user is verified,
  // sets a passcode and says yes. Each test changes only what it is about.
  beforeEach(() => {
    steps = [];
    answer = { end: 'answered', value: {} };
    biometrics = true;
    passcode = 'Success';
    stored = {};
    isSure = true;
    truncate = () => Promise.resolve();
    // Empty and undefined words are dropped, so a request without a body leaves no space at its
    // end, and the expected lines can be written without one.
    const log = (...words: unknown[]) => void steps.push(words.filter(Boolean).join(' '));
    const show = ({ header, message }: AlertOptions) => log(`${header}: ${message as string}`);
    const ui: Partial<UiHelperService> = {
      // An alert without a text is logged as the general error, so that tests can tell it from one
      // that names a reason.
      showAlert: (message) => log(message || wentWrong),
      showDone: log,
    };
    // Logs the method, address and body in this order, as in "get
    // badging/configuration/reconfigure CUS2".
    const call = ({ reqType, url }: HttpServiceConfig, request: string) => {
      log(reqType, url, request);
      return Promise.resolve(answer);
    };
    // Pairs of a service and its stub, turned into providers below. The loose types allow stubs
    // with just the methods that are called.
    const providers: [unknown, object][] = [
      [HttpService, { call }],
      [UiHelperService, ui],
      [
        Questions,
        {
          // The comma expression logs the question first and then gives the answer. It ignores the
          // values passed for the buttons, so `isSure` has to match them: true for yes.
          ask: (question: AlertOptions) => (show(question), Promise.resolve(isSure)),
          // The text and the header come as separate arguments here and are joined, so that
          // messages and questions look alike in the log.
          tell: (message: string, { header }: AlertOptions) => (show({ header, message }), Promise.resolve(true)),
        },
      ],
      [
        AnalyticsService,
        {
          trackPageView: log,
          // Not logged, so the events that the profile deletion sends for its request and answer
          // don't appear among the expected steps.
          trackRequestEvent: () => undefined,
          trackSuccessEvent: (name: string, { status }: { status: string }) => log(`${name}: ${status}`),
        },
      ],
      [
        StorageService,
        {
          getItem: (key: string) => Promise.resolve(stored[key] ?? null),
          // The assignment happens at once and not when the promise resolves, so `stored` is up to
          // date right after the call.
          setItem: (key: string, value: unknown) => Promise.resolve((stored[key] = value)),
          // The first key is enough to tell the removals apart: user_id after a deletion,
          // user_details at the sign-out.
          removeItems: (keys: string[]) => log('remove', keys[0]),
        },
      ],
      [
        TouchIdService,
        {
          // Answers at once, and with false only for 'none'. A user who fails the check still has
          // a phone with biometrics.
          check: (tell: (isAvailable: boolean) => void) => tell(biometrics !== 'none'),
          show: (tell: (result: unknown) => void) => tell(biometrics),
        },
      ],
      [PasscodeLock, { open: () => Promise.resolve(passcode) }],
      [SqlService, { truncateTableData: () => truncate() }],
      [
        Arrivals,
        {
          stay: () => () => true,
          open: (url: string, records?: object) => log(url, records && JSON.stringify(records)),
        },
      ],
      [PushRegistrationService, { deleteDevieToken: () => log('withdraw the phone') }],
      [
        SignOutService,
        {
          // Runs the page's own part first and waits for it, then clears the login. It logs
          // nothing itself, so the lines of a sign-out come from the page.
          signOut: async ({ beforeClear }: { beforeClear: () => Promise<void> }) => {
            await beforeClear();
            TestBed.inject(LoginProfileService).removeAuthHeader();
          },
        },
      ],
      [
        UserProfileRefreshService,
        { forCurrentCustomer: (_: string, send: (customerOid: string) => unknown) => send('CUS2') },
      ],
    ];
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        ...providers.map(([provide, useValue]) => ({ provide, useValue })),
      ],
    });
  });

  // Creates the page for a profile and returns helpers that read and tap its rows. The profile
  // must be set before the component is created. Unless told otherwise, the build counts as
  // production.
  async function open(profile: Partial<UserProfile>, build: { isMock?: boolean; isProd?: boolean } = {}) {
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
    const fixture = TestBed.createComponent(SettingsComponent);
    Object.assign(fixture.componentInstance, { isProd: true, ...build });
    await fixture.whenStable();
    // Forgets what was logged while the page opened, so that tests see only what their taps cause.
    steps = [];
    const page = fixture.nativeElement as HTMLElement;
    // A function and not a list, because rows come and go: each call reads the page as it is now.
    const rows = () => [...page.querySelectorAll<HTMLElement>('ion-item, footer ion-button')];
    const texts = () => rows().map((row) => row.textContent.trim().replace(/\s+/g, ' '));
    const tap = async (text: string) => {
      // The text must match the whole row. If no row has it, `indexOf` gives -1, the row is
      // undefined and the test fails on the next line.
      const row = rows()[texts().indexOf(text)]!;
      // A row with a toggle reacts to the toggle, others to a tap on the row itself.
      (row.querySelector('ion-toggle') ?? row).click();
      await fixture.whenStable();
    };
    const isOn = (text: string) => rows()[texts().indexOf(text)]!.querySelector('ion-toggle')!.checked;
    return { texts, tap, isOn };
  }

  const billing = ['Tier Management', 'Package Management', 'Payment Receipts', 'Payment Method'];
  it.each([
    ['an unpaid representative', representative, {}, ['Delete Profile']],
    ['a paid one', paid, {}, [...billing, 'Enable Face ID', 'Enable Pin', 'Delete Profile']],
    [
      'a paid one in a mock build for tests',
      paid,
      { isMock: true, isProd: false },
      [...billing, 'Enable Face ID', 'Enable Pin', 'Reset', 'Delete Profile', 'Edit GeoFence location.'],
    ],
    ['hospital staff', staff, { isProd: false }, ['My Default Location North Campus', 'Configure New Kiosk']],
    ['staff who test kiosks', tester, {}, ['My Default Location North Campus', 'Manage Sentrova Kiosk']],
  ])('show the right rows to %s', async (_, profile, build, expected) => {
    // A list with one entry stands for one kiosk, which the staff who test kiosks need to see the
    // row for managing them.
    answer = { end: 'answered', value: [{}] };
    const { texts } = await open(profile, build);
    // The first and the last row are the same for everyone, so the table lists only those between
    // them.
    expect(texts()).toEqual(['My Profile', ...expected, 'Sign Out']);
  });

  // The user is paid here, so that the locks would be shown: "Enable Pin" stays, and only the row
  // for the biometric lock is missing.
  it('hide the kiosks if there are none, and the biometric lock if the phone has none', async () => {
    answer = { end: 'answered', value: [] };
    biometrics = 'none';
    const { texts } = await open({ ...tester, paidUser: true });
    expect(texts()).toEqual(['My Profile', 'My Default Location North Campus', 'Enable Pin', 'Sign Out']);
  });

  it.each<[BiometricResult, boolean, string[]]>([
    [true, true, ['TouchID_Settings_Enabled: TouchID Enabled']],
    [false, false, ['TouchID_Settings_Disabled: TouchID Disabled']],
    ['touchIdToggleDisabled', false, []],
  ])('turn the biometric lock on only if the user is verified: %s', async (result, expected, events) => {
    const { tap, isOn } = await open(paid);
    // Set after opening, so that the page starts alike in each case and only the tap meets this
    // result.
    biometrics = result;
    await tap('Enable Face ID');
    // The toggle and the stored value must agree, or the lock would differ from what the user
    // sees. A failed check is reported to analytics, 'touchIdToggleDisabled' is not.
    expect([isOn('Enable Face ID'), stored['user_touchid'], steps]).toEqual([expected, expected, events]);
  });

  it('turn the biometric lock off without a question', async () => {
    // Must be there before the page opens, because the toggle takes its first state from it.
    stored = { user_touchid: true };
    const { tap, isOn } = await open(paid);
    expect(isOn('Enable Face ID')).toBe(true);
    await tap('Enable Face ID');
    expect([isOn('Enable Face ID'), stored, steps]).toEqual([false, { user_touchid: false }, []]);
  });

  it.each<[PasscodeResult, boolean, string[]]>([
    ['Success', true, ['Passcode_Settings_Enabled: Passcode Enabled']],
    ['userDismiss', false, []],
    ['Failed', false, []],
  ])('turn the passcode on only if the user sets one: %s', async (result, expected, events) => {
    passcode = result;
    const { tap, isOn } = await open(paid);
    await tap('Enable Pin');
    // The storage isn't compared, because the stub of the lock only answers and stores nothing.
    expect([isOn('Enable Pin'), steps]).toEqual([expected, events]);
  });

  it('turn the passcode off', async () => {
    stored = { user_passcode: 'salt and hash' };
    const { tap, isOn } = await open(paid);
    expect(isOn('Enable Pin')).toBe(true);
    await tap('Enable Pin');
    expect([isOn('Enable Pin'), stored]).toEqual([false, { user_passcode: '' }]);
  });

  it('confirm that the planned visits are removed only if they are', async () => {
    // The mock build is needed for the row "Reset" to appear.
    const { tap } = await open(representative, { isMock: true });
    await tap('Reset');
    // Keeps the expected error of the second tap out of the test's output.
    vi.spyOn(console, 'error').mockReturnValue();
    // The stub calls whatever `truncate` holds at that moment, so the same page succeeds at the
    // first tap and fails at the second.
    truncate = () => Promise.reject(new Error('No room'));
    await tap('Reset');
    expect(steps).toEqual(['Your data has been reset successfully.', wentWrong]);
  });

  it.each([
    [{ end: 'answered', value: { QR_CODE: 'x' } } as const, '/reconfigure-kiosk {"configureInfo":{"QR_CODE":"x"}}'],
    [{ end: 'refused', failure: 'No kiosks here' } as const, 'No kiosks here'],
  ])('show the code for a new kiosk of the current health system: %j', async (result, expected) => {
    const { tap } = await open(staff);
    answer = result;
    await tap('Configure New Kiosk');
    // The profile says CUS1 but the refresh service hands over CUS2, so this shows that the page
    // asks for the current health system and not for the one in the profile.
    expect(steps).toEqual(['get badging/configuration/reconfigure CUS2', expected]);
  });

  // Matches by the beginning alone, so the rest of the text may change. The cast lets the matcher
  // stand in a list of strings.
  const question = expect.stringMatching(/^Delete Profile: This action will remove/) as string;
  // The address holds the user's `oid` and the encoded note. The request has no body, so nothing
  // follows.
  const deletion = 'delete /users/REP1?notes=Mobile-%20User%20initiated%20Action';
  // The phone must be withdrawn while the user is still signed in, so it comes first.
  const signOut = ['withdraw the phone', 'remove user_details', 'Logout: Supplier/Settings, logout'];
  // The columns are the end of the test's name, the user's answer, the server's answer, and the
  // steps that follow the question.
  it.each<[string, boolean, CallResult<unknown>, string[]]>([
    ['only if the user confirms', false, { end: 'answered', value: {} }, []],
    [
      'and sign the user out',
      true,
      { end: 'answered', value: {} },
      [deletion, 'Profile Deleted!: Your profile has been successfully deleted.', 'remove user_id', ...signOut],
    ],
    ['or say why not', true, refused({ detail: 'You have open orders.' }), [deletion, 'You have open orders.']],
    ['or show a general error', true, refused({}), [deletion, wentWrong]],
    ['or do nothing if the request fails', true, { end: 'reported' }, [deletion]],
  ])('delete the profile %s', async (_, yes, result, expected) => {
    const { tap } = await open(representative);
    answer = result;
    isSure = yes;
    await tap('Delete Profile');
    // The question comes first in every case. For a user who declines nothing follows it, which
    // proves that no request was sent.
    expect(steps).toEqual([question, ...expected]);
  });

  it('sign out, and let the next user buy packages', async () => {
    const { restrictPackageBuyoutPage$ } = TestBed.inject(PricingService);
    // Starts as restricted, so that the reset at the sign-out can be seen.
    restrictPackageBuyoutPage$.next(true);
    const { tap } = await open(representative);
    await tap('Sign Out');
    expect(steps).toEqual(signOut);
    expect(restrictPackageBuyoutPage$.value).toBe(false);
  });

  it('do not change while the user signs out', async () => {
    const { tap, texts } = await open(staff);
    const before = texts();
    await tap('Sign Out');
    // The stub has cleared the login by now. Rows taken from the live profile would have changed,
    // for example the one with the default location.
    expect(texts()).toEqual(before);
  });
});
