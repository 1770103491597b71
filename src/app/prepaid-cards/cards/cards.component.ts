/*
 * Renders a fixed list of transactions without asking any service. The template alone derives the
 * heading, the sign and the format of the amount from each row.
 */
import { DatePipe, DecimalPipe } from '@angular/common';
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';

/** Two sample rows; nothing but its own address leads here. */
@Component({
  selector: 'app-cards',
  imports: [DatePipe, DecimalPipe, IonContent, PageHeaderComponent],
  styles: `
    article {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 var(--gap);
      padding: 12px 0;
      border-bottom: 1px solid var(--line);
    }
    h2 {
      margin: 0;
      font: var(--t-strong);
    }
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
    article > div:last-child {
      margin-inline-start: auto;
      text-align: end;
    }
  `,
  template: `
    <app-page-header heading="Cards" back="/tabs/home" />
    <ion-content>
      <div class="page">
        <section class="panel">
          @for (row of cardData; track row.partner_ref_no) {
            @let debit = row.txn_type === 'DEBIT';
            <article>
              <div>
                <h2>{{ debit ? row.vehicle_number : row.partner_ref_no.slice(0, 20) }}</h2>
                <p>{{ row.narration }}</p>
              </div>
              <div>
                <strong>{{ debit ? '-' : '+' }} {{ row.txn_amount | number: '1.2-2' }}</strong>
                <p>{{ row.txn_date | date: 'short' }}</p>
              </div>
            </article>
          }
        </section>
      </div>
    </ion-content>
  `,
})
export class CardsComponent {
  /**
   * The template tracks rows by partner_ref_no, so each needs its own. Exactly 'DEBIT' gives a
   * minus and the vehicle number as heading; any other type gives a plus and the first 20
   * characters of the reference. The first row thus reads AB123CD and - 100.50, the second
   * 0987654321 and + 200.75. Amounts are kept without a sign, since a negative one would show two.
   * The dates are taken when the component is created, so they show the time of opening.
   */
  protected readonly cardData = [
    {
      txn_type: 'DEBIT',
      vehicle_number: 'AB123CD',
      partner_ref_no: '1234567890',
      narration: 'Payment for services',
      txn_amount: 100.5,
      txn_date: new Date(),
    },
    {
      txn_type: 'CREDIT',
      vehicle_number: 'CD123CD',
      partner_ref_no: '0987654321',
      narration: 'Refund received',
      txn_amount: 200.75,
      txn_date: new Date(),
    },
  ];
}
