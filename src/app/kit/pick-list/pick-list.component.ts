import { Component, computed, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { search } from '../search';

/**
 * A list with a search, to pick one row of. A tap only tells which row it was: the mark stays on the one that the
 * caller says is chosen.
 */
@Component({
  selector: 'app-pick-list',
  imports: [IonIcon, IonSearchbar, IonSpinner, L10nPipe],
  templateUrl: './pick-list.component.html',
  styleUrl: './pick-list.component.scss',
})
export class PickListComponent<T> {
  /** What a screen reader calls the list. */
  readonly name = input.required<string>();
  readonly rows = input.required<readonly T[]>();
  /** The text of a row, which is also what the search looks through. */
  readonly label = input.required<(row: T) => string>();
  readonly chosen = input<T>();
  /** The row that was picked, while that is being saved. */
  readonly saving = input<T>();
  readonly placeholder = input('Search');
  /** In place of the usual words. */
  readonly nothingFound = input<string>();

  readonly picked = output<T>();

  protected readonly searchText = signal('');
  protected readonly found = computed(() => search(this.rows(), this.label(), this.searchText()));

  constructor() {
    addIcons({ checkmark });
  }
}
