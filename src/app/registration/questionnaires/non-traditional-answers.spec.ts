/*
 * Runs save() against a faked server and checks three things: the requests sent, the page opened
 * next, and the verdict that remains in PricingService and the profile. `app.steps` gathers
 * requests, opened pages and alerts in one array, so comparing it proves their order as well. The
 * mock of getRegistrationStatus() records its request and moves the fake URL to `next`, because
 * save() looks at the URL afterwards to decide whether the coupon may stay.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { CallResult } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { QuestionnaireArrival } from '../../session/registration/coupon-config';
import { NonTraditionalAnswers } from './non-traditional-answers';

const arrival: QuestionnaireArrival = {
  nonTraditionalConfiguration: {
    id: 'Q1',
    providerOid: 'C1',
    couponType: 'Non-Traditional',
    couponId: 'CPN1',
    companyName: '<b>North</b>field',
    questions: [{ questionId: 'A', question: 'Tools?' }],
  },
  selectedAccount: { oid: 'C1', companyName: 'Northfield' },
  isFrom: 'selectedIDNSList',
};
/**
 * The part of the registration request that the cases share. The name has lost the tags that it
 * carries in `arrival`; each case adds its own origin.
 */
const request = { selectedIdns: ['C1'], repOid: '', companyName: 'Northfield' };

describe('the answers to the questionnaire', () => {
  let app: Fakes;
  let pricing: PricingService;
  let profiles: LoginProfileService;
  /** The page that the registration opens next. */
  let next: string;

  beforeEach(() => {
    app = fakes('/non-traditional-Questionnaires');
    next = '/pricing-model';
    TestBed.configureTestingModule({ providers: app.providers });
    pricing = TestBed.inject(PricingService);
    // Only with this category does a traditional company that came from 'unPaidWelcomePage' go
    // back to the first page.
    pricing.fbaCategory$.next('Unpaid_User_Flow');
    vi.spyOn(pricing, 'getRegistrationStatus').mockImplementation((request) => {
      app.steps.push(request);
      app.url.set(next);
      return Promise.resolve();
    });
    profiles = TestBed.inject(LoginProfileService);
    profiles.setLoginUserProfile({ userId: 'casey', oid: 'REP2', nonTraditionalUser: false });
  });

  const verdict = () => [
    pricing.isNonTraditionalUser$.value,
    pricing.nonTraditionalCouponId$.value,
    profiles.getLoginUserProfile().nonTraditionalUser,
  ];

  // The last column is merged into the expected registration request; undefined stands for the
  // first page instead. This `next` hides the outer one, which stays '/pricing-model', so the
  // coupon of the first case survives the end of save().
  it.each<[string, string, QuestionnaireArrival['isFrom'], unknown[], unknown]>([
    ['Non-Traditional', 'the registration', 'unPaidWelcomePage', [true, 'CPN1', true], { origin: 'unPaidWelcomePage' }],
    ['Traditional', 'the registration', 'selectedIDNSList', [false, null, false], { origin: 'selectedIDNSList' }],
    ['Traditional', 'its first page', 'unPaidWelcomePage', [false, null, false], undefined],
  ])('make a company "%s" and open %s', async (userType, _, isFrom, expected, next) => {
    app.answers = [answered({ userType })];
    await TestBed.inject(NonTraditionalAnswers).save({ ...arrival, isFrom }, { A: false });
    const { questions } = arrival.nonTraditionalConfiguration;
    const body = { ...questions[0], answer: false };
    expect(app.steps).toEqual([
      [
        'post /users/REP2/nontraditional/Q1/answers',
        { providerOid: 'C1', couponType: 'Non-Traditional', questions: [body] },
      ],
      next ? { ...request, ...next } : 'root /unpaid-supplier-menu/registration',
    ]);
    expect(verdict()).toEqual(expected);
  });

  it.each([
    ['stays on the page, as the registration gets no answer', '/non-traditional-Questionnaires', false],
    ['is led to the relationship questions', '/registration-user-relationship', false],
    ['has left before the answer arrives', '/pricing-model', true],
  ])('leave no coupon for another registration when the user %s', async (_, place, isGone) => {
    next = place;
    // The executor of a promise runs at once, so `answer` is assigned before save() starts, and
    // the test decides when the server replies.
    let answer!: (result: CallResult<unknown>) => void;
    app.answers = [new Promise((resolve) => (answer = resolve))];
    const saved = TestBed.inject(NonTraditionalAnswers).save(arrival, { A: true });
    if (isGone) app.url.set(place);
    answer(answered({ userType: 'Non-Traditional' }));
    await saved;
    // The coupon and its flag are gone, but the profile keeps the verdict: it is updated before
    // save() checks whether the user is still there.
    expect(verdict()).toEqual([false, null, true]);
  });

  it('change nothing if the server refuses them', async () => {
    app.answers = [refused({ detail: 'Not now' })];
    await TestBed.inject(NonTraditionalAnswers).save(arrival, { A: true });
    // The first step is the request itself, so only what follows it is compared.
    expect(app.steps.slice(1)).toEqual(['Alert: Not now']);
    expect(verdict()).toEqual([false, null, false]);
  });
});
