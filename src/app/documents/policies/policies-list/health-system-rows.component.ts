/*
 * Draws one row for each group it is given, in the order given, and emits the group whose row is
 * tapped. What happens next is up to the parent. The icon, its colour and its spoken label all
 * depend on the group's `sortKey`, where 1 stands for at least one unacknowledged policy.
 */
import { Component, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { statusIcons } from '../../status/status-icons';
import { HealthSystemPolicyGroup, PoliciesService } from '../policies.service';

/** Health systems, each with an icon that tells whether all its policies are acknowledged. */
@Component({
  selector: 'app-health-system-rows',
  imports: [IonIcon, IonItem, IonLabel, IonList],
  template: `
    <ion-list lines="full">
      @for (group of groups(); track group.customerName) {
        @let sign = group.sortKey === 1 ? icons.fail : icons.pass;
        <ion-item button detail (click)="chosen.emit(group)">
          <ion-icon
            slot="start"
            [name]="sign.icon"
            [color]="sign.color"
            [attr.aria-label]="group.sortKey === 1 ? 'Acknowledgement Required' : 'Acknowledged'"
          />
          <ion-label class="ion-text-wrap">
            <h2>{{ group.customerName }}</h2>
          </ion-label>
        </ion-item>
      }
    </ion-list>
  `,
})
export class HealthSystemRowsComponent {
  protected readonly icons = inject(PoliciesService).docStatusIcons;

  /**
   * Rows are tracked by `customerName`, so names must not repeat. The service ensures this by
   * grouping on the exact name.
   */
  readonly groups = input.required<readonly HealthSystemPolicyGroup[]>();

  /**
   * Emits the object from `groups` itself, not a copy.
   */
  readonly chosen = output<HealthSystemPolicyGroup>();

  constructor() {
    addIcons(statusIcons);
  }
}
