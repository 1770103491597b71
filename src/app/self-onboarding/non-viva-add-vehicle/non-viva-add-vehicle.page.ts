/*
 * Collects a vehicle's details and its optional documents, and saves them together. Each file is
 * uploaded as soon as it is chosen, and the page keeps the id and short name that belong to its
 * slot. On confirming, these ids join the form's values in one request. Unless that is refused,
 * the frame gets a function that leads back to the list and tells it that a vehicle was added.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { shortFileName } from '../../../services/core/files/upload-rules';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records/records';
import { VehicleService } from '../../../services/vehicle.service';
import { VehicleFieldsComponent } from '../../../ui/add-vehicle/vehicle-fields.component';
import { VehicleFrameComponent, type WayOn } from '../../../ui/add-vehicle/vehicle-frame.component';
import { vehicleForm } from '../../../ui/add-vehicle/vehicle-form';
import { UploadSlotComponent } from '../../../ui/documents/upload-slot.component';
import { VEHICLE_SLOTS, type VehicleSlot } from '../vehicle-slots';

/**
 * Used by the frame and after saving, so both ways out lead to the same list.
 */
const LIST = '/fastag-vehicle-list';

/** Adds a vehicle whose tag another bank issued, with the documents that the customer likes to add. */
@Component({
  selector: 'app-non-viva-add-vehicle',
  imports: [IonButton, UploadSlotComponent, VehicleFieldsComponent, VehicleFrameComponent],
  template: `
    <app-vehicle-frame
      [form]="form"
      [list]="list"
      [complete]="form.complete()"
      [unsaved]="unsaved()"
      [details]="details()"
      [confirm]="confirmAddVehicle"
    >
      <app-vehicle-fields [form]="form" />
      @for (slot of slots; track slot.id) {
        <app-upload-slot
          [label]="slot.label"
          [name]="uploadedDocuments()[slot.id]?.name ?? ''"
          [send]="(file) => addDocument(file, slot)"
        >
          @if (uploadedDocuments()[slot.id]) {
            <ion-button fill="clear" size="small" color="danger" (click)="deleteDocument(slot)">Delete</ion-button>
          }
        </app-upload-slot>
      }
    </app-vehicle-frame>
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
    problems: { vehicle: 'Enter valid vehicle number (eg.- XY02CD5678)' },
  });
  protected readonly list = LIST;
  protected readonly slots = VEHICLE_SLOTS;
  /** What has gone up so far. */
  protected readonly uploadedDocuments = signal<Partial<Record<VehicleSlot['id'], { docId: Id; name: string }>>>({});
  /**
   * Every slot has a line among the details, with no value where nothing was uploaded.
   */
  protected readonly details = computed(() =>
    this.form.details(VEHICLE_SLOTS.map(({ label, id }) => ({ label, value: this.uploadedDocuments()[id]?.name }))),
  );

  /**
   * A deleted document leaves its key behind with undefined, so the values are looked at rather
   * than the keys counted.
   */
  protected readonly unsaved = computed(
    () => this.form.begun() || Object.values(this.uploadedDocuments()).some((document) => document),
  );

  protected async addDocument(file: File, { id, type }: VehicleSlot): Promise<string | undefined> {
    const asked = this.onboardingService.addDocumentforNonViva(file, type);
    const kept = await this.commonService.upload(asked);
    // A text is the problem to show at the slot; anything else carries the new document's id.
    if (typeof kept === 'string') return kept;
    const document = { docId: kept.docId, name: shortFileName(file.name) };
    // Copies the map as it is now, so uploads that ended in other slots meanwhile stay, and the
    // new object makes the signal notify.
    this.uploadedDocuments.update((all) => ({ ...all, [id]: document }));
    void this.commonService.simpleToast('Document uploaded successfully');
    return undefined;
  }

  protected deleteDocument({ id }: VehicleSlot): void {
    // Only the page forgets the document; no request is sent. The empty slot then goes into the
    // request as null.
    this.uploadedDocuments.update((all) => ({ ...all, [id]: undefined }));
    void this.commonService.simpleToast('Document deleted successfully');
  }

  protected readonly confirmAddVehicle = async (): Promise<WayOn> => {
    // Gives a pair for each slot. With one upload of id 7, that slot's field is 7 and every other
    // one null.
    const ids = VEHICLE_SLOTS.map(({ id }) => [id, this.uploadedDocuments()[id]?.docId ?? null]);
    const request = { ...this.form.request(), ...Object.fromEntries(ids) };
    const change = await this.commonService.change(this.vehicleService.confirmAddVehicle(request), {
      toast: true,
      about: request.vehicleNumber,
    });
    // Only a refusal keeps the user on the form. An unanswered request goes on to the list as
    // well.
    if (change.state === 'refused') return undefined;
    return () => {
      // Set before the navigation, so that the list comes in as a step back rather than a new
      // page.
      this.nav.setDirection('back');
      return this.commonService.openWith(LIST, 'added'); // without an answer, it tells whether the vehicle is there
    };
  };
}
