import { defineConfig } from '@playwright/test';
import { findChromium } from '../tools/chromium.js';

export default defineConfig({
  testDir: '.',
  outputDir: '../test-results',
  fullyParallel: true,
  forbidOnly: !!process.env['CI'],
  reporter: 'list',
  use: {
    baseURL: 'https://app.example',
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    serviceWorkers: 'block',
    launchOptions: { executablePath: findChromium() },
  },
});
