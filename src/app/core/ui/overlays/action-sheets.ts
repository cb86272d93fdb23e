import { inject, Service } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { LocalizationService } from '../../localization/localization.service';
import { SessionOverlays } from './session-overlays';

export interface SheetOption<T> {
  text: string;
  value: T;
  /** Marks an option that removes something. */
  role?: 'destructive';
}

/** Offers a list of options, of which the user picks one. */
@Service()
export class ActionSheets {
  private readonly sheets = inject(ActionSheetController);
  private readonly texts = inject(LocalizationService);
  private readonly overlays = inject(SessionOverlays);

  /** Resolves as soon as the user has picked an option; with undefined if they cancel. */
  choose<T>(header: string, options: readonly SheetOption<T>[]): Promise<T | undefined> {
    const buttons = [
      ...options.map(({ value, ...option }) => ({ ...option, data: value })),
      { text: this.texts.getValue('common.cancel'), role: 'destructive' },
    ];
    return this.overlays.show(() => this.sheets.create({ header, buttons }), 'onWillDismiss');
  }
}
