import { sessionStore } from './session-store';

/** By mobile number: on a device that several people use, each meets only his own. */
export type PerOwner<T> = Partial<Record<string, readonly T[]>>;

/** By then banks have settled a payment or sent the money back: nobody is warned for ever. */
const SETTLED_BY_ITSELF = 7 * 86_400_000;

/** Money on its way whose fate nobody knows yet. These records outlive restarts and new sign-ins. The newest comes last. */
export function perOwner<T extends { begun: number }>(key: 'openPayments' | 'openTransfers') {
  function stored(): PerOwner<T> {
    try {
      return (sessionStore.getJson(key) as PerOwner<T> | undefined) ?? {};
    } catch {
      return {}; // outliving every session, a damaged text would forbid all payments for good
    }
  }
  const all = (): readonly T[] => stored()[sessionStore.get('mobNo') ?? ''] ?? [];
  const set = (records: readonly T[]): void => {
    const owner = sessionStore.get('mobNo');
    if (!owner) return;
    const { [owner]: _before, ...others } = stored();
    const kept = records.length ? { ...others, [owner]: records } : others;
    if (Object.keys(kept).length) sessionStore.setJson(key, kept as never);
    else sessionStore.remove(key);
  };
  const recent = (): readonly T[] => all().filter(({ begun }) => Date.now() - begun < SETTLED_BY_ITSELF);
  return {
    all,
    /** Without those that must be settled by now. */
    recent,
    set,
    /** When it began is noted here. */
    add(record: Omit<T, 'begun'>): T {
      const added = { ...record, begun: Date.now() } as T;
      set([...recent(), added]);
      return added;
    },
  };
}
