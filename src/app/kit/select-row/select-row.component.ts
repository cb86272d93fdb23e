import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';

export interface SelectOption {
  value: string;
  text: string;
}

/** A row of a form to choose one of a few values. The phone shows them in its own way and scrolls to the chosen one. */
@Component({
  selector: 'app-select-row',
  imports: [IonItem],
  template: `
    <ion-item>
      <div>
        <small aria-hidden="true" [class.empty]="!isChosen()">
          @if (!isOptional()) {
            <span>*</span>
          }
          {{ label() }}
        </small>
        <select
          class="ion-focusable"
          [attr.aria-label]="label()"
          [disabled]="disabled()"
          (change)="choose.emit($any($event.target).value)"
        >
          @if (!isChosen()) {
            <option value="" hidden selected></option>
          }
          @for (option of options(); track option.value) {
            <option [value]="option.value" [selected]="option.value === value()">{{ option.text }}</option>
          }
        </select>
      </div>
    </ion-item>
  `,
  styleUrl: './select-row.component.scss',
})
export class SelectRowComponent {
  readonly label = input.required<string>();
  readonly options = input.required<readonly SelectOption[]>();
  /** Matches none of the options if nothing is chosen. */
  readonly value = input.required<string>();
  readonly isOptional = input(false, { transform: booleanAttribute });
  readonly disabled = input(false);

  readonly choose = output<string>();

  protected readonly isChosen = computed(() => this.options().some(({ value }) => value === this.value()));
}
