/*
 * Checks how a facility's staff plan, move, view and delete appointments, remove a representative
 * from one, and handle requests. The tests fill in the forms as Sam, then decode what the app sent
 * with sentIn and compare the fields that matter. Some first answers are lost on purpose, to show
 * that a retry works. Expected dates come from the machine's own date, which the page's clock
 * shares because openAs sets it to that day.
 */
import { Page, Request } from '@playwright/test';
import { addDays } from 'date-fns/addDays';
import { isoDay } from '../src/app/core/time/date-formats';
import { expect, expectAccessible, openAs, picture, test } from './app';
import { cannedAnswer } from './back-end';

/** Returns the data of a change that was sent to the legacy servers. */
function sentIn(request: Request | undefined): Record<string, unknown> {
  // The body is a form field with encoded JSON. For example,
  // corvinRequest=%7B%22CorvinRequest%22%3A%7B...%7D%7D gives the inner object. Fails if there was
  // no request, so callers can pass an element that may be missing.
  const text = decodeURIComponent(request!.postData()!).replace('corvinRequest=', '');
  return (JSON.parse(text) as { CorvinRequest: Record<string, unknown> }).CorvinRequest;
}

async function look(page: Page, name: string): Promise<void> {
  // Waits for overlays to close, as they would cover the page in the check and the picture.
  await expect(page.locator('ion-alert, ion-loading, ion-action-sheet')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, name);
}

test('staff plan a series with a representative, and move one of its appointments', async ({ page, backEnd }) => {
  // The first answer to each of these requests is lost.
  const report = cannedAnswer<object>('providerDash/getAppointmentReport.json');
  // Lost when the list first opens. Its alert shows up again after the save, and "Reload" then
  // gets the report.
  backEnd.reply('getAppointmentReport', 'lost', { body: report });
  backEnd.reply('saveAppointment', 'lost', { body: { CorvinResponse: { Status: 'Ok' } } });
  await openAs(page, 'sam');
  await page.locator('app-badging-history ion-menu-button').click();
  await page.getByRole('button', { name: 'Appointments' }).click();
  await page.getByRole('button', { name: 'Create Appointment' }).click();

  await page.getByRole('button', { name: 'Select Location' }).click();
  await page.getByRole('radio', { name: 'North Campus' }).click();
  await page.getByRole('button', { name: 'Select Department' }).click();
  await page.getByRole('radio', { name: 'Cardiology' }).click();
  await page.getByRole('radio', { name: 'Recurring' }).check();
  await page.getByLabel('Repeats').selectOption('Weekly');
  // Choosing "Weekly" isn't enough; the interval has to be chosen too.
  await expect(page.getByRole('button', { name: 'Done' })).toBeDisabled();
  // Arrives in the request as the bare number, intervalStr '2'.
  await page.getByLabel('Every').selectOption('2 Weeks');
  await look(page, 'recurrence');
  await page.getByRole('button', { name: 'Done' }).click();
  // No end is chosen. The request below expects one 15 minutes later, 09:30.
  await page.getByLabel('Start Time').selectOption('09:15 am');
  await page.getByLabel('Subject').fill('Implant support');
  await page.getByLabel('Description').fill('Bring the trays by 8:30.');
  await page.getByRole('button', { name: 'Invite Reps' }).click();
  await page.getByRole('checkbox', { name: 'Priya Nair' }).click();
  // The second tap takes him off again.
  await page.getByRole('checkbox', { name: 'Tomas Berg' }).dblclick();
  await look(page, 'guests');
  // The form behind the modal has a "Save" button as well.
  await page.locator('ion-modal').getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // The box starts out checked, so this tap turns the email off and the request says sendEmail
  // 'false'.
  await page.getByRole('checkbox', { name: 'Send email of appointment to invitees' }).click();
  await look(page, 'new-appointment');

  const save = page.getByRole('button', { name: 'Save' });
  const ok = page.getByRole('button', { name: 'Ok' });
  // The first save is lost. After the alert, the form must still hold all entries, since the
  // second save sends them without any being filled in again.
  await save.click();
  await ok.click();
  await save.click();
  await expect(page.getByText('Appointment Added Successfully')).toBeVisible();
  const today = new Date();
  const weekday = today.toLocaleDateString('en-US', { weekday: 'long' });
  // Takes the latest request, the one from the second save. Only the listed fields are compared.
  // No last day was chosen, so the series is expected to end on the day it starts, and byDay is
  // that day's name, such as Tuesday.
  expect(sentIn(backEnd.sent('saveAppointment').at(-1))).toMatchObject({
    AppointmentVO: {
      startTimeStr: `${isoDay(today)} 09:15:00`,
      endTimeStr: `${isoDay(today)} 09:30:00`,
      recurring: 'true',
      subject: 'Implant support',
      locationOid: 'LOC5001',
      departmentOid: 'DEP9001',
      timeZone: 'TZ004',
      syncCalendar: 'true',
      sendEmail: 'false',
    },
    RecurrencePropertiesVO: {
      freqStr: 'WEEKLY',
      intervalStr: '2',
      untilStr: `${isoDay(today)} 00:00:00`,
      byDay: weekday,
    },
    aptRepOids: 'VR8003',
    aptBuyerOids: 'BUY3001',
  });

  await ok.click();
  // Closes the alert about the list, which didn't load.
  await ok.click();
  // Gets the second of the queued reports, the one that isn't lost.
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.getByRole('button', { name: 'Jordan Reyes' }).first()).toBeVisible();
  await look(page, 'appointments');
  await page.getByRole('button', { name: 'Cardiology' }).first().click();
  await page.getByRole('button', { name: 'Edit Appointment' }).click();
  await page.getByRole('button', { name: 'Only this Appointment' }).click();
  const subject = page.getByLabel('Subject');
  // Enter only has to leave the field, which puts away a phone's keyboard. It must not send the
  // form.
  await subject.press('Enter');
  await expect(subject).not.toBeFocused();
  // Moves only the start. The appointment ran from 13:00 to 14:30, so its 90 minutes are kept and
  // the end becomes 17:00.
  await page.getByLabel('Start Time').selectOption('03:30 pm');
  await look(page, 'one-appointment');
  await save.click();
  await expect(page.getByText('Appointment Added Successfully')).toBeVisible();
  const later = isoDay(addDays(new Date(), 3));
  // The request names the one instance by oid and actionType, and its instanceDate carries the new
  // start, not the old one.
  expect(sentIn(backEnd.sent('saveAppointment').at(-1))).toMatchObject({
    AppointmentVO: {
      startTimeStr: `${later} 15:30:00`,
      endTimeStr: `${later} 17:00:00`,
      actionType: 'thisInstance',
      oid: 'APT9200',
      subject: 'Catheter training',
    },
    aptRepOids: 'VR8001',
    instanceDate: `${later} 15:30:00`,
  });
});

