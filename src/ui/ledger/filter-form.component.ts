/*
 * Edits the draft of a list's filter and hands over to the list once the draft holds up. Every
 * field writes to the draft that lives in the list's filter, so the form keeps no copy of its own.
 * Checking happens in one of two ways: with a `ready` rule the button is disabled until the draft
 * is fit, without one a tap checks it and tells the first problem in a toast.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { CommonService } from '../../services/common.service';
import { drawnOnce } from '../../services/core/page/drawn';
import { Guarded } from '../../services/core/faults';
import { windowProblem } from '../forms/date-window';
import { DateWindowComponent } from '../forms/date-window.component';
import type { FilterState } from '../lists/filter-state';
import { PickerFieldComponent } from '../forms/picker-field.component';
import type { SessionTable } from '../forms/session-table';
import type { FilterRules, WalletFilter } from './filter';

/**
 * The part of a list that the form needs; what `accountList` returns fits it.
 */
interface FilteredList {
  readonly rules: FilterRules;
  readonly filter: FilterState<WalletFilter>;
  apply(): void;
}

/** The filter of a list, or the choice of what a file is to hold. */
@Component({
  selector: 'app-filter-form',
  host: { class: 'fields' },
  imports: [DateWindowComponent, IonButton, PickerFieldComponent],
  styles: `
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    @if (rest()) {
      @let rules = list().rules;
      <app-date-window
        [time]="!!rules.time"
        [fromFirst]="!!rules.time"
        [pull]="!!rules.pull"
        [rules]="rules"
        [value]="draft()"
        (valueChange)="edit($event)"
      />
      <app-picker-field
        label="Transaction Type"
        [placeholder]="rules.placeholder"
        [options]="rules.kinds"
        [searched]="false"
        clearable
        [value]="draft().kind"
        (valueChange)="choose($event)"
      />
      @if (draft().kind === 'DEBIT' && vehicles(); as vehicles) {
        <app-picker-field
          label="VRN"
          placeholder="Select VRN"
          clearable
          [options]="vehicles.options()"
          [source]="vehicles"
          [value]="draft().vrn"
          (valueChange)="edit({ vrn: $event })"
        />
      }
      @if (rules.note ?? 'Note : Virtual wallet report will be downloaded as per the filter'; as note) {
        <p>{{ note }}</p>
      }
      <ion-button expand="block" [disabled]="waiting()" (click)="apply()">{{ rules.button ?? 'Apply' }}</ion-button>
    }
  `,
})
@Guarded('filter-form.component')
export class FilterFormComponent {
  private readonly commonService = inject(CommonService);
  readonly list = input.required<FilteredList>();
  /** Where debits can be narrowed to one of these vehicles. */
  readonly vehicles = input<SessionTable>();
  readonly applied = output();
  /** The tray slides in first. */
  protected readonly rest = drawnOnce();
  /**
   * Follows the input as well as the draft: given another list, the form shows that list's draft.
   */
  protected readonly draft = computed(() => this.list().filter.draft());

  /**
   * Without `ready` this is always false. With it, the window is checked too: a chosen type may
   * satisfy `ready` while the dates are reversed, and the button still waits.
   */
  protected readonly waiting = computed(() => {
    const { rules } = this.list();
    return !!rules.ready && (!rules.ready(this.draft()) || !!windowProblem(this.draft(), rules));
  });

  /**
   * Merges into a new object, so fields missing from `change` keep their values, as the type does
   * when a date moves.
   */
  protected edit(change: Partial<WalletFilter>): void {
    this.list().filter.draft.update((draft) => ({ ...draft, ...change }));
  }

  /** Only debits are of a vehicle: with another type, one that was chosen before can be seen no longer. */
  protected choose(kind: string): void {
    // An emptied type takes the second way too and drops the vehicle.
    this.edit(kind === 'DEBIT' ? { kind } : { kind, vrn: '' });
  }

  protected apply(): void {
    // Ends an earlier message first, so that it does not outlast the mistake it was about.
    this.commonService.endError();
    const problem = this.problem();
    if (problem) return void this.commonService.errorToast(problem);
    // Emitted once the checks have passed and before the list applies, so a listener runs ahead of
    // the list's own work.
    this.applied.emit();
    this.list().apply();
  }

  /**
   * Gives the first problem or undefined. Two empty ends pass both checks for a missing end; '' to
   * '2027-01-01' stops at the first, before the window as a whole is looked at.
   */
  private problem(): string | undefined {
    const { from, to } = this.draft();
    // Here the disabled button has already held back an unfit draft.
    if (this.list().rules.ready) return undefined;
    if (!from && to) return 'Please enter start date';
    if (from && !to) return 'Please enter end date';
    return windowProblem(this.draft(), this.list().rules);
  }
}
