// Draws the phones' icons and the iPhone's launch picture from `icon.svg`.
// Run this after a change to it: node tools/draw-icons.js
import { chromium } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { findChromium } from './chromium.js';

const ios = 'ios/App/App/Assets.xcassets';
const android = 'android/app/src/main/res';
const pictures = [
  { file: `${ios}/AppIcon.appiconset/AppIcon-512@2x.png`, size: 1024, margin: '20%' },
  { file: `${ios}/Splash.imageset/splash-2732x2732.png`, size: 2732, margin: '42%' },
  // Android adds its own background colour to these.
  { file: `${android}/mipmap-xxxhdpi/ic_launcher_foreground.png`, size: 432, margin: '30%', isTransparent: true },
  { file: `${android}/drawable-xxxhdpi/ic_notification.png`, size: 96, margin: '4%', isTransparent: true },
];

const drawing = readFileSync('tools/icon.svg', 'utf8');
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const { file, size, margin, isTransparent = false } of pictures) {
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(`
    <style>
      body { margin: 0 }
      svg { display: block; box-sizing: border-box; height: 100vh; padding: ${margin} }
      ${isTransparent ? 'svg { background: none !important }' : ''}
    </style>
    ${drawing}`);
  await page.screenshot({ path: file, omitBackground: isTransparent });
}
await browser.close();
