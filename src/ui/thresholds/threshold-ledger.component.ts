/*
 * Shows the low-balance figures of one vehicle and the entries of its threshold report. The
 * vehicle's number drives it: each new number runs `start`, which reads the limits again and
 * resets the window. Limits and ledger are separate requests, so each can fail on its own. The
 * applied window feeds `query`, which serves both the list and the CSV export; a draft window
 * counts for neither.
 */
import { Component, computed, effect, inject, input, linkedSignal, output, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { downloadOutline, optionsOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { money } from '../../services/core/text/amounts';
import { momentText } from '../../services/core/text/date-text';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { report, type ReportRequest } from '../../services/core/request/report-runner';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../page/action.directive';
import { ChipsComponent } from '../lists/chips.component';
import { windowProblem } from '../forms/date-window';
import { DateWindowComponent } from '../forms/date-window.component';
import { filteredList } from '../lists/filtered-list';
import { ListFrameComponent } from '../lists/list-frame.component';
import { sliced } from '../lists/sliced';
import { type Pair, PairsComponent } from '../page/pairs.component';
import { tagStatusHue } from '../vehicles/tag-status';
import { TransactionRowComponent } from '../money/transaction-row.component';
import { TrayComponent } from '../page/tray.component';
import { TryAgainComponent } from '../page/try-again.component';
import { thresholdEntry, thresholdRows } from './threshold-entries';

const REPORT = 'vehicle_threshold_report';

/** Written by the lists of vehicles, read by the ledger of one. */
export interface LedgerVehicle {
  vehicle_number: string;
  status?: string;
  tagClass?: string;
  commercial?: boolean;
}

/** A vehicle's low-balance threshold and what moved it. What the page adds to the vehicle's card goes between the tags. */
@Component({
  selector: 'app-threshold-ledger',
  imports: [
    ActionDirective,
    ChipsComponent,
    DateWindowComponent,
    IonButton,
    IonButtons,
    IonIcon,
    ListFrameComponent,
    PairsComponent,
    TransactionRowComponent,
    TrayComponent,
    TryAgainComponent,
  ],
  host: { class: 'page two' },
  templateUrl: './threshold-ledger.component.html',
  styleUrl: './threshold-ledger.component.scss',
})
@Guarded('threshold-ledger.component')
export class ThresholdLedgerComponent {
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  readonly vehicle = input.required<LedgerVehicle>();
  /** Why something of the vehicle could not be read; `retry` asks for it again. */
  readonly problem = input<string>();
  readonly retry = output();

  private readonly number = computed(() => this.vehicle().vehicle_number);
  protected readonly limits = fetched(() =>
    this.commonService.request(this.vehicleService.getLowBalanceService(this.number())),
  );
  private readonly ledger = filteredList(
    { from: '', to: '' },
    {
      ask: () => this.vehicleService.getVehicleThresholdReport(this.query()),
      rows: thresholdRows,
      row: thresholdEntry,
      last: () => true,
    },
  );
  protected readonly filter = this.ledger.filter;
  /** One reply holds the whole ledger, which may be years long. */
  protected readonly list = sliced(this.ledger.list, this.ledger.list.rows);
  /**
   * Falsy until both dates of the draft are set and `windowProblem` finds nothing; that may be an
   * empty string, not only `false`.
   */
  protected readonly ready = computed(() => {
    const window = this.filter.draft();
    return window.from && window.to && !windowProblem(window);
  });
  protected readonly chips = computed(() => {
    const { from, to } = this.filter.applied();
    // Without a window `from` is '', and `&&` passes that on instead of a text around two missing
    // dates.
    return this.filter.chips([from && `${momentText(from)} To ${momentText(to)}`, 'from', 'to']);
  });
  protected readonly failure = computed(() => this.limits.failure() ?? this.problem());
  protected readonly hue = computed(() => tagStatusHue(this.vehicle().status ?? '').text);
  protected readonly figures = computed((): Pair[] => {
    const { thresholdLimit, balance } = this.limits.value()?.data ?? {};
    // A dash while no reply is held, NA once one came without the amount. A reply with a limit of
    // 500 and no balance gives the formatted 500 and NA; a balance of 0 gives NA too.
    const unset = this.limits.value() ? 'NA' : '–';
    const text = (amount?: number) => money(amount, { zero: 'NA', unset });
    return [
      { label: 'Threshold Limit', value: text(thresholdLimit) },
      { label: 'Current Threshold', value: text(balance) },
    ];
  });
  /** Closes once another window is applied, or none. */
  protected readonly tray = linkedSignal<unknown, 'filter' | ''>({
    source: this.filter.applied,
    computation: () => '',
  });

  /** The newest rows, without a window. */
  readonly doRefresh = async (): Promise<void> => {
    // Set by hand, since a refresh with no window applied may leave `applied` as it was, and the
    // tray would then stay open.
    this.tray.set('');
    await Promise.all([this.ledger.refresh(), this.limits.load()]);
  };

  protected readonly shareCSV = async (): Promise<void> => {
    const reply = await this.commonService.attempt(this.vehicleService.getVehicleThresholdReport(this.query('csv')));
    if (reply) await this.commonService.saveCsv(reply, REPORT);
  };

  constructor() {
    addIcons({ downloadOutline, optionsOutline });
    // An effect, because a required input cannot be read yet in the constructor. It tracks the
    // number only: a new vehicle object with the same number starts nothing. Without `untracked`,
    // signals read on the way through `start` could run it again and clear a window just applied.
    effect(() => {
      this.number();
      untracked(() => this.start());
    });
  }

  protected openTray(): void {
    this.filter.edit();
    this.tray.set('filter');
  }

  protected readAgain(): void {
    // `failure` shows one message for two sources, so whichever of them failed is asked again,
    // possibly both.
    if (this.limits.failed()) void this.limits.load();
    if (this.problem() !== undefined) this.retry.emit();
  }

  private start(): void {
    // Cleared first, so that figures of the previous vehicle do not stand under the new one during
    // the read.
    this.limits.clear();
    void this.limits.load();
    this.filter.clear();
  }

  private query(format?: 'csv'): ReportRequest {
    const { from, to } = this.filter.applied();
    // `from` alone tells whether there is a window. The list without one sends no filter and sorts
    // by `created_on`, newest first; with one it filters on `txn_date` and sends no sort. A CSV
    // without a window still sends the filter, as [null, null], because `||` turns '' into null.
    return report({
      name: REPORT,
      params: { vehicle_number: this.number() },
      ...(from || format ? { filters: { txn_date: [from || null, to || null] } } : { sort: { created_on: 'DESC' } }),
      format,
    });
  }
}
