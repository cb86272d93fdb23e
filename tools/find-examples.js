// Warns whoever makes a release of what is still an example: the codes for kiosks, whose pictures say so in a comment,
// and the terms of the service packages.
import { readdirSync, readFileSync } from 'node:fs';

const folder = 'src/assets/img/';
for (const { name } of readdirSync(folder, { withFileTypes: true }).filter((entry) => entry.isFile())) {
  if (readFileSync(folder + name).includes('Example kiosk code')) {
    console.warn(`Warning: ${folder}${name} is still an example, which no kiosk understands.`);
  }
}

const terms = 'src/assets/mock/terms_of_use/terms_of_use.json';
if (readFileSync(terms, 'utf8').includes('<b>EXAMPLE.</b>')) {
  console.warn(`Warning: ${terms} is still an example, which binds nobody.`);
}
