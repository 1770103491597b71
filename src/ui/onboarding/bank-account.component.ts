/*
 * Draws the inputs of one bank account and binds them to a form that the page has built and hands
 * in. Values, checks and the lookup of the bank live in that form; here are only the choices, the
 * examples and the functions that trim what is typed. Two things decide what is shown:
 * `asksHolder`, fixed when the form is built, and `otherBank()`, a signal that follows the
 * holder's answer.
 */
import { Component, computed, input, output } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { digitsOf } from '../forms/digits.directive';
import { FieldProblemDirective } from '../forms/field-problem.directive';
import { KeepDirective, withoutBlanks } from '../forms/keep.directive';
import { PickerFieldComponent } from '../forms/picker-field.component';
import type { BankAccountForm } from './bank-account';
import { entityTypeList } from './rules';

/** For agents. */
const EXAMPLES = {
  accNumber: 'eg : 50100123456',
  ifscCode: 'Eg. VIVA1234566',
  bankName: 'Eg. VIVA Bank',
  branchName: 'Eg. MUMBAI - MUMBAI CENTRAL BRANCH',
  bankAddress: 'Eg. VIVA Bank',
};

/**
 * Without `asksHolder`, `otherBank()` is true from the start, so the bank's fields show at once.
 * With it they appear only after "No": neither the unanswered null nor "Yes" opens them. The
 * entity type needs both conditions.
 */
@Component({
  selector: 'app-bank-account',
  host: { class: 'fields' },
  imports: [FieldProblemDirective, FormField, IonInput, IonTextarea, KeepDirective, PickerFieldComponent],
  template: `
    @let fields = form().fields;
    @let eg = examples();
    @if (form().asksHolder) {
      <app-picker-field
        label="VIVA Account Holder *"
        placeholder="Select yes/no"
        [searched]="false"
        [options]="accHolderList"
        [formField]="fields.vivaAccHolder"
      />
    }
    <ion-input
      label="Account Number *"
      labelPlacement="stacked"
      inputmode="numeric"
      autocomplete="off"
      [placeholder]="eg?.accNumber"
      [appKeep]="accountNumber"
      [formField]="fields.accNumber"
    />
    <ion-input
      label="IFSC Code *"
      labelPlacement="stacked"
      autocapitalize="characters"
      autocomplete="off"
      [placeholder]="eg?.ifscCode"
      [appKeep]="ifscCode"
      [formField]="fields.ifscCode"
    />
    @if (form().otherBank()) {
      <ion-input
        label="Bank Name *"
        labelPlacement="stacked"
        [placeholder]="eg?.bankName"
        [formField]="fields.bankName"
      />
      <ion-textarea
        label="Branch Name *"
        labelPlacement="stacked"
        [placeholder]="eg?.branchName"
        autoGrow
        [rows]="1"
        [formField]="fields.branchName"
      />
      <ion-textarea
        label="Bank Address"
        labelPlacement="stacked"
        [placeholder]="eg?.bankAddress"
        autoGrow
        [rows]="1"
        [formField]="fields.bankAddress"
      />
      <app-picker-field
        label="Account Type *"
        placeholder="Select account type"
        [searched]="false"
        [options]="accTypeList"
        [formField]="fields.accType"
      />
      @if (form().asksHolder) {
        <app-picker-field
          label="Entity Type *"
          placeholder="Select entity type"
          [searched]="false"
          [options]="entityTypeList"
          [formField]="fields.customerCorporateType"
          (valueChange)="entityType.emit()"
        />
      }
    }
  `,
})
export class BankAccountComponent {
  /**
   * Built by `bankAccountForm`, which needs an injection context.
   */
  readonly form = input.required<BankAccountForm>();
  /** The user chose another one. */
  readonly entityType = output();
  /**
   * Undefined unless `asksHolder` is set, hence `eg?.` in the template.
   */
  protected readonly examples = computed(() => (this.form().asksHolder ? EXAMPLES : undefined));
  /**
   * Real booleans, because the form compares with `=== true` and `=== false`. The initial null
   * matches neither entry.
   */
  protected readonly accHolderList = [
    { value: true, text: 'Yes' },
    { value: false, text: 'No' },
  ];
  /**
   * A template reaches only members of its class, so the imported list is repeated as one.
   */
  protected readonly entityTypeList = entityTypeList;
  /**
   * The least length is not settled here: the form refuses a number shorter than its own
   * `leastDigits`.
   */
  protected readonly accountNumber = digitsOf(18);
  /**
   * The cut comes after `withoutBlanks`, so blanks it has removed take up none of the eleven
   * places.
   */
  protected readonly ifscCode = (text: string): string => withoutBlanks(text).slice(0, 11);
  /**
   * `as const` keeps the values as the literals that `accType` allows instead of plain strings.
   */
  protected readonly accTypeList = [
    { value: 'SAVING', text: 'Saving' },
    { value: 'CURRENT', text: 'Current' },
  ] as const;
}
