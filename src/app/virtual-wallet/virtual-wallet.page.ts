/*
 * Supplies the virtual account view with its balance, its details, its lists and the answer to
 * whether UPI top-ups are possible. Entering the page, or finding it stale, drops the old balance
 * and loads everything again, lists included. A refresh from within the view runs load() alone,
 * because the view is already reloading its list. The gate's answer decides both on the pay button
 * and on the second list.
 */
import { Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { platformName } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import type { Amount } from '../../services/core/text/amounts';
import { orNo, withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { keepTable } from '../../services/core/request/kept-tables';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import { ProfileService } from '../../services/profile.service';
import { VehicleService } from '../../services/vehicle.service';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { AccountDetailsComponent } from '../../ui/ledger/account-details.component';
import { partnerLedger, upiTopUps } from './lists';
import { VirtualAccountComponent } from './virtual-account.component';

@Component({
  selector: 'app-virtual-wallet',
  imports: [AccountDetailsComponent, VirtualAccountComponent],
  template: `
    <app-virtual-account
      [account]="partnerData"
      [lists]="lists()"
      [places]="2"
      [upi]="payable()"
      (pay)="goToUpi($event)"
      (refreshed)="load()"
    >
      <app-account-details
        [account]="virtualWalletDetails.value()?.data?.accountDetail"
        [loading]="!virtualWalletDetails.value()"
        [failed]="virtualWalletDetails.failed()"
        (retry)="virtualWalletDetails.load()"
      />
    </app-virtual-account>
  `,
})
@Guarded('virtual-wallet.page')
export class VirtualWalletPage {
  private readonly router = inject(Router);
  private readonly commonService = inject(CommonService);
  private readonly profileService = inject(ProfileService);
  private readonly vehicleService = inject(VehicleService);
  private readonly virtualWalletService = inject(VirtualWalletService);

  private readonly ledger = partnerLedger();
  private readonly topUps = upiTopUps();
  /**
   * The mobile number is read at each load and not once, so a page that lives on asks with what
   * the session holds by then.
   */
  protected readonly partnerData = fetched(() => {
    const mobile = sessionStore.getJson('userDetails')?.mobileNo;
    return this.commonService.request(this.virtualWalletService.getParentChildDetails(String(mobile))).then(withData);
  });
  protected readonly virtualWalletDetails = fetched(() =>
    this.commonService.request(this.profileService.getProfileDetails()),
  );
  private readonly gate = fetched(() => this.commonService.request(this.virtualWalletService.getVirtual()).then(orNo));
  /** The account can be topped up by UPI. Where the question fails, the answer before it still holds. */
  private readonly virtual = computed(() => this.gate.value()?.data?.data === true);
  /**
   * Three answers for the view: undefined on the web leaves the button out, false keeps its place
   * empty, and true shows it. Until the gate has answered, the value is false.
   */
  protected readonly payable = computed(() => (platformName() === 'web' ? undefined : this.virtual()));
  /**
   * The second list can join late, which is why the template announces two places from the start.
   */
  protected readonly lists = computed(() => (this.virtual() ? [this.ledger, this.topUps] : [this.ledger]));

  constructor() {
    onEnter(() => this.enter());
    onStale(() => this.enter());
  }

  protected load(): void {
    // The three requests do not wait for one another, so a slow or failed one does not hold up the
    // others.
    for (const value of [this.gate, this.partnerData, this.virtualWalletDetails]) void value.load();
  }

  protected goToUpi(balance: Amount): void {
    // Handed over before the navigation, because the UPI page collects the balance as it is
    // entered.
    this.commonService.dataSent(balance);
    void this.router.navigateByUrl('/tabs/virtual-wallet/upi');
  }

  /**
   * Clearing has to come before loading. The gate is not cleared, so the pay button and the second
   * list stay in place while it is asked again.
   */
  private enter(): void {
    this.partnerData.clear(); // money may have moved since: the balance before would pass for the present one
    this.load();
    void this.topUps.list.reload();
    void this.ledger.list.reload();
    this.setTagVehicles();
  }

  /** The dialog that filters wallets offers these. */
  private setTagVehicles(): void {
    void keepTable('tagVehicles', this.vehicleService.activeVehicle());
  }
}
