/*
 * Looks up a document by its id and shows it in a tray, from which the user can have its address
 * opened. `view` asks the backend and ends in `show`; a caller that already holds the record can
 * use `show` directly, so both ways pass the same check for an address. What is shown lives in one
 * signal, filled just before the tray opens and emptied when the tray reports that it has closed.
 */
import { Component, inject, model, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { downloadOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import type { ViewedDocument } from '../../services/records/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { Id } from '../../services/records/records';
import { TrayComponent } from '../page/tray.component';
import { DocumentViewComponent } from './document-view.component';

/** Shows a document that the backend keeps, and hands it to the browser. */
@Component({
  selector: 'app-document-tray',
  imports: [DocumentViewComponent, IonButton, IonIcon, TrayComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-tray name="document" heading="View Document" [(open)]="open" (closed)="viewed.set(undefined)">
      @if (viewed(); as document) {
        <app-document-view [document]="document" />
        <ion-button expand="block" fill="outline" (click)="downloadDocument(document.docUrl)">
          <ion-icon slot="start" name="download-outline" aria-hidden="true" />
          Download
        </ion-button>
      }
    </app-tray>
  `,
})
@Guarded('document-tray.component')
export class DocumentTrayComponent<Name extends string> {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  /** The name of the tray that is open on the page; this one is "document". */
  readonly open = model.required<Name | 'document' | ''>();
  protected readonly viewed = signal<ViewedDocument | undefined>(undefined);
  /**
   * The id asked for last. Replies can come out of order: after `view(3)` and then `view(5)`, the
   * reply for 3 is dropped even if it arrives second.
   */
  private latest?: Id;

  constructor() {
    addIcons({ downloadOutline });
  }

  /** Asks the backend where the document is, and shows it. */
  async view(documentId: Id): Promise<void> {
    this.latest = documentId;
    const reply = await this.commonService.attempt(this.onboardingService.viewDocument(documentId));
    if (reply && this.latest === documentId) await this.show(reply.data);
  }

  async show(document?: ViewedDocument | null): Promise<void> {
    // Without a record or an address the user gets a toast, and neither the tray nor the document
    // shown in it changes.
    if (!document?.docUrl) return this.commonService.errorToast('This document is not available.');
    this.viewed.set(document);
    this.open.set('document');
  }

  protected async downloadDocument(url: string): Promise<void> {
    await this.commonService.openAddress(url);
  }
}
