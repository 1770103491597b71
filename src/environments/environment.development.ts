import { environment as production } from './environment.production';

/** Everything outside the client is played by the stand-in backend on this machine. */
const standIn = 'http://localhost:4300';

export const environment: typeof production = {
  ...production,
  production: false,
  backendHost: standIn,
  paymentPageHost: standIn,
  paymentTestPageHost: standIn,
  ifscLookup: `${standIn}/ifsc/`,
  mapProvider: { host: standIn, accessToken: 'stand-in', credit: '' },
};
