/*
 * Orders a package with status Purchased and then updates the user's subscription, so that no
 * payment page is needed. The caller asks isUnfinished first and calls goOn instead of keep if the
 * package still has an unfinished payment. keep sends the order within payment.begin, builds the
 * subscription from the item in the answer, and hands the remaining steps to payment.finish. The
 * end callback closes the buyout and leaves the page.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Device } from '../../platform/device';
import { PricingService } from '../../session/purchase/pricing.service';
import { PackageCard, PackageOffers, offersReference } from '../packages/package-cards';
import { Payment } from '../payment/payment';
import { PurchaseSteps } from '../payment/purchase-steps';
import { keptPackage } from '../payment/sale';
import { PriceOrderRequest, SubscriptionItem } from '../store/order-records';
import { PricingModelService } from '../store/pricing-model.service';

const page = '/package-buyout';

/** Keeps a package without a payment, and ends the offer of other packages. */
@Service()
export class KeptPackage {
  private readonly payment = inject(Payment);
  private readonly steps = inject(PurchaseSteps);
  private readonly service = inject(PricingModelService);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly device = inject(Device);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  isUnfinished({ oid }: PackageCard): boolean {
    return this.payment.isUnfinished(oid);
  }

  goOn(): Promise<void> {
    return this.payment.goOn();
  }

  async keep(card: PackageCard, offers: PackageOffers, donotShow: boolean): Promise<void> {
    const { oid: userOid, vendorOid, fein, supplierName } = this.profiles.getLoginUserProfile();
    // The buyout page stores this value when it loads the packages, so it must be set before keep
    // runs. It goes into the subscription and decides whether a ticket is opened.
    const isOverage = this.pricing.prepaidContractForceST$.value;
    const request: PriceOrderRequest = {
      vendorOid,
      userOid,
      packageOids: [card.oid],
      preOrder: false,
      confirmedPreorder: donotShow,
      status: 'Purchased',
      source: this.device.source,
    };
    this.track('Place_Order_Purchased_Req', request);
    await this.payment.begin(async () => {
      const order = await this.ui.whileLoading(() => this.steps.answerTo(this.service.placeOrder(request)));
      // The last item of the order counts as the bought one. An order without items shows an
      // alert, and no order at all ends without one; in both cases no subscription is updated.
      const bought = order?.orderItems?.at(-1);
      if (order && !bought) this.ui.showAlert();
      if (!bought) return;
      const reference = { ...offersReference(offers), donotShow, selectedPackageOid: card.oid };
      // A price other than 0 is acknowledged at once, a free package only with the box ticked: 149
      // gives true, 0 with an unticked box gives false.
      const subscription = {
        ...keptPackage(bought, userOid, { reference, isOverage }),
        subscriptionAcknowledged: card.price !== 0 || donotShow,
      };
      // These are functions, so nothing is sent while the list is built. With an overage there are
      // two steps, otherwise one.
      const steps = [
        () => this.subscribe(subscription),
        ...(isOverage ? [() => this.steps.openTicket({ fein, supplierName })] : []),
      ];
      await this.payment.finish({ bought: card.oid, page, steps, isPaid: false, end: () => this.finish() });
    });
  }

  /** Goes back to the previous page if there is one, otherwise to the accounts. Does nothing if the user has left. */
  async redirectToBack(): Promise<void> {
    // The address is compared first, so back isn't called for a user who is already on another
    // page. The accounts open only if back resolves with false.
    if (this.arrivals.url() !== page || (await this.arrivals.back())) return;
    await this.arrivals.open('/supplier-menu/accounts', undefined, 'root');
  }

  private async subscribe(subscription: SubscriptionItem): Promise<boolean> {
    this.track('Update_User_Subscription_Req', subscription);
    return !!(await this.steps.answerTo(this.service.updateUserSubscription([subscription])));
  }

  private finish(): void {
    this.pricing.endBuyout();
    void this.redirectToBack();
  }

  private track(event: string, parameters: object): void {
    const about = { category: this.pricing.fbaCategory, action: 'userSubscribeDefaultPackage', page: 'package_buyout' };
    // The parameters come last, so a key of theirs would win over the same key in the common ones.
    this.analytics.trackRequestEvent(event, { ...about, ...parameters });
  }
}
