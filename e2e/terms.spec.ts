/*
 * Shows the outstanding terms and policies in the document viewer and checks when the user may
 * agree, skip or go on. Before each test, the bench build opens the accounts and sets a user;
 * openTerms then queues an answer and asks the app to fetch and show the terms. Agreement is
 * possible once the end of a document has been in view, which readToEnd brings about by scrolling.
 * Most tests use the canned documents, while termsIn wraps a hand-written source to try unusual
 * page sizes or a broken file.
 */
import type { Page } from '@playwright/test';
import type { TermsAndPolicyResponse } from '../src/app/session/terms/terms-and-policy';
import { expect, expectAccessible, openBench, picture, test } from './app';
import { BackEnd, cannedAnswer } from './back-end';
import type { Bench } from './bench/main';

declare const bench: Bench;

test.use({ build: '.cache/bench' });

const outstanding = cannedAnswer<TermsAndPolicyResponse>(
  'APP_TERMS_AND_AGREEMENT/GET_USER_TERMS_AND_AGREEMENT_DETAILS.casey.json',
);

test.beforeEach(async ({ page }) => {
  await openBench(page, '/supplier-menu/accounts');
  // The oid set here returns in the path /users/REP1002/terms-policy, by which saved finds the
  // requests.
  await page.evaluate(() =>
    bench.profiles.setLoginUserProfile({ userId: 'casey.lind@brightline.example', oid: 'REP1002' }),
  );
});

async function openTerms(page: Page, backEnd: BackEnd, answer: TermsAndPolicyResponse): Promise<void> {
  backEnd.reply('/terms-policy', { body: answer });
  // The promise is dropped with void, because it may stay pending while the terms are open and
  // evaluate would wait for it.
  await page.evaluate(() => void bench.common.getUserTermsAndAgreementDetails());
  // The document viewer is large, so it may take long to load.
  await expect(page.getByRole('button', { name: /Zoom in|Skip/ })).toBeVisible({ timeout: 20_000 });
}

/** Returns an answer in which only the terms of service are outstanding, with this source as their PDF. */
function termsIn(pdf: string): TermsAndPolicyResponse {
  // The document travels as Base64. btoa throws on characters above 255, so the source has to stay
  // within Latin-1.
  const terms = { ...outstanding.termsAndPolicy[0]!, content: { data: btoa(pdf) } };
  return { tosAcknowledged: false, gppAcknowledged: true, termsAndPolicy: [terms] };
}

/**
 * The terms are read and saved under similar addresses, so the filter keeps only the requests that
 * save.
 */
const saved = (backEnd: BackEnd) =>
  backEnd.sent('/users/REP1002/terms-policy').filter((request) => request.method() === 'POST');
const agree = (page: Page) => page.getByRole('button', { name: 'Agree and Continue' });
const scroll = async (page: Page, distance: number) => {
  // The wheel acts on whatever is under the pointer, so the pointer first goes over the document.
  await page.mouse.move(150, 300);
  await page.mouse.wheel(0, distance);
};
/** Scrolls to the end, and tries again if the page misses a scroll while the document is still loading. */
const readToEnd = (page: Page) =>
  expect(async () => {
    await scroll(page, 5000);
    // The short timeout lets a missed scroll be repeated after a second.
    await expect(agree(page)).toBeEnabled({ timeout: 1000 });
  }).toPass();

test('the user can agree to each document only after reading it to the end', async ({ page, backEnd }) => {
  await openTerms(page, backEnd, outstanding);
  await expect(page.getByText('What the service is for')).toBeVisible();
  await expect(agree(page)).toBeDisabled();
  await expectAccessible(page);
  await picture(page, 'terms');
  await readToEnd(page);
  await scroll(page, -5000);
  // The user has scrolled back up, yet the button stays enabled. The double click may count only
  // once: its second half must not agree to the next document, which starts with the button
  // disabled.
  await agree(page).dblclick();

  await expect(page.getByText('What we keep about you')).toBeVisible();
  await expect(agree(page)).toBeDisabled();
  for (let press = 0; press < 4; press++) await page.getByRole('button', { name: 'Zoom in' }).click();
  await picture(page, 'terms-enlarged');
  await readToEnd(page);
  await agree(page).click();

  await expect(page.locator('ion-modal')).toHaveCount(0);
  // The viewer's worker has to end with the viewer, or each opening would leave one running.
  await expect.poll(() => page.workers()).toEqual([]);
  expect(saved(backEnd).map((request) => request.postDataJSON() as unknown)).toEqual([
    { version: '4.2', type: 'TERMS_OF_SERVICE', acknowledged: true },
    { version: '2.0', type: 'PRIVACY_POLICY', acknowledged: true },
  ]);
});

