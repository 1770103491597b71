export type Amount = number | string | null | undefined;

/**
 * An amount as money: ₹1,234.50. Screens differ in what they show for zero and for an amount that is not known.
 * A text that is no number, such as "NA", stays as it is.
 */
export function money(value: Amount, { zero = '₹0.00', unset = '' } = {}): string {
  if (value === null || value === undefined || value === '') return unset;
  const amount = Number(value);
  if (Number.isNaN(amount)) return String(value);
  if (amount === 0) return zero;
  const paise = Math.round(amount * 100);
  // The browser's own formatter takes a tenth of a second to begin with on a cheap phone, at every start.
  const digits = (Math.abs(paise) / 100).toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',');
  return `${paise < 0 ? '-' : ''}₹${digits}`;
}

/** With "₹0" for nothing, as statements write it. */
export const rupees = (value: Amount): string => money(value, { zero: '₹0' });

/** An amount as the backend gives it, neither grouped nor rounded. One that it does not give is not nothing. */
export const plainMoney = (value: Amount): string =>
  value === null || value === undefined || value === '' ? '–' : `₹\u00a0${value}`;

/** The two parts of a large amount, which shows its paise smaller: ₹1,234 and .50. */
export function moneyParts(value: Amount, texts?: Parameters<typeof money>[1]): { rupees: string; paise: string } {
  const text = money(value, texts);
  const paise = /\.\d\d$/.exec(text)?.[0] ?? '';
  return { rupees: text.slice(0, text.length - paise.length), paise };
}

/** Money text for places that have a text of their own for zero: the number 0 gives nothing, the text "0" gives ₹0. */
export const getDecimalNo = (value: Amount): string | undefined =>
  value ? money(value, { zero: `₹${value}` }) : undefined;

/** Keeps a typed or pasted amount at two decimals. */
export function decimalAmount<T extends Amount>(amount: T): T | string {
  const [whole = '', ...decimals] = String(amount ?? '').split('.');
  const paise = decimals.join('.');
  return paise.length > 2 ? `${whole}.${paise.slice(0, 2)}`.replaceAll(',', '') : amount;
}

/** Groups a card number, masked or not, by four. Some come grouped. */
export function cardSpace(cardNumber?: string | null): string | undefined {
  const signs = cardNumber?.replace(/[\s-]/g, '');
  return signs
    ? `${signs.slice(0, 4)} ${signs.slice(4, 8)} ${signs.slice(8, 12)} ${signs.slice(12, 16)}  ${signs.slice(16, 20)}`
    : undefined;
}

/** Whole rupees without grouping, as shared texts carry them. */
export const currencyFormatter = (amount: Amount, code: string): string | undefined =>
  code === 'INR' ? `₹ ${parseInt(String(amount), 10)}` : undefined;
