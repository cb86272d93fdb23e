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
    const arrivals = { url: () => page, open: () => Promise.resolve(true) };
    TestBed.configureTestingModule({ providers: [{ provide: Arrivals, useValue: arrivals }] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    service = TestBed.inject(PaidUserRefreshService);
  });

  const owned = (showBuyout?: boolean): CallResult<unknown> => ({
    end: 'answered',
    value: [
      { currentPlan: false, showBuyout: !showBuyout },
      { currentPlan: true, showBuyout },
    ],
  });

  it.each<[string, CallResult<unknown>, boolean, { opened?: unknown[]; told?: string }]>([
    [
      'a package to buy out',
      owned(true),
      false,
      { opened: ['/package-buyout', undefined, 'forward'], told: 'GetEligiblePackages_Success' },
    ],
    [
      'one in the pricing flow',
      owned(true),
      true,
      { opened: ['/package-buyout', undefined, 'root'], told: 'GetEligiblePackages_Success' },
    ],
    ['nothing to buy out', owned(false), false, { told: 'GetEligiblePackages_Success' }],
    ['a package that says nothing of it', owned(), false, { told: 'unexpected_response' }],
    ['an empty answer', { end: 'answered', value: { Status: 'Ok' } }, false, { told: 'unexpected_response' }],
    ['a refusal', { end: 'refused', failure: 'Not now' }, false, { told: 'GetEligiblePackages_Error' }],
    ['a sign-out', { end: 'signedOut' }, false, {}],
  ])('leads after %s where it should', async (_, answer, isPricingModelFlow, { opened, told }) => {
    const call = vi.spyOn(TestBed.inject(HttpService), 'call').mockResolvedValue(answer);
    const open = vi.spyOn(TestBed.inject(Arrivals), 'open');
    const analytics = TestBed.inject(AnalyticsService);
    vi.spyOn(analytics, 'trackRequestEvent').mockReturnValue();
    const track = vi.spyOn(analytics, 'trackSuccessEvent').mockReturnValue();

    page = isPricingModelFlow ? '/pricing-model/tier-plans' : '/supplier-menu/accounts';
    await service.getEligiblePackages(() => true, isPricingModelFlow);
    expect(call.mock.lastCall?.[0]).toMatchObject({ url: '/users/REP1001/packages/eligible', quiet: true });
    expect(open.mock.lastCall).toEqual(opened);
    expect(track.mock.lastCall?.[0]).toBe(told);
  });

  it.each<[string, Partial<{ place: string; isHere: boolean; hasModal: boolean; isPaying: boolean }>]>([
    ['over a form', { place: '/create-visit' }],
    ['over the declarations for a PIN', { place: '/statements' }],
    ['when the user has gone on meanwhile', { isHere: false }],
    ['over a modal, such as a PIN', { hasModal: true }],
    ['during a payment', { place: '/pricing-model/billing-info', isPaying: true }],
  ])('opens no buyout page %s', async (_, { place = '/supplier-menu/accounts', isHere = true, hasModal, isPaying }) => {
    vi.spyOn(TestBed.inject(HttpService), 'call').mockResolvedValue(owned(true));
    vi.spyOn(TestBed.inject(Modals), 'isAnyOpen').mockReturnValue(!!hasModal);
    const open = vi.spyOn(TestBed.inject(Arrivals), 'open');
    page = place;
    if (isPaying) TestBed.inject(Undisturbed).hold();
    await service.getEligiblePackages(() => isHere, true);
    expect(open).not.toHaveBeenCalled();
  });

  it('asks for no packages once the user has signed out', async () => {
    const call = vi.spyOn(TestBed.inject(HttpService), 'call');
    TestBed.inject(LoginProfileService).endSession();
    await service.getEligiblePackages(() => true);
    expect(call).not.toHaveBeenCalled();
  });

  describe('after the accounts have come', () => {
    let steps: string[];
    let company: CallResult<object | null>;
    let supervisor: StepEnd;
    let fresh: Partial<UserProfile>;

    beforeEach(() => {
      steps = [];
      company = { end: 'answered', value: { prepaidSupplier: true, tierName: 'Platinum' } };
      supervisor = 'next';
      fresh = { userId: 'jordan', oid: 'REP1001', paidUser: true, enforceSupervisorInfo: true };
      const profiles = TestBed.inject(LoginProfileService);
      const refresher = TestBed.inject(UserProfileRefreshService);
      vi.spyOn(refresher, 'refreshProfile').mockImplementation(async () => {
        return { end: 'answered', stored: await profiles.setUserProfileStorage(fresh) };
      });
      vi.spyOn(refresher, 'requestEnhancedProfile').mockImplementation(() => Promise.resolve(company));
      vi.spyOn(TestBed.inject(SupervisorService), 'ensureSupervisorInfo').mockImplementation(() => {
        steps.push(`supervisor, ${profiles.getLoginUserProfile().tierName}`);
        return Promise.resolve(supervisor);
      });
      vi.spyOn(service, 'getEligiblePackages').mockImplementation(() => {
        steps.push(`packages, ${profiles.getLoginUserProfile().tierName}`);
        return Promise.resolve();
      });
    });

    it('asks for the supervisor, keeps what the company has bought, and looks at what there is to buy', async () => {
      await service.getUserProfile(() => true);
      expect(steps).toEqual(['supervisor, undefined', 'packages, Platinum']);
    });

    it.each<[string, () => void, string[]]>([
      ['the user has signed out over the question', () => (supervisor = 'stop'), ['supervisor, undefined']],
      ['the answer says nothing', () => (company = { end: 'answered', value: null }), ['supervisor, undefined']],
      ['there is no answer', () => (company = { end: 'offline' }), []],
      ['the user has not paid', () => (fresh.paidUser = false), ['supervisor, undefined']],
      ['the company wants no supervisors', () => (fresh.enforceSupervisorInfo = false), ['packages, Platinum']],
      [
        'the buyout page is not for this user',
        () => TestBed.inject(PricingService).restrictPackageBuyoutPage$.next(true),
        ['supervisor, undefined'],
      ],
    ])('asks only what it has to when %s', async (_, change, expected) => {
      change();
      await service.getUserProfile(() => true);
      expect(steps).toEqual(expected);
    });
  });
});
