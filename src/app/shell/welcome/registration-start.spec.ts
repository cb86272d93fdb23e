/*
 * Runs RegistrationStart against fakes for the requests, the supervisor step, the alerts, the
 * analytics and the navigation, and compares what these recorded. A test sets `answer`,
 * `supervisor` or `isLeaving` first and then calls `begin`, because the fakes read these variables
 * only when they are called. The profile and pricing services aren't replaced here, so the tests
 * can check the state that the flow leaves in them. `beforeEach` renews all the shared variables,
 * so nothing carries over from one test to the next.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { StepEnd } from '../../session/step-end';
import { SupervisorService } from '../../session/supervisor/supervisor.service';
import { RegistrationStart } from './registration-start';

/**
 * Has neither `enforceSupervisorInfo` nor `nonTraditionalConfig`. Without changes, `begin`
 * therefore sends no request.
 */
const casey: Partial<UserProfile> = { userId: 'casey', oid: 'REP2', actorType: 'VREP', nonTraditionalUser: false };
/**
 * Two questions, so that the analytics test can see them numbered from 0.
 */
const couponConfigDetails = {
  id: '1',
  providerOid: 'CUS1',
  couponType: 'NT',
  couponId: '9',
  questions: [
    { questionId: 'Q7', question: 'Do you …?' },
    { questionId: 'Q8', question: 'Are you …?' },
  ],
};
/**
 * The markup in the company name must reach the questionnaire unchanged.
 */
const special = { userType: 'Non-Traditional', accountCount: 3, companyName: 'A <b>B</b>', couponConfigDetails };
/**
 * The arguments that `Arrivals.open` gets for the registration page.
 */
const registration = ['/unpaid-supplier-menu/registration', undefined, 'root'];

