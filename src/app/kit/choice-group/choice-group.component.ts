import { Component, input, output } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';

let groups = 0;

/**
 * A question with a few answers side by side, one of which the user has to choose. The element's content is added to
 * the end of the question.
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
  /** `text` is the key of the option's text. */
  readonly options = input.required<readonly { value: T; text: string; isDisabled?: boolean }[]>();
  readonly chosen = input<T>();
  /** Shows that an answer is required. */
  readonly isMissing = input(false);
  /** The key of the text that says so. */
  readonly advice = input('statements.errorMessage.mustSelectOne');

  readonly choose = output<T>();

  protected readonly name = `choice-${++groups}`;
}
