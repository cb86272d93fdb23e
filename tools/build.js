// The production build, made again only when something that it is made of has changed.
import { execSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const stamp = 'dist/.built-from';
const sources = ['package-lock.json', 'angular.json', 'tsconfig.json', 'tsconfig.app.json', 'src'];

function filesIn(path) {
  const entries = readdirSync(path, { withFileTypes: true, recursive: true });
  return entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name));
}

const hash = createHash('sha256');
const files = sources
  .flatMap((path) => (path === 'src' ? filesIn(path) : path))
  .filter((file) => !file.endsWith('.spec.ts'));
for (const file of files.sort()) hash.update(file).update('\0').update(readFileSync(file)).update('\0');
const now = hash.digest('hex');

if (existsSync(stamp) && readFileSync(stamp, 'utf8') === now) {
  console.log('The production build is up to date.');
} else {
  execSync('ng build', { stdio: 'inherit' });
  writeFileSync(stamp, now);
}
