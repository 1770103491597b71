import { environment as production } from './environment.production';

/** Journeys run the optimised client; the stand-in backend listens one port above the address it is opened at. */
const standIn = `${location.protocol}//${location.hostname}:${Number(location.port) + 1}`;

export const environment: typeof production = {
  ...production,
  production: false, // faults show in the console, where journeys look for them
  backendHost: standIn,
  paymentPageHost: standIn,
  paymentTestPageHost: standIn,
  ifscLookup: `${standIn}/ifsc/`,
  /** The journey that reads the reports says where they go. */
  crashReportDsn: (globalThis as { crashReportDsn?: string }).crashReportDsn ?? '',
  mapProvider: { host: standIn, accessToken: 'stand-in', credit: '© Stand-in maps' },
};
