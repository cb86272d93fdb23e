/*
 * Runs the component that directs a purchase against a fake server and compares what the user and
 * the server would notice. Requests, messages and page changes all go into one list, `steps`, so a
 * test checks their order as well as their presence. Each test sets `answers`, calls `enter` with
 * an origin and a registration status, and gets the steps up to the first opened page or the way
 * back. Calling `enter` again within a test makes a new component but keeps the root services,
 * which is how the refund tests check what is remembered between visits.
 */
import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { defer, EMPTY, Observable, of, throwError } from 'rxjs';
import { pageAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpFailure } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { RegistrationStatus } from '../../session/registration/registration-status';
import { PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { PricingModelComponent } from './pricing-model.component';

const buyer = { userId: 'jordan', oid: 'REP1', vendorOid: 'VEN1', fein: '00-1', paidUser: true };
const company = { userOid: 'REP1', vendorOid: 'VEN1', fein: '00-1', prepaidSupplier: false };
const coupon = { id: 'CPN1', code: 'SAVE', discountType: 'Price', discountValue: 10 } as const;
const tier = { oid: 'I1', type: 'tierplan', itemId: 'TIER2', itemName: 'Access 25', price: 9, totalPrice: 9 } as const;
const order = (about: Partial<PriceOrderResponse>): PriceOrderResponse => ({ oid: 'O1', orderItems: [tier], ...about });

/**
 * Completes without a value, like a request whose answer never arrives. Unlike a refusal it
 * carries no reason: a lost order leads back without any message.
 */
const lost = EMPTY;
/**
 * The `detail` decides what follows for an order or a checkout: with a reason, the reason is
 * shown; without one, the component takes the plans as changed and loads the registration status
 * again.
 */
const refused = (detail?: string) =>
  throwError(() => new HttpFailure(400, 'Bad Request', 'x', 'Bad request', { detail }));

/** Short names for the requests that the tests look at. */
const names: [RegExp, string][] = [
  [/enhanceprofile/, 'company'],
  [/transactions\/recent/, 'payment'],
  [/registrationstatus/, 'status'],
  [/\/v1\/orders$/, 'order'],
  [/O1$/, 'change'],
  [/checkout$/, 'checkout'],
  [/eligible$/, 'packages'],
  [/subscriptions$/, 'subscribe'],
  [/TX1\/refund/, 'refund'],
  [/details$/, 'details'],
  [/idns$/, 'register'],
  [/coupons\/CPN1/, 'redeem'],
];

describe('the pricing pages', () => {
  const accounts = 'open /supplier-menu/accounts';
  let answers: Record<string, Observable<unknown> | Observable<unknown>[]>;
  /** The requests, messages and opened pages, in order. */
  let steps: string[];
  let pricing: PricingService;
  let isOnline: boolean;
  let pages: ComponentFixture<PricingModelComponent> | undefined;
  const url = signal('/supplier-menu/accounts');

  beforeEach(() => {
    isOnline = true;
    pages = undefined;
    answers = {
      company: of(company),
      payment: of({ oid: 'TX1' }),
      register: of({ status: 'Success' }),
    };
    // `defer` puts off the work until somebody subscribes, so a step is noted when the request is
    // really sent, and a repeated subscription counts as another request.
    const send = (address: string) =>
      defer(() => {
        const name = names.find(([part]) => part.test(address))?.[1];
        // Requests without a short name succeed with an empty object and leave no step, so they
        // can't disturb the expected lists.
        if (!name) return of({});
        // These two are started without being awaited when a purchase begins, so their place among
        // the other steps would say nothing about the order under test.
        if (!['company', 'payment'].includes(name)) steps.push(name);
        const answer = answers[name] ?? of({});
        // A list is used up from the front, but its last answer stays and repeats. With `[refused,
        // success]` the first request is refused, and the second and later ones succeed.
        return Array.isArray(answer) ? (answer.length > 1 ? answer.shift()! : answer[0]!) : answer;
      });
    // Keeps the first 20 characters, which is why long messages look cut off in the expected
    // lists. It returns the new length of `steps`, never zero, and `tell` relies on that to wait
    // for 1 millisecond.
    const say = (message: unknown) => steps.push(`"${(message as string).slice(0, 20)}"`);
    url.set('/supplier-menu/accounts');
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { getCall: send, postCall: send, putCall: send, patchCall: send } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: vi.fn(), trackSuccessEvent: vi.fn() } },
        pageAt('/pricing-model'),
        {
          provide: Questions,
          // The user takes a moment to read it.
          useValue: { tell: (message: string) => wait(say(message) && 1).then(() => true) },
        },
        {
          provide: UiHelperService,
          useValue: {
            isNetworkConnected: () => isOnline,
            whileLoading: (work: () => unknown) => work(),
            showAlert: (message: string) => say(message || 'Something went wrong'),
            showConfirmAlert: ({ message }: { message: string }) => say(message),
          },
        },
        {
          provide: Arrivals,
          useValue: {
            url,
            // The address has to move along, because the component goes back only while the
            // address is exactly `/pricing-model`.
            open: (page: string) => {
              steps.push(`open ${page}`);
              url.set(page);
              return Promise.resolve(true);
            },
            // Resolves with true, since the new length of `steps` is at least 1. The component
            // therefore doesn't need its other way back, `pricingBackBtnCase`.
            back: () => {
              url.set('/supplier-menu/accounts');
              return Promise.resolve(!!steps.push('back'));
            },
          },
        },
      ],
    });
    // Drops the router outlet, so no page of the purchase is created and the steps come from the
    // component and its services. The component's own providers stay in place.
    TestBed.overrideComponent(PricingModelComponent, { set: { imports: [], template: '' } });
    TestBed.inject(LoginProfileService).setLoginUserProfile(buyer);
    pricing = TestBed.inject(PricingService);
    pricing.selectIDNs$.next(['CUS1']);
  });

  /** Resolves with the steps until a page opens. */
  async function enter(origin: string, status?: Partial<RegistrationStatus>): Promise<string[]> {
    // The list is replaced, not emptied, so a result that an earlier call returned keeps its
    // steps.
    steps = [];
    // The former component must stop listening to the store's refusals, or two components would
    // answer the same refusal.
    pages?.destroy();
    pricing.whereRouterFrom$.next(origin);
    pricing.registrationStatus$.next((status as RegistrationStatus | undefined) ?? null);
    pages = TestBed.createComponent(PricingModelComponent);
    // The component is made while the address is still elsewhere. The change to `/pricing-model`
    // and the tick after it then stand for the user's arrival.
    url.set('/pricing-model');
    TestBed.tick();
    // Looks at the last step alone, so a flow that shows messages or sends requests first is
    // followed until it opens a page or goes back.
    await vi.waitFor(() => expect(steps.at(-1)).toMatch(/^(open|back)/));
    return steps;
  }

  // The columns are the destination, the origin, the landing page, the priced order and the
  // expected steps. A price of 0 still leads to the bill from `courses-list` and `package_buyout`,
  // while the same price for a membership skips it and registers at once. A coupon is redeemed
  // after the registration, provided it has an id and the order isn't a refund.
  it.each<[string, string, RegistrationStatus['landingPage'], Partial<PriceOrderResponse>, string[]]>([
    ['the tier plans', 'account-list', 'TIER PLAN', {}, ['open /pricing-model/tier-plans']],
    ['the packages', 'manage-package', 'TIER PLAN', {}, ['open /pricing-model/service-packages']],
    ['the bill', 'account-list', 'CALCULATE PRICE', { totalPrice: 5 }, ['order', 'open /pricing-model/billing-info']],
    ['the bill', 'courses-list', undefined, { totalPrice: 5 }, ['order', 'open /pricing-model/billing-info']],
    ['the bill', 'courses-list', undefined, { totalPrice: 0 }, ['order', 'open /pricing-model/billing-info']],
    ['the bill', 'package_buyout', undefined, { totalPrice: 0 }, ['order', 'open /pricing-model/billing-info']],
    ['the accounts', 'account-list', 'SAVE IDN', {}, ['register', accounts]],
    ['the accounts', 'account-list', 'CALCULATE PRICE', { totalPrice: 0 }, ['order', 'register', accounts]],
    [
      'the accounts, with a coupon',
      'account-list',
      'CALCULATE PRICE',
      { totalPrice: 0, attention: 'Paid by coupon', couponDetails: coupon },
      ['order', '"Paid by coupon"', 'details', 'register', 'redeem', accounts],
    ],
    [
      'the accounts, with a coupon that has no id',
      'account-list',
      'CALCULATE PRICE',
      { totalPrice: 0, attention: 'Paid by coupon', action: 'None', couponDetails: { ...coupon, id: undefined } },
      ['order', '"Paid by coupon"', 'register', accounts],
    ],
    [
      'the accounts, with a refund',
      'account-list',
      'CALCULATE PRICE',
      { totalPrice: 5, attention: 'Cheaper', action: 'Refund', couponDetails: coupon },
      ['order', '"Cheaper"', 'refund', 'register', accounts],
    ],
    [
      'the accounts, with a refund without a message',
      'account-list',
      'CALCULATE PRICE',
      { totalPrice: 5, action: 'Refund' },
      ['order', 'refund', 'register', accounts],
    ],
  ])('lead to %s from "%s" with "%s"', async (_, origin, landingPage, priced, expected) => {
    answers['order'] = of(order(priced));
    expect(await enter(origin, { landingPage })).toEqual(expected);
  });

  it.each(['courses-list', 'package_buyout'])(
    'neither charge nor send a refund for a purchase without a tier plan, from "%s"',
    async (origin) => {
      // This is the kind of order that leads to a refund for a membership. Here neither a refund
      // nor the billing page may follow.
      answers['order'] = of(order({ totalPrice: 5, action: 'Refund' }));
      expect(await enter(origin)).toEqual(['order', '"Something went wrong"', 'back']);
    },
  );

  // The details are saved before the registration is sent. An ordinary company without a coupon
  // skips that step, as the rows for `SAVE IDN` above show.
  it('save the registration details for a prepaid company', async () => {
    answers['company'] = of({ ...company, prepaidSupplier: true });
    expect(await enter('account-list', { landingPage: 'SAVE IDN' })).toEqual(['details', 'register', accounts]);
  });

  // The free order is still placed and the accounts still open; an empty choice leaves out just
  // the `register` step.
  it('send no registration if no health system was chosen', async () => {
    pricing.selectIDNs$.next([]);
    answers['order'] = of(order({ totalPrice: 0 }));
    expect(await enter('account-list', { landingPage: 'CALCULATE PRICE' })).toEqual(['order', accounts]);
  });

  describe('go back to where the purchase began', () => {
    it.each<[string, Partial<RegistrationStatus>, Record<string, Observable<unknown>>, string[]]>([
      ['a refused order', { landingPage: 'CALCULATE PRICE' }, { order: refused('No') }, ['order', 'back']],
      ['a lost order', { landingPage: 'CALCULATE PRICE' }, { order: lost }, ['order', 'back']],
      [
        'an order without a price',
        { landingPage: 'CALCULATE PRICE' },
        { order: of({ oid: 'O1', totalPrice: null }) },
        ['order', '"Something went wrong"', 'back'],
      ],
      ['a lost company', { landingPage: 'SAVE IDN' }, { company: lost }, ['back']],
      ['a lost registration', { landingPage: 'SAVE IDN' }, { register: lost }, ['register', 'back']],
      [
        'a registration that did not succeed',
        { landingPage: 'SAVE IDN' },
        { register: of({ status: 'failed' }) },
        ['register', '"Something went wrong"', 'back'],
      ],
    ])('after %s', async (_, status, said, expected) => {
      Object.assign(answers, said);
      // The reason for a refused order is told apart from the path that goes back, so it is left
      // out here and the test doesn't depend on its place.
      const seen = (await enter('account-list', status)).filter((step) => step !== '"No"');
      expect(seen).toEqual(expected);
    });
  });

  const registered = ['register', accounts];
  // The last two columns are the steps of the first visit and of the next one. If the refund may
  // have been paid, because its answer was lost or just the registration failed, the next visit
  // only registers. If it was refused or there was no payment to refund, no money has moved, and
  // the next visit tries the refund again.
  it.each<[string, Record<string, Observable<unknown>[]>, string[], string[]]>([
    ['the answer to a refund is lost', { refund: [lost] }, ['refund', '"Your money may be on"', accounts], registered],
    [
      'the registration after it is refused',
      { register: [refused('Closed'), of({ status: 'success' })] },
      ['refund', 'register', '"Closed"', accounts],
      registered,
    ],
    [
      'the refund is refused',
      { refund: [refused('Too late'), of({})] },
      ['refund', '"Too late"', 'back'],
      ['refund', ...registered],
    ],
    [
      'there is no payment to refund',
      { payment: [lost, lost, of({ oid: 'TX1' })] },
      ['"Something went wrong"', 'back'],
      ['refund', ...registered],
    ],
  ])('send no second refund if %s', async (_, said, expected, next) => {
    Object.assign(answers, said);
    // Every visit thus starts with the order and the message "Cheaper", the two steps that
    // `slice(2)` removes below.
    answers['order'] = of(order({ totalPrice: 5, attention: 'Cheaper', action: 'Refund' }));
    const status = { landingPage: 'CALCULATE PRICE' } as const;
    expect((await enter('account-list', status)).slice(2)).toEqual(expected);
    expect((await enter('account-list', status)).slice(2)).toEqual(next);
    // The first refund is complete, so another change may lead to a new one.
    answers['refund'] = of({});
    answers['register'] = of({ status: 'success' });
    expect((await enter('account-list', status)).slice(2)).toEqual(['refund', ...registered]);
  });

  // Both prices come with the same order id, `O1`, so the price alone tells the two changes apart.
  // The refund for 5 stays open after its refused registration. Neither the plain registration nor
  // the one for 7 closes it, so the second order for 5 registers without another refund. That
  // registration completes it, and a third order for 5 is refunded anew.
  it('send each refund once, whatever else is registered before its own registration', async () => {
    const choose = (totalPrice: number) => {
      answers['order'] = of(order({ totalPrice, action: 'Refund' }));
      return enter('account-list', { landingPage: 'CALCULATE PRICE' });
    };
    const success = of({ status: 'success' });
    answers['register'] = [refused('Closed'), success];
    expect(await choose(5)).toEqual(['order', 'refund', 'register', '"Closed"', accounts]);
    expect(await enter('account-list', { landingPage: 'SAVE IDN' })).toEqual(registered);
    expect(await choose(7)).toEqual(['order', 'refund', ...registered]);
    expect(await choose(5)).toEqual(['order', ...registered]);

    // The former list has run down to its last answer, so a new one is needed for another refusal.
    answers['register'] = [refused('Closed'), success];
    expect(await choose(5)).toEqual(['order', 'refund', 'register', '"Closed"', accounts]);
    // Somebody else signs in.
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    // The same buyer signs in again, yet the open refund is no longer remembered, so the order for
    // 5 is refunded once more.
    TestBed.inject(LoginProfileService).setLoginUserProfile(buyer);
    pricing.selectIDNs$.next(['CUS1']);
    expect(await choose(5)).toEqual(['order', 'refund', ...registered]);
  });

  // With no health system chosen, no registration can follow to complete the refund. It must count
  // as complete by itself, or the second visit would leave its refund out.
  it('send the next refund too if there was nothing to register after the first one', async () => {
    pricing.selectIDNs$.next([]);
    answers['order'] = of(order({ totalPrice: 5, action: 'Refund' }));
    const status = { landingPage: 'CALCULATE PRICE' } as const;
    expect(await enter('account-list', status)).toEqual(['order', 'refund', accounts]);
    expect(await enter('account-list', status)).toEqual(['order', 'refund', accounts]);
  });

  // The fake server answers even without a signal, so the order gets its price. It is the check
  // before the refund that stops the flow, before any money is moved.
  it('send no refund without a signal', async () => {
    isOnline = false;
    answers['order'] = of(order({ totalPrice: 5, action: 'Refund' }));
    const expected = ['order', '"You are offline. Try"', 'back'];
    expect(await enter('account-list', { landingPage: 'CALCULATE PRICE' })).toEqual(expected);
  });

  it('show every refusal, except for a missing recent payment', async () => {
    answers['order'] = of(order({ totalPrice: 5 }));
    // Opens the bill first, because the component drops refusals once the user has left the
    // purchase.
    await enter('courses-list');
    steps = [];
    answers['payment'] = refused('No payment');
    answers['change'] = refused('Coupon in use');
    answers['checkout'] = refused('Declined');
    answers['packages'] = refused('No packages');
    answers['subscribe'] = refused('Busy');
    const store = TestBed.inject(PricingModelOperations);
    await store.getRecentTransactionResponse('REP1');
    await store.placeUpdateOrder({ id: 'O1' });
    // Two checkouts with different sources but the same refusal must give two messages, so a
    // repeated text isn't swallowed.
    for (const source of ['first', 'second']) await store.checkoutOrder({ id: 'O1', source });
    await store.fetchRunningServiceCatalog('REP1');
    await store.updateUserSubscription([]);
    expect(steps.filter((step) => step.startsWith('"'))).toEqual([
      ...['"Coupon in use"', '"Declined"', '"Declined"', '"No packages"', '"Busy"'],
    ]);
  });

  // The first refusal without a reason loads the status and orders again. The second one shows its
  // message but loads nothing more, and the user goes back.
  it('start over if the plans have changed, but only once', async () => {
    const status = { landingPage: 'CALCULATE PRICE' } as const;
    answers['status'] = of(status);
    answers['order'] = refused();
    expect(await enter('account-list', status)).toEqual([
      ...['order', '"The plan you selecte"', 'status', 'order', '"The plan you selecte"', 'back'],
    ]);
    expect(pricing.restrictServicePackagesRoute$.value).toBe(true);
  });

  it('stop after the second message if the checkout and then the new order are refused', async () => {
    const status = { landingPage: 'CALCULATE PRICE' } as const;
    answers['status'] = of(status);
    // The first order opens the bill. The second answer is for the order that follows once the
    // status has been loaded again.
    answers['order'] = [of(order({ totalPrice: 5 })), refused()];
    answers['checkout'] = refused();
    await enter('account-list', status);
    steps = [];
    await TestBed.inject(PricingModelOperations).checkoutOrder({ id: 'O1', source: '' });
    // The checkout resolves before the component has told the refusal and started over, so the
    // rest needs time to finish.
    await wait(50);
    // No `back` at the end: the address is still that of the billing page, and the component goes
    // back only from its own empty page.
    expect(steps).toEqual(['checkout', '"The plan you selecte"', 'status', 'order', '"The plan you selecte"']);
  });
});
