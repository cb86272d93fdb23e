import { expect, expectAccessible, openAs, picture, test } from './app';
import { cannedAnswer } from './back-end';

test('a cheaper plan gives its money back once, and registers once', async ({ page, backEnd }) => {
  const answer = backEnd.hold('/transactions/recent/');
  await openAs(page, 'jordan');
  const register = async () => {
    await page.getByRole('button', { name: /^Harbor Valley/ }).click();
    await page.getByRole('button', { name: 'Complete Registration', exact: true }).click();
  };
  // There is nothing to see yet when the price doesn't come.
  const status = cannedAnswer<object>('SUPPLIER_APP_TIER_MANAGEMENT_CONFIG/GET_REGISTRATION_STATUS.json');
  backEnd.reply('/registrationstatus', { body: { ...status, landingPage: 'CALCULATE PRICE' } }, { body: status });
  await page.route(/\/v1\/orders$/, (route) => route.abort(), { times: 1 });
  await register();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);

  await register();
  const plan = page.getByRole('group', { name: 'Access Unlimited' });
  await expect(plan).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'tier-plans');

  await plan.getByRole('button').dblclick();
  await expect(page.getByText('$120.00')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).dblclick();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  // The payment that it is for is known last.
  expect(backEnd.sent('/refund')).toHaveLength(0);
  answer();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  expect(backEnd.sent('/order/v1/orders')).toHaveLength(1);
  expect(backEnd.sent('/TRX9001/refund')).toHaveLength(1);
  const registrations = backEnd.sent('/profile/v1/idns').map((request) => request.postDataJSON() as unknown);
  expect(registrations).toEqual([{ vendorOid: 'VEN2001', userOid: 'REP1001', customerOids: ['CUS4003'] }]);
});

test('who has not paid chooses a plan, then a package, and reads its terms', async ({ page, backEnd }) => {
  await openAs(page, 'casey');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Select My Access Tier' }).click();
  await page.route(/\/packages\/eligible$/, (route) => route.abort(), { times: 1 });
  await page.getByRole('group', { name: 'Access 99' }).getByRole('button').click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await picture(page, 'no-service-packages');
  await page.getByRole('button', { name: 'Reload' }).click();

  const platinum = page.getByRole('group', { name: 'Platinum' });
  await expect(platinum).toContainText('Special Deal!');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'service-packages');
  await platinum.getByRole('button', { name: 'Purchase Platinum' }).click();
  const agree = page.getByRole('button', { name: 'Agree and Continue' });
  await expect(agree).toBeDisabled();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'service-package-terms');
  await page.getByText('Find out more').scrollIntoViewIfNeeded();
  await agree.click();
  await expect(page).toHaveURL(/\/pricing-model\/billing-info$/);
  const [change] = backEnd.sent('/order/v1/orders/ORD8003');
  expect(change!.postDataJSON()).toMatchObject({ tierPlanId: 'TIER3', packageOids: ['PKG6002'] });

  // While one page gives way to another, both have the button.
  for (const [from, title] of [
    ['app-pending', 'Package Selection'],
    ['app-service-packages', 'Annual Access Tiers'],
    ['app-tier-plans', 'Registration'],
  ] as const) {
    await page.locator(from).getByRole('button', { name: 'Back' }).click();
    await expect(page.locator('ion-title').filter({ hasText: title, visible: true })).toBeVisible();
  }
});
