/*
 * Serves two uses, switched by forPdf: choosing the filter of a wallet's list, or fetching the
 * FASTag statement for a window and a vehicle. The opener's inputs seed the linked signals for
 * window, type and vehicle, which the user then edits. As a filter the dialog ends in confirm or
 * cancel, both of which dismiss it with a WalletFilterResult. For the statement, sharePDF makes
 * two requests, the second with what the first one returned, then closes without a result and
 * saves the file.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CommonService } from '../services/common.service';
import { dateTimeText, daysAgo } from '../services/core/text/dates';
import { Guarded } from '../services/core/faults';
import { wholeFile } from '../services/core/files/files';
import { WalletService } from '../services/wallet.service';
import { type DateWindow, windowProblem } from '../ui/forms/date-window';
import { DateWindowComponent } from '../ui/forms/date-window.component';
import { PageHeaderComponent } from '../ui/page/page-header.component';
import { PickerFieldComponent } from '../ui/forms/picker-field.component';
import { vehicleNumbers } from '../ui/forms/session-table';

/** What the dialog closes with. Only "confirm" carries a choice. */
export interface WalletFilterResult {
  userOption: 'confirm' | 'cancel';
  startDate?: string;
  endDate?: string;
  selectedVehicle?: string;
  /**
   * What the vehicle list holds for the chosen vehicle, such as 'Yes' or 'No'; '' when no vehicle
   * is chosen.
   */
  isCommercial?: unknown;
  selectedTransactionType?: string;
}

/**
 * The form that is shown and returned. The opener's _txntype is compared with the upper-case form.
 */
const TYPES = ['Debit', 'Credit'];

/** A dialog over any page: chooses what a wallet's list is filtered by, or downloads the FASTag statement as a PDF. */
@Component({
  selector: 'app-wallet-filter',
  imports: [
    DateWindowComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    PickerFieldComponent,
  ],
  templateUrl: './wallet-filter.component.html',
  styles: `
    section {
      display: grid;
      gap: 12px;
      border: 0;
    }
    h3 {
      font: var(--t-strong);
    }
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
    ion-footer ion-button {
      min-height: 60px;
    }
  `,
})
@Guarded('wallet-filter.component')
export class WalletFilterComponent {
  private readonly dialog = inject(IonModalToken);
  private readonly commonService = inject(CommonService);
  private readonly walletService = inject(WalletService);

  readonly forPdf = input(false);
  /** Its window is limited, and it has no vehicles of its own. */
  readonly isParentWallet = input(false);
  /**
   * This input and the three after it seed the filter; fromDate, toDate and vrnForPdf seed the
   * statement instead.
   */
  readonly _startDate = input<string>();
  readonly _endDate = input<string>();
  readonly _txntype = input<string>();
  readonly _searchTerm = input<string>();
  readonly fromDate = input<string>();
  readonly toDate = input<string>();
  readonly vrnForPdf = input<string>();

  protected readonly vehicles = vehicleNumbers('tagVehicles');
  protected readonly types = TYPES.map((type) => ({ value: type, text: type }));
  /**
   * Midnight is added because this window works with times as well as days.
   */
  protected readonly earliest = `${daysAgo(365)}T00:00`;
  /**
   * A parent wallet's filter is limited to 182 days and other filters have no limit. The statement
   * sets no limit in days here; the server may still refuse a window, which sharePDF reports.
   */
  protected readonly rules = computed(() =>
    this.forPdf() ? { unequal: true } : { days: this.isParentWallet() ? 182 : undefined },
  );

  protected readonly window = linkedSignal<Partial<DateWindow>>(() =>
    this.forPdf() ? { from: this.fromDate(), to: this.toDate() } : { from: this._startDate(), to: this._endDate() },
  );
  /**
   * 'DEBIT' becomes 'Debit'. A value that matches neither type is kept as it came, and a missing
   * one becomes ''.
   */
  protected readonly transaction_type = linkedSignal(
    () => TYPES.find((type) => type.toUpperCase() === this._txntype()) ?? this._txntype() ?? '',
  );
  protected readonly vehicle = linkedSignal(() => (this.forPdf() ? this.vrnForPdf() : this._searchTerm()) ?? '');

  /** Dates that the opener left out stay out; dates that the user emptied are missing. */
  protected readonly incomplete = computed(() => {
    // For a filter, undefined ends count as complete and '' does not, so a list can be filtered
    // without any dates. A statement needs both ends, and they must also pass windowProblem.
    const { from, to } = this.window();
    return from === '' || to === '' || (this.forPdf() && (!from || !to || !!windowProblem({ from, to }, this.rules())));
  });

  constructor() {
    this.vehicles.need();
  }

  protected readonly cancel = (): void => {
    void this.close({
      userOption: 'cancel',
      startDate: '',
      endDate: '',
      selectedVehicle: '',
      isCommercial: '',
      selectedTransactionType: '',
    });
  };

  protected confirm(): void {
    // With entries { KA01AC7710: 'No' }, choosing KA01AC7710 gives isCommercial 'No'. A vehicle
    // that the entries lack gives undefined.
    const vehicle = this.vehicle();
    void this.close({
      userOption: 'confirm',
      startDate: this.window().from,
      endDate: this.window().to,
      selectedVehicle: vehicle,
      isCommercial: vehicle ? this.vehicles.entries()[vehicle] : '',
      selectedTransactionType: this.transaction_type(),
    });
  }

  /**
   * Choosing credits drops the vehicle, because confirm would otherwise still pass on an earlier
   * pick. Going back to debits does not restore it.
   */
  protected hideVRN(type: string): void {
    this.transaction_type.set(type);
    if (type === 'Credit') this.vehicle.set('');
  }

  /**
   * Each early return leaves the dialog open with the user's choices in place, so that another
   * window can be tried.
   */
  protected async sharePDF(): Promise<void> {
    const { from = '', to = '' } = this.window();
    const asked = this.walletService.sharePDFService({
      fromDate: dateTimeText(from),
      toDate: dateTimeText(to),
      vrnNo: this.vehicle(),
      // Only these are told the file's name; all others get an address, which a page may not be allowed to read.
      platform: 'ios',
    });
    const statement = await this.commonService.attempt(asked);
    if (!statement) return;
    if (statement.errorCode !== '000')
      return this.commonService.errorToast(statement.humanMessage || 'Please select date range within 45 days');
    // The first reply's respData tells the second request which file to fetch, and wholeFile
    // reduces that request's events to the finished content.
    const file = await this.commonService.attempt(wholeFile(this.walletService.shareIosPdfService(statement.respData)));
    if (!file) return;
    // Closes only once the content has arrived, but before it is saved, so the dialog no longer
    // covers the page during the saving.
    await this.close();
    const name = 'VIVA_FASTag_REPORT.pdf';
    await this.commonService.saveFile({ name, content: file, mime: 'application/pdf', directory: 'Documents' });
  }

  private async close(result?: WalletFilterResult): Promise<void> {
    await this.dialog.dismiss(result);
  }
}
