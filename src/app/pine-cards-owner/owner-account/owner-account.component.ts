/*
 * Shows the shared company account screen for pine cards: companyAccount builds the account from
 * that platform, and the template passes it on.
 */
import { Component } from '@angular/core';
import { pineCards } from '../../../ui/cards/card-platform';
import { companyAccount } from '../../../ui/cards/company-account';
import { CompanyAccountComponent } from '../../../ui/cards/company-account.component';

@Component({
  selector: 'app-owner-account',
  imports: [CompanyAccountComponent],
  template: `<app-company-account [account]="account" />`,
})
export class OwnerAccountComponent {
  protected readonly account = companyAccount(pineCards());
}
