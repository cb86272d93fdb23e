import { BadgeRequestForm } from '../../badging/issuing/badge-form';
import { LocationSummary, timezoneOf, VendorSignInSummary } from '../../badging/places/facilities';
import { Fence, radiusInMetres, splitGeoCode } from '../../badging/places/fences';
import { CheckedRegistration, RtcPrevalidationRequest } from '../../badging/registration-check/registration';
import { NewVisit } from '../../badging/stored/stored-visits';
import { isSet, PlannedVisitRecord, shown, stored } from '../../badging/stored/tables';
import { getFormattedDateAndTimeForStatusCheck, TimeThere, visitTimeFields } from '../../badging/visit-time';
import { UserProfile } from '../../core/profile/user-profile';
import { deviceStamp } from '../../core/time/date-formats';
import { RepAccount } from '../../session/registration/rep-account';

/** What the representative enters. */
export interface VisitEntries extends TimeThere {
  visitingContact: string;
  purpose: string;
  /** The id of the department. */
  department: string;
}

export type VisitAccount = Pick<
  RepAccount,
  'customerOid' | 'customerCompanyName' | 'vcOid' | 'vendorRepOid' | 'repRegistration'
>;

/** A visit as entered in the form, and the stored data that filled it in. */
export interface VisitPlan {
  account: VisitAccount;
  location: LocationSummary;
  entries: VisitEntries;
  /** The name of the facility's time zone at the time of the visit. */
  timeZoneArea: string;
  appointment?: Appointment;
  /** The stored visit that was last looked up for the form; null if none was found, undefined without a look-up. */
  lookedUp?: PlannedVisitRecord | null;
  /** The stored visit that the form was opened for. */
  opened?: PlannedVisitRecord;
  /** The id of the stored visit that the form was filled from. The new visit replaces it. */
  prePopulatePlanAVisitId?: number;
}

/** An appointment, with the names of its location and department. */
export interface Appointment extends VendorSignInSummary {
  locationName?: string;
  departmentName?: string;
}

export const placeOfPlan = ({ location }: VisitPlan): Fence => ({
  ...splitGeoCode(location.geoCode),
  radius: radiusInMetres(location.preferredRadius, location.preferredRadiusUnit),
});

/** Whether the form still matches the stored visit that was looked up for it. */
export function isUnchanged({ lookedUp, location, entries }: VisitPlan): boolean {
  return (
    !!lookedUp &&
    shown(lookedUp.locationName) === location.id &&
    lookedUp.departmentOid === entries.department &&
    shown(lookedUp.visitingContact) === entries.visitingContact &&
    shown(lookedUp.purpose) === entries.purpose &&
    lookedUp.dateOfVisit === entries.dateOfVisit &&
    lookedUp.timeOfVisit === entries.timeOfVisit &&
    lookedUp.timezone === timezoneOf(location)
  );
}

/** The request that checks the registration. */
export function prevalidationRequest(plan: VisitPlan, { oid, userId }: Partial<UserProfile>): RtcPrevalidationRequest {
  const { location, entries, appointment } = plan;
  return {
    origin: 'MOBILE_PLAN_A_VISIT',
    userOid: oid,
    emailId: userId,
    locationOid: location.oid,
    departmentOid: entries.department,
    proposedTime: getFormattedDateAndTimeForStatusCheck(entries),
    timeZone: timezoneOf(location),
    appointmentLocationOid: appointment?.locationOid,
    appointmentLocationName: appointment?.locationName,
    appointmentDepartmentOid: appointment?.departmentOid,
    appointmentDepartmentName: appointment?.departmentName,
  };
}

/** The values that a request for a PIN or badge needs from the form. */
export function badgeForm({ entries, location }: VisitPlan, checked: CheckedRegistration): BadgeRequestForm {
  return { ...entries, timezone: timezoneOf(location), location: location.oid, ...checked };
}

/** The database row for a visit that has no PIN or badge yet. */
export function plannedVisit(plan: VisitPlan, userOid: string, now: Date): NewVisit {
  const { account, location, entries, appointment, timeZoneArea } = plan;
  const { customerOid, vcOid, vendorRepOid, repRegistration = '' } = account;
  const stamp = deviceStamp(now);
  const texts = {
    locationName: stored(location.id),
    departmentOid: entries.department,
    visitingContact: stored(entries.visitingContact),
    purpose: stored(entries.purpose),
  };
  return {
    userOid,
    appointmentOid: appointment ? 'true' : '',
    createdOn: stamp,
    updatedOn: stamp,
    customerOid,
    vcOid,
    vendorRepOid,
    repRegistration,
    customerName: stored(account.customerCompanyName),
    locationOid: location.oid,
    ...texts,
    visitingContactTitle: null,
    visitDetails: JSON.stringify(texts),
    ...visitTimeFields(entries),
    timezone: timezoneOf(location),
    timeZoneArea,
    enableDigitalBadge: String(isSet(location.enableDigitalBadging)),
    badgeGeneratedOn: '',
    badgeIssuedAt: null,
    generatedPin: '',
    pinExpired: '',
    generatedBadgeSrcPath: '',
    badgingType: '',
    badgeNumber: '',
    badgeDir: '',
    badgeStatus: 2,
    badgeFailedMessage: '',
    checkpointStatus: 0,
    qrCode: '',
    qrCodeSize: null,
  };
}
