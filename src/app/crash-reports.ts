import { type ErrorHandler, inject, Injector, Service } from '@angular/core';
import type { Event as CrashEvent } from '@sentry/angular';
import { environment } from '../environments/environment';
import { hideAllLoaders } from '../services/core/loaders';
import { isLostScript } from './lost-scripts';

/** PAN, account and mobile numbers travel in queries, so no query leaves the device with a report. */
export function withoutQueries<T>(value: T): T {
  if (typeof value === 'string') return value.replace(/\?[^\s"'<>)]*/g, '') as T;
  if (Array.isArray(value)) return value.map(withoutQueries) as T;
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype) return value;
  const entries = Object.entries(value).filter(([name]) => !/query|fragment/i.test(name));
  return Object.fromEntries(entries.map(([name, part]) => [name, withoutQueries(part)])) as T;
}

/** Sends uncaught faults to the crash-report service. Its client comes after the first paint; earlier faults wait for it. */
@Service()
export class CrashReports implements ErrorHandler {
  private readonly injector = inject(Injector);
  private waiting: unknown[] = [];
  private send?: (fault: unknown) => void;

  handleError(fault: unknown): void {
    hideAllLoaders(); // the screen that failed must stay usable
    if (!environment.production) console.error(fault);
    if (isLostScript(fault)) return;
    if (this.send) this.send(fault);
    else if (this.waiting.length < 10) this.waiting.push(fault);
  }

  async start(): Promise<void> {
    if (!environment.crashReportDsn) return;
    const client = await import('./crash-client');
    const clean = <T extends CrashEvent>(event: T): T => withoutQueries(event);
    client.init({
      dsn: environment.crashReportDsn,
      integrations: [client.browserTracingIntegration()],
      tracePropagationTargets: ['localhost', environment.crashReportTracingOrigin].filter(Boolean),
      tracesSampleRate: 1.0,
      beforeSend: clean,
      beforeSendTransaction: clean,
      beforeBreadcrumb: withoutQueries,
    });
    this.injector.get(client.TraceService); // traces route changes
    const handler = client.createErrorHandler({ showDialog: environment.crashReportFeedbackDialog });
    this.send = (fault) => handler.handleError(fault);
    for (const fault of this.waiting) this.send(fault);
    this.waiting = [];
  }
}
