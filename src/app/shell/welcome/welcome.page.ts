/*
 * Reports the landing to two analytics services and asks for the user's add-on subscription as
 * soon as the page is created. The answer comes later and goes into a signal, from which the
 * support contacts are computed, so the page is usable in the meantime. "Continue" hands over to
 * RegistrationStart, and a flag lets only one attempt run at a time. The events of the page go
 * through `track`, which adds the user's id, except the page view and the web event.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { BrandHeaderComponent } from '../../core/ui/brand-header/brand-header.component';
import { SupportContactsComponent } from '../../kit/support-contacts/support-contacts.component';
import { AddonSubscription, AddonSubscriptions } from '../../session/purchase/addon-subscriptions';
import { PricingService } from '../../session/purchase/pricing.service';
import { SignOutFooterComponent } from '../../session/sign-out-footer/sign-out-footer.component';
import { MembershipInvitationComponent } from '../membership-invitation/membership-invitation.component';
import { RegistrationStart } from './registration-start';

/** The first page of a representative who has not paid yet. */
@Component({
  selector: 'app-welcome-page',
  imports: [
    BrandHeaderComponent,
    IonButton,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    MembershipInvitationComponent,
    SignOutFooterComponent,
    SupportContactsComponent,
  ],
  templateUrl: './welcome.page.html',
})
export class WelcomePage {
  private readonly start = inject(RegistrationStart);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly analytics = inject(AnalyticsService);
  private readonly webAnalytics = inject(GoogleAnalyticsService);

  /** An add-on that the user may still hold from an earlier membership. */
  private readonly subscription = signal<AddonSubscription | undefined>(undefined);
  /**
   * Undefined unless the add-on is paid. A paid one without contacts still gives an object, with
   * three undefined fields, so the page can tell the two cases apart.
   */
  protected readonly support = computed(() => {
    // The empty object stands in until the answer has come, and also if it brings no subscription.
    const { paid = false, supports } = this.subscription() ?? {};
    const [phone, note, email] = supports ?? [];
    return paid ? { phone, note, email } : undefined;
  });

  /**
   * True from a tap on "Continue" until `begin` has settled.
   */
  private isLeaving = false;

  constructor() {
    // This page must not open again when the user comes back to the app during the registration.
    void inject(StorageService).setItem('isUnpaidFlow', true);
    // Must come before the landing is reported, because that event carries this value as its
    // category.
    this.pricing.fbaCategory$.next('Unpaid_User_Flow');
    this.reportLanding();
    const addons = inject(AddonSubscriptions);
    // The user hasn't asked for it, so neither a loader nor a message covers the page.
    void addons.credentialingService({ quiet: true }).then((subscription) => this.subscription.set(subscription));
  }

  protected async register(): Promise<void> {
    if (this.isLeaving) return;
    // Set before the first await, so a second tap in quick succession already finds it true.
    this.isLeaving = true;
    this.track('Up_User_Pricing_Welcome_Click_Continue');
    try {
      await this.start.begin();
    } finally {
      // Runs after a failure too. Otherwise "Continue" would stay dead for as long as this page
      // exists.
      this.isLeaving = false;
    }
  }

  /**
   * Only reports the tap. Nothing in this method ends the session.
   */
  protected logoutUser(): void {
    this.track('Up_User_Welcome_Page_Logout', { status: 'Logout from unpaid supplier welcome screen' });
  }

  /**
   * The two services get the landing in different forms: the number 1 in the first, and `true` as
   * a flag in the second.
   */
  private reportLanding(): void {
    this.analytics.trackPageView('Unpaid-Supplier/Welcome-Page');
    this.track('Pricing_Welcome_Page_Landing', { unpaidWelcomeLanding: 1 });
    const event = {
      eventCategory: 'Unpaid_User_Flow',
      eventAction: 'Pricing_Welcome_Page_Landing',
      eventLabel: '',
      eventValue: 1,
    };
    this.webAnalytics.trackEvent(event, { unpaidWelcomeLanding: true });
  }

  private track(action: string, parameters: object = {}): void {
    const { userId } = this.profiles.getLoginUserProfile();
    // `userId` comes last, so it wins over a parameter of the same name.
    this.pricing.track(action, { ...parameters, userId });
  }
}
