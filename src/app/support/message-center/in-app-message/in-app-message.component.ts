/*
 * Shows the messages page by page and carries out what the user does with them. Rows come in
 * through `load`, which the paged list calls and which filters by the text last submitted, not by
 * the one being typed. Changes to one message or to the selection run through `change`: it sends
 * the request, edits the loaded rows, waits for the server to catch up and then reloads. The
 * selection itself is kept in the message service, while the rows, the unread count and the search
 * state belong to this component.
 */
import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFabList } from '@ionic/angular/ion-fab-list';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { addIcons } from 'ionicons';
import { checkmark, chevronUp, mail, mailOpen, mailOutline, search, trash } from 'ionicons/icons';
import { EventsService } from '../../../core/events/events.service';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { ToolbarComponent } from '../../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../../core/ui/when-entered';
import { OpensListDirective } from '../../../kit/opens-list.directive';
import { MoreRowsComponent } from '../../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../../kit/paged-list/no-rows.component';
import { Page, PagedList, PageStart } from '../../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../../kit/refresher/refresher.component';
import { BeforeDirective, closeRow, SwipedRowsComponent } from '../../../kit/swiped-rows/swiped-rows.component';
import { InAppMessageService, PAGE_SIZE } from '../in-app-message.service';
import { MailToolbarComponent } from '../mail-toolbar.component';
import {
  changed,
  getMailTime,
  MailChange,
  MailStatus,
  MESSAGE_DETAILS,
  MessageCenterMessage,
  senderInitial,
  statusOffers,
} from '../mails';
import { MailSearchBarComponent } from './mail-search-bar.component';

/** Lists the representative's messages. The user can search them, open them, and mark or delete one or many at once. */
@Component({
  selector: 'app-in-app-message',
  imports: [
    BeforeDirective,
    IonBadge,
    IonContent,
    IonFab,
    IonFabButton,
    IonFabList,
    IonFooter,
    IonIcon,
    IonLabel,
    IonTabBar,
    IonTabButton,
    MailSearchBarComponent,
    MailToolbarComponent,
    MoreRowsComponent,
    NoRowsComponent,
    OpensListDirective,
    RefresherComponent,
    SwipedRowsComponent,
    ToolbarComponent,
  ],
  templateUrl: './in-app-message.component.html',
  styleUrl: './in-app-message.component.scss',
})
export class InAppMessageComponent {
  private readonly mails = inject(InAppMessageService);
  private readonly arrivals = inject(Arrivals);

  private readonly content = viewChild.required(IonContent);

