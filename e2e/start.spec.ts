import { Page } from '@playwright/test';
import { expect, people, picture, setHidden, signIn, skipIntro, test } from './app';
import { serviceState } from './back-end';

const home = { jordan: /\/supplier-menu\/accounts$/, sam: /\/provider-menu\/badging-history$/ };

/** Leaves the app as it is after somebody has signed in and closed it. */
async function signedIn(page: Page, person: keyof typeof home): Promise<void> {
  await skipIntro(page);
  await page.goto('/');
  await signIn(page, person);
  await expect(page).toHaveURL(home[person]);
}

for (const person of ['jordan', 'sam'] as const) {
  test(`${person} is back on the first page, without a glimpse of the sign-in form`, async ({ page, backEnd }) => {
    await signedIn(page, person);
    await page.addInitScript(() => {
      const look = () =>
        document.querySelector('app-login form') && document.documentElement.classList.add('form-seen');
      new MutationObserver(look).observe(document, { subtree: true, childList: true });
    });
    await page.goto('/');
    await expect(page.getByText('Please wait while we load your profile.')).toBeVisible();
    await picture(page, 'start');
    await expect(page).toHaveURL(home[person]);
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await expect(page.locator('.form-seen')).toHaveCount(0);
    expect(backEnd.sent('getUserProfile').at(-1)!.headers()['authorization']).toContain(person);
  });
}

test('without a signal the app opens all the same', async ({ page, context }) => {
  await signedIn(page, 'jordan');
  await context.setOffline(true);
  await page.goto('/');
  await expect(page).toHaveURL(home.jordan);
  await expect(page.locator('ion-modal, ion-alert')).toHaveCount(0);
});

test('a signal too weak for an answer does not keep the user out', async ({ page, backEnd }) => {
  await signedIn(page, 'jordan');
  backEnd.reply('.sentrova.example', 'lost');
  await page.goto('/');
  await expect(page).toHaveURL(home.jordan);
  await expect(page.getByText('Please reload to see')).toBeVisible();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  expect(backEnd.sent('terms-policy')).toHaveLength(1);
});

test('the server decides whether somebody is blocked; the phone remembers it only for a dead spot', async ({
  page,
  backEnd,
}) => {
  const startBlocked = async () => {
    await page.evaluate(() => {
      const key = 'capacitor-storage_user_details';
      const profile = JSON.parse(localStorage.getItem(key)!) as object;
      localStorage.setItem(key, JSON.stringify({ ...profile, isSupplierBlocked: true }));
    });
    await page.goto('/');
  };
  await signedIn(page, 'jordan');
  await startBlocked();
  await expect(page).toHaveURL(home.jordan);
  backEnd.reply('getUserProfile', 'lost');
  await startBlocked();
  await expect(page.getByRole('dialog', { name: 'Blocked' })).toBeVisible();
});

test('nobody waits for an answer that a weak signal holds back', async ({ page }) => {
  await signedIn(page, 'jordan');
  const expired = JSON.stringify(`x.${btoa('{"exp":1}')}.x`);
  await page.evaluate((token) => localStorage.setItem('capacitor-storage_user_access_token', token), expired);
  await page.route('**/token', () => undefined);
  await page.clock.install();
  await page.goto('/');
  await page.waitForRequest('**/token');
  await page.clock.fastForward(15_000);
  await expect(page).toHaveURL(home.jordan);
});

test('a session that the server has ended leads to the sign-in form', async ({ page, backEnd }) => {
  await signedIn(page, 'jordan');
  const over = { Status: 'Error', ResponseError: { errorCode: '5000', longMessage: 'Over', shortMessage: '' } };
  backEnd.reply('getUserProfile', { body: { CorvinResponse: over } });
  await page.goto('/');
  await expect(page.getByLabel('Email Address')).toHaveValue('');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('canned-jordan');
});

test('the passcode keeps others out', async ({ page, backEnd }) => {
  await signedIn(page, 'jordan');
  await page.evaluate(() => localStorage.setItem('CapacitorStorage.user_passcode', '"1234"'));
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Enter Passcode' })).toBeVisible();
  await expect(page).toHaveURL(/\/login$/);
  const detail = { tap: true, message_id: 'M1' };
  await page.evaluate((detail) => window.dispatchEvent(new CustomEvent('push-message', { detail })), detail);
  await page.waitForTimeout(500);
  expect(backEnd.sent('messagecenter/messages')).toEqual([]);
  for (const digit of '1234') await page.getByRole('button', { name: digit, exact: true }).click();
  await expect(page).toHaveURL(home.jordan);

  await page.goto('/');
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByLabel('Email Address')).toHaveValue(people.jordan);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('canned-jordan');
});

test('maintenance covers the app as long as it lasts, and whenever it comes', async ({ page, backEnd }) => {
  const notice = page.getByText("We'll be back online shortly.");
  const down = (isMaintenance: boolean) => backEnd.reply('realtime.', serviceState({ isMaintenance }, 200));
  await signedIn(page, 'jordan');
  down(true);
  await page.goto('/');
  await expect(notice).toBeVisible();
  await picture(page, 'maintenance');
  await page.keyboard.press('Escape');
  await page.waitForTimeout(500);
  await expect(notice).toBeVisible();
  await expect(page).toHaveURL(/\/login$/);
  down(false);
  await expect(page).toHaveURL(home.jordan);
  await expect(page.locator('ion-modal')).toHaveCount(0);

  down(true);
  await expect(notice).toBeVisible();
  const starts = backEnd.sent('getUserProfile').length;
  down(false);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(home.jordan);
  expect(backEnd.sent('getUserProfile')).toHaveLength(starts);
});

test.describe('in the background', () => {
  test('a user who comes back finds the app where it was, and up to date', async ({ page, backEnd }) => {
    const asked = (path: string) => backEnd.sent(path).length;
    await signedIn(page, 'jordan');
    // The accounts bring the profile up to date as well, and this is their last request.
    await expect.poll(() => asked('packages/eligible')).toBe(1);
    const before = asked('getUserProfile');
    await setHidden(page, true);
    await setHidden(page, false);
    await expect.poll(() => asked('packages/eligible')).toBe(2);
    expect(asked('getUserProfile')).toBe(before + 1);
    await expect(page).toHaveURL(home.jordan);
    await expect(page.locator('ion-modal, ion-loading, ion-alert')).toHaveCount(0);
  });

  test('the phone starts the app unseen, and nobody is asked for a passcode before it is opened', async ({ page }) => {
    await signedIn(page, 'jordan');
    await page.evaluate(() => localStorage.setItem('CapacitorStorage.user_passcode', '"1234"'));
    await page.addInitScript(() => Object.defineProperty(document, 'hidden', { value: true, configurable: true }));
    await page.goto('/');
    await expect(page.getByText('Please wait while we load your profile.')).toBeVisible();
    await page.waitForTimeout(1000);
    await expect(page.locator('ion-modal')).toHaveCount(1);
    await setHidden(page, false);
    await expect(page.getByRole('heading', { name: 'Enter Passcode' })).toBeVisible();
  });
});
