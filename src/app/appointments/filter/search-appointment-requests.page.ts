import { Component, inject, signal } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { requestStatuses } from '../manage-appointments/request-rules';
import { Criteria } from '../searched-list';
import { FilterField } from './filter-fields';
import { FilterFormComponent } from './filter-form.component';

/** Where hospital staff say which requests for appointments they want to see. */
@Component({
  selector: 'app-search-appointment-requests',
  imports: [FilterFormComponent],
  template: `
    <app-filter-form
      title="Filter Manage Requests"
      [fields]="fields"
      [criteria]="criteria()"
      (search)="leave({ searchAppointmentRequests: $event })"
      (back)="leave()"
    />
  `,
})
export class SearchAppointmentRequestsPage {
  private readonly arrivals = inject(Arrivals);
  private readonly texts = inject(LocalizationService);

  protected readonly criteria = signal<Criteria>({});

  protected readonly fields: readonly FilterField[] = [
    { name: 'subject', label: 'Subject' },
    { name: 'requestStatus', label: 'Status', options: requestStatuses },
    { name: 'apptStartTime', label: 'Start Date / Time', day: 'start' },
    { name: 'apptEndTime', label: 'End Date / Time', day: 'end' },
    { name: 'freq', label: 'Recurrence' },
    { name: 'requesterName', label: 'Requester' },
    { name: 'legalName', label: 'Company' },
    { name: 'submittedFrom', label: 'Submitted From Date', day: 'createdFrom' },
    { name: 'submittedTo', label: this.texts.getValue('appointments.label.createdToDate'), day: 'createdTo' },
    { name: 'departmentName', label: this.texts.getValue('appointments.label.department') },
    { name: 'locationName', label: this.texts.getValue('appointments.label.location') },
    { name: 'requestedStaff', label: 'Requested Staff' },
  ];

  constructor() {
    whenEntered(() => {
      this.criteria.set(this.arrivals.take<{ searchAppointmentRequests: Criteria }>()?.searchAppointmentRequests ?? {});
    });
  }

  protected leave(records?: object): void {
    void this.arrivals.open('/provider-menu/manage-appointments/1', records, 'back');
  }
}
