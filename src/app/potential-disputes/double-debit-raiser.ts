import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { CommonService } from '../../services/common.service';
import { DisputedTolls } from '../../services/disputed-tolls';
import {
  type DoubleDebitItem,
  PotentialDisputeService,
  type RaiseOutcome,
} from '../../services/potential-dispute.service';

/** What the user reads of disputes that were raised. */
export const raisedTexts = ({ dispute, tollTxnId }: RaiseOutcome) => ({
  heading: `${dispute} Raised Successfully`,
  text: dispute === 'Dispute' ? `A ticket has been created. Your helpdesk request number is ${tollTxnId}.` : '',
});

/**
 * Raises disputes for debits and shows their confirmation, or tells it to a user who has left by then; a refusal is told.
 * Gives whether they are raised, or may be: no answer came. For a component's construction.
 */
export function doubleDebitRaiser() {
  const commonService = inject(CommonService);
  const disputeService = inject(PotentialDisputeService);
  const disputedTolls = inject(DisputedTolls);
  const router = inject(Router);

  return async (items: readonly DoubleDebitItem[], dispute: RaiseOutcome['dispute']): Promise<boolean> => {
    const tolls = items.map(({ transactionId }) => transactionId);
    const asked =
      dispute === 'Dispute'
        ? disputeService.raiseSingleDoubleDebit(items[0])
        : disputeService.raiseBulkDoubleDebit(items);
    const sent = await disputedTolls.raise(tolls, asked);
    if (!sent) return false;

    const tollTxnId = sent.state === 'done' && sent.reply.data?.tollTxnId;
    if (tollTxnId && sent.awaited) {
      disputeService.passData.set({ tollTxnId, dispute });
      await router.navigateByUrl('/tabs/potential-dispute/successful');
    } else if (tollTxnId) {
      const { heading, text } = raisedTexts({ tollTxnId, dispute });
      await commonService.simpleAlert(heading, text);
    }
    return sent.state !== 'refused';
  };
}
