/*
 * Loads the packages that the user may choose from, shows them as cards, and acts on the one
 * chosen. load fills the packages signal, from which the offers and the cards are computed, and
 * leaves the page if the list is empty. select then takes one of three ways: it resumes an
 * unfinished payment, keeps the package through KeptPackage, or stores the choice and starts a
 * purchase. The tick of the box travels with the choice in the last two.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { userInView } from '../../core/profile/user-in-view';
import { singly } from '../../core/time/turns';
import { Questions } from '../../core/ui/overlays/questions';
import { whenEntered, whileInView } from '../../core/ui/when-entered';
import { withoutSwipes } from '../../kit/without-swipes';
import { BackKey } from '../../platform/back-key';
import { PricingService } from '../../session/purchase/pricing.service';
import { ServicePackage } from '../../session/purchase/service-package';
import { PackageCardComponent } from '../packages/package-card/package-card.component';
import {
  contractNote,
  currentOf,
  isRenewed,
  offersReference,
  PackageCard,
  packageEvent,
  packageOffers,
} from '../packages/package-cards';
import { PackageFaqsComponent } from '../packages/package-faqs/package-faqs.component';
import { PackageTexts } from '../packages/package-texts';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { KeptPackage } from './kept-package';

/**
 * Asks a representative who has paid which package to continue with, if the service requires that. The only way to
 * leave this page is to choose.
 */
@Component({
  selector: 'app-package-buyout',
  imports: [IonButton, IonCheckbox, IonContent, L10nPipe, PackageCardComponent, PackageFaqsComponent],
  templateUrl: './package-buyout.component.html',
  styleUrl: './package-buyout.component.scss',
})
export class PackageBuyoutComponent {
  private readonly http = inject(HttpService);
  private readonly keptPackage = inject(KeptPackage);
  private readonly packageTexts = inject(PackageTexts);
  private readonly pricing = inject(PricingService);
  private readonly store = inject(PricingModelOperations);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  private readonly profile = userInView();
  private readonly packages = signal<readonly ServicePackage[]>([]);
  protected readonly packageFAQs = signal<string | undefined>(undefined);
  /**
   * Goes into the subscription of a kept package or into the reference for a purchase. It is
   * cleared if the representative answers "No" to the question.
   */
  protected readonly doNotShowThisPage = signal(false);

  /**
   * Computed again when the packages or the profile change. A package that isn't renewed loses its
   * renewal date here, in a copy, so the loaded list stays as it came.
   */
  protected readonly offers = computed(() => {
    const { prepaidSupplier, bgoCbcInDiamondPackage } = this.profile();
    const packages = this.packages().map((one) => (isRenewed(one) ? one : { ...one, renewalDate: '' }));
    return packageOffers(packages, {
      isPrepaidSupplier: !!prepaidSupplier,
      isCheckInDiamond: !!bgoCbcInDiamondPackage,
    });
  });
  /** The highest package first. */
  protected readonly cards = computed(() => [...this.offers().cards].reverse());

  protected readonly contractNote = contractNote;
  /**
   * Shared by all cards, so that a second tap can't start another order while the first choice is
   * still being handled.
   */
  private readonly once = singly();

  constructor() {
    this.analytics.trackPageView('Supplier/Package_Management/Package-Buyout');
    this.pricing.fbaCategory$.next('Package_Buyout_User_Flow');
    this.pricing.track('Package_Buyout_Page_Landing', { userId: this.profile().userId });
    withoutSwipes();
    // Injected here and not in the callback, which may run later, when inject is no longer
    // allowed.
    const backKey = inject(BackKey);
    whileInView(() => backKey.hold());
    whenEntered(() => void this.load());
  }

  /** The package that the representative already has costs nothing more. */
  protected priceOf({ currentPlan, eligibleToUpgrade, price }: PackageCard): number | undefined {
    // For a current Platinum at 149 this gives 0, for an upgrade to Diamond at 299 it gives 299,
    // and for a package that is neither it gives undefined. select doesn't use this result; it
    // looks at the price of the card itself.
    if (currentPlan) return 0;
    return eligibleToUpgrade ? price : undefined;
  }

  protected async onSelectPackage(card: PackageCard): Promise<void> {
    await this.once(() => this.select(card));
  }

