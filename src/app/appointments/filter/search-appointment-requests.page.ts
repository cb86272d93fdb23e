/*
 * Sets up the shared filter page for the list of representatives' requests: which conditions it
 * offers, and under which name and address it exchanges them with that list. All behaviour comes
 * from FilterPage.
 */
import { Component } from '@angular/core';
import { requestStatuses } from '../manage-appointments/request-rules';
import { FilterField } from './filter-fields';
import { FilterPage, filterParts } from './filter-page';

/** The filter page for representatives' requests. */
@Component({ selector: 'app-search-appointment-requests', imports: [filterParts], templateUrl: './filter-page.html' })
export class SearchAppointmentRequestsPage extends FilterPage {
  protected readonly title = 'Filter Manage Requests';
  /**
   * Must equal the key that ManageAppointmentsPage reads and writes; otherwise, neither page would
   * find the criteria of the other.
   */
  protected readonly record = 'searchAppointmentRequests';
  protected readonly list = '/provider-menu/manage-appointments/1';

  /**
   * Needs a field for each of the four kinds of day, since objectionTo looks them all up and would
   * throw if one were absent.
   */
  protected readonly fields: readonly FilterField[] = [
    { name: 'subject', label: this.label('subject') },
    { name: 'requestStatus', label: 'Status', options: requestStatuses },
    { name: 'apptStartTime', label: 'Start Date / Time', day: 'start' },
    { name: 'apptEndTime', label: 'End Date / Time', day: 'end' },
    { name: 'freq', label: 'Recurrence' },
    { name: 'requesterName', label: 'Requester' },
    { name: 'legalName', label: this.label('company') },
    { name: 'submittedFrom', label: 'Submitted From Date', day: 'createdFrom' },
    { name: 'submittedTo', label: this.label('createdToDate'), day: 'createdTo' },
    { name: 'departmentName', label: this.label('department') },
    { name: 'locationName', label: this.label('location') },
    { name: 'requestedStaff', label: 'Requested Staff' },
  ];
}
