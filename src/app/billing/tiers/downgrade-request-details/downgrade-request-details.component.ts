/*
 * Receives a request through `Arrivals`, keeps it in one signal, and derives the steps, the
 * schedule and the two plans from that signal. Deletion runs in a fixed order: the user confirms,
 * the service deletes, and the page goes back if the user is still on it. A refusal because the
 * request no longer exists counts as a deletion, while other failures leave the page open.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { checkmarkCircle, closeCircle, documentText, trash } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { failureDetail } from '../../../core/http/failures';
import { escapeHtml } from '../../../core/localization/escape-html';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { LazyPage } from '../../../core/ui/overlays/modals';
import { Questions } from '../../../core/ui/overlays/questions';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { whenEntered } from '../../../core/ui/when-entered';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { TierPlanIconMap } from '../../../pricing/tiers/tier-plan-icon-map';
import { CompanyLists } from '../company-lists';
import { TierChangeRequest } from '../company-plan';
import { CompanyPlans } from '../company-plans';
import { TierPlanNameMap } from '../tier-plan-name-map';
import { requestSteps, schedule } from './request-steps';

/**
 * The dynamic import loads the tooltip's code when it is first needed, not together with this
 * page.
 */
const tooltip: LazyPage = () =>
  import('../../../core/ui/tooltip-popover/tooltip-popover.component').then((m) => m.TooltipPopoverComponent);

/** Shows the progress of a company's request for another plan. It can be deleted until it is reviewed. */
@Component({
  selector: 'app-downgrade-request-details',
  imports: [BackToolbarComponent, IonButton, IonContent, IonIcon, IonItem, IonLabel, IonList, L10nPipe],
  templateUrl: './downgrade-request-details.component.html',
  styleUrl: './downgrade-request-details.component.scss',
})
export class DowngradeRequestDetailsComponent {
  private readonly company = inject(CompanyPlans);
  private readonly lists = inject(CompanyLists);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly icons = inject(TierPlanIconMap);
  private readonly names = inject(TierPlanNameMap);

  /**
   * Undefined until the page is entered with a request. The computed values below must therefore
   * cope with having none.
   */
  protected readonly tierChangeRequestDetail = signal<TierChangeRequest | undefined>(undefined);

  protected readonly steps = computed(() => {
    const request = this.tierChangeRequestDetail();
    return request ? requestSteps(request) : [];
  });
  /** HTML. */
  protected readonly schedule = computed(() => {
    const request = this.tierChangeRequestDetail();
    // A date of completion is promised only while the request is pending. In any other state, or
    // without a request, the text is empty.
    if (request?.status !== 'PENDING') return '';
    // The result is HTML, so the name must be escaped: without this, a name such as "<b>Jo" would
    // be read as markup. The dates from `schedule` consist of digits and slashes, or are empty,
    // and need no escaping.
    const about = { createdBy: escapeHtml(request.createdBy ?? ''), ...schedule(request) };
    return this.texts.getValue('tierManagement.tierDownGradeRequest.completedOn', about);
  });
  protected readonly plans = computed(() => {
    // Before a request has arrived both codes are empty strings, and the list still has its two
    // entries.
    const { currentTierCode = '', requestedTierCode = '' } = this.tierChangeRequestDetail() ?? {};
    return [
      { label: 'requestedFrom', code: currentTierCode },
      { label: 'requestedTo', code: requestedTierCode },
    ].map(({ label, code }) => ({
      label: `tierManagement.tierDownGradeRequest.${label}`,
      icon: this.icons.getTierPlanImageURL(this.icons.getTierPlanIconByTierCode(code), 'medium'),
      name: this.names.getTierPlanNameByTierCode(code),
    }));
  });

  private readonly once = singly();

  constructor() {
    addIcons({ checkmarkCircle, closeCircle, documentText, trash });
    inject(AnalyticsService).trackPageView('Supplier/Tier-Management/Downgrade-Request-Details');
    // This runs on entering the page, which can happen more than once. A new request replaces the
    // old one. Without a new one, the page keeps what it already shows, and it goes back only if
    // it has nothing to show.
    whenEntered(() => {
      const request = this.arrivals.take<{ requestDetail: TierChangeRequest }>()?.requestDetail;
      if (request) this.tierChangeRequestDetail.set(request);
      else if (!this.tierChangeRequestDetail()) this.goBack();
    });
  }

  protected showTooltipInfo(tap: Event, tooltipData: string): void {
    this.ui.openPopover(tooltip, tap, { tooltipData });
  }

  protected openNotesPopup(notes: string): void {
    const header = this.texts.getValue('alert.notes.title');
    // The notes are escaped so that characters such as "<" appear as they were typed.
    this.ui.showConfirmAlert({ header, message: escapeHtml(notes), buttons: [this.texts.getValue('common.OK')] });
  }

  protected showEliminatedIDNsListPopup({ id, eliminatedIdnCount }: TierChangeRequest): void {
    // If no health systems are given up, the count is 0 and a tap opens nothing.
    if (eliminatedIdnCount) void this.lists.open('GET_ELIMINATED_IDNS', 'Removed Health Systems List', { id });
  }

  protected async deleteTierChangeRequest({ id }: TierChangeRequest): Promise<void> {
    await this.once(async () => {
      // Must be taken before the first wait, because it remembers the page on which the deletion
      // began. It is asked again at the end, when the user may have gone elsewhere.
      const isHere = this.arrivals.stay();
      const message = 'Are you sure you want to delete this downgrade request?';
      const isSure = await this.questions.ask(
        { header: 'Confirmation', message },
        { 'common.cancel': false, 'common.ok': true },
      );
      // The order of the conditions matters. Nothing is sent unless the user agreed, and the place
      // is checked after the answer has come. If the user has left meanwhile, going back would
      // pull them away from their new page.
      if (isSure && (await this.deleteTierRequest(id)) && isHere()) this.goBack();
    });
  }

  /** Resolves with true if the request is deleted, or was deleted before. */
  private async deleteTierRequest(id: string): Promise<boolean> {
    const answer = await this.company.deleteTierRequest(id);
    // Ends other than an answer or a refusal, such as "offline", give false without an alert from
    // here, so the page stays as it is.
    if (answer.end !== 'refused') return answer.end === 'answered';
    const reason = failureDetail(answer.failure);
    // The service's wording decides the case, so this text must match what it sends. The request
    // is gone either way, so the user is told and the result of `tell` lets the page go back.
    if (reason.includes('Tier change request id not found')) {
      return this.questions.tell('This request has already been deleted.');
    }
    // For any other refusal the request still stands. The user sees the reason and remains on the
    // page.
    this.ui.showAlert(reason);
    return false;
  }

  private goBack(): void {
    void this.arrivals.open('/tier-management', undefined, 'back');
  }
}
