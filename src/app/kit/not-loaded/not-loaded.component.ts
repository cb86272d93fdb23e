import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { addIcons } from 'ionicons';
import { cloudOfflineOutline } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { EmptyStateComponent } from '../empty-state/empty-state.component';

/** Replaces something that could not be loaded, and offers to load it again. */
@Component({
  selector: 'app-not-loaded',
  imports: [EmptyStateComponent, IonButton, L10nPipe],
  template: `
    <app-empty-state icon="cloud-offline-outline" [message]="message()">
      <ion-button fill="outline" (click)="reload.emit()">{{ 'common.reload' | l10n }}</ion-button>
    </app-empty-state>
  `,
})
export class NotLoadedComponent {
  /** The name of what is missing, for "Please reload to see the …". */
  readonly what = input.required<string>();

  readonly reload = output();

  protected readonly message = computed(() => `Please reload to see the <b>${this.what()}</b>`);

  constructor() {
    addIcons({ cloudOfflineOutline });
  }
}
