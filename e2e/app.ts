import { AxeBuilder } from '@axe-core/playwright';
import { test as base, expect, Locator, Page } from '@playwright/test';
import { statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { isoDay } from '../src/app/core/time/date-formats';
import { UserProfile } from '../src/app/core/profile/user-profile';
import { landingRoute } from '../src/app/shell/landing-route';
import { BackEnd, cannedAnswer, Reply } from './back-end';
import { hurryAnimations, mendClock, mendSignal } from './browser';

export { expect };

const root = fileURLToPath(new URL('../', import.meta.url));
const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile();

interface Fixtures {
  /** Which build the page runs. */
  build: 'dist' | '.cache/bench';
  /** How many times as fast as on a phone pages, modals and sheets slide in. */
  speed: number;
  backEnd: BackEnd;
}

/**
 * A test whose page talks to the production build and to the tests' back end, without a server or a port. Nothing else
 * answers, and the test fails when the app reports an error to the console, or Ionic an icon that the page forgot.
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
    await hurryAnimations(page, speed);
    await use(page);
    // The browser's own note on a request that failed.
    expect(faults.filter((fault) => !fault.startsWith('Failed to load resource'))).toEqual([]);
  },
});

/** Opens the build with its services laid open, and waits for them. */
export async function openBench(page: Page, address = '/'): Promise<void> {
  await page.goto(address);
  await page.waitForFunction('window.bench');
}

/** Leaves a picture of the screen in `pictures/`, to be looked at. */
export async function picture(page: Page, name: string): Promise<void> {
  await page.screenshot({ path: `pictures/${name}.png`, animations: 'disabled' });
}

/** Text grows with the system's setting instead of the fingers' zoom, so the viewport is left out. */
export async function expectAccessible(page: Page): Promise<void> {
  // For a moment there are two pages, when one gives way to the other.
  const inView = '.ion-page:not(.ion-page-hidden)';
  await expect(page.locator(`ion-router-outlet > ${inView} ~ ${inView}`)).toHaveCount(0);
  const { violations } = await new AxeBuilder({ page }).disableRules('meta-viewport').analyze();
  expect(violations.map(({ id, nodes }) => ({ id, at: nodes.map((node) => node.html) }))).toEqual([]);
}

/** Whose answers the back end has. */
export const people = {
  jordan: 'jordan.reyes@brightline.example',
  casey: 'casey.lind@brightline.example',
  sam: 'sam.whitaker@northfield.example',
  robin: 'robin.vale@northfield.example',
};

const introSeen = {
  'CapacitorStorage.user_loginIntroStatus': { introDone: true },
  'CapacitorStorage.user_loginIntro': { skipIntro: true },
};

/** Fills the store of a phone that has never run the app. */
async function storeFirst(page: Page, items: object): Promise<void> {
  await page.addInitScript((items) => {
    if (localStorage.length) return;
    for (const [key, value] of Object.entries(items)) localStorage.setItem(key, JSON.stringify(value));
  }, items);
}

/** As on a phone whose user has seen the intro. */
export const skipIntro = (page: Page): Promise<void> => storeFirst(page, introSeen);

/** The canned profile of somebody, with changes. */
export function profileOf(person: keyof typeof people, changes: Partial<UserProfile> = {}): UserProfile {
  const file = person === 'jordan' ? 'userProfile' : `userProfile.${person}`;
  const answer = cannedAnswer<{ CorvinResponse: { UserProfile: UserProfile } }>(`common/auth/${file}.json`);
  return { ...answer.CorvinResponse.UserProfile, ...changes };
}
export const profileReply = (...whose: Parameters<typeof profileOf>): Reply => ({
  body: { CorvinResponse: { Status: 'Ok', UserProfile: profileOf(...whose) } },
});

/** Somebody's first page. */
export const homeOf = (person: keyof typeof people): string => landingRoute(profileOf(person), false)!;

/** As on a phone whose user has signed in and closed the app. It may hold more than that. */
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

/** Otherwise Casey has yet to do so at each start. */
async function agreeToTerms(page: Page): Promise<void> {
  const json = { tosAcknowledged: true, gppAcknowledged: true };
  const headers = { 'access-control-allow-origin': '*' };
  await page.route(/\/terms-policy$/, (route) => route.fulfill({ json, headers }));
}

/** Ten in the morning in New York, in summer eleven: the visits of the day are all on the same day, wherever they are. */
export const morning = `${isoDay(new Date())}T15:00:00Z`;

/**
 * Opens a page as somebody who is signed in, in the morning, on a clock that can be turned. What other pages hand over
 * doesn't come along.
 */
export async function openAs(page: Page, person: keyof typeof people, url = homeOf(person)): Promise<void> {
  await staySignedIn(page, person);
  if (person === 'casey') await agreeToTerms(page);
  await page.clock.install({ time: morning });
  await page.goto('/');
  await page.waitForURL(homeOf(person));
  await expect(page.locator('ion-modal, ion-loading')).toHaveCount(0);
  if (url === homeOf(person)) return;
  // Without a new start.
  await page.evaluate((url) => {
    history.pushState(null, '', url);
    dispatchEvent(new PopStateEvent('popstate'));
  }, url);
}

/** Fills in the form and sends it. */
export async function signIn(page: Page, person: keyof typeof people): Promise<void> {
  await page.getByLabel('Email Address').fill(people[person]);
  await page.getByLabel('Password').fill('correct horse');
  await page.getByRole('button', { name: 'Log in' }).click();
}

/** Answers "Yes" to whatever the facility wants declared. */
export async function declareAll(page: Page): Promise<void> {
  for (const [place, next] of [
    ['1 of 3', 'Next'],
    ['2 of 3', 'Next'],
    ['3 of 3', 'Save & Continue'],
  ] as const) {
    await expect(page.getByText(place)).toBeVisible();
    await page.getByRole('radio', { name: 'Yes' }).check();
    await page.getByRole('button', { name: next }).click();
    // The next one slides in a moment later.
    await page.clock.fastForward(1000);
  }
}

/** Turns the clock until what the app does in a few seconds has come. */
export async function expectSoon(page: Page, locator: Locator): Promise<void> {
  await expect(async () => {
    await page.clock.fastForward(1000);
    await expect(locator).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [0] });
}

/** What the phone tells when the app goes to the background or comes back. */
export async function setHidden(page: Page, isHidden: boolean): Promise<void> {
  await page.evaluate((isHidden) => {
    Object.defineProperty(document, 'hidden', { value: isHidden, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isHidden);
}
