/** Only what is used of the crash-report client, so that the rest is left out of its script. */
export { browserTracingIntegration, createErrorHandler, init, TraceService } from '@sentry/angular';
