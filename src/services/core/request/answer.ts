import { HttpErrorResponse } from '@angular/common/http';
import { firstValueFrom, map, type MonoTypeOperatorFunction, type Observable, tap, timeout } from 'rxjs';
import { SETTINGS } from '../../settings';
import { isLocalReply, type ErrorBody, type LocalReply } from '../../records/replies';
import { cover, type Loader, type Wait } from '../loaders';
import { sameSession, sessionStore } from '../session/session-store';

/** What became of a request that failed. */
export type Fate =
  /** It never left the device, or was turned away unread: it has changed nothing. */
  | 'unread'
  /** The backend itself said no. */
  | 'refused'
  /** It said something, but neither yes nor no. */
  | 'unclear'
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

interface Refusal extends Omit<ErrorBody, 'success'> {
  success?: unknown;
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
  // A proxy's words say no more than the status does.
  if (status === 401 && signedIn && !isOwnNo(body)) return SETTINGS.SESSION_ALERT_MSG;
  const text =
    inData?.message ??
    inData?.respMessage ??
    (typeof body?.data === 'string' && body.success === false ? body.data : undefined) ??
    body?.message;
  if (text) return String(text);
  if (status === 0) return SETTINGS.OFFLINE_MSG;
  return isLocalReply(reply) ? (reply as LocalReply).message : SETTINGS.NO_WORDS_MSG;
}

const hasReason = (reply: unknown): boolean => failureText(reply) !== SETTINGS.NO_WORDS_MSG;

const isRecord = (reply: unknown): reply is Refusal =>
  typeof reply === 'object' && reply !== null && Object.getPrototypeOf(reply) === Object.prototype;

/**
 * What the backend says by `success`, or in its older services by `status`: `null` where it left the word unset, nothing
 * where it says neither.
 */
function wordOf({ success, status }: Refusal): boolean | null | undefined {
  if (success === false || status === false) return false;
  if (success === true || status === true) return true;
  return success !== undefined || status === null ? null : undefined;
}

/** What a reply says of itself, beside the data that it brings. */
const ABOUT = ['success', 'status', 'message', 'humanMessage', 'code', 'statusCode', 'errorCode', 'error', 'errors'];

const bringsData = (reply: object): boolean =>
  Object.entries(reply).some(([name, value]) => value !== null && value !== undefined && !ABOUT.includes(name));

/**
 * Only a yes is a yes: `null` is none. Without the backend's word, what was read counts if it brings data, and a `change` is
 * not confirmed. Operations that say yes in other words tell so by `saidBy`.
 */
export function isYes(reply: unknown, change = false): boolean {
  if (isLocalReply(reply) || reply === null || reply === undefined) return false;
  if (!isRecord(reply)) return !change; // a script, a file, a text
  const word = wordOf(reply);
  return word === undefined ? !change && bringsData(reply) : !!word;
}

/** For an operation that says yes in words of its own: where its reply lacks the usual one, or leaves it unset, `yes` tells. */
export const saidBy = <T>(yes: (reply: Exclude<T, LocalReply>) => boolean): MonoTypeOperatorFunction<T> =>
  map((reply) => {
    const told = reply ?? {};
    if (!isRecord(told) || isLocalReply(told) || typeof wordOf(told) === 'boolean') return reply;
    const success = yes(told as Exclude<T, LocalReply>) || null; // a missing yes is no outright no
    return success || reply ? ({ ...told, success } as T) : reply;
  });

/** Whether there is anything in it. */
const isFilled = (data: unknown): boolean =>
  typeof data === 'object' && data !== null ? Object.values(data).some(isFilled) : !!data;

const hasList = (data: unknown): boolean =>
  typeof data === 'object' && data !== null && (Array.isArray(data) || Object.values(data).some(hasList));

/** For what is read by its `data` alone. An empty list beside a reason does not say that there are none. */
export const saidByData = <T>(): MonoTypeOperatorFunction<T> =>
  saidBy((reply) => {
    const { data } = reply as Refusal;
    if (wordOf(reply as Refusal) === undefined) return bringsData(reply as object);
    return isFilled(data) || (hasList(data) && !hasReason(reply));
  });

/** For a change that any answer confirms, but for one that gives a reason in place of the word. */
export const saidByAnswer = <T>(): MonoTypeOperatorFunction<T> =>
  saidBy((reply) => wordOf(reply as Refusal) === undefined || !hasReason(reply));

/** For a list that comes empty where there is nothing: a yes without any list is no answer. */
export const needsData = <T extends { success?: boolean; data?: unknown }>(): MonoTypeOperatorFunction<T> =>
  map((reply) => (reply.success && (reply.data ?? null) === null ? { ...reply, success: false, message: '' } : reply));

/** For what is made anew: all that follows needs its number, so a yes without one is no answer. */
export const numbered = <T>(numberOf: (reply: Exclude<T, LocalReply>) => unknown): MonoTypeOperatorFunction<T> =>
  tap((reply) => {
    if (isYes(reply, true) && !numberOf(reply as Exclude<T, LocalReply>)) throw new Error('made without a number');
  });

/** Whether the backend said no outright. Where that is an answer, as to "has it been begun?", nothing less will do. */
const isNo = ({ success, status }: Refusal): boolean => success === false || status === false;

