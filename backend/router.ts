import type { Fleet } from './fleet.ts';

/** One request, as handlers see it. */
export interface Call<Body = Record<string, unknown>> {
  /** The fleet of the number that is signed in. */
  readonly fleet: Fleet;
  /** Parsed JSON, or the fields of a form; files are `File`s. */
  readonly body: Body;
  readonly query: Readonly<Record<string, string | undefined>>;
  readonly params: Readonly<Record<string, string>>;
  /** This server's own address, without a slash at the end. */
  readonly origin: string;
  /** Address of the client that sent the request; empty when no page did. */
  readonly client: string;
}

export type OpenCall<Body = Record<string, unknown>> = Omit<Call<Body>, 'fleet'>;

interface Route {
  readonly method: string;
  readonly parts: readonly string[];
  readonly open: boolean;
  readonly handle: (call: Call<never>) => unknown;
}

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

const routes: Route[] = [];

/** Answers a signed-in number. `:name` in the path stands for any one segment; what is returned goes out as JSON. */
export function route<Body = Record<string, unknown>>(
  method: Method,
  path: string,
  handle: (call: Call<Body>) => unknown,
): void {
  routes.push({ method, parts: path.split('/'), open: false, handle });
}

/** Answers anyone, signed in or not. */
export function openRoute<Body = Record<string, unknown>>(
  method: Method,
  path: string,
  handle: (call: OpenCall<Body>) => unknown,
): void {
  routes.push({ method, parts: path.split('/'), open: true, handle });
}

/** Fixed segments win over `:name`, whichever was added first. */
export function findRoute(method: string, path: string) {
  const asked = path.split('/');
  let best: { route: Route; params: Record<string, string>; free: number } | undefined;
  for (const route of routes) {
    if (route.method !== method || route.parts.length !== asked.length) continue;
    const params: Record<string, string> = {};
    const fits = route.parts.every((part, at) => {
      if (!part.startsWith(':')) return part === asked[at];
      params[part.slice(1)] = decodeURIComponent(asked[at]);
      return asked[at] !== '';
    });
    const free = Object.keys(params).length;
    if (fits && (!best || free < best.free)) best = { route, params, free };
  }
  return best;
}

/** The rows of one page, as the query's `page` (from 0) and `size` ask. */
export function pageOf<T>(rows: readonly T[], { page = '0', size = '10' }: Call['query']): T[] {
  return rows.slice(Number(page) * Number(size), (Number(page) + 1) * Number(size));
}
