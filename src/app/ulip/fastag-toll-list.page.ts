/*
 * Lists tagged vehicles with their issuer, status and balance, and lets the user switch
 * recharging, change the bank or set limits. `lookupSearch` supplies the rows, and the arrow
 * fields turn one vehicle into what its card shows and offers. Changes come back through
 * `changeStatus` or, from the sheets, through `show`: both first put the known result into the row
 * with `exchange` and then have the list read anew. The wallet's balance is loaded apart from the
 * list, so either can fail alone.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { businessOutline, chevronForward, refreshOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { getDecimalNo } from '../../services/core/text/amounts';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { onEnter } from '../../services/core/page/page-life';
import type { FastagVehicleRow } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import { VehicleService } from '../../services/vehicle.service';
import { readAnew } from '../../ui/lists/read-anew';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import type { Pair } from '../../ui/page/pairs.component';
import { wayBack } from '../../ui/page/way-back';
import { type TaggedVehicle, taggedVehicle } from '../../ui/vehicles/tagged-vehicle';
import { type VehicleAction, VehicleCardComponent, type VehicleNote } from '../../ui/vehicles/vehicle-card.component';
import { addVehicleIcons } from '../../ui/vehicles/vehicle-icon';
import { VehicleListComponent } from '../../ui/vehicles/vehicle-list.component';
import { lookupSearch } from '../../ui/vehicles/vehicle-search';
import { parametersOf } from './fastag-parameters';
import { FastagSheetsComponent } from './fastag-sheets.component';
import { RechargeIntroComponent } from './recharge-intro.component';

interface TollVehicle extends TaggedVehicle {
  /** Of the tag; nothing until it was asked for. */
  fastagBalance?: string | number;
}

/**
 * Builds everything from the row, so the result has no `fastagBalance`. Whoever calls it again for
 * a listed vehicle must carry the balance over or accept that it is lost.
 */
const listed = (row: FastagVehicleRow): TollVehicle => ({
  ...taggedVehicle(row),
  about: [
    { text: row.customerVehicleStatus || 'NA' },
    ...(row.masterVehicleFlag ? [{ text: 'Master Vehicle', hue: 'var(--red)' }] : []),
  ],
});

