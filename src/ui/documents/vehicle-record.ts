import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { coverWhile } from '../../services/core/loaders';
import { OFFLINE } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import type { Id } from '../../services/records/records';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { SETTINGS } from '../../services/settings';

interface Saving<R> {
  /** Whether it has arrived: its own answer may be lost. */
  isThere: (record: R | undefined) => boolean;
  /** The record has to be read anew before anything else can be saved. */
  again?: boolean;
}

/**
 * What the backend holds of the vehicle whose tray is open. Trays open on one vehicle after the other: an answer that comes
 * after the next was opened tells how it went, and changes nothing there. For a component's construction.
 */
export function vehicleRecord<R>(read: (id: Id) => Observable<SuccessReply<R>>) {
  const common = inject(CommonService);
  let id: Id | undefined;
  /** What is still being saved, by vehicle: the next save must not bring back what was there before. */
  const pending = new Map<Id | undefined, Promise<unknown>>();
  const record = fetched(() => common.request(read(id!)));

  /** Beneath the loader while the user waits: a document on its way out must not go along with the next one's save. */
  async function readAgain(awaited = true): Promise<void> {
    const reading = record.load();
    await (awaited ? coverWhile(reading) : reading);
  }

  async function send(
    asked: Observable<SuccessReply | LocalReply>,
    own: Id | undefined,
    waits: () => boolean,
    { isThere, again = false }: Saving<R>,
  ): Promise<string | undefined> {
    const saved = await common.request(asked, { loader: true, change: true, wait: 'saving' });
    const lost = !saved.ok && saved.fate !== 'refused';
    if (own === id && (again || lost)) await readAgain(waits());
    if (saved.ok || (own === id && isThere(record.value()?.data))) return undefined;
    return saved.text || OFFLINE;
  }

  return {
    ...record,
    async open(vehicle: Id): Promise<void> {
      record.clear(); // another vehicle's, up to now
      id = vehicle;
      await record.load();
    },
    /** For what is sent for the open vehicle: whether its tray still shows that one. */
    same(): () => boolean {
      const own = id;
      return () => own === id;
    },
    readAgain,
    /** Saves something of the open vehicle. Tells what went wrong, if anything did. */
    async save(build: () => Observable<SuccessReply | LocalReply>, saving: Saving<R>): Promise<string | undefined> {
      const [waits, own] = [common.patience(), id];
      await coverWhile(pending.get(own), 'saving');
      if (waits() && record.failed()) await readAgain();
      if (!waits()) return SETTINGS.GIVEN_UP_MSG;
      if (record.failed()) return record.failure() || OFFLINE; // what is saved takes the place of all that is there
      const sent = send(build(), own, waits, saving);
      pending.set(own, sent);
      return sent;
    },
  };
}
