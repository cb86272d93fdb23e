import { inject, Service } from '@angular/core';
import { LocalizationService } from '../core/localization/localization.service';
import { Questions } from '../core/ui/overlays/questions';

/** What the buyer has to know before a purchase goes on. */
@Service()
export class Attention {
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /** Resolves with true once they have read it; without, they have been signed out under it. */
  async show(message: string, button = buttonFor(message)): Promise<boolean> {
    const header = this.texts.getValue('accounts.label.attention');
    return !!(await this.questions.ask({ header, message }, { [button]: true }));
  }
}

const buttonFor = (message: string) =>
  message.includes('tier has been upgraded due to an increase') ? 'common.continue' : 'common.OK';
