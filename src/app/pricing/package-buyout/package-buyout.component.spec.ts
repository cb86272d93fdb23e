/*
 * Drives the buyout page through its own buttons, with fakes for requests, questions, terms and
 * navigation. The fakes write what they are asked into one shared list, steps, so a test checks
 * the order of events as well as the events. A test first sets the answer for the packages, then
 * opens the page, taps a button and waits for the entry that should come last. The list, the
 * address and the answer to questions are reset before each test.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { provideIonicAngular } from '@ionic/angular/provide';
import { defer, of } from 'rxjs';
import { pageAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { PricingService } from '../../session/purchase/pricing.service';
import { ServicePackage } from '../../session/purchase/service-package';
import { PackageTexts } from '../packages/package-texts';
import { PackageBuyoutComponent } from './package-buyout.component';

const signed = { tosSignedBy: 'REP1' };
const gold = { oid: 'G', code: 'GLD', name: 'Gold', price: 0 };
const platinum = { oid: 'P', code: 'PTM', name: 'Platinum', price: 149, currentPlan: true, subscribedPlan: true };
const diamond = { oid: 'D', code: 'DMD', name: 'Diamond', price: 299, eligibleToUpgrade: true };
/**
 * The page tells this detail to the representative, which is why the same text turns up in steps
 * when the list is refused.
 */
const refusal = new HttpFailure(400, '', 'x', '', { detail: 'None for you' });

