/*
 * Sets up the browser journeys: Playwright starts the built client and the test backend, waits
 * until both addresses answer, and then runs the tests in a window of phone size.
 */
import { defineConfig } from '@playwright/test';
import { backendOrigin, backendPort, clientOrigin, clientPort } from './e2e/addresses.ts';
import { findBrowser } from './scripts/browser.ts';

/**
 * Where no browser is found, Playwright looks for an installed Chrome through its channel instead.
 */
const executablePath = findBrowser();

/**
 * Four tests run at once, even out of one file, so none may rely on what another left behind.
 */
export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results/journeys',
  fullyParallel: true,
  forbidOnly: Boolean(process.env['CI']),
  workers: 4,
  timeout: 120_000, // for a slow machine: nothing waits that long on a quick one
  expect: { timeout: 15_000 },
  reporter: [['list'], ['junit', { outputFile: 'test-results/journeys.xml' }]],
  use: {
    baseURL: clientOrigin,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-IN',
    timezoneId: 'Asia/Kolkata',
    contextOptions: { reducedMotion: 'reduce' },
    trace: { mode: 'retain-on-failure', screenshots: false },
    screenshot: 'only-on-failure',
    ...(executablePath ? { launchOptions: { executablePath } } : { channel: 'chrome' }),
  },
  webServer: [
    { command: `node scripts/serve.ts dist/e2e ${clientPort}`, url: clientOrigin },
    { command: 'node backend/main.ts', url: `${backendOrigin}/control/9820000000`, env: { PORT: String(backendPort) } },
  ],
});
