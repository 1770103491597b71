import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { openOutline } from 'ionicons/icons';
import { type UpiApp, UpiApps } from '../../platform/upi-apps';
import { CommonService } from '../../services/common.service';
import { type Amount, moneyParts } from '../../services/core/amounts';
import { Guarded } from '../../services/core/faults';
import { payAgain } from '../../services/core/open-payment';
import { onEnter, onHardwareBack } from '../../services/core/page-life';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { ActionDirective } from '../../ui/page/action.directive';
import { AmountDirective } from '../../ui/forms/amount.directive';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { TEXTS } from '../../ui/money/payment-result';
import { type Result, ResultComponent } from '../../ui/page/result.component';
import { TrayComponent } from '../../ui/page/tray.component';
import { openUpiPayment, upiPayment } from './upi-payment';

/** Puts money into the virtual account from a UPI app. */
@Component({
  selector: 'app-upi',
  imports: [
    ActionDirective,
    AmountDirective,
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
  private readonly virtualWalletService = inject(VirtualWalletService);
  private readonly upiApps = inject(UpiApps);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);

  protected readonly payment = upiPayment((paid) => this.finish(paid));
  protected readonly txnAmount = signal<string | number>('');
  protected readonly payable = computed(() => {
    const amount = String(this.txnAmount());
    return /^[1-9]/.test(amount) && Number(amount) <= 1_000_000;
  });
  private readonly handedOver = signal<Amount>(undefined);
  protected readonly balance = computed(() => {
    const balance = this.handedOver();
    return balance === undefined ? undefined : moneyParts(balance, { zero: '₹0' });
  });

  /** Where the user chooses the app on this page: those to choose from. */
  protected readonly apps = signal<UpiApp[]>([]);
  protected readonly tray = signal<'' | 'apps'>('');
  private link = { qrString: '', txnId: '' };

  protected readonly buttons = {
    PENDING: undefined,
    success: 'Back to Virtual Wallet',
    failed: 'Back',
    closed: 'Back',
  };
  protected readonly result = computed((): Result => {
    const pairs = [{ label: 'Your Transaction ID:', value: this.payment.txnId(), copy: true }];
    switch (this.payment.txnStatus()) {
      case 'success':
        return { ...TEXTS.success, text: `${TEXTS.success.text}\n${this.payment.remarks()}`, pairs };
      case 'failed':
        return { ...TEXTS.failure, pairs };
      case 'closed':
        return { ...TEXTS.unknown, text: 'Please check status after 15 minutes. Please do not pay again.', pairs };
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
    onEnter(() => this.enter());
  }

  protected readonly back = (): void => {
    if (['initiated', 'success'].includes(this.payment.txnStatus())) this.goBack();
    else this.payment.reset();
  };

  protected goBack(): void {
    this.payment.reset();
    void this.nav.navigateBack('/tabs/virtual-wallet');
  }

  protected readonly next = async (): Promise<void> => {
    const open = openUpiPayment.get();
    if (open && !(await payAgain(this.commonService))) return this.payment.follow(open);
    const apps = await this.upiApps.toChoose();
    const reply = await this.commonService.attempt(this.virtualWalletService.getUrl(this.txnAmount()));
    if (!reply) return;
    const { qrString = '', txnId = '' } = reply.data;
    this.link = { qrString, txnId };
    if (!apps) return this.openUPI();
    this.apps.set(apps);
    this.tray.set('apps');
  };

  /** Without an app, the device offers those that it has. */
  protected openUPI(app?: UpiApp): void {
    const { qrString, txnId } = this.link;
    this.tray.set('');
    openUpiPayment.keep(txnId);
    this.payment.follow(txnId, Date.now());
    try {
      this.upiApps.open(qrString, app);
    } catch (error) {
      openUpiPayment.settle(txnId); // nobody can have paid
      this.payment.reset();
      this.commonService.systemException({ fileName: 'upi.page', functionName: 'openUPI()', error });
      void this.commonService.errorToast('The UPI app could not be opened. Please try again.');
    }
  }

  private enter(): void {
    const balance = this.commonService.dataReceive<Amount>();
    this.handedOver.set(Number.isNaN(Number(balance ?? NaN)) ? undefined : balance);
    // The phone may have closed the client while the user was in the UPI app.
    const open = openUpiPayment.get();
    if (open && this.payment.txnStatus() === 'initiated') this.payment.follow(open);
  }

  private finish(paid: boolean): void {
    if (paid && this.router.url.startsWith('/tabs/virtual-wallet/upi')) this.goBack();
    else this.payment.reset();
  }
}
