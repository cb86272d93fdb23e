/*
 * Follows the add-ons a representative can buy or open: a background check, a screening, courses,
 * a credentialing service and Mobile Health. Each test walks from page to page, with look checking
 * and picturing the stops on the way, and partnerAfter catching the tab that leads to a partner.
 * Replies queued on the back end are used up in order, so a lost or empty one comes first and the
 * good one answers the retry. They must be queued before the step that sends the request.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, openAs, picture, test } from './app';
import { cannedAnswer } from './back-end';

const screenings = 'supplierDash/backgroundCheck/getBackgroundCheckDetails.json';
const courses = 'SUPPLIER_EXTRAS_CONFIG/GET_COURSES.json';

/** Waits for the text, checks the accessibility of the page in view, and takes a picture of it. */
async function look(page: Page, name: string, text: string): Promise<void> {
  // Ionic can keep earlier pages in the document, so the text may occur more than once. Only a
  // visible match counts.
  await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
  // A spinner still in view would end up in the check and the picture.
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, name);
}

/** Returns the address of the partner's page that a tap opens in a new tab. */
async function partnerAfter(page: Page, tap: () => Promise<void>): Promise<string> {
  // The routes are set on the context because those of the page don't cover a new tab's first
  // request. Without them, the test would depend on the partners' sites.
  await page.context().route(/(background|courses|health)\.example/, (route) => route.fulfill({ body: 'The partner' }));
  // Starts waiting before the tap, or a tab that opens at once could be missed.
  const [opened] = await Promise.all([page.waitForEvent('popup'), tap()]);
  // The tab may open before it has its address, so its URL is read only once it is a web address.
  await opened.waitForURL(/^https/);
  const address = opened.url();
  // The browser hardly animates a page behind another tab.
  await opened.close();
  return address;
}

