import { HttpErrorResponse, HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Service } from '@angular/core';
import { catchError, Observable, throwError } from 'rxjs';
import { NotSent } from './core/request/answer';
import { takesToken } from './core/request/backend-origin';
import { systemException } from './core/faults';
import { sessionStore } from './core/session/session-store';

/** Puts the session token on requests to the backend, and keeps everybody else from seeing it. Without a network nothing is sent there. */
@Service()
export class InterceptorProvider implements HttpInterceptor {
  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    try {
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
