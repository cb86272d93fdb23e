/*
 * Drives the sign-in form in a browser: first visit, refused, expired, offline and blocked
 * sign-ins, then the passcode, the face question and the hand-off after a web sign-up. The tests
 * queue special answers of the back end before the request that needs them, sign in, and check the
 * address, the visible texts and sometimes the recorded requests. Answers queued in one call are
 * used in order, so a failure can be followed by a success. Where a home page is expected,
 * skipIntro has to run before the app loads; the first test leaves it out and therefore lands on
 * the intro.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, openBench, people, picture, profileReply, signIn, skipIntro, test } from './app';
import { Reply } from './back-end';
import type { Bench } from './bench/main';

/**
 * This declares a type and creates no value. The object is a global inside the page, so it can be
 * used in functions passed to page.evaluate, but not in the test's own process.
 */
declare const bench: Bench;

/** What the identity service answers when it refuses a password. */
const refusal = (code: string): Reply => ({
  status: 400,
  body: { error: 'invalid_grant', error_description: JSON.stringify({ code }) },
});

test('the first sign-in leads to the intro, and signing out back to the form', async ({ page, backEnd }) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in' })).toBeDisabled();
  await expectAccessible(page);
  await picture(page, 'login');
  await signIn(page, 'jordan');
  await expect(page).toHaveURL(/\/intro$/);
  // The body is form-encoded, hence %40 for the @ and %20 for the space in the password. The
  // trailing & leaves open which fields follow.
  expect(backEnd.sent('/token')[0]!.postData()).toContain(
    'username=jordan.reyes%40brightline.example&password=correct%20horse&returnContentType=json&grant_type=password&',
  );

  await page.getByRole('button', { name: 'Sign Out' }).click();
  await expect(page).toHaveURL(/\/login$/);
  await expect(page.getByLabel('Email Address')).toHaveValue(people.jordan);
  await expect(page.getByLabel('Password')).toHaveValue('');
});

test('screen readers do not call a correct address invalid', async ({ page }) => {
  await page.goto('/');
  const email = page.getByLabel('Email Address');
  await email.fill(people.jordan);
  // The dotted path reaches into the element's ValidityState, which is the browser's own verdict
  // and appears in no visible text.
  await expect(email).toHaveJSProperty('validity.valid', true);
});

test('a user who signs in before the launch has begun sees all texts', async ({ page, backEnd }) => {
  await skipIntro(page);
  // An init script runs before the page's own scripts, so the app finds the replaced timer from
  // its first line on. It has to be registered before goto.
  await page.addInitScript(() => {
    // The original timer is kept here because the replacement below would otherwise call itself
    // without end.
    const wait = window.setTimeout.bind(window);
    // The launch begins a second after the form appears. Here it never begins.
    const withoutLaunch = (run: () => void, delay?: number) => (delay === 1000 ? 0 : wait(run, delay));
    // Timers of exactly 1000 ms are dropped and others pass through unchanged. The returned 0 is
    // no valid timer id, so clearing it later does nothing.
    Object.assign(window, { setTimeout: withoutLaunch });
  });
  await page.goto('/');
  await signIn(page, 'jordan');
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  await page.locator('app-toolbar ion-menu-button').click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(page.getByText('Enable Pin')).toBeVisible();
  // The launch would have asked whether the service is up.
  expect(backEnd.sent('realtime.')).toEqual([]);
});

test('a wrong password can be corrected', async ({ page, backEnd }) => {
  await skipIntro(page);
  // The first token request gets the refusal, the second one the tokens. Both are queued before
  // the first attempt.
  backEnd.reply('/token', refusal('SSOP_001'), { body: { access_token: 'canned-jordan', refresh_token: 'r' } });
  await page.goto('/');
  await signIn(page, 'jordan');
  await expect(page.getByText('Please check your User Name and Password and try again.')).toBeVisible();
  await picture(page, 'login-refused');
  await page.getByRole('button', { name: 'Ok' }).click();
  // The refused password is not kept, so the second attempt has to bring its own.
  await expect(page.getByLabel('Password')).toHaveValue('');
  await signIn(page, 'jordan');
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
});

