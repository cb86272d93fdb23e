import { inject, Service } from '@angular/core';
import { firstValueFrom, lastValueFrom, Observable } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { CallFailure, failureDetail } from '../../core/http/failures';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BackgroundCheckRegistrations } from '../../documents/background-checks/background-check-registrations';
import { CbcAddonAttributes } from '../../session/purchase/pricing.service';
import {
  CouponRedemption,
  RefundRequest,
  SaveUserDetailsRequest,
  SaveVendorRepRequest,
  SubscriptionItem,
} from '../store/order-records';
import { CommandEnd } from '../store/pricing-model-effects';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { PricingModelService } from '../store/pricing-model.service';
import { Sale } from './sale';

/**
 * The requests that follow a purchase. Most of these methods resolve with false if the request fails, after telling the
 * buyer why.
 */
@Service()
export class PurchaseSteps {
  private readonly store = inject(PricingModelOperations);
  private readonly service = inject(PricingModelService);
  private readonly checks = inject(BackgroundCheckRegistrations);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** The amounts that were refunded, or may have been, until the registration that each belongs to is complete. */
  private readonly refunded = new Set<number>();

  constructor() {
    this.profiles.sessionEnds.subscribe(() => this.refunded.clear());
  }

  /** Whether this amount must not be refunded again. */
  isRefunded(amount: number): boolean {
    return this.refunded.has(amount);
  }

  /** A refund may be sent again only if it was refused. */
  async giveBack(request: RefundRequest): Promise<CommandEnd> {
    this.refunded.add(request.amount);
    const end = await this.store.saveRefund(request);
    if (end === 'refused') this.endRefund(request.amount);
    return end;
  }

  /** Allows the next refund of this amount, once the registration after the last one is complete. */
  endRefund(amount: number): void {
    this.refunded.delete(amount);
  }

  subscribe(items: readonly SubscriptionItem[]): Promise<boolean> {
    return this.isDone(this.store.updateUserSubscription(items), 'getUpdateSubscriptionSuccess');
  }

  async saveVendorRep(request: SaveVendorRepRequest): Promise<boolean> {
    if ((await this.store.saveVendorRep(request)) !== 'answered') return false;
    const answer = await firstValueFrom(this.store.getSaveVendorRepResponse$);
    const isSaved = answer?.status?.toLowerCase() === 'success';
    if (isSaved) this.analytics.trackSuccessEvent('getSaveVendorRepRes', { status: 'success' });
    else this.ui.showAlert();
    return isSaved;
  }

  /** Only for representatives of prepaid companies. */
  saveUserDetails(request: SaveUserDetailsRequest): Promise<boolean> {
    return this.isDone(this.store.saveUserDetails(request), 'getSaveUserDetailsRes');
  }

  redeem(redemption: CouponRedemption): Promise<boolean> {
    return this.isDone(this.store.updateCouponRedeemed(redemption), 'updateCouponRedeemedRes');
  }

  /** Opens a support ticket for a company whose contract has exceeded its limit. */
  async openTicket({ fein, supplierName: organizationName }: Sale['buyer']): Promise<boolean> {
    const ticket = this.service.createSupportContractTicket({
      type: 'RSP',
      subType: 'Upgrade',
      requestOrigin: 'Sentrova Application',
      requestDetails: 'Service Package overage limit exceeded for this prepaid supplier.',
      fein,
      organizationName,
    });
    return !!(await this.answerTo(ticket));
  }

  /** Registers a purchased background check with the partner's service. */
  registerCheck(check: CbcAddonAttributes, { userId: email, userOid }: Sale['buyer']): Promise<boolean> {
    const { type, status, sopRefId, sorRefId, intlRep = false } = check;
    const about = { type, sopRefId, sorRefId, intlRep, email, userOid };
    const registration = { ...about, status: status ? ('I' as const) : ('INCOMPLETE' as const) };
    return this.checks.save(registration, !!status, { serviceComponent: 'billing-info' });
  }

  /** Sends a request that doesn't go through the store, and shows the reason if it is refused. */
  async answerTo<T>(request: Observable<T>): Promise<T | undefined> {
    return lastValueFrom(request, { defaultValue: undefined }).catch((failure: CallFailure) => {
      this.ui.showAlert(failureDetail(failure));
      return undefined;
    });
  }

  /** Resolves with whether the command succeeded, and reports a success to analytics. */
  private async isDone(command: Promise<CommandEnd>, event: string): Promise<boolean> {
    const isDone = (await command) === 'answered';
    if (isDone) this.analytics.trackSuccessEvent(event, { status: 'success' });
    return isDone;
  }
}
