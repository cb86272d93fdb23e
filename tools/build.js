// Makes the builds that the browser tests run on: the production build, and one that exposes the app's services
// (`e2e/bench`). Each is made again only if one of its sources has changed.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const sourceFiles = ['src', 'e2e/bench']
  .flatMap((folder) => readdirSync(folder, { withFileTypes: true, recursive: true }))
  .filter((entry) => entry.isFile())
  .map((entry) => join(entry.parentPath, entry.name))
  .filter((file) => !/\.spec\.ts$|^src\Wtesting\W/.test(file));
const hash = createHash('sha256');
const settings = ['package-lock.json', 'angular.json', '.browserslistrc', 'tsconfig.json', 'tsconfig.app.json'];
for (const file of [...settings, ...sourceFiles.sort()]) {
  hash.update(file).update('\0').update(readFileSync(file)).update('\0');
}
const sources = hash.digest('hex');

for (const [configuration, output] of [
  ['production', 'dist'],
  ['bench', '.cache/bench'],
]) {
  const stamp = `${output}/.built-from`;
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === sources) {
    console.log(`The ${configuration} build is up to date.`);
    continue;
  }
  const options = { stdio: 'inherit', shell: process.platform === 'win32' };
  const { status } = spawnSync('ng', ['build', '--configuration', configuration], options);
  if (status !== 0) process.exit(1);
  writeFileSync(stamp, sources);
}
