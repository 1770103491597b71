import { HttpErrorResponse, HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { inject, Injector, Service } from '@angular/core';
import { catchError, from, Observable, switchMap, throwError } from 'rxjs';
import { NotSent } from './core/request/answer';
import { MISSING_BASE, takesToken } from './core/request/backend-origin';
import { systemException } from './core/faults';
import { sameSession, sessionStore } from './core/session/session-store';

/** Puts the session token on requests to the backend, and keeps everybody else from seeing it. Without a network nothing is sent there. */
@Service()
export class InterceptorProvider implements HttpInterceptor {
  private readonly injector = inject(Injector);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    try {
      if (request.url.startsWith(MISSING_BASE))
        return from(this.withBase(request)).pipe(switchMap((whole) => this.intercept(whole, next)));
      const toBackend = takesToken(request.url);
      if (toBackend && !navigator.onLine) return throwError(() => new NotSent(request.url));
      const own = request.headers.get('Authorization');
      const sent = toBackend
        ? request.clone({ setHeaders: { Authorization: own ?? sessionStore.get('authToken') ?? '' } })
        : request;
      return next.handle(sent).pipe(catchError((failure) => throwError(() => withoutException(failure))));
    } catch (error) {
      systemException({ fileName: 'interceptor-provider.interceptor', functionName: 'intercept()', error });
      return throwError(() => error);
    }
  }

  /** Asks for the address that signing in failed to bring. */
  private async withBase(request: HttpRequest<unknown>): Promise<HttpRequest<unknown>> {
    const current = sameSession();
    const asked = import('./global-init').then(({ GlobalInit }) => this.injector.get(GlobalInit).ask());
    await asked.catch(() => undefined); // the script was lost on the way
    const base = sessionStore.get('apiBaseURL');
    if (!base || !current()) throw new NotSent(request.url);
    return request.clone({ url: request.url.replace(MISSING_BASE, base) });
  }
}

/** Where no answer came, the HTTP client puts an exception in the place of the server's body; its text is not for users. */
function withoutException(failure: unknown): unknown {
  if (!(failure instanceof HttpErrorResponse)) return failure;
  const body: unknown = failure.error;
  const sentByServer = typeof body === 'object' && body !== null && Object.getPrototypeOf(body) === Object.prototype;
  if (sentByServer && !('error' in body && body.error instanceof Error)) return failure;
  const { headers, status, statusText, url } = failure;
  return new HttpErrorResponse({ error: null, headers, status, statusText, url: url ?? undefined });
}
