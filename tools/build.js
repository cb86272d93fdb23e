// The production build, made again only when something that it is made of has changed.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const stamp = 'dist/.built-from';

const inSrc = readdirSync('src', { withFileTypes: true, recursive: true })
  .filter((entry) => entry.isFile() && !entry.name.endsWith('.spec.ts'))
  .map((entry) => join(entry.parentPath, entry.name));
const hash = createHash('sha256');
for (const file of ['package-lock.json', 'angular.json', 'tsconfig.json', 'tsconfig.app.json', ...inSrc.sort()]) {
  hash.update(file).update('\0').update(readFileSync(file)).update('\0');
}
const sources = hash.digest('hex');

if (existsSync(stamp) && readFileSync(stamp, 'utf8') === sources) {
  console.log('The production build is up to date.');
} else {
  const { status } = spawnSync('ng', ['build'], { stdio: 'inherit', shell: process.platform === 'win32' });
  if (status !== 0) process.exit(1);
  writeFileSync(stamp, sources);
}
