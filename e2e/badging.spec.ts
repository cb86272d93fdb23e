/*
 * Checks how entry PINs and badges behave while the phone moves, loses its signal or is put away.
 * Before each test the app gets two planned visits and a position away from both, and tests then
 * move the phone with `setGeolocation` and follow the change through `bench.fences`. The requests
 * recorded by `backEnd` show what was asked and when a load has ended. Time runs on the test's
 * clock, so an hour can pass at once.
 */
import { Page } from '@playwright/test';
import { declareAll, expect, expectAccessible, expectSoon, openAs, picture, setHidden, test } from './app';
import { BackEnd, cannedAnswer } from './back-end';
import type { Bench } from './bench/main';

declare const bench: Bench;

/**
 * Roughly 3.6 km from the Surgery Center and 1.5 km from North Campus, so the phone starts at
 * neither.
 */
const onTheRoad = { latitude: 40.7, longitude: -74 };
const surgeryCenter = { latitude: 40.7306, longitude: -73.9866 };
const northCampus = { latitude: 40.7128, longitude: -74.006 };

test.use({ build: '.cache/bench', permissions: ['geolocation'], geolocation: onTheRoad });

/** Opens the app on a phone with visits: in 25 minutes at the Surgery Center, in three hours at North Campus. */
test.beforeEach(async ({ page }) => {
  // The app has to be open first, as `bench` appears only after it has started.
  await openAs(page, 'jordan');
  await page.evaluate(() => bench.planVisits());
  await expect.poll(() => page.evaluate(() => bench.fences.userCurrentLocation)).toMatchObject(onTheRoad);
});

/**
 * Matches any modal, so it stands for the PIN only while nothing else is open. With two modals,
 * the text checks on it would fail as ambiguous.
 */
const pinPage = (page: Page) => page.locator('ion-modal');

/**
 * Waits until the accounts have loaded so many times. Each load ends with this request, and any request still to come
 * would open an alert about the lost signal.
 */
const loaded = (backEnd: BackEnd, times: number) =>
  expect.poll(() => backEnd.sent('/packages/eligible').length).toBe(times);

test('a representative gets a PIN, which then opens without a signal', async ({ page, context, backEnd }) => {
  // A double tap must start the process only once, which the list of requests below confirms.
  await page.getByRole('button', { name: 'Get Pin' }).dblclick();
  await expect(page.getByText('1 of 3')).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'declarations');
  await declareAll(page);
  await expect(page.getByText('482913')).toBeVisible();
  // Each digit must be exposed separately, so that a screen reader reads digits rather than one
  // large number.
  await expect(page.locator('.pin')).toMatchAriaSnapshot('- paragraph: 4 8 2 9 1 3');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'pin');
  // Two requests are expected, one before the declarations and one after them, and any further one
  // ends up in `more`. `insideFence` is false because the phone is still on the road.
  const [first, second, ...more] = backEnd.sent('digital-print').map((request) => request.postDataJSON() as object);
  expect(more).toEqual([]);
  expect(first).toMatchObject({ checkDeclaration: true, insideFence: false, locationOid: 'LOC5002' });
  expect(second).toMatchObject({ checkDeclaration: false, digitalBadgeDetailId: 'DBD6001' });

  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  // One load came when the app opened and the second on returning from the PIN.
  await loaded(backEnd, 2);
  await context.setOffline(true);
  await page.getByRole('button', { name: 'View Pin' }).click();
  await expect(pinPage(page)).toContainText('482913');
  // The visit was 25 minutes ahead, so an hour later it lies about 35 minutes in the past and its
  // PIN has expired.
  await page.clock.fastForward('01:00:00');
  await expect(page.getByRole('button', { name: 'Your entry pin for Surgery Center has expired.' })).toBeVisible();
  // Searches only the main area, since the notification above names the same place.
  await expect(page.getByRole('main').getByText('Surgery Center')).toHaveCount(0);
  await expect(pinPage(page)).toHaveCount(0);
});

test('notifications offer to sign in on arrival and to sign out on departure', async ({ page, context, backEnd }) => {
  // This answer already holds the PIN, so no declarations come up in this test.
  backEnd.reply('digital-print', {
    body: cannedAnswer<object>('SUPPLIER_DASH_BADGING_SERVICES_CONFIG/GET_COMPLIANCE_DIGITAL_PRINT_BADGE.json'),
  });
  await context.setGeolocation(surgeryCenter);
  const arrival = page.getByRole('button', { name: 'You are approaching Surgery Center. Would you like to sign in?' });
  await expectSoon(page, arrival);
  await picture(page, 'notification');
  await arrival.click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(pinPage(page)).toContainText('482913');
  await page.getByRole('button', { name: 'Close' }).click();

  await context.setGeolocation(onTheRoad);
  const departure = page.getByRole('button', { name: 'You have left Surgery Center. Would you like to sign out?' });
  await expectSoon(page, departure);
  await departure.click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Surgery Center')).toHaveCount(0);
  await expect(page.getByText('North Campus')).toBeVisible();
});

test('a badge opens only at its facility, even without a signal', async ({ page, context, backEnd }) => {
  // Takes the tap as a function, so that the wait for the new tab can start before it. The address
  // is polled because a tab may open blank and get its file a moment later.
  const openBadge = async (button: () => Promise<void>) => {
    const [tab] = await Promise.all([context.waitForEvent('page'), button()]);
    await expect.poll(() => tab.url()).toMatch(/^blob:/);
    await tab.close();
  };
  await context.setGeolocation(northCampus);
  await expect.poll(() => page.evaluate(() => bench.fences.userCurrentLocation)).toMatchObject(northCampus);
  await page.getByRole('button', { name: 'Get Badge' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await openBadge(() => declareAll(page));

  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  await loaded(backEnd, 2);
  await context.setOffline(true);
  await openBadge(() => page.getByRole('button', { name: 'View Badge' }).click());
  // The phone still knows its position without a signal, so a stored badge can be refused once the
  // user has left.
  await context.setGeolocation(onTheRoad);
  await expect.poll(() => page.evaluate(() => bench.fences.userCurrentLocation)).toMatchObject(onTheRoad);
  await page.getByRole('button', { name: 'View Badge' }).click();
  await expect(page.getByText('accessible only while within proximity')).toBeVisible();
});

test('the PIN stays open whenever the user returns to the app, even if requests fail', async ({ page, backEnd }) => {
  await page.getByRole('button', { name: 'Get Pin' }).click();
  await declareAll(page);
  await expect(pinPage(page)).toContainText('482913');
  const cover = page.locator('ion-loading, ion-alert');
  await expect(cover).toHaveCount(0);

  // Matches all routed servers and takes precedence over earlier replies, as the newest is looked
  // up first. The first request stays pending, and each later one fails because the last reply
  // repeats.
  backEnd.reply('.sentrova.example', 'never', 'lost');
  for (const seconds of [1, 20, 1]) {
    // Counting first lets the poll below prove that this return to the app really sent a request.
    // Without one, the PIN would stay open for no interesting reason.
    const asked = backEnd.requests.length;
    await setHidden(page, true);
    await setHidden(page, false);
    await expect.poll(() => backEnd.requests.length).toBeGreaterThan(asked);
    await page.clock.runFor(seconds * 1000);
    await expect(pinPage(page)).toContainText('482913');
    await expect(cover).toHaveCount(0);
  }
  await expect(pinPage(page)).toHaveCount(1);
});
