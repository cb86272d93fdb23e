/*
 * Starts the app with a session already stored and checks which page comes up, and when. The tests
 * prepare storage with staySignedIn, then make the back end lose, hold or never give its answers,
 * and open the app with goto. Another goto in the same test acts as a restart on the storage that
 * the previous start has left. Several tests install a fake clock or an init script, which has to
 * happen before the goto it is meant for. The last group simulates the app going to the background
 * and coming back.
 */
import {
  expect,
  homeOf,
  morning,
  people,
  picture,
  profileOf,
  profileReply,
  setHidden,
  signIn,
  skipIntro,
  staySignedIn,
  test,
} from './app';
import { serviceState } from './back-end';

/**
 * An extra storage entry for staySignedIn, which makes the next start ask for the passcode.
 */
const passcode = { 'CapacitorStorage.user_passcode': '1234' };

// Without as const, person would widen to string and the pairs would lose their tuple type.
for (const [person, firstPage] of [
  ['jordan', '/supplier-menu/accounts'],
  ['sam', '/provider-menu/badging-history'],
] as const) {
  test(`${person} stays signed in, and a restart never shows the form`, async ({ page, backEnd }) => {
    await skipIntro(page);
    await page.goto('/');
    await signIn(page, person);
    await expect(page).toHaveURL(firstPage);
    // Waits until the sign-in has settled, because the next goto would cut off what is still
    // running.
    await expect(page.locator('ion-modal, ion-loading')).toHaveCount(0);

    // Registered after the first sign-in, where the form is supposed to show, so it watches the
    // restart alone. The observer catches even a form that flashes up between two checks, and the
    // class on the root element remains as a trace.
    await page.addInitScript(() => {
      const look = () =>
        document.querySelector('app-login form') && document.documentElement.classList.add('form-seen');
      // The document itself is observed because the html element may not exist yet when an init
      // script runs.
      new MutationObserver(look).observe(document, { subtree: true, childList: true });
    });
    // While the answer is held, the waiting screen stays up long enough to be checked and
    // pictured.
    const answer = backEnd.hold('getUserProfile');
    await page.goto('/');
    await expect(page.getByText('Please wait while we load your profile.')).toBeVisible();
    await picture(page, 'start');
    answer();
    await expect(page).toHaveURL(firstPage);
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await expect(page.locator('.form-seen')).toHaveCount(0);
    // The newest profile request belongs to the time after the restart, so it shows that the
    // stored session is still this person's.
    expect(backEnd.sent('getUserProfile').at(-1)!.headers()['authorization']).toContain(person);
  });
}

test('the app opens without a signal', async ({ page, context }) => {
  await staySignedIn(page, 'jordan');
  await context.setOffline(true);
  await page.goto('/');
  await expect(page).toHaveURL(homeOf('jordan'));
  await expect(page.locator('ion-modal, ion-alert')).toHaveCount(0);
});

test('the app opens even if all requests fail', async ({ page, backEnd }) => {
  await staySignedIn(page, 'jordan');
  backEnd.reply('.sentrova.example', 'lost');
  await page.goto('/');
  await expect(page).toHaveURL(homeOf('jordan'));
  await expect(page.getByText('Please reload to see')).toBeVisible();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  expect(backEnd.sent('terms-policy')).toEqual([]);
});

test('a stored profile blocks the user only if the server does not answer', async ({ page, backEnd }) => {
  const blocked = profileOf('jordan', { isSupplierBlocked: true });
  await staySignedIn(page, 'jordan', { 'capacitor-storage_user_details': blocked });
  // On the first start the request is lost, so the stored copy counts and blocks. On the second,
  // the server sends a profile without the block, and that overrules the stored one.
  backEnd.reply('getUserProfile', 'lost', profileReply('jordan'));
  await page.goto('/');
  await expect(page.getByRole('dialog', { name: 'Blocked' })).toBeVisible();
  await page.goto('/');
  await expect(page).toHaveURL(homeOf('jordan'));
});

test('the app opens after 15 seconds if a request gets no answer', async ({ page, backEnd }) => {
  // The middle part is a token payload in Base64. Its exp of 1 means one second into 1970, so the
  // token has long expired and the start has to ask for a new one.
  await staySignedIn(page, 'jordan', { 'capacitor-storage_user_access_token': `x.${btoa('{"exp":1}')}.x` });
  backEnd.reply('/token', 'never');
  // The clock has to be in place before the app loads, so that the app's timers run on it.
  await page.clock.install({ time: morning });
  await page.goto('/');
  // Time may jump only once the request is under way. An earlier jump could pass before the app
  // has begun to wait, and the 15 seconds would then not run out.
  await page.waitForRequest('**/token');
  await page.clock.fastForward(15_000);
  await expect(page).toHaveURL(homeOf('jordan'));
});

test('new terms stay open however long the user reads, and the rest loads meanwhile', async ({ page, backEnd }) => {
  await staySignedIn(page, 'casey');
  backEnd.reply('enhanceprofile', 'never');
  await page.clock.install({ time: morning });
  await page.goto('/');
  const terms = page.getByRole('button', { name: 'Agree and Continue' });
  await expect(terms).toBeVisible();
  // The request goes out while the terms are still open, so the loading does not wait for the
  // reader.
  await expect.poll(() => backEnd.sent('enhanceprofile').length).toBe(1);
  // A minute is four times the 15 seconds after which a start gives up on a silent request. Had
  // the reading time counted, the terms would be gone by now.
  await page.clock.fastForward(60_000);
  await expect(terms).toBeVisible();
  await expect(page).toHaveURL(/\/login$/);
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(homeOf('casey'));
});

