/*
 * Shows hospital staff one requirement of a representative and passes their taps on to
 * RepDocumentActions. On entering, the page keeps what the previous page handed over in the
 * arrival signal and then loads the details into reply, so the arrival has to be set before the
 * load. The computed view joins arrival, reply and the selected dose into what the template needs,
 * and stays undefined until the first two are there. Taps and the back key go through one shared
 * wrapper.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { eye } from 'ionicons/icons';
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
import { onBackKey } from '../../kit/on-back-key';
import { documentTitle, storedSeries, whyAndHow, withLineBreaks } from '../document-details';
import { RoundActionsComponent, RoundButton } from '../round-actions/round-actions.component';
import { TextSectionComponent } from '../server-text/text-section.component';
import { DocListStatusIconComponent } from '../status/doc-list-status-icon.component';
import { StoredDoseComponent } from '../stored-dose/stored-dose.component';
import { RepDocumentActions } from './rep-document-actions';
import { RepRequirementArrival, RepRequirementRequests } from './rep-requirement-requests';
import { staffActions } from './staff-actions';
import { hasNote, storedDoses, storedUploads } from './staff-view';

/** A representative's requirement as hospital staff see it. They can hand in the hospital's own documents. */
@Component({
  selector: 'app-document-rep-requirement-details',
  imports: [
    BackToolbarComponent,
    DocListStatusIconComponent,
    IonButton,
    IonContent,
    IonIcon,
    L10nPipe,
    NotLoadedComponent,
    RoundActionsComponent,
    StoredDoseComponent,
    TextSectionComponent,
  ],
  templateUrl: './document-rep-requirement-details.component.html',
  styleUrls: ['../info.scss', './document-rep-requirement-details.component.scss'],
})
export class DocumentRepRequirementDetailsComponent {
  private readonly requests = inject(RepRequirementRequests);
  private readonly documentActions = inject(RepDocumentActions);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);

  private readonly arrival = signal<RepRequirementArrival | undefined>(undefined);
  /**
   * The function reads the arrival when it runs, not when it is created. The non-null assertion
   * holds because enter() sets the arrival before it loads.
   */
  protected readonly reply = new LastAnswer(() => this.requests.load(this.arrival()!), 'outdated');
  /** The index of the selected dose. */
  protected readonly dose = linkedSignal({
    source: this.reply.value,
    // A new answer clears the selection. An index chosen in the old series could otherwise point
    // to another dose in the new one.
    computation: (): number | undefined => undefined,
  });

  /**
   * Reading dose() here makes a newly selected dose recompute the round button's actions. The two
   * spreads come last, so their fields would win over fields of the same name above them.
   */
  protected readonly view = computed(() => {
    const [arrival, reply] = [this.arrival(), this.reply.value()];
    if (!arrival || !reply) return undefined;
    const { selectedDocument: requirement } = arrival;
    const details = reply.DocumentMetaDataSummary;
    const { docNote, docUpdatedDate, docExpirationDate, docUploadRequired } = details;
    // If uploads are listed, the dates of the document as a whole stay empty.
    const uploads = storedUploads(requirement, details);
    // The note is escaped before its line breaks are added, so that escaping can't alter what
    // withLineBreaks puts in.
    return {
      details,
      title: documentTitle(details),
      submitted: uploads.length ? '' : usDate(writtenDay(docUpdatedDate)),
      expires: uploads.length ? '' : usDate(writtenDay(docExpirationDate)),
      isReportedByOthers: requirement.templateType === 'CBC' && docUploadRequired === false,
      uploads,
      series: storedSeries(reply),
      doses: storedDoses(reply),
      note: hasNote(requirement, details) ? withLineBreaks(escapeHtml(docNote ?? '')) : '',
      ...whyAndHow(details),
      ...staffActions(requirement, reply, this.dose()),
    };
  });

  /**
   * One wrapper serves the actions, the uploads and the way back. Separate ones would not know of
   * each other's running work.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ eye });
    onBackKey(() => this.backToRepDetails());
    whenEntered(() => this.enter());
  }

  /**
   * A tap does nothing until the answer is there, since each action needs both the arrival and the
   * reply.
   */
  protected carryOut(action: RoundButton): void {
    const [arrival, reply] = [this.arrival(), this.reply.value()];
    if (arrival && reply) void this.once(() => this.documentActions.carryOut(action, arrival, reply, this.dose()));
  }

  /**
   * The key of the tapped upload takes precedence over that of the selected dose or of the
   * document.
   */
  protected openUpload(key: string): void {
    const [arrival, reply] = [this.arrival(), this.reply.value()];
    if (arrival && reply) void this.once(() => this.documentActions.openFile(arrival, reply, { key }));
  }

  /**
   * Without an arrival the empty object makes goBack open its default page, the search for
   * representatives.
   */
  protected backToRepDetails(): void {
    void this.once(() => this.documentActions.goBack(this.arrival() ?? {}));
  }

  /**
   * Entering again without a new requirement keeps the current one and loads it afresh.
   */
  private enter(): void {
    this.events.publish('user:dependantAppOpened', false);
    const handed = this.arrivals.take<RepRequirementArrival>();
    // A new requirement drops the earlier reply, so that the details of one requirement never
    // appear with the arrival of another.
    if (handed?.selectedDocument) {
      this.arrival.set(handed as RepRequirementArrival);
      this.reply.drop();
    }
    if (this.arrival()) void this.reply.load();
    else this.backToRepDetails();
  }
}
