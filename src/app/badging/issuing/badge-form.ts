import { lightFormat } from 'date-fns/lightFormat';
import { deviceStamp } from '../../core/time/date-formats';
import { CheckedRegistration } from '../registration-check/registration';
import { PlannedVisitRecord, shown } from '../stored/tables';
import { getFormattedDateAndTimeForStatusCheck, getLocalDateTime, soonAt, VisitTime } from '../visit-time';

/** A visit as the badging service wants to know it. Texts are as the user wrote them. */
export interface BadgeRequestForm extends VisitTime, Partial<CheckedRegistration> {
  visitingContact: string;
  visitingContactTitle?: string | null;
  purpose: string;
  /** Their oids. */
  department: string;
  location: string;
}

export interface BadgeRequest {
  formValue: BadgeRequestForm;
  customerOid: string;
  isFrom: 'badge' | 'pin';
  /** The phone is at the facility. */
  isInsideFence: boolean;
}

/** What the user has declared of one statement. */
export interface DeclarationAnswer {
  id: string;
  question: string;
  answer: 'yes' | 'no';
  /** The level that the statement belongs to. */
  hierarchy: string;
}

/** The user's declarations, and the id under which the service waits for them. */
export interface Declarations {
  digitalBadgeDetailId: string;
  answers: readonly DeclarationAnswer[];
}

/** The form of a stored visit. */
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

/** Without declarations the service is asked to send its statements first. */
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

/** A visit whose time has come is sent as one that is just about to be. */
function visitTime(visit: VisitTime): string {
  const planned = getFormattedDateAndTimeForStatusCheck(visit);
  return planned > deviceStamp(getLocalDateTime(visit.timezone)) ? planned : deviceStamp(soonAt(visit.timezone));
}

/** Declarations as analytics hears of them. */
export function declarationParameters({ answers, digitalBadgeDetailId }: Partial<Declarations> = {}): object {
  const parameters = answers?.map(({ id, answer, hierarchy }, index) => [`answer_${index}`, { id, answer, hierarchy }]);
  return { digitalBadgeDetailId, ...(Object.fromEntries(parameters ?? []) as object) };
}
