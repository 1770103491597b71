import { environment } from '../environments/environment';

export const Mlogger = {
  service: environment.loggingTool,
  severity: { debug2: -1, debug: 0, info: 1, warn: 2, error: 3, none: 4 },
  step: { start: 0, log: 98, end: 99 },
  sampling: 1.0,
} as const;

export interface LogRecord {
  severity: number;
  step: number;
  user?: string;
  message?: string;
  details?: unknown;
  params?: unknown;
}

/** The one sink of the client's own logging. Without a reporting service it keeps nothing. */
export class MloggerProvider {
  service?: (record: LogRecord) => void;
  readonly severity = environment.mloggerSeverity;

  log(
    severity: number,
    step: number,
    _timestamp?: string,
    user?: string,
    _module?: string,
    _address?: string,
    message?: string,
    details?: unknown,
    params?: unknown,
  ): void {
    if (severity < this.severity) return;
    this.service?.({ severity, step, user, message, details, params });
  }
}
