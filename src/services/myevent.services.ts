import { Service } from '@angular/core';
import { Guarded } from './core/faults';
import { onSessionEnd } from './core/session/session';
import type { HelpdeskTopic } from './records/helpdesk.records';

/** The wallet transaction that a dispute is raised for. */
export interface DisputeHandoff {
  txn_type?: string;
  id?: string | number;
  wallet_id?: string | number;
  txn_date?: string;
  narration?: string;
  txn_amount?: string | number;
  payment_mode?: string;
  vehicle_number?: string;
  partner_ref_no?: string;
  security_deposit?: string | number;
  opening_balance?: string | number;
  wallet_txn_id?: string | number;
  closing_balance?: string | number;
  toll_plaza_name?: string;
  toll_plaza_reader_name?: string;
}

/** Two values that a screen leaves for the next one. */
@Service()
@Guarded('myevent.services')
export class MyEvent {
  raiseDispute?: DisputeHandoff;
  /** The topic that a ticket is raised on. */
  selectedCate?: HelpdeskTopic;

  constructor() {
    onSessionEnd(() => {
      this.raiseDispute = undefined;
      this.selectedCate = undefined;
    });
  }

  getRaiseDispute(): DisputeHandoff | undefined {
    return this.raiseDispute;
  }

  getSelectedCate(): HelpdeskTopic | undefined {
    return this.selectedCate;
  }
}
