import { Component, input, output } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';

let groups = 0;

/**
 * A question with a few answers side by side, one of which the user has to choose. What stands in the element ends the
 * question.
 */
@Component({
  selector: 'app-choice-group',
  imports: [L10nPipe],
  templateUrl: './choice-group.component.html',
  styleUrl: './choice-group.component.scss',
})
export class ChoiceGroupComponent<T extends string> {
  readonly question = input.required<string>();
  readonly hint = input('');
  /** Each with the key of its text. */
  readonly options = input.required<readonly { value: T; text: string; isDisabled?: boolean }[]>();
  readonly chosen = input<T>();
  /** Says that there has to be an answer. */
  readonly isMissing = input(false);
  /** How it says so, by the key of the text. */
  readonly advice = input('statements.errorMessage.mustSelectOne');

  readonly choose = output<T>();

  protected readonly name = `choice-${++groups}`;
}