test('staff remove a representative from an appointment', async ({ page, backEnd }) => {
  await openAs(page, 'sam', '/provider-menu/appointments/1');
  await page.getByRole('button', { name: 'View All Reps' }).first().click();
  await expect(page.getByText('BLOCKED')).toBeVisible();
  await look(page, 'invited-reps');
  // Taps the button of one representative and answers the question that follows, by default for
  // the whole rest of the series.
  const remove = async (answer = 'All Future Appointments') => {
    await page.getByRole('button', { name: 'Remove Tomas Berg' }).click();
    await page.getByRole('button', { name: answer }).click();
  };
  // Cancelled before the lost reply is queued, so that reply is left for the real removal.
  await remove('Cancel');
  backEnd.reply('saveAppointment', 'lost', { body: { CorvinResponse: { Status: 'Ok' } } });
  await remove();
  await page.getByRole('button', { name: 'Ok' }).click();
  // Escape closes whatever is on top, so the alert has to be gone before it can close the list of
  // representatives.
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // They may have been removed all the same.
  await expect.poll(() => backEnd.sent('getAppointmentReport').length).toBe(2);

  await page.getByRole('button', { name: 'View All Reps' }).first().click();
  await remove();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // Priya Nair is sent as VR8003 when she is invited to the new series, so the request lists who
  // stays, not Tomas Berg, who goes.
  expect(sentIn(backEnd.sent('saveAppointment')[0])).toMatchObject({
    AppointmentVO: { actionType: 'future', oid: 'APT9100' },
    aptRepOids: 'VR8003',
  });
});

