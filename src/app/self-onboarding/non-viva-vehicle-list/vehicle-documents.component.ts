/*
 * Shows the documents of one vehicle in a tray and lets the user add, view, download and delete
 * them. Opening sets the vehicle and reads its record, from which the slots are drawn. An upload
 * takes two steps: the file goes up first, then the ids of all the vehicle's documents are saved
 * together. Because each save carries the whole set, additions and deletions still under way are
 * kept in sent and laid over what was last read.
 */
import { Component, computed, inject, model, type Signal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records/records';
import type { VehicleDocumentIds, VehicleDocumentSet } from '../../../services/records/vehicle.records';
import { VehicleService } from '../../../services/vehicle.service';
import { DocumentTrayComponent } from '../../../ui/documents/document-tray.component';
import { SkeletonFieldsComponent } from '../../../ui/forms/skeleton-fields.component';
import { FailedComponent } from '../../../ui/page/failed.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { UploadSlotComponent } from '../../../ui/documents/upload-slot.component';
import { vehicleRecord } from '../../../ui/documents/vehicle-record';
import type { TaggedVehicle } from '../../../ui/vehicles/tagged-vehicle';
import { VEHICLE_SLOTS, type VehicleSlot } from '../vehicle-slots';

/**
 * One value for both trays, so at most one is open; the empty text means none.
 */
export type DocumentTray = '' | 'documents' | 'document';

/** A vehicle's documents. What is chosen is kept at once, and every change is followed by a new look at the backend. */
@Component({
  selector: 'app-vehicle-documents',
  imports: [
    DocumentTrayComponent,
    FailedComponent,
    IonButton,
    SkeletonFieldsComponent,
    TrayComponent,
    UploadSlotComponent,
  ],
  styles: `
    app-upload-slot + app-upload-slot {
      margin-top: 12px;
    }
  `,
  template: `
    <app-tray name="documents" heading="Documents" [(open)]="tray">
      @if (vehicle(); as shown) {
        <strong class="plate" [class.commercial]="shown.commercial">{{ shown.plate }}</strong>
      }
      @if (documents(); as documents) {
        @for (slot of slots; track slot.id) {
          @let document = documents[slot.entry];
          <app-upload-slot
            [label]="slot.label"
            [name]="document?.orginalName ?? ''"
            [send]="(file) => addDocument(file, slot)"
          >
            @if (document?.orginalName) {
              <ion-button fill="clear" size="small" (click)="view.show(document)">View</ion-button>
              <ion-button fill="clear" size="small" (click)="downloadDocument(document.docId)">Download</ion-button>
              <ion-button fill="clear" size="small" color="danger" (click)="deleteDocument(document.docId, slot)">
                Delete
              </ion-button>
            }
          </app-upload-slot>
        }
      } @else if (saved.failed()) {
        <app-failed what="The documents could not be loaded" [text]="saved.failure()" (retry)="saved.load()" />
      } @else {
        <app-skeleton-fields [count]="4" />
      }
    </app-tray>
    <app-document-tray #view [(open)]="tray" />
  `,
})
@Guarded('vehicle-documents.component')
export class VehicleDocumentsComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly vehicleService = inject(VehicleService);
  /** The tray that is open on the page. */
  readonly tray = model.required<DocumentTray>();
  protected readonly slots = VEHICLE_SLOTS;
  protected readonly vehicle = signal<TaggedVehicle | undefined>(undefined);
  /**
   * Throws as long as no vehicle is set, so it may be read only after open.
   */
  private readonly specificVehicleId = computed((): Id => this.vehicle()!.row.vehicleId);
  protected readonly saved = vehicleRecord((id) => this.vehicleService.getSpecificDataOfNonViva(id));
  /** What the backend holds; nothing until it has said so, also after a change. */
  protected readonly documents: Signal<VehicleDocumentSet | undefined> = computed(() => {
    // A failure gives undefined, which the template needs: it asks for documents first and comes
    // to the failure message only without them.
    const reply = this.saved.failed() ? undefined : this.saved.value();
    return reply && (reply.data ?? { vehicleId: this.specificVehicleId() }); // without data there are none yet
  });

  /** Changes without an answer so far: the next save must not bring back what was there before them. */
  private readonly sent = new Set<VehicleDocumentIds>();

  async open(vehicle: TaggedVehicle): Promise<void> {
    // Set before the record is read, since documents and the changes take the vehicle's id from
    // here.
    this.vehicle.set(vehicle);
    this.tray.set('documents');
    void this.saved.open(vehicle.row.vehicleId, vehicle.plate);
  }

  protected async addDocument(file: File, { id, type, entry }: VehicleSlot): Promise<string | undefined> {
    const kept = await this.commonService.upload(this.onboardingService.addDocument(file, type));
    if (typeof kept === 'string') return kept;
    const { docId } = kept;
    const vehicleId = this.specificVehicleId();
    // A slot has two names: id is its field in the request, entry its place in the reply.
    const change: VehicleDocumentIds = { vehicleId, [id]: docId };
    // Builds the set when the save asks for it, not before, so it starts from the latest
    // documents. If 1 is held in one slot and 7 was just uploaded for another, both are sent. A
    // deletion under way has an explicit undefined, which Object.assign copies over the held id.
    const withIt = (): VehicleDocumentIds => {
      const ids: VehicleDocumentIds = { vehicleId };
      for (const slot of VEHICLE_SLOTS) ids[slot.id] = this.documents()?.[slot.entry]?.docId;
      this.sent.add(change);
      // Later changes win, as a set keeps the order of adding. Those of other vehicles stay out.
      return Object.assign(ids, ...[...this.sent].filter((one) => one.vehicleId === vehicleId));
    };
    const problem = await this.saved.save(() => this.vehicleService.addVehicleForNonVIVA(withIt()), {
      // The save is seen to have worked when the slot holds the very id just uploaded, not just
      // any document.
      isThere: (documents) => documents?.[entry]?.docId === docId,
      again: true,
    });
    // Settled either way, so it must not be laid over later saves.
    this.sent.delete(change);
    return problem;
  }

  protected async downloadDocument(docId: Id): Promise<void> {
    const reply = await this.commonService.attempt(this.onboardingService.downloadNonVivaDocument(docId));
    // Without a reply there is nothing to open.
    if (reply) await this.commonService.openAddress(reply.data?.docUrl);
  }

  protected async deleteDocument(docId: Id, { id }: VehicleSlot): Promise<void> {
    const vehicleId = this.specificVehicleId();
    // The key has to be present with undefined; left out, it would not remove the old id from a
    // save running alongside.
    const change: VehicleDocumentIds = { vehicleId, [id]: undefined };
    // Noted before the request starts, so an upload saved meanwhile does not send the deleted id
    // again.
    this.sent.add(change);
    const outcome = await this.commonService.change(this.vehicleService.deleteNonVivaDoc(vehicleId, docId), {
      toast: true,
      about: this.vehicle()!.plate,
    });
    this.sent.delete(change);
    // A refused deletion changed nothing, so the documents shown still hold and are not read
    // again.
    if (outcome.state !== 'refused' && outcome.awaited) await this.saved.readAgain();
  }
}
