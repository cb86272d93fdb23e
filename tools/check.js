// Runs everything that `npm test` checks before the browser tests, side by side, as one check alone keeps few cores
// busy. The output of each check is printed in one piece when it ends.
import { exec } from 'node:child_process';

const run = (check) =>
  new Promise((resolve) => {
    exec(`npm run -s ${check} 2>&1`, { maxBuffer: Infinity }, (error, output) => {
      console.log(`${error ? '✘' : '✔'} ${check}\n${output.trim()}\n`);
      resolve(error ? [check] : []);
    });
  });

const checks = ['build', 'unit', 'lint', 'types', 'format:check', 'layers'];
const failed = (await Promise.all(checks.map(run))).flat();
if (failed.length) {
  console.error(`Failed: ${failed.join(', ')}`);
  process.exitCode = 1;
}
