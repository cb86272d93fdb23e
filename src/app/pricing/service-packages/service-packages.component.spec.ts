/*
 * Runs the service packages page with the real `Purchase`, while HTTP, navigation, analytics and
 * the package texts are replaced by fakes. The HTTP and terms fakes read shared variables when
 * they are called, so a test sets its answers first and then calls `enter`. `enter` can price an
 * order beforehand, creates the page and leaves `sent` empty, so that the tests see just the
 * requests of the page itself. The outcome is then read from `sent`, the priced requests, and
 * `opened`, the addresses that were navigated to.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { EMPTY, Observable, of, throwError } from 'rxjs';
import { pageAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpFailure } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { PackageTexts } from '../packages/package-texts';
import { Purchase } from '../purchase';
import { PriceOrderRequest } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { WithoutPayment } from '../without-payment';
import { ServicePackagesComponent } from './service-packages.component';

/**
 * The discount matters: because of it, a changed order is sent with `applyCoupon: false`.
 */
const tier = { type: 'tierplan', itemId: 'TIER2', discountPrice: 5 };
const order = { oid: 'O1', totalPrice: 9, selectedIdns: ['CUS1'], orderItems: [tier] };
/**
 * Gold is the current plan and Platinum an upgrade, which gives their buttons different texts:
 * "Continue with Gold" and "Purchase Platinum".
 */
const packages = [
  { oid: 'G', code: 'GLD', name: 'Gold', price: 0, currentPlan: true },
  { oid: 'P', code: 'PTM', name: 'Platinum', price: 149, eligibleToUpgrade: true },
];
/**
 * An answer with status 400. With a detail, the page has a reason to go on without packages;
 * without one, it stays open.
 */
const refusal = (detail?: string) => throwError(() => new HttpFailure(400, '', 'x', '', { detail }));

