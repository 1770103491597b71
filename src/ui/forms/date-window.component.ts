import { booleanAttribute, Component, computed, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { type DateWindow, pickerNow, pulled, windowProblem, type WindowRules } from './date-window';

/** From and to, with their checks. */
@Component({
  selector: 'app-date-window',
  imports: [IonInput],
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, max(9.375rem, 50% - 6px)), 1fr));
      gap: 12px;
    }
    :host(.time) {
      grid-template-columns: minmax(0, 1fr);
    }
    p {
      grid-column: 1 / -1;
      margin: -6px 2px 0;
      color: var(--red);
      font: var(--t-note);
    }
  `,
  host: { '[class.time]': 'time()' },
  template: `
    @for (end of ends; track end; let at = $index) {
      <ion-input
        labelPlacement="stacked"
        [type]="time() ? 'datetime-local' : 'date'"
        [label]="labels()[at]"
        [min]="end === 'to' && value().from > first() ? value().from : firstOf(end)"
        [max]="last()"
        [value]="value()[end]"
        [disabled]="disabled() || (end === 'to' && fromFirst() && !value().from && !value().to)"
        (ionInput)="move(end, $event.detail.value ?? '')"
        (ionBlur)="settle(end, $event.target)"
      />
    }
    @if (problem(); as text) {
      <p class="error-text" role="alert">{{ text }}</p>
    }
  `,
})
export class DateWindowComponent implements FormValueControl<DateWindow> {
  readonly value = model.required<DateWindow>();
  /** With the time of day. */
  readonly time = input(false, { transform: booleanAttribute });
  readonly earliest = input('');
  /** Only the end has an earliest moment. */
  readonly openStart = input(false, { transform: booleanAttribute });
  /** By default the moment at which the field appears. */
  readonly latest = input(pickerNow());
  readonly rules = input<WindowRules>({});
  /** Wrong dates are put right instead of being refused. */
  readonly pull = input(false, { transform: booleanAttribute });
  /** "To" waits for "From". One that is there already can be taken away without it. */
  readonly fromFirst = input(false, { transform: booleanAttribute });

  readonly labels = input(['From', 'To']);
  readonly disabled = input(false);

  protected readonly ends = ['from', 'to'] as const;
  protected readonly first = computed(() => this.cut(this.earliest()));
  protected readonly last = computed(() => this.cut(this.latest()));
  protected readonly problem = computed(() => windowProblem(this.value(), this.rules()));

  protected firstOf(end: keyof DateWindow): string {
    return end === 'from' && this.openStart() ? '' : this.first();
  }

  protected move(end: keyof DateWindow, typed: string): void {
    // A year is typed digit by digit: 2, 20, 202.
    if (typed.startsWith('0')) return;
    const { from, to } = this.value();
    this.value.set({ from, to, [end]: typed });
  }

  /** Only once the field is left: a date that is typed part by part is another one on the way. */
  protected settle(end: keyof DateWindow, field: HTMLIonInputElement): void {
    const { from, to } = this.value();
    const typed = this.value()[end];
    const first = this.firstOf(end);
    const last = this.last();
    const moment = typed && typed > last ? last : typed && typed < first ? first : typed;
    const typedWindow = { from, to, [end]: moment };
    const settled = this.pull() ? pulled(typedWindow, end, this.rules().days) : typedWindow;
    if (settled.from !== from || settled.to !== to) this.value.set(settled);
    field.value = settled[end]; // a year that was left half typed is still there
  }

  private cut(moment: string): string {
    return this.time() ? moment : moment.slice(0, 10);
  }
}
