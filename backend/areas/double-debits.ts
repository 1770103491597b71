/*
 * Lists the tolls of a fleet that look debited twice, and lets the fleet dispute or dismiss them.
 * debitsOf derives the list from the wallet's toll entries, and openDebits narrows it for the list
 * and the count. A debit leaves that view in two ways: a dispute bearing its transaction id
 * filters it out, or the updatedd route splices it from the list.
 */
import { type Fleet, perFleet } from '../fleet.ts';
import { statusRefusal, statusReply } from '../replies.ts';
import { route } from '../router.ts';
import { DAY, moment, stamp } from '../time.ts';
import { disputesOf, raise, type DisputeRequest } from './disputes.ts';
import { entriesOf } from './wallet.ts';

/** Tolls of the wallet that look as if they had been debited twice, the newest first. */
const debitsOf = perFleet('double debits', (fleet, random) => {
  const tolls = entriesOf(fleet).filter(({ paymentMode }) => paymentMode === 'TOLLTXN');
  // Takes places 0, 4, 8 and so on, so a full nine needs at least 33 tolls; a shorter wallet
  // simply yields fewer.
  return tolls
    .filter((_, at) => at % 4 === 0) // none that is disputed from the beginning
    .slice(0, 9)
    .map((toll, at) => {
      // Minutes between the two readings. DAY / 1440 is one minute, so a 3 puts
      // actualTxnReaderTime three minutes before the toll's own time.
      const minDiff = random.int(1, 9);
      return {
        id: 508 - at,
        vehicleNo: toll.vehicleNo,
        disputeType: 'Double Debit',
        tollPlazaName: toll.tollPlazaName,
        tollPlazaId: random.digits(6),
        plazeReaderId: random.digits(3),
        tollPlazaType: random.pick(['National', 'State']),
        laneDirection: random.pick(['N', 'S', 'E', 'W']),
        amount: toll.txnAmount,
        time: toll.txnDate,
        transactionId: toll.partnerRefNo,
        actualTransactionId: `DD${random.digits(12)}`,
        doubleDebitTransactionId: `DD${random.digits(12)}`,
        actualTxnReaderTime: stamp(moment(toll.txnDate) - minDiff * (DAY / 1440)),
        minDiff,
        fullPartialIndicator: 'F',
        errorCode: '3001',
      };
    });
});

/** Once a debit is disputed, it is no longer a suspicion. */
const openDebits = (fleet: Fleet) => {
  // A dispute's acq_txn_id is compared with the debit's transactionId, which is the partnerRefNo
  // of the toll.
  const disputed = new Set(disputesOf(fleet).map(({ acq_txn_id }) => acq_txn_id));
  return debitsOf(fleet).filter(({ transactionId }) => !disputed.has(transactionId));
};

route('GET', '/fleetapi/disputes/getdoubledebit', ({ fleet }) => statusReply(openDebits(fleet)));

route('GET', '/fleetapi/disputes/getDDCount', ({ fleet }) => {
  const debits = openDebits(fleet);
  const credited = disputesOf(fleet).filter(({ is_approved }) => is_approved === 'Y');
  return statusReply({
    dispute_count: debits.length,
    amt_count: debits.reduce((sum, { amount }) => sum + amount, 0),
    credited_amt: credited.reduce((sum, { txn_amount }) => sum + txn_amount, 0),
  });
});

route<DisputeRequest[]>('POST', '/fleetapi/disputes/raisebulk', ({ fleet, body }) => {
  if (!Array.isArray(body) || !body.length) return statusRefusal('Please choose a transaction.');
  // All are raised before the reply is made, which names the first one alone. The length check
  // above keeps raised[0] from being undefined.
  const raised = body.map((one) => raise(fleet, { ...one, reasonCode: `D${one.reasonCode}` }));
  return statusReply({ tollTxnId: raised[0].toll_txn_id });
});

route<{ remark: string; txnId: string }>('POST', '/fleetapi/disputes/updatedd', ({ fleet, body }) => {
  const debits = debitsOf(fleet);
  const at = debits.findIndex(({ transactionId }) => transactionId === body.txnId);
  if (at < 0) return statusRefusal('This transaction was not found.');
  // Changes the list in place, so the dismissal lasts only as long as debitsOf gives the same
  // array for this fleet on later calls.
  debits.splice(at, 1);
  return statusReply(null);
});
