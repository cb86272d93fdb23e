import { inject, Service, signal } from '@angular/core';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import { AuthInterceptor } from '../core/http/auth.interceptor';
import { failureParams } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { Messages } from '../core/messages/messages';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { StorageService } from '../core/storage/storage.service';
import { LazyPage, Modals } from '../core/ui/overlays/modals';
import { LocalNotificationRecord } from '../platform/local-notifications';
import { PricingService } from './purchase/pricing.service';
import { afterCall, StepEnd } from './step-end';
import { outstandingDocuments, TermsAndPolicyResponse } from './terms/terms-and-policy';
import { UserProfileRefreshService } from './user-profile-refresh.service';

/** Which alerts about badging a member of the hospital's staff gets. */
export interface ProviderAlertState {
  /** Whether the user gets any alerts. */
  enableAlerts: boolean;
  printedWithWarning: boolean;
  rejected: boolean;
  declarationFailures?: boolean;
  checkpointFailures?: boolean;
}

/** Whether representatives are checked at the door of a location. */
export interface CheckpointEnabledStatus {
  checkpointEnabled: boolean;
}

const termsPage: LazyPage = () => import('./terms/terms-and-policy.component').then((m) => m.TermsAndPolicyComponent);

/** State and requests that several pages of a session share. */
@Service()
export class CommonProvider {
  private readonly http = inject(HttpService);
  private readonly tokens = inject(AuthInterceptor);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly storage = inject(StorageService);
  private readonly pricing = inject(PricingService);
  private readonly messages = inject(Messages);
  private readonly modals = inject(Modals);
  private readonly events = inject(EventsService);

  private readonly supplierBackgroundCheck = signal(false);
  private providerEnableAlert: ProviderAlertState | undefined;
  private receivedNotification: LocalNotificationRecord | null = null;

  constructor() {
    this.profiles.sessionEnds.subscribe(() => {
      this.supplierBackgroundCheck.set(false);
      this.providerEnableAlert = undefined;
    });
  }

  /** Whether the representative's background is monitored. The menu then has an entry for it. */
  getSupplierBackgroundCheck(): boolean {
    return this.supplierBackgroundCheck();
  }
  setSupplierBackgroundCheck(isMonitored: boolean): void {
    this.supplierBackgroundCheck.set(isMonitored);
    void this.storage.setItem('background_check', isMonitored);
  }

  /** Undefined until the user has seen their alerts. */
  getProviderEnableAlert(): ProviderAlertState | undefined {
    return this.providerEnableAlert;
  }
  setProviderEnableAlert(state: ProviderAlertState): void {
    this.providerEnableAlert = state;
  }

  /** Keeps a notification that was tapped while no user was signed in, until the next sign-in. */
  setNotification(notification: LocalNotificationRecord): void {
    this.receivedNotification = notification;
  }
  getNotification(): LocalNotificationRecord | null {
    return this.receivedNotification;
  }
  clearNotification(): void {
    this.receivedNotification = null;
  }

  /** For uploads, which set their own headers. Returns undefined if an expired token can't be renewed. */
  getUserAccessToken(): Promise<string | undefined> {
    return this.tokens.accessToken();
  }

  /** The terms of the service packages, as HTML from a file in the app. */
  async getTermsOfUseStaticContentFromJSON(): Promise<string> {
    const file = await fetch('assets/mock/terms_of_use/terms_of_use.json');
    return ((await file.json()) as { CorvinResponse: { systemMessage: string } }).CorvinResponse.systemMessage;
  }

  /** Returns undefined if the status can't be loaded. */
  async getCheckpointEnableStatus(
    refreshProfile: boolean,
    showLoading: boolean,
    customerOid: string,
    locationOid = '',
  ): Promise<CheckpointEnabledStatus | undefined> {
    if (refreshProfile) {
      const { userId = '' } = this.profiles.getLoginUserProfile();
      const loader = { isloading: showLoading, loadingMessage: 'Loading...', quiet: !showLoading };
      if ((await this.refresher.requestProfile(userId, loader)) !== 'answered') return undefined;
    }
    const { SAVE_CHECKPOINT_STATUS } = ServiceCatalogue.PROVIDER_APP_SERVICES_CONFIG;
    const entry = { ...SAVE_CHECKPOINT_STATUS, reqType: 'get', isloading: showLoading, quiet: !showLoading } as const;
    const query = `customerOid=${customerOid}${locationOid && `&locationOid=${locationOid}`}`;
    return this.http.answerTo(entry, query);
  }

  /** Shows a representative a message from the administrators or from a facility. */
  async showInAppMessage(inAppMessage: string): Promise<void> {
    this.events.publish('INAPP_OPEN');
    await this.messages.openMessage('IN_APP_MESSAGE', { inAppMessage });
    this.events.publish('INAPP_CLOSE');
  }

  /** Tells the user why a badge was denied. */
  async badgeDeniedAlert(text: string): Promise<void> {
    await this.messages.openBadgeDenied(text);
  }

  /**
   * Shows a representative new terms or a new privacy notice. The user can go on without agreeing: if they close the
   * documents, or another modal is open, the documents are shown at the next sign-in or return to the app.
   */
  async getUserTermsAndAgreementDetails(): Promise<StepEnd> {
    const { oid = '', userId } = this.profiles.getLoginUserProfile();
    this.pricing.track('Get_TAP_Details_Req', { userId, userOid: oid });
    const entry = forUser(ServiceCatalogue.APP_TERMS_AND_AGREEMENT.GET_USER_TERMS_AND_AGREEMENT_DETAILS, oid);
    const answer = await this.http.call<TermsAndPolicyResponse>({ ...entry, quiet: true }, '');
    if (answer.end === 'refused') this.pricing.track('TAP_DetailsError', failureParams(answer.failure));
    if (answer.end !== 'answered') return afterCall(answer.end);

    const termsAndPolicyResponse = answer.value;
    this.pricing.track('Get_TAP_Details', termsParameters(termsAndPolicyResponse));
    if (outstandingDocuments(termsAndPolicyResponse).length && !this.modals.isAnyOpen()) {
      await this.modals.open(termsPage, { termsAndPolicyResponse }, 'custom-modal-class-sm');
    }
    return 'next';
  }
}

function termsParameters({ tosAcknowledged, gppAcknowledged, termsAndPolicy = [] }: Partial<TermsAndPolicyResponse>) {
  const [tos, gpp] = termsAndPolicy;
  return {
    tosAcknowledged,
    gppAcknowledged,
    tosVersion: tos?.version ?? 'NA',
    tosURL: tos?.url ?? 'NA',
    gppVersion: gpp?.version ?? 'NA',
    gppURL: gpp?.url ?? 'NA',
  };
}
