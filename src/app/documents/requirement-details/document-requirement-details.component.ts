/*
 * Shows one requirement of a representative and carries out the actions offered for it. Entering
 * the page takes the handed-over arrival, which determines the requirement; the reply is loaded
 * for that requirement, and the view is computed from both. The chosen series and dose are kept
 * beside the reply as a code and an index, and go along with the arrival and the reply when an
 * action is carried out. Without an arrival there is nothing to load, so the page goes back.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trash } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { escapeHtml } from '../../core/localization/escape-html';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { usDate, writtenDay } from '../../core/time/date-formats';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { DocumentSeriesType, documentTitle, storedSeries, whyAndHow, withLineBreaks } from '../document-details';
import { storedDocument, wantsCourse } from '../requirement';
import { RoundActionsComponent } from '../round-actions/round-actions.component';
import { TextSectionComponent } from '../server-text/text-section.component';
import { DocumentActions, RequirementArrival } from './document-actions';
import { DoseSeriesComponent } from './dose-series.component';
import { offeredActions, RoundAction, RowAction } from './offered-actions';
import { OtherProofsComponent } from './other-proofs.component';
import { RenewalNoteComponent } from './renewal-note.component';
import { RequirementRequests } from './requirement-requests';

/** The buttons under the document, with the keys of their texts. */
const rowButtons: Record<RowAction, string> = {
  viewAccounts: 'documents.label.viewAccounts',
  upload: 'documents.label.upload',
  edit: 'documents.label.editDocument',
  renew: 'documents.label.renewalUpload',
  delete: 'documents.label.deleteDocument',
};

/**
 * A representative's requirement: why it exists, the stored document and the possible actions. Under another address,
 * the same page shows the renewal of an expiring document.
 */
@Component({
  selector: 'app-document-requirement-details',
  imports: [
    BackToolbarComponent,
    DoseSeriesComponent,
    IonButton,
    IonContent,
    IonIcon,
    L10nPipe,
    NotLoadedComponent,
    OtherProofsComponent,
    RenewalNoteComponent,
    RoundActionsComponent,
    TextSectionComponent,
  ],
  templateUrl: './document-requirement-details.component.html',
  styleUrls: ['../info.scss', './document-requirement-details.component.scss'],
})
export class DocumentRequirementDetailsComponent {
  private readonly requests = inject(RequirementRequests);
  private readonly documentActions = inject(DocumentActions);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);

  protected readonly arrival = signal<RequirementArrival | undefined>(undefined);
  /**
   * Falls back to an empty object until an arrival is set, so that the values computed from it can
   * read its fields without a check.
   */
  protected readonly requirement = computed(() => this.arrival()?.selectedDocument ?? {});
  protected readonly reply = new LastAnswer(
    () => this.requests.load(this.requirement(), this.arrival()?.isRenewalDocument),
    // The next upload sends the list of stored files back, so an outdated list would lose a file.
    'outdated',
  );
  /** The code of the selected dose series. Every reply has new objects, so the series itself can't be kept. */
  private readonly seriesCode = signal<string | undefined>(undefined);
  /**
   * Finds the series anew in each reply, so a reload gives the current object for the same code.
   * The result is undefined if there is no reply or the reply no longer lists the code.
   */
  protected readonly series = computed(() =>
    this.reply.value()?.DocumentSeriesType.find(({ code }) => code === this.seriesCode()),
  );
  /** The index of the selected dose. */
  protected readonly dose = signal<number | undefined>(undefined);

  protected readonly wantsCourse = computed(() => wantsCourse(this.requirement()));
  /**
   * Stays undefined until there is a reply, and is computed again when the requirement, the reply
   * or the selected dose changes.
   */
  protected readonly view = computed(() => {
    const reply = this.reply.value();
    if (!reply) return undefined;
    const details = reply.DocumentMetaDataSummary;
    const { docNote, docUpdatedDate, docExpirationDate } = details;
    const requirement = this.requirement();
    const isRenewalDocument = !!this.arrival()?.isRenewalDocument;
    // Compares with undefined because the first dose has index 0, which a plain truth check would
    // take for no choice.
    const isDoseChosen = this.dose() !== undefined;
    const offered = offeredActions(requirement, reply, { isRenewalDocument, isDoseChosen });
    // The rejection can be recorded on the requirement or on its stored document, so either one is
    // enough to show the note.
    const isRejected = [requirement, storedDocument(requirement, isRenewalDocument)].some(
      ({ docStatus }) => docStatus === 'Rejected',
    );
    // On the renewal's own page, the renewal is the successor stored with the requirement.
    // Elsewhere it is set only if the row offers 'renew': an expiring single document with a
    // docOid gives its renewalDocSummary, and a document that can be edited gives false. The note
    // is escaped before the line breaks go in, as the other order would escape what withLineBreaks
    // adds.
    return {
      reply,
      details,
      isRenewalDocument,
      renewal: isRenewalDocument
        ? storedDocument(requirement, true)
        : offered.row.includes('renew') && details.renewalDocSummary,
      title: documentTitle(details),
      submitted: usDate(writtenDay(docUpdatedDate)),
      expires: usDate(writtenDay(docExpirationDate)),
      note: isRejected && docNote ? withLineBreaks(escapeHtml(docNote)) : '',
      ...whyAndHow(details),
      ...offered,
    };
  });

  protected readonly rowButtons = rowButtons;

  private readonly once = singly();

  constructor() {
    addIcons({ trash });
    inject(AnalyticsService).trackPageView('Document Requirement Details');
    // The arrival is read on entering and not in the constructor, so a page that is entered again
    // can pick up a new one.
    whenEntered(() => this.enter());
  }

  /**
   * Chooses the series again after each load. A series that the reply marks as stored wins over
   * the user's choice; otherwise the choice stays if its code is still listed. If the load leaves
   * no reply, the selection isn't touched.
   */
  protected async load(): Promise<void> {
    await this.reply.load();
    const reply = this.reply.value();
    if (reply) this.chooseSeries(storedSeries(reply) ?? this.series());
  }

  /**
   * Clears the dose as well, because its index counts within one series and would point to a
   * different dose in another.
   */
  protected chooseSeries(series: DocumentSeriesType | undefined): void {
    this.seriesCode.set(series?.code);
    this.dose.set(undefined);
  }

  /**
   * Uses the selected dose unless the caller names another one, so an action can concern a dose
   * without selecting it. Nothing happens until both the arrival and the reply are there.
   */
  protected carryOut(action: RoundAction | RowAction, dose = this.dose()): void {
    const arrival = this.arrival();
    const reply = this.reply.value();
    const chosen = { series: this.series(), dose };
    if (arrival && reply) void this.once(() => this.documentActions.carryOut(action, arrival, reply, chosen));
  }

  /**
   * Also works without an arrival, which is the case when enter finds nothing to show.
   */
  protected goToBack(): void {
    void this.documentActions.goBack(this.arrival() ?? {});
  }

  private enter(): void {
    this.events.publish('user:dependantAppOpened', false);
    const handed = this.arrivals.take<RequirementArrival>();
    // An entry without a handed document keeps the earlier arrival, so returning to the page shows
    // the same requirement.
    if (handed?.selectedDocument) {
      this.arrival.set(handed as RequirementArrival);
      // The old reply and series code belong to the previous requirement, so both go before the
      // new one is loaded.
      this.reply.drop();
      this.seriesCode.set(undefined);
    }
    // Checks the stored arrival and not the one just handed over. A return to the page therefore
    // reloads the details, and only a page that never got a requirement goes back.
    if (this.arrival()) void this.load();
    else this.goToBack();
  }
}
