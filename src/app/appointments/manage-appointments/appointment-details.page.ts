/*
 * Shows a single request as a list of names and values. The opener passes the request as an input,
 * the pairs are computed from it, and FactsComponent displays them without the empty ones.
 */
import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { AppointmentRequestRecord } from '../appointment-requests';
import { dayAndTime } from '../appointment-time';
import { FactsComponent } from '../facts/facts.component';

/** A modal with the details of a representative's request. */
@Component({
  selector: 'app-appointment-details',
  imports: [FactsComponent, IonContent, ModalToolbarComponent],
  template: `
    <app-modal-toolbar title="Request Details" />
    <ion-content><app-facts class="group" [facts]="facts()" /></ion-content>
  `,
})
export class AppointmentDetailsPage {
  readonly appointmentDetails = input.required<AppointmentRequestRecord>();

  /**
   * The order here is the order on the screen. Names must be unique, because FactsComponent tracks
   * its rows by them. The constant assertion keeps each entry a pair, as that component's input
   * requires.
   */
  protected readonly facts = computed(() => {
    const request = this.appointmentDetails();
    return [
      ['Requester', request.requesterName],
      ['Department', request.departmentName],
      ['Requested Staff', request.requestedStaff],
      ['Recurrence', request.freq],
      ['Start Time', dayAndTime(request.apptStartTime)],
      ['End Time', dayAndTime(request.apptEndTime)],
      ['Subject', request.subject],
      ['Description', request.description],
      ['Contact Phone', request.contactPhone],
    ] as const;
  });
}