describe('the service packages', () => {
  const url = signal('');
  let offered: Observable<unknown>;
  let priced: object;
  let company: object;
  let sent: PriceOrderRequest[];
  let opened: string[];
  let isAgreed: boolean;
  let page: HTMLElement;

  beforeEach(() => {
    url.set('/pricing-model/service-packages');
    offered = of(packages);
    priced = order;
    company = {};
    sent = [];
    opened = [];
    isAgreed = true;
    // Serves new and changed orders alike. The id is set last, so a priced order is called O2 even
    // though `order` says O1, and the change that follows has to be sent for O2.
    const price = (_: string, request: PriceOrderRequest) => {
      sent.push(request);
      return of({ ...priced, oid: 'O2' });
    };
    // `offered` is returned as it is, so a test can also let the request fail or complete without
    // a value.
    const getCall = (address: string) => {
      if (address.includes('packages')) return offered;
      return of(address.includes('enhanceprofile') ? company : {});
    };
    // The fake `open` records the address but leaves `url` alone, so the page still counts as
    // current after a navigation. `push` returns the new length, which is at least 1, so `open`
    // resolves with true.
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        Purchase,
        WithoutPayment,
        pageAt('/pricing-model/service-packages'),
        { provide: HttpService, useValue: { getCall, postCall: price, patchCall: price } },
        { provide: Arrivals, useValue: { url, open: (page: string) => Promise.resolve(!!opened.push(page)) } },
        {
          provide: AnalyticsService,
          useValue: { trackPageView: vi.fn(), trackRequestEvent: vi.fn(), trackSuccessEvent: vi.fn() },
        },
        {
          provide: PackageTexts,
          useValue: { getPackageFAQs: () => Promise.resolve(''), areTermsAgreed: () => Promise.resolve(isAgreed) },
        },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'casey', oid: 'REP2', vendorOid: 'VEN1' });
  });
  afterEach(() => page.remove());

  // The origin is set before the page is created, because it decides whether the page changes a
  // package or adds one to an order.
  async function enter(origin: string, isPriced: boolean): Promise<void> {
    TestBed.inject(PricingService).whereRouterFrom$.next(origin);
    const purchase = TestBed.inject(Purchase);
    // Pricing through `Purchase` is what fills `purchase.order`, which the page later extends.
    if (isPriced) await purchase.priced(TestBed.inject(PricingModelOperations).placeOrder({}));
    sent = [];
    page = TestBed.createComponent(ServicePackagesComponent).nativeElement as HTMLElement;
    document.body.append(page);
    TestBed.tick();
  }
  const button = (text: string) =>
    vi.waitFor(() => {
      // Renders pending changes on each attempt. A missing button makes the expectation throw, and
      // `waitFor` then tries again.
      TestBed.tick();
      const found = [...page.querySelectorAll('ion-button')].find(({ textContent }) => textContent.includes(text));
      expect(found).toBeDefined();
      return found!;
    });

  it.each<[string, string, boolean, object]>([
    [
      'are added to the order of the tier plan',
      'account-list',
      true,
      { id: 'O2', tierPlanId: 'TIER2', selectedIdns: ['CUS1'], applyCoupon: false, packageOids: ['P'] },
    ],
    ['get an order of their own', 'manage-package', false, { packageOids: ['P'] }],
  ])('%s, from "%s"', async (_, origin, isPriced, request) => {
    await enter(origin, isPriced);
    const purchase = await button('Purchase Platinum');
    purchase.click();
    // The second click comes while the first order is still being placed. It must not send another
    // request, so `sent` has one entry below.
    purchase.click();
    await vi.waitFor(() => expect(opened).toEqual(['/pricing-model/billing-info']));
    expect(sent).toEqual([{ userOid: 'REP2', vendorOid: 'VEN1', ...request }]);
  });

  // Both cases have a total of 0. The company's answer alone decides between the billing page and
  // the end of the registration.
  it.each([
    ['lead to the billing page if they are free', false, '/pricing-model/billing-info'],
    ['complete the registration if they are free for a prepaid company', true, '/supplier-menu/accounts'],
  ])('%s', async (_, prepaidSupplier, page) => {
    company = { prepaidSupplier };
    priced = { ...order, totalPrice: 0 };
    await enter('account-list', true);
    (await button('Purchase Platinum')).click();
    await vi.waitFor(() => expect(opened).toEqual([page]));
  });

  it('stay open if an order would lead to a refund', async () => {
    priced = { ...priced, action: 'Refund' };
    // Replaces the real alert, which `openBill` shows instead of opening the billing page.
    const tell = vi.spyOn(TestBed.inject(UiHelperService), 'showAlert').mockReturnValue();
    await enter('manage-package', false);
    (await button('Purchase Platinum')).click();
    await vi.waitFor(() => expect(tell).toHaveBeenCalled());
    expect(opened).toEqual([]);
  });

  it('lead back to the tier plans without an order', async () => {
    await enter('account-list', false);
    (await button('Continue with Gold')).click();
    await vi.waitFor(() => expect(opened).toEqual(['/pricing-model/tier-plans']));
  });

  it('are not ordered unless the user agrees to the terms', async () => {
    isAgreed = false;
    await enter('account-list', true);
    (await button('Purchase Platinum')).click();
    // Lets the pending promises finish first. Both lists are empty from the start, so waiting for
    // them to be empty would prove nothing.
    await new Promise((resolve) => setTimeout(resolve));
    expect([sent, opened]).toEqual([[], []]);
  });

  // The third answer does give a reason, but without a priced order there is nothing to go on
  // with, so the page stays open as well.
  it.each<[string, boolean, Observable<unknown>]>([
    ['lost', true, EMPTY],
    ['refused without a reason', true, refusal()],
    ['refused, with nothing priced yet', false, refusal('None')],
    ['an empty list', true, of([])],
  ])('can be reloaded if the answer is %s', async (_, isPriced, answer) => {
    offered = answer;
    await enter(isPriced ? 'account-list' : 'manage-package', isPriced);
    const reload = await button('Reload');
    // Has to come before the click, since the fake hands out whatever `offered` holds at the time
    // of the request.
    offered = of(packages);
    reload.click();
    await button('Platinum');
    expect(opened).toEqual([]);
  });

  it('are skipped if the server says why there are none, but only once', async () => {
    offered = refusal('None for you');
    await enter('account-list', true);
    await vi.waitFor(() => expect(opened).toEqual(['/pricing-model/billing-info']));
    url.set('/pricing-model/billing-info');
    // Lets the page notice that it was left. Without this tick, readers of the signal would see
    // just the final address, which equals the first one.
    TestBed.tick();
    url.set('/pricing-model/service-packages');
    // Neither the second visit nor the reload may navigate again, although the server repeats its
    // reason.
    (await button('Reload')).click();
    await button('Reload');
    expect(opened).toHaveLength(1);
  });

  it('are not skipped if the order already has a package', async () => {
    offered = refusal('None for you');
    // The former order already contains package P, so this refusal doesn't send the buyer on, even
    // on the first visit.
    priced = { ...order, orderItems: [tier, { type: 'package', itemId: 'P' }] };
    await enter('account-list', true);
    await button('Reload');
    expect(opened).toEqual([]);
  });
});
