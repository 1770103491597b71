import { Component, computed, inject, signal } from '@angular/core';
import { FormatDatePipe } from '../../../pipes/format-date.pipe';
import { CommonService } from '../../../services/common.service';
import { money } from '../../../services/core/amounts';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/fetched';
import { keepTopics } from '../../../services/core/helpdesk-topics';
import type { HelpdeskTopicGroup } from '../../../services/helpdesk.records';
import { type DisputedTransaction, MyEvent } from '../../../services/myevent.services';
import { ServiceRequestService } from '../../../services/service-request.service';
import { VehicleService } from '../../../services/vehicle.service';
import { CaseWizardComponent, type OfferedDocument } from '../../../ui/dispute-form/case-wizard.component';
import { disputeForm } from '../../../ui/dispute-form/dispute-form';
import { TicketFieldsComponent } from '../../../ui/dispute-form/ticket-fields.component';
import { FailedComponent } from '../../../ui/page/failed.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { PickerFieldComponent } from '../../../ui/forms/picker-field.component';
import { problemFinder } from '../../../ui/forms/problem-finder';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';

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
    CaseWizardComponent,
    FailedComponent,
    PairsComponent,
    PickerFieldComponent,
    SkeletonRowsComponent,
    TicketFieldsComponent,
  ],
  templateUrl: './dispute.component.html',
  styles: `
    p {
      margin: 0;
    }
  `,
})
@Guarded('dispute-component')
export class DisputeComponent {
  private readonly commonService = inject(CommonService);
  private readonly requestService = inject(ServiceRequestService);
  private readonly vehicleService = inject(VehicleService);
  private readonly showProblem = problemFinder();
  private readonly transaction = inject(MyEvent).getRaiseDispute() ?? {};

  protected readonly steps = STEPS;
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

  private readonly vehicleDocuments = fetched(() =>
    this.commonService.request(this.vehicleService.attachment(this.transaction.vehicle_number!), { loader: true }),
  );
  protected readonly stored = computed((): OfferedDocument | undefined => {
    if (!this.mayUseStored()) return undefined;
    const paths = this.vehicleDocuments.value()?.data ?? {};
    const found = STORED.find(({ docType }) => paths[docType] && paths[docType] !== 'NA');
    return found && { ...found, path: paths[found.docType], fileName: lastPart(paths[found.docType]) };
  });
  protected readonly entries = computed((): Pair[] =>
    this.form.fields.map(({ key, label }) => ({ label, value: this.form.values()[key] })),
  );

  constructor() {
    void this.load();
  }

  protected async load(): Promise<void> {
    await this.catalogue.load();
    const reply = this.catalogue.value();
    if (reply) this.subCat.set(keepTopics(reply.data));
  }

  protected chooseReason(reason: string): void {
    this.form.reason.set(reason);
    this.checked.set(false);
  }

  protected readonly goToStep2 = async (): Promise<boolean> => {
    this.checked.set(!this.form.valid());
    if (this.checked()) {
      this.showProblem();
      return false;
    }
    if (this.mayUseStored() && !this.vehicleDocuments.value()) await this.vehicleDocuments.load();
    return true;
  };

  private mayUseStored(): boolean {
    const { vehicle_number } = this.transaction;
    const known = !!vehicle_number && vehicle_number !== 'NA';
    return this.form.isDispute && known && this.form.reason() !== OWN_DOCUMENT_ONLY;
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
