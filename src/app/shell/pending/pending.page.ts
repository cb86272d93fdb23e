import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { SignOutService } from '../../session/sign-out.service';

/** Stands where a screen is still to come, so that the way to it and back can be walked already. */
@Component({
  selector: 'app-pending',
  imports: [IonBackButton, IonButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start"><ion-back-button defaultHref="/" /></ion-buttons>
        <ion-title>{{ title }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <p>This page is on its way.</p>
      <ion-button fill="outline" (click)="signOut()">{{ 'intro.label.signOut' | l10n }}</ion-button>
    </ion-content>
  `,
})
export class PendingPage {
  private readonly signOuts = inject(SignOutService);
  private readonly texts = inject(LocalizationService);

  /** "Dynamic pin" for /dynamic-pin. */
  protected readonly title = (inject(Router).url.split(/[?#]/)[0] ?? '')
    .replace(/^.*\//, '')
    .replaceAll('-', ' ')
    .replace(/^./, (letter) => letter.toUpperCase());

  protected signOut(): void {
    void this.signOuts.signOut({ loaderText: this.texts.getValue('common.loggingOut') });
  }
}
