import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { PageAnswer, PageStart } from '../kit/paged-list/paged-list';
import { AppointmentCalls, pageQuery } from './appointment-calls';
import { StoredAppointment } from './appointment-records';
import { Criteria } from './searched-list';

const services = ServiceCatalogue.APPOINTMENT_SERVICES_CONFIG;

/** An appointment that a representative asks for. */
export interface AppointmentRequestRecord {
  id: string;
  oid: string;
  customerOid: string;
  /** Identifies the request in a decision. */
  requestOid: string;
  requestStatus: string;
  subject: string;
  description: string;
  /** How often the appointment repeats, in words. */
  freq: string;
  isReccurAppointment: boolean | string;
  requesterName: string;
  /** The representative's company. */
  legalName: string;
  vendorRepOid: string;
  /** Empty if hospital staff may not open the representative's details. */
  repDetailURL: string;
  requestedStaff: string;
  departmentName: string;
  departmentForDisplay: string;
  locationForDisplay: string;
  /** "2024-03-05 14:07:00" */
  apptStartTime: string;
  apptEndTime: string;
  timeZoneAbbreviation: string;
  /** The editor starts with this time and `toBeExpiredDate`. */
  startTime: string;
  toBeExpiredDate: string;
  contactPhone: string;
  blockedStatus: boolean;
  inProgress: boolean;
  /** Why the request could not become an appointment. */
  errorMessage?: string | null;
}

/** The appointments that representatives ask hospital staff for. If a request fails, the user has been told. */
@Service()
export class AppointmentRequests {
  private readonly calls = inject(AppointmentCalls);
  private readonly profiles = inject(LoginProfileService);

  /** Resolves with "Ok" if the user may see the requests, and with undefined if the server doesn't answer. */
  async getPermissionStatus(): Promise<string | undefined> {
    const request = { userOid: this.profiles.getLoginUserProfile().oid, actorTypeCode: 'BUYR' };
    const entry = services.GET_APPOINTMENT_REQUEST_PERMISSION_SUMMARY;
    return (await this.calls.answerTo<{ Status: string }>(entry, request))?.Status;
  }

  /** Loads one page of requests, those that start first at the top. */
  getRequests(criteria: Criteria, { startIndex }: PageStart): Promise<PageAnswer<AppointmentRequestRecord>> {
    const { customerOid } = this.profiles.getLoginUserProfile();
    const order = { sort: 'apptStartTime', dir: 'asc', searchType: 'Filter' };
    const query = { ...criteria, ...pageQuery(startIndex), ...order, customerOid };
    return this.calls.page(services.GET_ALL_APPOINTMENT_REQUESTS, query, 'ApptRequestList');
  }

  /** `message` is the reason for a decline, which the representative reads. */
  async decide(apptReqOids: string, apptStatus: 'ACPT' | 'DCLN', message?: string): Promise<boolean> {
    return !!(await this.manage({ apptReqOids, apptStatus, message }));
  }

  /** Loads the appointment that a request would become. */
  async getAppointmentRequestDetails(apptReqOids: string): Promise<StoredAppointment | undefined> {
    return this.calls.whole(await this.manage({ apptReqOids, apptStatus: 'EDIT' }));
  }

  private manage(decision: object): Promise<Partial<StoredAppointment> | undefined> {
    const managedBy = this.profiles.getLoginUserProfile().buyerOid;
    return this.calls.answerTo(services.MANAGE_APPOINTMENT_REQUEST, { ...decision, managedBy });
  }
}
