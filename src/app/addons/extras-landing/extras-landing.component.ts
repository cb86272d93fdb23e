/*
 * Landing page for the extras, from which the user goes on to the credentialing service, the
 * courses, the background check or the Mobile Health site. The first three are plain navigations
 * within the app. Mobile Health opens in the browser and needs the user's agreement first, so
 * `gotoMobileHealth` asks, tracks the outcome and only then launches. Around that question the
 * page publishes 'supplier:openHyperlink' with true and then false, and it publishes false on
 * entering too.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { medkitOutline, openOutline, ribbonOutline, schoolOutline, shieldCheckmarkOutline } from 'ionicons/icons';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { getMobileHealthAckMessage, getMobileHealthDescription } from '../../core/profile/consents';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../core/ui/when-entered';
import { OutsideLinksDirective } from '../../kit/outside-links.directive';
import { PricingService } from '../../session/purchase/pricing.service';
import { credentialingServiceText } from '../credentialing-service';

/** What a representative can buy or use beside the membership. */
@Component({
  selector: 'app-extras-landing',
  imports: [IonButton, IonContent, IonIcon, L10nPipe, OutsideLinksDirective, SafeHtmlPipe, ToolbarComponent],
  templateUrl: './extras-landing.component.html',
  styleUrls: ['../addon-text.scss', './extras-landing.component.scss'],
})
export class ExtrasLandingComponent {
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly browser = inject(ExternalBrowserService);
  private readonly events = inject(EventsService);

  /**
   * Read once when the component is created; the fields below and the tracking use this same
   * profile. It has to stand above `enableMcsAddon`, as fields are initialized in order.
   */
  private readonly profile = inject(LoginProfileService).getLoginUserProfile();
  /**
   * A missing flag becomes false, so the template gets a plain boolean.
   */
  protected readonly enableMcsAddon = !!this.profile.enableMcsAddon;
  protected readonly mobileHealthDescription = getMobileHealthDescription();
  protected readonly credentialingServiceText = credentialingServiceText;

  private readonly once = singly();

  constructor() {
    addIcons({ medkitOutline, openOutline, ribbonOutline, schoolOutline, shieldCheckmarkOutline });
    inject(AnalyticsService).trackPageView('Credentialing Add-Ons');
    // Tells subscribers of the shared `PricingService` that the user is now in the add-ons flow.
    this.pricing.fbaCategory$.next('Extras_Addons_Flow');
    this.pricing.track('Cred_Addons_Landing', { userId: this.profile.userId });
    // Puts the flag back to false on entering, whatever an earlier visit left behind.
    whenEntered(() => this.events.publish('supplier:openHyperlink', false));
  }

  protected gotoMyCredentialingService(): void {
    void this.arrivals.open('/supplier-menu/my-credentialing-service', { isFromFab: true });
  }

  protected goToCoursesList(): void {
    void this.arrivals.open('/supplier-menu/courses-list', { isFromFab: true });
  }

  protected goToCbcAddonService(): void {
    // Tracked before the navigation starts, so the click is recorded even if the page doesn't
    // open.
    this.pricing.track('cbc_view_more_Clicked', { label: 'navigateTo_CBC_service_landing' });
    void this.arrivals.open('/cbc-addon-service');
  }

  protected async gotoMobileHealth(): Promise<void> {
    // The whole exchange, from question to launch, runs inside `once`, so the guard covers the
    // time the question is open and not just the click.
    await this.once(async () => {
      // Has to be followed by the false below, which is published as soon as the question ends and
      // whatever the answer was.
      this.events.publish('supplier:openHyperlink', true);
      // Records the click on the button, not an agreement; that has its own event below.
      this.pricing.track('Access_Mobile_health', { action: 'CLICK_ACCESS_BUTTON', status: 'success' });
      const question = { header: 'Acknowledge', message: getMobileHealthAckMessage() };
      // Maps each button's text key to the result it gives: false for cancel, true for continue.
      const isAgreed = await this.questions.ask(question, { 'common.cancel': false, 'common.continue': true });
      this.events.publish('supplier:openHyperlink', false);
      // There are three outcomes: true launches the site, false is tracked as a cancellation, and
      // an undefined result does neither.
      if (isAgreed) {
        const launchUrl = environment.mobileHealthURL;
        const about = { action: 'Acknowledged_URL_Launched', status: 'success', launchUrl };
        this.pricing.track('Launch_Mobile_Health', about);
        // Reached only after agreement, and after the launch has been tracked with the same URL.
        this.browser.launchBrowser(launchUrl);
      } else if (isAgreed === false) {
        const about = { action: 'Acknowledge_Click_Cancel', status: 'Not Acknowledged' };
        this.pricing.track('Acknowledge_Cancelled', about);
      }
    });
  }
}
