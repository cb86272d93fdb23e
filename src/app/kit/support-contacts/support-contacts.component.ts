import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { addIcons } from 'ionicons';
import { callOutline, mailOutline } from 'ionicons/icons';
import { CallNumberService } from '../../core/device/call-number.service';

/** Rows of a list to call and to write to a support team. A missing number or address has no row. */
@Component({
  selector: 'app-support-contacts',
  imports: [IonIcon, IonItem, IonLabel],
  template: `
    @if (phone(); as phone) {
      <ion-item button [detail]="false" (click)="call(phone)">
        <ion-icon aria-hidden="true" slot="start" name="call-outline" color="talmor-blue" />
        <ion-label class="ion-text-wrap">
          <h2>{{ phone }}</h2>
          @if (note()) {
            <p>{{ note() }}</p>
          }
        </ion-label>
      </ion-item>
    }
    @if (email(); as email) {
      <ion-item [detail]="false" [href]="'mailto:' + email">
        <ion-icon aria-hidden="true" slot="start" name="mail-outline" color="talmor-blue" />
        <ion-label class="ion-text-wrap">
          <h2>{{ email }}</h2>
        </ion-label>
      </ion-item>
    }
  `,
})
export class SupportContactsComponent {
  private readonly dialer = inject(CallNumberService);

  readonly phone = input<string>();
  /** A text under the number, such as the opening hours. */
  readonly note = input<string>();
  readonly email = input<string>();

  private isCallLaunched = false;

  constructor() {
    addIcons({ callOutline, mailOutline });
  }

  /** Ignores a second tap, which may come before the phone's dialer opens. */
  protected call(phone: string): void {
    if (this.isCallLaunched) return;
    this.isCallLaunched = true;
    setTimeout(() => (this.isCallLaunched = false), 500);
    this.dialer.callAnyNumber(phone);
  }
}
