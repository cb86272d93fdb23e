/*
 * Checks where a registration ends after the cart is saved: at the status request, at the page of
 * questions, or at a stop with or without an alert. The fakes collect calls, alerts and opened
 * pages in `app.steps`, in order, and hand out `app.answers` one after the other. The status
 * request is replaced by a spy that adds its own step, so a test can compare the whole path with
 * one list.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { CallResult } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { PricingService } from '../../session/purchase/pricing.service';
import { RegistrationRequest } from '../../session/registration/registration-status';
import { HealthSystemCart } from '../health-system-cart';
import { CartRegistration } from './cart-registration';

const northfield = { oid: 'C1', companyName: 'Northfield', repOid: 'VR1' };
const mercy = { oid: 'C2', companyName: 'Mercy Lake' };
/**
 * The coupon type is what makes CartRegistration treat this answer as a set of questions.
 */
const config = { id: 'Q', providerOid: 'C1', couponType: 'Non-Traditional', couponId: 'CPN1', questions: [] };
/**
 * Meets the profile's conditions for questions: the flag is on, and a missing `paidUser` counts as
 * unpaid.
 */
const special = { userId: 'casey', oid: 'REP2', nonTraditionalConfig: true };
const asksUser = 'get /users/REP2/type';
const asksQuestions = 'get /providers/C1/coupons/nontraditional/config';

describe('the registration with the chosen health systems', () => {
  let app: Fakes;
  let pricing: PricingService;
  let registered: RegistrationRequest | undefined;

  beforeEach(() => {
    app = fakes('/selected-idns');
    registered = undefined;
    TestBed.configureTestingModule({ providers: app.providers });
    pricing = TestBed.inject(PricingService);
    // One of the two flows in which questions are possible. Without it, the second table would
    // never get past the first condition.
    pricing.fbaCategory$.next('Unpaid_User_Flow');
    vi.spyOn(pricing, 'getRegistrationStatus').mockImplementation((request) => {
      app.steps.push('status');
      registered = request;
      return Promise.resolve();
    });
  });

  /** Resolves with the steps after the cart is saved. */
  async function begin(profile: Partial<UserProfile>, idns = [northfield], ...answers: CallResult<unknown>[]) {
    // The profile and the cart must be ready before begin() runs, as it reads both. The first
    // answer accepts the saved cart; the others go to the user's details and then to the
    // questions.
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
    const cart = TestBed.inject(HealthSystemCart);
    idns.forEach((idn) => cart.add(idn));
    app.answers = [answered(), ...answers];
    await TestBed.inject(CartRegistration).begin();
    return app.steps.slice(1);
  }

  // Each row breaks one condition and keeps the others: the flag, the unpaid user, the single
  // health system, or the account count of 0. The expected steps hold just the status request, so
  // the server isn't even asked about the user.
  it.each<[string, Partial<UserProfile>, (typeof northfield)[], number]>([
    ['for an ordinary company', { ...special, nonTraditionalConfig: false }, [northfield], 0],
    ['for a user who has paid', { ...special, paidUser: true }, [northfield], 0],
    ['for several health systems', special, [northfield, { ...mercy, repOid: '' }], 0],
    ['for a user who has accounts', special, [northfield], 2],
  ])('asks no questions %s', async (_, profile, idns, accounts) => {
    pricing.accountCount$.next(accounts);
    expect(await begin(profile, idns)).toEqual(['status']);
    expect(registered).toEqual({
      selectedIdns: idns.map(({ oid }) => oid),
      companyName: idns.length > 1 ? undefined : 'Northfield',
      origin: 'account-list',
    });
  });

  // The answers follow the accepted cart. Refused user details still lead to the registration,
  // while refused questions end it with an alert.
  it.each<[string, CallResult<unknown>[], unknown[]]>([
    ['asks its questions', [answered({ accountCount: 0 }), answered(config)], [asksUser, asksQuestions, 'questions']],
    [
      'registers if there are no questions',
      [answered({ accountCount: 0 }), answered({ Status: 'Ok' })],
      [asksUser, asksQuestions, 'status'],
    ],
    ['registers if the user has accounts', [answered({ accountCount: 2 })], [asksUser, 'status']],
    ["registers if the user's details are refused", [refused()], [asksUser, 'status']],
    ['stops without an answer', [{ end: 'reported' }], [asksUser]],
    [
      'stops if the questions are refused',
      [answered({ accountCount: 0 }), refused({ detail: 'Closed' })],
      [asksUser, asksQuestions, 'Alert: Closed'],
    ],
  ])('for a company that may get a coupon, %s', async (_, answers, expected) => {
    const steps = await begin(special, [northfield], ...answers);
    // An opened page is recorded as an array of its path and data. It is shortened to one word
    // here, so that the table stays readable; the data is compared below.
    const short = steps.map((step) => (Array.isArray(step) ? 'questions' : step));
    expect(short).toEqual(expected);
    if (!expected.includes('questions')) return;
    const nonTraditionalConfiguration = { ...config, companyName: 'Northfield' };
    const records = { nonTraditionalConfiguration, selectedAccount: northfield, isFrom: 'selectedIDNSList' };
    expect(steps.at(-1)).toEqual(['/non-traditional-Questionnaires', records]);
  });

  // Doesn't use the helper above, because that one queues an accepted cart first.
  it('stops if the cart is not saved', async () => {
    TestBed.inject(LoginProfileService).setLoginUserProfile(special);
    app.answers = [refused({ detail: 'Too many' })];
    await TestBed.inject(CartRegistration).begin();
    expect(app.steps.slice(1)).toEqual(['Attention: Too many']);
  });
});
