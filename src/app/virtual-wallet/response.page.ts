import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page-life';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { TEXTS } from '../../ui/money/payment-result';
import { type Result, ResultComponent } from '../../ui/page/result.component';
import { openUpiPayment, STEP } from './upi-payment';

/** What became of a UPI payment, for those whom the payment's own link brings back. */
@Component({
  selector: 'app-response',
  imports: [IonContent, PageHeaderComponent, ResultComponent],
  template: `
    @if (!final()) {
      <app-page-header heading="Virtual Account" [back]="goBack" />
    }
    <ion-content>
      <app-result
        [result]="result()"
        [open]="txnStatus() === 'unknown'"
        (again)="getStatus()"
        button="Back to Wallet"
        (leave)="goBack()"
      />
    </ion-content>
  `,
})
@Guarded('response.page')
export class ResponsePage {
  private readonly commonService = inject(CommonService);
  private readonly virtualWalletService = inject(VirtualWalletService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);

  protected readonly txnId = signal('');
  protected readonly txnStatus = signal<keyof typeof TEXTS>('pending');
  protected readonly final = computed(() => ['success', 'failure'].includes(this.txnStatus()));
  protected readonly result = computed((): Result => {
    const status = this.txnStatus();
    const value = this.txnId();
    if (status === 'pending')
      return { ...TEXTS.pending, heading: TEXTS.unknown.heading, picture: value ? undefined : 'pending' };
    return { ...TEXTS[status], pairs: [{ label: 'Your Transaction ID:', value, copy: true }] };
  });
  private leaving?: ReturnType<typeof setTimeout>;

  constructor() {
    onEnter(() => {
      this.txnId.set(this.router.parseUrl(this.router.url).queryParamMap.get('txnId') ?? '');
      return this.getStatus();
    });
    inject(DestroyRef).onDestroy(() => {
      this.txnId.set(''); // an outcome that nobody sees stays to be asked for
      clearTimeout(this.leaving);
    });
  }

  protected readonly goBack = (): void => {
    clearTimeout(this.leaving);
    void this.nav.navigateBack('/tabs/virtual-wallet');
  };

  protected async getStatus(): Promise<void> {
    clearTimeout(this.leaving);
    this.txnStatus.set('pending');
    const txnId = this.txnId();
    if (!txnId) return;
    const answer = await this.commonService.request(this.virtualWalletService.getStatus(txnId));
    if (txnId !== this.txnId()) return;
    const word = answer.ok ? answer.reply.message : undefined;
    this.txnStatus.set(word === 'SUCCESS' ? 'success' : word === 'FAILED' ? 'failure' : 'unknown');
    if (this.final()) openUpiPayment.settle(txnId);
    if (word === 'SUCCESS') this.leaving = setTimeout(() => this.leave(), STEP);
  }

  /** The user may be on another page by now. */
  private leave(): void {
    if (this.router.url.startsWith('/tabs/virtual-wallet/response-upi')) this.goBack();
  }
}
