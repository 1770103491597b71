import { Component, computed, inject, signal } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, downloadOutline, optionsOutline } from 'ionicons/icons';
import type { AttachmentChoice } from '../../ui/documents/attachment-form.component';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page-life';
import { report } from '../../services/core/report-runner';
import { sessionStore } from '../../services/core/session-store';
import { SETTINGS } from '../../services/settings';
import type { TagStatus, TagVehicleRow } from '../../services/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../../ui/page/action.directive';
import { filterState } from '../../ui/lists/filter-state';
import { Modals } from '../../ui/page/modals';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { pagedList } from '../../ui/lists/paged-list';
import type { Pair } from '../../ui/page/pairs.component';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { TrayComponent } from '../../ui/page/tray.component';
import type { VehicleAction } from '../../ui/vehicles/vehicle-card.component';
import { VehicleDesk } from '../../ui/vehicles/vehicle-desk';
import { VehicleListComponent } from '../../ui/vehicles/vehicle-list.component';
import { type CustomerVehicle, customerVehicle, statusNote } from './customer-vehicle';
import { getName, getTagStatus, tagStatusList } from './tag-statuses';

const HERE = '/tabs/vehicle';
const STATUS_REPORT = 'Vehicle status report';
const REPORTS = [STATUS_REPORT, 'Consolidated report'];

interface VehicleFilter {
  status: TagStatus | '';
  vrn: string;
}

