import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { openOutline } from 'ionicons/icons';

/** The button of a course or background check, which buys it or opens it outside the app. */
@Component({
  selector: 'app-offer-button',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button size="default" color="talmor-blue">
      @if (text() === 'Purchase Now') {
        <span aria-hidden="true">$&nbsp;</span>
      } @else {
        <ion-icon aria-hidden="true" slot="start" name="open-outline" />
      }
      {{ text() }}
    </ion-button>
  `,
  // Aligns the button with the text above.
  styles: `
    ion-button {
      margin-inline: 0;
    }
  `,
})
export class OfferButtonComponent {
  readonly text = input.required<string>();

  constructor() {
    addIcons({ openOutline });
  }
}