test('a background check is renewed, and leads to the partner once the disclaimer is read', async ({
  page,
  context,
  backEnd,
}) => {
  await openAs(page, 'jordan', '/supplier-menu/extras-landing');
  await look(page, 'add-ons', 'Mobile Health');
  // The last "View More" belongs to the background check, the first to the credentialing service.
  await page.getByRole('button', { name: 'View More' }).last().click();
  await look(page, 'background-check', '$59.50');
  // The first try leaves the terms unaccepted, and has to end in a message instead of the next
  // page.
  await page.getByRole('button', { name: 'Renew Now' }).click();
  await expect(page.getByText('Please accept the terms to continue.')).toBeVisible();
  await page.getByRole('switch').click();
  // A double tap must lead to a single confirmation. If two were in view, the locator below would
  // match two buttons and fail.
  await page.getByRole('button', { name: 'Renew Now' }).dblclick();
  // The button's name includes the chosen state, so finding it by name also proves the choice.
  const residence = (state: string) => page.getByRole('button', { name: `Select State of Residence ${state}` });
  await expect(residence('New York')).toBeVisible();
  await look(page, 'background-check-confirmation', 'New York');
  await residence('New York').click();
  await page.getByRole('radio', { name: 'Oregon' }).click();
  await expect(residence('Oregon')).toBeVisible();
  await page.getByRole('button', { name: 'Continue' }).click();

  await page.getByRole('radio', { name: /Primary Card/ }).check();
  // Several layers have a "Continue" button, so each tap names the one it means: the bill twice,
  // then the alert, then the modal.
  await page.locator('app-billing-info').getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('switch').click();
  await page.locator('app-billing-info').getByRole('button', { name: 'Continue' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'Continue' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL(/\/cbc-acknowledgement$/);
  const [order] = backEnd.sent('/order/v1/orders');
  expect(order!.postDataJSON()).toMatchObject({ featureOid: 'FEA9602', type: 'addon', attributeOid: 'ATT9738' });

  const leave = page.getByRole('button', { name: 'Go to Backgrounds Online' });
  // Stays disabled until the end of the disclaimer has been scrolled into view, which happens
  // further down.
  await expect(leave).toBeDisabled();
  await look(page, 'background-check-disclaimer', 'Please review');
  // Going back skips the bill, which lies under this page.
  const bought = { status: 'incomplete', action: 'Complete Background Check', sorRefId: 38, sopRefId: 31 };
  // The first request after the purchase fails, and the next one tells of the purchase. Its 38 and
  // 31 return in the partner's address as LS=38 and WS=31.
  backEnd.reply('/subscriptions/addon', 'lost', { body: bought });
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(/\/cbc-addon-service$/);
  await page.getByRole('button', { name: 'Ok' }).click();
  const landing = page.locator('app-cbc-service-landing');
  // The check isn't offered for sale again from the answer before the purchase.
  await expect(landing.getByRole('button', { name: 'Reload' })).toBeVisible();
  await landing.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page).toHaveURL(/\/extras-landing$/);
  await page.getByRole('button', { name: 'View More' }).last().click();
  await page.getByRole('button', { name: 'Complete Background Check' }).click();

  // Reaching the last item is what lets the button be tapped.
  await page.getByRole('region').locator('li').last().scrollIntoViewIfNeeded();
  // A tap without a signal has to end in an alert, and leave the button usable for another try.
  await context.setOffline(true);
  await leave.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await context.setOffline(false);
  const portal = await partnerAfter(page, () => leave.dblclick());
  expect(portal).toMatch(/FlowID=100&CompanyID=153&ReferenceID=REP1001&email=jordan.*&LS=38&WS=31$/);
  // Three taps, one offline and two as a double tap, make only two requests.
  expect(backEnd.sent('/background-status/')).toHaveLength(2);
  await expect(page).toHaveURL(/\/cbc-addon-service$/);
});

test('a screening and a course lead to their partners, even after a failed request', async ({ page, backEnd }) => {
  // Queued before the app opens, because the page asks for the details as soon as it appears.
  backEnd.reply('/background-checks/details', 'lost', { body: cannedAnswer<object>(screenings) });
  await openAs(page, 'jordan', '/supplier-menu/background-checks');
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByRole('button', { name: 'Reload' }).click();
  await look(page, 'nsor', 'Incomplete');
  await page.getByRole('button', { name: 'View Accounts' }).click();
  await look(page, 'nsor-accounts', 'Mercy Lake');
  await page.getByRole('button', { name: 'Mercy Lake' }).click();
  await page.getByRole('button', { name: 'Badging Status' }).click();
  await expect(page).toHaveURL(/\/badging-status$/);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'Incomplete' }).click();
  await look(page, 'nsor-details', 'once a year');
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await look(page, 'nsor-acknowledgement', 'By clicking');
  const leave = page.getByRole('button', { name: 'Go to Backgrounds Online' });
  const portal = await partnerAfter(page, () => leave.dblclick());
  expect(portal).toMatch(/FlowID=88$/);
  // The double tap registers only once.
  expect(backEnd.sent('/background-registration')).toHaveLength(1);
  await page.getByRole('button', { name: 'Back', exact: true }).click();

  // The first answer holds no courses, so the page offers "Reload", which fetches the second.
  backEnd.reply('/courses/registrations/', { body: {} }, { body: cannedAnswer<object>(courses) });
  await page.locator('app-background-checks ion-menu-button').click();
  await page.getByRole('button', { name: 'Credentialing Add-Ons' }).click();
  await page.getByRole('button', { name: 'View Courses' }).click();
  await page.getByRole('button', { name: 'Reload' }).click();
  await look(page, 'courses', '3 days left');
  // Not awaited here, so that the wait is already running when the tap opens the tab.
  const certificate = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Download Certificate' }).first().click();
  // The certificate opens from data held in the browser, not from a web address.
  expect((await certificate).url()).toMatch(/^blob:/);
  await (await certificate).close();
  await page.getByRole('button', { name: '3 days left' }).click();
  const course = await partnerAfter(page, () => page.getByRole('button', { name: 'Confirm' }).click());
  // The space in the course's name has to arrive encoded, as %20.
  expect(course).toContain('?course=HIPAA%20Training');

  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'View More' }).first().click();
  await look(page, 'credentialing-service', '$599.00');
  await expect(page.getByRole('button', { name: 'Purchase Now' })).toBeDisabled();
  await page.getByRole('button', { name: 'Back' }).click();
  // A second alert from the double tap would still be there at the end, where none may be left.
  await page.getByRole('button', { name: 'Access Mobile Health' }).dblclick();
  const health = await partnerAfter(page, () => page.getByRole('button', { name: 'Continue' }).click());
  expect(health).toContain('/login?authcode=');
  await expect(page.locator('ion-alert')).toHaveCount(0);
});
