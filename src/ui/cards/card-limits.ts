import { computed, inject, linkedSignal, signal, type Signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import { numericOnly } from '../../services/core/text/validators';
import type { LocalReply, SuccessReply } from '../../services/records/replies';

type Reply<T> = Observable<SuccessReply<T> | LocalReply>;

export interface LimitField<Name extends string = string> {
  readonly name: Name;
  readonly label: string;
  readonly unit: string;
  /** What is said of anything but a whole number. */
  readonly problem: string;
}

interface Options<Name extends string, Read, Written> {
  readonly fields: readonly LimitField<Name>[];
  readonly read: () => Reply<Read>;
  readonly limitsOf: (reply: Read) => Record<Name, string>;
  readonly write: (limits: Record<Name, string>) => Reply<Written>;
  /** The limits in force can be saved as they are. */
  readonly atOnce?: boolean;
  /** Names the card, where the user has several. */
  readonly about?: () => string;
}

/** What a card may pay online. Nothing can be saved before the limits in force are known. For a page's construction. */
export function cardLimits<Name extends string, Read, Written>(options: Options<Name, Read, Written>) {
  const { fields, read, limitsOf, write, atOnce = false, about } = options;
  const commonService = inject(CommonService);
  const reply = fetched(async () => {
    const answer = await commonService.request(read());
    return atOnce ? withData(answer) : answer; // or one tap would put nothings in force
  });
  const saved = linkedSignal(() => {
    const known = !reply.failed() && reply.value();
    return known ? limitsOf(known.data) : undefined;
  });
  /** Apart from what is in force: that may be read again while somebody types. */
  const typed = signal<Partial<Record<string, string>>>({});
  const limits = computed(() => {
    const known = saved();
    return known && { ...known, ...typed() };
  });
  const touched = signal(atOnce);
  const problem = (name: string): string | undefined => {
    const text = limits()?.[name as Name];
    const wrong = text !== saved()?.[name as Name] && (!text || numericOnly(text));
    return wrong ? fields.find((field) => field.name === name)?.problem : undefined;
  };

  return {
    fields: fields as readonly LimitField[],
    failed: reply.failed,
    failure: reply.failure,
    load: reply.load,
    limits: limits as Signal<Record<string, string> | undefined>,
    problem,
    ready: computed(() => touched() && !!limits() && !fields.some(({ name }) => problem(name))),
    touch: () => touched.set(true),
    edit(name: string, text: string): void {
      touched.set(true);
      typed.update((known) => ({ ...known, [name]: text }));
    },
    /** Gives what the backend said to the new limits, once they are in force. */
    async save() {
      const sent: Record<Name, string> = limits()!;
      const outcome = await commonService.change(write(sent), {
        fields: ['dailyLimitCnt', 'dailyLimitValue'],
        about: about?.(),
      });
      if (outcome.state === 'unknown' && outcome.awaited) {
        typed.set({});
        reply.clear();
        await reply.load();
      }
      if (outcome.state !== 'done') return undefined;
      saved.set(sent);
      if (outcome.awaited && reply.loading()) void reply.load(); // what was asked before tells the old ones
      typed.update((now) =>
        Object.fromEntries(Object.entries(now).filter(([name, text]) => sent[name as Name] !== text)),
      );
      if (outcome.awaited) touched.set(atOnce);
      return outcome;
    },
  };
}

export type CardLimits = ReturnType<typeof cardLimits>;
