/*
 * Gives the canned user three planned visits, timed relative to now so that they are never out of
 * date when added. For each plan it writes a visit and then a geofence that refers to it by the id
 * the first insert returned.
 */
import { Injector } from '@angular/core';
import { addMinutes } from 'date-fns/addMinutes';
import { SqlService } from '../app/badging/stored/sql.service';
import { getLocalDateTime, timeOf, visitTimeFields } from '../app/badging/visit-time';
import { deviceStamp } from '../app/core/time/date-formats';

const northfield = {
  customer: { customerOid: 'CUS4001', customerName: 'Northfield Health' },
  registration: { vcOid: 'VC7001', vendorRepOid: 'VR8001' },
  timezone: 'America/New_York',
};
const mercyLake = {
  customer: { customerOid: 'CUS4002', customerName: 'Mercy Lake Medical Center' },
  registration: { vcOid: 'VC7002', vendorRepOid: 'VR8002' },
  timezone: 'America/Chicago',
};

/** Jordan's visits: one that can have its PIN at once, one with a badge later today, and one tomorrow. */
const plans = [
  {
    ...northfield,
    inMinutes: 25,
    location: { locationOid: 'LOC5002', locationName: 'Surgery Center', enableDigitalBadge: 'false' },
    position: { lat: 40.7306, long: -73.9866 },
  },
  {
    ...northfield,
    inMinutes: 3 * 60,
    location: { locationOid: 'LOC5001', locationName: 'North Campus', enableDigitalBadge: 'true' },
    position: { lat: 40.7128, long: -74.006 },
  },
  {
    ...mercyLake,
    inMinutes: 24 * 60,
    location: { locationOid: 'LOC5003', locationName: 'Main Hospital', enableDigitalBadge: 'false' },
    position: { lat: 41.8781, long: -87.6298 },
  },
];

/** Plans them on a phone without visits. */
export async function addCannedVisits(injector: Injector): Promise<void> {
  const sql = injector.get(SqlService);
  // A single existing visit is enough to stop, so calling this again adds no duplicates.
  if ((await sql.getTableData('user_plan_visit')).length) return;
  const createdOn = deviceStamp(new Date());
  for (const { customer, registration, timezone, inMinutes, location, position } of plans) {
    // The moment is converted to the facility's timezone before it is split into date and time, as
    // the day can differ: 00:30 in New York is still 23:30 of the day before in Chicago.
    const time = visitTimeFields(timeOf(getLocalDateTime(timezone, addMinutes(new Date(), inMinutes))));
    // The fields that both tables hold, built once so that a visit and its geofence agree.
    const both = { ...customer, ...location, userOid: 'REP1001', dateOfVisit: time.dateOfVisit, createdOn };
    const userPlanVisitOid = await sql.insert('user_plan_visit', {
      ...both,
      ...registration,
      ...time,
      timezone,
      repRegistration: 'Completed',
      departmentOid: 'DEP9001',
      appointmentOid: '',
      visitingContact: 'Dr. Ann Lee',
      purpose: 'Product training',
      updatedOn: createdOn,
      badgeGeneratedOn: '',
      generatedPin: '',
      pinExpired: '',
      badgeNumber: '',
      badgeDir: '',
      badgingType: '',
      badgeStatus: 2,
    });
    const fence = { ...both, ...position, radius: 200, geoLocationStatus: 0, isGeofenceDone: 0 } as const;
    // Has to follow the insert of the visit, whose id it needs.
    await sql.insert('geo_location', { ...fence, userPlanVisitOid });
  }
}
