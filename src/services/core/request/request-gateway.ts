import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { catchError, map, Observable, of, timeout } from 'rxjs';
import { COLUMNS, SETTINGS } from '../../settings';
import type { LocalReply, StatusReply } from '../../records/replies';
import { OFFLINE } from './answer';
import { systemException } from '../faults';
import { Feedback } from '../page/feedback';
import { Session } from '../session/session';
import { sessionStore } from '../session/session-store';

export type Method = 'post' | 'put' | 'DELETE' | 'get' | 'patch';

export interface DataObj {
  method: Method;
  api_url: string;
  /** JSON body of "post" and "put"; a form in its member `file` is sent alone. */
  param_data?: unknown;
  /** Body of "patch". */
  body?: unknown;
  /** Report columns take the names of `COLUMNS`. */
  mapcol?: boolean;
  offset?: number;
}

/** The HTTP client takes a bare text for plain text. */
const JSON_ONLY: Partial<Record<string, Record<string, string>>> = { string: { 'Content-Type': 'application/json' } };

const localReply = (message: string, error: LocalReply['error']): LocalReply => ({
  error,
  d_type: 'local',
  status: false,
  count: 0,
  data: [],
  message,
});

/** The road of a request that always ends in exactly one reply, the server's or its own. */
@Service()
export class RequestGateway {
  private readonly http = inject(HttpClient);
  private readonly feedback = inject(Feedback);
  private readonly session = inject(Session);

  fetchData<T>(request: DataObj): Observable<T | LocalReply> {
    systemException({ fileName: 'API call ', functionName: request.api_url, error: request.method });
    if (!navigator.onLine) {
      void this.feedback.simpleToast(SETTINGS.OFFLINE_MSG);
      return of(localReply(OFFLINE, ''));
    }
    let token: string | undefined;
    return new Observable<T>((caller) => {
      token = sessionStore.get('authToken');
      return this.send<T>(request).subscribe(caller);
    }).pipe(
      timeout(SETTINGS.API_TIMEOUT),
      map((reply) => (request.mapcol ? withColumns(reply) : reply)),
      catchError((failure: HttpErrorResponse | Error) => {
        systemException({ fileName: 'common.service', functionName: 'fetchData()', error: failure });
        const told = failure instanceof HttpErrorResponse && failure.status === 403 && this.expire(token);
        return of(localReply(told ? '' : SETTINGS.NO_WORDS_MSG, failure));
      }),
    );
  }

  private send<T>({ method, api_url, param_data, body }: DataObj): Observable<T> {
    const url = api_url.trim();
    switch (method) {
      case 'post':
      case 'put':
        return this.http.request<T>(method, url, {
          body: requestBody(param_data),
          headers: JSON_ONLY[typeof param_data],
        });
      case 'patch':
        return this.http.patch<T>(url, body);
      case 'DELETE':
        return this.http.delete<T>(url);
      case 'get':
        return this.http.get<T>(url);
    }
  }

  /** Before signing in no session can end. A refusal of an older token says nothing about the session that followed it; several at once end one session once. Gives whether the user was told. */
  private expire(token: string | undefined): boolean {
    if (!token || token !== sessionStore.get('authToken')) return false;
    void this.feedback.errorToast(SETTINGS.SESSION_ALERT_MSG);
    this.session.logout();
    return true;
  }
}

function requestBody(data: unknown): unknown {
  const file: unknown = (data as { file?: unknown } | undefined)?.file;
  if (file instanceof FormData) return file;
  return typeof data === 'string' ? JSON.stringify(data) : data;
}

function withColumns<T>(reply: T): T {
  const report = reply as StatusReply | null;
  if (report?.status !== true || !report.columns) return reply;
  return { ...reply, columns: report.columns.map((name) => (Object.hasOwn(COLUMNS, name) ? COLUMNS[name] : name)) };
}
