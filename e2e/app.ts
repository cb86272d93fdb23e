import { AxeBuilder } from '@axe-core/playwright';
import { test as base, expect, Page } from '@playwright/test';
import { statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { BackEnd } from './back-end';

export { expect };

const root = fileURLToPath(new URL('../', import.meta.url));
const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile();

interface Fixtures {
  /** Which build the page runs. */
  build: 'dist' | '.cache/bench';
  backEnd: BackEnd;
}

/**
 * A test whose page talks to the production build and to the tests' back end, without a server or a port. Nothing else
 * answers, and the test fails when the app reports an error to the console.
 */
export const test = base.extend<Fixtures>({
  build: ['dist', { option: true }],
  backEnd: async ({}, use) => use(new BackEnd()),
  page: async ({ page, build, backEnd }, use) => {
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(String(error)));
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
    await page.route('**', (route) => route.abort());
    await page.route('https://app.example/**', (route) => {
      const file = root + build + new URL(route.request().url()).pathname;
      return route.fulfill({ path: isFile(file) ? file : `${root}${build}/index.html` });
    });
    await backEnd.listen(page);
    await use(page);
    // The browser's own note on a request that failed.
    expect(errors.filter((error) => !error.startsWith('Failed to load resource'))).toEqual([]);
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
  riley: 'riley.moss@meadowortho.example',
  sam: 'sam.whitaker@northfield.example',
  robin: 'robin.vale@northfield.example',
};

/** As on a phone whose user has seen the intro. */
export async function skipIntro(page: Page): Promise<void> {
  await page.addInitScript(() => {
    // A page of another site in a frame has no store.
    if (parent !== window) return;
    localStorage.setItem('CapacitorStorage.user_loginIntroStatus', '{"introDone":true}');
    localStorage.setItem('CapacitorStorage.user_loginIntro', '{"skipIntro":true}');
  });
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
  }
}

/** What the phone tells when the app goes to the background or comes back. */
export async function setHidden(page: Page, isHidden: boolean): Promise<void> {
  await page.evaluate((isHidden) => {
    Object.defineProperty(document, 'hidden', { value: isHidden, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isHidden);
}
