/*
 * Follows a web sign-up from the embedded site back into the app. A small page served in place of
 * the real site posts the new account to its parent window, and the app is expected to close the
 * frame and sign that account in, or to ask first if somebody else is signed in. serveSite has to
 * run before the site is opened, and createAccount then taps the button inside the frame. The last
 * test closes the site instead, and checks that a half-edited form is still there.
 */
import { Page } from '@playwright/test';
import { expect, homeOf, openAs, people, picture, staySignedIn, test } from './app';
import type { Bench } from './bench/main';

declare const bench: Bench;

/**
 * The route matches exactly this address, so the sign-up page is answered by the test and no
 * request for it leaves the browser.
 */
const address = 'https://app.sentrova.example/registration/';

/** Serves a sign-up site where one tap creates an account for Jordan. */
async function serveSite(page: Page): Promise<void> {
  const account = { message: 'mobileAutoLogin', userName: encodeURIComponent(people.jordan), key: 's%26cret' };
  // The JSON sits between single quotes in the script. This works because JSON itself uses double
  // quotes and the encoded address has no single quote in it.
  const site = `<title>Sign up</title><button>Create account</button><script>
    document.querySelector('button').onclick = () =>
      parent.postMessage('${JSON.stringify({ postMessage: account })}', '*');
  </script>`;
  await page.route(address, (route) => route.fulfill({ body: site, contentType: 'text/html' }));
}

/**
 * The locator waits for both the frame and the button, so callers can use this while the site is
 * still opening.
 */
const createAccount = (page: Page) =>
  page.frameLocator('iframe').getByRole('button', { name: 'Create account' }).click();

test('a user who signs up on the web is signed in without typing', async ({ page, backEnd }) => {
  await serveSite(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'New Supplier Registration' }).click();
  await createAccount(page);
  await expect(page).toHaveURL(/\/intro$/);
  await expect(page.locator('dialog, ion-loading, ion-modal')).toHaveCount(0);
  expect(backEnd.sent('/token')[0]!.postData()).toMatch(
    /^username=jordan\.reyes%40brightline\.example&password=s%26cret&/,
  );
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('cret');
});

test('a sign-up link asks the signed-in user before it switches accounts', async ({ page, backEnd }) => {
  await serveSite(page);
  await staySignedIn(page, 'sam');
  // A locator is evaluated afresh at each use, so this one serves both rounds.
  const question = page.getByRole('alertdialog', { name: 'Confirm' });
  const follow = async () => {
    // The site opens while the app is still starting.
    const answer = backEnd.hold('getUserProfile');
    await page.goto(`/?link=${address}`);
    await createAccount(page);
    await expect(page.locator('iframe')).toHaveCount(0);
    // The profile is still held back here, and the question must wait for it. It may appear once
    // answer() lets the start go on.
    await expect(question).toHaveCount(0);
    answer();
    await expect(question).toContainText(`as ${people.sam}. Would you like to sign in as ${people.jordan} instead?`);
    await expect(page).toHaveURL(homeOf('sam'));
  };
  await follow();
  await picture(page, 'other-account');
  await question.getByRole('button', { name: 'No' }).click();
  await expect(question).toHaveCount(0);
  // After a no, the password that was handed over must not have been sent anywhere.
  expect(backEnd.sent('/token')).toEqual([]);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('cret');

  // The second round begins like the first, since the no has left Sam signed in.
  await follow();
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(page).toHaveURL(/supplier-menu/);
});

test.describe('in the running app', () => {
  test.use({ build: '.cache/bench' });

  test('a user who closes the site of a sign-up link is back at what they have begun', async ({ page }) => {
    await serveSite(page);
    await openAs(page, 'sam', '/provider-menu/appointments/1');
    await page.getByRole('button', { name: 'Cardiology' }).first().click();
    await page.getByRole('button', { name: 'Edit Appointment' }).click();
    await page.getByRole('button', { name: 'Only this Appointment' }).click();
    const subject = page.getByLabel('Subject');
    await subject.fill('Catheter trial');
    // The void drops the promise, so evaluate returns at once and does not wait for whatever open
    // is still doing.
    await page.evaluate((inAppBrowserURL) => {
      void bench.arrivals.open('/supplier-register', { inAppBrowserURL });
    }, address);
    await expect(page.frameLocator('iframe').getByRole('button', { name: 'Create account' })).toBeVisible();
    await page.getByRole('button', { name: 'Close' }).click();
    await expect(page).toHaveURL(/\/create-appointment/);
    await expect(page.getByText('Edit Recurring Appointment')).toBeVisible();
    // The subject was never saved, so finding it again shows that the form kept its state under
    // the site and was not loaded anew.
    await expect(subject).toHaveValue('Catheter trial');
  });
});
