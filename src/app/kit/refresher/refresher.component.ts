/*
 * Gives a page one `refresh` event for a pull on Ionic's refresher. A pull runs `pull`, which
 * waits half a second, emits `refresh` and then completes the refresher. The spinner therefore
 * closes without waiting for a reload that takes longer.
 */
import { Component, DestroyRef, inject, input, output } from '@angular/core';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { addIcons } from 'ionicons';
import { chevronDownCircleOutline } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';

/** Reloads a list when the user pulls it down: `<app-refresher slot="fixed" (refresh)="load()" />` in `ion-content`. */
@Component({
  selector: 'app-refresher',
  imports: [IonRefresher, IonRefresherContent, L10nPipe],
  template: `
    <ion-refresher slot="fixed" [disabled]="disabled()" (ionRefresh)="pull($event.target)">
      <ion-refresher-content
        pullingIcon="chevron-down-circle-outline"
        refreshingSpinner="circles"
        [pullingText]="'common.pullToRefresh' | l10n"
        [refreshingText]="'common.refreshing' | l10n"
      />
    </ion-refresher>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class RefresherComponent {
  private readonly page = inject(DestroyRef);

  readonly disabled = input(false);
  readonly refresh = output();

  constructor() {
    // Makes the icon available as "chevron-down-circle-outline", the name that the template gives
    // to `pullingIcon`.
    addIcons({ chevronDownCircleOutline });
  }

  protected pull(refresher: HTMLIonRefresherElement): void {
    // Waits long enough for the user to notice the refresh.
    setTimeout(() => {
      // The page may be gone after the half second, and an output of a destroyed component throws
      // when it emits.
      if (!this.page.destroyed) this.refresh.emit();
      void refresher.complete();
    }, 500);
  }
}
