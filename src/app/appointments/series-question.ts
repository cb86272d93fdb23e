import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { LocalizationService } from '../core/localization/localization.service';
import { Questions } from '../core/ui/overlays/questions';

/** Asks whether a change affects one occurrence of a series, or that and all later ones. */
@Service()
export class SeriesQuestion {
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /** Resolves with undefined if the user cancels. */
  ask(what: 'edit' | 'delete', options: AlertOptions = {}): Promise<'thisInstance' | 'future' | undefined> {
    const header = this.texts.getValue(`appointments.series.${what}Header`);
    const message = this.texts.getValue(`appointments.series.${what}Message`);
    return this.questions.ask(
      { header, message, ...options },
      {
        'appointments.series.thisInstance': 'thisInstance',
        'appointments.series.future': 'future',
        'common.cancel': undefined,
      },
    );
  }
}
