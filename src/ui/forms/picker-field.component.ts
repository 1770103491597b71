import { booleanAttribute, Component, computed, inject, input, model, output } from '@angular/core';
import type { FormValueControl, ValidationError } from '@angular/forms/signals';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import type { Fetched } from '../../services/core/request/fetched';
import { Modals } from '../page/modals';
import { TryAgainComponent } from '../page/try-again.component';

export interface Option<V = unknown> {
  value: V;
  text: string;
  logo?: string;
}

/** Where options come from that have to be loaded: a `fetched` value. */
export type OptionSource = Pick<Fetched<unknown>, 'failed' | 'failure' | 'loading' | 'load'>;

/** A field for one of many: opens a dialog with a search. For a handful, `ion-select` is the shorter way. */
@Component({
  selector: 'app-picker-field',
  imports: [IonIcon, TryAgainComponent],
  styleUrl: './picker-field.component.scss',
  template: `
    <button
      type="button"
      aria-haspopup="dialog"
      [disabled]="disabled()"
      [class.wrong]="wrong()"
      [attr.aria-describedby]="wrong() ? id : null"
      (click)="choose()"
    >
      @if (shown()?.logo; as logo) {
        <img alt="" [src]="logo" />
      }
      <span>
        {{ label() }}
        <strong [class.none]="!shown()">{{ shown()?.text || placeholder() }}</strong>
      </span>
      <ion-icon name="chevron-down" aria-hidden="true" />
    </button>
    @if (wrong(); as text) {
      <p class="error-text" role="alert" [id]="id">{{ text }}</p>
    }
    @if (!options().length && source()?.failed() && !source()?.loading()) {
      <app-try-again [text]="source()?.failure()" (retry)="source()?.load()" />
    }
  `,
})
export class PickerFieldComponent<V> implements FormValueControl<V> {
  private readonly modals = inject(Modals);
  readonly value = model.required<V>();
  readonly label = input.required<string>();
  readonly options = input.required<readonly Option<V>[]>();
  /** Tells options that are on their way, or did not come, from none. */
  readonly source = input<OptionSource>();
  readonly placeholder = input('');
  /** Title of the dialog: by default the placeholder, which mostly says what to do. */
  readonly heading = input('');
  readonly searched = input(true);
  /** The choice can be taken back; its value is then an empty text. */
  readonly clearable = input(false, { transform: booleanAttribute });
  readonly disabled = input(false);
  /** For a choice that does something at once, the present one too: it counts if this says so. */
  readonly accepts = input<(value: V) => Promise<boolean>>();
  /** What is wrong, for a field that belongs to no form. */
  readonly problem = input<string>();
  readonly errors = input<readonly ValidationError[]>([]);
  readonly touched = input(false);
  readonly touch = output();

  protected readonly id = `picker-${++count}`;
  protected readonly shown = computed(() => this.options().find(({ value }) => value === this.value()));
  protected readonly wrong = computed(() => this.problem() || (this.touched() && this.errors()[0]?.message));

  constructor() {
    addIcons({ chevronDown });
  }

  protected async choose(): Promise<void> {
    const heading = this.heading() || this.placeholder() || this.label();
    const none = this.clearable() && this.shown() ? [{ value: '' as V, text: 'Clear' }] : [];
    const options = computed(() => [...none, ...this.options()]);
    const taken = await this.modals.open<Option<V>>(
      () => import('./picker.component').then((file) => file.PickerComponent),
      heading,
      { heading, options, source: this.source(), chosen: this.value(), searched: this.searched() },
    );
    if (taken && (await (this.accepts()?.(taken.value) ?? true))) this.value.set(taken.value);
    this.touch.emit();
  }
}

let count = 0;
