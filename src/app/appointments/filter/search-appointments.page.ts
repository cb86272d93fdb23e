import { Component, inject, signal } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { Criteria } from '../searched-list';
import { FilterField } from './filter-fields';
import { FilterFormComponent } from './filter-form.component';

interface FilterArrival {
  searchAppointment: Criteria;
  returnUrl: string;
}

/** Where hospital staff say which appointments they want to see. */
@Component({
  selector: 'app-search-appointments',
  imports: [FilterFormComponent, L10nPipe],
  template: `
    <app-filter-form
      [title]="'appointments.label.filterAppointments' | l10n"
      [fields]="fields"
      [criteria]="arrival().searchAppointment ?? {}"
      (search)="leave({ searchAppointment: $event })"
      (back)="leave({ isRefresh: true })"
    />
  `,
})
export class SearchAppointmentsPage {
  private readonly arrivals = inject(Arrivals);
  private readonly texts = inject(LocalizationService);

  protected readonly arrival = signal<Partial<FilterArrival>>({});

  protected readonly fields: readonly FilterField[] = [
    {
      name: 'isAllAppointment',
      label: this.text('appointmentType'),
      options: [
        { value: 'false', text: this.text('myAppointments') },
        { value: 'true', text: this.text('allAppointments') },
      ],
    },
    { name: 'legalName', label: this.text('company') },
    ...['user', 'email', 'staff', 'department', 'location', 'subject'].map((name) => ({
      name,
      label: this.text(name),
    })),
    { name: 'startDate', label: this.text('startDate'), day: 'start' },
    { name: 'endDate', label: this.text('endDate'), day: 'end' },
    { name: 'createdOnFrom', label: this.text('createdFromDate'), day: 'createdFrom' },
    { name: 'createdOnTo', label: this.text('createdToDate'), day: 'createdTo' },
  ];

  constructor() {
    whenEntered(() => this.arrival.set(this.arrivals.take<FilterArrival>() ?? {}));
  }

  protected leave(records: object): void {
    void this.arrivals.open(this.arrival().returnUrl ?? '/provider-menu/appointments/1', records, 'back');
  }

  private text(name: string): string {
    return this.texts.getValue(`appointments.label.${name}`);
  }
}
