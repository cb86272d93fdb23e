/*
 * Shows one round button that opens a list with a smaller button for each given action, in the
 * given order. The `buttons` table supplies each action's name, icon and colour, and a click emits
 * the action's key. The component carries out nothing itself. Its type parameter narrows the event
 * to the actions passed in, so a parent that offers only "view" and "upload" needn't handle
 * "delete".
 */
import { Component, input, output } from '@angular/core';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFabList } from '@ionic/angular/ion-fab-list';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronUp, cloudUpload, eye, pencil, trash } from 'ionicons/icons';
import { OpensListDirective } from '../../kit/opens-list.directive';

/**
 * `buttons` must have an entry for each of these; a new one doesn't compile until it is added
 * there.
 */
export type RoundButton = 'delete' | 'edit' | 'view' | 'upload' | 'viewPolicy';

/**
 * The name is used as the label for screen readers, which is what tells "view" and "viewPolicy"
 * apart: they share icon and colour.
 */
const buttons: Record<RoundButton, { name: string; icon: string; color: string }> = {
  delete: { name: 'Delete', icon: 'trash', color: 'talmor-red' },
  edit: { name: 'Edit', icon: 'pencil', color: 'talmor-blue' },
  view: { name: 'View', icon: 'eye', color: 'black' },
  upload: { name: 'Upload', icon: 'cloud-upload', color: 'talmor-green' },
  viewPolicy: { name: 'View Policy', icon: 'eye', color: 'black' },
};

/** The actions for a document behind one round button: `<app-round-actions slot="fixed" …>` in `ion-content`. */
@Component({
  selector: 'app-round-actions',
  imports: [IonFab, IonFabButton, IonFabList, IonIcon, OpensListDirective],
  template: `
    <ion-fab vertical="bottom" horizontal="end">
      <ion-fab-button appOpensList aria-label="More" color="talmor-blue" [disabled]="isLocked()">
        <ion-icon aria-hidden="true" name="chevron-up" />
      </ion-fab-button>
      <ion-fab-list side="top">
        @for (action of actions(); track action) {
          <ion-fab-button
            [attr.aria-label]="buttons[action].name"
            [color]="buttons[action].color"
            (click)="chosen.emit(action)"
          >
            <ion-icon aria-hidden="true" [name]="buttons[action].icon" />
          </ion-fab-button>
        }
      </ion-fab-list>
    </ion-fab>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class RoundActionsComponent<Action extends RoundButton> {
  /**
   * The template tracks the buttons by action, so an action should occur only once.
   */
  readonly actions = input.required<readonly Action[]>();
  /**
   * Disables the main button, through which the list is opened.
   */
  readonly isLocked = input(false);

  readonly chosen = output<Action>();

  /**
   * A template reads only members of its class, so the constant is made available here.
   */
  protected readonly buttons = buttons;

  constructor() {
    // Each icon named in `buttons`, and the main button's, has to be registered here.
    // `cloudUpload` is found as "cloud-upload".
    addIcons({ chevronUp, cloudUpload, eye, pencil, trash });
  }
}
