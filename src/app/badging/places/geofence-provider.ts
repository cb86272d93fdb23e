import { inject, Service, signal } from '@angular/core';
import { firstValueFrom, race, timer } from 'rxjs';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { isoDay } from '../../core/time/date-formats';
import { turns } from '../../core/time/turns';
import { BackgroundPosition, Position } from '../../platform/background-position';
import { Device } from '../../platform/device';
import { NotificationScheduler, signInQuestion, signOutQuestion } from '../notifications/notification-scheduler';
import { BadgingDao } from '../stored/badging-dao';
import { equals, SqlService } from '../stored/sql.service';
import {
  Fence,
  GeofenceEntry,
  isBeyondFence,
  isInsideFence,
  isLocated,
  KnownFences,
  numberIn,
  placeFence,
  placeOf,
  signInFence,
  signInFences,
  signOutFence,
} from './fences';

/** Follows the phone, and offers to sign in where the user arrives and to sign out where they leave. */
@Service()
export class GeofenceProvider {
  private readonly position = inject(BackgroundPosition);
  private readonly os = inject(Device).os;
  private readonly events = inject(EventsService);
  private readonly profiles = inject(LoginProfileService);
  private readonly dao = inject(BadgingDao);
  private readonly sql = inject(SqlService);
  private readonly notifications = inject(NotificationScheduler);

  private readonly lastFix = signal<Position | undefined>(undefined);
  /** None until the signed-in user's tracking starts. */
  private fences: KnownFences | undefined;
  /** The day on which they were read. */
  private day = '';
  /** What the tables were told of each place since the fences were read. */
  private readonly marks = new Map<string, 0 | 1>();
  /** The tables must not be read while a position has yet to write its marks. */
  private readonly turn = turns();
  private readonly waking = turns();

  constructor() {
    this.position.fixes.subscribe((fix) => {
      this.lastFix.set(fix);
      void this.turn(() => this.compare(fix));
    });
    this.position.refusals.subscribe(() => this.events.publish('ON_PAUSE_EVENT_TRIGGER', false));
    this.events.subscribe('user:geoLocationUpdate', () => {
      if (this.fences) void this.startLocationTracking();
    });
    this.events.subscribe('user:logout', () => {
      this.fences = undefined;
      void this.waking(() => this.position.wakeAt([]));
    });
  }

  /** Where the phone was last seen. */
  get userCurrentLocation(): Position | undefined {
    return this.lastFix();
  }

  /** Gives the phone a moment to find out where it is, right after the app's start. */
  async whenLocated(): Promise<void> {
    if (this.lastFix() || !(await this.isLocationOn())) return;
    const located = firstValueFrom(race(this.position.fixes, timer(3000)));
    void this.position.find();
    await located;
  }

  /** Whether the phone was last seen at a place. */
  isAt(place: Fence): boolean {
    return isInsideFence(this.lastFix(), place, this.os);
  }

  /** Whether the phone finds out where it is. When it doesn't tell, what it has found out counts. */
  isLocationOn(): Promise<boolean> {
    return this.position.status().then(
      (status) => status.locationServicesEnabled,
      () => true,
    );
  }

  /**
   * Reads the user's fences anew and follows the phone from then on. Never rejects. Only a page that the user has opened
   * may ask for the permissions: on Android each question pauses the app, and the return from it leads here again.
   */
  async startLocationTracking({ mayAsk = false } = {}): Promise<void> {
    this.fences ??= { recent: [], future: [], today: [], issued: [] };
    await this.turn(() => this.readFences());
    if (this.fences) await this.position.start(mayAsk);
  }

  private async readFences(): Promise<void> {
    const before = this.fences;
    if (!before) return;
    const day = isoDay(new Date());
    const [recent, future, today, issued] = await Promise.all([
      entries(this.dao.getUserPreferenceData(), placeFence, before.recent),
      entries(this.dao.getNextFuturePlannedVisit(0), placeFence, before.future),
      entries(this.dao.getAllTodayGeolocations(0), signInFence, before.today),
      entries(this.dao.getAllTodayGeolocations(1), signOutFence, before.issued),
    ]);
    if (this.fences !== before) return; // signed out meanwhile
    this.fences = { recent, future, today, issued };
    this.day = day;
    this.marks.clear();
    this.setWakePlaces(this.fences);
  }

