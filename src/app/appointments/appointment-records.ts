import { isSet } from '../badging/stored/tables';
import { writtenDay } from '../core/time/date-formats';
import { Frequency, RecurringAppointmentVO, WeekOfMonth } from './recurrence';

/** What a change affects: one appointment, one occurrence, that and all later ones, or a representative's request. */
export type EditScope = 'oneTime' | 'thisInstance' | 'future' | 'manageAppointment';

/** An appointment as it is stored. */
export interface AppointmentDetails {
  recurring?: boolean | string;
  customerOid: string;
  /** The member of staff who made the appointment. */
  buyerOid: string;
  locationOid?: string;
  locationName?: string;
  departmentOid?: string;
  departmentName?: string;
  /** The server's code for the time zone. */
  timeZone: string;
  /** Like "2024-03-05 14:07:00", in `timeZone`. */
  startTime: string;
  endTime: string;
  subject?: string | null;
  description?: string | null;
  /** Whether the member of staff who made the appointment gets an e-mail. */
  syncCalendar?: boolean | string;
  /** Whether the invitees get an e-mail. */
  sendEmail?: boolean | string;
  invitedBuyerList?: InvitedBuyer[] | null;
  invitedRepList?: InvitedRep[] | null;
}

interface Invited {
  firstName: string;
  lastName: string;
  userId: string;
  actorTypeCode: string;
}
export interface InvitedBuyer extends Invited {
  buyerOid: string;
  companyName: string;
}
export interface InvitedRep extends Invited {
  vendorRepOid: string;
  legalName: string;
  bcDocAlertStatus?: string;
}

/** How a stored appointment repeats. */
export interface RecurrenceDetails {
  oid: string;
  freq: Frequency;
  interval: number;
  /** The last day, as a stamp; null if the series has no end. */
  until: string | null;
  /** 0 means the same as no day. */
  byMonthDay?: number | null;
  byDay?: string | null;
  byDayNumber?: WeekOfMonth | '' | null;
}

export interface StoredAppointment {
  AppointmentDetails: AppointmentDetails;
  /** Only for a series. */
  RecurrenceDetails?: RecurrenceDetails | null;
}

/**
 * Returns undefined if the times are missing, or the rule of a series: without its rule, a series would be saved as a
 * single appointment.
 */
export function complete(answer: Partial<StoredAppointment> | undefined): StoredAppointment | undefined {
  const { AppointmentDetails, RecurrenceDetails } = answer ?? {};
  if (!AppointmentDetails?.startTime || !AppointmentDetails.endTime) return undefined;
  if (isSet(AppointmentDetails.recurring) && !RecurrenceDetails) return undefined;
  return { AppointmentDetails, RecurrenceDetails };
}

/** Converts the rule of a stored series. `untilStr` is its last day, by default without a time. */
export function storedRule(
  { freq, interval, until, byMonthDay, byDay, byDayNumber }: RecurrenceDetails,
  untilStr = writtenDay(until),
): RecurringAppointmentVO {
  return {
    freqStr: freq,
    intervalStr: String(interval),
    untilStr,
    byMonthDayStr: byMonthDay ? String(byMonthDay) : '',
    byDay: byDay ?? '',
    byDayNumberStr: byDayNumber ?? '',
  };
}

/**
 * An appointment as it is sent: its members are texts, or values as the server has sent them. No member is optional, so
 * that the compiler finds a forgotten one. Undefined members are left out of the request.
 */
export interface AppointmentVO {
  customerOid: string | undefined;
  buyerOid: string | undefined;
  departmentOid: string | undefined;
  locationOid: string | undefined;
  subject: string | null | undefined;
  description: string | null | undefined;
  startTimeStr: string;
  endTimeStr: string;
  timeZone: string;
  recurring: boolean | string | undefined;
  sendEmail: boolean | string | undefined;
  syncCalendar: boolean | string | undefined;
  /** The representative's request that the appointment is made from. */
  requestOid: string | undefined;
  /** `actionType` and `oid` are only for a change. */
  actionType: EditScope | undefined;
  oid: string | undefined;
}

export interface SaveAppointmentPayload {
  AppointmentVO: AppointmentVO;
  /** An empty list for a single appointment. */
  RecurrencePropertiesVO: RecurringAppointmentVO | [];
  /** Oids, separated by commas. */
  aptRepOids: string;
  aptBuyerOids: string;
  /** The start of the changed occurrence. */
  instanceDate?: string;
}

/** Returns a change that only takes one representative off the appointment. */
export function withoutRep(
  { AppointmentDetails: stored, RecurrenceDetails: rule }: StoredAppointment,
  repOid: string,
  occurrence: { oid?: string; startTime: string; endTime: string; actionType: EditScope },
): SaveAppointmentPayload {
  const { customerOid, buyerOid, departmentOid, locationOid, sendEmail, syncCalendar } = stored;
  const { subject, description, recurring, timeZone, invitedBuyerList, invitedRepList } = stored;
  const { oid, startTime, endTime, actionType } = occurrence;
  return {
    AppointmentVO: {
      customerOid,
      buyerOid,
      departmentOid,
      locationOid,
      sendEmail,
      syncCalendar,
      subject,
      description,
      recurring,
      timeZone,
      actionType,
      oid,
      startTimeStr: startTime,
      endTimeStr: endTime,
      requestOid: undefined,
    },
    RecurrencePropertiesVO: isSet(recurring) && rule ? { oid: rule.oid, ...storedRule(rule, rule.until ?? '') } : [],
    aptRepOids: (invitedRepList ?? [])
      .map(({ vendorRepOid }) => String(vendorRepOid))
      .filter((oid) => oid !== String(repOid))
      .join(),
    aptBuyerOids: (invitedBuyerList ?? []).map(({ buyerOid }) => buyerOid).join(),
    instanceDate: startTime,
  };
}
