/*
 * Takes a representative through two journeys: requesting a smaller plan and deleting that
 * request, then filtering payments and opening a receipt. At each main stop, look waits for the
 * content, checks the page and takes its picture. What the app really sent is read from the back
 * end's record. Each step starts on the screen that the one before it left, so their order
 * matters.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, openAs, picture, test } from './app';
import { cannedAnswer } from './back-end';

/**
 * A count of 0 means that the loading cover has left the document. One that is merely hidden would
 * still count.
 */
const settled = (page: Page) => expect(page.locator('ion-loading')).toHaveCount(0);

/** Waits for a page's content, checks its accessibility, and takes a picture of it. */
async function look(page: Page, name: string, content: string): Promise<void> {
  // The content is awaited first, because no cover is there before loading starts either, and
  // settled alone could pass too early.
  await expect(page.getByText(content).first()).toBeVisible();
  await settled(page);
  await expectAccessible(page);
  await picture(page, name);
}

test('a company requests a smaller plan without two health systems, and deletes the request', async ({
  page,
  context,
  backEnd,
}) => {
  const requests = 'SUPPLIER_APP_TIER_MANAGEMENT_CONFIG/GET_TIER_CHANGE_REQUEST_BY_ID.json';
  const rejected = cannedAnswer<object>(requests);
  const pending = { ...rejected, status: 'PENDING', reviewedOn: null };
  // The answers follow the journey: a rejected request at first, a pending one after submitting,
  // and an empty body at the end, when View Request must be gone.
  backEnd.reply('/VEN2001/tierchangerequest', { body: rejected }, { body: pending }, { body: '' });
  await openAs(page, 'jordan', '/tier-management');
  await page.getByRole('button', { name: '27 of 99' }).click();
  await expect(page.locator('ion-modal').getByText('Northfield Health')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await look(page, 'tier-management', 'Change Plan');

  await page.getByRole('button', { name: 'Change Plan' }).click();
  await look(page, 'eligible-tier-plans', 'Request Downgrade');
  await page.getByRole('group', { name: 'Access 25' }).getByRole('button').click();
  await page.getByRole('button', { name: 'Continue' }).click();

  const goOn = page.locator('footer ion-button');
  await page.getByRole('checkbox', { name: 'Cedar Bend Health' }).click();
  // Going from 27 health systems to a plan for 25 means giving up two, so one tap is not enough to
  // go on.
  await expect(goOn).toHaveAttribute('aria-disabled', 'true');
  await context.setOffline(true);
  await page.getByText('Quarry Road Medical Center').scrollIntoViewIfNeeded();
  await expect(page.getByRole('button', { name: 'Reload' })).toBeVisible();
  await context.setOffline(false);
  // Reload is left alone on purpose: back online, scrolling away and down again must be enough to
  // carry on.
  await page.getByText('Northfield Health').scrollIntoViewIfNeeded();
  await page.getByText('Quarry Road Medical Center').scrollIntoViewIfNeeded();
  // The second tap keeps it after all.
  await page.getByRole('checkbox', { name: 'Stonebridge Hospital' }).dblclick();
  await page.getByRole('checkbox', { name: 'Willow Park Health' }).click();
  await look(page, 'registered-idns-list', '2 - View Reps');

  await goOn.click();
  await look(page, 'eliminated-idns-list', 'Submit');
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Continue' }).dblclick();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/\/tier-management$/);
  // Continue was tapped twice in a row, but a single request may go out, so the rest must be
  // empty.
  const [sent, ...more] = backEnd.sent('/suppliers/tierchangerequest');
  // Other fields may be present, but the array has to match in length and order. Stonebridge
  // Hospital, tapped twice, must therefore be missing from it.
  expect(sent!.postDataJSON()).toMatchObject({ requestedTierCode: 'CCS', eliminatedIdns: ['CUS4008', 'CUS4027'] });
  expect(more).toEqual([]);

  await settled(page);
  await page.locator('ion-content').getByRole('button', { name: 'View Request' }).click();
  await look(page, 'downgrade-request', 'Delete Request');
  await page.getByRole('button', { name: 'Delete Request' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/tier-management$/);
  await settled(page);
  await expect(page.getByRole('button', { name: 'View Request' })).toHaveCount(0);
});

test('a representative finds a payment, and downloads its receipt', async ({ page, backEnd }) => {
  await openAs(page, 'jordan', '/payment-receipts');
  await look(page, 'payment-receipts', '$149.00');
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('button', { name: 'Card Type' }).click();
  await page.getByRole('button', { name: 'Visa' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  // Until the filtered request is on record, there may be no cover to wait for, and the old list
  // could still be in view.
  await expect.poll(() => backEnd.sent('cardTypeCode=VI').length).toBe(1);
  await settled(page);

  await page
    .getByRole('button', { name: /^Service Package/ })
    .first()
    .click();
  await look(page, 'payment-receipt', 'Platinum');
  // Starts listening before the tap, or a popup that opens quickly would be missed.
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Download' }).click();
  expect((await opened).url()).toMatch(/^blob:/);
});