test('an expired password leads to a new one', async ({ page, backEnd }) => {
  backEnd.reply('/token', refusal('SSOP_004'));
  await page.goto('/');
  await signIn(page, 'jordan');
  await expect(page.getByText('Password Expired')).toBeVisible();
  await page.getByRole('button', { name: 'Forgot Password' }).click();
  await expect(page).toHaveURL(/\/forgot-password$/);
  // Ionic can keep the page underneath in the DOM, and the login form has a field with the same
  // label. Without this scope the locator could match both, which Playwright rejects.
  const email = page.locator('app-forgot-password').getByLabel('Email Address');
  // This address has characters that a form body must escape: é becomes its two UTF-8 bytes
  // %C3%A9, the braces become %7B and %7D, and the @ becomes %40.
  await email.fill('josé{1}@brightline.example');
  await expectAccessible(page);
  await picture(page, 'forgot-password');
  // Nobody is told to expect an e-mail before the server has sent one.
  backEnd.reply('forgotPassword', 'lost', { body: {} });
  // This request is lost and ends in a dialog that Ok closes. The second press of Next gets the
  // queued success, and the confirmation follows.
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByText('You will receive a confirmation email shortly.')).toBeVisible();
  await picture(page, 'forgot-password-sent');
  expect(backEnd.sent('forgotPassword')[0]!.postData()).toBe(
    'ncv=&userEmailAddress=jos%C3%A9%7B1%7D%40brightline.example',
  );
  await page.getByRole('button', { name: 'Back to Login' }).click();
  await expect(page).toHaveURL(/\/login$/);
});

test('the form stays without a signal, and works once the signal is back', async ({ page, context }) => {
  await skipIntro(page);
  await page.goto('/');
  await expect(page.getByLabel('Email Address')).toBeVisible();
  // The signal goes only now because the page itself has to load first.
  await context.setOffline(true);
  await signIn(page, 'jordan');
  await page.getByRole('button', { name: 'Ok' }).click();
  await context.setOffline(false);
  // One press without typing is enough only if the form has kept the address and the password,
  // unlike after a refused password.
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
});

test('the form stays usable if the profile does not load', async ({ page, backEnd }) => {
  await skipIntro(page);
  // The password is accepted here, but the profile request after it is lost. The next press of the
  // button gets the profile.
  backEnd.reply('getUserProfile', 'lost', profileReply('jordan'));
  await page.goto('/');
  await signIn(page, 'jordan');
  await page.getByRole('button', { name: 'Ok' }).click();
  // The dialog has to be gone before the next press, or it could lie over the button.
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
});

test('a build that is too old has to be updated', async ({ page, backEnd }) => {
  backEnd.reply('getMobileDetails', { body: { CorvinResponse: { Status: 'Ok', forcedVersion: '99' } } });
  await page.goto('/');
  await signIn(page, 'jordan');
  await expect(page.getByRole('button', { name: 'Tap to update' })).toBeVisible();
  // Escape closes many overlays, but a forced update has to outlast it.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Tap to update' })).toBeVisible();
  await picture(page, 'force-update');
});

test('a blocked representative sees why, and is signed out again', async ({ page, backEnd }) => {
  backEnd.reply(
    'getUserProfile',
    profileReply('jordan', { isSupplierBlocked: true, blockedMessage: 'Call your company.' }),
  );
  await page.goto('/');
  await signIn(page, 'jordan');
  await expect(page.getByText('Call your company.')).toBeVisible();
  await picture(page, 'blocked');
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByLabel('Password')).toHaveValue('');
  // The whole storage is searched, so the token is found under whichever key it might have been
  // left.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('canned-jordan');
});

test('hospital staff read the system message, and hide it', async ({ page, backEnd }) => {
  await skipIntro(page);
  backEnd.reply('getUserProfile', profileReply('sam', { isHideSysMessage: false }));
  await page.goto('/');
  await signIn(page, 'sam');
  await expect(page.getByRole('dialog', { name: "What's New" })).toBeVisible();
  await page.getByRole('switch').click();
  await picture(page, 'system-message');
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL(/\/provider-menu\/badging-history$/);
  // Decoding first lets the JSON inside the form body be compared as plain text. Other fields may
  // surround this fragment.
  expect(decodeURIComponent(backEnd.sent('saveHideSystemMessage')[0]!.postData()!)).toContain(
    '"HideSystemMessage":{"userOid":"STF3001","userTypeCode":"MBUYR"}',
  );
});

