/*
 * Follows hospital staff through the visitor history, the checkpoint, and their settings for
 * location, alerts and kiosks. Scanning is done by answering a browser dialog, so the handler is
 * set before the button is tapped. The tests check the screens first and then what reached the
 * back end, while the last one looks for traces of a script in the page.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, openAs, picture, signIn, skipIntro, test } from './app';

/** Opens an entry of the menu on the page in view. */
async function open(page: Page, title: string): Promise<void> {
  // Ionic keeps earlier pages in the document, marked as hidden and with their own menu buttons.
  // Without the filter, the locator could match several, and the click would fail.
  await page.locator('.ion-page:not(.ion-page-hidden) > app-toolbar ion-menu-button').click();
  await page.getByRole('button', { name: title }).click();
}

test('staff see who has come, and turn away a representative at the door', async ({ page, backEnd }) => {
  await openAs(page, 'sam');
  await expect(page.getByRole('heading', { name: 'Priya Nair' })).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'badging-history');
  await page.getByRole('button', { name: 'Brightline Surgical Supply' }).click();
  const details = page.locator('ion-modal');
  await expect(details.locator('img')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'badging-details');
  await details.getByRole('button', { name: 'Close' }).click();

  await open(page, 'Checkpoint');
  await expect(page.getByLabel('Enter PIN')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'verify-rep');
  // Playwright dismisses a dialog that nobody listens for, so this comes before the tap. The
  // details in the scanned JSON end up as the PIN in the address and the body checked below.
  page.once('dialog', (question) => question.accept('{"actionType":"SIGNIN","details":"482913"}'));
  await page.getByRole('button', { name: 'Scan QR Code' }).click();
  await expect(page.getByRole('heading', { name: 'Jordan Reyes' })).toBeVisible();
  await page.getByRole('radio', { name: 'Fail' }).click();
  await expectAccessible(page);
  await picture(page, 'rep-info');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  // Back at the PIN field, the result has been sent, so the record can be read without retrying.
  await expect(page.getByLabel('Enter PIN')).toBeVisible();

  expect(backEnd.sent('badging/details')[0]!.url()).toMatch(/badging\/details\/482913\?customerOid=CUS4001$/);
  // Unlike toMatchObject, toEqual also fails if the body has further fields.
  expect(backEnd.sent('checkpoint/status').at(-1)!.postDataJSON()).toEqual({
    digitalOTP: '482913',
    status: 'FAIL',
    customerOid: 'CUS4001',
  });
});

test('staff choose their location and their alerts, and show a kiosk its code', async ({ page, backEnd }) => {
  await skipIntro(page);
  await page.goto('/');
  await signIn(page, 'robin');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('radio', { name: 'Surgery Center' }).click();
  await expect(page.getByRole('heading', { name: 'Priya Nair' })).toBeVisible();
  const [saved] = backEnd.sent('saveBuyerDefaultLocation');
  // Compares raw text, so the two keys must stand side by side in this order.
  expect(saved!.postData()).toContain('"locationOid":"LOC5002","buyerOid":"BUY3002"');

  await open(page, 'Alerts');
  const rejected = page.getByRole('switch', { name: 'Rejected' });
  await rejected.click();
  await expect(page.getByText('Event Saved')).toBeVisible();
  // Saving must not take the focus away, or people who use a keyboard or a screen reader would
  // lose their place.
  await expect(rejected).toBeFocused();
  await expectAccessible(page);
  await picture(page, 'alerts');
  await open(page, 'Settings');
  // Turning off Rejected has left alerts enabled without an event type, which holds up leaving the
  // page. Once alerts are disabled, the same menu entry opens Settings.
  await expect(page.getByText('Please disable alerts or select an event type')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('switch', { name: 'Enable Alerts' }).click();
  await expect.poll(() => backEnd.sent('enableAlertForBuyer').length).toBe(1);

  await open(page, 'Settings');
  await page.getByRole('button', { name: 'Manage Sentrova Kiosk' }).click();
  await page.getByRole('button', { name: 'Test Kiosk Badging' }).click();
  await expect(page.getByRole('heading', { name: 'Visitor' })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: 'Full Kiosk Experience' }).first().click();
  await expect(page.getByText('Note: Test mode skips')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'kiosk-code');
});

test('a scanned code runs no script when an error message quotes it', async ({ page, backEnd }) => {
  // Nested so that parsing it, writing it out and parsing it again can give a different tree, in
  // which the img is a real element. Its missing image would then fire onerror and set window.hit.
  const details = '<form><math><mtext></form><form><mglyph><xmp></math><img src onerror="window.hit=1">';
  backEnd.reply('badging/details', { status: 400, body: { detail: `Nobody holds the PIN ${details}` } });
  await openAs(page, 'sam', '/provider-menu/scan-rep');
  page.once('dialog', (question) => question.accept(JSON.stringify({ actionType: 'SIGNIN', details })));
  await page.getByRole('button', { name: 'Scan QR Code' }).click();
  await expect(page.getByText('Nobody holds the PIN')).toBeVisible();
  // The text is awaited first, because a check that something is absent would also pass before the
  // alert opens.
  await expect(page.locator('ion-alert img')).toHaveCount(0);
  expect(await page.evaluate(() => 'hit' in window)).toBe(false);
});
