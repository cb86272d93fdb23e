import { inject, Service, signal } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CommonService } from '../../core/http/common.service';
import { failureDetail, HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PageStart } from '../../kit/paged-list/paged-list';
import { changed, MailChange, MessageCenterList, MessageCenterMessage } from './mails';
import { MessageStatuses } from './message-statuses';

const { GET_INAPP_MESSAGES } = ServiceCatalogue.SUPPLIER_APP_INAPP_MSG;
export const PAGE_SIZE = 10;

const said: Record<MailChange, string> = {
  READ: 'marked as read',
  UNREAD: 'marked as unread',
  DELETE: 'deleted',
};

/** Loads and changes the representative's messages, and keeps the selection in the message center. */
@Service()
export class InAppMessageService {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonService);
  private readonly profiles = inject(LoginProfileService);
  private readonly statuses = inject(MessageStatuses);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** In the order in which the user chose them. Some may be on pages that are not loaded now. */
  readonly selectedMails = signal<readonly MessageCenterMessage[]>([]);

  /** Resolves with a page of the messages that contain `text`, or with undefined after a failure. */
  async getPage({ page, quiet }: PageStart, text: string): Promise<MessageCenterList | undefined> {
    const filter = text.trim() && { senderName: text, subject: text, messagePreview: text };
    const data = this.common.updateObjectToURl({
      page,
      size: PAGE_SIZE,
      // The server decodes the address twice.
      receiverId: encodeURIComponent(this.profiles.getLoginUserProfile().userId ?? ''),
      messageType: 'INAPP',
      ...(filter || {}),
    });
    this.analytics.trackRequestEvent(`Rep_In_App_list${filter ? '_search' : ''}`, { data });
    const answer = await this.http.call<MessageCenterList>({ ...GET_INAPP_MESSAGES, quiet }, data);
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('Rep_In_App_Failure', { status: (answer.failure as HttpFailure).status });
    }
    return answer.end === 'answered' ? answer.value : undefined;
  }

  /** Resolves with the whole message, or with undefined after a failure. */
  async getMail(messageId: string): Promise<MessageCenterMessage | undefined> {
    this.analytics.trackRequestEvent('Rep_In_App_detail', { messageId });
    const answer = await this.http.call<MessageCenterMessage>({ ...GET_INAPP_MESSAGES, appendPathVar: messageId }, '');
    return answer.end === 'answered' && answer.value.messageId ? answer.value : undefined;
  }

  async confirmDeletion(isSelection = false): Promise<boolean> {
    const question = isSelection
      ? { header: 'Delete Message(s)', message: 'Are you sure you want to delete selected message(s)?' }
      : { header: 'Delete Message', message: 'Are you sure you want to delete this message?' };
    return !!(await this.questions.ask(question, { 'common.no': false, 'common.yes': true }));
  }

  /** Resolves with whether it worked; the user is told either way. `page` is the page's name in analytics. */
  markInAppStatus({ messageId }: MessageCenterMessage, status: MailChange, page = ''): Promise<boolean> {
    this.track(`${page}as_${status}`, { status });
    return this.tell('Conversation', [messageId], status, this.statuses.change(messageId, status));
  }

  /** The same for all selected messages. */
  markInAppBulkStatus(status: MailChange): Promise<boolean> {
    const messageIds = this.selectedMails().map(({ messageId }) => messageId);
    this.track(
      `bulk_as_${status}`,
      messageIds.map((messageId) => ({ messageId, status })),
    );
    return this.tell('Conversation(s)', messageIds, status, this.statuses.changeAll(messageIds, status));
  }

  /** Marks a message as read. Resolves with whether it can be opened, which is true even if the server refuses. */
  async markOpened({ messageId, status }: MessageCenterMessage): Promise<boolean> {
    if (status !== 'UNREAD') return status === 'READ';
    this.track('as_READ', { status: 'READ' });
    const { end } = await this.statuses.change(messageId, 'READ');
    if (end === 'answered') this.selectedMails.update((mails) => changed(mails, [messageId], 'READ'));
    return end !== 'offline' && end !== 'signedOut';
  }

  /** Waits, because the server needs some time until its lists show a change. */
  async catchUp(): Promise<void> {
    await wait(100);
    await this.ui.whileLoading(() => wait(2000), 'Please wait...');
  }

  private async tell(
    what: string,
    messageIds: readonly string[],
    status: MailChange,
    sent: Promise<CallResult<object>>,
  ): Promise<boolean> {
    const answer = await sent;
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure));
    if (answer.end !== 'answered') return false;
    this.selectedMails.update((mails) => changed(mails, messageIds, status));
    this.ui.showToast({
      message: `${what} ${said[status]}`,
      duration: 5000,
      position: 'top',
      buttons: [this.texts.getValue('common.ok')],
    });
    return true;
  }

  private track(what: string, parameters: object): void {
    this.analytics.trackRequestEvent(`Rep_Marked_In_App_Status_${what}`, parameters);
  }
}
