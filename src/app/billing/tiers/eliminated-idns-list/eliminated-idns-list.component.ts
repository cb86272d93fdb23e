/*
 * Receives the chosen health systems and the plan details from the page before, and keeps them in
 * one signal. Removing an entry writes to the list that both pages share, so the earlier page
 * follows at once. Requesting the plan first refuses a choice that would leave the company without
 * health systems, then asks for confirmation, and then hands the ids to the service that sends the
 * request.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowForward, trash } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { withoutTags } from '../../../core/localization/without-tags';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/overlays/questions';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { whenEntered } from '../../../core/ui/when-entered';
import { ActiveIdnEntry, EliminatedIdns, healthSystemCount, isEnough } from '../downgrade';
import { DowngradeToolbarComponent } from '../downgrade-toolbar/downgrade-toolbar.component';
import { TierManagementService } from '../tier-management.service';
import { TierPlanNameMap } from '../tier-plan-name-map';

/** Shows which health systems a company gives up for a smaller plan, and requests that plan. */
@Component({
  selector: 'app-eliminated-idns-list',
  imports: [DowngradeToolbarComponent, IonButton, IonContent, IonIcon, L10nPipe],
  templateUrl: './eliminated-idns-list.component.html',
  styleUrls: ['../downgrade-page.scss', './eliminated-idns-list.component.scss'],
})
export class EliminatedIdnsListComponent {
  private readonly tierManagement = inject(TierManagementService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  protected readonly names = inject(TierPlanNameMap);

  /**
   * Removing a health system does not set this signal; it changes only the list signal inside the
   * value.
   */
  protected readonly choice = signal<EliminatedIdns | undefined>(undefined);

  /**
   * Templates reach only members of the class, so the imported functions are repeated as fields.
   */
  protected readonly healthSystemCount = healthSystemCount;
  protected readonly isEnough = isEnough;
  protected readonly withoutTags = withoutTags;

  private readonly once = singly();

  constructor() {
    addIcons({ arrowForward, trash });
    inject(AnalyticsService).trackPageView('Supplier/Tier-Management/Eliminated-IDNs-List');
    whenEntered(() => {
      const choice = this.arrivals.take<EliminatedIdns>();
      // Without a list in the arrival, the earlier choice stays in use. If there is none either,
      // the page has nothing to work on and goes back to the plan.
      if (choice?.selectedIDNsList) this.choice.set(choice as EliminatedIdns);
      else if (!this.choice()) void this.arrivals.open('/tier-management', undefined, 'back');
    });
  }

  protected deleteIDNs({ selectedIDNsList }: EliminatedIdns, { customerOid }: ActiveIdnEntry): void {
    // `filter` makes a new array. A signal compares by identity, so removing the entry from the
    // old array in place would not update the pages.
    selectedIDNsList.update((selected) => selected.filter((idn) => idn.customerOid !== customerOid));
  }

  protected async requestRegister(choice: EliminatedIdns): Promise<void> {
    const { tierManagementDetail: detail, selectedIDNsList, totalNoOfRecords } = choice;
    // The ids are read once, so the check, the number in the question and the request all refer to
    // the same selection.
    const customerOids = selectedIDNsList().map(({ customerOid }) => customerOid);
    // For example, with 3 to be eliminated and 5 allowed, the plan implies 8 health systems, so a
    // choice of 8 is refused even if the list has 10. If the list has only 7, a choice of 7 is
    // refused too.
    const count = customerOids.length;
    // Both numbers are checked, because the count from the plan may differ from the company's real number.
    if (count === healthSystemCount(detail) || count >= totalNoOfRecords) {
      this.ui.showAlert('You will not be allowed to remove all the Health Systems associated to the Supplier');
      return;
    }
    await this.once(async () => {
      const answers = { 'common.cancel': false, 'common.continue': true };
      const isSure = await this.questions.ask({ header: 'Confirmation', message: confirmation(count) }, answers);
      // Only the ids are sent. Without a third argument, the alert after a success gets no extra
      // options.
      if (isSure) await this.tierManagement.submitTierChangeRequest(detail, customerOids);
    });
  }
}

/**
 * The text is HTML, with the number in bold and an empty line between the paragraphs. The constant
 * stands below the class but is read only when the user requests the plan, after the module has
 * been evaluated.
 */
const confirmation = (count: number) =>
  [
    `Are you sure you want to remove these <b>${count}</b> health system relationships?`,
    'As a reminder, reps within your FEIN who have relationships with those removed health systems will be cut off from business activities and their fulfilled requirements will be deleted. We recommend deleting enough health system relationships to avoid your company quickly crossing the threshold of a higher tier and subsequently requiring incremental payments. Refunds will not be processed as a result of this downgrade.',
    'Would you like to continue?',
  ].join('<br><br>');
