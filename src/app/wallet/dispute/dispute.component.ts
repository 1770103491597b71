import { afterNextRender, Component, computed, DestroyRef, ElementRef, inject, Injector, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { attachOutline } from 'ionicons/icons';
import { FormatDatePipe } from '../../../pipes/format-date.pipe';
import { CommonService } from '../../../services/common.service';
import { money } from '../../../services/core/amounts';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/fetched';
import { keepTopics } from '../../../services/core/helpdesk-topics';
import { sessionStore } from '../../../services/core/session-store';
import { shortFileName } from '../../../services/core/upload-rules';
import type { HelpdeskTopicGroup } from '../../../services/helpdesk.records';
import { type DisputedTransaction, MyEvent } from '../../../services/myevent.services';
import { ServiceRequestService } from '../../../services/service-request.service';
import { VehicleService } from '../../../services/vehicle.service';
import { ActionDirective } from '../../../ui/action.directive';
import { disputeForm, type RaisedCase } from '../../../ui/dispute-form/dispute-form';
import { TicketFieldsComponent } from '../../../ui/dispute-form/ticket-fields.component';
import { DocumentPickerComponent, type PickedDocument } from '../../../ui/document-picker.component';
import { FailedComponent } from '../../../ui/failed.component';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { type Pair, PairsComponent } from '../../../ui/pairs.component';
import { PickerFieldComponent } from '../../../ui/picker-field.component';
import { SkeletonRowsComponent } from '../../../ui/skeleton-rows.component';
import { WizardStepComponent } from '../../../ui/wizard-step.component';

const WALLET = '/tabs/wallet';
const STEPS = ['Dispute this Transaction', 'Attachment', 'Dispute Details'];

/** The vehicle's own documents that can go with a dispute; the first one there is offered. */
const STORED = [
  { docType: 'RCBOOK', name: 'Registration Book' },
  { docType: 'FRONTPIC', name: 'Vehicle Front Picture' },
  { docType: 'BACKPIC', name: 'Vehicle Back Picture' },
];
/** This reason is proved by a new document only. */
const OWN_DOCUMENT_ONLY = 'D3011';

/** Objects to one transaction of the wallet's statement, with a document. */
@Component({
  selector: 'app-dispute',
  imports: [
    ActionDirective,
    DocumentPickerComponent,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    PickerFieldComponent,
    SkeletonRowsComponent,
    TicketFieldsComponent,
    WizardStepComponent,
  ],
  templateUrl: './dispute.component.html',
  styleUrl: './dispute.component.scss',
})
@Guarded('dispute-component')
export class DisputeComponent {
  private readonly commonService = inject(CommonService);
  private readonly requestService = inject(ServiceRequestService);
  private readonly vehicleService = inject(VehicleService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly transaction = inject(MyEvent).getRaiseDispute() ?? {};

  protected readonly steps = STEPS;
  protected readonly step = signal(1);
  protected readonly details = detailsOf(this.transaction);
  protected readonly catalogue = fetched(() =>
    this.commonService.request(this.requestService.getAllServiceRequestCategories()),
  );
  private readonly subCat = signal<HelpdeskTopicGroup[] | undefined>(undefined);
  protected readonly form = disputeForm(this.transaction, {
    topics: this.subCat,
    offered: ({ status_id }) => Number(status_id) === 1,
  });
  /** The user tried to go on: what is still missing shows. */
  protected readonly checked = signal(false);

  protected readonly docTypes =
    sessionStore.getJson(this.form.isDispute ? 'disputeDocTypeList' : 'ticketDocTypeList') ?? {};
  protected readonly document = signal<PickedDocument>({});
  private readonly vehicleDocuments = fetched(() =>
    this.commonService.request(this.vehicleService.attachment(this.transaction.vehicle_number!), { loader: true }),
  );
  /** Set once the dispute exists: from then on only its document can be missing. */
  protected readonly raised = signal<RaisedCase | undefined>(undefined);
  protected readonly uploadProblem = signal('');

  /** The vehicle's document that goes with the dispute unless the user begins to choose another. */
  protected readonly stored = computed(() => {
    const { docKey, file, problem } = this.document();
    if (docKey || file || problem || !this.mayUseStored()) return undefined;
    const paths = this.vehicleDocuments.value()?.data ?? {};
    const found = STORED.find(({ docType }) => paths[docType] && paths[docType] !== 'NA');
    return found && { ...found, path: paths[found.docType], fileName: lastPart(paths[found.docType]) };
  });
  protected readonly documented = computed(() => {
    const { docKey, file } = this.document();
    return !!this.stored() || (!!docKey && !!file);
  });
  protected readonly summary = computed((): Pair[] => {
    const { docKey, file } = this.document();
    const stored = this.stored();
    return [
      ...this.form.fields.map(({ key, label }) => ({ label, value: this.form.values()[key] })),
      { label: 'Document Type', value: stored ? stored.name : this.docTypes[docKey!] },
      { label: 'File Name', value: stored ? stored.fileName : file && shortFileName(file.name) },
      ...(file ? [{ label: 'Size', value: `${Math.ceil(file.size / 1024)} KB` }] : []),
    ];
  });

  constructor() {
    addIcons({ attachOutline });
    void this.load();
  }

  protected async load(): Promise<void> {
    await this.catalogue.load();
    const reply = this.catalogue.value();
    if (reply) this.subCat.set(keepTopics(reply.data));
  }

  /** One step back. A dispute that exists can no longer be changed. */
  protected readonly back = (): void => {
    if (this.step() === 1 || this.raised()) void this.nav.navigateBack(WALLET);
    else this.step.update((step) => step - 1);
  };

  protected chooseReason(reason: string): void {
    this.form.reason.set(reason);
    this.checked.set(false);
  }

  protected readonly goToStep2 = async (): Promise<void> => {
    this.checked.set(true);
    if (!this.form.valid()) return this.showProblem();
    if (this.mayUseStored() && !this.vehicleDocuments.value()) await this.vehicleDocuments.load();
    this.checked.set(false);
    this.step.set(2);
  };

  protected gotoStep3(): void {
    this.step.set(3);
  }

  /** Raises the dispute once, however often its document has to be sent. */
  protected readonly submit = async (): Promise<void> => {
    const address = this.router.url;
    const raised = this.raised() ?? (await this.form.raise(this.stored()));
    if (!raised) return;
    this.raised.set(raised);
    const problem = await this.submitDoc(raised);
    const shown = !this.destroyRef.destroyed && this.router.url === address;
    if (!problem) {
      if (shown) await this.nav.navigateBack(WALLET);
      await this.commonService.simpleAlert('Success', raised.text);
    } else if (shown) {
      this.uploadProblem.set(problem);
      this.step.set(2);
    } else {
      await this.commonService.simpleAlert('Failed', `${raised.text}. ${problem}`);
    }
  };

  /** Below the fold a button that does not go on would seem dead. */
  private showProblem(): void {
    const show = (): void =>
      this.host.querySelector('.ion-invalid, [role=alert]')?.scrollIntoView({ block: 'center', behavior: 'smooth' });
    afterNextRender(show, { injector: this.injector });
  }

  private mayUseStored(): boolean {
    const { vehicle_number } = this.transaction;
    const known = !!vehicle_number && vehicle_number !== 'NA';
    return this.form.isDispute && known && !this.raised() && this.form.reason() !== OWN_DOCUMENT_ONLY;
  }

  /** What went wrong, if anything did. */
  private async submitDoc({ id, isDisputeForm }: RaisedCase): Promise<string | undefined> {
    const { file, docKey = '' } = this.document();
    if (!file) return undefined;
    const asked = this.requestService.uploadTiketDoc({ file, id, docKey, isDisputeForm });
    const answer = await this.commonService.request(asked, { loader: true });
    return answer.ok ? undefined : `Your document did not arrive. ${answer.text}`;
  }
}

const lastPart = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

function detailsOf(transaction: DisputedTransaction): Pair[] {
  const date = new FormatDatePipe();
  const { txn_date, vehicle_number, toll_plaza_name } = transaction;
  return [
    {
      label: 'Date & Time',
      value: txn_date && `${date.transform(txn_date, 'short')} ${date.transform(txn_date, 'time')}`,
    },
    { label: 'TXN Amount', value: money(transaction.txn_amount) },
    { label: 'Opening Balance', value: money(transaction.opening_balance) },
    { label: 'Closing Balance', value: money(transaction.closing_balance) },
    { label: 'Security Deposit', value: money(transaction.security_deposit) },
    { label: 'Partner Ref ID', value: transaction.partner_ref_no },
    ...(vehicle_number ? [{ label: 'VRN', value: vehicle_number }] : []),
    { label: 'TXN ID', value: transaction.wallet_txn_id },
    { label: 'Narration', value: transaction.narration },
    ...(toll_plaza_name ? [{ label: 'Toll Plaza', value: toll_plaza_name }] : []),
  ];
}
