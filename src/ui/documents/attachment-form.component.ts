/*
 * Collects a document type and a file inside a modal and hands them to whoever opened it as the
 * result of the dismissal. The picker writes into the document signal, from which the state of the
 * Submit button is derived. Confirming and cancelling both end in the same closing method, so the
 * opener gets one of the two shapes of AttachmentChoice.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Guarded } from '../../services/core/faults';
import { DocumentPickerComponent, type PickedDocument } from './document-picker.component';
import type { SessionTable } from '../forms/session-table';
import { PageHeaderComponent } from '../page/page-header.component';

/** What a dialog with this form closes with. */
export type AttachmentChoice =
  { userOption: 'confirm'; file: File; docKey: string } | { userOption: 'cancel'; file: ''; docKey: '' };

/** Fills a dialog that takes one document. It sends nothing itself. */
@Component({
  selector: 'app-attachment-form',
  imports: [DocumentPickerComponent, IonButton, IonContent, IonFooter, IonToolbar, PageHeaderComponent],
  styles: `
    :host {
      display: contents;
    }
    section {
      border: 0;
    }
  `,
  template: `
    <app-page-header [heading]="heading()" [back]="cancel" />
    <ion-content>
      <section class="panel">
        <app-document-picker [placeholder]="placeholder()" [types]="types()" [(document)]="document" />
      </section>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!complete()" (click)="confirm()">Submit</ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
@Guarded('attachment-form.component')
export class AttachmentFormComponent {
  /**
   * Injected without a fallback, so creation fails where no modal provides it.
   */
  private readonly dialog = inject(IonModalToken);
  readonly heading = input.required<string>();
  readonly placeholder = input('Please select attachment');
  readonly types = input.required<SessionTable>();
  protected readonly document = signal<PickedDocument>({});
  /**
   * An empty docKey counts as missing. The problem needs no test here: a refused file leaves the
   * slot without a file, which already makes this false.
   */
  protected readonly complete = computed(() => !!this.document().docKey && !!this.document().file);

  protected confirm(): void {
    const { file, docKey } = this.document();
    // Repeats the test behind the disabled button, which also narrows both optional parts to the
    // types that the result demands.
    if (file && docKey) this.close({ userOption: 'confirm', file, docKey });
  }

  /**
   * An arrow function, because the template passes it to the header as a value; a plain method
   * would lose its this when called from there.
   */
  protected readonly cancel = (): void => this.close({ userOption: 'cancel', file: '', docKey: '' });

  private close(result: AttachmentChoice): void {
    void this.dialog.dismiss(result);
  }
}
