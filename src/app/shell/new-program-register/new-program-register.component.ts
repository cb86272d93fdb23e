import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { PricingService } from '../../session/purchase/pricing.service';
import { SignOutFooterComponent } from '../../session/sign-out-footer/sign-out-footer.component';
import { MembershipInvitationComponent } from '../membership-invitation/membership-invitation.component';

/** The page where a representative who has not paid yet starts to register, with health systems or with a tier. */
@Component({
  selector: 'app-new-program-register',
  imports: [IonButton, IonContent, L10nPipe, MembershipInvitationComponent, SignOutFooterComponent, ToolbarComponent],
  template: `
    <app-toolbar [title]="'unpaidUserLayout.title' | l10n" />
    <ion-content>
      <div class="ion-padding-horizontal">
        <app-membership-invitation />
        <ion-button expand="block" (click)="selectHealthSystems()">{{
          'unpaidUserLayout.selectMyHealthSystem' | l10n
        }}</ion-button>
        <ion-button expand="block" (click)="selectPricingTier()">{{
          'unpaidUserLayout.selectMyPricingTier' | l10n
        }}</ion-button>
      </div>
    </ion-content>
    <app-sign-out-footer (leaving)="logoutUser()" />
  `,
  styles: `
    ion-button + ion-button {
      margin-top: 12px;
    }
  `,
})
export class NewProgramRegisterComponent {
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);
  private readonly webAnalytics = inject(GoogleAnalyticsService);

  private readonly once = singly();

  constructor() {
    // When the user comes back to the app during the registration, they stay where they are.
    void inject(StorageService).setItem('isUnpaidFlow', true);
    this.reportLanding();
  }

  protected async selectHealthSystems(): Promise<void> {
    await this.once(() => {
      this.track('Up_User_Click_Multi_Health_System', { label: 'navigateTo:Select My Health System' });
      return this.arrivals.open('/unpaid-supplier-menu/add-account', { isFromFab: true });
    });
  }

  protected async selectPricingTier(): Promise<void> {
    await this.once(() => {
      const { vendorOid } = this.profiles.getLoginUserProfile();
      this.track('Up_User_Click_Tier_Selection', { label: 'navigateTo:tier-plan-selection', vendorOid });
      return this.pricing.callRegistrationStatus({}, 'unpaidRegistered');
    });
  }

  protected logoutUser(): void {
    this.track('Up_User_Register_Page_Logout', { status: 'Logout from unpiad supplier register page' });
  }

  private reportLanding(): void {
    const { userId, fein, vendorOid, oid: userOid } = this.profiles.getLoginUserProfile();
    const eventCategory = this.pricing.fbaCategory ?? '';
    const isNewRegistration = eventCategory === 'New_Registration_Flow';
    if (isNewRegistration) this.pricing.accountCount$.next(0);

    this.analytics.trackPageView('Unpaid-Supplier/Register-Page');
    this.track('Up_User_Page_Landing');
    const user = Object.entries({ userId, fein, vendorOid, userOid });
    this.webAnalytics.trackEvent(
      {
        eventCategory,
        eventAction: 'Pricing_User_Registration_Page_Landing',
        eventLabel: user.map(([name, value = 'NA']) => `${name}:${value}`).join('#'),
        eventValue: 1,
      },
      {},
      isNewRegistration ? 'reguiGoogleAnalyticsTrackerId' : 'vendordashboardGoogleAnalyticsTrackerId',
    );
  }

  private track(action: string, parameters: object = {}): void {
    const { userId } = this.profiles.getLoginUserProfile();
    this.pricing.track(action, { ...parameters, userId });
  }
}
