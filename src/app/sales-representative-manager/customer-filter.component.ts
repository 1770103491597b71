/*
 * Edits the draft of a customer filter that its caller owns, and tells the caller when it is to be
 * applied. The fields show values of the draft and write back through `edit`, so nothing is copied
 * into the component. The inputs fit it to a list: which number is searched by, and whether agents
 * and statuses can be picked. Apply emits `applied` and leaves it to the listener to put the draft
 * in force.
 */
import { Component, computed, input, type OnInit, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { daysAgo } from '../../services/core/text/dates';
import { windowProblem } from '../../ui/forms/date-window';
import { DateWindowComponent } from '../../ui/forms/date-window.component';
import { type Clean, KeepDirective } from '../../ui/forms/keep.directive';
import { type Option, PickerFieldComponent } from '../../ui/forms/picker-field.component';
import { ProblemDirective } from '../../ui/forms/problem.directive';
import type { FilterState } from '../../ui/lists/filter-state';
import type { AgentChoices, CustomerFilter } from './customer-list';

/** The number by which a list finds one customer. */
export interface NumberField {
  label: string;
  placeholder: string;
  inputmode: 'numeric' | 'text';
  keep: Clean;
  /**
   * True for a text that cannot be searched by. It is not asked about an empty one, since the
   * number may be left out.
   */
  wrong: (text: string) => boolean;
  problem: string;
}

const TYPES = [
  { value: 'BANK', text: 'Bank' },
  { value: 'NONBANK', text: 'Non Bank' },
];

/** What the filter's tray holds. Nothing is in force before it is applied. */
@Component({
  selector: 'app-customer-filter',
  host: { class: 'fields' },
  imports: [DateWindowComponent, IonButton, IonInput, KeepDirective, PickerFieldComponent, ProblemDirective],
  template: `
    @let draft = filter().draft();
    <app-date-window
      time
      openStart
      [labels]="['From Date', 'To Date']"
      [earliest]="earliest"
      [value]="draft"
      (valueChange)="edit($event)"
    />
    @if (agents(); as agents) {
      <app-picker-field
        label="Sale Agent"
        placeholder="Select Sale Agent"
        [options]="agents.options()"
        [source]="agents.source"
        [value]="draft.agent"
        (valueChange)="edit({ agent: $event })"
      />
    }
    <app-picker-field
      label="Customer Type"
      placeholder="Select Customer Type"
      [searched]="false"
      [options]="types"
      [value]="draft.type"
      (valueChange)="edit({ type: $event })"
    />
    <ion-input
      labelPlacement="stacked"
      autocomplete="off"
      [label]="number().label"
      [placeholder]="number().placeholder"
      [inputmode]="number().inputmode"
      [appKeep]="number().keep"
      [appProblem]="wrongNumber() ? number().problem : undefined"
      [value]="draft.number"
      (ionInput)="edit({ number: $any($event.detail.value) })"
    />
    @if (statuses(); as statuses) {
      <app-picker-field
        label="Status"
        placeholder="Select Status"
        [searched]="false"
        [options]="statuses"
        [value]="draft.status"
        (valueChange)="edit({ status: $event })"
      />
    }
    <ion-button expand="block" [disabled]="!complete()" (click)="applied.emit()">Apply</ion-button>
  `,
})
export class CustomerFilterComponent implements OnInit {
  readonly filter = input.required<FilterState<CustomerFilter>>();
  readonly number = input.required<NumberField>();
  /** Without them the list is not filtered by agent. */
  readonly agents = input<AgentChoices>();
  readonly statuses = input<readonly Option<string>[]>();
  readonly applied = output();

  protected readonly types = TYPES;
  /**
   * Worked out once, when the component is made; the time is added so that the whole of that first
   * day can be picked.
   */
  protected readonly earliest = `${daysAgo(365)}T00:00`;
  protected readonly wrongNumber = computed(() => {
    const { number } = this.filter().draft();
    return !!number && this.number().wrong(number);
  });
  /**
   * Needs at least one choice and nothing wrong among the rest. Type 'BANK' with the mobile number
   * '98765' is a choice, but five digits are wrong, so Apply stays disabled. One end of the window
   * alone does not count as a choice, and `name` is not looked at.
   */
  protected readonly complete = computed(() => {
    const { type, number, agent, status, from, to } = this.filter().draft();
    const chosen = type || number || agent || status || (from && to);
    return !!chosen && !this.wrongNumber() && !windowProblem({ from, to });
  });

  /**
   * Inputs are not set yet in the constructor, so the agents are looked at here. They are asked
   * for when there are none to offer: opening the filter again does not repeat a load that brought
   * some, but does retry one that failed.
   */
  ngOnInit(): void {
    const agents = this.agents();
    if (agents && !agents.options().length) void agents.source.load();
  }

  protected edit(part: Partial<CustomerFilter>): void {
    // Builds a new object, because a signal given the same one would not tell its readers of the
    // change.
    this.filter().draft.update((draft) => ({ ...draft, ...part }));
  }
}
