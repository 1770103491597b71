import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Guarded } from '../services/core/faults';
import { sessionStore } from '../services/core/session-store';
import { DocumentPickerComponent, type PickedDocument } from '../ui/document-picker.component';
import { PageHeaderComponent } from '../ui/page-header.component';

/** What the dialog closes with. */
export type AttachmentChoice =
  { userOption: 'confirm'; file: File; docKey: string } | { userOption: 'cancel'; file: ''; docKey: '' };

/** A dialog that takes one document for a ticket or a dispute. It sends nothing itself. */
@Component({
  selector: 'app-helpdesk-attachment',
  imports: [DocumentPickerComponent, IonButton, IonContent, IonFooter, IonToolbar, PageHeaderComponent],
  template: `
    <app-page-header heading="Helpdesk Attachment" [back]="cancel" />
    <ion-content>
      <section class="panel">
        <app-document-picker [types]="types()" [(document)]="document" />
      </section>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!complete()" (click)="confirm()">Submit</ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
@Guarded('helpdesk-attachment.component')
export class HelpdeskAttachmentComponent {
  private readonly dialog = inject(IonModalToken);
  /** Disputes take other kinds of documents than tickets. */
  readonly _isDisputeForm = input(false);
  protected readonly types = computed(
    () => sessionStore.getJson(this._isDisputeForm() ? 'disputeDocTypeList' : 'ticketDocTypeList') ?? {},
  );
  protected readonly document = signal<PickedDocument>({});
  protected readonly complete = computed(() => !!this.document().docKey && !!this.document().file);

  protected confirm(): void {
    const { file, docKey } = this.document();
    if (file && docKey) this.close({ userOption: 'confirm', file, docKey });
  }

  protected readonly cancel = (): void => this.close({ userOption: 'cancel', file: '', docKey: '' });

  private close(result: AttachmentChoice): void {
    void this.dialog.dismiss(result);
  }
}
