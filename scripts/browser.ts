import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The browser that journeys run in: the one named by CHROME_BIN, else the first found on the PATH. */
export function findBrowser(): string | undefined {
  if (process.env['CHROME_BIN']) return process.env['CHROME_BIN'];
  // The shell without windows needs half the processor time of the whole browser.
  return findProgram(
    'chromium-headless-shell',
    'chromium',
    'chromium-browser',
    'google-chrome',
    'google-chrome-stable',
  );
}

/** Where on the PATH the first of these is that is there. */
export function findProgram(...names: string[]): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(delimiter).filter(Boolean);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isProgram);
}

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
