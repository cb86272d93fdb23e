import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { EmptyStateComponent } from '../empty-state/empty-state.component';
import { NotLoadedComponent } from '../not-loaded/not-loaded.component';
import { PagedList } from './paged-list';

/** Says why a list with pages shows no rows: there are none, the server refuses to tell, or no answer has come. */
@Component({
  selector: 'app-no-rows',
  imports: [EmptyStateComponent, IonButton, L10nPipe, NotLoadedComponent],
  template: `
    @if (!list().rows().length) {
      @if (list().status() === 'failed') {
        <app-not-loaded [what]="what()" (reload)="list().reload()" />
      } @else if (list().status() === 'end') {
        @if (list().isRefused() && refusal()) {
          <app-empty-state [icon]="icon()" [message]="refusal()" />
        } @else if (message()) {
          <app-empty-state [icon]="icon()" [message]="message()">
            <ion-button fill="outline" (click)="list().reload()">{{ 'common.reload' | l10n }}</ion-button>
          </app-empty-state>
        }
      }
    }
  `,
})
export class NoRowsComponent {
  readonly list = input.required<PagedList<unknown>>();
  /** What its rows are called. */
  readonly what = input.required<string>();
  /** That there are none; may hold simple markup. Without it, nothing is said of an empty list. */
  readonly message = input('');
  /** What a refusal means, unless it means that there are none. */
  readonly refusal = input('');
  /** For both of them. The page adds it to Ionic's. */
  readonly icon = input('');
}
