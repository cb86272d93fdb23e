/*
 * Loads one of three lists about a representative at a time, next to a record that tells whether
 * they are blocked. Each change of segment or days goes through `show`, which loads the list anew
 * and also reads the record as long as it is unknown. Blocking updates the record locally and then
 * reads it again. Dialogs and the way to a document share one guard, so a second tap does nothing
 * while the first is still being handled.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { addIcons } from 'ionicons';
import { fileTrayOutline, lockClosed, lockOpen, options } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { DayRange, lastDays } from '../../core/time/day-range';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserPolicy } from '../../documents/policies/policies.service';
import { RepRequirement } from '../../documents/rep-requirement';
import { RepDetailsReturn, SelectedRepDetails } from '../../documents/selected-rep-details';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { badgingDate, BadgingHistoryRecord, badgingStatus } from '../badging-events';
import type { BadgingFilter } from '../date-range-filter/badging-history-date-range-filter-modal';
import { ProviderRepRecord } from '../provider-reps';
import { RepCardComponent } from '../rep-card/rep-card.component';
import { ProofListComponent } from './proof-list.component';
import { RepBlocking } from './rep-blocking';
import { RepListName, RepRecords } from './rep-records';

/**
 * Wrapped in functions, so that a dialog's code is imported when it is needed and not along with
 * this page.
 */
const dateRangeFilter: LazyPage = () =>
  import('../date-range-filter/badging-history-date-range-filter-modal').then(
    (m) => m.BadgingHistoryDateRangeFilterModal,
  );
const badgingDetails: LazyPage = () =>
  import('../badging-history-details/badging-history-details.page').then((m) => m.BadgingHistoryDetailsPage);
const checkDetails: LazyPage = () =>
  import('../nsor-rep-details/nsor-rep-details-modal.page').then((m) => m.NsorRepDetailsModalPage);

/** A modal with a representative's documents, policies and badging history. `RepDetails` opens it. */
@Component({
  selector: 'app-rep-details',
  imports: [
    EmptyStateComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    L10nPipe,
    ModalToolbarComponent,
    NotLoadedComponent,
    ProofListComponent,
    RepCardComponent,
  ],
  templateUrl: './rep-details.page.html',
  styleUrl: './rep-details.page.scss',
})
export class RepDetailsPage implements OnInit {
  private readonly dialog = inject(IonModalToken);
  private readonly records = inject(RepRecords);
  private readonly blocking = inject(RepBlocking);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  readonly selectedRepDetails = input.required<SelectedRepDetails>();
  /**
   * Decides the first list: 'policy' starts with the policies, anything else with the documents.
   */
  readonly sourceType = input<RepDetailsReturn['sourceType']>();
  /** The page that "Back" on a document leads to. */
  readonly routerNavigation = input('');

  /** The representative's current record. Undefined until it is loaded, null if the hospital has none. */
  protected readonly record = signal<ProviderRepRecord | null | undefined>(undefined);
  /** The representative as the calling page knew them, updated by `record`. */
  protected readonly rep = computed(() => ({ ...this.selectedRepDetails(), ...this.record() }));

  protected readonly segment = signal<RepListName>('documents');
  /**
   * The function reads the segment and the days when it runs, so both have to be set before `load`
   * is called. Until the user picks days, the range is `lastDays(10)`.
   */
  protected readonly list = new LastAnswer(() =>
    this.records.list(this.segment(), this.selectedRepDetails(), this.days() ?? lastDays(10)),
  );
  /** Undefined until the user picks days. */
  private readonly days = signal<DayRange | undefined>(undefined);

  protected readonly segments = ['documents', 'policies', 'badgingHistory'] as const;
  protected readonly badgingDate = badgingDate;
  protected readonly badgingStatus = badgingStatus;
  protected readonly nameOf = ({ docWhat }: RepRequirement) => docWhat;
  protected readonly policyNameOf = ({ policyName }: UserPolicy) => policyName;

  /**
   * Guards everything that the user opens. A call made while another is running resolves with
   * undefined, which the callers treat like a cancelled dialog.
   */
  private readonly once = singly();
  /**
   * Kept apart from `once`, as a slow reading of the record would otherwise block the dialogs, and
   * an open dialog would keep the record from being read.
   */
  private readonly readOnce = singly();

