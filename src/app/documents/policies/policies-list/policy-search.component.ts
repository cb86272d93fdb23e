/*
 * Filters the health systems that `PoliciesService` has already loaded as the user types, without
 * a request of its own. The typed text goes into a signal, the matching groups are computed from
 * it, and the rows component shows them. Choosing a row dismisses the modal with that group, which
 * `PoliciesComponent` then opens.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { search as searchIcon } from 'ionicons/icons';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { closeOnMove } from '../../../core/ui/overlays/close-on-move';
import { EmptyStateComponent } from '../../../kit/empty-state/empty-state.component';
import { ModalSearchBarComponent } from '../../../kit/modal-search-bar/modal-search-bar.component';
import { search } from '../../../kit/search';
import { HealthSystemPolicyGroup, PoliciesService } from '../policies.service';
import { HealthSystemRowsComponent } from './health-system-rows.component';

/** Finds a health system with policies by its name. Closes with the chosen one, or with undefined. */
@Component({
  selector: 'app-policy-search',
  imports: [EmptyStateComponent, HealthSystemRowsComponent, IonContent, L10nPipe, ModalSearchBarComponent],
  template: `
    <app-modal-search-bar
      [placeholder]="'background.label.filterByAccountName' | l10n"
      (typed)="searchString.set($event)"
    />
    <ion-content>
      @if (found().length) {
        <app-health-system-rows class="group" [groups]="found()" (chosen)="choose($event)" />
      } @else {
        <app-empty-state icon="search" [message]="'common.errorMessage.noResultfoundForThisFilter' | l10n" />
      }
    </ion-content>
  `,
})
export class PolicySearchComponent {
  private readonly dialog = inject(IonModalToken);
  private readonly policies = inject(PoliciesService);

  private readonly bar = viewChild.required(ModalSearchBarComponent);

  protected readonly searchString = signal('');
  /**
   * Depends on both the text and the service's list, so a reload behind the modal also updates the
   * matches.
   */
  protected readonly found = computed(() =>
    search(this.policies.accountList(), ({ customerName }) => customerName, this.searchString()),
  );

  constructor() {
    // The key must stay `search`, because the template asks for the icon by that name. The import
    // is renamed since the filter function is called `search` as well.
    addIcons({ search: searchIcon });
    closeOnMove();
  }

  /**
   * Ionic calls this once the modal has finished entering. By then the view exists, which reading
   * the required `bar` depends on.
   */
  ionViewDidEnter(): void {
    this.bar().setFocus();
  }

  protected choose(group: HealthSystemPolicyGroup): void {
    void this.dialog.dismiss(group);
  }
}
