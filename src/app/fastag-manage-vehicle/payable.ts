import type { FastagBillDetails } from '../../services/records/fastag.records';

/** A tag may hold so many rupees. */
const MOST = 200_000;

const paise = (rupees: unknown): number => Math.round(Number(rupees) * 100);

/** The most that the tag takes now, in rupees. */
export function limit({ partialPayAmount, netAmount, availableBalance }: FastagBillDetails): number {
  const room = paise(MOST) - (paise(availableBalance) || 0);
  const issuers = partialPayAmount === 'LESSOREQUAL' ? paise(netAmount) : room;
  return (issuers < room ? issuers : room) / 100;
}

/** What is to be paid, as the backend takes it; nothing while the issuer would not accept the amount. */
export function payable(bill: FastagBillDetails | undefined, entered: number | string): string | undefined {
  const { partialPay, partialPayAmount, netAmount } = bill ?? {};
  if (!bill || (partialPay !== 'Y' && partialPay !== 'N')) return undefined;
  const amount = paise(partialPay === 'N' ? netAmount : entered);
  if (!(amount > 0)) return undefined;
  if (partialPay === 'Y') {
    if (amount > paise(limit(bill))) return undefined;
    if (partialPayAmount === 'GREATEROREQUAL' && amount < paise(netAmount)) return undefined;
  }
  return (amount / 100).toFixed(2);
}
