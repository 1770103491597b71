/*
 * Shows the employee's card after reading it in two steps: the first request asks whether there is
 * a card, and only a clear yes leads to the second, which fetches its details.
 */
import { Component, inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { Guarded } from '../../../../services/core/faults';
import { PrepaidCardsCardService } from '../../../../services/prepaid-cards-card.service';
import { CARD_TRANSACTIONS } from '../../../../ui/cards/statement/transactions';
import { prepaidCard } from '../../prepaid-card';
import { PrepaidCardComponent } from '../../prepaid-card.component';

const NONE = { success: true, data: undefined };

/** The signed-in cardholder's own card. */
@Component({
  selector: 'app-e-cards',
  imports: [PrepaidCardComponent],
  template: `<app-prepaid-card [card]="card" viewable note="Showing some of your recent transactions" />`,
})
@Guarded('e-cards.component')
export class ECardsComponent {
  private readonly cards = inject(PrepaidCardsCardService);
  protected readonly card = prepaidCard({
    kind: { ...CARD_TRANSACTIONS.card, notes: { DEBIT: 'cardholder_name' } },
    list: '/e-all-transaction',
    read: () =>
      this.cards.getcheckPrepaidCard().pipe(
        switchMap((holds) => {
          // A plain false becomes a success without data, so having no card does not count as a
          // failure. Any other answer keeps its own fields but loses its data, which must not be
          // taken for the details of a card.
          if (holds.success === true) return this.cards.getCardDetailsEmployee();
          return of(holds.success === false ? NONE : { ...holds, data: undefined }); // neither yes nor no
        }),
      ),
  });
}
