/*
 * Keeps the FASTag wallet of each fleet and serves its statement as pages, CSV, PDF and single
 * receipts. walletOf makes up a history from the fleet's tagged vehicles, and book is the one
 * place that changes the balance and adds a line. Other code reaches the wallet through the
 * exported functions, of which addMoney is the one that writes. A PDF statement takes two
 * requests: the first makes it and puts it into a map under a new name, the second fetches it by
 * that name.
 */
import { randomUUID } from 'node:crypto';
import { csv, pdf } from '../files.ts';
import { type Fleet, perFleet } from '../fleet.ts';
import { RawReply, Refusal, statusReply, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { type Call, openRoute, pageOf, route } from '../router.ts';
import { moment, stamp } from '../time.ts';
import { TOLL_PLAZAS, vehiclesOf } from './vehicles.ts';

/** A line of the statement, under the names it has in the reply. */
export interface Entry {
  readonly id: number;
  readonly walletId: string;
  readonly walletTxnId: string;
  /**
   * Text as stamp writes it; statement turns it back with moment to compare dates.
   */
  readonly txnDate: string;
  /**
   * CR is a second word for a credit: book and statement treat whatever is not DEBIT as money
   * coming in.
   */
  readonly txnType: 'DEBIT' | 'CREDIT' | 'CR';
  readonly txnAmount: number;
  readonly paymentMode: string;
  readonly partnerRefNo: string;
  readonly narration: string;
  readonly securityDeposit: number;
  readonly openingBalance: number;
  readonly closingBalance: number;
  readonly vehicleNo: string | null;
  readonly tollPlazaName: string | null;
  /**
   * Filled by book, four seconds before the entry's own time, and null for lines without a toll
   * plaza.
   */
  readonly tollPLazaReaderTime: string | null;
}

interface Wallet {
  readonly id: string;
  balance: number;
  /** Newest first. */
  readonly entries: Entry[];
}

/**
 * What a caller of book supplies. Ids, date and balances are missing on purpose: book works them
 * out, so they cannot disagree with the wallet.
 */
type NewEntry = Pick<Entry, 'txnType' | 'txnAmount' | 'paymentMode' | 'partnerRefNo' | 'narration'> &
  Partial<Pick<Entry, 'vehicleNo' | 'tollPlazaName'>>;

const paise = (rupees: number) => Math.round(rupees * 100) / 100;

function book(wallet: Wallet, at: number, entry: NewEntry): void {
  const openingBalance = wallet.balance;
  const change = entry.txnType === 'DEBIT' ? -entry.txnAmount : entry.txnAmount;
  // Rounded to whole paise because some top-ups end in 0.75 and binary fractions would otherwise
  // leave small remainders.
  wallet.balance = paise(openingBalance + change);
  // Counts up from the wallet's own number: with wallet 123456789 the first line has that id and
  // the second 123456790. The length must be read before the line is added.
  const id = Number(wallet.id) + wallet.entries.length;
  // The entry is spread last so that its vehicle and plaza replace the nulls above it; spread
  // first, they would be lost.
  wallet.entries.unshift({
    id,
    walletId: wallet.id,
    walletTxnId: `W${id}`,
    txnDate: stamp(at),
    securityDeposit: 0,
    openingBalance,
    closingBalance: wallet.balance,
    vehicleNo: null,
    tollPlazaName: null,
    tollPLazaReaderTime: entry.tollPlazaName ? stamp(at - 4000) : null,
    ...entry,
  });
}

const walletOf = perFleet('wallet', (fleet, random) => {
  const wallet: Wallet = { id: random.digits(9), balance: 0, entries: [] };
  // Returns before vehicles are picked, as a fleet with an empty persona has none to pick from.
  if (fleet.persona.empty) return wallet;

  const vehicles = vehiclesOf(fleet).filter(({ tagId }) => tagId);
  // A persona that sets 0 transactions gets none; the 127 is for those that leave the number out.
  for (const at of random.moments(fleet.persona.transactions ?? 127, 88)) {
    // Starting from 0, the first line is a top-up. The dearest toll is 505, so debits made from
    // 6000 upward leave at least 5495 and the balance does not go negative.
    if (wallet.balance < 6000) {
      book(wallet, at, {
        txnType: random.chance(0.8) ? 'CREDIT' : 'CR',
        txnAmount: random.int(20, 90) * 1000 + (random.chance(0.3) ? 0.75 : 0),
        paymentMode: 'NEFT',
        partnerRefNo: `BTKBN${random.digits(17)}`,
        narration: 'Wallet top-up by NEFT',
      });
    } else if (random.chance(0.04)) {
      book(wallet, at, {
        txnType: 'DEBIT',
        txnAmount: 118,
        paymentMode: 'TAGFEE',
        partnerRefNo: random.digits(12),
        narration: 'Tag issuance fee',
        vehicleNo: random.pick(vehicles).vrn,
      });
    } else {
      // The amount is the vehicle's own toll, so it agrees with the class shown in the vehicle
      // list.
      const { vrn, toll } = random.pick(vehicles);
      const tollPlazaName = random.pick(TOLL_PLAZAS);
      book(wallet, at, {
        txnType: 'DEBIT',
        txnAmount: toll,
        paymentMode: 'TOLLTXN',
        partnerRefNo: random.digits(20),
        narration: `Toll at ${tollPlazaName}`,
        vehicleNo: vrn,
        tollPlazaName,
      });
    }
  }
  return wallet;
});

export const balanceOf = (fleet: Fleet) => walletOf(fleet).balance;
/**
 * The same array that the wallet holds, not a copy: lines booked later show up in it. The readonly
 * type keeps callers from changing it.
 */
export const entriesOf = (fleet: Fleet): readonly Entry[] => walletOf(fleet).entries;

/** The wallet holds two lakh rupees at most. */
export const roomOf = (fleet: Fleet) => Math.max(0, Math.floor(200_000 - balanceOf(fleet)));

/**
 * Books the amount as given. The limit behind roomOf is not applied here, so a caller that has to
 * keep it must compare first.
 */
export function addMoney(fleet: Fleet, rupees: number, reference: string): void {
  book(walletOf(fleet), Date.now(), {
    txnType: 'CREDIT',
    txnAmount: rupees,
    paymentMode: 'PG',
    partnerRefNo: reference,
    narration: 'Wallet top-up by payment gateway',
  });
}

route('POST', '/fleetapi/pgtopup/check', ({ fleet }) =>
  statusReply({ balance: balanceOf(fleet), suggested_amount: roomOf(fleet), customer_id: fleet.customerId }),
);

function statement({ fleet, query }: Call): Entry[] {
  // The fallback dates are wide enough that leaving one out means no limit on that side.
  const from = moment(query['fromDate'] ?? '2000-01-01');
  const to = moment(query['toDate'] ?? '2100-01-01');
  const { vehicleNo, txnType } = query;
  // Both end dates are included. The type test compares two booleans, so a query for CREDIT finds
  // lines marked CREDIT and CR alike, while DEBIT finds just debits.
  return walletOf(fleet).entries.filter(
    (entry) =>
      moment(entry.txnDate) >= from &&
      moment(entry.txnDate) <= to &&
      (!vehicleNo || entry.vehicleNo === vehicleNo) &&
      (!txnType || (txnType === 'DEBIT') === (entry.txnType === 'DEBIT')),
  );
}

const respDataReply = (respData: unknown, errorCode = '0000', humanMessage = 'Success') => ({
  errorCode,
  humanMessage,
  respData,
});

/**
 * The order is that of the cells in the CSV and the PDF. The PDF takes the first seven, up to
 * tollPlazaName, so moving a column also changes what it prints.
 */
const COLUMNS = [
  'txnDate',
  'txnType',
  'txnAmount',
  'openingBalance',
  'closingBalance',
  'vehicleNo',
  'tollPlazaName',
  'partnerRefNo',
  'walletTxnId',
  'narration',
] as const;
const cells = (entry: Entry) => COLUMNS.map((column) => entry[column]);

route('GET', '/talesoauth/mobile/api/taleso/fastag/wallet-statement-report', (call) => {
  const found = statement(call);
  // Comes before paging and the empty test: the download holds all lines found, and with none it
  // is just the header row.
  if (call.query['reportFormat'] === 'DOWNLOAD') return respDataReply(csv([COLUMNS, ...found.map(cells)]));
  // The message is sent just when isOnLoad is the text false; otherwise an empty result goes out
  // as an ordinary page.
  if (!found.length && call.query['isOnLoad'] === 'false') {
    return respDataReply([], '000', 'There are no transactions in this period.');
  }
  return respDataReply(pageOf(found, call.query));
});

/**
 * Held in the memory of the process, so after a restart the old names are answered with DOC404.
 */
const documents = new Map<string, Uint8Array>();

function documentAt(name: string): RawReply {
  const document = documents.get(name);
  if (!document) throw new Refusal('DOC404', 'This document is no longer available.', { status: 404 });
  return new RawReply(document, { 'Content-Type': 'application/pdf' });
}

route('GET', '/talesoauth/mobile/api/taleso/fastag/statement-report', (call) => {
  const found = statement(call);
  if (!found.length) return respDataReply(null, '0003', 'There are no transactions in this period.');
  // A fresh random name for each request keeps one statement from replacing another in the map.
  const name = `statement-${randomUUID()}.pdf`;
  const head = [`FASTag wallet statement of ${call.fleet.corporateName}`, ''];
  documents.set(name, pdf([...head, ...found.map((entry) => cells(entry).slice(0, 7).join('  '))]));
  // An iPhone fetches the file by its name, all others open an address.
  return respDataReply(
    call.query['deviceType'] === 'ios' ? name : `${call.origin}/documents/statements/${name}`,
    '000',
  );
});
// Two ways to the same document: this one for a device that was given the bare name, the next for
// those given the full address.
route('GET', '/talesoauth/mobile/api/taleso/fastag/statement-report/:name', ({ params }) => documentAt(params['name']));
openRoute('GET', '/documents/statements/:name', ({ params }) => documentAt(params['name']));

route('GET', '/talesoauth/mobile/api/download-transaction-receipt/:id', ({ fleet, params }) => {
  // The id in the path is text while the entry's is a number, so a strict comparison needs the
  // conversion.
  const entry = entriesOf(fleet).find(({ id }) => String(id) === params['id']);
  if (!entry) throw new Refusal('TXN404', 'This transaction was not found.');
  // The longest field name has 19 letters, so a width of 20 lines up the values.
  const lines = Object.entries(entry).map(([name, value]) => `${name.padEnd(20)} ${value ?? ''}`);
  // Base64 lets the bytes of the PDF travel as text inside the reply.
  return successReply(pdf(['Transaction receipt', '', ...lines]).toString('base64'));
});

report<Entry>('consolidatedreport', {
  // Hands over the whole history; the dates and types that statement filters by play no part here.
  rows: ({ fleet }) => entriesOf(fleet),
  columns: {
    TransactionDate: ({ txnDate }) => txnDate,
    VehicleNumber: ({ vehicleNo }) => vehicleNo,
    TransactionType: ({ txnType }) => txnType,
    Amount: ({ txnAmount }) => txnAmount,
    TollPlaza: ({ tollPlazaName }) => tollPlazaName,
    ClosingBalance: ({ closingBalance }) => closingBalance,
    Narration: ({ narration }) => narration,
  },
});
