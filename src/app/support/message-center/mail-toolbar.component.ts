/*
 * Adds a delete button and a status button to the back toolbar and reports each press, without
 * changing a message itself. The hosting page passes in the title and the status to offer, and
 * does the work when an output fires.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { mail, mailOpen, trash } from 'ionicons/icons';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { MailStatus, statusOffers } from './mails';

/** A toolbar that deletes or marks one or more messages. */
@Component({
  selector: 'app-mail-toolbar',
  imports: [BackToolbarComponent, IonButton, IonButtons, IonIcon],
  template: `
    <app-back-toolbar [title]="title()" (back)="back.emit()">
      <ion-buttons slot="end">
        <ion-button fill="solid" color="talmor-red" aria-label="Delete" [disabled]="disabled()" (click)="delete.emit()">
          <ion-icon aria-hidden="true" slot="icon-only" name="trash" />
        </ion-button>
        <ion-button [attr.aria-label]="offer().name" [disabled]="disabled()" (click)="mark.emit()">
          <ion-icon aria-hidden="true" slot="icon-only" [name]="offer().icon" />
        </ion-button>
      </ion-buttons>
    </app-back-toolbar>
  `,
})
export class MailToolbarComponent {
  readonly title = input('');
  /** The status that the user can give to the messages. */
  readonly newStatus = input<MailStatus>('UNREAD');
  /**
   * Turns off the delete and status buttons; going back stays possible.
   */
  readonly disabled = input(false);

  readonly back = output();
  readonly delete = output();
  /**
   * Carries no status, so the host has to apply the same one that it passed as newStatus.
   */
  readonly mark = output();

  /**
   * With 'UNREAD' this gives the name "Mark as unread" and the icon "mail".
   */
  protected readonly offer = computed(() => statusOffers[this.newStatus()]);

  constructor() {
    // The template finds icons by name, so they must be registered first. Ionicons also registers
    // mailOpen as "mail-open", the name that statusOffers uses.
    addIcons({ mail, mailOpen, trash });
  }
}
