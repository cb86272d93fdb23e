import { inject, Service } from '@angular/core';
import { EventsService } from '../../core/events/events.service';
import { DocumentProvider } from '../../documents/document-provider';
import { Files } from '../../platform/files';
import { VisitReminders } from '../notifications/visit-reminders';
import { Fence } from '../places/fences';
import { isPinOver } from '../visit-time';
import { BadgingDao } from './badging-dao';
import { equals, SqlService } from './sql.service';
import { PlannedVisitRecord, VisitGeofenceRecord } from './tables';

export type NewVisit = Omit<PlannedVisitRecord, '_id'>;

/** The place of a visit, and whether the phone is already there. */
export interface VisitPlace extends Fence {
  isInside: boolean;
}

/** The ids of stored visits that a new one takes the place of. */
export interface FormerVisits {
  /** The new visit is written to the row of this one, if it still exists. */
  overwritten?: number;
  /** This visit is removed. */
  replaced?: number;
}

/** Changes stored visits together with their notifications, their fences and the files of their badges. */
@Service()
export class StoredVisits {
  private readonly dao = inject(BadgingDao);
  private readonly sql = inject(SqlService);
  private readonly reminders = inject(VisitReminders);
  private readonly documents = inject(DocumentProvider);
  private readonly files = inject(Files);
  private readonly events = inject(EventsService);

  /**
   * Stores a planned visit with its fence, and removes the visit that it replaces. Also schedules the notification
   * about the expiry of a PIN; the caller schedules those about the visit itself. Rejects if the visit can't be stored.
   */
  async keepPlanned(
    visit: NewVisit,
    place: VisitPlace,
    { overwritten, replaced }: FormerVisits = {},
  ): Promise<PlannedVisitRecord> {
    // The visit to overwrite may have been signed out while the user was asked about it.
    const [former] = overwritten
      ? await this.dao.getPlanAVisitById(overwritten).catch(() => [{ _id: overwritten }])
      : [];
    const _id = former?._id ?? (await this.sql.insert('user_plan_visit', visit));
    if (!_id) throw new Error('The visit was not stored');
    if (former) {
      // The row keeps these columns, which tell where the visit came from.
      const { userOid, appointmentOid, createdOn, ...changes } = visit;
      await this.sql.update('user_plan_visit', changes, equals({ _id }));
      await this.reminders.clear(_id);
    }
    const kept = { ...visit, _id };
    await this.keepFence(kept, place);
    if (kept.badgeGeneratedOn) void this.reminders.remindOfExpiry(kept);
    if (replaced) {
      await this.removeVisit(replaced).catch((error: unknown) => console.error('The old visit stays', error));
    }
    return kept;
  }

  /**
   * Stores a visit's new PIN or badge. From now on, its fence offers to sign out when the user has been inside and
   * leaves. Without `isInside`, the fence keeps its last state.
   */
  async keepIssued(visit: PlannedVisitRecord, changes: Partial<PlannedVisitRecord>, isInside?: boolean): Promise<void> {
    const issued = { ...visit, ...changes };
    const { _id, dateOfVisit } = issued;
    await this.sql.update('user_plan_visit', changes, equals({ _id }));
    const mark = isInside === undefined ? {} : { isGeofenceDone: isInside ? 1 : 0 };
    await this.changeFence(_id, { geoLocationStatus: 1, dateOfVisit, ...mark });
    void this.reminders.remindOfExpiry(issued);
  }

