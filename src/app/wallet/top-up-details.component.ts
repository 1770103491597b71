/*
 * Shows one top-up as pairs of label and value, with a Share button anywhere but on the web. The
 * pairs are computed from the row, so another row replaces them all.
 */
import { Component, computed, inject, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { shareSocialOutline } from 'ionicons/icons';
import { platformName } from '../../platform/device';
import type { PgTxnRecord } from '../../services/records/wallet.records';
import { WalletService } from '../../services/wallet.service';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { type Pair, PairsComponent } from '../../ui/page/pairs.component';

/**
 * The keys must match the status to the letter. Any other status, 'Pending' for instance, finds
 * undefined despite the declared type, and its pairs then carry no hue.
 */
const HUES: Readonly<Record<string, string>> = { Success: 'var(--green)', Failed: 'var(--red)' };

@Component({
  selector: 'app-top-up-details',
  imports: [PadKeyComponent, PairsComponent],
  styles: `
    .pad {
      margin-top: 12px;
    }
  `,
  template: `
    <app-pairs [pairs]="pairs()" />
    @if (onPhone) {
      <div class="pad">
        <button appPadKey icon="share-social-outline" (click)="walletService.shareFunctionT(row())">Share</button>
      </div>
    }
  `,
})
export class TopUpDetailsComponent {
  protected readonly walletService = inject(WalletService);
  readonly row = input.required<PgTxnRecord>();

  protected readonly onPhone = platformName() !== 'web';
  protected readonly pairs = computed((): Pair[] => {
    const row = this.row();
    // Looked up once for two pairs: with 'Failed', both the amount and the status get var(--red).
    const hue = HUES[row.Status];
    return [
      { label: 'Amount', value: row.Amount, hue },
      { label: 'Status', value: row.Status, hue },
      { label: 'Date', value: row.Date },
      { label: 'Response Date', value: row.ResponseDate },
      { label: 'PG Reference ID', value: row.PGReferenceID, copy: true },
      { label: 'Bank Reference ID', value: row.BankReferenceID },
      { label: 'Transaction ID', value: row.TransactionID },
    ];
  });

  constructor() {
    // Registered by its camel-case name, the icon is found under share-social-outline, as the
    // template writes it.
    addIcons({ shareSocialOutline });
  }
}
