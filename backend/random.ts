import { DAY } from './time.ts';

/** Seeded choices: the same text always gives the same run of values. */
export interface Random {
  /** Whole number from `low` to `high`, both included. */
  int(low: number, high: number): number;
  /** Rupees with paise, from `low` up to `high`. */
  rupees(low: number, high: number): number;
  pick<T>(list: readonly T[]): T;
  chance(share: number): boolean;
  /** Text of `length` digits that does not begin with 0. */
  digits(length: number): string;
  letters(length: number): string;
  /** Moments of the last `days` days, oldest first. */
  moments(count: number, days: number): number[];
}

export function randomFor(seed: string): Random {
  let state = 2166136261;
  for (const char of seed) state = Math.imul(state ^ char.charCodeAt(0), 16777619);

  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const int = (low: number, high: number) => low + Math.floor(next() * (high - low + 1));
  const many = (length: number, one: (at: number) => string) => Array.from({ length }, (_, at) => one(at)).join('');

  return {
    int,
    rupees: (low, high) => int(low * 100, high * 100) / 100,
    pick: (list) => list[int(0, list.length - 1)],
    chance: (share) => next() < share,
    digits: (length) => many(length, (at) => String(int(at ? 0 : 1, 9))),
    letters: (length) => many(length, () => 'ABCDEFGHJKLMNPQRSTUVWXYZ'[int(0, 23)]),
    moments: (count, days) => {
      const now = Date.now();
      const back = Array.from({ length: count }, () => next() * days * DAY);
      return back.sort((a, b) => b - a).map((span) => now - Math.round(span));
    },
  };
}
