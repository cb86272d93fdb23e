/*
 * Plays through planning a visit the way a representative does it: choose an account, fill in the
 * form, submit it, and read the PIN or the notice that follows. The tests share `openForm` and
 * `fillIn`, which have to run in that order after a sign-in. Time is simulated on the page's
 * clock, so waiting for a loader or a time limit takes no real time. The last test works on the
 * bench build, because it needs to read the stored visits directly.
 */
import { Page } from '@playwright/test';
import { addDays, addMinutes, addMonths, format, setDate } from 'date-fns';
import { isoDay } from '../src/app/core/time/date-formats';
import { declareAll, expect, expectAccessible, morning, openAs, picture, signIn, skipIntro, test } from './app';
import type { Bench } from './bench/main';

declare const bench: Bench;

// The permission is granted beforehand, so no browser prompt for the position can get in the way
// of a test.
test.use({ permissions: ['geolocation'], geolocation: { latitude: 40.7, longitude: -74 } });

/** The calendar opens on the day of the visit, which is tomorrow. */
const nextMonth = setDate(addMonths(addDays(new Date(), 1), 1), 15);

/** Returns the time in Chicago, a day and so many minutes after `morning`. */
const timeInChicago = (minutes: number) =>
  addMinutes(morning, 24 * 60 + minutes).toLocaleTimeString('en-GB', {
    timeZone: 'America/Chicago',
    timeStyle: 'short',
  });

/** Starts planning a visit to Northfield Health from the accounts. */
async function openForm(page: Page): Promise<void> {
  // The pattern is tied to the start of the button's name only, so whatever else the account's
  // button says after these words doesn't matter.
  await page.getByRole('button', { name: /^Northfield Health Renewal/ }).click();
  await page.getByRole('button', { name: 'Plan a Visit' }).click();
}

/**
 * Leaves the date and time as the form proposes them.
 */
async function fillIn(page: Page, location: string, department: string): Promise<void> {
  await page.getByRole('button', { name: '* Select Location' }).click();
  await page.getByRole('radio', { name: location }).click();
  await page.getByRole('button', { name: '* Select Department' }).click();
  await page.getByRole('radio', { name: department }).click();
  await page.getByLabel('Who are you visiting?').fill("Dr. O'Neil");
  await page.getByRole('textbox', { name: '* Purpose of Visit' }).fill('Product training');
}

test('a representative signs in, plans a visit and gets the PIN for it', async ({ page, backEnd }) => {
  // The clock has to be installed before the page loads, so that the app's first dates and timers
  // already come from it.
  await page.clock.install({ time: morning });
  await skipIntro(page);
  await page.goto('/');
  await signIn(page, 'jordan');
  await openForm(page);
  await expect(page.getByRole('button', { name: 'Submit' })).toBeDisabled();
  await fillIn(page, 'Surgery Center', 'Cardiology');
  await expect(page.getByText('Eastern')).toBeVisible();
  // An overlay that is still open would be part of the accessibility check and the picture.
  await expect(page.locator('ion-loading, ion-modal')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'plan-a-visit');
  // The double click stands for an impatient user. Only one validation request may result, which
  // the end of this block checks.
  await page.getByRole('button', { name: 'Submit' }).dblclick();
  await declareAll(page);
  await expect(page.locator('ion-modal')).toContainText('482913');
  expect(backEnd.sent('reps/validate')).toHaveLength(1);

  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  // The PIN can be opened again from the accounts after its modal has been closed.
  await page.getByRole('button', { name: 'View Pin' }).click();
  await expect(page.locator('ion-modal')).toContainText('Surgery Center');
});

test('the loader stays until all choices of the form have loaded', async ({ page, backEnd }) => {
  // Keeps the departments unanswered until `answer()` is called.
  const answer = backEnd.hold('/departments');
  await openAs(page, 'jordan');
  await openForm(page);
  // Waits until the request for the locations has gone out. The second that passes after it would
  // give a loader that waits for just that request the time to disappear.
  await expect.poll(() => backEnd.sent('getCustomerLocationIds').length).toBe(1);
  await page.clock.runFor(1000);
  await expect(page.locator('ion-loading')).toBeVisible();
  answer();
  await expect(page.locator('ion-loading')).toHaveCount(0);
});

