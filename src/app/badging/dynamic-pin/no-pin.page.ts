import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { keypadOutline } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';

/** The page at the address of the PIN page. It has no PIN, because a PIN can only be opened from its visit. */
@Component({
  selector: 'app-no-pin',
  imports: [BackToolbarComponent, EmptyStateComponent, IonContent, L10nPipe],
  template: `
    <app-back-toolbar defaultHref="/supplier-menu/accounts" [title]="'geoVisit.label.pin' | l10n" />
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
