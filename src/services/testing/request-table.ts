import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import type { ProviderToken } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { lastValueFrom, type Observable } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { environment } from '../../environments/environment';
import { RequestGateway } from '../core/request/request-gateway';
import { sessionStore } from '../core/session/session-store';

/** The legacy API's base during these tests. */
export const LEGACY_BASE = 'https://legacy.example/fleet';

type Road = `${'direct' | 'gateway'} ${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'}`;

/**
 * An operation with its arguments and the request that it must send. Addresses on the backend host begin at their path;
 * `body` is left out where none is sent.
 */
export type RequestRow<S> = {
  [K in keyof S]: S[K] extends (...args: infer A) => Observable<unknown>
    ? [operation: K, args: A, road: Road, address: string, body?: unknown]
    : never;
}[keyof S];

/** The body of an upload, for a row. */
export function form(fields: Record<string, string | File>): FormData {
  const data = new FormData();
  for (const [name, value] of Object.entries(fields)) data.append(name, value);
  return data;
}

/**
 * One test for each row, and one that finds operations without a row. `local` names the methods that ask nothing;
 * `answer` is a reply that every operation hands on as it came.
 */
export function checkRequests<S extends object>(
  service: ProviderToken<S> & { prototype: S },
  rows: RequestRow<S>[],
  local: string[] = [],
  answer: object = { success: true },
): void {
  describe('requests', () => {
    beforeEach(() => {
      TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
      sessionStore.set('apiBaseURL', LEGACY_BASE);
    });
    afterEach(() => {
      vi.restoreAllMocks();
      sessionStore.clear();
    });

    for (const [operation, args, road, address, body] of rows) {
      it(`${String(operation)}: ${road} ${address}`, async () => {
        const gateway = vi.spyOn(RequestGateway.prototype, 'fetchData');
        const unit = TestBed.inject(service);
        const asked = (unit[operation] as (...values: unknown[]) => Observable<unknown> | undefined)(...args);
        expect(asked, 'the operation failed while it built its request').toBeDefined();
        const reply = lastValueFrom(asked!);

        const sent = TestBed.inject(HttpTestingController).expectOne(() => true);
        const { method, urlWithParams } = sent.request;
        expect({
          road: `${gateway.mock.calls.length ? 'gateway' : 'direct'} ${method}`,
          address: path(urlWithParams),
          body: readable(sent.request.body),
        }).toEqual({ road, address: path(address), body: readable(body ?? null) });

        sent.flush(sent.request.responseType === 'json' ? answer : new Blob());
        if (sent.request.responseType === 'json') expect(await reply).toEqual(answer);
      });
    }

    it('are all in the table', () => {
      const known = new Set<PropertyKey>(['constructor', ...local, ...rows.map(([operation]) => operation)]);
      expect(Object.getOwnPropertyNames(service.prototype).filter((name) => !known.has(name))).toEqual([]);
    });
  });
}

const path = (address: string): string => address.replace(environment.backendHost, '');

/** Forms and files compare as equal whatever they hold, so the fields and the files' names are compared. */
function readable(body: unknown): unknown {
  if (!(body instanceof FormData)) return body;
  return { form: [...body].map(([name, value]) => [name, value instanceof File ? value.name : value]) };
}
