import { Component, computed, inject } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { Arrivals } from '../../core/ui/arrivals';
import { SignOutService } from '../../session/sign-out.service';

/** Stands where a screen is still to come, so that the way to it and back can be walked already. */
@Component({
  selector: 'app-pending',
  imports: [IonBackButton, IonButton, IonButtons, IonContent, IonHeader, IonMenuButton, IonTitle, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start">
          @if (url().includes('-menu/')) {
            <ion-menu-button />
          } @else {
            <ion-back-button defaultHref="/" />
          }
        </ion-buttons>
        <ion-title>{{ title() }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <p>This page is on its way.</p>
      <ion-button fill="outline" (click)="signOut()">{{ 'intro.label.signOut' | l10n }}</ion-button>
    </ion-content>
  `,
})
export class PendingPage {
  private readonly arrivals = inject(Arrivals);
  private readonly signOuts = inject(SignOutService);
  private readonly texts = inject(LocalizationService);

  /** A menu keeps this page for all that is still to come in it. */
  protected readonly url = computed(() => this.arrivals.url().replace(/[?#].*/, ''));
  /** "Dynamic pin" for /dynamic-pin. */
  protected readonly title = computed(() =>
    this.url()
      .replace(/^.*\//, '')
      .replaceAll('-', ' ')
      .replace(/^./, (letter) => letter.toUpperCase()),
  );

  protected signOut(): void {
    void this.signOuts.signOut({ loaderText: this.texts.getValue('common.loggingOut') });
  }
}
