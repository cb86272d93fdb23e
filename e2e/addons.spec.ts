import { BrowserContext, Page } from '@playwright/test';
import { expect, expectAccessible, picture, signIn, skipIntro, test } from './app';

test.beforeEach(async ({ page }) => {
  await skipIntro(page);
  await page.goto('/');
  await signIn(page, 'jordan');
  await expect(page.getByRole('heading', { name: 'Good Standing' })).toBeVisible();
});

/** From the menu of the page in view. */
async function open(page: Page, title: string): Promise<void> {
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await page.locator('.ion-page:not(.ion-page-hidden) > app-toolbar ion-menu-button').click();
  await page.getByRole('button', { name: title, exact: true }).click();
}

/** Leaves a picture of the page in view as soon as it says this. Anybody has to be able to use it. */
async function look(page: Page, name: string, text: string): Promise<void> {
  await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, name);
}

/** The address of the next page that opens beside the app at that host. */
async function leadsTo(context: BrowserContext, host: string): Promise<string> {
  await context.route(`https://${host}/**`, (route) => route.fulfill({ body: 'The partner' }));
  return (await context.waitForEvent('request', (request) => request.url().includes(host))).url();
}

test('a background check is renewed, and leads to the partner once the disclaimer is read', async ({
  page,
  context,
  backEnd,
}) => {
  await open(page, 'Credentialing Add-Ons');
  await look(page, 'add-ons', 'Mobile Health');
  await page.getByRole('button', { name: 'View More' }).last().click();
  await look(page, 'background-check', '$79.50');
  await page.getByRole('button', { name: 'Renew Now' }).click();
  await expect(page.getByText('Please accept the terms to continue.')).toBeVisible();
  await page.getByRole('switch').click();
  await page.getByRole('button', { name: 'Renew Now' }).dblclick();
  const residence = (state: string) => page.getByRole('button', { name: `Select State of Residence ${state}` });
  await expect(residence('New York')).toBeVisible();
  await look(page, 'background-check-confirmation', 'New York');
  await residence('New York').click();
  await page.getByRole('radio', { name: 'Oregon' }).click();
  await expect(residence('Oregon')).toBeVisible();
  await page.getByRole('button', { name: 'Continue' }).click();

  await page.getByRole('radio', { name: /Primary Card/ }).check();
  await page.locator('app-billing-info').getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('switch').click();
  await page.locator('app-billing-info').getByRole('button', { name: 'Continue' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'Continue' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL(/\/cbc-acknowledgement$/);
  const [order] = backEnd.sent('/order/v1/orders');
  expect(order!.postDataJSON()).toMatchObject({ featureOid: 'FEA9602', type: 'addon', attributeOid: 'ATT9738' });

  const leave = page.getByRole('button', { name: 'Go to Backgrounds Online' });
  await expect(leave).toBeDisabled();
  await look(page, 'background-check-disclaimer', 'Please review');
  await page.getByRole('region').locator('li').last().scrollIntoViewIfNeeded();
  await context.setOffline(true);
  await leave.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await context.setOffline(false);
  const address = leadsTo(context, 'portal.background.example');
  await leave.dblclick();
  expect(await address).toMatch(/FlowID=100&CompanyID=153&ReferenceID=REP1001&email=jordan.*&LS=38&WS=31$/);
  expect(backEnd.sent('/background-status/')).toHaveLength(2);
  await expect(page).toHaveURL(/\/cbc-addon-service$/);
});

test('the other add-ons', async ({ page, context, backEnd }) => {
  await open(page, 'NSOR Monitoring Service');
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
  const address = leadsTo(context, 'portal.background.example');
  await page.getByRole('button', { name: 'Go to Backgrounds Online' }).dblclick();
  expect(await address).toMatch(/FlowID=88$/);
  expect(backEnd.sent('/background-registration')).toHaveLength(1);
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await open(page, 'Credentialing Add-Ons');
  await page.getByRole('button', { name: 'View Courses' }).click();
  await look(page, 'courses', '3 days left');
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'View More' }).first().click();
  await look(page, 'credentialing-service', '$599.00');
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'Access Mobile Health' }).click();
  await look(page, 'mobile-health', 'at your own risk');
});
