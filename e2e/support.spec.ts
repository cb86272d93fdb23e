/*
 * Visits the pages where users find help: the messages, Customer Care and the assistant. The tests
 * open a page as Jordan, move on through buttons or the menu, and compare pictures and
 * accessibility at the main stops. Pages that were left can stay in the DOM, so several locators
 * are confined to the page in view or match a name exactly. The message tests also check which
 * changes are sent to the back end, and how foreign HTML is contained.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, openAs, picture, test } from './app';
import { cannedAnswer } from './back-end';

/** Opens an entry of the menu on the page in view. */
async function open(page: Page, title: string): Promise<void> {
  // A loading overlay would take the click meant for the menu button.
  await expect(page.locator('ion-loading')).toHaveCount(0);
  // Ionic marks the pages it keeps underneath with ion-page-hidden, and they may have a toolbar of
  // their own. Without this filter, the locator could match several menu buttons.
  await page.locator('.ion-page:not(.ion-page-hidden) > app-toolbar ion-menu-button').click();
  await page.getByRole('button', { name: title }).click();
}

test('a representative reads a message, deletes it, and finds help without a signal', async ({
  page,
  context,
  backEnd,
}) => {
  await openAs(page, 'jordan', '/supplier-menu/inAppMsg');
  const message = page.getByRole('button', { name: /^New visiting hours/ });
  await expect(message).toBeVisible();
  await expect(page.getByRole('button', { name: 'Delete New visiting hours' })).not.toBeInViewport();
  await expectAccessible(page);
  await picture(page, 'messages');

  await message.click();
  await expect(page.getByRole('cell', { name: 'North Campus' })).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'message');
  // The name has to match exactly, because the list may still be in the DOM with its button Delete
  // New visiting hours.
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Conversation deleted')).toBeVisible();
  await expect(page).toHaveURL(/\/inAppMsg$/);
  // The list is a canned answer that knows nothing of the deletion, so the message is listed
  // again. What was deleted shows in the requests below.
  await expect(message).toBeVisible();
  const changes = backEnd.sent('/messages/policy-1').map((request) => request.postData());
  // Opening the message marks it as read and fetches its text, and the fetch has no body, hence
  // the null. The last entry is the deletion.
  expect(changes).toEqual(['{"status":"READ"}', null, '{"status":"DELETE"}']);

  // Customer Care has to open without any alert here, while the Message Center needs the server:
  // it shows a dialog, and Reload works once the signal is back.
  await context.setOffline(true);
  await open(page, 'Customer Care');
  await expect(page.getByRole('button', { name: '800-555-0100' })).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'customer-care');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await open(page, 'Message Center');
  await page.getByRole('button', { name: 'Ok' }).click();
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(message).toBeVisible();
});

test('the text of a message cannot cover its subject, and can be wider than the screen', async ({ page, backEnd }) => {
  const mail = cannedAnswer<{ message: object[] }>('supplierDash/mail/mailList.policy.json');
  // With position fixed and inset 0, the first box would fill the whole window if the app did not
  // confine it to the area of the message.
  const content = `<div style="position: fixed; inset: 0; z-index: 9; background: #fff">Session expired</div>
    <p style="width: 900px">Wide</p>`;
  // The canned mail keeps its other fields, and only its list of contents is replaced.
  backEnd.reply('/messages/policy-1', { body: { ...mail, message: [{ contentType: 'HTML', content }] } });
  await openAs(page, 'jordan', '/supplier-menu/inAppMsg');
  await page.getByRole('button', { name: /^New visiting hours/ }).click();
  const text = page.locator('[tabindex]', { hasText: 'Session expired' });
  await expect(text).toBeVisible();
  // Fails if something covers the heading.
  await page.getByRole('heading', { name: 'New visiting hours' }).click({ trial: true, timeout: 3000 });
  // scrollWidth includes what lies beyond the visible edge. More than 900 means that the wide
  // paragraph has kept its width and was not squeezed to the screen.
  expect(await text.evaluate((element) => element.scrollWidth)).toBeGreaterThan(900);
});

test('the assistant answers a question, and starts a new chat', async ({ page }) => {
  await openAs(page, 'jordan', '/talmor-aurevo-ai');
  await expect(page.getByText('Hi Jordan')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'assistant');
  await page.getByRole('button', { name: 'Next Steps' }).click();
  await expect(page.getByRole('cell', { name: 'Mercy Lake' })).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'assistant-answer');

  // The chat and its history can be in the DOM together, so the buttons are looked up on the page
  // in view.
  const inView = page.locator('.ion-page:not(.ion-page-hidden)');
  await inView.getByRole('button', { name: 'More options' }).click();
  await page.getByText('History').click();
  await expect(page.getByText('Inventory Management Help')).toBeVisible();
  await expect(page.locator('ion-popover')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'assistant-history');
  await inView.getByRole('button', { name: 'New chat' }).click();
  await expect(inView.getByRole('textbox', { name: 'Your question' })).toBeVisible();
  // The old answer has to be gone from the DOM, not just covered by the new chat.
  await expect(page.getByRole('cell', { name: 'Mercy Lake' })).toHaveCount(0);
});
