import { HttpClient, type HttpEvent } from '@angular/common/http';
import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { BaseService } from './base-service';
import { CommonService } from './common.service';
import { CONSTANTS, type LegacyKey } from './constants';
import { MISSING_BASE } from './core/request/backend-origin';
import type { Method } from './core/request/request-gateway';
import type { LocalReply } from './records/replies';

/**
 * Base of the services that speak to the backend. An operation is one line, on one of two roads: `get` asks directly and
 * leaves failures to the screen; `send` goes through the request gateway, which always answers.
 */
export abstract class ApiService extends BaseService {
  protected readonly http = inject(HttpClient);
  protected readonly commonService = inject(CommonService);

  protected get<T>(url: string): Observable<T> {
    return this.http.get<T>(url);
  }

  /** A file, at the end of the events of its transfer. */
  protected getFile(url: string): Observable<HttpEvent<Blob>> {
    return this.http.get(url, { responseType: 'blob', reportProgress: true, observe: 'events' });
  }

  protected send<T>(method: Method, url: string, param_data?: unknown): Observable<T | LocalReply> {
    return this.commonService.fetchData<T>({ offset: 0, method, api_url: url, param_data, mapcol: false });
  }

  /** A form with a file, which keeps its own name. */
  protected upload<T>(url: string, fields: Record<string, string | File>): Observable<T | LocalReply> {
    const file = new FormData();
    for (const [name, value] of Object.entries(fields)) file.append(name, value);
    return this.send<T>('post', url, { file });
  }

  protected legacy(key: LegacyKey): string {
    return (this.getLocalapiBaseURL() || MISSING_BASE) + CONSTANTS[key];
  }
}

export const enc = encodeURIComponent;

/** Query text in the record's order. What is undefined or null is left out; an empty text is sent as one. */
export function query(pairs: Record<string, string | number | boolean | null | undefined>): string {
  return Object.entries(pairs)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${name}=${enc(String(value))}`)
    .join('&');
}
