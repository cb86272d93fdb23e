import { inject, Service } from '@angular/core';
import { appId } from '../../../capacitor.config.json';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { eventOf } from '../core/catalogue/event-of';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { listOf } from '../core/http/answers';
import { failureCode, failureDetail, failureMessage, offlineMessage } from '../core/http/failures';
import { CallResult, HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { deviceStamp } from '../core/time/date-formats';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../session/user-profile-refresh.service';

/** A badge that was printed for the representative, as the server lists it until it is signed out. */
export interface BadgingEventRecord {
  /** What there is to do with it next. */
  type: 'SignIn' | 'SignOut';
  badgeNumber: string | number;
  /** "BREJT": it was rejected. */
  badgePrintStatusCode?: string;
  /** Whose badge it is. */
  emailId: string;
  customerName: string;
  departmentName?: string;
  /** The facility. */
  entryLocationName?: string;
  /** The door. */
  poeName?: string | null;
  personVisiting?: string | null;
  purposeOfVisit?: string | null;
  message?: string | null;
  /** 2024-03-05 14:07:00, as the next one. */
  dateOfPrinting?: string;
  signedInOnLocal?: string;
}

/** A code by which the facility signs a badge out. */
export interface SignOutCode {
  /** A JPEG in base64. */
  QR_CODE: string;
  qrCodeSize?: number;
}

const services = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
const OUT = 'MOBILE_SIGN_OUT';

/** Signs printed badges in and out at the server. Of whatever fails, the user has been told. */
@Service()
export class PrintedBadges {
  private readonly http = inject(HttpService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** The badges to sign in with or out, at all health systems. A refusal is left to the caller. */
  async getAllSignInAndOut(quiet = false): Promise<CallResult<BadgingEventRecord[]>> {
    const request = { userId: this.userId, customerOid: '', maxEvents: '100' };
    const result = await this.http.call({ ...services.BADGES_PRINTED_SIGN_IN_OUT_LIST, quiet }, request);
    return result.end === 'answered' ? { ...result, value: listOf(result.value) } : result;
  }

  /** Resolves with whether the server has done it; with nothing when it was never asked. */
  signIn({ badgeNumber }: BadgingEventRecord): Promise<boolean | undefined> {
    const request = { badgeNumber, localTime: deviceStamp(new Date()), userId: this.userId };
    return this.send(services.SIGN_IN_INTO_LOCATION, request, (badge) => badge?.type === 'SignOut');
  }

  /** The same. */
  signOut({ badgeNumber, emailId }: Pick<BadgingEventRecord, 'badgeNumber' | 'emailId'>): Promise<boolean | undefined> {
    const request = {
      badgeNumber,
      localTime: deviceStamp(new Date()),
      emailId,
      requesterEmailId: this.userId,
      signoutPoeOid: OUT,
      signoutPoeName: OUT,
      signoutLocationOid: OUT,
      signoutLocationName: OUT,
      mobileAppId: appId,
      osVersion: this.ui.getPhoneOSVersion(),
      phoneType: this.ui.getPhoneType(),
      deviceId: this.ui.getUniqueDeviceId(),
    };
    return this.send(services.SIGN_OUT_FROM_LOCATION, request, (badge) => !badge);
  }

  /** The code by which the facility signs the badge out; nothing when it doesn't come. */
  async signOutCode({ badgeNumber }: BadgingEventRecord): Promise<SignOutCode | undefined> {
    const result = await this.ui.whileLoading(async () => {
      if ((await this.refresher.requestProfile(this.userId)) !== 'answered') return undefined;
      const data = `details=${encodeURIComponent(JSON.stringify({ details: badgeNumber, actionType: 'SIGNOUT' }))}`;
      this.analytics.trackRequestEvent('SignOut_QR_Code', { data });
      return this.http.call<SignOutCode>(services.GET_SIGNOUT_QR_CODE, data);
    }, this.texts.getValue('configureKiosk.label.loading'));
    if (result?.end === 'refused') {
      const status = failureDetail(result.failure);
      this.analytics.trackSuccessEvent('Signout_QRcode_Failure', { status });
      this.ui.showAlert(status);
    }
    if (result?.end !== 'answered') return undefined;
    this.analytics.trackSuccessEvent('Signout_QRcode_Success', result.value);
    return result.value;
  }

  private get userId(): string {
    return this.profiles.getLoginUserProfile().userId ?? '';
  }

  /** `isDone` tells by the badge as the server lists it, if it still does, whether it has been signed in or out. */
  private async send(
    entry: HttpServiceConfig,
    request: Numbered,
    isDone: (badge?: BadgingEventRecord) => boolean,
  ): Promise<boolean | undefined> {
    const event = eventOf(entry);
    this.analytics.trackRequestEvent(event, request);
    const result = await this.ui.whileLoading(async (): Promise<CallResult<object>> => {
      const result = await this.http.call<object>({ ...entry, quiet: true }, request);
      if (result.end !== 'refused' && result.end !== 'reported') return result;
      // It may be done all the same: an answer was lost, now or at an earlier attempt, after which this one is refused.
      const list = await this.getAllSignInAndOut(true);
      if (list.end === 'signedOut') return list;
      const isProof = list.end === 'answered' && isDone(list.value.find((badge) => isSame(badge, request)));
      return isProof ? { end: 'answered', value: {} } : result;
    }, entry.loadingMessage);
    switch (result.end) {
      case 'answered':
        this.analytics.trackSuccessEvent(`${event}_Success`, result.value);
        return true;
      case 'refused':
        this.analytics.trackSuccessEvent(`${event}_Failure`, { status: failureCode(result.failure) });
        this.ui.showAlert(failureDetail(result.failure));
        return false;
      case 'reported':
        this.ui.showAlert(failureMessage(undefined));
        return false;
      case 'offline':
        this.ui.showAlert(offlineMessage);
        return undefined;
      case 'signedOut':
        return undefined;
    }
  }
}

type Numbered = Pick<BadgingEventRecord, 'badgeNumber'>;

/** A number may come as a text or not. */
const isSame = (a: Numbered, b: Numbered): boolean => String(a.badgeNumber) === String(b.badgeNumber);