test('a link in a document opens outside the app', async ({ page, backEnd, context }) => {
  await context.route('https://www.sentrova.example/**', (route) => route.fulfill({ body: 'The web page' }));
  // With the terms of service marked as acknowledged, the viewer goes straight to the privacy
  // policy, which holds the link.
  await openTerms(page, backEnd, { ...outstanding, tosAcknowledged: true });
  await readToEnd(page);
  // The wait begins before the click, since the new page could otherwise open before anything
  // listens for it.
  const opened = context.waitForEvent('page');
  await page.getByRole('link', { name: 'https://www.sentrova.example/privacy' }).click();
  await expect(await opened).toHaveURL('https://www.sentrova.example/privacy');
});

test('turning the phone keeps the place in the document', async ({ page, backEnd }) => {
  await openTerms(page, backEnd, outstanding);
  await readToEnd(page);
  const lastPage = page.getByText('Ending your membership');
  for (const [width, height] of [
    [844, 390],
    [390, 844],
  ] as const) {
    // A user doesn't turn the phone within a tenth of a second after scrolling.
    await page.waitForTimeout(300);
    await page.setViewportSize({ width, height });
    await expect(lastPage).toBeInViewport();
  }
});

test('a document counts as read once its end has been in view', async ({ page, backEnd }) => {
  // The four numbers are two opposite corners, so this page is 800 wide and 400 high.
  const lying = '/MediaBox[0 0 800 400]';
  // The flag says whether the button is enabled without scrolling. The first three documents fit
  // on the screen; the third is a lying page that its rotation turns upright, 400 by 800. The last
  // one ends in a page 2000 high, whose end is out of view at first.
  for (const [pages, isRead] of [
    [['/MediaBox[0 0 600 800]'], true],
    [[lying, lying], true],
    [[`${lying}/Rotate 90`], true],
    [[lying, '/MediaBox[0 0 800 2000]'], false],
  ] as const) {
    // Object 1 is the catalog and object 2 the page tree, so the pages begin at 3. Two pages give
    // the list 3 0 R 4 0 R.
    const kids = pages.map((_, index) => `${index + 3} 0 R`).join(' ');
    const objects = [
      '<</Type/Catalog/Pages 2 0 R>>',
      `<</Type/Pages/Count ${pages.length}/Kids[${kids}]>>`,
      ...pages.map((size) => `<</Type/Page/Parent 2 0 R${size}>>`),
    ].map((object, index) => `${index + 1} 0 obj${object}endobj\n`);
    // The source has no cross-reference table, so the viewer has to find the numbered objects by
    // itself, starting from the root named in the trailer.
    await openTerms(page, backEnd, termsIn(`%PDF-1.4\n${objects.join('')}trailer<</Root 1 0 R>>`));
    if (!isRead) {
      await expect(agree(page)).toBeDisabled();
      await readToEnd(page);
    }
    await expect(agree(page)).toBeEnabled();
    // Closes the terms, so that the next pass can open its own document on the same page.
    await page.keyboard.press('Escape');
    await expect(page.locator('ion-modal')).toHaveCount(0);
  }
});

test('a document that cannot be shown can be skipped', async ({ page, backEnd }) => {
  const skip = async (reason: string) => {
    await expect(page.getByText(reason)).toBeVisible();
    await expect(agree(page)).toBeDisabled();
    await picture(page, 'terms-unreadable');
    await page.getByRole('button', { name: 'Skip & Continue' }).click();
    await expect(page.locator('ion-modal')).toHaveCount(0);
  };
  await openTerms(page, backEnd, termsIn('<html>'));
  await skip('Invalid PDF structure.');

  // An old web view doesn't know this function of CSS.
  await page.evaluate(() => (CSS.supports = (_: string, value?: string) => !value?.startsWith('round(')));
  // The replaced CSS.supports lasts until the page is reloaded, so the terms are opened again on
  // the same page.
  await openTerms(page, backEnd, outstanding);
  await skip('please update "Android System WebView"');
  // Skipping is not agreeing, so neither document may have been saved as acknowledged.
  expect(saved(backEnd)).toEqual([]);
});
