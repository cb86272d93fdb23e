/*
 * Shows one message, known by its id, and lets the user delete it or change its status. Each entry
 * takes the id from the arrival or keeps the earlier one, then loads the message if none is there
 * yet; without an id it goes back to the list. A change runs in a fixed order: the status is sent,
 * isChanged is set, the message service catches up, and the list opens if the user is still here.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { SafeHtmlPipe } from '../../../core/localization/safe-html.pipe';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { whenEntered } from '../../../core/ui/when-entered';
import { LastAnswer } from '../../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../../kit/not-loaded/not-loaded.component';
import { OutsideLinksDirective } from '../../../kit/outside-links.directive';
import { withoutSwipes } from '../../../kit/without-swipes';
import { InAppMessageService } from '../in-app-message.service';
import { MailToolbarComponent } from '../mail-toolbar.component';
import { getHtmlContent, getMailTime, MailChange, MESSAGE_CENTER, MessageCenterMessage, senderInitial } from '../mails';

/** One message in full. */
@Component({
  selector: 'app-in-app-msg-detail',
  imports: [IonContent, MailToolbarComponent, NotLoadedComponent, OutsideLinksDirective, SafeHtmlPipe],
  templateUrl: './in-app-msg-detail.component.html',
  styleUrl: './in-app-msg-detail.component.scss',
})
export class InAppMsgDetailComponent {
  private readonly mails = inject(InAppMessageService);
  private readonly arrivals = inject(Arrivals);

  /**
   * The callback reads messageId when it runs, so the id has to be set before load() is called.
   */
  protected readonly mail = new LastAnswer(() => this.mails.getMail(this.messageId));
  /** Whether the message was marked or deleted. The page then goes back to the list. */
  protected readonly isChanged = signal(false);
  /**
   * Undefined until the message has loaded, because the empty object has no parts to choose from.
   */
  protected readonly content = computed(() => getHtmlContent(this.mail.value() ?? {}));

  protected readonly getMailTime = getMailTime;
  protected readonly senderInitial = senderInitial;
  private messageId = '';
  private readonly once = singly();

  constructor() {
    withoutSwipes();
    whenEntered(() => {
      // An entry that brings no message keeps the earlier id, so the page can still show what it
      // showed before.
      this.messageId = this.arrivals.take<MessageCenterMessage>()?.messageId ?? this.messageId;
      if (!this.messageId) this.backToList();
      else if (!this.mail.value()) void this.mail.load();
    });
  }

  protected backToList(): void {
    void this.arrivals.open(MESSAGE_CENTER, undefined, 'back');
  }

  protected mark(status: MailChange): void {
    void this.once(async () => {
      const isHere = this.arrivals.stay();
      // A falsy result ends the change here: isChanged stays false and the page stays open. The
      // "!" requires that the message has loaded before the user can mark it.
      if (!(await this.mails.markInAppStatus(this.mail.value()!, status, 'detail_mark_'))) return;
      this.isChanged.set(true);
      await this.mails.catchUp();
      if (isHere()) this.backToList();
    });
  }

  protected async delete(): Promise<void> {
    // The confirmation is awaited first, so mark() makes its own separate call to once and isn't
    // nested in this one.
    if (await this.once(() => this.mails.confirmDeletion())) this.mark('DELETE');
  }
}
