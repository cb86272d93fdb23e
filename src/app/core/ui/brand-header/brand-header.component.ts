import { Component } from '@angular/core';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { L10nPipe } from '../../localization/l10n.pipe';

/** The header of the screens outside the menus, with the product's logo and name. */
@Component({
  selector: 'app-brand-header',
  imports: [IonHeader, IonTitle, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <img slot="start" src="assets/img/logo/logo1.png" alt="logoImage" />
        <ion-title role="heading" aria-level="1" size="small">{{ 'login.title' | l10n }}</ion-title>
      </ion-toolbar>
    </ion-header>
  `,
  styles: `
    img {
      height: 36px;
      margin-inline-start: 12px;
    }
  `,
})
export class BrandHeaderComponent {}
