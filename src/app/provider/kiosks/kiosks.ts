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

const { GET_KIOSK_CONFIGURATION_LIST, GET_KIOSK_CONFIGURATION_QR_CODE } = ServiceCatalogue.PROVIDER_APP_SERVICES_CONFIG;

/** What a hospital's badge-printing kiosks need from its staff. */
@Service()
export class Kiosks {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Whether the user's health system has any. */
  async areConfigured(): Promise<boolean> {
    const query = `?customerOid=${this.profiles.getLoginUserProfile().customerOid}`;
    this.analytics.trackRequestEvent('Configuration_KIOSK_LIST', { data: query });
    const answer = await this.http.call<unknown>(GET_KIOSK_CONFIGURATION_LIST, query);
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('GET_CONFIGURE_KIOSK_Failure', { status: failureDetail(answer.failure) });
    }
    return answer.end === 'answered' && Array.isArray(answer.value) && answer.value.length > 0;
  }

  /** Opens the code that a new kiosk is configured by, unless the user has gone elsewhere by then. */
  async showReconfigureKioskQRCode(): Promise<void> {
    const page = this.arrivals.url();
    const answer = await this.ui.whileLoading(this.texts.getValue('configureKiosk.label.loading'), async () => {
      const customerOid = await this.refresher.currentCustomerOid();
      if (customerOid === undefined) return undefined;
      this.analytics.trackRequestEvent('Configuration_QR_Code', { data: customerOid });
      return this.http.call<object>(GET_KIOSK_CONFIGURATION_QR_CODE, customerOid);
    });
    if (answer?.end === 'answered') {
      this.analytics.trackRequestEvent('Configure_QRcode_Success', answer.value);
      if (page === this.arrivals.url()) await this.arrivals.open('/reconfigure-kiosk', { configureInfo: answer.value });
    } else if (answer?.end === 'refused') {
      const message = failureDetail(answer.failure);
      this.analytics.trackRequestEvent('Configure_QRcode_Failure', { status: message });
      const header = this.texts.getValue('common.alert');
      this.ui.showBasicAlertWithReturnFn({ header, message }, this.texts.getValue('common.OK'));
    }
  }
}
