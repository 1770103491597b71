/*
 * Runs ready replies and errors through request() and checks the answer that comes out: whether it
 * counts as a yes, which text and code it carries, and what became of a change. Replies enter by
 * of() and failures by throwError(), so no HTTP call is made. saidBy() and its kin stand in the
 * pipe before request(), because they rewrite the `success` that it then reads. orNo() and
 * outcomeOf() come after it and work on the finished answer.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { of, throwError } from 'rxjs';
import { NotSent, orNo, outcomeOf, request, saidBy, saidByAnswer, saidByData } from './answer';

describe('request', () => {
  it('hands on why a value was refused and what the refusal says of going on', async () => {
    // Text and code lie inside `data` here: the text is taken from there before the outer
    // `message`, and the code falls back to `data.errorCode` because there is no `statusCode`.
    const refusal = { success: false, data: { errorCode: 'AM437', message: 'PAN is registered', retry: true } };
    expect(await request(of(refusal))).toMatchObject({
      ok: false,
      code: 'AM437',
      text: 'PAN is registered',
      reply: refusal,
    });
  });

  // With a token, a 403 drops the server's words for the session text; any other status, or a 403
  // without a token, keeps them.
  it.each([
    ['Bearer 1', 403, 'Your session has timed out. Please log in again.'],
    ['Bearer 1', 400, 'No access'],
    [undefined, 403, 'No access'],
  ])('with the session %s, a %i with words reads "%s"', async (authToken, status, text) => {
    if (authToken) localStorage.setItem('authToken', authToken);
    const refusal = new HttpErrorResponse({ status, error: { success: false, message: 'No access' } });
    expect(await request(throwError(() => refusal))).toMatchObject({ ok: false, text });
  });

  // A 401 gives way to the session text unless its body is the backend's own no, which takes
  // `success: false` or a `statusCode`. The first two bodies have neither.
  it.each([
    [{ error: 'Unauthorized' }, 'Your session has timed out. Please log in again.'],
    [{ message: 'Unauthorized' }, 'Your session has timed out. Please log in again.'],
    [{ success: false, message: 'Wrong PIN' }, 'Wrong PIN'],
    [{ statusCode: 'AP1', message: 'Wrong PIN' }, 'Wrong PIN'],
  ])('in a session, a 401 with %o reads "%s"', async (error, text) => {
    localStorage.setItem('authToken', 'Bearer 1');
    const refusal = new HttpErrorResponse({ status: 401, error });
    expect(await request(throwError(() => refusal))).toMatchObject({ ok: false, text });
  });
});

describe('a yes', () => {
  const words = { message: 'Issuer is closed' };

  // A `false` in either word wins over a `true` in the other, and `null` is no yes even beside
  // data. Only where both words are missing does data decide: `status: 200` is no word, so the
  // empty list beside it makes a yes, while `message` and `errorCode` do not count as data.
  it.each([
    ['the word', { success: true, data: null }, true],
    ['the word of the older services', { status: true }, true],
    ['data without a word', { data: [] }, true],
    ['data beside a status that is no word', { status: 200, data: [] }, true],
    ['data under another name', { respData: [], errorCode: '' }, true],
    ['a text', 'vehicle,amount', true],
    ['null in place of the word', { success: null, data: [], ...words }, false],
    ['null in place of the older word', { status: null, data: [], ...words }, false],
    ['null beside the other word', { success: null, status: true, data: null }, true],
    ['a no beside the other word', { success: true, status: false, data: [] }, false],
    ['nothing at all', {}, false],
    ['nothing but words', words, false],
    ['no data', { data: null }, false],
  ])('is read in %s: %o %s', async (_case, reply, ok) => {
    expect((await request<unknown>(of(reply))).ok).toBe(ok);
  });

  it('may be said in words of its own, also where the usual one is left unset', async () => {
    // `change` keeps the bare `id` from counting as data, so the yes can only come from saidBy().
    // An outright `success: false` is never put to its test, and a null reply stays null.
    const ask = async (reply: object | null) =>
      (await request<unknown>(of(reply as { id?: number }).pipe(saidBy(({ id }) => !!id)), { change: true })).ok;
    expect(
      await Promise.all([{ id: 7 }, { id: 7, success: null }, {}, null, { id: 7, success: false }].map(ask)),
    ).toEqual([true, true, false, false, false]);
  });

  // With the word unset, filled data is a yes, and an empty list is one only without a reason
  // beside it: `{ vehicles: [] }` passes, `[]` with a message does not. Where the word is missing
  // altogether, as in the last row, bringing data is enough.
  it.each([
    [{ success: null, data: { id: 7 } }, true],
    [{ success: null, data: 'KT' }, true],
    [{ success: null, data: [] }, true],
    [{ success: null, data: { vehicles: [] } }, true],
    [{ success: null, data: [], ...words }, false],
    [{ success: null, data: {} }, false],
    [{ success: null, data: null }, false],
    [{ success: false, data: { id: 7 } }, false],
    [{ data: [], ...words }, true],
  ])('may lie in the data alone: %o %s', async (reply, ok) => {
    expect((await request<unknown>(of(reply).pipe(saidByData()))).ok).toBe(ok);
  });

  it.each([
    [null, true],
    [{}, true],
    [{ message: 'Trip cancelled' }, true],
    [{ success: null }, true],
    [{ success: null, ...words }, false],
    [{ success: false }, false],
  ])('may be any answer, but for a reason in place of the word: %o %s', async (reply, ok) => {
    expect((await request<unknown>(of(reply).pipe(saidByAnswer()), { change: true })).ok).toBe(ok);
  });

  it('is not needed where an outright no is an answer, but nothing less will do', async () => {
    // The `false` is refused outright and becomes an answer; the `null` with words is only unclear
    // and stays a failure.
    const ask = async (success: boolean | null) => orNo(await request(of({ success, ...words }))).ok;
    expect(await Promise.all([true, false, null].map(ask))).toEqual([true, true, false]);
  });
});

describe('what became of a change', () => {
  const words = { message: 'Card is on hold' };
  // Without an `error` there is no body, so the status alone decides: 404 is broken, while 504 and
  // 0 are silent.
  const failure = (status: number, error: unknown = null) => throwError(() => new HttpErrorResponse({ status, error }));
  // The empty `error` marks a request that never left, and it also makes the text empty.
  const offline = of({ d_type: 'local', status: false, error: '', message: 'You are offline' });

  // The last two columns differ where the fate is broken or unclear: a 500 with words refuses a
  // change but leaves money unknown. A 502 is silent even with `success: false`, since the proxy
  // statuses are looked at before the body.
  it.each([
    ['carried out', of({ success: true }), 'done', 'done'],
    ['carried out, as the legacy backend says it', of({ status: true }), 'done', 'done'],
    ['neither confirmed nor refused', of({}), 'unknown', 'unknown'],
    ['answered with an empty text', of(''), 'unknown', 'unknown'],
    ['without a yes of its own form', of({}).pipe(saidBy(() => false)), 'unknown', 'unknown'],
    ['not confirmed, with words', of({ success: null, ...words }), 'refused', 'unknown'],
    ['refused', failure(400, { success: false, message: 'Limit' }), 'refused', 'refused'],
    ['broken, with words', failure(500, { message: 'Timed out' }), 'refused', 'unknown'],
    ['given up by a proxy', failure(504), 'unknown', 'unknown'],
    ['given up by a proxy with words of its own', failure(502, { success: false, ...words }), 'unknown', 'unknown'],
    ['turned away without words', failure(404), 'refused', 'unknown'],
    ['lost on the way', failure(0), 'unknown', 'unknown'],
    ['an empty reply', of(null), 'unknown', 'unknown'],
    ['a session that was over', failure(403), 'refused', 'refused'],
    ['never sent', offline, 'refused', 'refused'],
    ['never sent past the gateway', throwError(() => new NotSent('/tickets/add')), 'refused', 'refused'],
  ])('%s', async (_case, asked, change, money) => {
    // Without `change` the empty text would pass for a yes, as any reply that is no plain object
    // does.
    const answer = await request<unknown>(asked, { change: true });
    expect(outcomeOf(answer, 'change', true).state).toBe(change);
    expect(outcomeOf(answer, 'money', true).state).toBe(money);
  });

  // The dot does not match a line break, so the patterns also fix where the line ends. The words
  // sent with the 504 are dropped.
  it.each([
    ['the words of a reply that is neither yes nor no', of(words), /^Card is on hold\n.*not known whether the money/],
    ['the words of a server that broke', failure(500, words), /^Card is on hold\n.*not known whether the money/],
    ['that nothing came', failure(504, words), /^No answer came, so it is not known whether the money/],
  ])('of money tells %s', async (_case, asked, text) => {
    expect(outcomeOf(await request<unknown>(asked), 'money', true)).toMatchObject({
      text: expect.stringMatching(text),
    });
  });

  it('tells all that is wrong with the fields named, however deep that lies', async () => {
    // `count` lies one level down and is lifted beside `threshold`; `other` is not among the
    // fields asked for and stays untold.
    const errors = { threshold: 'Too low', limitConfig: { count: 'Too many' }, other: 'Odd' };
    const answer = await request<unknown>(failure(400, { success: false, statusCode: 'C1', message: 'Check', errors }));
    // The texts follow the order of `fields`, not that of `errors`, so `count` comes first.
    const told = (both?: string) => outcomeOf(answer, 'change', true, { fields: ['count', 'threshold'], both });
    expect(told()).toMatchObject({ text: 'Too many\nToo low' });
    // The refusal's code equals `both`, so its message is kept above the field texts instead of
    // giving way to them.
    expect(told('C1'), 'below what the refusal itself says').toMatchObject({ text: 'Check\nToo many\nToo low' });
  });

  // The name goes in front only where nobody waits and there is a text; an empty one stays empty,
  // or the name alone would be shown.
  it.each([
    ['not to who still waits', true, of({ success: false, ...words }), 'Card is on hold'],
    ['to who does something else by now', false, of({ success: false, ...words }), 'Card 12: Card is on hold'],
    ['but says nothing to who has been told already', false, offline, ''],
  ])('names what it was about %s', async (_case, awaited, asked, text) => {
    const answer = await request<unknown>(asked, { change: true });
    expect(outcomeOf(answer, 'change', awaited, { about: 'Card 12' })).toMatchObject({ text });
  });
});
