/*
 * Shows one document of a vehicle with preview and download, and uploads a replacement as soon as
 * a file is chosen. The chosen file goes to the service, and the document that comes back is
 * written to the document model, through which the parent learns of it. file and pictured hang on
 * that document and reset themselves when it changes, which is why the order of the writes in
 * uploadPreviewDocs matters. Attaching the document to the vehicle is left to the parent.
 */
import { Component, computed, inject, input, linkedSignal, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { documentTextOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import type { FastagDocument } from '../../services/records/fastag.records';
import { DocumentSlotComponent } from '../../ui/documents/document-slot.component';
import { Modals } from '../../ui/page/modals';

const RULES = { dots: true, sizeText: 'Please ensure file size is not more than 5MB.' };

/** One of a vehicle's documents: shown, and replaced by what the user chooses. That goes up at once. */
@Component({
  selector: 'app-vehicle-document',
  imports: [DocumentSlotComponent, IonButton, IonIcon],
  styles: `
    p {
      margin: 6px 2px 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
    div {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 8px;
      margin-top: 8px;
    }
    img,
    span {
      flex: none;
      display: grid;
      place-items: center;
      width: 72px;
      height: 48px;
      border-radius: 6px;
      background: var(--wash);
      object-fit: cover;
      font-size: 24px;
    }
    ion-button {
      flex: 1;
    }
  `,
  template: `
    <app-document-slot
      [label]="label()"
      [rules]="rules"
      [alerts]="false"
      [shortName]="nameTrim"
      [kept]="document() ? 'Document uploaded' : ''"
      [file]="file()"
      (fileChange)="uploadPreviewDocs($event)"
      [(problem)]="problem"
    />
    @if (document(); as shown) {
      <div>
        @if (pictured()) {
          <img alt="" [src]="shown.docUrl" (error)="pictured.set(false)" />
        } @else {
          <span><ion-icon name="document-text-outline" aria-hidden="true" /></span>
        }
        <ion-button fill="outline" size="small" [attr.aria-label]="'Preview ' + label()" (click)="previewImg(shown)">
          Preview
        </ion-button>
        <ion-button fill="outline" size="small" [attr.aria-label]="'Download ' + label()" (click)="downloadImg(shown)">
          Download
        </ion-button>
      </div>
    } @else {
      <p>{{ hint() }}</p>
    }
  `,
})
@Guarded('vehicle-document.component')
export class VehicleDocumentComponent {
  private readonly commonService = inject(CommonService);
  private readonly fastagService = inject(FastagVehicleServiceService);
  private readonly modals = inject(Modals);
  readonly label = input.required<string>();
  readonly hint = input.required<string>();
  readonly type = input.required<'RCBOOK' | 'VEHICLEIMAGE'>();
  /**
   * Undefined until there is a document. The parent may replace it at any time, and file and
   * pictured then start afresh.
   */
  readonly document = model<FastagDocument>();
  readonly problem = model('');

  protected readonly rules = RULES;
  private readonly docId = computed(() => this.document()?.docId);
  /** What this very document was made of; nothing where it was there before. */
  protected readonly file = linkedSignal<unknown, File | undefined>({
    source: this.docId,
    // A new document id forgets the file, so a document that came from elsewhere is not downloaded
    // under the name of an earlier choice.
    computation: () => undefined,
  });
  private readonly address = computed(() => this.document()?.docUrl);
  /** Documents may be PDFs, which no picture shows. */
  protected readonly pictured = linkedSignal({ source: this.address, computation: () => true });

  constructor() {
    addIcons({ documentTextOutline });
  }

  /**
   * Up to 21 characters stay whole. A name of 25 is cut to its first 19 plus three dots, 22 in
   * all.
   */
  protected readonly nameTrim = (name: string): string => (name.length > 21 ? `${name.slice(0, 19)}...` : name);

  protected async uploadPreviewDocs(file?: File): Promise<void> {
    // Kept for the case that the upload fails, when the old document stays and needs its own file
    // back.
    const before = this.file();
    this.file.set(file);
    // Taking the file away clears the slot's file but leaves the document as it is.
    if (!file) return;
    const asked = this.fastagService.uploadPreviewDocsService({ type: this.type(), file });
    const kept = await this.commonService.upload(asked);
    // A string is the message of a failed upload; otherwise the result is the new document.
    if (typeof kept === 'string') {
      this.file.set(before);
      return this.commonService.errorToast(kept);
    }
    this.document.set(kept);
    // Has to follow the line above: the new document id resets file to undefined, and this puts
    // back the file that the document was made of.
    this.file.set(file);
  }

  protected async previewImg({ docUrl }: FastagDocument): Promise<void> {
    // The picture could not be loaded, as with a PDF, so the address is opened instead of the
    // picture modal.
    if (!this.pictured()) return void (await this.commonService.openAddress(docUrl));
    await this.modals.open(
      () => import('./document-preview.component').then((file) => file.DocumentPreviewComponent),
      'Preview',
      { label: this.label(), address: docUrl },
    );
  }

  protected async downloadImg({ docUrl }: FastagDocument): Promise<void> {
    if (!docUrl) return void (await this.commonService.openAddress(docUrl)); // tells that there is none
    // The user's own file name comes first. For a document that was there before, the last part of
    // the address path is decoded: /docs/my%20rc.pdf gives 'my rc.pdf', and a query is not part of
    // the path.
    const name = this.file()?.name ?? decodeURIComponent(new URL(docUrl).pathname.replace(/^.*\//, ''));
    await this.fastagService.downloadFileAndStore(docUrl, name);
  }
}
