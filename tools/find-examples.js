// Warns before a release about values that are still examples: settings, the application id, the pictures of kiosk
// codes (marked in a comment), the terms of the service packages, and Firebase's files.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { settings as examples } from '../src/environments/settings.ts';
import { settings } from '../src/environments/settings.private.ts';

/**
 * Walks the example's entries, not the real ones, so a setting that only the real file has is
 * never reported. The result is a flat list of dotted paths: with `{ a: { b: 'x' } }` on both
 * sides it is `['a.b']`.
 */
const unchanged = (values, examples, path = '') =>
  Object.entries(examples).flatMap(([name, example]) => {
    // Arrays come this way too, with the index as the name, as in `list.0`. A group in the example
    // that holds entries must also exist in `values`, or reading from it throws.
    if (typeof example === 'object') return unchanged(values[name], example, `${path}${name}.`);
    return values[name] === example ? [path + name] : [];
  });
const names = unchanged(settings, examples);
if (names.length) console.warn(`Warning: these settings still have their example's value: ${names.join(', ')}.`);

const config = 'capacitor.config.json';
// The quotes are part of the search, so a longer id that merely contains this one doesn't match.
if (readFileSync(config, 'utf8').includes('"example.sentrova.app"')) {
  console.warn(`Warning: ${config} still has the example's application id, which the app sends to the service.`);
}

const folder = 'src/assets/img/';
for (const { name } of readdirSync(folder, { withFileTypes: true }).filter((entry) => entry.isFile())) {
  // Read without an encoding, as pictures may be binary: `includes` then looks for the text's
  // UTF-8 bytes in the buffer.
  if (readFileSync(folder + name).includes('Example kiosk code')) {
    console.warn(`Warning: ${folder}${name} is still an example, which no kiosk understands.`);
  }
}

const terms = 'src/assets/mock/terms_of_use/terms_of_use.json';
if (readFileSync(terms, 'utf8').includes('<b>EXAMPLE.</b>')) {
  console.warn(`Warning: ${terms} is still an example, which binds nobody.`);
}

const plist = 'ios/App/App/GoogleService-Info.plist';
if (readFileSync(plist, 'utf8').includes('sentrova-example')) {
  console.warn(`Warning: ${plist} is still an example: iPhones get no push messages and send no crash reports.`);
}
const json = 'android/app/google-services.json';
// A missing file only causes a warning here. The exit status stays 0, so `tools/release.js`
// carries on.
if (!existsSync(json)) {
  console.warn(`Warning: ${json} is missing: Android phones get no push messages and send no crash reports.`);
}
