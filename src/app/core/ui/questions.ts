import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { LocalizationService } from '../localization/localization.service';
import { Alerts } from './alerts';
import { SessionOverlays } from './session-overlays';

/** Alerts that wait for the user's answer. */
@Service()
export class Questions {
  private readonly alerts = inject(Alerts);
  private readonly overlays = inject(SessionOverlays);
  private readonly texts = inject(LocalizationService);

  /**
   * A button for each answer, by the key of its text. Nothing but a button closes the alert, unless the options say
   * so. Resolves with nothing when it closes without an answer: its user may have been signed out.
   */
  async ask<Answer>(options: AlertOptions, answers: Record<string, Answer>): Promise<Answer | undefined> {
    let given: Answer | undefined;
    const buttons = Object.entries(answers).map(([key, answer]) => ({
      text: this.texts.getValue(key),
      handler: () => void (given = answer),
    }));
    await this.overlays.show(
      () => this.alerts.create({ backdropDismiss: false, ...options, buttons }),
      'onWillDismiss',
    );
    return given;
  }
}
