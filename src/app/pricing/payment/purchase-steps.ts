import { inject, Service } from '@angular/core';
import { firstValueFrom, lastValueFrom, Observable } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CallFailure, failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Device } from '../../platform/device';
import { CbcAddonAttributes } from '../../session/pricing.service';
import { CouponRedemption, SaveVendorRepRequest, SubscriptionItem } from '../store/order-records';
import { PricingModelOperations } from '../store/pricing-model-operations';
import { PricingModelService } from '../store/pricing-model.service';
import { Sale } from './sale';

/** What follows a purchase, request by request. All resolve with whether it is done; if not, the buyer was told why. */
@Service()
export class PurchaseSteps {
  private readonly store = inject(PricingModelOperations);
  private readonly service = inject(PricingModelService);
  private readonly http = inject(HttpService);
  private readonly device = inject(Device);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  async subscribe(items: readonly SubscriptionItem[]): Promise<boolean> {
    const isDone = (await this.store.updateUserSubscription(items)) === 'answered';
    if (isDone) this.analytics.trackSuccessEvent('getUpdateSubscriptionSuccess', { status: 'success' });
    return isDone;
  }

  async saveVendorRep(request: SaveVendorRepRequest): Promise<boolean> {
    if ((await this.store.saveVendorRep(request)) !== 'answered') return false;
    const answer = await firstValueFrom(this.store.getSaveVendorRepResponse$);
    const isSaved = answer?.status?.toLowerCase() === 'success';
    if (!isSaved) this.ui.showAlert('');
    return isSaved;
  }

  async redeem(redemption: CouponRedemption): Promise<boolean> {
    return (await this.store.updateCouponRedeemed(redemption)) === 'answered';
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
  async registerCheck(check: CbcAddonAttributes, { userId: email, userOid = '' }: Sale['buyer']): Promise<boolean> {
    const { type, status, sopRefId, sorRefId, intlRep } = check;
    const { SAVE_BACKGROUND_CHECKS_REGISTRATION, UPDATE_BACKGROUND_CHECKS_STATUS } =
      ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
    const about = { type, sopRefId, sorRefId, intlRep, email, origin: this.device.source, acknowledged: false };
    const [entry, registration] = status
      ? [forUser(UPDATE_BACKGROUND_CHECKS_STATUS, userOid), { ...about, status: 'I' }]
      : [SAVE_BACKGROUND_CHECKS_REGISTRATION, { ...about, userOid, status: 'INCOMPLETE' }];
    const event = entry.gaEvent!.action;
    const serviceComponent = 'billing-info';
    this.analytics.trackRequestEvent(event, registration);
    const answer = await this.http.call(entry, registration);
    if (answer.end === 'answered') {
      this.analytics.trackSuccessEvent(`${event}_Success`, { status: 'Success', serviceComponent });
    } else if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent(`${event}_Failure`, { ...failureParams(answer.failure), serviceComponent });
      this.ui.showAlert(failureDetail(answer.failure));
    }
    return answer.end === 'answered';
  }

  /** The answer to a request beside the store, which nobody else would tell the refusal of. */
  async answerTo<T>(request: Observable<T>): Promise<T | undefined> {
    return lastValueFrom(request, { defaultValue: undefined }).catch((failure: CallFailure) => {
      this.ui.showAlert(failureDetail(failure));
      return undefined;
    });
  }
}
