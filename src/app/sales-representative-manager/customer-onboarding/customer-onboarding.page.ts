import { Component, computed, effect, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { format } from 'date-fns';
import { map } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/hand-off';
import { onHardwareBack } from '../../../services/core/page-life';
import { fileNameSmall } from '../../../services/core/upload-rules';
import type { CustomerOnboardingRecord } from '../../../services/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records';
import { DocumentTrayComponent } from '../../../ui/documents/document-tray.component';
import { bankAccountForm } from '../../../ui/onboarding/bank-account';
import { BankAccountComponent } from '../../../ui/onboarding/bank-account.component';
import { agentDocuments, agentDocumentsRequest, type AskedDocument } from '../../../ui/onboarding/corporate-documents';
import { CorporateDocumentsComponent, type DocumentRoad } from '../../../ui/onboarding/corporate-documents.component';
import { onboardingDesk } from '../../../ui/onboarding/onboarding-desk';
import { wizardSteps } from '../../../ui/onboarding/wizard-steps';
import { ActionDirective } from '../../../ui/page/action.directive';
import { FailedComponent } from '../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { WizardStepComponent } from '../../../ui/page/wizard-step.component';
import { CustomerFieldsComponent } from './customer-fields.component';
import { customerForm } from './customer-form';

const STEPS = [
  { heading: 'Basic Info', filled: 0.2 },
  { heading: 'Basic Info', filled: 0.4 },
  { heading: 'Basic Info', filled: 0.6 },
  { heading: 'Account Details', filled: 0.81 },
  { heading: 'Documents', filled: 1 },
];

/** An agent takes a company on, or goes on with one that is not approved yet. */
@Component({
  selector: 'app-customer-onboarding',
  imports: [
    ActionDirective,
    BankAccountComponent,
    CorporateDocumentsComponent,
    CustomerFieldsComponent,
    DocumentTrayComponent,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    WizardStepComponent,
  ],
  templateUrl: './customer-onboarding.page.html',
})
@Guarded('customer-onboarding.page')
export class CustomerOnboardingPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  private readonly content = viewChild.required(IonContent);
  private readonly documentTray = viewChild.required(DocumentTrayComponent);
  /** Whom to go on with; nobody for a new customer. */
  private readonly known = received<Id>()();

  protected readonly steps = STEPS;
  private readonly wizard = wizardSteps();
  protected readonly step = this.wizard.now;
  protected readonly btnName = this.known === undefined ? 'Submit' : 'Update';
  protected readonly tray = signal<'' | 'document'>('');

  protected readonly customer = customerForm({ today: format(new Date(), 'yyyy-MM-dd') });
  protected readonly bankAccount = bankAccountForm({ leastDigits: 10, asksHolder: true });
  /** Unknown until the backend has said what it asks of this kind of company. */
  protected readonly documentList = signal<AskedDocument[] | undefined>(undefined);
  protected readonly documentUploaded = computed(() =>
    this.documentList()?.every(({ documents: [file] }) => file.docId !== undefined),
  );

  protected readonly view = (docId: Id): Promise<void> => this.documentTray().view(docId);
  protected readonly documentRoad: DocumentRoad = {
    rules: {},
    upload: (file, type) => this.onboardingService.addDocument(file, type),
    view: this.view,
    shortName: fileNameSmall,
    choose: (list, at, corpSubDocName) => list.map((one, index) => (index === at ? { ...one, corpSubDocName } : one)),
  };

  /** Whether the fields hold what was saved before. */
  protected readonly loaded = signal(this.known === undefined);
  /** What the PAN service says of a customer whose PAN it has found. */
  private factivaStatus = false;
  /** The number under which a first save went out. */
  private sent = '';
  protected readonly desk = onboardingDesk({
    customerId: this.known,
    operations: {
      getDetails: (id) => this.onboardingService.getDetails(id),
      checkPanNo: (pan, id) => this.onboardingService.checkPanNo(pan, id),
      addBasicInfo: (request) => this.onboardingService.addBasicInfo(request),
      checkAccNo: (number, id) => this.onboardingService.checkAccNo(number, id),
      addAccInfo: (request) => this.onboardingService.addAccInfo(request),
      find: () => {
        const mobileNumber = this.sent;
        const isSent = (one: { mobileNumber: string }): boolean => one.mobileNumber === mobileNumber;
        return this.onboardingService
          .getCustomerList({ pageNo: 0, mobileNumber })
          .pipe(map((reply) => ({ ...reply, customerId: reply.data?.customers?.find(isSent)?.customerId })));
      },
    },
    read: (record) => this.read(record),
    told: (text) => this.tell(text),
  });

  constructor() {
    onHardwareBack(this.back);
    effect(() => {
      if (this.step()) void this.content().scrollToTop();
    });
    if (!this.loaded()) void this.getDetails();
  }

  /** One step back; what was typed stays. */
  protected readonly back = async (): Promise<void> => {
    this.tray.set('');
    void this.commonService.hideLoader();
    if (this.step() > 1) return this.wizard.go(this.step() - 1);
    const unsaved = this.customer.unsaved() || this.bankAccount.fields().dirty();
    if (unsaved && !(await this.mayLeave())) return;
    this.leave(this.desk.customerId() === undefined ? '/tabs/home' : '/customer-info');
  };

  private mayLeave(): Promise<boolean> {
    const message = 'What you have entered for this customer is not saved yet.';
    return this.commonService.ask({ header: 'Leave without saving?', message, yes: 'Leave', danger: true });
  }

  private leave(path = '/customer-info'): void {
    this.commonService.dataSent(undefined);
    void this.nav.navigateBack(path);
  }

  /** The wizard does not wait until it has been read. */
  private tell(text: string): void {
    if (text) void this.commonService.tell(text, { button: 'Ok' });
  }

  protected async getDetails(): Promise<void> {
    this.documentList.set(undefined);
    await this.desk.load();
  }

  /** After a save the fields are as the agent left them; only what the backend asks for next is new. */
  private read(record: CustomerOnboardingRecord): void {
    this.documentList.set(agentDocuments(record.customerCorporateDocumentDTO?.corporateDocDetails));
    if (this.loaded()) return;
    this.customer.fill(record.customerBasicInfoDTO ?? {});
    if (record.customerAccountInfoDTO) this.bankAccount.fill(record.customerAccountInfoDTO);
    this.loaded.set(true);
  }

  protected readonly checkMoE = async (): Promise<void> => {
    const here = this.wizard.stay();
    if (!(await this.desk.settled())) return;
    const { mobileNumber, emailId } = this.customer.info();
    const asked = this.onboardingService.checkMoE(mobileNumber, emailId, this.desk.customerId());
    if ((await this.commonService.attempt(asked)) && here()) this.wizard.go(2);
  };

  protected readonly goToGst = async (): Promise<void> => {
    const here = this.wizard.stay();
    if (!(await this.desk.settled())) return;
    const { panNumber, panValidationRequired } = this.customer.info();
    if (!(await this.desk.isPanFree(panNumber, this.customer.panTaken))) return;
    this.factivaStatus = false;
    if ((!panValidationRequired || (await this.checkPan())) && here()) this.wizard.go(3);
  };

  private async checkPan(): Promise<boolean> {
    const { panNumber, panName, panDob } = this.customer.info();
    const reply = await this.commonService.attempt(this.onboardingService.checkPan(panNumber, panName, panDob));
    if (!reply) return false;
    const { success, message, data: [found] = [] } = reply.data ?? {};
    const text = (success ? found?.message : message) ?? 'The PAN could not be validated.';
    if (success && found && !found.panDetailValidated) {
      await this.panErrPop(text, found.panNoValid);
      return false;
    }
    this.factivaStatus = !!success && !!found?.factivaStatus;
    if (this.factivaStatus || (success && found?.message === 'Success')) return true;
    await this.commonService.errorToast(text);
    return false;
  }

  /** The PAN itself is right, so the name or the date is not. */
  private async panErrPop(message: string, panNoValid: boolean): Promise<void> {
    const here = this.wizard.stay();
    await this.commonService.tell(message, { button: 'Ok' });
    if (panNoValid && here()) this.wizard.go(1);
  }

  protected readonly addBasicDetails = async (): Promise<void> => {
    const here = this.wizard.stay();
    if (!(await this.desk.settled())) return;
    this.sent = this.customer.info().mobileNumber;
    if (!(await this.desk.saveBasicInfo(this.customer.request(this.factivaStatus)))) return;
    this.customer.saved();
    if (here()) this.wizard.go(4);
    await this.getDetails();
  };

  protected selectEnType(): void {
    if (this.btnName === 'Update' && this.documentList()?.[0]?.documents[0].docOriginalName)
      void this.desk.tellTypeChange();
  }

  protected readonly goToDoc = async (): Promise<void> => {
    const here = this.wizard.stay();
    if (!(await this.desk.saveAccount(this.bankAccount))) return;
    this.bankAccount.fields().reset();
    if (here() && !this.bankAccount.otherBank()) return this.leave();
    if (here()) this.wizard.go(5);
    await this.getDetails();
  };

  protected readonly addDocuments = async (): Promise<void> => {
    const here = this.wizard.stay();
    const corporateDocDetails = agentDocumentsRequest(this.documentList()!);
    const asked = this.onboardingService.addDocuments({ customerId: this.desk.customerId(), corporateDocDetails });
    const outcome = await this.commonService.change(asked);
    if (outcome.state !== 'done') return;
    this.tell(outcome.reply.message ?? '');
    if (outcome.here && here()) this.leave();
  };
}
