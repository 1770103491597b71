/*
 * Shows the company account for the m2p cards: the page makes the account object once, and the
 * shared component it is passed to draws it.
 */
import { Component } from '@angular/core';
import { m2pCards } from '../../../../ui/cards/card-platform';
import { companyAccount } from '../../../../ui/cards/company-account';
import { CompanyAccountComponent } from '../../../../ui/cards/company-account.component';

@Component({
  selector: 'app-o-wallets',
  imports: [CompanyAccountComponent],
  template: `<app-company-account [account]="account" />`,
})
export class OWalletsComponent {
  protected readonly account = companyAccount(m2pCards());
}
