/*
 * Takes a company through its registration in three steps: basic information, bank account and
 * documents. The hand-off is read once while the page is built and gives the mobile number, the
 * customer id and whether the application was rejected. The wizard holds the step, the id, the
 * account and the documents, and calls back into this class for backend operations, readiness and
 * the action of each step. An action resolves to true to let the wizard move on and to false to
 * stay. A rejected application skips the checks and the save of step 1, and ends at home instead
 * of the sign-in.
 */
import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { format } from 'date-fns';
import { map } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { pdfValidation1 } from '../../services/core/files/upload-rules';
import { sessionStore } from '../../services/core/session/session-store';
import type { CustomerOnboardingRecord } from '../../services/records/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { SelfOnboardingHandoff } from '../../services/records/records';
import { documentsRequest, onSubDoc, onSubDocChange, submitValue } from '../../ui/onboarding/corporate-documents';
import type { DocumentRoad } from '../../ui/onboarding/corporate-documents.component';
import { onboardingWizard } from '../../ui/onboarding/onboarding-wizard';
import { OnboardingWizardComponent } from '../../ui/onboarding/onboarding-wizard.component';
import { basicInfoForm } from './basic-info';
import { BasicInfoComponent } from './basic-info.component';

/** A company registers itself, goes on with a registration, or sends a rejected application again. */
@Component({
  selector: 'app-self-onboarding',
  imports: [BasicInfoComponent, OnboardingWizardComponent],
  template: `
    <app-onboarding-wizard heading="Self Onboarding" missing="Your registration could not be loaded" [wizard]="wizard">
      @if (wizard.step() === 1) {
        <app-basic-info [form]="basicInfo" [mobileNumber]="mobileNumber()" (entityType)="selectEnType()" />
      }
    </app-onboarding-wizard>
  `,
})
@Guarded('self-onboarding.page')
export class SelfOnboardingPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  /**
   * Fields are initialised from top to bottom, so this has to stay above those that read it.
   */
  private readonly handOff = this.commonService.dataReceive<SelfOnboardingHandoff>();

  protected readonly mobileNumber = signal(this.handOff?.mobileNumber ?? '');
  private readonly rejectedCustomer = signal(!!this.handOff?.rejectedCustomer);
  /**
   * Holds for a new registration; a loaded record replaces it if it names a type of its own. It is
   * sent with the basic information.
   */
  private customerType = 'CORPORATE';
  /**
   * The form gets the signal itself and not its present value, because a record that is loaded
   * later can still change it.
   */
  protected readonly basicInfo = basicInfoForm({
    rejected: this.rejectedCustomer,
    today: format(new Date(), 'yyyy-MM-dd'),
  });

  /**
   * The functions use `this.wizard`, which is declared further down. That works because they run
   * only on use, when all fields are set.
   */
  private readonly road: DocumentRoad = {
    rules: {
      fits: pdfValidation1,
      dotText: "File name should not contain '.'",
      typeText: 'Only jpg , jpeg, pdf and png are allowed',
      sizeText: 'File size should not be  more than 20MB',
    },
    upload: (file, type) => this.onboardingService.addDocumentSelfOnboarding(file, type),
    remove: (docId) => this.onboardingService.deleteDocument(docId, this.wizard.customerId()!),
    // Keeps the first 25 characters: a name of 30 loses its last 5, and with them the extension.
    shortName: (name) => name.slice(0, 25),
    choose: onSubDocChange,
  };

  /**
   * Has to come after the hand-off, the form and `road`, because the id and `road` are read right
   * here, while the arrow functions wait until they are called.
   */
  protected readonly wizard = onboardingWizard({
    customerId: this.handOff?.customerId,
    steps: [
      { heading: 'Basic Info', ready: () => this.basicInfo.ready(), run: () => this.checkMoE() },
      { heading: 'Account Details', ready: () => this.wizard.bankAccount.complete(), run: () => this.goToDoc() },
      {
        heading: 'Documents',
        button: () => 'Submit',
        // Any truthy result of `submitValue` holds the submission back. A list that is not loaded
        // yet is treated as an empty one.
        ready: () => !submitValue(this.wizard.documentList() ?? []),
        run: () => this.addDocuments(),
      },
    ],
    account: { leastDigits: 11 },
    documents: onSubDoc,
    road: this.road,
    operations: {
      getDetails: (id) => this.onboardingService.getDetailsSelfOnboarding(id),
      checkPanNo: (pan, id) => this.onboardingService.checkPanNoSelfOnboarding(pan, id),
      addBasicInfo: (request) => this.onboardingService.addBasicInfoSelfOnboarding(request),
      checkAccNo: (number, id) => this.onboardingService.checkAccNoSelfOnboarding(number, id),
      addAccInfo: (request) => this.onboardingService.addAccInfoSelfOnboarding(request),
      // Finds a registration by its mobile number when no id is known, and lifts the id out of
      // `data` to the top level of the reply. Without `data` the id is undefined.
      find: () =>
        this.onboardingService
          .checkIncompleteOnboarding(this.mobileNumber())
          .pipe(map((reply) => ({ ...reply, customerId: reply.data?.customerId }))),
    },
    // The flag follows every record that is read, and keeps its old value where the record says
    // nothing. The forms are filled on the first read only, or a later one would overwrite what
    // the user has typed since.
    read: (record, first) => {
      this.rejectedCustomer.update((old) => record.customerCorporateDocumentDTO?.rejected ?? old);
      if (first) this.resume(record);
    },
    told: (text) => this.commonService.simpleToast(text),
    // The resets after a successful save clear this, so only changes made since then count.
    unsaved: () => this.basicInfo.fields().dirty(),
    leave: () => this.backToLogin(),
  });

  /**
   * Fills the forms and opens the first step with something missing. No account number gives 2; an
   * account but a document without an id gives 3; otherwise 1. A rejected application is left at
   * the step where it is, so that the user sees it from the start.
   */
  private resume(record: CustomerOnboardingRecord): void {
    const { customerBasicInfoDTO: basic = {}, customerAccountInfoDTO: account } = record;
    this.basicInfo.fill(basic);
    if (account) this.wizard.bankAccount.fill(account);
    this.mobileNumber.update((number) => basic.mobileNumber ?? number);
    this.customerType = basic.customerType ?? this.customerType;
    const asked = record.customerCorporateDocumentDTO?.corporateDocDetails ?? [];
    // `every` is true for an empty list, so a record that names no documents counts as documented
    // and opens step 1, not 3.
    const documented = asked.every(({ corpDocumentId }) => corpDocumentId);
    if (!this.rejectedCustomer()) this.wizard.go(!account?.accNumber ? 2 : !documented ? 3 : 1);
  }

  /**
   * The hand-off is set before navigating, so that the sign-in page finds the number when it
   * opens.
   */
  private backToLogin(): void {
    const handOff = { mobileNumber: this.mobileNumber(), newOnboard: true, rejectedCustomer: this.rejectedCustomer() };
    this.commonService.dataSent(handOff satisfies SelfOnboardingHandoff);
    void this.nav.navigateBack('/login');
  }

  /**
   * A change of the entity type matters here only once the registration is saved and the first
   * listed document has a file. Before that it passes without a message.
   */
  protected selectEnType(): void {
    const saved = this.wizard.customerId() !== undefined;
    if (saved && this.wizard.documentList()?.[0]?.corpDocumentOriginalName) void this.wizard.tellTypeChange();
  }

  /**
   * Goes from the cheapest check to the save: the form itself, then mobile number and email, then
   * the PAN, then the save. Each stage runs only if the one before it succeeded, and any failure
   * keeps the user at step 1.
   */
  private async checkMoE(): Promise<boolean> {
    if (this.rejectedCustomer()) return true;
    if (!this.basicInfo.complete()) {
      this.basicInfo.fields().markAsTouched();
      this.wizard.showProblem();
      return false;
    }
    // The id is read after this wait and not before it, so that one which becomes known meanwhile
    // goes into the checks.
    if (!(await this.wizard.settled())) return false;
    const { emailId, panNumber } = this.basicInfo.info();
    const id = this.wizard.customerId();
    const asked = this.onboardingService.checkMoESelfOnboarding(this.mobileNumber(), emailId, id);
    if (!(await this.commonService.attempt(asked))) return false;
    // `panTaken` is handed along so that a number already in use can be marked at its field.
    if (!(await this.wizard.isPanFree(panNumber, this.basicInfo.panTaken))) return false;
    // The request is passed as a function and so is built when the wizard asks for it. The second
    // function resets the form, after which it no longer counts as unsaved.
    return this.wizard.saveBasicInfo(
      () => this.basicInfo.request(this.mobileNumber(), this.customerType),
      () => this.basicInfo.fields().reset(),
    );
  }

  private async goToDoc(): Promise<boolean> {
    if (!(await this.wizard.saveAccount(this.basicInfo.info().customerCorporateType))) return false;
    this.basicInfo.fields().reset(); // the kind of company goes with the account
    return true;
  }

  /**
   * Resolves to false even on success, because there is no further step: the page is left by
   * navigating.
   */
  private async addDocuments(): Promise<boolean> {
    const request = {
      customerId: this.wizard.customerId(),
      rejected: this.rejectedCustomer(),
      corporateDocDetails: documentsRequest(this.wizard.documentList() ?? []),
    };
    // Taken before the waiting starts. The submission and the message can take long, and a user
    // who has left the page by then must not be pulled to another one.
    const here = this.commonService.visit();
    const outcome = await this.wizard.change(this.onboardingService.addCorpDocumentSelfOnboarding(request));
    if (outcome.state !== 'done') return false;
    // At whichever step the user is by now: nothing is left to do here.
    const next = this.rejectedCustomer()
      ? await this.successRejectCustomer()
      : await this.successMessage(outcome.reply.message ?? '');
    if (here()) await this.nav.navigateRoot(next);
    return false;
  }

  /**
   * The hand-off is emptied only after the message is closed, and before the sign-in page could
   * read it.
   */
  private async successMessage(text: string): Promise<string> {
    await this.commonService.tell(text, { button: 'Ok', stays: true });
    this.commonService.dataSent(undefined);
    return '/login';
  }

  /**
   * Drops the rejection from the stored user: a property set to undefined is left out of JSON.
   * Without a stored user there is nothing to drop.
   */
  private async successRejectCustomer(): Promise<string> {
    const text =
      'Your Application changes have been submitted successfully. You may continue using Trip Management and other services on our App.';
    await this.commonService.tell(text, { button: 'Ok', stays: true });
    const user = this.commonService.getUserDetails();
    // The next start of the app would ask for it again.
    if (user) sessionStore.setJson('userDetails', { ...user, rejectionDetails: undefined });
    return '/tabs/home';
  }
}
