// Warns when a build for users holds the example in place of the terms of the service packages.
import { readFileSync } from 'node:fs';

const file = 'src/assets/mock/terms_of_use/terms_of_use.json';
if (readFileSync(file, 'utf8').includes('<b>EXAMPLE.</b>')) {
  console.warn(`\nWarning: ${file} still holds the example. Put the terms of the service packages there.`);
}
