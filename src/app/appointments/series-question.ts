import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { LocalizationService } from '../core/localization/localization.service';
import { Questions } from '../core/ui/overlays/questions';

/** Asks whether something is meant for one occurrence of a series, or for all from it on. */
@Service()
export class SeriesQuestion {
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /** Nothing when the user leaves it. */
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
