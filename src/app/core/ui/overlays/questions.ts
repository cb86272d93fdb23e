import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { LocalizationService } from '../../localization/localization.service';
import { UiHelperService } from '../ui-helper.service';
import { Alerts } from './alerts';
import { SessionOverlays } from './session-overlays';

interface ReasonQuestion extends AlertOptions {
  placeholder?: string;
  /** The text of the button that confirms. */
  accept: string;
  /** Returns what is wrong with the trimmed reason, or an empty text if it is valid. */
  objection: (reason: string) => string;
}

interface Notice extends AlertOptions {
  button?: string;
}

/** Alerts that wait for the user's answer. */
@Service()
export class Questions {
  private readonly alerts = inject(Alerts);
  private readonly overlays = inject(SessionOverlays);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /**
   * Shows a button for each answer; the keys of `answers` are the keys of the buttons' texts. Only a button closes the
   * alert, unless the options say otherwise. Resolves with undefined if it closes without an answer, as on a sign-out.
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

  /**
   * Shows an alert with one button: "OK", or the text with the key `button`. Its header is "Alert" by default. Without
   * a message, as not every refusal has one, it says that something went wrong.
   * Resolves with true once the user has read it, or with false if the session ends first.
   */
  async tell(message = '', { button = 'common.OK', ...options }: Notice = {}): Promise<boolean> {
    const header = this.texts.getValue('common.alert');
    const text = message || this.texts.getValue('common.somethingWentWrong.message');
    return !!(await this.ask({ header, ...options, message: text }, { [button]: true }));
  }

  /**
   * Resolves with the reason that the user enters, or with undefined if they cancel. If there is an objection, it is
   * shown, and the entered text stays.
   */
  async askForReason({ placeholder, accept, objection, ...options }: ReasonQuestion): Promise<string | undefined> {
    let given: string | undefined;
    // With the spelling check off, iPhones leave quotes as they are typed.
    const attributes = { rows: 4, maxlength: 1024, spellcheck: 'false', 'aria-label': 'Reason' };
    const handler = ({ reason }: { reason: string }) => {
      const text = reason.trim();
      const wrong = objection(text);
      if (wrong) this.ui.showAlert(wrong);
      else given = text;
      return !wrong;
    };
    const inputs = [{ name: 'reason', type: 'textarea' as const, placeholder, attributes }];
    const buttons = [this.texts.getValue('common.cancel'), { text: accept, handler }];
    await this.overlays.show(
      () => this.alerts.create({ backdropDismiss: false, ...options, inputs, buttons }),
      'onWillDismiss',
    );
    return given;
  }
}