test('a picture is reported as lost, once, if the app was closed while its camera was open', async ({ page }) => {
  // This entry is what an app leaves behind if it ends while the camera is open.
  await staySignedIn(page, 'jordan', { 'CapacitorStorage.isCameraOpen': true });
  await page.goto('/');
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('the picture is lost');
  await expect(page).toHaveURL(homeOf('jordan'));
  await picture(page, 'lost-picture');
  await alert.getByRole('button', { name: 'Ok' }).click();
  // The second start has to stay silent, which requires the first one to have cleared the entry.
  await page.goto('/');
  await expect(page).toHaveURL(homeOf('jordan'));
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(alert).toHaveCount(0);
});

test('a lost picture is reported even if the user does not pass the lock', async ({ page }) => {
  // The second entry makes the start ask a question, which the listener below dismisses. The
  // report has to come all the same.
  const stored = { 'CapacitorStorage.isCameraOpen': true, 'CapacitorStorage.user_touchid': true };
  await staySignedIn(page, 'jordan', stored);
  page.on('dialog', (question) => void question.dismiss());
  await page.goto('/');
  await expect(page.getByRole('alertdialog')).toContainText('the picture is lost');
  await expect(page).toHaveURL('/login');
});

test('a session that the server has ended leads to the sign-in form', async ({ page, backEnd }) => {
  await staySignedIn(page, 'jordan');
  const over = { Status: 'Error', ResponseError: { errorCode: '5000', longMessage: 'Over', shortMessage: '' } };
  backEnd.reply('getUserProfile', { body: { CorvinResponse: over } });
  await page.goto('/');
  // The address is empty here, whereas it stays filled in after the user has signed out with the
  // button.
  await expect(page.getByLabel('Email Address')).toHaveValue('');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('canned-jordan');
});

test('the passcode keeps others out', async ({ page, backEnd }) => {
  await staySignedIn(page, 'jordan', passcode);
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Enter Passcode' })).toBeVisible();
  await expect(page).toHaveURL(/\/login$/);
  const detail = { tap: true, message_id: 'M1' };
  // Imitates a tap on a notification for message M1. While the lock is up, it must not load any
  // messages.
  await page.evaluate((detail) => window.dispatchEvent(new CustomEvent('push-message', { detail })), detail);
  // The absence of a request cannot be awaited, so the app gets half a second in which a wrong one
  // would show.
  await page.waitForTimeout(500);
  expect(backEnd.sent('messagecenter/messages')).toEqual([]);
  for (const digit of '1234') await page.getByRole('button', { name: digit, exact: true }).click();
  await expect(page).toHaveURL(homeOf('jordan'));

  await page.goto('/');
  // Leaving the passcode prompt gives up the session: the token goes from storage, while the
  // address stays in the form.
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByLabel('Email Address')).toHaveValue(people.jordan);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('canned-jordan');
});

test('maintenance covers the app until it is over, at the start and later', async ({ page, backEnd }) => {
  const notice = page.getByText("We'll be back online shortly.");
  // Each call changes what the app learns the next time it asks, so maintenance can begin and end
  // while the page is open.
  const down = (isMaintenance: boolean) => backEnd.reply('realtime.', serviceState({ isMaintenance }, 200));
  await staySignedIn(page, 'jordan');
  down(true);
  await page.goto('/');
  await expect(notice).toBeVisible();
  await picture(page, 'maintenance');
  await page.keyboard.press('Escape');
  await page.waitForTimeout(500);
  await expect(notice).toBeVisible();
  await expect(page).toHaveURL(/\/login$/);
  // There is no reload after this, so the app has to ask again by itself to notice the end.
  down(false);
  await expect(page).toHaveURL(homeOf('jordan'));
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // The accounts bring the profile up to date once more after the start.
  await expect.poll(() => backEnd.sent('getUserProfile').length).toBe(2);

  down(true);
  await expect(notice).toBeVisible();
  down(false);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(homeOf('jordan'));
  // Still two: maintenance in a running app covers the page and must not start the app over.
  expect(backEnd.sent('getUserProfile')).toHaveLength(2);
});

test.describe('in the background', () => {
  test('a return to the app keeps the page and updates its data', async ({ page, backEnd }) => {
    const asked = (path: string) => backEnd.sent(path).length;
    await staySignedIn(page, 'jordan');
    await page.goto('/');
    // The accounts also update the profile, and this is their last request.
    await expect.poll(() => asked('packages/eligible')).toBe(1);
    // Taken after the last request of the start, when the number no longer moves.
    const before = asked('getUserProfile');
    await setHidden(page, true);
    await setHidden(page, false);
    await expect.poll(() => asked('packages/eligible')).toBe(2);
    // The accounts have sent their last request by now, so a surplus profile request would already
    // be counted.
    expect(asked('getUserProfile')).toBe(before + 1);
    await expect(page).toHaveURL(homeOf('jordan'));
    await expect(page.locator('ion-modal, ion-loading, ion-alert')).toHaveCount(0);
  });

  test('an app started in the background asks for the passcode only once the user opens it', async ({ page }) => {
    await staySignedIn(page, 'jordan', passcode);
    // The property has to be configurable, or it could not be redefined when the app comes to the
    // foreground.
    await page.addInitScript(() => Object.defineProperty(document, 'hidden', { value: true, configurable: true }));
    await page.goto('/');
    await expect(page.getByText('Please wait while we load your profile.')).toBeVisible();
    await page.waitForTimeout(1000);
    // The one modal is the waiting screen. A passcode prompt would make it two.
    await expect(page.locator('ion-modal')).toHaveCount(1);
    await setHidden(page, false);
    await expect(page.getByRole('heading', { name: 'Enter Passcode' })).toBeVisible();
  });
});
