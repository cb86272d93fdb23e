/*
 * Follows one user through the saved cards: a billing address is changed, with its first save
 * refused, and a card is added through a page in an iframe. Answers are registered on `backEnd`
 * before the step that asks for them. At the end, the recorded requests show what was saved, and
 * the collected analytics events are searched for card and personal data.
 */
import { expect, expectAccessible, listenToEvents, openAs, picture, test } from './app';
import { cannedPage } from './back-end';

test('a card is added, another gets a new address, and analytics gets no card data', async ({ page, backEnd }) => {
  // `BackEnd` adds no content type to a replaced answer, so this one names its own for the iframe
  // to show it as a page.
  backEnd.reply('/goToDashboard', { body: cannedPage('dashboard'), headers: { 'content-type': 'text/html' } });
  await openAs(page, 'jordan', '/settings');
  const eventsSoFar = await listenToEvents(page);
  await page.getByText('Payment Method').click();
  const card = page.getByRole('button', { name: /Primary Card/ });
  await card.click();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'saved-cards');

  // The first save is refused and the next accepted. What the user entered has to survive the
  // refusal.
  backEnd.reply('/cards/CRD7001', { status: 400, body: { detail: 'Unknown street' } }, { body: {} });
  await page.getByRole('button', { name: 'Edit Billing Address' }).click();
  await page.getByLabel('Address 1').fill('14 Orchard Rd');
  // "return" on the keyboard must not save the new street with the old city.
  await page.keyboard.press('Enter');
  await expect(page.getByLabel('Address 1')).not.toBeFocused();
  await page.getByRole('button', { name: 'Country' }).click();
  await page.getByRole('button', { name: 'Canada' }).click();
  // New York isn't in Canada, so the row is empty again.
  await page.getByRole('button', { name: '* State', exact: true }).click();
  await page.getByRole('radio', { name: 'Ontario' }).click();
  await page.getByLabel('Zip Code').fill('K1A 0B1');
  await expectAccessible(page);
  await picture(page, 'edit-billing-address');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Unknown street')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/\/saved-cards$/);

  await page.getByRole('button', { name: 'Add Card' }).click();
  await page.getByRole('checkbox', { name: /Same as the existing/ }).click();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'add-card');
  // A double tap must not open the form twice. With two iframes the steps below would fail as
  // ambiguous.
  await page.getByRole('button', { name: 'Next' }).dblclick();
  const hosted = page.frameLocator('iframe');
  await hosted.getByRole('button', { name: 'Save card' }).click();
  await expect(page.getByText('Card Profile Saved!')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/saved-cards$/);
  await expect(card).toBeVisible();

  const changes = backEnd.sent('/cards/CRD7001').map((request) => request.postDataJSON() as unknown);
  const address = { billingAddress1: '14 Orchard Rd', billingStateCode: 'ON', billingCountryCode: 'CA' };
  // Comparing arrays also compares their length, so a save set off by the Enter key would show up
  // here as a third request.
  expect(changes).toMatchObject([address, address]);
  const events = await eventsSoFar();
  // Proves that events were recorded at all, without which the search below would pass on nothing.
  expect(events).toContain('Card_Profile_Created_Success');
  expect(events).not.toMatch(/CRD7|4242|Jordan Reyes/);
});
