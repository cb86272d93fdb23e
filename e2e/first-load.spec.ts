/*
 * Adds up the compressed size of what the app loads from its own host until the first title shows.
 * The sizes come from the built files on disk.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gzipSync } from 'node:zlib';
import { expect, test } from './app';

/** Leaves room for package updates. Before you raise it, look for what can be loaded later. */
const LIMIT = 240_000;

test('the first load stays small enough for a hospital entrance', async ({ page }) => {
  const loaded: string[] = [];
  page.on('requestfinished', (request) => {
    const { hostname, pathname } = new URL(request.url());
    // Other hosts have no file in dist to measure.
    if (hostname === 'app.example') loaded.push(pathname);
  });
  await page.goto('/');
  await expect(page.locator('ion-title')).toBeVisible();
  const sizes = loaded.map((path) => {
    const file = fileURLToPath(new URL(`../dist/${path === '/' ? 'index.html' : path}`, import.meta.url));
    return gzipSync(readFileSync(file)).length;
  });
  const total = sizes.reduce((sum, size) => sum + size, 0);
  // With too few files the total would pass without proving anything, as an empty list adds up to
  // 0.
  expect(sizes.length).toBeGreaterThan(2);
  expect(total).toBeLessThan(LIMIT);
});
