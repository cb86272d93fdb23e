import { Component, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { calendarOutline } from 'ionicons/icons';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { SearchedList } from '../searched-list';

/** Says why a list about appointments has not come. Of one that is empty, it says nothing. */
@Component({
  selector: 'app-no-answer',
  imports: [EmptyStateComponent, NotLoadedComponent],
  template: `
    @if (list().isRefused()) {
      <app-empty-state icon="calendar-outline" [message]="message()" />
    } @else if (list().pages.status() === 'failed' && !list().pages.rows().length) {
      <app-not-loaded [what]="what()" (reload)="list().pages.reload()" />
    }
  `,
})
export class NoAnswerComponent {
  readonly list = input.required<SearchedList<unknown>>();
  /** What its rows are called. */
  readonly what = input.required<string>();
  /** What a refusal means. */
  readonly message = input.required<string>();

  constructor() {
    addIcons({ calendarOutline });
  }
}
