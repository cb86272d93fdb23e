import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronBack } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';

/** The bar of a page that decides itself where "Back" leads. */
@Component({
  selector: 'app-back-toolbar',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start">
          <ion-button [attr.aria-label]="'common.back' | l10n" (click)="back.emit()">
            <ion-icon aria-hidden="true" slot="start" name="chevron-back" />
            <span class="back-text">{{ 'common.back' | l10n }}</span>
          </ion-button>
        </ion-buttons>
        <ion-title>{{ title() }}</ion-title>
      </ion-toolbar>
    </ion-header>
  `,
})
export class BackToolbarComponent {
  readonly title = input.required<string>();

  readonly back = output();

  constructor() {
    addIcons({ chevronBack });
  }
}
