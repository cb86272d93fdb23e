import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { EmptyStateComponent } from '../empty-state/empty-state.component';
import { NotLoadedComponent } from '../not-loaded/not-loaded.component';
import { PagedList } from './paged-list';

/** Explains why a paged list shows no rows: there are none, the server refused, or loading failed. */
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
  /** The name of the rows. */
  readonly what = input.required<string>();
  /** The text for an empty list, which may contain simple HTML. Without it, an empty list shows no text. */
  readonly message = input('');
  /** The text for a refusal. Without it, a refusal counts as an empty list. */
  readonly refusal = input('');
  /** The icon for both texts. The page has to register it. */
  readonly icon = input('');
}
