import { inject, Service, signal } from '@angular/core';
import { Router } from '@angular/router';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { sessionStore } from '../../services/core/session-store';
import type { LocalReply, StatusReply } from '../../services/replies';
import type { LowBalance } from '../../services/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import type { Pair } from '../page/pairs.component';
import type { LedgerVehicle } from '../threshold-ledger/threshold-ledger.component';
import type { ListedVehicle, VehicleAction } from './vehicle-card.component';

/** What every list of vehicles does with them: thresholds, ledgers, and the look-ups that other screens rely on. */
@Service({ autoProvided: false })
@Guarded('vehicle-desk')
export class VehicleDesk {
  private readonly router = inject(Router);
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly thresholds = signal<ReadonlyMap<string, LowBalance>>(new Map());

  /** The tray that is open on the page. */
  readonly tray = signal<'' | 'threshold' | 'filter' | 'report' | 'documents' | 'document'>('');
  /** The vehicle whose threshold is being set. */
  readonly lowBalVrn = signal('');

  /** The user only looked at one vehicle and comes back: nothing has changed, and the place in the list stays. */
  isBackFromVehicle(): boolean {
    const before = this.router.lastSuccessfulNavigation()?.previousNavigation?.finalUrl;
    return /\/(transaction-details|document-list)\b/.test(String(before));
  }

  /** Before the list is read anew: limits may have been set elsewhere. */
  startOver(): void {
    this.tray.set('');
    this.thresholds.set(new Map());
    this.refreshLookups();
  }

  /** Nothing until it was read. */
  threshold(vrn: string): LowBalance | undefined {
    return this.thresholds().get(vrn);
  }

  async getLowBalance(vrn: string): Promise<void> {
    const answer = await this.commonService.request(this.vehicleService.getLowBalanceService(vrn));
    if (!answer.ok) return this.commonService.errorToast(answer.text);
    const { data } = answer.reply;
    this.thresholds.update((known) => new Map(known).set(data.vehicleNumber, data));
  }

  figures(vrn: string): Record<'lowBalance' | 'limit' | 'current', Pair> {
    const { thresholdLimit = 0, balance = 0 } = this.threshold(vrn) ?? {};
    const known = !!this.threshold(vrn);
    const rupees = (amount: number) => (thresholdLimit && amount ? `${amount} INR` : known ? 'NA' : '–');
    return {
      lowBalance: { label: 'Low Balance', value: known ? (thresholdLimit ? 'Yes' : 'No') : '–' },
      limit: { label: 'Threshold Limit', value: rupees(thresholdLimit) },
      current: { label: 'Current Limit', value: rupees(balance) },
    };
  }

  lowBalance({ vrn, status }: ListedVehicle): VehicleAction {
    const run = () => {
      this.lowBalVrn.set(vrn);
      this.tray.set('threshold');
      return this.getLowBalance(vrn);
    };
    return { text: 'Low Balance', icon: 'speedometer-outline', disabled: status !== 'Active', run };
  }

  ledger({ vrn, status, tagClass }: ListedVehicle, list: string): VehicleAction {
    const run = () => {
      this.commonService.dataSent({ vehicle_number: vrn, status, tagClass } satisfies LedgerVehicle);
      return this.router.navigateByUrl(`${list}/transaction-details`);
    };
    return { text: 'Transaction Details', icon: 'receipt-outline', run };
  }

  /** Suspends an active tag and takes any other back into use, once the user agreed. Gives whether it was done. */
  async changeTag(
    { status }: ListedVehicle,
    back: string,
    send: (active: boolean) => Parameters<CommonService['attempt']>[0],
  ): Promise<boolean> {
    const active = status === 'Active';
    const message = `This will change state to ${active ? 'Suspend' : back}`;
    const agreed = await this.commonService.ask({ header: 'Are You Sure?', message, yes: 'Yes!' });
    return agreed && !!(await this.commonService.attempt(send(active)));
  }

  /** The forms for tickets, documents and new vehicles read these from the session. */
  private refreshLookups(): void {
    const keep = async (
      key: 'activeVehicle' | 'vehicleClass' | 'vehicleDocTypeList',
      asked: Observable<StatusReply<Record<string, unknown>> | LocalReply>,
    ): Promise<void> => {
      const answer = await this.commonService.request(asked);
      if (answer.ok) sessionStore.setJson(key, answer.reply.data);
    };
    void keep('activeVehicle', this.vehicleService.activeVehicle());
    void keep('vehicleClass', this.vehicleService.vehicleClass());
    void keep('vehicleDocTypeList', this.vehicleService.getVehicleDocList());
  }

  /** Likewise the newest vehicles, as the backend sent them. */
  keepVehicles<Row extends object>(rows: readonly Row[], vrnOf: (row: Row) => string): void {
    sessionStore.setJson('vehicleList', Object.fromEntries(rows.map((row) => [vrnOf(row), row])));
    sessionStore.setJson('vehicleListSorted', [...rows]);
    sessionStore.set('vehicleUpdateTime', this.commonService.getTimestamp());
  }
}
