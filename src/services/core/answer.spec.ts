/*
 * Checks that a refusal is handed on as an answer and not thrown, with its code, its message and
 * the reply itself.
 */
import { of } from 'rxjs';
import { request } from './answer';

describe('request', () => {
  it('hands on why a value was refused and what the refusal says of going on', async () => {
    const refusal = { success: false, data: { errorCode: 'AM437', message: 'PAN is registered', retry: true } };
    expect(await request(of(refusal))).toMatchObject({
      ok: false,
      code: 'AM437',
      text: 'PAN is registered',
      reply: refusal,
    });
  });
});
