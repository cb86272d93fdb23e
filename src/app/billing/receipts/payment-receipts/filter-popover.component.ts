/*
 * Offers two options and closes the surrounding popover with the one that was tapped. The choice
 * travels as the dismissal value, so this component needs no output and knows nothing of the list
 * it affects.
 */
import { Component, ElementRef, inject } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonListHeader } from '@ionic/angular/ion-list-header';
import { L10nPipe } from '../../../core/localization/l10n.pipe';

export type FilterChoice = 'clear' | 'edit';

/** Lets the user clear or edit the filter that is applied. */
@Component({
  selector: 'app-filter-popover',
  imports: [IonItem, IonLabel, IonList, IonListHeader, L10nPipe],
  template: `
    <ion-list lines="full">
      <ion-list-header>{{ 'paymentReceipts.filter.titleLbl' | l10n }}</ion-list-header>
      <ion-item button [detail]="false" (click)="filterOptionClicked('clear')">
        <ion-label>{{ 'paymentReceipts.filter.option.clearFilter' | l10n }}</ion-label>
      </ion-item>
      <ion-item button [detail]="false" (click)="filterOptionClicked('edit')">
        <ion-label>{{ 'paymentReceipts.filter.option.editFilter' | l10n }}</ion-label>
      </ion-item>
    </ion-list>
  `,
  styles: `
    ion-list-header {
      font-size: 1rem;
    }
  `,
})
export class FilterPopoverComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected filterOptionClicked(choice: FilterChoice): void {
    // Searches upwards from the component's own element for the popover that contains it. Outside
    // a popover nothing is found, and the optional call does nothing.
    void this.host.closest('ion-popover')?.dismiss(choice);
  }
}
