/*
 * Gathers what a driver's home shows: the assigned vehicle with its tag, and the balance. Two
 * chains of requests run side by side, the vehicle before its tag and the balance setting before
 * the wallet, since the second of each depends on what the first brought. Signals derived from
 * them join vehicle and tag into one record and pick the problem to report. On entering, the
 * signed-in account is compared with the one set up last; another one clears everything before it
 * is loaded anew.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonService } from '../../services/common.service';
import { orNo, withData } from '../../services/core/request/answer';
import { exitOnSecondBack, pinHistory } from '../../services/core/page/exit';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { inTime } from '../../services/core/page/in-time';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import { UpdateCheck } from '../../services/update-check';
import { VehicleService } from '../../services/vehicle.service';
import { BalanceComponent } from '../../ui/money/balance.component';
import { EmptyComponent } from '../../ui/page/empty.component';
import { FailedComponent } from '../../ui/page/failed.component';
import { HomeHeaderComponent } from '../../ui/page/home-header.component';
import { ReadableDirective } from '../../ui/page/readable.directive';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';
import { type LedgerVehicle, ThresholdLedgerComponent } from '../../ui/thresholds/threshold-ledger.component';

/** A driver's home: the own vehicle, what may be spent with it, and what was. */
@Component({
  selector: 'app-driver-profile',
  imports: [
    BalanceComponent,
    EmptyComponent,
    FailedComponent,
    HomeHeaderComponent,
    IonButton,
    IonContent,
    ReadableDirective,
    RefresherComponent,
    SkeletonRowsComponent,
    ThresholdLedgerComponent,
  ],
  templateUrl: './driver-profile.page.html',
  styleUrl: './driver-profile.page.scss',
})
@Guarded('driver-profile.page')
export class DriverProfilePage {
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly updateCheck = inject(UpdateCheck);

  /**
   * Undefined as long as the template does not show the ledger, so a refresh has to do without it.
   */
  private readonly ledger = viewChild(ThresholdLedgerComponent);

  /**
   * Undefined until the first entry. Even an empty account differs from that, so the first entry
   * runs `setUp` in any case.
   */
  private readonly account = signal<string | undefined>(undefined);
  protected readonly userName = signal<string | undefined>(undefined);
  protected readonly assigned = fetched(() =>
    this.commonService.request(this.vehicleService.getVehicleNumber()).then(withData).then(orNo),
  );
  /**
   * Takes the vehicle number at the time of the call. `getVehicleNumber` loads it only once there
   * is a number, so the fallback merely satisfies the type.
   */
  private readonly tag = fetched(
    () => this.commonService.request(this.vehicleService.getVehicleClass(this.vehicleNumber() ?? '')),
    { still: true }, // read after the vehicle
  );
  protected readonly balanceShown = fetched(() => this.commonService.request(this.vehicleService.getBalance()));
  protected readonly wallet = fetched(
    () => this.commonService.request(this.vehicleService.getWalletBalanceService()).then(withData),
    { still: true }, // read once it is known to be shown
  );
  /**
   * Stands below `tag`, which reads it, without harm: `tag` does so inside a function that runs
   * later.
   */
  private readonly vehicleNumber = computed(() => this.assigned.value()?.data?.vehicleNumber);
  /** Why something beside the wallet's balance could not be read. */
  protected readonly problem = computed(() =>
    [this.assigned, this.tag, this.balanceShown].map(({ failure }) => failure()).find((text) => text !== undefined),
  );
  /**
   * Whether the balance is shown has to be known: it stands above the rest, which must not jump. Before there is a vehicle,
   * nothing stands there that could.
   */
  protected readonly below = inTime(
    () => !!this.balanceShown.value() || this.balanceShown.failed(),
    () => `${this.account()} ${!!this.vehicleNumber()}`,
  );
  /**
   * Undefined without a vehicle. While its tag is read for the first time, dashes hold the places;
   * if that ends without a tag, status and class are undefined.
   */
  protected readonly vehicle = computed((): LedgerVehicle | undefined => {
    const vehicle_number = this.vehicleNumber();
    if (!vehicle_number) return undefined;
    const reply = this.tag.value();
    // A reply that is still held wins over a load under way, so the dashes appear only where there
    // is nothing older to show.
    if (!reply && this.tag.loading()) return { vehicle_number, status: '–', tagClass: '–' };
    const tag = reply?.data?.[0];
    // Anything but the exact 'Yes' counts as not commercial, a missing tag included.
    const commercial = tag?.is_commercial === 'Yes';
    return { vehicle_number, status: tag?.tag_status, tagClass: tag?.tag_class, commercial };
  });

  protected readonly doRefresh = async (): Promise<void> => {
    await Promise.all([this.ledger()?.doRefresh(), this.loadAgain()]);
  };

  constructor() {
    exitOnSecondBack();
    onEnter(() => this.enter());
    // Goes straight to `load`, so unlike `loadAgain` it does not settle `below`.
    onStale(() => this.load());
  }

  protected async loadAgain(): Promise<void> {
    await this.load();
    // Has to wait for both chains, as `below` depends on the balance setting and on whether there
    // is a vehicle.
    this.below.settle();
  }

  private async load(): Promise<void> {
    await Promise.all([this.getVehicleNumber(), this.getBalance()]);
  }

  private async getVehicleNumber(): Promise<void> {
    // Remembered before the load, to notice another vehicle afterwards. Its number must not stand
    // beside the tag of the one before, not even while the new tag is being read.
    const before = this.vehicleNumber();
    await this.assigned.load();
    if (this.vehicleNumber() !== before) this.tag.clear();
    if (this.vehicleNumber()) await this.tag.load();
  }

  private async getBalance(): Promise<void> {
    await this.balanceShown.load();
    // The wallet is asked for only if the setting came with data that says so; otherwise that
    // request is spared.
    if (this.balanceShown.value()?.data) await this.wallet.load();
  }

  private enter(): void {
    const account = sessionStore.get('mobNo') ?? '';
    // The same driver coming back with a known vehicle causes no request here.
    if (account !== this.account()) this.setUp(account);
    else if (!this.vehicleNumber()) void this.load(); // one may have been assigned since
  }

  /** Ionic keeps the page while somebody else signs in. */
  private setUp(account: string): void {
    // Comes before the load, so that nothing of the former driver stays on the page while the
    // answers for the new one are under way.
    for (const part of [this.assigned, this.tag, this.balanceShown, this.wallet]) part.clear();
    this.account.set(account);
    this.userName.set(sessionStore.getJson('userDetails')?.userName);
    void this.load();
    pinHistory();
    void this.updateCheck.checkUpdate();
  }
}
