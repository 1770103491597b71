/*
 * Sends the helpdesk's requests for tickets, disputes and their documents, and shapes the replies.
 * Plain lookups go out through the inherited `send` or `get` at an address from `legacy`. Replies
 * typed `HelpdeskText` pass through `parsed` first, and only then does a predicate given to
 * `saidBy` look at their fields. The paged and CSV lists meet in `runReport`, which adds the local
 * user's id to the report built for them.
 */
import { Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService, enc } from './api.service';
import { Guarded } from './core/faults';
import { saidBy } from './core/request/answer';
import { report, type ReportReply } from './core/request/report-runner';
import type {
  DisputeDocuments,
  DisputeQuery,
  DisputeRaiseRequest,
  DocumentUpload,
  HelpdeskTopicEntry,
  RaisedDispute,
  StoredDocument,
  TicketAddRequest,
  TicketRecord,
} from './records/helpdesk.records';
import type { Id } from './records/records';
import { isLocalReply, type LocalReply, type StatusReply } from './records/replies';

@Service()
@Guarded('service-request.service')
export class ServiceRequestService extends ApiService {
  getAllServiceRequestCategories() {
    return this.send<StatusReply<HelpdeskTopicEntry[]>>('get', this.legacy('SERVICE_REQUEST_API'));
  }

  /** Kinds of documents that a ticket takes: their keys with their labels. */
  getDocList() {
    return this.send<StatusReply<Record<string, string>>>('get', this.legacy('TICKET_DOC_TYPE_API'));
  }

  getDBTicketStatus() {
    return this.send<StatusReply>('get', this.legacy('TICKET_STATUS_CNT_API'));
  }

  /**
   * The steps depend on their order: the text is parsed, a null `results` becomes an empty list,
   * and then the predicate looks at it. An empty array is truthy, so a customer without tickets
   * passes as long as the helpdesk sent `results` as null or []. A reply that lacks the field
   * stays undefined and does not pass.
   */
  getTicketByCustometId(userId: string) {
    return this.get<HelpdeskText<{ results?: TicketRecord[] }>>(
      `${this.legacy('HELPDESK_BY_CUSTID_API')}/${enc(userId)}`,
    ).pipe(
      map((reply) => listed(parsed(reply), 'results')),
      saidBy(({ results }) => !!results),
    );
  }

  /** With its documents. */
  viewTicketById(id: Id) {
    // The `id` inside the predicate is the reply's own and hides the parameter, so a reply counts
    // by the ticket it carries and not by what was asked for.
    return this.get<HelpdeskText<TicketRecord>>(this.legacy('TICKET_BY_ID_API') + enc(id)).pipe(
      map((reply) => listed(parsed(reply), 'attachments')),
      saidBy(({ id }) => !!id),
    );
  }

  /**
   * Posts through `http` itself rather than `send`. The observable is cold: nothing leaves until
   * someone subscribes, and a second subscription posts again.
   */
  closeTicket({ id, adminRemark }: { id: Id; adminRemark: string }) {
    return this.http.post<StatusReply>(this.legacy('CLOSE_TICKET_API'), { id, adminRemark });
  }

  attachment(ticketId: Id) {
    return this.send<StatusReply>('get', this.legacy('TICKET_ATTACHMENT_LISTS_API') + enc(ticketId));
  }

  disputeAttachment(disputeId: Id) {
    return this.send<DisputeDocuments>('get', this.legacy('DISPUTE_TICKET_ATTACHMENT_LISTS_API') + enc(disputeId));
  }

  /** One page of the user's disputes. */
  getAllServiceRequestDisputes({ page, ...query }: DisputeQuery & { page: number }) {
    return this.runReport({ ...disputes(query), page });
  }

  /** All of them within the window, as a CSV text. */
  downloadServiceRequestDisputes(query: DisputeQuery) {
    // `format` has to follow the spread, because `disputes` already sets it to an empty string and
    // the later key wins. No `page` is given here.
    return this.runReport({ ...disputes(query), format: 'CSV' });
  }

  getAllServiceRequestTickets({ page, ...window }: Pick<DisputeQuery, 'startDate' | 'endDate'> & { page: number }) {
    return this.runReport({ name: 'tickets', page, sort: { id: 'desc' }, filters: { created_on: wholeDays(window) } });
  }

