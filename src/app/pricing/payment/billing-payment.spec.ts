/*
 * Follows an order from the tap on Pay to its last step, with the real payment services and stubs
 * at the edges: requests, storage, dialogs, the card page and navigation. Every stub writes into
 * one list, steps, so a test can compare the whole sequence, across requests and messages, in a
 * single assertion. The answers are queued for each request, which lets a step fail first and
 * succeed later. What the phone has stored is kept apart from the services, so startApp can
 * imitate a restart of the app in the middle of a purchase.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { defer, EMPTY, NEVER, Observable, of, throwError } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { EventsService } from '../../core/events/events.service';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CbcAddonAttributes, PricingService, UserBuyoutsReference } from '../../session/purchase/pricing.service';
import { Undisturbed } from '../../session/undisturbed';
import { HandoffEnd, HostedPaymentHandoff } from '../hosted-payment-handoff';
import { OrderItem } from '../store/order-records';
import { BillingPayment, PayingCard } from './billing-payment';
import { Payment } from './payment';
import { Sale } from './sale';

/**
 * The detail is the text that the buyer gets to read, which shows up in the steps as "No".
 */
const refused = throwError(() => new HttpFailure(400, '', 'x', '', { detail: 'No' }));
const item = (type: OrderItem['type'], price = 9) =>
  ({ oid: 'I1', type, itemId: 'X1', itemName: 'Item', price, totalPrice: price }) as OrderItem;
/**
 * The smallest order that can be paid. Tests spread their own fields over it, and those replace
 * whole objects such as order or buyer.
 */
const sale = {
  order: { oid: 'O1', totalPrice: 9 },
  buyer: { userOid: 'REP1', vendorOid: 'VEN1', fein: '00-1' },
  customerOids: [],
  billingInfo: {},
  paymentMode: '',
} as unknown as Sale;
/**
 * With a saved card the payment skips the card page; the new card below has to pass through it.
 */
const savedCard: PayingCard = { oid: 'CRD1', isHosted: false, isFirst: false };
const newCard: PayingCard = { isHosted: true, isFirst: true };
/**
 * A coupon alone has no effect on the steps. It is redeemed only if the sale also has
 * isCouponApplied.
 */
const coupon = { id: 'CPN1', code: 'A', discountType: 'Price', discountValue: 5 } as const;

/** Short names for the requests that the tests look at. */
const names: [RegExp, string][] = [
  [/recent/, ''],
  [/validate$/, 'validate'],
  [/checkout$/, 'checkout'],
  [/subscriptions$/, 'subscribe'],
  [/tickets$/, 'ticket'],
  [/background/, 'check'],
  [/idns$/, 'register'],
  [/coupons\/CPN1/, 'redeem'],
];

