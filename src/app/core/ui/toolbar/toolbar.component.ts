import { Component, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** The header of the screens that the side menu opens. A screen can add its own `ion-buttons`. */
@Component({
  selector: 'app-toolbar',
  imports: [IonButtons, IonHeader, IonMenuButton, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start"><ion-menu-button color="white" /></ion-buttons>
        <ion-title role="heading" aria-level="1" size="small" color="white">{{ title() }}</ion-title>
        <ng-content />
      </ion-toolbar>
    </ion-header>
  `,
  // Only a title of size "small" wraps and lets the bar grow. The styles make it look like the titles of other bars.
  styles: `
    ion-title {
      padding: 4px 52px 4px 4px;
    }
    :host:has([slot='end']) ion-title {
      padding-right: 4px;
    }
  `,
})
export class ToolbarComponent {
  readonly title = input('');
}
