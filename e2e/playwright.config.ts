import { defineConfig } from '@playwright/test';
import { findChromium } from '../tools/chromium.js';

// The app's build defines this constant, and the tests import code that reads it.
Object.assign(globalThis, { MOCK: false });

export default defineConfig({
  testDir: '.',
  outputDir: '../test-results',
  fullyParallel: true,
  // Each browser has several processes, so these tests keep all cores busy.
  workers: '75%',
  forbidOnly: !!process.env['CI'],
  reporter: 'list',
  // Side by side, the longest journeys take up to a minute.
  timeout: 120_000,
  expect: { timeout: 15_000 },
  use: {
    baseURL: 'https://app.example',
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    timezoneId: 'America/New_York',
    serviceWorkers: 'block',
    // Without it, a click that can't land waits for the end of the test, and may not say where.
    actionTimeout: 30_000,
    launchOptions: {
      executablePath: findChromium(),
      // Chromium would otherwise handle swipes from the edge itself.
      args: ['--disable-features=OverscrollHistoryNavigation'],
    },
  },
});
