import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { failureParams } from '../../core/http/failures';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Device } from '../../platform/device';
import { LocalNotifications } from '../../platform/local-notifications';
import { PushMessage, PushMessages } from '../../platform/push-messages';
import { MessageStatuses } from '../../support/message-center/message-statuses';

/** Receives push messages. Tapping one marks it as read in the message center, but opens no page. */
@Service()
export class ReceivedMessages {
  private readonly push = inject(PushMessages);
  private readonly notifications = inject(LocalNotifications);
  private readonly os = inject(Device).os;
  private readonly statuses = inject(MessageStatuses);
  private readonly profiles = inject(LoginProfileService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /** Called only after the tokens are set, because a tap that has started the app arrives at once. */
  async listen(): Promise<void> {
    this.push.received.subscribe((message) => void this.receive(message));
    if (await this.push.isPermitted()) return;
    const isPermitted = await this.push.requestPermission();
    if (isPermitted && this.os === 'android') await this.notifications.requestPermission();
  }

  private async receive({ message_id, messageType, tap, title, sender }: PushMessage): Promise<void> {
    this.analytics.trackRequestEvent('PushNotificationReceived', {
      messageId: message_id ?? 'NA',
      messageType: messageType ?? 'NA',
      tap: tap ?? 'NA',
      title: title ?? 'Unknown',
      sender: sender ?? 'Unknown',
    });
    if (!tap || !message_id || !this.profiles.getLoginUserProfile().userId) return;
    const status = 'READ';
    this.analytics.trackRequestEvent('PushNotificationReadReq', { messageId: message_id, tap, status });
    // The tap may have opened the app while a PIN is visible, which a loader must not cover.
    const answer = await this.statuses.change(message_id, status, { quiet: true });
    if (answer.end === 'answered') {
      this.analytics.trackRequestEvent('PushNotification_Read', answer.value);
      this.events.publish('user:readPushMessage', message_id);
    }
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('PushNotification_Read', failureParams(answer.failure));
    }
  }
}
