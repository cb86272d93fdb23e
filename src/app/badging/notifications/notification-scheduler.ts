import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { turns } from '../../core/time/turns';
import { LocalNotificationRecord, LocalNotifications } from '../../platform/local-notifications';
import { VisitGeofenceRecord } from '../stored/tables';

/** A notification about a visit. SIGNIN and SIGNOUT come after 5 seconds, PIN_EXPIRY when the PIN's hour is over. */
export type VisitNotification = { text: string; data: unknown } & (
  | { type: 'SIGNIN' | 'SIGNOUT'; id?: number }
  | { type: 'PIN_EXPIRY'; id: number }
  | { type: 'SCHEDULED'; id: number; at: Date }
  | { type: 'REMINDER'; id?: number; inMinutes: number; isReminderId?: number }
);

export const signInQuestion = (place: string) => `You are approaching ${place}. Would you like to sign in?`;
export const signOutQuestion = (place: string) => `You have left ${place}. Would you like to sign out?`;
export const pinExpiredQuestion = (place: string) =>
  `Your entry pin for ${place} has expired. Would you like to generate a New PIN?`;

/** How analytics hears of it. */
interface ScheduleReports {
  scheduled: string;
  cleared?: string;
}

const MINUTE = 60_000;

/**
 * Puts visit notifications on the phone's schedule and takes them off, one after the other: each has to see the ids of
 * those before it. Nothing here rejects; what fails is logged.
 */
@Service()
export class NotificationScheduler {
  private readonly notifications = inject(LocalNotifications);
  private readonly analytics = inject(AnalyticsService);
  private readonly turn = turns();

  /**
   * Resolves with the notification's id. A notification with the visit's id takes the place of the visit's earlier one;
   * one without an id gets a free one.
   */
  scheduleNotification(
    notification: VisitNotification,
    reports: ScheduleReports = { scheduled: 'Notification_Scheduler_Schedule' },
  ): Promise<number> {
    const at = fireTime(notification);
    return this.turn(async () => {
      const { type, text, data } = notification;
      const scheduled = await this.known(this.notifications.scheduled());
      const id = chooseId(notification, [...scheduled, ...(await this.known(this.notifications.triggered()))]);
      const isReminderId = type === 'REMINDER' ? notification.isReminderId : undefined;
      const record: LocalNotificationRecord = { id, type, text, data, isReminderId, trigger: { at } };
      this.analytics.trackRequestEvent(reports.scheduled, {
        ...(data as object),
        ...{ type, isReminderId, notificationId: id, trigger: at, foreground: true, text },
      });
      try {
        await this.notifications.requestPermission();
        if (scheduled.some((other) => other.id === id)) {
          if (reports.cleared) {
            this.analytics.trackRequestEvent(reports.cleared, { clear_id: id, isFrom: 'LocalNotification' });
          }
          await this.notifications.cancel(id);
          await this.notifications.clear(id);
        }
        await this.notifications.schedule(record);
      } catch (error) {
        console.error(`Could not schedule the ${type} notification`, error);
      }
      return id;
    });
  }

  /** One that has already fired stays where the phone shows it. */
  clearNotificationId(id: number, reports?: ScheduleReports): Promise<void> {
    return this.turn(async () => {
      try {
        await this.notifications.requestPermission();
        const scheduled = await this.notifications.scheduled();
        // Android's alarms may come late, and then no list has them any more.
        await this.notifications.cancel(id);
        if (!scheduled.some((other) => other.id === id)) return;
        if (reports?.cleared) {
          this.analytics.trackRequestEvent(reports.cleared, { clearId: id, isFrom: 'LocalNotification' });
        }
        await this.notifications.clear(id);
      } catch (error) {
        console.error('Could not take a notification off the schedule', error);
        await this.notifications.clear(id).catch(() => undefined);
      }
    });
  }

  /** A phone that doesn't tell is no reason to schedule nothing. */
  private known(list: Promise<LocalNotificationRecord[]>): Promise<LocalNotificationRecord[]> {
    return list.catch((error: unknown) => {
      console.error('The notifications are unknown', error);
      return [];
    });
  }
}

function fireTime(notification: VisitNotification): number {
  switch (notification.type) {
    case 'REMINDER':
      return Date.now() + notification.inMinutes * MINUTE;
    case 'PIN_EXPIRY':
      return Date.now() + 60 * MINUTE;
    case 'SCHEDULED':
      return notification.at.getTime();
    default:
      return Date.now() + 5000;
  }
}

/**
 * Visits' notifications carry the visit's id. A place to sign in at without a visit has an id from another count: it
 * keeps it unless another notification goes by it.
 */
function chooseId({ id, type, data }: VisitNotification, others: readonly LocalNotificationRecord[]): number {
  const isPlaceId = type === 'SIGNIN' && isPlace(data);
  const holder = others.find((other) => other.id === id);
  const isFree = !holder || (holder.type === 'SIGNIN' && isSamePlace(holder.data, data));
  return id && (!isPlaceId || isFree) ? id : drawId(new Set(others.map((other) => other.id)));
}

type Place = Partial<Pick<VisitGeofenceRecord, 'userPlanVisitOid' | 'customerOid' | 'locationOid'>>;

const isPlace = (data: unknown): boolean => !(data as Place).userPlanVisitOid;

function isSamePlace(one: unknown, other: unknown): boolean {
  const [a, b] = [one as Place, other as Place];
  return isPlace(a) && a.customerOid === b.customerOid && a.locationOid === b.locationOid;
}

/** A free id from 0 to 100 by chance; when these are all taken, the lowest free one above. */
function drawId(taken: ReadonlySet<number>): number {
  let id = 0;
  while (taken.has(id)) id++;
  if (id > 100) return id;
  do id = Math.round(Math.random() * 100);
  while (taken.has(id));
  return id;
}
