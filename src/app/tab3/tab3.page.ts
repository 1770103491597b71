/*
 * Shows the customer's vehicles as a paged, filterable list and builds the details and actions of
 * each vehicle. The filter holds a draft and applied values: the trays edit the draft, while
 * requests, chips and the status report use the applied ones. Entering the page either reads the
 * list again as it stood or starts over with a status taken from the address. Changes to a vehicle
 * go to the service, and their outcome decides whether rows are altered at once, read anew or left
 * alone. The desk and the lookups are shared state, so they are refreshed together with the list.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, downloadOutline, optionsOutline } from 'ionicons/icons';
import type { Observable } from 'rxjs';
import type { AttachmentChoice } from '../../ui/documents/attachment-form.component';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter, onStale } from '../../services/core/page/page-life';
import type { LocalReply, StatusReply } from '../../services/records/replies';
import { SETTINGS } from '../../services/settings';
import type { TagStatus, TagVehicleRow } from '../../services/records/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../../ui/page/action.directive';
import { filteredList } from '../../ui/lists/filtered-list';
import { readAnew } from '../../ui/lists/read-anew';
import { Modals } from '../../ui/page/modals';
import type { Pair } from '../../ui/page/pairs.component';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import { TrayComponent } from '../../ui/page/tray.component';
import { statusNote } from '../../ui/vehicles/tag-status';
import { TagVehiclesComponent } from '../../ui/thresholds/tag-vehicles.component';
import { ThresholdDesk } from '../../ui/thresholds/threshold-desk';
import type { VehicleAction } from '../../ui/vehicles/vehicle-card.component';
import { VehicleLookups } from '../../ui/vehicles/vehicle-lookups';
import type { VehicleSearch } from '../../ui/vehicles/vehicle-search';
import { type CustomerVehicle, customerVehicle } from './customer-vehicle';
import { getName, getTagStatus, tagStatusList } from './tag-statuses';

const HERE = '/tabs/vehicle';
const STATUS_REPORT = 'Vehicle status report';
const REPORTS = [STATUS_REPORT, 'Consolidated report'];

/**
 * Blank values stand for no restriction, so this is both the starting filter and the type of its
 * two parts.
 */
const ALL: { status: TagStatus | ''; vrn: string } = { status: '', vrn: '' };

/** The customer's vehicles. */
@Component({
  selector: 'app-tab3',
  imports: [
    ActionDirective,
    IonButton,
    IonFab,
    IonFabButton,
    IonIcon,
    PickerFieldComponent,
    RouterLink,
    TagVehiclesComponent,
    TrayComponent,
  ],
  providers: [ThresholdDesk],
  templateUrl: './tab3.page.html',
  styles: `
    app-tray ion-button {
      margin-top: 12px;
    }
  `,
})
@Guarded('vehicle-list.page')
export class Tab3Page {
  private readonly router = inject(Router);
  private readonly modals = inject(Modals);
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly lookups = inject(VehicleLookups);
  protected readonly desk = inject<ThresholdDesk<'filter' | 'report'>>(ThresholdDesk);

  protected readonly here = HERE;
  private readonly found = filteredList(ALL, {
    // The request is built from the filter values handed in here, not from signals read inside, so
    // page and filter belong together.
    ask: (pageNo, { status, vrn }) =>
      this.vehicleService.getVehicleList({ tagStatus: status, vehicleNumber: vrn, pageNo }),
    rows: ({ data }) => data ?? [],
    row: customerVehicle,
    came: ({ data }, page) => this.keep(data ?? [], page),
    size: 10,
    atEnd: () => this.commonService.simpleToast(SETTINGS.NO_RECORD),
  });
  private readonly list = this.found.list;
  protected readonly filter = this.found.filter;
  /**
   * Each chip pairs a shown text with the filter part it stands for. A blank status has no name,
   * so getName gives undefined for it. Code below takes an empty chip list to mean that nothing is
   * filtered.
   */
  private readonly chips = computed(() => {
    const { status, vrn } = this.filter.applied();
    return this.filter.chips([vrn, 'vrn'], [getName(status), 'status']);
  });
  protected readonly tagStatusList = tagStatusList;
  protected readonly downloadType = REPORTS.map((text) => ({ value: text, text }));
  /** The report chosen in the tray. */
  protected readonly type = signal('');

  /** Every vehicle, newly read. The cards close: their figures go, too. */
  protected readonly doRefresh = (): void => {
    // The desk and the lookups are reset before the filter is cleared, so figures from the earlier
    // reading are not carried into the new one.
    this.startOver();
    this.filter.clear();
  };

