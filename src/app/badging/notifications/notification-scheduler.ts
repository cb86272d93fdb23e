import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { turns } from '../../core/time/turns';
import { LocalNotificationRecord, LocalNotifications } from '../../platform/local-notifications';
import { VisitGeofenceRecord } from '../stored/tables';

/** A notification about a visit. SIGNIN and SIGNOUT fire after 5 seconds, PIN_EXPIRY after an hour. */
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

/** The names of the analytics events. */
interface ScheduleReports {
  scheduled: string;
  cleared?: string;
}

const MINUTE = 60_000;

/**
 * Schedules and clears notifications about visits, one at a time, because each needs to know the ids of the earlier
 * ones. The methods never reject; failures are logged.
 */
@Service()
export class NotificationScheduler {
  private readonly notifications = inject(LocalNotifications);
  private readonly analytics = inject(AnalyticsService);
  private readonly turn = turns();

  /**
   * Resolves with the notification's id. With a visit's id, it replaces the visit's earlier notification. Without an
   * id, it gets a free one.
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
        type,
        isReminderId,
        notificationId: id,
        trigger: at,
        foreground: true,
        text,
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

  /** Removes a notification from the schedule, or from the phone's list if it has fired. */
  clearNotificationId(id: number, reports?: ScheduleReports): Promise<void> {
    return this.turn(async () => {
      try {
        await this.notifications.requestPermission();
        const scheduled = await this.notifications.scheduled();
        // Android's alarms may be late. Then they are no longer listed, but still have to be cancelled.
        await this.notifications.cancel(id);
        if (reports?.cleared && scheduled.some((other) => other.id === id)) {
          this.analytics.trackRequestEvent(reports.cleared, { clearId: id, isFrom: 'LocalNotification' });
        }
        // If it stayed in the list, it would count as a notification about the visit's next time. One about leaving, or
        // about a place, may have the visit's id by chance.
        const fired = await this.notifications.triggered();
        const isOther = fired.some((other) => other.id === id && (other.type === 'SIGNOUT' || isAboutPlace(other)));
        if (!isOther) await this.notifications.clear(id);
      } catch (error) {
        console.error('Could not take a notification off the schedule', error);
        await this.notifications.clear(id).catch(() => undefined);
      }
    });
  }

  /** If the phone can't list its notifications, the new one is scheduled anyway. */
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
 * A notification about a visit has the visit's id. A place without a visit has an id from another table, where it changes
 * with every start of the app. So the notification replaces an earlier one about the same place, and no other.
 */
function chooseId({ id, type, data }: VisitNotification, others: readonly LocalNotificationRecord[]): number {
  if (!id) return drawId(idsOf(others));
  if (!isAboutPlace({ type, data })) return id;
  const former = others.filter((other) => isAboutPlace(other) && isSamePlace(other.data, data));
  const taken = idsOf(others.filter((other) => !former.includes(other)));
  return [...idsOf(former), id].find((own) => !taken.has(own)) ?? drawId(taken);
}

const idsOf = (records: readonly LocalNotificationRecord[]) => new Set(records.map(({ id }) => id));

type Place = Partial<Pick<VisitGeofenceRecord, 'userPlanVisitOid' | 'customerOid' | 'locationOid'>>;

/** Whether a notification offers to sign in at a place without a visit. */
const isAboutPlace = ({ type, data }: Pick<LocalNotificationRecord, 'type' | 'data'>): boolean =>
  type === 'SIGNIN' && !(data as Place).userPlanVisitOid;

function isSamePlace(one: unknown, other: unknown): boolean {
  const [a, b] = [one as Place, other as Place];
  return a.customerOid === b.customerOid && a.locationOid === b.locationOid;
}

/** Returns a random free id from 0 to 100, or the lowest free one above if these are all taken. */
function drawId(taken: ReadonlySet<number>): number {
  let id = 0;
  while (taken.has(id)) id++;
  if (id > 100) return id;
  do id = Math.round(Math.random() * 100);
  while (taken.has(id));
  return id;
}
