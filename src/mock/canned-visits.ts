import { addMinutes } from 'date-fns/addMinutes';
import { lightFormat } from 'date-fns/lightFormat';
import type { SqlService } from '../app/badging/sql.service';
import type { PlannedVisitRecord, VisitGeofenceRecord } from '../app/badging/tables';
import { getFormattedDateAndTimeForStatusCheck, getLocalDateTime, readStamp } from '../app/badging/visit-time';
import { deviceStamp } from '../app/core/time/date-formats';

interface PlannedVisit {
  visit: Partial<PlannedVisitRecord>;
  fence: Partial<VisitGeofenceRecord>;
}

const northfield = { customerOid: 'CUS4001', customerName: 'Northfield Health' };
const mercyLake = { customerOid: 'CUS4002', customerName: 'Mercy Lake Medical Center' };

/** Jordan's visits: one that can have its PIN at once, one with a badge later today, and one tomorrow. */
export function cannedVisits(): PlannedVisit[] {
  return [
    planned(25, 'America/New_York', {
      ...{ ...northfield, locationOid: 'LOC5002', locationName: 'Surgery Center', enableDigitalBadge: 'false' },
      ...{ lat: 40.7306, long: -73.9866 },
    }),
    planned(3 * 60, 'America/New_York', {
      ...{ ...northfield, locationOid: 'LOC5001', locationName: 'North Campus', enableDigitalBadge: 'true' },
      ...{ lat: 40.7128, long: -74.006 },
    }),
    planned(24 * 60, 'America/Chicago', {
      ...{ ...mercyLake, locationOid: 'LOC5003', locationName: 'Main Hospital', enableDigitalBadge: 'false' },
      ...{ lat: 41.8781, long: -87.6298 },
    }),
  ];
}

/** Plans them on a phone without visits. */
export async function addCannedVisits(sql: SqlService): Promise<void> {
  if ((await sql.getTableData('user_plan_visit')).length) return;
  for (const { visit, fence } of cannedVisits()) {
    const userPlanVisitOid = await sql.insert('user_plan_visit', visit);
    await sql.insert('geo_location', { ...fence, userPlanVisitOid });
  }
}

type Place = Pick<VisitGeofenceRecord, 'locationOid' | 'locationName' | 'enableDigitalBadge' | 'lat' | 'long'> &
  typeof northfield;

function planned(inMinutes: number, timezone: string, { lat, long, ...place }: Place): PlannedVisit {
  const there = getLocalDateTime(timezone, addMinutes(new Date(), inMinutes));
  const time = { dateOfVisit: lightFormat(there, 'yyyy-MM-dd'), timeOfVisit: lightFormat(there, 'HH:mm') };
  const now = deviceStamp(new Date());
  const both = { ...place, userOid: 'REP1001', dateOfVisit: time.dateOfVisit, createdOn: now };
  const number = place.customerOid.slice(-1);
  return {
    visit: {
      ...both,
      ...time,
      timezone,
      timeZoneArea: '',
      dateOfVisitTimeStamp: Date.parse(time.dateOfVisit),
      appointmentTimeStamp: readStamp(getFormattedDateAndTimeForStatusCheck(time)),
      vcOid: `VC700${number}`,
      vendorRepOid: `VR800${number}`,
      repRegistration: 'Completed',
      departmentOid: 'DEP9001',
      appointmentOid: '',
      visitingContact: 'Dr. Ann Lee',
      purpose: 'Product training',
      updatedOn: now,
      badgeGeneratedOn: '',
      generatedPin: '',
      pinExpired: '',
      badgeNumber: '',
      badgeDir: '',
      badgingType: '',
      badgeStatus: 2,
      badgeFailedMessage: '',
    },
    fence: { ...both, lat, long, radius: 200, geoLocationStatus: 0, isGeofenceDone: 0 },
  };
}
