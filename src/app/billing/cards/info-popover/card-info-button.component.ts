/*
 * Shows an information icon that opens an explanatory popover when it is tapped.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { LazyPage } from '../../../core/ui/overlays/modals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';

/**
 * The dynamic import keeps the popover's code out of this component's bundle until the loader is
 * called.
 */
const popover: LazyPage = () => import('./info-popover.component').then((m) => m.InfoPopoverComponent);

/** A toolbar button that explains who may add which cards. */
@Component({
  selector: 'app-card-info-button',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button aria-label="About cards" (click)="open($event)">
      <ion-icon aria-hidden="true" slot="icon-only" name="information-circle-outline" />
    </ion-button>
  `,
})
export class CardInfoButtonComponent {
  private readonly ui = inject(UiHelperService);

  constructor() {
    // Ionic finds an icon by name only once it is registered, so this must happen before the
    // template is rendered.
    addIcons({ informationCircleOutline });
  }

  protected open(tap: Event): void {
    this.ui.openPopover(popover, tap);
  }
}
