import { inject } from '@angular/core';
import { type Observable, Subject, takeUntil } from 'rxjs';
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
  /** It takes the place of all that was saved before: the record has to be read anew before anything else can be saved. */
  again?: boolean;
}

/** A save; `next`: the one that took its place before it had an answer, and carries its document along. */
interface Sent {
  stop: Subject<void>;
  next?: Promise<unknown>;
}

/**
 * What the backend holds of the vehicle whose tray is open. Trays open on one vehicle after the other: an answer that comes
 * after the next was opened tells how it went, and changes nothing there. For a component's construction.
 */
export function vehicleRecord<R>(read: (id: Id) => Observable<SuccessReply<R>>) {
  const common = inject(CommonService);
  let id: Id | undefined;
  let name = '';
  /** The last save of each vehicle. Its answer may be lost: the next one does not wait for it. */
  const last = new Map<Id | undefined, Sent>();
  const record = fetched(() => common.request(read(id!)));

  /** What could not be read after a change is no longer what it was before: that must not come back. */
  function load(): Promise<void> {
    if (record.failed()) record.clear();
    return record.load();
  }

  /** Beneath the loader while the user waits: a document on its way out must not go along with the next one's save. */
  async function readAgain(awaited = true): Promise<void> {
    const reading = load();
    await (awaited ? coverWhile(reading) : reading);
  }

  async function send(
    asked: Observable<SuccessReply | LocalReply>,
    own: Id | undefined,
    waits: () => boolean,
    sent: Sent,
    { isThere, again = false }: Saving<R>,
  ): Promise<string | undefined> {
    const plate = name;
    const options = { loader: true, change: true, wait: 'saving' } as const;
    const saved = await common.request(asked.pipe(takeUntil(sent.stop)), options);
    if (sent.next && !(await sent.next)) return undefined; // the next one has brought what is there now
    const lost = !saved.ok && saved.fate !== 'refused';
    if (own === id && (again || lost)) await readAgain(waits());
    if (saved.ok || (own === id && isThere(record.value()?.data))) return undefined;
    const problem = saved.text || OFFLINE;
    return waits() ? problem : `${plate}: ${problem}`; // another one's tray may be open by now
  }

  return {
    ...record,
    load,
    async open(vehicle: Id, plate: string): Promise<void> {
      record.clear(); // another vehicle's, up to now
      [id, name] = [vehicle, plate];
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
      if (waits() && (record.failed() || record.loading())) await readAgain();
      if (!waits()) return SETTINGS.GIVEN_UP_MSG;
      if (record.failed()) return record.failure() || OFFLINE; // what is saved takes the place of all that is there
      const asked = build();
      const before = saving.again ? last.get(own) : undefined;
      before?.stop.next(); // arriving after this one, it would undo that
      const sent: Sent = { stop: new Subject() };
      last.set(own, sent);
      const problem = send(asked, own, waits, sent, saving);
      if (before) before.next = problem;
      return problem;
    },
  };
}