/** An error's body that is the backend's own refusal, not that of something before it. */
const isOwnNo = (body?: Refusal): boolean => !!body && (isNo(body) || !!body.statusCode);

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

export function fateOf(reply: unknown): Fate {
  const failure = isLocalReply(reply) ? reply.error : reply;
  const status = failure instanceof HttpErrorResponse ? failure.status : 200;
  if ((failure === '' && isLocalReply(reply)) || failure instanceof NotSent || UNREAD.includes(status)) return 'unread';
  const body = refusalBody(reply);
  if (GIVEN_UP.includes(status) || (!body && !(status >= 400 && status < 500))) return 'silent';
  if (status === 200)
    return isNo(body!) ? 'refused' : failureText(reply) === SETTINGS.NO_WORDS_MSG ? 'silent' : 'unclear';
  return status < 500 && isOwnNo(body) ? 'refused' : 'broken';
}

/** What is wrong with each field; some backends keep it one level deeper. */
const fieldTexts = (errors: ErrorBody['errors']): Record<string, string> =>
  Object.assign(
    {},
    ...Object.entries(errors ?? {}).map(([name, text]) => (typeof text === 'object' ? text : { [name]: text })),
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

/** For a question that can be answered with no: an outright one is an answer too, and nothing less is. */
export const orNo = <T>(answer: Answer<T>): Answer<T> =>
  !answer.ok && answer.fate === 'refused' && answer.reply ? { ok: true, reply: answer.reply } : answer;

/** How a change ended. `awaited`: the user still waits on the page that asked for it; only then may it open or close anything. */
export type Outcome<T> =
  | { state: 'done'; awaited: boolean; reply: T }
  /** "unknown": no answer came, and the backend may have carried it out all the same. */
  | {
      state: 'refused' | 'unknown';
      awaited: boolean;
      fate: Fate;
      text: string;
      code?: string;
      errors?: Record<string, string>;
    };

const UNKNOWN = {
  change: 'it is not known whether this was done. Please check before you try again.',
  money: 'it is not known whether the money has moved. Please check the balances before you try again.',
};

/**
 * What the backend has against some of the `fields` says more than the rest. `about`: the record, named to who does something
 * else by now.
 */
export function outcomeOf<T>(
  answer: Answer<T>,
  what: keyof typeof UNKNOWN,
  awaited: boolean,
  { fields = [], both, about }: { fields?: readonly string[]; both?: string; about?: string } = {},
): Outcome<T> {
  if (answer.ok) return { state: 'done', awaited, reply: answer.reply };
  const { fate, text, code, errors } = answer;
  const named = (told: string): string => (about && told && !awaited ? `${about}: ${told}` : told);
  // Without a clear no, money may have moved.
  if (fate === 'silent' || (what === 'money' && (fate === 'broken' || fate === 'unclear'))) {
    const said = fate !== 'silent' && text !== SETTINGS.NO_WORDS_MSG;
    const unknown = said ? `${text}\nBeyond that, ${UNKNOWN[what]}` : `No answer came, so ${UNKNOWN[what]}`;
    return { state: 'unknown', awaited, fate, text: named(unknown) };
  }
  const ofFields = fields.flatMap((field) => errors?.[field] ?? []);
  const told = !ofFields.length || (both && code === both) ? [text, ...ofFields] : ofFields;
  return { state: 'refused', awaited, fate, text: named(told.join('\n')), code, errors };
}

/** Why the backend did not do it, in its own words, where it gave any. */
export const reasonOf = (answer: Answer<unknown>): string | undefined =>
  !answer.ok && (answer.fate === 'refused' || answer.fate === 'unclear') ? answer.text : undefined;

/** What to say of a document that was sent after the record that it belongs to, and failed. */
export const notArrived = (document: string, { fate, text }: Extract<Answer<unknown>, { ok: false }>): string =>
  fate === 'silent'
    ? `${document} may not have arrived: no answer came. Please check before you send it again.`
    : `${document} did not arrive. ${text}`;

/** For a question of a session that has ended: nobody is there to be told. */
const OVER = { ok: false, fate: 'unread', text: '' } as const;

export interface RequestOptions {
  /** Covers the screen until the answer is there, whatever it is; a name chooses another cover than the usual one. */
  loader?: boolean | Loader;
  /** It changes something: only the backend's own yes confirms that. */
  change?: boolean;
  /** What the loader stands for: who saves something stays until it is saved, or takes very long. */
  wait?: Wait;
}

/** Asks once and tells how it went; it never fails. */
export async function request<T>(
  asked: Observable<T> | Promise<T> | undefined,
  { loader = false, change = false, wait }: RequestOptions = {},
): Promise<Answer<Exclude<T, LocalReply>>> {
  const current = sameSession();
  const uncover = loader ? cover(loader === true ? 'custom' : loader, wait) : undefined;
  try {
    if (!asked) return { ok: false, fate: 'unread', text: SETTINGS.NO_WORDS_MSG }; // it could not be built
    const reply = await (asked instanceof Promise ? asked : firstValueFrom(asked.pipe(timeout(SETTINGS.API_TIMEOUT))));
    if (!current()) return OVER;
    return isYes(reply, change) ? { ok: true, reply: reply as Exclude<T, LocalReply> } : failed(reply);
  } catch (failure) {
    return current() ? failed(failure) : OVER;
  } finally {
    uncover?.();
  }
}
