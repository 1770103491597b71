/*
 * Shows the balances and references of a statement row and offers what fits it: sharing on a
 * phone, copying on the web, a receipt, a dispute. Sharing, copying and the receipt are handled
 * through the services, whereas a dispute is merely announced to the parent. The parent also
 * supplies the state that decides whether the toll button can still be pressed.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { addIcons } from 'ionicons';
import { alertCircleOutline, copyOutline, downloadOutline, shareSocialOutline } from 'ionicons/icons';
import { platformName } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import { money } from '../../services/core/text/amounts';
import { Guarded } from '../../services/core/faults';
import { sessionStore } from '../../services/core/session/session-store';
import type { TollDispute } from '../../services/disputed-tolls';
import type { WalletStatementRecord } from '../../services/records/wallet.records';
import { WalletService } from '../../services/wallet.service';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { type Pair, PairsComponent } from '../../ui/page/pairs.component';

/** One line of the statement, and what can be done with it. */
@Component({
  selector: 'app-transaction-details',
  imports: [PadKeyComponent, PairsComponent],
  styles: `
    .pad {
      margin-top: 12px;
    }
  `,
  template: `
    <app-pairs [pairs]="pairs()" />
    <div class="pad">
      @if (onPhone) {
        <button appPadKey icon="share-social-outline" (click)="walletService.shareFunction(row())">Share</button>
      } @else {
        <button appPadKey icon="copy-outline" (click)="walletService.copyFunction(row())">Copy Statement</button>
      }
      <button appPadKey icon="download-outline" (click)="downloadTransactionReceipt()">Download Receipt</button>
      @if (row().paymentMode === 'TOLLTXN') {
        @let state = dispute();
        @if (state === 'raised' || state === 'sent') {
          <button appPadKey icon="alert-circle-outline" disabled>
            {{ state === 'raised' ? 'Dispute Raised' : 'Dispute Sent' }}
          </button>
        } @else {
          <button appPadKey icon="alert-circle-outline" (click)="raiseDispute.emit()">Dispute</button>
        }
      }
      @if (row().txnType === 'CREDIT' || row().txnType === 'CR') {
        <button appPadKey icon="alert-circle-outline" (click)="raiseDispute.emit()">Cr Dispute</button>
      }
    </div>
  `,
})
@Guarded('transaction-details.component')
export class TransactionDetailsComponent {
  private readonly commonService = inject(CommonService);
  /**
   * Not private, because the template calls the sharing and the copying on it directly.
   */
  protected readonly walletService = inject(WalletService);
  readonly row = input.required<WalletStatementRecord>();
  /** Nothing while it may be disputed. */
  readonly dispute = input<TollDispute>();
  /**
   * Carries no value, as the parent supplied the row. The toll button and the credit button both
   * send it, and a TOLLTXN row of type CREDIT or CR would show the two together.
   */
  readonly raiseDispute = output();

  /**
   * Chooses between Share and Copy Statement, so one of them is there on each platform.
   */
  protected readonly onPhone = platformName() !== 'web';
  /**
   * Only the two balances go through money(); the other values appear as the record holds them.
   * The pairs marked copy are the two references and the plaza name.
   */
  protected readonly pairs = computed((): Pair[] => {
    const row = this.row();
    return [
      { label: 'Opening Balance', value: money(row.openingBalance) },
      { label: 'Closing Balance', value: money(row.closingBalance) },
      { label: 'Security Deposit', value: row.securityDeposit },
      { label: 'TXN ID', value: row.partnerRefNo, copy: true },
      { label: 'Partner Ref ID', value: row.walletTxnId, copy: true },
      { label: 'Plaza Name', value: row.tollPlazaName, copy: true },
    ];
  });

  constructor() {
    // The template uses the hyphenated forms of these names. An icon added there has to be
    // registered too, or its button stays without a picture.
    addIcons({ alertCircleOutline, copyOutline, downloadOutline, shareSocialOutline });
  }

  protected async downloadTransactionReceipt(): Promise<void> {
    // The receipt is asked for by the id of the row, while the customer id from the session goes
    // only into the file name.
    const reply = await this.commonService.attempt(this.walletService.downloadTransactionReceipt(this.row().id));
    // With a customer_id of 42 the name is TRANSACTION_RECEIPT_42. A missing id leaves nothing
    // after the last underscore, where the template string would otherwise print null or
    // undefined.
    if (reply)
      await this.commonService.downloadPDF(reply, `TRANSACTION_RECEIPT_${sessionStore.get('customer_id') ?? ''}`);
  }
}