/** The customer's vehicles. */
@Component({
  selector: 'app-tab3',
  imports: [
    ActionDirective,
    IonButton,
    IonButtons,
    IonContent,
    IonFab,
    IonFabButton,
    IonIcon,
    PageHeaderComponent,
    PickerFieldComponent,
    RefresherComponent,
    RouterLink,
    TrayComponent,
    VehicleListComponent,
  ],
  providers: [VehicleDesk],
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
  protected readonly desk = inject(VehicleDesk);

  protected readonly here = HERE;
  protected readonly filter = filterState<VehicleFilter>({ status: '', vrn: '' }, () => void this.list.restart());
  protected readonly list = pagedList({
    ask: (pageNo) => {
      const { status, vrn } = this.filter.applied();
      return this.vehicleService.getVehicleList({ tagStatus: status, vehicleNumber: vrn, pageNo });
    },
    rows: ({ data }, page) => this.read(data ?? [], page),
    size: 10,
    atEnd: () => this.commonService.simpleToast(SETTINGS.NO_RECORD),
  });
  protected readonly chips = computed(() => {
    const { status, vrn } = this.filter.applied();
    return this.filter.chips([vrn, 'vrn'], [getName(status), 'status']);
  });
  protected readonly tagStatusList = tagStatusList;
  protected readonly downloadType = REPORTS.map((text) => ({ value: text, text }));
  /** The report chosen in the tray. */
  protected readonly type = signal('');

  constructor() {
    addIcons({ addOutline, downloadOutline, optionsOutline });
    onEnter(() => this.enter());
  }

  protected readonly statusNote = statusNote;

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

  protected readonly actions = (vehicle: CustomerVehicle): VehicleAction[] => {
    const { status, tagId } = vehicle;
    const kycPending = status === 'KYC Pending';
    const untagged = kycPending || status === 'Tag allocation pending';
    const [text, icon] = status === 'Active' ? ['Suspend', 'pause-circle-outline'] : ['Active', 'play-circle-outline'];
    return [
      { text: 'View', icon: 'eye-outline', run: () => this.viewDocuments(vehicle) },
      { text: 'Upload', icon: 'cloud-upload-outline', run: () => this.uploadDocument(vehicle) },
      ...(untagged ? [] : [this.desk.lowBalance(vehicle)]),
      ...(kycPending ? [{ text: 'Delete', icon: 'trash-outline', run: () => this.confirmDelete(vehicle) }] : []),
      ...(tagId ? [{ text, icon, run: () => this.activeSuspend(vehicle, tagId) }] : []),
      this.desk.ledger(vehicle, HERE),
    ];
  };

  protected search(vrn: string): void {
    this.filter.draft.set({ ...this.filter.applied(), vrn });
    this.filter.apply();
  }

  protected openFilter(): void {
    this.filter.edit();
    this.desk.tray.set('filter');
  }

  protected chooseStatus(status: TagStatus | ''): void {
    this.filter.draft.update((filter) => ({ ...filter, status }));
  }

  protected filterData(): void {
    this.desk.tray.set('');
    this.filter.apply();
  }

  protected openTray(): void {
    this.type.set('');
    this.desk.tray.set('report');
  }

  protected readonly shareCSV = async (): Promise<void> => {
    this.desk.tray.set('');
    const byStatus = this.type() === STATUS_REPORT;
    const reply = await this.commonService.attempt(
      byStatus
        ? this.vehicleService.downloadList(this.filter.applied().status)
        : this.vehicleService.downloadConsolidationService(
            report({
              name: 'corporate_consolidated_vehicle_threshold_report',
              params: { owner_id: sessionStore.get('prepaidCardUserId') },
              format: 'csv',
            }),
          ),
    );
    if (reply)
      await this.vehicleService.downloadReport(reply, byStatus ? 'vehicle_status_report' : 'consolidated_report');
  };

  /** Every vehicle, newly read. */
  protected readonly doRefresh = (): void => {
    this.desk.startOver();
    this.filter.clear();
  };

  private enter(): void {
    if (this.list.rows() && this.desk.isBackFromVehicle()) return;
    this.desk.startOver();
    this.filter.draft.set({ status: this.askedStatus() ?? this.filter.applied().status, vrn: '' });
    this.filter.apply();
  }

  /** The home page's counts each lead to their vehicles. On the way back from a vehicle the filter stays as it was. */
  private askedStatus(): TagStatus | '' | undefined {
    const fromHome = this.router.lastSuccessfulNavigation()?.extras.info === 'menu';
    if (this.list.rows() && !fromHome) return undefined;
    const name = this.router.parseUrl(this.router.url).queryParams['status'] as string | undefined;
    const status = name ? getTagStatus(name) : '';
    if (status === undefined)
      void this.commonService.simpleToast(`Vehicles cannot be filtered by "${name}". All are shown.`, 5000);
    return status ?? '';
  }

  private read(rows: TagVehicleRow[], page: number): CustomerVehicle[] {
    if (!this.chips().length && !page) this.desk.keepVehicles(rows, ({ vrn }) => vrn);
    return rows.map(customerVehicle);
  }

  private async viewDocuments({ vrn, tagId }: CustomerVehicle): Promise<void> {
    this.commonService.routeToPage('/document-list', { id: vrn, op: 'vehicles', tagId: tagId ?? null });
  }

  private async uploadDocument({ vrn }: CustomerVehicle): Promise<void> {
    const { VehicleAttachmentComponent } = await import('../../models/vehicle-attachment.component');
    const chosen = await this.modals.open<AttachmentChoice>(VehicleAttachmentComponent, 'Upload Attachment');
    if (chosen?.userOption !== 'confirm') return;
    const { file, docKey } = chosen;
    if (!(await this.commonService.attempt(this.vehicleService.uploadVehicleDoc({ file, docKey, vrn })))) return;
    await this.commonService.simpleAlert('Success', 'Document Uploaded Successfully');
    await this.list.reload();
  }

  private async activeSuspend(vehicle: CustomerVehicle, tag_id: string): Promise<void> {
    const tag = { tag_id, tag_status: vehicle.status };
    const changed = await this.desk.changeTag(vehicle, 'Active', () => this.vehicleService.suspendVehicle(tag));
    if (!changed) return;
    if (this.chips().length) this.filter.clear();
    else await this.list.reload(); // the open card shows the new status
  }

  private async confirmDelete({ vrn }: CustomerVehicle): Promise<void> {
    const agreed = await this.commonService.ask({
      header: 'Are you sure want to delete ?',
      yes: 'Delete',
      danger: true,
    });
    if (!agreed || !(await this.commonService.attempt(this.vehicleService.delVehicle(vrn)))) return;
    await this.commonService.simpleAlert('Success', 'Successfully deleted');
    this.desk.startOver();
    await this.list.reload();
  }
}
