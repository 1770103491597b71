import { computed, effect, inject, signal, untracked } from '@angular/core';
import { form, readonly, validate } from '@angular/forms/signals';
import { timeout } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session/session-store';
import { numericOnly, validateIFSCCode } from '../../services/core/text/validators';
import type { CustomerAccountInfo, EntityType } from '../../services/records/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import { holdsUp, isMissing, refuse, refuseChange, textsOf } from './rules';

export interface BankAccount {
  /** Whether the account is with the issuing bank, which then knows all but its number. Unanswered at first. */
  vivaAccHolder: boolean | null;
  accNumber: string;
  ifscCode: string;
  bankName: string;
  branchName: string;
  bankAddress: string;
  accType: 'SAVING' | 'CURRENT' | '';
  customerCorporateType: EntityType | '';
}

const TEXTS = {
  accNumber: '',
  ifscCode: '',
  bankName: '',
  branchName: '',
  bankAddress: '',
  accType: '',
  customerCorporateType: '',
} as const;
const NONE: BankAccount = { ...TEXTS, vivaAccHolder: null };

/** Who has waited so many milliseconds for the name of the bank enters it. */
const PATIENCE = 20_000;

const ownBank = (ifsc: string): boolean => /^viva/i.test(ifsc);

export type BankAccountForm = ReturnType<typeof bankAccountForm>;

/**
 * An account whose bank is found by its IFSC code. `asksHolder`: agents also ask whether it is with the issuing bank, and
 * what kind of company has it. For a page's constructor.
 */
export function bankAccountForm({ leastDigits, asksHolder = false }: { leastDigits: number; asksHolder?: boolean }) {
  const common = inject(CommonService);
  const service = inject(onboardingService);
  const account = signal(NONE);
  /** As it was read. */
  const stored = signal(NONE);
  /** The number that another customer has. */
  const taken = signal('');
  const lookup = signal<'none' | 'looking' | 'found' | 'unknown' | 'unanswered'>('none');
  const ifscCode = computed(() => account().ifscCode);
  /** Which bank it is has to be told only of other banks: the lookup holds up nobody else. */
  const otherBank = computed(() => !asksHolder || account().vivaAccHolder === false);
  /** The code that the bank's fields belong to. */
  let known = '';

  const fields = form(account, (path) => {
    const wrongNumber = (text: string): boolean => text.length < leastDigits || numericOnly(text);
    refuseChange(stored)(path.accNumber, wrongNumber, 'Please enter valid account number');
    refuse(path.accNumber, (text) => !!text && text === taken(), 'Account number already present.');
    const isStored = (text: string): boolean =>
      !!text && text === stored().ifscCode && account().vivaAccHolder === stored().vivaAccHolder;
    const wrongCode = (text: string): boolean =>
      !isStored(text) &&
      (validateIFSCCode(text) ||
        (lookup() === 'unknown' && otherBank()) ||
        (asksHolder && ownBank(text) !== (account().vivaAccHolder === true)));
    refuse(path.ifscCode, wrongCode, 'Please enter valid IFSC Code');
    validate(path.ifscCode, () =>
      lookup() === 'unanswered' && otherBank()
        ? { kind: 'hint', message: 'The bank could not be looked up. Please enter it below.' }
        : undefined,
    );
    const missing = (text: string): boolean => otherBank() && isMissing(text);
    // An agent on the road need not know what the lookup could not tell.
    refuse(path.bankName, (name) => !asksHolder && isMissing(name), 'Please enter bank name');
    // Nobody types another bank than the lookup has found.
    for (const name of [path.bankName, path.branchName, path.bankAddress])
      readonly(name, { when: () => lookup() === 'found' });
    refuse(path.accType, missing, 'Please select account type');
    refuse(path.customerCorporateType, (type) => asksHolder && missing(type), 'Please select entity type');
  });

  /** An older code's bank must never be saved with a newer code. */
  async function getBankDetails(ifsc: string): Promise<void> {
    known = ifsc;
    account.update((old) => ({ ...old, bankName: '', branchName: '', bankAddress: '' }));
    lookup.set('none');
    if (validateIFSCCode(ifsc)) return;
    lookup.set('looking');
    sessionStore.set('ifsc', ifsc);
    const answer = await common.request(service.getBankDetails(ifsc).pipe(timeout(PATIENCE)));
    if (known !== ifsc) return;
    lookup.set(!answer.ok ? 'unanswered' : answer.reply.BANK ? 'found' : 'unknown');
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
    complete: computed(
      () =>
        !(lookup() === 'looking' && otherBank()) &&
        !(asksHolder && account().vivaAccHolder === null) &&
        !holdsUp(fields),
    ),
    asksHolder,
    otherBank,
    numberTaken(): void {
      taken.set(account().accNumber);
      fields.accNumber().markAsTouched();
    },
    /** An account that was saved before, with its bank. */
    fill(saved: Partial<CustomerAccountInfo>): void {
      const texts = { ...NONE, ...textsOf(TEXTS, saved) } as BankAccount;
      known = texts.ifscCode;
      lookup.set('none');
      // Whoever is not asked about it cannot take back what an agent once answered.
      const vivaAccHolder = asksHolder ? (saved.vivaAccHolder ?? null) : null;
      stored.set({ ...texts, vivaAccHolder });
      account.set(stored());
    },
    /** `type` is given where the account does not ask for it. */
    request(type: EntityType | '' = account().customerCorporateType): CustomerAccountInfo {
      const { vivaAccHolder, accNumber, ifscCode, bankName, branchName, bankAddress, accType } = account();
      const bank = { bankName, branchName, bankAddress, accType: accType || null, customerCorporateType: type || null };
      const none = { bankName: null, branchName: null, bankAddress: null, accType: null, customerCorporateType: null };
      return { vivaAccHolder, accNumber, ifscCode, ...(otherBank() ? bank : none) };
    },
  };
}
