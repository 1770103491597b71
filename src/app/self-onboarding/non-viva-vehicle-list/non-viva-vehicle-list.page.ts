/*
 * Lists the customer's vehicles with tags of other banks, searchable and page by page, and opens
 * the documents of one of them in a tray. The search holds the rows and the searched number; the
 * tray signal is shared with the documents component and falls back to closed whenever that number
 * changes. Entering and refreshing both close the tray and renew the lookups before the rows are
 * read. After a vehicle was added the search starts over, otherwise the list is reloaded.
 */
import { Component, inject, linkedSignal, viewChild } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { addOutline, documentsOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { onEnter, onHardwareBack } from '../../../services/core/page/page-life';
import type { FastagVehicleRow } from '../../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../../services/onboarding.service';
import { SETTINGS } from '../../../services/settings';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import type { Pair } from '../../../ui/page/pairs.component';
import { RefresherComponent } from '../../../ui/lists/refresher.component';
import { addVehicleIcons } from '../../../ui/vehicles/vehicle-icon';
import { type TaggedVehicle, taggedVehicle } from '../../../ui/vehicles/tagged-vehicle';
import {
  type VehicleAction,
  VehicleCardComponent,
  type VehicleNote,
} from '../../../ui/vehicles/vehicle-card.component';
import { VehicleListComponent } from '../../../ui/vehicles/vehicle-list.component';
import { VehicleLookups } from '../../../ui/vehicles/vehicle-lookups';
import { vehicleSearch } from '../../../ui/vehicles/vehicle-search';
import { type DocumentTray, VehicleDocumentsComponent } from './vehicle-documents.component';

/**
 * Only an explicit false marks a personal vehicle; a missing flag adds no note.
 */
const listed = (row: FastagVehicleRow): TaggedVehicle => ({
  ...taggedVehicle(row),
  about: row.commercialVehicleFlag === false ? [{ text: 'Personal Vehicle' }] : undefined,
});

/** The customer's vehicles whose tags other banks issued. */
@Component({
  selector: 'app-non-viva-vehicle-list',
  imports: [
    IonContent,
    IonFab,
    IonFabButton,
    IonIcon,
    PageHeaderComponent,
    RefresherComponent,
    RouterLink,
    VehicleCardComponent,
    VehicleDocumentsComponent,
    VehicleListComponent,
  ],
  template: `
    <app-page-header heading="My Vehicles" [back]="back" />
    <ion-content>
      <app-refresher [refresh]="doRefresh" />
      <app-vehicle-list label="Search by Vehicle Number" [vehicles]="vehicles">
        @for (vehicle of vehicles.list.rows(); track vehicle.row.vehicleId) {
          <app-vehicle-card [vehicle]="vehicle" [noteOf]="vehicleClass" [details]="details" [actions]="actions" />
        }
        <app-vehicle-documents [(tray)]="tray" />
      </app-vehicle-list>
      @if (!tray()) {
        <ion-fab slot="fixed" vertical="bottom" horizontal="end">
          <ion-fab-button aria-label="Add vehicle" routerLink="/fastag-vehicle-add">
            <ion-icon name="add-outline" aria-hidden="true" />
          </ion-fab-button>
        </ion-fab>
      }
    </ion-content>
  `,
})
@Guarded('non-viva-vehicle-list.page')
export class NonVivaVehicleListPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  private readonly lookups = inject(VehicleLookups);
  /** A vehicle was added: it is to be seen, whatever was searched for or in sight before. */
  private readonly added = received<'added'>({ once: true });
  /**
   * Required, so it can be read only once the view exists. It is read when an action runs, not
   * while the fields are set up.
   */
  private readonly documents = viewChild.required(VehicleDocumentsComponent);

  /**
   * Stands above tray and vehicles because both read it while the fields are initialized.
   */
  private readonly found = vehicleSearch({
    ask: (page) => this.onboardingService.getNonVivaVehicleList(page),
    rows: ({ data }) => data.vehicleList ?? [],
    row: listed,
    // A page of 10 rows may have a successor, one of 7 has none. If 20 vehicles come as two full
    // pages, a third, empty one marks the end.
    last: (rows) => rows.length < 10, // pages may hold fewer than are asked for
    atEnd: () => this.commonService.simpleToast(SETTINGS.NO_RECORD),
  });

  /** It belongs to a vehicle that another search may no longer show. */
  protected readonly tray = linkedSignal<string, DocumentTray>({ source: this.found.vrn, computation: () => '' });

  /** Every vehicle, newly read. */
  protected readonly doRefresh = () => {
    // Closes the tray and renews the lookups first; the returned result lets the refresher follow
    // the reading of the rows.
    this.startOver();
    return this.found.refresh();
  };

  /**
   * The search with its refresh replaced, so a refresh from within the list also closes the tray
   * and renews the lookups. The original stays on found, which keeps doRefresh from calling
   * itself.
   */
  protected readonly vehicles = { ...this.found, refresh: this.doRefresh };

  constructor() {
    addIcons({ addOutline, documentsOutline });
    addVehicleIcons();
    // The property stands further down, but all fields are initialized before the constructor's
    // body runs.
    onHardwareBack(this.back);
    onEnter(() => {
      this.startOver();
      // Starting over drops the search, which could otherwise hide the new vehicle. The hand-off
      // is taken once, so the next entering merely reloads.
      return this.added() ? this.found.startOver() : this.found.list.reload();
    });
  }

  protected readonly back = (): unknown => this.nav.navigateBack('/tabs/home');

  protected readonly vehicleClass = ({ row }: TaggedVehicle): VehicleNote => ({
    label: 'Vehicle Class',
    lines: [{ text: row.vehicleClass }],
  });
  protected readonly details = ({ row }: TaggedVehicle): Pair[] => [
    { label: 'Engine Number', value: row.engineNumber },
    { label: 'Chassis Number', value: row.chassisNumber },
  ];
  /**
   * Built for each card, but the documents component is looked up only on the tap.
   */
  protected readonly actions = (vehicle: TaggedVehicle): VehicleAction[] => [
    { text: 'Vehicle Docs', icon: 'documents-outline', run: () => this.documents().open(vehicle) },
  ];

  /**
   * Not the search's own startOver: this one leaves the searched text and the rows alone.
   */
  private startOver(): void {
    this.tray.set('');
    this.lookups.refresh();
  }
}
