/*
 * Draws one document as a row with its label, an optional line above and below it, and a button to
 * view it. The row opens nothing itself: a press emits the document's id, and the parent decides
 * what to do with it. The button depends on that id, so a document without one is only named.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { eyeOutline } from 'ionicons/icons';
import type { Id } from '../../../services/records/records';
import type { KeptDocument } from './customer-record';

/** A document by its name, with the way to see it. */
@Component({
  selector: 'app-kept-document',
  imports: [IonButton, IonIcon],
  host: { role: 'group', '[attr.aria-label]': 'document().label' },
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: end;
      gap: 0 12px;
      min-height: 56px;
      padding-block: 4px;
      border-top: 1px solid var(--line);
    }
    div {
      flex: 1 1 min-content;
      min-width: 50%;
      overflow-wrap: break-word;
    }
    small {
      display: block;
      font: var(--t-note);
      color: var(--ink-soft);
    }
    ion-button {
      flex: none;
    }
  `,
  template: `
    @let kept = document();
    <div>
      @if (kept.heading) {
        <small>{{ kept.heading }}</small>
      }
      <strong>{{ kept.label }}</strong>
      @if (kept.kind) {
        <small>{{ kept.kind }}</small>
      }
    </div>
    @if (kept.id; as id) {
      <ion-button fill="clear" size="small" (click)="viewed.emit(id)">
        <ion-icon slot="start" name="eye-outline" aria-hidden="true" />
        View
      </ion-button>
    }
  `,
})
export class KeptDocumentComponent {
  /**
   * The label also names the row for screen readers, through the host binding. An id of null,
   * undefined or '' draws no button.
   */
  readonly document = input.required<KeptDocument>();
  /**
   * Carries the bare id, taken from the template's check, so it is never emitted empty.
   */
  readonly viewed = output<Id>();

  constructor() {
    // Registers the icon under the name eye-outline, by which the template asks for it.
    addIcons({ eyeOutline });
  }
}
