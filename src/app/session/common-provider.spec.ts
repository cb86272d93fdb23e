/*
 * Runs the terms check and the checkpoint request of `CommonProvider` against a fake server and
 * fake modals, while the login profile stays real. Requests end in `call`, which logs them in
 * `asked` and hands back whatever `answer` holds at that moment, so a test sets `answer` before it
 * asks. The tests then compare the returned step or value, the logged requests and whether a modal
 * was opened.
 */
import { TestBed } from '@angular/core/testing';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Modals } from '../core/ui/overlays/modals';
import { CommonProvider } from './common-provider';

describe('CommonProvider', () => {
  let answer: CallResult<object>;
  let asked: unknown[];
  let closeModal: () => void;
  let common: CommonProvider;
  // The promise stays pending until a test calls `closeModal`, as a modal does while the user
  // reads it. `closeModal` is set only once `open` has run.
  const open = vi.fn(() => new Promise<void>((resolve) => (closeModal = resolve)));
  let isModalOpen: boolean;

  beforeEach(() => {
    asked = [];
    // The mock is shared by the whole suite. Without this, a modal opened in one test would break
    // `not.toHaveBeenCalled` in a later one. Its implementation stays.
    open.mockClear();
    const call = ({ url, reqType, isloading }: HttpServiceConfig, request: string) => {
      asked.push([reqType, url, request, isloading]);
      return Promise.resolve(answer);
    };
    // Goes through `call`, so these requests are logged too. Any end but 'answered' becomes
    // undefined.
    const answerTo = async (...request: Parameters<typeof call>) => {
      const result = await call(...request);
      return result.end === 'answered' ? result.value : undefined;
    };
    isModalOpen = false;
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call, answerTo } },
        { provide: Modals, useValue: { open, isAnyOpen: () => isModalOpen } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    common = TestBed.inject(CommonProvider);
  });

  const document = { type: 'TERMS_OF_SERVICE', version: '1', url: '', content: { data: '' } };

  it.each<[string, CallResult<object>, string]>([
    [
      'the user has agreed to everything',
      { end: 'answered', value: { tosAcknowledged: true, gppAcknowledged: true } },
      'next',
    ],
    [
      'the privacy notice is outstanding, but missing',
      { end: 'answered', value: { tosAcknowledged: true, gppAcknowledged: false, termsAndPolicy: [document] } },
      'next',
    ],
    ['the server refuses', { end: 'refused', failure: '' }, 'next'],
    ['there is no signal', { end: 'offline' }, 'offline'],
    ['the user is signed out', { end: 'signedOut' }, 'stop'],
  ])('shows no terms if %s', async (_, result, expected) => {
    answer = result;
    expect(await common.getUserTermsAndAgreementDetails()).toBe(expected);
    expect(open).not.toHaveBeenCalled();
    expect(asked).toEqual([['get', '/users/REP1001/terms-policy', '', true]]);
  });

  it('waits until the user has closed the outstanding terms', async () => {
    answer = { end: 'answered', value: { tosAcknowledged: false, gppAcknowledged: true, termsAndPolicy: [document] } };
    const gate = common.getUserTermsAndAgreementDetails();
    // The modal opens only after the awaited answer, so `open` has not yet been called when the
    // method returns its promise.
    await vi.waitFor(() => expect(open).toHaveBeenCalled());
    // A settled `gate` would win the race because it comes first. 'waiting' therefore proves that
    // it is still pending.
    expect(await Promise.race([gate, Promise.resolve('waiting')])).toBe('waiting');
    closeModal();
    expect(await gate).toBe('next');
  });

  it('shows no terms while another modal is open', async () => {
    answer = { end: 'answered', value: { tosAcknowledged: false, gppAcknowledged: true, termsAndPolicy: [document] } };
    isModalOpen = true;
    expect(await common.getUserTermsAndAgreementDetails()).toBe('next');
    expect(open).not.toHaveBeenCalled();
  });

  it('requests the checkpoint status of one location or of all', async () => {
    answer = { end: 'answered', value: { checkpointEnabled: true } };
    expect(await common.getCheckpointEnableStatus(false, false, 'CUS1')).toEqual({ checkpointEnabled: true });
    answer = { end: 'reported' };
    expect(await common.getCheckpointEnableStatus(false, true, 'CUS1', 'LOC1')).toBeUndefined();
    // Without a location the query ends after the customer, with no empty `locationOid`. The last
    // value follows `showLoading`.
    expect(asked).toEqual([
      ['get', 'badging/checkpoint/status', 'customerOid=CUS1', false],
      ['get', 'badging/checkpoint/status', 'customerOid=CUS1&locationOid=LOC1', true],
    ]);
  });
});