test('a visit to a new department also registers the representative for it', async ({ page, backEnd }) => {
  // Picking a location looks for an appointment there. The user doesn't learn if that fails.
  backEnd.reply('findRepByEmail', { status: 400 });
  await openAs(page, 'jordan');
  await openForm(page);
  await fillIn(page, 'North Campus', 'Radiology');
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByText('Checking your compliance status with the new department.')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'registration-progress');
  // One jump fires a due timer at most once. A timer that starts during the first jump therefore
  // needs the second one to run out.
  await page.clock.fastForward(3000);
  await page.clock.fastForward(250);
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  await expect(page.getByRole('button', { name: 'Get Badge' })).toBeVisible();
  expect(backEnd.sent('/callback/')).toHaveLength(2);
});

test('a visit can be submitted again if the first request gets no answer', async ({ page, backEnd }) => {
  await openAs(page, 'jordan');
  await openForm(page);
  await fillIn(page, 'Surgery Center', 'Cardiology');
  // The handler neither answers nor passes the request on, so the first submission hangs. Because
  // of `times: 1` the second one reaches the back end.
  await page.route('**/reps/validate', () => undefined, { times: 1 });
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.locator('ion-loading')).toBeVisible();
  // Jumps past the time that the app waits for an answer, after which a notice with an "Ok" button
  // appears.
  await page.clock.fastForward(31_000);
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('1 of 3')).toBeVisible();
  // Two submissions, but one recorded request: the first was caught on the way and never reached
  // the back end.
  expect(backEnd.sent('reps/validate')).toHaveLength(1);
});

test.describe('a stored visit', () => {
  test.use({ build: '.cache/bench' });

  test('is changed in the time zone of its facility', async ({ page }) => {
    await openAs(page, 'jordan');
    await page.evaluate(() => bench.planVisits());
    // Reads the table anew at each call, so it returns the visit as it is before the change and
    // after it.
    const stored = () =>
      page.evaluate(async () =>
        (await bench.sql.getTableData('user_plan_visit')).find((v) => v.locationOid === 'LOC5003')!,
      );
    const before = await stored();
    // Opens the form as the view of a planned visit would, with the stored row both spread into
    // the account and kept whole as `dbObject`.
    await page.evaluate(
      (dbObject) =>
        bench.arrivals.open('/create-visit', {
          selectedAccount: { ...dbObject, customerCompanyName: dbObject.customerName, dbObject },
          pageFrom: 'viewPlannedVisit',
        }),
      before,
    );
    await expect(page.getByText('Visit Details')).toBeVisible();
    await expect(page.getByText('Central')).toBeVisible();
    await page.getByRole('button', { name: 'When?' }).click();
    await expect(page.getByRole('dialog', { name: 'Date' })).toBeVisible();
    await page.getByRole('button', { name: 'Next month' }).click();
    // If today is 31 January, the visit is on 1 February, the calendar opens in February, and the
    // button to press is "March 15".
    await page.getByRole('button', { name: format(nextMonth, 'MMMM d') }).click();
    await picture(page, 'date-picker');
    await page.getByRole('button', { name: 'Apply' }).click();
    await page.getByRole('button', { name: 'Submit' }).click();
    // Accepts the reminder, and closes a notice.
    await page.getByRole('button', { name: 'Yes' }).click();
    await page.getByRole('button', { name: 'Ok' }).click();
    await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
    const after = await stored();
    expect(after.dateOfVisit).toBe(isoDay(nextMonth));
    // The form adds five minutes, which is about how long it takes to fill it in.
    expect([before.timeOfVisit, after.timeOfVisit]).toEqual([timeInChicago(0), timeInChicago(5)]);
    // The row found for the location has another id, so the change is stored as a new row instead
    // of being written into the old one.
    expect(after._id).not.toBe(before._id);
  });
});
