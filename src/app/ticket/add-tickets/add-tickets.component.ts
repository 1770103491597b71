/*
 * Takes the topic chosen beforehand and leads the user through a wizard that ends in a ticket or a
 * dispute. The topic fixes the list of tags, the tags select the fields, and the fields feed both
 * the form values and the summary shown by the wizard. The wizard calls check before going on and
 * raise at the end. The topic and the note of where the user came from are read once at creation,
 * so both must be in place before the page opens.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { bulbOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { getTicketTags, type TicketField } from '../../../services/core/helpdesk/ticket-fields';
import { MyEvent } from '../../../services/myevent.services';
import { CaseWizardComponent } from '../../../ui/dispute-form/case-wizard.component';
import { fieldValues, raiser, type Raising } from '../../../ui/dispute-form/dispute-form';
import { TicketFieldsComponent } from '../../../ui/dispute-form/ticket-fields.component';
import { DISPUTE_REASONS } from '../../../ui/helpdesk/topic-catalogue';
import { vehicleNumbers } from '../../../ui/forms/session-table';
import { problemFinder } from '../../../ui/forms/problem-finder';

/**
 * These fields replace the topic's own tags for a dispute.
 */
const DISPUTE_TAGS = ['acqTxnId', 'fullPartialIndicator', 'txnAmount'];

/** Turns the chosen topic into a ticket, or into a dispute where the topic is a reason for one. */
@Component({
  selector: 'app-add-tickets',
  imports: [CaseWizardComponent, IonIcon, TicketFieldsComponent],
  styles: `
    p {
      display: flex;
      gap: 12px;
      margin: 0;
    }
    ion-icon {
      flex: none;
      font-size: 24px;
    }
  `,
  template: `
    <app-case-wizard
      heading="Add Tickets"
      [steps]="steps"
      [from]="fromDispute ? '/tabs/potential-dispute' : '/tabs/ticket'"
      [landing]="fromDispute ? '/tabs/potential-dispute' : '/tabs/ticket/helpdesk-list'"
      wholeName
      [isDispute]="isDispute"
      [entries]="formValues()"
      [check]="check"
      [raise]="raise"
    >
      @if (topic.help_text) {
        <p><ion-icon name="bulb-outline" aria-hidden="true" />{{ topic.help_text }}</p>
      }
      <app-ticket-fields
        [fields]="formData()"
        [values]="form.values()"
        [problems]="form.problems()"
        [checked]="checked()"
        [sources]="{ vrn: vehicles }"
        (edited)="edit($event)"
      />
    </app-case-wizard>
  `,
})
@Guarded('add-tickets.component')
export class AddTicketsComponent {
  private readonly commonService = inject(CommonService);
  private readonly raiser = raiser();
  private readonly showProblem = problemFinder();

  /**
   * This must be read before the constructor empties the shared message. It decides where the
   * wizard comes from and where it lands.
   */
  protected readonly fromDispute = this.commonService.dataReceive() === 'fromDispute';
  protected readonly topic = inject(MyEvent).getSelectedCate() ?? {};
  protected readonly isDispute = this.topic.category_type === DISPUTE_REASONS;
  protected readonly steps = [`${this.topic.category_type}: ${this.topic.category_desc}`, 'Attachment', 'Details'];

  /**
   * A dispute ends with "remark", a ticket with "remarks"; they are separate keys. For a ticket,
   * "remarks" is taken out and put back, so ["remarks", "paybank"] becomes ["paybank", "remarks"]
   * and a topic without tags still asks for remarks.
   */
  private readonly tags = this.isDispute
    ? [...DISPUTE_TAGS, 'remark']
    : [...(this.topic.tags ?? []).filter((tag) => tag !== 'remarks'), 'remarks'];
  /** The list of vehicles leaves them in the session, but not everybody comes by there. */
  protected readonly vehicles = vehicleNumbers();
  /**
   * Computed, because the vehicle numbers may arrive after the page has opened and the choices
   * must follow. A tag without a known field adds nothing.
   */
  protected readonly formData = computed((): TicketField[] => {
    const known = getTicketTags({ vrn: this.vehicles.options().map(({ value }) => ({ value, label: value })) });
    return this.tags.flatMap((tag) => known[tag] ?? []);
  });
  /**
   * The form is built from the fields as they are at creation. That is enough, since the tags do
   * not change afterwards and a later vehicle list alters only the choices.
   */
  protected readonly form = fieldValues(this.formData(), ({ key, maxLength }) =>
    key === 'remark' ? maxLength : undefined,
  );
  /** The user tried to go on: what is still missing shows. */
  protected readonly checked = signal(false);
  protected readonly formValues = computed(() =>
    this.formData().map(({ key, label, type }) => ({
      label,
      value: this.form.values()[key],
      wide: type === 'textarea',
    })),
  );

  constructor() {
    addIcons({ bulbOutline });
    this.commonService.dataSent('');
    // Vehicles are requested only if a field needs them, which is never so for a dispute.
    if (this.tags.includes('vrn')) this.vehicles.need();
  }

  protected edit({ key, value }: { key: string; value: string }): void {
    this.form.enter({ [key]: value });
  }

  protected readonly check = (): boolean => {
    const complete = this.form.complete();
    // Set on each attempt, so the marks for missing entries go away again once the form is
    // complete.
    this.checked.set(!complete);
    if (!complete) this.showProblem();
    return complete;
  };

  protected readonly raise = (): Promise<Raising> => {
    const { fullPartialIndicator, txnAmount, remark, acqTxnId } = this.form.values();
    const code = String(this.topic.category_id);
    const reference = acqTxnId?.trim(); // with the blanks that it was pasted with, it names no transaction
    // The topic's ID serves as the reason code of a dispute and as the category of a ticket. Only
    // the ticket goes through ticketOf(); a dispute passes its values by name.
    return this.isDispute
      ? this.raiser.dispute({ acqTxnId: reference, fullPartialIndicator, txnAmount, remark, reasonCode: code })
      : this.raiser.ticket({ categoryId: code, ...ticketOf(this.formData(), this.form.values()) });
  };
}

/** The helpdesk has one place for several of the fields: what finds its place taken goes to the remarks. */
export function ticketOf(fields: readonly TicketField[], values: Readonly<Record<string, string>>) {
  const properties: Record<string, string> = {};
  // The user's own remarks come first and displaced values follow, one to a line. Missing remarks
  // become an empty text when joined.
  const remarks = [values['remarks']];
  // Going backwards lets the later of two fields win a shared place: with a wallet ID before a
  // toll ID, the toll ID gets it. The copy is needed because reverse() changes the array it is
  // called on.
  for (const { key, label, helpdesk_key } of [...fields].reverse()) {
    // A field without a place in the helpdesk is passed over; remarks need none, as they are
    // returned separately.
    if (!helpdesk_key) continue;
    // Each field with a helpdesk place must have a string in values, because a missing one would
    // make trim() throw.
    const value = values[key].trim(); // with the blanks that it was pasted with, an id names no transaction
    if (helpdesk_key in properties) remarks.push(`${label}: ${value}`);
    else properties[helpdesk_key] = value;
  }
  return { remarks: remarks.join('\n'), properties };
}
