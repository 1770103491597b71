import { Component, computed, inject, signal } from '@angular/core';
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
export type VehicleAttachment =
  { userOption: 'confirm'; file: File; docKey: string } | { userOption: 'cancel'; file: ''; docKey: '' };

/** A dialog that takes one document of a vehicle. It sends nothing itself. */
@Component({
  selector: 'app-vehicle-attachment',
  imports: [DocumentPickerComponent, IonButton, IonContent, IonFooter, IonToolbar, PageHeaderComponent],
  template: `
    <app-page-header heading="Upload Attachment" [back]="cancel" />
    <ion-content>
      <section class="panel">
        <app-document-picker placeholder="Please select attachment type" [types]="types" [(document)]="document" />
      </section>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!complete()" (click)="confirm()">Submit</ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
@Guarded('vehicle-attachment.component')
export class VehicleAttachmentComponent {
  private readonly dialog = inject(IonModalToken);
  protected readonly types = sessionStore.getJson('vehicleDocTypeList') ?? {};
  protected readonly document = signal<PickedDocument>({});
  protected readonly complete = computed(() => !!this.document().docKey && !!this.document().file);

  protected confirm(): void {
    const { file, docKey } = this.document();
    if (file && docKey) this.close({ userOption: 'confirm', file, docKey });
  }

  protected readonly cancel = (): void => this.close({ userOption: 'cancel', file: '', docKey: '' });

  private close(result: VehicleAttachment): void {
    void this.dialog.dismiss(result);
  }
}
