// Writes the version of package.json into the app and both phone projects. `npm version` runs this.
import { readFileSync, writeFileSync } from 'node:fs';

const { version } = JSON.parse(readFileSync('package.json', 'utf8'));
for (const [file, former] of [
  ['ios/App/App.xcodeproj/project.pbxproj', /(?<=MARKETING_VERSION = )[^;]+/g],
  ['android/app/build.gradle', /(?<=versionName ")[^"]+/],
  ['src/environments/environment.ts', /(?<=appDisplayVersion: ')[^']+/],
]) {
  writeFileSync(file, readFileSync(file, 'utf8').replace(former, version));
}
