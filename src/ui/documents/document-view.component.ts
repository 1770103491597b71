/*
 * Shows a document as an image, or as an icon when its name or address ends in ".pdf" or the image
 * fails to load. Both the caption and this choice derive from the `document` input, so another
 * document starts afresh.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { documentTextOutline } from 'ionicons/icons';
import { fileNameSmall } from '../../services/core/files/upload-rules';
import type { ViewedDocument } from '../../services/records/onboarding.records';

/** A kept document and its name; a sign stands for what no picture shows. */
@Component({
  selector: 'app-document-view',
  imports: [IonIcon],
  styles: `
    :host {
      display: block;
    }
    div {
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
    ion-icon {
      font-size: 72px;
    }
    p {
      margin: 12px 0;
      overflow-wrap: anywhere;
    }
  `,
  template: `
    <div>
      @if (isPicture()) {
        <img [src]="document().docUrl" [alt]="document().orginalName" (error)="isPicture.set(false)" />
      } @else {
        <ion-icon name="document-text-outline" aria-hidden="true" />
      }
    </div>
    <p>{{ name() }}</p>
  `,
})
export class DocumentViewComponent {
  readonly document = input.required<ViewedDocument>();
  protected readonly name = computed(() => fileNameSmall(this.document().orginalName));
  /**
   * Writable, because the image's error handler sets it to false; a plain computed could not take
   * that. A new document discards the written value and the test runs again. For "a/scan.PDF?v=1"
   * the part before the "?" matches whatever its case, so the icon is shown.
   */
  protected readonly isPicture = linkedSignal(() => {
    const { docUrl, orginalName } = this.document();
    // The address may end in a query.
    return ![orginalName, docUrl.split('?')[0]].some((name) => /\.pdf$/i.test(name ?? ''));
  });

  constructor() {
    addIcons({ documentTextOutline });
  }
}
