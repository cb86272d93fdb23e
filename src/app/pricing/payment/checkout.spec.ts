/*
 * Runs the checkout against faked HTTP answers, once for each of its two versions, and checks both
 * how it ends and which requests it sends. A helper looks up the buyer's last payment, hands its
 * id to the checkout and lets fake time run on, while every request is logged in order. The
 * payment lookups answer from a queue that each test fills, so a payment with a new id can turn up
 * before, during or after the polling.
 */
import { TestBed } from '@angular/core/testing';
import { defer, EMPTY, Observable, of, throwError } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Checkout } from './checkout';
import { Sale } from './sale';

const order = { oid: 'O1', status: 'Open', totalPrice: 9 };
const sale = { order, buyer: { userOid: 'REP1' }, isSecondVersion: false } as Sale;
/**
 * Serves both as a declined checkout and, through `none`, as a payment lookup that finds nothing.
 */
const refusal = new HttpFailure(400, '', 'x', '', { detail: 'Declined' });
const answered = (value: object) => ({ first: of(value), second: { end: 'answered', value } as const });

/** The possible answers to a checkout, for its first and its second version. */
const answers: Record<string, { first: Observable<unknown>; second: CallResult<unknown> }> = {
  purchased: answered({ oid: 'O1', status: 'Purchased' }),
  open: answered({ ...order, status: 'open' }),
  repriced: answered({ ...order, status: 'priced', totalPrice: 12 }),
  'under way': answered({ ...order, status: 'pending' }),
  settled: answered({ ...order, status: 'pending', totalPrice: 0 }),
  'without a price': answered({ oid: 'O1', status: 'open' }),
  refused: { first: throwError(() => refusal), second: { end: 'refused', failure: refusal } },
  lost: { first: EMPTY, second: { end: 'reported' } },
  unreadable: answered({ Status: 'Ok' }),
};
/**
 * Differs from `EMPTY`: this failure means the buyer has no payment yet, so a later `B` counts as
 * new. After `EMPTY` the earlier payments are unknown, and a payment found later proves nothing.
 */
const none = throwError(() => refusal);
const payment = (oid: string) => of({ oid });

describe.each([false, true])('a checkout (second version: %s)', (isSecondVersion) => {
  // Each test must fill this before it calls `checkOut`, as `beforeEach` doesn't reset it.
  let payments: Observable<unknown>[];
  let sent: string[];
  let isSigningOut: boolean;

  beforeEach(() => {
    vi.useFakeTimers();
    sent = [];
    isSigningOut = false;
  });

  async function checkOut(end: keyof typeof answers, about: Partial<Sale> = {}) {
    const answer = answers[end]!;
    const send = (address: string) => {
      sent.push(address);
      // Ends the session while the checkout is being sent, before its answer arrives.
      if (isSigningOut) TestBed.inject(LoginProfileService).endSession();
    };
    // `defer` logs on subscription, so sending the request again would show up as a second
    // address.
    const post = (address: string) => defer(() => (send(address), answer.first));
    // Takes the answers in turn and then repeats the last one: `[A, A, B]` gives A before the
    // checkout, A at the first poll and B from then on.
    const getCall = () => defer(() => (sent.push('payment?'), payments.length > 1 ? payments.shift()! : payments[0]!));
    const call = ({ url }: { url: string }) => Promise.resolve((send(url), answer.second));
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { getCall, postCall: post, call } },
        { provide: UiHelperService, useValue: { whileLoading: (work: () => unknown) => work() } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: vi.fn(), trackSuccessEvent: vi.fn() } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan' });
    const checkout = TestBed.inject(Checkout);
    const all = { ...sale, isSecondVersion, ...about };
    // The lookup has to come first: its id is what tells an old payment from a new one.
    const ended = checkout.lastPayment(all).then((last) => checkout.checkOut(all, last?.oid));
    // The clock is faked, so the polling would never end without this. Two minutes is well beyond
    // the half minute it takes.
    await vi.advanceTimersByTimeAsync(120_000);
    return ended;
  }

  // The third column starts with the answer to the lookup before the checkout. Where a row offers
  // a new payment `B` but expects `open` or `refused`, it shows that a clear answer outweighs any
  // payment.
  it.each<[string, keyof typeof answers, Observable<unknown>[], string]>([
    ['it is answered', 'purchased', [payment('A')], 'purchased'],
    ['the order stays open', 'open', [payment('A'), payment('B')], 'open'],
    ['the order has a new price', 'repriced', [payment('A'), payment('B')], 'open'],
    ['its payment is under way', 'under way', [payment('A'), payment('A'), payment('B')], 'purchased'],
    ['its payment never arrives', 'under way', [payment('A')], 'unknown'],
    ['nothing is left to pay', 'settled', [payment('A')], 'unknown'],
    ['the price is missing from its answer', 'without a price', [payment('A')], 'unknown'],
    ['its payment is under way and the earlier ones are unknown', 'under way', [EMPTY, payment('A')], 'unknown'],
    ['it is refused', 'refused', [payment('A'), payment('B')], 'refused'],
    ['its answer is lost but it is paid', 'lost', [payment('A'), EMPTY, payment('A'), payment('B')], 'purchased'],
    ["its answer is lost but the buyer's first payment is found", 'lost', [none, payment('B')], 'purchased'],
    ['its answer is lost and no payment is found', 'lost', [payment('A')], 'unknown'],
    ['its answer is lost and the earlier payments are unknown', 'lost', [EMPTY, payment('A')], 'unknown'],
    ['its answer is unreadable but a payment is found', 'unreadable', [payment('A'), payment('B')], 'purchased'],
  ])('is sent once if %s', async (_, answer, said, end) => {
    payments = said;
    expect(await checkOut(answer)).toMatchObject({ end });
    // Exactly one address may remain, so even a lost answer must not lead to a second charge.
    expect(sent.filter((request) => request !== 'payment?')).toEqual([expect.stringContaining('/orders/O1/checkout')]);
  });

  it('looks for the payment for half a minute', async () => {
    payments = [payment('A')];
    // Of the 12 lookups, 11 follow the checkout, and the ten gaps of three seconds between them
    // make 30 seconds.
    await checkOut('lost');
    // Once before the checkout, and then every three seconds.
    expect(sent.filter((request) => request === 'payment?')).toHaveLength(12);
  });

  it('looks for no payment once the user has signed out', async () => {
    payments = [payment('A')];
    isSigningOut = true;
    await checkOut('lost');
    // The two are the lookup before the checkout and the checkout itself.
    expect(sent).toHaveLength(2);
  });

  it('looks for no payment of a free order', async () => {
    // If the checkout did look, it would find `B` as a new payment and end as `purchased`.
    payments = [payment('A'), payment('B')];
    expect(await checkOut('lost', { order: { oid: 'O1', totalPrice: 0 } })).toMatchObject({ end: 'unknown' });
    // Not even the lookup before the checkout is sent.
    expect(sent).toHaveLength(1);
  });
});
