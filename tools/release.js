// Builds a release with an operator's settings, copies it to the phone projects, and lists what is still missing.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';

const settings = 'src/environments/settings.private.ts';
if (!existsSync(settings)) {
  console.error(`A release needs ${settings}: copy settings.ts, which stands beside it, and fill in the real values.`);
  process.exit(1);
}

// Run in a shell, so that it finds the project's own Node, which may have been installed only now.
const steps = 'ng build --configuration release && cap sync && node tools/find-examples.js';
if (spawnSync(steps, { stdio: 'inherit', shell: true }).status !== 0) process.exit(1);

const { version } = JSON.parse(readFileSync('package.json', 'utf8'));
const [, forcedVersion] = readFileSync('src/environments/environment.ts', 'utf8').match(/forcedVersion: '(.+)'/);
console.log(`This is version ${version}, with the number ${forcedVersion} for the forced update.`);
console.log('Both have to be greater than those of the release before.');
