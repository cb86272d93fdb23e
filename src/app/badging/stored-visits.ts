import { inject, Service } from '@angular/core';
import { EventsService } from '../core/events/events.service';
import { Files } from '../platform/files';
import { BadgingDao } from './badging-dao';
import { DocumentProvider } from './document-provider';
import { NotificationScheduler, pinExpiredQuestion, VisitNotification } from './notification-scheduler';
import { equals, SqlService } from './sql.service';
import { PlannedVisitRecord, VisitGeofenceRecord } from './tables';
import { todayCard } from './today-card';

/** Changes a stored visit together with what hangs on it: notifications, fence, and the file of its badge. */
@Service()
export class StoredVisits {
  private readonly dao = inject(BadgingDao);
  private readonly sql = inject(SqlService);
  private readonly notifications = inject(NotificationScheduler);
  private readonly documents = inject(DocumentProvider);
  private readonly files = inject(Files);
  private readonly events = inject(EventsService);

  /**
   * Keeps a visit's new PIN or badge: from now on its fence offers to sign out, once the user has been inside. Without
   * `isInside` that stays as the fence saw it last.
   */
  async keepIssued(visit: PlannedVisitRecord, changes: Partial<PlannedVisitRecord>, isInside?: boolean): Promise<void> {
    const issued = { ...visit, ...changes };
    const { _id, dateOfVisit } = issued;
    await this.sql.update('user_plan_visit', changes, equals({ _id }));
    const mark = isInside === undefined ? {} : { isGeofenceDone: isInside ? 1 : 0 };
    await this.changeFence(_id, { geoLocationStatus: 1, dateOfVisit, ...mark });
    // Nobody waits for it: the phone may ask for the user's permission first.
    void this.remindOfExpiry(issued);
  }

  /** Schedules a notification for the end of a PIN's hour, in place of the visit's last one; a badge needs none. */
  async remindOfExpiry(visit: PlannedVisitRecord): Promise<void> {
    try {
      if (visit.badgingType === 'pin') await this.notifications.scheduleNotification(pinExpiry(visit));
      else await this.clearNotifications(visit._id);
    } catch (error) {
      console.error('Could not change the notifications about a visit', error);
    }
  }

  /** Marks the PIN that was issued then as expired: from now on the visit's fence offers to sign in again. */
  async expirePin({ _id, badgeGeneratedOn }: PlannedVisitRecord): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(_id);
    // The visit may have a newer one.
    if (visit?.badgeGeneratedOn !== badgeGeneratedOn) return;
    await this.sql.update('user_plan_visit', { pinExpired: 'true' }, equals({ _id }));
    await this.changeFence(_id, { geoLocationStatus: 0 });
  }

  /** From now on the visit's fence offers to sign out. */
  offerSignOut(_id: number): Promise<void> {
    return this.changeFence(_id, { geoLocationStatus: 1 });
  }

  /** The file of its badge stays. */
  async removeVisit(_id: number): Promise<void> {
    await this.clearNotifications(_id);
    await this.sql.deleteTableData('user_plan_visit', equals({ _id }));
    await this.sql.deleteTableData('geo_location', equals({ userPlanVisitOid: _id }));
    this.events.publish('user:geoLocationUpdate');
  }

  /** Removes the signed-in user's visits of past days and their badges. What fails is logged; the next time makes up for it. */
  async removePastVisits(): Promise<void> {
    try {
      const past = await this.dao.getPastDateAppointments();
      if (!past.length) return;
      await this.removeBadges(past);
      for (const { _id } of past) await this.removeVisit(_id);
    } catch (error) {
      console.error('Could not remove the past visits', error);
    }
  }

  private async changeFence(userPlanVisitOid: number, changes: Partial<VisitGeofenceRecord>): Promise<void> {
    await this.sql.update('geo_location', changes, equals({ userPlanVisitOid }));
    this.events.publish('user:geoLocationUpdate');
  }

  private async clearNotifications(_id: number): Promise<void> {
    const fences = await this.dao.getGeoLocationByPVId(_id);
    for (const id of [_id, ...fences.map(({ isReminderId }) => isReminderId)]) {
      if (id) await this.notifications.clearNotificationId(id);
    }
  }

  /** By whole folders, which may hold badges that were replaced. One that another visit still needs loses only these. */
  private async removeBadges(visits: readonly PlannedVisitRecord[]): Promise<void> {
    const ids = new Set(visits.map(({ _id }) => _id));
    const others = (await this.sql.getTableData('user_plan_visit')).filter(({ _id }) => !ids.has(_id));
    const needed = new Set(others.map(badgeFolder));
    const storage = await this.documents.storageDirectory();
    for (const visit of visits) {
      const badgeDir = badgeFolder(visit);
      if (!badgeDir) continue;
      const removal = needed.has(badgeDir)
        ? this.files.remove(await this.documents.badgePath({ ...visit, badgeDir }))
        : this.files.removeFolder(storage + badgeDir);
      await removal.catch((error: unknown) => console.error('Could not remove a badge', error));
    }
  }
}

/** It carries the visit, for whoever taps it, but not the codes that open the door. */
function pinExpiry(visit: PlannedVisitRecord): VisitNotification {
  const { vcOid, vendorRepOid, repRegistration } = visit;
  const card = todayCard({ ...visit, generatedPin: '', qrCode: '' });
  return {
    type: 'PIN_EXPIRY',
    id: visit._id,
    text: pinExpiredQuestion(card.location),
    data: { ...card, vcOid, vendorRepOid, repRegistration },
  };
}

/** The day that the badge's folder is named after; nothing for a visit without a badge. */
function badgeFolder({ badgeNumber, badgeDir, dateOfVisit }: PlannedVisitRecord): string | undefined {
  return badgeNumber ? /^\d{4}-\d\d-\d\d$/.exec(badgeDir || dateOfVisit)?.[0] : undefined;
}
