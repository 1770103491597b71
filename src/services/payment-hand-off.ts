import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import type { Observable } from 'rxjs';
import { environment } from '../environments/environment';
import { platformName } from '../platform/device';
import { OutsidePage } from '../platform/outside-page';
import { CONSTANTS } from './constants';
import type { LocalReply } from './records/replies';
import type { PgBeginData } from './records/wallet.records';
import { money } from './core/text/amounts';
import { reasonOf, request } from './core/request/answer';
import { originOf, parseAddress } from './core/request/backend-origin';
import { systemException } from './core/faults';
import { Feedback } from './core/page/feedback';
import { HandOff } from './core/page/hand-off';
import { openPayment, type OpenPayment, type ResultPage } from './core/session/open-payment';
import { Visits } from './core/page/page-life';
import { sessionStore } from './core/session/session-store';
import { SETTINGS } from './settings';

/** What differs between the screens that pay at the bank's page. */
export interface BankPayment extends Pick<OpenPayment, 'back' | 'vehicle'> {
  /** Asks the backend to begin the payment. */
  begin: () => Observable<{ data?: Partial<PgBeginData> | null } | LocalReply>;
  amount: number | string;
  /** Whether the screen is covered meanwhile. */
  loader?: boolean;
  /** The page that asks for the outcome and shows it. */
  result?: ResultPage;
  /** The bank gives up by asking the payer for his password a second time. */
  givesUp?: boolean;
}

type Ending = Pick<BankPayment, 'givesUp'> & { result: ResultPage };
type End = 'returned' | 'left' | 'late';

/** For a payment that the backend has begun without saying how it goes on. */
export const NOT_STARTED = 'The payment could not be started. Please try again.';

/** Pages of ours, and of the payment's processor, that the bank sends its payers to. */
const RETURNS = ['topupResponse', 'payment-response', 'fastag-response', 'landing-screen', 'intro-slider'];
/** Part of the address at which the bank asks for the payer's password. */
const PASSWORD = 'TranVbyV';

/** The one road to the bank's page and back. */
@Service()
export class PaymentHandOff {
  private readonly bank = inject(OutsidePage);
  private readonly feedback = inject(Feedback);
  private readonly handOff = inject(HandOff);
  private readonly router = inject(Router);
  private readonly visits = inject(Visits);
  /** The open payments that the user has checked since he had seen all of them. */
  private readonly checked = new Set<string>();

  /**
   * Whether the user wants to pay although the outcome of earlier payments is open. He may check them instead, one each time:
   * its page opens, or is told so if it shows already. `vehicle`: whose tag he is about to recharge.
   */
  async mayPay({ check, vehicle }: { check?: () => void; vehicle?: string } = {}): Promise<boolean> {
    if (!openPayment.get()) return true;
    const waits = this.visits.patience();
    const answer = await this.feedback.answer({
      header: 'Pay again?',
      message: `${unconfirmed(openPayment.all())} not confirmed yet. If you pay again, you may pay twice.`,
      yes: 'Pay again',
      no: 'Check status',
      danger: true,
    });
    const payment = answer === 'no' && waits() ? this.toCheck(vehicle) : undefined;
    if (payment) {
      this.checked.add(payment.txn_id);
      openPayment.turnTo(payment.txn_id);
      if (this.router.url.startsWith(payment.result)) check?.();
      else this.handOff.routeToPage(payment.result, { left: true });
    }
    return answer === 'yes';
  }

  /** That of the vehicle first, then this window's own, then the newest. */
  private toCheck(vehicle?: string): OpenPayment | undefined {
    const all = openPayment.all();
    const unseen = all.filter(({ txn_id }) => !this.checked.has(txn_id));
    if (!unseen.length) this.checked.clear();
    const left = unseen.length ? unseen : all;
    const ofVehicle = left.filter((payment) => vehicle && payment.vehicle === vehicle);
    const own = openPayment.get()?.txn_id;
    return ofVehicle.at(-1) ?? left.find(({ txn_id }) => txn_id === own) ?? left.at(-1);
  }

