/*
 * Draws the fields for who registers, on a form that the parent builds with basicInfoForm and
 * passes in. The chosen entity type selects a set of labels, and these decide both the wording and
 * which fields appear. Typed text passes through the keep functions below on its way into the
 * form. The component holds no values of its own and only reports that the entity type was picked.
 */
import { Component, computed, input, output } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import type { EntityType } from '../../services/records/onboarding.records';
import { FieldProblemDirective } from '../../ui/forms/field-problem.directive';
import { KeepDirective, upperCase, withoutBlanks } from '../../ui/forms/keep.directive';
import { AddressFieldsComponent } from '../../ui/onboarding/address-fields.component';
import { entityTypeList } from '../../ui/onboarding/rules';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import type { BasicInfoForm } from './basic-info';

/**
 * The tradeName flag does two things in the template: it shows the trade name, and it binds the
 * date input to the date of birth instead of the date of incorporation.
 */
const COMPANY = {
  name: 'Corporate Name',
  pan: 'PAN Number of the Corporate',
  date: 'Date of Incorporation',
  tradeName: false,
};
/**
 * Only SPF may set tradeName, in step with isOwner in basicInfoForm. Were they to differ, the user
 * would fill in one date while the other is checked and sent.
 */
const LABELS: Readonly<Record<EntityType, typeof COMPANY>> = {
  SPF: {
    name: 'Name of Proprietor',
    pan: 'PAN Number of proprietor',
    date: 'Date of Birth of the proprietor',
    tradeName: true,
  },
  PF: COMPANY,
  PLC: COMPANY,
};

/** Pasted codes come with blanks around them. */
const codeOf =
  (length: number) =>
  (text: string): string =>
    upperCase(withoutBlanks(text)).slice(0, length);

@Component({
  selector: 'app-basic-info',
  host: { class: 'fields' },
  imports: [AddressFieldsComponent, FieldProblemDirective, FormField, IonInput, KeepDirective, PickerFieldComponent],
  template: `
    @let fields = form().fields;
    <app-picker-field
      label="Entity Type *"
      placeholder="Select entity type"
      [searched]="false"
      [options]="entityTypeList"
      [formField]="fields.customerCorporateType"
      (valueChange)="entityType.emit()"
    />
    @if (labels(); as labels) {
      <ion-input
        labelPlacement="stacked"
        autocapitalize="words"
        [label]="labels.name + ' *'"
        [maxlength]="50"
        [formField]="fields.customerName"
      />
      @if (labels.tradeName) {
        <ion-input
          label="Trade Name"
          labelPlacement="stacked"
          autocapitalize="words"
          [maxlength]="50"
          [formField]="fields.tradeName"
        />
      }
      <ion-input
        labelPlacement="stacked"
        autocapitalize="characters"
        autocomplete="off"
        [label]="labels.pan + ' *'"
        [appKeep]="panNumber"
        [formField]="fields.panNumber"
      />
      <ion-input label="Mobile Number *" labelPlacement="stacked" type="tel" readonly [value]="mobileNumber()" />
      <ion-input
        label="Email ID *"
        labelPlacement="stacked"
        inputmode="email"
        autocomplete="email"
        autocapitalize="off"
        [maxlength]="50"
        [appKeep]="emailId"
        [formField]="fields.emailId"
      />
      <ion-input
        labelPlacement="stacked"
        type="date"
        [label]="labels.date + ' *'"
        [max]="form().today"
        [formField]="labels.tradeName ? fields.dateOfBirth : fields.incorporationDate"
      />
      <app-address-fields label="Address as per PAN *" [fields]="fields" />
      <ion-input
        label="GST Number"
        labelPlacement="stacked"
        autocapitalize="characters"
        autocomplete="off"
        [appKeep]="gstNumber"
        [formField]="fields.gstNumber"
      />
    }
  `,
})
export class BasicInfoComponent {
  readonly form = input.required<BasicInfoForm>();
  /**
   * Shown read-only and not part of the form; request takes the number as an argument of its own.
   */
  readonly mobileNumber = input.required<string>();
  /** The user chose another one. */
  readonly entityType = output();

  protected readonly entityTypeList = entityTypeList;
  /**
   * Until an entity type is chosen this is the empty text, which is falsy, so the template shows
   * the picker alone.
   */
  protected readonly labels = computed(() => {
    const type = this.form().info().customerCorporateType;
    return type && LABELS[type];
  });
  /**
   * Blanks go before the cut: a pasted PAN with one blank in front has 11 characters, and cutting
   * first would lose its last one.
   */
  protected readonly panNumber = codeOf(10);
  protected readonly gstNumber = codeOf(15);
  /**
   * No cut is needed here, as the input itself stops at 50 characters.
   */
  protected readonly emailId = (text: string): string => withoutBlanks(text).toLowerCase();
}
