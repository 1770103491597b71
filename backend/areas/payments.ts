/*
 * Plays both sides of an online payment: the client's begin and end calls, and the bank page where
 * the user pays. Beginning one stores it in the open map and hands the client an encoded request;
 * the bank page finds it there, and settling it sets the outcome, runs the payment's callback and
 * sends the browser back. The end routes then only report that outcome. Wallet top-ups are also
 * listed per fleet, which feeds the transaction report, while payments begun through beginAtBank
 * or payAtBank alone stay out of that list.
 */
import { type Fleet, perFleet } from '../fleet.ts';
import type { Random } from '../random.ts';
import { RawReply, Refusal, escapeHtml, htmlReply, statusRefusal, statusReply, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { openRoute, route } from '../router.ts';
import { stamp } from '../time.ts';
import { addMoney, roomOf } from './wallet.ts';

type Outcome = 'Pending' | 'Success' | 'Failed';

export interface Payment {
  readonly id: string;
  /**
   * Ties the payment to its owner; paymentOf compares it before giving out an open payment.
   */
  readonly fleet: Fleet;
  readonly amount: number;
  readonly begun: string;
  /** Address of the page that the bank hands the user back to. */
  readonly back: string;
  /**
   * Called when the payment is settled as Success, and not for a failure. This is where the bought
   * thing, such as wallet money, is handed over.
   */
  readonly paid: (payment: Payment) => void;
  outcome: Outcome;
  /**
   * Null until the bank page settles the payment; readers fall back to begun or show null.
   */
  answered: string | null;
  /** The payer turned back at the bank's page. */
  left?: boolean;
}

/** Payments that the bank's page can settle, by id. */
const open = new Map<string, Payment>();

const newPayment = (random: Random, rest: Omit<Payment, 'id'>): Payment => ({ id: `PG${random.digits(14)}`, ...rest });
/**
 * Made-up past payments are not in the open map, so the bank page cannot settle them and their
 * callback has no work to do.
 */
const nothing = () => undefined;

/** Top-ups through the bank's page, newest first: 45 of the last half year, then the ones begun since. */
const topUps = perFleet('top-ups', (fleet, random) => {
  const past = random.moments(fleet.persona.empty ? 0 : 45, 180).map((at) =>
    newPayment(random, {
      fleet,
      amount: random.int(1, 80) * 500,
      begun: stamp(at),
      back: '',
      paid: nothing,
      outcome: random.pick(['Success', 'Success', 'Success', 'Failed', 'Pending'] as const),
      answered: stamp(at + random.int(20, 200) * 1000),
    }),
  );
  // The generator is kept with the list because payAtBank goes on drawing ids for new payments
  // from it.
  return { random, payments: past.reverse() };
});

/** Puts a payment on the bank's page, and gives it with what the client needs to open that page. */
export function payAtBank(fleet: Fleet, amount: number, back: string, paid: (payment: Payment) => void) {
  // Starts as Pending with no answer, the only state from which the settle route will change the
  // outcome.
  const begun = { fleet, amount, begun: stamp(Date.now()), back, paid, outcome: 'Pending', answered: null } as const;
  const payment = newPayment(topUps(fleet).random, begun);
  // The bank page and the settle route look only in this map, so a payment missing here could not
  // be paid.
  open.set(payment.id, payment);
  // Base64 of a query string. The bank page reads back only txn and shows the amount of the stored
  // payment, so changing the amount in the request has no effect.
  const request = Buffer.from(`txn=${payment.id}&amount=${amount}`).toString('base64');
  return { payment, merchant: 'KORDIN01', request };
}

interface Caller {
  origin: string;
  client: string;
  appname?: string;
}

/** Begins a payment at the bank's page; `paid` runs once, when the user has paid there. */
export function beginAtBank(
  fleet: Fleet,
  amount: number,
  { origin, client, appname }: Caller,
  paid: (payment: Payment) => void,
) {
  // A phone watches the bank's page for this word; a browser is sent to the client's own result page.
  const back = appname === 'mapp' || !client ? `${origin}/topupResponse` : `${client}/payment-response`;
  const { payment, merchant, request } = payAtBank(fleet, amount, back, paid);
  const begun = {
    txn_id: payment.id,
    merchant_id: merchant,
    pg_request_enc: request,
    pg_url: `${origin}/bank/process?channel=web&v=2`,
  };
  return { payment, begun };
}

/** The same for a top-up of the wallet, which lists it. */
export function beginPayment(fleet: Fleet, amount: number, caller: Caller, paid: (payment: Payment) => void) {
  const { payment, begun } = beginAtBank(fleet, amount, caller, paid);
  // Put in front to keep the list newest first, and done at the start, so a payment that is never
  // finished still shows as Pending.
  topUps(fleet).payments.unshift(payment);
  return begun;
}

interface Begin {
  amount: number | string;
  appname: string;
}

route<Begin>('POST', '/fleetapi/pgtopup/begin', ({ fleet, body, origin, client }) => {
  const amount = Number(body.amount);
  // Written as a negated comparison so that text which is not a number is refused too:
  // Number("abc") is NaN, and NaN >= 10 is false.
  if (!(amount >= 10)) return statusRefusal('Please enter an amount of at least ₹10.');
  if (amount > roomOf(fleet)) return statusRefusal(`Your wallet can take ₹${roomOf(fleet)} at most.`);
  // Money is added only from this callback, after the bank page reports success; beginning a
  // top-up leaves the balance alone.
  const begun = beginPayment(fleet, amount, { origin, client, appname: body.appname }, (payment) =>
    addMoney(fleet, amount, payment.id),
  );
  return statusReply(begun);
});

function paymentOf(fleet: Fleet, id: string): Payment | undefined {
  const begun = open.get(id);
  // An open payment is given only to the fleet that began it; otherwise the fleet's own top-ups
  // are searched, which also covers the past ones. Someone else's id therefore ends as undefined,
  // just like an unknown one.
  return begun?.fleet === fleet ? begun : topUps(fleet).payments.find((payment) => payment.id === id);
}

route<{ txn_id: string }>('POST', '/fleetapi/pgtopup/end', ({ fleet, body }) => {
  const payment = paymentOf(fleet, body.txn_id);
  // Only Success gives the amount. A payment still waiting is refused with "Transaction pending",
  // a failed one with "Transaction failed".
  if (payment?.outcome === 'Success') return statusReply({ txn_id: payment.id, amount: payment.amount });
  return statusRefusal(payment ? `Transaction ${payment.outcome.toLowerCase()}` : 'Transaction not found');
});

// The same handler answers the path with a doubled slash as well.
for (const path of ['/talesoapp/pgtopup/end', '/talesoapp//pgtopup/end']) {
  route<{ txn_id: string }>('POST', path, ({ fleet, body }) => {
    const payment = paymentOf(fleet, body.txn_id);
    if (!payment) throw new Refusal('PG404', 'Transaction not found');
    // Pending counts as not done here, so it is reported with the same F status as a failure. The
    // date is then that of the beginning, as no answer has come.
    const done = payment.outcome === 'Success';
    return successReply({
      pg_response: JSON.stringify({
        trans_status: done ? 'Ok' : 'F',
        resp_message: done ? 'Transaction successful' : 'Transaction declined by the bank',
        txn_amount: payment.amount.toFixed(2),
        txn_date_time: payment.answered ?? payment.begun,
      }),
    });
  });
}

/** The bank's own page. Paying twice, or after a failure, changes nothing. */
openRoute('GET', '/fleetui/processmtopup.jsp', ({ query }) => {
  // A missing or unreadable request leaves no txn, the lookup with an empty id finds nothing, and
  // the request ends in PG400 below.
  const sent = new URLSearchParams(Buffer.from(query['reqData'] ?? '', 'base64').toString());
  const payment = open.get(sent.get('txn') ?? '');
  if (!payment || !query['merchantId'] || !query['pg_url']) {
    throw new Refusal('PG400', 'The payment request cannot be read');
  }
  const button = (outcome: string, label: string) =>
    `<button name="outcome" value="${outcome}">${escapeHtml(label)}</button>`;
  return htmlReply(
    `<h1>Test bank</h1><p>Pay <b>₹${payment.amount.toFixed(2)}</b> to ${escapeHtml(query['merchantId'])}</p>
<form action="/bank/settle"><input type="hidden" name="txn" value="${payment.id}">
${button('Success', 'Pay')}${button('Failed', 'Fail')}${button('Pending', 'Leave without paying')}</form>`,
    'Test bank',
  );
});

openRoute('GET', '/bank/settle', ({ query }) => {
  const payment = open.get(query['txn'] ?? '');
  if (!payment) throw new Refusal('PG404', 'Transaction not found', { status: 404 });
  // Any value other than Success or Failed, including the Pending of the leave button, becomes
  // undefined and so cannot settle the payment.
  const outcome = (['Success', 'Failed'] as const).find((one) => one === query['outcome']);
  // The outcome is set before paid runs, so a second visit no longer finds Pending and cannot run
  // the callback again. Moving the assignment after it would lose that.
  if (payment.outcome === 'Pending' && outcome) {
    Object.assign(payment, { outcome, answered: stamp(Date.now()) });
    if (outcome === 'Success') payment.paid(payment);
  } else payment.left = true;
  // Status 303 makes the browser fetch the return page with GET, whatever the outcome was.
  return new RawReply('', { Location: payment.back }, 303);
});

for (const path of ['/topupResponse', '/pgResponse']) {
  openRoute('GET', path, () => htmlReply('<p>You can close this page.</p>', 'Test bank'));
}

report<Payment>('pgtxnreport', {
  rows: ({ fleet }) => topUps(fleet).payments,
  columns: {
    Date: ({ begun }) => begun,
    Amount: ({ amount }) => amount.toFixed(2),
    // The id is PG and 14 digits, so this gives 4039 followed by the same 14 digits.
    PGReferenceID: ({ id }) => id.replace('PG', '4039'),
    // Uses the last 12 of the 14 digits, and only for a successful payment; others have no bank
    // reference.
    BankReferenceID: ({ id, outcome }) => (outcome === 'Success' ? id.slice(-12) : null),
    ResponseDate: ({ answered }) => answered,
    TransactionID: ({ id }) => id,
    Status: ({ outcome }) => outcome,
  },
  filters: { date_time: ({ begun }) => begun, txn_status: ({ outcome }) => outcome },
});

route<{ orderId?: string; bbpsTxnId?: string }>('POST', '/bbps-api/statusEnquery', ({ body }) => {
  const words = { F: 'FAILED', P: 'PENDING' };
  const { bbpsTxnId = '', orderId = '' } = body;
  // The last character of bbpsTxnId decides: an id ending in F gives FAILED, one ending in P gives
  // PENDING. Anything else, even an empty id, falls through to SUCCESS.
  return { bbpsTxnId, orderId, status: words[bbpsTxnId.at(-1) as keyof typeof words] ?? 'SUCCESS' };
});
