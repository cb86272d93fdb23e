import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { callOutline, mailOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CallNumberService } from '../../core/device/call-number.service';
import { failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { BrandHeaderComponent } from '../../core/ui/brand-header/brand-header.component';
import { PricingService } from '../../session/pricing.service';
import { SignOutFooterComponent } from '../../session/sign-out-footer/sign-out-footer.component';
import { MembershipInvitationComponent } from '../membership-invitation/membership-invitation.component';
import { RegistrationStart } from './registration-start';

/** An add-on that the user may still hold from an earlier membership. */
interface AddonSubscription {
  paid: boolean;
  /** Whom to ask: a phone number, a line of text, an e-mail address. */
  supports?: string[];
}

const { GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** The first page of a representative who has not paid yet. */
@Component({
  selector: 'app-welcome-page',
  imports: [
    BrandHeaderComponent,
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    MembershipInvitationComponent,
    SignOutFooterComponent,
  ],
  templateUrl: './welcome.page.html',
})
export class WelcomePage {
  private readonly start = inject(RegistrationStart);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly dialer = inject(CallNumberService);
  private readonly analytics = inject(AnalyticsService);
  private readonly webAnalytics = inject(GoogleAnalyticsService);

  private readonly subscription = signal<AddonSubscription | undefined>(undefined);
  protected readonly support = computed(() => {
    const { paid = false, supports } = this.subscription() ?? {};
    const [phone, note, email] = supports ?? [];
    return paid ? { phone, note, email } : undefined;
  });

  private isLeaving = false;
  private isCallLaunched = false;

  constructor() {
    addIcons({ callOutline, mailOutline });
    // Coming back to the app in the middle of the registration must not lead here again.
    void inject(StorageService).setItem('isUnpaidFlow', true, true);
    this.pricing.fbaCategory$.next('Unpaid_User_Flow');
    this.reportLanding();
    void this.loadSubscription();
  }

  protected async register(): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    this.track('Up_User_Pricing_Welcome_Click_Continue');
    try {
      await this.start.begin();
    } finally {
      this.isLeaving = false;
    }
  }

  /** A second tap comes before the phone's dialer does. */
  protected callSupport(phone: string): void {
    if (this.isCallLaunched) return;
    this.isCallLaunched = true;
    setTimeout(() => (this.isCallLaunched = false), 500);
    this.dialer.callAnyNumber(phone);
  }

  protected logoutUser(): void {
    this.track('Up_User_Welcome_Page_Logout', { status: 'Logout from unpaid supplier welcome screen' });
  }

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

  private async loadSubscription(): Promise<void> {
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent('PF_GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION', { userOid });
    const entry = forUser(GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION, userOid);
    const answer = await this.http.call<AddonSubscription>(entry, '');
    if (answer.end === 'answered') {
      this.subscription.set(answer.value);
      this.analytics.trackSuccessEvent('Get_MyCredentialingService_Success', answer.value);
    } else if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('Get_MyCredentialingService_Error', failureParams(answer.failure));
    }
  }

  private track(action: string, parameters: object = {}): void {
    const { userId } = this.profiles.getLoginUserProfile();
    this.pricing.track(action, { ...parameters, userId });
  }
}
