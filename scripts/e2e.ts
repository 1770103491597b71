// Runs journeys, and first builds the client if it has changed since the last time: npm run e2e -- wallet
import { spawnSync } from 'node:child_process';
import { globSync, statSync, utimesSync } from 'node:fs';

const BUILT = 'dist/e2e/index.html';

function run(output: 'inherit' | 'ignore', ...words: string[]): number {
  return spawnSync(process.execPath, words, { stdio: ['inherit', output, 'inherit'] }).status ?? 1;
}

const changedAt = (file: string): number => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
const sources = globSync(['src/**', 'public/**', 'scripts/build/**', '*.json']).filter(
  (file) => !file.endsWith('.spec.ts'),
);

if (sources.some((file) => changedAt(file) > changedAt(BUILT))) {
  const begun = new Date();
  console.log('The client has changed and is built first.');
  const build = ['node_modules/@angular/cli/bin/ng.js', 'build', '-c', 'production,e2e'];
  const status = run('ignore', ...build);
  if (status) process.exit(status);
  utimesSync(BUILT, begun, begun); // what is changed during a build may not be in it
}
process.exitCode = run('inherit', 'node_modules/@playwright/test/cli.js', 'test', ...process.argv.slice(2));
