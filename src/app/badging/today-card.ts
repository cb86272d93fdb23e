import { dateAndTime } from '../core/time/date-formats';
import { isSet, PlannedVisitRecord, shown } from './stored/tables';

/** One of today's visits, for its card and for the PIN page. */
export interface TodayBadgeEntry {
  _id: number;
  customerOid: string;
  customerCompanyName: string;
  /** The facility's name. */
  location: string;
  /** Like "03/05/2024 2:07 PM", in the facility's time zone. */
  appointmentTime: string;
  /** When the PIN or badge was issued: see `badgeGeneratedOn`. */
  time: string;
  pin: string;
  /** Whether the visit has a PIN. */
  dynamicPin: boolean;
  /** Whether the visit has a badge. */
  digitalBadge: boolean;
  /** The stored visit, with texts as the user wrote them. */
  dbObject: PlannedVisitRecord;
}

export function todayCard(row: PlannedVisitRecord): TodayBadgeEntry {
  const dbObject = {
    ...row,
    customerName: shown(row.customerName),
    locationName: shown(row.locationName),
    purpose: shown(row.purpose),
    visitingContact: shown(row.visitingContact),
  };
  return {
    _id: row._id,
    customerOid: row.customerOid,
    customerCompanyName: dbObject.customerName,
    location: dbObject.locationName,
    appointmentTime: dateAndTime(`${row.dateOfVisit} ${row.timeOfVisit}`),
    time: row.badgeGeneratedOn,
    pin: row.generatedPin,
    dynamicPin: row.badgingType === 'pin',
    digitalBadge: row.badgingType === 'badge',
    dbObject,
  };
}

/** Returns the key of the text on the card's button, which shows the PIN or badge, or requests it. */
export function cardAction({ time, dynamicPin, dbObject }: TodayBadgeEntry): string {
  if (time) return dynamicPin ? 'accounts.label.viewPin' : 'accounts.label.viewBadge';
  return isSet(dbObject.enableDigitalBadge) ? 'accounts.label.getBadge' : 'accounts.label.getPin';
}
