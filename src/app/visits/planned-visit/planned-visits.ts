import { PlannedVisitRecord } from '../../badging/stored/tables';
import { TodayBadgeEntry, todayCard } from '../../badging/today-card';
import { SheetOption } from '../../core/ui/overlays/action-sheets';

/** What the representative can show at the entrance. */
export type VisitStanding = 'expired' | 'badge' | 'pin' | 'none';

/** A planned visit as the list shows it. */
export interface PlannedVisitRow extends TodayBadgeEntry {
  standing: VisitStanding;
}

/** What the user can do with a visit. */
export type VisitAction = 'view' | 'getPin' | 'edit' | 'delete';

const order: readonly VisitStanding[] = ['expired', 'badge', 'pin', 'none'];

/** Expired PINs come first, and visits without a PIN or badge last. Otherwise, the stored order stays. */
export function plannedVisitRows(visits: readonly PlannedVisitRecord[]): PlannedVisitRow[] {
  const rows = visits.map((visit) => ({ ...todayCard(visit), standing: standingOf(visit) }));
  return rows.sort((a, b) => order.indexOf(a.standing) - order.indexOf(b.standing));
}

/** The actions for a visit, in the order to list them. Their texts are text keys. */
export function visitOptions({ dynamicPin, digitalBadge, dbObject }: TodayBadgeEntry): SheetOption<VisitAction>[] {
  const isExpired = dbObject.pinExpired === 'true';
  const options: (SheetOption<VisitAction> | false)[] = [
    dynamicPin && !isExpired && { value: 'view', text: 'accounts.label.viewPin' },
    digitalBadge && (!isExpired || !!dbObject.badgeDir) && { value: 'view', text: 'accounts.label.viewBadge' },
    dynamicPin && isExpired && { value: 'getPin', text: 'accounts.label.getPin1' },
    { value: 'edit', text: 'accounts.label.viewEditVisit' },
    { value: 'delete', text: 'accounts.label.deleteVisit' },
  ];
  return options.filter((option) => option !== false);
}

function standingOf({ badgingType, pinExpired, badgeGeneratedOn }: PlannedVisitRecord): VisitStanding {
  if (badgingType === 'pin' && pinExpired === 'true') return 'expired';
  return (badgeGeneratedOn && badgingType) || 'none';
}
