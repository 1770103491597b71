/*
 * Shows which documents a vehicle has and takes in new ones, in two trays that share one signal
 * for which is open. openTray() notes the tapped row and starts reading the full record; the row
 * gives the heading at once, while names and uploading wait for the record. An upload runs in two
 * steps: the file is sent first, then the vehicle is saved with the id the file was given. If the
 * record does not come, both trays offer to load it again.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, linkedSignal, model, type Signal, signal } from '@angular/core';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { fileNameSmall, shortFileName } from '../../../services/core/files/upload-rules';
import { customerVehicleRequest, VEHICLE_DOCUMENTS } from '../../../services/customer-vehicle';
import type { CustomerVehicleRecord, ViewedDocument } from '../../../services/records/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { DocumentViewComponent } from '../../../ui/documents/document-view.component';
import { UploadSlotComponent } from '../../../ui/documents/upload-slot.component';
import { vehicleRecord } from '../../../ui/documents/vehicle-record';
import { PickerFieldComponent } from '../../../ui/forms/picker-field.component';
import { FailedComponent } from '../../../ui/page/failed.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import type { OnboardingVehicle, VehicleTray } from './customer-vehicles';
import { DocumentNamesComponent } from './document-names.component';
import { documentSender } from './document-sender';

/** The documents of a vehicle that the issuing bank does not have yet: their names, and a way to add one. */
@Component({
  selector: 'app-vehicle-papers',
  imports: [
    DocumentNamesComponent,
    DocumentViewComponent,
    FailedComponent,
    NgTemplateOutlet,
    PickerFieldComponent,
    TrayComponent,
    UploadSlotComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    <app-tray name="documents" heading="Document List" [(open)]="tray">
      <ng-container [ngTemplateOutlet]="whose" />
      @if (vehicle() || !missing()) {
        <app-document-names [none]="vehicle() ? 'Not Available' : '…'" [names]="names()" />
      } @else {
        <app-failed
          what="The documents could not be loaded"
          [text]="vehicleDetails.failure()"
          (retry)="vehicleDetails.load()"
        />
      }
    </app-tray>
    <app-tray name="upload" heading="Upload Document" [(open)]="tray">
      <ng-container [ngTemplateOutlet]="whose" />
      @if (vehicle() || !missing()) {
        <div class="fields">
          <app-picker-field
            label="Vehicle Document Type *"
            placeholder="Select document"
            [searched]="false"
            [disabled]="!vehicle()"
            [options]="kinds"
            [(value)]="documentType"
          />
          <app-upload-slot
            label="Upload File"
            [blocked]="vehicle() && documentType() ? '' : 'Please select document type'"
            [kind]="documentType() && opened()?.vehicleId + documentType()"
            [name]="shortFileName(uploaded()?.orginalName ?? '')"
            [send]="addDocument"
          />
          <p>Please ensure file size is not more than 5MB.</p>
          @let document = uploaded();
          @if (document?.docUrl) {
            <app-document-view [document]="document" />
          }
        </div>
      } @else {
        <app-failed
          what="The vehicle could not be loaded"
          [text]="vehicleDetails.failure()"
          (retry)="vehicleDetails.load()"
        />
      }
    </app-tray>
    <!-- Several cards may be open, and on a phone the tray hides their heads. -->
    <ng-template #whose>
      <strong class="plate" [class.commercial]="opened()?.commercial">{{ opened()?.plate }}</strong>
    </ng-template>
  `,
})
@Guarded('vehicle-papers.component')
export class VehiclePapersComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  /**
   * Made in a field initializer because documentSender() calls inject(), which works only in an
   * injection context. The function it gives can then be used at any time.
   */
  private readonly send = documentSender();
  /**
   * Bound to both trays, and to the parent's signal as well, so opening or closing here is seen by
   * the page around it.
   */
  readonly tray = model.required<VehicleTray>();

  /**
   * The row from the list, not the full record: its plate can be shown before anything is loaded.
   * Its vehicleId, joined with the document type, also tells the upload slot what it is for.
   */
  protected readonly opened = signal<OnboardingVehicle | undefined>(undefined);
  protected readonly vehicleDetails = vehicleRecord((id) => this.onboardingService.getVehicleDetails(id));
  /**
   * Undefined until an answer is there. The trays tell waiting from failure by reading this
   * together with missing().
   */
  protected readonly vehicle: Signal<CustomerVehicleRecord | null | undefined> = computed(
    () => this.vehicleDetails.value()?.data,
  );
  /** The answer did not come, or without the vehicle. */
  protected readonly missing = computed(() => this.vehicleDetails.failed() || !!this.vehicleDetails.value());
  /**
   * Follows the order of VEHICLE_DOCUMENTS, while the labels beside the names come from
   * DocumentNamesComponent by position. Changing one order without the other would put names under
   * the wrong labels.
   */
  protected readonly names = computed(() => VEHICLE_DOCUMENTS.map(({ name }) => fileNameSmall(this.vehicle()?.[name])));

  protected readonly kinds = VEHICLE_DOCUMENTS;
  /**
   * Empty means that nothing is chosen, and the upload slot stays blocked until that changes.
   */
  protected readonly documentType = signal('');
  /** The document that has just been added; another kind begins anew. */
  protected readonly uploaded = linkedSignal<string, ViewedDocument | undefined>({
    source: this.documentType,
    // Runs again when the type changes, which drops the last upload from view; between changes
    // addDocument() can still set it by hand.
    computation: () => undefined,
  });
  protected readonly shortFileName = shortFileName;

  /**
   * Clears the former choice of type before showing the tray, so that one vehicle's upload does
   * not start with the type picked for another. The record is not awaited: the tray opens at once
   * and shows an ellipsis for each name until the record arrives.
   */
  async openTray(vehicle: OnboardingVehicle, tray: 'documents' | 'upload'): Promise<void> {
    this.documentType.set('');
    this.opened.set(vehicle);
    this.tray.set(tray);
    void this.vehicleDetails.open(vehicle.vehicleId, vehicle.plate);
  }

  /** The vehicle is saved again, with its new document. */
  protected readonly addDocument = async (file: File): Promise<string | undefined> => {
    // The slot is blocked without a type, which is what the `!` relies on. Held from here on, so
    // choosing another type during the upload does not change what this file is saved as.
    const kind = VEHICLE_DOCUMENTS.find(({ value }) => value === this.documentType())!;
    // Copied before the first await, so the request is built from the record as it was when the
    // upload began. The two fields come after the spread to override the record's own values.
    const vehicle = { ...this.vehicle(), tagSequenceNumber: undefined, ulipVehicleVerificationResponse: undefined };
    const kept = await this.send(file, kind);
    // Text means failure, here and in what this function returns. Stopping now leaves the vehicle
    // unsaved, as there is no docId to save.
    if (typeof kept === 'string') return kept;
    const { docId, docUrl } = kept;
    const same = this.vehicleDetails.same();
    // isThere compares as text, so a docId of 42 matches a stored '42', while a record without the
    // document does not match.
    const problem = await this.vehicleDetails.save(
      () => this.onboardingService.addVehicle(customerVehicleRequest(vehicle, kind, docId)),
      { isThere: (record) => String(record?.[kind.id]) === String(docId) },
    );
    if (problem) return problem;
    // The preview appears only if its type is still the chosen one; otherwise it would stand under
    // another. The toast below comes in either case, since the save has succeeded.
    if (same() && this.documentType() === kind.value) this.uploaded.set({ docUrl, orginalName: file.name });
    void this.commonService.simpleToast('Document uploaded successfully');
    return undefined;
  };
}
