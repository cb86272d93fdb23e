import { inject, Service } from '@angular/core';
import { LocalizationService } from '../core/localization/localization.service';
import { Questions } from '../core/ui/overlays/questions';

/** Shows the buyer a message that they must read before a purchase continues. */
@Service()
export class Attention {
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /** Resolves with false if the session ends before the buyer has read the message. */
  show(message: string, button = buttonFor(message)): Promise<boolean> {
    return this.questions.tell(message, { header: this.texts.getValue('accounts.label.attention'), button });
  }
}

const buttonFor = (message: string) =>
  message.includes('tier has been upgraded due to an increase') ? 'common.continue' : 'common.OK';
