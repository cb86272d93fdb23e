import { isSet } from '../badging/stored/tables';
import { writtenDay } from '../core/time/date-formats';
import { Frequency, RecurringAppointmentVO, WeekOfMonth } from './recurrence';

/** What a change is for: one appointment, an occurrence of a series, all from it on, or a representative's request. */
export type EditScope = 'oneTime' | 'thisInstance' | 'future' | 'manageAppointment';

/** An appointment as it is stored. */
export interface AppointmentDetails {
  recurring?: boolean | string;
  customerOid: string;
  /** Whose appointment it is. */
  buyerOid: string;
  locationOid?: string;
  locationName?: string;
  departmentOid?: string;
  departmentName?: string;
  /** The code of its time zone. */
  timeZone: string;
  /** "2024-03-05 14:07:00" in that zone. */
  startTime: string;
  endTime: string;
  subject?: string | null;
  description?: string | null;
  /** The one who made it gets an e-mail. */
  syncCalendar?: boolean | string;
  /** All who are invited get one. */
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
  /** The last day, as a stamp. */
  until: string;
  /** None without it, or when it is 0. */
  byMonthDay?: number | null;
  byDay?: string | null;
  byDayNumber?: WeekOfMonth | '' | null;
}

export interface StoredAppointment {
  AppointmentDetails: AppointmentDetails;
  /** Of a series. */
  RecurrenceDetails?: RecurrenceDetails | null;
}

/** A series without its rule would be saved as a single appointment. */
export function complete(answer: Partial<StoredAppointment> | undefined): StoredAppointment | undefined {
  const { AppointmentDetails, RecurrenceDetails } = answer ?? {};
  if (!AppointmentDetails || (isSet(AppointmentDetails.recurring) && !RecurrenceDetails)) return undefined;
  return { AppointmentDetails, RecurrenceDetails };
}

/** The rule of a stored series, with its last day as it is written or as a day alone. */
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
 * An appointment as it is sent: its members are texts, or as the server has sent them. None is optional, so that nobody
 * who builds one forgets any; what is undefined is left out.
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
  /** The representative's request that it is made of. */
  requestOid: string | undefined;
  /** Both only for a change. */
  actionType: EditScope | undefined;
  oid: string | undefined;
}

/** What is sent to be stored. */
export interface SaveAppointmentPayload {
  AppointmentVO: AppointmentVO;
  /** An empty list for a single appointment. */
  RecurrencePropertiesVO: RecurringAppointmentVO | [];
  /** Oids, between commas. */
  aptRepOids: string;
  aptBuyerOids: string;
  /** The start of the occurrence that is changed. */
  instanceDate?: string;
}

/** A change that takes one representative off an appointment, and leaves all else as it is stored. */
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
      ...{ customerOid, buyerOid, departmentOid, locationOid, sendEmail, syncCalendar },
      ...{ subject, description, recurring, timeZone, actionType, oid },
      startTimeStr: startTime,
      endTimeStr: endTime,
      requestOid: undefined,
    },
    RecurrencePropertiesVO: isSet(recurring) && rule ? { oid: rule.oid, ...storedRule(rule, rule.until) } : [],
    aptRepOids: (invitedRepList ?? [])
      .map(({ vendorRepOid }) => String(vendorRepOid))
      .filter((oid) => oid !== String(repOid))
      .join(),
    aptBuyerOids: (invitedBuyerList ?? []).map(({ buyerOid }) => buyerOid).join(),
    instanceDate: startTime,
  };
}
