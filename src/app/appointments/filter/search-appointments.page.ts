/*
 * Sets up the shared filter page for the list of appointments by supplying its conditions, its
 * record name and the address to return to. All behaviour comes from FilterPage.
 */
import { Component } from '@angular/core';
import { FilterField } from './filter-fields';
import { FilterPage, filterParts } from './filter-page';

/** The filter page for appointments. */
@Component({ selector: 'app-search-appointments', imports: [filterParts], templateUrl: './filter-page.html' })
export class SearchAppointmentsPage extends FilterPage {
  /**
   * The label can be looked up this early because the base class has already injected its texts.
   */
  protected readonly title = this.label('filterAppointments');
  protected readonly record = 'searchAppointment';
  protected readonly list = '/provider-menu/appointments/1';

  /**
   * The choice between one's own and all appointments uses the texts "false" and "true", because
   * filter values are texts. Each of the four kinds of day must occur, or objectionTo would throw.
   */
  protected readonly fields: readonly FilterField[] = [
    {
      name: 'isAllAppointment',
      label: this.label('appointmentType'),
      options: [
        { value: 'false', text: this.label('myAppointments') },
        { value: 'true', text: this.label('allAppointments') },
      ],
    },
    { name: 'legalName', label: this.label('company') },
    { name: 'user', label: this.label('user') },
    { name: 'email', label: this.label('email') },
    { name: 'staff', label: this.label('staff') },
    { name: 'department', label: this.label('department') },
    { name: 'location', label: this.label('location') },
    { name: 'subject', label: this.label('subject') },
    { name: 'startDate', label: this.label('startDate'), day: 'start' },
    { name: 'endDate', label: this.label('endDate'), day: 'end' },
    { name: 'createdOnFrom', label: this.label('createdFromDate'), day: 'createdFrom' },
    { name: 'createdOnTo', label: this.label('createdToDate'), day: 'createdTo' },
  ];
}
