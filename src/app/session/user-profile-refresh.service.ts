import { inject, Service } from '@angular/core';
import { environment } from '../../environments/environment';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import { CallFailure, isSessionOver, ResponseErrorItem } from '../core/http/failures';
import { CallEnd, CallResult, HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { ErrorConstants } from '../core/messages/error-constants';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UserProfile } from '../core/profile/user-profile';
import { LoginStateLoadingService } from '../core/ui/login-state-loading.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { companyChanges, EnhancedProfile, saidOfCompany } from './purchase/enhanced-profile';

/** The loader during the request. By default there is none. */
type ProfileLoader = Pick<Partial<HttpServiceConfig>, 'isloading' | 'loadingMessage' | 'quiet'>;

/** What the phone itself may change: the default location of hospital staff, and whether a representative has paid. */
const ownChanges = ['defaultLocationOid', 'locationId', 'locationName', 'paidUser'] as const;

/** Asks the server for the signed-in user's profile. */
@Service()
export class UserProfileRefreshService {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly errors = inject(ErrorConstants);
  private readonly events = inject(EventsService);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly covers = inject(LoginStateLoadingService);

  /** Loads the profile without storing it. */
  requestProfile(
    userId: string,
    loader: ProfileLoader = {},
    onSuccess?: (profile: UserProfile) => void,
    onError?: (failure: CallFailure) => void,
  ): Promise<CallEnd> {
    const entry = { ...ServiceCatalogue.AUTH_LOGIN_SERVICES_CONFIG.USER_PROFILE, ...loader };
    return this.http.invokeService(
      entry,
      { userId, mobileVersionId: environment.appDisplayVersion },
      onSuccess,
      onError,
    );
  }

  /** Loads the user's current health system. Returns undefined if that fails, and tells the user. */
  async currentCustomerOid(): Promise<string | undefined> {
    const { userId = '' } = this.profiles.getLoginUserProfile();
    let customerOid: string | undefined;
    await this.requestProfile(userId, {}, (profile) => (customerOid = profile.customerOid ?? ''));
    return customerOid;
  }

  /** Loads the user's health system and sends a request with it, under one loader. Sends nothing without it. */
  forCurrentCustomer<T>(loadingMessage: string, send: (customerOid: string) => Promise<T>): Promise<T | undefined> {
    return this.ui.whileLoading(async () => {
      const customerOid = await this.currentCustomerOid();
      return customerOid === undefined ? undefined : send(customerOid);
    }, loadingMessage);
  }

  /** Loads what the user's company has bought, without storing it. */
  requestEnhancedProfile(userId: string): Promise<CallResult<EnhancedProfile | null>> {
    const { GET_ENHANCE_USER_PROFILE } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
    return this.http.call({ ...GET_ENHANCE_USER_PROFILE, quiet: true }, `userId=${encodeURIComponent(userId)}`);
  }

  /** Refreshes what the company has bought. Shows no loader, since the user has asked for something else. */
  async refreshCompany(): Promise<void> {
    const answer = await this.requestEnhancedProfile(this.profiles.getLoginUserProfile().userId ?? '');
    if (answer.end === 'answered') await this.profiles.update(companyChanges(answer.value ?? {}));
  }

  /** Fetches and stores the profile. If the server refuses, the user is told why, and may be signed out. */
  async refreshProfile(userId: string, loader?: ProfileLoader): Promise<{ end: CallEnd; stored?: UserProfile }> {
    const before = this.profiles.getLoginUserProfile();
    let fetched: UserProfile | undefined;
    const end = await this.requestProfile(
      userId,
      loader,
      (profile) => (fetched = profile),
      (failure) => this.failed(failure as ResponseErrorItem),
    );
    return { end, stored: fetched && (await this.store(fetched, before).catch(() => undefined)) };
  }

  /** Fetches and stores the profile under a loader. */
  async authSvUserProfileCC(
    userId: string,
    onStored?: (profile: UserProfile) => void,
  ): Promise<UserProfile | undefined> {
    const loader = { isloading: true, loadingMessage: this.texts.getValue('common.loading') };
    const { end, stored } = await this.refreshProfile(userId, loader);
    if (stored) onStored?.(stored);
    else if (end === 'answered') this.covers.hideLoginStateLoading();
    return stored;
  }

  /** Refreshes the profile, and returns whether the company may visit. If it is blocked, the user is told. */
  async mayVisit(): Promise<boolean> {
    const { userId = '' } = this.profiles.getLoginUserProfile();
    const profile = await this.authSvUserProfileCC(userId);
    if (!profile) return false;
    if (profile.isSupplierBlocked !== true) return true;
    const [blocked, ok] = [this.texts.getValue('common.blocked'), this.texts.getValue('common.ok')];
    this.ui.showBasicAlert(blocked, profile.blockedMessage, ok);
    return false;
  }

  /**
   * Keeps what only other requests tell: what the company has bought, and the state of the hospital's checkpoint. Also
   * keeps what the phone has changed since the request was sent, which the answer doesn't include.
   */
  private store(fetched: UserProfile, before: Partial<UserProfile>): Promise<UserProfile> {
    const held = this.profiles.getLoginUserProfile();
    const { buyerCheckpointEnabled = false } = held;
    const isSameUser = !!before.userId && before.userId === held.userId;
    const changed = ownChanges.filter((name) => isSameUser && held[name] !== before[name]);
    const own = Object.fromEntries(changed.map((name) => [name, held[name]]));
    return this.profiles.setUserProfileStorage({ ...saidOfCompany(held), ...fetched, buyerCheckpointEnabled, ...own });
  }

  private failed(error: ResponseErrorItem): void {
    this.covers.hideLoginStateLoading();
    this.events.publish('userProfile:ErrorCb', error);
    if (isSessionOver(error)) this.ui.autoLogout(error);
    else this.ui.showAlert(this.errors.handleError(error.errorCode) || error.longMessage);
  }
}
