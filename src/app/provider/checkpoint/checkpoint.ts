import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { EventsService } from '../../core/events/events.service';
import { CallFailure, failureDetail } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CodeScanner } from '../../platform/code-scanner';
import { CommonProvider } from '../../session/common-provider';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { signInPin } from './sign-in-code';

const { GET_REP_DETAILS_BY_OTP, SAVE_CHECKPOINT_STATUS } = ServiceCatalogue.PROVIDER_APP_SERVICES_CONFIG;

/** The phone reports a return to the app up to this many milliseconds after the scanner closes. */
const RETURN = 1000;

/** The representative who has a PIN. */
export interface CheckpointRepInfo {
  /** Empty if no representative has the PIN. */
  userOid: string;
  firstName: string;
  lastName: string;
  legalName: string;
  visitingContact: string;
  departmentName: string;
  /** A JPEG in base64. */
  badgePhoto?: string;
}

/** The checkpoint at the door, where hospital staff look up a representative by PIN and pass or fail them. */
@Service()
export class Checkpoint {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly common = inject(CommonProvider);
  private readonly scanner = inject(CodeScanner);
  private readonly events = inject(EventsService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  private scannerEnd: ReturnType<typeof setTimeout> | undefined;

  /** Loads whether the user's location has a checkpoint, and updates the menu. Without an answer, the menu stays. */
  async refreshStatus(): Promise<boolean | undefined> {
    const { customerOid, defaultLocationOid } = this.profiles.getLoginUserProfile();
    if (!customerOid) return undefined;
    const status = await this.common.getCheckpointEnableStatus(false, false, customerOid, defaultLocationOid);
    if (status) this.events.publish('buyer:checkpointMenuEnable', status.checkpointEnabled);
    return status?.checkpointEnabled;
  }

  /** Scans a representative's code for its PIN. Resolves with undefined if the user cancels or has seen an error. */
  async scanPin(): Promise<string | undefined> {
    clearTimeout(this.scannerEnd);
    this.events.publish('buyer:scanQrCode', true);
    try {
      const code = await this.scanner.scan();
      const pin = code === undefined ? undefined : signInPin(code);
      if (code !== undefined && !pin) this.tell(this.texts.getValue('checkpoint.label.invalidQRcodeMsg'));
      return pin;
    } catch (error) {
      this.tell((error as Error).message);
      return undefined;
    } finally {
      this.scannerEnd = setTimeout(() => this.events.publish('buyer:scanQrCode', false), RETURN);
    }
  }

  /** Resolves with undefined if the request fails; the user has been told by then. */
  async findRep(digitalOTP: string): Promise<CheckpointRepInfo | undefined> {
    const loadingMessage = this.texts.getValue('repInfo.label.loading');
    const answer = await this.refresher.forCurrentCustomer(loadingMessage, (customerOid) => {
      this.analytics.trackRequestEvent('Scan_Rep_Rep_Info', { customerOid });
      // The PIN may come from any QR code. As `appendPathVar`, it is encoded.
      const entry = {
        ...GET_REP_DETAILS_BY_OTP,
        isloading: false,
        reqWrapper: 'plain',
        appendPathVar: digitalOTP,
      } as const;
      return this.http.call<CheckpointRepInfo>(entry, `customerOid=${customerOid}`);
    });
    if (answer?.end === 'refused') this.refused('Rep_Detail_Failure', answer.failure);
    if (answer?.end !== 'answered') return undefined;
    this.analytics.trackSuccessEvent('Rep_Detail_Success', answer.value);
    return answer.value;
  }

  /** Resolves with whether the status is saved. If not, the user has been told. */
  async saveStatus(digitalOTP: string, status: 'PASS' | 'FAIL'): Promise<boolean> {
    const loadingMessage = this.texts.getValue('repInfo.label.updateCheckpointStatus');
    const answer = await this.refresher.forCurrentCustomer(loadingMessage, (customerOid) => {
      this.analytics.trackRequestEvent('Rep_Info_CheckpointStatus', { status, customerOid });
      const entry = { ...SAVE_CHECKPOINT_STATUS, isloading: false };
      return this.http.call<object>(entry, { digitalOTP, status, customerOid });
    });
    if (answer?.end === 'refused') this.refused('Checkpoint_Status_Failure', answer.failure);
    if (answer?.end !== 'answered') return false;
    this.analytics.trackSuccessEvent('Checkpoint_Status_Success', answer.value);
    return true;
  }

  private refused(event: string, failure: CallFailure): void {
    const status = failureDetail(failure);
    this.analytics.trackRequestEvent(event, { status });
    this.tell(status);
  }

  private tell(message: string): void {
    this.ui.showAlert(message, 'common.OK');
  }
}
