import { isSet } from '../badging/stored/tables';

/** An appointment as the report tells of it. */
export interface AppointmentSummary {
  /** Of a series: this one occurrence. */
  oid: string;
  /** The series. */
  parentOid?: string;
  customerOid: string;
  recurring?: boolean | string;
  isEditable: boolean;
  isDeletable: boolean;
  /** "2024-03-05 14:07:00" on the clock of the facility. */
  startTime: string;
  endTime: string;
  timeZoneAbbreviation: string;
  departmentForDisplay: string;
  locationForDisplay: string;
  /** Companies, between commas. */
  legalNameForReportDisplay?: string | null;
  /** The same with what belongs to them, packed. */
  vendorsDetailsForDisplay?: string | null;
  /** The name of the one representative. */
  repsForReportDisplay: string;
  /** All of them, packed. */
  repsDetailsForDisplay?: string | null;
  repDetails?: AppointmentRepDetail[] | null;
}

/** A representative who is invited. */
export interface AppointmentRepDetail {
  firstName: string;
  lastName: string;
  actorStatusCode: string;
  /** Of their registration with the hospital. */
  vcStatusCode: string;
  userStatusCode: string;
  /** "true" when the hospital's staff may see more of them. */
  repNavigation: string;
  vendorRepOid: string;
  /** Packed. */
  complainceStatus?: string | null;
}

export const isSeries = ({ recurring }: Pick<AppointmentSummary, 'recurring'>): boolean => isSet(recurring);

/** What a row says first: the representative, or the first of several. */
export function firstRep({ repDetails, repsForReportDisplay, repsDetailsForDisplay }: AppointmentSummary): string {
  const count = repDetails?.length ?? 0;
  if (count < 2) return count ? repsForReportDisplay : '';
  const reps = entries(repsDetailsForDisplay);
  return reps.length > 1 ? reps[0]![0]! : '';
}

export const firstVendor = ({ legalNameForReportDisplay }: AppointmentSummary): string =>
  legalNameForReportDisplay?.split(',')[0] ?? '';

export const vendorNames = ({ vendorsDetailsForDisplay }: AppointmentSummary): string[] =>
  entries(vendorsDetailsForDisplay).map(([name]) => name!);

/** Whether the hospital's staff may see all about a representative. */
export const isOpenable = (rep: AppointmentRepDetail): boolean => rep.repNavigation === 'true' && isActive(rep);

export interface ComplianceStatus {
  word: string;
  color: string;
}

/** Whether a representative would be let in, as far as their documents go; nothing when nobody knows. */
export function documentStatus(bcDocAlertStatus: string | null | undefined): ComplianceStatus | undefined {
  if (bcDocAlertStatus === 'PASS' || bcDocAlertStatus === 'NA') return { word: 'PASS', color: 'talmor-green' };
  if (bcDocAlertStatus === 'ALERT') return { word: 'ALERT', color: 'talmor-yellow' };
  return bcDocAlertStatus === 'FAIL' ? { word: 'FAIL', color: 'talmor-red' } : undefined;
}

/** Whether an invited representative would be let in. */
export function complianceOf(rep: AppointmentRepDetail): ComplianceStatus {
  const [[, blockedStatus] = [], [bcDocAlertStatus] = []] = sections(rep.complainceStatus);
  if (blockedStatus === 'true') return { word: 'BLOCKED', color: 'talmor-red' };
  return documentStatus(bcDocAlertStatus) ?? documentStatus(isActive(rep) ? 'PASS' : 'FAIL')!;
}

function isActive({ actorStatusCode, vcStatusCode, userStatusCode }: AppointmentRepDetail): boolean {
  const isRegistered = vcStatusCode === 'ACTCR' || (vcStatusCode === 'ACT' && actorStatusCode === 'ACT');
  return isRegistered && userStatusCode === 'ACT';
}

// The server packs records into texts: "#,#" stands between them, "#:::#" between their sections, and "#:#" between the
// fields of a section.

/** The fields of the first section of each record. */
const entries = (packed: string | null | undefined): string[][] =>
  packed ? packed.split('#,#').map((entry) => entry.split('#:::#')[0]!.split('#:#')) : [];

/** The fields of one record; none when it has not all of its sections. */
const sections = (packed: string | null | undefined): string[][] =>
  packed?.includes('#:::#') ? packed.split('#:::#').map((section) => section.split('#:#')) : [];
