/*
 * Pairs a picker for the document type with a slot for the file and gathers both in one model
 * shared with the parent. Each event carries only the part that changed, which is merged over the
 * rest, so choosing another type keeps the file.
 */
import { Component, input, model } from '@angular/core';
import { DocumentSlotComponent } from './document-slot.component';
import { PickerFieldComponent } from '../forms/picker-field.component';
import type { SessionTable } from '../forms/session-table';

/** A document as it is being picked. */
export interface PickedDocument {
  docKey?: string;
  file?: File;
  /** What is wrong with the chosen file. */
  problem?: string;
}

/** What kind of document, and the document itself. */
@Component({
  selector: 'app-document-picker',
  host: { class: 'fields' },
  imports: [DocumentSlotComponent, PickerFieldComponent],
  styles: `
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    @let mark = required() ? ' *' : '';
    <app-picker-field
      clearable
      [searched]="false"
      [placeholder]="placeholder()"
      [label]="'Attachment' + mark"
      [options]="types().options()"
      [source]="types()"
      [value]="document().docKey ?? ''"
      (valueChange)="change({ docKey: $event })"
    />
    <app-document-slot
      [label]="'Selected File' + mark"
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
  /**
   * Only adds the star to both labels; whether a document may be left out is for the parent to
   * enforce.
   */
  readonly required = input(true);
  readonly placeholder = input('Please select attachment');
  /**
   * Serves the picker twice: its options() are the list to show, and the table itself is the
   * source.
   */
  readonly types = input.required<SessionTable>();
  readonly document = model.required<PickedDocument>();

  protected change(part: PickedDocument): void {
    // Makes a new object, since a signal would not notice a change inside the old one. An explicit
    // undefined replaces the former value, which is how a file or a problem is cleared.
    this.document.update((old) => ({ ...old, ...part }));
  }
}
