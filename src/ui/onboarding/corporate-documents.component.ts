import { Component, inject, input, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { addIcons } from 'ionicons';
import { addOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { OFFLINE } from '../../services/core/answer';
import { Guarded } from '../../services/core/faults';
import { pdfValidation1, shortFileName, type UploadRules } from '../../services/core/upload-rules';
import { onboardingService } from '../../services/onboarding.service';
import type { Id } from '../../services/records';
import { PickerFieldComponent } from '../forms/picker-field.component';
import { UploadSlotComponent } from '../documents/upload-slot.component';
import { type AskedDocument, isChosen, onSubDocChange } from './corporate-documents';

const RULES: Partial<UploadRules> = {
  fits: pdfValidation1,
  dotText: "File name should not contain '.'",
  typeText: 'Only jpg , jpeg, pdf and png are allowed',
  sizeText: 'File size should not be  more than 20MB',
};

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
          @if (isChosen(entry)) {
            @for (slot of entry.documents; track $index; let place = $index) {
              <app-upload-slot
                [label]="place ? 'Document ' + (place + 1) : 'Document'"
                [name]="fileNameSmall(slot.docOriginalName)"
                [rules]="rules"
                [send]="(file) => addCorpDocument(file, at, place)"
              >
                @if (place || slot.docId) {
                  <ion-button fill="clear" size="small" color="danger" (click)="deleteDocument(slot.docId, at, place)">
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
  `,
})
@Guarded('corporate-documents.component')
export class CorporateDocumentsComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  readonly customerId = input.required<Id>();
  readonly documentList = model.required<AskedDocument[]>();
  protected readonly rules = RULES;
  protected readonly isChosen = isChosen;
  protected readonly fileNameSmall = (name = ''): string => name.slice(0, 25);

  constructor() {
    addIcons({ addOutline });
  }

  protected kinds({ subDocumentDetails = [] }: AskedDocument): { value: string; text: string }[] {
    return subDocumentDetails.map(({ subDocName }) => ({ value: subDocName, text: subDocName }));
  }

  protected choose(at: number, kind: string): void {
    this.documentList.update((list) => onSubDocChange(list, at, kind));
  }

  protected change(at: number, part: Partial<AskedDocument>): void {
    this.documentList.update((list) => list.map((one, index) => (index === at ? { ...one, ...part } : one)));
  }

  protected addFileInput(at: number): void {
    this.change(at, { documents: [...this.documentList()[at].documents, {}] });
  }

  protected async addCorpDocument(file: File, at: number, place: number): Promise<string | undefined> {
    const asked = this.onboardingService.addDocumentSelfOnboarding(file, 'CO_CORPDOCS');
    const answer = await this.commonService.request(asked, { loader: true });
    if (!answer.ok) return answer.text || OFFLINE;
    const slot = { docId: answer.reply.data.docId, docOriginalName: shortFileName(file.name) };
    this.change(at, {
      documents: this.documentList()[at].documents.map((old, index) => (index === place ? slot : old)),
    });
    return undefined;
  }

  /** The place for the first file stays. */
  protected async deleteDocument(docId: Id | undefined, at: number, place: number): Promise<void> {
    if (docId !== undefined) {
      const asked = this.onboardingService.deleteDocument(docId, this.customerId());
      if (!(await this.commonService.attempt(asked))) return;
    }
    const rest = this.documentList()[at].documents.filter((_, other) => other !== place);
    this.change(at, { documents: rest.length ? rest : [{}] });
  }
}
