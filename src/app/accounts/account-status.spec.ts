/*
 * The tests drive a status change from the question to the reload, with fakes that record
 * questions, requests, toasts and reloads in order in `app.steps`. The stubbed accounts provider
 * reads `filter` when it is asked, so a test can pick the list after the setup. `change` starts a
 * change and moves the fake clock past the server's delay, and the assertions then compare the
 * recorded steps.
 */
import { TestBed } from '@angular/core/testing';
import { Fakes, fakes, refused } from '../../testing/fakes';
import { AccountsProvider } from '../badging/accounts-provider';
import { CallResult } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RepAccount } from '../session/registration/rep-account';
import { AccountStatus } from './account-status';

const account = { customerCompanyName: 'Mercy & Co', vendorRepOid: 'VR1' } as RepAccount;

describe('AccountStatus', () => {
  let filter: string;
  let app: Fakes;

  beforeEach(() => {
    vi.useFakeTimers();
    filter = 'all';
    app = fakes();
    app.taps = ['Agree'];
    const provider = {
      selectedAccountFilter: () => ({ type: filter }),
      reloadCurrentService: () => Promise.resolve(app.steps.push('reload')),
    };
    TestBed.configureTestingModule({
      providers: [app.providers, { provide: AccountsProvider, useValue: provider }],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
  });

  async function change(): Promise<void> {
    // Not awaited, because the promise stays pending while a question is open or the fake clock
    // stands still. With less than 3000 ms the toast and the reload would not have happened yet.
    void TestBed.inject(AccountStatus).confirmAccountStatusChange(account);
    await vi.advanceTimersByTimeAsync(3000);
  }

  it.each([
    ['all', 'inactivated', 'Inactivating Mercy &#38; Co', { status: 'INACT' }, 'Mercy &#38; Co Inactivated'],
    ['inactiveAccounts', 'reactivated', 'Activating Mercy &#38; Co', { status: 'ACT' }, 'Mercy &#38; Co Activated'],
  ])('on the list "%s", an account is %s after the user confirms', async (type, verb, loader, request, toast) => {
    const whileLoading = vi.spyOn(TestBed.inject(UiHelperService), 'whileLoading');
    filter = type;
    await change();
    expect(app.steps).toEqual([
      expect.stringContaining(`account will be ${verb}`),
      [expect.stringContaining('/users/REP1001/reps/VR1/changestatus'), request],
      toast,
      'reload',
    ]);
    expect(whileLoading.mock.lastCall![1]).toBe(loader);
  });

  it('asks only once for two taps, and asks again after the user cancels', async () => {
    let tap!: (text: string) => void;
    // The question stays open until the test calls `tap`, so the second `change` meets an open
    // question. After "Cancel" the third one asks again, which makes two equal steps and no
    // request.
    app.taps = [new Promise((resolve) => (tap = resolve))];
    await change();
    await change();
    expect(app.steps).toHaveLength(1);
    tap('Cancel');
    await vi.advanceTimersByTimeAsync(0);
    await change();
    expect(app.steps).toEqual([app.steps[0], app.steps[0]]);
  });

  it.each<[CallResult<unknown>, string[]]>([
    [refused('Not you'), ['Not you']],
    [refused({ detail: 'Not now' }), ['Not now']],
    [refused(), ['Something went wrong. Please try again later.']],
    [{ end: 'offline' }, []],
  ])('does not reload the list after %j', async (answer, said) => {
    app.answers = [answer];
    await change();
    // The first two steps are the question and the request, so what is left is the alert. Offline
    // there is none.
    expect(app.steps.slice(2)).toEqual(said);
  });

  it('changes nothing if the session ends while the question is open', async () => {
    app.taps = [];
    await change();
    expect(app.steps).toHaveLength(1);
  });
});
