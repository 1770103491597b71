import { HttpErrorResponse } from '@angular/common/http';
import { firstValueFrom, type Observable, timeout } from 'rxjs';
import { SETTINGS } from '../../settings';
import { isLocalReply, type ErrorBody, type LocalReply } from '../../records/replies';
import { cover, type Loader } from '../loaders';
import { sameSession, sessionStore } from '../session/session-store';

/** What a screen learns of a request: the data, or one text it can show. */
export type Answer<T> =
  | { ok: true; reply: T }
  | {
      ok: false;
      /** Empty when the user has been told already. */
      text: string;
      code?: string;
      errors?: Record<string, string>;
      /** False: no answer came, so what the request did is not known. */
      answered: boolean;
      /** The request never left the device, or was turned away unread: it has changed nothing. */
      unread?: boolean;
      /** The backend itself said no. A lost session, a busy or broken server and silence are not that. */
      refused: boolean;
      /** The refusal itself, where it came as a reply: its data may say how to go on. */
      reply?: T;
    };

/** In place of an empty `text` where the screen has a line for it: an empty line would look as if nothing had happened. */
export const OFFLINE = 'You are offline';

interface Refusal extends ErrorBody {
  status?: unknown;
  data?: unknown;
  error?: unknown;
}

/** The one reader of refusals: their text and code lie at four depths. */
function refusalBody(reply: unknown): Refusal | undefined {
  if (reply instanceof HttpErrorResponse) return (reply.error as Refusal | null) ?? undefined;
  if (isLocalReply(reply)) return refusalBody(reply.error);
  return typeof reply === 'object' && reply !== null && !(reply instanceof Error) ? (reply as Refusal) : undefined;
}

export function failureText(reply: unknown): string {
  if (isLocalReply(reply) && (reply.error === '' || reply.message === '')) return '';
  const failure = isLocalReply(reply) ? reply.error : reply;
  const status = failure instanceof HttpErrorResponse ? failure.status : undefined;
  const signedIn = sessionStore.get('authToken') !== undefined;
  // The server's own words give way: these lead a screen to offer a new log-in.
  if (status === 403 && signedIn && !isLocalReply(reply)) return SETTINGS.SESSION_ALERT_MSG;
  const body = refusalBody(reply);
  const inData = body?.data as { message?: string; respMessage?: string } | null | undefined;
  const text =
    inData?.message ??
    inData?.respMessage ??
    (typeof body?.data === 'string' && body.success === false ? body.data : undefined) ??
    body?.message;
  if (text) return String(text);
  if (status === 0) return SETTINGS.OFFLINE_MSG;
  if (isLocalReply(reply)) return (reply as LocalReply).message;
  return status === 401 && signedIn ? SETTINGS.SESSION_ALERT_MSG : SETTINGS.NO_WORDS_MSG;
}

export const isRefused = (reply: unknown): boolean =>
  reply === null ||
  reply === undefined ||
  isLocalReply(reply) ||
  (reply as Refusal | undefined)?.success === false ||
  (reply as Refusal | undefined)?.status === false;

/** Without a network a request is not even sent: there is no doubt about what it did. */
export class NotSent extends HttpErrorResponse {
  constructor(url: string) {
    super({ status: 0, url });
  }
}

/** A request without a valid session, or one too many: the backend does nothing with it. */
const UNREAD = [401, 403, 429];

/** What is wrong with each field; some backends keep it one level deeper. */
const fieldTexts = (errors?: ErrorBody['errors']): Record<string, string> | undefined =>
  errors &&
  Object.assign(
    {},
    ...Object.entries(errors).map(([name, text]) => (typeof text === 'object' ? text : { [name]: text })),
  );

