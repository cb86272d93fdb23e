/*
 * Checks that a stored visit counts as unchanged until the purpose, contact or department differs.
 */
import { PlannedVisitRecord } from '../../badging/stored/tables';
import { isUnchanged, plannedVisit, VisitEntries, VisitPlan } from './visit-plan';

describe('A planned visit', () => {
  const entries = { visitingContact: "Dr. O'Neil", purpose: 'Training', department: 'DEP1' };
  const time = { dateOfVisit: '2024-03-05', timeOfVisit: '14:30' };
  const plan = { account: {}, location: { id: "Women's <Center>" }, entries: { ...entries, ...time } } as VisitPlan;
  // Built from the plan itself, so the two match from the start. The apostrophes pass through
  // stored() and shown(), and must come back the same for the first row to hold.
  const lookedUp = plannedVisit(plan, 'REP1001', new Date()) as PlannedVisitRecord;

  it.each<[Partial<VisitEntries>, boolean]>([
    [{}, true],
    [{ purpose: 'Delivery' }, false],
    [{ visitingContact: 'Dr. Adams' }, false],
    [{ department: 'DEP2' }, false],
  ])('with the changes %j is still the same one: %s', (changes, isSame) => {
    expect(isUnchanged({ ...plan, lookedUp, entries: { ...plan.entries, ...changes } })).toBe(isSame);
  });
});