describe('the payment for an order', () => {
  // Stands for the page that the buyer is on. Code that asks whether they are still in the pricing
  // pages reads it.
  const url = signal('');
  // The queued answers by short name. A name without a queue is answered with the transaction TX1.
  let answers: Record<string, Observable<unknown>[]>;
  /** The requests, questions, messages and opened pages, in order. */
  let steps: string[];
  let isOnline: boolean;
  const track = vi.fn<(name: string) => void>();
  let isSignedOut: boolean;
  let isConfirmed: boolean | undefined;
  let handoff: HandoffEnd;
  /** What the phone has stored. */
  let stored: Map<string, unknown>;
  let billing: BillingPayment;
  let payment: Payment;

  beforeEach(() => {
    // The buyer must start on a pricing page, or the endings would treat them as gone.
    url.set('/pricing-model/billing-info');
    steps = [];
    track.mockClear();
    isOnline = isConfirmed = true;
    isSignedOut = false;
    handoff = { how: 'saved', cardKey: 'CRD2', event: {} };
    // The registration and the checkout need answers with a certain status, so the general
    // fallback isn't enough for them.
    answers = { register: [of({ status: 'success' })], checkout: [of({ oid: 'O1', status: 'purchased' })] };
    // Emptied here and not in startApp, so that a restart within a test keeps what was stored.
    stored = new Map();
    startApp();
  });

  function startApp(): void {
    // Throws away all services and what they hold in memory, as closing the app would.
    TestBed.resetTestingModule();
    const send = (address: string): Observable<unknown> =>
      defer(() => {
        // A request without a short name is listed under its full address, so an unexpected one
        // makes the comparison fail. The look at recent payments has a blank name and isn't
        // listed.
        const name = names.find(([part]) => part.test(address))?.[1] ?? address;
        if (name) steps.push(name);
        const said = answers[name];
        // Takes answers from the front until one is left, and then repeats that one. With
        // [refused, EMPTY, ok], the first call is refused, the second gets nothing, and all later
        // ones succeed.
        return (said && said.length > 1 ? said.shift() : said?.[0]) ?? of({ oid: 'TX1' });
      });
    const call = ({ url }: { url: string }) =>
      new Promise<CallResult<unknown>>((resolve) =>
        send(url).subscribe({
          next: (value) => resolve({ end: 'answered', value }),
          error: (failure: HttpFailure) => resolve({ end: 'refused', failure }),
          // A promise settles once, so this counts only for a request that completes without a
          // value, such as EMPTY.
          complete: () => resolve({ end: 'reported' }),
        }),
      );
    // Cuts the text to 20 characters without bold tags, so "$9.00 will be charged…" is listed as
    // "$9.00 will be charge". It returns the new length of the list, which is never 0, so callers
    // can go on with &&.
    const say = (message: string) => steps.push(`"${message.replace(/<\/?b>/g, '').slice(0, 20)}"`);
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { getCall: send, postCall: send, putCall: send, patchCall: send, call } },
        {
          provide: StorageService,
          useValue: {
            getItem: (key: string) => Promise.resolve(stored.get(key) ?? null),
            setItem: (key: string, value: unknown) => Promise.resolve(void stored.set(key, value)),
            checkAndClear: (key: string) => Promise.resolve(void stored.delete(key)),
          },
        },
        { provide: AnalyticsService, useValue: { trackRequestEvent: track, trackSuccessEvent: track } },
        { provide: GoogleAnalyticsService, useValue: { trackEvent: vi.fn(), prepareGALabel: () => '' } },
        {
          provide: HostedPaymentHandoff,
          useValue: { open: () => Promise.resolve(steps.push('card page') && handoff) },
        },
        {
          provide: Questions,
          useValue: {
            // The answer is read when the question is asked, so a test can change it between two
            // questions.
            ask: ({ message }: { message: string }) => Promise.resolve(say(message) && isConfirmed),
            // Resolves with false if the session ended while the message was open.
            tell: (message = '') => Promise.resolve(!!say(message || 'Something went wrong') && !isSignedOut),
          },
        },
        { provide: Messages, useValue: { openMessage: (code: string) => Promise.resolve(steps.push(code)) } },
        { provide: Modals, useValue: { open: () => Promise.resolve(void steps.push('check paid')) } },
        {
          provide: UiHelperService,
          useValue: {
            isNetworkConnected: () => isOnline,
            whileLoading: (work: () => unknown) => work(),
            showAlert: (message: string) => say(message || 'Something went wrong'),
          },
        },
        {
          provide: Arrivals,
          useValue: {
            url,
            open: (page: string, _: object, how = 'forward') => {
              steps.push(`${how} ${page}`);
              // Later steps then see the buyer on the new page.
              url.set(page);
              return Promise.resolve(true);
            },
          },
        },
      ],
    });
    // The oid is the same as the buyer's in the sale. As a paid user, this one is led to the
    // accounts and not to the welcome page.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1', paidUser: true });
    billing = TestBed.inject(BillingPayment);
    payment = TestBed.inject(Payment);
  }

  const confirm = '"$9.00 will be charge"';
  const bought = { tier: item('tierplan') };
  // The item still costs 9. It is the total of 0 that makes the order free and skips the question
  // about the charge.
  const free = { ...bought, order: { oid: 'O1', totalPrice: 0 } };
  const accounts = 'root /supplier-menu/accounts';
  const done = 'NEW_PRICING_PAYMENT_SUCCESS';
  const check = { origin: 'cbcAddonService', addon: item('addon'), check: { type: 'CBC' } as CbcAddonAttributes };
  // Both the package and the order cost nothing, so the buyer only confirms what they already
  // have.
  const kept = { origin: 'package_buyout', package: item('package', 0), order: { oid: 'O1', totalPrice: 0 } };
  const unsigned = { tosSignedBy: false } as UserBuyoutsReference;

  // Orders with a tier are validated before the question; the packages and checks here are not.
  // The steps after the checkout run in a fixed order: subscription, ticket or check,
  // registration, coupon, and then the ending.
  it.each<[string, Partial<Sale>, PayingCard, string[]]>([
    ['a membership', bought, savedCard, ['validate', confirm, 'checkout', 'subscribe', done]],
    [
      'a registration with a coupon',
      { ...bought, customerOids: ['CUS1'], coupon, isCouponApplied: true },
      savedCard,
      ['validate', confirm, 'checkout', 'subscribe', 'register', 'redeem', done],
    ],
    [
      'a membership without its coupon',
      { ...bought, coupon },
      savedCard,
      ['validate', confirm, 'checkout', 'subscribe', done],
    ],
    [
      'a package',
      { origin: 'manage-package', package: item('package') },
      newCard,
      [confirm, 'card page', 'checkout', 'subscribe', 'MANAGE_PACKAGE_PAYMENT_SUCCESS'],
    ],
    [
      'a package that the contract no longer covers',
      { origin: 'manage-package', package: item('package'), isOverage: true },
      savedCard,
      [confirm, 'checkout', 'subscribe', 'ticket', 'MANAGE_PACKAGE_PAYMENT_SUCCESS'],
    ],
    [
      'a background check',
      check,
      savedCard,
      [confirm, 'checkout', 'subscribe', 'check', 'check paid', 'forward /cbc-acknowledgement'],
    ],
    [
      'a background check, in the second version',
      { ...check, isSecondVersion: true },
      savedCard,
      [confirm, 'checkout', 'check paid', 'forward /cbc-acknowledgement'],
    ],
    [
      'a registration, in the second version',
      { ...bought, customerOids: ['CUS1'], isSecondVersion: true },
      savedCard,
      ['validate', confirm, 'checkout', 'register', done],
    ],
    ['a free order', free, savedCard, ['validate', 'checkout', 'subscribe', accounts]],
    ['a kept package', kept, savedCard, ['checkout', accounts]],
  ])('takes the right steps for %s, and only once', async (_, about, card, expected) => {
    await billing.pay({ ...sale, ...about }, card);
    // The ending isn't awaited by the payment, so its message or page may be listed a little
    // later.
    await vi.waitFor(() => expect(steps).toEqual(expected));
    expect([billing.isClosed('O1'), payment.isUnfinished('O1')]).toEqual([true, false]);
    // The order is closed by now, so a second tap must add nothing to the list.
    await billing.pay({ ...sale, ...about }, card);
    expect(steps).toEqual(expected);
  });

  it('subscribes to a kept package if the buyer had not accepted the terms before', async () => {
    // The order comes back with its items here. Together with the terms that weren't accepted,
    // this adds a subscription, which the kept package in the table above does without.
    answers['checkout'] = [of({ oid: 'O1', status: 'purchased', orderItems: [item('package', 0)] })];
    await billing.pay({ ...sale, ...kept, reference: unsigned }, savedCard);
    expect(steps).toEqual(['checkout', 'subscribe', accounts]);
  });

  it.each<[string, Partial<Sale>, string, string[]]>([
    ['the subscription', bought, 'subscribe', ['subscribe', 'register', 'redeem', done]],
    ['the ticket', { ...bought, isOverage: true }, 'ticket', ['ticket', 'register', 'redeem', done]],
    ['the registration', bought, 'register', ['register', 'redeem', done]],
    ['the coupon', bought, 'redeem', ['redeem', done]],
  ])('retries %s after a failure, and buys nothing twice', async (_, about, step, expected) => {
    // Has customers and an applied coupon, so that there are steps left after each one that fails.
    const all = { ...sale, ...about, customerOids: ['CUS1'], coupon, isCouponApplied: true };
    // Keeps the usual answer where there is one, because the registration succeeds only with its
    // status.
    const ok = answers[step]?.[0] ?? of({});
    // One attempt is refused and one gets no answer. Both must leave the purchase unfinished.
    answers[step] = [refused, EMPTY, ok];
    await billing.pay(all, savedCard);
    expect(payment.isUnfinished('O1')).toBe(true);
    await payment.goOn();
    expect(payment.isUnfinished('O1')).toBe(true);
    // From here on only the last round counts, so the list must begin with the step that failed
    // and contain no checkout.
    steps = [];
    // Three attempts at once, one of them a new tap on Pay, must share a single run of the
    // remaining steps.
    await Promise.all([payment.goOn(), payment.goOn(), billing.pay(all, savedCard)]);
    expect(steps).toEqual(expected);
    expect(payment.isUnfinished('O1')).toBe(false);
  });

  it.each<[string, () => void, string[]]>([
    ['there is no signal', () => (isOnline = false), ['"You are offline. Try"']],
    ['the order is no longer valid', () => (answers['validate'] = [refused]), ['validate']],
    ['the buyer does not confirm', () => (isConfirmed = false), ['validate', confirm]],
    ['the card page was closed', () => (handoff = { how: 'closed' }), ['validate', confirm, 'card page']],
    [
      'the card was refused',
      () => (handoff = { how: 'refused', reason: 'Declined', event: {} }),
      ['validate', confirm, 'card page', '"Declined"'],
    ],
    ['it was refused', () => (answers['checkout'] = [refused]), ['validate', confirm, 'card page', 'checkout']],
  ])('can be tried again if %s', async (_, change, expected) => {
    // Runs after the common setup, which would otherwise overwrite the change.
    change();
    // A new card is used so that the card page is part of the way.
    expect(await billing.pay({ ...sale, ...bought }, newCard)).toBe('stay');
    expect(steps).toEqual(expected);
    // The order stays open and nothing is left on the phone, so the next attempt starts without a
    // question about an earlier purchase.
    expect([billing.isClosed('O1'), stored.size]).toEqual([false, 0]);
  });

  it('never charges the price of a refund', async () => {
    // The total is positive, as in a purchase, so the action alone has to stop it, even before the
    // question about the charge.
    const order = { oid: 'O1', totalPrice: 9, action: 'Refund' };
    expect(await billing.pay({ ...sale, ...bought, order }, savedCard)).toBe('stay');
    expect(steps).toEqual(['"Something went wrong"']);
  });

  it('opens no page if the session ends while the refusal is shown', async () => {
    answers['checkout'] = [refused];
    // The message then resolves with false, and the payment reports "over" instead of "back", so
    // the page has no reason to navigate.
    isSignedOut = true;
    expect(await billing.pay({ ...sale, ...check, isSecondVersion: true }, savedCard)).toBe('over');
  });

  it('goes back if the second version of the checkout is refused', async () => {
    answers['checkout'] = [refused];
    // Unlike the refusals above, which keep the buyer on the page, this one shows its reason and
    // sends them back.
    expect(await billing.pay({ ...sale, ...check, isSecondVersion: true }, savedCard)).toBe('back');
    expect(steps).toEqual([confirm, 'checkout', '"No"']);
  });

  it.each<[string, Partial<Sale>, string[]]>([
    [
      'a registration',
      { ...bought, customerOids: ['CUS1'] },
      ['getValidateOrderResponse', 'confirm_pay_checkout_req', 'getSaveVendorRepRes'],
    ],
    [
      'a coupon that covers all',
      { ...free, coupon, isCouponApplied: true },
      ['updateCouponRedeemedRes', 'PF_Billing_Info_Full_Coupon_Availed'],
    ],
    ['a kept package, in the second version', { ...kept, isSecondVersion: true }, ['userSubsDefPkgSuccess']],
  ])('reports %s to analytics', async (_, about, names) => {
    await billing.pay({ ...sale, ...about }, savedCard);
    // Other events may come in between, and the order isn't compared. Requests and successes share
    // one spy, so names of both kinds are found here.
    expect(track.mock.calls.map(([name]) => name)).toEqual(expect.arrayContaining(names));
  });

  it('is not disturbed by a return to the app until every step is done', async () => {
    const told: unknown[] = [];
    TestBed.inject(EventsService).subscribe('supplier:openedCardProfileIAB', (isSo) => told.push(isSo));
    // The subscription fails once, which leaves the purchase unfinished after pay.
    answers['subscribe'] = [refused, of({})];
    await billing.pay({ ...sale, ...bought }, savedCard);
    // Another part of the app holds and releases in the meantime. This must not announce the end
    // while the purchase still has a step to do.
    const release = TestBed.inject(Undisturbed).hold();
    release();
    expect(told).not.toContain('');
    await payment.goOn();
    expect(told.at(-1)).toBe('');
  });

  it('sends one checkout for two taps', async () => {
    // Both calls start before either has sent anything, so the second can't rely on the order
    // being closed already.
    await Promise.all([billing.pay({ ...sale, ...bought }, savedCard), billing.pay({ ...sale, ...bought }, savedCard)]);
    expect(steps.filter((step) => step === 'checkout')).toHaveLength(1);
  });

  it('opens the accounts if the card may have been charged', async () => {
    vi.useFakeTimers();
    // The request completes without a value: the checkout was sent, but nobody knows whether it
    // succeeded.
    answers['checkout'] = [EMPTY];
    // Not awaited yet, because the payment waits on timers that move only with the next line.
    const ended = billing.pay({ ...sale, ...bought }, savedCard);
    await vi.advanceTimersByTimeAsync(40_000);
    expect(await ended).toBe('over');
    expect(steps).toEqual(['validate', confirm, 'checkout', '"Your card may have b"', accounts]);
    // The buyer may want to pay again if no receipt arrives.
    expect(billing.isClosed('O1')).toBe(false);
  });

  it('opens the welcome page if the card of a first-time buyer may have been charged', async () => {
    vi.useFakeTimers();
    // Without paidUser, the accounts aren't the right place to wait, so another page is expected.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'casey', oid: 'REP2' });
    answers['checkout'] = [EMPTY];
    void billing.pay({ ...sale, ...bought }, savedCard);
    await vi.advanceTimersByTimeAsync(40_000);
    // Leaves out the validation, the question and the checkout, which are the same as in the test
    // before.
    expect(steps.slice(3)).toEqual(['"Your card may have b"', 'root /unpaid-supplier-welcome-page']);
  });

  it('does not mention a charge if the answer to a free order is lost', async () => {
    // There is no charge to look for, so the test needs no fake clock: the general message
    // follows, and then the accounts.
    answers['checkout'] = [EMPTY];
    await billing.pay({ ...sale, ...free }, savedCard);
    expect(steps).toEqual(['validate', 'checkout', '"Something went wrong"', accounts]);
  });

  describe('after the app was closed during a purchase', () => {
    // One day in milliseconds: 24 × 60 × 60 × 1000.
    const day = 86_400_000;
    // Differs from TX1, the last payment before the purchase, and its amount is the price of the
    // order. Both together prove that the purchase was paid.
    const paidNow = of({ oid: 'TX2', amount: 9 });
    const other = { tier: { ...item('tierplan'), itemId: 'X2' } };
    const cheaper = { ...bought, order: { oid: 'O2', totalPrice: 5 } };

    /** The buyer closes the app while it waits for the answer to this request, and starts it again. */
    async function closeDuring(request: string, before: Observable<unknown> = of({ oid: 'TX1' })): Promise<void> {
      const usual = answers;
      // The given answer tells which payment was the last one before the checkout. The chosen
      // request never ends, so the purchase hangs there.
      answers = { ...usual, '': [before], [request]: [NEVER] };
      void billing.pay({ ...sale, ...bought }, savedCard);
      // The app may be closed only after the request was sent, or there would be nothing to
      // remember.
      await vi.waitFor(() => expect(steps).toContain(request));
      answers = { ...usual, '': [paidNow] };
      steps = [];
      // The new services know of the purchase only through what is stored. The old payment stays
      // pending and adds no more steps.
      startApp();
    }
    async function payAgain(about: Partial<Sale> = bought): Promise<string[]> {
      // The buyer gets a new order, O2, for the same things, so the earlier purchase can't be
      // recognized by the id of its order. Fields of the given order win, for example a total of
      // 5.
      await billing.pay({ ...sale, ...about, order: { oid: 'O2', totalPrice: 9, ...about.order } }, savedCard);
      // This is the live list, not a copy of it, so a second call returns the steps of both.
      return steps;
    }

    // Whoever has paid doesn't read that their card will be charged.
    const completed = ['subscribe', done];
    const ordered = ['validate', confirm, 'checkout', ...completed];
    // The extra question comes after the usual one and right before the checkout, the last moment
    // to prevent a second charge.
    const asked = ['validate', confirm, '"Your last purchase b"', 'checkout', ...completed];
    // A payment completes the purchase if it is new and its amount, if known, is the price. TX1
    // was there before, and 5 is not 9, so both lead to the question. A refusal of the first look
    // means that there were no payments yet, while a missing answer leaves nothing to compare
    // with.
    it.each<[string, { during?: string; before?: Observable<unknown>; last?: Observable<unknown> }, string[]]>([
      ['completes it if it was paid', {}, completed],
      ['completes it if a later step broke off', { during: 'subscribe' }, completed],
      ['completes it if the payment has no amount', { last: of({ oid: 'TX2' }) }, completed],
      ["completes it if it was the buyer's first payment", { before: refused }, completed],
      ['asks if no payment has arrived', { last: of({ oid: 'TX1', amount: 9 }) }, asked],
      ['asks if another amount was paid', { last: of({ oid: 'TX2', amount: 5 }) }, asked],
      ['asks if the last payment is unknown', { last: EMPTY }, asked],
      ['asks if the payments before were unknown', { before: EMPTY }, asked],
    ])('%s', async (_, { during = 'checkout', before, last = paidNow }, expected) => {
      await closeDuring(during, before);
      answers[''] = [last];
      expect(await payAgain()).toEqual(expected);
      // The stored note is gone whether the purchase was completed or bought again.
      expect(stored.size).toBe(0);
    });

    // The last number says how many notes remain. A note survives if it belongs to another buyer
    // or if the order is free, because neither settles the question of the earlier payment.
    it.each<[string, number, Partial<Sale>, string[], number]>([
      ['asks before an order of something else', 0, other, asked, 0],
      [
        'asks before an order at another price',
        0,
        cheaper,
        ['validate', '"$5.00 will be charge"', ...asked.slice(2)],
        0,
      ],
      ['asks after a day, as the payment may have been refunded', day, bought, asked, 0],
      ['no longer asks after 30 days', 30 * day, bought, ordered, 0],
      ['does not ask another buyer', 0, { ...bought, buyer: { userOid: 'REP2' } }, ordered, 1],
      ['does not ask before a free order', 0, free, ['validate', 'checkout', 'subscribe', accounts], 1],
    ])('%s', async (_, later, about, expected, notes) => {
      await closeDuring('checkout');
      // Only the date is replaced, so timers and promises go on as usual. The note was stored
      // before this line and is therefore as old as the given time.
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + later });
      expect(await payAgain(about)).toEqual(expected);
      expect(stored.size).toBe(notes);
    });

    it.each<[string, Observable<unknown>]>([
      ['is refused', refused],
      ['only brings a new price', of({ oid: 'O2', status: 'open', totalPrice: 12 })],
    ])('still remembers it if the next checkout %s', async (_, answer) => {
      // Neither answer means that something was bought, so the note of the first purchase must
      // outlive this checkout.
      await closeDuring('checkout');
      answers['checkout'] = [answer];
      expect(await payAgain(other)).toEqual(asked.slice(0, 4));
      // The first four steps are from the call before. The second call finds the payment and
      // completes the purchase without another checkout.
      expect(await payAgain()).toEqual([...asked.slice(0, 4), ...completed]);
    });

    it('completes nothing if the user signs out during the look for the payment', async () => {
      await closeDuring('checkout');
      // The sign-out happens while the request runs, and a matching payment is returned all the
      // same. The steps must not go on for a user who has left.
      answers[''] = [defer(() => (TestBed.inject(LoginProfileService).setLoginUserProfile({}), paidNow))];
      expect(await payAgain()).toEqual([]);
    });

    it('sends no checkout if the buyer cancels', async () => {
      await closeDuring('checkout');
      // The first look finds nothing, which leads to the usual way of buying. The second comes
      // after the charge was confirmed, so changing the answer there makes the buyer decline just
      // the question about the last purchase.
      answers[''] = [EMPTY, defer(() => ((isConfirmed = false), EMPTY))];
      expect(await payAgain()).toEqual(asked.slice(0, 3));
      // The earlier purchase is still unsettled, so its note stays.
      expect(stored.size).toBe(1);
    });
  });

  it('sends no checkout if the user is signed out just before it', async () => {
    // Here the look at recent payments comes between the confirmation and the checkout, so this is
    // a sign-out at the last moment.
    answers[''] = [defer(() => (TestBed.inject(LoginProfileService).setLoginUserProfile({}), EMPTY))];
    expect(await billing.pay({ ...sale, ...bought }, savedCard)).toBe('over');
    expect(steps).toEqual(['validate', confirm]);
  });

  it('stays on the page if the second version of the checkout was not sent', async () => {
    // Replaces the stub that records requests, so no checkout is listed. The answer says that
    // nothing was sent, unlike a lost answer, and so the buyer can simply try again.
    vi.spyOn(TestBed.inject(HttpService), 'call').mockResolvedValue({ end: 'offline' });
    expect(await billing.pay({ ...sale, ...check, isSecondVersion: true }, savedCard)).toBe('stay');
    expect(steps).toEqual([confirm, '"You are offline. Try"']);
    expect([billing.isClosed('O1'), stored.size]).toEqual([false, 0]);
  });

  it.each<[string, Observable<unknown>]>([
    ['gets no answer', EMPTY],
    ['is followed by a failure', of({ oid: 'O1', status: 'purchased' })],
  ])('stops the offer of packages if the checkout %s', async (_, answer) => {
    vi.useFakeTimers();
    answers['checkout'] = [answer];
    // Matters for the second row, where the checkout succeeds and the subscription is left open.
    answers['subscribe'] = [refused];
    void billing.pay({ ...sale, origin: 'package_buyout', package: item('package') }, savedCard);
    await vi.advanceTimersByTimeAsync(40_000);
    // In both cases the package may already be paid, so it must not be offered once more.
    expect(TestBed.inject(PricingService).restrictPackageBuyoutPage$.value).toBe(true);
  });

  it('stops when the session ends', async () => {
    vi.useFakeTimers();
    answers['checkout'] = [EMPTY];
    const ended = billing.pay({ ...sale, ...bought }, savedCard);
    // After 4 seconds the payment is still waiting to find out about the charge, so the session
    // ends in the middle of it.
    await vi.advanceTimersByTimeAsync(4000);
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    steps = [];
    await vi.advanceTimersByTimeAsync(40_000);
    // The remaining time passes without a message or a page, which would otherwise appear for
    // whoever uses the app next.
    expect([await ended, steps]).toEqual(['over', []]);
  });

  it.each<[string, Partial<Sale>, boolean, string[]]>([
    ['a paid purchase on Yes', bought, true, ['"Your payment was rec"', 'subscribe', done]],
    ['a free purchase on Yes', free, true, ['"Your purchase is not"', 'subscribe']],
    ['nothing on No', bought, false, ['"Your payment was rec"']],
  ])('asks a buyer who has left, and completes %s', async (_, about, isWanted, expected) => {
    // The buyer leaves while the subscription gets no answer. Their reply is set only now, because
    // the question about the charge had to be confirmed first.
    answers['subscribe'] = [defer(() => ((isConfirmed = isWanted), url.set('/dynamic-pin'), EMPTY)), of({})];
    await billing.pay({ ...sale, ...about }, savedCard);
    // Starts after the failed subscription. On Yes, the second one succeeds. The paid purchase
    // still shows its message, while the free one opens no page, as the buyer is elsewhere.
    expect(steps.slice(steps.indexOf('subscribe') + 1)).toEqual(expected);
  });
});
