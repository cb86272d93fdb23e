import { TestBed } from '@angular/core/testing';
import type { AlertOptions, ToastOptions } from '@ionic/angular';
import { AccountsProvider } from '../badging/accounts-provider';
import { HttpFailure } from '../core/http/failures';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Questions } from '../core/ui/questions';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RepAccount } from '../session/registration/rep-account';
import { AccountStatus } from './account-status';

const account = { customerCompanyName: 'Mercy', vendorRepOid: 'VR1' } as RepAccount;

describe('AccountStatus', () => {
  let filter: string;
  let answer: CallResult<unknown>;
  let steps: unknown[];
  /** What the user says to the question. */
  let reply: Promise<boolean | undefined>;

  beforeEach(() => {
    vi.useFakeTimers();
    reply = Promise.resolve(true);
    filter = 'all';
    answer = { end: 'answered', value: {} };
    steps = [];
    const ui = {
      whileLoading: (message: string, work: () => unknown) => (steps.push(message), work()),
      showConfirmAlert: ({ message }: AlertOptions) => steps.push(message),
      showToast: ({ message }: ToastOptions, onClosed: () => void) => {
        steps.push(message);
        onClosed();
      },
    };
    const ask = ({ message }: AlertOptions) => (steps.push(message), reply);
    const call = ({ url }: { url: string }, request: object) => {
      steps.push([url.split('?')[0], request]);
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
        { provide: Questions, useValue: { ask } },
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
    ['all', 'inactivated', 'Inactivating Mercy', { status: 'INACT' }, 'Mercy Inactivated'],
    ['inactiveAccounts', 'reactivated', 'Activating Mercy', { status: 'ACT' }, 'Mercy Activated'],
  ])('on the list "%s" an account is %s, after a question', async (type, verb, loader, request, toast) => {
    filter = type;
    await change();
    expect(steps).toEqual([
      expect.stringContaining(`account will be ${verb}`),
      loader,
      [url, request],
      toast,
      'reload',
    ]);
  });

  it('asks once for two taps, and again when the user has said no', async () => {
    let refuse = (_: boolean): void => undefined;
    reply = new Promise((resolve) => (refuse = resolve));
    await change();
    await change();
    expect(steps).toHaveLength(1);
    refuse(false);
    await vi.advanceTimersByTimeAsync(0);
    await change();
    expect(steps).toEqual([steps[0], steps[0]]);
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
    expect(steps.slice(3)).toEqual(said);
  });

  it('changes nothing when the session has ended under the question', async () => {
    reply = Promise.resolve(undefined);
    await change();
    expect(steps).toHaveLength(1);
  });
});
