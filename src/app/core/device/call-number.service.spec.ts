/*
 * Tests that a call announces the user's departure, then opens the dialer, and calls back only on
 * success. The event, the fake dialer and the callback write to one list, so its order shows
 * theirs.
 */
import { TestBed } from '@angular/core/testing';
import { Dialer } from '../../platform/dialer';
import { EventsService } from '../events/events.service';
import { CallNumberService } from './call-number.service';

describe('CallNumberService', () => {
  let steps: unknown[];

  const call = (open: (number: string) => void) => {
    steps = [];
    TestBed.configureTestingModule({ providers: [{ provide: Dialer, useValue: { open } }] });
    // Has to come before the call, which publishes at once.
    TestBed.inject(EventsService).subscribe('user:dependantAppOpened', (leaving) => steps.push(leaving));
    TestBed.inject(CallNumberService).callAnyNumber('800-555-0100', true, () => steps.push('opened'));
  };

  it('publishes that the user leaves before it opens the dialer', () => {
    call((number) => steps.push(number));
    expect(steps).toEqual([true, '800-555-0100', 'opened']);
  });

  it("logs it if the dialer doesn't open, and doesn't call back", () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    const failure = new Error();
    call(() => {
      throw failure;
    });
    expect(log.mock.calls).toEqual([['Error launching dialer', failure]]);
    // The event is published before the attempt, so it remains; 'opened' is missing because the
    // service returns after the error.
    expect(steps).toEqual([true]);
    log.mockRestore();
  });
});
