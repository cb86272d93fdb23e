/*
 * Takes a representative through documents and policies: uploading, renewing, viewing and deleting
 * files, and acknowledging what has to be read. Helpers at the top open a page, wait until it has
 * settled and pick pictures, and the tests build their journeys from them. Many tests let a
 * request fail before it succeeds, to see that the app keeps its state and can try again. What was
 * really sent is then read from the requests that `backEnd` has recorded.
 */
import { Page } from '@playwright/test';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { isoDay, usDate } from '../src/app/core/time/date-formats';
import { expect, expectAccessible, openAs, openBench, picture, test } from './app';
import { cannedAnswer } from './back-end';
import type { Bench } from './bench/main';

/**
 * Only the bench build defines it, so only the group at the end, which selects that build, can use
 * it.
 */
declare const bench: Bench;

/** Opens a page as Jordan, and waits for its list. */
async function open(page: Page, url: string, listed: string): Promise<void> {
  await openAs(page, 'jordan', url);
  await expect(page.getByText(listed)).toBeVisible();
  await settled(page);
}

/** Waits until the loader and the previous page have gone. */
async function settled(page: Page): Promise<void> {
  await expect(page.locator('ion-loading')).toHaveCount(0);
  // While one page slides over another, both can have a main area. Waiting for exactly one keeps
  // later lookups from finding the same button twice.
  await expect(page.getByRole('main')).toHaveCount(1);
}

/** Expects a button to open a file, in a tab of its own. */
async function expectFile(page: Page, button: string): Promise<void> {
  // Not awaited yet: the wait has to begin before the tap, or a tab that opens at once would be
  // missed.
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: button }).click();
  const file = await opened;
  expect(file.url()).toMatch(/^blob:/);
  // The browser hardly animates a page behind another tab.
  await file.close();
  await settled(page);
}

const segment = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });
/**
 * Expects the document's name at the start of the row's label, then a space and more text, so a
 * name inside another label doesn't match. The name becomes part of the pattern as it is, so it
 * must not contain characters with a special meaning there.
 */
