import { dateAndTime } from '../core/time/date-formats';
import { isSet, PlannedVisitRecord, shown } from './stored/tables';

/** A visit of today as its card shows it, and as the PIN page gets it. */
export interface TodayBadgeEntry {
  _id: number;
  customerOid: string;
  customerCompanyName: string;
  /** The facility's name. */
  location: string;
  /** 03/05/2024 2:07 PM on the facility's clock. */
  appointmentTime: string;
  /** When the PIN or badge was issued: see `badgeGeneratedOn`. */
  time: string;
  pin: string;
  /** It has a PIN. */
  dynamicPin: boolean;
  /** It has a badge. */
  digitalBadge: boolean;
  /** The stored visit, its texts as the user wrote them. */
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

/** What the card's button says, as the key of its text: it shows what was issued, or gets it. */
export function cardAction({ time, dynamicPin, dbObject }: TodayBadgeEntry): string {
  if (time) return dynamicPin ? 'accounts.label.viewPin' : 'accounts.label.viewBadge';
  return isSet(dbObject.enableDigitalBadge) ? 'accounts.label.getBadge' : 'accounts.label.getPin';
}
