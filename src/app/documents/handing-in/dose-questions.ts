/*
 * Puts up to two questions to the user before a new dose is filed. The first comes up if the
 * chosen type doesn't fit the day, and the second if the next dose has no file yet. Cancelling the
 * first ends the sequence, so the second is never reached. The result has the same sense as
 * `isEntireSeries` in `withNewDose`.
 */
import { inject, Service } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { Questions } from '../../core/ui/overlays/questions';
import { DocumentSeriesType, SerialUploadDocumentDetails } from '../document-details';
import { isNextDoseOpen, isTypeOfItsTime } from './dose-series';

/** Asks the representative what only they know about a new dose. */
@Service()
export class DoseQuestions {
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /** Returns whether the file proves all missing doses, or undefined if the user cancels. */
  async ask(
    series: SerialUploadDocumentDetails,
    type: DocumentSeriesType | undefined,
    day: string,
  ): Promise<boolean | undefined> {
    // Without a type or a day there is nothing to compare, so the question is skipped. "Cancel"
    // gives false here, which must become undefined, since false would mean that the file proves a
    // single dose.
    if (type && day && !isTypeOfItsTime(type, day) && !(await this.askAboutDay())) return undefined;
    return isNextDoseOpen(series) ? this.askExtent() : false;
  }

  private askAboutDay(): Promise<boolean | undefined> {
    const question = {
      header: this.texts.getValue('documents.label.confirmation'),
      message: this.texts.getValue('documents.label.serialUploadDocumentConfirmation'),
      cssClass: 'serial-document-monovalent-confirmation-popup',
    };
    return this.questions.ask(question, { 'common.cancel': false, 'common.continue': true });
  }

  private askExtent(): Promise<boolean | undefined> {
    const question = {
      header: this.texts.getValue('documents.label.confirmation'),
      message: this.texts.getValue('documents.label.copySerialUploadDocument'),
      backdropDismiss: true,
    };
    // False is a real answer here, unlike in `askAboutDay`, so `ask` passes it on as it is.
    return this.questions.ask(question, { 'documents.label.singleDose': false, 'documents.label.entireSeries': true });
  }
}
