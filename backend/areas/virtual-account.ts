/*
 * Keeps a virtual account for each fleet, with a balance, a ledger and a list of UPI top-ups, and
 * serves them as replies and reports. Balance changes go through book, which writes the matching
 * ledger entry in the same step. A requested top-up starts as PENDING and leaves the balance
 * alone; it is settled, and credited if it succeeds, when its status is asked for after the
 * waiting time. No timer does this, so without that request it stays pending.
 */
import { type Fleet, perFleet } from '../fleet.ts';
import { Refusal, statusReply, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { route } from '../router.ts';
import { midnight, stamp } from '../time.ts';

interface Entry {
  readonly id: string;
  readonly at: number;
  readonly type: 'DEBIT' | 'CREDIT';
  /**
   * Carries no sign; the direction is told by type alone.
   */
  readonly amount: number;
  readonly narration: string;
  readonly opening: number;
  readonly closing: number;
}

interface TopUp {
  readonly id: string;
  readonly at: number;
  readonly amount: number;
  /**
   * The one field that changes after the top-up is listed; settle moves it away from PENDING once.
   */
  status: 'SUCCESS' | 'FAILED' | 'PENDING';
  readonly rrn: string;
}

interface Account {
  /**
   * Equals the closing amount of the first entry, or 0 while there are none.
   */
  balance: number;
  /** Newest first, like the top-ups. */
  readonly entries: Entry[];
  readonly topUps: TopUp[];
}

/**
 * Rounds to whole paise, so that sums such as 0.1 + 0.2 are kept as 0.3 and the remainders of
 * binary fractions do not pile up.
 */
const paise = (rupees: number) => Math.round(rupees * 100) / 100;

function book(account: Account, at: number, { type, amount, narration }: Pick<Entry, 'type' | 'amount' | 'narration'>) {
  // Must be read before the next line, which overwrites the balance.
  const opening = account.balance;
  const closing = (account.balance = paise(opening + (type === 'DEBIT' ? -amount : amount)));
  // Taken from the length before the entry is added: VA800000 first, then VA800001. The ids stay
  // distinct because entries are not removed.
  const id = `VA${800_000 + account.entries.length}`;
  account.entries.unshift({ id, at, type, amount, narration, opening, closing });
}

const accountOf = perFleet('virtual account', ({ persona }, random) => {
  const account: Account = { balance: 0, entries: [], topUps: [] };
  if (persona.empty) return account;
  // Starts at 0, so the first entry is a credit. Debits are drawn just at 20000 or more and from a
  // range that ends at 9000, so the balance does not fall below 11000 after the first credit.
  for (const at of random.moments(64, 150)) {
    const low = account.balance < 20_000;
    const amount = low ? random.int(20, 90) * 1000 : random.rupees(500, 9000);
    const narration = low ? 'NEFT from Blue Teak Bank' : 'Moved to the FASTag wallet';
    book(account, at, { type: low ? 'CREDIT' : 'DEBIT', amount, narration });
  }
  // These past top-ups are listed without being booked, so neither the balance nor the ledger
  // includes them. SUCCESS stands three times among five choices to make it the commonest result.
  for (const at of random.moments(31, 120)) {
    const status = random.pick(['SUCCESS', 'SUCCESS', 'SUCCESS', 'FAILED', 'PENDING'] as const);
    const rrn = status === 'SUCCESS' ? random.digits(12) : 'NA';
    account.topUps.unshift({ id: `UPI${random.digits(12)}`, at, amount: random.int(1, 40) * 250, status, rrn });
  }
  return account;
});

route('GET', '/fleetapi/partners/getdetails/:mobile', ({ fleet }) =>
  statusReply({ mobileNo: fleet.mobile, currentBalance: accountOf(fleet).balance }),
);

route('GET', '/talesoapp/pgtopup//check-parent-wallet', () => successReply({ data: true }));

route('GET', '/talesoapp/customer-virtual-account', ({ fleet }) =>
  successReply({
    currentBalance: accountOf(fleet).balance,
    lowBalance: fleet.persona.empty ? 0 : 5000,
    lowBalanceDateTime: fleet.persona.empty ? null : stamp(midnight(3)),
    accountNumber: `KORD${fleet.mobile}`,
  }),
);

/**
 * In milliseconds, as it is added to a time taken from Date.now.
 */
const SETTLED_AFTER = 10_000;

/** Amounts ending in 3 are declined, those ending in 7 are never settled; all others arrive after some seconds. */
function settle(fleet: Fleet, topUp: TopUp): void {
  // Paise are cut off first: 103.50 counts as 103 and is declined, 47 stays pending, 250 succeeds.
  const last = Math.floor(topUp.amount) % 10;
  // Leaving unless the status is PENDING is what keeps repeated status requests from crediting the
  // same top-up twice.
  if (topUp.status !== 'PENDING' || last === 7 || Date.now() < topUp.at + SETTLED_AFTER) return;
  topUp.status = last === 3 ? 'FAILED' : 'SUCCESS';
  if (last !== 3) {
    const { amount } = topUp;
    // Booked at the present time and not at topUp.at, so the ledger stays newest first even if
    // other entries came in between.
    book(accountOf(fleet), Date.now(), { type: 'CREDIT', amount, narration: `UPI top-up ${topUp.id}` });
  }
}

route('GET', '/talesoapp/pgtopup/virtualaccount-upi-recharge', ({ fleet, query }) => {
  const amount = Number(query['txnAmount']);
  // Written as a negation so that a missing or unreadable amount, which becomes NaN, is refused
  // too. The refusal is an ordinary reply with its message inside data, not a thrown Refusal.
  if (!(amount >= 1)) return { success: false, data: { message: 'Please enter an amount of at least ₹1.' } };
  // The same id goes into the list, the QR text and the reply, and the status request finds the
  // top-up by it.
  const id = `UPI${Date.now()}`;
  accountOf(fleet).topUps.unshift({ id, at: Date.now(), amount, status: 'PENDING', rrn: 'NA' });
  // URLSearchParams escapes the values, so the @ becomes %40. The amount has two decimals in the
  // text, 250 being written as 250.00.
  const payment = new URLSearchParams({
    pa: 'kordin@testbank',
    pn: 'KORDIN',
    tr: id,
    am: amount.toFixed(2),
    cu: 'INR',
  });
  return successReply({ qrString: `upi://pay?${payment}`, txnId: id });
});

route('GET', '/talesoapp/pgtopup/virtualaccount-txn-status/:id', ({ fleet, params }) => {
  const topUp = accountOf(fleet).topUps.find(({ id }) => id === params['id']);
  if (!topUp) throw new Refusal('UPI404', 'This payment was not found.', { status: 404 });
  // Must run before the reply is built, which reads the status twice.
  settle(fleet, topUp);
  return successReply({ txnStatus: topUp.status, parentWalletSuccessful: true }, topUp.status);
});

/** Clock times of India, marked as if they were UTC. */
const clock = (at: number) => `${stamp(at).replace(' ', 'T')}Z`;

report<Entry>('partnerledger', {
  headed: true,
  rows: ({ fleet }) => accountOf(fleet).entries,
  columns: {
    'Txn Id': ({ id }) => id,
    'Txn Type': ({ type }) => type,
    'Txn Amount': ({ amount }) => amount,
    'Inserted On': ({ at }) => clock(at),
    narration: ({ narration }) => narration,
    'Opening Balance': ({ opening }) => opening,
    'Closing Balance': ({ closing }) => closing,
  },
  filters: { inserted_on: ({ at }) => clock(at), txn_type: ({ type }) => type },
});

// The same entries as in partnerledger, under other column labels and with another name for the
// date filter.
report<Entry>('customer_virtual_account_ledger_report', {
  rows: ({ fleet }) => accountOf(fleet).entries,
  columns: {
    'txn id': ({ id }) => id,
    'txn type': ({ type }) => type,
    'txn amount': ({ amount }) => amount,
    'txn datetime': ({ at }) => clock(at),
    narration: ({ narration }) => narration,
    'opening balance': ({ opening }) => opening,
    'closing balance': ({ closing }) => closing,
  },
  filters: { txn_datetime: ({ at }) => clock(at), txn_type: ({ type }) => type },
});

report<TopUp & { readonly fleet: Fleet }>('pg_upi_transaction_report', {
  // The columns are given a row and nothing else, so the fleet is added to a copy of each top-up
  // for the customer id and mobile number. Reading the report settles nothing.
  rows: ({ fleet }) => accountOf(fleet).topUps.map((topUp) => ({ ...topUp, fleet })),
  columns: {
    'Cust ID': ({ fleet }) => fleet.customerId,
    'Mobile Number': ({ fleet }) => fleet.mobile,
    'Txn ID': ({ id }) => id,
    'Txn Amount': ({ amount }) => amount,
    'Txn Status': ({ status }) => status,
    'Response Date Time': ({ at }) => clock(at),
    rrn: ({ rrn }) => rrn,
    'Parent Wallet Recharge Status': ({ status }) => status,
  },
  filters: { date_time: ({ at }) => clock(at), created_on: ({ at }) => clock(at), txn_status: ({ status }) => status },
});
