import { TestBed } from '@angular/core/testing';
import { EventsService } from '../core/events/events.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { HostedPageOpener, HostedPageService } from '../kit/hosted-page.service';
import { customerParameters, HandoffEnd, HostedPaymentHandoff } from './hosted-payment-handoff';
import { BillingInfo } from './store/order-records';

describe('the hosted card page', () => {
  let opener: HostedPageOpener;
  let address: string;
  let isOpen: unknown;
  // Closing reports an exit, so a result that also closes the page is followed by a "closed" end.
  // The promise must keep the first one.
  const close = vi.fn(() => opener.loadOnExitCallBack?.(false));

  beforeEach(() => {
    close.mockClear();
    const open = (url: string, by: HostedPageOpener) => {
      [address, opener] = [url, by];
      return Promise.resolve(true);
    };
    TestBed.configureTestingModule({ providers: [{ provide: HostedPageService, useValue: { open, close } }] });
    TestBed.inject(EventsService).subscribe('supplier:openedCardProfileIAB', (isSo) => (isOpen = isSo));
    // The credential holds "+", "/" and "=", which would change their meaning in an address if
    // they weren't encoded.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', userCredential: 'a+b/c=' });
  });

  it('stays closed without a signal', async () => {
    vi.spyOn(TestBed.inject(UiHelperService), 'isNetworkConnected').mockReturnValue(false);
    const tell = vi.spyOn(TestBed.inject(UiHelperService), 'showAlert').mockReturnValue();
    // The address is shared between tests, so it is emptied here to show that the page wasn't
    // opened.
    address = '';
    expect(await visit()).toEqual({ how: 'closed' });
    expect([address, tell.mock.calls]).toEqual(['', [['You are offline. Try again later.']]]);
  });

  it('gets empty texts for missing details of the card holder', () => {
    // One detail is null and others are absent; both must become empty texts.
    const holder = { city: null, email: 'a@b.example' } as unknown as BillingInfo;
    expect(customerParameters(holder)).toMatchObject({
      customer_city: '',
      customer_state: '',
      customer_email: 'a@b.example',
    });
  });

  // `open` runs up to its first `await` at once, so the address and the callbacks are set as soon
  // as this returns.
  const visit = () =>
    TestBed.inject(HostedPaymentHandoff).open({ customer_address: 'A & B' }, { saved: 'done', refused: 'failed' });

  it('gets every parameter URL-encoded, the credential first', () => {
    void visit();
    expect(address).toMatch(/\/vdb\/goToDashboard\?userCredential=a%2Bb%2Fc%3D&customer_address=A%20%26%20B$/);
  });

  it.each<[string, () => void, Partial<Record<string, unknown>> & Pick<HandoffEnd, 'how'>]>([
    [
      'an address',
      () => opener.onEnding!('done', 'https://x.example/done?mongoKey=K%201'),
      { how: 'saved', cardKey: 'K 1' },
    ],
    [
      'the address of a failure',
      () => opener.onEnding!('failed', 'https://x.example/failed?errorMessage=No+money'),
      { how: 'refused', reason: 'No money' },
    ],
    [
      'a message',
      () => opener.onMessage!({ message: 'redirect_to_app', endFlow: 'done', mongoKey: 'K1' }),
      { how: 'saved', cardKey: 'K1' },
    ],
    [
      'the message of a failure',
      () => opener.onMessage!({ message: 'error', endFlow: 'failed', errorMessage: 'No money' }),
      { how: 'refused', reason: 'No money' },
    ],
    ['its close button', () => opener.loadOnExitCallBack!(false), { how: 'closed' }],
    ['a sign-out', () => TestBed.inject(LoginProfileService).setLoginUserProfile({}), { how: 'closed' }],
  ])('ends only once, by %s', async (_, end, expected) => {
    const ended = visit();
    // Neither message may end the visit: the first has no `message`, and the second has one that
    // doesn't stand for success.
    opener.onMessage!({ endFlow: 'done', mongoKey: 'K2' });
    opener.onMessage!({ message: 'hello', endFlow: 'done' });
    expect([isOpen, close.mock.calls]).toEqual([true, []]);
    end();
    // Comes after the end, so its key K3 must not replace the result.
    opener.onMessage!({ message: 'redirect_to_app', endFlow: 'done', mongoKey: 'K3' });
    expect(await ended).toMatchObject(expected);
    // The hold on the session must be released after every kind of ending, or the event would keep
    // its value of true.
    expect(isOpen).toBe('');
  });
});
