/*
 * Shows a sample dispute as two lists of labels and values, with a slot for a document below. All
 * of it is fixed text in the class, and the page loads nothing of its own. The only thing it does
 * itself is find the way back.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { DocumentSlotComponent } from '../../ui/documents/document-slot.component';
import { AvatarComponent } from '../../ui/page/avatar.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { PairsComponent } from '../../ui/page/pairs.component';
import { ReadableDirective } from '../../ui/page/readable.directive';

/** An example of a raised dispute: it reads and sends nothing. */
@Component({
  selector: 'app-raise-dispute',
  imports: [AvatarComponent, DocumentSlotComponent, IonContent, PageHeaderComponent, PairsComponent, ReadableDirective],
  styles: `
    app-avatar {
      margin-inline-end: 12px; /* ends where the column ends */
    }
    h2 {
      margin-bottom: 12px;
    }
  `,
  template: `
    <app-page-header heading="Raise Dispute" [back]="back">
      <app-avatar slot="end" picture="assets/img/profile.png" />
    </app-page-header>
    <ion-content appReadable>
      <div class="page">
        <section class="panel"><app-pairs [pairs]="transaction" /></section>
        <section class="panel"><app-pairs [pairs]="dispute" /></section>
        <section class="panel">
          <h2>Upload document for above raised ticket</h2>
          <app-document-slot label="Attachment" />
        </section>
      </div>
    </ion-content>
  `,
})
export class RaiseDisputePage {
  private readonly nav = inject(NavController);
  /**
   * Values are finished texts, shown as they are written, with sign and separators included.
   * Nothing is calculated, so the figures have to be kept in agreement by hand: 5,090 less the 5
   * debited makes the closing 5085.
   */
  protected readonly transaction = [
    { label: 'Time', value: '15 Jan 2022 17:36' },
    { label: 'Security Deposit', value: '₹0' },
    { label: 'Opening Bal', value: '₹5,090' },
    { label: 'Closing Bal', value: '₹5085' },
    { label: 'Txn Amount', value: '₹5 Dr' },
    { label: 'VRN', value: 'MH12AB1234' },
    { label: 'TXN ID', value: '100000000000279' },
    { label: 'Narration', value: 'TOLLTXN' },
  ];
  /**
   * Belongs to the transaction above: the amount of 5 is the same, and the id 279 is how the
   * transaction's number ends.
   */
  protected readonly dispute = [
    { label: 'Id', value: '279' },
    { label: 'Partner_ref_id', value: 'A0B1C2D3E4F506' },
    { label: 'Refund_type', value: 'Full' },
    { label: 'Remark', value: 'test' },
    { label: 'Txn_amount', value: '5' },
  ];

  /** To the page before; whoever opened this one by its address has none. */
  protected readonly back = async (): Promise<void> => {
    // The pop has to be awaited, since its result tells whether there was a page to return to; a
    // bare promise would always count as true, and the home tab would never be reached.
    if (!(await this.nav.pop())) await this.nav.navigateBack('/tabs/home');
  };
}