  private async compare(fix: Position): Promise<void> {
    // The app may stay open overnight.
    if (this.day !== isoDay(new Date())) await this.readFences();
    const { fences } = this;
    if (!fences) return;
    for (const fence of signInFences(fences).filter(isLocated)) {
      if ((await this.hasArrived(fence, fix)) && fences === this.fences) this.offerSignIn(fence, fix);
    }
    for (const fence of fences.issued.filter(isLocated)) {
      if ((await this.hasLeft(fence, fix)) && fences === this.fences) this.offerSignOut(fence, fix);
    }
  }

  /** Whether to offer signing in. Marks the fence on the way. */
  private async hasArrived(fence: GeofenceEntry, fix: Position): Promise<boolean> {
    if (!isInsideFence(fix, circleOf(fence), this.os)) {
      if (isBeyondFence(fix, circleOf(fence), this.os)) await this.mark(fence, 0);
      return false;
    }
    // Without a mark nobody knows whether the user has just come.
    if (fence.isGeofenceDone !== 0) return false;
    await this.mark(fence, 1);
    return !(await this.needsNoOffer(fence));
  }

  /** Whether to offer signing out. Marks the fence on the way. */
  private async hasLeft(fence: GeofenceEntry, fix: Position): Promise<boolean> {
    if (isInsideFence(fix, circleOf(fence), this.os)) {
      await this.mark(fence, 1);
      return false;
    }
    if (fence.isGeofenceDone !== 1 || !isBeyondFence(fix, circleOf(fence), this.os)) return false;
    await this.mark(fence, 0);
    return true;
  }

  /** Marks all that the tables hold about the user and this place. */
  private async mark(fence: GeofenceEntry, isGeofenceDone: 0 | 1): Promise<void> {
    fence.isGeofenceDone = isGeofenceDone;
    const place = placeOf(fence);
    if (this.marks.get(place) === isGeofenceDone) return;
    const { locationOid, customerOid } = fence;
    const where = equals({ locationOid, customerOid, userOid: this.profiles.getLoginUserProfile().oid ?? '' });
    try {
      await this.sql.update('geo_caching', { isGeofenceDone }, where);
      await this.sql.update('geo_location', { isGeofenceDone }, where);
      this.marks.set(place, isGeofenceDone);
    } catch (error) {
      console.error('Could not mark a fence', error);
    }
  }

  /** Whether today's visit has been notified of before, or has got its PIN or badge since the fences were read. */
  private async needsNoOffer({ userPlanVisitOid }: GeofenceEntry): Promise<boolean> {
    if (!userPlanVisitOid) return false;
    try {
      const [row] = await this.dao.getGeoLocationByPVId(userPlanVisitOid);
      return row?.isTriggered === 1 || row?.geoLocationStatus === 1;
    } catch (error) {
      console.error('Could not look up a fence', error);
      return true; // better no offer than a second one
    }
  }

  private offerSignIn(fence: GeofenceEntry, fix: Position): void {
    void this.notifications.scheduleNotification({
      type: 'SIGNIN',
      id: fence.userPlanVisitOid ?? fence._id,
      text: signInQuestion(fence.locationName),
      data: withPosition(fence, fix),
    });
  }

  private offerSignOut(fence: GeofenceEntry, fix: Position): void {
    void this.notifications.scheduleNotification({
      type: 'SIGNOUT',
      text: signOutQuestion(fence.locationName),
      data: withPosition(fence, fix),
    });
  }

  /** The phone takes the first places only: today's, then those to come. */
  private setWakePlaces({ issued, today, future, recent }: KnownFences): void {
    const places = new Map([...issued, ...today, ...future, ...recent].map((fence) => [placeOf(fence), fence]));
    const circles = [...places.values()].filter(isLocated).map(({ latitude, longitude, radius }) => ({
      latitude: numberIn(latitude),
      longitude: numberIn(longitude),
      radius: numberIn(radius),
    }));
    void this.waking(() => this.position.wakeAt(circles));
  }
}

const circleOf = ({ latitude: lat, longitude: long, radius }: GeofenceEntry): Fence => ({ lat, long, radius });

const withPosition = (fence: GeofenceEntry, { latitude, longitude }: Position): GeofenceEntry => ({
  ...fence,
  userCurrentLatitude: latitude,
  userCurrentLongitude: longitude,
});

/** The rows as fences; those of last time when the rows can't be read. */
const entries = <Row>(rows: Promise<Row[]>, form: (row: Row) => GeofenceEntry, before: GeofenceEntry[]) =>
  rows
    .then((found) => found.map(form))
    .catch((error: unknown) => {
      console.error('Could not read fences', error);
      return before;
    });
