import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { OFFLINE } from '../../../services/core/answer';
import { Guarded } from '../../../services/core/faults';
import { onHardwareBack } from '../../../services/core/page-life';
import { shortFileName } from '../../../services/core/upload-rules';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records';
import { VehicleService } from '../../../services/vehicle.service';
import { ActionDirective } from '../../../ui/action.directive';
import { VehicleFieldsComponent } from '../../../ui/add-vehicle/vehicle-fields.component';
import { vehicleForm } from '../../../ui/add-vehicle/vehicle-form';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { PairsComponent } from '../../../ui/pairs.component';
import { UploadSlotComponent } from '../../../ui/upload-slot.component';
import { VEHICLE_SLOTS, type VehicleSlot } from '../vehicle-slots';

/** Adds a vehicle whose tag another bank issued, with the documents that the customer likes to add. */
@Component({
  selector: 'app-non-viva-add-vehicle',
  imports: [
    ActionDirective,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    UploadSlotComponent,
    VehicleFieldsComponent,
  ],
  styles: `
    .fields {
      display: grid;
      gap: 12px;
    }
  `,
  template: `
    <app-page-header [heading]="modal() ? 'Vehicle Details' : 'Add Vehicle'" [back]="back" />
    <ion-content>
      <div class="page">
        @if (modal()) {
          <section class="panel"><app-pairs none="--" [pairs]="details()" /></section>
        } @else {
          <section class="panel fields">
            <app-vehicle-fields [form]="form" />
            @for (slot of slots; track slot.id) {
              <app-upload-slot
                [label]="slot.label"
                [name]="documents()[slot.id]?.name ?? ''"
                [send]="(file) => addDocument(file, slot)"
              >
                @if (documents()[slot.id]) {
                  <ion-button fill="clear" size="small" color="danger" (click)="deleteDocument(slot)"
                    >Delete</ion-button
                  >
                }
              </app-upload-slot>
            }
          </section>
        }
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        @if (modal()) {
          <ion-button expand="block" [appAction]="confirmAddVehicle">Confirm Details</ion-button>
        } @else {
          <ion-button expand="block" [disabled]="!form.complete()" [appAction]="openModal">Next</ion-button>
        }
      </ion-toolbar>
    </ion-footer>
  `,
})
@Guarded('non-viva-add-vehicle.page')
export class NonVivaAddVehiclePage {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly onboardingService = inject(onboardingService);
  private readonly vehicleService = inject(VehicleService);

  protected readonly form = vehicleForm({
    examples: { vehicle: 'XY01AB1234', engine: '9Z8YXWV76U5432100', chassis: '0ABCD12EFGH34567' },
    vrnProblem: 'Enter valid vehicle number (eg.- XY02CD5678)',
  });
  protected readonly slots = VEHICLE_SLOTS;
  /** What has gone up so far. */
  protected readonly documents = signal<Partial<Record<VehicleSlot['id'], { docId: Id; name: string }>>>({});
  /** The details are being confirmed. */
  protected readonly modal = signal(false);
  protected readonly details = computed(() =>
    this.form.details(VEHICLE_SLOTS.map(({ label, id }) => ({ label, value: this.documents()[id]?.name }))),
  );

  constructor() {
    onHardwareBack(() => this.back());
  }

  protected readonly back = (): void => {
    if (this.modal()) this.modal.set(false);
    else void this.nav.navigateBack('/fastag-vehicle-list');
  };

  protected async addDocument(file: File, { id, type }: VehicleSlot): Promise<string | undefined> {
    const asked = this.onboardingService.addDocumentforNonViva(file, type);
    const answer = await this.commonService.request(asked, { loader: true });
    if (!answer.ok) return answer.text || OFFLINE;
    const document = { docId: answer.reply.data.docId, name: shortFileName(file.name) };
    this.documents.update((all) => ({ ...all, [id]: document }));
    void this.commonService.simpleToast('Document uploaded successfully');
    return undefined;
  }

  protected deleteDocument({ id }: VehicleSlot): void {
    this.documents.update((all) => ({ ...all, [id]: undefined }));
    void this.commonService.simpleToast('Document deleted successfully');
  }

  protected readonly openModal = async (): Promise<void> => {
    if (await this.form.check.verify()) this.modal.set(true);
  };

  protected readonly confirmAddVehicle = async (): Promise<void> => {
    const ids = VEHICLE_SLOTS.map(({ id }) => [id, this.documents()[id]?.docId ?? null]);
    const request = { ...this.form.request(), ...Object.fromEntries(ids) };
    const reply = await this.commonService.attempt(this.vehicleService.confirmAddVehicle(request));
    if (!reply) return;
    void this.commonService.simpleToast(reply.message ?? '');
    this.modal.set(false);
    await this.nav.navigateBack('/fastag-vehicle-list');
  };
}
