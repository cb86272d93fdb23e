import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, offlineMessage } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { afterCall, StepEnd } from '../step-end';
import { failureEvent, heldDetails, notFound, SupervisorInfo } from './supervisor-info';

/** Where the supervisor's details are asked for: during sign-in, or on the profile page. */
export type SupervisorOrigin = 'paidFlow' | 'unPaidFlow' | 'profile';

/** What the server adds to some records. */
interface KnownUser {
  userOid?: string;
  userId?: string;
}

const supervisorPage: LazyPage = () => import('./supervisor-info.component').then((m) => m.SupervisorInfoComponent);
const { GET_SUPERVISOR_INFO, SAVE_SUPERVISOR_INFO } = ServiceCatalogue.AUTH_LOGIN_SERVICES_CONFIG;

/** The representative's supervisor, whom some companies must have on file. */
@Service()
export class SupervisorService {
  private readonly http = inject(HttpService);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  private isSupervisorInfoPopupOpened = false;

  getSupervisorInfo(userOid: string, quiet = false): Promise<CallResult<Partial<SupervisorInfo>>> {
    return this.http.call({ ...forUser(GET_SUPERVISOR_INFO, userOid), quiet }, '');
  }
  saveSupervisorInfo(info: SupervisorInfo, userOid: string): Promise<CallResult<unknown>> {
    return this.http.call(forUser(SAVE_SUPERVISOR_INFO, userOid), info);
  }

  /**
   * Asks for the supervisor's details unless they are stored already, or another modal is open. The user can go on
   * unless they sign out, have no signal, or have the form open already. `isAskedFor` means that the user has tapped a
   * button: then a loader shows, and a missing signal is explained.
   */
  async ensureSupervisorInfo(userOid: string, isFrom: SupervisorOrigin, isAskedFor = false): Promise<StepEnd> {
    this.analytics.trackRequestEvent('Check_Supervisor_Info', { userOid, isFrom, action: 'Check Supervisor Info' });
    const ask = () => this.getSupervisorInfo(userOid, true);
    const answer = await (isAskedFor ? this.ui.whileLoading(ask) : ask());
    if (isAskedFor && answer.end === 'offline') this.ui.showAlert(offlineMessage);
    const isToBeAsked = this.isWanting(answer, isFrom) && !this.modals.isAnyOpen();
    return isToBeAsked ? this.showSupervisorInfoPopup(isFrom) : afterCall(answer.end);
  }

  /** Resolves when the modal has closed. If it is open already, returns 'stop' at once. */
  async showSupervisorInfoPopup(isFrom: SupervisorOrigin): Promise<StepEnd> {
    if (this.isSupervisorInfoPopupOpened) return 'stop';
    this.isSupervisorInfoPopupOpened = true;
    const { signOuts } = this.profiles;
    const cssClass = isFrom === 'unPaidFlow' ? undefined : 'supervisor-info-modal-class';
    try {
      if (isFrom === 'profile') await this.modals.open(supervisorPage, { isFrom }, cssClass);
      else await this.modals.openBlockingModal(supervisorPage, { isFrom }, cssClass).closed;
    } finally {
      this.isSupervisorInfoPopupOpened = false;
    }
    return signOuts === this.profiles.signOuts ? 'next' : 'stop';
  }

  private isWanting(answer: CallResult<Partial<SupervisorInfo> & KnownUser>, isFrom: SupervisorOrigin): boolean {
    if (answer.end === 'refused') {
      const detail = failureDetail(answer.failure);
      this.analytics.trackSuccessEvent('Check_Supervisor_Info_Error', {
        ...failureEvent(answer.failure, detail || 'NA'),
        isFrom,
        action: 'Check Supervisor Info Error',
      });
      return detail === notFound;
    }
    if (answer.end !== 'answered') return false;
    const info = answer.value;
    const held = heldDetails(info);
    const hasSupervisorInfo = Object.values(held).every(Boolean);
    const hasUserOidOrId = info.userOid !== undefined || info.userId !== undefined;
    this.analytics.trackSuccessEvent('Check_Supervisor_Info_Success', {
      ...info,
      ...held,
      hasSupervisorInfo,
      hasUserOidOrId,
      isFrom,
      action: 'Check Supervisor Info Success',
    });
    return !hasUserOidOrId && !(info.oid && hasSupervisorInfo);
  }
}
