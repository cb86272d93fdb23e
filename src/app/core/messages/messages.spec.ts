/*
 * Checks which messages a tap outside can close, including CARD_PROFILE_SUCCESS, which looks like
 * the payment messages but doesn't stay.
 */
import { TestBed } from '@angular/core/testing';
import { Modals } from '../ui/overlays/modals';
import { MessageCode, Messages } from './messages';

describe('a message', () => {
  it.each<[MessageCode, string]>([
    ['FORCE_UPDATE', 'stays'],
    ['COURSE_PAYMENT_SUCCESS', 'stays'],
    ['CARD_PROFILE_SUCCESS', 'closes'],
    ['SSOP_002', 'closes'],
  ])('%s %s when the user taps beside it', async (code, expected) => {
    // Each way of opening resolves with its own word, so the result shows which one openMessage
    // chose.
    const modals = {
      open: () => Promise.resolve('closes'),
      openBlockingModal: () => ({ closed: Promise.resolve('stays') }),
    };
    TestBed.configureTestingModule({ providers: [{ provide: Modals, useValue: modals }] });
    expect(await TestBed.inject(Messages).openMessage(code)).toBe(expected);
  });
});
