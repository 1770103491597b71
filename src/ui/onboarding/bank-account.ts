import { computed, effect, inject, signal, untracked } from '@angular/core';
import { form, validate } from '@angular/forms/signals';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session-store';
import { numericOnly, validateIFSCCode } from '../../services/core/validators';
import { onboardingService } from '../../services/onboarding.service';
import { holdsUp, isMissing, refuse } from './rules';

export interface BankAccount {
  accNumber: string;
  ifscCode: string;
  bankName: string;
  branchName: string;
  bankAddress: string;
  accType: 'SAVING' | 'CURRENT' | '';
}

const NONE: BankAccount = { accNumber: '', ifscCode: '', bankName: '', branchName: '', bankAddress: '', accType: '' };

export type BankAccountForm = ReturnType<typeof bankAccountForm>;

/** An account whose bank is found by its IFSC code. For a page's constructor. */
export function bankAccountForm({ leastDigits }: { leastDigits: number }) {
  const common = inject(CommonService);
  const service = inject(onboardingService);
  const account = signal(NONE);
  /** The number that another customer has. */
  const taken = signal('');
  const lookup = signal<'none' | 'looking' | 'found' | 'unknown' | 'unanswered'>('none');
  const ifscCode = computed(() => account().ifscCode);
  /** The code that the bank's fields belong to. */
  let known = '';

  const fields = form(account, (path) => {
    const wrongNumber = (text: string): boolean => text.length < leastDigits || numericOnly(text);
    refuse(path.accNumber, wrongNumber, 'Please enter valid account number');
    refuse(path.accNumber, (text) => !!text && text === taken(), 'Account number already present.');
    const wrongCode = (text: string): boolean => validateIFSCCode(text) || lookup() === 'unknown';
    refuse(path.ifscCode, wrongCode, 'Please enter valid IFSC Code');
    validate(path.ifscCode, () =>
      lookup() === 'unanswered'
        ? { kind: 'hint', message: 'The bank could not be looked up. Please enter it below.' }
        : undefined,
    );
    refuse(path.bankName, isMissing, 'Please enter bank name');
    refuse(path.accType, isMissing, 'Please select account type');
  });

  /** An older code's bank must never be saved with a newer code. */
  async function getBankDetails(ifsc: string): Promise<void> {
    known = ifsc;
    account.update((old) => ({ ...old, bankName: '', branchName: '', bankAddress: '' }));
    lookup.set('none');
    if (validateIFSCCode(ifsc)) return;
    lookup.set('looking');
    sessionStore.set('ifsc', ifsc);
    const answer = await common.request(service.getBankDetails(ifsc));
    if (known !== ifsc) return;
    lookup.set(answer.ok ? 'found' : answer.answered ? 'unknown' : 'unanswered');
    if (!answer.ok) return;
    const { BANK: bankName, BRANCH: branchName, ADDRESS: bankAddress } = answer.reply;
    account.update((old) => ({ ...old, bankName, branchName, bankAddress }));
  }

  effect(() => {
    const ifsc = ifscCode();
    if (ifsc !== known) untracked(() => void getBankDetails(ifsc));
  });

  return {
    account: account.asReadonly(),
    fields,
    /** The lookup has filled in the bank, so nobody types another. */
    found: computed(() => lookup() === 'found'),
    complete: computed(() => lookup() !== 'looking' && !holdsUp(fields)),
    numberTaken(): void {
      taken.set(account().accNumber);
      fields.accNumber().markAsTouched();
    },
    /** An account that was saved before, with its bank. */
    fill(saved: Partial<Record<keyof BankAccount, string | null>>): void {
      known = saved.ifscCode ?? '';
      lookup.set('none');
      const texts = Object.keys(NONE).map((name) => [name, saved[name as keyof BankAccount] ?? '']);
      account.set(Object.fromEntries(texts) as BankAccount);
    },
  };
}
