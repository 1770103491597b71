import { computed, inject, linkedSignal, signal } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { fateOf, isYes, numbered, orNo, withData } from '../../services/core/request/answer';
import { pinHistory } from '../../services/core/page/exit';
import { fetched } from '../../services/core/request/fetched';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import type {
  AccountInfoRequest,
  BasicInfoRequest,
  CorporateDocumentEntry,
  CustomerBasicInfo,
  CustomerOnboardingRecord,
  DuplicateCheck,
  EntityType,
  Saved,
} from '../../services/records/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { Id } from '../../services/records/records';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { mayLeave } from '../forms/may-leave';
import { problemFinder } from '../forms/problem-finder';
import type { WizardAction, WizardStep } from '../forms/wizard-frame.component';
import { bankAccountForm } from './bank-account';
import { type AskedDocument, hasAdded, submitted, withAdded } from './corporate-documents';
import type { DocumentRoad } from './corporate-documents.component';
import { isTaken } from './rules';
import { wizardSteps } from './wizard-steps';

interface OnboardingStep extends WizardStep {
  /** What its button says: by default "Next". Without a text there is no button. */
  button?: () => string | undefined;
  ready: () => boolean | undefined;
  /** Checks and saves what was entered. Gives whether the next step may follow. */
  run: () => Promise<boolean>;
}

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

interface WizardOptions {
  /** Whom the page was opened for; nobody yet for a new customer. */
  customerId?: Id;
  /** The last two ask for the bank account and for the documents. */
  steps: readonly OnboardingStep[];
  account: Parameters<typeof bankAccountForm>[0];
  /** The documents that the backend asks for, as this wizard shows them. */
  documents: (asked?: readonly CorporateDocumentEntry[]) => AskedDocument[];
  road: DocumentRoad;
  operations: Operations;
  /** Takes what was read. `first`: the fields hold nothing of it yet. */
  read: (record: CustomerOnboardingRecord, first: boolean) => void;
  /** Tells what a save has answered. */
  told: (text: string) => unknown;
  /** Whether something that was entered before the bank account is not saved yet. */
  unsaved: () => boolean;
  /** Back from the first step. */
  leave: () => unknown;
}

const isSame = (one: object, other: object): boolean => JSON.stringify(one) === JSON.stringify(other);

const customerOf = (reply: SuccessReply<Saved> | LocalReply): Id | undefined =>
  (reply as SuccessReply<Saved>).data?.customerId;

export type OnboardingWizard = ReturnType<typeof onboardingWizard>;

