/*
 * Shows a dispute form in one of three states, taken from its topics: the fields once a catalogue
 * is there, a message with a retry when loading failed, and skeleton rows otherwise. The value is
 * tested first, so a catalogue that is there wins over a failure. Nothing entered is kept here:
 * the picker writes straight into the form's reason, and the other fields appear once a reason is
 * set and report back through the form's edit.
 */
import { Component, input } from '@angular/core';
import { PickerFieldComponent } from '../forms/picker-field.component';
import { SkeletonRowsComponent } from '../lists/skeleton-rows.component';
import { FailedComponent } from '../page/failed.component';
import { PairsComponent } from '../page/pairs.component';
import type { DisputeForm } from './dispute-form';
import { TicketFieldsComponent } from './ticket-fields.component';

/** Shows the transaction that is objected to, and takes the reason and what it asks for. */
@Component({
  selector: 'app-dispute-fields',
  imports: [FailedComponent, PairsComponent, PickerFieldComponent, SkeletonRowsComponent, TicketFieldsComponent],
  styles: `
    :host {
      display: contents;
    }
    p {
      margin: 0;
    }
  `,
  template: `
    @let asked = form();
    @if (asked.topics.value()) {
      @if (asked.details.length) {
        <p>Please confirm the details of this transaction to raise a dispute against it.</p>
      }
      <app-picker-field
        label="Reason *"
        placeholder="Select Reason"
        clearable
        [searched]="false"
        [options]="asked.reasons()"
        [(value)]="asked.reason"
        [problem]="checked() && !asked.reason() ? 'Reason should not be empty.' : ''"
      />
      @if (asked.details.length) {
        <app-pairs [pairs]="asked.details" />
      }
      @if (asked.reason()) {
        <app-ticket-fields
          [fields]="asked.fields"
          [values]="asked.values()"
          [problems]="asked.problems()"
          [checked]="checked()"
          (edited)="asked.edit($event.key, $event.value)"
        />
      }
    } @else if (asked.topics.failed()) {
      <app-failed
        what="The dispute reasons could not be loaded"
        [text]="asked.topics.failure()"
        (retry)="asked.topics.load()"
      />
    } @else {
      <app-skeleton-rows [rows]="5" />
    }
  `,
})
export class DisputeFieldsComponent {
  /**
   * One edit can change two fields: with a transaction of 250, choosing "F" for
   * fullPartialIndicator also puts "250" into txnAmount, which comes back through values().
   */
  readonly form = input.required<DisputeForm>();
  /** The user tried to go on: what is still missing shows. */
  readonly checked = input(false);
}
