import { Component } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { keypadOutline } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';

/** Where the address of the PIN page leads: a PIN only opens from its visit. */
@Component({
  selector: 'app-no-pin',
  imports: [EmptyStateComponent, IonBackButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start"><ion-back-button defaultHref="/supplier-menu/accounts" /></ion-buttons>
        <ion-title>{{ 'geoVisit.label.pin' | l10n }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-empty-state icon="keypad-outline" message="You find the PIN of a visit with your accounts, under TODAY." />
    </ion-content>
  `,
})
export class NoPinPage {
  constructor() {
    addIcons({ keypadOutline });
  }
}
