import { LocationSummary, ProviderDepartment } from '../../badging/places/facilities';
import { UserProfile } from '../../core/profile/user-profile';
import { EditScope, SaveAppointmentPayload } from '../appointment-records';
import { AppointmentInvitee } from '../invitee';
import { RecurringAppointmentVO } from '../recurrence';
import { endDayOf, Schedule } from './schedule';
import { AppointmentTimeZone } from './time-zones';

/** What is written and ticked. */
export interface AppointmentEntries {
  subject: string;
  description: string;
  receiveEmail: boolean;
  sendEmail: boolean;
}

/** What is picked. */
export interface AppointmentChoices {
  location?: Pick<LocationSummary, 'oid' | 'id'>;
  department?: Pick<ProviderDepartment, 'oid' | 'departmentId'>;
  timeZone: AppointmentTimeZone;
  schedule: Schedule;
  /** Of a series. */
  rule?: RecurringAppointmentVO;
}

export interface EnteredAppointment extends AppointmentEntries, AppointmentChoices {
  invitedStaffs: readonly AppointmentInvitee[];
  invitedReps: readonly AppointmentInvitee[];
}

/** What a new appointment is made from, or which stored one is changed, and how much of it. */
export interface AppointmentOrigin {
  appointmentOid?: string;
  parentOid?: string;
  /** A representative's request. */
  apptReqOids?: string;
  scope?: EditScope;
}

export function savePayload(
  entered: EnteredAppointment,
  { customerOid, buyerOid }: Partial<UserProfile>,
  origin: AppointmentOrigin,
): SaveAppointmentPayload {
  const { schedule, rule, timeZone, subject, description, invitedStaffs, invitedReps } = entered;
  const { appointmentOid, parentOid, apptReqOids, scope } = origin;
  const startTimeStr = `${schedule.startDay} ${schedule.startTime}:00`;
  // Whoever makes an appointment takes part in it.
  const staff = [...(scope ? [] : [buyerOid]), ...invitedStaffs.map(({ actorOid }) => actorOid)];
  return {
    AppointmentVO: {
      ...{ customerOid, buyerOid, subject, description },
      startTimeStr,
      endTimeStr: `${endDayOf(schedule)} ${schedule.endTime}:00`,
      departmentOid: entered.department?.oid,
      locationOid: entered.location?.oid,
      sendEmail: String(entered.sendEmail),
      syncCalendar: String(entered.receiveEmail),
      recurring: String(!!rule),
      timeZone: timeZone.tzone,
      requestOid: apptReqOids,
      actionType: scope,
      oid: scope && (scope === 'oneTime' ? appointmentOid : parentOid),
    },
    RecurrencePropertiesVO: rule ? { ...rule, untilStr: `${rule.untilStr} 00:00:00` } : [],
    aptRepOids: invitedReps.map(({ actorOid }) => actorOid).join(),
    aptBuyerOids: [...new Set(staff.map(String))].join(),
    ...(scope && { instanceDate: startTimeStr }),
  };
}
