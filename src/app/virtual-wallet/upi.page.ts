/*
 * Takes a top-up from the amount to the outcome of the payment. next() asks for a link for the
 * amount, openUPI() records the payment as open and passes the link to a UPI app, and followOpen()
 * has the payment watched, whose status picks the result to show. The record lies in openPayment
 * and not in this page, so each entry can pick up a payment begun earlier. Where the user has to
 * choose an app first, the link waits in a field between next() and openUPI().
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { openOutline } from 'ionicons/icons';
import { type UpiApp, UpiApps } from '../../platform/upi-apps';
import { CommonService } from '../../services/common.service';
import type { Amount } from '../../services/core/text/amounts';
import { Guarded, systemException } from '../../services/core/faults';
import { openPayment } from '../../services/core/session/open-payment';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { NOT_STARTED, PaymentHandOff } from '../../services/payment-hand-off';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { ActionDirective } from '../../ui/page/action.directive';
import { AmountDirective } from '../../ui/forms/amount.directive';
import { BalanceComponent } from '../../ui/money/balance.component';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { TEXTS } from '../../ui/money/payment-result';
import { type Result, ResultComponent } from '../../ui/page/result.component';
import { TrayComponent } from '../../ui/page/tray.component';
import { upiPayment } from './upi-payment';

const PAGE = '/tabs/virtual-wallet/upi';

/** Puts money into the virtual account from a UPI app. */
@Component({
  selector: 'app-upi',
  imports: [
    ActionDirective,
    AmountDirective,
    BalanceComponent,
    IonButton,
    IonContent,
    IonInput,
    PadKeyComponent,
    PageHeaderComponent,
    ResultComponent,
    TrayComponent,
  ],
  templateUrl: './upi.page.html',
  styleUrl: './upi.page.scss',
})
@Guarded('upi.page')
export class UpiPage {
  private readonly commonService = inject(CommonService);
  private readonly payments = inject(PaymentHandOff);
  private readonly virtualWalletService = inject(VirtualWalletService);
  private readonly upiApps = inject(UpiApps);
  private readonly nav = inject(NavController);

  /**
   * The callback uses the field that is being assigned here, so it must not run before
   * upiPayment() has returned.
   */
  protected readonly payment = upiPayment((paid) => (paid ? this.goBack() : this.payment.reset()));
  protected readonly txnAmount = signal<string | number>('');
  /**
   * The pattern looks at the first character only; Number() judges the rest. "5x" becomes NaN, for
   * which no comparison holds, so it cannot be paid.
   */
  protected readonly payable = computed(() => {
    const amount = String(this.txnAmount());
    return /^[1-9]/.test(amount) && Number(amount) <= 1_000_000;
  });
  protected readonly balance = signal<Amount>(undefined);

  /** Where the user chooses the app on this page: those to choose from. */
  protected readonly apps = signal<UpiApp[]>([]);
  /** Another amount needs another link. */
  protected readonly tray = linkedSignal<unknown, '' | 'apps'>({ source: this.txnAmount, computation: () => '' });
  /** Handed over once: of two quick taps on an app, the second finds none. */
  private link?: { qrString: string; txn_id: string; amount: string | number };

  protected readonly buttons = {
    PENDING: undefined,
    success: 'Back to Virtual Wallet',
    failed: 'Back',
    closed: 'Back',
    signedOut: 'Log in',
  };
  /**
   * With no payment followed, the empty object leaves the ID and the amount undefined instead of
   * throwing. The default case takes each status without an outcome of its own, such as PENDING.
   */
  protected readonly result = computed((): Result => {
    const { txn_id, amount } = this.payment.followed() ?? {};
    const pairs = [{ label: 'Your Transaction ID:', value: txn_id, copy: true }];
    switch (this.payment.txnStatus()) {
      case 'success':
        return { ...TEXTS.success, text: `${TEXTS.success.text}\n${this.payment.remarks()}`, amount, pairs };
      case 'failed':
        return { ...TEXTS.failure, amount, pairs };
      case 'closed':
        return {
          ...TEXTS.unknown,
          text: 'Please check status after 15 minutes. Please do not pay again.',
          amount,
          pairs,
        };
      case 'signedOut':
        return TEXTS.signedOut;
      default:
        return {
          heading: 'Processing',
          text: `Please wait while your payment is being processed.
            Note : Please do not go back or leave/refresh the screen until the payment is complete.`,
        };
    }
  });

  constructor() {
    addIcons({ openOutline });
    onHardwareBack(() => this.back());
    onEnter(() => {
      const balance = this.commonService.dataReceive<Amount>();
      // Missing values become NaN first, because Number(null) is 0 and would pass for an empty
      // account. So null and "backToWallet" end as undefined, while 0 and 1234.5 are kept as they
      // came.
      this.balance.set(Number.isNaN(Number(balance ?? NaN)) ? undefined : balance);
      this.followOpen();
    });
  }

  /**
   * Leaves the page where nothing is under way or the money has arrived. After any other outcome
   * but a lost login, it returns to the form for another try.
   */
  protected readonly back = (): void => {
    const status = this.payment.txnStatus();
    if (status === 'signedOut') this.commonService.logout();
    else if (status === 'initiated' || status === 'success') this.goBack();
    else {
      if (status !== 'failed') this.balance.set(undefined); // the payment may have changed it
      this.payment.reset();
    }
  };

  protected goBack(): void {
    this.payment.reset();
    void this.nav.navigateBack('/tabs/virtual-wallet');
  }

  protected readonly next = async (): Promise<void> => {
    // The check follows a payment that is still open, so its state is on the page when the user is
    // asked about paying again.
    if (!(await this.payments.mayPay({ check: () => this.followOpen() }))) return;
    const waits = this.commonService.patience();
    // Read once before the waits that follow, so the link and the payment record carry the same
    // amount.
    const amount = this.txnAmount();
    const apps = await this.upiApps.toChoose();
    const reply = await this.commonService.attempt(this.virtualWalletService.getUrl(amount));
    // Stops quietly when no reply came or the user's patience, measured from before the requests,
    // has run out.
    if (!reply || !waits()) return;
    const { qrString, txnId } = reply.data ?? {};
    if (!qrString || !txnId) return this.commonService.errorToast(NOT_STARTED);
    this.link = { qrString, txn_id: txnId, amount };
    if (!apps) return this.openUPI();
    this.apps.set(apps);
    // Opened last: from here on a change of the amount closes the tray again through its linked
    // signal.
    this.tray.set('apps');
  };

  /** Without an app, the device offers those that it has. */
  protected openUPI(app?: UpiApp): void {
    if (!this.link) return;
    const { qrString, ...payment } = this.link;
    this.link = undefined;
    this.tray.set('');
    // The link itself is not recorded. PAGE marks the payment as one of this page, which
    // followOpen() compares.
    openPayment.keep({ ...payment, result: PAGE });
    this.followOpen();
    try {
      this.upiApps.open(qrString, app);
    } catch (error) {
      openPayment.settle(payment.txn_id); // nobody can have paid
      this.payment.reset();
      systemException({ fileName: 'upi.page', functionName: 'openUPI()', error });
      void this.commonService.errorToast('The UPI app could not be opened. Please try again.');
    }
  }

  /** The phone may have closed the client while the user was in the UPI app. */
  private followOpen(): void {
    // An open payment that belongs to another page is not followed here; the form shows instead.
    const open = openPayment.get();
    if (open?.result === PAGE) this.payment.follow(open);
    else this.payment.reset();
  }
}
