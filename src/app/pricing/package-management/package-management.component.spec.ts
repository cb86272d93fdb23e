/*
 * Checks the page of the current package with faked answers for the company's profile and for the
 * packages. A test sets both answers, enters the page and waits for a text in its content. The
 * cases cover how the two answers together decide the card, a reload after a failure, and a double
 * tap on the upgrade.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { PackageManagementComponent } from './package-management.component';

const owned = [
  { oid: 'G', code: 'GLD', name: 'Gold', price: 0 },
  { oid: 'P', code: 'PTM', name: 'Platinum', price: 149, currentPlan: true, overageSlot: true },
];
const answered = (value: unknown): CallResult<unknown> => ({ end: 'answered', value });
/**
 * Stands for a request that ended without an answer to use.
 */
const lost: CallResult<unknown> = { end: 'reported' };

describe('the page of the current package', () => {
  let company: CallResult<unknown>;
  let packages: CallResult<unknown>;
  let page: HTMLElement;

  beforeEach(() => {
    // The page sends two requests. The address tells them apart: one with "packages" in it gets
    // the list, another gets the company.
    const call = ({ url }: { url: string }) => Promise.resolve(url.includes('packages') ? packages : company);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        pageAt('/package-management'),
        { provide: HttpService, useValue: { call } },
        { provide: Arrivals, useValue: { url: signal('/package-management') } },
        { provide: UiHelperService, useValue: { whileLoading: (work: () => unknown) => work() } },
        { provide: AnalyticsService, useValue: { trackPageView: () => undefined, trackRequestEvent: () => undefined } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1' });
  });
  afterEach(() => page.remove());

  function enter(): void {
    page = TestBed.createComponent(PackageManagementComponent).nativeElement as HTMLElement;
    document.body.append(page);
  }
  const shows = (text: string) =>
    vi.waitFor(() => {
      TestBed.tick();
      // Runs of white space become one space, so the line breaks of the template don't matter to
      // the text sought.
      expect(page.querySelector('ion-content')!.textContent.replace(/\s+/g, ' ')).toContain(text);
    });

  it.each<[string, CallResult<unknown>, string]>([
    ['the current package even if the profile does not arrive', lost, 'Platinum$149'],
    ['the free package if a prepaid company has exceeded its limit', answered({ prepaidSupplier: true }), 'Gold$0'],
  ])('shows %s', async (_, said, text) => {
    // Both rows use the same owned packages. Only the company's answer differs, and it alone turns
    // Platinum into Gold as the card shown.
    company = said;
    packages = answered(owned);
    enter();
    await shows(text);
  });

  it('can be reloaded, and starts one upgrade for two taps', async () => {
    // Without a list there is no card, so the button for the reload is the first on the page.
    company = packages = lost;
    enter();
    await shows('Reload');
    packages = answered([...owned, { oid: 'D', code: 'DMD', name: 'Diamond', price: 299, eligibleToUpgrade: true }]);
    page.querySelector('ion-button')!.click();
    await shows('Upgrade Package');
    // This promise never settles, so the first upgrade is still under way when the second tap
    // comes.
    const start = vi
      .spyOn(TestBed.inject(PricingService), 'startPurchase')
      .mockReturnValue(new Promise(() => undefined));
    const upgrade = [...page.querySelectorAll('ion-button')].at(-1)!;
    upgrade.click();
    upgrade.click();
    // Compares all the calls, so a second one would fail the test even with the same argument.
    expect(start.mock.calls).toEqual([['manage-package']]);
  });
});
