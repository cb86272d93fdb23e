import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../modal-toolbar/modal-toolbar.component';
import { PickListComponent } from './pick-list.component';

/** A modal to pick one row of a list. It closes with that row, or with undefined if the user cancels. */
@Component({
  selector: 'app-picker',
  imports: [IonContent, ModalToolbarComponent, PickListComponent],
  template: `
    <app-modal-toolbar [title]="title()" />
    <ion-content>
      <app-pick-list
        [name]="title()"
        [rows]="rows()"
        [label]="label()"
        [chosen]="chosen()"
        (picked)="dialog.dismiss($event)"
      />
    </ion-content>
  `,
})
export class PickerComponent<T> {
  protected readonly dialog = inject(IonModalToken);

  readonly title = input.required<string>();
  readonly rows = input.required<readonly T[]>();
  /** Returns the text of a row. */
  readonly label = input.required<(row: T) => string>();
  readonly chosen = input<T>();

  constructor() {
    closeOnMove(true);
  }
}
