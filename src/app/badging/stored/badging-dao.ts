import { inject, Service } from '@angular/core';
import { startOfDay } from 'date-fns/startOfDay';
import { startOfTomorrow } from 'date-fns/startOfTomorrow';
import { subHours } from 'date-fns/subHours';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { isoDay } from '../../core/time/date-formats';
import { Condition, equals, SqlService } from './sql.service';
import { PlannedVisitRecord, RecentSignInLocationRecord, VisitGeofenceRecord } from './tables';

/** A visit with the position and radius of its fence. */
export type LocatedVisit = PlannedVisitRecord & Pick<VisitGeofenceRecord, 'lat' | 'long' | 'radius'>;

/** A fence with the details of its visit that notifications need. */
export type VisitFence = VisitGeofenceRecord &
  Pick<PlannedVisitRecord, 'badgeNumber' | 'badgingType' | 'vcOid' | 'vendorRepOid' | 'repRegistration'>;

const FENCES = 'JOIN geo_location g ON v._id = g.userPlanVisitOid';
const VISITS_WITH_FENCES = `user_plan_visit v ${FENCES}`;
const LOCATED = 'SELECT v.*, g.lat, g.long, g.radius';
const LOCATED_VISIT = `${LOCATED} FROM ${VISITS_WITH_FENCES}`;
const VISIT_FENCE = 'SELECT g.*, v.badgeNumber, v.badgingType, v.vcOid, v.vendorRepOid, v.repRegistration';

/** A visit counts as planned until 6 a.m. on the day after it. */
const visitingDay = (): Date => subHours(new Date(), 6);

/** Reads the visits and fences of the signed-in user from the local database. */
@Service()
export class BadgingDao {
  private readonly sql = inject(SqlService);
  private readonly profiles = inject(LoginProfileService);

  /** Today's visits, sorted by time, without those whose PIN has expired. */
  getTodayAppointments(): Promise<LocatedVisit[]> {
    const today = 'v.userOid = ? AND v.dateOfVisit = ? AND v.pinExpired <> ?';
    return this.sql.executeQuery(`${LOCATED_VISIT} WHERE ${today} ORDER BY v.appointmentTimeStamp`, [
      this.userOid,
      isoDay(new Date()),
      'true',
    ]);
  }

  /** Visits whose day is over. */
  getPastDateAppointments(): Promise<PlannedVisitRecord[]> {
    const past = { sql: 'userOid = ? AND dateOfVisit < ?', values: [this.userOid, isoDay(visitingDay())] };
    return this.visits(past, '_id', 'DESC');
  }

  /** Today's visits and all later ones, sorted by time. */
  getPlannedVisit(): Promise<LocatedVisit[]> {
    return this.sql.executeQuery(
      `${LOCATED_VISIT} WHERE v.userOid = ? AND v.appointmentTimeStamp >= ? ORDER BY v.appointmentTimeStamp`,
      [this.userOid, startOfDay(visitingDay()).getTime()],
    );
  }

  /** Finds the visit even if its fence is missing. */
  getPlanAVisitById(_id: number): Promise<LocatedVisit[]> {
    return this.sql.executeQuery(`${LOCATED} FROM user_plan_visit v LEFT ${FENCES} WHERE v._id = ?`, [_id]);
  }

  getGeoLocationByPVId(userPlanVisitOid: number): Promise<VisitGeofenceRecord[]> {
    return this.sql.getTableData('geo_location', equals({ userPlanVisitOid }), { column: '_id', direction: 'DESC' });
  }

  /** Sorted with the newest first: the visit to replace, or the one that was just stored. */
  getPlanAVisitByCustomerAndLocationAndDate(
    customerOid: string,
    locationOid: string,
    dateOfVisit: string,
  ): Promise<PlannedVisitRecord[]> {
    return this.visits(equals({ userOid: this.userOid, customerOid, locationOid, dateOfVisit }), 'createdOn', 'DESC');
  }

  getTodayPlanAVisitByCustomerAndLocation(customerOid: string, locationOid: string): Promise<PlannedVisitRecord[]> {
    const today = { userOid: this.userOid, customerOid, locationOid, dateOfVisit: isoDay(new Date()) };
    return this.visits(equals(today), 'dateOfVisitTimeStamp', 'ASC');
  }

  /** Today's fences: to sign in (0) or to sign out (1). */
  getAllTodayGeolocations(status: 0 | 1): Promise<VisitFence[]> {
    return this.sql.executeQuery(
      `${VISIT_FENCE} FROM ${VISITS_WITH_FENCES}
      WHERE g.userOid = ? AND g.dateOfVisit = ? AND g.geoLocationStatus = ? ORDER BY g._id`,
      [this.userOid, isoDay(new Date()), status],
    );
  }

  /** The fences of visits after today, sorted by time. Each location is listed once, with its next visit. */
  getNextFuturePlannedVisit(status: 0 | 1): Promise<(VisitFence & { appointmentTimeStamp: number })[]> {
    // In a query with min(), SQLite takes the other columns from the row that has the minimum.
    return this.sql.executeQuery(
      `${VISIT_FENCE}, min(v.appointmentTimeStamp) AS appointmentTimeStamp FROM ${VISITS_WITH_FENCES}
      WHERE v.userOid = ? AND v.appointmentTimeStamp >= ? AND g.geoLocationStatus = ?
      GROUP BY g.locationOid ORDER BY min(v.appointmentTimeStamp)`,
      [this.userOid, startOfTomorrow().getTime(), status],
    );
  }

  /** The fences around places where the user recently signed in. */
  getUserPreferenceData(): Promise<RecentSignInLocationRecord[]> {
    return this.sql.getTableData('geo_caching', equals({ userOid: this.userOid }), { column: '_id', direction: 'ASC' });
  }

  /** Marks a visit as denied if the service's message says so. Resolves with whether it does. Failures are logged. */
  async updatePlanAVisitBadgeStatus(_id: number, badgeFailedMessage: unknown): Promise<boolean> {
    if (typeof badgeFailedMessage !== 'string' || !/^Badging access.*denied/s.test(badgeFailedMessage)) return false;
    try {
      await this.sql.update('user_plan_visit', { badgeStatus: 0, badgeFailedMessage }, equals({ _id }));
    } catch (error) {
      console.error('Could not mark the visit as denied', error);
    }
    return true;
  }

  private get userOid(): string {
    return this.profiles.getLoginUserProfile().oid ?? '';
  }

  private visits(where: Condition, column: keyof PlannedVisitRecord, direction: 'ASC' | 'DESC') {
    return this.sql.getTableData('user_plan_visit', where, { column, direction });
  }
}
