/*
 * Shows the status, reason and instructions of one background check, and leads on to its CBC
 * report. Everything the template shows is derived from the input in one computed view, so a new
 * document refreshes all of it together. Opening the report ends the modal first.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { CbcProvider } from '../../documents/background-checks/cbc-provider';
import { withLineBreaks } from '../../documents/document-details';
import { RepRequirement } from '../../documents/rep-requirement';
import { TextSectionComponent } from '../../documents/server-text/text-section.component';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';

/**
 * Only raises letters, so the caller lowers the text first: "MEETS REQUIREMENT" becomes "meets
 * requirement", then "Meets Requirement".
 */
const capitalised = (text: string) => text.replace(/(^|\s)\S/g, (letter) => letter.toUpperCase());

/** A modal in which hospital staff see the status of a representative's background check. */
@Component({
  selector: 'app-nsor-rep-details-modal',
  imports: [IonButton, IonContent, L10nPipe, ModalToolbarComponent, TextSectionComponent],
  templateUrl: './nsor-rep-details-modal.page.html',
  styleUrl: '../../documents/info.scss',
})
export class NsorRepDetailsModalPage {
  private readonly dialog = inject(IonModalToken);
  private readonly checks = inject(CbcProvider);

  readonly selectedDocument = input.required<RepRequirement>();

  /**
   * The two statuses depend on different fields, so a record can have both. Undefined means that
   * the check is of another kind and gets no line, while '' is a status that the server left out.
   * `hasReport` compares the status as it was sent, before its first letter is raised.
   */
  protected readonly view = computed(() => {
    const check = this.selectedDocument();
    const { credDefname, docWhat, typeCode, why, docWhy, how, docHow } = check;
    // The server may send null for both.
    const [docStatus, cbcStatus] = [check.docStatus ?? '', check.cbcStatus ?? ''];
    const isCbc = typeCode === 'CBC';
    return {
      title: credDefname || docWhat || '',
      nsorStatus: check.backgroundCheckType === 'NSOR' ? capitalised(docStatus.toLowerCase()) : undefined,
      cbcStatus: isCbc ? cbcStatus.charAt(0).toUpperCase() + cbcStatus.slice(1) : undefined,
      why: withLineBreaks(why || docWhy),
      how: withLineBreaks(how || docHow),
      hasReport: isCbc && cbcStatus !== 'incomplete',
    };
  });

  constructor() {
    closeOnMove();
    inject(AnalyticsService).trackPageView('Provider/NSOR Details Modal');
  }

  protected async checkCbcReport(): Promise<void> {
    // The report opens only after the modal is gone. If the dismissal fails, it doesn't open at
    // all.
    await this.dialog.dismiss();
    this.checks.openReport(this.selectedDocument());
  }
}
