import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { downloadOutline } from 'ionicons/icons';
import { FormatDatePipe } from '../../pipes/format-date.pipe';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page-life';
import { report } from '../../services/core/report-runner';
import { sessionStore } from '../../services/core/session-store';
import type { FleetVehicleRow } from '../../services/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../../ui/page/action.directive';
import { filterState } from '../../ui/lists/filter-state';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { type PagedList, pagedList } from '../../ui/lists/paged-list';
import type { Pair } from '../../ui/page/pairs.component';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { tagStatusHue } from '../../ui/vehicles/tag-status';
import type { ListedVehicle, VehicleAction, VehicleNote } from '../../ui/vehicles/vehicle-card.component';
import { VehicleDesk } from '../../ui/vehicles/vehicle-desk';
import { VehicleListComponent } from '../../ui/vehicles/vehicle-list.component';

const HERE = '/tabs/fleet-manager-vehicle';

interface FleetVehicle extends ListedVehicle {
  created?: string;
}

const formatDate = new FormatDatePipe();

const fleetVehicle = (row: FleetVehicleRow): FleetVehicle => ({
  vrn: row.vehicleNumber,
  plate: row.vehicleNumber,
  commercial: row.iscommercial === true || undefined,
  status: row.tagStatus ?? '',
  tagClass: row.tagClass,
  created: formatDate.transform(row.creationDate, 'short'),
});

/** The vehicles of a fleet manager: the newest ten, and any other by its number. */
@Component({
  selector: 'app-fleet-manager',
  imports: [
    ActionDirective,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    RefresherComponent,
    VehicleListComponent,
  ],
  providers: [VehicleDesk],
  template: `
    <app-page-header heading="My Vehicles" back="/tabs/home" />
    <ion-content>
      <app-refresher [refresh]="doRefresh" />
      <app-vehicle-list
        [path]="here"
        [list]="list"
        [chips]="chips()"
        [vrn]="filter.applied().vrn"
        [noteOf]="creationNote"
        [details]="details"
        [actions]="actions"
        (searched)="search($event)"
        (opened)="lookUp($event)"
        (reload)="doRefresh()"
      >
        <ion-buttons>
          <ion-button aria-label="Download" [appAction]="downloadReport">
            <ion-icon slot="icon-only" name="download-outline" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      </app-vehicle-list>
    </ion-content>
  `,
})
@Guarded('fleet-manager.page')
export class FleetManagerPage {
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly desk = inject(VehicleDesk);

  protected readonly here = HERE;
  protected readonly filter = filterState({ vrn: '' }, () => {
    this.issuerTags.set(new Map());
    void this.vehicles.restart();
  });
  private readonly vehicles = pagedList({
    ask: () => this.vehicleService.getFleetVehicleList({ vehicleNo: this.filter.applied().vrn }),
    rows: ({ data }) => this.read(data?.fleetVehicleResponse ?? []),
    last: () => true,
  });
  /** The bank's word on the tags of the vehicles that were opened: newer than the list's, and with their ids. */
  private readonly issuerTags = signal<ReadonlyMap<string, Pick<FleetVehicle, 'status' | 'tagId'>>>(new Map());
  protected readonly list: PagedList<FleetVehicle> = {
    ...this.vehicles,
    rows: computed(() =>
      this.vehicles.rows()?.map((vehicle) => ({ ...vehicle, ...this.issuerTags().get(vehicle.vrn) })),
    ),
  };
  protected readonly chips = computed(() => this.filter.chips([this.filter.applied().vrn, 'vrn']));

  constructor() {
    addIcons({ downloadOutline });
    onEnter(() => (this.list.rows() && this.desk.isBackFromVehicle()) || this.doRefresh());
  }

  protected readonly creationNote = ({ created }: FleetVehicle): VehicleNote => ({
    label: 'Creation Date',
    lines: [{ text: created ?? 'NA' }],
  });

  protected readonly details = ({ vrn, tagClass, status, tagId }: FleetVehicle): Pair[] => {
    const { lowBalance, limit, current } = this.desk.figures(vrn);
    return [
      { label: 'Tag Class', value: tagClass },
      { label: 'Status', value: status, hue: tagStatusHue(status).text },
      lowBalance,
      { label: 'Tag ID', value: tagId },
      limit,
      current,
    ];
  };

  protected readonly actions = (vehicle: FleetVehicle): VehicleAction[] => {
    const { status, tagId } = vehicle;
    const [text, icon] = status === 'Active' ? ['Suspend', 'pause-circle-outline'] : ['Active', 'play-circle-outline'];
    return [
      ...(status === 'Active' ? [this.desk.lowBalance(vehicle)] : []),
      ...(tagId ? [{ text, icon, run: () => this.suspendUnsuspend(vehicle, tagId) }] : []),
      this.desk.ledger(vehicle, HERE),
    ];
  };

  protected search(vrn: string): void {
    this.filter.draft.set({ vrn });
    this.filter.apply();
  }

  protected async lookUp({ vrn }: FleetVehicle): Promise<void> {
    await Promise.all([this.desk.getLowBalance(vrn), this.getStatus(vrn)]);
  }

  protected readonly downloadReport = async (): Promise<void> => {
    const user = sessionStore.get('prepaidCardUserId');
    const asked = report({
      name: 'consolidated_vehicle_threshold_report',
      params: { fleet_participant_id: user, fleet_manager_id: user },
      format: 'csv',
    });
    const reply = await this.commonService.attempt(this.vehicleService.downloadConsolidationService(asked));
    if (reply) await this.vehicleService.downloadReport(reply, 'consolidated_report');
  };

  protected readonly doRefresh = (): void => {
    this.desk.startOver();
    this.filter.clear();
  };

  private read(rows: FleetVehicleRow[]): FleetVehicle[] {
    if (!this.chips().length) this.desk.keepVehicles(rows, ({ vehicleNumber }) => vehicleNumber);
    return rows.map(fleetVehicle);
  }

  private async getStatus(vrn: string): Promise<void> {
    const answer = await this.commonService.request(this.vehicleService.getStatusService(vrn));
    if (!answer.ok) return this.commonService.errorToast(answer.text);
    const { tag_status, tag_id } = answer.reply.data;
    this.issuerTags.update((known) => new Map(known).set(vrn, { status: tag_status ?? '', tagId: tag_id }));
  }

  private async suspendUnsuspend(vehicle: FleetVehicle, tag_id: string): Promise<void> {
    const changed = await this.desk.changeTag(vehicle, 'Unsuspend', (active) =>
      this.vehicleService.suspendUnsuspendVehicle({ tag_id, action: active ? 'SUSPEND' : 'UNSUSPEND' }),
    );
    if (changed) await Promise.all([this.vehicles.refresh(), this.getStatus(vehicle.vrn)]);
  }
}
