/*
 * Shows a fleet manager's vehicles as cards and lets the tags be suspended and released. The list
 * comes from vehicleSearch, while opening a card asks the bank for the tag, and keepTag writes
 * that answer into the row. Details and actions are worked out from the row, so a changed status
 * also changes the keys. ThresholdDesk supplies the balance figures, the shared actions and the
 * report. A full refresh drops what was known, whereas a return from the transaction details or a
 * stale signal reads again and carries the known tags over.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { downloadOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { dateText } from '../../services/core/text/date-text';
import { Guarded } from '../../services/core/faults';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { newest } from '../../services/core/request/newest';
import type { FleetVehicleRow } from '../../services/records/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../../ui/page/action.directive';
import type { Pair } from '../../ui/page/pairs.component';
import { tagStatusHue } from '../../ui/vehicles/tag-status';
import { TagVehiclesComponent } from '../../ui/thresholds/tag-vehicles.component';
import { ThresholdDesk } from '../../ui/thresholds/threshold-desk';
import type { ListedVehicle, VehicleAction, VehicleNote } from '../../ui/vehicles/vehicle-card.component';
import { VehicleLookups } from '../../ui/vehicles/vehicle-lookups';
import { vehicleSearch } from '../../ui/vehicles/vehicle-search';

const HERE = '/tabs/fleet-manager-vehicle';

interface FleetVehicle extends ListedVehicle {
  created?: string;
}

/**
 * The list brings no tag id, so tagId stays unset until getStatus fills it; readAgain relies on
 * that. Without a tagStatus the status is an empty text, which counts as not active.
 */
const fleetVehicle = (row: FleetVehicleRow): FleetVehicle => ({
  vrn: row.vehicleNumber,
  plate: row.vehicleNumber,
  commercial: row.iscommercial === true || undefined,
  status: row.tagStatus ?? '',
  tagClass: row.tagClass,
  created: dateText(row.creationDate, 'short'),
});

/** The vehicles of a fleet manager: the newest ten, and any other by its number. */
@Component({
  selector: 'app-fleet-manager',
  imports: [ActionDirective, IonButton, IonIcon, TagVehiclesComponent],
  providers: [ThresholdDesk],
  template: `
    <app-tag-vehicles
      [here]="here"
      [vehicles]="vehicles"
      [noteOf]="creationNote"
      [details]="details"
      [actions]="actions"
      (toggled)="toggle($event.vehicle, $event.open)"
    >
      <ion-button aria-label="Download" [appAction]="downloadReport">
        <ion-icon slot="icon-only" name="download-outline" aria-hidden="true" />
      </ion-button>
    </app-tag-vehicles>
  `,
})
@Guarded('fleet-manager.page')
export class FleetManagerPage {
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly lookups = inject(VehicleLookups);
  protected readonly desk = inject(ThresholdDesk);

  protected readonly here = HERE;
  /**
   * Called with a vehicle number, it gives a check that tells whether this is still the latest
   * question about that vehicle.
   */
  private readonly asked = newest();
  private readonly found = vehicleSearch({
    ask: ({ vehicleNumber }) => this.vehicleService.getFleetVehicleList({ vehicleNo: vehicleNumber }),
    rows: ({ data }) => data?.fleetVehicleResponse ?? [],
    row: fleetVehicle,
    came: ({ data }) => this.keep(data?.fleetVehicleResponse ?? []),
    // One reply is the whole list, so there is no further page to ask for.
    last: () => true,
  });

  /** Every vehicle, newly read. The cards close: what the bank said of their tags goes with the rows. */
  protected readonly doRefresh = (): void => {
    // The desk and the lookups are reset before the empty search reads the list, so that nothing
    // kept for the old rows is shown beside the new ones.
    this.desk.startOver();
    this.lookups.refresh();
    this.found.search('');
  };

  /**
   * Here refresh comes after the spread so that it replaces the search's own. It has to stand
   * below found and doRefresh, since fields are initialised in order.
   */
  protected readonly vehicles = { ...this.found, refresh: this.doRefresh };

  constructor() {
    addIcons({ downloadOutline });
    // Who only looked at one vehicle finds the place in the list again.
    onEnter((from = '') => (from.endsWith('/transaction-details') ? this.readAgain() : this.doRefresh()));
    // A stale signal must not close the cards, hence the gentler reading.
    onStale(() => this.readAgain());
  }

