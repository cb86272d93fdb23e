/*
 * Checks how the age of a message decides its date label, which of its parts is shown, and what a
 * change leaves in a list.
 */
import { changed, getHtmlContent, getMailTime, MessageCenterMessage } from './mails';

describe('the messages of the message center', () => {
  it.each([
    ['2024-03-04T15:08', '03:08 PM'],
    ['2024-03-04T15:07', 'Mar 04'],
    ['2023-03-05T15:08', 'Mar 05'],
    ['2023-03-05T15:07', '03/05/2023'],
  ])('from %s are dated %s on 2024-03-05 at 15:07', (created, label) => {
    // Neither string names a time zone, so both are read as local time. A message from 15:08 the
    // day before is one minute short of a day old and shows its time; at 15:07 the day is full and
    // the label becomes "Mar 04".
    expect(getMailTime(Date.parse(created), new Date('2024-03-05T15:07'))).toBe(label);
  });

  const html = { contentType: 'HTML', content: '<p>a</p>' } as const;
  const plain = { contentType: 'PLAIN_TEXT', content: 'a' } as const;
  it.each([
    [[plain, html], '<p>a</p>'],
    [[plain], 'a'],
    [undefined, undefined],
  ])('with the parts %j show %s', (message, content) => {
    expect(getHtmlContent({ message })).toBe(content);
  });

  it('are marked or removed by their ids, and the others stay', () => {
    const mails = ['1', '2'].map((messageId) => ({ messageId, status: 'UNREAD' }) as MessageCenterMessage);
    expect(changed(mails, ['2'], 'READ').map(({ status }) => status)).toEqual(['UNREAD', 'READ']);
    expect(changed(mails, ['2'], 'DELETE')).toEqual([mails[0]]);
  });
});
