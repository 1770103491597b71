import { Component, computed, effect, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { format } from 'date-fns';
import { map } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onHardwareBack } from '../../services/core/page-life';
import { pdfValidation1 } from '../../services/core/upload-rules';
import { sessionStore } from '../../services/core/session-store';
import type { CustomerOnboardingRecord } from '../../services/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { SelfOnboardingHandoff } from '../../services/records';
import { ActionDirective } from '../../ui/page/action.directive';
import { FailedComponent } from '../../ui/page/failed.component';
import { bankAccountForm } from '../../ui/onboarding/bank-account';
import { BankAccountComponent } from '../../ui/onboarding/bank-account.component';
import { onboardingDesk } from '../../ui/onboarding/onboarding-desk';
import { wizardSteps } from '../../ui/onboarding/wizard-steps';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { WizardStepComponent } from '../../ui/page/wizard-step.component';
import { basicInfoForm } from './basic-info';
import { BasicInfoComponent } from './basic-info.component';
import {
  type AskedDocument,
  documentsRequest,
  onSubDoc,
  onSubDocChange,
  submitValue,
} from '../../ui/onboarding/corporate-documents';
import { CorporateDocumentsComponent, type DocumentRoad } from '../../ui/onboarding/corporate-documents.component';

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
  private readonly content = viewChild.required(IonContent);
  private readonly handOff = this.commonService.dataReceive<SelfOnboardingHandoff>();

  protected readonly steps = STEPS;
  private readonly wizard = wizardSteps();
  protected readonly step = this.wizard.now;
  protected readonly mobileNumber = signal(this.handOff?.mobileNumber ?? '');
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

  protected readonly documentRoad: DocumentRoad = {
    rules: {
      fits: pdfValidation1,
      dotText: "File name should not contain '.'",
      typeText: 'Only jpg , jpeg, pdf and png are allowed',
      sizeText: 'File size should not be  more than 20MB',
    },
    upload: (file, type) => this.onboardingService.addDocumentSelfOnboarding(file, type),
    remove: (docId) => this.onboardingService.deleteDocument(docId, this.desk.customerId()!),
    shortName: (name) => name.slice(0, 25),
    choose: onSubDocChange,
  };

  /** Whether the fields hold what was saved before. */
  protected readonly loaded = signal(this.handOff?.customerId === undefined);
  protected readonly desk = onboardingDesk({
    customerId: this.handOff?.customerId,
    operations: {
      getDetails: (id) => this.onboardingService.getDetailsSelfOnboarding(id),
      checkPanNo: (pan, id) => this.onboardingService.checkPanNoSelfOnboarding(pan, id),
      addBasicInfo: (request) => this.onboardingService.addBasicInfoSelfOnboarding(request),
      checkAccNo: (number, id) => this.onboardingService.checkAccNoSelfOnboarding(number, id),
      addAccInfo: (request) => this.onboardingService.addAccInfoSelfOnboarding(request),
      find: () =>
        this.onboardingService
          .checkIncompleteOnboarding(this.mobileNumber())
          .pipe(map(({ data }) => ({ customerId: data?.customerId }))),
    },
    read: (record) => this.read(record),
    told: (text) => this.commonService.simpleToast(text),
  });

  constructor() {
    onHardwareBack(this.back);
    effect(() => {
      if (this.step()) void this.content().scrollToTop();
    });
    if (!this.loaded()) void this.getDetails();
  }

  /** One step back. Nothing is saved or deleted. */
  protected readonly back = (): void => {
    void this.commonService.hideLoader();
    if (this.step() > 1) return this.wizard.go(this.step() - 1);
    const handOff = { mobileNumber: this.mobileNumber(), newOnboard: true, rejectedCustomer: this.rejectedCustomer() };
    this.commonService.dataSent(handOff satisfies SelfOnboardingHandoff);
    void this.nav.navigateBack('/login');
  };

  protected async getDetails(): Promise<void> {
    this.documentList.set(undefined);
    await this.desk.load();
  }

  /** After a save the fields are as the user left them; only what the backend asks for next is new. */
  private read(record: CustomerOnboardingRecord): void {
    const { corporateDocDetails, rejected } = record.customerCorporateDocumentDTO ?? {};
    this.documentList.set(onSubDoc(corporateDocDetails));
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
    if (!this.rejectedCustomer()) this.wizard.go(!account ? 2 : !documented ? 3 : 1);
    this.loaded.set(true);
  }

  protected selectEnType(): void {
    if (this.desk.customerId() !== undefined && this.documentList()?.[0]?.corpDocumentOriginalName)
      void this.desk.tellTypeChange();
  }

  protected readonly checkMoE = async (): Promise<void> => {
    if (this.rejectedCustomer()) return this.wizard.go(2);
    if (!this.basicInfo.complete()) {
      this.basicInfo.fields().markAsTouched();
      return this.desk.showProblem();
    }
    const here = this.wizard.stay();
    if (!(await this.desk.settled())) return;
    const { emailId, panNumber } = this.basicInfo.info();
    const asked = this.onboardingService.checkMoESelfOnboarding(this.mobileNumber(), emailId, this.desk.customerId());
    if (!(await this.commonService.attempt(asked))) return;
    if (!(await this.desk.isPanFree(panNumber, this.basicInfo.panTaken))) return;
    if (!(await this.desk.saveBasicInfo(this.basicInfo.request(this.mobileNumber(), this.customerType)))) return;
    if (here()) this.wizard.go(2);
    await this.getDetails();
  };

  protected readonly goToDoc = async (): Promise<void> => {
    const here = this.wizard.stay();
    if (!(await this.desk.saveAccount(this.bankAccount, this.basicInfo.info().customerCorporateType))) return;
    if (here()) this.wizard.go(3);
    await this.getDetails();
  };

  protected readonly addDocuments = async (): Promise<void> => {
    const request = {
      customerId: this.desk.customerId(),
      rejected: this.rejectedCustomer(),
      corporateDocDetails: documentsRequest(this.documentList() ?? []),
    };
    const outcome = await this.commonService.change(this.onboardingService.addCorpDocumentSelfOnboarding(request));
    if (outcome.state !== 'done' || !outcome.here) return;
    if (this.rejectedCustomer()) await this.successRejectCustomer();
    else await this.successMessage(outcome.reply.message ?? '');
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
