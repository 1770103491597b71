/*
 * Offers a select for the document type and a slot for the file, and merges what both report into
 * a single two-way bound object that the parent owns. Type, file and problem arrive as separate
 * events, in whatever order the user acts, so each one changes just its own part.
 */
import { Component, computed, input, model } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { DocumentSlotComponent } from './document-slot.component';

/** A document as it is being picked. */
export interface PickedDocument {
  /**
   * Missing before a choice and "" after picking the first option; both mean no type. The template
   * turns "" into undefined, so the select shows its placeholder.
   */
  docKey?: string;
  file?: File;
  /** What is wrong with the chosen file. */
  problem?: string;
}

/** What kind of document, and the document itself. */
@Component({
  selector: 'app-document-picker',
  imports: [DocumentSlotComponent, IonSelect, IonSelectOption],
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    <ion-select
      labelPlacement="stacked"
      toggleIcon="chevron-down"
      placeholder="Please select attachment"
      [label]="label()"
      [value]="document().docKey || undefined"
      (ionChange)="change({ docKey: $event.detail.value })"
    >
      <ion-select-option value="">Please select attachment</ion-select-option>
      @for (type of shownTypes(); track type.docKey) {
        <ion-select-option [value]="type.docKey">{{ type.label }}</ion-select-option>
      }
    </ion-select>
    <app-document-slot
      label="Selected File *"
      [rules]="{ typeFirst: true }"
      [file]="document().file"
      [problem]="document().problem ?? ''"
      (fileChange)="change({ file: $event })"
      (problemChange)="change({ problem: $event })"
    />
    <p>Please ensure file size is not more than 5MB.</p>
  `,
})
export class DocumentPickerComponent {
  readonly label = input('Attachment *');
  /** The catalogue: document keys with their labels. */
  readonly types = input.required<Readonly<Record<string, string>>>();
  readonly document = model.required<PickedDocument>();
  /**
   * Turns { a: 'Invoice' } into [{ docKey: 'a', label: 'Invoice' }]. Rows follow the object's own
   * order, in which keys that look like whole numbers come first, ascending.
   */
  protected readonly shownTypes = computed(() =>
    Object.entries(this.types()).map(([docKey, label]) => ({ docKey, label })),
  );

  constructor() {
    // Registers the icon under the name "chevron-down", which the select's toggleIcon refers to.
    addIcons({ chevronDown });
  }

  /**
   * A part that is present but undefined still overwrites: { file: undefined } drops the old file
   * and keeps docKey.
   */
  protected change(part: PickedDocument): void {
    this.document.update((old) => ({ ...old, ...part }));
  }
}
