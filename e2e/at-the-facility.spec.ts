import { Page } from '@playwright/test';
import { isoDay } from '../src/app/core/time/date-formats';
import { declareAll, expect, expectAccessible, openBench, picture, signIn, skipIntro, test } from './app';
import type { Bench } from './bench/main';

declare const bench: Bench;

const northCampus = { latitude: 40.7128, longitude: -74.006 };

test.use({
  build: '.cache/bench',
  permissions: ['geolocation'],
  geolocation: { latitude: 40.7, longitude: -74 },
  timezoneId: 'America/New_York',
});

const openFromMenu = async (page: Page, entry: string) => {
  await page.getByRole('button', { name: 'menu' }).click();
  await page.getByRole('button', { name: entry, exact: true }).click();
};

test('a representative gets a badge at the facility, shows it and signs out', async ({ page, context, backEnd }) => {
  await page.clock.install({ time: `${isoDay(new Date())}T15:00:00Z` });
  await skipIntro(page);
  await openBench(page);
  await page.evaluate(() => bench.planVisits());
  await signIn(page, 'jordan');
  await expect(page.getByRole('heading', { name: 'Good Standing' })).toBeVisible();
  await context.setGeolocation(northCampus);
  await page.getByRole('button', { name: 'You are approaching North Campus. Would you like to sign in?' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  const isDigital = page.getByRole('alertdialog').filter({ hasText: 'digital badge?' });
  await isDigital.getByRole('button', { name: 'Yes' }).click();
  const [tab] = await Promise.all([context.waitForEvent('page'), declareAll(page)]);
  await tab.close();
  await page.waitForTimeout(1000);
  await openFromMenu(page, 'Planned Visits');
  await page.waitForTimeout(1000);
  await picture(page, 'planned-visits');
  await page.getByRole('button', { name: /North Campus/ }).click();
  await page.waitForTimeout(1000);
  await picture(page, 'planned-visits-sheet');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await openFromMenu(page, 'Badging');
  await page.waitForTimeout(1000);
  await picture(page, 'badging');
  await expectAccessible(page);
  await page.getByRole('button', { name: 'Northfield Health' }).click();
  await page.waitForTimeout(1000);
  await picture(page, 'badging-details');
  await expectAccessible(page);
  await page.locator('ion-modal').getByRole('button', { name: 'Show QR Code' }).click();
  await page.waitForTimeout(1000);
  await picture(page, 'sign-out-code');
  await expectAccessible(page);
});