describe('the start of the registration', () => {
  let answer: CallResult<unknown>;
  let asked: string[];
  let supervisor: StepEnd;
  // Each entry is the whole argument list of one navigation, so the records and the direction are
  // compared along with the URL.
  let opened: unknown[];
  let isHere: boolean;
  /** Whether the user opens another page during a request. */
  let isLeaving: boolean;
  let alerts: unknown[];
  let events: Record<string, object>;
  let profiles: LoginProfileService;
  let pricing: PricingService;

  beforeEach(() => {
    answer = { end: 'answered', value: {} };
    asked = [];
    supervisor = 'next';
    opened = [];
    isHere = true;
    isLeaving = false;
    alerts = [];
    events = {};
    // The user leaves while the request runs, that is, after the code has called `stay` but before
    // it sees the answer.
    const call = ({ url }: HttpServiceConfig) => {
      asked.push(url);
      isHere = !isLeaving;
      return Promise.resolve(answer);
    };
    // Joins its arguments, so that one string such as 'REP2,unPaidFlow,true' proves all three of
    // them.
    const ensureSupervisorInfo = (...whom: string[]) => {
      asked.push(whom.join());
      isHere = !isLeaving;
      return Promise.resolve(supervisor);
    };
    const track = (name: string, parameters: object) => void (events[name] = parameters);
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: SupervisorService, useValue: { ensureSupervisorInfo } },
        { provide: UiHelperService, useValue: { showConfirmAlert: (alert: unknown) => alerts.push(alert) } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: track, trackSuccessEvent: track } },
        {
          provide: Arrivals,
          useValue: {
            open: (...move: unknown[]) => Promise.resolve(opened.push(move)),
            // The inner function reads `isHere` anew at each call. If `stay` returned a fixed
            // value, a departure during the request would go unnoticed.
            stay: () => () => isHere,
          },
        },
      ],
    });
    profiles = TestBed.inject(LoginProfileService);
    pricing = TestBed.inject(PricingService);
  });

  // The profile must be set before the call, because `begin` reads it before its first await.
  function begin(changes: Partial<UserProfile> = {}): Promise<void> {
    profiles.setLoginUserProfile({ ...casey, ...changes });
    return TestBed.inject(RegistrationStart).begin();
  }

  // The values set here differ from the expected ones, so the test fails if the reset is left out.
  it('is usually the registration page, and resets the state of an earlier registration', async () => {
    pricing.isNonTraditionalUser$.next(true);
    pricing.nonTraditionalCouponId$.next('9');
    pricing.accountCount$.next(4);
    await begin();
    expect(asked).toEqual([]);
    expect(opened).toEqual([registration]);
    expect([
      pricing.isNonTraditionalUser$.value,
      pricing.nonTraditionalCouponId$.value,
      pricing.accountCount$.value,
    ]).toEqual([false, null, 0]);
  });

  // Only 'next' lets the flow go on. The profile doesn't ask for the coupon check, so the
  // supervisor request stays the only one.
  it.each<[StepEnd, number]>([
    ['next', 1],
    ['offline', 0],
    ['stop', 0],
  ])('asks for the supervisor first, and after "%s" opens %i pages', async (end, pages) => {
    supervisor = end;
    await begin({ enforceSupervisorInfo: true });
    expect(asked).toEqual(['REP2,unPaidFlow,true']);
    expect(opened).toHaveLength(pages);
  });

  // Each profile leads to a different first request: the supervisor step, or the coupon call. One
  // request and no page show that the flow stops at the check right after it.
  it.each([{ enforceSupervisorInfo: true }, { nonTraditionalConfig: true }])(
    'opens no page if the user has left during %j',
    async (profile) => {
      isLeaving = true;
      await begin(profile);
      expect([asked.length, opened]).toEqual([1, []]);
    },
  );

  it('is the questionnaire for a non-traditional company', async () => {
    answer = { end: 'answered', value: special };
    await begin({ nonTraditionalConfig: true });
    expect(asked).toEqual(['/users/REP2/type']);
    // The coupon's `providerOid` becomes the `oid` of the account, and the company name appears in
    // both records.
    const records = {
      nonTraditionalConfiguration: { ...couponConfigDetails, companyName: 'A <b>B</b>' },
      selectedAccount: { companyName: 'A <b>B</b>', oid: 'CUS1' },
      isFrom: 'unPaidWelcomePage',
    };
    expect(opened).toEqual([['/unpaid-supplier-menu/non-traditional-Questionnaires', records]]);
    expect(pricing.accountCount$.value).toBe(3);
    // Read from the storage and not from the profile service, to prove that the flag has been
    // saved as well.
    expect(await TestBed.inject(StorageService).getItem('user_details')).toMatchObject({ nonTraditionalUser: true });
    // The list of questions is flattened for analytics: the first one, with the id Q7, becomes
    // question_0 with 'questionId:Q7', and its wording is left out.
    expect(events['Get_UserCouponDetails_Success']).toEqual({
      id: '1',
      providerOid: 'CUS1',
      couponType: 'NT',
      couponId: '9',
      question_0: 'questionId:Q7',
      question_1: 'questionId:Q8',
    });
  });

  // The profile starts with `nonTraditionalUser: true`, so the false at the end can only come from
  // the answer. The answer has no account count, which gives 0.
  it('is the registration page for a traditional company', async () => {
    answer = { end: 'answered', value: { userType: 'Traditional' } };
    await begin({ nonTraditionalConfig: true, nonTraditionalUser: true });
    expect(opened).toEqual([registration]);
    expect(pricing.accountCount$.value).toBe(0);
    expect(profiles.getLoginUserProfile().nonTraditionalUser).toBe(false);
  });

  // The first body brings its own `detail`, which is shown as it is. The empty body has none, so
  // the general message takes its place.
  it.each([
    [{ status: 400, detail: 'Call us' }, 'Call us'],
    ['', 'Service Temporarily Unavailable.\nPlease Try again later.'],
  ])('opens no page after the refusal %o, and shows the reason', async (body, message) => {
    answer = { end: 'refused', failure: new HttpFailure(400, '', '', '', body) };
    await begin({ nonTraditionalConfig: true });
    expect(alerts).toEqual([{ header: 'Alert', message, buttons: ['OK'] }]);
    expect(opened).toEqual([]);
  });

  it('opens no page if the user signs out meanwhile', async () => {
    answer = { end: 'answered', value: special };
    // Not awaited yet, so that the session can end in the middle of the flow.
    const begun = begin({ nonTraditionalConfig: true });
    // By now the answer has come, and the profile is being stored.
    await Promise.resolve();
    await Promise.resolve();
    // `isHere` stays true in this test, so the departure check can't stop the flow. The result of
    // the profile update has to do it.
    profiles.endSession();
    await begun;
    expect(opened).toEqual([]);
    // The late update must not bring `nonTraditionalUser` back into the profile of a user who has
    // signed out.
    expect(profiles.getLoginUserProfile()).toEqual({});
  });
});
