/*
 * Drives the billing page through its DOM, with doubles for HTTP, navigation, dialogs, messages,
 * analytics and the hosted payment page, while the purchase, store and payment classes stay real.
 * A test queues answers by kind of request, calls `enter()`, taps its way through and then
 * compares what was recorded in `sent`, `opened`, `visits` and `told`. These recordings are shared
 * variables that are renewed before each test. Answers for the page's first requests have to be
 * set before `enter()`, and answers for later steps before the tap that triggers them.
 */
import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { defer, EMPTY, Observable, of, throwError } from 'rxjs';
import { pageAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { HttpFailure } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { HostedPaymentHandoff } from '../hosted-payment-handoff';
import { Payment } from '../payment/payment';
import { Purchase } from '../purchase';
import { PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { BillingInfoComponent } from './billing-info.component';
import { CardChoice } from './card-choice';

/**
 * An answer from the server that says no. `EMPTY`, which completes without a value, stands for an
 * answer that never arrived; the page treats the two differently.
 */
const refused = throwError(() => new HttpFailure(400, '', 'x', '', { detail: 'No' }));
const coupon = { id: 'CPN1', code: 'SAVE', discountType: 'Price', discountValue: 5 } as const;
const tier = { oid: 'I1', type: 'tierplan', itemId: 'T1', itemName: 'Access 25', price: 9, totalPrice: 9 } as const;
/**
 * The default order: one tier at 9 dollars with a coupon on offer. `enter()` overrides single
 * fields of it.
 */
const order: PriceOrderResponse = {
  oid: 'O1',
  status: 'open',
  totalPrice: 9,
  orderItems: [tier],
  couponDetails: coupon,
};
const holder = {
  billingAddress1: '12 Orchard Street',
  billingCity: 'Brooklyn',
  billingStateCode: 'NY',
  billingCountryCode: 'US',
  billingZip: '11201',
  billingEmail: 'casey@brightline.test',
};
/**
 * `REP2` is also the `oid` of the logged-in user below, which makes this the buyer's own card.
 */
const card = (oid: string) => ({ oid, userOid: 'REP2', cardCategory: 'INDIVIDUAL', primaryCard: true, ...holder });

describe('the billing page', () => {
  const url = signal('');
  // Answers by kind of request, used up from the front; the last one left serves all further
  // requests of its kind.
  let answers: Record<string, Observable<unknown>[]>;
  let sent: [string, object | undefined][];
  let opened: string[];
  let visits: object[];
  let told: string[];
  let isSure: boolean;
  let page: HTMLElement;

  beforeEach(() => {
    url.set('/pricing-model/billing-info');
    [sent, opened, visits, told] = [[], [], [], []];
    isSure = true;
    answers = {
      enhanceprofile: [of({ paidUser: false })],
      cards: [of({ cardList: [card('A')] })],
      checkout: [of({ oid: 'O1', status: 'purchased' })],
      idns: [of({ status: 'success' })],
    };
    // `defer` records a request when it is subscribed to, not when the call is made, so a call
    // that nobody subscribes to isn't counted.
    const send = (address: string, body?: object) =>
      defer(() => {
        const name = /enhanceprofile|cards|checkout|idns|subscriptions|recent|validate|orders/.exec(address)?.[0] ?? '';
        // The pattern above finds the leftmost name in the address. Checkout and validation win
        // over it, so an address with "orders" followed by "checkout" counts as `checkout`.
        const kind = address.includes('checkout') ? 'checkout' : address.includes('validate') ? 'validate' : name;
        sent.push([kind, body]);
        const said = answers[kind];
        // With `[refused, of({})]` the first request is refused and removes that entry; the second
        // and all later ones get the empty object. A kind without answers gets an empty object
        // too.
        return (said && said.length > 1 ? said.shift() : said?.[0]) ?? of({});
      });
    const handoff = {
      watchSignal: () => () => undefined,
      open: (parameters: object) => {
        visits.push(parameters);
        // The hosted page reports card `B` each time, so a checkout with `B` shows that the card
        // came from there.
        return Promise.resolve({ how: 'saved', cardKey: 'B', event: {} });
      },
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        Purchase,
        pageAt('/pricing-model/billing-info'),
        { provide: HttpService, useValue: { getCall: send, postCall: send, putCall: send, patchCall: send } },
        {
          provide: Arrivals,
          useValue: { url, open: (page: string) => (url.set(page), Promise.resolve(!!opened.push(page))) },
        },
        {
          provide: Questions,
          useValue: {
            // Reads `isSure` at the time of the question, so a test can change the buyer's mind
            // after the set-up.
            ask: () => Promise.resolve(isSure),
            // A call without a message is recorded as an empty string. `push` returns the new
            // length, so the promise resolves with true, as if the buyer had read the message.
            tell: (message = '') => Promise.resolve(!!told.push(message)),
          },
        },
        { provide: Messages, useValue: { openMessage: (code: string) => Promise.resolve(opened.push(code)) } },
        { provide: HostedPaymentHandoff, useValue: handoff },
        { provide: GoogleAnalyticsService, useValue: { trackEvent: vi.fn(), prepareGALabel: () => '' } },
        {
          provide: AnalyticsService,
          useValue: { trackPageView: vi.fn(), trackRequestEvent: vi.fn(), trackSuccessEvent: vi.fn() },
        },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'casey', oid: 'REP2', vendorOid: 'VEN1' });
    TestBed.inject(PricingService).whereRouterFrom$.next('account-list');
  });
  afterEach(() => page.remove());

  // Places and prices an order before the component is created, because the page does nothing on
  // entering while `Purchase` holds no order.
  async function enter(about: Partial<PriceOrderResponse> = {}): Promise<ComponentFixture<BillingInfoComponent>> {
    answers['orders'] = [of({ ...order, ...about })];
    await TestBed.inject(Purchase).priced(TestBed.inject(PricingModelOperations).placeOrder({}));
    const fixture = TestBed.createComponent(BillingInfoComponent);
    page = fixture.nativeElement as HTMLElement;
    document.body.append(page);
    // Forgets the requests made so far, among them the placing of the order, so that the tests
    // count just what the page sends from here on.
    sent = [];
    return fixture;
  }
  // Retries until an element matches, rendering before each try. The text may be any part of the
  // element's content, and the first match in document order wins.
  const find = (selector: string, text = '') =>
    vi.waitFor(() => {
      TestBed.tick();
      const found = [...page.querySelectorAll<HTMLElement>(selector)].find((one) => one.textContent.includes(text));
      expect(found, `${selector} ${text}`).toBeDefined();
      return found!;
    });
  const tap = async (text: string) => (await find('ion-button', text)).click();
  // Sends the event that Ionic's toggles and checkboxes emit, without a real click. If several
  // elements match, the first one gets it.
  const check = async (selector: string, checked: boolean) => {
    const box = await find(selector);
    box.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
  };
  const requests = (kind: string) => sent.filter(([name]) => name === kind).map(([, body]) => body);
  // Waits for an exact number: one request too many makes it time out just as one too few does.
  const until = (kind: string, times: number) => vi.waitFor(() => expect(requests(kind)).toHaveLength(times));

  // Goes through both steps of the page. Each has a button with "Continue", so the statements must
  // have appeared before the second tap, or it would hit the first step's button again.
  async function accept(isAll = true): Promise<void> {
    await tap('Continue');
    await find('app-acknowledgements');
    for (const toggle of page.querySelectorAll('ion-toggle')) {
      toggle.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
    }
    // Turns the first statement off after all were on, which leaves one fewer accepted than
    // required.
    if (!isAll) await check('ion-toggle', false);
    await tap('Continue');
  }

  // A refusal tells the page that the old price still stands, so it sends no second price request.
  // After a lost answer the price is unknown, and the order is priced once more without the coupon
  // before the statements open.
  it.each<[string, Observable<unknown>, boolean]>([
    ['refused', refused, false],
    ['lost', EMPTY, true],
  ])('redeems no coupon if the answer to its price request was %s', async (_, answer, isPricedAgain) => {
    await enter();
    const selectedIdns = ['CUS1'];
    TestBed.inject(PricingService).selectIDNs$.next(selectedIdns);
    const buyer = { userOid: 'REP2', vendorOid: 'VEN1' };
    const withoutCoupon = { id: 'O1', ...buyer, tierPlanId: 'T1', selectedIdns, applyCoupon: false };
    answers['orders'] = [answer, of({ ...order })];
    await check('ion-checkbox', true);
    await until('orders', 1);
    await accept();
    await vi.waitFor(() => expect(opened).toEqual(['NEW_PRICING_PAYMENT_SUCCESS']));
    // The first request, the one with the coupon, is cut off here; the table's flag decides
    // whether one more must follow.
    expect(requests('orders').slice(1)).toEqual(isPricedAgain ? [withoutCoupon] : []);
    // An empty kind would be a request whose address matches none of the names in the pattern.
    expect(sent.map(([name]) => name)).not.toContain('');
  });

  it('takes no payment after one of the statements was turned off again', async () => {
    // Replaces just the alert, which the page shows when fewer statements are accepted than there
    // are.
    const tell = vi.spyOn(TestBed.inject(UiHelperService), 'showAlert').mockReturnValue();
    await enter();
    await accept(false);
    await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce());
    expect(requests('checkout')).toEqual([]);
  });

  it('does not go on to the payment while the price is unknown', async () => {
    await enter();
    // This single answer stays in place, so both price requests get lost: the one from the
    // checkbox and the one that "Continue" makes.
    answers['orders'] = [EMPTY];
    await check('ion-checkbox', true);
    await until('orders', 1);
    await tap('Continue');
    await until('orders', 2);
    expect(page.querySelector('app-acknowledgements')).toBeNull();
  });

  // With a total of 0, reading the server's message completes the registration by itself in the
  // first case. In the second the buyer still accepts the statements, which leads to one checkout.
  it.each([
    ['account-list', 0, 'registers without a checkout'],
    ['courses-list', 1, 'still has to be ordered'],
  ])('sends a free order from "%s" to the checkout %i times, because it %s', async (origin, checkouts) => {
    // The buyer has no card, and needs none.
    answers['cards'] = [of({ cardList: [] })];
    TestBed.inject(PricingService).whereRouterFrom$.next(origin);
    await enter({ totalPrice: 0, attention: 'Free today' });
    await vi.waitFor(() => expect(told).toEqual(['Free today']));
    expect(page.querySelector('app-billing-address')).toBeNull();
    if (checkouts) await accept();
    await vi.waitFor(() => expect(opened).toEqual(['/supplier-menu/accounts']));
    expect(requests('checkout')).toHaveLength(checkouts);
  });

  it('offers no coupon to a buyer who has paid on the web', async () => {
    answers['enhanceprofile'] = [of({ paidUser: true })];
    await enter();
    // Waits for the loaded page first; otherwise the missing checkbox could just mean that nothing
    // was rendered yet.
    await find('app-payment-method');
    expect(page.querySelector('ion-checkbox')).toBeNull();
  });

  it('tells what is free from what is paid already', async () => {
    const addon = { ...tier, type: 'addon', itemName: 'Safety' } as const;
    // The tier costs 0 and reads "$0", whereas the add-on keeps its price of 9 and reads "PAID"
    // because the order has `availingSlot`.
    await enter({ orderItems: [{ ...tier, price: 0 }, addon], availingSlot: true });
    expect((await find('app-order-lines')).textContent).toContain('Access 25$0SafetyPAID');
    await find('app-payment-method');
  });

  it('shows the total of a line that has no price', async () => {
    // Without a price the line falls back to its `totalPrice`: 8.5 is shown as "$8.50".
    await enter({ orderItems: [{ ...tier, price: null, totalPrice: 8.5 }] });
    expect((await find('app-order-lines')).textContent).toContain('Access 25$8.50');
    await find('app-payment-method');
  });

  it('asks for a new card if the card list is null', async () => {
    // A null list counts as no cards, which leaves a new card as the choice and opens the address
    // form.
    answers['cards'] = [of({ cardList: null })];
    await enter();
    await find('app-billing-address');
  });

  it('can be reloaded if the cards did not arrive', async () => {
    // The first load gets no answer, which brings up the reload button; the second brings card
    // `A`, which is then chosen.
    answers['cards'] = [EMPTY, of({ cardList: [card('A')] })];
    await enter();
    await tap('Reload');
    await accept();
    await until('checkout', 1);
    expect(requests('checkout')).toMatchObject([{ cardProfileOid: 'A' }]);
  });

  it('pays with the card saved on the hosted page after the first checkout was refused', async () => {
    // Card `B` is absent from the first list and present in the second, so the reload after the
    // refusal recognizes it as added and chooses it. The second checkout then needs no further
    // visit to the hosted page.
    answers['cards'] = [of({ cardList: [] }), of({ cardList: [card('B')] })];
    answers['checkout'] = [refused, of({ oid: 'O1', status: 'purchased' })];
    const fixture = await enter();
    await find('app-billing-address');
    const address = { address1: '12 Orchard Street', address2: '', city: 'Brooklyn', state: 'NY', country: 'US' };
    const holder = { ...address, postalCode: '11201', email: 'casey@brightline.test' };
    // `CardChoice` is provided by the component, so it must come from the component's injector;
    // `TestBed.inject` would not find this instance.
    fixture.debugElement.injector.get(CardChoice).billingInfo.set(holder);
    await accept();
    await until('checkout', 1);
    await find('app-payment-method');
    await accept();
    await vi.waitFor(() => expect(opened).toEqual(['NEW_PRICING_PAYMENT_SUCCESS']));
    expect(visits).toMatchObject([{ primaryCard: true, amount: 9, customer_city: 'Brooklyn' }]);
    expect(requests('checkout')).toMatchObject([{ cardProfileOid: 'B' }, { cardProfileOid: 'B' }]);
  });

  it('keeps the chosen card after its details were edited', async () => {
    // A second card, named in `cardProfileOid`, gives the reload another candidate. Paying with
    // `A` at the end shows that the buyer's choice held.
    const company = { ...card('C'), userOid: 'REP9', cardCategory: 'CORPORATE' };
    answers['cards'] = [of({ cardList: [card('A'), company], cardProfileOid: 'C' })];
    answers['checkout'] = [refused];
    await enter();
    (await find('[aria-label="Edit Primary Card"]')).click();
    await accept();
    // One load on entering and one after the refusal. Only then is the page ready for another
    // attempt.
    await until('cards', 2);
    await accept();
    await until('checkout', 2);
    expect(visits).toMatchObject([{ cardProfileOid: 'A' }]);
    expect(requests('checkout')).toMatchObject([{ cardProfileOid: 'B' }, { cardProfileOid: 'A' }]);
  });

  // Either way the form closes, the saved card `A` pays, and the hosted page is not visited.
  it.each([
    ['the details of a card', '[aria-label="Edit Primary Card"]'],
    ['a new card', '.option:last-child input'],
  ])('pays with the saved card if the buyer cancels %s', async (_, selector) => {
    await enter();
    (await find(selector)).click();
    await tap('Cancel');
    await accept();
    await until('checkout', 1);
    expect([requests('checkout'), visits]).toMatchObject([[{ cardProfileOid: 'A' }], []]);
  });

  it('shows an error if the order is still open after the checkout', async () => {
    answers['checkout'] = [of({ ...order, status: 'open' })];
    await enter();
    await accept();
    // The empty string is the record of a `tell()` without a message.
    await vi.waitFor(() => expect(told).toEqual(['']));
  });

  it.each([
    ['finishes', true, 2, 'NEW_PRICING_PAYMENT_SUCCESS'],
    ['gives up', false, 1, '/supplier-menu/accounts'],
  ])('%s an unfinished purchase on the way back, as the buyer chooses', async (_, isWanted, subscriptions, end) => {
    // The checkout succeeds but the step after it fails once, which leaves the order bought and
    // unfinished. Continuing sends the second subscription request; giving up leaves it at one.
    answers['subscriptions'] = [refused, of({})];
    await enter();
    await accept();
    await find('[role=status]', 'Your payment was received');
    expect(page.textContent).not.toContain('Total Amount Due Today');
    isSure = isWanted;
    await tap('Back');
    await vi.waitFor(() => expect(opened).toEqual([end]));
    expect(requests('subscriptions')).toHaveLength(subscriptions);
    expect(TestBed.inject(Payment).isUnfinished('O1')).toBe(false);
  });

  it('continues an unfinished purchase when the page is closed', async () => {
    answers['subscriptions'] = [refused, of({})];
    const fixture = await enter();
    await accept();
    await until('subscriptions', 1);
    // The request is recorded before its refusal has been handled. The page continues on
    // destruction only if the purchase already counts as unfinished, so this state has to be
    // awaited.
    await vi.waitFor(() => expect(TestBed.inject(Payment).isUnfinished('O1')).toBe(true));
    fixture.destroy();
    await vi.waitFor(() => expect(opened).toEqual(['NEW_PRICING_PAYMENT_SUCCESS']));
  });

  it('starts over with the next order', async () => {
    await enter();
    await accept();
    await vi.waitFor(() => expect(opened).toHaveLength(1));
    const purchase = TestBed.inject(Purchase);
    // A new `oid` and a total of 20 instead of 9 tell the second order from the first on the page
    // and in the checkout.
    answers['orders'] = [of({ ...order, oid: 'O2', totalPrice: 20 })];
    await purchase.priced(TestBed.inject(PricingModelOperations).placeOrder({}));
    url.set('/pricing-model');
    // Lets the page notice that it was left. Without this, the address signal would be back at its
    // old value before anything read the change.
    TestBed.tick();
    url.set('/pricing-model/billing-info');
    await find('.total', '$20.00');
    await find('app-payment-method');
    await accept();
    await until('checkout', 2);
    expect(requests('checkout')).toMatchObject([{ id: 'O1' }, { id: 'O2' }]);
  });
});
