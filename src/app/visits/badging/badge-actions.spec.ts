/*
 * Runs both methods of BadgeActions against stubs, so neither a server nor a dialog takes part.
 * The sign-in and sign-out cases log the calls in the order they happen and compare the whole log,
 * which also shows where a declined question or a failed request ends the sequence. The QR code
 * cases vary the presence check that follows the request for the code, and expect a modal only
 * while the user is still on the page.
 */
import { TestBed } from '@angular/core/testing';
import { BadgingEventRecord, PrintedBadges } from '../../badging/printed-badges';
import { StoredVisits } from '../../badging/stored/stored-visits';
import { Arrivals } from '../../core/ui/arrivals';
import { Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BadgeActions } from './badge-actions';

const badge = { badgeNumber: 'B1' } as BadgingEventRecord;

describe('BadgeActions', () => {
  it.each([
    ['Sign In', true, true, ['in', 'You have successfully Signed-In']],
    ['Sign Out', true, true, ['out', 'forget B1', 'You have been signed out successfully.']],
    ['Sign Out', true, false, ['out']],
    ['Sign Out', false, true, []],
  ] as const)('%s: confirmed by the user %s, done by the server %s', async (action, isWanted, isDone, expected) => {
    const steps: string[] = [];
    // Logs its name when the stub is called, not when it is created, then resolves with the
    // server's outcome. A failed sign-out therefore logs 'out' alone, without the removal or the
    // message.
    const step = (name: string) => () => (steps.push(name), Promise.resolve(isDone));
    TestBed.configureTestingModule({
      providers: [
        { provide: Questions, useValue: { ask: () => Promise.resolve(isWanted) } },
        { provide: PrintedBadges, useValue: { signIn: step('in'), signOut: step('out') } },
        { provide: StoredVisits, useValue: { removeSignedOut: (id: string) => step(`forget ${id}`)() } },
        {
          provide: UiHelperService,
          useValue: { showDone: (message: string) => steps.push(message) },
        },
      ],
    });
    // A declined question gives undefined, not false, so a caller can tell that nothing was sent.
    expect(await TestBed.inject(BadgeActions).confirmBadging(badge, action)).toBe(isWanted ? isDone : undefined);
    expect(steps).toEqual(expected);
  });

  it.each([true, false])('shows the sign-out code only if the user is still on the page: %s', async (isHere) => {
    const open = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: { stay: () => () => isHere } },
        { provide: PrintedBadges, useValue: { signOutCode: () => Promise.resolve({ QR_CODE: '' }) } },
        { provide: Modals, useValue: { open } },
      ],
    });
    expect(await TestBed.inject(BadgeActions).callSignOutQRCode(badge)).toBe(isHere);
    expect(open).toHaveBeenCalledTimes(isHere ? 1 : 0);
  });
});
