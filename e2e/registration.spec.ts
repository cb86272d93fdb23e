/*
 * Walks representatives through registering with a health system, from choosing and paying to the
 * questionnaires and the saved risk profile. The helpers at the top answer questions, pay the bill
 * and wait for sections to slide in, and both tests chain them in the order in which the app shows
 * its pages. The mocked back end is given new answers along the way, just before the step after
 * which the app should see a changed account or profile. Requests that fail, back keys and swipes
 * come in between, and the saved profile at the end shows that no answer was lost.
 */
import { Page, Route } from '@playwright/test';
import { RepAccount } from '../src/app/session/registration/rep-account';
import { expect, expectAccessible, openAs, pageSettled, picture, profileReply, test } from './app';
import { swipeBack } from './browser';

/** Waits until nothing covers the page, checks its accessibility, and takes a picture of it. */
async function look(page: Page, name: string): Promise<void> {
  await expect(page.locator('ion-loading, ion-alert')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, name);
}

/** Waits for a section, such as "2 of 4", to slide in. Taps count only after that. */
async function expectSection(page: Page, place: string): Promise<void> {
  await expect(page.getByText(place)).toBeVisible();
  // Moves the page's clock on by a second without really waiting. It has to come after the section
  // is visible, because time that passes earlier doesn't count for the new section.
  await page.clock.fastForward(1000);
}

async function answerAll(page: Page, answer: 'Yes' | 'No'): Promise<void> {
  const answers = page.getByRole('radio', { name: answer });
  // `check()` waits for the first radio button, which `all()` below wouldn't do. The loop then
  // meets the same button again, which is harmless, as `check()` leaves a checked one alone.
  await answers.first().check();
  for (const question of await answers.all()) await question.check();
}

/** Pays the bill, which leads to the accounts or back to where the purchase began. */
async function pay(page: Page): Promise<void> {
  // The pattern is case-sensitive, so it finds a saved "Primary Card" but not "Pay using another
  // card".
  await page.getByRole('radio', { name: /Card/ }).first().check();
  const goOn = page.locator('app-billing-info').getByRole('button', { name: 'Continue' });
  await goOn.click();
  const statements = page.getByRole('switch');
  // `all()` doesn't wait, so at least one statement has to be there before the loop starts.
  await statements.first().waitFor();
  for (const statement of await statements.all()) await statement.click();
  await goOn.click();
  await page.locator('ion-alert').getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
}

