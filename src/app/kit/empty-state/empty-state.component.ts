import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** Explains why a list is empty. Its content can be a button that leads on. The page has to register the icon. */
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
  /** May contain simple HTML. */
  readonly message = input.required<string>();
}
