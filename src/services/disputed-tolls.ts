import { inject, Service, signal } from '@angular/core';
import { finalize, type Observable } from 'rxjs';
import { CommonService } from './common.service';
import { Guarded } from './core/faults';
import type { Outcome } from './core/request/answer';
import { onSessionEnd } from './core/session/session';
import type { Id } from './records/records';
import type { LocalReply } from './records/replies';
import { disputeState, WalletService } from './wallet.service';

/** "sent": what became of it is not known yet. "lost": no answer came, and the backend cannot tell either. */
export type TollDispute = 'sent' | 'lost' | 'raised';

interface Entry {
  state: TollDispute;
  underWay: boolean;
}

/** A new one each time: answers to older questions are told by that. */
const raised = (): Entry => ({ state: 'raised', underWay: false });

/**
 * Tolls that the user has disputed, by the id of their transaction: whichever page it was sent from, no other offers the same
 * toll before the backend has been asked once more.
 */
@Service()
@Guarded('disputed-tolls')
export class DisputedTolls {
  private readonly commonService = inject(CommonService);
  private readonly walletService = inject(WalletService);
  private readonly known = signal<ReadonlyMap<string, Entry>>(new Map());

  constructor() {
    onSessionEnd(() => this.known.set(new Map()));
  }

  /** Nothing for a toll that may be disputed. */
  of(toll: Id | undefined): TollDispute | undefined {
    return this.known().get(String(toll))?.state;
  }

  /** Sends a dispute. Where one of its tolls is disputed already, the user is told, and nothing is sent. */
  async raise<T>(ids: readonly Id[], asked: Observable<T>): Promise<Outcome<Exclude<T, LocalReply>> | undefined> {
    const tolls = ids.map(String);
    const waits = this.commonService.patience();
    for (const toll of tolls) {
      if (this.known().get(toll)?.underWay === false) await this.check(toll, true); // it may be free again
    }
    if (!waits()) return undefined;
    if (tolls.some((toll) => this.of(toll))) {
      const told = 'This toll is being disputed already. Please wait for the answer.';
      await this.commonService.simpleToast(told, 5000);
      return undefined;
    }
    this.mark(tolls, { state: 'sent', underWay: true });
    const answered = (): void => this.mark(tolls, { state: 'sent', underWay: false }); // before any page reads anew because of it
    const outcome = await this.commonService.change(asked.pipe(finalize(answered)));
    if (outcome.state !== 'unknown') this.mark(tolls, outcome.state === 'done' ? raised() : undefined);
    return outcome;
  }

  /** Asks the backend whether the toll is disputed. */
  async check(toll: Id, loader = false): Promise<void> {
    const learn = this.asked();
    const answer = await this.commonService.request(this.walletService.checkDisputeStatus(String(toll)), { loader });
    const state = disputeState(answer);
    const entry = this.known().get(String(toll));
    if (state !== 'unknown') learn(toll, state === 'none');
    else if (entry?.state === 'sent' && !entry.underWay) this.mark([String(toll)], { ...entry, state: 'lost' });
  }

  /** Whether the user wants to dispute the toll although a dispute that was lost may have arrived. */
  async mayRepeat(toll: Id): Promise<boolean> {
    if (this.of(toll) !== 'lost') return true;
    const again = await this.commonService.ask({
      header: 'Dispute again?',
      message: 'No answer came to your last dispute of this toll. It may have arrived.',
      yes: 'Dispute again',
    });
    if (again && this.of(toll) === 'lost') this.mark([String(toll)], undefined);
    return again && !this.of(toll); // the backend may have told meanwhile that it arrived
  }

  /** For a question that is put now. Gives what takes its answer, which knows nothing of what was sent since. */
  asked(): (toll: Id, free: boolean) => void {
    const before = this.known();
    return (id, free) => {
      const toll = String(id);
      const entry = before.get(toll);
      if (!entry?.underWay && entry === this.known().get(toll)) this.mark([toll], free ? undefined : raised());
    };
  }

  private mark(tolls: readonly string[], entry: Entry | undefined): void {
    const known = new Map(this.known());
    for (const toll of tolls) {
      if (entry) known.set(toll, entry);
      else known.delete(toll);
    }
    this.known.set(known);
  }
}
