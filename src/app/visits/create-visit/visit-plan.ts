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
  /** Its oid. */
  department: string;
}

export type VisitAccount = Pick<
  RepAccount,
  'customerOid' | 'customerCompanyName' | 'vcOid' | 'vendorRepOid' | 'repRegistration'
>;

/** A visit as the form has it, and where its values came from. */
export interface VisitPlan {
  account: VisitAccount;
  location: LocationSummary;
  entries: VisitEntries;
  /** What the facility's time zone is called at that time. */
  timeZoneArea: string;
  appointment?: Appointment;
  /** The stored visit that was looked up for the form last; null when there was none, absent without a look-up. */
  lookedUp?: PlannedVisitRecord | null;
  /** The stored visit that the form was opened for. */
  opened?: PlannedVisitRecord;
  /** The stored visit that the form was filled from, which the new one replaces. */
  prePopulatePlanAVisitId?: number;
}

/** An appointment, with the names that its places have in the account. */
export interface Appointment extends VendorSignInSummary {
  locationName?: string;
  departmentName?: string;
}

export const placeOfPlan = ({ location }: VisitPlan): Fence => ({
  ...splitGeoCode(location.geoCode),
  radius: radiusInMetres(location.preferredRadius, location.preferredRadiusUnit),
});

/** Whether the form says what the visit that was looked up for it says already. */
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

/** The plan for the check of the registration. */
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

/** The plan for the request for a PIN or badge. */
export function badgeForm({ entries, location }: VisitPlan, checked: CheckedRegistration): BadgeRequestForm {
  return { ...entries, timezone: timezoneOf(location), location: location.oid, ...checked };
}

/** The plan as it is stored, without a PIN or badge. */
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
    ...{ customerOid, vcOid, vendorRepOid, repRegistration },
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
