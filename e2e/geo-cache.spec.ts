/*
 * Stores two geofences of the same radius in the bench build's database, one around the browser's
 * pretended position and one north of it, and checks that the page tells inside from outside. The
 * rows go in before tracking starts and before the page opens. Widening the second fence in the
 * page's own form must then turn its answer around.
 */
import { isoDay } from '../src/app/core/time/date-formats';
import { expect, expectAccessible, openBench, picture, test } from './app';
import type { Bench } from './bench/main';

declare const bench: Bench;

const northCampus = { latitude: 40.7128, longitude: -74.006 };

test.use({ build: '.cache/bench', permissions: ['geolocation'], geolocation: northCampus });

test('a tester sees which geofences they are in, and can enlarge one', async ({ page }) => {
  await openBench(page);
  // This function runs in the browser, where isoDay can't be reached, so the day comes in as an
  // argument.
  await page.evaluate(async (dateOfVisit) => {
    const { oid: userOid } = await bench.profiles.setUserProfileStorage({ userId: 'jordan', oid: 'REP1001' });
    const customer = { userOid, customerOid: 'CUS4001', customerName: 'Northfield Health' };
    // Marked as done, or the phone would offer to sign in.
    const fence = { lat: 40.7128, long: -74.006, radius: 200, isGeofenceDone: 1 };
    await bench.sql.insert('geo_caching', { ...customer, locationOid: 'LOC1', locationName: 'North Campus', ...fence });

    const surgery = { ...customer, locationOid: 'LOC2', locationName: 'Surgery Center', dateOfVisit };
    const visit = { ...surgery, timeOfVisit: '14:30', appointmentTimeStamp: Date.now(), pinExpired: '' };
    const userPlanVisitOid = await bench.sql.insert('user_plan_visit', visit);
    // The own latitude has to follow the spread of fence, or 40.7128 would win. 0.01 degrees
    // further north is about 1,100 metres: outside a radius of 200, inside the 2000 entered below.
    await bench.sql.insert('geo_location', { ...surgery, ...fence, lat: 40.7228, userPlanVisitOid });
    await bench.fences.startLocationTracking();

    // Opens the page without restarting the app.
    history.pushState(null, '', '/geo-cache');
    // pushState changes the address without firing an event, so popstate has to be sent by hand.
    dispatchEvent(new PopStateEvent('popstate'));
  }, isoDay(new Date()));

  const recent = page.getByRole('listitem').filter({ hasText: 'North Campus' });
  const planned = page.getByRole('listitem').filter({ hasText: 'Surgery Center' });
  await expect(recent).toContainText('Geofence : Inside');
  await expect(planned).toContainText('Geofence : Outside');

  await page.getByRole('button', { name: 'Edit Surgery Center' }).click();
  await expect(page.getByLabel('Radius')).toHaveValue('200');
  await expectAccessible(page);
  await picture(page, 'geo-cache');
  await page.getByLabel('Radius').fill('2000');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(planned).toContainText('Geofence : Inside');
});
