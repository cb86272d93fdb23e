/*
 * Drives the service through registrations, purchases and the ways back, with fakes for the
 * server, the storage, the alerts and the navigation. The fakes append to `steps`, so one
 * comparison covers what the user saw, what was tracked and the order of both. A test queues the
 * server's replies in `answers`, and the addresses requested end up in `asked`. `place` is the
 * current page: changing it while a request is open plays a user who leaves.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, defer, EMPTY, firstValueFrom, isObservable, of, Subject, throwError } from 'rxjs';
import { stayAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpFailure, ProblemDetails } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { RegistrationAccount, RegistrationStatus } from '../registration/registration-status';
import { PricingService } from './pricing.service';
import { TrainingCourse } from './training-course';

const paid = { userId: 'jordan', oid: 'REP1', vendorOid: 'VEN1', paidUser: true };
const unpaid = { ...paid, paidUser: false };
const accounts = 'forward /supplier-menu/accounts';
/**
 * Written the way the fake `open` records a navigation: the manner, the address, then the records
 * as JSON.
 */
const refreshed = 'root /supplier-menu/accounts {"refreshPage":true}';

/**
 * The status inside `error` is separate from the HTTP status in the first argument. The tests use
 * both, since a body without a status is shown under another header.
 */
const refused = (error: ProblemDetails | string, status = 400) =>
  throwError(() => new HttpFailure(status, '', 'x', 'Bad request', error));

