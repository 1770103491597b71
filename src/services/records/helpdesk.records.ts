import type { Id } from './records';
import type { StatusReply } from './replies';

/** A topic as the backend sends it. */
export interface HelpdeskTopicEntry {
  id: Id;
  topicId: string;
  category: string;
  categoryDesc: string;
  properties?: { favourite?: unknown; tags?: string[] } | null;
  help_text?: string;
  statusId: Id;
}

/** A topic as screens hand it on. */
export interface HelpdeskTopic {
  category_desc?: string;
  category_id?: Id;
  category_type?: string;
  id?: Id;
  favourite?: unknown;
  /** Keys of the fields that a ticket on this topic asks for. */
  tags?: string[];
  help_text?: string;
  /** 1: can be chosen. */
  status_id?: Id;
}

export interface HelpdeskTopicGroup {
  category_desc: string;
  subCate: HelpdeskTopic[];
}

export interface TicketAddRequest {
  /** The topic's `topicId`. */
  categoryId: string;
  remarks: string;
  /** Values under the fields' `helpdesk_key`. */
  properties: Record<string, string>;
}

/** A helpdesk ticket. Status 2 is open, 3 pending, 4 resolved, 5 closed; false is no ticket but a refusal. */
export interface TicketRecord {
  id: Id;
  status: number | false;
  subject?: string;
  description_text?: string;
  created_at?: string;
  attachments?: { name: string; size?: number }[];
}

/** Which disputes are asked for. Dates are "YYYY-MM-DD"; what is empty does not narrow. */
export interface DisputeQuery {
  startDate: string;
  endDate: string;
  ticketStatus?: string;
  vehicle_no?: string;
}

/** A dispute in the user's list. */
export interface DisputeRecord {
  id: Id;
  status: string;
  /** The topic's `topicId`. */
  reason_code: string;
  toll_txn_id: string;
  acq_txn_id: string;
  created_on: string;
  vehicle_no: string | null;
  toll_plaza_name: string | null;
  remark: string | null;
  /** "F": full refund, "P": partial. */
  full_partial_indicator: string | null;
  txn_amount: number | string;
  actual_txn_amount: number | string;
  is_approved: string | null;
  rejection_reason: string | null;
}

export interface DisputeDocuments extends StatusReply<{ doc_type: string; file_name: string }[] | null> {
  humanMessage?: string | null;
}

export interface DisputeRaiseRequest {
  acqTxnId?: string;
  /** Full or partial refund. */
  fullPartialIndicator: string;
  txnAmount: string;
  remark: string;
  /** The topic's `topicId`. */
  reasonCode: string;
}

/** A document that the vehicle has on the server. */
export interface StoredDocument {
  docType: string;
  path: string;
}

export interface RaisedDispute extends Omit<DisputeRaiseRequest, 'reasonCode'> {
  /** For its documents; users know it by its `tollTxnId`. */
  id: Id;
  tollTxnId: string;
}

export interface DocumentUpload {
  file: File;
  /** Of the ticket or dispute. */
  id: Id;
  /** Only a dispute's documents have a kind. */
  docKey: string;
  isDisputeForm: boolean;
}
