/*
 * Compares the pages that a list has asked for with the rows on screen. A list should fetch by
 * itself while the screen has room, fetch once with each scroll, and stop after a failure or an
 * empty page.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, openAs, picture, test } from './app';
import { BackEnd, cannedAnswer } from './back-end';

/** Returns the numbers of the requested pages: "01" for the first two. */
const pages = (backEnd: BackEnd, part: string): string =>
  backEnd
    .sent(part)
    .map((request) => new URL(request.url()).searchParams.get('page'))
    .join('');

/**
 * The wheel acts on what lies under the mouse, hence the hover. Going up first takes the list away
 * from its end, so that it arrives there anew.
 */
async function scrollToEnd(page: Page): Promise<void> {
  await page.locator('ion-item h2').first().hover();
  await page.mouse.wheel(0, -5000);
  await page.mouse.wheel(0, 5000);
}

test('a list that does not fill a tall screen loads its next page by itself, but not after a failure', async ({
  page,
  backEnd,
}) => {
  await page.setViewportSize({ width: 412, height: 915 });
  backEnd.reply('page=1&size=10&receiverId', 'lost', {
    body: cannedAnswer<object>('supplierDash/mail/mailList.1.json'),
  });
  await openAs(page, 'jordan', '/supplier-menu/inAppMsg');
  const messages = page.getByRole('checkbox');
  // Hovering waits until the button is there, and so until the second page has failed. The count
  // below doesn't wait.
  await page.getByRole('button', { name: 'Reload' }).hover();
  await expectAccessible(page);
  await picture(page, 'messages-failed');
  expect([await messages.count(), pages(backEnd, 'receiverId')]).toEqual([10, '01']);
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(messages).toHaveCount(13);
  await picture(page, 'messages-tall');
  expect(pages(backEnd, 'receiverId')).toBe('011');
});

test('a list loads one page with each scroll, until a page is empty', async ({ page, backEnd }) => {
  await openAs(page, 'sam', '/provider-menu/rep-search');
  const reps = Array.from({ length: 10 }, () => ({ firstName: 'Ann', lastName: 'Abel', legalName: 'A', userId: 'a' }));
  const found = (repList: object[]) => ({ body: { repList, totalNoOfRecords: 95 } });
  backEnd.reply('/idns/reps', found(reps), found(reps), found([]));
  await page.getByRole('searchbox').fill('ann');
  await page.keyboard.press('Enter');
  // The third page is empty, so the rows stay at 20 although the total says 95. The last round
  // repeats the third to show that another scroll asks for nothing.
  for (const [count, asked] of [
    [10, '0'],
    [20, '01'],
    [20, '012'],
    [20, '012'],
  ] as const) {
    await expect(page.locator('ion-item h2')).toHaveCount(count);
    await expect.poll(() => pages(backEnd, 'searchString')).toBe(asked);
    await expect(page.getByText('Loading more data...')).toHaveCount(0);
    await scrollToEnd(page);
  }
});
