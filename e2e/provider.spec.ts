import { Page } from '@playwright/test';
import { expect, expectAccessible, picture, signIn, skipIntro, test } from './app';

/** Signs Sam in, who lands on the history. */
async function land(page: Page): Promise<void> {
  await skipIntro(page);
  await page.goto('/');
  await signIn(page, 'sam');
  await expect(page.getByRole('heading', { name: 'Priya Nair' })).toBeVisible();
}

test('staff see who came, look at the next one at the door and turn them away', async ({ page, backEnd }) => {
  await land(page);
  await expectAccessible(page);
  await picture(page, 'badging-history');
  await page.getByRole('button', { name: 'Brightline Surgical Supply' }).click();
  const details = page.locator('ion-modal');
  await expect(details.locator('img')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'badging-details');
  await details.getByRole('button', { name: 'Close' }).click();

  await page.locator('ion-menu-button').click();
  await page.getByRole('button', { name: 'Checkpoint' }).click();
  await expect(page.getByLabel('Enter PIN')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'verify-rep');
  page.once('dialog', (question) => question.accept('{"actionType":"SIGNIN","details":"482913"}'));
  await page.getByRole('button', { name: 'Scan QR Code' }).click();
  await expect(page.getByRole('heading', { name: 'Jordan Reyes' })).toBeVisible();
  await page.getByRole('radio', { name: 'Fail' }).click();
  await expectAccessible(page);
  await picture(page, 'rep-info');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByLabel('Enter PIN')).toBeVisible();

  expect(backEnd.sent('badging/details')[0]!.url()).toMatch(/badging\/details\/482913\?customerOid=CUS4001$/);
  expect(backEnd.sent('checkpoint/status').at(-1)!.postDataJSON()).toEqual({
    digitalOTP: '482913',
    status: 'FAIL',
    customerOid: 'CUS4001',
  });
});
