// Runs the unit tests. Their reporter also writes colour codes to files and pipes, where they hide failures.
import { spawnSync } from 'node:child_process';

if (!process.stdout.isTTY) process.env.NO_COLOR = '1';
const options = { stdio: 'inherit', shell: process.platform === 'win32' };
process.exit(spawnSync('ng', ['test', '--no-watch', ...process.argv.slice(2)], options).status ?? 1);
