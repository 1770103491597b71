// Runs with every `npx cap sync`, once for each platform: gives its project what is kept in one place elsewhere.
import { execFileSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { environment } from '../src/environments/environment.production.ts';

const numbers = (version: string): string => version.replace(/^v/, '');

/** Stores want a number that rises with each version: 1.2.3 becomes 10203. */
function buildNumber(version: string): number {
  const [major = 0, minor = 0, patch = 0] = numbers(version).split('.').map(Number);
  return (major * 100 + minor) * 100 + patch;
}

const platform = process.env['CAPACITOR_PLATFORM_NAME'];
if (platform === 'android') {
  const { appVersion } = environment;
  const lines = [`versionName=${numbers(appVersion)}`, `versionCode=${buildNumber(appVersion)}`];
  writeFileSync('android/version.properties', `${lines.join('\n')}\n`);
  // The build tool's starter comes with the toolkit, in the version that fits it.
  const template = 'node_modules/@capacitor/cli/assets/android-template.tar.gz';
  execFileSync('tar', ['-xzf', template, '-C', 'android', 'gradlew', 'gradlew.bat', 'gradle']);
} else if (platform === 'ios') {
  const { iosVersion } = environment;
  const lines = [`MARKETING_VERSION = ${numbers(iosVersion)}`, `CURRENT_PROJECT_VERSION = ${buildNumber(iosVersion)}`];
  writeFileSync('ios/version.xcconfig', `${lines.join('\n')}\n`);
}
