import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { PageAnswer, PageStart } from '../kit/paged-list/paged-list';
import { AppointmentCalls, pageQuery } from './appointment-calls';
import { complete, StoredAppointment } from './appointment-records';
import { Criteria } from './searched-list';

const services = ServiceCatalogue.APPOINTMENT_SERVICES_CONFIG;

/** An appointment that a representative asks for. */
export interface AppointmentRequestRecord {
  id: string;
  oid: string;
  customerOid: string;
  /** What a decision names it by. */
  requestOid: string;
  requestStatus: string;
  subject: string;
  description: string;
  /** How often, in words. */
  freq: string;
  isReccurAppointment: boolean | string;
  requesterName: string;
  /** Their company. */
  legalName: string;
  vendorRepOid: string;
  /** Empty when the hospital's staff may see no more of them. */
  repDetailURL: string;
  requestedStaff: string;
  departmentName: string;
  departmentForDisplay: string;
  locationForDisplay: string;
  /** "2024-03-05 14:07:00" */
  apptStartTime: string;
  apptEndTime: string;
  timeZoneAbbreviation: string;
  /** What the editor begins with. */
  startTime: string;
  toBeExpiredDate: string;
  contactPhone: string;
  blockedStatus: boolean;
  inProgress: boolean;
  /** Why no appointment could be made of it. */
  errorMessage?: string | null;
}

/** What representatives ask the hospital's staff for. Of a failure, the user has been told. */
@Service()
export class AppointmentRequests {
  private readonly calls = inject(AppointmentCalls);
  private readonly profiles = inject(LoginProfileService);

  /** "Ok" when the user may see them; nothing when there is no answer. */
  async getPermissionStatus(): Promise<string | undefined> {
    const request = { userOid: this.profiles.getLoginUserProfile().oid, actorTypeCode: 'BUYR' };
    const entry = services.GET_APPOINTMENT_REQUEST_PERMISSION_SUMMARY;
    return (await this.calls.answerTo<{ Status: string }>(entry, request))?.Status;
  }

  /** One page of them, the first to start first. */
  getRequests(criteria: Criteria, { startIndex }: PageStart): Promise<PageAnswer<AppointmentRequestRecord>> {
    const { customerOid } = this.profiles.getLoginUserProfile();
    const order = { sort: 'apptStartTime', dir: 'asc', searchType: 'Filter' };
    const query = { ...criteria, ...pageQuery(startIndex), ...order, customerOid };
    return this.calls.page(services.GET_ALL_APPOINTMENT_REQUESTS, query, 'ApptRequestList');
  }

  /** A decline has a reason, which the representative reads. */
  async decide(apptReqOids: string, apptStatus: 'ACPT' | 'DCLN', message?: string): Promise<boolean> {
    return !!(await this.manage({ apptReqOids, apptStatus, message }));
  }

  /** The appointment that a request would become. */
  async getAppointmentRequestDetails(apptReqOids: string): Promise<StoredAppointment | undefined> {
    return complete(await this.manage({ apptReqOids, apptStatus: 'EDIT' }));
  }

  private manage(decision: object): Promise<Partial<StoredAppointment> | undefined> {
    const managedBy = this.profiles.getLoginUserProfile().buyerOid;
    return this.calls.answerTo(services.MANAGE_APPOINTMENT_REQUEST, { ...decision, managedBy });
  }
}