function refused<T>(reply: unknown): Answer<T> {
  const body = refusalBody(reply);
  const failure = isLocalReply(reply) ? reply.error : reply;
  // A proxy that gave up waiting answers with a 5xx of its own: the backend may have done the work all the same.
  const answered = !!body || (failure instanceof HttpErrorResponse && failure.status >= 400 && failure.status < 500);
  const status = failure instanceof HttpErrorResponse ? failure.status : 200;
  const code = body?.statusCode ?? (body?.data as { errorCode?: string } | null | undefined)?.errorCode;
  return {
    ok: false,
    text: failureText(reply),
    code,
    errors: fieldTexts(body?.errors),
    answered,
    unread: (isLocalReply(reply) && reply.error === '') || failure instanceof NotSent || UNREAD.includes(status),
    refused: status < 500 && ![401, 403, 408, 429].includes(status) && !!body && (isRefused(body) || !!body.statusCode),
    reply: body === reply ? (reply as T) : undefined,
  };
}

/** For what is nothing without its data: a reply that brings none has failed. */
export const withData = <T extends { data?: unknown }>(answer: Answer<T>): Answer<T> =>
  answer.ok && (answer.reply.data ?? null) === null
    ? { ok: false, text: SETTINGS.NO_WORDS_MSG, answered: true, refused: false }
    : answer;

/** How a change ended. `here`: the user is still on the page that asked for it; only then may it open another one. */
export type Outcome<T> =
  | { state: 'done'; here: boolean; reply: T }
  /** "unknown": no answer came, and the backend may have carried it out all the same. */
  | { state: 'refused' | 'unknown'; here: boolean; text: string; code?: string; errors?: Record<string, string> };

const UNKNOWN = {
  change: 'No answer came, so it is not known whether this was done. Please check before you try again.',
  money:
    'No answer came, so it is not known whether the money has moved. Please check the balances before you try again.',
};

/** Of money, only the backend's own word counts as a no. What it has against some of the `fields` says more than the rest. */
export function outcomeOf<T>(
  answer: Answer<T>,
  what: keyof typeof UNKNOWN,
  here: boolean,
  fields: readonly string[] = [],
): Outcome<T> {
  if (answer.ok) return { state: 'done', here, reply: answer.reply };
  const settled = answer.unread || answer.refused || (what === 'change' && answer.answered);
  const ofFields = fields.flatMap((field) => answer.errors?.[field] ?? []).join('\n');
  return settled
    ? { state: 'refused', here, text: ofFields || answer.text, code: answer.code, errors: answer.errors }
    : { state: 'unknown', here, text: UNKNOWN[what] };
}

/** What to say of a document that was sent after the record that it belongs to, and failed. */
export const notArrived = (
  document: string,
  { answered, unread, text }: Extract<Answer<unknown>, { ok: false }>,
): string =>
  answered || unread
    ? `${document} did not arrive. ${text}`
    : `${document} may not have arrived: no answer came. Please check before you send it again.`;

/** For a question of a session that has ended: nobody is there to be told. */
const OVER = { ok: false, text: '', answered: false, refused: false, unread: true } as const;

/**
 * Asks once and tells how it went; it never fails. `loader` covers the screen until the answer is there, whatever it is;
 * its name chooses another than the usual one.
 */
export async function request<T>(
  asked: Observable<T> | Promise<T> | undefined,
  { loader = false }: { loader?: boolean | Loader } = {},
): Promise<Answer<Exclude<T, LocalReply>>> {
  const current = sameSession();
  const uncover = loader ? cover(loader === true ? 'custom' : loader) : undefined;
  try {
    if (!asked) throw new Error('the request could not be built');
    const reply = await (asked instanceof Promise ? asked : firstValueFrom(asked.pipe(timeout(SETTINGS.API_TIMEOUT))));
    if (!current()) return OVER;
    return isRefused(reply) ? refused(reply) : { ok: true, reply: reply as Exclude<T, LocalReply> };
  } catch (failure) {
    return current() ? refused(failure) : OVER;
  } finally {
    uncover?.();
  }
}
