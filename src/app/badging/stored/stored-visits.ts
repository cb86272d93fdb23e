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

/** Where a visit takes place, and whether the phone is there already. */
export interface VisitPlace extends Fence {
  isInside: boolean;
}

/** Stored visits that a new one takes the place of, by their ids. */
export interface FormerVisits {
  /** It keeps its row. */
  overwritten?: number;
  /** It goes. */
  replaced?: number;
}

/** Changes a stored visit together with what hangs on it: notifications, fence, and the file of its badge. */
@Service()
export class StoredVisits {
  private readonly dao = inject(BadgingDao);
  private readonly sql = inject(SqlService);
  private readonly reminders = inject(VisitReminders);
  private readonly documents = inject(DocumentProvider);
  private readonly files = inject(Files);
  private readonly events = inject(EventsService);

  /**
   * Keeps a planned visit and its fence, as a new one or over an earlier one, and removes the one that it replaces.
   * It schedules the notification about the end of a PIN; those about the visit itself are left to the caller. Rejects
   * when the visit can't be stored.
   */
  async keepPlanned(
    visit: NewVisit,
    place: VisitPlace,
    { overwritten, replaced }: FormerVisits = {},
  ): Promise<PlannedVisitRecord> {
    const _id = overwritten ?? (await this.sql.insert('user_plan_visit', visit));
    if (!_id) throw new Error('The visit was not stored');
    if (overwritten) {
      // Where it came from stays.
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
   * Keeps a visit's new PIN or badge: from now on its fence offers to sign out, once the user has been inside. Without
   * `isInside` that stays as the fence saw it last.
   */
  async keepIssued(visit: PlannedVisitRecord, changes: Partial<PlannedVisitRecord>, isInside?: boolean): Promise<void> {
    const issued = { ...visit, ...changes };
    const { _id, dateOfVisit } = issued;
    await this.sql.update('user_plan_visit', changes, equals({ _id }));
    const mark = isInside === undefined ? {} : { isGeofenceDone: isInside ? 1 : 0 };
    await this.changeFence(_id, { geoLocationStatus: 1, dateOfVisit, ...mark });
    void this.reminders.remindOfExpiry(issued);
  }

  /** Marks the PIN that was issued then as expired: from now on the visit's fence offers to sign in again. */
  async expirePin({ _id, badgeGeneratedOn }: PlannedVisitRecord): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(_id);
    // The visit may have a newer one.
    if (visit?.badgeGeneratedOn !== badgeGeneratedOn) return;
    await this.sql.update('user_plan_visit', { pinExpired: 'true' }, equals({ _id }));
    await this.changeFence(_id, { geoLocationStatus: 0 });
  }

  /** The visits as they are now that some of their PINs have run out unnoticed. These are marked, each only once. */
  expirePins<V extends PlannedVisitRecord>(visits: readonly V[]): V[] {
    return visits.map((visit) => {
      if (visit.pinExpired === 'true' || !isPinOver(visit)) return visit;
      this.expirePin(visit).catch((error: unknown) => console.error('Could not mark a PIN as expired', error));
      return { ...visit, pinExpired: 'true' };
    });
  }

  /** From now on the visit's fence offers to sign out. */
  offerSignOut(_id: number): Promise<void> {
    return this.changeFence(_id, { geoLocationStatus: 1 });
  }

  /** The file of its badge stays. */
  async removeVisit(_id: number): Promise<void> {
    await this.reminders.clear(_id);
    await this.sql.deleteTableData('user_plan_visit', equals({ _id }));
    await this.sql.deleteTableData('geo_location', equals({ userPlanVisitOid: _id }));
    this.events.publish('user:geoLocationUpdate');
  }

  /** Removes a visit that the user has given up, with its badge. */
  async deleteVisit(visit: PlannedVisitRecord): Promise<void> {
    await this.removeBadges([visit]).catch((error: unknown) => console.error('The badge stays', error));
    await this.removeVisit(visit._id);
  }

  /** Removes the visit whose badge was signed out, if it was planned on this phone. What fails is logged. */
  async removeSignedOut(badgeNumber: string | number): Promise<void> {
    // Every visit without a badge holds the empty text.
    if (!badgeNumber) return;
    try {
      const visits = await this.sql.getTableData('user_plan_visit', equals({ badgeNumber: String(badgeNumber) }));
      for (const { _id } of visits) await this.removeVisit(_id);
    } catch (error) {
      console.error('Could not remove a visit that was signed out', error);
    }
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

  /** What is known of an earlier time of the visit goes with it. */
  private async keepFence(visit: PlannedVisitRecord, { lat, long, radius, isInside }: VisitPlace): Promise<void> {
    const { userOid, customerOid, customerName, locationOid, locationName, dateOfVisit, enableDigitalBadge } = visit;
    const fence = {
      ...{ userOid, customerOid, customerName, locationOid, locationName, dateOfVisit, enableDigitalBadge },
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

/** The day that the badge's folder is named after; nothing for a visit without a badge. */
function badgeFolder({ badgeNumber, badgeDir, dateOfVisit }: PlannedVisitRecord): string | undefined {
  return badgeNumber ? /^\d{4}-\d\d-\d\d$/.exec(badgeDir || dateOfVisit)?.[0] : undefined;
}
