import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** Says in place of a list why there is none; a button in it leads on. The page adds the icon to Ionic's. */
@Component({
  selector: 'app-empty-state',
  imports: [IonIcon],
  template: `
    @if (icon()) {
      <ion-icon aria-hidden="true" [name]="icon()" />
    }
    <p role="status" [innerHTML]="message()"></p>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      margin: 3rem 24px;
      text-align: center;
      color: var(--ion-color-talmor-text-grey);
    }
    ion-icon {
      font-size: 3rem;
    }
  `,
})
export class EmptyStateComponent {
  readonly icon = input('');
  /** May hold simple markup. */
  readonly message = input.required<string>();
}
