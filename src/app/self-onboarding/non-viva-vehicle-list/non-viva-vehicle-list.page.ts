import { Component, computed, inject, viewChild } from '@angular/core';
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
import { onEnter, onHardwareBack } from '../../../services/core/page-life';
import type { FastagVehicleRow } from '../../../services/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { SETTINGS } from '../../../services/settings';
import { filterState } from '../../../ui/lists/filter-state';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { pagedList } from '../../../ui/lists/paged-list';
import type { Pair } from '../../../ui/page/pairs.component';
import { RefresherComponent } from '../../../ui/lists/refresher.component';
import { addVehicleIcons } from '../../../ui/vehicles/vehicle-icon';
import type { ListedVehicle, VehicleAction, VehicleNote } from '../../../ui/vehicles/vehicle-card.component';
import { VehicleDesk } from '../../../ui/vehicles/vehicle-desk';
import { VehicleListComponent } from '../../../ui/vehicles/vehicle-list.component';
import { VehicleDocumentsComponent } from './vehicle-documents.component';

type Vehicle = ListedVehicle & FastagVehicleRow;

const listed = (row: FastagVehicleRow): Vehicle => {
  const commercial = row.commercialVehicleFlag ?? undefined;
  return {
    ...row,
    vrn: row.vehicleNumber,
    plate: row.vehicleNumber,
    status: '',
    commercial,
    ...(commercial ? { icon: 'truck-outline' } : { icon: 'car-outline', kind: 'Personal Vehicle' }),
  };
};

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
    VehicleDocumentsComponent,
    VehicleListComponent,
  ],
  providers: [VehicleDesk],
  template: `
    <app-page-header heading="My Vehicles" [back]="back" />
    <ion-content>
      <app-refresher [refresh]="doRefresh" />
      <app-vehicle-list
        label="Search by Vehicle Number"
        [list]="list"
        [chips]="chips()"
        [vrn]="filter.applied().vrNo"
        [noteOf]="vehicleClass"
        [details]="details"
        [actions]="actions"
        (searched)="searchVehicle($event)"
        (reload)="doRefresh()"
      >
        <app-vehicle-documents />
      </app-vehicle-list>
      @if (!desk.tray()) {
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
  protected readonly desk = inject(VehicleDesk);
  private readonly documents = viewChild.required(VehicleDocumentsComponent);

  protected readonly filter = filterState({ vrNo: '' }, () => void this.list.restart());
  protected readonly list = pagedList({
    ask: (pageNo) =>
      this.onboardingService.getNonVivaVehicleList({ pageNo, vehicleNumber: this.filter.applied().vrNo || undefined }),
    rows: ({ data }) => data.vehicleList.map(listed),
    last: (rows) => rows.length < 10, // pages may hold fewer than are asked for
    atEnd: () => this.commonService.simpleToast(SETTINGS.NO_RECORD),
  });
  protected readonly chips = computed(() => this.filter.chips([this.filter.applied().vrNo, 'vrNo']));

  constructor() {
    addIcons({ addOutline, documentsOutline });
    addVehicleIcons();
    onHardwareBack(this.back);
    onEnter(() => {
      this.desk.startOver();
      void this.list.reload();
    });
  }

  protected readonly back = (): unknown => this.nav.navigateBack('/tabs/home');

  protected readonly vehicleClass = ({ vehicleClass }: Vehicle): VehicleNote => ({
    label: 'Vehicle Class',
    lines: [{ text: vehicleClass }],
  });
  protected readonly details = ({ engineNumber, chassisNumber }: Vehicle): Pair[] => [
    { label: 'Engine Number', value: engineNumber },
    { label: 'Chassis Number', value: chassisNumber },
  ];
  protected readonly actions = ({ vehicleId }: Vehicle): VehicleAction[] => [
    { text: 'Vehicle Docs', icon: 'documents-outline', run: () => this.documents().open(vehicleId) },
  ];

  protected searchVehicle(vrNo: string): void {
    this.filter.draft.set({ vrNo });
    this.filter.apply();
  }

  /** Every vehicle, newly read. */
  protected readonly doRefresh = async (): Promise<void> => {
    this.desk.startOver();
    if (this.chips().length) this.filter.clear();
    else await this.list.refresh();
  };
}
