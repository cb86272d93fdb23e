import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { LocalizationService } from '../localization/localization.service';
import { UiHelperService } from './ui-helper.service';

/** Alerts that wait for the user's answer. */
@Service()
export class Questions {
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /** A button for each answer, by the key of its text. Nothing but a button closes the alert. */
  ask<Answer>(options: AlertOptions, answers: Record<string, Answer>): Promise<Answer> {
    return new Promise((resolve) =>
      this.ui.showConfirmAlert({
        ...options,
        backdropDismiss: false,
        buttons: Object.entries(answers).map(([key, answer]) => ({
          text: this.texts.getValue(key),
          handler: () => resolve(answer),
        })),
      }),
    );
  }
}
