/*
 * Lets the user dispute one wallet transaction in three steps, with the shared wizard leading
 * through them and the shared form holding the input. The transaction is taken over once, when the
 * component is created, and decides which reasons are offered. goToStep2 guards the way out of the
 * first step: it checks the form and, where a stored vehicle document may serve, waits a limited
 * time for the list. The wizard then gets the first suitable document as a proposal.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { coverWhile } from '../../../services/core/loaders';
import { atMost } from '../../../services/core/page/in-time';
import { fetched } from '../../../services/core/request/fetched';
import { MyEvent } from '../../../services/myevent.services';
import { VehicleService } from '../../../services/vehicle.service';
import { CaseWizardComponent, type OfferedDocument } from '../../../ui/dispute-form/case-wizard.component';
import { DisputeFieldsComponent } from '../../../ui/dispute-form/dispute-fields.component';
import { disputeForm } from '../../../ui/dispute-form/dispute-form';
import type { Pair } from '../../../ui/page/pairs.component';
import { problemFinder } from '../../../ui/forms/problem-finder';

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
  imports: [CaseWizardComponent, DisputeFieldsComponent],
  template: `
    <app-case-wizard
      heading="Raise a Dispute"
      from="/tabs/wallet"
      landing="/tabs/wallet"
      [steps]="steps"
      [isDispute]="form.isDispute"
      [entries]="entries()"
      [ready]="!!form.topics.value()"
      [check]="goToStep2"
      [offered]="stored()"
      [raise]="form.raise"
    >
      <app-dispute-fields [form]="form" [checked]="checked()" />
    </app-case-wizard>
  `,
})
@Guarded('dispute-component')
export class DisputeComponent {
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly showProblem = problemFinder();
  /**
   * Without a transaction the page still builds, on an empty object. The form below is made from
   * this field, so it has to stay above it.
   */
  private readonly transaction = inject(MyEvent).getRaiseDispute() ?? {};

  protected readonly steps = STEPS;
  protected readonly form = disputeForm(this.transaction, {
    // The status may arrive as 1 or as "1"; Number() makes both match.
    offered: ({ status_id }) => Number(status_id) === 1,
  });
  /** The user tried to go on: what is still missing shows. */
  protected readonly checked = linkedSignal({ source: this.form.reason, computation: () => false });

  private readonly vehicleDocuments = fetched(
    () => this.commonService.request(this.vehicleService.attachment(this.transaction.vehicle_number!)),
    { still: true },
  );
  /** Those that were there in time for the second step: one that came later would move what the user chooses himself. */
  private readonly known = signal<Readonly<Record<string, string>>>({});
  /**
   * Paths that are empty or "NA" are passed over. With "NA" for the first two and "/v/1/b.jpg" for
   * BACKPIC, the back picture is offered as "b.jpg".
   */
  protected readonly stored = computed((): OfferedDocument | undefined => {
    if (!this.mayUseStored()) return undefined;
    const paths = this.known();
    const found = STORED.find(({ docType }) => paths[docType] && paths[docType] !== 'NA');
    return found && { ...found, path: paths[found.docType], fileName: lastPart(paths[found.docType]) };
  });
  protected readonly entries = computed((): Pair[] =>
    this.form.fields.map(({ key, label }) => ({ label, value: this.form.values()[key] })),
  );

  /**
   * An arrow function, because the template passes it to the wizard, which calls it without this
   * component as its owner.
   */
  protected readonly goToStep2 = async (): Promise<boolean> => {
    this.checked.set(!this.form.valid());
    if (this.checked()) {
      this.showProblem();
      return false;
    }
    const { load, value } = this.vehicleDocuments;
    // Asks only while no list is there, so coming back to the first step and going on does not
    // send the request again.
    if (this.mayUseStored() && !value()) await coverWhile(atMost(load()));
    // A list that failed or is still on its way counts as empty, and the user attaches a document
    // himself.
    this.known.set(value()?.data ?? {});
    return true;
  };

  /**
   * Also keeps the request for documents from being sent without a vehicle number, on which its
   * non-null assertion relies.
   */
  private mayUseStored(): boolean {
    const { vehicle_number } = this.transaction;
    const known = !!vehicle_number && vehicle_number !== 'NA';
    return this.form.isDispute && known && this.form.reason() !== OWN_DOCUMENT_ONLY;
  }
}

/**
 * Turns "/v/1/rc.pdf" into "rc.pdf". Without a slash, lastIndexOf() gives -1 and the whole text is
 * kept.
 */
const lastPart = (path: string): string => path.slice(path.lastIndexOf('/') + 1);
