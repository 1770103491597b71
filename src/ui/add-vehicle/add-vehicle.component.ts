import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onHardwareBack } from '../../services/core/page-life';
import { sessionStore } from '../../services/core/session-store';
import { shortFileName } from '../../services/core/upload-rules';
import type { VehicleRegistryRecord } from '../../services/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../action.directive';
import { DocumentSlotComponent } from '../document-slot.component';
import { PageHeaderComponent } from '../page-header.component';
import { type Pair, PairsComponent } from '../pairs.component';
import { type Option, PickerFieldComponent } from '../picker-field.component';
import type { AddVehicleRules } from './add-vehicle.route';
import { registryCheck } from './registry-check';
import { VehicleNumbersComponent } from './vehicle-numbers.component';

const LIST = '/tabs/vehicle';

const REGISTRY: readonly [label: string, member: keyof VehicleRegistryRecord][] = [
  ['Vehicle Brand', 'vehicleBrand'],
  ['Vehicle Model', 'vehicleModel'],
  ['Vehicle Variant', 'vehicleVariant'],
  ['Vehicle Fuel Type', 'vehicleFuelType'],
  ['Vehicle Color', 'vehicleColor'],
  ['Gross Weight', 'grossWeight'],
  ['Cubic Capacity', 'cubicCapacity'],
  ['Wheel Base', 'wheelBase'],
  ['Manufacture Month Date', 'manufactureMonthAndDate'],
  ['Registration Date', 'registrationDate'],
  ['Registration Upto', 'registrationUpto'],
  ['Purchase Date', 'purchaseDate'],
  ['Financer', 'financer'],
  ['Insurance Company', 'insuranceCompany'],
  ['Policy Number', 'policyNumber'],
  ['Insurance Expiry', 'insuranceExpiry'],
];

const classOptions = (classes: Record<string, string> = {}): Option<string>[] =>
  Object.entries(classes).map(([value, name]) => ({ value, text: `${value} - ${name}` }));

/** Adds a vehicle: its number is looked up in the vehicle registry, its details are confirmed, one document goes with it. */
@Component({
  selector: 'app-add-vehicle',
  imports: [
    ActionDirective,
    DocumentSlotComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToggle,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    PickerFieldComponent,
    VehicleNumbersComponent,
  ],
  templateUrl: './add-vehicle.component.html',
  styles: `
    .fields {
      display: grid;
      gap: 12px;
    }
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
})
@Guarded('add-vehicle.component')
export class AddVehicleComponent {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  protected readonly rules = inject(ActivatedRoute).snapshot.data['rules'] as AddVehicleRules;
  protected readonly check = registryCheck(this.rules);

  protected readonly isCommercial = signal(true);
  protected readonly optionField = signal(classOptions(sessionStore.getJson('vehicleClass')));
  protected readonly vehicle_class = signal('');
  protected readonly documentType = signal('');
  protected readonly fileData = signal<File | undefined>(undefined);
  /** The details are being confirmed. */
  protected readonly modal = signal(false);
  /** A vehicle that is in the fleet already, though its document is not there yet. */
  private added?: { vrn: string; docKey: string };

  protected readonly complete = computed(
    () =>
      this.check.complete() &&
      !!this.vehicle_class() &&
      !!this.documentType() &&
      !!this.fileData() &&
      (this.isCommercial() || !this.rules.commercialOnly),
  );
  protected readonly details = computed((): Pair[] => {
    const { vehicle, engine, chassis } = this.check.numbers();
    const record = this.check.record();
    const registry = this.check.verification();
    const typed: Pair[] = [
      { label: 'Vehicle Number', value: vehicle },
      { label: 'Engine Number', value: engine },
      { label: 'Chassis Number', value: chassis },
      { label: 'Commercial Vehicle', value: this.isCommercial() ? 'Yes' : 'No' },
      registry
        ? { label: 'Vehicle Class', value: record?.vehicleClass || 'NA' }
        : { label: 'Vehicle class', value: this.vehicle_class() },
      { label: 'Document Type', value: this.documentType() },
      { label: 'File Name', value: shortFileName(this.fileData()?.name ?? '') },
    ];
    return registry ? [...typed, ...REGISTRY.map(([label, key]) => ({ label, value: record?.[key] || 'NA' }))] : typed;
  });

  constructor() {
    onHardwareBack(() => this.back());
    if (!this.optionField().length) void this.loadClasses();
  }

  protected readonly back = (): void => {
    if (this.modal()) this.modal.set(false);
    else void this.nav.navigateBack(LIST);
  };

  protected readonly next = async (): Promise<void> => {
    if (await this.check.verify()) this.modal.set(true);
  };

  protected readonly confirmAddVehicle = async (): Promise<void> => {
    const { vehicle = '', engine = '', chassis = '' } = this.check.numbers();
    const vrn = vehicle.toUpperCase();
    if (this.added?.vrn !== vrn) {
      const reply = await this.commonService.attempt(
        this.vehicleService.confirmAddVehicle({
          vehicleNumber: vehicle,
          engineNumber: engine,
          chassisNumber: chassis,
          vehicleClass: this.vehicle_class(),
          vehicleCommercial: this.isCommercial() ? 'T' : 'F',
          ulipVehicleVerificationResponse: this.check.record(),
        }),
      );
      if (!reply) return;
      this.added = { vrn, docKey: reply.data?.docKey ?? '' };
    }
    await this.uploadFile(vrn, this.rules.keyFromReply ? this.added.docKey : this.documentType());
  };

  private async uploadFile(vrn: string, docKey: string): Promise<void> {
    const asked = this.vehicleService.uploadVehicleDoc({ file: this.fileData()!, vrn, docKey });
    const answer = await this.commonService.request(asked, { loader: true });
    if (answer.ok) {
      void this.commonService.simpleToast(answer.reply.message ?? '');
      await this.nav.navigateBack(LIST);
    } else {
      this.modal.set(false);
      await this.commonService.errorToast(`The vehicle was added, but its document did not arrive. ${answer.text}`);
    }
  }

  /** The list of vehicles leaves them in the session, unless the user was faster. */
  private async loadClasses(): Promise<void> {
    const reply = await this.commonService.attempt(this.vehicleService.vehicleClass());
    if (!reply) return;
    sessionStore.setJson('vehicleClass', reply.data);
    this.optionField.set(classOptions(reply.data));
  }
}
