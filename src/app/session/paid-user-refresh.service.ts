import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { listOf } from '../core/http/answers';
import { failureParams } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { Modals } from '../core/ui/overlays/modals';
import { mergeEnhanced } from './purchase/enhanced-profile';
import { PricingService } from './purchase/pricing.service';
import { ServicePackage } from './purchase/service-package';
import { SupervisorService } from './supervisor/supervisor.service';
import { UserProfileRefreshService } from './user-profile-refresh.service';

/** Keeps up with what a paying representative's company has bought, and has yet to buy. */
@Service()
export class PaidUserRefreshService {
  private readonly http = inject(HttpService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly supervisors = inject(SupervisorService);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Brings the profile up to date, asks for the supervisor's details where they are missing, and shows what there is
   * to buy. All of that is quiet.
   */
  async getUserProfile(): Promise<void> {
    const { userId = '' } = this.profiles.getLoginUserProfile();
    const isHere = this.arrivals.stay();
    const { stored } = await this.refresher.refreshProfile(userId, { quiet: true });
    if (!stored) return;

    const answer = await this.refresher.requestEnhancedProfile(userId);
    if (answer.end !== 'answered') return;
    const { enforceSupervisorInfo, oid } = stored;
    if (enforceSupervisorInfo && (await this.supervisors.ensureSupervisorInfo(oid, 'paidFlow')) === 'stop') return;

    const company = answer.value ?? {};
    if (company.prepaidSupplier === undefined && company.nonTraditionalUser === undefined) return;
    const merged = mergeEnhanced(this.profiles.getLoginUserProfile(), company, 'refresh');
    const profile = await this.profiles.setUserProfileStorage(merged).catch(() => undefined);
    const mayBuyOut = profile?.paidUser && !this.pricing.restrictPackageBuyoutPage$.value;
    if (mayBuyOut && isHere()) await this.getEligiblePackages();
  }

  /**
   * Opens the buyout page when the server wants the user to see it, unless they have begun something else; in the
   * pricing flow there is no way back from it.
   */
  async getEligiblePackages(isPricingModelFlow = false): Promise<void> {
    const { oid, prepaidSupplier = 'NA', paidUser = 'NA' } = this.profiles.getLoginUserProfile();
    if (!oid) return;
    const serviceComponent = 'accounts-provider.service';
    this.analytics.trackRequestEvent('getEligiblePackages_req', {
      userOid: oid,
      preOrder: false,
      isPricingModelFlow: String(isPricingModelFlow),
      prepaidSupplier,
      paidUser,
      serviceComponent,
    });
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_ELIGIBLE_PACKAGES, oid);
    const isHere = this.arrivals.stay();
    const answer = await this.http.call({ ...entry, quiet: true }, '');
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('GetEligiblePackages_Error', failureParams(answer.failure));
    }
    if (answer.end !== 'answered') return;

    const confirmedPreorder = listOf<ServicePackage>(answer.value).find(({ currentPlan }) => currentPlan)?.showBuyout;
    const name = confirmedPreorder === undefined ? 'unexpected_response' : 'GetEligiblePackages_Success';
    this.analytics.trackSuccessEvent(name, { confirmedPreorder, serviceComponent });
    if (!confirmedPreorder || !isHere()) return;
    if (this.arrivals.url() !== '/package-buyout' && !this.modals.isAnyOpen()) {
      await this.arrivals.open('/package-buyout', undefined, isPricingModelFlow ? 'root' : 'forward');
    }
  }
}
