/*
 * Lists the accounts that the opener hands in and narrows them by the typed text. The search bar
 * writes to searchString, from which the found accounts are computed again, and the template shows
 * either these or an empty state. Nothing is loaded or changed here.
 */
import { Component, computed, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { search as searchIcon } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { ModalSearchBarComponent } from '../../kit/modal-search-bar/modal-search-bar.component';
import { search } from '../../kit/search';
import { RequiredAccount } from './requirement-requests';

/** Lists the accounts that require the same document. */
@Component({
  selector: 'app-documents-account-modal',
  imports: [EmptyStateComponent, IonContent, IonItem, IonLabel, IonList, L10nPipe, ModalSearchBarComponent],
  template: `
    <app-modal-search-bar
      [placeholder]="'accounts.label.filterByAccountName' | l10n"
      (typed)="searchString.set($event)"
    />
    <ion-content>
      @if (found().length) {
        <ion-list class="group" lines="full">
          @for (account of found(); track $index) {
            <ion-item>
              <ion-label class="ion-text-wrap">
                <h2>{{ account.customerName }}</h2>
              </ion-label>
            </ion-item>
          }
        </ion-list>
      } @else {
        <app-empty-state icon="search" [message]="'common.errorMessage.noResultfoundForThisFilter' | l10n" />
      }
    </ion-content>
  `,
})
export class DocumentsAccountModalComponent {
  readonly accountsObject = input.required<readonly RequiredAccount[]>();

  protected readonly searchString = signal('');
  /**
   * Searches by the customer name alone, and runs again when the accounts or the text change. The
   * template looks only at this result, so an empty list of accounts leads to the same message as
   * a search without a match.
   */
  protected readonly found = computed(() =>
    search(this.accountsObject(), ({ customerName }) => customerName, this.searchString()),
  );

  constructor() {
    // The empty state asks for its icon by the name 'search'. The import has another name here
    // because the filter function is already called search.
    addIcons({ search: searchIcon });
    closeOnMove();
  }
}
