/*
 * Tests the pricing store through `PricingModelOperations`, with its real reducer, effects and
 * selectors; only HTTP, analytics and the loader are replaced. The fake HTTP service records each
 * request in `sent`. A test then either answers it by hand through its subject, which leaves time
 * to look at the state in between, or sets `answerWith` beforehand to have requests answered at
 * once. `now` reads the current value of an observable, and `loaders` and `track` show what
 * reached the loader and analytics.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, of, Subject, throwError } from 'rxjs';
import type { Mock } from 'vitest';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpFailure, ProblemDetails } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PriceOrderResponse, RefundRequest } from './order-records';
import { PricingModelOperations } from './pricing-model-operations';

/**
 * Builds the failure that a request ends with. The default is status 400 with an empty status
 * text, so `problem` alone decides what the user reads unless a test says otherwise.
 */
const refusal = (problem: ProblemDetails | string, status = 400, reason = '') =>
  new HttpFailure(status, reason, 'https://api.example/x?fein=1', 'Bad request', problem);

describe('the pricing store', () => {
  let store: PricingModelOperations;
  /** The requests in order, each with the subject that answers it. */
  let sent: { request: string; body: unknown; answer: Subject<unknown> }[];
  // If set, it answers every request that follows, and the subject in `sent` stays unused. A test
  // can change it between two requests.
  let answerWith: ((request: string) => Observable<unknown>) | undefined;
  // The messages of the loaders shown, with 'closed' added when one ends, in the order in which
  // this happened.
  let loaders: string[];
  let track: Mock;

  beforeEach(() => {
    sent = [];
    loaders = [];
    answerWith = undefined;
    // The work is done on subscription, as with a real HTTP call: a request that is built but
    // never subscribed to does not appear in `sent`.
    const verb = (method: string) => (address: string, body?: unknown) =>
      new Observable((subscriber) => {
        const request = `${method} ${address.split('.example')[1]}`;
        const answer = new Subject();
        sent.push({ request, body, answer });
        // The returned subscription is the teardown. When a newer request replaces this one, the
        // subject loses its listener and a late answer goes nowhere.
        return (answerWith?.(request) ?? answer).subscribe(subscriber);
      });
    const http = { getCall: verb('GET'), postCall: verb('POST'), putCall: verb('PUT'), patchCall: verb('PATCH') };
    // Adds 'closed' before it returns the result, so a test that has awaited the command can rely
    // on finding it in `loaders`.
    const whileLoading = async (work: () => Promise<unknown>, message = 'Loading...') => {
      loaders.push(message);
      const result = await work();
      loaders.push('closed');
      return result;
    };
    track = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        { provide: AnalyticsService, useValue: { trackRequestEvent: track } },
        { provide: HttpService, useValue: http },
        { provide: UiHelperService, useValue: { whileLoading } },
      ],
    });
    // Created anew for each test, together with the store inside it, so no state passes from one
    // test to the next.
    store = TestBed.inject(PricingModelOperations);
  });

  /** The value that an observable emits at once. */
  function now<T>(value$: Observable<T>): T {
    // The store emits its current value during `subscribe`, so it is already in `seen` when the
    // subscription is dropped. The length check fails for an observable that emits nothing at
    // once, or more than one value.
    const seen: T[] = [];
    value$.subscribe((value) => seen.push(value)).unsubscribe();
    expect(seen).toHaveLength(1);
    return seen[0]!;
  }

  it('resolves with how a request ended, after its answer was stored', async () => {
    const order = { oid: 'ORD1', totalPrice: 5 } as PriceOrderResponse;
    const first = store.placeOrder({ tierPlanId: 'T1' });
    // Has the same kind as the first request, so dispatching it cancels the first, whose promise
    // resolves without any answer.
    const second = store.placeOrder({ tierPlanId: 'T2' });
    expect(await first).toBe('replaced');
    // An update is a different kind and leaves the second order running. Two requests are now open
    // and no price has arrived.
    const update = store.placeUpdateOrder({ id: 'ORD1' });
    expect([now(store.loading$), now(store.getOrderPriceSuccess$)]).toEqual([true, null]);

    // Reads the state inside `then`, at the moment the promise resolves. This proves that the
    // answer is stored by the time a caller continues.
    const seen = second.then((end) => [end, now(store.getOrderPriceSuccess$)]);
    // The first request was cancelled, so this answer must not reach the state. Otherwise the
    // price could be the one for 'late'.
    sent[0]!.answer.next({ oid: 'late' });
    sent[1]!.answer.next(order);
    sent[1]!.answer.complete();
    expect(await seen).toEqual(['answered', order]);

    sent[2]!.answer.error(refusal({ detail: 'Sold out' }));
    // The refused update also removes the price that the second order had stored.
    expect([await update, now(store.getOrderPriceSuccess$)]).toEqual(['refused', null]);

    const lost = store.getCardDetails({});
    // Completing without a value stands for a failure that was handled elsewhere. No success or
    // failure action follows, so the slice still counts as loading at the end of the test.
    sent[3]!.answer.complete();
    expect(await lost).toBe('over');
    expect(now(store.loading$)).toBe(true);
  });

  it('shows the loader from 100 ms on, until the last request has ended', async () => {
    vi.useFakeTimers();
    const quick = store.getUserProfile('jordan');
    // Ends before any time has passed, so this request must not leave a loader behind when the
    // clock moves on.
    sent[0]!.answer.complete();
    const slow = store.placeOrder({});
    // This request never shows the loader.
    void store.getRecentTransactionResponse('REP1');
    // The async variant also lets promise callbacks run between timers, which the code after
    // `within` needs in order to reach the loader. At 99 ms nothing may show; one more millisecond
    // reaches the limit of 100.
    await vi.advanceTimersByTimeAsync(99);
    expect(loaders).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(loaders).toEqual(['Loading...']);
    sent[1]!.answer.complete();
    expect(await Promise.all([quick, slow])).toEqual(['over', 'over']);
    expect(loaders).toEqual(['Loading...', 'closed']);
  });

  // The commands are functions because this table is built before `beforeEach` has created a
  // store. They read the outer `store` when they are called.
  it.each<[string, (store: PricingModelOperations) => unknown, string, unknown?]>([
    [
      'an e-mail address URL-encoded',
      () => store.getUserProfile('a+b@x'),
      'GET /profile/v1/users/enhanceprofile?userId=a%2Bb%40x',
    ],
    [
      "the company's id for its cards",
      () => store.getCardDetails({ userOid: 'REP1', vendorOid: 'VEN1' }),
      'GET /profile/v1/users/REP1/cards?vendorOid=VEN1',
    ],
    [
      'a refund without its id',
      () => store.saveRefund({ id: 'TX1', amount: 5 } as RefundRequest),
      'POST /payment/v1/payment/transactions/TX1/refund',
      { amount: 5 },
    ],
    [
      'a coupon without a body',
      () => store.updateCouponRedeemed({ vendorOid: 'VEN1', couponId: 'C1', fein: '00-1', userOid: 'REP1' }),
      'PATCH /profile/v1/vendors/VEN1/coupons/C1?fein=00-1&userOid=REP1',
    ],
    ['a change with its id', () => store.placeUpdateOrder({ id: 'O1' }), 'PATCH /order/v1/orders/O1', { id: 'O1' }],
  ])('sends %s', (_, command, request, body) => {
    // The command is not awaited, as nothing answers it. The request goes out during the call, so
    // `sent` is filled when the next line runs.
    command(store);
    // The array must match in length, so exactly one request may go out. Rows without a fourth
    // entry expect the body to be undefined.
    expect(sent).toMatchObject([{ request, body }]);
  });

  // The rows follow the order in which `wordsOf` looks for a text: the detail, then the status
  // text, then the general message. The last row has a detail, but with status 500 it must not be
  // shown.
  it.each<[string, HttpFailure, string]>([
    ["the server's explanation", refusal({ detail: 'No such card' }), 'No such card'],
    ['the status text if there is no explanation', refusal({}, 400, 'Bad card'), 'Bad card'],
    ['a general message if there is neither', refusal('<html>'), 'Something went wrong. Please try again later.'],
    ['no details of other failures', refusal({ detail: 'x' }, 500), 'Something went wrong. Please try again later.'],
  ])('describes a refusal with %s', async (_, failure, text) => {
    // The request fails while it is being dispatched, so this also covers an ending that comes
    // before the command has returned.
    answerWith = () => throwError(() => failure);
    await store.getCardDetails({});
    // Reading the observable is what runs the selector, and the selector makes the analytics call
    // that is checked next.
    expect(now(store.getErrorDetails$)).toBe(text);
    expect(track.mock.lastCall).toMatchObject(['PF_getErrorDetails', { errorMessage: expect.any(String) as string }]);
    expect(now(store.getOrderPriceFailed$)).toBeNull();
  });

  it('keeps refused orders apart from other refusals, and ignores a missing recent payment', async () => {
    // Only the validation gets a reason, 'Gone'. Other requests are refused with an empty problem.
    answerWith = (request) => throwError(() => refusal(request.includes('validate') ? { detail: 'Gone' } : {}));
    await store.getRecentTransactionResponse('REP1');
    await store.validateOrder({ id: 'O1' });
    // Two requests were refused, yet the general error is null: the recent payment is not among
    // the slices that are told, and the validation counts as an order.
    expect([now(store.getOrderPriceFailed$), now(store.getErrorDetails$)]).toEqual(['Gone', null]);
    await store.placeOrder({});
    // An empty string means refused without a reason, which differs from null, meaning not
    // refused.
    expect(now(store.getOrderPriceFailed$)).toBe('');
    await store.saveRefund({} as RefundRequest);
    answerWith = () => throwError(() => refusal({ detail: 'Card first' }));
    // The refund was refused first and its error is still stored. The card's text wins because its
    // slice stands earlier in the list, not because it is newer.
    await store.getCardDetails({});
    expect(now(store.getErrorDetails$)).toBe('Card first');
  });

  it('resets only the named slice if that is allowed, and otherwise everything', async () => {
    // One object serves as the answer to both requests, as it has a property of an order and one
    // of a card list.
    const answer = { oid: 'x', cardList: [] };
    answerWith = () => of(answer);
    await store.placeOrder({});
    await store.getCardDetails({});
    store.updateRouterUrl('account-list');
    store.resetState('priceOrderState');
    const values = () => [now(store.getOrderPriceSuccess$), now(store.getCardDetails$), now(store.getRouterState$)];
    expect(values()).toEqual([null, answer, 'account-list']);
    // The router state cannot be reset by itself, so naming it clears the card details as well.
    store.resetState('routerState');
    expect(values()).toEqual([null, null, null]);
  });

  it('sorts countries and states by name, with the US and Canada first', async () => {
    const entry = (code: string, description: string, parentOid?: string) => ({ code, description, parentOid });
    const countries = [entry('MX', 'Mexico'), entry('CA', 'Canada'), entry('BE', 'Belgium'), entry('US', 'USA')];
    // Ontario's parent is in lower case on purpose: parents are compared exactly, so it is not
    // found under 'CA'.
    const states = [entry('TX', 'Texas', 'US'), entry('AL', 'Alabama', 'US'), entry('ON', 'Ontario', 'ca')];
    // Null means not loaded yet. After loading, a country without states gives an empty list, as
    // the last check shows.
    expect(now(store.getUSStateLookupDetails$)).toBeNull();
    answerWith = () => of({ COUNTRY: countries, STATE: states });
    await store.getLookupDetails();
    const codes = (list: readonly { code: string }[] | null) => list?.map(({ code }) => code);
    // By name the order is Belgium, Canada, Mexico, USA. The US and Canada then move to the front,
    // and the others keep their order.
    expect(codes(now(store.getCountryLookupDetails$))).toEqual(['US', 'CA', 'BE', 'MX']);
    expect(codes(now(store.getUSStateLookupDetails$))).toEqual(['AL', 'TX']);
    expect(codes(now(store.getCAStateLookupDetails$))).toEqual([]);
  });
});
