import { addDays } from 'date-fns/addDays';
import { addYears } from 'date-fns/addYears';
import { lightFormat } from 'date-fns/lightFormat';

/** What the service has to tell a representative, as the message center keeps it. */
export interface MessageCenterMessage {
  messageId: string;
  subject: string;
  senderName?: string;
  /** The sender's address. */
  senderId: string;
  createdEpochTime: number;
  status: 'READ' | 'UNREAD';
  /** The same text in different forms. */
  message?: readonly { contentType: 'HTML' | 'PLAIN_TEXT'; content: string }[];
}

/** One page of them. */
export interface MessageCenterList {
  messageList?: MessageCenterMessage[];
  /** On all pages. */
  totalNoOfRecords: number;
  totalUnreadRecords: number;
}

export type MailStatus = MessageCenterMessage['status'];
/** What can become of a message. */
export type MailChange = MailStatus | 'DELETE';

/** How the user is offered to change a status. */
export const statusOffers: Record<MailStatus, { name: string; icon: string }> = {
  READ: { name: 'Mark as read', icon: 'mail-open' },
  UNREAD: { name: 'Mark as unread', icon: 'mail' },
};

/** Where the list is, and a message. */
export const MESSAGE_CENTER = '/supplier-menu/inAppMsg';
export const MESSAGE_DETAILS = `${MESSAGE_CENTER}/inAppMsgDetail`;

/** Messages as they are after a change to some of them. */
export function changed(
  mails: readonly MessageCenterMessage[],
  messageIds: readonly string[],
  change: MailChange,
): MessageCenterMessage[] {
  const isMeant = ({ messageId }: MessageCenterMessage) => messageIds.includes(messageId);
  if (change === 'DELETE') return mails.filter((mail) => !isMeant(mail));
  return mails.map((mail) => (isMeant(mail) ? { ...mail, status: change } : mail));
}

/** The time of a message from the last 24 hours, the day of one from the last twelve months, else its full date. */
export function getMailTime(createdEpochTime: number, now = new Date()): string {
  const created = new Date(createdEpochTime);
  if (now < addDays(created, 1)) return lightFormat(created, 'hh:mm a');
  if (now < addYears(created, 1)) return dayOfYear.format(created);
  return lightFormat(created, 'MM/dd/yyyy');
}

/** Mar 05 */
const dayOfYear = new Intl.DateTimeFormat('en-US', { month: 'short', day: '2-digit' });

/** Stands for the sender in a circle. */
export const senderInitial = ({ senderName }: MessageCenterMessage): string =>
  (senderName ?? '').charAt(0).toUpperCase();

/** The text of a message as markup, which is still to be made safe. */
export function getHtmlContent({ message }: Pick<MessageCenterMessage, 'message'>): string | undefined {
  return (message?.find(({ contentType }) => contentType === 'HTML') ?? message?.[0])?.content;
}
