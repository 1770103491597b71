/*
 * Joins the balance, two lists and their trays on one page. Statement and TopUps are provided
 * here, so they are created with the page and shared with the components inside it. The open tab
 * decides which of the two the filter and the pull to refresh work on, and a single signal says
 * which tray is open. Before it leaves for a recharge or a dispute, the page puts what the next
 * one needs into a shared service.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { downloadOutline, optionsOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { drawn } from '../../services/core/page/drawn';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack, onStale } from '../../services/core/page/page-life';
import { DisputedTolls } from '../../services/disputed-tolls';
import { MyEvent } from '../../services/myevent.services';
import type { WalletStatementRecord } from '../../services/records/wallet.records';
import { ActionDirective } from '../../ui/page/action.directive';
import { ChipsComponent } from '../../ui/lists/chips.component';
import { chosenRow } from '../../ui/lists/chosen-row';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { pulledAnew } from '../../ui/lists/filtered-list';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { BalanceComponent } from '../../ui/money/balance.component';
import { TransactionListComponent } from '../../ui/money/transaction-list.component';
import { vehicleNumbers } from '../../ui/forms/session-table';
import { TrayComponent } from '../../ui/page/tray.component';
import { lastDays } from '../../ui/ledger/filter';
import { FilterFormComponent } from '../../ui/ledger/filter-form.component';
import type { StatementLine, TopUpLine } from './lines';
import { ReportFormComponent } from './report-form.component';
import { Statement } from './statement';
import { TopUpDetailsComponent } from './top-up-details.component';
import { TopUps } from './top-ups';
import { TransactionDetailsComponent } from './transaction-details.component';
import { SegmentsComponent } from '../../ui/page/segments.component';

/**
 * The first is open at the start, and the second is the one tabTransaction compares with, so the
 * order carries meaning.
 */
const TABS = ['Recent Transactions', 'PG Transactions'];

@Component({
  selector: 'app-wallet',
  imports: [
    ActionDirective,
    BalanceComponent,
    ChipsComponent,
    FilterFormComponent,
    IonButton,
    IonContent,
    IonIcon,
    SegmentsComponent,
    PageHeaderComponent,
    RefresherComponent,
    ReportFormComponent,
    TopUpDetailsComponent,
    TransactionDetailsComponent,
    TransactionListComponent,
    TrayComponent,
  ],
  providers: [Statement, TopUps],
  templateUrl: './wallet.page.html',
  styleUrl: './wallet.page.scss',
})
@Guarded('wallet.page')
export class WalletPage {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly commonService = inject(CommonService);
  private readonly myEvent = inject(MyEvent);
  protected readonly tolls = inject(DisputedTolls);
  /**
   * Reading it throws while the form is not in the view. openTray reads it before the tray is set,
   * so the form must be there even while its tray is shut.
   */
  private readonly report = viewChild.required(ReportFormComponent);
  protected readonly statement = inject(Statement);
  protected readonly topUps = inject(TopUps);

  protected readonly tabs = TABS;
  protected readonly currentTabName = signal(TABS[0]);
  protected readonly tabTransaction = computed(() => this.currentTabName() === TABS[1]);
  /** The list of the open tab. */
  protected readonly current = computed(() => (this.tabTransaction() ? this.topUps : this.statement));
  /**
   * One value for all trays, so opening one closes the other; the empty text means none.
   */
  protected readonly tray = signal<'' | 'filter' | 'report' | 'details' | 'PGDetails'>('');
  /** Looked at last, in either list. */
  protected readonly selectedTransaction = chosenRow<StatementLine>(this.statement.list.rows);
  /**
   * The TransactionID is given as the key by which a top-up is known.
   */
  protected readonly selectedPGTransaction = chosenRow<TopUpLine>(
    this.topUps.list.rows,
    ({ record }) => record.TransactionID,
  );
  protected readonly vehicles = vehicleNumbers('tagVehicles');

  constructor() {
    addIcons({ downloadOutline, optionsOutline });
    onHardwareBack(() => this.nav.navigateBack('/tabs/home'));
    onEnter(() => this.load());
    // Reads the balance and the statement again but leaves the top-ups and the vehicles alone. The
    // promise is returned so that the caller can wait for it.
    onStale(() => {
      // It may have been a dispute about the one whose details are open.
      if (this.tray() === 'details') this.getDetails(this.selectedTransaction()!);
      return this.statement.readAgain();
    });
  }

