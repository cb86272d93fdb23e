import { booleanAttribute, Component, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';

/** A row of a form whose value is chosen elsewhere, such as in a modal. It looks like a text field. */
@Component({
  selector: 'app-value-row',
  imports: [IonItem, IonLabel],
  template: `
    <ion-item button [disabled]="disabled()" (click)="choose.emit()">
      <ion-label class="ion-text-wrap">
        @if (value()) {
          <small>
            @if (!isOptional()) {
              <span>*</span>
            }
            {{ label() }}
          </small>
          {{ value() }}
        } @else {
          @if (!isOptional()) {
            <span>*</span>
          }
          {{ label() }}
        }
        @if (message()) {
          <!-- The role "alert" would remove the message from the name of the row's button. -->
          <small class="message" aria-live="assertive">{{ message() }}</small>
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
  readonly disabled = input(false);

  /** The user wants to choose a value. */
  readonly choose = output();
}
