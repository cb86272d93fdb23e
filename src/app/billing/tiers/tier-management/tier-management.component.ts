/*
 * Loads the names of the plans, the company's plan and, for some plans, a request to change it,
 * one after the other on each visit. The three become one value, from which the plan and the
 * request are derived, or a text that says why there is no plan. When an answer is lost, what was
 * known before stays on the page. From here the user goes on to the lists of users and health
 * systems, to an existing request or, as an administrator, to the smaller plans.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { eye, warning } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { failureDetail } from '../../../core/http/failures';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { isSuperAdmin } from '../../../core/profile/user-profile';
import { Arrivals } from '../../../core/ui/arrivals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { whenEntered } from '../../../core/ui/when-entered';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { LastAnswer } from '../../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../../kit/not-loaded/not-loaded.component';
import { TierPlanIconMap } from '../../../pricing/tiers/tier-plan-icon-map';
import { PricingService } from '../../../session/purchase/pricing.service';
import { CompanyLists } from '../company-lists';
import { CompanyTierDetail, isPrepaid, isReducible, isUnderWay, isUnlimited, TierChangeRequest } from '../company-plan';
import { CompanyPlans } from '../company-plans';
import { TierPlanNameMap } from '../tier-plan-name-map';
import { UsageChartComponent } from '../usage-chart/usage-chart.component';

/**
 * Has either `plan`, perhaps with a `request`, or `showNoPlanText`. When nothing could be learned,
 * there is no such object at all.
 */
interface PlanDetails {
  plan?: CompanyTierDetail;
  /** Why there is no plan to show. */
  showNoPlanText?: string;
  /** A request to change the plan. */
  request?: TierChangeRequest;
}

/** Shows the company's plan and how much of it is used. Administrators can go on to a smaller plan. */
@Component({
  selector: 'app-tier-management',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    L10nPipe,
    NotLoadedComponent,
    UsageChartComponent,
  ],
  templateUrl: './tier-management.component.html',
  styleUrl: './tier-management.component.scss',
})
export class TierManagementComponent {
  private readonly company = inject(CompanyPlans);
  private readonly lists = inject(CompanyLists);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  protected readonly icons = inject(TierPlanIconMap);
  protected readonly names = inject(TierPlanNameMap);

  /**
   * The loader resolves with `undefined` for a lost answer, which leaves the earlier details in
   * place.
   */
  protected readonly details = new LastAnswer(() => this.ui.whileLoading(() => this.getUserTierDetail()));
  protected readonly plan = computed(() => this.details.value()?.plan);
  /**
   * Also read while new details are loading, when it still gives the request from the earlier
   * load.
   */
  protected readonly request = computed(() => this.details.value()?.request);
  protected readonly showRolePermissionAlertText = signal(false);

  /**
   * Templates reach only members of the class, so the imported functions are repeated as fields.
   */
  protected readonly isPrepaid = isPrepaid;
  protected readonly isUnlimited = isUnlimited;
  protected readonly isReducible = isReducible;
  protected readonly isUnderWay = isUnderWay;

  constructor() {
    addIcons({ eye, warning });
    inject(AnalyticsService).trackPageView('Supplier/Tier-Management/Company-Plan-Details');
    inject(PricingService).fbaCategory$.next('Tier_Management_Events');
    // Loads on each visit and not just once, so that a request made on a later page appears when
    // the user comes back.
    whenEntered(() => void this.details.load());
  }

  protected onChangePlanClicked(): void {
    // Checked at the click, so a change of the signed-in user's role counts at once.
    const isAllowed = isSuperAdmin(this.profiles.getLoginUserProfile());
    // The next page reads the plan under the key `currentPlanData`, so the two names must match.
    if (isAllowed) void this.arrivals.open('/downgrade-tier-plans', { currentPlanData: this.plan() });
    else this.showRolePermissionAlertText.set(true);
  }

  protected viewDowngradeRequest(): void {
    void this.arrivals.open('/downgrade-request', { requestDetail: this.request() });
  }

  protected showCurrentUserListComponent(header: string): void {
    void this.lists.open('GET_USER_LIST', header, this.owner);
  }
  protected showCurrentIdnListComponent(header: string): void {
    void this.lists.open('GET_IDN_LIST', header, this.owner);
  }

  /**
   * A getter, so each list opens for the company that is in the profile at that moment.
   */
  private get owner() {
    return { supplierOid: this.profiles.getLoginUserProfile().vendorOid ?? '' };
  }

  private async getUserTierDetail(): Promise<PlanDetails | undefined> {
    // Without a usable result for the names, the plan is not asked for. Refused names do not stop
    // the loading; the plan is then shown without a name.
    if (!(await this.company.getTierLookUp())) return undefined;
    const answer = await this.company.getUserTierDetail();
    if (answer.end !== 'answered' && answer.end !== 'refused') return undefined;
    const reason = answer.end === 'refused' ? failureDetail(answer.failure) : '';
    // An answer without a `tierCode` means the same as a refusal: there is no plan. An empty
    // answer gives the default text, while a refusal with the detail 'Not yours' shows those
    // words.
    if (answer.end === 'refused' || !answer.value.tierCode) {
      return { showNoPlanText: reason || 'No tier plan associated in your company' };
    }
    // The check of `tierCode` above is what allows this cast. For 'CCR' a request is then looked
    // up; for 'PPR' the call is left out and `request` stays `undefined`.
    const plan = answer.value as CompanyTierDetail;
    // Only a plan that is paid by card can be changed here.
    return { plan, request: plan.tierCode.startsWith('CC') ? await this.getTierChangeRequestByID() : undefined };
  }

  /** Without an answer, it resolves with the request that was known before. */
  private async getTierChangeRequestByID(): Promise<TierChangeRequest | undefined> {
    const answer = await this.company.getTierChangeRequestByID();
    // Keeps a known request on the page when the call is lost. A refusal goes on to the next step
    // instead and counts as having no request.
    if (answer.end !== 'answered' && answer.end !== 'refused') return this.request();
    // Even an empty answer is an object, so only its id shows that there is a request.
    return answer.end === 'answered' && answer.value.id ? (answer.value as TierChangeRequest) : undefined;
  }
}
