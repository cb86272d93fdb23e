/*
 * Shows the card of the package that the user has now, and starts a purchase for an upgrade. load
 * refreshes the company's profile and the list of packages side by side; the offers are computed
 * from both, and the card and the upgrade button follow from the offers. If the list doesn't
 * arrive or names no current package, there is no card, and the page can be loaded again. The
 * address of the terms opens in the browser.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { listOf } from '../../core/http/answers';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { userInView } from '../../core/profile/user-in-view';
import { singly } from '../../core/time/turns';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { PricingService } from '../../session/purchase/pricing.service';
import { ServicePackage } from '../../session/purchase/service-package';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { PackageCardComponent } from '../packages/package-card/package-card.component';
import { currentOf, isUpgradable, packageEvent, packageOffers } from '../packages/package-cards';

/** Shows the representative's current service package, and leads to an upgrade. */
@Component({
  selector: 'app-package-management',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    NotLoadedComponent,
    PackageCardComponent,
  ],
  templateUrl: './package-management.component.html',
})
export class PackageManagementComponent {
  private readonly http = inject(HttpService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly pricing = inject(PricingService);
  private readonly browser = inject(ExternalBrowserService);
  private readonly events = inject(EventsService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  private readonly profile = userInView();
  /**
   * Runs the request when load is called, not here. Until there is an answer its value is
   * undefined, which the offers treat as an empty list.
   */
  protected readonly packages = new LastAnswer(() => this.getCurrentPurchasedPackage());
  /**
   * The company's data matter as well as the list: for a prepaid company over its limit, the
   * current card can be Gold although the list marks Platinum. As a computed value it is right
   * whichever of the two arrives last.
   */
  private readonly offers = computed(() => {
    const { prepaidSupplier, bgoCbcInDiamondPackage } = this.profile();
    const company = { isPrepaidSupplier: !!prepaidSupplier, isCheckInDiamond: !!bgoCbcInDiamondPackage };
    return packageOffers(this.packages.value() ?? [], company);
  });
  /** The package that the representative has. */
  protected readonly card = computed(() => {
    // There may be no current card, and undefined is then passed on. Otherwise a copy is shown
    // without special deal and renewal date.
    const current = currentOf(this.offers().cards);
    return current && { ...current, specialDeal: false, renewalDate: '' };
  });
  protected readonly isUpgradable = computed(() => isUpgradable(this.offers()));

  private readonly once = singly();

  constructor() {
    this.analytics.trackPageView('Supplier/Package_Management');
    // Read once, when the page is created, so a later refresh of the company doesn't change the
    // category. A prepaid supplier gives "Prepaid_User_Package_Mgmt_Flow", another one
    // "User_Package_Mgmt_Flow".
    const { prepaidSupplier, userId } = this.profile();
    this.pricing.fbaCategory$.next(`${prepaidSupplier ? 'Prepaid_' : ''}User_Package_Mgmt_Flow`);
    this.pricing.track('PF_Manage_Packages_Page_Landing', { userId });
    whenEntered(() => void this.load());
  }

  protected async load(): Promise<void> {
    // Takes back the flag that launchServicePackageTerms sets, so that it doesn't outlast the
    // visit to the browser.
    this.events.publish('supplier:openHyperlink', false);
    // Neither request waits for the other, and the loading indicator covers both.
    await this.ui.whileLoading(() => Promise.all([this.refresher.refreshCompany(), this.packages.load()]));
  }

  protected async goToEligiblePackages(): Promise<void> {
    // The promise of startPurchase is returned, so further taps are ignored until it settles and
    // not just until the click is handled.
    await this.once(() => {
      const { oid: repOid, vendorOid = '' } = this.profile();
      this.analytics.trackRequestEvent('Manage_Package_Click_Upgrade', { repOid, vendorOid });
      return this.pricing.startPurchase('manage-package');
    });
  }

  protected launchServicePackageTerms(): void {
    // Returning from the browser must not count as a return to the app.
    this.events.publish('supplier:openHyperlink', true);
    // Comes after the event, because the app may go to the background as soon as the browser
    // opens.
    this.browser.launchBrowser(environment.servicePackageTermsUrl);
  }

  /** Resolves with undefined if there is no answer, or if it doesn't name the current package. */
  private async getCurrentPurchasedPackage(): Promise<readonly ServicePackage[] | undefined> {
    const { oid: userOid = '' } = this.profile();
    this.analytics.trackRequestEvent('PM_Get_Packages_Req', { userOid });
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_ELIGIBLE_PACKAGES, userOid);
    const answer = await this.http.call(entry, '');
    // Of the ends without a list, just a refusal is tracked and shown here; the others fall
    // through to the check below.
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('PM_Get_Packages_Error', failureParams(answer.failure));
      const unknown = this.texts.getValue('common.somethingWentWrong.message');
      // The detail of the failure is preferred, and the general text steps in if it is empty.
      this.pricing.handleErrorResponseAlert(failureDetail(answer.failure) || unknown);
    }
    if (answer.end !== 'answered') return undefined;
    const packages = listOf<ServicePackage>(answer.value);
    const current = currentOf(packages);
    // A list without a current package would leave the page with no card and no reason. As
    // undefined it counts as not loaded, and isn't tracked as a success.
    if (!current) return undefined;
    this.analytics.trackRequestEvent('PM_Get_Packages_Success', packageEvent(current));
    return packages;
  }
}
