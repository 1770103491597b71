/*
 * Lists vehicles and offers on each card a button that opens the sheets for its bank and limits.
 * `lookupSearch` fetches the pages and `listed` shapes each row for the card. `setup` passes the
 * raw row to the sheets in the template; their `saved` event leads to `startOver`, which restarts
 * the list under a cover.
 */
import { Component, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Guarded } from '../../services/core/faults';
import { coverWhile } from '../../services/core/loaders';
import { onEnter } from '../../services/core/page/page-life';
import type { FastagVehicleRow } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { wayBack } from '../../ui/page/way-back';
import { type TaggedVehicle, taggedVehicle } from '../../ui/vehicles/tagged-vehicle';
import { type VehicleAction, VehicleCardComponent } from '../../ui/vehicles/vehicle-card.component';
import { addVehicleIcons } from '../../ui/vehicles/vehicle-icon';
import { VehicleListComponent } from '../../ui/vehicles/vehicle-list.component';
import { lookupSearch } from '../../ui/vehicles/vehicle-search';
import { FastagSheetsComponent } from './fastag-sheets.component';
import { RechargeIntroComponent } from './recharge-intro.component';

/**
 * The spread comes first, so the `about` and `hue` given here win over whatever `taggedVehicle`
 * sets.
 */
const listed = (row: FastagVehicleRow): TaggedVehicle => ({
  ...taggedVehicle(row),
  about: row.active ? [] : [{ text: 'Inactive' }],
  hue: row.active ? 'var(--green)' : 'var(--grey)',
});

/** The vehicles whose tags do not recharge themselves yet. */
@Component({
  selector: 'app-fastag-auto-rechage-list',
  imports: [
    FastagSheetsComponent,
    IonContent,
    PageHeaderComponent,
    RechargeIntroComponent,
    RefresherComponent,
    VehicleCardComponent,
    VehicleListComponent,
  ],
  template: `
    <app-page-header heading="FASTag Auto Recharge" [back]="back" />
    <ion-content>
      <app-refresher [refresh]="vehicles.refresh" />
      <app-vehicle-list keepsShort label="Search by Vehicle Number" empty="No vehicles found." [vehicles]="vehicles">
        <header appRechargeIntro></header>
        @for (vehicle of vehicles.list.rows(); track vehicle.row.vehicleId) {
          <app-vehicle-card [vehicle]="vehicle" [offerOf]="setup" />
        }
        <app-fastag-sheets setup (saved)="startOver()" />
      </app-vehicle-list>
    </ion-content>
  `,
})
@Guarded('fastag-auto-rechage-list.page')
export class FastagAutoRechageListPage {
  private readonly onboardingService = inject(onboardingService);
  /**
   * Reading a required view child before the view exists throws, so it is read only inside `run`,
   * when a button has been tapped.
   */
  private readonly sheets = viewChild.required(FastagSheetsComponent);

  protected readonly back = wayBack('/fastag-toll-list');
  protected readonly vehicles = lookupSearch({
    ask: (page) => this.onboardingService.getFastagVehicleForNonFastagList(page),
    // A reply whose list is null or absent counts as one without vehicles.
    rows: ({ data }) => data.vehicleList ?? [],
    row: listed,
    full: 20,
  });

  constructor() {
    addVehicleIcons();
    onEnter(() => this.vehicles.refresh());
  }

  /** The vehicle that was set up is no longer listed: no other one may stand in its place beneath the finger. */
  protected startOver(): Promise<void> {
    // The promise of the restart decides how long the cover stays, so it has to be passed on and
    // not dropped.
    return coverWhile(this.vehicles.list.restart());
  }

  /**
   * All cards show the same text; the label adds the plate to tell them apart, as in 'Vehicle
   * Setup MH12AB4471'.
   */
  protected readonly setup = ({ row, vrn }: TaggedVehicle): VehicleAction => ({
    text: 'Vehicle Setup',
    label: `Vehicle Setup ${vrn}`,
    // `openFastagTray` returns nothing; `async` turns the call into the promise-returning form
    // used for the other actions.
    run: async () => this.sheets().openFastagTray(row),
  });
}
