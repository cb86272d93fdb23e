import { inject, Service } from '@angular/core';
import { environment } from '../../environments/environment';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { HttpService } from '../core/http/http.service';
import { Messages } from '../core/messages/messages';
import { UserProfile } from '../core/profile/user-profile';
import { Modals } from '../core/ui/overlays/modals';
import { AppLife } from '../platform/app-life';
import { Device } from '../platform/device';
import { CommonProvider } from './common-provider';
import { afterCall, StepEnd } from './step-end';

/** Checks whether this version of the app may still be used. */
@Service()
export class MobileDetailsService {
  private readonly http = inject(HttpService);
  private readonly life = inject(AppLife);
  private readonly device = inject(Device);
  private readonly messages = inject(Messages);
  private readonly common = inject(CommonProvider);
  private readonly modals = inject(Modals);

  private isOutdated = false;
  private notice: Promise<unknown> | undefined;

  /**
   * Returns 'stop' if the app has to be updated, and covers it for good with a message that says so. Otherwise shows
   * representatives the administrators' message, if there is one, and waits until it is closed.
   */
  async getMobileDetails(profile: Partial<UserProfile>): Promise<StepEnd> {
    if (this.isOutdated) return this.tellOutdated();
    const buildVersion = await this.life.build().catch(() => undefined);
    if (buildVersion === undefined) return 'next';
    const { vendorOid } = profile;
    const answer = await this.http.call<{ forcedVersion?: string | number } | null>(
      { ...ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG.GET_MOBILE_DETAILS, quiet: true },
      {
        appVersion: environment.appDisplayVersion,
        buildVersion,
        platform: this.device.os === 'android' ? 'Android' : 'Ios',
        ...(vendorOid && { vendorOid }),
      },
    );
    if (answer.end !== 'answered') return afterCall(answer.end);
    if (parseFloat(environment.forcedVersion) < parseFloat(String(answer.value?.forcedVersion))) {
      this.isOutdated = true;
      return this.tellOutdated();
    }
    await this.showInAppMessage(profile);
    return 'next';
  }

  /** Opens the message again if the end of a session has closed it. */
  private tellOutdated(): StepEnd {
    this.notice ??= this.messages.openMessage('FORCE_UPDATE').finally(() => (this.notice = undefined));
    return 'stop';
  }

  private async showInAppMessage(profile: Partial<UserProfile>): Promise<void> {
    const { actorType, appMessageOn, appMessage, isSupplierBlocked } = profile;
    if (actorType !== 'VREP' || !appMessageOn || isSupplierBlocked === true || this.modals.isAnyOpen()) return;
    await this.common.showInAppMessage(appMessage ?? '');
  }
}
