import { TestBed } from '@angular/core/testing';
import type { AlertButton, AlertOptions, ToastOptions } from '@ionic/angular';
import { AccountsProvider } from '../badging/accounts-provider';
import { HttpFailure } from '../core/http/failures';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RepAccount } from '../session/registration/rep-account';
import { AccountStatus } from './account-status';

const account = { customerCompanyName: 'Mercy', vendorRepOid: 'VR1' } as RepAccount;

describe('AccountStatus', () => {
  let filter: string;
  let answer: CallResult<unknown>;
  let steps: unknown[];
  let beforeAgreeing: () => void;

  beforeEach(() => {
    vi.useFakeTimers();
    beforeAgreeing = () => undefined;
    filter = 'all';
    answer = { end: 'answered', value: {} };
    steps = [];
    const ui = {
      whileLoading: (_: string, work: () => unknown) => work(),
      showConfirmAlert: ({ message, buttons }: AlertOptions) => {
        steps.push(message);
        beforeAgreeing();
        const agree = buttons?.[1];
        if (typeof agree === 'object') void agree.handler?.({});
      },
      showToast: ({ message }: ToastOptions, onClosed: () => void) => {
        steps.push(message);
        onClosed();
      },
    };
    const call = ({ url, loadingMessage }: { url: string; loadingMessage: string }, request: object) => {
      steps.push([url.split('?')[0], loadingMessage, request]);
      return Promise.resolve(answer);
    };
    const provider = {
      selectedAccountFilter: () => ({ type: filter }),
      reloadCurrentService: () => Promise.resolve(steps.push('reload')),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: AccountsProvider, useValue: provider },
        { provide: UiHelperService, useValue: ui },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
  });

  async function change(): Promise<void> {
    void TestBed.inject(AccountStatus).confirmAccountStatusChange(account);
    await vi.advanceTimersByTimeAsync(3000);
  }
  const url = '/users/REP1001/reps/VR1/changestatus';

  it.each([
    ['all', 'inactivated', [url, 'Inactivating Mercy', { status: 'INACT' }], 'Mercy Inactivated'],
    ['inactiveAccounts', 'reactivated', [url, 'Activating Mercy', { status: 'ACT' }], 'Mercy Activated'],
  ])('on the list "%s" an account is %s, after a question', async (type, verb, request, toast) => {
    filter = type;
    await change();
    expect(steps).toEqual([expect.stringContaining(`account will be ${verb}`), request, toast, 'reload']);
  });

  it('asks once for two taps, and again when the user has said no', async () => {
    const ask = vi.spyOn(TestBed.inject(UiHelperService), 'showConfirmAlert').mockReturnValue();
    await change();
    await change();
    expect(ask).toHaveBeenCalledOnce();
    const [cancel] = ask.mock.lastCall![0].buttons as AlertButton[];
    await cancel!.handler!({});
    await vi.advanceTimersByTimeAsync(0);
    await change();
    expect(ask).toHaveBeenCalledTimes(2);
    expect(steps).toEqual([]);
  });

  it.each<[CallResult<unknown>, string[]]>([
    [{ end: 'refused', failure: new HttpFailure(400, '', '', '', 'Not you') }, ['Not you']],
    [{ end: 'refused', failure: new HttpFailure(400, '', '', '', { detail: 'Not now' }) }, ['Not now']],
    [
      { end: 'refused', failure: new HttpFailure(400, '', '', '', {}) },
      ['Something went wrong. Please try again later.'],
    ],
    [{ end: 'offline' }, []],
  ])('leaves the list alone after %j', async (result, said) => {
    answer = result;
    await change();
    expect(steps.slice(2)).toEqual(said);
  });

  it('changes nothing when the question has outlasted the session', async () => {
    beforeAgreeing = () => TestBed.inject(LoginProfileService).endSession();
    await change();
    expect(steps).toHaveLength(1);
  });
});
