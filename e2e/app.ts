import { AxeBuilder } from '@axe-core/playwright';
import { test as base, expect, Page } from '@playwright/test';
import { statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

export { expect };

const dist = fileURLToPath(new URL('../dist', import.meta.url));
const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile();

/**
 * A test whose page talks to the production build, without a server or a port. Nothing else answers,
 * and the test fails when the app reports an error to the console.
 */
export const test = base.extend({
  page: async ({ page }, use) => {
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(String(error)));
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
    await page.route('**', (route) => route.abort());
    await page.route('https://app.example/**', (route) => {
      const file = dist + new URL(route.request().url()).pathname;
      return route.fulfill({ path: isFile(file) ? file : `${dist}/index.html` });
    });
    await use(page);
    expect(errors).toEqual([]);
  },
});

/** Leaves a picture of the screen in `pictures/`, to be looked at. */
export async function picture(page: Page, name: string): Promise<void> {
  await page.screenshot({ path: `pictures/${name}.png`, animations: 'disabled' });
}

/** Text grows with the system's setting instead of the fingers' zoom, so the viewport is left out. */
export async function expectAccessible(page: Page): Promise<void> {
  const { violations } = await new AxeBuilder({ page }).disableRules('meta-viewport').analyze();
  expect(violations.map(({ id, nodes }) => ({ id, at: nodes.map((node) => node.html) }))).toEqual([]);
}
