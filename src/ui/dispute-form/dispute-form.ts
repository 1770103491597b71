import { computed, inject, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { money } from '../../services/core/text/amounts';
import { numbered } from '../../services/core/request/answer';
import { momentText } from '../../services/core/text/date-text';
import { SETTINGS } from '../../services/settings';
import { fieldProblem, getTicketTags, type TicketField } from '../../services/core/helpdesk/ticket-fields';
import type {
  DisputeRaiseRequest,
  HelpdeskTopic,
  StoredDocument,
  TicketAddRequest,
} from '../../services/records/helpdesk.records';
import { DisputedTolls } from '../../services/disputed-tolls';
import type { DisputeHandoff } from '../../services/myevent.services';
import type { Id } from '../../services/records/records';
import { ServiceRequestService } from '../../services/service-request.service';
import { DISPUTE_REASONS, helpdeskTopics } from '../helpdesk/topic-catalogue';
import type { Pair } from '../page/pairs.component';

/** The one complaint that money which came in can give rise to. */
const CR_ITEM = 'C1001';

interface Rules {
  /** Which of the dispute topics can be chosen. */
  offered?: (topic: HelpdeskTopic) => boolean;
  label?: (topic: HelpdeskTopic) => string;
  /** The longest text that a field may hold; the usual limits if left out. */
  longest?: (field: TicketField) => number | undefined;
}

/** A dispute or a complaint that exists: documents can be added to it. */
export interface RaisedCase {
  id: Id;
  /** The one that users know it by. */
  number: Id;
  isDisputeForm: boolean;
  /** For the user, with the number that names it. */
  text: string;
}

/** Nothing: it was refused. "unknown": no answer came, so it may exist already; sent again, it could exist twice. */
export type Raising = RaisedCase | 'unknown' | undefined;

/**
 * Sends tickets and disputes, and tells what kept them from being raised. Who goes back meanwhile and submits the same again
 * means the same case. For a component's construction.
 */
export function raiser() {
  const commonService = inject(CommonService);
  const requests = inject(ServiceRequestService);
  const tolls = inject(DisputedTolls);
  const cases = new Map<string, Promise<Raising>>();

  async function once(entered: unknown, send: () => Promise<Raising>): Promise<Raising> {
    const key = JSON.stringify(entered);
    const raising = cases.get(key) ?? send();
    cases.set(key, raising);
    let raised: Raising;
    try {
      return (raised = await raising);
    } finally {
      if (!raised) cases.delete(key);
    }
  }

  async function addTicket(ticket: TicketAddRequest): Promise<Raising> {
    const sent = await commonService.change(requests.addTicket(ticket).pipe(numbered(({ id }) => id)));
    if (sent.state !== 'done') return sent.state === 'unknown' ? 'unknown' : undefined;
    const { id } = sent.reply;
    return { id, number: id, isDisputeForm: false, text: SETTINGS.TICKET_ALERT_MSG + id };
  }

  async function addDispute(dispute: DisputeRaiseRequest & Partial<StoredDocument>): Promise<Raising> {
    const asked = requests.addDispute(dispute).pipe(numbered(({ data }) => data?.id));
    const sent = await tolls.raise(dispute.acqTxnId ? [dispute.acqTxnId] : [], asked);
    if (sent?.state !== 'done') return sent?.state === 'unknown' ? 'unknown' : undefined;
    const { id, tollTxnId } = sent.reply.data;
    return { id, number: tollTxnId, isDisputeForm: true, text: SETTINGS.DISPUTE_ALERT_MSG + tollTxnId };
  }

  return {
    ticket: (ticket: TicketAddRequest) => once(ticket, () => addTicket(ticket)),
    dispute: (dispute: DisputeRaiseRequest, stored?: StoredDocument) =>
      once(dispute, () => addDispute({ ...dispute, ...stored })),
  };
}

/** What is entered into the fields and what is wrong with it, both by the fields' keys. */
export function fieldValues(
  fields: readonly TicketField[],
  longest: (field: TicketField) => number | undefined = () => undefined,
) {
  const values = signal<Record<string, string>>({});
  const problems = computed(() => {
    const found = fields.map((field) => [field.key, fieldProblem(field, values()[field.key], longest(field))]);
    return Object.fromEntries(found.filter(([, problem]) => problem)) as Record<string, string>;
  });
  return {
    values: values.asReadonly(),
    problems,
    complete: computed(() => !Object.keys(problems()).length),
    enter: (entered: Record<string, string>) => values.update((old) => ({ ...old, ...entered })),
  };
}

/**
 * What a wallet transaction can be objected to with. A debit becomes a toll dispute, anything else a complaint at the
 * helpdesk. For a component's construction.
 */
export function disputeForm(transaction: DisputeHandoff, rules: Rules) {
  const send = raiser();
  const topics = helpdeskTopics();
  void topics.load();
  const isDispute = transaction.txn_type?.toUpperCase() === 'DEBIT';
  const topicType = isDispute ? DISPUTE_REASONS : 'Complaint';
  const tags = getTicketTags();
  const fields = isDispute ? [tags.fullPartialIndicator, tags.txnAmount, tags.remark] : [tags.remarks];
  const { offered = () => true, label = (topic) => topic.category_desc ?? '', longest } = rules;

  const reason = signal('');
  const { values, problems, complete, enter } = fieldValues(fields, longest);

  return {
    isDispute,
    /** What the transaction was. */
    details: detailsOf(transaction),
    fields,
    /** The catalogue that the reasons are from. */
    topics,
    reasons: computed(() => {
      const group = topics.value()?.find(({ category_desc }) => category_desc === topicType);
      return (group?.subCate ?? [])
        .filter((topic) => (isDispute ? offered(topic) : topic.category_id === CR_ITEM))
        .map((topic) => ({ value: String(topic.category_id), text: label(topic) }));
    }),
    /** The chosen topic's code. */
    reason,
    values,
    /** What is wrong with the fields, by their keys. */
    problems,
    valid: computed(() => !!reason() && complete()),
    edit(key: string, value: string): void {
      const full = key === 'fullPartialIndicator' && value === 'F';
      const amount = full && { txnAmount: String(transaction.txn_amount ?? '') };
      enter({ [key]: value, ...amount });
    },
    /** Raises it, with a document that the vehicle has on the server where one is given. */
    async raise(stored?: StoredDocument): Promise<Raising> {
      const { fullPartialIndicator = '', txnAmount = '', remark = '', remarks = '' } = values();
      if (!isDispute) return send.ticket({ categoryId: reason(), remarks, properties: {} });
      const acqTxnId = transaction.partner_ref_no;
      return send.dispute({ acqTxnId, fullPartialIndicator, txnAmount, remark, reasonCode: reason() }, stored);
    },
  };
}

export type DisputeForm = ReturnType<typeof disputeForm>;

function detailsOf(transaction: DisputeHandoff): Pair[] {
  if (!Object.keys(transaction).length) return [];
  const { txn_date, vehicle_number, toll_plaza_name } = transaction;
  return [
    {
      label: 'Date & Time',
      value: momentText(txn_date),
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
