import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService, TrackerKey, WebEvent } from '../../core/analytics/google-analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { PricingService } from '../../session/purchase/pricing.service';
import { NewProgramRegisterComponent } from './new-program-register.component';

describe('the registration page', () => {
  let steps: unknown[];
  let landing: { event: WebEvent; tracker: TrackerKey };
  let pricing: PricingService;

  beforeEach(() => {
    steps = [];
    const nothing = () => undefined;
    const trackEvent = (event: WebEvent, _: object, tracker: TrackerKey) => void (landing = { event, tracker });
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: Arrivals, useValue: { open: (...move: unknown[]) => Promise.resolve(steps.push(move)) } },
        { provide: AnalyticsService, useValue: { trackPageView: nothing, trackRequestEvent: nothing } },
        { provide: GoogleAnalyticsService, useValue: { trackEvent } },
      ],
    });
    pricing = TestBed.inject(PricingService);
    vi.spyOn(pricing, 'callRegistrationStatus').mockImplementation((...request) =>
      Promise.resolve(void steps.push(request)),
    );
    const casey = { userId: 'casey', oid: 'REP2', fein: '00-1', vendorOid: 'VEN1' };
    TestBed.inject(LoginProfileService).setLoginUserProfile(casey);
  });

  function show(): (name: string) => void {
    const fixture = TestBed.createComponent(NewProgramRegisterComponent);
    fixture.detectChanges();
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-button')];
    return (name) => buttons.find(({ textContent }) => textContent.trim() === name)!.click();
  }

  it.each([
    ['New_Registration_Flow', 'reguiGoogleAnalyticsTrackerId', 0],
    ['Unpaid_User_Flow', 'vendordashboardGoogleAnalyticsTrackerId', 5],
  ])('reports the user to analytics as part of the %s', async (category, tracker, accounts) => {
    pricing.fbaCategory$.next(category);
    pricing.accountCount$.next(5);
    show();
    expect(landing).toMatchObject({
      event: { eventCategory: category, eventLabel: 'userId:casey#fein:00-1#vendorOid:VEN1#userOid:REP2' },
      tracker,
    });
    expect(pricing.accountCount$.value).toBe(accounts);
    expect(await TestBed.inject(StorageService).getItem('isUnpaidFlow')).toBe(true);
  });

  it.each([
    ['Select My Health System(s)', ['/unpaid-supplier-menu/add-account', { isFromFab: true }]],
    ['Select My Access Tier', [{}, 'unpaidRegistered']],
  ])('reacts to "%s" once for two taps, and again when the user comes back', async (name, step) => {
    const tap = show();
    tap(name);
    tap(name);
    expect(steps).toEqual([step]);
    await wait(0);
    tap(name);
    expect(steps).toEqual([step, step]);
  });
});
