import { UserProfile } from '../../core/profile/user-profile';

/** A visit as the service wants to know it before it says whether the representative is registered for it. */
export interface RtcPrevalidationRequest {
  origin: 'MOBILE_PLAN_A_VISIT' | 'MOBILE_BADGING';
  userOid: string | undefined;
  emailId: string | undefined;
  locationOid: string;
  departmentOid: string;
  /** 2024/03/05 14:07:00 */
  proposedTime: string;
  timeZone?: string;
  /** Of the appointment that the visit was planned from. */
  appointmentLocationOid?: string;
  appointmentLocationName?: string;
  appointmentDepartmentOid?: string;
  appointmentDepartmentName?: string;
}

export interface RtcPrevalidationResponse {
  /** False where the health system wants no registration by location and department. */
  rtcEnabled?: boolean;
  registeredLocation?: boolean;
  registeredDepartment?: boolean;
  onsiteRep?: boolean;
  /** The representative's record at the health system. */
  repOid: string;
  /** The service's own words, for those who register as on-site representatives. */
  messages?: { preValidation?: string; rtcEvents?: Partial<Record<RtcStep, string>> };
  'correlation-id'?: string;
}

/** What the request for a PIN or badge carries of the check before it. */
export interface CheckedRegistration {
  /** The registration was brought up to date on the way. */
  rtcTriggered: boolean;
  /** The check's id; may be empty. */
  rtcCorrelationId: string;
  /** When it began, in epoch milliseconds, if the registration was brought up to date: the user waits since then. */
  startedAt?: number;
}

/** What the server does to a registration, in this order. */
export const rtcSteps = ['updateRiskProfile', 'updateDocuments', 'calcAlert'] as const;
export type RtcStep = (typeof rtcSteps)[number];

/** The server's work on a registration. */
export interface RtcJobStatus {
  id: string;
  status: 'CREATED' | 'IN_PROGRESS' | 'SUCCESS' | 'PARTIAL_SUCCESS' | 'ERROR';
  /** One for each step. */
  tasks?: { taskName: string; status: string; processTime?: string | number }[];
}

type Profile = Partial<UserProfile>;

export function needsUpdate(registration: RtcPrevalidationResponse, profile: Profile): boolean {
  const { rtcEnabled, registeredLocation, registeredDepartment } = registration;
  const isComplete = registeredLocation && registeredDepartment && !lacksOnsite(registration, profile);
  return rtcEnabled !== false && !isComplete;
}

/** What the representative is to be registered with. */
export function changeEvent(
  { origin, userOid, locationOid, departmentOid }: RtcPrevalidationRequest,
  customerOid: string,
  registration: RtcPrevalidationResponse,
  profile: Profile,
): object {
  return {
    origin,
    userOid,
    customerOid,
    locationOid: registration.registeredLocation ? undefined : locationOid,
    departmentOid: registration.registeredDepartment ? undefined : departmentOid,
    onsiteRep: lacksOnsite(registration, profile) || undefined,
  };
}

/** What is missing, as texts and analytics call it; empty when it is neither. */
export function mismatch({ registeredLocation, registeredDepartment }: RtcPrevalidationResponse): string {
  return [!registeredLocation && 'location', !registeredDepartment && 'department'].filter(Boolean).join(' and ');
}

const lacksOnsite = ({ onsiteRep }: RtcPrevalidationResponse, { enableOnsiteRepRTC }: Profile): boolean =>
  enableOnsiteRepRTC === true && onsiteRep !== true;
