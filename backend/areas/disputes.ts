/*
 * Keeps the disputes of a fleet and answers the calls to check, raise, document and sum them up.
 * The list begins with samples made from the toll entries of the wallet, and new disputes are put
 * in front of it. A dispute is tied to its wallet entry by the reference that is acq_txn_id here
 * and partnerRefNo there. The uploads, the analytics, the CSV and the report read the same list,
 * so a new dispute appears in them at once.
 */
import { csv } from '../files.ts';
import { type Fleet, perFleet } from '../fleet.ts';
import { statusRefusal, statusReply } from '../replies.ts';
import { report } from '../reports.ts';
import { type Call, route } from '../router.ts';
import { DAY, moment, stamp } from '../time.ts';
import { type Entry, entriesOf } from './wallet.ts';

interface Document {
  readonly doc_type: string;
  readonly file_name: string;
}

/** Under the names of the reports' columns. */
export interface Dispute {
  readonly id: number;
  readonly status: 'OPEN' | 'CLOSE' | 'Pending For Settlement';
  readonly reason_code: string;
  readonly toll_txn_id: string;
  readonly acq_txn_id: string;
  readonly created_on: string;
  readonly vehicle_no: string | null;
  readonly toll_plaza_name: string | null;
  readonly remark: string;
  readonly full_partial_indicator: 'F' | 'P';
  readonly txn_amount: number;
  readonly actual_txn_amount: number;
  readonly is_approved: string | null;
  readonly rejection_reason: string | null;
  /**
   * The property is fixed but the array is not: uploads are pushed into it.
   */
  readonly documents: Document[];
}

/**
 * The part that the person raising the dispute decides; disputeOn derives the rest.
 */
type Raised = Pick<Dispute, 'reason_code' | 'remark' | 'full_partial_indicator' | 'txn_amount'>;

/**
 * Builds an open dispute. The entry is partial because a reference may have none in the wallet;
 * then vehicle and plaza are null and the disputed amount also serves as the actual one. Id 45001
 * with a reference ending in 123456 gives TT45001123456.
 */
const disputeOn = (id: number, entry: Partial<Entry> & { partnerRefNo: string }, raised: Raised): Dispute => ({
  id,
  status: 'OPEN',
  toll_txn_id: `TT${id}${entry.partnerRefNo.slice(-6)}`,
  acq_txn_id: entry.partnerRefNo,
  created_on: stamp(Date.now()),
  vehicle_no: entry.vehicleNo ?? null,
  toll_plaza_name: entry.tollPlazaName ?? null,
  actual_txn_amount: entry.txnAmount ?? raised.txn_amount,
  is_approved: null,
  rejection_reason: null,
  documents: [],
  ...raised,
});

/** Newest first. Every fourth toll of the statement is disputed already. */
export const disputesOf = perFleet('disputes', (fleet, random): Dispute[] => {
  const first = random.int(40_000, 60_000);
  const tolls = entriesOf(fleet).filter(({ paymentMode }) => paymentMode === 'TOLLTXN');
  // Takes the tolls at positions 3, 7, 11 and so on, up to 45 of them, a limit that is reached
  // with 180 tolls.
  const disputed = tolls.filter((_, at) => at % 4 === 3).slice(0, 45);
  return disputed.map((entry, at) => {
    // Raised between a twentieth of a day and two days after the toll, but not later than now.
    const raisedAt = Math.min(moment(entry.txnDate) + random.int(1, 40) * (DAY / 20), Date.now());
    const status = random.pick(['OPEN', 'CLOSE', 'CLOSE', 'Pending For Settlement'] as const);
    // Only closed disputes have a decision, and only the decision N gets a reason for rejection.
    const approved = status === 'CLOSE' ? random.pick(['Y', 'N']) : null;
    // The ids fall along the list: with first at 50000 and ten disputes they run from 50010 down
    // to 50001. The highest id is thus in front, where raise looks for it. The fields after the
    // spread replace the defaults of an open dispute.
    return {
      ...disputeOn(first + disputed.length - at, entry, {
        reason_code: random.pick(['D3001', 'D3004', 'D3007']),
        remark: 'The amount was debited wrongly',
        full_partial_indicator: 'F',
        txn_amount: entry.txnAmount,
      }),
      status,
      created_on: stamp(raisedAt),
      is_approved: approved,
      rejection_reason: approved === 'N' ? 'The vehicle is seen in the lane pictures' : null,
    };
  });
});

/**
 * The id from the address is text, so the number is turned into text for the comparison.
 */
const find = (fleet: Fleet, id: string) => disputesOf(fleet).find((dispute) => String(dispute.id) === id);
/**
 * The status does not matter: a closed dispute also blocks another one on the same transaction.
 */
const isDisputed = (fleet: Fleet, reference: string) =>
  disputesOf(fleet).some(({ acq_txn_id }) => acq_txn_id === reference);

const ALREADY = 'A dispute has already been raised for this transaction.';

route('GET', '/fleetapi/disputes/check/:reference', ({ fleet, params }) =>
  isDisputed(fleet, params['reference']) ? statusRefusal(ALREADY) : statusReply(null, 'No dispute found'),
);

export interface DisputeRequest {
  acqTxnId: string;
  fullPartialIndicator: 'F' | 'P';
  txnAmount: string | number;
  remark: string;
  reasonCode: string;
  docAvailable?: { docType: string; docPath: string };
}

/**
 * Checks neither for duplicates nor for the amount; a caller has to do that first, as the route
 * below does.
 */
