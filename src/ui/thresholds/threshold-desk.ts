import { inject, Service, signal } from '@angular/core';
import { Router } from '@angular/router';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { newest } from '../../services/core/request/newest';
import { report } from '../../services/core/request/report-runner';
import { sessionStore } from '../../services/core/session/session-store';
import type { LowBalance } from '../../services/records/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import type { Pair } from '../page/pairs.component';
import type { LedgerVehicle } from './threshold-ledger.component';
import type { ListedVehicle, VehicleAction } from '../vehicles/vehicle-card.component';

interface TagChange {
  /** What the question calls the state of a tag that is in use again. */
  back: string;
  send: (tagId: string) => Parameters<CommonService['change']>[0];
  /** It was sent. Gives the new status, or nothing when no answer came. */
  sent: (status?: 'Active' | 'Suspend') => unknown;
}

/** What lists do with vehicles that have low-balance thresholds. Their pages name the other trays that they open. */
@Service({ autoProvided: false })
@Guarded('threshold-desk')
export class ThresholdDesk<Tray extends string = never> {
  private readonly router = inject(Router);
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly thresholds = signal<ReadonlyMap<string, LowBalance>>(new Map());
  private readonly asked = newest();

  /** The tray that is open on the page. */
  readonly tray = signal<'' | 'threshold' | Tray>('');
  /** The vehicle whose threshold is being set. */
  readonly lowBalVrn = signal('');

  /** Before the list is read anew: limits may have been set elsewhere. */
  startOver(): void {
    this.tray.set('');
    this.thresholds.set(new Map());
  }

  /** What is known of the vehicles, once more: it stays until there is something newer. */
  readAgain(): void {
    for (const vrn of this.thresholds().keys()) void this.read(vrn);
  }

  /** The user turns to something else on the page. */
  closeLowBalModel(): void {
    if (this.tray() === 'threshold') this.tray.set('');
  }

  /** The card of a vehicle was opened or closed. */
  async toggle({ vrn }: ListedVehicle, open: boolean): Promise<void> {
    this.closeLowBalModel();
    if (open) await this.getLowBalance(vrn);
  }

  /** Nothing until it was read. */
  threshold(vrn: string): LowBalance | undefined {
    return this.thresholds().get(vrn);
  }

  async getLowBalance(vrn: string): Promise<void> {
    const waits = this.commonService.patience();
    const problem = await this.read(vrn);
    if (problem && waits()) await this.commonService.errorToast(problem);
  }

  /** After the limit was set. The old figures go at once: the new ones may not come. */
  async renew(vrn: string): Promise<void> {
    this.thresholds.update((known) => new Map([...known].filter(([other]) => other !== vrn)));
    await this.read(vrn);
  }

  private async openLowBalModel(vrn: string): Promise<void> {
    this.lowBalVrn.set(vrn);
    this.tray.set('threshold');
    void this.getLowBalance(vrn);
  }

  private async goToTxnDetails({ vrn, status, tagClass, commercial }: ListedVehicle, list: string): Promise<void> {
    this.commonService.dataSent({ vehicle_number: vrn, status, tagClass, commercial } satisfies LedgerVehicle);
    await this.router.navigateByUrl(`${list}/transaction-details`);
  }

  /** Gives what went wrong. */
  private async read(vrn: string): Promise<string> {
    const isNewest = this.asked(vrn);
    const answer = await this.commonService.request(this.vehicleService.getLowBalanceService(vrn));
    if (!isNewest()) return '';
    if (!answer.ok) return answer.text;
    const { data } = answer.reply;
    if (data) this.thresholds.update((known) => new Map(known).set(data.vehicleNumber, data));
    return '';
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
    const run = () => this.openLowBalModel(vrn);
    return { text: 'Low Balance', icon: 'speedometer-outline', disabled: status !== 'Active', run };
  }

  ledger(vehicle: ListedVehicle, list: string): VehicleAction {
    return { text: 'Transaction Details', icon: 'receipt-outline', run: () => this.goToTxnDetails(vehicle, list) };
  }

  /** Suspends an active tag and takes any other back into use, once the user agreed. None for a vehicle without a tag. */
  changeTag({ plate, status, tagId }: ListedVehicle, { back, send, sent }: TagChange): VehicleAction[] {
    if (!tagId) return [];
    const active = status === 'Active';
    const message = `This will change state to ${active ? 'Suspend' : back}\n${plate}`;
    const run = async () => {
      const agreed = await this.commonService.ask({ header: 'Are You Sure?', message, yes: 'Yes!' });
      if (!agreed) return;
      const { state, awaited } = await this.commonService.change(send(tagId), { about: plate });
      if (state === 'refused' || !awaited) return;
      this.tray.set('');
      await sent(state === 'done' ? (active ? 'Suspend' : 'Active') : undefined);
    };
    return [
      active
        ? { text: 'Suspend', icon: 'pause-circle-outline', run }
        : { text: 'Active', icon: 'play-circle-outline', run },
    ];
  }

  /** The thresholds of all vehicles as a file. `owners`: the names under which the report is told who asks. */
  async downloadReport(name: string, ...owners: string[]): Promise<void> {
    const user = sessionStore.get('prepaidCardUserId');
    const params = Object.fromEntries(owners.map((owner) => [owner, user]));
    const asked = this.vehicleService.downloadConsolidationService(report({ name, params, format: 'csv' }));
    const reply = await this.commonService.attempt(asked);
    if (reply) await this.vehicleService.downloadReport(reply, 'consolidated_report');
  }
}
