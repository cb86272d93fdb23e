import { Component, input, output, viewChild } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { ModalToolbarComponent } from '../modal-toolbar/modal-toolbar.component';

/** The header of a search page in a modal. */
@Component({
  selector: 'app-modal-search-bar',
  imports: [IonSearchbar, ModalToolbarComponent],
  template: `
    <app-modal-toolbar (closed)="closed.emit()">
      <ion-searchbar [debounce]="1" [placeholder]="placeholder()" (ionInput)="typed.emit($event.detail.value ?? '')" />
    </app-modal-toolbar>
  `,
})
export class ModalSearchBarComponent {
  readonly placeholder = input.required<string>();

  readonly typed = output<string>();
  /** The user has closed the modal with this header's button. */
  readonly closed = output();

  private readonly field = viewChild.required(IonSearchbar);

  /** Call this in `ionViewDidEnter`. */
  setFocus(): void {
    void this.field().setFocus();
  }
}
