import { inject, Service } from '@angular/core';
import { environment } from '../../environments/environment';
import { platformName } from '../../platform/device';
import { OutsidePage } from '../../platform/outside-page';
import { CONSTANTS } from '../constants';
import type { PgBeginData } from '../wallet.records';
import { originOf } from './backend-origin';
import { systemException } from './faults';
import { Feedback } from './feedback';
import { HandOff } from './hand-off';
import { openPayment, payAgain, type ResultPage } from './open-payment';
import { sessionStore } from './session-store';

/** A payment that the backend has begun, and what differs between the screens that pay. */
export interface BankPayment extends PgBeginData {
  amount: number | string;
  /** The page that asks for the outcome and shows it. */
  result?: ResultPage;
  /** Where a group's result page leads to. */
  back?: string;
  /** Part of the address of a page that the bank shows a second time when it has given up. */
  givenUpAt?: string;
  /** Part of the path of a page, on whichever host, that ends the payment. */
  doneAt?: string;
  /** What the bank is told of the client: by default the kind of device. */
  appname?: 'mapp';
}

type End = 'returned' | 'left' | 'late';

/** Pages of our own that the bank sends its payers to. */
const RETURNS = [
  'topupResponse',
  'pgResponse',
  'payment-response',
  'fastag-response',
  'landing-screen',
  'intro-slider',
];

/** The one road to the bank's page and back. */
@Service()
export class PaymentHandOff {
  private readonly bank = inject(OutsidePage);
  private readonly feedback = inject(Feedback);
  private readonly handOff = inject(HandOff);

  /** To be asked before a payment begins. While the outcome of the last one is open, the user decides. */
  async mayPay(): Promise<boolean> {
    const last = openPayment.get();
    if (!last) return true;
    const again = await payAgain(this.feedback, last.amount);
    if (!again) this.handOff.routeToPage(openPayment.resultPage(), { left: true });
    return again;
  }

  /** Ends when the user is back; the result page is open then, whatever happened at the bank's. */
  async pay(payment: BankPayment): Promise<void> {
    const { result = '/payment-response', back } = payment;
    // In a browser the bank may send every payer to the wallet's result page, which passes the others on.
    openPayment.keep(payment.txn_id, payment.amount, result);
    if (back) sessionStore.set('pg_txn_redirect', back);

    let end: End;
    try {
      end = await this.visit(payment);
    } catch (error) {
      openPayment.settle(); // nobody can have paid
      systemException({ fileName: 'payment-hand-off', functionName: 'pay()', error });
      return this.feedback.errorToast('The payment page could not be opened. Please try again.');
    } finally {
      void this.bank.close();
    }
    if (end === 'late') void this.feedback.errorToast(CONSTANTS.PG_TIMEOUT_MESSAGE);
    this.handOff.routeToPage(result, end === 'returned' ? {} : { left: true });
  }

  private visit({ givenUpAt, doneAt, ...payment }: BankPayment): Promise<End> {
    let late: ReturnType<typeof setTimeout>;
    let timesGivenUp = 0;
    return new Promise<End>((end, fail) => {
      late = setTimeout(() => end('late'), CONSTANTS.API_TIMEOUT);
      const loaded = (address: string): void => {
        if (isReturn(address) || (doneAt && pathOf(address).includes(doneAt))) end('returned');
        else if (givenUpAt && address.includes(givenUpAt) && ++timesGivenUp === 2) end('left');
      };
      this.bank.open(bankAddress(payment), { loaded, left: () => end('left') }).catch(fail);
    }).finally(() => clearTimeout(late));
  }
}

const bankPage = (): string =>
  ['in.mobilekordin.fleet.prod', 'in.mobilekordin.fleet'].includes(environment.packageId)
    ? CONSTANTS.PG_KORDIN_PROD_URL
    : CONSTANTS.PG_KORDIN_UAT_URL;

const ownName = (): string => (platformName() === 'web' ? 'mweb' : 'mapp');

function bankAddress({ merchant_id, pg_request_enc, pg_url, appname }: BankPayment): string {
  const request = `&reqData=${encodeURIComponent(pg_request_enc)}&pg_url=${encodeURIComponent(pg_url)}`;
  return `${bankPage()}?appname=${appname ?? ownName()}&merchantId=${merchant_id}${request}`;
}

const pathOf = (address: string): string => (URL.canParse(address) ? new URL(address).pathname : '');

/** The words may stand in any query, and a look-alike host may use them: only our own pages count. */
function isReturn(address: string): boolean {
  const own = [environment.clientHost, environment.backendHost, sessionStore.get('apiBaseURL'), bankPage()];
  const origin = originOf(address);
  if (!origin || !own.some((host) => originOf(host) === origin)) return false;
  return RETURNS.some((page) => pathOf(address).includes(page));
}
