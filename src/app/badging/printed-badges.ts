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
  /** Whether the badge is to be signed in or out next. */
  type: 'SignIn' | 'SignOut';
  badgeNumber: string | number;
  /** "BREJT" if the badge was rejected. */
  badgePrintStatusCode?: string;
  /** The e-mail address of the badge's owner. */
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
  /** Such as 2024-03-05 14:07:00; `signedInOnLocal` has the same format. */
  dateOfPrinting?: string;
  signedInOnLocal?: string;
}

/** A QR code with which the facility signs a badge out. */
export interface SignOutCode {
  /** A JPEG in base64. */
  QR_CODE: string;
  qrCodeSize?: number;
}

const services = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
const OUT = 'MOBILE_SIGN_OUT';

/** Shown after a lost answer if the list of badges doesn't load, either. */
const unclear = 'Something went wrong, but it may have worked. Please look at your badges before you try again.';

/** Signs printed badges in and out at the server, and tells the user if that fails. */
@Service()
export class PrintedBadges {
  private readonly http = inject(HttpService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads the badges to sign in or out, at all health systems. The caller has to handle a refusal. */
  async getAllSignInAndOut(quiet = false): Promise<CallResult<BadgingEventRecord[]>> {
    const request = { userId: this.userId, customerOid: '', maxEvents: '100' };
    const result = await this.http.call({ ...services.BADGES_PRINTED_SIGN_IN_OUT_LIST, quiet }, request);
    return result.end === 'answered' ? { ...result, value: listOf(result.value) } : result;
  }

  /** Resolves with whether the badge is signed in; with undefined if the user is offline or signed out. */
  signIn({ badgeNumber }: BadgingEventRecord): Promise<boolean | undefined> {
    const request = { badgeNumber, localTime: deviceStamp(new Date()), userId: this.userId };
    return this.send(services.SIGN_IN_INTO_LOCATION, request, (badge) => badge?.type === 'SignOut');
  }

  /** Resolves with whether the badge is signed out; with undefined if the user is offline or signed out. */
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

  /** Loads the code with which the facility signs the badge out. Resolves with undefined if it doesn't load. */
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

  /** `isDone` gets the badge from the server's list, if it is still there, and tells whether the request has worked. */
  private async send(
    entry: HttpServiceConfig,
    request: Numbered,
    isDone: (badge?: BadgingEventRecord) => boolean,
  ): Promise<boolean | undefined> {
    const event = eventOf(entry);
    this.analytics.trackRequestEvent(event, request);
    let lostMessage = failureMessage(undefined);
    const result = await this.ui.whileLoading(async (): Promise<CallResult<object>> => {
      const result = await this.http.call<object>({ ...entry, quiet: true }, request);
      if (result.end !== 'refused' && result.end !== 'reported') return result;
      // The request may have worked all the same, if only its answer was lost. The server also refuses a request that
      // has worked before, when the answer to an earlier attempt was lost.
      const list = await this.getAllSignInAndOut(true);
      if (list.end === 'signedOut') return list;
      if (list.end !== 'answered') {
        // A refusal may mean that there are no badges, but doesn't prove it.
        lostMessage = unclear;
        return result;
      }
      const badge = list.value.find((badge) => isSame(badge, request));
      return isDone(badge) ? { end: 'answered', value: {} } : result;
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
      case 'lost':
        this.ui.showAlert(lostMessage);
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

/** The server sends badge numbers as texts or as numbers. */
const isSame = (a: Numbered, b: Numbered): boolean => String(a.badgeNumber) === String(b.badgeNumber);