  protected async showTab(name: string): Promise<void> {
    // An open tray may show a row or a filter of the tab being left, so it closes before the tab
    // changes.
    this.tray.set('');
    await drawn();
    this.currentTabName.set(name);
  }

  protected openFilter(): void {
    const { filter, rules } = this.current();
    // The draft is made ready before the tray shows it, with 90 days for the statement or 182 for
    // the top-ups.
    filter.edit(lastDays(rules.days));
    this.tray.set('filter');
  }

  protected getDetails(line: StatementLine): void {
    this.selectedTransaction.set(line);
    this.tray.set('details');
    // Not awaited: the details open at once, and the state of the dispute follows when the check
    // is done.
    void this.tolls.check(line.record.partnerRefNo);
  }

  protected getPGDetails(line: TopUpLine): void {
    this.selectedPGTransaction.set(line);
    this.tray.set('PGDetails');
  }

  protected openTray(): void {
    // Moves the latest moment on offer up to now and keeps earlier choices, unlike closeReport,
    // which empties the form.
    this.report().open();
    this.tray.set('report');
  }

  protected closeReport(): void {
    this.report().clear();
    this.tray.set('');
  }

  /** A wallet that could not be read may take no money either. */
  protected readonly addMoney = async (): Promise<void> => {
    const waits = this.commonService.patience();
    // This takes out the signal and not its value, so the second failed() below sees how the new
    // attempt went.
    const { failed } = this.statement.walletData;
    // A failed balance gets one more try here; if that fails too, checkBalance does the telling
    // and the page stays.
    if (failed()) await this.statement.checkBalance();
    if (failed() || !waits()) return;
    // Has to be set before the routing, since the recharge page picks its way back by it.
    this.commonService.dataSent('backToWallet');
    this.commonService.routeToPage('../tabs/wallet/recharge', { op: 'BAL' });
  };

  protected async raiseDispute(row: WalletStatementRecord): Promise<void> {
    // A refusal leaves the tray open and the page where it is.
    if (!(await this.tolls.mayRepeat(row.partnerRefNo))) return;
    this.tray.set('');
    // The row is copied under the names the dispute uses, and it must be in place before the
    // navigation starts.
    this.myEvent.raiseDispute = {
      txn_type: row.txnType,
      id: row.id,
      wallet_id: row.walletId,
      txn_date: row.txnDate,
      narration: row.narration,
      txn_amount: row.txnAmount,
      payment_mode: row.paymentMode,
      vehicle_number: row.vehicleNo,
      partner_ref_no: row.partnerRefNo,
      security_deposit: row.securityDeposit,
      opening_balance: row.openingBalance,
      wallet_txn_id: row.walletTxnId,
      closing_balance: row.closingBalance,
      toll_plaza_name: row.tollPlazaName,
      toll_plaza_reader_name: row.tollPLazaReaderTime,
    };
    void this.router.navigateByUrl('/tabs/wallet/dispute');
  }

  /** The vehicle stays chosen. */
  protected readonly doRefresh = async (): Promise<void> => {
    const { list, filter } = this.current();
    // Started first but awaited last, so the other requests run beside it. The named fields are
    // the ones reset; the vehicle is not among them.
    const rows = pulledAnew(filter, list, 'from', 'to', 'kind');
    // The balance belongs to both tabs, so it is read whichever list is pulled.
    void this.statement.checkBalance();
    // A pull on the statement also empties the report form and renews the vehicles and the
    // top-ups; a pull on the top-ups leaves the statement's rows alone.
    if (!this.tabTransaction()) {
      this.closeReport();
      void this.vehicles.load();
      void this.topUps.list.refresh();
    }
    // The pull is over when the open list has its rows; the rest may still be loading.
    await rows;
  };

  private async load(): Promise<void> {
    // Vehicles and top-ups load in the background, so a slow answer there does not hold up the
    // balance and the statement, which are awaited.
    void this.vehicles.load();
    void this.topUps.list.reload();
    await this.statement.readAgain();
  }
}
