import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { fillPath } from '../../core/catalogue/fill-path';
import { forUser } from '../../core/catalogue/for-user';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { PricingService } from './pricing.service';

/** An add-on that the user has bought or can buy. The server may leave out any member. */
export interface AddonSubscription {
  /** The id under which the add-on can be bought. */
  featureOid?: string;
  name?: string;
  userOid?: string;
  vendorOid?: string;
  /** In US dollars. */
  price?: number;
  paid?: boolean;
  renewsOn?: string;
  /** The support contacts: a phone number, a note about it, and an email address. */
  supports?: readonly string[] | null;

  // The members below are those of the criminal background check.
  /** A `BackgroundCheckStatus`; empty before the first purchase. */
  status?: string;
  bgValidityText?: string;
  bgValidityDate?: string;
  /** The texts of the buttons for the user's next step, and for a further one. */
  action?: string;
  subAction?: string;
  /** The user has agreed to be sent to the partner who runs the check. */
  acknowledged?: boolean;
  /** The partner's ids of the states where the user lives and works. */
  sorRefId?: string | number;
  sopRefId?: string | number;
  /** The user has no Social Security Number. */
  intlRep?: boolean;
  /** States whose residents have to pay, whatever their package includes. */
  attributeVersions?: readonly { attributeOid?: string }[] | null;
  /** The user's package still includes a check, which costs `displayPrice`. */
  bgoCbcSlotAvailability?: boolean;
  displayPrice?: number;
}

const { GET_ADDON_SUBSCRIPTION_DETAILS, GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION } =
  ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** Turns prices that are null into undefined. */
const subscriptionOf = (answer: AddonSubscription): AddonSubscription => ({
  ...answer,
  price: answer.price ?? undefined,
  displayPrice: answer.displayPrice ?? undefined,
});

/** Loads the add-ons that the signed-in user has, or can buy, besides the membership. */
@Service()
export class AddonSubscriptions {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads the credentialing service. Returns undefined if that fails. */
  async credentialingService(how?: Pick<HttpServiceConfig, 'quiet'>): Promise<AddonSubscription | undefined> {
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent('PF_GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION', { userOid });
    const entry = { ...forUser(GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION, userOid), ...how };
    const answer = await this.http.call<AddonSubscription>(entry, '');
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('Get_MyCredentialingService_Error', failureParams(answer.failure));
    }
    if (answer.end !== 'answered') return undefined;
    this.analytics.trackSuccessEvent('Get_MyCredentialingService_Success', answer.value);
    return subscriptionOf(answer.value);
  }

  /** Loads the criminal background check. Returns undefined if that fails. */
  async backgroundCheck(): Promise<AddonSubscription | undefined> {
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    const ids = { userOid, featureName: 'Criminal Background Check' };
    this.pricing.track('CBC_Subscription_Details', ids);
    const answer = await this.http.call<AddonSubscription>(fillPath(GET_ADDON_SUBSCRIPTION_DETAILS, ids), '');
    if (answer.end === 'refused') {
      const action = 'CBC Subscription Details Failed';
      this.pricing.track('Get_CBC_Subscrip_Error', { ...failureParams(answer.failure), action });
    }
    if (answer.end !== 'answered') return undefined;
    const actionLbl = 'CBC Subscription Details Success';
    this.pricing.track('Get_CBC_Subscrip_Success', { ...answer.value, actionLbl });
    return subscriptionOf(answer.value);
  }
}