  /** Marks a visit's PIN as expired. From now on, the visit's fence offers to sign in again. */
  async expirePin({ _id, badgeGeneratedOn }: PlannedVisitRecord): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(_id);
    // The visit may have got a newer PIN meanwhile.
    if (visit?.badgeGeneratedOn !== badgeGeneratedOn) return;
    await this.sql.update('user_plan_visit', { pinExpired: 'true' }, equals({ _id }));
    await this.changeFence(_id, { geoLocationStatus: 0 });
  }

  /** Marks PINs that have expired without the app noticing, and returns the updated visits. */
  expirePins<V extends PlannedVisitRecord>(visits: readonly V[]): V[] {
    return visits.map((visit) => {
      if (visit.pinExpired === 'true' || !isPinOver(visit)) return visit;
      this.expirePin(visit).catch((error: unknown) => console.error('Could not mark a PIN as expired', error));
      return { ...visit, pinExpired: 'true' };
    });
  }

  /** Makes the visit's fence offer to sign out when the user leaves. */
  offerSignOut(_id: number): Promise<void> {
    return this.changeFence(_id, { geoLocationStatus: 1 });
  }

  /** Removes a visit, but not the file of its badge. */
  async removeVisit(_id: number): Promise<void> {
    await this.reminders.clear(_id);
    await this.sql.deleteTableData('user_plan_visit', equals({ _id }));
    await this.sql.deleteTableData('geo_location', equals({ userPlanVisitOid: _id }));
    this.events.publish('user:geoLocationUpdate');
  }

  /** Removes a visit and the file of its badge. */
  async deleteVisit(visit: PlannedVisitRecord): Promise<void> {
    await this.removeBadges([visit]).catch((error: unknown) => console.error('The badge stays', error));
    await this.removeVisit(visit._id);
  }

  /** Removes the visit whose badge was signed out, with the badge, if it was planned on this phone. Failures are logged. */
  async removeSignedOut(badgeNumber: string | number): Promise<void> {
    // An empty number would match every visit without a badge.
    if (!badgeNumber) return;
    try {
      const visits = await this.sql.getTableData('user_plan_visit', equals({ badgeNumber: String(badgeNumber) }));
      for (const visit of visits) await this.deleteVisit(visit);
    } catch (error) {
      console.error('Could not remove a visit that was signed out', error);
    }
  }

  /** Removes the user's visits of past days and their badges. Failures are logged; the next call tries again. */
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

  /** Stores the fence of a visit. Marks from an earlier time of the visit are reset. */
  private async keepFence(visit: PlannedVisitRecord, { lat, long, radius, isInside }: VisitPlace): Promise<void> {
    const { userOid, customerOid, customerName, locationOid, locationName, dateOfVisit, enableDigitalBadge } = visit;
    const fence = {
      userOid,
      customerOid,
      customerName,
      locationOid,
      locationName,
      dateOfVisit,
      enableDigitalBadge,
      lat: lat ?? '',
      long: long ?? '',
      radius: radius ?? '',
      createdOn: visit.updatedOn,
      geoLocationStatus: visit.badgeGeneratedOn ? 1 : 0,
      isGeofenceDone: isInside ? 1 : 0,
      isTriggered: null,
      isReminder: null,
      isReminderId: null,
    } as const;
    const userPlanVisitOid = visit._id;
    const [former] = await this.dao.getGeoLocationByPVId(userPlanVisitOid);
    if (former) return this.changeFence(userPlanVisitOid, fence);
    const _id = await this.sql.insert('geo_location', { ...fence, userPlanVisitOid });
    if (!_id) throw new Error('The fence was not stored');
    this.events.publish('user:geoLocationUpdate');
  }

  private async changeFence(userPlanVisitOid: number, changes: Partial<VisitGeofenceRecord>): Promise<void> {
    await this.sql.update('geo_location', changes, equals({ userPlanVisitOid }));
    this.events.publish('user:geoLocationUpdate');
  }

  /**
   * Removes whole folders, which may also contain badges that were replaced. If another visit needs a badge in the
   * folder, removes only the badges of these visits.
   */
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

/** Returns the folder of the badge, which is named after a day, or undefined if the visit has no badge. */
function badgeFolder({ badgeNumber, badgeDir, dateOfVisit }: PlannedVisitRecord): string | undefined {
  return badgeNumber ? /^\d{4}-\d\d-\d\d$/.exec(badgeDir || dateOfVisit)?.[0] : undefined;
}