/** Takes a company on, step by step; `app-onboarding-wizard` shows it. For a page's constructor. */
export function onboardingWizard({ steps, operations, road, told, ...options }: WizardOptions) {
  const common = inject(CommonService);
  const service = inject(onboardingService);
  const showProblem = problemFinder();
  const bankAccount = bankAccountForm(options.account);

  const { step, go, next, saving } = wizardSteps(steps);
  const id = signal(options.customerId);
  /** Whether the fields hold what was saved before. */
  const loaded = signal(options.customerId === undefined);
  /** The first save failed, but may have arrived. Sent again without an id, it would be refused or make a second customer. */
  let unsure = false;

  const record = fetched(async () => withData(await common.request(operations.getDetails(id()!))), { still: true });
  /** They outlast the record, which is read again after each save. */
  const documents = linkedSignal<CustomerOnboardingRecord | undefined, AskedDocument[]>({
    source: () => record.value()?.data,
    computation: (data, { value: before } = { source: data, value: [] }) =>
      data
        ? withAdded(options.documents(data.customerCorporateDocumentDTO?.corporateDocDetails), before, road.choose)
        : before,
  });
  /** Unknown until the backend has said what it asks of this kind of company. */
  const documentList = computed(() => (record.value() ? documents() : undefined));

  /** For what a step saves. */
  const change: CommonService['change'] = (asked, more) => {
    saving();
    return common.change(asked, more);
  };

  /** One step back; what was typed stays. */
  const back = async (): Promise<void> => {
    if (step() > 1) return go(step() - 1);
    const unsaved = options.unsaved() || bankAccount.fields().dirty() || hasAdded(documents());
    if (!unsaved || (await mayLeave(common))) options.leave();
  };

  /** A reply that names nobody leaves the customer who he is. */
  const name = (told?: Id): void => id.update((old) => told ?? old);

  async function getDetails(): Promise<void> {
    record.clear();
    await record.load();
    const data = record.value()?.data;
    if (!data) return;
    name(data.customerId);
    options.read(data, !loaded());
    loaded.set(true);
  }

  /** Whether no other customer has the value. `mark` shows at its field that one has. */
  async function isFree(
    asked: Observable<SuccessReply<DuplicateCheck>>,
    code: Parameters<typeof isTaken>[1],
    mark: () => void,
  ): Promise<boolean> {
    const waits = common.patience();
    const answer = await common.request(asked, { loader: true });
    if (!waits()) return false;
    const taken = isTaken(answer, code);
    if (taken) {
      mark();
      showProblem();
    } else if (taken === undefined && !answer.ok) await common.errorToast(answer.text);
    return taken === false;
  }

  /**
   * A first save may arrive though its answer does not, or names nobody. The browser sends it again, and it is refused: it
   * is there.
   */
  const orFound = (save: ReturnType<Operations['addBasicInfo']>): typeof save =>
    save.pipe(
      tap((reply) => (unsure = !['unread', 'refused'].includes(fateOf(reply)))), // a clear no leaves no doubt
      switchMap((reply) =>
        isYes(reply, true) && customerOf(reply)
          ? of(reply)
          : operations.find().pipe(
              map((found) => (found.customerId === undefined ? reply : { success: true, data: found })),
              catchError(() => of(reply)),
            ),
      ),
      numbered(customerOf),
    );

  onHardwareBack(back);
  onEnter(() => pinHistory());
  if (!loaded()) void getDetails();

  return {
    steps,
    step,
    go,
    back,
    change,
    action: computed((): WizardAction | undefined => {
      const { button = () => 'Next', ready } = steps[step() - 1];
      const text = button();
      return text ? { text, ready: loaded() && !!ready(), run: next } : undefined;
    }),

    customerId: id.asReadonly(),
    loaded: loaded.asReadonly(),
    /** Why the customer could not be read. */
    failed: record.failed,
    failure: record.failure,
    getDetails,

    bankAccount,
    documents,
    documentList,
    /** The backend has taken them as they were `sent`. */
    documentsSaved: (sent: readonly AskedDocument[]): void => documents.update((list) => submitted(list, sent)),
    road,
    showProblem,

    tellTypeChange: (): Promise<void> =>
      common.tell('Note : Modifying the entity type will delete associated documents', { button: 'Ok' }),

    /** Whether it is known by now if there is a customer already. */
    async settled(): Promise<boolean> {
      if (!unsure) return true;
      const waits = common.patience();
      const answer = orNo(await common.request(operations.find(), { loader: true })); // a no: there is none
      if (answer.ok) {
        name(answer.reply.customerId);
        unsure = false;
      } else await common.errorToast(answer.text);
      return !unsure && waits();
    },

    isPanFree: (pan: string, mark: () => void): Promise<boolean> =>
      isFree(operations.checkPanNo(pan, id()), 'AM437', mark),

    /** Calls `saved` where nothing else was `entered` meanwhile. Gives whether the wizard may go on. */
    async saveBasicInfo(entered: () => CustomerBasicInfo, saved: () => void): Promise<boolean> {
      const customerBasicInfoDTO = entered();
      const save = operations.addBasicInfo({ customerId: id(), customerBasicInfoDTO });
      unsure = id() === undefined; // who goes back meanwhile must not be told that the customer's own PAN is taken
      const outcome = await change(id() === undefined ? orFound(save) : save);
      if (outcome.state === 'done') {
        name(outcome.reply.data?.customerId);
        sessionStore.set('onboardCustomerId', id());
        told(outcome.reply.data?.respMessage ?? '');
        void getDetails();
      }
      unsure &&= id() === undefined;
      if (outcome.state !== 'done' || !outcome.awaited) return false;
      if (!isSame(entered(), customerBasicInfoDTO)) return false;
      saved();
      return true;
    },

    /** `type`: the kind of company, where the account does not ask for it. Gives whether the wizard may go on. */
    async saveAccount(type?: EntityType | ''): Promise<boolean> {
      if (!(await common.attempt(service.checkId(id()!)))) return false;
      const { accNumber } = bankAccount.account();
      if (!(await isFree(operations.checkAccNo(accNumber, id()), 'CO121', bankAccount.numberTaken))) return false;
      const customerAccountInfoDTO = bankAccount.request(type);
      const outcome = await change(operations.addAccInfo({ customerId: id(), customerAccountInfoDTO }));
      if (outcome.state !== 'done') return false;
      if (isSame(bankAccount.request(type), customerAccountInfoDTO)) bankAccount.fields().reset();
      told(outcome.reply.data?.respMessage ?? '');
      if (bankAccount.otherBank()) void getDetails(); // the bank asks its own customers for no documents
      return outcome.awaited;
    },
  };
}