test('staff look at an appointment, cancel its deletion, and then delete it after all', async ({ page, backEnd }) => {
  await openAs(page, 'sam', '/provider-menu/appointments/1');
  // The first Cardiology appointment is part of a series, so deleting it asks about one or all.
  // The Radiology one at 10:00 stands alone.
  const appointment = page.getByRole('button', { name: 'Cardiology' }).first();
  await appointment.click();
  await page.getByRole('button', { name: 'View Appointment' }).click();
  await expect(page.getByText('Catheter training')).toBeVisible();
  await look(page, 'viewed-appointment');
  // The phone's back key also returns to the same list.
  await page.keyboard.press('Escape');
  // Limited to the list's page, as other pages in the document may have a button of this name.
  await page.locator('app-appointments').getByRole('button', { name: 'Filter' }).click();
  await expect(page.getByRole('heading', { name: 'Filter Appointments' })).toBeFocused();
  await page.keyboard.press('Escape');

  const single = page.getByRole('button', { name: /^Radiology.*10:00/ });
  // Cancels once for each kind of appointment, then deletes one instance. The order matters,
  // because the checks below expect just the last round to have sent anything.
  for (const [one, answer] of [
    [single, 'Cancel'],
    [appointment, 'Cancel'],
    [appointment, 'Only this Appointment'],
  ] as const) {
    await one.click();
    await page.getByRole('button', { name: 'Delete Appointment' }).click();
    // Limited to the dialog on top, where the answer is given.
    await page.getByRole('alertdialog').getByRole('button', { name: answer }).click();
  }
  // Only the deletion loads the list again, a moment later.
  expect(backEnd.sent('getAppointmentReport')).toHaveLength(1);
  // The first request came from opening the page, the second follows the deletion.
  await expect.poll(() => backEnd.sent('getAppointmentReport').length).toBe(2);
  const later = isoDay(addDays(new Date(), 3));
  // The list must hold exactly one request, which proves that the two cancelled rounds sent none.
  // Here the flag is 'TRUE' in capitals, unlike the 'true' in a saved appointment.
  expect(backEnd.sent('deleteAppointment').map(sentIn)).toEqual([
    expect.objectContaining({
      appointmentOid: 'APT9200',
      isRecurring: 'TRUE',
      instanceAppointmentStartTime: `${later} 13:00:00`,
      instanceAppointmentEndTime: `${later} 14:30:00`,
      actionType: 'thisInstance',
    }),
  ]);
});

test('staff filter, decline and edit appointment requests', async ({ page, backEnd }) => {
  await openAs(page, 'sam', '/provider-menu/manage-appointments/1');
  const actions = page.getByRole('button', { name: 'Actions' });
  await actions.click();
  await page.getByRole('button', { name: 'Filter requests' }).click();
  const status = page.getByLabel('Status');
  // A tap on the name opens the list, too.
  await status.click({ trial: true, position: { x: 10, y: 18 }, timeout: 15_000 });
  await status.selectOption('Pending');
  await look(page, 'filter-requests');
  // On a phone held sideways, the calendar's buttons have to be scrolled to.
  const upright = page.viewportSize()!;
  // At a height of 320, "Cancel" can only be tapped if the calendar scrolls.
  await page.setViewportSize({ width: 667, height: 320 });
  await page.getByRole('button', { name: 'Start Date / Time' }).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // Restores the size, so that the later pictures show an upright phone.
  await page.setViewportSize(upright);
  await page.locator('app-search-appointment-requests').getByRole('button', { name: 'Search' }).click();
  // After the search, the focus returns to the button that led to the filter, and its menu is
  // closed.
  await expect(actions).toBeFocused();
  await expect(actions).toHaveAttribute('aria-expanded', 'false');
  const boxes = page.getByRole('checkbox', { name: 'Select appointment' });
  await boxes.nth(1).check();
  // The first selection brings up a hint, which has to be dismissed before the actions open.
  await page.getByRole('button', { name: "Don't show again" }).click();
  await expect(actions).toHaveAttribute('aria-expanded', 'true');
  await boxes.nth(2).check();
  // Selects and drops the first request, so that only the second and third are left: RQO9602 and
  // RQO9603.
  await boxes.nth(0).check();
  await boxes.nth(0).uncheck();
  await look(page, 'requests');
  await page.getByRole('button', { name: 'Decline' }).click();
  await page.getByLabel('Reason').fill('No room that week.');
  await page.getByRole('button', { name: 'Ok' }).click();
  // Declining clears the selection. Otherwise the edit below would start with old marks.
  await expect(boxes.nth(1)).not.toBeChecked();
  expect(sentIn(backEnd.sent('manageAppointmentRequests')[0])).toMatchObject({
    apptReqOids: 'RQO9602,RQO9603',
    apptStatus: 'DCLN',
    message: 'No room that week.',
    managedBy: 'BUY3001',
  });

  // Selects a single request this time, so that the edit sends RQO9602 alone and opens the form
  // with its subject.
  await boxes.nth(1).check();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  await expect(page.getByLabel('Subject')).toHaveValue('Stapler trial');
  expect(sentIn(backEnd.sent('manageAppointmentRequests')[1])).toMatchObject({
    apptReqOids: 'RQO9602',
    apptStatus: 'EDIT',
  });
});
