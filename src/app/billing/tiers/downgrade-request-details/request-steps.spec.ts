/*
 * Checks `requestSteps` and `schedule` as plain functions, without rendering a page. The steps are
 * shortened to strings so that a whole progress can be compared at a glance.
 */
import { TierChangeRequest } from '../company-plan';
import { requestSteps, schedule } from './request-steps';

describe('a request for a smaller plan', () => {
  const reviewed = { reviewedOn: '2024-03-06', notes: 'Seen' };
  // For a rejected request, `processedOn` decides the outcome: with a date, the step "approved"
  // comes before the rejection, and with an empty one it is left out. An empty error message gives
  // way to the notes, here "Seen".
  it.each<[Partial<TierChangeRequest>, string[]]>([
    [{ status: 'PENDING', notes: 'New' }, ['requestPending green', 'approved grey', 'completed grey']],
    [
      { status: 'APPROVED', ...reviewed, processedOn: '2024-03-07' },
      ['requestPending green', 'approved green 03/06/24 Seen', 'completed grey'],
    ],
    [{ status: 'FAILED', ...reviewed }, ['requestPending green', 'approved green 03/06/24', 'completed grey']],
    [
      { status: 'COMPLETED', ...reviewed, processedOn: '2024-03-07' },
      ['requestPending green', 'approved green 03/06/24 Seen', 'completed green 03/07/24'],
    ],
    [
      { status: 'REJECTED', ...reviewed, processedOn: '', errorMessage: '' },
      ['requestPending green', 'rejected red 03/06/24 Seen'],
    ],
    [
      { status: 'REJECTED', ...reviewed, processedOn: '2024-03-07', errorMessage: 'No room' },
      ['requestPending green', 'approved green 03/06/24 Seen', 'rejected red 03/07/24 No room'],
    ],
    [{ status: 'REJECTED', notes: null }, ['requestPending green', 'rejected red']],
  ])('%j shows its progress', (request, steps) => {
    // Empty dates and notes are filtered out, so a step without them is just "completed grey",
    // while a full one is "approved green 03/06/24 Seen".
    const shown = requestSteps(request as TierChangeRequest).map(({ label, color, date, notes }) =>
      [label, color.replace('talmor-', ''), date, notes].filter(Boolean).join(' '),
    );
    expect(shown).toEqual(steps);
  });

  // The first date is a Friday and the second a Monday. Five working days always span one weekend
  // here, so both end seven calendar days later. Without a date, both texts are empty.
  it.each([
    ['2024-03-08T12:00:00', '03/08/24', '03/15/24'],
    ['2024-03-04', '03/04/24', '03/11/24'],
    [null, '', ''],
  ])('sent on %s takes five working days', (createdOn, sent, completedOn) => {
    expect(schedule({ createdOn } as TierChangeRequest)).toEqual({ createdOn: sent, completedOn });
  });
});
