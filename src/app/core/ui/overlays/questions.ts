import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { LocalizationService } from '../../localization/localization.service';
import { Alerts } from './alerts';
import { SessionOverlays } from './session-overlays';
import { UiHelperService } from '../ui-helper.service';

interface ReasonQuestion extends AlertOptions {
  placeholder?: string;
  /** The text of the button that goes on. */
  accept: string;
  /** What is wrong with a reason, which comes without blanks around it; empty when nothing is. */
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

  /**
   * Shows an alert with nothing but "OK", headed "Alert" unless the options say otherwise. `button` is the key of another
   * text. Without a message, as not every refusal has words of its own, it says that something went wrong.
   * Resolves with true when the user has read it, and with false when their session has ended first.
   */
  async tell(message = '', { button = 'common.OK', ...options }: Notice = {}): Promise<boolean> {
    const header = this.texts.getValue('common.alert');
    const text = message || this.texts.getValue('common.somethingWentWrong.message');
    return !!(await this.ask({ header, ...options, message: text }, { [button]: true }));
  }

  /**
   * Why the user wants something done, in their own words; nothing when they leave it. An objection is told, and what
   * they have typed stays.
   */
  async askForReason({ placeholder, accept, objection, ...options }: ReasonQuestion): Promise<string | undefined> {
    let given: string | undefined;
    // Without the spelling check, iPhones leave quotes as they are typed.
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
