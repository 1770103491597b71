import type { Injector } from '@angular/core';
import { browserTracingIntegration, createErrorHandler, init, makeFetchTransport, TraceService } from '@sentry/angular';
import { environment } from '../environments/environment';

/** Texts by which the service tells its records apart, or counts them. */
const OWN = /^(?=.*[a-f])([\da-f]{16}|[\da-f]{32}|[\da-f-]{36})$|^[01]\.\d+$/;
/** Such an address holds a whole document, and may hold it in several lines. */
const CONTENT = /\bdata:[\w.+/-]*[;,][^]*/i;
const E_MAIL = /[\w.+-]+(@|%40)[\w-]+\.[\w.-]+/g;
const GROUPED_DIGITS = /\d{4}([ +-]\d{4})+/g;
/** PANs, vehicles, accounts, mobile numbers. Years and browser versions are shorter; names of scripts stay. */
const NUMBER = /\b(?=\w{5})\w*\d{4}\w*\b(?!\.js)/g;

/** A report without what names a person, an account or a vehicle: such values stand in queries, paths, texts and labels. */
function masked(value: unknown, name = ''): unknown {
  if (typeof value === 'string') {
    if (OWN.test(value)) return value;
    const address = value.replace(/\?[^\s"'<>)]*/g, '').replace(/="[^"]*"/g, '');
    return address.replace(CONTENT, 'data:#').replace(E_MAIL, '#').replace(GROUPED_DIGITS, '#').replace(NUMBER, '#');
  }
  if (typeof value === 'number') return Number.isInteger(value) && value > 1e8 && !/time/.test(name) ? 0 : value;
  if (Array.isArray(value)) return value.map((part) => masked(part, name));
  if (typeof value !== 'object' || value === null) return value;
  const entries = Object.entries(value).filter(([key]) => !/query|fragment|__serialized__/.test(key));
  return Object.fromEntries(entries.map(([key, part]) => [key, masked(part, key)]));
}

/** Connects the client to the crash-report service. Gives what sends it a fault. */
export function connect(injector: Injector): (fault: unknown) => void {
  init({
    dsn: environment.crashReportDsn,
    integrations: [browserTracingIntegration()],
    tracePropagationTargets: ['localhost', environment.crashReportTracingOrigin].filter(Boolean),
    tracesSampleRate: 1.0,
    dataCollection: { userInfo: false }, // or the service keeps the user's address
    // Faults, traces and whatever else there is to report leave through here.
    transport: (options) => {
      const transport = makeFetchTransport(options);
      return { ...transport, send: (report) => transport.send(masked(report) as typeof report) };
    },
  });
  injector.get(TraceService); // traces route changes
  const handler = createErrorHandler({ showDialog: environment.crashReportFeedbackDialog });
  return (fault) => handler.handleError(fault);
}
