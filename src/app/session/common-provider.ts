import { Service } from '@angular/core';
import { LocalNotificationRecord } from '../platform/local-notifications';

/** What several screens of a session share. */
@Service()
export class CommonProvider {
  private receivedNotification: LocalNotificationRecord | null = null;

  /** Keeps the notification that was tapped while nobody was signed in, for whoever signs in next. */
  setNotification(notification: LocalNotificationRecord): void {
    this.receivedNotification = notification;
  }
  getNotification(): LocalNotificationRecord | null {
    return this.receivedNotification;
  }
  clearNotification(): void {
    this.receivedNotification = null;
  }
}
