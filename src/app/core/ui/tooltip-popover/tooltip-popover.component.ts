/*
 * Shows the text that it is given as a single list row, wrapped instead of cut off and no higher
 * than its content needs.
 */
import { Component, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';

/** A short explanation beside the tapped element. */
@Component({
  selector: 'app-tooltip-popover',
  imports: [IonItem, IonLabel, IonList],
  template: `
    <ion-list lines="none">
      <ion-item>
        <ion-label class="ion-text-wrap">{{ tooltipData() }}</ion-label>
      </ion-item>
    </ion-list>
  `,
  styles: `
    ion-item {
      --min-height: 0;
      font-size: 0.875rem;
    }
  `,
})
export class TooltipPopoverComponent {
  /**
   * `Popovers.openTooltip` hands its inputs on as component properties, so this name must match
   * the key that `showTooltipPopover` takes.
   */
  readonly tooltipData = input('');
}
