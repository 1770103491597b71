import assert from 'node:assert/strict';
import { networkInterfaces } from 'node:os';
import { after, before, test } from 'node:test';
import type { LocalServer } from './loopback.ts';
import { startBackend } from './server.ts';
import { OTP } from './sessions.ts';

let backend: LocalServer;
before(async () => void (backend = await startBackend()));
after(() => backend.close());

/* eslint-disable-next-line @typescript-eslint/no-explicit-any -- replies are checked field by field */
type Reply = any;

async function ask(path: string, { token = '', ...init }: RequestInit & { token?: string } = {}) {
  const response = await fetch(backend.url + path, { headers: { Authorization: token }, ...init });
  return { status: response.status, body: (await response.json()) as Reply };
}

const post = (path: string, body: unknown, token?: string) =>
  ask(path, { method: 'POST', body: JSON.stringify(body), token });

async function signIn(mobile: string): Promise<string> {
  const { body } = await post('/talesoapp/verifyLoginOTP', { recipient: mobile, otp: OTP });
  return `Bearer ${body.data.authToken}`;
}

test('only this machine can ask, by either address of "localhost"', async () => {
  const { port } = new URL(backend.url);
  const answers = (host: string) =>
    fetch(`http://${host}:${port}/control/9820011100`).then(
      ({ ok }) => ok,
      () => false,
    );
  const own = Object.values(networkInterfaces()).flatMap((addresses = []) => addresses);
  for (const { address, family, scopeid } of own) {
    if (scopeid) continue; // cannot be named in an address of the web
    const expected = ['127.0.0.1', '::1'].includes(address);
    assert.equal(await answers(family === 'IPv6' ? `[${address}]` : address), expected, address);
  }
});

test('a number signs in with the code it was sent, and with no other', async () => {
  const recipient = '9820011101';
  assert.equal((await post('/talesoapp/generateLoginOTP', { recipient })).body.success, true);
  const wrong = await post('/talesoapp/verifyLoginOTP', { recipient, otp: '000000' });
  assert.deepEqual([wrong.status, wrong.body.statusCode], [400, 'AP204']);

  const details = await ask('/talesoapp/user-details', { token: await signIn(recipient) });
  assert.equal(details.body.data.mobileNo, recipient);
  assert.deepEqual(
    details.body.data.roleList.map(({ roleName }: Reply) => roleName),
    ['CORPORATE_CUSTOMER'],
  );
});

test('tokens that are missing, forged or ended are refused with 403', async () => {
  const mobile = '9820011102';
  const token = await signIn(mobile);
  const other = token.replace(mobile, '9820011103');
  for (const bad of ['', 'Bearer null', other]) {
    assert.equal((await ask('/talesoapp/user-details', { token: bad })).status, 403, bad);
  }
  await post(`/control/${mobile}`, { endSessions: true });
  assert.equal((await ask('/talesoapp/user-details', { token })).status, 403);
  assert.equal((await ask('/talesoapp/user-details', { token: await signIn(mobile) })).status, 200);
});

test('what one number does is never seen by another', async () => {
  const [one, other] = [await signIn('9820011111'), await signIn('9820011121')];
  const disputes = async (token: string) => {
    const window = { fromDate: '2000-01-01 00:00:00', toDate: '2100-01-01 00:00:00' };
    const { body } = await post('/talesoauth/mobile/api/dispute/analytics', window, token);
    return body.respData.reduce((sum: number, { disputeCount }: Reply) => sum + disputeCount, 0);
  };
  const [oneBefore, otherBefore] = [await disputes(one), await disputes(other)];
  const dispute = { acqTxnId: 'A1', fullPartialIndicator: 'P', txnAmount: '10', remark: 'x', reasonCode: 'D3001' };
  assert.equal((await post('/fleetapi/disputes/raise', dispute, one)).body.status, true);
  assert.equal((await post('/fleetapi/disputes/raise', dispute, one)).body.status, false, 'raised twice');
  assert.deepEqual([await disputes(one), await disputes(other)], [oneBefore + 1, otherBefore]);
});

const STATEMENT = '/talesoauth/mobile/api/taleso/fastag/wallet-statement-report?size=10&reportFormat=VIEW';

async function allEntries(token: string, filter = ''): Promise<Reply[]> {
  const entries: Reply[] = [];
  for (let page = 0; ; page++) {
    const { respData } = (await ask(`${STATEMENT}&page=${page}${filter}`, { token })).body;
    if (!respData.length) return entries;
    entries.push(...respData);
  }
}

