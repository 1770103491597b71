import { computed, type Signal, signal } from '@angular/core';
import { disabled, form } from '@angular/forms/signals';
import { emailOnly, validatePANNo } from '../../services/core/validators';
import type { CustomerBasicInfo, EntityType } from '../../services/onboarding.records';
import {
  advise,
  holdsUp,
  isMissing,
  refuse,
  wrongAddress,
  wrongGstNumber,
  wrongName,
  wrongPinCode,
} from '../../ui/onboarding/rules';

const NAME_TEXT = 'Name should contain minimum 3 characters and should not contain special characters.';
const ADDRESS_TEXT = 'Address should contain minimum 3 characters and should not contain special characters.';

const NONE = {
  customerCorporateType: '' as EntityType | '',
  customerName: '',
  tradeName: '',
  panNumber: '',
  emailId: '',
  /** Of birth for a sole proprietorship, else of incorporation. */
  date: '',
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
  /** The PAN that another customer has. */
  const taken = signal('');

  const fields = form(info, (path) => {
    refuse(path.customerName, wrongName, NAME_TEXT);
    advise(path.tradeName, (text) => !!text && wrongName(text), NAME_TEXT);
    refuse(path.panNumber, validatePANNo, 'Please enter valid PAN number');
    refuse(path.panNumber, (text) => !!text && text === taken(), 'PAN already present.');
    refuse(path.emailId, emailOnly, 'Please enter valid email.');
    refuse(path.date, (date) => !date || date > today, 'Please enter a date that is not after today.');
    refuse(path.address, wrongAddress, ADDRESS_TEXT);
    refuse(path.state, isMissing, 'Please select state');
    refuse(path.city, isMissing, 'Please select city');
    refuse(path.pincode, wrongPinCode, 'Please enter valid pin code');
    advise(path.gstNumber, wrongGstNumber, 'Please enter valid GST number');
    const { customerCorporateType: _, ...fixed } = NONE;
    for (const name of Object.keys(fixed) as (keyof typeof fixed)[]) disabled(path[name], { when: () => rejected() });
    disabled(path.city, { when: ({ valueOf }) => !valueOf(path.state) });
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
      const { customerName, customerCorporateType, emailId, date, address, state, city, pincode } = info();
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
    panTaken(): void {
      taken.set(info().panNumber);
      fields.panNumber().markAsTouched();
    },
    fill(saved: CustomerBasicInfo): void {
      const { dateOfBirth, incorporationDate } = saved;
      const date = saved.customerCorporateType === 'SPF' ? dateOfBirth : incorporationDate;
      const texts = Object.keys(NONE).map((name) => [name, saved[name as keyof CustomerBasicInfo] ?? '']);
      info.set({ ...(Object.fromEntries(texts) as typeof NONE), date: date?.slice(0, 10) ?? '' });
    },
    request(mobileNumber: string, customerType: string): CustomerBasicInfo {
      const { customerName, emailId, address, state, pincode, city, panNumber, date } = info();
      const customerCorporateType = info().customerCorporateType as EntityType;
      const owner = customerCorporateType === 'SPF';
      return {
        customerName,
        mobileNumber,
        emailId,
        address,
        state,
        pincode,
        city,
        panNumber,
        ...(owner && { tradeName: optional('tradeName') }),
        gstNumber: optional('gstNumber'),
        customerType,
        customerCorporateType,
        ...(owner ? { dateOfBirth: date } : { incorporationDate: date }),
      };
    },
  };
}
