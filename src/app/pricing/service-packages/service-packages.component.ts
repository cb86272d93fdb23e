/*
 * Loads the packages that a representative can get, shows them as cards and turns a choice into a
 * priced order. Each entry of the page runs `load`, which asks for the company first and then for
 * its packages; if there are none, `goOnWithout` may move on with the existing order. A choice
 * runs through `select`, which checks the order and the terms, has the order priced by the store
 * and passes it to `goOn`. The order itself lives in the shared `Purchase`. Since the user can
 * leave during any of these waits, the page checks that it is still current before it orders or
 * navigates.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkCircle } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { PricingService } from '../../session/purchase/pricing.service';
import { ServicePackage } from '../../session/purchase/service-package';
import { itemOf } from '../orders';
import { PackageCardComponent } from '../packages/package-card/package-card.component';
import {
  contractNote,
  isOffered,
  isRenewed,
  offersReference,
  PackageCard,
  packageOffers,
} from '../packages/package-cards';
import { PackageFaqsComponent } from '../packages/package-faqs/package-faqs.component';
import { PackageTexts } from '../packages/package-texts';
import { Purchase } from '../purchase';
import { PriceOrderRequest, PriceOrderResponse } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { WithoutPayment } from '../without-payment';

/** Lets a representative choose a service package, which decides how fast their documents are checked. */
@Component({
  selector: 'app-service-packages',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonIcon,
    L10nPipe,
    NotLoadedComponent,
    PackageCardComponent,
    PackageFaqsComponent,
  ],
  templateUrl: './service-packages.component.html',
  styleUrl: './service-packages.component.scss',
})
export class ServicePackagesComponent {
  private readonly purchase = inject(Purchase);
  private readonly withoutPayment = inject(WithoutPayment);
  private readonly packageTexts = inject(PackageTexts);
  private readonly pricing = inject(PricingService);
  private readonly store = inject(PricingModelOperations);
  private readonly profiles = inject(LoginProfileService);

  protected readonly packages = new LastAnswer(() => this.askForPackages());
  /**
   * Starts with the value of the login profile and is replaced once the company's details arrive.
   * As a signal, it makes `offers` compute the cards again.
   */
  private readonly isPrepaidSupplier = signal(!!this.profiles.getLoginUserProfile().prepaidSupplier);
  protected readonly packageFAQs = signal<string | undefined>(undefined);

  protected readonly offers = computed(() => {
    const isPrepaidSupplier = this.isPrepaidSupplier();
    const isCheckInDiamond = !!this.profiles.getLoginUserProfile().bgoCbcInDiamondPackage;
    // For a prepaid company, the current package keeps its renewal date only if it can be
    // upgraded. Other packages keep theirs whenever `isRenewed` holds.
    const hasEnd = (one: ServicePackage) =>
      isRenewed(one) && !(isPrepaidSupplier && one.currentPlan && !one.eligibleToUpgrade);
    // Packages that lose their date are copied, so the loaded list stays unchanged.
    const packages = (this.packages.value() ?? []).map((one) => (hasEnd(one) ? one : { ...one, renewalDate: '' }));
    return packageOffers(packages, { isPrepaidSupplier, isCheckInDiamond });
  });
  /** The highest package first. */
  protected readonly cards = computed(() => [...this.offers().cards].reverse());

  protected readonly contractNote = contractNote;
  private readonly once = singly();
  /**
   * Counts visits, not loads: calling `load` again on the same visit leaves it alone.
   */
  private entries = 0;

  constructor() {
    addIcons({ checkmarkCircle });
    inject(AnalyticsService).trackPageView('Pricing_Flow/Service_Packages');
    whenEntered(() => {
      // Counted before loading, so that `goOnWithout` finds 1 on the first visit.
      this.entries++;
      void this.load();
    });
  }

  /** Whether the representative is changing the package that they already have. */
  protected get isChange(): boolean {
    return this.purchase.origin === 'manage-package';
  }

  /**
   * During a change, cards that aren't offered get no price. Otherwise the price is shown for
   * every card.
   */
  protected priceOf(card: PackageCard): number | undefined {
    return !this.isChange || isOffered(card) ? card.price : undefined;
  }

  protected async load(): Promise<void> {
    // The previous choice and list are cleared before the request, so that a list from an earlier
    // visit isn't taken for the new answer.
    this.store.updateSelectedServiceCatalog(null);
    this.store.resetState('serviceCatalogsState');
    await this.packages.load();
    if (this.packages.value()) this.packageFAQs.set(await this.packageTexts.getPackageFAQs('PF_Get_Packages_faqs'));
    else await this.goOnWithout();
  }

  protected async onSelectPackage(card: PackageCard): Promise<void> {
    // Keeps a double click from placing two orders.
    await this.once(() => this.select(card));
  }

