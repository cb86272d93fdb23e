/*
 * Shows a label with the text of the current value, and on a tap offers the options in an action
 * sheet. The choice goes into the `value` model, which also informs the parent, and the shown text
 * is computed anew from it.
 */
import { Component, computed, inject, input, model } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonNote } from '@ionic/angular/ion-note';
import { singly } from '../../core/time/turns';
import { ActionSheets, SheetOption } from '../../core/ui/overlays/action-sheets';

/** A row of a list with a value that the user picks from a few options. */
@Component({
  selector: 'app-option-row',
  imports: [IonItem, IonLabel, IonNote],
  template: `
    <ion-item button detail (click)="pick()">
      <ion-label>{{ label() }}</ion-label>
      <ion-note slot="end" class="value">{{ text() }}</ion-note>
    </ion-item>
  `,
})
export class OptionRowComponent<T> {
  private readonly sheets = inject(ActionSheets);

  readonly label = input.required<string>();
  readonly options = input.required<readonly SheetOption<T>[]>();
  readonly value = model.required<T>();

  /**
   * Compares with ===, so an object as value must be the very one in `options`. Without a match
   * the note stays empty.
   */
  protected readonly text = computed(() => this.options().find(({ value }) => value === this.value())?.text);

  private readonly once = singly();

  protected async pick(): Promise<void> {
    const picked = await this.once(() => this.sheets.choose(this.label(), this.options()));
    // An undefined result leaves the value alone, so an option whose own value is undefined could
    // not be picked.
    if (picked !== undefined) this.value.set(picked);
  }
}