  constructor() {
    addIcons({ fileTrayOutline, lockClosed, lockOpen, options });
    closeOnMove();
    inject(AnalyticsService).trackPageView('Provider/Rep Details');
  }

  ngOnInit(): void {
    void this.show(this.sourceType() === 'policy' ? 'policies' : 'documents');
  }

  /**
   * Also serves to reload the current segment. The segment is set first, because the list reads it
   * to know what to load.
   */
  protected async show(segment: RepListName): Promise<void> {
    this.segment.set(segment);
    this.list.drop();
    const loadingText = this.texts.getValue('repDetails.label.loadingRepDetails');
    // The promise is awaited only at the end, so that the list and the record are requested at the
    // same time.
    const loaded = this.ui.whileLoading(() => this.list.load(), loadingText);
    // The loader doesn't wait for the record, as the list can be read without it.
    if (this.record() === undefined) void this.readOnce(() => this.readRep());
    await loaded;
  }

  /**
   * `blockedStatus` is the state to change to, not the present one. A cancelled dialog changes
   * nothing.
   */
  protected async openReasonPopup(blockedStatus: boolean): Promise<void> {
    const reason = await this.once(() => this.blocking.askForReason(blockedStatus));
    if (!reason) return;
    await this.ui.whileLoading(async () => {
      // The user already knows about a failed save, so the record just stays as it was.
      if (!(await this.blocking.save(this.selectedRepDetails().repOid, blockedStatus, reason))) return;
      // Shows the change at once, and keeps it if the reading below fails. A record that is null
      // or undefined stays so, since a status alone doesn't make a record.
      this.record.update((record) => record && { ...record, blockedStatus });
      // The saved status is laid over the new record, which may be out of date: if it still says
      // false after a block, the page shows true. The call bypasses `readOnce`, which would skip
      // it during another reading.
      await this.readRep({ blockedStatus });
    });
  }

  protected async presentRepBadgingHistoryDateFilterModal(): Promise<void> {
    // The dialog starts with the range that the list uses now.
    const selectedBadgingHistoryDateRange = this.days() ?? lastDays(10);
    const content = 'badgingHistory.label.repBadgeDateRangeContent';
    const inputs = { content, selectedBadgingHistoryDateRange };
    const filter = await this.once(() => this.modals.open<BadgingFilter>(dateRangeFilter, inputs));
    if (!filter) return;
    // Has to come before `show`, which loads the history for these days.
    this.days.set(filter.selectedBadgingHistoryDateRange);
    await this.show('badgingHistory');
  }

  protected presentBadgingHistoryDetailsModal(badgingHistoryDetails: BadgingHistoryRecord): void {
    void this.once(() => this.modals.open(badgingDetails, { badgingHistoryDetails }));
  }

  protected presentBackgroundCheckRepDetailsModal(selectedDocument: RepRequirement): void {
    void this.once(() => this.modals.open(checkDetails, { selectedDocument }));
  }

  /** Closes the details first, with a result that keeps the page below from reloading. */
  protected goToDocumentRequirementDetails(selectedDocument: RepRequirement, docType: 'document' | 'policy'): void {
    const selectedRep = this.selectedRepDetails();
    const { vendorOid, userOid } = selectedRep;
    const routerNavigation = this.routerNavigation();
    // The guard covers the dismissal and the navigation together, so a double tap can't close the
    // modal or open the document twice.
    void this.once(async () => {
      await this.dialog.dismiss({ goto: 'documents' });
      const records = { selectedDocument, vendorOid, userOid, docType, selectedRep, routerNavigation };
      await this.arrivals.open('/document-rep-requirement-details', records);
    });
  }

  /**
   * Undefined means that the record couldn't be read, so the present one stays, and if that is
   * undefined too, the next `show` tries again. Null is stored as it is, without adding `known`.
   * Otherwise the fields in `known` win over those from the server.
   */
  private async readRep(known: Partial<ProviderRepRecord> = {}): Promise<void> {
    const record = await this.records.rep(this.selectedRepDetails());
    if (record !== undefined) this.record.set(record && { ...record, ...known });
  }
}