  private async askForPackages(): Promise<readonly ServicePackage[] | undefined> {
    // The company comes first because its prepaid status affects the offers. Without its details,
    // the packages aren't requested at all and the load counts as unanswered.
    const company = await this.purchase.company();
    if (!company) return undefined;
    const { userId, userOid = '' } = this.purchase.buyer;
    this.isPrepaidSupplier.set(!!company.prepaidSupplier);
    this.pricing.track('PF_Service_Packages_Page_Landing', { userId });
    await this.store.fetchRunningServiceCatalog(userOid);
    // Reads the result from the store after the request has ended. Null becomes undefined, which
    // `load` treats as having no packages.
    return (await firstValueFrom(this.store.getRunningServiceCatalog$)) ?? undefined;
  }

  /**
   * Goes on to the payment of a membership without a package, if the server says why there are none. This happens only
   * on the first visit: a buyer who comes back isn't sent on again.
   */
  private async goOnWithout(): Promise<void> {
    const errorMessage = await firstValueFrom(this.store.getRunningServiceCatalogFailed$);
    // Without a reason from the server, the page stays open and the user can try again.
    if (!errorMessage) return;
    this.pricing.track('PF_Service_Packages_Load_Error', { errorMessage });
    const { order } = this.purchase;
    // The order goes on as it was priced, with no new request. An order that already has a package
    // stays here, because going on would skip the change that the buyer came back for.
    if (order && !itemOf(order, 'package') && this.entries === 1) await this.goOn(order);
  }

  private async select(card: PackageCard): Promise<void> {
    const { isTosSignedByPlanExists } = this.offers();
    const former = this.purchase.order;
    // A package is added to an order with a tier plan. Without such an order, the buyer first has
    // to go back and choose the plan.
    if (!this.isChange && !former) return this.purchase.open('tier-plans', 'back');
    // The terms are requested last, so the user isn't asked during a change or if they are already
    // signed.
    const isAgreed = this.isChange || isTosSignedByPlanExists || (await this.packageTexts.areTermsAgreed());
    // The user may have left the page while the terms were open.
    if (!isAgreed || !this.purchase.isAt('/service-packages')) return;

    this.store.updateSelectedServiceCatalog(card);
    this.keepChoice(card);
    const { userOid, vendorOid } = this.purchase.buyer;
    const request = { userOid, vendorOid, packageOids: [card.oid] };
    // Requests the cards early without waiting for them. A later call of `cards` shares the
    // running request or finds the result in the store.
    if (this.isChange) void this.purchase.cards();
    // A change gets an order of its own; otherwise the existing one is updated. For example, order
    // O2 with plan TIER2 and the choice P is sent with id O2, tierPlanId TIER2 and packageOids
    // [P].
    const order = await this.purchase.priced(
      this.isChange || !former
        ? this.store.placeOrder(request)
        : this.store.placeUpdateOrder({ ...request, ...restOf(former) }),
    );
    // Without an order, pricing has failed and the user has been told, so the page stays open for
    // another choice.
    if (order) await this.goOn(order);
  }

  /** Saves what the checkout needs to know about the choice. */
  private keepChoice({ oid, price, name, code }: PackageCard): void {
    const reference = offersReference(this.offers());
    // The fixed values come after the reference and therefore replace fields of the same name.
    this.pricing.userBuyoutsReference$.next({ ...reference, donotShow: false, selectedPackageOid: '' });
    this.pricing.track('PF_Service_Packages_Select', {
      selectedPackageOid: oid,
      selectedPackagePrice: price,
      selectedPackageName: name,
      selectedPackageCode: code,
      ...reference,
    });
  }

  /** Free orders lead to the billing page, too. Only representatives of prepaid companies are registered right away. */
  private async goOn(order: PriceOrderResponse): Promise<void> {
    // Pricing takes time, and a user who has left in the meantime must not be pulled to another
    // page.
    if (!this.purchase.isAt('/service-packages')) return;
    const isPrepaid = !this.isChange && this.isPrepaidSupplier();
    // A missing total counts as free, just like 0. With a total of 149, even a prepaid company's
    // representative goes to `openBill`, which shows an alert instead if the order is a refund.
    if (isPrepaid && !order.totalPrice) await this.withoutPayment.finish(order);
    else await this.purchase.openBill(order);
  }
}

/** What an order keeps when its package changes. The buyer has to choose the coupon again. */
function restOf(order: PriceOrderResponse): PriceOrderRequest {
  const tier = itemOf(order, 'tierplan');
  // Spreading 0 or undefined adds nothing, so an empty list of health systems and the coupon flag
  // of an undiscounted plan are left out. A plan with a discount of 5 adds `applyCoupon: false`.
  return {
    id: order.oid,
    tierPlanId: tier?.itemId ?? '',
    ...(order.selectedIdns?.length && { selectedIdns: order.selectedIdns }),
    ...(tier?.discountPrice && { applyCoupon: false }),
  };
}
