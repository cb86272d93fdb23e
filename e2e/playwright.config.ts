import { defineConfig } from '@playwright/test';
import { findChromium } from '../tools/chromium.js';

// What the app's build fills in, for the parts of it that the tests use as well.
Object.assign(globalThis, { MOCK: false });

export default defineConfig({
  testDir: '.',
  outputDir: '../test-results',
  fullyParallel: true,
  forbidOnly: !!process.env['CI'],
  reporter: 'list',
  // On a busy machine a sign-in takes its time.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    baseURL: 'https://app.example',
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    timezoneId: 'America/New_York',
    serviceWorkers: 'block',
    launchOptions: {
      executablePath: findChromium(),
      // Chromium would take a swipe from the edge for itself.
      args: ['--disable-features=OverscrollHistoryNavigation'],
    },
  },
});
