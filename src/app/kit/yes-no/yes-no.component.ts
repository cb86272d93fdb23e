import { Component, computed, input, output } from '@angular/core';
import { ChoiceGroupComponent } from '../choice-group/choice-group.component';

/** A question that the user has to answer with yes or no. What stands in the element ends the question. */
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
  /** Nothing before the user has given one. */
  readonly answer = input<boolean>();
  /** Says that there has to be an answer. */
  readonly isMissing = input(false);
  /** How it says so, by the key of the text. */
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
