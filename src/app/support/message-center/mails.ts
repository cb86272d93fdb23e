import { addDays } from 'date-fns/addDays';
import { addYears } from 'date-fns/addYears';
import { lightFormat } from 'date-fns/lightFormat';

/** A message to the representative. */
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

/** One page of the list of messages. */
export interface MessageCenterList {
  messageList?: MessageCenterMessage[];
  /** The total over all pages. */
  totalNoOfRecords: number;
  totalUnreadRecords: number;
}

export type MailStatus = MessageCenterMessage['status'];
/** What the user can do with a message. */
export type MailChange = MailStatus | 'DELETE';

/** The buttons that give messages a status. */
export const statusOffers: Record<MailStatus, { name: string; icon: string }> = {
  READ: { name: 'Mark as read', icon: 'mail-open' },
  UNREAD: { name: 'Mark as unread', icon: 'mail' },
};

/** The addresses of the list and of a single message. */
export const MESSAGE_CENTER = '/supplier-menu/inAppMsg';
export const MESSAGE_DETAILS = `${MESSAGE_CENTER}/inAppMsgDetail`;

/** Returns the messages with a change to some of them. */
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

/** Such as "Mar 05". */
const dayOfYear = new Intl.DateTimeFormat('en-US', { month: 'short', day: '2-digit' });

/** The letter in the circle beside a message. */
export const senderInitial = ({ senderName }: MessageCenterMessage): string =>
  (senderName ?? '').charAt(0).toUpperCase();

/** The text of a message as HTML, which still has to be sanitized. */
export function getHtmlContent({ message }: Pick<MessageCenterMessage, 'message'>): string | undefined {
  return (message?.find(({ contentType }) => contentType === 'HTML') ?? message?.[0])?.content;
}