  /**
   * The user id is read when the method is called, not when the observable is subscribed to. The
   * reply may be text, so it is parsed before `status` can be tested.
   */
  addTicket({ categoryId, remarks, properties }: TicketAddRequest) {
    const userId = this.getLocalUserId();
    return this.http
      .post<HelpdeskText<TicketRecord>>(this.legacy('ADD_TICKET_API'), { categoryId, userId, remarks, properties })
      .pipe(
        map(parsed),
        saidBy(({ status }) => !!status),
      );
  }

  /** With a `path` the dispute comes with that document of the vehicle. */
  addDispute(dispute: DisputeRaiseRequest & Partial<StoredDocument>) {
    // Without a `path` the spread adds nothing and the body has no `docAvailable` key at all; a
    // `docType` alone is therefore not sent.
    const { acqTxnId, fullPartialIndicator, txnAmount, remark, reasonCode, path, docType } = dispute;
    return this.send<StatusReply<RaisedDispute>>('post', this.legacy('ADD_DISPUTE_API'), {
      acqTxnId,
      fullPartialIndicator,
      txnAmount,
      remark,
      reasonCode,
      ...(path && { docAvailable: { docType, docPath: path } }),
    });
  }

  /** Adds a document to a ticket or a dispute. */
  uploadTiketDoc({
    file,
    id,
    docKey,
    isDisputeForm,
  }: DocumentUpload): Observable<TicketRecord | StatusReply | LocalReply> {
    if (isDisputeForm) {
      return this.upload<StatusReply>(`${this.legacy('DISPUTE_TICKET_DOC_UPLOAD_API')}${enc(id)}/${enc(docKey)}`, {
        file,
      });
    }
    // A `LocalReply` is let through before parsing, since it is not a helpdesk text. The predicate
    // asks for at least one attachment, and the optional chaining lets a null or absent list count
    // as none.
    return this.upload<HelpdeskText<TicketRecord>>(this.legacy('TICKET_DOC_UPLOAD_API') + enc(id), { file }).pipe(
      map((reply) => (isLocalReply(reply) ? reply : parsed(reply))),
      saidBy(({ attachments }) => !!attachments?.length),
    );
  }

  /** The reply keeps the server's column names. */
  private runReport(query: Parameters<typeof report>[0]) {
    // `params` stands after the spread, so it replaces any that a caller put into the query. Both
    // report kinds are thus asked for under the local user's id.
    const asked = report({ ...query, params: { created_by: this.getLocalUserId() } });
    return this.send<ReportReply>('post', this.legacy('SERVICE_REQUEST_TICKETS_API'), { ...asked, mapcol: true });
  }
}

/**
 * Turns two plain dates into one UTC range: 2024-03-07 and 2024-03-08 give `2024-03-07T00:01Z` and
 * `2024-03-08T23:59Z`. The dates must come without a time, as the text is simply appended.
 */
const wholeDays = ({ startDate, endDate }: Pick<DisputeQuery, 'startDate' | 'endDate'>): [string, string] => [
  `${startDate}T00:01Z`,
  `${endDate}T23:59Z`,
];

/**
 * An empty or absent status or vehicle number becomes `[null]`, so both filters are present in
 * each query with exactly one entry. What remains of the query after those two is the date window.
 */
const disputes = ({ ticketStatus, vehicle_no, ...window }: DisputeQuery): Parameters<typeof report>[0] => ({
  name: 'dispute',
  sort: { 'dmc.created_on': 'desc' },
  format: '',
  filters: { created_on: wholeDays(window), status: [ticketStatus || null], vehicle_no: [vehicle_no || null] },
});

/** The helpdesk's own replies arrive as a text that holds the JSON. */
type HelpdeskText<T> = string | T;

/**
 * An object is handed on as it is. Text that is not valid JSON makes `JSON.parse` throw, which
 * inside `map` reaches the subscriber as an error of the observable.
 */
const parsed = <T extends object>(reply: HelpdeskText<T>): T =>
  typeof reply === 'string' ? (JSON.parse(reply) as T) : reply;

/** In place of an empty list the helpdesk may send null. */
const listed = <T extends object>(reply: T, list: keyof T): T =>
  reply[list] === null ? { ...reply, [list]: [] } : reply;
