/*
 * Lists either the representatives of one appointment or plain company names, depending on which
 * input the opener fills. Removing a representative asks for the scope if the appointment is in a
 * series, loads the stored appointment, and saves it again without that person. The outcome goes
 * back to the opener through the `isOutdated` signal, which has to be set before the modal is
 * dismissed, because the opener reads it as soon as the modal is gone.
 */
import { Component, computed, inject, input, WritableSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CallEnd } from '../../core/http/http.service';
import { singly } from '../../core/time/turns';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { closeRow, SwipedRowsComponent } from '../../kit/swiped-rows/swiped-rows.component';
import { EditScope, withoutRep } from '../appointment-records';
import { AppointmentRepDetail, AppointmentSummary, complianceOf, isOpenable, isSeries } from '../appointment-summary';
import { Appointments } from '../appointments';
import { RepLookup } from '../rep-lookup';
import { SeriesQuestion } from '../series-question';

/**
 * A modal that lists the representatives invited to an appointment, and whether each would be let in, or else their
 * companies. It closes when the user has removed a representative.
 */
@Component({
  selector: 'app-appointment-rep-modal',
  imports: [IonContent, IonItem, IonLabel, IonList, ModalToolbarComponent, SwipedRowsComponent],
  templateUrl: './appointment-rep.modal.html',
  styleUrl: './appointment-rep.modal.scss',
})
export class AppointmentRepModal {
  private readonly appointments = inject(Appointments);
  private readonly lookup = inject(RepLookup);
  private readonly series = inject(SeriesQuestion);
  private readonly ui = inject(UiHelperService);
  private readonly dialog = inject(IonModalToken);

  /**
   * Undefined if the modal was opened for company names; `reps` is then empty.
   */
  readonly appointmentDetails = input<AppointmentSummary>();
  /** Set to true when the appointment has changed, or may have changed because an answer was lost. */
  readonly isOutdated = input<WritableSignal<boolean>>();
  readonly companyInfo = input<readonly string[]>([]);

  protected readonly reps = computed(() => this.appointmentDetails()?.repDetails ?? []);

  protected readonly complianceOf = complianceOf;
  protected readonly isOpenable = isOpenable;
  private readonly once = singly();

  protected presentRepDetailsModal(rep: AppointmentRepDetail): void {
    // The same condition is offered to the template, but it is checked again here, so that a tap
    // on a row that can't be opened does nothing.
    if (isOpenable(rep)) void this.once(() => this.lookup.open(rep.vendorRepOid));
  }

  /**
   * Ends in one of three ways: an answered save closes the modal, a lost one leaves it open but
   * marks the list as outdated, and anything else changes nothing.
   */
  protected async remove({ vendorRepOid }: AppointmentRepDetail, row: HTMLElement): Promise<void> {
    closeRow(row);
    // Can't be undefined here: the row belongs to a representative, and those come from
    // `appointmentDetails`.
    const appointment = this.appointmentDetails()!;
    // A missing flag counts as not editable, and the user is told why instead of being asked for a
    // scope.
    if (appointment.isEditable !== true) {
      const message = 'Modifications cannot be made within 2 hours of the appointment time.';
      this.ui.showToast({ message, position: 'top', color: 'dark', buttons: [{ text: 'Close', role: 'cancel' }] });
      return;
    }
    const end = await this.once(() => this.saveWithout(vendorRepOid, appointment));
    // After a lost answer the server may or may not have saved the change, so the opener has to
    // load its rows again in both cases.
    if (end === 'answered' || end === 'lost') this.isOutdated()?.set(true);
    if (end === 'answered') await this.dialog.dismiss();
  }

  /**
   * Returns undefined if the user chose no scope or the appointment couldn't be loaded; nothing
   * has been saved then.
   */
  private async saveWithout(repOid: string, appointment: AppointmentSummary): Promise<CallEnd | undefined> {
    const { oid, parentOid, recurring, startTime, endTime } = appointment;
    const actionType: EditScope | undefined = isSeries(appointment)
      ? await this.series.ask('edit', { backdropDismiss: true })
      : 'oneTime';
    if (!actionType) return undefined;
    // Saving sends the whole appointment, not just the difference, so the other invitees and the
    // rule of the series have to be fetched first.
    const stored = await this.appointments.getAppointmentDetails(oid, recurring, parentOid);
    if (!stored) return undefined;
    // A single appointment is saved under its own oid, but a series under that of its parent, even
    // for 'thisInstance'. The times are those of the row, and tell the server which occurrence is
    // meant.
    const occurrence = { oid: actionType === 'oneTime' ? oid : parentOid, startTime, endTime, actionType };
    return this.appointments.saveAppointment(withoutRep(stored, repOid, occurrence));
  }
}