/** Presses the keys one after the other, and releases them only then. */
async function touch(page: Page, keys: string[]): Promise<void> {
  // Playwright's click releases a key before it presses the next one, so overlapping touches go
  // through the DevTools protocol. Such a session exists only in Chromium.
  const devTools = await page.context().newCDPSession(page);
  const touchPoints: { x: number; y: number; id: number }[] = [];
  for (const [id, name] of keys.entries()) {
    // The box is null for an element that is not visible, so the keys have to be on screen before
    // this function is called.
    const { x, y, width, height } = (await page.getByRole('button', { name, exact: true }).boundingBox())!;
    // A touchStart lists all the fingers that are down, so the points pile up: for keys 1 and 2,
    // the first event carries id 0 and the second ids 0 and 1.
    touchPoints.push({ x: x + width / 2, y: y + height / 2, id });
    await devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  }
  // The protocol wants an empty list for touchEnd, which lifts all fingers at once.
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('the app asks for the passcode after the password', async ({ page }) => {
  await skipIntro(page);
  await page.goto('/');
  await expect(page.getByLabel('Email Address')).toBeVisible();
  // The passcode is stored after the form has appeared, so the app has started without one and
  // still asks for the password first. The value is JSON, hence the inner quotes.
  await page.evaluate(() => localStorage.setItem('CapacitorStorage.user_passcode', '"1234"'));
  await signIn(page, 'jordan');
  await expect(page.getByRole('heading', { name: 'Enter Passcode' })).toBeVisible();
  await page.keyboard.press('Escape');
  const type = async (digits: string) => {
    for (const digit of digits) await page.getByRole('button', { name: digit, exact: true }).click();
  };
  // These two digits have to survive the turn of the phone. With the 44 typed afterwards they make
  // 1244, which differs from 1234, so the fourth digit brings the error and the count returns to
  // 0.
  await type('12');
  await expectAccessible(page);
  await picture(page, 'passcode');
  // The last row of keys is in reach even if the phone lies on its side.
  await page.setViewportSize({ width: 667, height: 320 });
  await expect(page.getByRole('button', { name: '0', exact: true })).toBeInViewport({ ratio: 1 });
  await type('44');
  // These texts have to be in the DOM but may be hidden from sight, for which toBeAttached is
  // enough.
  await expect(page.getByText('Wrong passcode')).toBeAttached();
  await expect(page.getByText('0 of 4 digits entered')).toBeAttached();
  // With fast thumbs, the next key is down before the last one is up.
  await touch(page, ['1', '2']);
  // The two calls give 1, 2, 3, 4. If a press were dropped while another key is down, fewer than
  // four digits would arrive and the home page would not open.
  await touch(page, ['3', '4']);
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('who cancels the question for their face can use the form again', async ({ page }) => {
  await skipIntro(page);
  // The question for the face arrives as a browser dialog. The listener stays attached, so the
  // second sign-in below has to succeed without a yes.
  page.on('dialog', (question) => void question.dismiss());
  await page.goto('/');
  await page.getByText('Enable Face ID').click();
  await signIn(page, 'jordan');
  // The emptied field marks the end of the cancelled attempt. Typing earlier could collide with
  // that reset.
  await expect(page.getByLabel('Password')).toHaveValue('');
  await signIn(page, 'jordan');
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
});

test.describe('after the sign-up on the web', () => {
  // This build offers the global bench object, through which the test reaches the app's own
  // storage.
  test.use({ build: '.cache/bench' });

  test('the new user is signed in without typing', async ({ page, backEnd }) => {
    await skipIntro(page);
    await openBench(page, '/supplier-menu/add-account');
    // Both values are URL-encoded; %26 is &, so the password is s&cret. The app has to decode it
    // once and encode it again for the form body. Without the decoding, the request would carry
    // s%2526cret.
    const handOff = { message: 'mobileAutoLogin', userName: encodeURIComponent(people.sam), key: 's%26cret' };
    // Writing through the app's storage gives the entry the form that the app reads. The goto
    // below starts the app anew, and this start finds the hand-off.
    await page.evaluate((text) => bench.storage.setItem('autoLoginDetails', text), JSON.stringify(handOff));
    await page.goto('/');
    await expect(page).toHaveURL(/\/provider-menu\/badging-history$/);
    expect(backEnd.sent('/token')[0]!.postData()).toMatch(
      /^username=sam\.whitaker%40northfield\.example&password=s%26cret&/,
    );
    // The encoded and the decoded password share the letters cret, so one search covers both.
    expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('cret');
  });
});
