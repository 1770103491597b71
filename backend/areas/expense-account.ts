/*
 * Keeps an expense account for each fleet, with a balance of its own, a separate account for each
 * group, and the limits set for them. accountOf fills these with sample movements through move,
 * which the payment callback uses as well. The routes read balances and movements or change
 * limits, while a top-up first picks the account and then leaves its credit to a callback given to
 * the bank. The reports at the end list the movements of the main account, not those of the
 * groups.
 */
import { type Fleet, perFleet } from '../fleet.ts';
import { Refusal, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { route } from '../router.ts';
import { stamp } from '../time.ts';
import { type Account, amountIn, masked, MOST, move, type Movement, purseOf } from './card-store.ts';
import { searched, statement } from './cards.ts';
import { groupOf, groupsOf } from './fleet-groups.ts';
import { beginAtBank } from './payments.ts';
import { vehiclesOf } from './vehicles.ts';

/** The account from which managers recharge tags, and the part of it that each group has. */

interface ExpenseAccount extends Account {
  readonly walletId: string;
  readonly groups: Map<number, Account>;
  /**
   * These three names double as the field names of the settings request and its reply.
   */
  readonly thresholds: Record<'threshholdLimit' | 'rechargeLimit' | 'groupThreshholdLimit', number>;
  readonly groupThresholds: Map<number, number>;
}

/**
 * A fee of 1.8 percent, rounded to hundredths: amount * 1.8 is already the fee in hundredths. For
 * 999 that is 1798.2, rounded to 1798, which gives 17.98.
 */
const fee = (amount: number) => Math.round(amount * 1.8) / 100;

const accountOf = perFleet('expense account', (fleet, random): ExpenseAccount => {
  const account: ExpenseAccount = {
    walletId: `EW${random.digits(6)}`,
    balance: 0,
    movements: [],
    groups: new Map(),
    thresholds: { threshholdLimit: 500, rechargeLimit: 5000, groupThreshholdLimit: 2000 },
    groupThresholds: new Map(),
  };
  // A fleet without an m2p purse gets an empty account, before its cards are read.
  if (!exists(fleet)) return account;
  const cards = purseOf(fleet, 'm2p').cards;
  // Credits while the balance is below 3000 and debits otherwise. The first movement is therefore
  // a credit, and since a debit is at most 2000, it leaves at least 1000. This counts on move to
  // update filled.balance between rounds.
  const fill = (filled: Account, count: number) => {
    for (const at of random.moments(count, 60)) {
      const { holder, number } = random.pick(cards);
      if (filled.balance < 3000) {
        const amount = random.int(4, 30) * 500;
        // Some money comes from no card, and costs no fee.
        const cardNo = random.chance(0.7) ? masked(number) : undefined;
        move(filled, {
          at,
          type: 'CREDIT',
          amount,
          text: 'Added by payment gateway',
          holder,
          cardNo,
          fee: cardNo ? fee(amount) : 0,
        });
      } else {
        const { vrn } = random.pick(vehiclesOf(fleet));
        move(filled, { at, type: 'DEBIT', amount: random.int(2, 20) * 100, text: 'FASTag recharge', vrn, fee: 0 });
      }
    }
  };
  fill(account, 43);
  for (const { id } of groupsOf(fleet)) {
    const group: Account = { balance: 0, movements: [] };
    // Group ids divisible by 4 get no movements. Among the first groups, 41 to 44, that leaves 44
    // with an empty account.
    fill(group, id % 4 ? 14 : 0);
    account.groups.set(id, group);
  }
  return account;
});

const exists = (fleet: Fleet) => purseOf(fleet, 'm2p').kyc !== 'NONE';

/** Groups made since have an account from then on. */
function groupAccount(fleet: Fleet, id: unknown): Account {
  const { groups } = accountOf(fleet);
  const group = groupOf(fleet, id);
  // groupOf has already refused an unknown id, so no account is made for a group that does not
  // exist. The key is the numeric group.id, as the id passed in may be a string from the path.
  if (!groups.has(group.id)) groups.set(group.id, { balance: 0, movements: [] });
  return groups.get(group.id)!;
}

route('GET', '/talesoapp/prepaid/check-taleso-wallet', ({ fleet }) => successReply(exists(fleet)));
route('GET', '/talesoapp/prepaid/isGroupAssigned', ({ fleet }) =>
  successReply({ isGroupAssigned: groupsOf(fleet).length > 0 }),
);

route('GET', '/talesoapp/prepaid/wallet/taleso/transactions', ({ fleet }) => {
  if (!exists(fleet)) throw new Refusal('PRE121', 'You have no expense account yet.');
  const { balance, walletId } = accountOf(fleet);
  return successReply({ walletBalance: { currentBalance: balance, walletId } });
});

route('GET', '/talesoapp/prepaid/wallet', ({ fleet }) => successReply(accountOf(fleet).thresholds));
route<ExpenseAccount['thresholds']>('POST', '/talesoapp/prepaid/wallet', ({ fleet, body }) => {
  // Picking the three names here keeps other fields of the body out of the stored thresholds.
  const { threshholdLimit, rechargeLimit, groupThreshholdLimit } = body;
  const values = Object.entries({ threshholdLimit, rechargeLimit, groupThreshholdLimit });
  // Written as a negated range so that text which is no number is refused too: comparisons with
  // NaN are false, and the plain form "below 1 or above MOST" would let it through.
  if (values.some(([, value]) => !(Number(value) >= 1 && Number(value) <= MOST))) {
    throw new Refusal('PRE125', 'Please check the amounts.');
  }
  Object.assign(accountOf(fleet).thresholds, Object.fromEntries(values.map(([name, value]) => [name, Number(value)])));
  return successReply(null, 'Settings saved successfully');
});

// A group whose limit was never set answers with 1000.
route('GET', '/talesoapp/prepaid/wallet/group/threshhold/:id', ({ fleet, params }) =>
  successReply({ amount: accountOf(fleet).groupThresholds.get(Number(params['id'])) ?? 1000 }),
);
route('POST', '/talesoapp/prepaid/wallet/group/threshhold/:id', ({ fleet, params, body }) => {
  const amount = amountIn(body['amount']);
  if (amount > MOST)
    throw new Refusal('PRE125', 'Please check the amounts.', { errors: { amount: 'At most ₹2,00,000' } });
  // The lookup refuses an unknown group before anything is stored.
  accountOf(fleet).groupThresholds.set(groupOf(fleet, params['id']).id, amount);
  return successReply(null, 'Settings saved successfully');
});

route('GET', '/talesoapp/fleet/group-details/:id', ({ fleet, params }) => {
  const { groupName, groupDesc, managers, vrns } = groupOf(fleet, params['id']);
  const { balance, movements } = groupAccount(fleet, params['id']);
  const counts = { managerCount: managers.size, vehicleCount: vrns.size, transactionCount: movements.length };
  return successReply({ groupName, groupDesc, currentBalance: balance, ...counts });
});

route('GET', '/talesoapp/prepaid/group/transactions/:id', ({ fleet, params, query }) => {
  const { movements } = groupAccount(fleet, params['id']);
  const { page = '0', size = '10' } = query;
  // Pages count from zero: page 2 with size 10 takes places 20 to 29. Query values are strings,
  // hence the conversions.
  const rows = movements.slice(Number(page) * Number(size), (Number(page) + 1) * Number(size));
  // The stamp is cut in two for the date and time columns: ten characters of date, then the time
  // from place 11, which skips the separator.
  const transactionDetailsList = rows.map(({ id, at, amount, closing, type, text, holder, cardNo, vrn }) => ({
    transactionId: id,
    transactionDate: stamp(at).slice(0, 10),
    transactionTime: stamp(at).slice(11),
    amount,
    closingBalance: closing,
    txnType: type,
    narration: text,
    cardHolderName: holder,
    cardNo,
    vehicleNumber: vrn,
  }));
  return successReply({ transactionDetailsList, pageData: { totalRecord: movements.length } });
});

interface Begin {
  txnAmount: string;
  walletId?: string;
  groupId?: number;
}

route<Begin>('POST', '/talesoapp/pgtopup/begin', ({ fleet, body, origin, client }) => {
  const amount = amountIn(body.txnAmount);
  if (amount > MOST) throw new Refusal('PRE112', 'Please enter an amount of at most ₹2,00,000.');
  // A group id decides where the money goes, and walletId is then not looked at. Without one,
  // walletId must be that of the fleet's main account.
  const account = body.groupId ? groupAccount(fleet, body.groupId) : accountOf(fleet);
  if (!body.groupId && body.walletId !== accountOf(fleet).walletId) {
    throw new Refusal('PRE121', 'This expense account was not found.');
  }
  // Holds on to the account chosen above, so the credit goes there whenever this is called. The
  // route itself leaves the balance alone.
  const paid = () =>
    move(account, {
      type: 'CREDIT',
      amount,
      text: 'Added by payment gateway',
      holder: fleet.userName,
      fee: fee(amount),
    });
  return successReply(beginAtBank(fleet, amount, { origin, client }, paid).begun);
});

/**
 * Takes the reference column out of the card statement so that it can return below under another
 * heading, ahead of the rest.
 */
const { 'txn ref no': reference, ...told } = statement;
/**
 * The fee column shows a dash for debits and the fee for credits, including a fee of 0.
 */
const expenses = {
  'taleso txn id': reference,
  ...told,
  vehicleNumber: ({ vrn }: Movement) => vrn,
  'mdr amount': ({ type, fee }: Movement) => (type === 'DEBIT' ? '-' : fee),
};

for (const name of ['expense_wallet_transactions_corporate', 'expense_wallet_transactions_employee']) {
  report<Movement>(name, { rows: ({ fleet }) => accountOf(fleet).movements, columns: expenses, filters: searched });
}
