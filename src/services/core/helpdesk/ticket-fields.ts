/*
 * Builds the table of input fields for ticket forms and checks a value typed into one. `line`
 * gives the common traits, `fields` pairs a label with traits under each key, and `getTicketTags`
 * turns those pairs into full field objects. `fieldProblem` works apart from the table: it needs
 * just a field's key and label, and gives a message or undefined.
 */
import { SETTINGS } from '../../settings';

interface FieldTraits {
  type: 'input' | 'date' | 'select' | 'email' | 'number' | 'textarea' | 'radio';
  /** "1": a one-line input of that type. "2": the control that the type names. */
  group: '1' | '2';
  placeholder: string;
  description?: string;
  options?: readonly TicketOption[];
  maxLength?: number;
  minLength?: number;
  /** The field's name in a helpdesk ticket. Several fields can share one. */
  helpdesk_key?: string;
  /**
   * Where options are fixed, this has to match one of them: 'F' is the `val` of "Full".
   */
  defaultval?: string;
}

export interface TicketOption {
  label: string;
  /** A vehicle's choice. */
  value?: string;
  /** A radio button's choice. */
  val?: string;
}

export interface TicketField extends FieldTraits {
  id: string;
  key: string;
  label: string;
  description: string;
}

/**
 * Traits for text of 1 to 50 characters. Entries spread them first and then override, so phone
 * ends with a maxLength of 10 and no minLength; with the spread last, the overrides would be lost.
 */
const line = (helpdesk_key: string, type: FieldTraits['type'] = 'input'): FieldTraits => ({
  type,
  group: '1',
  placeholder: SETTINGS.FORMLY_PLACEHOLDER_TEXT,
  maxLength: 50,
  minLength: 1,
  helpdesk_key,
});

/**
 * A function and not a constant, so that a form may change its fields without touching another's.
 * The vehicle list is the exception: it is the caller's own array, not a copy. `satisfies` checks
 * the entries yet keeps their literal keys, from which TicketFields takes its names.
 */
const fields = (vrn: readonly TicketOption[] | undefined) =>
  ({
    wallettxnid: ['Wallet Txn ID', line('cf_payment_transaction_id')],
    paymode: ['Payment Mode', line('cf_payment_mode')],
    payac: ['Payment Account', line('cf_payment_account')],
    paytxnid: ['Payment Txn ID', line('cf_payment_transaction_id')],
    paybank: ['Payee Bank', line('cf_payee_bank')],
    payts: ['Payment Date', { ...line('cf_payment_date', 'date'), maxLength: undefined, minLength: undefined }],
    vrn: ['VRN', { ...line('cf_vrn', 'select'), group: '2', options: vrn }],
    addr: ['Address', line('cf_address')],
    email: ['Email', line('cf_email', 'email')],
    phone: [
      'Phone',
      {
        ...line('cf_phone', 'number'),
        placeholder: SETTINGS.FORMLY_PLACEHOLDER_TEXT_PHONE,
        maxLength: 10,
        minLength: undefined,
      },
    ],
    name: ['Name', line('cf_name')],
    tolltxnid: ['Toll Txn ID', line('cf_payment_transaction_id')],
    remarks: ['Remarks', { type: 'textarea', group: '1', placeholder: 'Your comments', maxLength: 200 }],
    reasonCode: [
      'Reason Code',
      { type: 'select', group: '2', placeholder: 'Reason Code', maxLength: 50, minLength: 1, defaultval: '' },
    ],
    acqTxnId: [
      'Enter partner ref ID / Txn ID',
      { ...line('cf_payment_transaction_id'), placeholder: 'Txn ID', description: 'Txn ID', defaultval: '' },
    ],
    fullPartialIndicator: [
      'Refund Type',
      {
        type: 'radio',
        group: '2',
        placeholder: 'Refund Type',
        maxLength: 1,
        options: [
          { val: 'F', label: 'Full' },
          { val: 'P', label: 'Partial' },
        ],
        helpdesk_key: 'cf_refund_type',
        defaultval: 'F',
      },
    ],
    txnAmount: [
      'Enter dispute amount',
      {
        type: 'number',
        group: '1',
        placeholder: 'Txn Amount',
        description: 'Txn Amount',
        maxLength: 10,
        helpdesk_key: 'cf_transaction_amount',
        defaultval: '0',
      },
    ],
    remark: ['Remarks', { type: 'textarea', group: '2', placeholder: 'Your comments', maxLength: 199, defaultval: '' }],
  }) satisfies Record<string, [label: string, traits: FieldTraits]>;

/** Topics name their fields in plain text, so a name that the client does not know has to be reckoned with. */
export type TicketFields = Record<keyof ReturnType<typeof fields>, TicketField> &
  Record<string, TicketField | undefined>;

/** Every field that a helpdesk or dispute form can hold, made anew for each form. */
export function getTicketTags({ vrn }: { vrn?: readonly TicketOption[] | null } = {}): TicketFields {
  // The traits are spread last, so a description of their own replaces the label: acqTxnId is
  // described as 'Txn ID', email as 'Email'.
  return Object.fromEntries(
    Object.entries<[string, FieldTraits]>(fields(vrn ?? undefined)).map(([key, [label, traits]]) => [
      key,
      { id: key, key, label, description: label, ...traits },
    ]),
  ) as TicketFields;
}

/** What is wrong with a field's value. */
export function fieldProblem(
  { key, label }: Pick<TicketField, 'key' | 'label'>,
  value = '',
  longest = key === 'remarks' ? 200 : 50,
): string | undefined {
  // A missing value has become '' by its default. '0' is a filled string and goes on to the next
  // check.
  if (!value) return `${label} should not be empty.`;
  // Number('.') is NaN, and no comparison with NaN holds. The negated test therefore refuses it
  // along with '0' and '-5', while `<= 0` would let it pass.
  if (key === 'txnAmount' && !(Number(value) > 0)) return 'Please enter valid amount.';
  // The field's maxLength is not read here; a caller with another limit passes `longest`.
  return value.length > longest ? `${label} should be less than ${longest} character.` : undefined;
}
