/** A cost that can be saved: 0 is one, an empty or half-typed text is not. */
export const isCost = (amount: number | string | null | undefined): boolean =>
  amount !== null && amount !== undefined && /\d/.test(String(amount)) && Number(amount) >= 0;
