/*
 * Follows a member of staff who searches for a representative, blocks them and uploads a document
 * in their name. The details of the representative are a modal over the list, and further modals
 * can lie on top, so `settled` is told how many should be left before a picture is taken. After
 * the upload the test is back at the details, and closing them has to leave the list with its
 * search. Requests are compared along the way, because encoding, trimming and paging don't show on
 * the page.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, openAs, picture, test } from './app';

/** Waits until loaders and alerts have closed, and so many modals are left. */
async function settled(page: Page, modals = 0): Promise<void> {
  // Loaders and alerts have to be gone completely, but modals are counted: 1 stands for the
  // details alone, 2 for the background check on top of them, and the default 0 for a plain page.
  await expect(page.locator('ion-loading, ion-alert')).toHaveCount(0);
  await expect(page.locator('ion-modal')).toHaveCount(modals);
}

const segment = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });

test('staff find a representative, block them, and upload a document for them', async ({ page, backEnd }) => {
  await openAs(page, 'sam');
  await expect(page.getByRole('button', { name: 'Priya Nair' })).toBeVisible();
  await settled(page);
  await page.locator('ion-menu-button').click();
  await page.getByRole('button', { name: 'Rep Search' }).click();
  await expect(page.getByRole('heading', { name: 'Reps' })).toBeFocused();
  // An ampersand separates parameters in a query string. Unencoded, the search would end after "a
  // ", so the expected address below has `%26` in its place.
  await page.getByRole('searchbox').fill('a & b');
  await page.keyboard.press('Enter');
  // Puts the mouse over the list, because the wheel scrolls whatever is under the pointer.
  await page.getByText('Mei Tanaka').hover();
  await settled(page);
  await page.mouse.wheel(0, 1000);
  await expect(page.getByText('Wren Castillo')).toBeVisible();
  await settled(page);
  await expectAccessible(page);
  await picture(page, 'reps');
  // A function, because the requests have to be read anew after the upload, too. The filter drops
  // the loading of the list without a search.
  const searches = () => backEnd.sent('/idns/reps').filter((request) => request.url().includes('searchString'));
  // Scrolling asks for page 1 after page 0, with the same search and order, and neither page is
  // requested twice.
  expect(searches().map((request) => new URL(request.url()).search)).toEqual([
    '?providerOid=CUS4001&page=0&size=10&searchString=a%20%26%20b&sort=firstName%2Casc',
    '?providerOid=CUS4001&page=1&size=10&searchString=a%20%26%20b&sort=firstName%2Casc',
  ]);

  await page.getByText('Jordan Reyes').click();
  await page.getByRole('button', { name: 'Block Rep' }).click();
  // Without `exact` the name would also match "Block Rep". This first tap comes before a reason is
  // entered, so it brings up an alert instead of blocking.
  await page.getByRole('button', { name: 'Block', exact: true }).click();
  await page.getByRole('alertdialog', { name: 'Alert' }).getByRole('button', { name: 'Ok' }).click();
  // The spaces around the reason must not be saved, as the text expected in the request shows.
  await page.getByRole('textbox', { name: 'Reason' }).fill(' Lent out the badge ');
  await picture(page, 'rep-block');
  await page.getByRole('button', { name: 'Block', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Unblock Rep' })).toBeVisible();
  // The button used last has gone.
  await expect(page.getByRole('heading', { name: 'Rep Details' })).toBeFocused();
  expect(backEnd.sent('saveBlockUnblockRep')[0]!.postData()).toContain(
    '"blockedReason":"Lent out the badge","blockedStatus":true,"buyerOid":"BUY3001","repOid":"VR8001"',
  );

  await segment(page, 'Badging History').click();
  await expect(page.getByText('Date Rejected:')).toBeVisible();
  await settled(page, 1);
  await expectAccessible(page);
  await picture(page, 'rep-badging');
  await segment(page, 'Documents').click();
  await page.getByRole('button', { name: 'NSOR Monitoring', exact: true }).click();
  await expect(page.getByText('CBC Status: Pass')).toBeVisible();
  await settled(page, 2);
  await expectAccessible(page);
  await picture(page, 'rep-background-check');
  // The modal on top comes last in the document, so this closes the background check and keeps the
  // details.
  await page.getByRole('button', { name: 'Close' }).last().click();
  await settled(page, 1);
  await expectAccessible(page);
  await picture(page, 'rep-documents');

  const agreement = 'Northfield Confidentiality Agreement';
  await expect(page.getByRole('button', { name: `${agreement}: Missing` })).toBeVisible();
  // `exact` is needed because the button for the missing document begins with the same name.
  await page.getByRole('button', { name: agreement, exact: true }).click();
  const upload = page.getByRole('button', { name: 'Upload', exact: true });
  await expect(upload).toBeVisible();
  await settled(page);
  // The phone's back key returns to the representative, too.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: agreement, exact: true }).click();
  await upload.click();
  // The wait has to begin before the tap, or the event could be missed. It is awaited further
  // down, once the chooser has been opened.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Photo Library' }).click();
  // A screenshot serves as a real JPEG image without keeping a file for it.
  const buffer = await page.screenshot({ type: 'jpeg' });
  await (await chooser).setFiles({ name: 'a.jpeg', mimeType: 'image/jpeg', buffer });
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel('Signature Name').fill('Jordan Reyes');
  await settled(page);
  await expectAccessible(page);
  await picture(page, 'rep-document-form');
  // The first upload gets no answer. After the message the form has to be still filled in, so that
  // Continue alone sends it again.
  backEnd.reply('/users/REP1001/documents', 'lost', { body: {} });
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await settled(page);
  await page.getByRole('button', { name: 'Continue' }).click();

  await expect(page.getByText('Document Uploaded Successfully')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Jordan Reyes' })).toBeVisible();
  await expect(page).toHaveURL(/\/provider-menu\/rep-search$/);
  const saved = backEnd.sent('/users/REP1001/documents').at(-1)!.postDataJSON() as { documentDetail: object };
  expect(saved).toMatchObject({ templateOid: 'TPL9442', docDefOid: 'DEF9320', customerOid: 'CUS4001' });
  expect(saved.documentDetail).toMatchObject({ sigName: 'Jordan Reyes', vendorOid: 'VEN2001' });
  // The list still uses the same search.
  await settled(page, 1);
  await page.getByRole('button', { name: 'Close' }).click();
  // `searchParams` decodes the value, so it is compared with the text as typed. Polling gives the
  // list time to load again.
  await expect.poll(() => new URL(searches().at(-1)!.url()).searchParams.get('searchString')).toBe('a & b');
});
