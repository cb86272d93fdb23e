/*
 * Checks the list of accounts on a phone: its groups, filter, swipe action, search, and what stays
 * in view offline. Before each test, a hook signs Jordan in on the bench build, plans visits
 * through the page's bench object, and waits for the TODAY group. The tests then work through
 * roles and visible text, and compare what the simulated back end received. Request counts include
 * the load from that opening, so one reload makes two.
 */
import { Locator, Page } from '@playwright/test';
import { expect, expectAccessible, expectSoon, openAs, picture, test } from './app';
import type { Bench } from './bench/main';

/**
 * Exists in the page, not in the test's process, so it can only be used inside page.evaluate.
 */
declare const bench: Bench;

test.use({ build: '.cache/bench' });

/** Opens the accounts on a phone that holds Jordan's planned visits. */
test.beforeEach(async ({ page }) => {
  await openAs(page, 'jordan');
  // Has to follow openAs, which loads the page that holds the bench.
  await page.evaluate(() => bench.planVisits());
  await expect(group(page, 'TODAY')).toBeVisible();
});

/**
 * Finds a section by its heading. The exact name keeps a heading that merely contains the text
 * from matching.
 */
const group = (page: Page, name: string) =>
  page.locator('section').filter({ has: page.getByRole('heading', { name, exact: true }) });

/**
 * Sends raw touch events through a DevTools session, which only Chromium offers.
 */
async function swipeLeft(page: Page, row: Locator): Promise<void> {
  // boundingBox gives null for a row that isn't visible, so the row must be on screen.
  const { x, y, width, height } = (await row.boundingBox())!;
  const client = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints });
  // Starts at four fifths of the width and half the height. On a row 375 wide at x = 0, the finger
  // goes from 300 to 100.
  const finger = (moved: number) => ({ x: x + width * 0.8 - moved, y: y + height / 2 });
  await touch('touchStart', finger(0));
  // Ten steps of 20 pixels make a drag rather than one jump.
  for (let moved = 20; moved <= 200; moved += 20) await touch('touchMove', finger(moved));
  await touch('touchEnd');
}

test('a representative sees their accounts by standing, and the visits planned for today', async ({ page }) => {
  // Two hours are accepted for each visit, because the clock's 15:00 UTC is 10 or 11 a.m. in New
  // York, depending on the season. The s flag lets the dots run across line breaks.
  await expect(group(page, 'TODAY')).toContainText(/Surgery Center .* 1[01]:25 AM.*North Campus .* [12]:00 PM/s);
  await expect(group(page, 'Attention')).toContainText(/Harbor Valley.*Incomplete.*Mercy Lake.*Requirements Failed/s);
  await expect(group(page, 'Good Standing')).toContainText(/Northfield Health\s+Renewal Date: \d/);
  await expectAccessible(page);
  await picture(page, 'accounts');

  await page.getByRole('button', { name: 'Filter', exact: true }).click();
  await picture(page, 'accounts-filter');
  await page.getByRole('button', { name: 'Inactive Accounts' }).click();
  await expect(page.getByText('Summit Ridge Hospital')).toBeVisible();
  await expect(page.getByText('Northfield Health')).toHaveCount(0);
});

test('a swipe offers to inactivate an account', async ({ page, backEnd }) => {
  const row = page.getByRole('button', { name: /^Mercy Lake/ });
  const option = page.getByRole('button', { name: 'Inactivate Mercy Lake' });
  const other = page.getByRole('button', { name: 'Inactivate Harbor Valley' });
  // Looks at the viewport, because an option that lies beyond the edge of the screen can still
  // count as visible.
  await expect(option).not.toBeInViewport();
  await swipeLeft(page, page.getByRole('button', { name: /^Harbor Valley/ }));
  await expect(other).toBeInViewport({ ratio: 0.9 });
  await swipeLeft(page, row);
  await expect(option).toBeInViewport({ ratio: 0.9 });
  // Opening one row has to close the other.
  await expect(other).not.toBeInViewport();
  await picture(page, 'accounts-swiped');
  await option.click();
  await page.getByRole('button', { name: 'Agree' }).click();
  await expectSoon(page, page.getByText('Mercy Lake Medical Center Inactivated'));
  await expect(option).not.toBeInViewport();
  expect(backEnd.sent('/reps/VR8002/changestatus')[0]!.postDataJSON()).toEqual({ status: 'INACT' });
  // The list reloads once the toast has closed.
  await page.clock.fastForward(2000);
  // One request from opening the page, and one after the change.
  await expect.poll(() => backEnd.sent('/accounts?').length).toBe(2);
});

test('a search finds an account to plan a visit with, and going back shows the whole list', async ({
  page,
  backEnd,
}) => {
  const more = page.getByRole('button', { name: 'More' });
  const search = page.getByRole('button', { name: 'Search accounts' });
  await more.click();
  await search.click();
  await expect(page.getByRole('dialog', { name: 'Search Your Active Accounts' })).toBeVisible();
  const dialog = page.locator('ion-modal');
  await expect(dialog.getByRole('searchbox')).toBeFocused();
  // Types into whatever has the focus, so this relies on the search box having it.
  await page.keyboard.type('harb');
  await expect(dialog.getByText('Mercy Lake')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'accounts-search');
  await dialog.getByRole('button', { name: /^Harbor Valley/ }).click();
  await picture(page, 'accounts-actions');
  await page.getByRole('button', { name: 'Plan a Visit' }).click();
  await expect(page).toHaveURL(/\/create-visit$/);
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await page.goBack();
  await expect(group(page, 'Good Standing')).toBeVisible();
  // The return loads the list a second time.
  await expect.poll(() => backEnd.sent('/accounts?').length).toBe(2);

  await more.click();
  await search.click();
  await dialog.getByRole('button', { name: 'Close' }).click();
  await expect(more).toBeFocused();
});

test("the accounts and today's visits stay in view without a signal", async ({ page, context }) => {
  // Goes offline only now, after the hook has loaded the accounts and visits.
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Filter', exact: true }).click();
  await page.getByRole('button', { name: 'Good Standing' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('Please reload to see the Good Standing')).toBeVisible();
  await expect(group(page, 'TODAY')).toContainText('Surgery Center');
  await picture(page, 'accounts-offline');

  await page.getByRole('button', { name: 'Filter', exact: true }).click();
  // Names match by part and regardless of case, so without exact this would also find "Inactive
  // Accounts".
  await page.getByRole('button', { name: 'Active Accounts', exact: true }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(group(page, 'Good Standing')).toContainText('Northfield Health');
  await expect(group(page, 'TODAY')).toContainText('Surgery Center');
});
