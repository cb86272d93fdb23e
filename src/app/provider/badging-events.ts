import { usDate } from '../core/time/date-formats';
import { DayRange } from '../core/time/day-range';
import { SelectedRepDetails } from '../documents/selected-rep-details';

/** A representative's sign-in at a facility, as it stands in the badging report. */
export interface BadgingHistoryRecord {
  /** The representative's oid. */
  actorOid: string;
  userOid: string;
  vendorOid: string;
  /** The hospital's account. */
  customerOid: string;
  vcRelationOid: string;
  firstName: string;
  lastName: string;
  legalBusinessName: string;
  emailId: string;
  phoneNumber: string;
  badgeNumber: string;
  badgePrintStatusCode: string;
  badgePrintStatusDesc: string;
  /** Like "2024-03-05 14:07:00", in the facility's time zone. */
  signedInOnLocal: string;
  /** In the same format; empty until the representative signs out. */
  signedOutOnLocal?: string;
  signedInOnLocalForDisplay?: string;
  /** The status of the representative's registration with the hospital; "ACT" and "ACTCR" are active. */
  currentVcStatus?: string;
  /** "ACT" is active. */
  currentActorStatus?: string;
  userStatusCode?: string;
  /** "true" or "false". */
  paidUser?: string;
  /** Whether the representative meets the requirements: "PASS", "FAIL", "ALERT" or "NA". */
  docAlertStatus?: string;
  locationForDisplay: string;
  departmentForDisplay: string;
  vcStatusForDisplay: string;
  overrideRulesForDisplay?: unknown;
  declarationStatus?: string;
  checkpointStatus?: string;
  temperatureScan?: string;
}

/** The representative who signed in. */
export function repOf(event: BadgingHistoryRecord): SelectedRepDetails {
  return {
    customerOid: event.customerOid,
    userOid: event.userOid,
    userId: event.emailId,
    repOid: event.actorOid,
    vendorOid: event.vendorOid,
    legalName: event.legalBusinessName,
    firstName: event.firstName,
    lastName: event.lastName,
    workPhone: event.phoneNumber,
    reqStatusForReport: event.docAlertStatus,
  };
}

/** Whether the representative's details can be opened: only for active representatives who have paid. */
export function hasDetails(event: BadgingHistoryRecord): boolean {
  const { currentVcStatus, currentActorStatus, userStatusCode, paidUser } = event;
  const isActive = ['ACT', 'ACTCR'].includes(currentVcStatus ?? '') && currentActorStatus === 'ACT';
  return isActive && userStatusCode === 'ACT' && paidUser === 'true';
}

/** The results of printing a badge, with the app's own names, as the server's differ. */
export const badgingStatuses = [
  {
    value: 'BPPSS',
    text: 'badgingHistory.label.filterActionPrinted',
    color: 'talmor-green',
    border: '#669933',
  },
  {
    value: 'BREJT',
    text: 'badgingHistory.label.filterActionRejected',
    color: 'talmor-red',
    border: '#cc0000',
  },
  {
    value: 'BPPWW',
    text: 'badgingHistory.label.filterActionPrintedwithWarning',
    color: 'talmor-orange',
    border: '#ff9933',
  },
] as const;

export type BadgingStatus = (typeof badgingStatuses)[number]['value'] | 'ALL';

/** Returns undefined for a code that the app doesn't know. */
export function badgingStatus(code: string): (typeof badgingStatuses)[number] | undefined {
  return badgingStatuses.find(({ value }) => value === code);
}

/** Returns "03/05/2024" for a stamp that starts with "2024-03-05" or "03-05-2024", and '' without a stamp. */
export function badgingDate(stamp: string | null | undefined): string {
  const day = (stamp ?? '').slice(0, 10);
  return /^\d{4}-/.test(day) ? usDate(day) : day.replaceAll('-', '/');
}

/** The conditions for the events in a badging report. */
interface WantedEvents {
  customerOid: string;
  /** Empty for all locations. */
  locationOid?: string;
  days: DayRange;
  status?: BadgingStatus;
  /** The e-mail address of a representative, to get only their events. */
  userInformation?: string;
  startIndex?: number;
  dir: 'asc' | 'desc';
}

export const PAGE_SIZE = 100;

export type BadgingHistoryQuery = ReturnType<typeof badgingHistoryQuery>;

/** The server expects every member, even empty ones. */
export function badgingHistoryQuery(wanted: WantedEvents) {
  const { customerOid, locationOid = '', days, status = 'ALL', userInformation, startIndex = 0, dir } = wanted;
  return {
    customerOid,
    locationOid,
    signedInOnLocalFrom: usDate(days.startTime),
    signedInOnLocalTo: usDate(days.endTime),
    signedOutOnLocalFrom: '',
    signedOutOnLocalTo: '',
    requestType: '',
    action: status === 'ALL' ? '' : status,
    remoteBadgePrintFrom: '',
    remoteBadgePrintTo: '',
    expectedArrivalFrom: '',
    expectedArrivalTo: '',
    startIndex,
    pagination: true,
    sort: 'signedInOnLocal',
    dir,
    results: PAGE_SIZE,
    ...(userInformation && { userInformation }),
  };
}
