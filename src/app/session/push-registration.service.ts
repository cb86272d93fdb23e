import { inject, Service } from '@angular/core';
import { Observable } from 'rxjs';
import { environment } from '../../environments/environment';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { CallFailure, failureParams } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { within } from '../core/time/wait';
import { Device } from '../platform/device';
import { PushMessages } from '../platform/push-messages';

/**
 * The errors on an iPhone until Apple has given it an address for push messages, which takes a moment after the start.
 */
const TOO_EARLY = /APNS token|com\.google\.fcm (Code=|error )0\b/;

/** Tells the message center which phone the signed-in user is on. */
@Service()
export class PushRegistrationService {
  private readonly push = inject(PushMessages);
  private readonly device = inject(Device);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  private callRegisterDeviceTokenAgain = false;
  private isWithdrawing = false;

  /** Never rejects, so callers needn't wait for it. */
  async registerDeviceToken(): Promise<void> {
    // A registration now would bring the phone back for a user who is about to be signed out.
    if (this.isWithdrawing) return;
    let token: string | undefined;
    try {
      token = await this.getToken();
    } catch (failure) {
      this.registerLater(failure as Error);
      return;
    }
    this.callRegisterDeviceTokenAgain = false;
    // Read only now, since another user may have signed in while the token was on its way.
    const { userId, actorType } = this.profiles.getLoginUserProfile();
    if (!token || !userId) return;
    const registration = {
      moduleName: actorType === 'VREP' ? 'VendorDashboard' : 'BuyerDashboard',
      deviceModel: this.device.model,
      operatingSystem: this.device.osName,
      userId,
      applicationName: `SentrovaCredentialing-${environment.environmentCode}`,
      platform: 'GCM',
    };
    void this.send('Save_FCM_Token', this.http.putCall(deviceAddress(token), registration, { quiet: true }), token);
  }

  /**
   * Removes the phone from the message center. Sign-out waits for this, since the request needs the user's tokens. So
   * it never rejects, and ends soon even without a signal.
   */
  async deleteDevieToken(): Promise<void> {
    this.isWithdrawing = true;
    const token = await soon(this.getToken());
    if (token) {
      await soon(this.push.unregister());
      await soon(this.send('DELETE_FCM_Token', this.http.deleteCall(deviceAddress(token), { quiet: true }), token));
    }
    this.isWithdrawing = false;
  }

  hasPermission(): Promise<boolean> {
    return this.push.isPermitted();
  }

  /** On an iPhone, asks the signed-in user for permission first. Returns undefined if the user refuses. */
  private async getToken(): Promise<string | undefined> {
    const needsPermission = this.device.os === 'ios' && !!this.profiles.getLoginUserProfile().userId;
    const mayHaveIt = !needsPermission || (await this.hasPermission()) || (await this.push.requestPermission());
    return mayHaveIt ? this.push.token() : undefined;
  }

  private registerLater({ message }: Error): void {
    if (this.callRegisterDeviceTokenAgain || !TOO_EARLY.test(message)) return;
    this.callRegisterDeviceTokenAgain = true;
    setTimeout(async () => {
      if (await this.hasPermission()) await this.registerDeviceToken();
    }, 15_000);
  }

  /** Resolves when the request has ended, even if it failed. */
  private send(event: string, request: Observable<object>, token: string): Promise<void> {
    const track = (name: string, details: object) => this.analytics.trackSuccessEvent(name, without(token, details));
    return request
      .forEach((answer) => track(`${event}_Success`, answer))
      .catch((failure: CallFailure) => track(`${event}_Error`, failureParams(failure)));
  }
}

const deviceAddress = (token: string): string =>
  `${environment.messageCenterBaseUri}${ServiceCatalogue.SUPPLIER_APP_INAPP_MSG.SAVE_FCM_TOKEN.url}/${token}`;

/** Removes the token, which the server may repeat in its answers. */
const without = (token: string, details: object): object =>
  JSON.parse(JSON.stringify(details).replaceAll(token, 'NA')) as object;

/** Returns the step's result, or undefined if the step fails or takes too long. */
const soon = <T>(step: Promise<T>) => within(3000, step, undefined).catch(() => undefined);
