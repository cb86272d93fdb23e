import { usDate } from '../core/time/date-formats';
import { DayRange } from '../core/time/day-range';
import { SelectedRepDetails } from '../documents/selected-rep-details';

/** A representative's sign-in at a facility, as the badging report tells of it. */
export interface BadgingHistoryRecord {
  /** The representative's. */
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
  /** 2024-03-05 14:07:00 on the facility's clock. */
  signedInOnLocal: string;
  /** The same; empty while the representative is there. */
  signedOutOnLocal?: string;
  signedInOnLocalForDisplay?: string;
  /** How the representative stands with the hospital; "ACT" and "ACTCR" are active. */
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

/** Whose sign-in it was. */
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

/** Whether there is more to see of the representative: they are active everywhere, and have paid. */
export function hasDetails(event: BadgingHistoryRecord): boolean {
  const { currentVcStatus, currentActorStatus, userStatusCode, paidUser } = event;
  const isActive = ['ACT', 'ACTCR'].includes(currentVcStatus ?? '') && currentActorStatus === 'ACT';
  return isActive && userStatusCode === 'ACT' && paidUser === 'true';
}

/** The results of printing a badge. The server's own words for them differ. */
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

/** Nothing for a status that only the server knows. */
export function badgingStatus(code: string): (typeof badgingStatuses)[number] | undefined {
  return badgingStatuses.find(({ value }) => value === code);
}

/** 03/05/2024 from a stamp whose day is written as 2024-03-05 or 03-05-2024; empty without one. */
export function badgingDate(stamp: string | null | undefined): string {
  const day = (stamp ?? '').slice(0, 10);
  return /^\d{4}-/.test(day) ? usDate(day) : day.replaceAll('-', '/');
}

/** Which events the badging report is to tell of. */
interface WantedEvents {
  customerOid: string;
  /** Every location when empty. */
  locationOid?: string;
  days: DayRange;
  status?: BadgingStatus;
  /** The e-mail address of the one representative that it is about. */
  userInformation?: string;
  startIndex?: number;
  dir: 'asc' | 'desc';
}

/** How many events come at a time. */
export const PAGE_SIZE = 100;

export type BadgingHistoryQuery = ReturnType<typeof badgingHistoryQuery>;

/** The report wants every member, whether or not it selects by it. */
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
