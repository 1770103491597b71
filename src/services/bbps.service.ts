import { Service } from '@angular/core';
import { ApiService } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';

export interface BillPayment {
  mID: string;
  orderId: string;
  bbpsTxnId: string;
}

/** Comes without an envelope. */
export interface BbpsStatusReply {
  bbpsTxnId: string;
  orderId: string;
  status: 'SUCCESS' | 'FAILED' | 'PENDING';
}

@Service()
@Guarded('bbps.service')
export class BbpsService extends ApiService {
  /** A reply without one of the three words leaves the payment under way. */
  statusEnquiryService({ mID, orderId, bbpsTxnId }: Partial<BillPayment>) {
    return this.send<BbpsStatusReply>('post', CONSTANTS.STATUS_ENQUIRY_API, { mID, orderId, bbpsTxnId });
  }
}
