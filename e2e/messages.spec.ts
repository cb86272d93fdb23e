/*
 * Checks what can cover the app: messages, loading covers and the maintenance page. The first two
 * tests call the app's services through the bench object inside the page, which spares them the
 * journeys that lead there. The maintenance test sets the back end's answers instead and loads the
 * app again, since the bench page is already open by then.
 */
import { sampleMessages } from '../src/app/shell/samples/sample-messages';
import { expect, expectAccessible, openBench, picture, test } from './app';
import { serviceState } from './back-end';
import type { Bench } from './bench/main';

declare const bench: Bench;

test.use({ build: '.cache/bench' });

test.beforeEach(async ({ page }) => {
  await openBench(page, '/supplier-menu/accounts');
});

/**
 * Each row holds a code, the dialog's title and a button to look for. The type admits only codes
 * that have sample parameters.
 */
const messages: [keyof typeof sampleMessages, string, string][] = [
  ['SSOP_003', 'Frozen Profile', 'Customer Care'],
  ['COMPLIANCE_STATUS_SUCCESS_MESSAGE', 'Message', 'Ok'],
  ['5142', 'Message', 'Click here'],
  ['SYSTEM_MESSAGES', "What's New", 'Continue'],
  ['COURSE_PAYMENT_SUCCESS', 'Payment Received', 'Launch Course Now'],
];
test('each kind of message can be read and answered', async ({ page }) => {
  for (const [code, title, button] of messages) {
    const message = { code, parameters: sampleMessages[code] };
    // void drops the result, so evaluate doesn't wait for a promise that might last as long as the
    // message is open.
    await page.evaluate(({ code, parameters }) => void bench.messages.openMessage(code, parameters), message);
    await expect(page.getByRole('dialog', { name: title })).toBeVisible();
    // A ratio of 1 asks for the whole button, so a long message must not push it off the screen.
    await expect(page.getByRole('button', { name: button })).toBeInViewport({ ratio: 1 });
    await expectAccessible(page);
    await picture(page, `message-${code}`);
    // evaluate waits for the promise of dismiss, so the next message doesn't open on top of this
    // one.
    await page.locator('ion-modal').evaluate((modal: HTMLIonModalElement) => modal.dismiss());
  }
});

test('covers can open and close in any order', async ({ page }) => {
  const covers = page.locator('ion-modal.show-modal');
  // The calls follow each other without a pause, so a cover is told to hide when it may still be
  // opening. Only the one for the login state should remain.
  await page.evaluate(() => {
    bench.covers.showTouchIdLoading();
    bench.covers.showLoginStateLoading();
    bench.covers.hideTouchIdLoading();
  });
  await expect(page.getByText('Please wait while we load your profile.')).toBeVisible();
  await expect(covers).toHaveCount(1);
  // Adds the Touch ID cover, then hides the other and shows it again at once, which must leave two
  // and not one.
  await page.evaluate(() => {
    bench.covers.showTouchIdLoading();
    bench.covers.hideLoginStateLoading();
    bench.covers.showLoginStateLoading();
  });
  await expect(covers).toHaveCount(2);
  await page.evaluate(() => {
    bench.covers.hideLoginStateLoading();
    bench.covers.hideTouchIdLoading();
  });
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // Found by its role, because the page must be there for screen readers, too.
  await expect(page.getByRole('banner')).toBeVisible();
});

test("maintenance shows the operator's page, or the app's own notice if there is none", async ({ page, backEnd }) => {
  const down = { isMaintenance: true, maintenanceUrl: 'https://www.sentrova.example/down' };
  const notice = `
    <link rel="stylesheet" href="down.css" />
    <img alt="Tools" src="data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' width='60' height='60'%3E%3Ccircle cx='30' cy='30' r='30'/%3E%3C/svg%3E" />
    <h1>Back at noon</h1>
    <a href="/" target="_top">Home page</a> <a href="/status" target="_blank">Status page</a>
    <script>document.querySelector('h1').textContent = 'A script ran'</script>`;
  backEnd.reply('realtime.', serviceState(down));
  backEnd.reply('/down', { body: notice, headers: { 'content-type': 'text/html' } });
  backEnd.reply('/down.css', { body: 'h1 { color: rgb(200, 0, 0) }', headers: { 'content-type': 'text/css' } });
  // The browser logs an error for each thing that it keeps the notice from doing.
  page.removeAllListeners('console');
  await page.goto('/');
  const frame = page.frameLocator('iframe');
  // The colour proves that the style sheet was loaded from its relative address, and the unchanged
  // words prove that the script did not run.
  await expect(frame.getByText('Back at noon')).toHaveCSS('color', 'rgb(200, 0, 0)');
  await picture(page, 'maintenance-page');
  await frame.getByText('Home page').click();
  const opened = page.waitForEvent('popup');
  await frame.getByText('Status page').click();
  await opened;
  // Still there after both links: the first must not replace the app, and the second opens a
  // window of its own.
  await expect(frame.getByText('Back at noon')).toBeVisible();

  // With the operator's page gone, the same service state has to lead to the app's own notice.
  backEnd.reply('/down', { status: 404, body: 'Not found' });
  await page.goto('/');
  await expect(page.getByText('Maintenance Notice')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'maintenance-notice');
});
