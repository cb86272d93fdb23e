import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { Arrivals } from '../../core/ui/arrivals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { SignOutService } from '../../session/sign-out.service';

/** Stands where a screen is still to come, so that the way to it and back can be walked already. */
@Component({
  selector: 'app-pending',
  imports: [BackToolbarComponent, IonButton, IonContent, L10nPipe, ToolbarComponent],
  template: `
    @if (url().includes('-menu/')) {
      <app-toolbar [title]="title()" />
    } @else {
      <app-back-toolbar defaultHref="/" [title]="title()" />
    }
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
