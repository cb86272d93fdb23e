/*
 * Runs the two decisions and the selection rule without a server or real dialogs. A fake
 * `Questions` confirms each question and notes how its text begins, while `decide` is a mock whose
 * calls show what would be sent. The tests thus check three things together: what the user is
 * asked, what is sent, and what the caller gets back.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { Questions } from '../../core/ui/overlays/questions';
import { AppointmentRequestRecord, AppointmentRequests } from '../appointment-requests';
import { RequestDecisions } from './request-decisions';
import { isSelectable } from './request-rules';

const pending = { blockedStatus: false, inProgress: false, requestStatus: 'PEND', errorMessage: '' };
/**
 * Later spreads win, so `flags` override the pending defaults. The cast is needed because only the
 * members that the rules and decisions read are filled in.
 */
const request = (requestOid: string, flags = {}) => ({ ...pending, ...flags, requestOid }) as AppointmentRequestRecord;
const ready = request('REQ1');
const overdue = request('REQ2', { inProgress: true, errorMessage: 'Too late' });

describe('A decision on requests', () => {
  let asked: string[];
  let reason: string | undefined;
  const decide = vi.fn<AppointmentRequests['decide']>();

  beforeEach(() => {
    asked = [];
    // The mock is shared by all tests, so calls of an earlier one have to be cleared before they
    // are compared.
    decide.mockReset().mockResolvedValue(true);
    const ask = ({ message }: Pick<AlertOptions, 'message'>) => {
      // Four words are enough to tell the three messages apart.
      asked.push((message as string).split(' ').slice(0, 4).join(' '));
      return Promise.resolve(true);
    };
    TestBed.configureTestingModule({
      providers: [
        {
          provide: Questions,
          useValue: { ask, tell: (message: string) => ask({ message }), askForReason: () => Promise.resolve(reason) },
        },
        { provide: AppointmentRequests, useValue: { decide } },
      ],
    });
  });

  it.each([
    [[ready, request('REQ3')], 'Are you sure you', 'REQ1,REQ3'],
    [[overdue], 'This appointment/series was already', undefined],
    [[overdue, overdue], 'One or more of', undefined],
    // The server skips the overdue one.
    [[overdue, ready], 'One or more of', 'REQ2,REQ1'],
  ])('accepts the selected requests unless all of them are overdue (case %#)', async (selected, question, oids) => {
    expect(await TestBed.inject(RequestDecisions).accept(selected)).toBe(!!oids);
    expect(asked).toEqual([question]);
    // Without `oids` the list must be empty: a selection of overdue requests alone ends at the
    // notice.
    expect(decide.mock.calls).toEqual(oids ? [[oids, 'ACPT']] : []);
  });

  it('declines only with a reason', async () => {
    const decisions = TestBed.inject(RequestDecisions);
    // The fake reads this variable when it is called, so a new value works without configuring the
    // test bed again.
    reason = undefined;
    expect(await decisions.decline([ready])).toBe(false);
    reason = 'No room';
    expect(await decisions.decline([ready])).toBe(true);
    // One call after two attempts proves that the first, without a reason, sent nothing.
    expect(decide.mock.calls).toEqual([['REQ1', 'DCLN', 'No room']]);
  });

  it.each([
    [{}, true],
    [{ blockedStatus: true }, false],
    [{ requestStatus: 'DCLN' }, false],
    [{ requestStatus: 'EXP', errorMessage: 'Too late' }, true],
    [{ requestStatus: 'EXP', errorMessage: 'Too late', inProgress: true }, false],
  ])('is possible with %j: %s', (flags, expected) => {
    expect(isSelectable(request('REQ1', flags))).toBe(expected);
  });
});
