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
 * The notifications about a stored visit. The one about its PIN's end and the one about its time take each other's
 * place. What fails is logged: nobody has to wait here, as the phone may ask for the user's permission first.
 */
@Service()
export class VisitReminders {
  private readonly dao = inject(BadgingDao);
  private readonly sql = inject(SqlService);
  private readonly notifications = inject(NotificationScheduler);
  private readonly texts = inject(LocalizationService);

  /** Tells of the end of a PIN's hour; a badge needs none. */
  async remindOfExpiry(visit: PlannedVisitRecord): Promise<void> {
    if (visit.badgingType === 'pin') await this.notifications.scheduleNotification(pinExpiry(visit));
    else await this.clear(visit._id);
  }

  /** Offers to sign in when a visit's time has come on the clock of its facility. */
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

  /** Tells of a visit 24 hours before it, so that the user finds out in time whether they would be let in. */
  async remindDayBefore(visit: PlannedVisitRecord): Promise<void> {
    // Out of the way of the visits' own ids, and small enough for a phone.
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
   * Takes everything about a visit off the phone's schedule. Resolves when its fence may change; the phone takes its
   * time, but everything scheduled from now on comes after it.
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

/** It carries the visit, for whoever taps it, but not the codes that open the door. */
function pinExpiry(visit: PlannedVisitRecord): VisitNotification {
  const card = todayCard({ ...visit, generatedPin: '', qrCode: '' });
  return {
    type: 'PIN_EXPIRY',
    id: visit._id,
    text: pinExpiredQuestion(card.location),
    data: { ...card, ...accountOf(visit) },
  };
}
