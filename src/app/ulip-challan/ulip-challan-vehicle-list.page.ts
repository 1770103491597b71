/*
 * Shows a searchable list of vehicles and leads from each card to that vehicle's fines.
 * `lookupSearch` asks the service for a page, takes the rows out of the reply and turns each into
 * a card's vehicle through `listed`. The template draws them with the note, details and actions
 * that the arrow fields derive from one vehicle. Entering the page reads the list, except on the
 * way back from the fines.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page/page-life';
import type { ChallanVehicleRow } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import type { Pair } from '../../ui/page/pairs.component';
import { wayBack } from '../../ui/page/way-back';
import {
  type ListedVehicle,
  type VehicleAction,
  VehicleCardComponent,
  type VehicleNote,
} from '../../ui/vehicles/vehicle-card.component';
import { VehicleListComponent } from '../../ui/vehicles/vehicle-list.component';
import { lookupSearch } from '../../ui/vehicles/vehicle-search';

interface FinedVehicle extends ListedVehicle {
  row: ChallanVehicleRow;
}

/**
 * The whole row travels along because `details` still needs its engine and chassis numbers. An
 * inactive private vehicle gets two notes, 'Non Commercial' and 'Inactive', and a grey hue; an
 * active one gets the first note only, in green.
 */
const listed = (row: ChallanVehicleRow): FinedVehicle => ({
  row,
  vrn: row.vehicleNumber,
  plate: row.vehicleNumber,
  commercial: !!row.isCommercial,
  about: [
    { text: row.isCommercial ? 'Commercial Vehicle' : 'Non Commercial' },
    ...(row.active ? [] : [{ text: 'Inactive' }]),
  ],
  hue: row.active ? 'var(--green)' : 'var(--grey)',
  status: '',
  tagClass: row.tagClass,
});

/** The vehicles whose traffic fines can be looked up. */
@Component({
  selector: 'app-ulip-challan-vehicle-list',
  imports: [IonContent, PageHeaderComponent, RefresherComponent, VehicleCardComponent, VehicleListComponent],
  template: `
    <app-page-header heading="Challan Vehicle" [back]="back" />
    <ion-content>
      <app-refresher [refresh]="vehicles.refresh" />
      <app-vehicle-list keepsShort label="Search by Vehicle Number" empty="No vehicles found." [vehicles]="vehicles">
        @for (vehicle of vehicles.list.rows(); track vehicle.vrn) {
          <app-vehicle-card [vehicle]="vehicle" [noteOf]="tagClass" [details]="details" [actions]="actions" />
        }
      </app-vehicle-list>
    </ion-content>
  `,
})
@Guarded('ulip-challan-vehicle-list.page')
export class UlipChallanVehicleListPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);

  protected readonly back = wayBack('/tabs/home');
  protected readonly vehicles = lookupSearch({
    ask: (page) => this.onboardingService.eChallanVehicleList(page),
    rows: ({ data }) => data,
    row: listed,
    full: 10,
    waiting: 'Please wait.. We are fetching your vehicle details.',
  });

  constructor() {
    // Who only looked at one vehicle's fines finds the place in the list again.
    onEnter((from) => from === '/ulip-challan-list' || this.vehicles.refresh());
  }

  /**
   * An empty or absent class shows as 'NA', so the note never has a blank line.
   */
  protected readonly tagClass = ({ tagClass }: FinedVehicle): VehicleNote => ({
    label: 'Vehicle Class',
    lines: [{ text: tagClass || 'NA' }],
  });

  protected readonly details = ({ row }: FinedVehicle): Pair[] => [
    { label: 'Engine Number', value: row.engineNumber },
    { label: 'Chassis Number', value: row.chassisNumber },
    { label: 'Vehicle Class', value: row.vehicleClass },
    { label: 'Creation Date', value: row.creationDate },
  ];

  /**
   * The card receives this function as a value, so it is an arrow field: `this` is still the page
   * when the card calls it and when `run` fires later.
   */
  protected readonly actions = ({ vrn }: FinedVehicle): VehicleAction[] => [
    { text: 'View Challan', icon: 'receipt-outline', run: () => this.goToTransactionList(vrn) },
  ];

  /**
   * The constructor compares `from` with this same path. Changed here alone, the way back would
   * read the list again and lose the place in it.
   */
  private goToTransactionList(vrn: string): Promise<boolean> {
    return this.commonService.openWith('/ulip-challan-list', vrn);
  }
}
