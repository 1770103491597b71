import { Component, computed, effect, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { format } from 'date-fns';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onHardwareBack } from '../../services/core/page-life';
import { sessionStore } from '../../services/core/session-store';
import type { CustomerOnboardingRecord } from '../../services/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { Id, SelfOnboardingHandoff } from '../../services/records';
import { ActionDirective } from '../../ui/page/action.directive';
import { FailedComponent } from '../../ui/page/failed.component';
import { bankAccountForm } from '../../ui/onboarding/bank-account';
import { BankAccountComponent } from '../../ui/onboarding/bank-account.component';
import { isTaken } from '../../ui/onboarding/rules';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { problemFinder } from '../../ui/forms/problem-finder';
import { WizardStepComponent } from '../../ui/page/wizard-step.component';
import { basicInfoForm } from './basic-info';
import { BasicInfoComponent } from './basic-info.component';
import { type AskedDocument, documentsRequest, onSubDoc, submitValue } from '../../ui/onboarding/corporate-documents';
import { CorporateDocumentsComponent } from '../../ui/onboarding/corporate-documents.component';

const STEPS = ['Basic Info', 'Account Details', 'Documents'];

/** A company registers itself, goes on with a registration, or sends a rejected application again. */
@Component({
  selector: 'app-self-onboarding',
  imports: [
    ActionDirective,
    BankAccountComponent,
    BasicInfoComponent,
    CorporateDocumentsComponent,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    WizardStepComponent,
  ],
  templateUrl: './self-onboarding.page.html',
})
@Guarded('self-onboarding.page')
export class SelfOnboardingPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  private readonly showProblem = problemFinder();
  private readonly content = viewChild.required(IonContent);
  private readonly handOff = this.commonService.dataReceive<SelfOnboardingHandoff>();

  protected readonly steps = STEPS;
  protected readonly step = signal(1);
  protected readonly mobileNumber = signal(this.handOff?.mobileNumber ?? '');
  protected readonly customerId = signal<Id | undefined>(this.handOff?.customerId);
  private readonly rejectedCustomer = signal(!!this.handOff?.rejectedCustomer);
  private customerType = 'CORPORATE';

  protected readonly basicInfo = basicInfoForm({
    rejected: this.rejectedCustomer,
    today: format(new Date(), 'yyyy-MM-dd'),
  });
  protected readonly bankAccount = bankAccountForm({ leastDigits: 11 });
  /** Unknown until the backend has said what it asks of this kind of company. */
  protected readonly documentList = signal<AskedDocument[] | undefined>(undefined);
  protected readonly submitValue = computed(() => submitValue(this.documentList() ?? []));

  /** Whether the fields hold what was saved before. */
  protected readonly loaded = signal(this.handOff?.customerId === undefined);
  protected readonly failure = signal<string | undefined>(undefined);

  constructor() {
    onHardwareBack(this.back);
    effect(() => {
      if (this.step()) void this.content().scrollToTop();
    });
    if (!this.loaded()) void this.getDetails();
  }

  /** One step back. Nothing is saved or deleted. */
  protected readonly back = (): void => {
    if (this.step() > 1) return this.step.update((step) => step - 1);
    const handOff = { mobileNumber: this.mobileNumber(), newOnboard: true, rejectedCustomer: this.rejectedCustomer() };
    this.commonService.dataSent(handOff satisfies SelfOnboardingHandoff);
    void this.nav.navigateBack('/login');
  };

  /** After a save the fields are as the user left them; only what the backend asks for next is new. */
  protected async getDetails(): Promise<void> {
    this.documentList.set(undefined);
    this.failure.set(undefined);
    const asked = this.onboardingService.getDetailsSelfOnboarding(this.customerId()!);
    const answer = await this.commonService.request(asked, { loader: true });
    const record = answer.ok ? answer.reply.data : undefined;
    if (!record) return this.failure.set(answer.ok ? '' : answer.text);
    const { corporateDocDetails, rejected } = record.customerCorporateDocumentDTO ?? {};
    this.documentList.set(onSubDoc(corporateDocDetails));
    this.customerId.update((id) => record.customerId ?? id);
    this.rejectedCustomer.update((old) => rejected ?? old);
    if (!this.loaded()) this.resume(record);
  }

  private resume({
    customerBasicInfoDTO: basic = {},
    customerAccountInfoDTO: account,
  }: CustomerOnboardingRecord): void {
    this.basicInfo.fill(basic);
    if (account) this.bankAccount.fill(account);
    this.mobileNumber.update((number) => basic.mobileNumber ?? number);
    this.customerType = basic.customerType ?? this.customerType;
    const documented = this.documentList()!.every(({ corpDocumentId }) => corpDocumentId);
    if (!this.rejectedCustomer()) this.step.set(!account ? 2 : !documented ? 3 : 1);
    this.loaded.set(true);
  }

  protected selectEnType(): void {
    if (this.customerId() !== undefined && this.documentList()?.[0]?.corpDocumentOriginalName) void this.docChange();
  }

  private docChange(): Promise<void> {
    return this.commonService.tell('Note : Modifying the entity type will delete associated documents', {
      button: 'Ok',
    });
  }

  protected readonly checkMoE = async (): Promise<void> => {
    if (this.rejectedCustomer()) return this.step.set(2);
    if (!this.basicInfo.complete()) {
      this.basicInfo.fields().markAsTouched();
      return this.showProblem();
    }
    const { emailId } = this.basicInfo.info();
    const asked = this.onboardingService.checkMoESelfOnboarding(this.mobileNumber(), emailId, this.customerId());
    if ((await this.commonService.attempt(asked)) && (await this.checkPanNo())) await this.addBasicDetails();
  };

  private async checkPanNo(): Promise<boolean> {
    const { panNumber } = this.basicInfo.info();
    const asked = this.onboardingService.checkPanNoSelfOnboarding(panNumber, this.customerId());
    const answer = await this.commonService.request(asked, { loader: true });
    const taken = isTaken(answer, 'AM437');
    if (taken) {
      this.basicInfo.panTaken();
      this.showProblem();
    } else if (taken === undefined && !answer.ok) await this.commonService.errorToast(answer.text);
    return taken === false;
  }

  private async addBasicDetails(): Promise<void> {
    const customerBasicInfoDTO = this.basicInfo.request(this.mobileNumber(), this.customerType);
    const request = { customerId: this.customerId(), customerBasicInfoDTO };
    const reply = await this.commonService.attempt(this.onboardingService.addBasicInfoSelfOnboarding(request));
    if (!reply) return;
    void this.commonService.simpleToast(reply.data.respMessage ?? '');
    this.customerId.update((id) => reply.data.customerId ?? id);
    sessionStore.set('onboardCustomerId', this.customerId());
    this.step.set(2);
    await this.getDetails();
  }

  protected readonly goToDoc = async (): Promise<void> => {
    if ((await this.checkId()) && (await this.checkAccNo())) await this.addAccountDetails();
  };

  private async checkId(): Promise<boolean> {
    return !!(await this.commonService.attempt(this.onboardingService.checkId(this.customerId()!)));
  }

  private async checkAccNo(): Promise<boolean> {
    const { accNumber } = this.bankAccount.account();
    const asked = this.onboardingService.checkAccNoSelfOnboarding(accNumber, this.customerId());
    const answer = await this.commonService.request(asked, { loader: true });
    const taken = isTaken(answer, 'CO121');
    if (taken) {
      this.bankAccount.numberTaken();
      this.showProblem();
    } else if (taken === undefined && !answer.ok) await this.commonService.errorToast(answer.text);
    return taken === false;
  }

  private async addAccountDetails(): Promise<void> {
    const { accNumber, ifscCode, bankName, branchName, bankAddress, accType } = this.bankAccount.account();
    const customerAccountInfoDTO = {
      vivaAccHolder: null,
      accNumber,
      ifscCode,
      bankName,
      branchName,
      bankAddress,
      accType: accType || null,
      customerCorporateType: this.basicInfo.info().customerCorporateType || null,
    };
    const request = { customerId: this.customerId(), customerAccountInfoDTO };
    const reply = await this.commonService.attempt(this.onboardingService.addAccInfoSelfOnboarding(request));
    if (!reply) return;
    void this.commonService.simpleToast(reply.data.respMessage ?? '');
    this.step.set(3);
    await this.getDetails();
  }

  protected readonly addDocuments = async (): Promise<void> => {
    const request = {
      customerId: this.customerId(),
      rejected: this.rejectedCustomer(),
      corporateDocDetails: documentsRequest(this.documentList() ?? []),
    };
    const reply = await this.commonService.attempt(this.onboardingService.addCorpDocumentSelfOnboarding(request));
    if (!reply) return;
    if (this.rejectedCustomer()) await this.successRejectCustomer();
    else await this.successMessage(reply.message ?? '');
  };

  private async successMessage(text: string): Promise<void> {
    await this.commonService.tell(text, { button: 'Ok', stays: true });
    this.commonService.dataSent(undefined);
    await this.nav.navigateRoot('/login');
  }

  private async successRejectCustomer(): Promise<void> {
    const text =
      'Your Application changes have been submitted successfully. You may continue using Trip Management and other services on our App.';
    await this.commonService.tell(text, { button: 'Ok', stays: true });
    const user = this.commonService.getUserDetails();
    // The next start of the app would ask for it again.
    if (user) sessionStore.setJson('userDetails', { ...user, rejectionDetails: undefined });
    await this.nav.navigateRoot('/tabs/home');
  }
}
