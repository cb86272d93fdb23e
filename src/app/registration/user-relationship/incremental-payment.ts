/*
 * Finds out whether the chosen departments cost extra and, if so, leads the representative to the
 * payment. The result tells the caller whether it may save the relationship now: true when nothing
 * is due, false after a failure, a refusal by the user or the start of a payment. The price is
 * requested first, then confirmed in a dialog, and only then does the registration call open the
 * way to the pricing pages. A discount mark in PricingService accompanies that last step.
 */
import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { usDollars } from '../../pricing/amounts';
import { isPriced } from '../../pricing/orders';
import { PriceOrderResponse } from '../../pricing/store/order-records';
import { PricingModelOperations } from '../../pricing/store/pricing-model-operations';
import { PricingService } from '../../session/purchase/pricing.service';
import { RegisteringAccount } from '../registering-account';
import { isCovered, Relationship } from './relationship';

/** The extra payment for departments that a representative's discounted membership does not cover. */
@Service()
export class IncrementalPayment {
  private readonly store = inject(PricingModelOperations);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Resolves with true when nothing is due. Otherwise the representative pays on the pricing pages, if they want to. */
  async isNothingDue(account: RegisteringAccount, relationship: Relationship): Promise<boolean> {
    const { oid: userOid, vendorOid, nonTraditionalConfig, nonTraditionalUser } = this.profiles.getLoginUserProfile();
    // One missing condition is enough for true, without any request to the server.
    if (!nonTraditionalConfig || !nonTraditionalUser || isCovered(relationship)) return true;

    // Taken before the request, so that the dialog doesn't appear over another page if the user
    // leaves while the price is loading.
    const isHere = this.arrivals.stay();
    const end = await this.store.placeOrder({ userOid, vendorOid, traditionalConversion: true });
    // The order call resolves with how it ended, not with the price. The price is read from the
    // stream afterwards, and only after an answer.
    const order = end === 'answered' ? await firstValueFrom(this.store.getOrderPriceSuccess$) : null;
    if (!isPriced(order)) {
      // After any other failure, the user has been told already.
      if (end === 'answered' || end === 'refused') {
        this.ui.showAlert((await firstValueFrom(this.store.getOrderPriceFailed$)) ?? '');
      }
      return false;
    }
    // A total of 0 lets the caller save at once, while 1249.5 goes on to the dialog.
    if (order.totalPrice <= 0) return true;
    // The result stays false even when the payment begins. Saving has to wait until the
    // representative returns from it.
    if (isHere() && (await this.mayCost(order))) await this.pay(account);
    return false;
  }

  /**
   * Resolves with true for "Continue" alone; cancelling or closing the dialog counts as no.
   * Analytics gets the server's notice up to its first full stop, so 'Pay now. Then go on.'
   * becomes 'Pay now', and a missing one becomes 'NA'.
   */
  private async mayCost({ totalPrice = 0, attention, action = '', status = '' }: PriceOrderResponse): Promise<boolean> {
    const event = 'RRP_Incremental_Attention';
    this.analytics.trackRequestEvent(event, {
      category: 'RRP_Incremental_Pay',
      action: event,
      totalAmount: totalPrice,
      attention: attention?.split('.')[0] ?? 'NA',
      priceResponseAction: action,
      status,
    });
    const header = this.texts.getValue('accounts.label.attention');
    const message =
      'Your discounted Sentrova Credentialing membership does not allow you access to the chosen departments. ' +
      `The amount of <b>${usDollars(totalPrice)}</b> will be due in order to complete this update to your account ` +
      'registration.<br><br>Are you sure you want to proceed?';
    return !!(await this.questions.ask({ header, message }, { 'common.cancel': false, 'common.continue': true }));
  }

  private async pay({ customerOid, vendorRepOid: repOid, customerCompanyName: companyName }: RegisteringAccount) {
    // The mark must be set before the registration call, during which the pricing pages may open.
    // The coupon id is emptied with it, so that no earlier coupon is carried along.
    this.pricing.isNonTraditionalUser$.next(true);
    this.pricing.nonTraditionalCouponId$.next(null);
    const { vendorOid } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent('RRP_Incremental_Pay', { selectedIdns: customerOid, repOid, vendorOid });
    // Has to finish before the address is checked, as the call is what may open the pricing pages.
    await this.pricing.callRegistrationStatus({ customerOid, repOid, companyName }, 'registration-user-relationship');
    // The pricing pages remove the mark when they close. If they never opened, it would count for another purchase.
    if (!this.arrivals.url().startsWith('/pricing-model')) this.pricing.endNonTraditional();
  }
}
