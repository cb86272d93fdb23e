import { Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowDown } from 'ionicons/icons';

/**
 * The header of a page in a modal, with a button to close it. The page can add its own `ion-buttons`, or a field
 * instead of a title.
 */
@Component({
  selector: 'app-modal-toolbar',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start">
          <ion-button aria-label="Close" (click)="close()">
            <ion-icon aria-hidden="true" slot="icon-only" name="arrow-down" />
          </ion-button>
        </ion-buttons>
        @if (title()) {
          <ion-title role="heading" aria-level="1" size="small">{{ title() }}</ion-title>
        }
        <ng-content />
      </ion-toolbar>
    </ion-header>
  `,
  // Only a title of size "small" wraps. It is centred, with as much room on its other side as the button takes.
  styles: `
    ion-title {
      padding: 4px 56px 4px 4px;
    }
    :host:has([slot='end']) ion-title {
      padding-right: 4px;
    }
  `,
})
export class ModalToolbarComponent {
  private readonly dialog = inject(IonModalToken);

  readonly title = input('');
  /** The modal's result if it is closed with this button; usually undefined. */
  readonly result = input<unknown>();

  /** The user has closed the modal with this button. */
  readonly closed = output();

  constructor() {
    addIcons({ arrowDown });
  }

  protected close(): void {
    // Closes this modal, not the topmost one, which may be a message.
    void this.dialog.dismiss(this.result());
    this.closed.emit();
  }
}
