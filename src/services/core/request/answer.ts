import { HttpErrorResponse } from '@angular/common/http';
import { firstValueFrom, type Observable, timeout } from 'rxjs';
import { SETTINGS } from '../../settings';
import { isLocalReply, type ErrorBody, type LocalReply } from '../../records/replies';
import { cover, type Loader } from '../loaders';
import { sameSession, sessionStore } from '../session/session-store';

/** What became of a request that failed. */
export type Fate =
  /** It never left the device, or was turned away unread: it has changed nothing. */
  | 'unread'
  /** The backend itself said no. */
  | 'refused'
  /** An answer came that is no clear no, such as the error of a broken server. */
  | 'broken'
  /** No answer came: what the request did is not known. */
  | 'silent';

/** What a screen learns of a request: the data, or one text it can show. */
export type Answer<T> =
  | { ok: true; reply: T }
  | {
      ok: false;
      fate: Fate;
      /** Empty when the user has been told already. */
      text: string;
      code?: string;
      errors?: Record<string, string>;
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

/** The proxy before the backend, tired of waiting: its words are not the backend's, which may have done the work all the same. */
const GIVEN_UP = [408, 502, 503, 504];

function fateOf(reply: unknown): Fate {
  const failure = isLocalReply(reply) ? reply.error : reply;
  const status = failure instanceof HttpErrorResponse ? failure.status : 200;
  if (failure === '' || failure instanceof NotSent || UNREAD.includes(status)) return 'unread';
  const body = refusalBody(reply);
  if (GIVEN_UP.includes(status) || (!body && !(status >= 400 && status < 500))) return 'silent';
  return status < 500 && !!body && (isRefused(body) || !!body.statusCode) ? 'refused' : 'broken';
}

/** What is wrong with each field; some backends keep it one level deeper. */
const fieldTexts = (errors?: ErrorBody['errors']): Record<string, string> | undefined =>
  errors &&
  Object.assign(
    {},
    ...Object.entries(errors).map(([name, text]) => (typeof text === 'object' ? text : { [name]: text })),
  );

function failed<T>(reply: unknown): Answer<T> {
  const body = refusalBody(reply);
  return {
    ok: false,
    fate: fateOf(reply),
    text: failureText(reply),
    code: body?.statusCode ?? (body?.data as { errorCode?: string } | null | undefined)?.errorCode,
    errors: fieldTexts(body?.errors),
    reply: body === reply ? (reply as T) : undefined,
  };
}

/** For what is nothing without its data: a reply that brings none has failed. */
export const withData = <T extends { data?: unknown }>(answer: Answer<T>): Answer<T> =>
  answer.ok && (answer.reply.data ?? null) === null
    ? { ok: false, fate: 'broken', text: SETTINGS.NO_WORDS_MSG }
    : answer;

/** How a change ended. `here`: the user is still on the page that asked for it; only then may it open another one. */
export type Outcome<T> =
  | { state: 'done'; here: boolean; reply: T }
  /** "unknown": no answer came, and the backend may have carried it out all the same. */
  | { state: 'refused' | 'unknown'; here: boolean; text: string; code?: string; errors?: Record<string, string> };

const UNKNOWN = {
  change: 'it is not known whether this was done. Please check before you try again.',
  money: 'it is not known whether the money has moved. Please check the balances before you try again.',
};

/** For what the user must be sure of: a reply without the backend's own yes is none. With words it is a no. */
export function sure<T>(answer: Answer<T>): Answer<T> {
  if (!answer.ok) return answer;
  const reply = answer.reply as Refusal;
  if (reply.success === true || reply.status === true) return answer;
  const text = failureText(reply);
  return { ok: false, fate: text === SETTINGS.NO_WORDS_MSG ? 'silent' : 'refused', text };
}

/** What the backend has against some of the `fields` says more than the rest. */
export function outcomeOf<T>(
  asked: Answer<T>,
  what: keyof typeof UNKNOWN,
  here: boolean,
  fields: readonly string[] = [],
): Outcome<T> {
  const answer = what === 'money' ? sure(asked) : asked;
  if (answer.ok) return { state: 'done', here, reply: answer.reply };
  const { fate, text, code, errors } = answer;
  // Money may have moved before something broke.
  if (fate === 'silent' || (fate === 'broken' && what === 'money')) {
    const said = fate === 'broken' && text !== SETTINGS.NO_WORDS_MSG;
    const unknown = said ? `${text}\nBeyond that, ${UNKNOWN[what]}` : `No answer came, so ${UNKNOWN[what]}`;
    return { state: 'unknown', here, text: unknown };
  }
  const ofFields = fields.flatMap((field) => errors?.[field] ?? []).join('\n');
  return { state: 'refused', here, text: ofFields || text, code, errors };
}

/** What to say of a document that was sent after the record that it belongs to, and failed. */
export const notArrived = (document: string, { fate, text }: Extract<Answer<unknown>, { ok: false }>): string =>
  fate === 'silent'
    ? `${document} may not have arrived: no answer came. Please check before you send it again.`
    : `${document} did not arrive. ${text}`;

/** For a question of a session that has ended: nobody is there to be told. */
const OVER = { ok: false, fate: 'unread', text: '' } as const;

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
    if (!asked) return { ok: false, fate: 'unread', text: SETTINGS.NO_WORDS_MSG }; // it could not be built
    const reply = await (asked instanceof Promise ? asked : firstValueFrom(asked.pipe(timeout(SETTINGS.API_TIMEOUT))));
    if (!current()) return OVER;
    return isRefused(reply) ? failed(reply) : { ok: true, reply: reply as Exclude<T, LocalReply> };
  } catch (failure) {
    return current() ? failed(failure) : OVER;
  } finally {
    uncover?.();
  }
}