  protected readonly vehicles: VehicleSearch<CustomerVehicle> = {
    list: this.list,
    chips: this.chips,
    vrn: computed(() => this.filter.applied().vrn),
    search: (vrn) => this.filter.apply({ vrn }),
    refresh: this.doRefresh,
  };

  constructor() {
    addIcons({ addOutline, downloadOutline, optionsOutline });
    // The handler gets the address the user came from, and enter() chooses by it between keeping
    // the list and starting over.
    onEnter((from) => this.enter(from));
    onStale(() => this.readAgain());
  }

  protected readonly statusNote = statusNote;

  /**
   * A vehicle without a barcode shows no tag ID either, because "barcode && tagId" then yields the
   * empty barcode. The low balance figure stays in each case; limit and current are dropped for a
   * vehicle without limits.
   */
  protected readonly details = (vehicle: CustomerVehicle): Pair[] => {
    const { barcode, tagClass, issued, tagId, withoutLimits, vrn } = vehicle;
    const { lowBalance, limit, current } = this.desk.figures(vrn);
    return [
      { label: 'Barcode', value: barcode },
      { label: 'Tag Class', value: tagClass },
      { label: 'Issue date', value: issued },
      { label: 'Tag ID', value: barcode && tagId },
      lowBalance,
      ...(withoutLimits ? [] : [limit, current]),
    ];
  };

  /**
   * The status decides what is offered. "KYC Pending" gets Delete but no low balance action, "Tag
   * allocation pending" gets neither, and "Active" gets the low balance action but no Delete.
   * View, Upload and the ledger do not depend on it.
   */
  protected readonly actions = (vehicle: CustomerVehicle): VehicleAction[] => {
    const { status } = vehicle;
    const kycPending = status === 'KYC Pending';
    const untagged = kycPending || status === 'Tag allocation pending';
    return [
      { text: 'View', icon: 'eye-outline', run: () => this.viewDocuments(vehicle) },
      { text: 'Upload', icon: 'cloud-upload-outline', run: () => this.uploadDocument(vehicle) },
      ...(untagged ? [] : [this.desk.lowBalance(vehicle)]),
      ...(kycPending ? [{ text: 'Delete', icon: 'trash-outline', run: () => this.confirmDelete(vehicle) }] : []),
      ...this.desk.changeTag(vehicle, {
        back: 'Active',
        send: (tag_id) => this.vehicleService.suspendVehicle({ tag_id, tag_status: status }),
        sent: (changed) => this.showTag(vehicle, changed),
      }),
      this.desk.ledger(vehicle, HERE),
    ];
  };

  protected openFilter(): void {
    this.filter.edit();
    this.desk.tray.set('filter');
  }

  protected chooseStatus(status: TagStatus | ''): void {
    // Only the draft changes here; the list is not asked again until filterData() applies it.
    this.filter.draft.update((filter) => ({ ...filter, status }));
  }

  protected filterData(): void {
    this.desk.tray.set('');
    this.filter.apply();
  }

  protected openTray(): void {
    // An earlier choice is dropped, so each opening of the tray starts with no report chosen.
    this.type.set('');
    this.desk.tray.set('report');
  }

  protected readonly shareCSV = async (): Promise<void> => {
    this.desk.tray.set('');
    // The consolidated report comes from the desk and takes nothing from the filter. The status
    // report below is limited to the applied status, but not to an applied vehicle number.
    if (this.type() !== STATUS_REPORT)
      return this.desk.downloadReport('corporate_consolidated_vehicle_threshold_report', 'owner_id');
    // A falsy reply ends the work here, so no file is made from a failed request.
    const reply = await this.commonService.attempt(this.vehicleService.downloadList(this.filter.applied().status));
    if (reply) await this.vehicleService.downloadReport(reply, 'vehicle_status_report');
  };

  private startOver(): void {
    this.desk.startOver();
    this.lookups.refresh();
  }

  /**
   * The previous address must end in one of the two names to keep the list; any other, or none,
   * starts over. The vehicle number is then cleared, while the status may survive.
   */
  private enter(from = ''): void {
    // Who only looked at one vehicle finds the place in the list again.
    if (/\/(transaction-details|document-list)$/.test(from)) return this.readAgain();
    this.startOver();
    // The "??" matters: undefined keeps the applied status, but an empty string is an answer of
    // its own and lifts the status filter. With "||" the old status would come back.
    this.filter.apply({ status: this.askedStatus(from) ?? this.filter.applied().status, vrn: '' });
  }

  private readAgain(): void {
    this.desk.readAgain();
    void this.list.reload();
  }

