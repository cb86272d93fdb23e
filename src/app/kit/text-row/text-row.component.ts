/*
 * Shows one field of a signal form, as a textarea if `isLong` is set and as a one-line input
 * otherwise. The page owns the field and its validators, and `formField` carries the text both
 * ways. `advice` picks the message that goes to `appFieldMessage` in either case.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { FieldTree, FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { FieldMessageDirective } from '../field-message.directive';
import { LeaveOnEnterDirective } from '../leave-on-enter.directive';

/** A row of a form with a text field. */
@Component({
  selector: 'app-text-row',
  imports: [FieldMessageDirective, FormField, IonInput, IonItem, IonTextarea, LeaveOnEnterDirective],
  template: `
    <ion-item>
      @if (isLong()) {
        <ion-textarea
          labelPlacement="floating"
          autocapitalize="sentences"
          autoGrow
          rows="2"
          [maxlength]="maxlength()"
          [formField]="field()"
          [appFieldMessage]="advice()"
        >
          <div slot="label">
            @if (!isOptional()) {
              <span>*</span>
            }
            {{ label() }}
          </div>
        </ion-textarea>
      } @else {
        <ion-input
          appLeaveOnEnter
          labelPlacement="floating"
          autocapitalize="words"
          [maxlength]="maxlength()"
          [attr.aria-label]="spoken()"
          [formField]="field()"
          [appFieldMessage]="advice()"
        >
          <div slot="label">
            @if (!isOptional()) {
              <span>*</span>
            }
            {{ label() }}
          </div>
        </ion-input>
      }
    </ion-item>
  `,
  styles: `
    span {
      color: var(--ion-color-talmor-red);
    }
  `,
})
export class TextRowComponent {
  readonly field = input.required<FieldTree<string>>();
  readonly label = input.required<string>();
  /** The label for screen readers, if the visible one isn't suitable. */
  readonly spoken = input<string>();
  /**
   * Just removes the star before the label. Whether an empty text is wrong depends on the
   * validators of `field`.
   */
  readonly isOptional = input(false, { transform: booleanAttribute });
  /** The message for a wrong or missing text. */
  readonly message = input.required<string>();
  /**
   * Undefined sets no limit.
   */
  readonly maxlength = input<number>();
  /** Whether the field has room for more than a few words. */
  readonly isLong = input(false, { transform: booleanAttribute });

  /**
   * The first call reads the input, the second the state of the field. "lineBreak" has to match
   * the kind that `wrongText` returns, or the page's own message would appear instead. With that
   * validator, "Main St" followed by a line break and "Apt 4" gets the advice about line breaks,
   * while a text of blanks has the kind "missing" and gets `message`.
   */
  protected readonly advice = computed(() =>
    this.field()().getError('lineBreak') ? 'Write it without line breaks.' : this.message(),
  );
}
