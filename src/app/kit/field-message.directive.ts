import { computed, Directive, inject, input } from '@angular/core';
import { FieldState, FieldTree, FormField } from '@angular/forms/signals';

/**
 * Shows under an Ionic field what is wrong with it, while it is invalid and has been edited:
 * `<ion-input [formField]="signUp.city" [appFieldMessage]="'signUp.cityRequired' | l10n" />`.
 * With `onInvalid: showMessages` in the form's `submission`, an attempt to submit it shows the messages of all fields.
 */
@Directive({
  selector: '[appFieldMessage]',
  host: {
    '[attr.error-text]': 'isShown() ? appFieldMessage() : null',
    // Ionic shows the text if the last two classes are set. After every input, it copies them from the first two.
    '[class.ng-invalid]': 'isShown()',
    '[class.ng-touched]': 'isShown()',
    '[class.ion-invalid]': 'isShown()',
    '[class.ion-touched]': 'isShown()',
  },
})
export class FieldMessageDirective {
  private readonly field = inject(FormField);

  readonly appFieldMessage = input.required<string>();

  protected readonly isShown = computed(() => this.field.state().invalid() && this.field.state().dirty());
}

export function showMessages(form: FieldTree<unknown>): void {
  for (const { fieldTree } of form().errorSummary()) (fieldTree() as FieldState<unknown>).markAsDirty();
}