export function raise(fleet: Fleet, body: DisputeRequest): Dispute {
  const entry = entriesOf(fleet).find(({ partnerRefNo }) => partnerRefNo === body.acqTxnId);
  const disputes = disputesOf(fleet);
  // Continues from the highest id, which is in front. In an empty list the first dispute gets
  // 60001.
  const dispute = disputeOn((disputes[0]?.id ?? 60_000) + 1, entry ?? { partnerRefNo: body.acqTxnId }, {
    reason_code: body.reasonCode,
    remark: body.remark,
    full_partial_indicator: body.fullPartialIndicator,
    txn_amount: Number(body.txnAmount),
  });
  if (body.docAvailable) {
    dispute.documents.push({ doc_type: body.docAvailable.docType, file_name: body.docAvailable.docPath });
  }
  // The front position keeps the newest first and the highest id where the next call expects it.
  disputes.unshift(dispute);
  return dispute;
}

route<DisputeRequest>('POST', '/fleetapi/disputes/raise', ({ fleet, body }) => {
  const entry = entriesOf(fleet).find(({ partnerRefNo }) => partnerRefNo === body.acqTxnId);
  const amount = Number(body.txnAmount);
  if (isDisputed(fleet, body.acqTxnId)) return statusRefusal(ALREADY);
  // Written as a negation so that text which is no number is refused too: "abc" becomes NaN, and
  // NaN > 0 is false.
  if (!(amount > 0)) return statusRefusal('Please enter a valid dispute amount.');
  // The full amount is allowed; only more than the entry's own amount is refused.
  if (entry && amount > entry.txnAmount) return statusRefusal('The dispute amount exceeds the transaction amount.');

  const dispute = raise(fleet, body);
  return statusReply({
    id: dispute.id,
    tollTxnId: dispute.toll_txn_id,
    acqTxnId: dispute.acq_txn_id,
    txnAmount: dispute.txn_amount,
    fullPartialIndicator: dispute.full_partial_indicator,
    remark: dispute.remark,
  });
});

route<{ file?: File }>('POST', '/fleetapi/disputes/docs/upload/:id/:type', ({ fleet, params, body: { file } }) => {
  const dispute = find(fleet, params['id']);
  if (!dispute) return statusRefusal('This dispute was not found.');
  // The field may be absent or arrive as plain text, so its kind is tested before its name is
  // read.
  if (!(file instanceof File)) return statusRefusal('The file did not arrive.');
  // The dispute records the type and a path such as /disputes/45001/receipt.pdf.
  const document = { doc_type: params['type'], file_name: `/disputes/${dispute.id}/${file.name}` };
  dispute.documents.push(document);
  return statusReply(document, 'Document uploaded successfully');
});

route('GET', '/fleetapi/disputes/docs/list/:id', ({ fleet, params }) => {
  // An unknown dispute gives an empty list, not a refusal, and the message is then null.
  const documents = find(fleet, params['id'])?.documents ?? [];
  return { ...statusReply(documents), humanMessage: documents.length ? 'Dispute documents' : null };
});

interface Window {
  fromDate: string;
  toDate: string;
}

function raisedIn({ fleet, body }: Call<Window>): Dispute[] {
  // Both ends belong to the window. A dispute holds its time as text, which is parsed again for
  // the comparison.
  const [from, to] = [moment(body.fromDate), moment(body.toDate)];
  return disputesOf(fleet).filter(({ created_on }) => moment(created_on) >= from && moment(created_on) <= to);
}

/**
 * Maps the names that the analytics show to the stored statuses.
 */
const GROUPS = { Open: 'OPEN', Closed: 'CLOSE', 'Pending For Settlement': 'Pending For Settlement' } as const;

route<Window>('POST', '/talesoauth/mobile/api/dispute/analytics', (call) => {
  const raised = raisedIn(call);
  // Goes through the groups rather than the disputes, so a status without disputes still appears,
  // with count 0 and amount 0.
  const respData = Object.entries(GROUPS).map(([disputeStatus, status]) => {
    const group = raised.filter((dispute) => dispute.status === status);
    const txnAmount = group.reduce((sum, { txn_amount }) => sum + txn_amount, 0);
    return { disputeStatus, disputeCount: group.length, txnAmount };
  });
  return { errorCode: '0000', humanMessage: 'Success', respData };
});

route<Window>('POST', '/talesoauth/mobile/api/dispute/data', (call) => {
  const columns = ['id', 'created_on', 'status', 'vehicle_no', 'toll_plaza_name', 'txn_amount', 'remark'] as const;
  // The cells follow the order of columns, which is also the header row, so the two cannot drift
  // apart.
  const rows = raisedIn(call).map((dispute) => columns.map((column) => dispute[column]));
  return { errorCode: '0000', humanMessage: 'Success', respData: csv([columns, ...rows]) };
});

/**
 * The fields of a dispute except its documents, which are a list and do not fit into a cell.
 */
const COLUMNS = [
  'id',
  'status',
  'reason_code',
  'toll_txn_id',
  'acq_txn_id',
  'created_on',
  'vehicle_no',
  'toll_plaza_name',
  'remark',
  'full_partial_indicator',
  'txn_amount',
  'actual_txn_amount',
  'is_approved',
  'rejection_reason',
] as const;

// Each column is read from the field of the same name, so a new entry in COLUMNS is enough to
// extend the report. The rows are the whole list of the fleet; no window of dates is applied here.
report<Dispute>('dispute', {
  headed: true,
  rows: ({ fleet }) => disputesOf(fleet),
  columns: Object.fromEntries(COLUMNS.map((column) => [column, (dispute: Dispute) => dispute[column]])),
});
