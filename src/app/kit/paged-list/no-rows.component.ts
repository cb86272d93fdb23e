import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { EmptyStateComponent } from '../empty-state/empty-state.component';
import { NotLoadedComponent } from '../not-loaded/not-loaded.component';
import { PagedList } from './paged-list';

/** Says why a list with pages shows no rows: there are none, or nobody knows. Both can be asked again. */
@Component({
  selector: 'app-no-rows',
  imports: [EmptyStateComponent, IonButton, L10nPipe, NotLoadedComponent],
  template: `
    @if (!list().rows().length) {
      @if (list().status() === 'failed') {
        <app-not-loaded [what]="what()" (reload)="list().reload()" />
      } @else if (list().status() === 'end') {
        <app-empty-state [icon]="icon()" [message]="message()">
          <ion-button fill="outline" (click)="list().reload()">{{ 'common.reload' | l10n }}</ion-button>
        </app-empty-state>
      }
    }
  `,
})
export class NoRowsComponent {
  readonly list = input.required<PagedList<unknown>>();
  /** What its rows are called. */
  readonly what = input.required<string>();
  /** That there are none; may hold simple markup. The page adds the icon to Ionic's. */
  readonly message = input.required<string>();
  readonly icon = input.required<string>();
}
