import { expect, expectAccessible, test } from './app';

test('the app opens on the sign-in page', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL(/\/login$/);
  await expectAccessible(page);
});

test('pages open by their address', async ({ page }) => {
  for (const path of [
    '/supplier-menu/accounts',
    '/provider-menu/appointments/menu',
    '/unpaid-supplier-menu/registration',
    '/non-traditional-Questionnaires',
  ]) {
    await page.goto(path);
    await expect(page).toHaveURL(path);
    await expect(page.locator('ion-header')).toBeVisible();
  }
});

test.describe("at a phone's pace", () => {
  test.use({ speed: 1 });

  test('a page chosen while the menu still slides in does not stay under it', async ({ page }) => {
    await page.goto('/supplier-menu/accounts');
    await page.locator('ion-menu-button').click();
    const settings = page.locator('ion-menu').getByText('Settings');
    // A click would wait until the menu stands still.
    await settings.dispatchEvent('click');
    await expect(page).toHaveURL(/\/supplier-menu\/settings$/);
    await expect(settings).toBeHidden();
  });
});
