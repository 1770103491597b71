import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { CommonService } from '../../services/common.service';
import {
  type DoubleDebitItem,
  PotentialDisputeService,
  type RaiseOutcome,
} from '../../services/potential-dispute.service';

/**
 * Raises disputes for debits and shows their confirmation; a refusal is told. Gives whether they are raised, or may
 * be: no answer came. For a component's construction.
 */
export function doubleDebitRaiser() {
  const commonService = inject(CommonService);
  const disputeService = inject(PotentialDisputeService);
  const router = inject(Router);

  return async (items: readonly DoubleDebitItem[], dispute: RaiseOutcome['dispute']): Promise<boolean> => {
    const asked =
      dispute === 'Dispute'
        ? disputeService.raiseSingleDoubleDebit(items[0])
        : disputeService.raiseBulkDoubleDebit(items);
    const sent = await commonService.change(asked);
    const tollTxnId = sent.state === 'done' && sent.reply.data?.tollTxnId;
    if (tollTxnId && sent.here) {
      disputeService.passData.set({ tollTxnId, dispute });
      await router.navigateByUrl('/tabs/potential-dispute/successful');
    }
    return sent.state !== 'refused';
  };
}