  private async load(): Promise<void> {
    const { oid: userOid = '' } = this.profile();
    this.analytics.trackRequestEvent('PBO_Get_Packages_Req', { userOid });
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_ELIGIBLE_PACKAGES, userOid);
    const answer = await this.http.call(entry, '');
    // A user who is signed out gets neither a message nor a way back from here.
    if (answer.end === 'signedOut') return;
    if (answer.end === 'refused') {
      this.pricing.track('GetEligiblePackages_Error', failureParams(answer.failure));
      // The page is left only after the message is confirmed; otherwise it stays as it is.
      if (!(await this.questions.tell(failureDetail(answer.failure)))) return;
    }
    // A refused or missing answer becomes an empty list, so the check below handles it like an
    // answer without packages.
    this.packages.set(answer.end === 'answered' ? listOf<ServicePackage>(answer.value) : []);
    // Without packages, the representative could neither choose nor leave.
    if (!this.packages().length) return this.keptPackage.redirectToBack();

    const { cards, overageSlot } = this.offers();
    // Must happen before a package can be chosen: KeptPackage.keep reads this value to decide on
    // the ticket.
    this.pricing.prepaidContractForceST$.next(overageSlot);
    const current = currentOf(cards);
    if (current) this.pricing.track('GetEligiblePackages_Success', packageEvent(current));
    // Comes last because the cards don't need it: they are computed from the packages set above
    // and can be used while this text is still loading.
    this.packageFAQs.set(await this.packageTexts.getPackageFAQs('PBO_Get_Packages_faqs'));
  }

  private async select(card: PackageCard): Promise<void> {
    const { cards, isTosSignedByPlanExists, isSubscribedPlanExists } = this.offers();
    // Checked before anything else, as going on below would place a second order for a package
    // whose payment is still open.
    if (this.keptPackage.isUnfinished(card)) return this.keptPackage.goOn();
    const isUpgradable = cards.some(({ eligibleToUpgrade }) => eligibleToUpgrade);
    // A current Platinum at 149 is free while Diamond can be upgraded to, but not if no card is
    // eligible. GLD is free whatever its price.
    const isFree = card.price === 0 || card.code === 'GLD' || (!!card.currentPlan && isUpgradable);
    // Saying no also unticks the box, so the next choice starts without it.
    if (isFree && !(await this.isSure(card))) return this.doNotShowThisPage.set(false);
    // The second part covers the current package when it isn't free, for example the only one on
    // offer. It is kept without a question.
    const isKept = isFree || (isSubscribedPlanExists && card.currentPlan);
    if (isTosSignedByPlanExists && isKept) {
      return this.keptPackage.keep(card, this.offers(), this.doNotShowThisPage());
    }
    // The terms are asked for only if no plan has them signed. Declining them ends the choice with
    // nothing stored or sent.
    if (isTosSignedByPlanExists || (await this.packageTexts.areTermsAgreed())) await this.goToBillingInfo(card);
  }

  private async isSure({ name: packageName }: PackageCard): Promise<boolean> {
    const message = this.texts.getValue('pricingModel.packageBuyOut.continueWithGoldAlertMsg', { packageName });
    // Anything but a confirmation counts as a no, including a question that ends without an
    // answer.
    return !!(await this.questions.ask({ message }, { 'common.cancel': false, 'common.confirm': true }));
  }

  private async goToBillingInfo(card: PackageCard): Promise<void> {
    const { oid: selectedPackageOid, name, code, price } = card;
    const reference = offersReference(this.offers());
    const donotShow = this.doNotShowThisPage();
    // The choice is stored before startPurchase, so that it is already there when the next page
    // opens.
    this.pricing.selectedPackageOid$.next(selectedPackageOid);
    this.pricing.userBuyoutsReference$.next({ ...reference, donotShow, selectedPackageOid });
    this.store.updateSelectedServiceCatalog(card);
    this.pricing.track('PF_Service_Packages_Select', {
      selectedPackageOid,
      selectedPackageName: name,
      selectedPackageCode: code,
      selectedPackagePrice: price,
      ...reference,
      donotShow,
    });
    await this.pricing.startPurchase('package_buyout');
  }
}
