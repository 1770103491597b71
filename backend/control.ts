import { setTimeout as wait } from 'node:timers/promises';

/**
 * How a number's requests go wrong. A rule holds for every request whose method, address or body contains `match`
 * (absent: all of them), until its `times` are used up.
 */
export interface Rule {
  match?: string;
  times?: number;
  /** Only each n-th matching request. */
  every?: number;
  /** Milliseconds before anything happens. */
  delay?: number;
  /** Break the connection off: nothing was done. */
  drop?: boolean;
  /** Do what is asked, then break the connection off: the client cannot know. */
  lost?: boolean;
  status?: number;
  body?: unknown;
  /** Answer as usual, but with every list in the reply empty. */
  empty?: boolean;
}

export interface RecordedRequest {
  method: string;
  url: string;
  body: unknown;
  status?: number;
}

interface Control {
  rules: (Rule & { seen: number })[];
  requests: RecordedRequest[];
}

const controls = new Map<string, Control>();
const KEPT = 500;

export function controlOf(mobile: string): Control {
  let control = controls.get(mobile);
  if (!control) controls.set(mobile, (control = { rules: [], requests: [] }));
  return control;
}

export function addRule(mobile: string, rule: Rule): void {
  controlOf(mobile).rules.push({ ...rule, seen: 0 });
}

/** Writes the request down and gives the rule that it falls under, after the rule's delay. */
export async function control(
  mobile: string,
  request: RecordedRequest,
  signal: AbortSignal,
): Promise<Rule | undefined> {
  const { rules, requests } = controlOf(mobile);
  requests.push(request);
  if (requests.length > KEPT) requests.shift();

  const text = `${request.method} ${request.url} ${JSON.stringify(request.body)}`;
  const rule = rules.find((one) => {
    if (one.match && !text.includes(one.match)) return false;
    if (one.times !== undefined && one.seen >= one.times * (one.every ?? 1)) return false;
    one.seen++;
    return one.seen % (one.every ?? 1) === 0;
  });
  if (rule?.delay) await wait(rule.delay, undefined, { signal }).catch(() => undefined);
  return rule;
}

/** The reply with its lists emptied, down to those inside its data. */
export function emptied(reply: unknown, depth = 2): unknown {
  if (Array.isArray(reply)) return [];
  if (typeof reply === 'string' && reply.startsWith('{')) return JSON.stringify(emptied(JSON.parse(reply)));
  if (typeof reply !== 'object' || !reply || !depth) return reply;
  const entries = Object.entries(reply).map(([key, value]) => [key, key === 'count' ? 0 : emptied(value, depth - 1)]);
  return Object.fromEntries(entries);
}
