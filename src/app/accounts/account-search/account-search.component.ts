/*
 * Narrows down the accounts and visits that `AccountsProvider` already holds, so typing sends no
 * request. The typed text is in one signal, and both lists are computed from it and from the
 * provider's signals. Choosing an action or a visit starts to close the modal before the next step
 * opens anything; only a denied PIN is told with the search still open.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { medkitOutline, search as searchIcon } from 'ionicons/icons';
import { AccountsProvider } from '../../badging/accounts-provider';
import { BadgeViewer } from '../../badging/issuing/badge-viewer';
import { TodayBadgeEntry } from '../../badging/today-card';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { singly } from '../../core/time/turns';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { ModalSearchBarComponent } from '../../kit/modal-search-bar/modal-search-bar.component';
import { search } from '../../kit/search';
import { RepAccount } from '../../session/registration/rep-account';
import { AccountActions } from '../account-actions';
import { AccountSectionsComponent } from '../account-sections/account-sections.component';
import { VisitInfo } from '../visit-info';

/**
 * Fits both accounts and visit cards, so one text searches both lists by the same field.
 */
const nameOf = ({ customerCompanyName }: { customerCompanyName: string }): string => customerCompanyName;

/** A modal in which the representative finds one of the loaded accounts by its name. */
@Component({
  selector: 'app-account-search',
  imports: [AccountSectionsComponent, EmptyStateComponent, IonContent, L10nPipe, ModalSearchBarComponent],
  templateUrl: './account-search.component.html',
})
export class AccountSearchComponent {
  private readonly dialog = inject(IonModalToken);
  private readonly provider = inject(AccountsProvider);
  private readonly actions = inject(AccountActions);
  private readonly viewer = inject(BadgeViewer);
  private readonly visitInfo = inject(VisitInfo);

  private readonly bar = viewChild.required(ModalSearchBarComponent);
  private readonly content = viewChild.required(IonContent);

  protected readonly searchString = signal('');
  protected readonly accounts = computed(() => {
    const accounts = this.provider.accountList();
    // Undefined is passed on and not replaced by an empty list. The sections show all visits while
    // the accounts are undefined, but with an empty list they would drop every visit.
    return accounts && search(accounts, nameOf, this.searchString());
  });
  protected readonly visits = computed(() => search(this.provider.todayVisits(), nameOf, this.searchString()));
  protected readonly message = this.provider.serviceConfigErrors;
  protected readonly placeholder = computed(() => `Search Your ${this.provider.selectedAccountFilter().headerName}`);

  private readonly once = singly();

  constructor() {
    addIcons({ medkitOutline, search: searchIcon });
    closeOnMove();
  }

  /**
   * Ionic calls this method by its name after the modal has opened, when the search bar exists and
   * can take the focus.
   */
  ionViewDidEnter(): void {
    this.bar().setFocus();
  }

  protected searchAccounts(text: string): void {
    this.searchString.set(text);
    void this.content().scrollToTop();
  }

  protected async openActionSheet(account: RepAccount): Promise<void> {
    const action = await this.actions.choose(account, 'search');
    // Without a choice the modal stays open and keeps its results.
    if (!action) return;
    // The next page would open below this modal.
    void this.dialog.dismiss();
    await this.actions.carryOut(account, action);
  }

  /** Closes the search and shows the visit's PIN or badge, or requests one. */
  protected async openVisit(card: TodayBadgeEntry): Promise<void> {
    await this.once(async () => {
      // Comes before the closing, so that the search stays open after a denial. A card without a
      // time skips this question and goes on to a new request, even if an earlier one was denied.
      if (card.time && (await this.viewer.tellDenied(card))) return;
      // The card can be tapped again until the closing animation ends, so `once` waits for it.
      const closed = this.dialog.dismiss();
      if (card.time) {
        await this.viewer.showIssued(card);
        // Follows the viewer, so the cards are brought up to date after the PIN was shown. Nothing
        // waits for it.
        void this.provider.reloadCurrentService();
      } else {
        await this.visitInfo.checkPlanAVisitInterval(card._id, false);
      }
      await closed;
    });
  }

  protected reloadAccounts(): void {
    // The typed text stays, and the computed lists apply it to the new accounts by themselves.
    void this.provider.reloadCurrentService();
  }
}
