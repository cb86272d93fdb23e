import { Component, computed, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { search } from '../search';

/** A searchable list to pick one row from. A tap only emits the row; the mark stays on the row in `chosen`. */
@Component({
  selector: 'app-pick-list',
  imports: [IonIcon, IonSearchbar, IonSpinner, L10nPipe],
  templateUrl: './pick-list.component.html',
  styleUrl: './pick-list.component.scss',
})
export class PickListComponent<T> {
  /** The list's name for screen readers. */
  readonly name = input.required<string>();
  readonly rows = input.required<readonly T[]>();
  /** Returns the text of a row, which is also what the search looks through. */
  readonly label = input.required<(row: T) => string>();
  readonly chosen = input<T>();
  /** The picked row while it is being saved. */
  readonly saving = input<T>();
  readonly placeholder = input('Search');
  /** Replaces the usual text for a search without results. */
  readonly nothingFound = input<string>();

  readonly picked = output<T>();

  protected readonly searchText = signal('');
  protected readonly found = computed(() => search(this.rows(), this.label(), this.searchText()));

  constructor() {
    addIcons({ checkmark });
  }
}
