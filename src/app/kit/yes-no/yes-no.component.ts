import { Component, computed, input, output } from '@angular/core';
import { ChoiceGroupComponent } from '../choice-group/choice-group.component';

/** A question that the user has to answer with yes or no. The element's content is added to the end of the question. */
@Component({
  selector: 'app-yes-no',
  imports: [ChoiceGroupComponent],
  template: `
    <app-choice-group
      [question]="question()"
      [options]="options"
      [chosen]="chosen()"
      [isMissing]="isMissing()"
      [advice]="advice()"
      (choose)="answered.emit($event === 'yes')"
    >
      <ng-content />
    </app-choice-group>
  `,
})
export class YesNoComponent {
  readonly question = input.required<string>();
  /** Undefined until the user has answered. */
  readonly answer = input<boolean>();
  /** Shows that an answer is required. */
  readonly isMissing = input(false);
  /** The key of the text that says so. */
  readonly advice = input('statements.errorMessage.mustSelectOne');

  readonly answered = output<boolean>();

  protected readonly chosen = computed(() => {
    const answer = this.answer();
    return answer === undefined ? undefined : answer ? 'yes' : 'no';
  });
  protected readonly options = [
    { value: 'yes', text: 'common.yes' },
    { value: 'no', text: 'common.no' },
  ] as const;
}
