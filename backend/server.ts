/*
 * Answers HTTP requests on a local port, and lets rules kept per mobile number change or spoil the
 * replies. A request is read whole first; then it either steers those rules itself, or is matched
 * to a number, put before the rules of that number and passed to its route. What comes back is
 * sent as JSON with status 200, a `RawReply` goes out as it stands, and a thrown `Refusal` becomes
 * an error reply.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import './areas/index.ts';
import { type RecordedRequest, type Rule, addRule, control, controlOf, emptied } from './control.ts';
import { customerOf, fleetOf, isMobile } from './fleet.ts';
import { type LocalServer, serveLocally } from './loopback.ts';
import { RawReply, Refusal } from './replies.ts';
import { findRoute } from './router.ts';
import { endSessions, numberOfToken } from './sessions.ts';

/** Starts the stand-in backend; port 0 takes any free one. */
export const startBackend = ({ port = 0 }: { port?: number } = {}): Promise<LocalServer> =>
  serveLocally((request, response) => void answer(request, response), port);

async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
  // Set before the preflight is answered, as browsers want the allowed origin there too.
  response.setHeader('Access-Control-Allow-Origin', '*');
  response.setHeader('Access-Control-Expose-Headers', '*');
  response.setHeader('Timing-Allow-Origin', '*');
  response.setHeader('Cache-Control', 'no-store');
  if (request.method === 'OPTIONS') {
    response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
    // The names asked for are sent back, because the wildcard does not cover `Authorization`.
    response.setHeader('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '*');
    response.setHeader('Access-Control-Max-Age', '7200');
    response.writeHead(204).end();
    return;
  }

  try {
    const reply = await handle(request, response);
    if (reply instanceof RawReply) response.writeHead(reply.status, reply.headers).end(reply.content);
    else if (!response.destroyed) json(response, 200, reply);
  } catch (error) {
    // The client has gone, so there is nobody to send an error to.
    if (response.destroyed) return;
    if (error instanceof Refusal) return json(response, error.status, error.body);
    // Only unexpected errors are logged; a refusal is an ordinary answer.
    console.error(request.method, request.url, error);
    json(response, 500, { success: false, statusCode: 'ERR500', message: 'Something went wrong', errors: {} });
  }
}

function json(response: ServerResponse, status: number, body: unknown): void {
  response.writeHead(status, { 'Content-Type': 'application/json; charset=utf-8' }).end(JSON.stringify(body));
}

async function handle(request: IncomingMessage, response: ServerResponse): Promise<unknown> {
  const origin = `http://${request.headers.host}`;
  const url = new URL(`${origin}${request.url}`);
  const query = Object.fromEntries(url.searchParams);
  const body = await readBody(request);
  const method = request.method ?? 'GET';

  const controlled = /^\/control\/(\d{10})$/.exec(url.pathname)?.[1];
  // Steering needs no token and passes by the rules, so a number whose requests are made to fail
  // can still be steered.
  if (controlled) return steer(method, controlled, body as Rule & { endSessions?: boolean });

  const mobile = numberOfToken(request.headers.authorization);
  // A missing route is refused only in `run`, so a rule can answer for a path that has none.
  const found = findRoute(method, url.pathname);
  const record: RecordedRequest = { method, url: url.pathname + url.search, body };
  // The token decides first. Without one the number is looked for in the query and the body, where
  // a body field replaces a query field of the same name.
  const concerned = mobile ?? numberIn({ ...query, ...body });
  if (concerned) {
    const left = new AbortController();
    // Tells `control` through the signal that the client no longer waits.
    response.once('close', () => left.abort());
    const rule = await control(concerned, record, left.signal);
    // The status is known only when the reply has gone out. A reply that is broken off never
    // finishes, so its record gets none.
    response.once('finish', () => (record.status = response.statusCode));
    // The order matters: `drop`, `status` and `body` answer without running the handler, so
    // nothing is changed by it. A `body` beside a `status` is sent with that status, and alone
    // with 200.
    if (rule?.drop) return breakOff(response);
    if (rule?.status) return new RawReply(JSON.stringify(rule.body ?? refusalOf(rule.status)), JSON_TYPE, rule.status);
    if (rule?.body !== undefined) return rule.body;
    if (rule?.empty) return emptied(await run());
    // Unlike `drop`, the handler does its work first: the change is made, but the client does not
    // learn of it.
    if (rule?.lost) {
      await run();
      return breakOff(response);
    }
  }
  return run();

  // Calls the handler at most once, and only open routes go without a valid token; their call has
  // no `fleet`.
  function run(): unknown {
    if (!found) throw new Refusal('ERR404', `Nothing answers ${method} ${url.pathname}`, { status: 404 });
    const call = { body, query, params: found.params, origin, client: request.headers.origin ?? '' };
    if (found.route.open) return found.route.handle(call as never);
    if (!mobile) throw new Refusal('ERR403', 'Your session is not valid', { status: 403 });
    return found.route.handle({ ...call, fleet: fleetOf(mobile) } as never);
  }
}

/** In the middle of a reply: where not one byte of it has come, browsers send the request again by themselves. */
const breakOff = (response: ServerResponse) =>
  new Promise<void>((resolve) => {
    // Two bytes are announced and one is sent, so the client can tell that the reply is cut short.
    // The connection is closed only once that byte was written.
    response.writeHead(200, { ...JSON_TYPE, 'Content-Length': 2 });
    response.write('{', () => {
      response.destroy();
      resolve();
    });
  });

const JSON_TYPE = { 'Content-Type': 'application/json; charset=utf-8' };
/**
 * Only the body of the refusal is used, nothing is thrown: 503 gives the code "ERR503".
 */
const refusalOf = (status: number) => new Refusal(`ERR${status}`, 'The service is not available right now').body;

/** The control address: POST adds a rule, GET tells the requests seen, DELETE forgets both. */
function steer(
  method: string,
  mobile: string,
  { endSessions: end, ...rule }: Rule & { endSessions?: boolean },
): unknown {
  if (method === 'DELETE') Object.assign(controlOf(mobile), { rules: [], requests: [] });
  // A POST that ends sessions adds no rule, whatever else it holds.
  if (method === 'POST' && end) endSessions(mobile);
  else if (method === 'POST') addRule(mobile, rule);
  return { rules: controlOf(mobile).rules, requests: controlOf(mobile).requests };
}

/** Before sign-in the number stands in the request itself, or the id that its owner was given. */
function numberIn({ customerId, ...values }: Record<string, unknown>): string | undefined {
  // Looks one level deep, as in `{ user: { mobile } }`. Values at the top are tried before nested
  // ones, and the customer's id comes last.
  const parts = Object.values(values).flatMap((value) => (value instanceof File ? [] : Object.values(Object(value))));
  return [...Object.values(values), ...parts].find(isMobile) ?? customerOf(customerId)?.mobile;
}

async function readBody(request: IncomingMessage): Promise<Record<string, unknown>> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  const content = Buffer.concat(chunks);
  // Requests without a body count as an empty object, so that their fields can be read and spread
  // like others.
  if (!content.length) return {};
  const type = request.headers['content-type'] ?? '';
  if (type.startsWith('multipart/form-data')) {
    // `Response` parses the form, for which it needs the boundary in the content type. Of fields
    // with the same name the last one stays.
    return Object.fromEntries(await new Response(content, { headers: { 'Content-Type': type } }).formData());
  }
  try {
    return JSON.parse(content.toString());
  } catch {
    throw new Refusal('ERR400', 'The request is not JSON');
  }
}
