/*
 * Shows how many health systems are in the cart and leads to the page that lists them. The count
 * comes straight from the cart's signal, so it follows additions and removals made elsewhere
 * without any event. With an empty cart, the badge is gone, the label changes and the item is
 * disabled.
 */
import { Component, inject } from '@angular/core';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { addIcons } from 'ionicons';
import { listOutline } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { HealthSystemCart } from '../health-system-cart';

/** A footer that counts the selected health systems and opens the page with them. */
@Component({
  selector: 'app-selected-idns-bar',
  imports: [IonBadge, IonFooter, IonIcon, IonItem, IonLabel, L10nPipe],
  template: `
    @let count = selected().length;
    <ion-footer>
      <ion-item button detail lines="none" [disabled]="!count" (click)="open()">
        <ion-icon aria-hidden="true" slot="start" name="list-outline" color="talmor-blue" />
        @if (count) {
          <ion-badge slot="start" color="talmor-red">{{ count }}</ion-badge>
        }
        <ion-label>{{ (count ? 'accounts.label.selectedIdns' : 'accounts.label.noSelectedIdns') | l10n }}</ion-label>
      </ion-item>
    </ion-footer>
  `,
  styles: `
    ion-footer {
      padding-bottom: var(--ion-safe-area-bottom);
      border-top: 1px solid var(--ion-border-color);
      background: var(--ion-item-background);
    }
    ion-icon {
      margin-inline-end: 8px;
    }
    ion-badge {
      margin-inline-end: 12px;
    }
  `,
})
export class SelectedIdnsBarComponent {
  private readonly arrivals = inject(Arrivals);

  /**
   * The cart's own signal and not a copy, so this bar and the page behind it show the same
   * selection.
   */
  protected readonly selected = inject(HealthSystemCart).selectedIDNsList;

  constructor() {
    // Makes the icon available under the name 'list-outline', which the template uses.
    addIcons({ listOutline });
  }

  /**
   * The item is disabled at a count of 0, so a tap gets here with at least one health system
   * selected.
   */
  protected open(): void {
    void this.arrivals.open('/selected-idns');
  }
}
