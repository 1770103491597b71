/*
 * Draws one ticket or dispute as a card whose head opens and closes its details. The card knows
 * nothing of where the record came from: its list turns it into a `HelpdeskCard` first, and
 * `isDisputeForm` decides which kind the document actions deal with. Viewing goes to another page,
 * while uploading is left to the function that `documentAdder` returns.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { attachOutline, documentTextOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import type { Id } from '../../services/records/records';
import { ActionDirective } from '../page/action.directive';
import { PadKeyComponent } from '../page/pad-key.component';
import { type Pair, PairsComponent } from '../page/pairs.component';
import { documentAdder } from './document-adder';

/** A ticket or a dispute as the lists show it. */
export interface HelpdeskCard {
  /**
   * Names the record both in the route to its documents and in an upload, so it must be the
   * backend's own id.
   */
  id: Id;
  isDisputeForm: boolean;
  heading?: string;
  status: string;
  /** Below the heading: what stands left, and what stands right. */
  lines: [left?: string | null, right?: string | null][];
  pairs: Pair[];
  /** It takes no more documents. */
  closed?: boolean;
}

/**
 * Keys are in capitals because the status is capitalised before the lookup: 'Closed' finds
 * `CLOSED`. A status that is not listed gets no fill and is shown as plain text.
 */
const FILLS: Readonly<Record<string, string>> = {
  NEW: 'var(--green)',
  OPEN: 'var(--orange)',
  'PENDING FOR SETTLEMENT': 'var(--orange-red)',
  CLOSE: 'var(--grey)',
  CLOSED: 'var(--grey)',
};

/** Opens to show its details, its documents and the way to add one. */
@Component({
  selector: 'app-record-card',
  imports: [ActionDirective, PadKeyComponent, PairsComponent],
  styleUrl: './record-card.component.scss',
  template: `
    @let shown = record();
    <button type="button" class="head" [attr.aria-expanded]="open()" (click)="open.set(!open())">
      <span class="line">
        <strong>{{ shown.heading }}</strong>
        <b [class.filled]="fill()" [style.background]="fill()">{{ shown.status }}</b>
      </span>
      @for (line of shown.lines; track $index) {
        <span class="line">
          <span>{{ line[0] }}</span>
          <span>{{ line[1] }}</span>
        </span>
      }
    </button>
    @if (open()) {
      <div class="more">
        <app-pairs none="" [pairs]="shown.pairs" />
        <div class="pad">
          <button appPadKey type="button" icon="document-text-outline" (click)="openAttachmentsList()">View</button>
          <button
            appPadKey
            type="button"
            icon="attach-outline"
            [disabled]="shown.closed"
            [appAction]="openAttachmentModal"
          >
            Upload
          </button>
        </div>
      </div>
    }
  `,
})
@Guarded('record-card.component')
export class RecordCardComponent {
  private readonly commonService = inject(CommonService);
  /**
   * Must be called while the component is constructed, since it injects its services.
   */
  private readonly addDocument = documentAdder();
  readonly record = input.required<HelpdeskCard>();
  /**
   * Belongs to the card alone, so several cards can be open at once.
   */
  protected readonly open = signal(false);
  protected readonly fill = computed(() => FILLS[this.record().status?.toUpperCase()]);

  constructor() {
    // The pad keys refer to these icons by name, so they have to be registered before the card
    // opens.
    addIcons({ attachOutline, documentTextOutline });
  }

  protected openAttachmentsList(): void {
    const { id, isDisputeForm } = this.record();
    this.commonService.routeToPage('document-list', { id, op: isDisputeForm ? 'dispute' : 'tickets' });
  }

  /**
   * A property and not a method: the template hands over the function itself, which must keep its
   * `this`. The record is read at the press, so the upload goes to the one shown then.
   */
  protected readonly openAttachmentModal = (): Promise<unknown> => this.addDocument(this.record());
}