/** The vehicles whose tags recharge themselves. */
@Component({
  selector: 'app-fastag-toll-list',
  imports: [
    FastagSheetsComponent,
    IonButton,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    RechargeIntroComponent,
    RefresherComponent,
    RouterLink,
    VehicleCardComponent,
    VehicleListComponent,
  ],
  templateUrl: './fastag-toll-list.page.html',
  styleUrl: './fastag-toll-list.page.scss',
})
@Guarded('fastag-toll-list.page')
export class FastagTollListPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly vehicleService = inject(VehicleService);
  private readonly sheets = viewChild.required(FastagSheetsComponent);

  protected readonly back = wayBack('/tabs/home');
  /** All vehicles that are found, on this page of the list or not. */
  protected readonly total = signal<number | undefined>(undefined);
  private readonly account = fetched(() => this.commonService.request(this.vehicleService.getWalletBalance()));
  /**
   * While the first answer is pending or a failed one is being retried, this gives '…'; after a
   * failure or a reply without a balance, 'NA'. `??` lets a balance of 0 through as 0.
   */
  protected readonly virtualBalance = computed(() => {
    const unknown = this.account.loading() ? '…' : 'NA';
    return this.account.failed() ? unknown : (this.account.value()?.data?.currentBalance ?? unknown);
  });
  protected readonly vehicles = lookupSearch({
    ask: (page) => this.onboardingService.getFastagVehicleFastagList(page),
    rows: ({ data }) => data.vehicleList ?? [],
    row: listed,
    // A reply without data makes the total unknown again, so no earlier count is left standing.
    came: ({ data }) => this.total.set(data?.vehicleCount),
    full: 20,
  });

  constructor() {
    addIcons({ businessOutline, chevronForward, refreshOutline });
    addVehicleIcons();
    // The two readings start side by side and neither is waited for, so a slow wallet does not
    // hold up the list.
    onEnter((from) => {
      // Who only looked at one vehicle's tolls finds the place in the list again.
      if (from === '/fastag-transaction-list') return;
      void this.vehicles.refresh();
      void this.account.load();
    });
  }

  protected readonly issuer = ({ row }: TollVehicle): VehicleNote => ({
    lines: [{ text: row.billerName }],
    logo: row.billerLogo,
  });

  /**
   * Any status other than 'ACTIVE', a missing one included, reads as 'DISABLED'. `actions` uses
   * the same test for its verb, so the two agree.
   */
  protected readonly details = ({ row, status }: TollVehicle): Pair[] => [
    { label: 'Engine Number', value: row.engineNumber },
    { label: 'Chassis Number', value: row.chassisNumber },
    { label: 'Auto Recharge Status', value: status === 'ACTIVE' ? 'ENABLED' : 'DISABLED' },
  ];

  /**
   * The wording follows the vehicle's present status, so a row replaced by `exchange` gets the
   * opposite verb. Only a master vehicle has the bank and the switch.
   */
  protected readonly actions = (vehicle: TollVehicle): VehicleAction[] => {
    const { row, status } = vehicle;
    const [change, icon] =
      status === 'ACTIVE' ? ['Disable', 'pause-circle-outline'] : ['Enable', 'play-circle-outline'];
    return [
      { text: 'Transaction', icon: 'receipt-outline', run: () => this.goToTransactionList(vehicle) },
      ...(row.masterVehicleFlag
        ? [
            {
              text: 'Change Fastag Bank',
              icon: 'business-outline',
              run: async () => this.sheets().openFastagTray(row),
            },
            { text: `${change} Autorecharge`, icon, run: () => this.changeStatusModal(vehicle) },
          ]
        : []),
      { text: 'Update Threshold', icon: 'speedometer-outline', run: async () => this.sheets().openThresholdModel(row) },
    ];
  };

  /**
   * Undefined means not asked yet, or not told by the issuer, and gives the plain offer. Otherwise
   * the amount itself is the button that reads it again: 1250.5 becomes '₹1,250.50'.
   */
  protected readonly balance = ({ row, fastagBalance }: TollVehicle): VehicleAction => {
    const run = () => this.getFastagData(row);
    if (fastagBalance === undefined) return { text: 'Check FASTag Balance', run };
    const text = getDecimalNo(fastagBalance) ?? '0';
    return { text, label: `FASTag balance ${text}, read again`, icon: 'refresh-outline', run };
  };

  /**
   * Reads one tag's balance from the reply that also serves for the smallest recharge. Without a
   * reply the row stays as it was.
   */
  private async getFastagData(row: FastagVehicleRow): Promise<void> {
    const asked = this.onboardingService.getVehicleListForMinRecharge(parametersOf(row));
    const reply = await this.commonService.attempt(asked);
    if (!reply) return;
    const balance = reply.data?.fastagWalletBalance;
    // `Number` makes 0, '0.00', '' and null equal here. An absent balance gives NaN and simply
    // stays undefined.
    const fastagBalance = Number(balance) === 0 ? undefined : balance; // issuers that cannot tell it send 0
    // Tests the raw balance: '0.00' is a non-empty string, so it clears an earlier figure, while
    // the number 0 or nothing leaves that figure in place.
    if (balance) this.exchange(row, (vehicle) => ({ ...vehicle, fastagBalance }));
    if (!fastagBalance) await this.commonService.errorToast('unable to fetch fastag balance');
  }

  /**
   * Matches by id and not by object, because the row may have been replaced while a request was
   * under way. If the vehicle is no longer listed, nothing changes.
   */
  private exchange({ vehicleId }: FastagVehicleRow, change: (vehicle: TollVehicle) => TollVehicle): void {
    this.vehicles.list.update((vehicle) => (vehicle.row.vehicleId === vehicleId ? change(vehicle) : vehicle));
  }

  private async goToTransactionList({ vrn }: TollVehicle): Promise<void> {
    await this.commonService.openWith('/fastag-transaction-list', vrn);
  }

  /**
   * `active` is taken once, before the question, so the request does what the question said even
   * if the row changes meanwhile.
   */
  private async changeStatusModal({ row, vrn, status }: TollVehicle): Promise<void> {
    const active = status === 'ACTIVE';
    const header = `Do you want to ${active ? 'disable' : 'enable'} Autorecharge for this vehicle?`;
    if (await this.commonService.ask({ header, message: vrn, yes: 'Yes' })) await this.changeStatus(row, active);
  }

  /**
   * A refused change leaves the row alone. One that is done updates it in place; with any other
   * outcome the row is not touched, and only a new reading can tell.
   */
  private async changeStatus(row: FastagVehicleRow, active: boolean): Promise<void> {
    const customerVehicleStatus = active ? 'SUSPENDED' : 'ACTIVE';
    const change = await this.commonService.change(
      this.vehicleService.changeStatus(row.vehicleId, customerVehicleStatus),
      { about: row.vehicleNumber },
    );
    // In the exchange below, `...vehicle` comes first to keep a balance already read, and `listed`
    // then overwrites what depends on the status.
    if (change.state === 'done') {
      void this.commonService.simpleToast(change.reply.message ?? '');
      // It shows at once: the list may not come.
      this.exchange(row, (vehicle) => ({ ...vehicle, ...listed({ ...vehicle.row, customerVehicleStatus }) }));
    }
    // Someone who no longer waits for the change is not made to wait for the list either.
    if (change.state !== 'refused' && change.awaited) await readAnew(this.vehicles.list, change.state === 'done');
  }

  /** Its bank or its limits were saved. */
  protected async show(changed?: FastagVehicleRow): Promise<void> {
    // Here `listed` alone replaces the vehicle, so a balance read earlier is dropped and the card
    // offers the check again. Without `changed` the outcome is unknown, and the list is only read
    // anew.
    if (changed) this.exchange(changed, () => listed(changed));
    await readAnew(this.vehicles.list, !!changed);
  }
}
