import { UserProfile } from '../../core/profile/user-profile';

/** The visit for which the service checks whether the representative is registered. */
export interface RtcPrevalidationRequest {
  origin: 'MOBILE_PLAN_A_VISIT' | 'MOBILE_BADGING';
  userOid: string | undefined;
  emailId: string | undefined;
  locationOid: string;
  departmentOid: string;
  /** Like "2024/03/05 14:07:00". */
  proposedTime: string;
  timeZone?: string;
  /** The location and department of the appointment that the visit was planned from. */
  appointmentLocationOid?: string;
  appointmentLocationName?: string;
  appointmentDepartmentOid?: string;
  appointmentDepartmentName?: string;
}

export interface RtcPrevalidationResponse {
  /** False if the health system requires no registration by location and department. */
  rtcEnabled?: boolean;
  registeredLocation?: boolean;
  registeredDepartment?: boolean;
  onsiteRep?: boolean;
  /** The oid of the representative's record at the health system. */
  repOid: string;
  /** The service's own messages for on-site representatives. */
  messages?: { preValidation?: string; rtcEvents?: Partial<Record<RtcStep, string>> };
  'correlation-id'?: string;
}

/** The result of the check, which the request for a PIN or badge includes. */
export interface CheckedRegistration {
  /** Whether the registration was updated. */
  rtcTriggered: boolean;
  /** The check's id; may be empty. */
  rtcCorrelationId: string;
  /** When the user began to wait, in epoch milliseconds. Only set if the registration was updated. */
  startedAt?: number;
}

/** The steps of the server's update of a registration, in order. */
export const rtcSteps = ['updateRiskProfile', 'updateDocuments', 'calcAlert'] as const;
export type RtcStep = (typeof rtcSteps)[number];

/** The status of the server's update of a registration. */
export interface RtcJobStatus {
  id: string;
  status: 'CREATED' | 'IN_PROGRESS' | 'SUCCESS' | 'PARTIAL_SUCCESS' | 'ERROR';
  /** One for each step. */
  tasks?: { taskName: string; status: string; processTime?: string | number }[] | null;
}

type Profile = Partial<UserProfile>;

export function needsUpdate(registration: RtcPrevalidationResponse, profile: Profile): boolean {
  const { rtcEnabled, registeredLocation, registeredDepartment } = registration;
  const isComplete = registeredLocation && registeredDepartment && !lacksOnsite(registration, profile);
  return rtcEnabled !== false && !isComplete;
}

/** Returns the request that registers the representative for what is missing. */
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

/** Returns "location", "department", "location and department", or '' if neither is missing. */
export function mismatch({ registeredLocation, registeredDepartment }: RtcPrevalidationResponse): string {
  return [!registeredLocation && 'location', !registeredDepartment && 'department'].filter(Boolean).join(' and ');
}

const lacksOnsite = ({ onsiteRep }: RtcPrevalidationResponse, { enableOnsiteRepRTC }: Profile): boolean =>
  enableOnsiteRepRTC === true && onsiteRep !== true;
