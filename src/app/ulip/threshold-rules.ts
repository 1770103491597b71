/** Rupees. */
export interface Limits {
  min: number;
  max: number;
}

const paise = (rupees: number): number => Math.round(rupees * 100);

/** What is wrong with the limits between which a tag recharges itself. `least`: the issuer's smallest recharge, if known. */
export function limitsProblem({ min, max }: Limits, least = 0): string | undefined {
  if (min < 10 || max > 200_000)
    return 'Minimum threshold amount should be greater than or equal to ₹10 and maximum threshold amount should less than or equal to ₹2,00,000';
  if (min >= max) return 'Minimum threshold amount should be less than maximum amount';
  if (paise(max) - paise(min) < paise(least)) return `Difference between max and min threshold should be ₹${least}`;
  return undefined;
}
