import { computed, signal } from '@angular/core';
import { numericOnly } from '../../../services/core/text/validators';
import type { CardPlatform } from '../card-platform';

/** No card is filled up further. */
const MOST = 200_000;

const EDIT = {
  whole: 'This value should be a whole number',
  threshold: 'Threshold limit should be between ₹500 and ₹1,50,000',
  upto: 'Recharge up to limit should be greater than threshold limit and less than ₹2,00,000',
};

/** The screens word the same rules differently: for a rule that is made, for one that is changed, and for a single card. */
const TEXTS = {
  create: {
    whole: 'This value should be whole number',
    threshold: 'Threshold limit should be between 500 and 150000.',
    upto: 'RechargeUpto limit should be greater than threshold limit and less than 200000.',
  },
  edit: EDIT,
  card: EDIT,
};

const whole = (text: string) => text !== '' && !numericOnly(text);
/** Some amounts come with their paise, which no field takes. */
const textOf = (amount?: number | string | null) => amount?.toString().replace(/\.0+$/, '');

/** Below which balance cards are recharged, and up to which. Texts as they are typed; undefined until there is one. */
export function rechargeAmounts(range: CardPlatform['threshold'], purpose: keyof typeof TEXTS) {
  const texts = TEXTS[purpose];
  const saved = signal<{ threshold?: string; rechargeUpto?: string }>({});
  const threshold = signal<string | undefined>(undefined);
  const rechargeUpto = signal<string | undefined>(undefined);

  /** An emptied field is no number, and not 0. */
  const amount = (text?: string): number => (text ? Number(text) : NaN);

  /** Where thresholds have a range, a rule takes an emptied amount for one below it; a single card does not. */
  const outOfRange = (text: string): boolean =>
    amount(text) <= amount(threshold()) ||
    Number(text) > MOST ||
    (text === '' && !!range && purpose !== 'card' && threshold() !== undefined);

  const thresholdErr = computed(() => {
    const text = threshold();
    if (text === undefined) return undefined;
    if (range && (Number(text) < range.min || Number(text) > range.max)) return texts.threshold;
    return whole(text) ? undefined : texts.whole;
  });
  const rechargeErr = computed(() => {
    const text = rechargeUpto();
    if (text === undefined) return undefined;
    if (outOfRange(text)) return texts.upto;
    return whole(text) ? undefined : TEXTS.create.whole;
  });

  return {
    threshold,
    rechargeUpto,
    thresholdErr,
    rechargeErr,
    valid: computed(
      () => threshold() !== undefined && rechargeUpto() !== undefined && !thresholdErr() && !rechargeErr(),
    ),
    changed: computed(() => threshold() !== saved().threshold || rechargeUpto() !== saved().rechargeUpto),
    /** Begins with what is saved, or with nothing. `typing`: what differs from the amounts saved before stays. */
    show(amounts?: Record<'threshold' | 'rechargeUpto', number | string | null>, typing = false): void {
      const before = saved();
      saved.set({ threshold: textOf(amounts?.threshold), rechargeUpto: textOf(amounts?.rechargeUpto) });
      if (!typing || threshold() === before.threshold) threshold.set(saved().threshold);
      if (!typing || rechargeUpto() === before.rechargeUpto) rechargeUpto.set(saved().rechargeUpto);
    },
  };
}

export type RechargeAmounts = ReturnType<typeof rechargeAmounts>;
