import { Component, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';

/** A required row of a form whose value is chosen elsewhere, such as in a modal. It looks like a text field. */
@Component({
  selector: 'app-value-row',
  imports: [IonItem, IonLabel],
  template: `
    <ion-item button [disabled]="disabled()" (click)="choose.emit()">
      <ion-label class="ion-text-wrap">
        @if (value()) {
          <small><span aria-hidden="true">*</span> {{ label() }}</small>
          {{ value() }}
        } @else {
          <span aria-hidden="true">*</span> {{ label() }}
        }
        @if (message()) {
          <small class="message">{{ message() }}</small>
        }
      </ion-label>
    </ion-item>
  `,
  styles: `
    ion-label.ion-text-wrap {
      font-size: 1rem;
    }
    small {
      display: block;
      margin-bottom: 2px;
      font-size: 0.75rem;
    }
    span,
    .message {
      color: var(--ion-color-talmor-red);
    }
  `,
})
export class ValueRowComponent {
  readonly label = input.required<string>();
  readonly value = input<string | null>();
  /** Says what is wrong with it. */
  readonly message = input('');
  readonly disabled = input(false);

  /** The user wants to choose a value. */
  readonly choose = output();
}