describe('the package buyout page', () => {
  const url = signal('');
  // Must be set before the page is created, because the page asks for the list as soon as it is
  // entered.
  let packages: CallResult<unknown>;
  let steps: string[];
  let isSure: boolean;
  let page: HTMLElement;

  beforeEach(() => {
    url.set('/package-buyout');
    steps = [];
    isSure = true;
    // With defer, a request is recorded when it is subscribed to, not when it is merely built.
    // Each one adds two entries: the end of its address and its body as JSON.
    const send = (address: string, body: object) =>
      defer(() => {
        // Takes the run of small letters at the end of the address, so one that ends in "/orders"
        // is recorded as "orders".
        steps.push(/[a-z]+$/.exec(address)![0], JSON.stringify(body));
        // One answer serves both the order and the subscription. It needs an item, since keep
        // stops at an order without any.
        return of({ orderItems: [{ itemId: 'P', totalPrice: 0 }] });
      });
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: IonRouterOutlet, useValue: {} },
        pageAt('/package-buyout'),
        { provide: HttpService, useValue: { call: () => Promise.resolve(packages), postCall: send, putCall: send } },
        {
          provide: PackageTexts,
          useValue: {
            getPackageFAQs: () => Promise.resolve(''),
            // push returns the new length, which is at least 1 and so true; isSure alone decides
            // the answer.
            areTermsAgreed: () => Promise.resolve(!!steps.push('terms') && isSure),
          },
        },
        {
          provide: Questions,
          useValue: {
            ask: ({ message }: { message: string }) => Promise.resolve(!!steps.push(message) && isSure),
            tell: (message: string) => Promise.resolve(!!steps.push(message)),
          },
        },
        {
          provide: Arrivals,
          useValue: {
            url,
            open: (page: string) => Promise.resolve(!!steps.push(page)),
            // Resolves with true, so the page counts as left and the accounts aren't opened after
            // it.
            back: () => Promise.resolve(!!steps.push('back')),
          },
        },
        { provide: AnalyticsService, useValue: { trackPageView: vi.fn(), trackRequestEvent: vi.fn() } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1', vendorOid: 'VEN1' });
  });
  afterEach(() => page.remove());

  function enter(...offered: Partial<ServicePackage>[]): void {
    packages = { end: 'answered', value: offered };
    open();
  }
  // Separate from enter, so that a test can also open the page on an answer without a list.
  function open(): void {
    page = TestBed.createComponent(PackageBuyoutComponent).nativeElement as HTMLElement;
    document.body.append(page);
    TestBed.tick();
  }
  // The packages arrive later than the first rendering, so each attempt renders again before it
  // looks for the button. A missing button fails the attempt and leads to another; the click ends
  // them.
  const choose = (text: string) =>
    vi.waitFor(() => {
      TestBed.tick();
      const button = [...page.querySelectorAll('ion-button')].find(({ textContent }) => textContent.includes(text));
      expect(button).toBeDefined();
      button!.click();
    });
  const ends = (last: string) => vi.waitFor(() => expect(steps.at(-1)).toBe(last));

  it('keeps the current package if the representative confirms', async () => {
    // Diamond can be upgraded to, so the current Platinum counts as free despite its price of 149,
    // and the page asks before it keeps it. The signed terms are why "terms" isn't among the
    // steps.
    enter(gold, { ...platinum, ...signed }, diamond);
    await choose('Continue with Platinum');
    await ends('back');
    const order = '"packageOids":["P"],"preOrder":false,"confirmedPreorder":false';
    expect(steps).toEqual([
      expect.stringContaining('proceed with the Platinum package?'),
      'orders',
      expect.stringContaining(order),
      'subscriptions',
      expect.stringContaining('"planOid":"P"'),
      'back',
    ]);
    expect(TestBed.inject(PricingService).restrictPackageBuyoutPage$.value).toBe(true);
  });

  it('keeps the only package without asking', async () => {
    // With nothing to upgrade to, Platinum at 149 doesn't count as free. It is kept as the current
    // plan of an existing subscription, a way that has no question.
    enter({ ...platinum, ...signed });
    await choose('Continue with Platinum');
    await ends('back');
    expect(steps[0]).toBe('orders');
  });

  it('sends nothing if the representative does not confirm', async () => {
    isSure = false;
    enter(gold, { ...platinum, ...signed }, diamond);
    const ticked = (isTicked: boolean) =>
      vi.waitFor(() => {
        TestBed.tick();
        expect(page.querySelector('ion-checkbox')?.checked).toBe(isTicked);
      });
    // Waits until the box is on the page, since the event below needs an element to go to.
    await ticked(false);
    const tick = new CustomEvent('ionChange', { detail: { checked: true } });
    page.querySelector('ion-checkbox')!.dispatchEvent(tick);
    await ticked(true);
    await choose('Continue with Platinum');
    // Their "No" ends with this.
    await ticked(false);
    // The one entry is the question itself, so neither an order nor a subscription was sent.
    expect(steps).toHaveLength(1);
  });

  it.each([
    ['at once', signed, ['/pricing-model']],
    ['after the terms are accepted', {}, ['terms', '/pricing-model']],
  ])('goes on to the payment for another package %s', async (_, terms, expected) => {
    // Diamond is neither free nor current, so no question comes first. The two rows differ just in
    // the signed terms.
    enter({ ...platinum, ...terms }, diamond);
    await choose('Purchase Diamond');
    await ends('/pricing-model');
    expect(steps).toEqual(expected);
    const { selectedPackageOid$, whereRouterFrom$ } = TestBed.inject(PricingService);
    expect([selectedPackageOid$.value, whereRouterFrom$.value]).toEqual(['D', 'package_buyout']);
  });

  it('does not go on to the payment if the representative declines the terms', async () => {
    isSure = false;
    enter(platinum, diamond);
    await choose('Purchase Diamond');
    await vi.waitFor(() => expect(steps).toEqual(['terms']));
  });

  it.each<[string, CallResult<unknown>, string[]]>([
    ['is empty', { end: 'answered', value: [] }, ['back']],
    ['is refused', { end: 'refused', failure: refusal }, ['None for you', 'back']],
    ['does not arrive', { end: 'reported' }, ['back']],
  ])('goes back if the list of packages %s', async (_, answer, expected) => {
    // Set directly, because enter would wrap the value as an answered list. In the refused row,
    // the faked message counts as confirmed, so the page goes on to leave.
    packages = answer;
    open();
    await ends('back');
    expect(steps).toEqual(expected);
  });
});
