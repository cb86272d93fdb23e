/*
 * Chooses the phone number that a user should dial, and leads to the chat, the support case and
 * other pages. When a paying representative enters, two independent requests fill the signals for
 * the package and for the add-on, and the computed values derive the numbers and contacts from
 * both. Other users cause no request and keep the general number. The chat opens only in office
 * hours, and outside them an alert names the same number that the page shows.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { chatbubblesOutline, createOutline, sparklesOutline } from 'ionicons/icons';
import { environment } from '../../../../environments/environment';
import { getLocalDateTime } from '../../../badging/visit-time';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { forUser } from '../../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../../core/catalogue/service-catalogue';
import { ExternalBrowserService } from '../../../core/device/external-browser.service';
import { listOf } from '../../../core/http/answers';
import { failureDetail, failureParams } from '../../../core/http/failures';
import { HttpService } from '../../../core/http/http.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { userInView } from '../../../core/profile/user-in-view';
import { Arrivals } from '../../../core/ui/arrivals';
import { ToolbarComponent } from '../../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { whenEntered } from '../../../core/ui/when-entered';
import { SupportContactsComponent } from '../../../kit/support-contacts/support-contacts.component';
import { packageEvent } from '../../../pricing/packages/package-cards';
import { AddonSubscription, AddonSubscriptions } from '../../../session/purchase/addon-subscriptions';
import { ServicePackage } from '../../../session/purchase/service-package';
import { getCredentialingProcessTime, preferredSupportLine, servicePlan } from '../service-level';
import { supportCaseAddress } from '../support-case';

/** Where every user finds help: by phone, in a chat, or with a support case. */
@Component({
  selector: 'app-help',
  imports: [
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    SupportContactsComponent,
    ToolbarComponent,
  ],
  templateUrl: './help.component.html',
  // Large text moves above the button if there is no room beside it.
  styles: `
    .package::part(inner) {
      flex-wrap: wrap;
    }
    .package::part(container) {
      flex: 1 1 9rem;
    }
  `,
})
export class HelpComponent {
  private readonly http = inject(HttpService);
  private readonly addons = inject(AddonSubscriptions);
  private readonly arrivals = inject(Arrivals);
  private readonly browser = inject(ExternalBrowserService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  private readonly profile = userInView();
  /** The last known package. */
  protected readonly selectedServicePackage = signal<ServicePackage | undefined>(undefined);
  protected readonly eligibleToUpgradePackage = signal(false);
  /**
   * Starts as an empty object, so paid and supports can be read before an answer has come.
   */
  private readonly subscription = signal<AddonSubscription>({});

  /**
   * Assumes a known package, so read it only while selectedServicePackage is set. A computed value
   * doesn't run until something reads it.
   */
  protected readonly processTime = computed(() => getCredentialingProcessTime(this.selectedServicePackage()!));
  /**
   * Holds the phone number, the note and the email address, in this order, or nothing if the
   * add-on has no contacts.
   */
  private readonly addonContacts = computed(() => this.subscription().supports ?? []);
  /**
   * The add-on's number goes before the package's line, but both count only if a package is known.
   * For example, with an add-on number of 800-ADDON and a package line of 800-PACKAGE, the result
   * is 800-ADDON; without a package, it is the number from the environment. An empty number is
   * passed over like a missing one.
   */
  protected readonly supportNumber = computed(() => {
    const current = this.selectedServicePackage();
    const preferred = current && (this.addonContacts()[0] || preferredSupportLine(current));
    return preferred || environment.contactUsPhoneNumber;
  });
  /** The contacts for the credentialing service, if the user has paid for it. */
  protected readonly addonSupport = computed(() => {
    const [phone, note, email] = this.addonContacts();
    // A paid add-on without a phone number borrows supportNumber, which is then the package's line
    // or the general number. The note and the email address have no such substitute.
    return this.subscription().paid ? { phone: phone || this.supportNumber(), note, email } : undefined;
  });

  protected readonly enableAskAurevoAI = environment.enableAskAurevoAI;

  constructor() {
    addIcons({ chatbubblesOutline, createOutline, sparklesOutline });
    this.analytics.trackPageView('Customer Care');
    // Runs again when the user returns to the page, so a package bought in the meantime shows up.
    whenEntered(() => {
      const { actorType, paidUser } = this.profile();
      if (actorType !== 'VREP' || !paidUser) return;
      // Neither request waits for the other, and the page stays usable with the number it already
      // has.
      void this.getCurrentPurchasedPackage();
      void this.getmyCredentialingService();
    });
  }

  protected launchRingCentralChat(): void {
    const { isOfficeWorkingdays, ringCentralChatStartTime, ringCentralChatEndTime } = environment;
    // Reads the clock at the tap, since the page may have been open for hours, and takes the time
    // in New York, wherever the phone is.
    const now = getLocalDateTime('America/New_York');
    const hour = now.getHours();
    // The start hour is included, and the end hour is not: with hours from 9 to 20, the chat opens
    // at 19:59 but not at 20:00. Days are numbered as in getDay, where Sunday is 0.
    if (
      isOfficeWorkingdays.includes(now.getDay()) &&
      hour >= ringCentralChatStartTime &&
      hour < ringCentralChatEndTime
    ) {
      void this.arrivals.open('/chat');
    } else {
      const supportNumber = this.supportNumber();
      this.ui.showAlert(this.texts.getValue('ringCentralChat.label.availableTime', { supportNumber }), 'common.OK');
    }
  }

  protected launchCustomCare(): void {
    this.browser.launchBrowser(supportCaseAddress(this.profile()));
  }

  protected goToPackageManagement(): void {
    void this.arrivals.open('/package-management');
  }

  protected navigateToTalmorAurevoAi(): void {
    void this.arrivals.open('/talmor-aurevo-ai');
  }

  // Both requests below are quiet, because a loader would cover the number that the user may want to dial.

  private async getCurrentPurchasedPackage(): Promise<void> {
    const { oid: userOid = '', prepaidSupplier = false } = this.profile();
    this.analytics.trackRequestEvent('Get_Packages_Req', { userOid });
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_ELIGIBLE_PACKAGES, userOid);
    const answer = await this.http.call({ ...entry, quiet: true }, '');
    // Only a refusal is explained to the user here. Any other end without an answer returns
    // silently below, and the signals keep their last values.
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('Get_Packages_Error', failureParams(answer.failure));
      this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
    }
    if (answer.end !== 'answered') return;
    const { current, isUpgradable } = servicePlan(listOf<ServicePackage>(answer.value), prepaidSupplier);
    // Set before the check below, so the offer to upgrade follows the latest answer even if no
    // package in it is current.
    this.eligibleToUpgradePackage.set(isUpgradable);
    // Without a current package, the one from an earlier answer stays, and no success is tracked,
    // because the event describes a package.
    if (!current) return;
    this.selectedServicePackage.set(current);
    this.analytics.trackSuccessEvent('Get_Packages_Success', packageEvent(current));
  }

  private async getmyCredentialingService(): Promise<void> {
    const subscription = await this.addons.credentialingService({ quiet: true });
    // Without a result, the contacts from an earlier visit stay on the page.
    if (subscription) this.subscription.set(subscription);
  }
}
