/*
 * Shows a single badge in a modal and hands both of its actions to BadgeActions, which asks the
 * question, sends the request and reports success. The badge arrives as an input, and the facts
 * are derived from it again whenever it changes. Signing in or out ends with this modal being
 * dismissed if it worked, while showing the code has no such effect.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { logIn, logOut } from 'ionicons/icons';
import { BadgingEventRecord } from '../../badging/printed-badges';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { BadgeActions } from './badge-actions';
import { badgeFacts, badgeTime, canSignOut } from './printed-badge';

/** A modal with the details of a printed badge. It closes once the badge is signed in or out. */
@Component({
  selector: 'app-badging-details',
  imports: [IonButton, IonContent, IonIcon, IonItem, IonLabel, IonList, L10nPipe, ModalToolbarComponent],
  templateUrl: './badging-details.component.html',
  styles: `
    strong {
      color: var(--ion-text-color);
    }
  `,
})
export class BadgingDetailsComponent {
  private readonly dialog = inject(IonModalToken);
  private readonly actions = inject(BadgeActions);

  readonly badgingDetails = input.required<BadgingEventRecord>();

  protected readonly facts = computed(() => badgeFacts(this.badgingDetails()));

  /**
   * Functions from the module become fields here because a template can reach only the members of
   * its component.
   */
  protected readonly badgeTime = badgeTime;
  protected readonly canSignOut = canSignOut;

  constructor() {
    addIcons({ logIn, logOut });
    closeOnMove();
  }

  protected async confirmBadging(action: 'Sign In' | 'Sign Out'): Promise<void> {
    // False after a failed request and undefined after a declined question both leave the details
    // open, so the user can try again.
    if (await this.actions.confirmBadging(this.badgingDetails(), action)) void this.dialog.dismiss();
  }

  /**
   * Ignores the result, so closing the code doesn't dismiss the details from here.
   */
  protected callSignOutQRCode(): void {
    void this.actions.callSignOutQRCode(this.badgingDetails());
  }
}
