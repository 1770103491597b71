/*
 * Shows the shared list of company cards, with the m2pCards platform as the one setting it is
 * given.
 */
import { Component } from '@angular/core';
import { m2pCards } from '../../../../ui/cards/card-platform';
import { CompanyCardsComponent } from '../../../../ui/cards/company-cards.component';

@Component({
  selector: 'app-o-cards',
  imports: [CompanyCardsComponent],
  template: `<app-company-cards [platform]="platform" />`,
})
export class OCardsComponent {
  protected readonly platform = m2pCards();
}
