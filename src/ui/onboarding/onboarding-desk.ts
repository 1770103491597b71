import { inject, signal } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { isRefused } from '../../services/core/answer';
import { sessionStore } from '../../services/core/session-store';
import type {
  AccountInfoRequest,
  BasicInfoRequest,
  CustomerBasicInfo,
  CustomerOnboardingRecord,
  DuplicateCheck,
  EntityType,
  Saved,
} from '../../services/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { Id } from '../../services/records';
import type { LocalReply, SuccessReply } from '../../services/replies';
import { problemFinder } from '../forms/problem-finder';
import type { BankAccountForm } from './bank-account';
import { isTaken } from './rules';

/** What the backend offers to those who register themselves, and likewise to agents. */
interface Operations {
  getDetails: (id: Id) => Observable<SuccessReply<CustomerOnboardingRecord>>;
  checkPanNo: (pan: string, id?: Id) => Observable<SuccessReply<DuplicateCheck>>;
  addBasicInfo: (request: BasicInfoRequest) => Observable<SuccessReply<Saved> | LocalReply>;
  checkAccNo: (accNumber: string, id?: Id) => Observable<SuccessReply<DuplicateCheck>>;
  addAccInfo: (request: AccountInfoRequest) => Observable<SuccessReply<Saved> | LocalReply>;
  /** The customer whom a first save without an answer may have left behind. */
  find: () => Observable<{ customerId?: Id }>;
}

interface DeskOptions {
  /** Whom the page was opened for; nobody yet for a new customer. */
  customerId?: Id;
  operations: Operations;
  /** Takes what was read. */
  read: (record: CustomerOnboardingRecord) => void;
  /** Tells what a save has answered. */
  told: (text: string) => unknown;
}

/** Reads, checks and saves the customer on whom a wizard works. For a page's constructor. */
export function onboardingDesk({ customerId, operations, read, told }: DeskOptions) {
  const common = inject(CommonService);
  const service = inject(onboardingService);
  const showProblem = problemFinder();
  const id = signal(customerId);
  const failure = signal<string | undefined>(undefined);
  /** The first save failed, but may have arrived. Sent again without an id, it would be refused or make a second customer. */
  let unsure = false;

  /** A reply that names nobody leaves the customer who he is. */
  const name = (told?: Id): void => id.update((old) => told ?? old);

  /** Whether it is known by now if there is a customer already. */
  async function settled(): Promise<boolean> {
    if (!unsure) return true;
    const here = common.visit();
    const answer = await common.request(operations.find(), { loader: true });
    if (answer.ok) {
      name(answer.reply.customerId);
      unsure = false;
    } else await common.errorToast(answer.text);
    return !unsure && here();
  }

  /** Whether no other customer has the value. `mark` shows at its field that one has. */
  async function isFree(
    asked: Observable<SuccessReply<DuplicateCheck>>,
    code: Parameters<typeof isTaken>[1],
    mark: () => void,
  ): Promise<boolean> {
    const here = common.visit();
    const answer = await common.request(asked, { loader: true });
    if (!here()) return false;
    const taken = isTaken(answer, code);
    if (taken) {
      mark();
      showProblem();
    } else if (taken === undefined && !answer.ok) await common.errorToast(answer.text);
    return taken === false;
  }

  /** A first save may arrive though its answer does not. The browser sends it again, and it is refused: it is there. */
  const orFound = (save: ReturnType<Operations['addBasicInfo']>): typeof save =>
    save.pipe(
      switchMap((reply) =>
        isRefused(reply)
          ? operations.find().pipe(
              map((found) => (found.customerId === undefined ? reply : { success: true, data: found })),
              catchError(() => of(reply)),
            )
          : of(reply),
      ),
    );

  return {
    customerId: id.asReadonly(),
    /** Why the customer could not be read. */
    failure: failure.asReadonly(),
    showProblem,
    settled,

    async load(): Promise<void> {
      failure.set(undefined);
      const answer = await common.request(operations.getDetails(id()!), { loader: true });
      const record = answer.ok ? answer.reply.data : undefined;
      if (!record) return failure.set(answer.ok ? '' : answer.text);
      name(record.customerId);
      read(record);
    },

    tellTypeChange: (): Promise<void> =>
      common.tell('Note : Modifying the entity type will delete associated documents', { button: 'Ok' }),

    isPanFree: (pan: string, mark: () => void): Promise<boolean> =>
      isFree(operations.checkPanNo(pan, id()), 'AM437', mark),

    /** Gives whether the wizard may go on. */
    async saveBasicInfo(customerBasicInfoDTO: CustomerBasicInfo): Promise<boolean> {
      const save = operations.addBasicInfo({ customerId: id(), customerBasicInfoDTO });
      const outcome = await common.change(id() === undefined ? orFound(save) : save);
      if (outcome.state === 'done') {
        name(outcome.reply.data?.customerId);
        sessionStore.set('onboardCustomerId', id());
        told(outcome.reply.data?.respMessage ?? '');
      }
      unsure = id() === undefined;
      return outcome.state === 'done' && outcome.here;
    },

    /** `type`: the kind of company, where the account does not ask for it. Gives whether the wizard may go on. */
    async saveAccount(account: BankAccountForm, type?: EntityType | ''): Promise<boolean> {
      if (!(await common.attempt(service.checkId(id()!)))) return false;
      const { accNumber } = account.account();
      if (!(await isFree(operations.checkAccNo(accNumber, id()), 'CO121', account.numberTaken))) return false;
      const request = { customerId: id(), customerAccountInfoDTO: account.request(type) };
      const outcome = await common.change(operations.addAccInfo(request));
      if (outcome.state !== 'done') return false;
      told(outcome.reply.data?.respMessage ?? '');
      return outcome.here;
    },
  };
}