describe('PricingService', () => {
  let service: PricingService;
  let profiles: LoginProfileService;
  /** What the user saw and analytics received, in order. */
  let steps: string[];
  // The parameters by event name; a repeated event overwrites the earlier ones.
  let events: Record<string, object>;
  /** The button that the user taps when they are asked; none if the session ends first. */
  let reply: string;
  let asked: string[];
  /** The server's answers to the requests, in order. */
  let answers: unknown[];
  // Lets a test hold back the writing of the profile.
  let store: () => Promise<void>;

  let place: string;

  beforeEach(() => {
    place = '/supplier-menu/accounts';
    steps = [];
    events = {};
    asked = [];
    answers = [];
    store = () => Promise.resolve();
    // `defer` takes an answer from the queue at the subscription, not when the call is built, so
    // `asked` counts requests that were really sent.
    const getCall = (address: string) =>
      defer(() => {
        // Keeps what follows the base path, for example `/users/REP1/registrationstatus?...`.
        asked.push(address.split('/profile/v1').at(-1)!);
        const answer = answers.shift();
        // A test can queue a plain value, which arrives at once, or an observable that fails,
        // stays open or completes without a value.
        return isObservable(answer) ? answer : of(answer);
      });
    const ui: Partial<UiHelperService> = {
      // Two entries per loader, one before and one after the work, show that it was closed again.
      whileLoading: async (work, message = 'Loading...') => {
        steps.push(message);
        const result = await work();
        steps.push('no loader');
        return result;
      },
      showAlert: (message = '') => steps.push(message),
      showConfirmAlert: ({ header, message }) => steps.push(`${header}: ${message as string}`),
    };
    const setItem = async (_: string, profile: UserProfile) => {
      // Reads `store` at the time of the call, so a test can replace it after the setup. The step
      // is recorded only once the write is through.
      await store();
      steps.push(`stored ${profile.paidUser ? 'as paid' : 'as unpaid'}`);
      return profile;
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { getCall } },
        { provide: UiHelperService, useValue: ui },
        {
          provide: Questions,
          useValue: { ask: (_: object, replies: Record<string, boolean>) => Promise.resolve(replies[reply]) },
        },
        { provide: StorageService, useValue: { setItem } },
        {
          provide: AnalyticsService,
          useValue: {
            trackRequestEvent: (name: string, parameters: object) => {
              events[name] = parameters;
              steps.push(name);
            },
          },
        },
        {
          provide: Arrivals,
          useValue: {
            stay: stayAt(() => place),
            // `push` returns the new length, so the promise resolves with a truthy number, as
            // after a navigation that worked.
            open: (url: string, records?: object, how = 'forward') =>
              Promise.resolve(steps.push([how, url, ...(records ? [JSON.stringify(records)] : [])].join(' '))),
          },
        },
      ],
    });
    service = TestBed.inject(PricingService);
    profiles = TestBed.inject(LoginProfileService);
    profiles.setLoginUserProfile(paid);
  });

  describe('when a registration continues', () => {
    // A string, not an object, so the order of the members counts. The ids come from the answer
    // and from the selected health system: `repOid` 41 becomes `vendorRepOid`, and `CUS1` becomes
    // `customerOid`.
    const selectedAccount =
      '{"selectedAccount":{"vendorRepOid":"41","vcOid":"51","customerOid":"CUS1",' +
      '"customerCompanyName":"Northfield","isFromFlow":"existing","rrpqsAnswered":false}}';
    // Serves both as an origin and as the address of a page.
    const wizard = 'registration-user-relationship';

    // The same landing page can lead to different screens: `USER RELATIONSHIP` opens the pricing
    // page from the wizard itself, but the wizard from the accounts list. The last row has no
    // landing page and still goes on to pricing, because it comes from `manage-package`.
    it.each<[RegistrationStatus['landingPage'], string, string[]]>([
      ['TIER PLAN', 'account-list', ['PF_Landing_Page_TIER_PLAN', 'forward /pricing-model']],
      ['CALCULATE PRICE', wizard, ['PF_Landing_Page_CALCULATE_PRICE', 'forward /pricing-model']],
      ['SAVE IDN', 'manage-package', ['PF_Landing_Page_SAVE_IDN', 'forward /pricing-model']],
      ['USER RELATIONSHIP', wizard, ['PF_Landing_Billing_page', 'forward /pricing-model']],
      ['USER RELATIONSHIP', 'account-list', ['PF_Skip', `forward /${wizard} ${selectedAccount}`]],
      ['REP AGREEMENT', wizard, ['PF_Skip', `forward /registration-agreements ${selectedAccount}`]],
      ['COURSE PURCHASE', 'account-list', ['PF_Skip', refreshed, 'PF_Completed']],
      [undefined, 'manage-package', ['PF_Skip', 'forward /pricing-model']],
    ])('opens the right page for %s from "%s"', async (landingPage, origin, expected) => {
      // One eligible tier is needed for `TIER PLAN`: without any, an alert takes the place of the
      // page.
      answers = [{ landingPage, repOid: '41', vcOid: '51', rrpqsAnswered: false, tiersList: [{ eligible: true }] }];
      await service.getRegistrationStatus({ selectedIdns: ['CUS1'], companyName: 'Northfield', origin });
      expect(steps).toEqual(['PF_Registration_Status', ...expected]);
    });

    it('uses the known health system if none is selected', async () => {
      answers = [{ landingPage: 'REP AGREEMENT', repOid: '41', vcOid: '51', rrpqsAnswered: false }];
      await service.getRegistrationStatus({ selectedIdns: [], customerOid: 'CUS1', companyName: 'Northfield' });
      // The request goes out with no selected ids, and yet the next page must get `CUS1`.
      expect(asked).toEqual([expect.stringContaining('?selectedIdns=&')]);
      expect(steps.at(-1)).toBe(`forward /registration-agreements ${selectedAccount}`);
    });

    it('marks the user as paid if there is nothing left to do', async () => {
      profiles.setLoginUserProfile(unpaid);
      service.fbaCategory$.next('Unpaid_User_Flow');
      service.attentionMessage$.next('Costs more');
      answers = [{}];
      await service.callRegistrationStatus({}, 'unpaidRegistered');
      // Storing and navigating may end after the call has resolved, so the test polls. The profile
      // must be stored as paid before the accounts list opens.
      await vi.waitFor(() => expect(steps.slice(3)).toEqual(['stored as paid', 'root /supplier-menu/accounts']));
      expect(profiles.getLoginUserProfile().paidUser).toBe(true);
      // The event still carries the category that the next line finds cleared, so the tracking has
      // to come before the reset.
      expect(events['PF_Completed']).toMatchObject({ category: 'Unpaid_User_Flow', label: 'redirectTo:AccountsList' });
      expect([service.fbaCategory, service.attentionMessage$.value]).toEqual([null, null]);
    });

    it('updates its state before the next page opens', async () => {
      const status = { landingPage: 'SAVE IDN', current_tier_code: 'CC1' };
      answers = [status];
      let seen: unknown[] = [];
      // Looks at the state at the very moment of the navigation. Reading it after the call would
      // also pass if the state were set too late for the next page.
      vi.spyOn(TestBed.inject(Arrivals), 'open').mockImplementation(() => {
        seen = [service.selectIDNs$.value, service.registrationStatus$.value, service.whereRouterFrom$.value];
        return Promise.resolve(true);
      });
      await service.getRegistrationStatus({ selectedIdns: ['CUS1', 'CUS2'], origin: 'account-list' });
      expect(seen).toEqual([['CUS1', 'CUS2'], status, 'account-list']);
      // The answer holds no count of health systems, which is reported as `NA`.
      const counted = { userOid: 'REP1', selectedIdns: 'CUS1,CUS2', current_tier_code: 'CC1', totalIDNCount: 'NA' };
      expect(events['PF_Landing_Page_SAVE_IDN']).toMatchObject(counted);
    });

    it('forgets another representative at the next registration', async () => {
      const casey = { userId: 'casey', oid: 'REP2' };
      // Two answers, since the test registers twice: first for the other representative, then
      // without a profile, which must fall back to the signed-in user.
      answers = [{ landingPage: 'TIER PLAN' }, { landingPage: 'TIER PLAN' }];
      await service.getRegistrationStatus({ selectedIdns: [], profile: casey });
      expect(service.selectedUserProfile$.value).toBe(casey);
      expect(events['PF_Registration_Status']).toMatchObject({ userOid: 'REP2' });
      await service.getRegistrationStatus({ selectedIdns: [] });
      expect(service.selectedUserProfile$.value).toBeNull();
      // `/users/REP2/registrationstatus` splits into an empty part, `users` and `REP2`, so index 2
      // is the user's id.
      expect(asked.map((address) => address.split('/')[2])).toEqual(['REP2', 'REP1']);
    });

    // The outer brackets hold the rows and the next ones the arguments, so the first run gets an
    // empty list and the second a list with one tier that is not eligible.
    it.each([[[]], [[{ eligible: false }]]])('opens no page if no tier can be chosen: %j', async (tiersList) => {
      answers = [{ landingPage: 'TIER PLAN', tiersList }];
      await service.callRegistrationStatus({}, 'account-list');
      expect(steps).toEqual(['PF_Registration_Status', expect.stringMatching(/^Attention: .* corporate contract/)]);
    });

    // `repOid` wins over `vendorRepOid`, as 42 does over 41 in the last row, and null is sent as
    // an empty value. That row also shows the encoding: without it, the `&` and `=` in the id
    // would add a second `vendorOid` to the query.
    it.each<[RegistrationAccount, string]>([
      [{}, 'selectedIdns=&repOid=&vendorOid=VEN1'],
      [{ repOid: null, vendorRepOid: null }, 'selectedIdns=&repOid=&vendorOid=VEN1'],
      [{ customerOid: 'CUS1', vendorRepOid: '41' }, 'selectedIdns=CUS1&repOid=41&vendorOid=VEN1'],
      [{ repOid: '42&vendorOid=x', vendorRepOid: '41' }, 'selectedIdns=&repOid=42%26vendorOid%3Dx&vendorOid=VEN1'],
    ])('sends the ids of the account %j', async (account, query) => {
      // Completes without a value, so the call ends right after the request that is checked here.
      answers = [EMPTY];
      await service.callRegistrationStatus(account);
      expect(asked).toEqual([`/users/REP1/registrationstatus?${query}`]);
    });
  });

  // The status in the body picks the header: `Attention` with one, `Alert` without. If the body
  // has no detail, the message of the `HttpFailure`, `Bad request`, is shown instead.
  it.each([
    ['a refusal', refused({ status: 400, detail: 'Call us' }), ['Attention: Call us']],
    ['a refusal without a message', refused({ status: 400 }), ['Attention: Bad request']],
    ['a refusal without a status', refused({ detail: 'Not now' }), ['Alert: Not now']],
    ['a failure after the token was renewed', refused('', 500), [expect.stringMatching(/^Service Temporarily/)]],
    ['a failure that was handled already', EMPTY, []],
  ])('opens no page after %s', async (_, answer, shown) => {
    answers = [answer];
    await service.getRegistrationStatus({ selectedIdns: ['CUS1'], origin: 'account-list' });
    // The tracking of `PF_Registration_Status` is missing here, since it belongs to an answer that
    // arrived.
    expect(steps).toEqual(shown);
    // An origin that was kept after a failure would mislead the next way back.
    expect([service.registrationStatus$.value, service.whereRouterFrom$.value]).toEqual([null, null]);
  });

  // The two durations lie on either side of a limit of 100 ms.
  it.each([
    [99, []],
    [101, ['Loading...', 'no loader']],
  ])('shows a loader only for a slow answer: %i ms', async (duration, loader) => {
    vi.useFakeTimers();
    const answer = new Subject();
    answers = [answer];
    const done = service.callRegistrationStatus({});
    // The request must start at once; only the loader waits.
    expect(asked).toHaveLength(1);
    vi.advanceTimersByTime(duration);
    answer.complete();
    await done;
    // Gives a loader that was not cancelled the time to show up late.
    vi.advanceTimersByTime(1000);
    expect(steps).toEqual(loader);
  });

  it('opens no page if the user has left before the answer', async () => {
    const late = new Subject();
    answers = [late];
    const done = service.callRegistrationStatus({}, 'account-list');
    // The user leaves while the request is open, and only then does the answer come.
    place = '/create-visit';
    late.next({ landingPage: 'TIER PLAN' });
    late.complete();
    await done;
    expect(service.whereRouterFrom$.value).toBeNull();
    // Looks at navigations alone, so the test does not depend on what is tracked.
    expect(steps.filter((step) => step.startsWith('forward'))).toEqual([]);
  });

  it('closes the modal where a registration began', async () => {
    const modal = { dismiss: () => Promise.resolve(steps.push('closed')) };
    answers = [{ landingPage: 'TIER PLAN' }];
    await service.completeRegistrationFlow({ vendorRepOid: '41' }, 'registeredAccounts', modal);
    // The modal has to be the first step, or it would lie over the next page.
    expect(steps[0]).toBe('closed');
    expect(service.whereRouterFrom$.value).toBe('registeredAccounts');
  });

  describe('for an account without visits in person', () => {
    const express = { customerOid: 'CUS1', repOid: '41', expressRegistered: true };
    // The cast lets the matcher stand in rows typed as strings.
    const useBrowser = expect.stringMatching(/^Alert: .* must complete registration from a web browser\.$/) as string;

    // A refusal that says `Registration disabled` sends the user to a browser only if its body has
    // a status. The last row has the same words without one and is shown as it is.
    it.each([
      ['sends the user to a web browser', { expressRegistered: true, brevaultCustomer: false }, [useBrowser]],
      [
        'sends the user to a web browser',
        refused({ status: 400, detail: 'Registration disabled for it' }),
        [useBrowser],
      ],
      ['explains a refusal', refused({ status: 400, detail: 'No' }), ['Attention: No']],
      [
        'explains a refusal without a status',
        refused({ detail: 'Registration disabled' }),
        ['Alert: Registration disabled'],
      ],
    ])('%s', async (_, answer, shown) => {
      answers = [answer];
      await service.completeRegistrationFlow(express, 'registeredAccounts');
      expect(steps).toEqual(shown);
      // The single request is the check of the account; the registration status must not be asked
      // for.
      expect(asked).toHaveLength(1);
    });

    it('continues at once if the account has been upgraded meanwhile', async () => {
      // The first answer says that the account is no longer an express one, so the second request
      // follows without a question.
      answers = [{ expressRegistered: false }, { landingPage: 'TIER PLAN' }];
      await service.completeRegistrationFlow(express, 'registeredAccounts');
      expect(steps.at(-1)).toBe('forward /pricing-model');
      // Where the pricing pages lead back to.
      expect(service.whereRouterFrom$.value).toBe('registeredAccounts');
    });

    it('sends no second request if the user has left before the first answer', async () => {
      const late = new Subject();
      // The second answer is queued although nobody should ask for it, so a wrong second request
      // would find a valid reply.
      answers = [late, { landingPage: 'TIER PLAN' }];
      const done = service.completeRegistrationFlow(express, 'registeredAccounts');
      place = '/create-visit';
      late.next({ expressRegistered: false });
      late.complete();
      await done;
      expect(asked).toHaveLength(1);
    });

    // The count tells the outcomes apart: one request for the check of the account, and a second
    // if the registration goes on. An empty `reply` matches no button, so the question resolves
    // with undefined, as it does when a session ends.
    it.each([
      ['continues if the user wants it', 'common.continue', 2],
      ['does not continue if the user cancels', 'common.cancel', 1],
      ['does not continue if the session ends during the question', '', 1],
    ])('%s', async (_, tapped, requests) => {
      reply = tapped;
      answers = [{ expressRegistered: true, brevaultCustomer: true }, EMPTY];
      await service.completeRegistrationFlow(express, 'registeredAccounts');
      expect(asked).toHaveLength(requests);
    });
  });

  // `registeredAccounts` and a missing origin both lead to the accounts list, but the first moves
  // forward, while the second opens it as a new root and also records `PF_Completed`.
  it.each<[string | null, typeof paid, string[]]>([
    ['account-list', paid, ['PF_Back_To_Add_Account', 'forward /supplier-menu/add-account']],
    [
      'selectedIDNSList',
      unpaid,
      ['PF_Back_To_Add_Account', 'forward /unpaid-supplier-menu/add-account {"isFromFab":true}'],
    ],
    ['registeredAccounts', paid, ['PF_Back_To_AccountsList', `${accounts} {"refreshPage":true}`]],
    ['unpaidRegistered', unpaid, ['PF_Back_To_Unpaid_Registration', 'forward /unpaid-supplier-menu/registration']],
    [null, paid, ['PF_Back_To_AccountsList', refreshed, 'PF_Completed']],
    ['unPaidWelcomePage', unpaid, ['PF_Back_To_Unpaid_Welcome', 'forward /unpaid-supplier-welcome-page']],
  ])('returns to where a purchase began: "%s"', (origin, profile, expected) => {
    profiles.setLoginUserProfile(profile);
    service.pricingBackBtnCase(origin);
    // Nothing is awaited before this check, so the steps have to happen within the call itself.
    expect(steps).toEqual(expected);
  });

  it('clears an earlier registration before a purchase', async () => {
    // Leftovers of a registration, which would otherwise colour the purchase that follows.
    service.selectIDNs$.next(['CUS1']);
    service.registrationStatus$.next({ landingPage: 'SAVE IDN' } as RegistrationStatus);
    service.isNonTraditionalUser$.next(true);
    service.nonTraditionalCouponId$.next('CPN1');
    await service.startPurchase('courses-list');
    expect(steps).toEqual(['forward /pricing-model']);
    const { selectIDNs$, registrationStatus$, isNonTraditionalUser$, nonTraditionalCouponId$ } = service;
    const values = [selectIDNs$, registrationStatus$, isNonTraditionalUser$, nonTraditionalCouponId$];
    expect(values.map(({ value }) => value)).toEqual([[], null, false, null]);
    expect(service.whereRouterFrom$.value).toBe('courses-list');
  });

  // Only a purchase that starts at `package_buyout` may keep the flag; any leftover must not reach
  // the purchase of a course.
  it.each([
    ['courses-list', false],
    ['package_buyout', true],
  ])('keeps the overage of the company in a purchase from "%s": %s', async (origin, isKnown) => {
    service.prepaidContractForceST$.next(true);
    await service.startPurchase(origin);
    expect(service.prepaidContractForceST$.value).toBe(isKnown);
  });

  it('resets its state for the next user', () => {
    // Finds the subjects by their type, so a new one is covered without a change here. The plain
    // fields have to be listed by hand in `state`.
    const values = Object.values(service).filter((value) => value instanceof BehaviorSubject);
    const state = () => {
      const { selectedCourse, selectedCbcAddonAttributes, modalViewController } = service;
      return [
        ...values.map(({ value }) => value as unknown),
        selectedCourse,
        selectedCbcAddonAttributes,
        modalViewController,
      ];
    };
    const atFirst = state();
    // The same text goes into each subject whatever its type, as it only has to differ from the
    // first value.
    for (const value of values) value.next('of the last user');
    service.selectedCourse = { featureOid: 'CRS1' } as TrainingCourse;
    service.selectedCbcAddonAttributes = { type: 'CBC', sopRefId: '36', sorRefId: '34' };
    service.modalViewController = { dismiss: () => Promise.resolve() };
    // An empty profile is a sign-out, and that alone must trigger the reset.
    profiles.setLoginUserProfile({});
    expect(state()).toEqual(atFirst);
  });

  it('opens the accounts list after a flow without a payment, but not after a sign-out', async () => {
    profiles.setLoginUserProfile(unpaid);
    service.goToDecidedPage();
    // The first call finds an unpaid profile, stores it as paid and then opens the list.
    await vi.waitFor(() => expect(steps).toEqual(['stored as paid', 'root /supplier-menu/accounts']));
    service.goToDecidedPage();
    // By now the profile is paid, so the second call stores nothing and navigates at once. The
    // slice drops the two steps of the first call.
    expect(steps.slice(2)).toEqual([refreshed, 'PF_Completed']);

    const written = new Subject<void>();
    // A `Subject` does not replay, so the write must have begun before `written.next()`, or it
    // would wait for good.
    store = () => firstValueFrom(written);
    profiles.setLoginUserProfile(unpaid);
    service.goToDecidedPage();
    // The sign-out falls between the start of the write and its end.
    profiles.setLoginUserProfile({});
    written.next();
    // A timer runs after the pending promise callbacks, so a wrong navigation would be in `steps`
    // by the next line.
    await new Promise((resolve) => setTimeout(resolve));
    // The four steps before are dropped; the write itself is finished, but no page may open for a
    // user who is gone.
    expect(steps.slice(4)).toEqual(['stored as paid']);
  });
});
