import { expect, expectAccessible, test } from './app';

test('the app opens on the sign-in page', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL(/\/login$/);
  await expectAccessible(page);
});

for (const path of [
  '/supplier-menu/accounts',
  '/provider-menu/appointments/menu',
  '/unpaid-supplier-menu/registration',
  '/non-traditional-Questionnaires',
]) {
  test(`${path} opens`, async ({ page }) => {
    await page.goto(path);
    await expect(page).toHaveURL(new RegExp(`${path}$`));
    await expect(page.locator('ion-header')).toBeVisible();
  });
}
