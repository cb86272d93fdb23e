import { isSet } from '../badging/stored/tables';

/** An appointment as it stands in the report. */
export interface AppointmentSummary {
  /** For a series, the oid of this one occurrence. */
  oid: string;
  /** The oid of the series. */
  parentOid?: string;
  customerOid: string;
  recurring?: boolean | string;
  isEditable: boolean;
  isDeletable: boolean;
  /** Like "2024-03-05 14:07:00", in the facility's time zone. */
  startTime: string;
  endTime: string;
  timeZoneAbbreviation: string;
  departmentForDisplay: string;
  locationForDisplay: string;
  /** The names of the companies, separated by commas. */
  legalNameForReportDisplay?: string | null;
  /** The companies with their details, packed. */
  vendorsDetailsForDisplay?: string | null;
  /** The representative's name, if there is only one. */
  repsForReportDisplay: string;
  /** All representatives, packed. */
  repsDetailsForDisplay?: string | null;
  repDetails?: AppointmentRepDetail[] | null;
}

/** A representative who is invited. */
export interface AppointmentRepDetail {
  firstName: string;
  lastName: string;
  actorStatusCode: string;
  /** The status of the representative's registration with the hospital. */
  vcStatusCode: string;
  userStatusCode: string;
  /** "true" if hospital staff may open the representative's details. */
  repNavigation: string;
  vendorRepOid: string;
  /** Whether the representative would be let in, packed. */
  complainceStatus?: string | null;
}

export const isSeries = ({ recurring }: Pick<AppointmentSummary, 'recurring'>): boolean => isSet(recurring);

/** The name of the representative, or of the first of several. */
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

/** Whether hospital staff may open the representative's details. */
export const isOpenable = (rep: AppointmentRepDetail): boolean => rep.repNavigation === 'true' && isActive(rep);

export interface ComplianceStatus {
  word: string;
  color: string;
}

/** Whether a representative's documents would let them in. Returns undefined for an unknown status. */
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

/** The fields of one record, by section. Returns an empty list if a section is missing. */
const sections = (packed: string | null | undefined): string[][] =>
  packed?.includes('#:::#') ? packed.split('#:::#').map((section) => section.split('#:#')) : [];
