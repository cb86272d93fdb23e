/*
 * Plays two journeys of one signed-in user in a browser: getting a badge at a place, finding it
 * offline and signing out, and asking beforehand whether a visit would be allowed. Both run on the
 * bench build, whose `bench` object lets the first test plan visits and start tracking from inside
 * the page. The server's answers come from `backEnd`, and a test replaces one just before the step
 * that needs it. Each step starts on the screen the previous one left, so the order within a test
 * matters.
 */
import { Page } from '@playwright/test';
import { isoDay } from '../src/app/core/time/date-formats';
import { declareAll, expect, expectAccessible, openAs, picture, test } from './app';
import { cannedAnswer } from './back-end';
import type { Bench } from './bench/main';

/**
 * Exists only on the page's `window`, so it can be used inside `page.evaluate` callbacks but not
 * in the test process itself.
 */
declare const bench: Bench;

/**
 * About 1.5 km from the position set below, so moving here is a change that the app's tracking has
 * to pick up.
 */
const northCampus = { latitude: 40.7128, longitude: -74.006 };

test.use({
  build: '.cache/bench',
  permissions: ['geolocation'],
  geolocation: { latitude: 40.7, longitude: -74 },
});

test.beforeEach(({ page }) => openAs(page, 'jordan'));

/**
 * Returns only once the menu is gone, so that the next step can't hit an entry that is still
 * sliding out. `exact` keeps an entry from matching longer names that contain it.
 */
async function openFromMenu(page: Page, entry: string): Promise<void> {
  await page.getByRole('button', { name: 'menu' }).click();
  await page.getByRole('button', { name: entry, exact: true }).click();
  await expect(page.getByRole('navigation')).toHaveCount(0);
}

test('a representative gets a badge, finds it again without a signal, and signs out', async ({
  page,
  context,
  backEnd,
}) => {
  await page.evaluate(async () => {
    await bench.planVisits();
    // Marked as done, or the phone would offer to sign in.
    await bench.sql.update('geo_location', { isGeofenceDone: 1 });
    // Tracking starts last, when the visits are already stored and marked.
    await bench.fences.startLocationTracking();
  });
  await context.setGeolocation(northCampus);
  // The position reaches the app with a delay, so the test polls for it. Asking for the badge
  // sooner could still count as being on the road.
  await expect.poll(() => page.evaluate(() => bench.fences.userCurrentLocation)).toMatchObject(northCampus);
  await page.getByRole('button', { name: 'Get Badge' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  // The wait for the new page starts together with the declarations. Started after them, it would
  // miss a page that had opened meanwhile.
  const [badge] = await Promise.all([context.waitForEvent('page'), declareAll(page)]);
  await badge.close();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);

  await context.setOffline(true);
  await openFromMenu(page, 'Planned Visits');
  const visit = page.getByRole('listitem').filter({ hasText: 'North Campus' });
  await expect(visit.getByLabel('Digital Badge')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'planned-visits');
  await visit.click();
  await expect(page.getByRole('button', { name: 'View Badge' })).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await openFromMenu(page, 'Badging');
  await page.getByRole('button', { name: 'Ok' }).click();
  // The signal has to be back before Reload is tapped, or the second load would fail like the
  // first.
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Reload' }).click();

  await page.getByRole('button', { name: 'Northfield Health' }).click();
  await expect(page.getByText('Main Entrance')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'badging-details');
  await page.getByRole('button', { name: 'Show QR Code' }).click();
  await expect(page.getByAltText('QR code')).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'sign-out-code');
  await page.getByRole('button', { name: 'Close' }).click();
  // The server signs the badge out, but its answer is lost.
  backEnd.reply('/signOut', 'lost');
  const file = 'supplierDash/signInSignOut/getAllBadgesPrintedNotSignedInOrSignOut.json';
  const { CorvinResponse: badges } = cannedAnswer<{ CorvinResponse: { SignupAuditSummaryList: object[] } }>(file);
  // Leaves out the first badge, as if the server no longer listed it, and keeps the other fields
  // of the answer.
  const SignupAuditSummaryList = badges.SignupAuditSummaryList.slice(1);
  backEnd.reply('/getAllBadges', { body: { CorvinResponse: { ...badges, SignupAuditSummaryList } } });
  await page.getByRole('button', { name: 'Sign Out' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByText('You have been signed out successfully.')).toBeVisible();
  await expect(page.locator('ion-loading, ion-modal')).toHaveCount(0);
  await picture(page, 'badging');

  await openFromMenu(page, 'Planned Visits');
  // This visit is awaited first, because the count of zero below would also hold for a list that
  // is still empty.
  await expect(page.getByText('Surgery Center')).toBeVisible();
  await expect(page.getByText('North Campus')).toHaveCount(0);
});

test('a representative checks in advance whether they would be let in', async ({ page, backEnd }) => {
  await page.getByRole('button', { name: /^Northfield Health Renewal/ }).click();
  await page.getByRole('button', { name: 'Badging Status' }).click();
  await page.getByLabel('Who are you visiting?').fill('Dr. Ann Lee');
  await page.getByLabel('What is his/her title?').fill('Surgeon');
  await page.getByLabel('Purpose of Visit').fill('Product training');
  await page.getByRole('button', { name: 'Select Location' }).click();
  await page.getByRole('radio', { name: 'North Campus' }).click();
  // Both pickers are applied with their preset values, so the time that is sent comes from the
  // test's clock.
  for (const [row, choice] of [
    ['When?', 'Apply'],
    ['What time?', 'Apply'],
  ] as const) {
    await page.getByRole('button', { name: row }).click();
    await page.getByRole('button', { name: choice }).click();
  }
  // The department is the one entry still missing, and the form must not go on without it.
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled();

  // The second call changes only the department, so the different outcome depends on that choice
  // alone.
  const ask = async (department: string) => {
    await page.getByRole('button', { name: 'Select Department' }).click();
    await page.getByRole('radio', { name: department }).click();
    await page.getByRole('button', { name: 'Next' }).click();
  };
  await ask('Cardiology');
  await expect(page.getByText('Access Granted!')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'badging-status');
  await ask('Operating Room');
  await page.getByRole('button', { name: 'Click here' }).click();
  await expect(page).toHaveURL(/\/registration-user-relationship$/);
  // The test's clock starts at 10 a.m., or at 11 a.m. in summer.
  expect(decodeURIComponent(backEnd.sent('checkCompliance')[0]!.url())).toMatch(
    new RegExp(`"proposedTime":"${isoDay(new Date()).replaceAll('-', '/')} 1[01]:00:00"`),
  );
});
