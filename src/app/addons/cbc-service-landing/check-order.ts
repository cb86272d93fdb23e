/*
 * Takes a background check from the confirmation page to an order and reports to the calling page
 * how far it got. `begin` opens the confirmation modal, and its answer decides the path: nothing,
 * a refresh, an order without payment through `invokeSaveOrder`, or the pricing pages through
 * `pay`. The user's answers are kept in `PricingService.selectedCbcAddonAttributes`, which
 * outlives a single call, so a later `begin` can fill them in again. `showNext` is separate and
 * isn't called from `begin`.
 */
import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Device } from '../../platform/device';
import { AddonPurchase } from '../../session/purchase/addon-purchase';
import { AddonSubscription } from '../../session/purchase/addon-subscriptions';
import { CbcAddonAttributes, PricingService } from '../../session/purchase/pricing.service';
import { CbcConfirmation } from '../cbc-confirmation/confirmation';

/**
 * The dynamic import loads the modal's code when the page is opened, not with this service. The
 * import of `CbcConfirmation` above is used just as a type.
 */
const confirmationPage: LazyPage = () =>
  import('../cbc-confirmation/cbc-confirmation.modal').then((m) => m.CbcConfirmationModal);

/**
 * What an order means for the page where it began: the check on it is the same, has changed, may have changed
 * ("unknown", as the answer was lost or the user has gone to pay), or is ordered now.
 */
export type OrderEnd = 'same' | 'changed' | 'unknown' | 'ordered';

/** Orders a criminal background check. The pricing pages open unless the user's package includes the check. */
@Service()
export class CheckOrder {
  private readonly http = inject(HttpService);
  private readonly purchase = inject(AddonPurchase);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly device = inject(Device);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  async begin(check: AddonSubscription): Promise<OrderEnd> {
    const { status: featureStatus, attributeVersions, bgoCbcSlotAvailability } = check;
    // After a failed order, the user's answers are filled in again.
    const last = this.pricing.selectedCbcAddonAttributes;
    const isOwn = last?.userOid === this.profiles.getLoginUserProfile().oid;
    // `isOwn` alone would not do: with no earlier answers and a profile without `oid`, it compares
    // undefined with undefined and is true. Answers kept under another `userOid` are passed over
    // in favour of the values on the check.
    const { sorRefId, sopRefId, intlRep } = last && isOwn ? last : check;
    // Status, versions and slot availability come from the current check even when the three
    // answers come from the earlier attempt.
    const known = { featureStatus, sorRefId, sopRefId, intlRep, attributeVersions, bgoCbcSlotAvailability };
    const answer = await this.modals.open<CbcConfirmation>(confirmationPage, known);
    if (!answer) return 'same';
    if ('refresh' in answer) {
      // Forgets the kept answers, so the next `begin` starts from the values of the reloaded
      // check.
      this.pricing.selectedCbcAddonAttributes = undefined;
      return 'changed';
    }
    const attributes = answer.selectedCbcAddonAttributes;
    // Stored before either way of ordering, so the answers are still there if the order fails or
    // the user comes back from the pricing pages.
    this.pricing.selectedCbcAddonAttributes = attributes;
    // The presence of the key counts, not its value: it marks an order that is placed here without
    // payment.
    if ('invokeSaveOrder' in answer) return this.invokeSaveOrder(check, attributes);
    return (await this.pay(check, attributes)) ? 'unknown' : 'same';
  }

  /** Sends the user on to the partner's disclaimer, unless they close the alert. */
  async showNext(): Promise<void> {
    const question = {
      header: this.texts.getValue('whats.next.label'),
      message: this.texts.getValue('cbc.addon.orderSuccess.message'),
      backdropDismiss: true,
    };
    // Closing the alert gives no true result, so the navigation below is skipped.
    const isWanted = await this.questions.ask(question, { 'common.continue': true });
    if (isWanted) await this.arrivals.open('/cbc-acknowledgement');
  }

  /**
   * The answers travel along as details of the purchase. The default for `featureOid` applies to
   * undefined, not to null.
   */
  private pay({ featureOid = '', name }: AddonSubscription, attributes: CbcAddonAttributes): Promise<boolean> {
    const { sorRefId, sopRefId, intlRep } = attributes;
    const about = { featureName: name, sorRefId, sopRefId, intlRep };
    return this.purchase.begin(featureOid, 'cbcAddonService', 'CBC_Purchase_Now_Click', about);
  }

  private async invokeSaveOrder(check: AddonSubscription, attributes: CbcAddonAttributes): Promise<OrderEnd> {
    const { vendorOid, userOid, featureOid } = check;
    // The two reference ids are sent as numbers, so '12' becomes 12, while the other ids go out as
    // they are.
    const order = {
      vendorOid,
      userOid,
      featureOid,
      type: 'addon',
      attributeOid: attributes.sorAttributeOid,
      source: this.device.source,
      stateOfResidenceRefId: Number(attributes.sorRefId),
      stateOfPositionRefId: Number(attributes.sopRefId),
    };
    // Tracked before the call, so an attempt is recorded even if its answer never arrives.
    this.pricing.track('Place_Order_Cbc_No_Pay', order);
    const entry = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.PRICING_PLACE_ORDER;
    const answer = await this.http.call<{ status?: string }>(entry, order);
    switch (answer.end) {
      case 'answered': {
        const actionLbl = 'CBC Place Order no payment success';
        this.pricing.track('Place_Order_Cbc_No_Pay_success', { ...answer.value, actionLbl });
        // The comparison ignores case, so 'PURCHASED' counts too. An answer without a status falls
        // through to the message and 'changed'.
        if (answer.value.status?.toLowerCase() === 'purchased') return 'ordered';
        await this.questions.tell();
        return 'changed';
      }
      case 'refused': {
        const about = { ...failureParams(answer.failure), action: 'CBC Place Order no payment failed' };
        this.pricing.track('Place_Order_Cbc_No_Pay_error', about);
        // The alert isn't awaited, so the caller gets 'same' at once. The kept answers remain for
        // the next attempt.
        this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
        return 'same';
      }
      // The order may have reached the server, so the page can't rely on the check it shows.
      case 'reported':
        return 'unknown';
      default:
        return 'same';
    }
  }
}
