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
const refusal = new HttpFailure(400, '', 'x', '', { detail: 'Declined' });
const purchased = { oid: 'O1', status: 'Purchased' };

/** The possible answers to a checkout, for its first and its second version. */
const answers: Record<string, { first: Observable<unknown>; second: CallResult<unknown> }> = {
  purchased: { first: of(purchased), second: { end: 'answered', value: purchased } },
  open: { first: of({ oid: 'O1', status: 'open' }), second: { end: 'answered', value: { oid: 'O1', status: 'open' } } },
  'under way': {
    first: of({ oid: 'O1', status: 'pending' }),
    second: { end: 'answered', value: { oid: 'O1', status: 'pending' } },
  },
  refused: { first: throwError(() => refusal), second: { end: 'refused', failure: refusal } },
  lost: { first: EMPTY, second: { end: 'reported' } },
  unreadable: { first: of({ Status: 'Ok' }), second: { end: 'answered', value: { Status: 'Ok' } } },
};
const none = throwError(() => refusal);
const payment = (oid: string) => of({ oid });

describe.each([false, true])('a checkout (second version: %s)', (isSecondVersion) => {
  let payments: Observable<unknown>[];
  let sent: string[];

  beforeEach(() => {
    vi.useFakeTimers();
    sent = [];
  });

  async function checkOut(end: keyof typeof answers, about: Partial<Sale> = {}) {
    const answer = answers[end]!;
    const post = (address: string) => defer(() => (sent.push(address), answer.first));
    const getCall = () => defer(() => (sent.push('payment?'), payments.length > 1 ? payments.shift()! : payments[0]!));
    const call = ({ url }: { url: string }) => Promise.resolve((sent.push(url), answer.second));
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
    const ended = checkout.lastPayment(all).then((last) => checkout.checkOut(all, last?.oid));
    await vi.advanceTimersByTimeAsync(120_000);
    return ended;
  }
  const checkouts = () => sent.filter((request) => request.endsWith('/checkout'));

  it.each<[string, keyof typeof answers, Observable<unknown>[], string]>([
    ['it is answered', 'purchased', [payment('A')], 'purchased'],
    ['the order stays open', 'open', [payment('A')], 'open'],
    ['its payment is under way', 'under way', [payment('A'), payment('A'), payment('B')], 'purchased'],
    ['its payment never arrives', 'under way', [payment('A')], 'open'],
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
    expect(checkouts()).toEqual([expect.stringContaining('/orders/O1/checkout')]);
  });

  it('is not sent again if its payment arrives late', async () => {
    payments = [payment('A')];
    expect(await checkOut('under way')).toMatchObject({ end: 'open' });
    payments = [payment('B')];
    const checkout = TestBed.inject(Checkout);
    const again = { ...sale, isSecondVersion, order: { ...order, status: 'pending' } };
    expect(await checkout.checkOut(again, 'B')).toMatchObject({ end: 'purchased' });
    expect(checkouts()).toHaveLength(1);
  });

  it('looks for the payment for half a minute', async () => {
    payments = [payment('A')];
    await checkOut('lost');
    // Once before the checkout, and then every three seconds.
    expect(sent.filter((request) => request === 'payment?')).toHaveLength(12);
  });

  it('looks for no payment of a free order', async () => {
    payments = [payment('A'), payment('B')];
    expect(await checkOut('lost', { order: { oid: 'O1', totalPrice: 0 } })).toMatchObject({ end: 'unknown' });
    expect(sent).toHaveLength(1);
  });
});
