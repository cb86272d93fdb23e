import { inject, injectAsync, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { turns } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { LocalNotificationRecord, LocalNotifications } from '../../platform/local-notifications';
import { CommonProvider } from '../../session/common-provider';
import { equals, SqlService } from '../stored/sql.service';
import { NotificationScheduler, VisitNotification } from './notification-scheduler';

const TAP_EVENTS = {
  SIGNIN: 'Local_Notification_Sign_In',
  SCHEDULED: 'Local_Notification_Sign_In',
  SIGNOUT: 'Local_Notification_Sign_Out',
  REMINDER: 'Local_Notification_Reminder',
  PIN_EXPIRY: 'Local_Notification_Pin_Expiry',
};
const REPORTS = { scheduled: 'Local_Notification_schedule', cleared: 'Local_Notification_clear' };

/** Handles notifications about visits: marks the visit when one fires, and asks the user what to do after a tap. */
@Service()
export class NotificationProvider {
  private readonly notifications = inject(LocalNotifications);
  private readonly scheduler = inject(NotificationScheduler);
  private readonly signIn = injectAsync(() => import('./visit-sign-in').then((m) => m.VisitSignIn));
  private readonly signOut = injectAsync(() => import('./visit-sign-out').then((m) => m.VisitSignOut));
  private readonly questions = injectAsync(() => import('../../core/ui/overlays/questions').then((m) => m.Questions));
  private readonly sql = inject(SqlService);
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly events = inject(EventsService);
  private readonly arrivals = inject(Arrivals);
  private readonly common = inject(CommonProvider);
  private readonly analytics = inject(AnalyticsService);

  private readonly turn = turns();
  /** The last tapped notification, while it waits for the app's start to complete. */
  private pendingNotificationData: LocalNotificationRecord | null = null;

  /** Starts to listen to the phone's notifications. Called once, when the app starts. */
  eventCapture(): void {
    this.notifications.fired.subscribe((record) => void this.mark(record));
    this.notifications.tapped.subscribe((record) => this.tap(record));
    this.events.subscribe('CHECK_PENDING_NOTIFICATION', () => {
      void this.turn(async () => {
        if (this.pendingNotificationData) await this.answer(this.pendingNotificationData);
      });
    });
  }

  scheduleNotification(notification: VisitNotification): Promise<number> {
    return this.scheduler.scheduleNotification(notification, REPORTS);
  }
  clearNotificationId(id: number): Promise<void> {
    return this.scheduler.clearNotificationId(id, REPORTS);
  }

  /** Marks the visits of notifications that fired while the app was asleep. */
  async invokeTriggerEventForNotifications(): Promise<void> {
    const missed = await this.notifications.triggered().catch(() => []);
    for (const record of missed) await this.markLate(record);
  }

  /** Asks the user what a tapped notification offers, and does it. */
  displayNotification(record: LocalNotificationRecord): void {
    this.analytics.trackRequestEvent(TAP_EVENTS[record.type], record.data as object);
    if (record.type === 'PIN_EXPIRY') {
      const goOn = () => this.goTo('/supplier-menu/planned-visit', { notificationExpired: record });
      void this.ask(record.text, { 'common.no': undefined, 'common.yes': goOn });
    } else if (record.type === 'REMINDER') {
      const goOn = () => this.goTo('/supplier-menu/accounts', { notificationCheckComplianceStatus: record });
      void this.ask(record.text, { 'common.OK': goOn });
    } else if (record.type === 'SIGNOUT') {
      void this.signOut().then((signOut) => signOut.doSignout(record));
    } else {
      void this.signIn().then((signIn) => signIn.doSignIn(record));
    }
  }

  private goTo(url: string, records?: object): void {
    void this.arrivals.open(url, records, 'root');
  }

  private async ask(header: string, answers: Record<string, (() => void) | undefined>): Promise<void> {
    const goOn = await (await this.questions()).ask({ header }, answers);
    goOn?.();
  }

  private tap(record: LocalNotificationRecord): void {
    this.events.publish('user:dependantAppOpened', true);
    this.pendingNotificationData = record;
    void this.turn(() => this.answer(record));
    void this.notifications.clear(record.id);
    void this.markLate(record);
  }

  private async answer(record: LocalNotificationRecord): Promise<void> {
    const { userId } = this.profiles.getLoginUserProfile();
    if (!userId && !(await this.storage.getItem('user_details'))) {
      this.pendingNotificationData = null;
      this.common.setNotification(record);
      if (this.arrivals.url().split('?')[0] !== '/login') this.goTo('/login');
    } else if (await this.storage.getItem('appInitCompleted')) {
      this.pendingNotificationData = null;
      this.displayNotification(record);
    }
  }

  /**
   * Marks the visit of a notification that fired earlier. After an offer to sign out, the user may have planned their next
   * visit in the same row, and must still be notified of that.
   */
  private async markLate(record: LocalNotificationRecord): Promise<void> {
    if (record.type !== 'SIGNOUT') await this.mark(record);
  }

  /** `GeofenceProvider` reads these marks, so that it doesn't notify the user again. */
  private async mark({ type, isReminderId, data }: LocalNotificationRecord): Promise<void> {
    const visit = type === 'REMINDER' ? isReminderId : visitOf(data);
    if (!visit) return;
    const marks = type === 'REMINDER' ? { isReminder: 1 } : { isTriggered: 1 };
    try {
      await this.sql.update('geo_location', marks, equals({ userPlanVisitOid: visit }));
    } catch (error) {
      console.error('Could not mark the visit of a notification', error);
    }
  }
}

/** Returns the id of the visit that a notification is about. The `_id` of a fence without a visit is not one. */
function visitOf(data: unknown): number | undefined {
  const named = (data ?? {}) as { userPlanVisitOid?: number; id?: number; _id?: number };
  return named.userPlanVisitOid || ('latitude' in named ? undefined : (named.id ?? named._id));
}
