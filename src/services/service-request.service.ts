import { Service } from '@angular/core';
import { map } from 'rxjs';
import { ApiService, enc } from './api.service';
import { Guarded } from './core/faults';

/** A helpdesk ticket. Status 2 is open, 3 pending, 4 resolved, 5 closed. */
export interface TicketRecord {
  status: number;
}

@Service()
@Guarded('service-request.service')
export class ServiceRequestService extends ApiService {
  /** The reply is a text that holds the JSON. */
  getTicketByCustometId(userId: string) {
    return this.get<string | { results?: TicketRecord[] }>(
      `${this.legacy('HELPDESK_BY_CUSTID_API')}/${enc(userId)}`,
    ).pipe(map((reply) => (typeof reply === 'string' ? (JSON.parse(reply) as { results?: TicketRecord[] }) : reply)));
  }
}
