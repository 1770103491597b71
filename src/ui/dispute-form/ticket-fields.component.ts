/*
 * Draws an input for the given fields and keeps no entered text itself: values and problems come
 * in by key, and changes leave through the output for the parent to store. The template's branches
 * are tried in order, so the key "phone" wins over the type "number", and a textarea in group "1"
 * becomes a single-line input. A field that fits no branch is not drawn. A problem stays hidden
 * while its field is empty, until the parent sets checked.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import type { TicketField } from '../../services/core/helpdesk/ticket-fields';
import { AmountDirective } from '../forms/amount.directive';
import { digitsOf } from '../forms/digits.directive';
import { KeepDirective } from '../forms/keep.directive';
import { type Option, type OptionSource, PickerFieldComponent } from '../forms/picker-field.component';
import { ProblemDirective } from '../forms/problem.directive';

/** The fields that a ticket or a dispute asks for. */
@Component({
  selector: 'app-ticket-fields',
  host: { class: 'fields' },
  imports: [
    AmountDirective,
    IonInput,
    IonRadio,
    IonRadioGroup,
    IonTextarea,
    KeepDirective,
    PickerFieldComponent,
    ProblemDirective,
  ],
  styleUrl: './ticket-fields.component.scss',
  template: `
    @for (field of fields(); track field.key) {
      @let value = values()[field.key] ?? '';
      @let problem = value || checked() ? problems()[field.key] : undefined;
      @if (field.type === 'select') {
        <app-picker-field
          [label]="field.label + ' *'"
          [placeholder]="'Please select ' + field.label"
          [options]="choices()[field.key]"
          [source]="sources()[field.key]"
          [value]="value"
          [problem]="problem"
          (valueChange)="edit(field, $event)"
        />
      } @else if (field.key === 'phone') {
        <ion-input
          labelPlacement="stacked"
          type="tel"
          [label]="field.label + ' *'"
          [appKeep]="mobile"
          [value]="value"
          [appProblem]="problem"
          (ionInput)="edit(field, $event.detail.value)"
        />
      } @else if (field.type === 'number') {
        <ion-input
          labelPlacement="stacked"
          [label]="field.label + ' *'"
          [appAmount]="value"
          [appProblem]="problem"
          (appAmountChange)="edit(field, $event)"
        />
      } @else if (field.group === '1') {
        <ion-input
          labelPlacement="stacked"
          [type]="field.type === 'date' || field.type === 'email' ? field.type : 'text'"
          [label]="field.label + ' *'"
          [value]="value"
          [appProblem]="problem"
          (ionInput)="edit(field, $event.detail.value)"
        />
      } @else if (field.type === 'textarea') {
        <ion-textarea
          labelPlacement="stacked"
          [label]="field.label + ' *'"
          [rows]="3"
          [placeholder]="field.placeholder"
          [maxlength]="field.maxLength"
          [value]="value"
          [appProblem]="problem"
          (ionInput)="edit(field, $event.detail.value)"
        />
      } @else if (field.type === 'radio') {
        <div class="choice">
          <span [id]="field.id">{{ field.label }} *</span>
          <ion-radio-group
            [attr.aria-labelledby]="field.id"
            [value]="value"
            (ionChange)="edit(field, $event.detail.value)"
          >
            @for (option of field.options; track option.val) {
              <ion-radio labelPlacement="end" justify="start" [value]="option.val">{{ option.label }}</ion-radio>
            }
          </ion-radio-group>
          @if (problem) {
            <p class="error-text" role="alert">{{ problem }}</p>
          }
        </div>
      }
    }
  `,
})
export class TicketFieldsComponent {
  /**
   * Keys have to be unique: the template tracks its rows by them, and the values, problems and
   * choices are looked up by them.
   */
  readonly fields = input.required<readonly TicketField[]>();
  /** By the fields' keys, like the problems. */
  readonly values = input.required<Readonly<Record<string, string>>>();
  /**
   * May hold problems of fields not touched yet, as the template holds those back. With values {}
   * and a problem for "remark", nothing shows until checked is true or something is typed there.
   */
  readonly problems = input.required<Readonly<Record<string, string>>>();
  /** Where options come from that have to be loaded, by the fields' keys. */
  readonly sources = input<Readonly<Record<string, OptionSource | undefined>>>({});
  /** The user tried to go on: what is still empty shows its problem too. */
  readonly checked = input(false);
  /**
   * The parent has to put the value into its own state and hand it back through values; otherwise
   * the next rendering still works with the old one.
   */
  readonly edited = output<{ key: string; value: string }>();
  /**
   * Made once for the component, so the binding gets the same object at every check instead of a
   * new one.
   */
  protected readonly mobile = digitsOf(10);
  /**
   * Depends on the fields alone, so typing, which changes only values, leaves the pickers with the
   * same option arrays.
   */
  protected readonly choices = computed(() =>
    Object.fromEntries(this.fields().map((field) => [field.key, choicesOf(field)])),
  );

  /**
   * Brings what the different controls emit to text. Null and undefined become "", while ?? lets a
   * zero through: 0 becomes "0", and 250 becomes "250".
   */
  protected edit({ key }: TicketField, value: string | number | null | undefined): void {
    this.edited.emit({ key, value: String(value ?? '') });
  }
}

/**
 * Reads an option's value, whereas the radio branch of the template reads val. A field without
 * options gives an empty list. Standing below the class is fine, because the computed calls it
 * only when it is first read, after the module has been evaluated.
 */
const choicesOf = ({ options = [] }: TicketField): Option<string>[] =>
  options.map(({ value = '', label }) => ({ value, text: label }));
