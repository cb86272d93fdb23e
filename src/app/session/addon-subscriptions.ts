import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { forUser } from '../core/catalogue/for-user';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { failureParams } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';

/** An add-on as its user holds it, or could buy it. The server sends more than is read so far, and may leave out any. */
export interface AddonSubscription {
  paid?: boolean;
  /** Whom to ask: a phone number, a note to it, an e-mail address. */
  supports?: readonly string[] | null;
}

const { GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** What the signed-in user has bought beside the membership. */
@Service()
export class AddonSubscriptions {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  /** The credentialing service; nothing when the answer does not come. */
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
    return answer.value;
  }
}