  /** The home page's counts each lead to their vehicles. On the way back from a vehicle the filter stays as it was. */
  private askedStatus(from: string): TagStatus | '' | undefined {
    // Rows that were read count even when there are none, since an empty array is truthy. Coming
    // from the home page, the address is consulted although rows exist.
    if (this.list.rows() && from !== '/tabs/home') return undefined;
    // With "?status=Low%20Balance" the name is "Low Balance" and the code LOW_BALANCE. No name
    // gives an empty string, which means all. An unlisted name such as "Suspend" gives undefined,
    // which brings the message and then also means all. The comparison is exact, capitals
    // included.
    const name = this.router.parseUrl(this.router.url).queryParams['status'] as string | undefined;
    const status = name ? getTagStatus(name) : '';
    if (status === undefined)
      void this.commonService.simpleToast(`Vehicles cannot be filtered by "${name}". All are shown.`, 5000);
    return status ?? '';
  }

  private keep(rows: readonly (TagVehicleRow | null)[], page: number): void {
    // Only page 0 of the unfiltered list is kept for the lookups. A filtered answer would pass a
    // selection off as the customer's vehicles, and a later page would hand over rows from further
    // down.
    if (!this.chips().length && !page) this.lookups.keepVehicles(rows, ({ vrn }) => vrn);
  }

  private async viewDocuments({ vrn, tagId }: CustomerVehicle): Promise<void> {
    this.commonService.routeToPage('/document-list', { id: vrn, op: 'vehicles', tagId: tagId ?? null });
  }

  private async uploadDocument({ vrn, plate }: CustomerVehicle): Promise<void> {
    const chosen = await this.modals.open<AttachmentChoice>(
      () => import('../../models/vehicle-attachment.component').then((file) => file.VehicleAttachmentComponent),
      'Upload Attachment',
    );
    // Closing the dialog without a choice gives no object, which ends here just like any option
    // other than "confirm".
    if (chosen?.userOption !== 'confirm') return;
    const { file, docKey } = chosen;
    const asked = this.vehicleService.uploadVehicleDoc({ file, docKey, vrn });
    // Both "done" and "unknown" are truthy, so the list is reloaded even where it is not known
    // whether the upload went through.
    if (await this.carryOut(asked, 'Document Uploaded Successfully', plate)) void this.list.reload();
  }

  /**
   * What was done to a tag shows at once: the list may not come, and one of its old status would leave it out. The vehicle's
   * older tags have rows of their own.
   */
  private showTag({ tagId }: CustomerVehicle, status?: string): unknown {
    // Clearing the status filter replaces the local update, hence the early return. With ACTIVE
    // applied and the tag just changed, the filtered list could no longer hold the row. Without a
    // new status the filter stays, and the list is only read anew.
    if (status && this.filter.applied().status) return this.filter.clear('status');
    if (status) this.list.update((vehicle) => (vehicle.tagId === tagId ? { ...vehicle, status } : vehicle));
    return readAnew(this.list, !!status);
  }

  private async confirmDelete({ vrn, plate, key }: CustomerVehicle): Promise<void> {
    const agreed = await this.commonService.ask({
      header: 'Are you sure want to delete ?',
      message: plate,
      yes: 'Delete',
      danger: true,
    });
    if (!agreed) return;
    const ended = await this.carryOut(this.vehicleService.delVehicle(vrn), 'Successfully deleted', plate);
    const same = (vehicle: CustomerVehicle): boolean => vehicle.key === key && vehicle.plate === plate; // some have no number
    // Returning undefined for the matching row takes it out; the others are returned unchanged.
    // This happens only for "done": after "unknown" the row stays until the new reading shows
    // whether it still exists.
    if (ended === 'done') this.list.update((vehicle) => (same(vehicle) ? undefined : vehicle));
    if (ended) await readAnew(this.list, ended === 'done');
  }

  /** Gives how it ended where the list has to be read anew: unless it was refused, it may have changed. */
  private async carryOut(
    asked: Observable<StatusReply | LocalReply>,
    done: string,
    about: string,
  ): Promise<'done' | 'unknown' | undefined> {
    // The success message depends on the state alone, so it shows even when the change is no
    // longer awaited. The callers then get undefined and leave the list as it is.
    const change = await this.commonService.change(asked, { about });
    if (change.state === 'done') void this.commonService.simpleAlert('Success', done);
    if (change.state === 'refused' || !change.awaited) return undefined;
    // Reached for "done" and "unknown" alike: either may have altered the vehicles, so the lookups
    // must not keep what they held.
    this.desk.tray.set('');
    this.lookups.refresh();
    return change.state;
  }
}
