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
import { companyChanges } from './purchase/enhanced-profile';
import { PricingService } from './purchase/pricing.service';
import { ServicePackage } from './purchase/service-package';
import { SupervisorService } from './supervisor/supervisor.service';
import { Undisturbed } from './undisturbed';
import { UserProfileRefreshService } from './user-profile-refresh.service';

/**
 * Refreshes what a paying representative's company has bought, and opens the buyout page if it has to buy a package.
 */
@Service()
export class PaidUserRefreshService {
  private readonly http = inject(HttpService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly supervisors = inject(SupervisorService);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly undisturbed = inject(Undisturbed);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Refreshes the profile, asks for the supervisor's details if they are missing, and opens the buyout page if needed.
   * Shows no loader. `isHere` tells whether the user is still on the page where this began.
   */
  async getUserProfile(isHere: () => boolean): Promise<void> {
    const { userId = '' } = this.profiles.getLoginUserProfile();
    const { stored } = await this.refresher.refreshProfile(userId, { quiet: true });
    if (!stored) return;

    const answer = await this.refresher.requestEnhancedProfile(userId);
    if (answer.end !== 'answered') return;
    const { enforceSupervisorInfo, oid } = stored;
    if (enforceSupervisorInfo && (await this.supervisors.ensureSupervisorInfo(oid, 'paidFlow')) === 'stop') return;

    const company = answer.value ?? {};
    if (company.prepaidSupplier === undefined && company.nonTraditionalUser === undefined) return;
    const profile = await this.profiles.update(companyChanges(company));
    if (profile?.paidUser && !this.pricing.restrictPackageBuyoutPage$.value) await this.getEligiblePackages(isHere);
  }

  /**
   * Opens the buyout page if the server asks for it. The user can't go back from there, so it opens only from a page of
   * the menu that the user hasn't left, or from the pricing pages while no payment is running. Anywhere else the user
   * may be filling in a form or showing a PIN. The next load of the accounts tries again.
   */
  async getEligiblePackages(isHere: () => boolean, isPricingModelFlow = false): Promise<void> {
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
    const answer = await this.http.call({ ...entry, quiet: true }, '');
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('GetEligiblePackages_Error', failureParams(answer.failure));
    }
    if (answer.end !== 'answered') return;

    const confirmedPreorder = listOf<ServicePackage>(answer.value).find(({ currentPlan }) => currentPlan)?.showBuyout;
    const name = confirmedPreorder === undefined ? 'unexpected_response' : 'GetEligiblePackages_Success';
    this.analytics.trackSuccessEvent(name, { confirmedPreorder, serviceComponent });
    const url = this.arrivals.url();
    const isInPlace = url.startsWith('/supplier-menu/') || (isPricingModelFlow && url.startsWith('/pricing-model'));
    if (!confirmedPreorder || !isInPlace || !isHere()) return;
    if (this.undisturbed.isHeld || this.modals.isAnythingAsked()) return;
    await this.arrivals.open('/package-buyout', undefined, isPricingModelFlow ? 'root' : 'forward');
  }
}
