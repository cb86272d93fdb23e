import { inject, Service } from '@angular/core';
import { LocalizationService } from '../core/localization/localization.service';
import { Questions } from '../core/ui/overlays/questions';

/** What the buyer has to know before a purchase goes on. */
@Service()
export class Attention {
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /** Resolves with true when the buyer has read it, and with false when their session has ended first. */
  show(message: string, button = buttonFor(message)): Promise<boolean> {
    return this.questions.tell(message, { header: this.texts.getValue('accounts.label.attention'), button });
  }
}

const buttonFor = (message: string) =>
  message.includes('tier has been upgraded due to an increase') ? 'common.continue' : 'common.OK';
