/*
 * Turns a selection of appointment requests into one call to the server, after the user has
 * agreed. Accepting asks for a confirmation, or shows a notice instead if a request is overdue;
 * declining asks for a reason. Each path ends early with false when the answer is missing, and
 * otherwise passes on the result of `decide`.
 */
import { inject, Service } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { Questions } from '../../core/ui/overlays/questions';
import { AppointmentRequestRecord, AppointmentRequests } from '../appointment-requests';
import { isReady, troubleWith } from './request-rules';

type Selected = readonly AppointmentRequestRecord[];

/** Accepts or declines all selected requests at once. Resolves with false if the user cancels or the server refuses. */
@Service()
export class RequestDecisions {
  private readonly requests = inject(AppointmentRequests);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  async accept(selected: Selected): Promise<boolean> {
    // One overdue request is enough to replace the confirmation with the notice for the entire
    // selection.
    const isOverdue = selected.some((request) => troubleWith(request) === 'overdue');
    const isWanted = await (isOverdue ? this.tellOfOverdue(selected) : this.confirm());
    // The ids of overdue requests are sent too: with REQ2 overdue and REQ1 ready, the text is
    // "REQ2,REQ1".
    return !!isWanted && this.requests.decide(oidsOf(selected), 'ACPT');
  }

  async decline(selected: Selected): Promise<boolean> {
    const reason = await this.questions.askForReason({
      header: 'Decline And Notify?',
      message:
        'You have selected to decline this appointment request. If you select Ok, the appointment request will be declined and the requester will be notified. We recommend providing a reason below that will be included in the notification.',
      accept: this.texts.getValue('common.ok'),
      objection: (reason) => (reason ? '' : 'Message is Required'),
    });
    // An undefined or empty reason stops here, before anything is sent.
    return !!reason && this.requests.decide(oidsOf(selected), 'DCLN', reason);
  }

  private confirm(): Promise<boolean | undefined> {
    const header = this.texts.getValue('documents.label.confirmation');
    const message = this.texts.getValue('appointments.errorMessage.acceptConfirmation');
    return this.questions.ask({ header, message }, { 'common.cancel': false, 'common.confirm': true });
  }

  /** The server skips overdue requests, so it is worth asking only if another one is ready. */
  private async tellOfOverdue(selected: Selected): Promise<boolean> {
    // The wording depends on how many requests are selected, not on how many are overdue.
    const which = selected.length > 1 ? 'moreAppointmentStartedWithPending' : 'selectedAppointmentStartedWithPending';
    const isRead = await this.questions.tell(this.texts.getValue(`appointments.errorMessage.${which}`));
    return isRead && selected.some(isReady);
  }
}

/**
 * Without an argument, `join` puts a comma between the ids, which gives "REQ1,REQ3".
 */
const oidsOf = (selected: Selected) => selected.map(({ requestOid }) => requestOid).join();