  /**
   * Begins a payment, takes the user to the bank and, whatever happens there, to the result page. Gives why the
   * backend itself would not take the payment, if so; the user has been told.
   */
  async pay({
    begin,
    amount,
    loader = true,
    result = '/payment-response',
    back,
    vehicle,
    givesUp,
  }: BankPayment): Promise<string | undefined> {
    if (!(await this.mayPay({ vehicle }))) return undefined;
    const waits = this.visits.patience();
    this.feedback.endError();
    const answer = await request(begin(), { loader });
    if (!waits()) return undefined; // who has left the page does not want to pay any more
    const begun = answer.ok ? answer.reply.data : undefined;
    if (!isWhole(begun)) {
      const refusal = reasonOf(answer);
      const silent = answer.ok || answer.text === SETTINGS.NO_WORDS_MSG;
      void this.feedback.errorToast(refusal ?? (silent ? NOT_STARTED : answer.text));
      return refusal;
    }

    // In a browser the bank may send every payer to the wallet's result page, which passes the others on.
    openPayment.keep({ txn_id: begun.txn_id, amount, result, back, vehicle });
    await this.payAtBank(begun, { result, givesUp });
    return undefined;
  }

  private async payAtBank(begun: PgBeginData, ending: Ending): Promise<void> {
    let end: End;
    try {
      end = await this.visit(begun, ending);
    } catch (error) {
      openPayment.settle(begun.txn_id); // nobody can have paid
      systemException({ fileName: 'payment-hand-off', functionName: 'pay()', error });
      return this.feedback.errorToast('The payment page could not be opened. Please try again.');
    } finally {
      void this.bank.close();
    }
    if (end === 'late') void this.feedback.errorToast(CONSTANTS.PG_TIMEOUT_MESSAGE);
    this.handOff.routeToPage(ending.result, end === 'returned' ? {} : { left: true });
  }

  private visit(begun: PgBeginData, { result, givesUp }: Ending): Promise<End> {
    // Tags are recharged through a network of several houses, which takes its time and ends on pages of its own.
    const ofTag = result === '/fastag-response';
    let late: ReturnType<typeof setTimeout>;
    let passwords = 0;
    return new Promise<End>((end, fail) => {
      if (!ofTag) late = setTimeout(() => end('late'), CONSTANTS.API_TIMEOUT);
      const loaded = (address: string): void => {
        if (ofTag && endsRecharge(address)) end('returned');
        else if (isReturn(address)) end(isKnown(address, begun) ? 'returned' : 'left');
        else if (givesUp && address.includes(PASSWORD) && ++passwords === 2) end('left');
      };
      const appname = platformName() === 'web' && !ofTag ? 'mweb' : 'mapp';
      this.bank.open(bankAddress(begun, appname), { loaded, left: () => end('left') }).catch(fail);
    }).finally(() => clearTimeout(late));
  }
}

function unconfirmed(payments: readonly OpenPayment[]): string {
  const amounts = payments.flatMap(({ amount }) => (amount ? money(amount) : [])).join(' and ');
  const of = amounts && ` of ${amounts}`;
  return payments.length > 1 ? `Your last ${payments.length} payments${of} are` : `Your last payment${of} is`;
}

const isWhole = (begun: Partial<PgBeginData> | null | undefined): begun is PgBeginData =>
  !!(begun?.txn_id && begun.merchant_id && begun.pg_request_enc && begun.pg_url);

const bankPage = (): string =>
  ['in.mobilekordin.fleet.prod', 'in.mobilekordin.fleet'].includes(environment.packageId)
    ? CONSTANTS.PG_KORDIN_PROD_URL
    : CONSTANTS.PG_KORDIN_UAT_URL;

function bankAddress({ merchant_id, pg_request_enc, pg_url }: PgBeginData, appname: string): string {
  const request = `&reqData=${encodeURIComponent(pg_request_enc)}&pg_url=${encodeURIComponent(pg_url)}`;
  return `${bankPage()}?appname=${appname}&merchantId=${merchant_id}${request}`;
}

const pathOf = (address: string): string => parseAddress(address)?.pathname ?? '';

/** Whichever host it is on: the backend tells what became of the payment, not this page. In a query the words mean nothing. */
const isReturn = (address: string): boolean => RETURNS.some((page) => pathOf(address).includes(page));

/** From a page of somebody else the payer may have come too early: the backend's "no" is not final then. */
const isKnown = (address: string, { pg_url }: PgBeginData): boolean =>
  isAt(address, [environment.clientHost, environment.backendHost, sessionStore.get('apiBaseURL'), bankPage(), pg_url]);

const endsRecharge = (address: string): boolean =>
  pathOf(address).includes('pgResponse') ||
  (isAt(address, [environment.clientHost]) && !address.startsWith(bankPage()));

function isAt(address: string, hosts: (string | undefined)[]): boolean {
  const origin = originOf(address);
  return !!origin && hosts.some((host) => originOf(host) === origin);
}
