import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Device } from '../../platform/device';

/** A background check as it is reported to the partner's service. */
export interface BackgroundCheckRegistration {
  /** Criminal records, or the sex-offender registry. */
  type: 'CBC' | 'NSOR';
  status?: 'INCOMPLETE' | 'I';
  sopRefId?: string;
  sorRefId?: string;
  /** The user has no Social Security Number. */
  intlRep: boolean;
  userOid?: string;
  email?: string;
}

/** The screen and the operation that send the request, for analytics. */
export interface Registrar {
  serviceComponent: string;
  operation?: string;
}

const { SAVE_BACKGROUND_CHECKS_REGISTRATION, UPDATE_BACKGROUND_CHECKS_STATUS, PATCH_BACKGROUND_CHECKS_STATUS } =
  ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/**
 * Registers background checks with the partner's service. Both operations return whether that worked; if the server
 * refuses, the user is told why.
 */
@Service()
export class BackgroundCheckRegistrations {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly device = inject(Device);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Updates the registration if the service knows it already. */
  save(registration: BackgroundCheckRegistration, isKnown: boolean, registrar: Registrar): Promise<boolean> {
    const { userOid = '', ...about } = registration;
    const body = { ...about, origin: this.device.source, acknowledged: false };
    return isKnown
      ? this.send(forUser(UPDATE_BACKGROUND_CHECKS_STATUS, userOid), body, registrar)
      : this.send(SAVE_BACKGROUND_CHECKS_REGISTRATION, { ...body, userOid }, registrar);
  }

  /** Saves that the signed-in user agrees to be sent to the partner for a criminal background check. */
  acknowledge(registrar: Registrar): Promise<boolean> {
    const { oid = '', userId: email } = this.profiles.getLoginUserProfile();
    const body = { acknowledged: true, type: 'CBC', email, origin: this.device.source };
    return this.send(forUser(PATCH_BACKGROUND_CHECKS_STATUS, oid), body, registrar);
  }

  private async send(entry: HttpServiceConfig, body: object, registrar: Registrar): Promise<boolean> {
    const event = entry.gaEvent!.action;
    const { serviceComponent, operation } = registrar;
    const caller = (end: string) => ({ serviceComponent, ...(operation && { action: `${operation}${end}_Cb` }) });
    this.analytics.trackRequestEvent(event, body);
    const answer = await this.http.call(entry, body);
    if (answer.end === 'answered') {
      this.analytics.trackSuccessEvent(`${event}_Success`, { status: 'Success', ...caller('Success') });
    } else if (answer.end === 'refused') {
      const { failure } = answer;
      this.analytics.trackSuccessEvent(`${event}_Failure`, { ...failureParams(failure), ...caller('Error') });
      this.ui.showAlert(failureDetail(failure), 'common.OK');
    }
    return answer.end === 'answered';
  }
}
