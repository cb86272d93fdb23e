import { inject, Service } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { EventsService } from '../events/events.service';
import { LocalizationService } from '../localization/localization.service';

export interface SheetOption<T> {
  text: string;
  value: T;
}

/** Lists ways to go on, from which the user picks one. */
@Service()
export class ActionSheets {
  private readonly sheets = inject(ActionSheetController);
  private readonly texts = inject(LocalizationService);
  private readonly events = inject(EventsService);

  /** Resolves as soon as the user has decided; with nothing when they leave it. */
  async choose<T>(header: string, options: readonly SheetOption<T>[]): Promise<T | undefined> {
    const sheet = await this.sheets.create({
      header,
      buttons: [
        ...options.map(({ text, value }) => ({ text, data: value })),
        { text: this.texts.getValue('common.cancel'), role: 'destructive' },
      ],
    });
    const signOuts = this.events.subscribe('user:logout', () => void sheet.dismiss());
    void sheet.present();
    const { data } = await sheet.onWillDismiss<T>();
    signOuts.unsubscribe();
    return data;
  }
}
