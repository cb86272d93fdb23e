/*
 * These tests build the request for a PIN or badge from a stored visit. The visit becomes form
 * values first, and the request then adds the user, the declarations and a visit time that depends
 * on the clock.
 */
import { PlannedVisitRecord } from '../stored/tables';
import { BadgeRequest, digitalPrintBadgeRequest, visitForm } from './badge-form';

describe('the request for a PIN or badge', () => {
  // The doubled quote is how the contact is stored; the request must contain a single one.
  const visit = {
    dateOfVisit: '2024-03-05',
    timeOfVisit: '14:07',
    timezone: 'America/Chicago',
    visitingContact: "Dr. O''Neil",
    purpose: '',
    departmentOid: 'D1',
    locationOid: 'L1',
  } as PlannedVisitRecord;
  const request: BadgeRequest = {
    formValue: visitForm(visit),
    customerOid: 'C1',
    isFrom: 'badge',
    isInsideFence: true,
  };

  it('asks for the statements first, and then includes the answers', () => {
    const answers = [{ id: 'Q1', question: 'Well?', answer: 'yes', hierarchy: 'CUSTOMER' }] as const;
    expect(digitalPrintBadgeRequest(request, 'REP1001')).toMatchObject({
      userOid: 'REP1001',
      visitingContact: "Dr. O'Neil",
      departmentOid: 'D1',
      locationOid: 'L1',
      insideFence: true,
      digitalBadgeDetailId: '123456',
      checkDeclaration: true,
      exportType: 'PDF',
      printDigitally: 'Yes',
    });
    // With answers, the request takes over the id that came with the statements and no longer asks
    // for a declaration check.
    expect(digitalPrintBadgeRequest(request, 'REP1001', { digitalBadgeDetailId: 'X', answers })).toMatchObject({
      digitalBadgeDetailId: 'X',
      checkDeclaration: false,
      answers,
    });
  });

  // Chicago is six hours behind UTC here. One second before 14:07 the planned time stands. At
  // 14:07:00 exactly it no longer lies ahead, so two minutes are added. At 23:58:30 those two
  // minutes lead into the next day.
  it.each([
    ['2024-03-05T20:06:59Z', '2024/03/05 14:07:00'],
    ['2024-03-05T20:07:00Z', '2024/03/05 14:09:00'],
    ['2024-03-06T05:58:30Z', '2024/03/06 00:00:30'],
  ])('sent at %s has the time %s, which is never in the past', (now, visitTime) => {
    vi.useFakeTimers({ now: Date.parse(now) });
    expect(digitalPrintBadgeRequest(request, 'REP1001')).toMatchObject({ visitTime, timeZone: 'America/Chicago' });
  });
});
