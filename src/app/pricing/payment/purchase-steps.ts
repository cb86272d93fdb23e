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
 * What follows a purchase, request by request. As a rule they resolve with whether it is done; if not, the buyer was told
 * why.
 */
@Service()
export class PurchaseSteps {
  private readonly store = inject(PricingModelOperations);
  private readonly service = inject(PricingModelService);
  private readonly checks = inject(BackgroundCheckRegistrations);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** The session in which money has gone back, until what it was for is registered. */
  private refundedIn: number | undefined;

  /** Money has gone back, or may have: it must not do so again. */
  get isRefunded(): boolean {
    return this.refundedIn === this.profiles.signOuts;
  }

  /** Only a refused refund may be sent again. */
  async giveBack(request: RefundRequest): Promise<CommandEnd> {
    this.refundedIn = this.profiles.signOuts;
    const end = await this.store.saveRefund(request);
    if (end === 'refused') this.refundedIn = undefined;
    return end;
  }

  subscribe(items: readonly SubscriptionItem[]): Promise<boolean> {
    return this.isDone(this.store.updateUserSubscription(items), 'getUpdateSubscriptionSuccess');
  }

  async saveVendorRep(request: SaveVendorRepRequest): Promise<boolean> {
    if ((await this.store.saveVendorRep(request)) !== 'answered') return false;
    const answer = await firstValueFrom(this.store.getSaveVendorRepResponse$);
    const isSaved = answer?.status?.toLowerCase() === 'success';
    if (isSaved) {
      this.refundedIn = undefined;
      this.analytics.trackSuccessEvent('getSaveVendorRepRes', { status: 'success' });
    } else {
      this.ui.showAlert('');
    }
    return isSaved;
  }

  /** For a representative of a company that has prepaid. */
  saveUserDetails(request: SaveUserDetailsRequest): Promise<boolean> {
    return this.isDone(this.store.saveUserDetails(request), 'getSaveUserDetailsRes');
  }

  redeem(redemption: CouponRedemption): Promise<boolean> {
    return this.isDone(this.store.updateCouponRedeemed(redemption), 'updateCouponRedeemedRes');
  }

  /** Has somebody look after a company whose contract has run over its limit. */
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

  /** Tells the partner's service of a background check that was bought. */
  registerCheck(check: CbcAddonAttributes, { userId: email, userOid }: Sale['buyer']): Promise<boolean> {
    const { type, status, sopRefId, sorRefId, intlRep = false } = check;
    const about = { type, sopRefId, sorRefId, intlRep, email, userOid };
    const registration = { ...about, status: status ? ('I' as const) : ('INCOMPLETE' as const) };
    return this.checks.save(registration, !!status, { serviceComponent: 'billing-info' });
  }

  /** The answer to a request beside the store, which nobody else would tell the refusal of. */
  async answerTo<T>(request: Observable<T>): Promise<T | undefined> {
    return lastValueFrom(request, { defaultValue: undefined }).catch((failure: CallFailure) => {
      this.ui.showAlert(failureDetail(failure));
      return undefined;
    });
  }

  /** Of which analytics hears. */
  private async isDone(command: Promise<CommandEnd>, event: string): Promise<boolean> {
    const isDone = (await command) === 'answered';
    if (isDone) this.analytics.trackSuccessEvent(event, { status: 'success' });
    return isDone;
  }
}
