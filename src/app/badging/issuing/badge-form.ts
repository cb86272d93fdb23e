import { lightFormat } from 'date-fns/lightFormat';
import { deviceStamp } from '../../core/time/date-formats';
import { CheckedRegistration } from '../registration-check/registration';
import { PlannedVisitRecord, shown } from '../stored/tables';
import { getFormattedDateAndTimeForStatusCheck, getLocalDateTime, soonAt, VisitTime } from '../visit-time';

/** The details of a visit that the badging service needs. Texts are as the user wrote them. */
export interface BadgeRequestForm extends VisitTime, Partial<CheckedRegistration> {
  visitingContact: string;
  visitingContactTitle?: string | null;
  purpose: string;
  /** `department` and `location` are oids. */
  department: string;
  location: string;
}

export interface BadgeRequest {
  formValue: BadgeRequestForm;
  customerOid: string;
  isFrom: 'badge' | 'pin';
  /** Whether the phone is at the facility. */
  isInsideFence: boolean;
}

/** The user's answer to one statement. */
export interface DeclarationAnswer {
  id: string;
  question: string;
  answer: 'yes' | 'no';
  /** The level that the statement belongs to. */
  hierarchy: string;
}

/** The user's answers, with the id that the service has sent along with its statements. */
export interface Declarations {
  digitalBadgeDetailId: string;
  answers: readonly DeclarationAnswer[];
}

/** Returns the details of a stored visit. */
export function visitForm(visit: PlannedVisitRecord): BadgeRequestForm {
  return {
    dateOfVisit: visit.dateOfVisit,
    timeOfVisit: visit.timeOfVisit,
    timezone: visit.timezone,
    visitingContact: shown(visit.visitingContact),
    visitingContactTitle: visit.visitingContactTitle,
    purpose: shown(visit.purpose),
    department: visit.departmentOid,
    location: visit.locationOid,
  };
}

/** Without declarations, the request asks the service for its statements first. */
export function digitalPrintBadgeRequest(
  { formValue, customerOid, isFrom, isInsideFence }: BadgeRequest,
  userOid: string | undefined,
  declarations?: Declarations,
): object {
  const { visitingContact, visitingContactTitle, purpose, department, location, timezone, rtcTriggered } = formValue;
  const isBadge = isFrom === 'badge';
  return {
    visitTime: visitTime(formValue),
    localTime: lightFormat(new Date(), 'yyyy-MM-dd HH:mm:ss'),
    timeZone: timezone,
    userOid,
    customerOid,
    visitingContact,
    purpose,
    contactTitle: visitingContactTitle,
    departmentOid: department,
    locationOid: location,
    departmentOtherText: '',
    locationOtherText: '',
    insideFence: isInsideFence,
    digitalBadgeDetailId: declarations?.digitalBadgeDetailId ?? '123456',
    answers: declarations?.answers,
    checkDeclaration: !declarations,
    exportType: isBadge ? 'PDF' : undefined,
    printDigitally: isBadge ? 'Yes' : 'No',
    returnContentType: isBadge ? 'xml' : undefined,
    origin: 'MOBILE_PLAN_A_VISIT',
    rtcTriggered: !!rtcTriggered,
  };
}

/** Returns the planned time, or two minutes from now if that has passed. */
function visitTime(visit: VisitTime): string {
  const planned = getFormattedDateAndTimeForStatusCheck(visit);
  return planned > deviceStamp(getLocalDateTime(visit.timezone)) ? planned : deviceStamp(soonAt(visit.timezone));
}

/** Returns declarations as parameters for analytics. */
export function declarationParameters({ answers, digitalBadgeDetailId }: Partial<Declarations> = {}): object {
  const parameters = answers?.map(({ id, answer, hierarchy }, index) => [`answer_${index}`, { id, answer, hierarchy }]);
  return { digitalBadgeDetailId, ...(Object.fromEntries(parameters ?? []) as object) };
}
