/*
 * Shows one picture in a dialog, with a spinner until it has loaded and a message with a retry if
 * it could not be. A single state steers this: the image's own events move it on, and the retry
 * puts it back to loading. A failure takes the image out of the page, so a retry creates a new
 * element, which requests the address afresh.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { FailedComponent } from '../../ui/page/failed.component';

/** A document's picture, as large as the screen lets it be. */
@Component({
  selector: 'app-document-preview',
  imports: [FailedComponent, IonButton, IonButtons, IonContent, IonHeader, IonIcon, IonSpinner, IonTitle, IonToolbar],
  styles: `
    ion-content {
      --padding-top: var(--gap);
      --padding-bottom: var(--gap);
      --padding-start: var(--gap);
      --padding-end: var(--gap);
    }
    img,
    ion-spinner {
      display: block;
      max-width: 100%;
      margin: 0 auto;
    }
  `,
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title role="heading" aria-level="2"><span>Preview</span></ion-title>
        <ion-buttons slot="end">
          <ion-button aria-label="Close" (click)="dialog.dismiss()">
            <ion-icon slot="icon-only" name="close" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      @if (state() === 'failed') {
        <app-failed alone what="This document could not be loaded" text="" (retry)="state.set('loading')" />
      } @else {
        @if (state() === 'loading') {
          <ion-spinner aria-label="Loading" />
        }
        <img [alt]="label()" [src]="address()" (load)="state.set('shown')" (error)="state.set('failed')" />
      }
    </ion-content>
  `,
})
export class DocumentPreviewComponent {
  protected readonly dialog = inject(IonModalToken);
  /**
   * The picture's alternative text; the dialog's heading is fixed.
   */
  readonly label = input.required<string>();
  readonly address = input.required<string>();
  /**
   * The image is in the page while this is 'loading' too, beside the spinner: without the element
   * there would be no load event to end the waiting. Only 'failed' removes it.
   */
  protected readonly state = signal<'loading' | 'shown' | 'failed'>('loading');

  constructor() {
    addIcons({ close });
  }
}
