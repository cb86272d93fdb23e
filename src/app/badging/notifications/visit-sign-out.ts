import { inject, Service } from '@angular/core';
import { appId } from '../../../../capacitor.config.json';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { deviceStamp } from '../../core/time/date-formats';
import { Questions } from '../../core/ui/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { SignInDetails } from '../../session/registration/rep-account';
import { AccountsProvider } from '../accounts-provider';
import { GeofenceEntry } from '../places/fences';
import { BadgingDao } from '../stored/badging-dao';
import { StoredVisits } from '../stored/stored-visits';

/** Signs the user out of a facility that they have left. */
@Service()
export class VisitSignOut {
  private readonly http = inject(HttpService);
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly profiles = inject(LoginProfileService);
  private readonly accounts = inject(AccountsProvider);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Asks first. Only a badge is signed out at the server; a PIN's visit ends on the phone. */
  async doSignout({ text, data }: LocalNotificationRecord): Promise<void> {
    // The offer may also come from an account's row, which names no more than the place.
    const { location, locationName = location, badgeNumber, userPlanVisitOid } = data as GeofenceEntry & SignInDetails;
    const isLeaving = await this.questions.ask({ header: text }, { 'common.no': false, 'common.yes': true });
    if (isLeaving === undefined) return;
    if (!isLeaving) {
      const hint = `You can sign out on the Badging page at any time if you choose not to re-enter ${locationName}.`;
      this.ui.showBasicAlert('', hint, this.texts.getValue('common.ok'));
      return;
    }
    // The notification may be about somebody else's visit.
    const [visit] = userPlanVisitOid ? await this.dao.getPlanAVisitById(userPlanVisitOid) : [];
    if (visit && visit.userOid !== this.profiles.getLoginUserProfile().oid) return;
    // At a checkpoint there may have been no badge yet.
    if (badgeNumber && !(await this.signOutRequest(badgeNumber))) return;
    if (userPlanVisitOid) await this.visits.removeVisit(userPlanVisitOid);
    if (badgeNumber) {
      const message = markup`You have signed out from ${locationName}.`;
      this.ui.showConfirmAlert({ message, buttons: [this.texts.getValue('common.ok')] });
    }
    await this.accounts.reloadOrOpen(badgeNumber ? '/supplier-menu/accounts' : '/supplier-menu/badging');
  }

  /** Whether the server has signed the badge out; otherwise the user knows why not. */
  private async signOutRequest(badgeNumber: string): Promise<boolean> {
    const { userId } = this.profiles.getLoginUserProfile();
    const request = {
      badgeNumber,
      localTime: deviceStamp(new Date()),
      emailId: userId,
      requesterEmailId: userId,
      signoutPoeOid: 'MOBILE_SIGN_OUT',
      signoutPoeName: 'MOBILE_SIGN_OUT',
      signoutLocationOid: 'MOBILE_SIGN_OUT',
      signoutLocationName: 'MOBILE_SIGN_OUT',
      mobileAppId: appId,
      osVersion: this.ui.getPhoneOSVersion(),
      phoneType: this.ui.getPhoneType(),
      deviceId: this.ui.getUniqueDeviceId(),
    };
    this.analytics.trackRequestEvent('Badging_Sign_Out', request);
    const result = await this.http.call(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.SIGN_OUT_FROM_LOCATION, request);
    if (result.end === 'refused') this.ui.showAlert(failureDetail(result.failure));
    return result.end === 'answered';
  }
}
