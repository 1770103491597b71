import { type ErrorHandler, inject, Injector, Service } from '@angular/core';
import { environment } from '../environments/environment';
import { isLostScript } from './lost-scripts';

/** Sends uncaught faults to the crash-report service. Its client comes after the first paint; earlier faults wait for it. */
@Service()
export class CrashReports implements ErrorHandler {
  private readonly injector = inject(Injector);
  private waiting: unknown[] = [];
  private send?: (fault: unknown) => void;

  handleError(fault: unknown): void {
    if (!environment.production) console.error(fault);
    if (isLostScript(fault)) return;
    if (this.send) this.send(fault);
    else if (this.waiting.length < 10) this.waiting.push(fault);
  }

  async start(): Promise<void> {
    if (!environment.crashReportDsn) return;
    const { connect } = await import('./crash-client');
    this.send = connect(this.injector);
    for (const fault of this.waiting) this.send(fault);
    this.waiting = [];
  }
}