test('an unpaid representative adds a health system, pays, and registers with it', async ({ page, backEnd }) => {
  // Builds the answer for the list of accounts. `changes` is spread last and so wins over the
  // defaults, while the IDs stay the same. That way the later answer shows the same account in a
  // new state, not a second one.
  const account = (changes: Partial<RepAccount>) => {
    const ids = {
      oid: 'REL6005',
      customerOid: 'CUS4005',
      vcOid: 'VC7005',
      vendorRepOid: 'VR8005',
      vcStatusCode: 'ACT',
    };
    const accountsList = [{ ...ids, customerCompanyName: 'Cedar Point Regional Hospital', ...changes }];
    return { body: { accountsList, totalNoOfRecords: 1 } };
  };
  backEnd.reply('/accounts?', account({ repRegistration: 'InComplete' }));
  await openAs(page, 'casey');
  await page.getByRole('button', { name: 'Continue' }).click();
  // At first the app can't find out whether there is a cart.
  backEnd.reply('/idncart/', 'lost', 'lost', { body: {} });
  await page.getByRole('button', { name: 'Select My Health System(s)' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  // Types key by key, as suggestions have to appear while the user is still typing.
  await page.getByLabel('Health System').pressSequentially('hospital');
  await expect(page.getByRole('button', { name: 'Pinecrest Medical Group' })).toBeVisible();
  await look(page, 'add-health-systems');
  await page.keyboard.press('Enter');
  await page.getByRole('checkbox', { name: /Cedar Point/ }).check();
  await look(page, 'found-health-systems');
  // Here the second answer about the cart is lost, so the message comes again. Reload then gets
  // the third one, an empty object, and the page can show the selection.
  await page.getByRole('button', { name: 'Selected Health Systems' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByRole('button', { name: 'Reload' }).click();
  await look(page, 'selected-health-systems');
  await page.locator('app-selected-idns').getByRole('button', { name: 'Continue' }).dblclick();
  await page.getByRole('button', { name: 'OK' }).click();

  await page.getByRole('group', { name: 'Access 99' }).getByRole('button').click();
  await page.getByRole('button', { name: 'Purchase Platinum' }).click();
  await page.getByText('Find out more').scrollIntoViewIfNeeded();
  await page.getByRole('button', { name: 'Agree and Continue' }).click();
  await pay(page);
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  // The app also reads the cart at this address, so just the requests that save it are compared.
  // One is expected, although Continue was tapped twice.
  const carts = backEnd.sent('/idncart').filter((request) => request.method() === 'POST');
  expect(carts.map((request) => request.postDataJSON() as unknown)).toMatchObject([
    { customers: [{ oid: 'CUS4005', name: 'Cedar Point Regional Hospital' }] },
  ]);
  expect(backEnd.sent('/profile/v1/idns')[0]!.postDataJSON()).toMatchObject({ customerOids: ['CUS4005'] });

  await page.getByRole('button', { name: /^Cedar Point/ }).click();
  await page.getByRole('button', { name: 'Complete Registration', exact: true }).click();
  const goOn = page.getByRole('button', { name: 'Continue' });
  await goOn.click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('Must check the question')).toHaveCount(2);
  await look(page, 'relationship-missing');
  await answerAll(page, 'No');
  // The second tap must not skip a section that the user hasn't seen.
  await goOn.dblclick();
  await expectSection(page, '2 of 4');
  // The back key returns to the section before instead of closing the whole questionnaire.
  await page.keyboard.press('Escape');
  await expectSection(page, '1 of 4');
  await goOn.click();
  await expectSection(page, '2 of 4');
  await answerAll(page, 'Yes');
  await look(page, 'relationship-questions');
  await goOn.click();
  await expectSection(page, '3 of 4');
  await page.getByRole('switch').check();
  const location = page.getByRole('checkbox', { name: 'Bayside Imaging' });
  // With the switch on, the location is checked. Unchecking it leaves the other two, which are the
  // LOC5011 and LOC5013 expected in the saved profile.
  await expect(location).toBeChecked();
  await location.uncheck();
  await look(page, 'relationship-locations');
  await goOn.click();
  await expectSection(page, '4 of 4');
  // Checks both departments and then takes the first back, so that a single one, DEP9003, may be
  // saved.
  for (const name of ['Cardiology', 'Radiology']) await page.getByRole('checkbox', { name }).check();
  await page.getByRole('checkbox', { name: 'Cardiology' }).uncheck();
  await look(page, 'relationship-departments');
  // Makes the first save fail. The second tap on the button has to work with the same answers,
  // without filling in anything again.
  await page.route(/updateVrpRrp$/, (route) => route.abort(), { times: 1 });
  const save = page.getByRole('button', { name: 'Save & Continue' });
  await save.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await save.click();

  await expect(page.getByText('1 of 3')).toBeVisible();
  await answerAll(page, 'Yes');
  await page.getByLabel('Organization').first().fill('Brightline');
  // Scrolls down so that the first entry, which is still incomplete, can be out of view. Continue
  // then has to bring its message back into view completely.
  await page.getByLabel('Organization').last().scrollIntoViewIfNeeded();
  await goOn.click();
  await expect(page.getByText('Must provide at least one')).toBeInViewport({ ratio: 1 });
  await look(page, 'agreements');
  await page.getByLabel('Person').first().fill('Kim Lind');
  await page.getByLabel('Nature of Relationship').first().fill('Siblings');
  await goOn.click();
  await expectSection(page, '2 of 3');
  await answerAll(page, 'No');
  await goOn.click();
  await expectSection(page, '3 of 3');
  await answerAll(page, 'No');
  const isComplete = { repRegistration: 'Completed', registrationCompleted: true, overAllStatusForReport: 'PASS' };
  // Has to be in place before the save, because the app loads the accounts again afterwards and
  // would otherwise still find the registration incomplete.
  backEnd.reply('/accounts?', account(isComplete));
  await save.click();
  await expect(page.getByRole('heading', { name: 'Good Standing' })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Cedar Point/ })).toBeVisible();

  // Takes the last save and decodes it, so that the expectations can quote the JSON as plain text.
  const profile = decodeURIComponent(backEnd.sent('saveRepRiskProfile').at(-1)!.postData()!);
  expect(profile).toContain('"repSelectedLocationOids":"LOC5011,LOC5013"');
  expect(profile).toContain('"repSelectedDepartmentOids":"DEP9003"');
});

test('a discounted member pays for a more expensive department, and leaving the bill keeps their answers', async ({
  page,
  backEnd,
}) => {
  await openAs(page, 'riley');
  await page.getByRole('button', { name: 'Continue' }).click();
  const submit = page.getByRole('button', { name: 'Submit' });
  await submit.click();
  await look(page, 'questionnaire');
  await answerAll(page, 'No');
  await submit.click();
  // Queued before the payment, so that the app finds a paid user when it loads the profile
  // afterwards.
  backEnd.reply('/getUserProfile', profileReply('riley', { paidUser: true }));
  await pay(page);

  // The back key must not close the page under the loader.
  const pressUnderLoader = async (route: Route) => {
    // Runs while the request is still waiting for its answer, so the loader stays open until the
    // key has been pressed. `fallback()` then hands the request on to the mocked back end, where
    // `continue()` would send it to the network.
    await page.locator('ion-loading').waitFor();
    await page.keyboard.press('Escape');
    await route.fallback();
  };
  await page.route(/getRepRiskDetails/, pressUnderLoader, { times: 1 });
  await page.getByRole('button', { name: /^Harbor Valley/ }).click();
  await page.getByRole('button', { name: 'Complete Registration', exact: true }).click();
  for (const place of ['1 of 4', '2 of 4', '3 of 4']) {
    await expectSection(page, place);
    // The third section has locations instead of questions with Yes and No, so `answerAll` would
    // wait there in vain.
    if (place !== '3 of 4') await answerAll(page, 'Yes');
    await page.getByRole('button', { name: 'Continue' }).click();
  }
  await expectSection(page, '4 of 4');
  const department = page.getByRole('checkbox', { name: 'Radiology' });
  await department.check();
  // The swipe must not close the page, because the answers so far would be lost.
  await swipeBack(page);
  const save = page.getByRole('button', { name: 'Save & Continue' });
  await save.click();
  await expect(page.getByText('$149.50')).toBeVisible();
  await picture(page, 'incremental-payment');
  const bill = page.locator('app-billing-info');
  // Leaves the bill once by swiping and once by its Back button. Each round starts with the
  // question about the charge open and ends by saving again, which opens it for the next round, or
  // for the step after the loop.
  for (const leave of [() => swipeBack(page), () => bill.getByRole('button', { name: 'Back' }).click()]) {
    await page.locator('ion-alert').getByRole('button', { name: 'Continue' }).click();
    await expect(bill).toBeVisible();
    // The closing alert and the arriving page would take the swipe.
    await expect(page.locator('ion-alert')).toHaveCount(0);
    await pageSettled(page);
    await leave();
    await expect(bill).toHaveCount(0);
    await expect(department).toBeChecked();
    await save.click();
  }
  await page.locator('ion-alert').getByRole('button', { name: 'Continue' }).click();
  // The more expensive department may be saved only once it is paid for, so nothing has been sent
  // after three tries to save.
  expect(backEnd.sent('saveRepRiskProfile')).toHaveLength(0);
  await expect(bill).toContainText('$149.50');
  await pay(page);
  await expect(page.getByText('1 of 3')).toBeVisible();
  // Leaving the bill twice must not lead to further saves, so `others` has to be empty.
  const [saved, ...others] = backEnd.sent('saveRepRiskProfile');
  expect(saved!.postData()).toContain('"repSelectedDepartmentOids":"DEP9003"');
  expect(others).toEqual([]);
});
