import { PlannedVisitRecord } from '../../badging/stored/tables';
import { todayCard } from '../../badging/today-card';
import { plannedVisitRows, visitOptions } from './planned-visits';

const visit = (changes: Partial<PlannedVisitRecord>) =>
  ({ dateOfVisit: '2024-03-05', timeOfVisit: '09:05', pinExpired: '', badgeDir: '', ...changes }) as PlannedVisitRecord;

const issued = { badgeGeneratedOn: '2024/03/05 09:00:00' };
const pin = { ...issued, badgingType: 'pin' } as const;
const expired = { ...pin, pinExpired: 'true' };
const badge = { ...issued, badgingType: 'badge', badgeDir: '2024-03-05' } as const;

describe('planned visits', () => {
  it('are sorted by their standing, and otherwise stay in the stored order', () => {
    const visits = [{}, pin, badge, expired, {}, badge].map((changes, _id) => visit({ ...changes, _id }));
    expect(plannedVisitRows(visits).map(({ _id, standing }) => [_id, standing])).toEqual([
      [3, 'expired'],
      [2, 'badge'],
      [5, 'badge'],
      [1, 'pin'],
      [0, 'none'],
      [4, 'none'],
    ]);
  });

  it.each<[string, Partial<PlannedVisitRecord>, string[]]>([
    ['nothing yet', {}, []],
    ['a PIN', pin, ['viewPin']],
    ['an expired PIN', expired, ['getPin1']],
    ['a badge', badge, ['viewBadge']],
    ['a badge after its PIN has expired', { ...badge, pinExpired: 'true' }, ['viewBadge']],
    ['the PIN for a badge, which has expired', { ...badge, badgeDir: '', pinExpired: 'true' }, []],
  ])('offer the right actions with %s', (_, changes, texts) => {
    expect(visitOptions(todayCard(visit(changes))).map(({ text }) => text.replace('accounts.label.', ''))).toEqual([
      ...texts,
      'viewEditVisit',
      'deleteVisit',
    ]);
  });
});
