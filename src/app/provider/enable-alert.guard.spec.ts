/*
 * Runs the real guard against the real alert state and replaces only the message to the user. The
 * state is written through the same injected provider that the guard reads, so each case sets it
 * first and then asks the guard.
 */
import { TestBed } from '@angular/core/testing';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Questions } from '../core/ui/overlays/questions';
import { CommonProvider, ProviderAlertState } from '../session/common-provider';
import { EnableAlertGuard } from './enable-alert.guard';

describe('EnableAlertGuard', () => {
  // The promise never settles, so the message counts as still open when the second tap comes.
  const tell = vi.fn(() => new Promise(() => undefined));
  let guard: EnableAlertGuard;

  beforeEach(() => {
    // The mock is shared by the cases, so calls from an earlier one would spoil the count.
    tell.mockClear();
    TestBed.configureTestingModule({ providers: [{ provide: Questions, useValue: { tell } }] });
    guard = TestBed.inject(EnableAlertGuard);
  });

  const nothing = { printedWithWarning: false, rejected: false };
  it.each<[ProviderAlertState | undefined, boolean]>([
    [undefined, true],
    [{ ...nothing, enableAlerts: false }, true],
    [{ ...nothing, enableAlerts: true, checkpointFailures: true }, true],
    [{ ...nothing, enableAlerts: true, declarationFailures: false }, false],
  ])('with alerts %j lets the user leave: %s', async (state, isOpen) => {
    if (state) TestBed.inject(CommonProvider).setProviderEnableAlert(state);
    // Two taps show only one message.
    expect([guard.canActivate(), guard.canActivate()]).toEqual([isOpen, isOpen]);
    await vi.waitFor(() => expect(tell).toHaveBeenCalledTimes(isOpen ? 0 : 1));
  });

  it('does not hold back the next user after a sign-out', () => {
    // These alerts alone would hold the user back, so the expected true depends on the sign-out
    // clearing them.
    TestBed.inject(CommonProvider).setProviderEnableAlert({ ...nothing, enableAlerts: true });
    TestBed.inject(LoginProfileService).removeAuthHeader();
    expect(guard.canActivate()).toBe(true);
  });
});
