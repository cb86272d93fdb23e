import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';

const { GET_KIOSK_CONFIGURATION_LIST, GET_KIOSK_CONFIGURATION_QR_CODE, GET_KIOSK_SUBSCRIPTION } =
  ServiceCatalogue.PROVIDER_APP_SERVICES_CONFIG;

/** The QR code that configures a kiosk for its location. */
export interface KioskConfigureInfo {
  /** A JPEG in base64. */
  QR_CODE: string;
  /** The width and height in pixels, if the size is fixed. */
  qrCodeSize?: number;
}

/** Whether the kiosks of a health system print badges for vendors, visitors or both. */
export type KioskSubscriptionMode = 'dual' | 'vendor' | 'visitor';

/** Looks up and configures a hospital's badge-printing kiosks. */
@Service()
export class Kiosks {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Whether the user's health system has any kiosks. */
  async areConfigured(): Promise<boolean> {
    const { query } = this;
    this.analytics.trackRequestEvent('Configuration_KIOSK_LIST', { data: query });
    const answer = await this.http.call<unknown>(GET_KIOSK_CONFIGURATION_LIST, query);
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('GET_CONFIGURE_KIOSK_Failure', { status: failureDetail(answer.failure) });
    }
    return answer.end === 'answered' && Array.isArray(answer.value) && answer.value.length > 0;
  }

  /** Resolves with undefined if the request fails; the user has been told by then. */
  async getKioskSubscription(): Promise<KioskSubscriptionMode | undefined> {
    const { query } = this;
    this.analytics.trackRequestEvent('Configuration_QR_Code', { data: query });
    const answer = await this.http.call<unknown>(GET_KIOSK_SUBSCRIPTION, query);
    if (answer.end === 'answered') {
      this.analytics.trackRequestEvent('KioskSubscription_Success', { data: answer.value });
      return subscriptionMode(answer.value);
    }
    if (answer.end === 'refused') {
      const status = failureDetail(answer.failure);
      this.analytics.trackRequestEvent('KioskSubscription_Failure', { status });
      this.ui.showAlert(status, 'common.OK');
    }
    return undefined;
  }

  /** Loads the QR code for a new kiosk and opens its page, unless the user has left meanwhile. */
  async showReconfigureKioskQRCode(): Promise<void> {
    const isHere = this.arrivals.stay();
    const loadingMessage = this.texts.getValue('configureKiosk.label.loading');
    const answer = await this.refresher.forCurrentCustomer(loadingMessage, (customerOid) => {
      this.analytics.trackRequestEvent('Configuration_QR_Code', { data: customerOid });
      return this.http.call<KioskConfigureInfo>(GET_KIOSK_CONFIGURATION_QR_CODE, customerOid);
    });
    if (answer?.end === 'answered') {
      this.analytics.trackRequestEvent('Configure_QRcode_Success', answer.value);
      if (isHere()) await this.arrivals.open('/reconfigure-kiosk', { configureInfo: answer.value });
    } else if (answer?.end === 'refused') {
      const status = failureDetail(answer.failure);
      this.analytics.trackRequestEvent('Configure_QRcode_Failure', { status });
      this.ui.showAlert(status, 'common.OK');
    }
  }

  private get query(): string {
    return `?customerOid=${this.profiles.getLoginUserProfile().customerOid}`;
  }
}

/** The server answers with words like "Dual Mode", either one text or a list. */
export function subscriptionMode(answer: unknown): KioskSubscriptionMode {
  const words = JSON.stringify(answer) ?? '';
  if (words.includes('Dual Mode')) return 'dual';
  return words.includes('Visitor Only Mode') && !words.includes('Vendor Only Mode') ? 'visitor' : 'vendor';
}