test('the statement loses and doubles no row, over its pages and its filters', async () => {
  const token = await signIn('9820011110');
  const all = await allEntries(token);
  assert.equal(all.length, 1000);
  assert.equal(new Set(all.map(({ id }) => id)).size, 1000);
  for (const [at, entry] of all.entries()) {
    const change = entry.txnType === 'DEBIT' ? -entry.txnAmount : entry.txnAmount;
    assert.equal(Math.round((entry.openingBalance + change - entry.closingBalance) * 100), 0);
    if (at) assert.equal(all[at - 1].openingBalance, entry.closingBalance);
  }
  const { balance } = (await post('/fleetapi/pgtopup/check', {}, token)).body.data;
  assert.equal(balance, all[0].closingBalance);

  const [debits, credits] = [await allEntries(token, '&txnType=DEBIT'), await allEntries(token, '&txnType=CREDIT')];
  assert.equal(debits.length + credits.length, all.length);

  const day = all[500].txnDate.slice(0, 10);
  const within = await allEntries(token, `&fromDate=${day} 00:00:00&toDate=${day} 23:59:59`);
  assert.deepEqual(
    within,
    all.filter(({ txnDate }) => txnDate.startsWith(day)),
  );
});

const PAYMENTS = [
  { outcome: 'Success', added: 500, status: true, reported: 'Success' },
  { outcome: 'Failed', added: 0, status: false, reported: 'Failed' },
  { outcome: 'Pending', added: 0, status: false, reported: 'Pending' },
];

for (const { outcome, added, status, reported } of PAYMENTS) {
  test(`a payment that ends as "${outcome}" at the bank is told and booked so, once`, async () => {
    const token = await signIn('9820011131');
    const balance = async () => (await post('/fleetapi/pgtopup/check', {}, token)).body.data.balance;
    const before = await balance();
    const begun = await fetch(`${backend.url}/fleetapi/pgtopup/begin`, {
      method: 'POST',
      headers: { Authorization: token, Origin: 'http://client.test' },
      body: JSON.stringify({ amount: 500, mode: 'BAL', appname: 'mweb' }),
    });
    const { txn_id, merchant_id, pg_request_enc, pg_url } = ((await begun.json()) as Reply).data;
    const query = new URLSearchParams({ appname: 'mweb', merchantId: merchant_id, reqData: pg_request_enc, pg_url });
    const page = await (await fetch(`${backend.url}/fleetui/processmtopup.jsp?${query}`)).text();
    assert.match(page, /500\.00/);

    for (const again of [outcome, outcome]) {
      const settled = await fetch(`${backend.url}/bank/settle?txn=${txn_id}&outcome=${again}`, { redirect: 'manual' });
      assert.equal(settled.headers.get('location'), 'http://client.test/payment-response');
    }
    assert.equal((await post('/fleetapi/pgtopup/end', { txn_id }, token)).body.status, status);
    assert.equal(await balance(), before + added);

    const request = { name: 'pgtxnreport', sorting: { date_time: 'desc' }, row_count: 20, row_offset: 0, format: '' };
    const { columns, data } = (await post('/talesoauth/mobile/api/reports/run', request, token)).body;
    const row = data.find((values: Reply[]) => values.includes(txn_id));
    assert.equal(row[columns.indexOf('Status')], reported);
  });
}

test('requests of one number fail, hang, break off or come back empty as told', async () => {
  const mobile = '9820011141';
  const token = await signIn(mobile);
  const menu = () => ask('/talesoapp/menu?role=CORPORATE_CUSTOMER', { token });
  const tell = (rule: unknown) => post(`/control/${mobile}`, rule);

  await tell({ match: '/talesoapp/menu', times: 1, status: 500, body: { message: 'Later' } });
  assert.deepEqual([(await menu()).body.message, (await menu()).status], ['Later', 200]);

  await tell({ match: '/talesoapp/menu', times: 1, drop: true });
  await assert.rejects(menu());
  assert.equal((await menu()).status, 200);

  const complaint = { categoryId: 'C1001', remarks: 'Not credited', properties: {} };
  const tickets = async () =>
    JSON.parse((await ask(`/fleetapi/tickets/getbycustomer/${mobile}`, { token })).body).count;
  const before = await tickets();
  await tell({ match: '/tickets/add', times: 1, lost: true });
  await assert.rejects(post('/fleetapi/tickets/add', complaint, token));
  assert.equal(await tickets(), before + 1);

  await tell({ match: 'wallet-statement', every: 3, status: 502 });
  const statuses = [];
  for (let page = 0; page < 6; page++) statuses.push((await ask(`${STATEMENT}&page=${page}`, { token })).status);
  assert.deepEqual(statuses, [200, 200, 502, 200, 200, 502]);

  await ask(`/control/${mobile}`, { method: 'DELETE' });
  await tell({ empty: true, delay: 50 });
  const started = performance.now();
  assert.deepEqual((await menu()).body.data, []);
  assert.ok(performance.now() - started >= 49);
  const { requests } = (await ask(`/control/${mobile}`)).body;
  assert.deepEqual(
    requests.map(({ url }: Reply) => url),
    ['/talesoapp/menu?role=CORPORATE_CUSTOMER'],
  );
});
