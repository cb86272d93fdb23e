import { booleanAttribute, Component, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';

/** A row of a form whose value is chosen elsewhere, such as in a modal. It looks like a text field. */
@Component({
  selector: 'app-value-row',
  imports: [IonItem, IonLabel],
  template: `
    <ion-item button (click)="choose.emit()">
      <ion-label class="ion-text-wrap">
        @if (value()) {
          <small>
            @if (!isOptional()) {
              <span aria-hidden="true">*</span>
            }
            {{ label() }}
          </small>
          {{ value() }}
        } @else {
          @if (!isOptional()) {
            <span aria-hidden="true">*</span>
          }
          {{ label() }}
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
    .message {
      margin: 6px 0 0;
    }
  `,
})
export class ValueRowComponent {
  readonly label = input.required<string>();
  readonly value = input<string | null>();
  readonly isOptional = input(false, { transform: booleanAttribute });
  /** What is wrong with the value. */
  readonly message = input('');

  /** The user wants to choose a value. */
  readonly choose = output();
}
