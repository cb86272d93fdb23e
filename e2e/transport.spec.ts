/*
 * Checks how the app's HTTP calls behave, from the access token to the answer, against a back end
 * whose replies each test sets. A test signs in by writing tokens straight into the bench page,
 * makes calls inside that page through `bench.http`, and compares how they end: 'answered',
 * 'refused', 'reported' or 'signedOut'. A reply has to be set before the call it is meant for. The
 * requests that the back end has recorded then show what was sent.
 */
import type { Page } from '@playwright/test';
import { expect, openBench, picture, test } from './app';
import type { Bench } from './bench/main';

declare const bench: Bench;

test.use({ build: '.cache/bench' });

/** Returns a token that expires in so many seconds. */
function token(name: string, seconds: number): string {
  // `exp` counts seconds while `Date.now()` counts milliseconds, hence the division: `token('old',
  // 30)` expires half a minute from now. The name at the end makes two tokens easy to tell apart.
  const payload = { sub: name, exp: Math.round(Date.now() / 1000) + seconds };
  return `x.${Buffer.from(JSON.stringify(payload)).toString('base64url')}.${name}`;
}

async function signIn(page: Page, access_token: string): Promise<void> {
  await openBench(page, '/supplier-menu/accounts');
  await page.evaluate(async (access_token) => {
    // The refresh token goes into the controller and the storage alike. Tests read the stored one
    // later to see whether it was replaced or removed.
    bench.controller.headerTokenDetails = { access_token, subject: 'jordan', refresh_token: 'old-refresh' };
    await bench.storage.setItem('refresh_token', 'old-refresh');
  }, access_token);
}

test('one new token serves all requests that wait for it', async ({ page, backEnd }) => {
  const fresh = token('fresh', 3600);
  // With 30 seconds left the token is still valid, yet the calls are expected to renew it first.
  // The other tests use 3600 seconds, which keeps renewal out of them.
  await signIn(page, token('old', 30));
  backEnd.reply('/token', { body: { access_token: fresh, refresh_token: 'new-refresh' } });
  const answers = await page.evaluate(() => {
    const { AUTH_LOGIN_SERVICES_CONFIG: login, SUPPLIER_APP_SERVICES_CONFIG: supplier } = bench.catalogue;
    return Promise.all([
      bench.http.call(login.USER_PROFILE, { userId: 'jordan' }),
      bench.http.call(supplier.GET_ENHANCE_USER_PROFILE, 'userOid=REP1001'),
      bench.http.call(supplier.GET_USER_BADGE_PHOTO, ''),
    ]);
  });
  expect(answers[0]).toMatchObject({ end: 'answered', value: { firstName: 'Jordan' } });
  // A single entry in this list means that the three simultaneous calls shared one renewal, made
  // with the old refresh token.
  expect(backEnd.sent('/token').map((request) => request.postData())).toEqual([
    expect.stringMatching(/^refresh_token=old-refresh&grant_type=refresh_token&client_id=\w+&client_secret=\w+$/),
  ]);
  const others = backEnd.requests.filter((request) => !request.url().endsWith('/token'));
  // Comparing with an array of three also checks the number of calls: each was sent once, and with
  // the new token.
  expect(others.map((request) => request.headers()['authorization'])).toEqual(Array(3).fill(`Bearer ${fresh}`));
  expect(await page.evaluate(() => bench.storage.getItem('refresh_token'))).toBe('new-refresh');
});

test('a session that the server has ended leads to the sign-in page', async ({ page, backEnd }) => {
  await signIn(page, token('old', 3600));
  backEnd.reply('getUserProfile', {
    body: { CorvinResponse: { Status: 'Error', ResponseError: [{ errorCode: '8252', longMessage: '' }] } },
  });
  // Not awaited yet, because the loader and the change of page have to be seen before the result
  // is read.
  const end = page.evaluate(() => bench.http.call(bench.catalogue.AUTH_LOGIN_SERVICES_CONFIG.USER_PROFILE, {}));
  await expect(page.getByText('Please Wait...')).toBeVisible();
  await expect(page).toHaveURL(/\/login$/);
  await expect(page.getByText('Please Wait...')).toBeHidden();
  expect(await end).toEqual({ end: 'signedOut' });
  expect(await page.evaluate(() => bench.storage.getItem('refresh_token'))).toBeNull();
});

test('a failed request shows an alert or is left to the caller', async ({ page, backEnd }) => {
  await signIn(page, token('old', 3600));
  const ask = async () => {
    const result = page.evaluate(async () =>
      // Passed as text, because an error object would arrive without its members.
      JSON.stringify(await bench.http.call(bench.catalogue.COMMON_CONFIG.GET_ATTRIBUTES, '')),
    );
    return JSON.parse(await result) as unknown;
  };
  const alert = page.getByRole('alertdialog');
  // The replies are used in this order, one for each `ask()`: no answer at all, then a 502, then a
  // 400. The first two end in an alert, the last goes back to the caller with its body.
  backEnd.reply(
    '/attributes',
    'lost',
    { status: 502, body: '<html>' },
    { status: 400, body: { detail: 'No such list' } },
  );

  expect(await ask()).toEqual({ end: 'reported' });
  await expect(alert).toContainText('Service Temporarily Unavailable. Please Try again later.');
  await picture(page, 'failure');
  await alert.getByRole('button').click();
  await expect(alert).toBeHidden();

  expect(await ask()).toEqual({ end: 'reported' });
  await expect(alert).toContainText('Bad Gateway. Please try again later.');
  expect(await ask()).toMatchObject({ end: 'refused', failure: { status: 400, error: { detail: 'No such list' } } });
  await expect(page.locator('ion-loading')).toHaveCount(0);
});

test('documents arrive unchanged, and some answers include a header', async ({ page, backEnd }) => {
  await signIn(page, token('old', 3600));
  const type = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';
  backEnd.reply('/documents', { body: '<not read>', headers: { 'content-type': type } });
  backEnd.reply('/validate', { body: { rtcTriggered: true }, headers: { 'correlation-id': '77' } });
  const [file, validation] = await page.evaluate(async () => {
    const { DOCUMENTS_SERVICES_CONFIG: documents, SUPPLIER_DASH_BADGING_SERVICES_CONFIG: badging } = bench.catalogue;
    const file = await bench.http.call<Blob>(documents.GET_ATTACHMENT_FILE, 'id=1');
    const blob = file.end === 'answered' ? file.value : new Blob();
    // The blob's type and text are read inside the page, as a `Blob` doesn't survive the way back
    // from `evaluate`.
    return [[blob.type, await blob.text()], await bench.http.call(badging.CHECK_RTC_PREVALIDATIONS, {})];
  });
  expect(file).toEqual([type, '<not read>']);
  // The header has become a member of the answer's value, next to what the body held.
  expect(validation).toEqual({ end: 'answered', value: { rtcTriggered: true, 'correlation-id': '77' } });
});
