/*
 * Tests when the buyout page opens and which steps follow once the accounts are loaded. The first
 * group calls getEligiblePackages directly with a faked answer and a faked current page. The
 * nested group replaces that method and the refresh calls, and records the order of the steps
 * together with the tier name stored at that moment. Variables set by each test are read by the
 * fakes only when called, so a test can change them after the shared setup.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UserProfile } from '../core/profile/user-profile';
import { Arrivals } from '../core/ui/arrivals';
import { Modals } from '../core/ui/overlays/modals';
import { PaidUserRefreshService } from './paid-user-refresh.service';
import { PricingService } from './purchase/pricing.service';
import { StepEnd } from './step-end';
import { SupervisorService } from './supervisor/supervisor.service';
import { Undisturbed } from './undisturbed';
import { UserProfileRefreshService } from './user-profile-refresh.service';

describe('PaidUserRefreshService', () => {
  let service: PaidUserRefreshService;
  let page: string;

  beforeEach(() => {
    // Returns the page lazily, because the tests assign it after the service has been created.
    const arrivals = { url: () => page, open: () => Promise.resolve(true) };
    TestBed.configureTestingModule({ providers: [{ provide: Arrivals, useValue: arrivals }] });
    // The oid is needed: without it getEligiblePackages returns before it sends a request.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    service = TestBed.inject(PaidUserRefreshService);
  });

  // The package that isn't the current plan comes first and carries the opposite flag. Code that
  // took the first package instead of the current one would therefore fail: owned(true) would open
  // nothing, and owned() would open the page.
  const owned = (showBuyout?: boolean): CallResult<unknown> => ({
    end: 'answered',
    value: [
      { currentPlan: false, showBuyout: !showBuyout },
      { currentPlan: true, showBuyout },
    ],
  });

  // A row without "opened" or "told" expects that no page was opened or no such event was tracked.
  it.each<[string, CallResult<unknown>, boolean, { opened?: unknown[]; told?: string }]>([
    [
      'a package to buy out',
      owned(true),
      false,
      { opened: ['/package-buyout', undefined, 'forward'], told: 'GetEligiblePackages_Success' },
    ],
    [
      'a package to buy out in the pricing flow',
      owned(true),
      true,
      { opened: ['/package-buyout', undefined, 'root'], told: 'GetEligiblePackages_Success' },
    ],
    ['nothing to buy out', owned(false), false, { told: 'GetEligiblePackages_Success' }],
    ['a package that does not say whether to buy it out', owned(), false, { told: 'unexpected_response' }],
    ['an empty answer', { end: 'answered', value: { Status: 'Ok' } }, false, { told: 'unexpected_response' }],
    ['a refusal', { end: 'refused', failure: 'Not now' }, false, { told: 'GetEligiblePackages_Error' }],
    ['a sign-out', { end: 'signedOut' }, false, {}],
  ])('opens the buyout page only if needed, after %s', async (_, answer, isPricingModelFlow, { opened, told }) => {
    const call = vi.spyOn(TestBed.inject(HttpService), 'call').mockResolvedValue(answer);
    const open = vi.spyOn(TestBed.inject(Arrivals), 'open');
    const analytics = TestBed.inject(AnalyticsService);
    vi.spyOn(analytics, 'trackRequestEvent').mockReturnValue();
    const track = vi.spyOn(analytics, 'trackSuccessEvent').mockReturnValue();

    // The page has to suit the flow, since pages under /pricing-model are accepted only when
    // isPricingModelFlow is true.
    page = isPricingModelFlow ? '/pricing-model/tier-plans' : '/supplier-menu/accounts';
    await service.getEligiblePackages(() => true, isPricingModelFlow);
    expect(call.mock.lastCall?.[0]).toMatchObject({ url: '/users/REP1001/packages/eligible', quiet: true });
    // lastCall is undefined if the spy was never called, which matches a row that leaves out
    // "opened".
    expect(open.mock.lastCall).toEqual(opened);
    expect(track.mock.lastCall?.[0]).toBe(told);
  });

  // Each row changes the place or one condition in a case that would otherwise open the page, so
  // the change named in the row is what prevents it.
  it.each<[string, Partial<{ place: string; isHere: boolean; isAsked: boolean; isPaying: boolean }>]>([
    ['over a form', { place: '/create-visit' }],
    ['over the declarations for a PIN', { place: '/statements' }],
    ['if the user has left the page', { isHere: false }],
    ['over a PIN or a question', { isAsked: true }],
    ['during a payment', { place: '/pricing-model/billing-info', isPaying: true }],
  ])('opens no buyout page %s', async (_, { place = '/supplier-menu/accounts', isHere = true, isAsked, isPaying }) => {
    // The current plan has to be bought out, so the answer itself gives no reason to stay on the
    // page.
    vi.spyOn(TestBed.inject(HttpService), 'call').mockResolvedValue(owned(true));
    vi.spyOn(TestBed.inject(Modals), 'isAnythingAsked').mockReturnValue(!!isAsked);
    const open = vi.spyOn(TestBed.inject(Arrivals), 'open');
    page = place;
    // The pricing page would be allowed in this flow, so only the hold keeps the buyout page
    // closed.
    if (isPaying) TestBed.inject(Undisturbed).hold();
    await service.getEligiblePackages(() => isHere, true);
    expect(open).not.toHaveBeenCalled();
  });

  it('requests no packages after a sign-out', async () => {
    const call = vi.spyOn(TestBed.inject(HttpService), 'call');
    // Ending the session removes the oid, the condition for sending the request.
    TestBed.inject(LoginProfileService).endSession();
    await service.getEligiblePackages(() => true);
    expect(call).not.toHaveBeenCalled();
  });

  describe('after the accounts are loaded', () => {
    let steps: string[];
    let company: CallResult<object | null>;
    let supervisor: StepEnd;
    // The profile that the faked refresh stores. Rows change its flags before the service runs.
    let fresh: Partial<UserProfile>;

    beforeEach(() => {
      steps = [];
      company = { end: 'answered', value: { prepaidSupplier: true, tierName: 'Platinum' } };
      supervisor = 'next';
      fresh = { userId: 'jordan', oid: 'REP1001', paidUser: true, enforceSupervisorInfo: true };
      const profiles = TestBed.inject(LoginProfileService);
      const refresher = TestBed.inject(UserProfileRefreshService);
      // Stores the profile as the real refresh would, because getUserProfile takes the supervisor
      // flag and the oid from the stored result and ends without one.
      vi.spyOn(refresher, 'refreshProfile').mockImplementation(async () => {
        return { end: 'answered', stored: await profiles.setUserProfileStorage(fresh) };
      });
      // A function is used rather than a fixed value, so that a row can still replace company
      // after this setup.
      vi.spyOn(refresher, 'requestEnhancedProfile').mockImplementation(() => Promise.resolve(company));
      vi.spyOn(TestBed.inject(SupervisorService), 'ensureSupervisorInfo').mockImplementation(() => {
        // The tier name shows whether the company's data had been stored by this step.
        steps.push(`supervisor, ${profiles.getLoginUserProfile().tierName}`);
        return Promise.resolve(supervisor);
      });
      // Replaces the method on the instance. getUserProfile calls it through "this" and so reaches
      // the replacement, which keeps requests for packages out of these tests.
      vi.spyOn(service, 'getEligiblePackages').mockImplementation(() => {
        steps.push(`packages, ${profiles.getLoginUserProfile().tierName}`);
        return Promise.resolve();
      });
    });

    it('asks for the supervisor, stores what the company has bought, and requests the packages to buy', async () => {
      await service.getUserProfile(() => true);
      // The supervisor step sees no tier because the company's changes are stored only after it;
      // the packages step already sees Platinum.
      expect(steps).toEqual(['supervisor, undefined', 'packages, Platinum']);
    });

    // The list shows how far the method got. Being offline ends it before the supervisor step, so
    // nothing is recorded. An empty answer still asks for the supervisor, but then has no company
    // data to store and stops before the packages. With enforceSupervisorInfo false only the first
    // step is left out.
    it.each<[string, () => void, string[]]>([
      ['the user signs out instead of answering', () => (supervisor = 'stop'), ['supervisor, undefined']],
      ['the answer is empty', () => (company = { end: 'answered', value: null }), ['supervisor, undefined']],
      ['there is no answer', () => (company = { end: 'offline' }), []],
      ['the user has not paid', () => (fresh.paidUser = false), ['supervisor, undefined']],
      ['the company wants no supervisors', () => (fresh.enforceSupervisorInfo = false), ['packages, Platinum']],
      [
        'the user must not see the buyout page',
        () => TestBed.inject(PricingService).restrictPackageBuyoutPage$.next(true),
        ['supervisor, undefined'],
      ],
    ])('leaves out unnecessary steps if %s', async (_, change, expected) => {
      // Has to run before getUserProfile, which reads the changed values as it goes.
      change();
      await service.getUserProfile(() => true);
      expect(steps).toEqual(expected);
    });
  });
});
