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

/** Tracks the phone's position, and offers to sign in when the user arrives at a facility or to sign out on leaving. */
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
  /** Undefined until tracking starts for the signed-in user. */
  private fences: KnownFences | undefined;
  /** The day on which the fences were read. */
  private day = '';
  /** The last mark written for each place since the fences were read. */
  private readonly marks = new Map<string, 0 | 1>();
  /** Runs one task at a time, because the tables must not be read before a position has written its marks. */
  private readonly turn = turns();
  private readonly waking = turns();

  constructor() {
    this.position.fixes.subscribe((fix) => {
      // An iPhone has refused the places if the user had not yet allowed the app to use the location.
      if (!this.lastFix() && this.fences) this.setWakePlaces(this.fences);
      this.lastFix.set(fix);
      void this.turn(() => this.compare(fix));
    });
    this.position.refusals.subscribe(() => this.events.publish('ON_PAUSE_EVENT_TRIGGER', false));
    this.events.subscribe('user:geoLocationUpdate', () => {
      if (this.fences) void this.startLocationTracking();
    });
    this.profiles.sessionEnds.subscribe(() => {
      this.fences = undefined;
      this.lastFix.set(undefined);
      void this.position.stop();
      void this.waking(() => this.position.wakeAt([]));
    });
  }

  /** The phone's last known position. */
  get userCurrentLocation(): Position | undefined {
    return this.lastFix();
  }

  /** What to add to a message about digital badges if the position is too vague for them, else an empty text. */
  get preciseLocationHint(): string {
    // With "Precise Location" off, an iPhone is some kilometres out.
    return (this.lastFix()?.accuracy ?? 0) > 1000
      ? ' Please also turn on "Precise Location" for this app in your phone\'s settings.'
      : '';
  }

  /** Waits up to three seconds for the first position after the app's start. */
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

  /** Whether location services are on. If the phone doesn't say, assumes so: then the last known position decides. */
  isLocationOn(): Promise<boolean> {
    return this.position.status().then(
      (status) => status.locationServicesEnabled,
      () => true,
    );
  }

  /**
   * Reloads the user's fences, and tracks the phone from then on. Never rejects. Only a page that the user has opened
   * may ask for permissions: on Android, each question pauses the app, and this method is called again when it resumes.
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

  /** Whether to offer to sign in. Also marks the fence as entered or left. */
  private async hasArrived(fence: GeofenceEntry, fix: Position): Promise<boolean> {
    if (!isInsideFence(fix, circleOf(fence), this.os)) {
      if (isBeyondFence(fix, circleOf(fence), this.os)) await this.mark(fence, 0);
      return false;
    }
    // Without a mark, the user may have been inside before.
    if (fence.isGeofenceDone !== 0) return false;
    await this.mark(fence, 1);
    return !(await this.needsNoOffer(fence));
  }

  /** Whether to offer to sign out. Also marks the fence as entered or left. */
  private async hasLeft(fence: GeofenceEntry, fix: Position): Promise<boolean> {
    if (isInsideFence(fix, circleOf(fence), this.os)) {
      await this.mark(fence, 1);
      return false;
    }
    if (fence.isGeofenceDone !== 1 || !isBeyondFence(fix, circleOf(fence), this.os)) return false;
    await this.mark(fence, 0);
    return true;
  }

  /** Marks all of the user's fences at the same place. */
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

  /** Whether the user was already notified of today's visit, or has got its PIN or badge since the fences were read. */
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

  /** The phone only accepts the first few places, so today's come first, then those of later visits. */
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

/** Converts rows to fences. If the rows can't be read, keeps the previous fences. */
const entries = <Row>(rows: Promise<Row[]>, form: (row: Row) => GeofenceEntry, before: GeofenceEntry[]) =>
  rows
    .then((found) => found.map(form))
    .catch((error: unknown) => {
      console.error('Could not read fences', error);
      return before;
    });
