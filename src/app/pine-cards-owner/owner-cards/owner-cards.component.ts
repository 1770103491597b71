/*
 * Shows the shared company cards screen for pine cards, passing the platform itself, from which
 * that screen works.
 */
import { Component } from '@angular/core';
import { pineCards } from '../../../ui/cards/card-platform';
import { CompanyCardsComponent } from '../../../ui/cards/company-cards.component';

@Component({
  selector: 'app-owner-cards',
  imports: [CompanyCardsComponent],
  template: `<app-company-cards [platform]="platform" />`,
})
export class OwnerCardsComponent {
  protected readonly platform = pineCards();
}
