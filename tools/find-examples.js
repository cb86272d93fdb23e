// Warns whoever makes a release of the codes for kiosks that are still examples: their pictures say so in a comment.
import { readdirSync, readFileSync } from 'node:fs';

const folder = 'src/assets/img/';
for (const { name } of readdirSync(folder, { withFileTypes: true }).filter((entry) => entry.isFile())) {
  if (readFileSync(folder + name).includes('Example kiosk code')) {
    console.warn(`Warning: ${folder}${name} is still an example, which no kiosk understands.`);
  }
}
