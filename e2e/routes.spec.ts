/*
 * Checks how the app behaves as a whole instead of one purchase or registration: which page an
 * address opens, whether the layout keeps clear of a phone's camera, and how taps during an
 * animation are handled. The last two tests depend on timing, so they control the speed of
 * animations, one while it runs and the other through an option of its group.
 */
import { expect, expectAccessible, openAs, pageSettled, test } from './app';
import { hurryAnimations } from './browser';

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
  ]) {
    // Opens each page directly, without a way through the app. The address has to stay the same,
    // so a redirect fails, and the header shows that the page isn't blank.
    await page.goto(path);
    await expect(page).toHaveURL(path);
    await expect(page.locator('ion-header')).toBeVisible();
  }
});

test('the camera of a phone on its side covers no text and no button', async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await openAs(page, 'jordan');
  // Pretends that the camera takes 47 pixels on either side. `!important` lets the values win over
  // those that Ionic takes from the device.
  const edges = ['left', 'right'].map((side) => `--ion-safe-area-${side}: 47px !important;`).join(' ');
  await page.addStyleTag({ content: `:root { ${edges} }` });
  const [text, button] = [page.getByText('Harbor Valley Clinics'), page.locator('ion-fab')];
  expect((await text.boundingBox())!.x).toBeGreaterThan(47);
  const { x, width } = (await button.boundingBox())!;
  // The right edge of the button has to stay left of 844 - 47 = 797.
  expect(x + width).toBeLessThan(844 - 47);
});

test('the second tap of a double tap does not close the message that the first one has opened', async ({ page }) => {
  await openAs(page, 'sam', '/provider-menu/create-appointment/1');
  await page.getByLabel('Subject').fill('Trial');
  await page.getByLabel('Description').fill('Two boxes');
  // The page's own animation has to end before animations are slowed down, or it would hold up the
  // tap on Save.
  await pageSettled(page);
  const ok = page.getByRole('button', { name: 'Ok' });
  // Ten times slower than a phone, so that both taps are in time on a busy machine, too.
  await hurryAnimations(page, 0.1);
  await page.getByRole('button', { name: 'Save' }).click();
  // `force` taps the place without waiting until the button can be tapped.
  await ok.click({ force: true });
  await hurryAnimations(page, 10);
  // An ordinary click waits for the button to stand still. If the forced tap had closed the
  // message, there would be no button left and this click would time out.
  await ok.click();
  await expect(page.getByText('Please add at least one Rep')).toHaveCount(0);
});

test.describe("at a phone's speed", () => {
  // Applies to this group alone, where the menu has to open slowly enough to be tapped on its way.
  test.use({ speed: 1 });

  test('the menu closes even if a page is chosen while it is still opening', async ({ page }) => {
    await page.goto('/supplier-menu/accounts');
    await page.locator('ion-menu-button').click();
    const settings = page.locator('ion-menu').getByText('Settings');
    await expect(settings).toBeVisible();
    // `click()` would wait until the menu has stopped moving.
    await settings.dispatchEvent('click');
    await expect(page).toHaveURL(/\/supplier-menu\/settings$/);
    // The new address alone isn't enough, as the menu could stay open over the page it has led to.
    await expect(settings).toBeHidden();
  });
});
