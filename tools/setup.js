// Installs everything that a clone needs to run. Does nothing if that is done already.
// Plain JavaScript that runs on any Node, because the project's own version comes with the packages.
import { execSync } from 'node:child_process';
import { copyFileSync, existsSync, readFileSync } from 'node:fs';
import { findChromium } from './chromium.js';

const run = (command) => execSync(command, { stdio: 'inherit' });
const text = (file) => (existsSync(file) ? readFileSync(file, 'utf8') : '');

const installed = 'node_modules/.installed-lock.json';
if (text(installed) !== text('package-lock.json')) {
  // Without its warnings, as npm checks the packages against the machine's own Node.
  run('npm ci --loglevel=error');
  copyFileSync('package-lock.json', installed);
}

if (process.argv.includes('--chromium') && !findChromium()) {
  const isRootOnDebian = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (isRootOnDebian) run('apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq chromium');
  // Playwright starts its own browser if it is given no other.
  else run('npx playwright install --only-shell chromium');
}
