import { Service } from '@angular/core';
import { ApiService } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';

/** Disputes of one status within the window asked for; the amount in rupees. */
export interface DisputeAnalyticsRow {
  disputeStatus: string;
  disputeCount: number;
  txnAmount?: number;
}

/** Dates as "YYYY-MM-DD HH:mm:ss". */
export interface DisputeWindow {
  customerMobileNumber: string | undefined;
  fromDate: string;
  toDate: string;
}

export interface DisputeExport extends DisputeWindow {
  format: 'csv';
  page: number;
  size: number;
}

@Service()
@Guarded('potential-dispute.service')
export class PotentialDisputeService extends ApiService {
  getDisputeList(body: DisputeWindow) {
    return this.send<{ respData?: DisputeAnalyticsRow[] }>('post', CONSTANTS.GET_DISPUTE_LIST, body);
  }

  downLoadDisputeList(body: DisputeExport) {
    return this.send<{ respData?: string; column_labels?: string; data?: string }>(
      'post',
      CONSTANTS.DOWNLOAD_DISPUTE_LIST,
      body,
    );
  }
}