const row = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name} `) });

/** Taps a button that leads to the photo library, and picks a picture of the screen. */
async function pickPicture(page: Page, button: string): Promise<void> {
  // The screenshot is a valid PNG, so the tests need no image file of their own.
  const buffer = await page.screenshot();
  await page.getByRole('button', { name: button }).click();
  // Only this button asks for confirmation before it offers the sources of a picture.
  if (button === 'Edit Document') await page.getByRole('button', { name: 'Yes' }).click();
  // As with tabs, the wait for the file chooser begins before the tap that opens it.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Photo Library' }).click();
  await (await chooser).setFiles({ name: 'a.png', mimeType: 'image/png', buffer });
  await expect(page).toHaveURL(/\/document-image-selection$/);
  await settled(page);
}

test('a representative finds a document, sees why it is needed, and uploads it', async ({ page, backEnd }) => {
  await open(page, '/supplier-menu/documents', 'HIPAA Training');
  await expectAccessible(page);
  await picture(page, 'documents');

  // Scrolling down to this row makes the list fetch its second page, which brings the row awaited
  // next. The requests must then be for pages 1 and 2, once each and in that order.
  await row(page, 'Polio Vaccination').scrollIntoViewIfNeeded();
  await expect(row(page, 'Zoster Vaccination')).toBeVisible();
  await settled(page);
  expect(backEnd.sent('/requirements?').map((request) => new URL(request.url()).searchParams.get('page'))).toEqual([
    '1',
    '2',
  ]);

  await row(page, 'Influenza Vaccination').click();
  await expect(page.getByText('Why Is This Needed?')).toBeVisible();
  await settled(page);
  await expectAccessible(page);
  await picture(page, 'document-details');
  await page.getByRole('button', { name: 'View Accounts' }).click();
  await page.getByRole('searchbox').fill('LAKE');
  // Given an array, the check covers the whole list, so exactly one account may remain. The search
  // in capitals also shows that case doesn't matter.
  await expect(page.locator('ion-modal ion-item')).toHaveText(['Mercy Lake Medical Center']);
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);

  // Three pictures are picked and one is removed again, which leaves two. The uploaded PDF must
  // have as many pages.
  await pickPicture(page, 'Edit Document');
  await pickPicture(page, 'Add Image');
  await pickPicture(page, 'Add Image');
  await page.getByRole('button', { name: 'Remove page 2' }).click();
  await expect(page.getByRole('img')).toHaveCount(2);
  await expectAccessible(page);
  await picture(page, 'document-pictures');
  // A locator is looked up anew at each use, so this one finds the button on whichever page is
  // open.
  const goOn = page.getByRole('button', { name: 'Continue' });
  await goOn.click();
  await expect(page).toHaveURL(/\/document-upload-metadata$/);
  await settled(page);

  // Tapped with the date still missing. The message has to appear in a live region, so that screen
  // readers announce it.
  await goOn.click();
  await expect(page.locator('[aria-live]', { hasText: 'Effective Date is required' })).toBeVisible();
  await page.getByRole('button', { name: 'Effective Date is required' }).click();
  // Applies the preset date, which is today, as the saved details confirm at the end.
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'document-form');
  await expectFile(page, 'Preview');
  // The preview may show that a page is missing. What the user has entered is still there afterwards.
  await page.getByRole('button', { name: 'Back' }).click();
  // The form has a Continue button too, so it must be gone before the next tap, which is meant for
  // the pictures.
  await expect(page.locator('app-document-upload-metadata')).toHaveCount(0);
  await goOn.click();
  await expect(page).toHaveURL(/\/document-upload-metadata$/);
  await settled(page);

  // The signal comes back before the second tap.
  backEnd.reply('/uploadDocument', 'lost', { body: { CorvinResponse: { docMongoKey: 'file9600' } } });
  // The file and its details are saved by separate requests. The first tap fails at the file, the
  // second gets past it but has its details refused, and the third completes both.
  await goOn.click();
  await expect(page.getByText('Service Temporarily Unavailable')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await settled(page);
  // Registered only now, so that the refusal meets the second tap.
  backEnd.reply('/REP1001/documents', { status: 400, body: { detail: 'The value is too low' } }, { body: {} });
  await goOn.click();
  await expect(page.getByText('The value is too low')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await settled(page);
  await goOn.click();
  await expect(page.getByText('Document Uploaded Successfully')).toBeVisible();
  await expect(page).toHaveURL(/\/supplier-menu\/documents$/);

  // Takes the last upload, as the answer to the first one was lost.
  const upload = backEnd.sent('/uploadDocument').at(-1)!;
  expect(await upload.allHeaders()).toMatchObject({
    authorization: 'Bearer canned-jordan',
    subjectidentifier: 'jordan.reyes@brightline.example',
    corvinrequest: '{"CorvinRequest":{"uploadFileId" : ""}}',
  });
  // Cuts the file out of the multipart body. The head ends at the first empty line, while the file
  // runs to the last boundary, so similar bytes inside the PDF don't cut it short. Latin-1 turns
  // each byte into one character and back, which keeps the binary data intact.
  const [, head, file] = /^([^]*?)\r\n\r\n([^]*)\r\n--/.exec(upload.postDataBuffer()!.toString('latin1'))!;
  expect(head).toMatch(/name="file"; filename="myDocument.pdf"\r\nContent-Type: application\/pdf$/);
  // Opening the file with a PDF reader shows that it is intact and not merely labelled as a PDF.
  const pdf = await getDocument({ data: Uint8Array.from(Buffer.from(file!, 'latin1')) }).promise;
  expect(pdf.numPages).toBe(2);
  // Filters by method, since the address alone would also match requests that only read.
  const saved = backEnd.sent('/REP1001/documents').find((request) => request.method() === 'POST')!;
  expect(saved.postDataJSON()).toMatchObject({
    docMongoKey: 'file9600',
    documentDetail: { name: 'Influenza Vaccination', oid: 'DOC9500', effectiveDate: usDate(isoDay(new Date())) },
  });
});

test('a dose is filed with its series, and a new badge photo shows in the menu', async ({ page, backEnd }) => {
  await open(page, '/supplier-menu/documents', 'HIPAA Training');
  await row(page, 'Hepatitis B Vaccination').click();
  // Two taps must open one modal only, as the single Close below has to leave none.
  await page.getByRole('button', { name: 'Select Document Series Type' }).dblclick();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await pickPicture(page, 'Upload 2');
  const singleDose = page.getByRole('button', { name: 'Single Dose' });
  await page.getByRole('button', { name: 'Upload' }).click();
  // The app asks whether the document proves the third dose too. Without an answer it uploads nothing.
  await expect(singleDose).toBeVisible();
  // Closes the question without an answer, so the next tap on Upload has to ask it again.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Upload' }).click();
  await singleDose.click();
  await expect(page).toHaveURL(/\/document-requirement-details$/);
  const saved = backEnd.sent('/REP1001/documents').find((request) => request.method() === 'POST')!;
  // The key of the new file is joined to the one the series already had, so the earlier dose keeps
  // its proof.
  expect(saved.postDataJSON()).toMatchObject({ docMongoKey: 'file9504,file9600', attachmentCount: '3' });
  await settled(page);
  await expectAccessible(page);
  await picture(page, 'document-series');
  await page.getByRole('button', { name: 'Back' }).click();

  await row(page, 'Badge Photo').click();
  await pickPicture(page, 'Edit Document');
  // The picture is shown from a data URL, and the part after its comma is the encoded content:
  // "data:image/jpeg;base64,AAAA" would give "AAAA". The server then returns the same content, so
  // the menu must end up with the identical address.
  const [photo] = await page.getByRole('img').evaluateAll((images: HTMLImageElement[]) => images.map(({ src }) => src));
  const BadgePhoto = { name: 'BadgePhoto', docFileContent: photo!.split(',')[1] };
  // Has to be in place before the upload, after which the menu gets its new photo.
  backEnd.reply('/requirements/badge?', { body: { BadgePhoto, docFileMimeType: 'image/jpeg' } });
  await page.getByRole('button', { name: 'Upload' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/documents$/);
  await settled(page);
  await page.locator('ion-menu-button').click();
  await expect(page.locator('ion-menu img')).toHaveAttribute('src', photo!);
});

/** Returns a canned answer from the time when there was no renewal yet. */
const beforeRenewal = (file: string) => ({
  body: JSON.stringify(cannedAnswer(`supplierDash/document/${file}.json`), (key, value: unknown) =>
    key === 'renewalDocSummary' ? undefined : value,
  ),
});

test('a representative renews a document that expires', async ({ page, backEnd }) => {
  // The first request for this list gets it without the renewal, and later ones get it with the
  // renewal. The parameters are matched as plain text, so their order has to be the one the app
  // uses.
  backEnd.reply('&page=1&size=20&docTypes=common', beforeRenewal('getUserCommonDocuments'), {
    body: cannedAnswer<object>('supplierDash/document/getUserCommonDocuments.json'),
  });
  // The closing "&" makes this match the whole id, and not a longer one that begins the same way.
  backEnd.reply('?docOid=DOC9505&', beforeRenewal('documentDetails.DEF9309'));
  // The renewal's page asks for a document that isn't there yet.
  backEnd.reply('?docOid=&', { body: { DocumentMetaDataSummary: { defName: 'Tuberculosis Test' } } });
  await open(page, '/supplier-menu/documents', 'HIPAA Training');
  const inReview = page.getByRole('button', { name: 'Renewal document has been uploaded and is being reviewed' });
  // Makes sure that the notice is missing at first, so that finding it at the end means something.
  await expect(inReview).toHaveCount(0);

  await row(page, 'Tuberculosis Test').click();
  await page.getByRole('button', { name: 'Renewal Upload' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByText(/^Upload the renewal document while/)).toBeVisible();
  await settled(page);
  await expectAccessible(page);
  await picture(page, 'document-renewal');
  await pickPicture(page, 'Upload');
  await page.getByRole('button', { name: 'Upload' }).click();

  // The notice is only in the second answer registered above, so seeing it means that the app has
  // read the list again after the upload.
  await expect(inReview).toBeVisible();
  // A renewal is sent as a new document: it has no id of its own yet, and refers to the one it
  // renews as its parent.
  const saved = backEnd.sent('/REP1001/documents').find((request) => request.method() === 'POST')!;
  expect(saved.postDataJSON()).toMatchObject({
    renewableDocument: true,
    parentDocOid: 'DOC9505',
    documentDetail: { name: 'Tuberculosis Test', oid: null },
  });
});

test('the documents of an account load once the signal is back', async ({ page, context, backEnd }) => {
  await open(page, '/supplier-menu/documents', 'HIPAA Training');
  // Goes offline only after the first list has loaded, so that what fails is the list of accounts
  // behind the other segment.
  await context.setOffline(true);
  await segment(page, 'Account Specific').click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('Please reload to see the Active Accounts')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'documents-offline');
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Reload' }).click();
  await page.getByRole('button', { name: 'Northfield Health' }).click();

  await row(page, 'Northfield Vendor Orientation').click();
  await page.getByRole('button', { name: 'More' }).click();
  // Only one action is offered for this document, while the one opened further down can also be
  // deleted.
  await expect(page.locator('ion-fab-list ion-fab-button')).toHaveCount(1);
  await expectFile(page, 'View');
  await page.getByRole('button', { name: 'Back' }).click();

  await row(page, 'Influenza Vaccination').click();
  await page.getByRole('button', { name: 'More' }).click();
  await picture(page, 'document-actions');
  await page.getByRole('button', { name: 'Delete' }).click();
  // Deleting asks twice. Each question is found by its title, so the second tap can't land on the
  // first one while it closes.
  for (const name of ['Remove document?', 'Confirmation']) {
    await page.getByRole('alertdialog', { name }).getByRole('button', { name: 'Continue' }).click();
  }
  // The request follows the second confirmation with a delay, and it must be sent only once.
  await expect.poll(() => backEnd.sent('/documents/DOC9500').length).toBe(1);
  await expect(page.locator('ion-loading')).toBeVisible();
  await expect(page).toHaveURL(/\/account-specific-documents$/);
  await settled(page);
  await page.getByRole('button', { name: 'Back' }).click();
  // Going back from here leads to the accounts, and not to the page of the document that was just
  // deleted.
  await expect(page.getByRole('button', { name: 'Mercy Lake Medical Center' })).toBeVisible();
});

/** Returns the paths of the documents that the phone keeps only for viewing. */
const openedFiles = (page: Page) =>
  page.evaluate(async () => {
    // Reads the browser's database directly, as no screen lists these files. The app must have
    // stored a file before: opening a database that doesn't exist creates an empty one, and the
    // missing store would then raise an error.
    const disk = indexedDB.open('Disc');
    await new Promise((resolve) => (disk.onsuccess = resolve));
    const paths = disk.result.transaction('FileStorage').objectStore('FileStorage').getAllKeys();
    await new Promise((resolve) => (paths.onsuccess = resolve));
    // An open connection could block the app from upgrading or deleting the database.
    disk.result.close();
    return paths.result.map(String).filter((path) => path.includes('/svTemp/'));
  });

test('an opened document is deleted from the phone at sign-out, even after a restart', async ({ page }) => {
  await open(page, '/supplier-menu/documents', 'HIPAA Training');
  await segment(page, 'Account Specific').click();
  await page.getByRole('button', { name: 'Northfield Health' }).click();
  await row(page, 'Northfield Vendor Orientation').click();
  await page.getByRole('button', { name: 'More' }).click();
  await expectFile(page, 'View');
  // Shows that there is a file to delete, without which the empty list at the end would prove
  // nothing.
  expect(await openedFiles(page)).toHaveLength(1);

  // Loading the app anew clears whatever it held in memory, so at sign-out it has to find the file
  // by what is stored on the phone.
  await page.goto('/');
  await page.locator('app-toolbar ion-menu-button').click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Sign Out' }).click();
  await expect(page).toHaveURL(/\/login$/);
  // Polled, because the login page may show before the files are gone.
  await expect.poll(() => openedFiles(page)).toEqual([]);
});

test('a policy counts as acknowledged only once the server has saved it', async ({ page, context, backEnd }) => {
  await openAs(page, 'jordan', '/supplier-menu/policies-list');
  // The accounts, which open first, list the same hospitals.
  await expect(page.getByRole('heading', { name: 'Policies' })).toBeVisible();
  await settled(page);
  await expect(page.getByText('Mercy Lake Medical Center')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'policies');
  await page.getByRole('button', { name: 'Search policies' }).click();
  // The keys typed next go to whatever has the focus, so the search field must have it already.
  await expect(page.locator('ion-modal').getByRole('searchbox')).toBeFocused();
  await page.keyboard.type('north');
  await page.locator('ion-modal').getByRole('button', { name: 'Northfield Health' }).click();

  // The switch is tried four times: cancelled, without a signal, refused by the server and finally
  // saved. After each of the first three it has to be off again.
  const toggle = page.getByRole('switch', { name: 'Acknowledge Operating Room Attire' });
  await toggle.click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(toggle).not.toBeChecked();
  await toggle.click();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Confirm' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(toggle).not.toBeChecked();
  await context.setOffline(false);
  // Registered once the signal is back, so that the third attempt gets the refusal and the fourth
  // is accepted.
  backEnd.reply('/users/REP1001/documents', { status: 400, body: { detail: 'Not now' } }, { body: {} });
  await toggle.click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('Not now')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(toggle).not.toBeChecked();
  // The closing alert would otherwise still cover the page in the accessibility check and the
  // picture.
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'policies-of-a-health-system');

  await toggle.click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('Policy Acknowledged')).toBeVisible();
  // Once saved, the switch gives way to an image, so there is nothing left to turn off.
  await expect(toggle).toHaveCount(0);
  await expect(page.getByRole('img', { name: 'Operating Room Attire: Acknowledged' })).toBeVisible();
});

test.describe('emergency policies', () => {
  test.use({ build: '.cache/bench' });

  test('are read and acknowledged one by one', async ({ page, backEnd }) => {
    const policies = cannedAnswer<object>('supplierDash/getGlobalPolicies.json');
    // The first request is lost, which brings up the alert, and Reload then gets the list.
    backEnd.reply('getGlobalPolicies', 'lost', { body: policies });
    await openBench(page);
    await page.evaluate(async () => {
      // The profile is stored before the page opens, so that the page finds a user from the start.
      await bench.profiles.setUserProfileStorage({ userId: 'jordan', oid: 'REP1001' });
      await bench.arrivals.open('/supplier-menu/emergency-policies', undefined, 'root');
    });
    await expect(page.getByRole('img', { name: 'Acknowledgement Required' })).toBeVisible();
    await settled(page);
    await expectAccessible(page);

    await page.getByRole('button', { name: 'Mercy Lake Medical Center' }).click();
    await page.getByRole('button', { name: 'Ok' }).click();
    await page.getByRole('button', { name: 'Reload' }).click();
    // Matches only enabled buttons, so its count tells how many policies still have to be
    // acknowledged: two after a lost request, and one after a successful one.
    const open = page.locator('ion-button:not([disabled])', { hasText: 'Acknowledge' });
    await expect(open).toHaveCount(2);
    await settled(page);
    await expectAccessible(page);
    await picture(page, 'emergency-policies');

    await expectFile(page, 'Respiratory Illness Screening');
    backEnd.reply('saveCredentialingUserDefinition', 'lost', { body: {} });
    await open.first().click();
    await page.getByRole('button', { name: 'Ok' }).click();
    await expect(open).toHaveCount(2);
    await open.first().click();
    await expect(open).toHaveCount(1);
    // This is the request whose answer was lost. The second attempt concerns the same policy,
    // since nothing was acknowledged in between and it is still the first in the list.
    const [saved] = backEnd.sent('saveCredentialingUserDefinition');
    expect(saved!.postData()).toContain('"parentOid":"VR8002","credentialingDefinitionOid":"DEF9701"');
  });
});
