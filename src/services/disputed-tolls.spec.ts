/*
 * Drives toll disputes through their states with the wallet service and the user dialogs mocked.
 * Requests are Subjects that a test answers when it chooses, so late, crossed and failed answers
 * can be played in a set order. A test raises or checks a dispute, lets pending promises settle,
 * delivers an answer and reads the state; the toasts show whether a dispute was held back.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { CommonService } from './common.service';
import { DisputedTolls } from './disputed-tolls';
import type { StatusReply } from './records/replies';
import { WalletService } from './wallet.service';

describe('DisputedTolls', () => {
  // Each call gets its own Subject, so the last result of the mock is the newest question.
  const checkDisputeStatus = vi.fn((_toll: string) => new Subject<StatusReply>());
  const simpleToast = vi.fn();
  const ask = vi.fn<CommonService['ask']>();
  let tolls: DisputedTolls;

  beforeEach(() => {
    checkDisputeStatus.mockClear();
    simpleToast.mockClear();
    TestBed.configureTestingModule({ providers: [{ provide: WalletService, useValue: { checkDisputeStatus } }] });
    Object.assign(TestBed.inject(CommonService), { ask, simpleToast, errorToast: vi.fn(), tell: vi.fn() });
    tolls = TestBed.inject(DisputedTolls);
  });

  // A timer fires only after the promise callbacks already queued, which lets the code run on to
  // its next wait for an answer.
  const settled = () => new Promise((done) => setTimeout(done));
  async function raise(...ids: (string | number)[]) {
    const sent = new Subject<StatusReply>();
    // Not awaited here, since it may finish only once the test has answered.
    const raising = tolls.raise(ids, sent);
    await settled();
    return {
      async answer(status?: boolean): Promise<void> {
        // Without a status the request fails, so the outcome is unknown: the toll stays "sent" but
        // is no longer under way.
        if (status === undefined) sent.error(new Error('The connection broke'));
        else sent.next({ status, data: null, message: 'Said' });
        sent.complete();
        await raising;
      },
    };
  }
  const check = async (status: boolean): Promise<void> => {
    // Answers the newest question; true says that the toll is free, false that it is disputed.
    checkDisputeStatus.mock.results.at(-1)!.value.next({ status, data: null, message: 'Said' });
    await settled();
  };

  /** No answer came to it, and the backend cannot tell either. */
  const loseDispute = async (): Promise<void> => {
    await (await raise('T1')).answer();
    // Only an unanswered dispute that is no longer under way can turn from "sent" to "lost", so
    // the failed dispute must come before the failed check.
    void tolls.check('T1');
    checkDisputeStatus.mock.results.at(-1)!.value.error(new Error('The service is down'));
    await settled();
  };

  it.each([
    ['raised', true, 'raised'],
    ['refused', false, undefined],
    ['lost', undefined, 'sent'],
  ] as const)(
    'knows a toll, alone or among many, while its dispute is under way and once it is %s',
    async (_, said, is) => {
      const dispute = await raise(7, 'T8');
      // The number 7 is found under "7", because ids are kept as text.
      expect([tolls.of('7'), tolls.of('T8'), tolls.of('T9')]).toEqual(['sent', 'sent', undefined]);
      await raise('T8');
      expect(simpleToast).toHaveBeenCalledOnce();
      await dispute.answer(said);
      expect([tolls.of('7'), tolls.of('T8')]).toEqual([is, is]);
    },
  );

  it('believes only who was asked after the dispute had its answer', async () => {
    void tolls.check('T1');
    const early = tolls.asked();
    const dispute = await raise('T1');
    const meanwhile = tolls.asked();
    // Answers the check begun before the dispute. It knew no entry for T1, so its "free" must not
    // clear the newer one.
    await check(true);
    early('T1', true);
    meanwhile('T1', true);
    expect(tolls.of('T1')).toBe('sent');
    await dispute.answer(true);
    // Still ignored after the answer: the entry seen when this question was put was under way and
    // has since been replaced.
    meanwhile('T1', true);
    expect(tolls.of('T1')).toBe('raised');
    tolls.asked()('T1', true);
    expect(tolls.of('T1')).toBeUndefined();
  });

  it.each([
    [true, 'sent'],
    [false, 'raised'],
  ] as const)('asks before a lost dispute is sent again; free: %s', async (free, is) => {
    await (await raise('T1')).answer();
    // The earlier dispute is no longer under way, so the backend is asked first, and this call
    // waits until the check below is answered.
    await raise('T1');
    expect(checkDisputeStatus).toHaveBeenCalledExactlyOnceWith('T1');
    await check(free);
    expect(tolls.of('T1')).toBe(is);
    expect(simpleToast).toHaveBeenCalledTimes(free ? 0 : 1);
  });

  it('lets the user send a lost dispute again where nobody can tell whether it arrived, once he agrees', async () => {
    await loseDispute();
    expect(tolls.of('T1')).toBe('lost');
    ask.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    expect([await tolls.mayRepeat('T1'), tolls.of('T1')]).toEqual([false, 'lost']);
    // Agreeing removes the mark, so the next dispute is sent without another check. T2 was never
    // disputed and needs no question, which leaves the count at two.
    expect([await tolls.mayRepeat('T1'), tolls.of('T1')]).toEqual([true, undefined]);
    await raise('T1');
    expect([tolls.of('T1'), simpleToast.mock.calls]).toEqual(['sent', []]);
    expect(await tolls.mayRepeat('T2')).toBe(true);
    expect(ask).toHaveBeenCalledTimes(2);
  });

  it('sends no lost dispute again that turns out to have arrived while the user is asked', async () => {
    await loseDispute();
    void tolls.check('T1');
    ask.mockImplementationOnce(async () => {
      // The answer arrives while the question is open and turns the toll to "raised", so the
      // user's yes no longer counts.
      await check(false);
      return true;
    });
    expect([await tolls.mayRepeat('T1'), tolls.of('T1')]).toEqual([false, 'raised']);
  });
});
