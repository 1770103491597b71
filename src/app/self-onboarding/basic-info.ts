/*
 * Builds the form for the customer's basic data: the values, their rules, and the way from a saved
 * record into the fields and back into a request. The info signal is the model that the form
 * edits, while stored keeps the record as it was read, for the rules that compare with it. A
 * caller fills the form if there is a saved record, watches ready and complete, and then asks for
 * the request. Sole proprietors and companies share one model, and isOwner picks the date and the
 * trade name that count.
 */
import { computed, type Signal, signal } from '@angular/core';
import { disabled, form } from '@angular/forms/signals';
import { emailOnly, validatePANNo } from '../../services/core/text/validators';
import type { CustomerBasicInfo, EntityType } from '../../services/records/onboarding.records';
import {
  advise,
  holdsUp,
  refuse,
  refuseAddress,
  refuseChange,
  textsOf,
  wrongGstNumber,
  wrongName,
} from '../../ui/onboarding/rules';

const NAME_TEXT = 'Name should contain minimum 3 characters and should not contain special characters.';
const DATE_TEXT = 'Please enter a date that is not after today.';
const ADDRESS_TEXT = 'Address should contain minimum 3 characters and should not contain special characters.';

/**
 * Besides being the empty form, it gives fill the keys to take from a record and gives the rules
 * the names of the fields to lock.
 */
const NONE = {
  customerCorporateType: '' as EntityType | '',
  customerName: '',
  tradeName: '',
  panNumber: '',
  emailId: '',
  /** Of a sole proprietor; a company has a date of incorporation. */
  dateOfBirth: '',
  incorporationDate: '',
  address: '',
  state: '',
  city: '',
  pincode: '',
  gstNumber: '',
};

export type BasicInfoForm = ReturnType<typeof basicInfoForm>;

/** Who registers. A rejected application keeps all of it but the entity type, which goes with the account. */
export function basicInfoForm({ rejected, today }: { rejected: Signal<boolean>; today: string }) {
  const info = signal(NONE);
  /** As it was read. */
  const stored = signal(NONE);
  const isOwner = computed(() => info().customerCorporateType === 'SPF');
  /** The PAN that another customer has. */
  const taken = signal('');

  const check = refuseChange(stored);
  const fields = form(info, (path) => {
    check(path.customerName, wrongName, NAME_TEXT);
    advise(path.tradeName, (text) => !!text && wrongName(text), NAME_TEXT);
    check(path.panNumber, validatePANNo, 'Please enter valid PAN number');
    // Refused only while the text equals the taken PAN: another PAN lifts the problem, and typing
    // the taken one again brings it back without a request.
    refuse(path.panNumber, (text) => !!text && text === taken(), 'PAN already present.');
    check(path.emailId, emailOnly, 'Please enter valid email.');
    // Judges a date only for the kind of customer it belongs to, so the hidden one cannot hold up
    // the form. Dates are compared as texts, which works because year, month and day stand in that
    // order with fixed widths. Today itself passes.
    const wrongDate = (owner: boolean) => (date: string) => isOwner() === owner && (!date || date > today);
    check(path.dateOfBirth, wrongDate(true), DATE_TEXT);
    check(path.incorporationDate, wrongDate(false), DATE_TEXT);
    refuseAddress(path, ADDRESS_TEXT, check);
    advise(path.gstNumber, wrongGstNumber, 'Please enter valid GST number');
    // The entity type is taken out, so a rejected customer can still change it; the loop locks all
    // the others.
    const { customerCorporateType: _, ...fixed } = NONE;
    for (const name of Object.keys(fixed) as (keyof typeof fixed)[]) disabled(path[name], { when: () => rejected() });
  });

  /** An optional text that was emptied is sent empty, or the old one would stay. */
  const optional = (name: 'tradeName' | 'gstNumber'): string | undefined =>
    info()[name] || (fields[name]().dirty() ? '' : undefined);

  return {
    info: info.asReadonly(),
    fields,
    today,
    /** Whether it is worth trying to go on; what is still wrong shows then. */
    ready: computed(() => {
      // A rejected application needs only an entity type, since the rest is locked. Otherwise an
      // empty name still counts as ready, but one that is filled in wrongly does not.
      const { customerName, customerCorporateType, emailId, address, state, city, pincode } = info();
      const date = isOwner() ? info().dateOfBirth : info().incorporationDate;
      if (rejected()) return !!customerCorporateType;
      const { customerName: name, emailId: email, pincode: pin } = fields;
      return (
        [customerCorporateType, emailId, date, address, state, city, pincode].every(Boolean) &&
        !(customerName && name().invalid()) &&
        email().valid() &&
        pin().valid()
      );
    }),
    complete: computed(() => !holdsUp(fields)),
    panTaken: (): void => {
      // The PAN has to be remembered for the rule to refuse it; touching the field lets the
      // message show.
      taken.set(info().panNumber);
      fields.panNumber().markAsTouched();
    },
    fill(saved: CustomerBasicInfo): void {
      // Keeps the first 10 characters, year to day, as a date input takes no time of day. An empty
      // text stays empty.
      const day = (date: string): string => date.slice(0, 10);
      const texts = textsOf(NONE, saved) as typeof NONE;
      stored.set({ ...texts, dateOfBirth: day(texts.dateOfBirth), incorporationDate: day(texts.incorporationDate) });
      info.set(stored());
    },
    request(mobileNumber: string, customerType: string): CustomerBasicInfo {
      const { customerName, emailId, address, state, pincode, city, panNumber, dateOfBirth, incorporationDate } =
        info();
      // The cast hides the empty choice, so a request makes sense only once an entity type is
      // chosen.
      const customerCorporateType = info().customerCorporateType as EntityType;
      return {
        customerName,
        mobileNumber,
        emailId,
        address,
        state,
        pincode,
        city,
        panNumber,
        ...(isOwner() && { tradeName: optional('tradeName') }),
        gstNumber: optional('gstNumber'),
        customerType,
        customerCorporateType,
        ...(isOwner() ? { dateOfBirth } : { incorporationDate }),
      };
    },
  };
}
