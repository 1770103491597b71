/** Build settings of the production client. The operator fills in the addresses, see README.md. */
export const environment = {
  production: true,
  appVersion: 'v1.1',
  versionWeb: '1.1',
  iosVersion: 'v1.1',
  packageId: 'in.mobilekordin.fleet.prod',
  appBuildDate: '9 July 2024',
  mloggerSeverity: 0,
  loggingTool: 'sentry',
  /** Scheme and host of the backend; every current address lies below it. */
  backendHost: 'https://backend.example',
  /** Scheme and host at which browsers open this client; the bank sends its payers back there. */
  clientHost: 'https://client.example',
  /** Hosts of the bank's payment page: production and test. */
  paymentPageHost: 'https://payments.example',
  paymentTestPageHost: 'https://payments-test.example',
  /** Page of the payment processor that settles recharges of tags; the bank's page is told it. */
  rechargeProcessor: 'https://processor.example/recharge',
  /** Public IFSC lookup; the code is appended as the last path element. */
  ifscLookup: 'https://ifsc.example/',
  /** The brand's public site, with its privacy policy and terms. */
  brandSite: 'https://kordin.example',
  storeListings: {
    android: 'https://play.google.com/store/apps/details?id=in.mobilekordin.fleet&pli=1',
    ios: 'https://apps.apple.com/app/kordin-taleso',
  },
  /** Public site of the prepaid cards' issuer, with its policies. */
  issuerSite: 'https://ppi-issuer.example',
  supportEmail: 'support@kordin.example',
  /** Empty: crash reporting is off. */
  crashReportDsn: '',
  crashReportTracingOrigin: '',
  crashReportFeedbackDialog: false,
  /** Map tiles and place search. Without a token, routes are drawn on a plain ground. */
  mapProvider: {
    host: 'https://maps.example',
    accessToken: '',
    /** What the service wants to be shown on its maps. */
    credit: '',
  },
};
