/*
 * Decides at once from the stored alert settings whether the user may leave, and shows a message
 * when not. The answer does not wait for the message.
 */
import { inject, Service } from '@angular/core';
import { LocalizationService } from '../core/localization/localization.service';
import { singly } from '../core/time/turns';
import { Questions } from '../core/ui/overlays/questions';
import { CommonProvider } from '../session/common-provider';

/** Keeps hospital staff on the page for alerts while alerts are on but no event is selected. */
@Service()
export class EnableAlertGuard {
  private readonly common = inject(CommonProvider);
  private readonly texts = inject(LocalizationService);
  private readonly questions = inject(Questions);

  /**
   * Repeated attempts to leave while the message is open do not stack further messages.
   */
  private readonly once = singly();

  canActivate(): boolean {
    // With no stored settings, enableAlerts is undefined and the user may leave.
    const { enableAlerts, ...events } = this.common.getProviderEnableAlert() ?? {};
    // The remaining fields are the events, and one that is true is enough.
    const isOpen = !enableAlerts || Object.values(events).includes(true);
    if (!isOpen) void this.once(() => this.checkEnableAlert());
    return isOpen;
  }

  private checkEnableAlert(): Promise<unknown> {
    return this.questions.tell(this.texts.getValue('badgingAlert.label.enableAlertMessage'));
  }
}
