import { isoDay } from '../src/app/core/time/date-formats';
import { expect, openBench, picture, test } from './app';
import type { Bench } from './bench/main';

declare const bench: Bench;

const onTheRoad = { latitude: 40.7, longitude: -74 };
const northCampus = { latitude: 40.7128, longitude: -74.006 };

test.use({ build: '.cache/bench', permissions: ['geolocation'], geolocation: onTheRoad });

test('the phone notices that the representative arrives, and remembers it', async ({ page, context }) => {
  await openBench(page);
  const planned = { ...northCampus, dateOfVisit: isoDay(new Date()) };
  await page.evaluate(async ({ latitude: lat, longitude: long, dateOfVisit }) => {
    const { oid: userOid } = await bench.profiles.setUserProfileStorage({ userId: 'jordan', oid: 'REP1001' });
    await bench.storage.setItem('appInitCompleted', true);
    const visit = {
      userOid,
      dateOfVisit,
      customerOid: 'CUS4001',
      locationOid: 'LOC1',
      locationName: "North''s Campus",
    };
    const userPlanVisitOid = await bench.sql.insert('user_plan_visit', { ...visit, pinExpired: '' });
    const fence = { lat, long, radius: 200, geoLocationStatus: 0, isGeofenceDone: 0 } as const;
    await bench.sql.insert('geo_location', { ...visit, ...fence, userPlanVisitOid });
    await bench.fences.startLocationTracking();
  }, planned);
  await expect.poll(() => page.evaluate(() => bench.fences.userCurrentLocation)).toEqual(onTheRoad);

  await context.setGeolocation(northCampus);
  const banner = page.getByRole('button', { name: "You are approaching North's Campus. Would you like to sign in?" });
  await expect(banner).toBeVisible({ timeout: 10_000 });
  await picture(page, 'notification');
  await banner.click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);

  await openBench(page);
  const fences = await page.evaluate(() => bench.sql.getTableData('geo_location'));
  expect(fences).toEqual([expect.objectContaining({ isGeofenceDone: 1, isTriggered: 1 })]);
});

test('a stored badge opens without a signal', async ({ page, context }) => {
  await openBench(page);
  await page.evaluate(() =>
    bench.documents.writeCDataDocument(btoa('%PDF-1.4'), 'application/pdf', 'B 1', '2024-03-05'),
  );
  await context.setOffline(true);
  const [tab] = await Promise.all([
    context.waitForEvent('page'),
    page.evaluate(async () => {
      const path = await bench.documents.badgePath({ badgeDir: '2024-03-05', badgeNumber: 'B 1' });
      await bench.documents.openFile(path, 'application/pdf');
    }),
  ]);
  await expect.poll(() => tab.url()).toMatch(/^blob:/);
});
