import { Component, inject, model, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { documentTextOutline, downloadOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { fileNameSmall } from '../../services/core/upload-rules';
import type { ViewedDocument } from '../../services/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { Id } from '../../services/records';
import { TrayComponent } from '../page/tray.component';

/** Shows a document that the backend keeps, and hands it to the browser. */
@Component({
  selector: 'app-document-tray',
  imports: [IonButton, IonIcon, TrayComponent],
  styles: `
    :host {
      display: contents;
    }
    .picture {
      display: grid;
      place-items: center;
      height: 240px;
      border-radius: var(--radius);
      background: var(--wash);
    }
    img {
      width: 100%;
      height: 240px;
      object-fit: contain;
    }
    .picture ion-icon {
      font-size: 72px;
    }
    p {
      margin: 12px 0;
      overflow-wrap: anywhere;
    }
  `,
  template: `
    <app-tray name="document" heading="View Document" [(open)]="open" (closed)="viewed.set(undefined)">
      @if (viewed(); as document) {
        <div class="picture">
          @if (isPicture()) {
            <img [src]="document.docUrl" [alt]="document.orginalName" (error)="isPicture.set(false)" />
          } @else {
            <ion-icon name="document-text-outline" aria-hidden="true" />
          }
        </div>
        <p>{{ fileNameSmall(document.orginalName) }}</p>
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
  protected readonly isPicture = signal(false);
  protected readonly fileNameSmall = fileNameSmall;
  private latest?: Id;

  constructor() {
    addIcons({ documentTextOutline, downloadOutline });
  }

  /** Asks the backend where the document is, and shows it. */
  async view(documentId: Id): Promise<void> {
    this.latest = documentId;
    const reply = await this.commonService.attempt(this.onboardingService.viewDocument(documentId));
    if (!reply || this.latest !== documentId) return;
    if (reply.data?.docUrl) this.show(reply.data);
    else await this.commonService.errorToast('This document is not available.');
  }

  show(document: ViewedDocument): void {
    this.viewed.set(document);
    // The address may end in a query.
    this.isPicture.set(
      ![document.orginalName, document.docUrl.split('?')[0]].some((name) => /\.pdf$/i.test(name ?? '')),
    );
    this.open.set('document');
  }

  protected async downloadDocument(url: string): Promise<void> {
    await this.commonService.openAddress(url);
  }
}
