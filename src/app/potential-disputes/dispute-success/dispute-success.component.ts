/*
 * Turns the outcome last stored in PotentialDisputeService into a success page. doubleDebitRaiser
 * sets passData before it navigates here, and raisedTexts supplies the same wording as its alert.
 */
import { Component, computed, inject } from '@angular/core';
import { PotentialDisputeService } from '../../../services/potential-dispute.service';
import type { Result } from '../../../ui/page/result.component';
import { ResultPageComponent } from '../../../ui/page/result-page.component';
import { raisedTexts } from '../double-debit-raiser';

/** Confirms what was raised last. */
@Component({
  selector: 'app-dispute-success',
  imports: [ResultPageComponent],
  template: `<app-result-page heading="Back" [result]="result()" back="/tabs/potential-dispute" />`,
})
export class DisputeSuccessComponent {
  private readonly passData = inject(PotentialDisputeService).passData;
  /**
   * Being computed, the text follows passData if another outcome is stored.
   */
  protected readonly result = computed((): Result => ({ picture: 'success', ...raisedTexts(this.passData()) }));
}
