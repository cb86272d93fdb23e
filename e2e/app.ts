import { AxeBuilder } from '@axe-core/playwright';
import { test as base, expect, Locator, Page } from '@playwright/test';
import { statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { isoDay } from '../src/app/core/time/date-formats';
import { UserProfile } from '../src/app/core/profile/user-profile';
import { landingRoute } from '../src/app/shell/landing-route';
import { BackEnd, cannedAnswer, Reply } from './back-end';
import { hurryAnimations, mendClock, mendSignal, watchModals } from './browser';

export { expect };

const root = fileURLToPath(new URL('../', import.meta.url));
const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile();

interface Fixtures {
  /** Which build the page runs. */
  build: 'dist' | '.cache/bench';
  /** The speed of animations: 1 is a phone's. */
  speed: number;
  backEnd: BackEnd;
}

/**
 * A test whose page runs the production build against a simulated back end, without a server or a port. All other
 * requests fail. The test fails if the app logs an error, or if Ionic logs a warning, such as of a missing icon.
 */
export const test = base.extend<Fixtures>({
  build: ['dist', { option: true }],
  speed: [10, { option: true }],
  backEnd: async ({}, use) => use(new BackEnd()),
  page: async ({ page, build, speed, backEnd }, use) => {
    const faults: string[] = [];
    page.on('pageerror', (error) => faults.push(String(error)));
    page.on('console', (message) => {
      if (message.type() === 'error' || message.text().startsWith('[Ionic')) faults.push(message.text());
    });
    await page.route('**', (route) => route.abort());
    await page.route('https://app.example/**', (route) => {
      const file = root + build + new URL(route.request().url()).pathname;
      return route.fulfill({ path: isFile(file) ? file : `${root}${build}/index.html` });
    });
    await backEnd.listen(page);
    mendSignal(page, backEnd);
    mendClock(page);
    watchModals(page);
    await hurryAnimations(page, speed);
    await use(page);
    // The browser itself logs each request that fails.
    expect(faults.filter((fault) => !fault.startsWith('Failed to load resource'))).toEqual([]);
  },
});

/** Opens the bench build and waits until `window.bench` offers the app's services. */
export async function openBench(page: Page, address = '/'): Promise<void> {
  await page.goto(address);
  await page.waitForFunction('window.bench');
}

/** Saves a picture of the screen in `pictures/`, for people to look at. */
export async function picture(page: Page, name: string): Promise<void> {
  await page.screenshot({ path: `pictures/${name}.png`, animations: 'disabled' });
}

/** Waits until one page has replaced another. Until then both are in view, and the app ignores swipes and "Back". */
export async function pageSettled(page: Page): Promise<void> {
  const inView = '.ion-page:not(.ion-page-hidden)';
  await expect(page.locator(`ion-router-outlet > ${inView} ~ ${inView}`)).toHaveCount(0);
}

/** Skips the rule against disabled zooming, because text grows with the system's setting instead. */
export async function expectAccessible(page: Page): Promise<void> {
  await pageSettled(page);
  // Without legacy mode, each check opens another tab for its result.
  const { violations } = await new AxeBuilder({ page }).setLegacyMode().disableRules('meta-viewport').analyze();
  expect(violations.map(({ id, nodes }) => ({ id, at: nodes.map((node) => node.html) }))).toEqual([]);
}

/** The users for whom the back end has answers. */
export const people = {
  jordan: 'jordan.reyes@brightline.example',
  casey: 'casey.lind@brightline.example',
  riley: 'riley.moss@meadowortho.example',
  sam: 'sam.whitaker@northfield.example',
  robin: 'robin.vale@northfield.example',
};

const introSeen = {
  'CapacitorStorage.user_loginIntroStatus': { introDone: true },
  'CapacitorStorage.user_loginIntro': { skipIntro: true },
};

/** Fills the app's storage before its first start. Later starts keep what is stored by then. */
async function storeFirst(page: Page, items: object): Promise<void> {
  await page.addInitScript((items) => {
    // Frames show pages of other sites, which have no storage.
    if (parent !== window || localStorage.length) return;
    for (const [key, value] of Object.entries(items)) localStorage.setItem(key, JSON.stringify(value));
  }, items);
}

/** Starts the app as if the user had already seen the intro. */
export const skipIntro = (page: Page): Promise<void> => storeFirst(page, introSeen);

/** Returns a person's canned profile, with changes. */
export function profileOf(person: keyof typeof people, changes: Partial<UserProfile> = {}): UserProfile {
  const file = person === 'jordan' ? 'userProfile' : `userProfile.${person}`;
  const answer = cannedAnswer<{ CorvinResponse: { UserProfile: UserProfile } }>(`common/auth/${file}.json`);
  return { ...answer.CorvinResponse.UserProfile, ...changes };
}
export const profileReply = (...whose: Parameters<typeof profileOf>): Reply => ({
  body: { CorvinResponse: { Status: 'Ok', UserProfile: profileOf(...whose) } },
});

/** Returns the address of a person's first page. */
export const homeOf = (person: keyof typeof people): string => landingRoute(profileOf(person), false)!;

/** Starts the app as if the person had signed in earlier. `more` adds items to the app's storage. */
export async function staySignedIn(page: Page, person: keyof typeof people, more: object = {}): Promise<void> {
  await storeFirst(page, {
    ...introSeen,
    'CapacitorStorage.user_id': people[person],
    'capacitor-storage_user_details': profileOf(person),
    'capacitor-storage_user_access_token': `canned-${person}`,
    'capacitor-storage_refresh_token': `canned-refresh-${person}`,
    ...more,
  });
}

/** Without this, Casey would have to agree to the terms at each start. */
async function agreeToTerms(page: Page): Promise<void> {
  const json = { tosAcknowledged: true, gppAcknowledged: true };
  const headers = { 'access-control-allow-origin': '*' };
  await page.route(/\/terms-policy$/, (route) => route.fulfill({ json, headers }));
}

/** 10 a.m. in New York (11 a.m. in summer), so that today's visits are on the same date in all time zones. */
export const morning = `${isoDay(new Date())}T15:00:00Z`;

/**
 * Opens a page as a signed-in person, in the morning, on a clock that the test can advance. The page gets none of the
 * records that another page would hand to it.
 */
export async function openAs(page: Page, person: keyof typeof people, url = homeOf(person)): Promise<void> {
  await staySignedIn(page, person);
  if (person === 'casey') await agreeToTerms(page);
  await page.clock.install({ time: morning });
  await page.goto('/');
  await page.waitForURL(homeOf(person));
  await expect(page.locator('ion-modal, ion-loading')).toHaveCount(0);
  if (url === homeOf(person)) return;
  // Opens the page without restarting the app.
  await page.evaluate((url) => {
    history.pushState(null, '', url);
    dispatchEvent(new PopStateEvent('popstate'));
  }, url);
}

/** Fills in the sign-in form and sends it. */
export async function signIn(page: Page, person: keyof typeof people): Promise<void> {
  await page.getByLabel('Email Address').fill(people[person]);
  await page.getByLabel('Password').fill('correct horse');
  await page.getByRole('button', { name: 'Log in' }).click();
}

/** Answers "Yes" to each of the facility's declarations. */
export async function declareAll(page: Page): Promise<void> {
  for (const [place, next] of [
    ['1 of 3', 'Next'],
    ['2 of 3', 'Next'],
    ['3 of 3', 'Save & Continue'],
  ] as const) {
    await expect(page.getByText(place)).toBeVisible();
    const button = page.getByRole('button', { name: next });
    // The button stays the same, and keeps the focus.
    if (place !== '1 of 3') await expect(button).toBeFocused();
    await page.getByRole('radio', { name: 'Yes' }).check();
    await button.click();
    // The next declaration slides in a moment later.
    await page.clock.fastForward(1000);
  }
}

/** Advances the clock second by second until the element is visible. */
export async function expectSoon(page: Page, locator: Locator): Promise<void> {
  await expect(async () => {
    await page.clock.fastForward(1000);
    await expect(locator).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [0] });
}

/** Sends the app to the background, or brings it back. */
export async function setHidden(page: Page, isHidden: boolean): Promise<void> {
  await page.evaluate((isHidden) => {
    Object.defineProperty(document, 'hidden', { value: isHidden, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isHidden);
}

/** Resolves with a function that returns the analytics events since then. */
export async function listenToEvents(page: Page): Promise<() => Promise<string>> {
  await page.evaluate(() => {
    const told: string[] = [];
    console.debug = (...event: unknown[]) => told.push(JSON.stringify(event));
    Object.assign(window, { told });
  });
  return () => page.evaluate(() => (window as unknown as { told: string[] }).told.join());
}
