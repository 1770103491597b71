import { Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService, enc } from './api.service';
import { Guarded } from './core/faults';
import type {
  DisputeRaiseRequest,
  DocumentUpload,
  HelpdeskTopicEntry,
  RaisedDispute,
  StoredDocument,
  TicketAddRequest,
  TicketRecord,
} from './helpdesk.records';
import { isLocalReply, type LocalReply, type StatusReply } from './replies';

@Service()
@Guarded('service-request.service')
export class ServiceRequestService extends ApiService {
  getAllServiceRequestCategories() {
    return this.send<StatusReply<HelpdeskTopicEntry[]>>('get', this.legacy('SERVICE_REQUEST_API'));
  }

  getTicketByCustometId(userId: string) {
    return this.get<HelpdeskText<{ results?: TicketRecord[] }>>(
      `${this.legacy('HELPDESK_BY_CUSTID_API')}/${enc(userId)}`,
    ).pipe(map(parsed));
  }

  addTicket({ categoryId, remarks, properties }: TicketAddRequest) {
    const userId = this.getLocalUserId();
    return this.http
      .post<HelpdeskText<TicketRecord>>(this.legacy('ADD_TICKET_API'), { categoryId, userId, remarks, properties })
      .pipe(map((reply) => orRefusal(parsed(reply), ({ status }) => !!status)));
  }

  /** With a `path` the dispute comes with that document of the vehicle. */
  addDispute(dispute: DisputeRaiseRequest & Partial<StoredDocument>) {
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
    return this.upload<HelpdeskText<TicketRecord>>(this.legacy('TICKET_DOC_UPLOAD_API') + enc(id), { file }).pipe(
      map((reply) =>
        isLocalReply(reply) ? reply : orRefusal(parsed(reply), ({ attachments }) => !!attachments?.length),
      ),
    );
  }
}

/** The helpdesk's own replies arrive as a text that holds the JSON. */
type HelpdeskText<T> = string | T;

const parsed = <T extends object>(reply: HelpdeskText<T>): T =>
  typeof reply === 'string' ? (JSON.parse(reply) as T) : reply;

/** The helpdesk refuses with a record that lacks what was asked for; all other services say so by their `status`. */
const orRefusal = (reply: TicketRecord, done: (ticket: TicketRecord) => boolean): TicketRecord =>
  done(reply) ? reply : { ...reply, status: false };
