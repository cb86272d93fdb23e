/*
 * Loads the plans that the company may move to, and takes the user's choice through a question and
 * a check by the server. If the smaller plan has room for all the health systems, the request is
 * submitted at once; otherwise the merged details travel to the page where health systems are
 * chosen. The current plan comes with the navigation and is kept for later visits. Nothing is
 * submitted or opened when the user has left the page before the check is answered.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { cloudOfflineOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { failureDetail } from '../../../core/http/failures';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/overlays/questions';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { whenEntered } from '../../../core/ui/when-entered';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../../kit/empty-state/empty-state.component';
import { LastAnswer } from '../../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../../kit/not-loaded/not-loaded.component';
import { TierCardComponent } from '../../../pricing/tiers/tier-card/tier-card.component';
import { TierPlan } from '../../../session/registration/registration-status';
import { CompanyTierDetail } from '../company-plan';
import { CompanyPlans } from '../company-plans';
import { TierManagementDetail } from '../downgrade';
import { TierManagementService } from '../tier-management.service';

/** Lets a company's administrator choose a smaller plan. */
@Component({
  selector: 'app-eligible-tier-plans',
  imports: [
    BackToolbarComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    L10nPipe,
    NotLoadedComponent,
    TierCardComponent,
  ],
  templateUrl: './eligible-tier-plans.component.html',
})
export class EligibleTierPlansComponent {
  private readonly company = inject(CompanyPlans);
  private readonly tierManagement = inject(TierManagementService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  protected readonly answer = new LastAnswer(() => this.getRegistrationStatus());

  /**
   * Stays empty until a navigation brings a plan. It is merged into the details of a choice, which
   * is how the current `tierCode` reaches the request.
   */
  private currentPlan: Partial<CompanyTierDetail> = {};
  /** The details of the previous choice. */
  private tierManagementDetail: Partial<TierManagementDetail> = {};
  private readonly once = singly();

  constructor() {
    addIcons({ cloudOfflineOutline });
    inject(AnalyticsService).trackPageView('Supplier/Tier-Management/Eligible-Tier-Plans');
    whenEntered(() => {
      // A visit without new data, such as a return from a later page, keeps the plan that is
      // already known.
      this.currentPlan =
        this.arrivals.take<{ currentPlanData: CompanyTierDetail }>()?.currentPlanData ?? this.currentPlan;
      // A refusal is stored as a value without `tiers`, so the next visit asks again. A list that
      // has arrived, even an empty one, is not loaded again here.
      if (!this.answer.value()?.tiers) void this.answer.load();
    });
  }

  protected async onSelectTierPlan({ tierCode }: TierPlan): Promise<void> {
    await this.once(async () => {
      // Taken before the question and the call, so that the later check covers the whole wait.
      const isHere = this.arrivals.stay();
      const header = this.texts.getValue('accounts.label.attention');
      const message = this.texts.getValue('tierManagement.tierPlans.downgradeInfo');
      const answers = { 'common.cancel': false, 'common.continue': true };
      if (await this.questions.ask({ header, message }, answers)) await this.validateSupplierPlan(tierCode, isHere);
    });
  }

  /** Resolves with the plans, or with the server's reason for a refusal. */
  private async getRegistrationStatus(): Promise<{ tiers?: readonly TierPlan[]; refusal?: string } | undefined> {
    const answer = await this.company.getRegistrationStatus();
    // A missing list becomes an empty one, which counts as loaded.
    if (answer.end === 'answered') return { tiers: answer.value.tiersList ?? [] };
    // A refusal without details and a call that got no answer both end as `undefined`.
    const refusal = answer.end === 'refused' ? failureDetail(answer.failure) : '';
    return refusal ? { refusal } : undefined;
  }

  private async validateSupplierPlan(tierCode: string, isHere: () => boolean): Promise<void> {
    const answer = await this.company.validateSupplierPlan(tierCode);
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
    // A late answer is dropped if the user has gone elsewhere, because both branches below would
    // act without the user expecting it.
    if (answer.end !== 'answered' || !isHere()) return;

    const { vendorOid = '' } = this.profiles.getLoginUserProfile();
    // Later spreads win: the server's answer replaces the current plan's values, and those replace
    // the ones of the previous choice. If the plan says 99 for a key and the answer says 5, the
    // result is 5.
    const known = { ...this.tierManagementDetail, ...this.currentPlan, ...answer.value };
    // The chosen code is written last, so no merged value can replace it. An empty `supplierOid`
    // also falls back to the one in the profile, because of `||`.
    const detail = { ...known, requestedTierCode: tierCode, supplierOid: known.supplierOid || vendorOid };
    if (answer.value.skipIdnElimination) {
      await this.tierManagement.submitTierChangeRequest(detail, [], { backdropDismiss: true });
    } else {
      // Kept as the base for merging the next choice on this page.
      this.tierManagementDetail = detail;
      await this.arrivals.open('/registered-idns-list', { tierManagementDetail: detail });
    }
  }
}
