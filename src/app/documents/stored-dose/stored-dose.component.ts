/*
 * Draws one labelled radio button and tells the parent when the user picks it. It keeps no choice
 * of its own: the parent passes `isChosen` in, and has to update it after a `chosen` event.
 */
import { Component, input, output } from '@angular/core';

/** A dose that has a file, as a radio button in its series. */
@Component({
  selector: 'app-stored-dose',
  template: `
    <label>
      <input type="radio" name="dose" [checked]="isChosen()" (change)="chosen.emit()" />
      {{ documentName() }} {{ index() + 1 }}
    </label>
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 60px;
      padding: 4px 16px;
      border-top: 1px solid var(--ion-border-color);

      &:has(:focus-visible) {
        outline: 2px solid var(--ion-color-talmor-lightblue);
        outline-offset: -2px;
      }
    }
    input {
      width: 20px;
      height: 20px;
      margin: 0;
      accent-color: var(--ion-color-talmor-blue);
    }
  `,
})
export class StoredDoseComponent {
  readonly documentName = input<string>();
  /**
   * Counts from zero; the label adds one, so index 0 is shown as 1.
   */
  readonly index = input.required<number>();
  readonly isChosen = input.required<boolean>();

  readonly chosen = output();
}
