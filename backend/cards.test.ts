import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { LocalServer } from './loopback.ts';
import { startBackend } from './server.ts';
import { OTP } from './sessions.ts';

let backend: LocalServer;
before(async () => void (backend = await startBackend()));
after(() => backend.close());

/* eslint-disable-next-line @typescript-eslint/no-explicit-any -- replies are checked field by field */
type Reply = any;

async function signedIn(mobile: string) {
  const ask = async (method: string, path: string, body?: unknown, token = ''): Promise<Reply> => {
    const response = await fetch(`${backend.url}/talesoapp/${path}`, {
      method,
      headers: { Authorization: token, Origin: 'http://client.test' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    return response.json();
  };
  const { data } = await ask('POST', 'verifyLoginOTP', { recipient: mobile, otp: OTP });
  return (method: string, path: string, body?: unknown) => ask(method, path, body, `Bearer ${data.authToken}`);
}

const rows = ({ columns, data }: Reply): Reply[] =>
  data.map((row: Reply[]) => Object.fromEntries(row.map((value, at) => [columns[at].replaceAll(' ', '_'), value])));

for (const { path, key, shown, report, sort } of [
  {
    path: 'prepaid',
    key: 'kitNumber',
    shown: 'balance',
    report: 'personal_prepaid_card_transaction',
    sort: 'pctd.created_on',
  },
  {
    path: 'pinelab',
    key: 'referenceNumber',
    shown: 'pinelabBalance',
    report: 'pinelab_personal_prepaid_card_transaction',
    sort: 'plpctd.txn_date',
  },
]) {
  test(`money moves from the corporate account to the ${path} card named, once`, async () => {
    const ask = await signedIn('9820022201');
    const list = async () => (await ask('GET', `${path}/cards?cardListFlag=EMPLOYEES`)).data;
    const account = async () => (await ask('GET', `${path}/wallet/corporate`)).data.balance;
    const [[first, second], before] = [await list(), await account()];
    assert.equal(first.customerName, second.customerName, 'two holders of one name');

    assert.equal((await ask('POST', `${path}/wallet/corporate/${first[key]}`, { amount: '250.50' })).success, true);
    const [[one, other], left] = [await list(), await account()];
    assert.deepEqual([one[shown], other[shown], left], [first[shown] + 250.5, second[shown], before - 250.5]);

    const { userId } = path === 'pinelab' ? first : (await ask('GET', `prepaid/card?kitNumber=${first[key]}`)).data;
    const request = { name: report, params: { user_id: userId }, filterparams: {}, sorting: { [sort]: 'DESC' } };
    const [newest] = rows(await ask('POST', 'reports/run', { ...request, row_count: 10, row_offset: 0 }));
    assert.deepEqual([newest.txn_type, newest.amount, newest.closing_balance], ['CREDIT', 250.5, one[shown]]);
    assert.match(newest.txn_date, /^\d\d\/\d\d\/\d{4}$/);
  });
}

test('a card that is blocked gives its money back and stays blocked', async () => {
  const ask = await signedIn('9820022211');
  const [{ kitNumber: kitNo, entityId, balance }] = (await ask('GET', 'prepaid/cards?cardListFlag=EMPLOYEES')).data;
  const account = async () => (await ask('GET', 'prepaid/wallet/corporate')).data.balance;
  const before = await account();
  const block = (otp: string) => ask('POST', 'prepaid/verify-block-card-otp', { kitNo, entityId, flag: 'BL', otp });

  assert.equal((await block(OTP)).statusCode, 'AP205');
  await ask('GET', `prepaid/generate-block-card-otp?kitNumber=${kitNo}`);
  assert.equal((await block('000000')).statusCode, 'AP203');
  assert.equal((await block(OTP)).success, true);
  assert.equal(await account(), Math.round((before + balance) * 100) / 100);
  assert.equal((await ask('POST', 'prepaid/card/lockUnlock', { kitNo, entityId, flag: 'UL' })).success, false);
});

test('an expense account has the money once the bank was paid', async () => {
  const ask = await signedIn('9820033311');
  const wallet = async () => (await ask('GET', 'prepaid/wallet/taleso/transactions?page=0&size=10')).data.walletBalance;
  const { walletId, currentBalance } = await wallet();
  const { txn_id } = (await ask('POST', 'pgtopup/begin', { txnAmount: '500', walletId })).data;
  const outcome = async () => JSON.parse((await ask('POST', 'pgtopup/end', { txn_id })).data.pg_response).trans_status;
  assert.equal(await outcome(), 'F');
  await fetch(`${backend.url}/bank/settle?txn=${txn_id}&outcome=Success`, { redirect: 'manual' });
  assert.equal(await outcome(), 'Ok');
  assert.equal((await wallet()).currentBalance, Math.round((currentBalance + 500) * 100) / 100);
});

test('the video call changes the KYC, and with it the holder gets the card', async () => {
  const ask = await signedIn('9820022231');
  const own = async () => (await ask('GET', 'prepaid/cards?cardListFlag=CORPORATE_CUSTOMER')).data.length;
  assert.deepEqual([(await ask('GET', 'prepaid/check-kyc-status')).data.kycStatus, await own()], ['PENDING', 0]);
  const { vciplink } = (await ask('GET', 'prepaid/vkycLink')).data;
  await fetch(`${vciplink}?end=FULL`);
  assert.deepEqual([(await ask('GET', 'prepaid/check-kyc-status')).data.kycStatus, await own()], ['FULL', 1]);
});
