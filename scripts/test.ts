// Runs every test there is and sums them up: unit tests, the stand-in backend's, journeys in a real browser.
import { spawnSync } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';
import { findBrowser, findProgram } from './browser.ts';

/**
 * Each call of `test` adds to this, and the exit code at the end depends on `failed` alone.
 */
const sum = { passed: 0, failed: 0, skipped: 0 };

const run = (command: string): boolean => spawnSync(command, { shell: true, stdio: 'inherit' }).status === 0;

/** Runs one kind of tests; they leave their results in `file`. */
function test(name: string, command: string, file: string): void {
  console.log(`\n${name}: ${command}`);
  // Otherwise a command that dies before it writes would be credited with the results of an
  // earlier run.
  rmSync(file, { force: true });
  const fine = run(command);
  const results = readResults(file);
  // Counts opening tags by the pieces between them. The character after the name keeps `<error>`
  // apart from `<errors>`; an empty text is one piece and so counts 0.
  const count = (tag: string) => results.split(new RegExp(`<${tag}[\\s>/]`)).length - 1;
  const [all, skipped, failed] = [count('testcase'), count('skipped'), count('failure') + count('error')];
  // Of 10 cases with 1 skipped and 2 failed, 7 passed.
  sum.passed += all - skipped - failed;
  sum.skipped += skipped;
  // A command that fails without a failed case still counts as one failure, so a crash cannot pass
  // unseen.
  sum.failed += fine ? failed : Math.max(failed, 1);
  if (!fine && !failed) console.error(`${name} could not be run to their end`);
}

function readResults(file: string): string {
  try {
    return readFileSync(file, 'utf8');
  } catch {
    return '';
  }
}

/** Whether these packages of Debian's are there now. */
function install(packages: string): boolean {
  // Installing needs root, and `getuid` does not exist on Windows.
  if (process.platform !== 'linux' || process.getuid?.() !== 0) return false;
  return run(`apt-get update && apt-get install -y --no-install-recommends ${packages}`);
}

/** Playwright itself finds an installed Chrome on other systems than Linux. */
function haveBrowser(): boolean {
  if (findBrowser() || process.platform !== 'linux') return true;
  if (install('chromium-headless-shell') || install('chromium')) return true;
  console.error('\nThe journeys need a browser: install Chromium or Chrome, or name one in CHROME_BIN.');
  return false;
}

function haveSafari(): boolean {
  return !!(findProgram('WebKitWebDriver') && findProgram('Xvfb')) || install('webkit2gtk-driver xvfb');
}

const unit = 'test-results/unit.xml';
test('Unit tests', `ng test --watch=false --reporters=default --reporters=junit --output-file=${unit}`, unit);

const backend = 'test-results/backend.xml';
/**
 * Options come in pairs: even places give `--test-reporter=spec`, odd ones
 * `--test-reporter-destination=stdout`. The order of the list therefore matters.
 */
const reporters = ['spec', 'stdout', 'junit', backend].map(
  (to, at) => `--test-reporter${at % 2 ? '-destination' : ''}=${to}`,
);
test('Tests of the stand-in backend', `node --test ${reporters.join(' ')} "backend/**/*.test.ts"`, backend);

const journeys = 'test-results/journeys.xml';
// Asked before the journeys run, since asking may install the driver. Its absence is only told,
// while a missing browser counts as a failure.
if (!haveSafari()) console.log('\nThe journey in Safari is left out: it needs webkit2gtk-driver and xvfb of Debian.');
if (haveBrowser()) test('Journeys', 'npm run e2e', journeys);
else sum.failed++;

console.log(`\n${sum.passed} passed, ${sum.failed} failed${sum.skipped ? `, ${sum.skipped} skipped` : ''}`);
process.exitCode = sum.failed ? 1 : 0;
