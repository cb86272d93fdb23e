/*
 * Defines what the editor collects and turns it into the record that is sent for saving. Form
 * fields and picked values are separate types because they are held apart in the draft; together
 * with the invitees they form an `EnteredAppointment`. `savePayload` combines that with the user's
 * profile and the appointment's origin. It keeps no state and changes none of its arguments.
 */
import { LocationSummary, ProviderDepartment } from '../../badging/places/facilities';
import { UserProfile } from '../../core/profile/user-profile';
import { EditScope, SaveAppointmentPayload } from '../appointment-records';
import { AppointmentInvitee } from '../invitee';
import { RecurringAppointmentVO } from '../recurrence';
import { endDayOf, Schedule } from './schedule';
import { AppointmentTimeZone } from './time-zones';

/** The text fields and checkboxes. */
export interface AppointmentEntries {
  subject: string;
  description: string;
  receiveEmail: boolean;
  sendEmail: boolean;
}

/** The values that the user picks from lists and calendars. */
export interface AppointmentChoices {
  location?: Pick<LocationSummary, 'oid' | 'id'>;
  department?: Pick<ProviderDepartment, 'oid' | 'departmentId'>;
  timeZone: AppointmentTimeZone;
  schedule: Schedule;
  /** Only for a series. */
  rule?: RecurringAppointmentVO;
}

export interface EnteredAppointment extends AppointmentEntries, AppointmentChoices {
  invitedStaffs: readonly AppointmentInvitee[];
  invitedReps: readonly AppointmentInvitee[];
}

/** Where the appointment comes from: a stored one that is changed, a representative's request, or neither. */
export interface AppointmentOrigin {
  appointmentOid?: string;
  parentOid?: string;
  apptReqOids?: string;
  /**
   * Decides how the payload is built: without a scope, the user joins the staff, and neither `oid`
   * nor `instanceDate` is filled.
   */
  scope?: EditScope;
}

/**
 * The scope selects the oid: 'oneTime' sends `appointmentOid`, any other scope sends `parentOid`,
 * and no scope leaves it undefined.
 */
export function savePayload(
  entered: EnteredAppointment,
  { customerOid, buyerOid }: Partial<UserProfile>,
  origin: AppointmentOrigin,
): SaveAppointmentPayload {
  const { schedule, rule, timeZone, subject, description, invitedStaffs, invitedReps } = entered;
  const { appointmentOid, parentOid, apptReqOids, scope } = origin;
  // Schedules have no seconds: "2025-01-08" and "14:00" become "2025-01-08 14:00:00".
  const startTimeStr = `${schedule.startDay} ${schedule.startTime}:00`;
  // The user who makes an appointment takes part in it.
  const staff = [...(scope ? [] : [buyerOid]), ...invitedStaffs.map(({ actorOid }) => actorOid)];
  // Flags are sent as the strings "true" and "false". An `untilStr` of "2025-03-31" gets "
  // 00:00:00" appended, while an empty one stays empty. The set keeps a user who also invited
  // themselves from being listed twice.
  return {
    AppointmentVO: {
      customerOid,
      buyerOid,
      subject,
      description,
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
    RecurrencePropertiesVO: rule ? { ...rule, untilStr: rule.untilStr && `${rule.untilStr} 00:00:00` } : [],
    aptRepOids: invitedReps.map(({ actorOid }) => actorOid).join(),
    aptBuyerOids: [...new Set(staff.map(String))].join(),
    ...(scope && { instanceDate: startTimeStr }),
  };
}
