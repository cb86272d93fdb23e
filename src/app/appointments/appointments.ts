import { inject, Service } from '@angular/core';
import { isSet } from '../badging/stored/tables';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { CallEnd } from '../core/http/http.service';
import { usDate } from '../core/time/date-formats';
import { PageAnswer, PageStart } from '../kit/paged-list/paged-list';
import { AppointmentCalls, pageQuery } from './appointment-calls';
import { EditScope, SaveAppointmentPayload, StoredAppointment } from './appointment-records';
import { AppointmentSummary, isSeries } from './appointment-summary';
import { Criteria } from './searched-list';

const services = ServiceCatalogue.APPOINTMENT_SERVICES_CONFIG;

/** Selects the user's own appointments from one day to another, such as "2025-01-15". */
export const ownAppointments = (startDay: string, endDay = startDay): Criteria => ({
  startDate: usDate(startDay),
  endDate: usDate(endDay),
  isAllAppointment: 'false',
});

/** The appointments of hospital staff, as stored on the server. If a request fails, the user has been told. */
@Service()
export class Appointments {
  private readonly calls = inject(AppointmentCalls);

  /** Loads one page of appointments, those that start last at the top. */
  getReport(criteria: Criteria, { startIndex }: PageStart): Promise<PageAnswer<AppointmentSummary>> {
    const query = { ...criteria, ...pageQuery(startIndex), sort: 'startTime', dir: 'desc' };
    return this.calls.page(services.GET_APPOINTMENT_REPORT, query, 'AppointmentSummaryList');
  }

  async getAppointmentDetails(
    appointmentOid: string,
    isRecurring: boolean | string = false,
    parentOid?: string,
  ): Promise<StoredAppointment | undefined> {
    const request = { appointmentOid, isRecurring, ...(isSet(isRecurring) && { parentOid }) };
    return this.calls.whole(await this.calls.answerTo(services.GET_APPOINTMENT_DETAILS, request));
  }

  /** 'lost' means that the appointment may have been saved. */
  saveAppointment(payload: SaveAppointmentPayload): Promise<CallEnd> {
    return this.calls.change(services.SAVE_APPOINTMENT, payload);
  }

  /** For a series, deletes one occurrence, or that and all later ones. */
  async deleteAppointment(appointment: AppointmentSummary, actionType: EditScope): Promise<boolean> {
    const { oid, parentOid, startTime, endTime } = appointment;
    const request = isSeries(appointment)
      ? {
          appointmentOid: parentOid,
          isRecurring: 'TRUE',
          instanceAppointmentStartTime: startTime,
          instanceAppointmentEndTime: endTime,
          actionType,
        }
      : { appointmentOid: oid, isRecurring: 'FALSE' };
    return !!(await this.calls.answerTo(services.DELETE_APPOINTMENT, request));
  }
}
