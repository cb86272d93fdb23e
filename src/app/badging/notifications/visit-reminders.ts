import { inject, Service } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { signInFence } from '../places/fences';
import { BadgingDao } from '../stored/badging-dao';
import { equals, SqlService } from '../stored/sql.service';
import { accountOf, PlannedVisitRecord } from '../stored/tables';
import { todayCard } from '../today-card';
import { findDateDifference, momentOf } from '../visit-time';
import { NotificationScheduler, pinExpiredQuestion, VisitNotification } from './notification-scheduler';

/**
 * Schedules notifications about a stored visit. Those about its PIN's expiry and about its time replace each other.
 * Callers need not wait for these methods, as the phone may ask the user for permission first. Failures are logged.
 */
@Service()
export class VisitReminders {
  private readonly dao = inject(BadgingDao);
  private readonly sql = inject(SqlService);
  private readonly notifications = inject(NotificationScheduler);
  private readonly texts = inject(LocalizationService);

  /** Schedules the notification that a PIN has expired. A badge needs no notification, so existing ones are cleared. */
  async remindOfExpiry(visit: PlannedVisitRecord): Promise<void> {
    if (visit.badgingType === 'pin') await this.notifications.scheduleNotification(pinExpiry(visit));
    else await this.clear(visit._id);
  }

  /** Schedules the offer to sign in at the time of the visit, in its facility's time zone. */
  async remindOfVisit(visit: PlannedVisitRecord): Promise<void> {
    const [fence] = await this.fences(visit._id);
    if (!fence) return;
    const { location, appointmentTime } = todayCard(visit);
    await this.notifications.scheduleNotification({
      type: 'SCHEDULED',
      id: visit._id,
      text: `You have a planned visit at ${location} scheduled for ${appointmentTime}. Would you like to sign in?`,
      data: signInFence({ ...visit, ...fence }),
      at: momentOf(visit),
    });
  }

  /** Schedules a reminder 24 hours before a visit, so that the user can check in time whether they would be let in. */
  async remindDayBefore(visit: PlannedVisitRecord): Promise<void> {
    // The time in seconds can't be the id of a visit, and is small enough for the phone, unlike milliseconds.
    const isReminderId = Math.floor(Date.now() / 1000);
    try {
      await this.sql.update('geo_location', { isReminderId }, equals({ userPlanVisitOid: visit._id }));
    } catch (error) {
      console.error('Could not note the reminder of a visit', error);
      return;
    }
    const choices = ['yes', 'no'].map((id) => ({ id, title: this.texts.getValue(`common.${id}`) }));
    await this.notifications.scheduleNotification({
      type: 'REMINDER',
      id: isReminderId,
      isReminderId: visit._id,
      text: `You have planned visit in next 24 hours at ${todayCard(visit).location} Need to Print appointment`,
      data: choices,
      inMinutes: findDateDifference(visit) - 24 * 60,
    });
  }

  /**
   * Clears all notifications about a visit. Resolves as soon as its fence may change. The phone may take longer, but
   * notifications scheduled from now on wait for it.
   */
  async clear(_id: number): Promise<void> {
    const fences = await this.fences(_id);
    for (const id of [_id, ...fences.map(({ isReminderId }) => isReminderId)]) {
      if (id) void this.notifications.clearNotificationId(id);
    }
  }

  private fences(_id: number) {
    return this.dao.getGeoLocationByPVId(_id).catch((error: unknown) => {
      console.error('Could not look up the fence of a visit', error);
      return [];
    });
  }
}

/** The notification contains the visit, for the page that it opens, but not the PIN and the QR code. */
function pinExpiry(visit: PlannedVisitRecord): VisitNotification {
  const card = todayCard({ ...visit, generatedPin: '', qrCode: '' });
  return {
    type: 'PIN_EXPIRY',
    id: visit._id,
    text: pinExpiredQuestion(card.location),
    data: { ...card, ...accountOf(visit) },
  };
}
