import { inject, Service } from '@angular/core';
import { environment } from '../../environments/environment';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import { CallFailure, isSessionOver, ResponseErrorItem } from '../core/http/failures';
import { CallEnd, HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { ErrorConstants } from '../core/messages/error-constants';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UserProfile } from '../core/profile/user-profile';
import { LoginStateLoadingService } from '../core/ui/login-state-loading.service';
import { UiHelperService } from '../core/ui/ui-helper.service';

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

  /** Only asks: what comes back is not stored. `loader` says what the user sees meanwhile; without it, nothing. */
  requestProfile(
    userId: string,
    loader: Pick<Partial<HttpServiceConfig>, 'isloading' | 'loadingMessage' | 'hideLoadingOnSuccess'> = {},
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

  /**
   * Fetches and stores the profile, then goes on with it; without one the user has been told why. A caller that goes
   * on with another request keeps the loader.
   */
  async authSvUserProfileCC(
    userId: string,
    onStored?: (profile: UserProfile) => void,
    hideLoadingOnSuccess = true,
  ): Promise<UserProfile | undefined> {
    let fetched: UserProfile | undefined;
    await this.requestProfile(
      userId,
      { isloading: true, loadingMessage: this.texts.getValue('common.loading'), hideLoadingOnSuccess },
      (profile) => (fetched = profile),
      (failure) => this.failed(failure as ResponseErrorItem),
    );
    if (!fetched) return undefined;
    const stored = await this.profiles.setUserProfileStorage(fetched).catch(() => undefined);
    if (stored) onStored?.(stored);
    else this.uncover();
    return stored;
  }

  private failed(error: ResponseErrorItem): void {
    this.uncover();
    this.events.publish('userProfile:ErrorCb', error);
    if (isSessionOver(error)) this.ui.autoLogout(error);
    else this.ui.showAlert(this.errors.handleError(error.errorCode) || error.longMessage);
  }

  private uncover(): void {
    this.covers.hideLoginStateLoading();
    this.ui.hideLoading();
  }
}
