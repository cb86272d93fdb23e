import { Component, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';

/** A row of a form whose value is chosen elsewhere, such as in a modal. It looks like a text field. */
@Component({
  selector: 'app-value-row',
  imports: [IonItem, IonLabel],
  template: `
    <ion-item button (click)="choose.emit()">
      <ion-label class="ion-text-wrap">
        <span [class.above]="value()">
          @if (required()) {
            <span aria-hidden="true">*</span>
          }
          {{ label() }}
        </span>
        {{ value() }}
      </ion-label>
    </ion-item>
  `,
  styles: `
    ion-label.ion-text-wrap {
      font-size: 1rem;
    }
    .above {
      display: block;
      margin-bottom: 2px;
      font-size: 0.75rem;
    }
    [aria-hidden] {
      color: var(--ion-color-talmor-red);
    }
  `,
})
export class ValueRowComponent {
  readonly label = input.required<string>();
  readonly value = input<string | null>();
  readonly required = input(true);

  /** The user wants to choose a value. */
  readonly choose = output();
}
