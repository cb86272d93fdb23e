import { inject, injectAsync, Service } from '@angular/core';
import { CanActivate } from '@angular/router';
import { LocalizationService } from '../core/localization/localization.service';
import { singly } from '../core/time/turns';
import { CommonProvider } from '../session/common-provider';

/** Keeps hospital staff who have turned their alerts on from leaving before they have said about what. */
@Service()
export class EnableAlertGuard implements CanActivate {
  private readonly common = inject(CommonProvider);
  private readonly texts = inject(LocalizationService);
  private readonly questions = injectAsync(() => import('../core/ui/questions').then((m) => m.Questions));

  private readonly once = singly();

  canActivate(): boolean {
    const { enableAlerts, ...events } = this.common.getProviderEnableAlert() ?? {};
    const isOpen = !enableAlerts || Object.values(events).includes(true);
    if (!isOpen) void this.once(() => this.checkEnableAlert());
    return isOpen;
  }

  private async checkEnableAlert(): Promise<void> {
    const header = this.texts.getValue('common.alert');
    const message = this.texts.getValue('badgingAlert.label.enableAlertMessage');
    await (await this.questions()).ask({ header, message }, { 'common.OK': true });
  }
}
