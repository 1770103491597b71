import { Component, computed, inject, input, type WritableSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { addIcons } from 'ionicons';
import { addOutline } from 'ionicons/icons';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { shortFileName, type UploadFileRules } from '../../services/core/files/upload-rules';
import type { UploadedDocument } from '../../services/records/onboarding.records';
import type { Id } from '../../services/records/records';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { PickerFieldComponent } from '../forms/picker-field.component';
import { UploadSlotComponent } from '../documents/upload-slot.component';
import { type AskedDocument, type DocumentSlot, inPlace, isChosen, slot, without } from './corporate-documents';

/** What differs between a company that registers itself and one that an agent takes on. */
export interface DocumentRoad {
  rules: Partial<UploadFileRules>;
  upload: (file: File, type: 'CO_CORPDOCS') => Observable<SuccessReply<UploadedDocument> | LocalReply>;
  /** Without it, files are only exchanged. */
  remove?: (docId: Id) => Observable<SuccessReply>;
  view?: (docId: Id) => unknown;
  shortName: (name: string) => string | undefined;
  /** What becomes of the others when a kind is chosen. */
  choose: (list: AskedDocument[], at: number, kind: string) => AskedDocument[];
  /** Answers who adds a file before its kind is chosen. Without it the place for the file appears only then. */
  kindFirst?: string;
  /** Stands below the documents. */
  hint?: string;
}

/** The second tap of two would hit what has just moved up beneath the finger. */
const SETTLES = 600;

/** The documents that the backend asks of a company. Each file goes up when it is chosen, and counts once it is submitted. */
@Component({
  selector: 'app-corporate-documents',
  imports: [IonButton, IonIcon, IonInput, PickerFieldComponent, UploadSlotComponent],
  styleUrl: './corporate-documents.component.scss',
  template: `
    @for (entry of documentList(); track entry.corpDocMpgId; let at = $index) {
      @if (!entry.hide) {
        <section>
          <h2>{{ entry.documentTypeName }} *</h2>
          @if (entry.subDocumentDetails?.length) {
            <app-picker-field
              label="Document type *"
              placeholder="Select document type"
              [searched]="false"
              [options]="kinds(entry)"
              [value]="entry.corpSubDocName ?? ''"
              (valueChange)="choose(at, $event)"
            />
          }
          @if (entry.docValueRequired) {
            <ion-input
              label="DocValue"
              labelPlacement="stacked"
              placeholder="Eg. abc"
              [value]="entry.docValue"
              (ionInput)="change(at, { docValue: $any($event.detail.value) })"
            />
          }
          @if (entry.documentNote) {
            <p>Note: {{ entry.documentNote }}</p>
          }
          @if (isChosen(entry) || road().kindFirst) {
            @for (slot of entry.documents; track slot.key; let place = $index) {
              <app-upload-slot
                [label]="place ? 'Document ' + (place + 1) : 'Document'"
                [blocked]="isChosen(entry) ? '' : (road().kindFirst ?? '')"
                [name]="road().shortName(slot.docOriginalName ?? '') ?? ''"
                [rules]="road().rules"
                [send]="(file) => addCorpDocument(file, slot)"
              >
                @if (slot.docId && road().view) {
                  <ion-button fill="clear" size="small" (click)="road().view?.(slot.docId)">View</ion-button>
                }
                @if (road().remove && (place || slot.docId)) {
                  <ion-button fill="clear" size="small" color="danger" (click)="deleteDocument(slot)">
                    Delete
                  </ion-button>
                }
              </app-upload-slot>
            }
            @if (entry.multipleDocumentAllowed) {
              <ion-button fill="outline" size="small" (click)="addFileInput(at)">
                <ion-icon slot="start" name="add-outline" aria-hidden="true" />
                Add document
              </ion-button>
            }
          }
        </section>
      }
    }
    @if (road().hint; as hint) {
      <p>{{ hint }}</p>
    }
  `,
})
@Guarded('corporate-documents.component')
export class CorporateDocumentsComponent {
  private readonly commonService = inject(CommonService);
  readonly road = input.required<DocumentRoad>();
  /** The page's own: what the backend answers late still counts when the user has gone to another step. */
  readonly documents = input.required<WritableSignal<AskedDocument[]>>();
  protected readonly documentList = computed(() => this.documents()());
  /** When a place was last taken away. */
  private moved = 0;
  protected readonly isChosen = isChosen;

  constructor() {
    addIcons({ addOutline });
  }

  protected kinds({ subDocumentDetails = [] }: AskedDocument): { value: string; text: string }[] {
    return subDocumentDetails.map(({ subDocName }) => ({ value: subDocName, text: subDocName }));
  }

  protected choose(at: number, kind: string): void {
    this.documents().update((list) => this.road().choose(list, at, kind));
  }

  protected change(at: number, part: Partial<AskedDocument>): void {
    this.documents().update((list) => list.map((one, index) => (index === at ? { ...one, ...part } : one)));
  }

  protected addFileInput(at: number): void {
    this.change(at, { documents: [...this.documentList()[at].documents, slot()] });
  }

  protected async addCorpDocument(file: File, { key, added }: DocumentSlot): Promise<string | undefined> {
    const put = (part: DocumentSlot): void => this.documents().update((list) => inPlace(list, key, part));
    put({ added: true });
    const asked = this.road().upload(file, 'CO_CORPDOCS');
    const kept = await this.commonService.upload(asked);
    const failed = typeof kept === 'string';
    put(failed ? { added } : { docId: kept.docId, docOriginalName: shortFileName(file.name) });
    return failed ? kept : undefined;
  }

  /** The place for the first file stays. */
  protected async deleteDocument({ docId, key }: DocumentSlot): Promise<void> {
    if (Date.now() < this.moved + SETTLES) return;
    if (docId !== undefined) {
      const outcome = await this.commonService.change(this.road().remove?.(docId));
      if (outcome.state === 'refused') return;
      // Without an answer the file may be gone: left in its place, it would be missing from what is submitted.
    }
    this.moved = Date.now();
    // The list may have been read anew meanwhile: its places have other keys then.
    const isIt = (other: DocumentSlot): boolean => (docId === undefined ? other.key === key : other.docId === docId);
    this.documents().update((list) => without(list, isIt));
  }
}