  /**
   * The page size must be the one that the service sends with its requests, hence the shared
   * constant.
   */
  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.load(at));
  /**
   * Overwritten by each page that loads, and lowered by hand only in `addRead`.
   */
  protected readonly unreadCount = signal(0);
  protected readonly isSearching = signal(false);
  /**
   * What the search field contains at the moment. It has no effect on the list until `searchMails`
   * copies it.
   */
  protected readonly searchText = signal('');
  /** The text of the last search. The field may contain another text by now. */
  private sentText = '';

  /** The selected messages, taken from the list if they are loaded there, because its status is up to date. */
  protected readonly selection = computed(() => {
    // With messages 10 and 2 selected and only 0 to 9 loaded, 2 comes from the list and 10 from
    // the copy in the service.
    const rows = new Map(this.list.rows().map((mail) => [mail.messageId, mail]));
    return this.mails.selectedMails().map((mail) => rows.get(mail.messageId) ?? mail);
  });
  protected readonly selectedIds = computed(() => new Set(this.selection().map(({ messageId }) => messageId)));
  /** The status that the user can give to the selection. */
  protected readonly newStatus = computed<MailStatus>(() =>
    this.selection().some(({ status }) => status === 'UNREAD') ? 'READ' : 'UNREAD',
  );

  /**
   * The template can reach only members of the class, so the imported functions are made available
   * as fields.
   */
  protected readonly getMailTime = getMailTime;
  protected readonly senderInitial = senderInitial;
  protected readonly statusOffers = statusOffers;
  /**
   * Opening, confirming and changing all go through this one instance, so they are coordinated
   * with each other and not just each with itself.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ checkmark, chevronUp, mail, mailOpen, mailOutline, search, trash });
    // The selection is kept outside the component, so one from an earlier visit could otherwise
    // still be there.
    this.selectNone();
    const taps = inject(EventsService).subscribe('user:readPushMessage', (messageId) => void this.addRead(messageId));
    // Without this, a destroyed component would go on reloading its list at each tap on a push
    // message.
    inject(DestroyRef).onDestroy(() => taps.unsubscribe());
    whenEntered(() => void this.list.reload());
  }

  /**
   * Adds at the end, which keeps the order of choice. Removal compares ids and not objects,
   * because a reload replaces the row objects.
   */
  protected select(mail: MessageCenterMessage, isSelected: boolean): void {
    this.mails.selectedMails.update((mails) =>
      isSelected ? [...mails, mail] : mails.filter(({ messageId }) => messageId !== mail.messageId),
    );
  }

  protected selectNone(): void {
    this.mails.selectedMails.set([]);
  }

  protected goToInAppDetail(mail: MessageCenterMessage): void {
    void this.once(async () => {
      const { messageId } = mail;
      // Has to be taken before the first wait, since it remembers where the user is now. Otherwise
      // the message could open over a page that they went to in the meantime.
      const isHere = this.arrivals.stay();
      if ((await this.mails.markOpened(mail)) && isHere()) await this.arrivals.open(MESSAGE_DETAILS, { messageId });
    });
  }

  protected mark(mail: MessageCenterMessage, status: MailChange, row: HTMLElement): void {
    closeRow(row);
    void this.change([mail], status, () => this.mails.markInAppStatus(mail, status));
  }

  /**
   * The question is finished before `mark` starts, so the two use `once` one after the other and
   * not nested. Anything but a yes ends here.
   */
  protected async delete(mail: MessageCenterMessage, row: HTMLElement): Promise<void> {
    if (await this.once(() => this.mails.confirmDeletion())) this.mark(mail, 'DELETE', row);
  }

  /**
   * The service sends its own selected messages, and the list is edited by the ids of `selection`.
   * Both hold the same ids, because `selection` only swaps in fresher copies.
   */
  protected markSelection(status: MailChange): void {
    void this.change(this.selection(), status, () => this.mails.markInAppBulkStatus(status));
  }

  protected async deleteSelection(): Promise<void> {
    if (await this.once(() => this.mails.confirmDeletion(true))) this.markSelection('DELETE');
  }

  protected showMailSearch(): void {
    this.isSearching.set(true);
  }

  protected searchMails(): void {
    // Must be set before the reload, because `load` reads it. It then stays the same for all
    // further pages of this search.
    this.sentText = this.searchText();
    void this.list.reload(true);
  }

  protected resetSearch(): void {
    this.isSearching.set(false);
    // Cleared before the search, which would otherwise submit the old text again.
    this.searchText.set('');
    this.searchMails();
  }

  protected loadDefaultListView(): void {
    this.selectNone();
    this.resetSearch();
  }

  /**
   * Resolves without touching the rows if `send` reports a failure, about which the service has
   * informed the user where needed. After a success the rows change at once, so the user does not
   * have to wait for the reload to see it.
   */
  private async change(
    mails: readonly MessageCenterMessage[],
    status: MailChange,
    send: () => Promise<boolean>,
  ): Promise<void> {
    const messageIds = mails.map(({ messageId }) => messageId);
    await this.once(async () => {
      const isHere = this.arrivals.stay();
      if (!(await send())) return;
      this.list.edit((rows) => changed(rows, messageIds, status));
      // An immediate reload could bring back the old status or a deleted message.
      await this.mails.catchUp();
      // If the user has left, the list reloads when they come back.
      if (isHere()) await this.list.reload();
    });
  }

  /** Shows the message that the user has tapped outside the app. The server's list may not know yet that it is read. */
  private async addRead(messageId: string): Promise<void> {
    await this.list.reload(false, true);
    void this.content().scrollToTop();
    // Stops if the message is not on the loaded page or is listed as read already. Lowering the
    // count in that case would subtract a message that the server no longer counts: 3 becomes 2
    // only while it still says "UNREAD".
    if (!this.list.rows().some((mail) => mail.messageId === messageId && mail.status === 'UNREAD')) return;
    this.list.edit((rows) => changed(rows, [messageId], 'READ'));
    this.unreadCount.update((count) => count - 1);
  }

  private async load(at: PageStart): Promise<Page<MessageCenterMessage> | undefined> {
    const answer = await this.mails.getPage(at, this.sentText);
    // A failed request and an answer without a list both become undefined, which the paged list
    // takes as a failure. An empty list passes, and means that there are no messages.
    if (!answer?.messageList) return undefined;
    this.unreadCount.set(answer.totalUnreadRecords);
    return { rows: answer.messageList, total: answer.totalNoOfRecords };
  }
}
