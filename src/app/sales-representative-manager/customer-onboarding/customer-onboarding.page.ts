/*
 * Leads an agent through the five steps of taking a company on: two of basic data, one for GST and
 * its papers, the bank account and the company's documents. The page gives the wizard its steps
 * and service calls; the wizard keeps the step, the customer's id and the account, while
 * customerForm keeps the basic data. A step's run answers true to go on and false to stay, which
 * it also does after the page has been left. The PAN check in step 2 notes a finding that the save
 * in step 3 sends along.
 */
import { Component, computed, inject, linkedSignal, viewChild } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { format } from 'date-fns';
import { map } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { fileNameSmall } from '../../../services/core/files/upload-rules';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records/records';
import { DocumentTrayComponent } from '../../../ui/documents/document-tray.component';
import { agentDocuments, agentDocumentsRequest } from '../../../ui/onboarding/corporate-documents';
import type { DocumentRoad } from '../../../ui/onboarding/corporate-documents.component';
import { onboardingWizard } from '../../../ui/onboarding/onboarding-wizard';
import { OnboardingWizardComponent } from '../../../ui/onboarding/onboarding-wizard.component';
import { CustomerFieldsComponent } from './customer-fields.component';
import { customerForm } from './customer-form';

/** An agent takes a company on, or goes on with one that is not approved yet. */
@Component({
  selector: 'app-customer-onboarding',
  imports: [CustomerFieldsComponent, DocumentTrayComponent, OnboardingWizardComponent],
  template: `
    <app-onboarding-wizard
      heading="Customer Onboarding"
      missing="This customer could not be loaded"
      [wizard]="wizard"
      (entityType)="selectEnType()"
    >
      @if (wizard.step() < 4) {
        <app-customer-fields [form]="customer" [step]="wizard.step()" [view]="view" />
      }
      <app-document-tray [(open)]="tray" />
    </app-onboarding-wizard>
  `,
})
@Guarded('customer-onboarding.page')
export class CustomerOnboardingPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  /**
   * Can be read only once the view exists, so view asks for it at the time of the call.
   */
  private readonly documentTray = viewChild.required(DocumentTrayComponent);
  /** Whom to go on with; nobody for a new customer. */
  private readonly known = received<Id>()();
  /**
   * Settled when the page opens. It stays "Submit" even after the first save has given a new
   * customer an id.
   */
  private readonly btnName = this.known === undefined ? 'Submit' : 'Update';

  /**
   * Made before the wizard, whose callbacks use it. Today is taken once, when the page is made.
   */
  protected readonly customer = customerForm({ today: format(new Date(), 'yyyy-MM-dd') });
  protected readonly view = (docId: Id): Promise<void> => this.documentTray().view(docId);
  private readonly road: DocumentRoad = {
    rules: {},
    upload: (file, type) => this.onboardingService.addDocument(file, type),
    view: this.view,
    shortName: fileNameSmall,
    // Gives a new list in which the entry at the given place is copied with its new kind; the
    // others are passed on as they are.
    choose: (list, at, corpSubDocName) => list.map((one, index) => (index === at ? { ...one, corpSubDocName } : one)),
    kindFirst: 'Please select document type',
    hint: 'Please ensure file size is not more than 5MB.',
  };

  /** What the PAN service says of a customer whose PAN it has found. */
  private factivaStatus = false;
  /** The number under which a first save went out. */
  private sent = '';

  /**
   * The road and the known id are read at once and must be declared above. The callbacks name
   * this.wizard and documentUploaded, which do not exist until this call has returned, so none of
   * those may run while the wizard is being made.
   */
  protected readonly wizard = onboardingWizard({
    customerId: this.known,
    steps: [
      { heading: 'Basic Info', filled: 0.2, ready: () => this.customer.complete(1), run: () => this.checkMoE() },
      { heading: 'Basic Info', filled: 0.4, ready: () => this.customer.complete(2), run: () => this.goToGst() },
      {
        heading: 'Basic Info',
        filled: 0.6,
        button: () => this.btnName,
        ready: () => this.customer.complete(3),
        run: () => this.addBasicDetails(),
      },
      {
        heading: 'Account Details',
        filled: 0.81,
        button: () => this.accountButton(),
        ready: () => this.wizard.bankAccount.complete(),
        run: () => this.goToDoc(),
      },
      { heading: 'Documents', filled: 1, ready: () => this.documentUploaded(), run: () => this.addDocuments() },
    ],
    account: { leastDigits: 10, asksHolder: true },
    documents: agentDocuments,
    road: this.road,
    operations: {
      getDetails: (id) => this.onboardingService.getDetails(id),
      checkPanNo: (pan, id) => this.onboardingService.checkPanNo(pan, id),
      addBasicInfo: (request) => this.onboardingService.addBasicInfo(request),
      checkAccNo: (number, id) => this.onboardingService.checkAccNo(number, id),
      addAccInfo: (request) => this.onboardingService.addAccInfo(request),
      // Looks for a customer whose first save had no clear outcome, by the mobile number it was
      // sent with, as the one in the form may have changed since. Numbers are compared as strings
      // because the list may give 9820000009 as a number. With no match the customerId is
      // undefined.
      find: () => {
        const mobileNumber = this.sent;
        const isSent = (one: { mobileNumber: Id }): boolean => String(one.mobileNumber) === mobileNumber;
        return this.onboardingService
          .getCustomerList({ pageNo: 0, mobileNumber })
          .pipe(map((reply) => ({ ...reply, customerId: reply.data?.customers?.find(isSent)?.customerId })));
      },
    },
    read: ({ customerBasicInfoDTO, customerAccountInfoDTO }, first) => {
      // Later reads follow a save, and filling the form again would wipe out what was typed in the
      // meantime.
      if (!first) return;
      this.customer.fill(customerBasicInfoDTO ?? {});
      if (customerAccountInfoDTO) this.wizard.bankAccount.fill(customerAccountInfoDTO);
    },
    told: (text) => this.tell(text),
    unsaved: () => this.customer.unsaved(),
    // A new customer who was never saved has no info page to go back to.
    leave: () => this.leave(this.wizard.customerId() === undefined ? '/tabs/home' : '/customer-info'),
  });

  /**
   * Not ready while there is no list. Just the first file of an entry counts, and an entry must
   * have at least one, even if it has no docId yet.
   */
  private readonly documentUploaded = computed(() =>
    this.wizard.documentList()?.every(({ documents: [file] }) => file.docId !== undefined),
  );
  /** A document that is shown goes with its step. */
  protected readonly tray = linkedSignal<number, '' | 'document'>({
    source: this.wizard.step,
    // Runs again when the step changes and closes the tray; in between, the tray can be opened and
    // closed freely.
    computation: () => '',
  });

  private leave(path = '/customer-info'): void {
    this.commonService.dataSent(undefined);
    void this.nav.navigateBack(path);
  }

  /** The wizard does not wait until it has been read. */
  private tell(text: string): void {
    if (text) void this.commonService.tell(text, { button: 'Ok' });
  }

  private async checkMoE(): Promise<boolean> {
    if (!(await this.wizard.settled())) return false;
    const { mobileNumber, emailId } = this.customer.info();
    const asked = this.onboardingService.checkMoE(mobileNumber, emailId, this.wizard.customerId());
    return !!(await this.commonService.attempt(asked));
  }

  /**
   * First asks whether another customer has the PAN, then has its details checked, unless the
   * record says that this is not required.
   */
  private async goToGst(): Promise<boolean> {
    if (!(await this.wizard.settled())) return false;
    const { panNumber, panValidationRequired } = this.customer.info();
    if (!(await this.wizard.isPanFree(panNumber, this.customer.panTaken))) return false;
    // A finding about an earlier PAN must not be sent with this one, not even when the check below
    // is skipped.
    this.factivaStatus = false;
    return !panValidationRequired || this.checkPan();
  }

  private async checkPan(): Promise<boolean> {
    const { panNumber, panName, panDob } = this.customer.info();
    const reply = await this.commonService.attempt(this.onboardingService.checkPan(panNumber, panName, panDob));
    if (!reply) return false;
    // A reply without data reads as no success and ends in the toast below.
    const { success, message, data } = reply.data ?? {};
    const found = data?.[0];
    // On success the text belongs to the entry that was found, otherwise to the reply as a whole.
    const text = (success ? found?.message : message) ?? 'The PAN could not be validated.';
    if (success && found && !found.panDetailValidated) {
      await this.panErrPop(text, found.panNoValid);
      return false;
    }
    this.factivaStatus = !!success && !!found?.factivaStatus;
    // A set factivaStatus lets the PAN pass whatever the message says. Without it, "Success"
    // passes, while "Hit" shows a toast and holds the user on the step.
    if (this.factivaStatus || (success && found?.message === 'Success')) return true;
    await this.commonService.errorToast(text);
    return false;
  }

  /** The PAN itself is right, so the name or the date is not. */
  private async panErrPop(message: string, panNoValid: boolean): Promise<void> {
    // Taken before the message is shown and asked after it is closed, so the jump to step 1 is
    // made only if it still says yes.
    const waits = this.commonService.patience();
    await this.commonService.tell(message, { button: 'Ok' });
    if (panNoValid && waits()) this.wizard.go(1);
  }

  private async addBasicDetails(): Promise<boolean> {
    if (!(await this.wizard.settled())) return false;
    // Noted before the save, so that find can look for the customer should the outcome stay
    // unclear.
    this.sent = this.customer.info().mobileNumber;
    // The request is handed over as a function, so it can be built when the save is really sent.
    return this.wizard.saveBasicInfo(() => this.customer.request(this.factivaStatus), this.customer.saved);
  }

  private accountButton(): string | undefined {
    const { vivaAccHolder } = this.wizard.bankAccount.account();
    // Null means the question about the account is still open, and the page then names no text for
    // the button.
    return vivaAccHolder === null ? undefined : vivaAccHolder ? 'Next' : this.btnName;
  }

  /**
   * Speaks up only for a customer who was known when the page opened, and only if the first
   * document on the list already has a file name.
   */
  protected selectEnType(): void {
    const saved = this.btnName === 'Update';
    if (saved && this.wizard.documentList()?.[0]?.documents[0].docOriginalName) void this.wizard.tellTypeChange();
  }

  private async goToDoc(): Promise<boolean> {
    if (!(await this.wizard.saveAccount())) return false;
    if (this.wizard.bankAccount.otherBank()) return true;
    this.leave();
    // The page has just been left, so the wizard must not step on.
    return false;
  }

  private async addDocuments(): Promise<boolean> {
    const customerId = this.wizard.customerId();
    // Kept from before the request: documentsSaved gets the list as it was sent, and a file chosen
    // during a slow save still counts as unsaved. The list exists, since the step is not ready
    // without it.
    const documents = this.wizard.documentList()!;
    const corporateDocDetails = agentDocumentsRequest(documents);
    const outcome = await this.wizard.change(this.onboardingService.addDocuments({ customerId, corporateDocDetails }));
    if (outcome.state !== 'done') return false;
    this.wizard.documentsSaved(documents);
    this.tell(outcome.reply.message ?? '');
    // The save may end after the user has stopped waiting for it, and then he is not taken off the
    // page.
    if (outcome.awaited) this.leave();
    // There is no step after this one, so even a good save does not lead on.
    return false;
  }
}