  protected readonly creationNote = ({ created }: FleetVehicle): VehicleNote => ({
    label: 'Creation Date',
    lines: [{ text: created ?? 'NA' }],
  });

  /**
   * Joins the row's own fields with the desk's figures for the same vehicle; the order here is the
   * order of the pairs.
   */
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
    // The exact text "Active" decides: such a tag gets the low balance key and is sent SUSPEND.
    // With another status, such as "KYC Pending", the low balance key is left out and UNSUSPEND is
    // the action.
    const active = vehicle.status === 'Active';
    return [
      ...(active ? [this.desk.lowBalance(vehicle)] : []),
      ...this.desk.changeTag(vehicle, {
        back: 'Unsuspend',
        send: (tag_id) =>
          this.vehicleService.suspendUnsuspendVehicle({ tag_id, action: active ? 'SUSPEND' : 'UNSUSPEND' }),
        // Asking the bank after the change also outdates an earlier question about this vehicle,
        // so a late "Active" cannot undo a suspension.
        sent: (status) => {
          // If the bank cannot be asked now, what was done stands all the same.
          if (status) this.keepTag(vehicle.vrn, { status, tagId: vehicle.tagId });
          return this.getStatus(vehicle);
        },
      }),
      this.desk.ledger(vehicle, HERE),
    ];
  };

  /**
   * Opening a card asks the desk and the bank side by side; closing it asks the bank nothing, and
   * the empty text stands for no problem.
   */
  protected async toggle(vehicle: FleetVehicle, open: boolean): Promise<void> {
    // Taken before the requests start and checked after they end: a problem is shown only if
    // waits() still holds by then.
    const waits = this.commonService.patience();
    const [, problem] = await Promise.all([this.desk.toggle(vehicle, open), open ? this.getStatus(vehicle) : '']);
    if (problem && waits()) await this.commonService.errorToast(problem);
  }

  protected readonly downloadReport = (): Promise<void> =>
    this.desk.downloadReport('consolidated_vehicle_threshold_report', 'fleet_participant_id', 'fleet_manager_id');

  private keep(rows: readonly (FleetVehicleRow | null)[]): void {
    // Only the unsearched list is handed to the lookups; the rows found for a typed number are not
    // the fleet's list.
    if (!this.found.vrn()) this.lookups.keepVehicles(rows, ({ vehicleNumber }) => vehicleNumber);
  }

  /**
   * Asks the bank for a vehicle's tag: its word is newer than the list's, and brings the tag's id. Of a vehicle without one
   * it says nothing. Gives what went wrong.
   */
  private async getStatus({ vrn }: FleetVehicle): Promise<string> {
    // The claim is made before the request goes out, so of two overlapping questions about one
    // vehicle only the later may write. The outdated one gives an empty text, even if it failed,
    // and so raises no error.
    const isNewest = this.asked(vrn);
    const answer = await this.commonService.request(this.vehicleService.getStatusService(vrn));
    if (!isNewest()) return '';
    if (!answer.ok) return answer.text;
    const tag = answer.reply.data;
    if (tag) this.keepTag(vrn, { status: tag.tag_status ?? '', tagId: tag.tag_id });
    return '';
  }

  /** The user keeps the place, and the cards that are open: the bank's word on their tags stands until it gives a new one. */
  private readAgain(): void {
    this.desk.readAgain();
    // Read before the reload, while the old rows are at hand. A tagId marks the vehicles whose tag
    // the bank has already given.
    const known = this.found.list.rows()?.filter(({ tagId }) => tagId) ?? [];
    void this.found.list.reload();
    // The reload is already running, so the update reaches its rows as well. Without it, a vehicle
    // the bank called "Active" would fall back to the list's "KYC Pending" and lose its tag id
    // until the bank answered again.
    for (const vehicle of known) {
      const { vrn, status, tagId } = vehicle;
      this.keepTag(vrn, { status, tagId }); // in the rows that come, too
      void this.getStatus(vehicle);
    }
  }

  /**
   * Overwrites status and tagId together, so a caller that changes only the status must pass the
   * known id along. Other vehicles keep their row objects.
   */
  private keepTag(vrn: string, tag: Pick<FleetVehicle, 'status' | 'tagId'>): void {
    this.found.list.update((vehicle) => (vehicle.vrn === vrn ? { ...vehicle, ...tag } : vehicle));
  }
}
